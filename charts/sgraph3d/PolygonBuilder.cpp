#include "charts/sgraph3d/PolygonBuilder.h"

#include "charts/sgraph3d/BoxFrame.h"
#include "render/Colors.h"

namespace {

constexpr int kMostPolygons = 1 << 23;

// Subset and point as a host reads them from a record; they have 13 bits each.
DWORD PackCell(const PolygonCell& cell)
{
    return 1 | ((63u * unsigned(cell.nSubset + 1)) & 0x7FFC0) | ((524224u * unsigned(cell.nPoint + 1)) & 0xFFF80000);
}

using Corners = std::array<Point3D, 4>;

class Builder {
public:
    explicit Builder(SGraph3D& chart) : c(chart), m_polygons(chart.m_Polygons) { m_polygons = {}; }

    // Cells between neighbours in a grid of subsets and points.
    void BuildGrid()
    {
        c.m_nPolyMode = 1;
        const COLORREF color = c.m_Surface.crFill == COLORREF(-1) ? c.m_aSubsetColors.GetAt(0) : c.m_Surface.crFill;
        m_polygons.crColor = color;
        const int subsets = c.m_nSubsets - 1, points = c.m_nPoints - 1;
        Reserve(double(subsets) * points);
        struct {
            double dSum = 0, dCovered = 0;
            void operator+=(double area) { dSum += area, dCovered += std::fabs(area); }
        } turn; // of the cells seen from above: twice the area that they cover, negative where X and Z rise
        for (int subset = 0; subset < subsets; ++subset)
            for (int point = 0; point < points; ++point) {
                Corners corners;
                if (!FindCell(subset, point, corners)) continue;
                turn += (corners[2].x - corners[0].x) * (corners[3].z - corners[1].z) - (corners[2].z - corners[0].z) * (corners[3].x - corners[1].x);
                Add(corners, {subset, point}, PointColor(subset, point, color));
                if (!c.m_Surface.bWalls) continue;
                Corners beside; // the surface ends beside missing cells too
                if (!FindCell(subset - 1, point, beside)) AddWall(corners[0], corners[3], {kWall, point}, color);
                if (!FindCell(subset + 1, point, beside)) AddWall(corners[2], corners[1], {kWall, point}, color);
                if (!FindCell(subset, point - 1, beside)) AddWall(corners[1], corners[0], {subset, kWall}, color);
                if (!FindCell(subset, point + 1, beside)) AddWall(corners[3], corners[2], {subset, kWall}, color);
            }
        m_polygons.bMirrored = turn.dSum > 0.9 * turn.dCovered + 1; // a vase has cells of both kinds, a pipe only what rounding leaves
    }

    // Bars stand in the middle of a place for each point and subset and take two thirds of it.
    void BuildBars()
    {
        m_polygons.crColor = Rgb(0, 100, 0);
        const bool fromZero = c.m_Surface.bBarsFromZero && c.m_YScale.dMin < 0;
        const float base = fromZero ? ToBox(c.m_YScale, 0) : kFloorHeight;
        const float dx = 20.0f / float(c.m_nPoints), dz = 20.0f / float(c.m_nSubsets);
        Reserve(6.0 * c.m_nSubsets * c.m_nPoints);
        for (int subset = 0; subset < c.m_nSubsets; ++subset)
            for (int point = 0; point < c.m_nPoints; ++point) {
                const double value = c.m_YData.GetAt(c.DataCell(subset, point));
                if (c.m_YData.IsMissing(value)) continue;
                const float y = std::clamp(ToBox(c.m_YScale, value), kFloorHeight, -kFloorHeight); // below the base for negative values
                AddBar({Start(dx, point), std::min(base, y), Start(dz, subset)}, {End(dx, point), std::max(base, y), End(dz, subset)}, {subset, point},
                       PointColor(subset, point, ColorAt(c.m_aSubsetColors, subset)));
            }
    }

private:
    static float Start(float place, int n) { return place * float(n) + place * 0.3333f / 2 - 10; }
    static float End(float place, int n) { return place * float(n + 1) + place * 0.3333f / 2 - 10 - place * 0.333333f; }

