#include "axes/ContourBands.h"
#include "axes/NumberText.h"
#include "core/Arithmetic.h"
#include "plot/PlotFrame.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/LabelPlace.h"
#include "render/Legend.h"
#include "render/TextOutput.h"

#include <algorithm>
#include <array>

namespace {

constexpr int kLongestStrip = 1000; // cells in one shape

// All subsets and points as a grid of heights: between its nodes run lines of equal height, or lie
// the colours of the bands. A node at a level counts as above it.
class ContourPlot : PlotFrame {
public:
    ContourPlot(BaseGrph& chart, const PlotCall& call)
        : PlotFrame(chart, call, MonoColors::Sequence), m_map(chart, AxisPos{0}, {}, false), m_bands(FindContourBands(chart)), m_nSubsets(chart.m_nSubsets),
          m_nPoints(chart.m_nPoints)
    {
    }

    void Draw()
    {
        if (!HasContext() || m_nSubsets < 2 || m_nPoints < 2 || !m_bands.nBands) return;
        m_chart.m_nContourLabelSpacing = std::clamp(m_chart.m_nContourLabelSpacing, 0, 9);
        PlaceNodes();
        if (m_call.nMode == kContourColors) {
            for (int band = 0; band < m_bands.nBands && !IsStopped(); ++band) FillBand(band);
            return;
        }
        const bool top = m_bands.At(m_bands.nBands) <= m_chart.m_ZFound.dMax;
        for (int level = 0; level < m_bands.nBands + top && !IsStopped(); ++level) DrawLevel(level);
        DrawLabels();
    }

private:
    struct Node {
        Pair   values;
        double z;
        POINT  pt;
        int    nBand; // -1 below all, -2 no height
    };

    // A part of a cell above a level: it begins and ends where the line of the level runs.
    struct Part {
        std::array<POINT, 6> aPoints;
        int nPoints = 0;

        void Add(POINT pt) { aPoints[std::size_t(nPoints++)] = pt; }
        POINT Front() const { return aPoints[0]; }
        POINT Back() const { return aPoints[std::size_t(nPoints - 1)]; }
    };

    struct Cell {
        std::array<const Node*, 4> aCorners; // around it
        int nLowest, nHighest;               // bands of its corners

        bool IsCrossed(int nLevel) const { return nLowest < nLevel && nHighest >= nLevel; }
        bool IsComplete() const { return nLowest > -2; }
        bool GoesBeyond(double dTop) const
        {
            return IsComplete() && std::ranges::any_of(aCorners, [dTop](const Node* node) { return node->z > dTop; });
        }
    };

    void PlaceNodes()
    {
        m_nodes.reserve(std::size_t(m_nSubsets) * std::size_t(m_nPoints));
        for (int subset = 0; subset < m_nSubsets; ++subset)
            for (int point = 0; point < m_nPoints; ++point) {
                const int cell = m_chart.DataCell(subset, point);
                const Pair values{m_chart.m_XData.GetAt(cell), m_chart.m_YData.GetAt(cell)};
                const double z = m_chart.m_ZData.GetAt(cell);
                const bool gap = m_chart.m_ZData.dNullValue != 0 && m_chart.m_ZData.IsMissing(z); // 0 is a height here
                const bool known = std::isfinite(values.x) && std::isfinite(values.y) && std::isfinite(z) && !gap;
                m_nodes.push_back({values, z, m_clamp.Place(m_map.ToPicture(values)).pt, known ? BandOf(z) : -2});
            }
    }

    int BandOf(double z) const
    {
        int band = std::clamp(ToInt(std::floor((z - m_bands.dFirst) / m_bands.dStep)), -1, m_bands.nBands);
        while (band >= 0 && z < m_bands.At(band)) --band;
        while (band < m_bands.nBands && z >= m_bands.At(band + 1)) ++band;
        return band;
    }

    const Node& NodeAt(int nSubset, int nPoint) const { return m_nodes[std::size_t(nSubset) * std::size_t(m_nPoints) + std::size_t(nPoint)]; }

    Cell CellAt(int s, int p) const
    {
        const Cell cell{{&NodeAt(s, p), &NodeAt(s, p + 1), &NodeAt(s + 1, p + 1), &NodeAt(s + 1, p)}, 0, 0};
        const auto [lowest, highest] = std::minmax({cell.aCorners[0]->nBand, cell.aCorners[1]->nBand, cell.aCorners[2]->nBand, cell.aCorners[3]->nBand});
        return {cell.aCorners, lowest, highest};
    }

