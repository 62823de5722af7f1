#include "render/GdiplusText.h"

#include "core/Arithmetic.h"
#include "render/GdiPlus.h"

#include <algorithm>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

int MeasureGdiplusText(HDC hDC, const TextFontSpec& spec, const std::wstring& text, bool bAntiAliased)
{
    const int height = std::max(Scale(spec.nHeight, 0.95f), 1);
    const int style = (spec.Font.bBold ? FontStyleBold : 0) | (spec.Font.bItalic ? FontStyleItalic : 0) |
                      (spec.Font.bUnderline ? FontStyleUnderline : 0);
    const GdipFont font = MakeGdipFont(StoredFace(spec.Font.strFace).strFace, float(height - Scale(height, 0.2f)), style);

    GdipGraphics graphics;
    GdipCreateFromHDC(hDC, GdipInto(graphics));
    GdipSetTextRenderingHint(graphics.get(), bAntiAliased ? TextRenderingHintAntiAlias : TextRenderingHintSingleBitPerPixelGridFit);
    GdipStringFormat format;
    GdipCreateStringFormat(StringFormatFlagsNoFitBlackBox | StringFormatFlagsMeasureTrailingSpaces | StringFormatFlagsLineLimit |
                               StringFormatFlagsNoClip,
                           LANG_NEUTRAL, GdipInto(format));
    const RectF place;
    RectF box;
    GdipMeasureString(graphics.get(), text.c_str(), int(text.size()), font.get(), &place, format.get(), &box, nullptr, nullptr);
    return ToInt(box.Width);
}
