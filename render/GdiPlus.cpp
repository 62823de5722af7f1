#include "render/GdiPlus.h"

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

GdipFont MakeGdipFont(const std::wstring& strFace, float fEmSize, int nStyle)
{
    GdipFontFamily family, generic;
    GdipCreateFontFamilyFromName(strFace.c_str(), nullptr, GdipInto(family));
    GdipGetGenericFontFamilySansSerif(GdipInto(generic));
    if (!family) family = std::move(generic);

    // some families exist in italics only
    GdipFont font;
    GdipCreateFont(family.get(), fEmSize, nStyle, UnitPixel, GdipInto(font));
    if (!font) GdipCreateFont(family.get(), fEmSize, nStyle | FontStyleItalic, UnitPixel, GdipInto(font));
    if (!font) GdipCreateFont(generic.get(), fEmSize, nStyle, UnitPixel, GdipInto(font));
    return font;
}
