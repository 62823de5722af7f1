#include "render/GdiPlus.h"

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

GdipFont MakeGdipFont(const std::wstring& strFace, float fEmSize, int nStyle)
{
    GdipFontFamily family;
    GdipCreateFontFamilyFromName(strFace.c_str(), nullptr, GdipInto(family));
    GdipFont font;
    if (family) GdipCreateFont(family.get(), fEmSize, nStyle, UnitPixel, GdipInto(font));
    if (family && !font) GdipCreateFont(family.get(), fEmSize, nStyle | FontStyleItalic, UnitPixel, GdipInto(font)); // some families exist in italics only
    if (!font) {
        GdipFontFamily generic; // finding it takes as long as making the font
        GdipGetGenericFontFamilySansSerif(GdipInto(generic));
        GdipCreateFont(generic.get(), fEmSize, nStyle, UnitPixel, GdipInto(font));
    }
    return font;
}
