#include "charts/pgraph/Wedges.h"

#include "axes/SortedLists.h"
#include "axes/ValueCurves.h"
#include "charts/pgraph/GridLabels.h"
#include "charts/pgraph/PolarSquare.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/GdiCache.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

bool IsComparison(const BaseGrph& chart, int nSubset)
{
    return Contains(chart.m_aAltMethodSubsets[0], nSubset);
}

bool IsShare(const BaseGrph& chart, double dValue)
{
    return dValue >= 0 && !chart.m_YData.IsMissing(dValue);
}

class WedgeDrawer {
public:
    WedgeDrawer(BaseGrph& chart, HDC hDC)
        : c(chart), m_hDC(hDC), m_square(chart.m_Polar.rcSquare), m_cache(chart), m_curves(chart, hDC),
          m_labels(chart, hDC, chart.m_TextSizes.nLabelHeight, chart.m_TextSizes.nLabelWidth), m_widest(FindWedgeSize(chart)),
          m_totals(std::size_t(chart.m_pPointsShown->GetSize()))
    {
    }

    void Draw()
    {
        SetBkMode(m_hDC, TRANSPARENT);
        StartLegend();
        const std::vector<int>& subsets = c.m_aAxisDrawList[AxisPos{}];
        for (std::size_t n = 0; n < subsets.size() && !c.m_Picture.bStopDrawing; ++n) {
            const COLORREF cr = !c.Look().IsMonochrome() ? ColorAt(c.m_aSubsetColors, subsets[n]) : GetNextSubsetColor(c);
            if (IsComparison(c, subsets[n])) continue;
            const bool white = c.Look().IsMonochrome() && cr == Rgb(255, 255, 255);
            SelectCachedBrush(c, m_hDC, cr);
            SelectCachedPen(c, m_hDC, PS_SOLID, c.m_TextSizes.nThinLine, white ? Rgb(0, 0, 0) : cr);
            m_dPart = c.m_nSubsets > 1 ? double(n) / (c.m_nSubsets - 1) : 0;
            if (c.m_Legend.bShow && c.m_nSubsets > 1) DrawEntry(c.m_aSubsetLabels.GetAt(subsets[n]));
            DrawSubset(subsets[n]);
        }
    }

private:
    using Corners = std::array<POINT, 4>;
    static Corners CornersOf(POINT from, POINT to, POINT half)
    {
        return {{{from.x - half.x, from.y - half.y}, {from.x + half.x, from.y + half.y}, {to.x + half.x, to.y + half.y}, {to.x - half.x, to.y - half.y}}};
    }

    // A line, or a band of that width beside it.
    void DrawBand(POINT from, POINT to, POINT half)
    {
        const Corners corners = CornersOf(from, to, half);
        const int shortest = Scale(c.m_Picture.nLogicalWidth, 0.001f);
        if (!m_dPart) {
            const POINT line[] = {from, to};
            Polyline(m_hDC, line, 2);
        } else if (std::abs(to.x - from.x) < shortest && std::abs(to.y - from.y) < shortest) {
            Polyline(m_hDC, corners.data(), 2);
        } else {
            Polygon(m_hDC, corners.data(), 4);
        }
    }

    void AddHotSpot(const Corners& corners, int nSubset, int nPoint)
    {
        CHotSpotArray& spots = c.m_HotSpots.aData;
        const int n = spots.AddArea(corners, CQHS_DATAPOINT, nSubset, nPoint);
        HotSpot spot = spots.GetAt(n);
        IntersectRect(&spot.rcArea, &spot.rcArea, &c.m_rcPlot); // zoomed ones reach further
        spots.SetAtGrow(n, spot);
    }

    // The scale below the circle tells what has no room between the wedges.
    void KeepLabelsOff(POINT from, POINT to, POINT half) const
    {
        const LONG w = std::abs(half.x), h = std::abs(half.y), pieces = std::max(std::abs(to.x - from.x), std::abs(to.y - from.y)) / std::max({w, h, 1L}) + 1;
        for (LONG n = 0; n <= pieces; ++n) {
            const LONG x = from.x + (to.x - from.x) * n / pieces, y = from.y + (to.y - from.y) * n / pieces;
            c.m_aOccupiedRects.Add({x - w - h / 2, y - h - w / 2, x + w + h / 2, y + h + w / 2});
        }
    }

