#include "charts/sgraph3d/WireFrame.h"

#include "charts/sgraph3d/SGraph3D.h"
#include "render/PolygonRun.h"

#include <algorithm>

namespace {

// Corners of a grid as the polygons give them, and the edges between neighbours.
class Grid {
public:
    Grid(int nSubsets, int nPoints) : m_nSubsets(nSubsets), m_nPoints(nPoints), m_aNodes(std::size_t(nSubsets) * std::size_t(nPoints)) {}
    std::size_t GetNodes() const { return m_aNodes.size(); }

    void Add(const TurnedPolygon& polygon, const PolygonCell& cell)
    {
        const std::size_t first = std::size_t(cell.nSubset) * std::size_t(m_nPoints) + std::size_t(cell.nPoint), next = first + std::size_t(m_nPoints);
        if (next + 1 >= m_aNodes.size()) return;
        const std::size_t nodes[] = {first, next, next + 1, first + 1};
        for (std::size_t n = 0; n < 4; ++n) m_aNodes[nodes[n]].pt = polygon.aCorners[n];
        m_aNodes[first].bAlong = m_aNodes[next].bAlong = true;
        m_aNodes[first].bAcross = m_aNodes[first + 1].bAcross = true;
    }

    void Draw(CPolygonRun& run) const
    {
        for (int subset = 0; subset < m_nSubsets; ++subset) DrawLines(run, subset * m_nPoints, 1, m_nPoints, &Node::bAlong);
        for (int point = 0; point < m_nPoints; ++point) DrawLines(run, point, m_nPoints, m_nSubsets, &Node::bAcross);
    }

private:
    struct Node {
        TurnedPolygon::Corner pt{};
        bool  bAlong = false;  // to the next point
        bool  bAcross = false; // to the next subset
    };

    // Missing cells leave gaps.
    void DrawLines(CPolygonRun& run, int nFirst, int nStep, int nNodes, bool Node::* pEdge) const
    {
        std::vector<TurnedPolygon::Corner> line;
        line.reserve(std::size_t(nNodes));
        for (int n = 0; n < nNodes; ++n) {
            const Node& node = m_aNodes[std::size_t(nFirst) + std::size_t(n) * std::size_t(nStep)];
            if (!(node.*pEdge) && line.empty()) continue;
            line.push_back(node.pt);
            if (node.*pEdge && n + 1 < nNodes) continue;
            run.AddLine<TurnedPolygon::Corner>(line);
            line.clear();
        }
    }

    int m_nSubsets, m_nPoints;
    WorkVector<Node> m_aNodes;
};

} // namespace

void DrawWireFrame(SGraph3D& chart, HDC hDC, const TurnedPolygons& polygons)
{
    const CPolygonArray& source = chart.m_Polygons;
    const bool grid = chart.m_nPolyMode == 1 && !source.aCells.empty();
    int subsets = 0, points = 0; // of the data that the polygons were built from
    if (grid)
        for (const PolygonCell& cell : source.aCells)
            if (!cell.IsWall()) {
                subsets = std::max(subsets, cell.nSubset + 2);
                points = std::max(points, cell.nPoint + 2);
            }
    Grid lines(subsets, points);
    // Each node stands in two lines, with two words.
    CPolygonRun run(chart, hDC, grid ? 5 * lines.GetNodes() : CPolygonRun::kPolygonWords * polygons.size());
    for (const TurnedPolygon& polygon : polygons) {
        if (chart.m_Picture.bStopDrawing) return;
        const PolygonCell cell = grid ? source.aCells[std::size_t(polygon.nPolygon)] : PolygonCell{};
        if (grid && !cell.IsWall())
            lines.Add(polygon, cell);
        else
            run.AddLine(std::span<const POINT>(polygon.Outline().aPoints).first(polygon.nCorners + 1u));
    }
    lines.Draw(run);
}
