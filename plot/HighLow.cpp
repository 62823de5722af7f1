#include "core/Arithmetic.h"
#include "plot/PlotFrame.h"
#include "render/GdiCache.h"
#include "render/GradientBar.h"

#include <algorithm>
#include <array>

namespace {

constexpr int kAreaStyle = 6; // high/low style of an axis that fills the space between two subsets

// Items of two to four neighbouring subsets: boxes, or lines from high to low with ticks or a body.
class HighLowPlot : PlotFrame {
public:
    HighLowPlot(BaseGrph& chart, const PlotCall& call) : PlotFrame(chart, call, MonoColors::Sequence)
    {
        constexpr int kValues[] = {2, 2, 2, 3, 4, 4};
        m_nKind = call.nMode != kStyleOfAxis ? call.nMode : call.nListPos < 0 ? chart.m_anHighLowStyle[m_nAxis] : 0;
        if (m_nKind < 0 || m_nKind > kCandle) m_nKind = 0;
        m_nValues = kValues[m_nKind];
        SizeItem();
    }

    void Draw()
    {
        const int first = std::max(m_call.nListPos, 0);
        if (!HasContext() || m_call.bComparison || first + m_nValues > int(m_aColors.size())) return;
        const int subset = m_aList[std::size_t(first)];
        if (IsComparison(subset) || subset + m_nValues > m_chart.m_nSubsets) return;
        std::copy_n(m_aColors.begin() + first, m_nValues, m_aValueColors);
        ChooseForm(subset, first);
        const AxisMap map = MapOf(subset);
        for (int n = 0, count = PointCount(); n < count && !IsStopped(); ++n) DrawItem(map, {subset, first, 0}, n);
    }

private:
    struct Item {
        int nPoint, nCell;
        int xLeft, xRight, xCentre;
        int y[4]; // of the values

        // From a value to the next one.
        RECT Span(int nValue, int xFrom, int xTo) const { return {xFrom, std::min(y[nValue], y[nValue + 1]), xTo, std::max(y[nValue], y[nValue + 1])}; }
    };

    // ---- sizes

    void SizeItem()
    {
        const Picture& picture = m_chart.m_Picture;
        m_dHalf = GroupWidth() / 2;
        int most = m_chart.m_nMinBarWidth;
        if (!m_chart.m_bFixedBarWidth) most = std::min(ToInt(most / 5000.0 * picture.nLogicalWidth), Scale(picture.nLogicalWidth, 0.004f));
        m_dHalf = std::max(m_dHalf, double(most));
        if (picture.nLogicalWidth >= m_chart.m_Render.nSmallWidth) return;
        m_nLeastBar = 1;
        if (m_chart.m_bFixedBarWidth)
            m_dHalf = FixedGroupWidth() / 2;
        else
            m_dHalf = std::max(m_dHalf, 0.6);
    }

    // Thin lines are drawn as rectangles, which stay sharp; wide ones and those of a colour of their own as lines.
    void ChooseForm(int nSubset, int nFirst)
    {
        const Picture& picture = m_chart.m_Picture;
        const RenderSettings& render = m_chart.m_Render;
        const int type = LineTypeOf(nSubset), thin = m_chart.m_TextSizes.nThinLine, thick = m_chart.m_TextSizes.nThickLine;
        const struct {
            int nType, nWidth, nPixels;
        } widths[] = {{7, 2 * thin, 2}, {8, 3 * thin, 3}, {12, thin, 1}, {9, Scale(thick, 0.6f), 4}, {10, Scale(thick, 1.2f), 5}, {11, Scale(thick, 1.8f), 6}};
        int pixels = 1;
        m_nLine = 1;
        for (const auto& width : widths) {
            if (width.nType != type) continue;
            m_nLine = std::max(width.nWidth, 1);
            pixels = width.nPixels;
        }

        m_bOwnColors = HasPointColors(nSubset);
        m_bLines = true;
        m_nTick = m_nLine;
        if (m_bOwnColors) {
            m_nTick = 1;
        } else if (picture.nLogicalWidth < render.nSmallWidth && render.bPixelLineWidths && !picture.bExportPass) {
            m_nLine = m_nTick = pixels;
        } else if (m_nLine <= ToInt(m_dHalf / 4) || (!picture.IsScalable() && m_nKind >= kHighLowLine && m_nKind <= kOpenHighLowClose)) {
            m_bLines = false;
            m_nLine = m_nTick = 1;
        }
        m_nFirst = nFirst;
    }

    // ---- one item

