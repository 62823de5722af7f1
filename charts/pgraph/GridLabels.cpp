#include "charts/pgraph/GridLabels.h"

#include "render/Colors.h"
#include "render/TextOutput.h"

#include <algorithm>

GridLabels::GridLabels(RBaseEnt& chart, HDC hDC, int nHeight, int nWidth)
    : m_chart(chart), m_hDC(hDC), m_nHeight(nHeight), m_nWidth(nWidth), m_font(hDC, CreateChartFont(chart, nHeight, nWidth, chart.Look().LabelFont))
{
    SetColor(1);
}

void GridLabels::SetColor(COLORREF cr)
{
    SetCurrentTextColor(m_chart, m_hDC, ColorOr(cr, m_chart.m_Colors.crGraphFore));
}

int GridLabels::Measure(const std::wstring& text) const
{
    return text.empty() ? 0 : MeasureTextWidth(m_chart, {m_nHeight, m_nWidth, m_chart.Look().LabelFont, text});
}

bool GridLabels::IsFree(const RECT& rc) const
{
    const int air = std::max(m_nHeight / 8, 1); // above and below the letters; the circle may lie a pixel above its room
    return m_chart.m_aOccupiedRects.IsFree({rc.left, rc.top + air, rc.right, rc.bottom - air});
}

bool GridLabels::Write(POINT pt, UINT nAlign, const std::wstring& text)
{
    if (text.empty()) return false;
    const auto areaAt = [&](int width) {
        const LONG left = (nAlign & TA_CENTER) == TA_CENTER ? pt.x - width / 2 : nAlign & TA_RIGHT ? pt.x - width : pt.x;
        const LONG top = nAlign & TA_BOTTOM ? pt.y - m_nHeight : pt.y;
        return RECT{left, top, left + width, top + m_nHeight};
    };
    if (!IsFree(areaAt(1))) return false; // measuring takes longer
    const RECT rc = areaAt(Measure(text));
    if (!IsFree(rc)) return false;
    m_chart.m_aOccupiedRects.Add({rc.left - m_nWidth / 2, rc.top, rc.right + m_nWidth / 2, rc.bottom});
    SetTextAlign(m_hDC, nAlign);
    DrawChartText(m_chart, m_hDC, pt.x, pt.y, text, m_chart.Look().LabelFont.bBold);
    return true;
}
