#include "render/GdiplusText.h"

#include "core/Arithmetic.h"

#include <objidl.h>

#include <gdiplus.h>

#include <optional>

int MeasureGdiplusText(HDC hDC, const TextFontSpec& spec, const std::wstring& text, bool bAntiAliased)
{
    using namespace Gdiplus;
    const int height = Scale(spec.nHeight, 0.95f);
    const REAL em = REAL(height - Scale(height, 0.2f));
    const int style = (spec.Font.bBold ? FontStyleBold : 0) | (spec.Font.bItalic ? FontStyleItalic : 0) |
                      (spec.Font.bUnderline ? FontStyleUnderline : 0);

    const FontFamily family(spec.Font.strFace.c_str());
    std::optional<Font> font(std::in_place, &family, em, style, UnitPixel);
    if (font->GetLastStatus() != Ok) font.emplace(FontFamily::GenericSansSerif(), em, style, UnitPixel);

    Graphics graphics(hDC);
    graphics.SetTextRenderingHint(bAntiAliased ? TextRenderingHintAntiAlias : TextRenderingHintSingleBitPerPixelGridFit);
    const StringFormat format(StringFormatFlagsNoFitBlackBox | StringFormatFlagsMeasureTrailingSpaces |
                              StringFormatFlagsLineLimit | StringFormatFlagsNoClip);
    RectF box;
    graphics.MeasureString(text.c_str(), INT(text.size()), &*font, PointF(0, 0), &format, &box);
    return ToInt(box.Width);
}
