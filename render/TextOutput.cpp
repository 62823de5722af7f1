#include "core/RBaseEnt.h"
#include "render/EscapeRecords.h"

// A text record of a metafile is in 8 bits. The players of modes 1 and 2 know one with all characters.
BOOL RBaseEnt::ChartTextOut(HDC hDC, int x, int y, std::wstring_view text) const
{
    if (m_Render.nMode == 1 || m_Render.nMode == 2) return WriteTextEscape(hDC, x, y, text);
    if (m_Render.bAnsiText && !text.empty()) {
        std::string bytes(text.size() * 3, '\0');
        const int length = WideCharToMultiByte(UINT(m_Render.nAnsiCodePage), 0, text.data(), int(text.size()), bytes.data(),
                                               int(bytes.size()), nullptr, nullptr);
        if (length) return TextOutA(hDC, x, y, bytes.data(), length);
    }
    return TextOutW(hDC, x, y, text.data(), int(text.size()));
}

BOOL RBaseEnt::DrawTextShadow(HDC hDC, int x, int y, std::wstring_view text) const
{
    return DrawTextShadowForColor(hDC, m_Picture.crText, x, y, text);
}

// Light texts throw a black shadow. Dark ones get a white and a grey edge, when they are large and
// the chart wants it.
BOOL RBaseEnt::DrawTextShadowForColor(HDC hDC, COLORREF cr, int x, int y, std::wstring_view text) const
{
    const int d = std::max(m_TextSizes.nTextWidth / 15, 1);
    const auto draw = [&](COLORREF crShadow, int offset) {
        SetChartTextColor(hDC, crShadow);
        ChartTextOut(hDC, x + offset, y + offset, text);
    };
    if (GetRValue(cr) > 140 || GetGValue(cr) > 140 || GetBValue(cr) > 140) {
        draw(Rgb(0, 0, 0), d);
        draw(Rgb(0, 0, 0), 2 * d);
    } else {
        if (!m_Render.bDarkTextShadows || Look().nFontSize >= 2) return FALSE;
        draw(Rgb(255, 255, 255), d);
        draw(Rgb(140, 140, 140), -d);
    }
    SetChartTextColor(hDC, cr);
    return TRUE;
}

void RBaseEnt::DrawChartText(HDC hDC, int x, int y, std::wstring_view text, bool bBold) const
{
    if (m_Render.nTextShadows == 2 || (m_Render.nTextShadows == 1 && bBold)) DrawTextShadow(hDC, x, y, text);
    ChartTextOut(hDC, x, y, text);
}

void RBaseEnt::LocalizeDecimalPoint(std::wstring& strNumber) const
{
    const std::size_t point = strNumber.find(L'.');
    if (point != strNumber.npos && m_Regional.sDecimal[0]) strNumber[point] = m_Regional.sDecimal[0];
}