    void DrawItem(const AxisMap& map, const PlotSubset& subset, int n)
    {
        Item item;
        const DataPoint point = PointAt(subset, n);
        if (point.bMissing) return;
        const double width = std::max(std::trunc(m_dHalf), 0.0), left = map.ToPicture(point.values).x - width;
        item.nPoint = point.nPoint;
        item.nCell = point.nCell;
        item.xLeft = m_clamp.Place({left, 0}).pt.x;
        const double start = item.xLeft - std::max(0.0, std::trunc(item.xLeft - left)); // may lie beyond the picture
        item.xRight = std::max(ToInt(start + 2 * width + m_bLines), item.xLeft);
        item.xCentre = ToInt(start + width);
        for (int k = 0; k < m_nValues; ++k) {
            const double value = m_chart.m_YData.GetAt(m_chart.DataCell(subset.nSubset + k, point.nPoint));
            if (m_chart.m_YData.IsMissing(value)) return;
            item.y[k] = m_clamp.Place({0, map.ToPicture({point.values.x, value}).y}).pt.y;
        }
        const auto [top, bottom] = std::minmax_element(item.y, item.y + m_nValues);
        if (m_seen.Misses(std::array{POINT{item.xLeft, *top}, POINT{item.xRight, *bottom}})) return;
        const int low = item.y[1];
        const bool flatBody = m_nKind == kCandle && item.y[2] == item.y[3];
        if (m_nKind == kCandle && !flatBody) GiveBodyHeight(item);
        if (m_look.nDataShadows) DrawShadow(item, ToInt(width));
        if (item.y[0] == item.y[1]) ++item.y[1];
        Paint(item, ToInt(width), {});
        LeaveTraces(subset.nSubset, item, low);
    }

    void GiveBodyHeight(Item& item) const
    {
        int& upper = item.y[2] < item.y[3] ? item.y[2] : item.y[3];
        int& lower = item.y[2] < item.y[3] ? item.y[3] : item.y[2];
        lower = std::max(lower, upper + 1);
    }

    void DrawShadow(Item item, int nWidth)
    {
        const int size = ToInt(std::min(m_dHalf / 2, m_chart.m_Picture.nLogicalWidth * double(0.002f)));
        const HalfSize offset = SquareSize(size);
        for (int* x : {&item.xLeft, &item.xRight, &item.xCentre}) *x += offset.w;
        for (int& y : item.y) y += offset.h;
        Paint(item, nWidth, ShadowColor(48));
    }

    // With a shadow colour everything has it.
    void Paint(const Item& item, int nWidth, COLORREF crShadow)
    {
        m_crShadow = crShadow;
        if (m_nKind == kHighLowBox) return FillBox(item.Span(0, item.xLeft, item.xRight), ColorOf(0, item), ColorOf(0, item), m_nLine);
        const bool lineFirst = m_nKind == kCandle || nWidth < 3;
        if (lineFirst) DrawHighLow(item);
        if (m_nKind == kHighLowClose) DrawTick(item, 2, item.xRight - nWidth, item.xRight);
        if (m_nKind == kOpenHighLowClose) {
            DrawTick(item, 2, item.xLeft, item.xCentre);
            DrawTick(item, 3, item.xRight - nWidth, item.xRight);
        }
        if (m_nKind == kCandle) DrawBody(item);
        if (!lineFirst) DrawHighLow(item);
    }

    // Colour of the part that shows a value. Parts share the first subset's unless each has its own.
    COLORREF ColorOf(int nValue, const Item& item) const
    {
        if (m_crShadow) return m_crShadow;
        const bool parts = m_chart.m_bHighLowPartColors && !m_look.IsMonochrome();
        const int value = parts ? nValue : 0;
        if (!m_bOwnColors) return m_aValueColors[value];
        return m_chart.m_aPointColors.GetAt(m_chart.DataCell(m_aList[std::size_t(m_nFirst + value)], item.nPoint));
    }

    void SelectPen(COLORREF cr, int nWidth) { SelectCachedPen(m_chart, m_hDC, PS_SOLID, std::max(nWidth, 1), cr); }

    // Of items that are many pictures wide
    static int HoldX(int x) { return std::clamp(x, -kMetafileLimit, kMetafileLimit); }

    void FillBox(RECT rc, COLORREF crFill, COLORREF crLine, int nLine)
    {
        rc.left = HoldX(rc.left);
        rc.right = HoldX(rc.right);
        SelectCachedBrush(m_chart, m_hDC, crFill);
        SelectPen(crLine, rc.left + 4 < rc.right ? nLine : 1);
        if (BarGradient() && !m_crShadow)
            DrawGradientBar(m_chart, m_hDC, rc, crFill);
        else
            Rectangle(m_hDC, rc.left, rc.top, rc.right, rc.bottom);
    }

    void DrawLine(int x1, int y1, int x2, int y2, COLORREF cr, int nWidth)
    {
        SelectPen(cr, nWidth);
        const POINT line[] = {{HoldX(x1), y1}, {HoldX(x2), y2}};
        Polyline(m_hDC, line, 2);
    }

    int BarHalf() const { return std::max(ToInt(m_dHalf / 4), m_nLeastBar); }

