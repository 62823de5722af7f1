#include "annot/Lines.h"

#include "annot/AnnotationText.h"
#include "annot/LineTexts.h"
#include "annot/Rings.h"
#include "axes/AxisMap.h"
#include "axes/AxisPens.h"
#include "axes/AxisPlaces.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/GdiCache.h"
#include "render/LabelPlace.h"

#include <algorithm>

namespace {

constexpr unsigned kRightScale = 1000;

// Lines at the values of an X or a Y axis. Whether a line runs across the plot or down depends on that and on
// the chart: the drawer thinks along the line.
class LineDrawer {
public:
    LineDrawer(BaseGrph& chart, HDC hDC, const LineAnnotations& list, bool bXValues, bool bTexts, bool bInFront)
        : c(chart), m_list(list), m_hDC(hDC), m_bX(bXValues), m_bTexts(bTexts), m_bInFront(bInFront), m_bDown(bXValues != bool(chart.m_bRotated)),
          m_size(SizeAnnotationText(chart, chart.m_nLineAnnotationTextSize)), m_fonts(chart, hDC)
    {
        const RECT& rc = c.m_rcPlot;
        m_nStart = m_bDown ? rc.top : rc.left;
        m_nEnd = m_bDown ? rc.bottom : rc.right;
    }

    void Draw()
    {
        SetBkMode(m_hDC, TRANSPARENT);
        for (int n = 0; n < m_list.aValue.GetSize() && !c.m_Picture.bStopDrawing; ++n) {
            if (!IsInPass(n) || !FindPlace(n)) continue;
            DrawLine(n);
            if (m_nOpposite == m_nPlace) continue;
            m_nPlace = m_nOpposite;
            DrawLine(n);
        }
        SetTextAlign(m_hDC, TA_LEFT | TA_TOP);
    }

private:
    bool IsInPass(int n) const
    {
        const unsigned pass = m_list.aPass.GetAt(n);
        if (m_bTexts || m_list.aPass.IsEmpty()) return pass != 3;
        return pass == 0 ? (c.m_GraphAnnotations.bInFront != 0) == m_bInFront : pass == (m_bInFront ? 2u : 1u);
    }

    // False for a line that its axis doesn't show. Sets the place beside the line's own direction.
    bool FindPlace(int n)
    {
        const unsigned type = m_list.aType.GetAt(n);
        const bool right = !m_bX && type >= kRightScale && type < 1u << 31;
        m_nType = int(right ? type - kRightScale : type);
        m_nAxis = m_bX ? c.AxisNumber(AxisPos{0}) : int(m_list.aAxis.GetAt(n));
        const AxisPos pos{m_bX ? 0 : c.m_aAxesInUse.Find(unsigned(m_nAxis))};
        if (int(pos) < 0 || int(pos) >= c.PositionsInUse()) return false;

        const AxisMap map(c, pos, {right, false}, c.m_bRotated);
        if (!m_bX && !map.Y().bInUse) return false;
        const double value = m_bX ? PlaceOfPoint(c, m_list.aValue.GetAt(n)) : m_list.aValue.GetAt(n);
        if (m_bX && !map.Time().IsOpen(value)) return false;
        const Pair offsets = map.ToOffsets({value, value}), ends = map.Extents();
        const double offset = m_bX ? offsets.x : offsets.y;
        if (!(offset >= 0 && offset <= (m_bX ? ends.x : ends.y))) return false;
        const Pair place = map.OffsetsToPicture({offset, offset});
        m_nPlace = m_nOpposite = ToInt(m_bDown ? place.x : place.y);
        if (!m_bX && map.IsBackToBack()) m_nOpposite = ToInt(map.Opposite(place).x);
        return true;
    }

