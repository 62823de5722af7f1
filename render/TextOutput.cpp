#include "render/TextOutput.h"

#include "core/RBaseEnt.h"
#include "render/Colors.h"
#include "render/EscapeRecords.h"

#include <algorithm>

// A text record of a metafile is in 8 bits. The players of modes 1 and 2 know one with all characters.
BOOL ChartTextOut(const RBaseEnt& chart, HDC hDC, int x, int y, std::wstring_view text)
{
    if (chart.m_Render.nMode == 1 || chart.m_Render.IsGdiplus()) return WriteTextEscape(hDC, x, y, text);
    if (chart.m_Render.bAnsiText && !text.empty()) {
        std::string bytes(text.size() * 3, '\0');
        const int length = WideCharToMultiByte(UINT(chart.m_Render.nAnsiCodePage), 0, text.data(), int(text.size()), bytes.data(),
                                               int(bytes.size()), nullptr, nullptr);
        if (length) return TextOutA(hDC, x, y, bytes.data(), length);
    }
    return TextOutW(hDC, x, y, text.data(), int(text.size()));
}

BOOL DrawTextShadow(const RBaseEnt& chart, HDC hDC, int x, int y, std::wstring_view text)
{
    return DrawTextShadowForColor(chart, hDC, chart.m_Picture.crText, x, y, text);
}

// Light texts throw a black shadow. Dark ones get a white and a grey edge, when they are large and
// the chart wants it.
BOOL DrawTextShadowForColor(const RBaseEnt& chart, HDC hDC, COLORREF cr, int x, int y, std::wstring_view text)
{
    const int d = std::max(chart.m_TextSizes.nTextWidth / 15, 1);
    const auto draw = [&](COLORREF crShadow, int offset) {
        SetChartTextColor(chart, hDC, crShadow);
        ChartTextOut(chart, hDC, x + offset, y + offset, text);
    };
    if (GetRValue(cr) > 140 || GetGValue(cr) > 140 || GetBValue(cr) > 140) {
        draw(Rgb(0, 0, 0), d);
        draw(Rgb(0, 0, 0), 2 * d);
    } else {
        if (!chart.m_Render.bDarkTextShadows || chart.Look().nFontSize >= 2) return FALSE;
        draw(Rgb(255, 255, 255), d);
        draw(Rgb(140, 140, 140), -d);
    }
    SetChartTextColor(chart, hDC, cr);
    return TRUE;
}

void DrawChartText(const RBaseEnt& chart, HDC hDC, int x, int y, std::wstring_view text, bool bBold)
{
    if (chart.m_Render.nTextShadows == 2 || (chart.m_Render.nTextShadows == 1 && bBold)) DrawTextShadow(chart, hDC, x, y, text);
    ChartTextOut(chart, hDC, x, y, text);
}

int KeepInPicture(const RBaseEnt& chart, int nLeft, int nLength)
{
    return std::max(std::min(nLeft, chart.m_Picture.nLogicalWidth - nLength), 0);
}

void LocalizeDecimalPoint(const RBaseEnt& chart, std::wstring& strNumber)
{
    const std::size_t point = strNumber.find(L'.');
    if (point != strNumber.npos && chart.m_Regional.sDecimal[0]) strNumber[point] = chart.m_Regional.sDecimal[0];
}

std::wstring WithDecimalPoint(const RBaseEnt& chart, std::wstring strTyped)
{
    std::ranges::replace(strTyped, chart.m_Regional.sDecimal[0], L'.');
    return strTyped;
}
