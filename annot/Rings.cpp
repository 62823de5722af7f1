#include "annot/Rings.h"

#include "annot/AnnotationText.h"
#include "annot/Lines.h"
#include "annot/LineTexts.h"
#include "axes/AxisPens.h"
#include "axes/ValueCurves.h"
#include "core/Arithmetic.h"
#include "render/Colors.h"

#include <algorithm>

namespace {

constexpr unsigned kRightScale = 1000;

class RingDrawer {
public:
    RingDrawer(BaseGrph& chart, HDC hDC, bool bInFront)
        : c(chart), m_list(chart.m_HorzLines), m_hDC(hDC), m_bInFront(bInFront), m_left(chart, hDC), m_right(chart, hDC, true),
          m_size(SizeAnnotationText(chart, chart.m_nLineAnnotationTextSize)), m_fonts(chart, hDC)
    {
    }

    void Draw()
    {
        m_fonts.Select(m_size.nHeight, m_size.nWidth, c.Look().LabelFont);
        SetChartBkColor(c, m_hDC, c.m_Colors.crGraphBack);
        for (const bool text : {false, true}) // over all rings
            for (int n = 0; n < m_list.aValue.GetSize() && !c.m_Picture.bStopDrawing; ++n) DrawRing(n, text);
        SetBkMode(m_hDC, TRANSPARENT);
        SetTextAlign(m_hDC, TA_LEFT | TA_TOP);
    }

private:
    // What looks like the grid lies behind the data, as that does.
    bool IsInPass(int n, int nType) const
    {
        switch (m_list.aPass.GetAt(n)) {
        case 0: return m_bInFront == (c.m_GraphAnnotations.bInFront && !IsTick(nType) && !IsGridLine(nType));
        case 1: return !m_bInFront;
        case 2: return m_bInFront;
        }
        return false;
    }

    void DrawRing(int n, bool bText)
    {
        const unsigned code = m_list.aType.GetAt(n);
        const bool right = code >= kRightScale && code < 1u << 31;
        const int type = int(right ? code - kRightScale : code);
        const ValueCurves& curves = right ? m_right : m_left;
        const AxisScale& scale = curves.Map().Y();
        const double value = m_list.aValue.GetAt(n), offset = curves.Map().ToOffsets({0, value}).y;
        if (!IsInPass(n, type) || !scale.bInUse || int(m_list.aAxis.GetAt(n)) != c.AxisNumber(AxisPos{}) || !(offset >= 0 && offset <= scale.dExtent)) return;

        const COLORREF own = m_list.aColor.IsEmpty() ? kUsualColor : m_list.aColor.GetAt(n), cr = AnnotationColor(c, ColorOr(own, c.m_Colors.crGraphFore));
        const POINT pt = curves.ReadingPlace(value);
        if (bText) {
            if (!m_list.aText.IsEmpty() && c.HasRadiusLabels()) Write(pt, right, cr, m_list.aText.GetAt(n));
            return;
        }
        if (IsTick(type) || (IsGridLine(type) && !HasGrid(right)))
            DrawMark(pt, right, cr);
        else
            DrawCircle(curves.Ring(value), type, cr);
    }

    // The left scale has the rings, where there is one.
    bool HasGrid(bool bRight) const { return c.HasXGrid() && !(bRight && m_left.Map().Y().bInUse); }

    void DrawCircle(const std::vector<POINT>& ring, int nType, COLORREF cr)
    {
        const LinePen grid = GridLinePen(c);
        SelectCachedPen(c, m_hDC, IsGridLine(nType) ? grid.nStyle : nType, IsGridLine(nType) ? grid.nWidth : 0, cr);
        m_left.Draw(ring);
    }

    void DrawMark(POINT pt, bool bRight, COLORREF cr)
    {
        const int w = bRight ? c.m_TextSizes.nTextWidth / 3 : 0, h = bRight ? 0 : c.m_TextSizes.nTextHeight / 8;
        SelectCachedPen(c, m_hDC, PS_SOLID, GridLinePen(c).nWidth, cr);
        m_left.Draw({{pt.x - w, pt.y - h}, {pt.x + w, pt.y + h}});
    }

    // Above the axis, or left of the lower one: the labels of the grid stand on its other side.
    void Write(POINT pt, bool bRight, COLORREF cr, const std::wstring& text)
    {
        const int height = c.m_TextSizes.nTextHeight;
        SetBkMode(m_hDC, c.m_Colors.crGraphBack == kNoFill ? TRANSPARENT : OPAQUE);
        SetCurrentTextColor(c, m_hDC, cr);
        const LineText parsed = ParseLineText(text, false, false);
        const int above = c.IsSmith() ? height / 2 : height / 5, rows = int(parsed.lines.size()) * m_size.nHeight; // labels of a Smith chart stand on it
        POINT place = bRight ? POINT{pt.x - c.m_TextSizes.nTextWidth, pt.y - Scale(height, 0.4f)} : POINT{pt.x, pt.y - above - rows};
        if (!FindFreeRow(place, bRight, parsed)) return;
        for (const std::wstring_view line : parsed.lines) {
            WriteAnnotation(c, m_hDC, place, (bRight ? TA_RIGHT : TA_CENTER) | TA_TOP, line, c.Look().LabelFont.bBold);
            place.y += m_size.nHeight;
        }
    }

    // Texts of near rings stand above each other, or below where nothing is free there.
    bool FindFreeRow(POINT& pt, bool bRight, const LineText& text)
    {
        int width = 0;
        for (const std::wstring_view line : text.lines) width = std::max(width, MeasureTextWidth(c, {m_size.nHeight, m_size.nWidth, c.Look().LabelFont, line}));
        const LONG left = bRight ? pt.x - width : pt.x - width / 2;
        for (const int step : {-m_size.nHeight, m_size.nHeight})
            for (RECT rc{left, pt.y, left + width, pt.y + int(text.lines.size()) * m_size.nHeight}; rc.top >= c.m_rcPlot.top && rc.bottom <= c.m_rcPlot.bottom;
                 OffsetRect(&rc, 0, step)) {
                if (!c.m_aOccupiedRects.IsFree(rc)) continue;
                c.m_aOccupiedRects.Add({rc.left - m_size.nWidth / 2, rc.top, rc.right + m_size.nWidth / 2, rc.bottom}); // the next one doesn't join it
                pt.y = rc.top;
                return true;
            }
        return false;
    }

    BaseGrph&              c;
    const LineAnnotations& m_list;
    const HDC              m_hDC;
    const bool             m_bInFront;
    const ValueCurves      m_left, m_right;
    const TextSize         m_size;
    CFontSwitch            m_fonts;
};

} // namespace

void DrawRings(BaseGrph& chart, HDC hDC, bool bInFront)
{
    RingDrawer(chart, hDC, bInFront).Draw();
}