    void DrawLine(int n)
    {
        const COLORREF own = m_list.aColor.IsEmpty() ? kUsualColor : m_list.aColor.GetAt(n);
        const COLORREF cr = AnnotationColor(c, ColorOr(own, c.m_Colors.crGraphFore));
        const std::wstring text = m_list.aText.IsEmpty() ? std::wstring() : m_list.aText.GetAt(n);
        if (IsTick(m_nType) || IsGridLine(m_nType)) {
            DrawLikeAxis(cr, IsLineTickAtFarEdge(text, m_bX, c.m_bRotated));
        } else if (!m_bTexts) {
            SelectCachedPen(c, m_hDC, m_nType, 0, cr);
            Along(m_nStart, m_nEnd);
        }
        const LineText parsed = ParseLineText(text, m_bX, c.m_bRotated);
        if (!parsed.lines.empty() && parsed.IsOutside() == m_bTexts) {
            SetCurrentTextColor(c, m_hDC, m_nType == 7 || m_nType == 8 ? AnnotationColor(c, c.m_Colors.crDeskFore) : cr);
            if (m_bTexts)
                WriteOutside(parsed);
            else
                WriteInside(parsed);
        }
        if (!m_bTexts) AddHotSpot(n);
    }

    // ---- lines

    // Upright lines leave out the gaps between stacked axes.
    void Along(int nFrom, int nTo, bool bGaps = true)
    {
        if (nFrom == nTo) return;
        if (m_bDown && m_bX && bGaps) return c.DrawGridLineWithGaps(m_hDC, m_nPlace, nFrom, nTo);
        MoveToEx(m_hDC, m_bDown ? m_nPlace : nFrom, m_bDown ? nFrom : m_nPlace, nullptr);
        LineTo(m_hDC, m_bDown ? m_nPlace : nTo, m_bDown ? nTo : m_nPlace);
    }

    bool HasGrid() const
    {
        return m_bX ? c.HasXGrid() : c.HasYGrid();
    }

    const AxisSettings& TickAxis(bool bFar) const
    {
        if (m_bX) return bFar || c.m_bRotated ? c.m_XAxis : c.m_TXAxis;
        return (bFar ? c.m_aRYAxis : c.m_aYAxis)[std::size_t(m_nAxis)];
    }

    // What lies beyond the plot is drawn again with the texts: the desk has covered it.
    void DrawLikeAxis(COLORREF cr, bool bFar)
    {
        const TextSizes& sizes = c.m_TextSizes;
        const int outward = bFar ? 1 : -1, edge = bFar ? m_nEnd : m_nStart, other = bFar ? m_nStart : m_nEnd;
        const int inside = m_bX ? sizes.nTextHeight / 2 : m_bDown ? Scale(sizes.nTextHeight, 0.45f) : sizes.nTextWidth;
        const int outside = m_bX && m_bDown && bFar ? Scale(sizes.nTextHeight, 0.6f) : inside;
        const bool inward = TickAxis(bFar).nTickMarks == kTicksInside;
        const int within = inward ? edge - outward * inside : edge;
        const LinePen grid = GridLinePen(c);
        const auto selectTick = [&] { SelectCachedPen(c, m_hDC, PS_SOLID, grid.nWidth, cr); };
        if (IsTick(m_nType)) {
            selectTick();
            return Along(edge, inward ? within : edge + outward * outside, false);
        }
        const int shadow = bFar ? (m_bDown ? sizes.nShadowY : sizes.nShadowX) : 0;
        SelectCachedPen(c, m_hDC, grid.nStyle, grid.nWidth, cr);
        Along(m_bTexts ? edge : HasGrid() ? other : within, m_bX ? edge : edge + outward * (outside + shadow));
        selectTick();
        Along(HasGrid() ? edge : within, edge + outward * outside, false);
    }

    void AddHotSpot(int n) const
    {
        if (!m_list.bHotSpots || (!m_list.aHotSpot.IsEmpty() && !m_list.aHotSpot.GetAt(n))) return;
        int width = 0, height = 0;
        c.ComputeSymbolSize(width, height, 0.003f);
        const RECT rc = m_bDown ? RECT{m_nPlace - width, m_nStart, m_nPlace + width, m_nEnd}
                                : RECT{m_nStart, m_nPlace - height, m_nEnd, m_nPlace + height};
        RECT inPlot;
        if (IntersectRect(&inPlot, &rc, &c.m_rcPlot)) c.m_HotSpots.aData.Add({rc, m_bX ? CQHS_VERTLINEANNOTATION : CQHS_HORZLINEANNOTATION, n, 0});
    }

