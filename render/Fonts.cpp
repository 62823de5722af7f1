#include "core/RBaseEnt.h"

#include "core/Arithmetic.h"
#include "render/GdiplusText.h"
#include "render/TextRuler.h"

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

HDC RBaseEnt::MeasureDC()
{
    if (!m_Picture.pMeasureDC) m_Picture.pMeasureDC = std::make_unique<CDC>(CreateCompatibleDC(nullptr));
    return *m_Picture.pMeasureDC;
}

void RBaseEnt::StopMeasuring()
{
    m_Picture.pMeasureDC.reset();
    m_MeasuringFonts.clear();
}

// The widths of the font itself are right but in the 5000 space, whose units are not square.
// A height of 0 would give a font of some default size.
CFont RBaseEnt::CreateChartFont(int nHeight, int nWidth, const FontChoice& font, int nEscapement, int nCharSet) const
{
    return CFont(CreateFontW(nHeight ? nHeight : 1, m_Picture.nLogicalWidth == 5000 ? nWidth : 0, nEscapement, nEscapement,
                             font.bBold ? 800 : 400, DWORD(font.bItalic != 0), DWORD(font.bUnderline != 0), 0,
                             DWORD(nCharSet < 0 ? m_nCharSet : nCharSet), OUT_CHARACTER_PRECIS, CLIP_CHARACTER_PRECIS,
                             PROOF_QUALITY, FF_ROMAN, font.strFace.c_str()));
}

HFONT RBaseEnt::GetMeasuringFont(int nHeight, int nWidth, const FontChoice& choice)
{
    const int style = (choice.bBold ? 1 : 0) | (choice.bItalic ? 2 : 0) | (choice.bUnderline ? 4 : 0);
    CFont& font = m_MeasuringFonts[{nHeight, nWidth, style, choice.strFace}];
    if (!font) font = CreateChartFont(nHeight, nWidth, choice);
    return font;
}

TextRuler::TextRuler(RBaseEnt& chart, int nHeight, int nWidth, const FontChoice& font)
    : m_hDC(chart.MeasureDC()), m_select(m_hDC, chart.GetMeasuringFont(nHeight, nWidth, font))
{
}

SIZE TextRuler::Measure(std::wstring_view text) const
{
    SIZE size{};
    GetTextExtentPoint32W(m_hDC, text.data(), int(text.size()), &size);
    return size;
}

int RBaseEnt::MeasureTextWidthGdi(const TextFontSpec& spec)
{
    if (!IsMeasurable(spec)) return 0;
    const TextRuler ruler(*this, spec.nHeight, spec.nWidth, spec.Font); // the direction of a text leaves its width alone
    return ruler.MeasureWidth(spec.nExtraX > 0 ? TextWithExtra(spec) : spec.Text);
}

int RBaseEnt::MeasureTextWidth(const TextFontSpec& spec)
{
    if (!m_Picture.bGdiplusText) return MeasureTextWidthGdi(spec);
    return IsMeasurable(spec) ? MeasureGdiplusText(MeasureDC(), spec, TextWithExtra(spec), m_Render.bAntiAliasedText) : 0;
}

void RBaseEnt::FitFontToWidth(int& nHeight, int& nWidth, int nMaxWidth, std::wstring_view text, int nExtraX, const FontChoice& font)
{
    int width = MeasureTextWidth({nHeight, nWidth, font, text, nExtraX});
    for (int step = 0; step <= 20 && width > nMaxWidth; ++step) {
        const double ratio = step ? double(0.9f) : double(nMaxWidth) / width;
        nHeight = ToInt(nHeight * ratio);
        nWidth = ToInt(nWidth * ratio);
        width = MeasureTextWidth({nHeight, nWidth, font, text, nExtraX});
    }
}