    void DrawHighLow(const Item& item)
    {
        const COLORREF cr = ColorOf(0, item);
        if (m_bLines || item.xLeft == item.xRight) return DrawLine(item.xCentre, item.y[0], item.xCentre, item.y[1], cr, m_nLine);
        FillBox(item.Span(0, item.xCentre - BarHalf(), item.xCentre + BarHalf()), cr, cr, 1);
    }

    void DrawTick(const Item& item, int nValue, int xFrom, int xTo)
    {
        const COLORREF cr = ColorOf(nValue, item);
        const int y = item.y[nValue];
        if (m_bLines) return DrawLine(xFrom, y, xTo, y, cr, m_nTick);
        if (item.xLeft == item.xRight) return DrawLine(xFrom, y, nValue == 2 && m_nKind == kOpenHighLowClose ? xFrom - 1 : xTo + 1, y, cr, 1);
        const int half = std::max(ToInt(BarHalf() / 2 * double(m_chart.m_Picture.fPixelAspect)), 1);
        const RECT line = item.Span(0, xFrom, xTo);
        RECT rc{xFrom, y - half, xTo, y + half}; // within the line
        if (rc.top < line.top)
            OffsetRect(&rc, 0, line.top - rc.top);
        else if (rc.bottom > line.bottom)
            OffsetRect(&rc, 0, line.bottom - rc.bottom);
        FillBox(rc, cr, cr, 1);
    }

    // Filled when the last value is not below the one before.
    void DrawBody(const Item& item)
    {
        const bool parts = m_chart.m_bHighLowPartColors && !m_look.IsMonochrome();
        const COLORREF line = ColorOf(0, item);
        if (item.y[2] == item.y[3]) return DrawLine(item.xLeft, item.y[2], item.xRight, item.y[2], line, m_nLine);
        const bool rising = item.y[3] < item.y[2];
        const COLORREF fill = m_crShadow ? m_crShadow : parts ? ColorOf(rising ? 3 : 2, item) : rising ? line : m_chart.m_Colors.crGraphBack;
        const bool wide = item.xLeft + 4 < item.xRight;
        FillBox(item.Span(2, item.xLeft, item.xRight), fill, wide ? line : fill, m_nLine);
    }

    // ---- hot spots and occupied space

    void LeaveTraces(int nSubset, const Item& item, int nLow)
    {
        const auto strip = [&](int y, int left, int right) { return RECT{left, y - m_mark.h, right, y + m_mark.h}; };
        const bool sides = m_nKind == kOpenHighLowClose;
        const RECT strips[] = {strip(item.y[0], item.xLeft, item.xRight), strip(nLow, item.xLeft, item.xRight),
                               m_nValues > 2 ? strip(item.y[2], item.xLeft, sides ? item.xCentre : item.xRight) : RECT{},
                               m_nValues > 3 ? strip(item.y[3], sides ? item.xCentre : item.xLeft, item.xRight) : RECT{}};
        AddHotSpots(nSubset, item.nPoint, strips, m_nValues);
        if (!KeepsLabelsOff(nSubset)) return;
        RECT line = item.Span(0, item.xLeft, item.xRight);
        if (m_nKind == kHighLowBox) {
            m_chart.m_aOccupiedRects.Add(line);
            return;
        }
        line = {item.xCentre - m_mark.w, line.top - m_mark.h, item.xCentre + m_mark.w, line.bottom + m_mark.h};
        m_chart.m_aOccupiedRects.Add(line);
        if (m_nKind == kCandle)
            m_chart.m_aOccupiedRects.Add({item.xLeft, std::min(item.y[2], item.y[3]), item.xRight, std::max(item.y[2], item.y[3]) + 1});
        else
            for (int k = m_nValues > 2 ? 2 : 0; k < m_nValues; ++k) m_chart.m_aOccupiedRects.Add(strips[k]);
    }

    int  m_nKind = 0;      // a HighLowMode; 0 just two values
    int  m_nValues = 2;
    int  m_nFirst = 0;     // place of the first subset in the draw list
    double m_dHalf = 0;    // half the width of an item
    int  m_nLeastBar = 3;
    int  m_nLine = 1, m_nTick = 1; // widths of pens
    bool m_bLines = false; // high/low lines and ticks are drawn as lines, not as rectangles
    bool m_bOwnColors = false;
    COLORREF m_crShadow = 0;
    COLORREF m_aValueColors[4] = {};
};

} // namespace

int PlotHighLow(BaseGrph& chart, const PlotCall& call)
{
    const bool area = call.nMode == kStyleOfAxis && chart.m_anHighLowStyle[chart.AxisNumber(call.pos)] == kAreaStyle;
    if (area && !chart.m_Picture.bPartialRedraw) return PlotHighLowArea(chart, call);
    HighLowPlot(chart, call).Draw();
    return 1;
}