    void DrawSubset(int nSubset)
    {
        const AxisScale& scale = m_curves.Map().Y();
        for (std::size_t n = 0; n < m_totals.size(); ++n) {
            const int point = int(c.m_pPointsShown->GetAt(int(n))), cell = c.DataCell(nSubset, point);
            const double angle = c.m_XData.GetAt(cell), value = c.m_YData.GetAt(cell);
            if (!IsShare(c, value) || !std::isfinite(angle)) continue;
            const double inner = m_totals[n];
            m_totals[n] += value;
            const POINT to = m_curves.At({angle, inner}), from = m_curves.At({angle, m_totals[n]});

            const Pair rim = m_curves.Map().ToPicture({angle, scale.dMax});
            const double cosine = (rim.x - (m_square.left + m_square.right) / 2) * 2 / (m_square.right - m_square.left);
            const double sine = ((m_square.top + m_square.bottom) / 2 - rim.y) * 2 / (m_square.bottom - m_square.top);
            const bool diagonal = std::fabs(std::remainder(angle, 90)) == 45;
            const auto across = [&](double part) {
                const double width = part * (diagonal ? double(1.307f) : 1.0);
                return POINT{ToInt(width * m_widest.w * sine), ToInt(width * m_widest.h * cosine)};
            };
            const POINT half = across(m_dPart);
            DrawBand(from, to, half);
            if (c.m_HotSpots.bDataPointsThisPass) AddHotSpot(CornersOf(from, to, across(std::max(m_dPart, 0.3))), nSubset, point); // a line has room for the mouse
            KeepLabelsOff(from, to, half);
        }
    }

    // ---- the legend shows the widths, as a column beside the circle or a row below it

    void StartLegend()
    {
        const TextSizes& sizes = c.m_TextSizes;
        m_bColumn = c.m_Picture.fPixelAspect >= 1.0f;
        if (m_bColumn) {
            m_nStep = ToInt(double(m_square.bottom - m_square.top) / c.m_nSubsets);
            m_place = {m_square.right + c.m_Polar.nDegreeLabelWidth + 2 * sizes.nLabelWidth + ToInt(m_widest.w / 2), m_square.top};
        } else {
            m_nStep = ToInt(double(m_square.right - m_square.left) / c.m_nSubsets);
            m_place = {m_square.left, m_square.bottom + Scale(sizes.nLabelHeight, 4.5f) + ToInt(m_widest.h / 2)};
        }
    }

    void DrawEntry(const std::wstring& label)
    {
        const TextSizes& sizes = c.m_TextSizes;
        const POINT start = m_place;
        if (m_bColumn) {
            m_place.y += m_nStep;
            DrawBand(start, m_place, {ToInt(m_dPart * m_widest.w), 0});
            m_labels.Write({ToInt(m_place.x + m_widest.w + sizes.nLabelWidth), m_place.y}, TA_LEFT | TA_BOTTOM, label);
            return;
        }
        m_place.x += m_nStep;
        DrawBand(start, m_place, {0, ToInt(m_dPart * m_widest.h)});
        const bool crowded = m_nStep < c.m_Polar.nLegendTextWidth;
        m_bAbove = crowded && !m_bAbove;
        const int y = m_bAbove ? ToInt(m_place.y - m_widest.h - sizes.nLabelHeight) : ToInt(m_place.y + m_widest.h + sizes.nLabelHeight / 2);
        m_labels.Write({m_place.x, y}, TA_RIGHT | TA_TOP, label);
    }

    BaseGrph&           c;
    const HDC           m_hDC;
    const RECT&         m_square;
    const CGdiCacheUse  m_cache;
    const ValueCurves   m_curves;
    GridLabels          m_labels;
    const WedgeSize     m_widest;
    std::vector<double> m_totals; // at each point shown
    double m_dPart = 0; // width of the current subset against the widest
    bool   m_bColumn = true, m_bAbove = false;
    int    m_nStep = 0;
    POINT  m_place{};
};

} // namespace

// What is never drawn doesn't count.
void FindWedgeRadii(BaseGrph& chart)
{
    double highest = 0;
    for (int point = 0; point < chart.m_nPoints; ++point) {
        double sum = 0;
        for (int subset = 0; subset < chart.m_nSubsets; ++subset) {
            const double value = chart.m_YData.GetAt(chart.DataCell(subset, point));
            if (IsShare(chart, value) && !IsComparison(chart, subset)) sum += value;
        }
        if (std::isfinite(sum)) highest = std::max(highest, sum);
    }
    const AxisSettings& axis = chart.m_aYAxis[0];
    if (axis.IsManualMax() && std::isfinite(axis.dManualMax)) highest = std::max(highest, axis.dManualMax);
    if (!highest) highest = 1;
    highest += chart.m_nPolarMarginPercent * double(0.01f) * highest;
    AxisScale& scale = chart.m_aYScale[AxisPos{}];
    scale.dMax = highest;
    scale.dMin = double(-0.1f) * highest;
    scale.dExtent = scale.dMax - scale.dMin;
}

void DrawWedges(BaseGrph& chart, HDC hDC)
{
    if (!chart.m_bNothingToPlot) WedgeDrawer(chart, hDC).Draw();
}