    // The same from both cells beside the edge
    POINT Cross(const Node* pFrom, const Node* pTo, double dLevel) const
    {
        if (pTo < pFrom) std::swap(pFrom, pTo);
        const double share = (dLevel - pFrom->z) / (pTo->z - pFrom->z);
        const auto between = [share](double from, double to) { return from + share * (to - from); };
        return m_clamp.Place(m_map.ToPicture({between(pFrom->values.x, pTo->values.x), between(pFrom->values.y, pTo->values.y)})).pt;
    }

    template <class Visit> void ForEachPart(const Cell& cell, int nLevel, Visit visit) const
    {
        const double level = m_bands.At(nLevel);
        const auto corner = [&](int n) { return cell.aCorners[std::size_t(n % 4)]; };
        for (int first = 0; first < 4; ++first) {
            if (corner(first)->nBand >= nLevel || corner(first + 1)->nBand < nLevel) continue;
            Part part;
            part.Add(Cross(corner(first), corner(first + 1), level));
            int n = first + 1;
            for (; corner(n)->nBand >= nLevel; ++n) part.Add(corner(n)->pt);
            part.Add(Cross(corner(n - 1), corner(n), level));
            visit(part);
        }
    }

    // ---- colours

    // What lies above the band too is covered by the next ones, unless it lies above them all.
    void FillBand(int nBand)
    {
        const COLORREF cr = BandColor(m_chart, nBand);
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, cr);
        SelectCachedBrush(m_chart, m_hDC, cr);
        for (int s = 0; s + 1 < m_nSubsets && !IsStopped(); ++s) {
            int start = -1; // of a strip of whole cells
            for (int p = 0; p + 1 < m_nPoints; ++p) {
                const Cell cell = CellAt(s, p);
                const bool beyond = cell.GoesBeyond(m_bands.dLast);
                const bool whole = !beyond && (cell.nLowest == nBand || (cell.nLowest > nBand && nBand == m_bands.nBands - 1));
                if (start >= 0 && (!whole || p - start == kLongestStrip)) FillStrip(s, std::exchange(start, -1), p);
                if (whole && start < 0) start = p;
                if (beyond) FillBetween(cell, m_bands.At(nBand), nBand == m_bands.nBands - 1 ? m_bands.dLast : m_bands.At(nBand + 1));
                if (beyond || !cell.IsComplete() || !cell.IsCrossed(nBand)) continue;
                ForEachPart(cell, nBand, [this](const Part& part) {
                    if (!m_seen.Misses({part.aPoints.data(), std::size_t(part.nPoints)})) Polygon(m_hDC, part.aPoints.data(), part.nPoints);
                });
            }
            if (start >= 0) FillStrip(s, start, m_nPoints - 1);
        }
    }

    // Around the cell from a corner below, if it has one: two summits are apart, as ForEachPart has them.
    void FillBetween(const Cell& cell, double dLow, double dHigh)
    {
        const auto corner = [&](std::size_t n) { return cell.aCorners[n % 4]; };
        std::size_t first = 0;
        while (first < 3 && corner(first)->z >= dLow) ++first;
        std::vector<POINT> outline;
        const auto fill = [&] {
            if (outline.size() > 2 && !m_seen.Misses(outline)) Polygon(m_hDC, outline.data(), int(outline.size()));
            outline.clear();
        };
        for (std::size_t n = first; n < first + 4; ++n) {
            const Node *from = corner(n), *to = corner(n + 1);
            if (from->z >= dLow && from->z <= dHigh) outline.push_back(from->pt);
            const bool rises = from->z < to->z;
            for (const double level : {rises ? dLow : dHigh, rises ? dHigh : dLow})
                if ((from->z < level) != (to->z < level)) outline.push_back(Cross(from, to, level));
            if (to->z < dLow) fill();
        }
        fill();
    }

    void FillStrip(int nSubset, int nFirst, int nLast)
    {
        std::vector<POINT> outline;
        const auto add = [&](POINT pt) {
            const std::size_t count = outline.size();
            const bool straight = count > 1 && outline[count - 1].y == pt.y && outline[count - 2].y == pt.y;
            if (straight) outline.pop_back();
            m_seen.Extend(outline, pt);
        };
        for (int p = nFirst; p <= nLast; ++p) add(NodeAt(nSubset, p).pt);
        for (int p = nLast; p >= nFirst; --p) add(NodeAt(nSubset + 1, p).pt);
        if (!m_seen.Misses(outline)) Polygon(m_hDC, outline.data(), int(outline.size()));
    }

    // ---- lines

    void DrawLevel(int nLevel)
    {
        const bool colored = m_chart.m_Legend.bContourLinesAsBands;
        const COLORREF own = m_chart.m_crBarOutline == COLORREF(-1) ? m_chart.m_Colors.crGraphFore : m_chart.m_crBarOutline;
        const int width = m_chart.m_TextSizes.nThinLine;
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, colored ? 2 * width : width, colored ? BandColor(m_chart, nLevel) : own);

