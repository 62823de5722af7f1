#include "render/Fonts.h"

#include "classlib/CodePage.h"
#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/GdiplusText.h"

namespace {

bool IsMeasurable(const TextFontSpec& spec)
{
    return spec.nHeight > 0 && spec.nHeight <= 1000 && spec.nWidth <= 1000;
}

std::wstring TextWithExtra(const TextFontSpec& spec)
{
    return std::wstring(spec.Text).append(std::size_t(std::max(spec.nExtraX, 0)), L'X');
}

} // namespace

HDC MeasureDC(RBaseEnt& chart)
{
    if (!chart.m_Picture.pMeasureDC) chart.m_Picture.pMeasureDC.reset(new CDC(CreateCompatibleDC(nullptr))); // which comes after its owner
    return *chart.m_Picture.pMeasureDC;
}

void StopMeasuring(RBaseEnt& chart)
{
    chart.m_Picture.pMeasureDC.reset();
    chart.m_MeasuringFonts.clear();
}

// The widths of the font itself are right but in the 5000 space, whose units are not square.
// A height of 0 would give a font of some default size; letters that are larger than the picture take seconds.
CFont CreateChartFont(const RBaseEnt& chart, int nHeight, int nWidth, const FontChoice& font, int nEscapement)
{
    const StoredFace face(font.strFace);
    int charSet = unsigned(face.nCharSet) < unsigned(kNoCharSet) ? face.nCharSet : chart.m_nCharSet;
    if (!charSet && chart.m_Render.nMode == 0 && !chart.m_Render.bAnsiText) charSet = GetSystemCharSet(); // texts of metafiles are in 8 bits
    const int most = std::max(chart.m_Picture.nLogicalHeight, 1);
    return CFont(CreateFontW(std::clamp(nHeight, 1, most), chart.m_Picture.IsScalable() ? std::clamp(nWidth, 0, most) : 0, nEscapement, nEscapement,
                             font.bBold ? 800 : 400, DWORD(font.bItalic != 0), DWORD(font.bUnderline != 0), 0,
                             DWORD(charSet), OUT_CHARACTER_PRECIS, CLIP_CHARACTER_PRECIS,
                             chart.m_ExportPass.bLeavesScreen ? ANTIALIASED_QUALITY : PROOF_QUALITY, FF_ROMAN, face.strFace.c_str()));
}

static int StyleKey(const FontChoice& font)
{
    return (font.bBold ? 1 : 0) | (font.bItalic ? 2 : 0) | (font.bUnderline ? 4 : 0);
}

void CFontSwitch::Select(int nHeight, int nWidth, const FontChoice& choice, int nEscapement)
{
    constexpr std::size_t most = 100; // a host may turn every text another way
    if (m_fonts.size() >= most) {
        SelectObject(m_hDC, m_hBefore);
        m_fonts.clear();
    }
    CFont& font = m_fonts[{nHeight, nWidth, StyleKey(choice), nEscapement, choice.strFace}];
    if (!font) font = CreateChartFont(m_chart, nHeight, nWidth, choice, nEscapement);
    SelectObject(m_hDC, font);
}

static HFONT GetMeasuringFont(RBaseEnt& chart, int nHeight, int nWidth, const FontChoice& choice)
{
    CFont& font = chart.m_MeasuringFonts[{nHeight, nWidth, StyleKey(choice), choice.strFace}];
    if (!font) font = CreateChartFont(chart, nHeight, nWidth, choice);
    return font;
}

TextRuler::TextRuler(RBaseEnt& chart, int nHeight, int nWidth, const FontChoice& font)
    : m_hDC(MeasureDC(chart)), m_select(m_hDC, GetMeasuringFont(chart, nHeight, nWidth, font))
{
}

SIZE TextRuler::Measure(std::wstring_view text) const
{
    SIZE size{};
    GetTextExtentPoint32W(m_hDC, text.data(), int(text.size()), &size);
    return size;
}

int MeasureTextWidthGdi(RBaseEnt& chart, const TextFontSpec& spec)
{
    if (!IsMeasurable(spec)) return 0;
    const TextRuler ruler(chart, spec.nHeight, spec.nWidth, spec.Font); // the direction of a text leaves its width alone
    return ruler.MeasureWidth(spec.nExtraX > 0 ? TextWithExtra(spec) : spec.Text);
}

int MeasureTextWidth(RBaseEnt& chart, const TextFontSpec& spec)
{
    if (!chart.m_Picture.bGdiplusText) return MeasureTextWidthGdi(chart, spec);
    return IsMeasurable(spec) ? MeasureGdiplusText(MeasureDC(chart), spec, TextWithExtra(spec), chart.m_Render.bAntiAliasedText) : 0;
}

void FitFontToWidth(RBaseEnt& chart, int& nHeight, int& nWidth, int nMaxWidth, std::wstring_view text, int nExtraX, const FontChoice& font)
{
    int width = MeasureTextWidth(chart, {nHeight, nWidth, font, text, nExtraX});
    for (int step = 0; step <= 20 && width > nMaxWidth; ++step) {
        const double ratio = step ? double(0.9f) : double(nMaxWidth) / width;
        nHeight = ToInt(nHeight * ratio);
        nWidth = ToInt(nWidth * ratio);
        width = MeasureTextWidth(chart, {nHeight, nWidth, font, text, nExtraX});
    }
}