    void Reserve(double polygons)
    {
        if (polygons > kMostPolygons) return;
        m_polygons.aRecords.reserve(std::size_t(polygons));
        m_polygons.aCells.reserve(std::size_t(polygons));
    }

    bool FindCell(int nSubset, int nPoint, Corners& corners) const
    {
        return nSubset >= 0 && nPoint >= 0 && nSubset < c.m_nSubsets - 1 && nPoint < c.m_nPoints - 1 && FindCorner(nSubset, nPoint, corners[0]) &&
               FindCorner(nSubset + 1, nPoint, corners[1]) && FindCorner(nSubset + 1, nPoint + 1, corners[2]) && FindCorner(nSubset, nPoint + 1, corners[3]);
    }

    bool FindCorner(int nSubset, int nPoint, Point3D& corner) const
    {
        const int cell = c.DataCell(nSubset, nPoint);
        const double x = c.m_XData.GetAt(cell), y = c.m_YData.GetAt(cell), z = c.m_ZData.GetAt(cell);
        if (c.m_bDataFactorFlag && (c.m_XData.IsMissing(x) || c.m_YData.IsMissing(y) || c.m_ZData.IsMissing(z))) return false;
        corner = {ToBox(c.m_XScale, x), ToBox(c.m_YScale, y), ToBox(c.m_ZScale, z)};
        return std::isfinite(corner.x) && std::isfinite(corner.y) && std::isfinite(corner.z);
    }

    COLORREF PointColor(int nSubset, int nPoint, COLORREF crElse) const
    {
        return c.m_aPointColors.IsEmpty() ? crElse : c.m_aPointColors.GetAt(c.DataCell(nSubset, nPoint));
    }

    void Add(const Corners& corners, const PolygonCell& cell, COLORREF cr)
    {
        if (m_polygons.aRecords.size() >= kMostPolygons) return;
        Polygon3D polygon{.nVertexCount = 4, .crColor = cr, .dwShade = PackCell(cell)};
        for (int n = 0; n < 4; ++n) {
            polygon.afVertex[n][0] = corners[std::size_t(n)].x;
            polygon.afVertex[n][1] = corners[std::size_t(n)].y;
            polygon.afVertex[n][2] = corners[std::size_t(n)].z;
        }
        m_polygons.aRecords.push_back(polygon);
        m_polygons.aCells.push_back(cell);
    }

    void AddWall(const Point3D& a, const Point3D& b, const PolygonCell& cell, COLORREF cr)
    {
        Add({a, b, {b.x, kFloorHeight, b.z}, {a.x, kFloorHeight, a.z}}, cell, cr);
    }

    void AddBar(const Point3D& from, const Point3D& to, const PolygonCell& cell, COLORREF cr)
    {
        if (!std::isfinite(from.y) || !std::isfinite(to.y)) return;
        const Corners top{{{from.x, to.y, from.z}, {from.x, to.y, to.z}, {to.x, to.y, to.z}, {to.x, to.y, from.z}}};
        const auto below = [&](int n) { return Point3D{top[std::size_t(n)].x, from.y, top[std::size_t(n)].z}; };
        Add(top, cell, cr);
        Add({below(0), below(3), below(2), below(1)}, cell, cr);
        for (int n = 0; n < 4; ++n) Add({top[std::size_t(n)], below(n), below((n + 1) % 4), top[std::size_t((n + 1) % 4)]}, cell, cr);
    }

    SGraph3D&      c;
    CPolygonArray& m_polygons;
};

} // namespace

void BuildPolygons(SGraph3D& chart)
{
    const int mode = chart.m_nPolyMode;
    chart.m_nPrevPolyMode = -1; // they are not whole before the end
    if (chart.HasBars())
        Builder(chart).BuildBars();
    else if (mode < 2)
        Builder(chart).BuildGrid();
    chart.m_nPrevPolyMode = mode;
}