        LabelSpacing spacing(m_chart.m_nContourLabelSpacing, m_nSubsets, m_nPoints);
        for (int s = 0; s + 1 < m_nSubsets && !IsStopped(); ++s, spacing.NextRow())
            for (int p = 0; p + 1 < m_nPoints; ++p, spacing.NextCell()) {
                const Cell cell = CellAt(s, p);
                if (!cell.IsComplete() || !cell.IsCrossed(nLevel)) continue;
                POINT place{};
                ForEachPart(cell, nLevel, [&](const Part& part) {
                    place = part.Front();
                    if (m_seen.Misses(std::array{place, part.Back()})) return;
                    MoveToEx(m_hDC, place.x, place.y, nullptr);
                    LineTo(m_hDC, part.Back().x, part.Back().y);
                });
                if (m_chart.m_bIncludeDataLabels.inForce && spacing.IsDue(s, p)) m_labels.push_back({nLevel, place});
            }
    }

    // How often a line is labelled along the grid; counted as the walk goes on.
    class LabelSpacing {
    public:
        LabelSpacing(int nSetting, int nSubsets, int nPoints) : m_nSubsets(nSubsets), m_nPoints(nPoints)
        {
            m_nRows = ToInt(nSubsets / (12 - 11 * nSetting / 10.0));
            m_nColumns = ToInt(nPoints / (double(2.7f) - double(1.7f) * nSetting / 10));
            m_nRow = m_nRows / 3;
            m_nColumn = m_nColumns / 2;
        }
        void NextRow()
        {
            m_nColumn = m_nColumns / 2;
            if (++m_nRow > m_nRows) m_nRow = 0;
        }
        void NextCell() { m_nColumn += 5; } // its edges and itself
        bool IsDue(int nSubset, int nPoint)
        {
            if (m_nRow || m_nColumn + 4 < m_nColumns || nSubset + m_nRows / 3 > m_nSubsets || nPoint + m_nColumns / 4 > m_nPoints) return false;
            m_nColumn = -4;
            return true;
        }

    private:
        int m_nSubsets, m_nPoints, m_nRows, m_nColumns, m_nRow, m_nColumn;
    };

    // On their lines, after all of these, so that none is crossed out
    void DrawLabels()
    {
        if (m_labels.empty()) return;
        const FontChoice& font = m_look.LabelFont;
        const float size = 0.75f * m_chart.m_FontFactors.fAxisLabels;
        const int height = Scale(m_chart.m_TextSizes.nTextHeight, size), width = Scale(m_chart.m_TextSizes.nTextWidth, size);
        const CSelected selected(m_hDC, CreateChartFont(m_chart, height, width, font));
        SetCurrentTextColor(m_chart, m_hDC, m_chart.m_Colors.crGraphFore);
        SetChartBkColor(m_chart, m_hDC, m_chart.m_Colors.crGraphBack);
        SetBkMode(m_hDC, m_chart.m_Colors.crGraphBack == kNoFill ? TRANSPARENT : OPAQUE);
        SetTextAlign(m_hDC, TA_CENTER | TA_TOP);
        for (const Label& label : m_labels) {
            const std::wstring text = FixedText(m_bands.At(label.nLevel), m_chart.m_ZScale.nDecimals);
            const int length = MeasureTextWidth(m_chart, {height, width, font, text});
            const int x = label.pt.x, top = label.pt.y - height / 2;
            RECT rc{x - length, top - height / 2, x + length, top + height + height / 2}; // air around it, or they hide the lines
            if (PlaceLabelRect(m_chart, rc, {x, top, 0, 0, length, height}, LabelPlace::GivenIfFree))
                DrawChartText(m_chart, m_hDC, x, top, text, font.bBold);
        }
        SetBkMode(m_hDC, TRANSPARENT);
    }

    struct Label {
        int   nLevel;
        POINT pt;
    };

    const AxisMap       m_map;
    const ContourBands  m_bands;
    const int           m_nSubsets, m_nPoints;
    std::vector<Node>   m_nodes; // subset by subset
    std::vector<Label>  m_labels;
};

} // namespace

// The grid is that of the whole chart: further subsets with the same method have been drawn with the first.
int PlotContours(BaseGrph& chart, const PlotCall& call)
{
    const std::vector<int>& list = call.pSubsets ? *call.pSubsets : chart.m_aAxisDrawList[call.pos];
    const auto isDrawn = [&](int subset) { return SplitMethod(chart.m_aSubsetPlottingMethods.GetAt(subset)).nMethod == call.nMethod; };
    if (call.nListPos <= 0 || std::none_of(list.begin(), list.begin() + call.nListPos, isDrawn)) ContourPlot(chart, call).Draw();
    return 1;
}