    // ---- texts

    void SelectFont(bool bUpright)
    {
        m_fonts.Select(m_size.nHeight, m_size.nWidth, c.Look().LabelFont, !bUpright ? 0 : c.m_bVerticalTextUpward ? 900 : 2700);
    }
    void Write(int x, int y, UINT nAlign, std::wstring_view text) { WriteAnnotation(c, m_hDC, {x, y}, nAlign, text, c.Look().LabelFont.bBold); }

    // Lines of text below each other from nTop on.
    void WriteRows(const LineText& text, int x, int nTop, UINT nAlign)
    {
        SelectFont(false);
        for (const std::wstring_view line : text.lines) {
            Write(x, nTop, nAlign | TA_TOP, line);
            nTop += m_size.nHeight;
        }
    }

    // Upright texts beside each other from nLeft on, in the order in which one reads them. Along the text
    // they are aligned as those that read downward are.
    void WriteColumns(const LineText& text, double dLeft, int y, UINT nAlign)
    {
        SelectFont(true);
        const bool up = c.m_bVerticalTextUpward;
        const double column = ColumnWidth();
        if (up && nAlign != TA_CENTER) nAlign = nAlign == TA_LEFT ? TA_RIGHT : TA_LEFT;
        double x = up ? dLeft : dLeft + text.nLines * column; // the upper side of the letters
        for (const std::wstring_view line : text.lines) {
            Write(ToInt(x), y, nAlign | TA_TOP, line);
            x += up ? column : -column;
        }
    }

    double ColumnWidth() const { return m_size.nHeight / double(c.m_Picture.fPixelAspect); }

    void WriteOutside(const LineText& text)
    {
        const TextSizes& sizes = c.m_TextSizes;
        const RECT& plot = c.m_rcPlot;
        const int width = m_size.nWidth, height = m_size.nHeight, rows = text.nLines * height;
        const double columns = text.nLines * ColumnWidth();
        if (m_bDown) {
            const double left = m_nPlace + 1.25 * width - (text.nLines + 1) * ColumnWidth() / 2;
            const int above = plot.top - (m_bX ? sizes.nTextHeight / 2 : Scale(sizes.nTextHeight, 0.4f));
            const int below = plot.bottom + sizes.nShadowY + Scale(sizes.nTextHeight, 0.4f);
            const int distance = m_bX ? Scale(c.m_Rooms.Bottom.nGap, 0.65f) : sizes.nShadowY + Scale(sizes.nTextHeight, 0.45f);
            switch (text.place) {
            case LineTextPlace::BeforeFlat: return WriteRows(text, m_nPlace, above - rows, TA_CENTER);
            case LineTextPlace::AfterFlat: return WriteRows(text, m_nPlace, below, TA_CENTER);
            case LineTextPlace::BeforeUpright: return WriteColumns(text, left, plot.top - sizes.nTextHeight / 2, TA_RIGHT);
            default: return WriteColumns(text, left, plot.bottom + distance, TA_LEFT);
            }
        }
        switch (text.place) {
        case LineTextPlace::BeforeFlat: return WriteRows(text, plot.left - width, m_nPlace - rows / 2, TA_RIGHT);
        case LineTextPlace::AfterFlat: return WriteRows(text, plot.right + width + sizes.nShadowX + width / 2, m_nPlace - rows / 2, TA_LEFT);
        case LineTextPlace::BeforeUpright: return WriteColumns(text, plot.left - width - columns, m_nPlace, TA_CENTER);
        default: return WriteColumns(text, plot.right + sizes.nShadowX + width, m_nPlace, TA_CENTER);
        }
    }

    // A single line looks for room beside the line; several stand where they are put.
    void WriteInside(const LineText& text)
    {
        const RECT& plot = c.m_rcPlot;
        const int width = m_size.nWidth, height = m_size.nHeight, rows = text.nLines * height;
        int extent = 0;
        for (const std::wstring_view line : text.lines) extent = std::max(extent, MeasureTextWidth(c, {height, width, c.Look().LabelFont, line}));

        int x = m_nPlace, y = m_nPlace;
        UINT align = TA_LEFT;
        if (m_bDown) {
            const AxisScale& first = c.m_aYScale[AxisPos{0}];
            const int top = c.m_Legend.Arrangement() == kLegendInBand ? first.rcBand.top : first.rcBandOuter.top;
            y = text.place == LineTextPlace::Middle ? (plot.top + plot.bottom) / 2
                : text.place == LineTextPlace::End  ? plot.bottom - height / 2
                                                    : top + height / 2;
            if (text.nLines > 1 && text.place != LineTextPlace::Start) y -= text.place == LineTextPlace::End ? rows : rows / 2;
        } else {
            x = text.place == LineTextPlace::Middle ? (plot.left + plot.right) / 2
                : text.place == LineTextPlace::End  ? plot.right - width
                                                    : plot.left + width + MeasureInsideLabels(c, AxisPos{m_bX ? 0 : c.m_aAxesInUse.Find(unsigned(m_nAxis))});
            align = text.place == LineTextPlace::Middle ? TA_CENTER : text.place == LineTextPlace::End ? TA_RIGHT : TA_LEFT;
        }
        const int gap = IsTick(m_nType) || IsGridLine(m_nType) ? 1 : LineTypePen(c, m_nType).nWidth / 2 + 1;
        const int dx = m_bDown ? gap : 0, dy = m_bDown ? 0 : gap;
        x += text.nLines > 1 ? dx : 0;
        y += text.nLines > 1 ? dy : 0;
        const int left = align == TA_CENTER ? x - extent / 2 : align == TA_RIGHT ? x - extent : x;
        RECT rc{left, y, left + extent, y + rows};
        if (text.nLines == 1) {
            PlaceLabelRect(c, rc, {.x = align == TA_CENTER ? left : x, .y = y, .dx = dx, .dy = dy, .nWidth = extent, .nHeight = height});
            return WriteRows(text, rc.left, rc.top, TA_LEFT);
        }
        PlaceLabelRect(c, rc, {}, LabelPlace::AsGiven);
        WriteRows(text, x, y, align);
    }

    BaseGrph&              c;
    const LineAnnotations& m_list;
    const HDC              m_hDC;
    const bool             m_bX, m_bTexts, m_bInFront, m_bDown;
    const TextSize         m_size;
    CFontSwitch            m_fonts;
    int                    m_nStart, m_nEnd; // edges of the plot along the line
    // the line being drawn
    int m_nType = 0, m_nAxis = 0, m_nPlace = 0, m_nOpposite = 0;
};

void DrawLines(BaseGrph& chart, const LineAnnotations& list, bool bXValues, bool bTexts, bool bInFront)
{
    const HDC hDC = chart.PlotDC();
    if (!hDC) return;
    const CGdiCacheUse cache(chart);
    if (chart.IsType(CQO_PGRAPH)) {
        if (!bXValues && !bTexts) DrawRings(chart, hDC, bInFront);
        return;
    }
    LineDrawer(chart, hDC, list, bXValues, bTexts, bInFront).Draw();
}

} // namespace

void DrawHorzLineAnnotations(BaseGrph& chart, bool bTexts, bool bInFront)
{
    DrawLines(chart, chart.m_HorzLines, false, bTexts, bInFront);
}

void DrawVertLineAnnotations(BaseGrph& chart, bool bTexts, bool bInFront)
{
    DrawLines(chart, chart.m_VertLines, true, bTexts, bInFront);
}
