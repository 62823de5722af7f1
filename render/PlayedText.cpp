#include "render/PlayedText.h"

#include "classlib/Gdi.h"
#include "core/Arithmetic.h"

#include <array>
#include <bit>
#include <cstdlib>
#include <map>
#include <mutex>
#include <optional>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

void PlayedTextStyle::SetAlign(UINT flags)
{
    switch (flags & (TA_LEFT | TA_RIGHT | TA_CENTER | TA_UPDATECP)) {
    case TA_LEFT: horizontal = StringAlignmentNear; break;
    case TA_RIGHT: horizontal = StringAlignmentFar; break;
    case TA_CENTER: horizontal = StringAlignmentCenter; break;
    }
    vertical = flags & TA_BOTTOM ? StringAlignmentFar : StringAlignmentNear;
}

namespace {

int EmOfCell(int nHeight)
{
    return nHeight - Scale(nHeight, 0.2f);
}

} // namespace

// A height of 0 would bring letters of some usual size.
int GetPlayedHeight(int nHeight)
{
    const int played = ToInt(nHeight * kPlayedFontScale);
    return played ? played : nHeight;
}

int GetPlayedEm(int nHeight)
{
    return EmOfCell(std::abs(GetPlayedHeight(nHeight)));
}

namespace {

// The metrics of a small font are rounded by up to a pixel, the widths of its letters tell.
int MeasureGdiEm(LOGFONTW font)
{
    const CDC memory(CreateCompatibleDC(nullptr));
    TEXTMETRICW metrics{};
    const auto measure = [&](LONG height) {
        font.lfHeight = height;
        const CSelected select(memory, CFont(CreateFontIndirectW(&font)));
        static constexpr std::wstring_view letters = L"MWaegmnot05";
        SIZE size{};
        GetTextExtentPoint32W(memory, letters.data(), int(letters.size()), &size);
        GetTextMetricsW(memory, &metrics);
        return size.cx;
    };
    const LONG width = measure(font.lfHeight);
    int em = int(metrics.tmHeight - metrics.tmInternalLeading);
    if (font.lfWidth) return em;
    for (++em; em > 1 && measure(-em) > width;) --em;
    return em;
}

} // namespace

// Measuring would take most of the time of a drawing, and charts use the same few fonts again and again.
int GetGdiEm(LOGFONTW font)
{
    if (font.lfHeight <= 0) return -font.lfHeight;
    font.lfEscapement = font.lfOrientation = 0;
    using Key = std::array<BYTE, sizeof font>;
    static std::mutex mutex;
    static std::map<Key, int> known;
    const std::scoped_lock lock(mutex);
    constexpr std::size_t most = 200;
    if (known.size() >= most) known.clear();
    int& em = known[std::bit_cast<Key>(font)];
    if (!em) em = MeasureGdiEm(font);
    return em;
}

GdipFont MakePlayedFont(const LOGFONTW& font)
{
    const int style = (font.lfWeight > 420 ? FontStyleBold : 0) | (font.lfItalic ? FontStyleItalic : 0) |
                      (font.lfUnderline ? FontStyleUnderline : 0);
    return MakeGdipFont(font.lfFaceName, float(EmOfCell(std::abs(int(font.lfHeight)))), style);
}

namespace {

// The plain format leaves margins beside a text, and not every GDI+ keeps them when it aligns.
GdipStringFormat MakeFormat(const PlayedTextStyle& style)
{
    GpStringFormat* typographic = nullptr;
    GdipStringFormatGetGenericTypographic(&typographic);
    GdipStringFormat format;
    GdipCloneStringFormat(typographic, GdipInto(format));
    GdipSetStringFormatAlign(format.get(), style.horizontal);
    GdipSetStringFormatLineAlign(format.get(), style.vertical);
    return format;
}

// Room of a text at a place. Not every GDI+ aligns it.
std::optional<RectF> FindTextBox(GpGraphics* graphics, const PlayedTextStyle& style, GpFont* font, const RectF& place, std::wstring_view text, GpStringFormat* format)
{
    RectF box;
    if (GdipMeasureString(graphics, text.data(), int(text.size()), font, &place, format, &box, nullptr, nullptr) != Ok) return {};
    const auto start = [](float at, float size, StringAlignment align) { return align == StringAlignmentNear ? at : align == StringAlignmentFar ? at - size : at - size / 2; };
    return RectF(start(place.X, box.Width, style.horizontal), start(place.Y, box.Height, style.vertical), box.Width, box.Height);
}

} // namespace

void DrawPlayedText(GpGraphics* graphics, const PlayedTextStyle& style, GpFont* font, POINT at,
                    std::wstring_view text, GpBrush* textBrush, GpBrush* backBrush)
{
    const GdipStringFormat format = MakeFormat(style);
    GdipSetTextRenderingHint(graphics, style.hint);
    if (style.fAngle != 0.0f) {
        GdipTranslateWorldTransform(graphics, float(at.x), float(at.y), MatrixOrderPrepend);
        GdipRotateWorldTransform(graphics, -style.fAngle, MatrixOrderPrepend);
        GdipTranslateWorldTransform(graphics, float(-at.x), float(-at.y), MatrixOrderPrepend);
    }
    const RectF place(float(at.x), float(at.y), 0.0f, 0.0f);
    if (backBrush)
        if (const auto box = FindTextBox(graphics, style, font, place, text, format.get())) GdipFillRectangle(graphics, backBrush, box->X, box->Y, box->Width, box->Height);
    GdipDrawString(graphics, text.data(), int(text.size()), font, &place, format.get(), textBrush);
    GdipResetWorldTransform(graphics);
}

void FillPlayedText(GpGraphics* graphics, const PlayedTextStyle& style, GpFont* font, POINT at, std::wstring_view text, GpBrush* textBrush, GpBrush* backBrush)
{
    const GdipStringFormat format = MakeFormat(style);
    const RectF place(0, 0, 0, 0);
    GpMatrix* matrix = nullptr;
    GdipCreateMatrix(&matrix);
    GdipTranslateMatrix(matrix, float(at.x), float(at.y), MatrixOrderPrepend);
    GdipRotateMatrix(matrix, -style.fAngle, MatrixOrderPrepend);
    const auto fill = [&](GpBrush* brush, auto add) {
        GdipPath path;
        GdipCreatePath(FillModeAlternate, GdipInto(path));
        add(path.get());
        GdipTransformPath(path.get(), matrix);
        GdipFillPath(graphics, brush, path.get());
    };
    if (backBrush) {
        const CDC memory(CreateCompatibleDC(nullptr)); // a recording doesn't measure
        GdipGraphics measuring;
        GdipCreateFromHDC(memory, GdipInto(measuring));
        if (const auto box = FindTextBox(measuring.get(), style, font, place, text, format.get()))
            fill(backBrush, [&](GpPath* path) { GdipAddPathRectangle(path, box->X, box->Y, box->Width, box->Height); });
    }
    GdipFontFamily family;
    GdipGetFamily(font, GdipInto(family));
    int look = 0;
    float size = 0;
    GdipGetFontStyle(font, &look);
    GdipGetFontSize(font, &size);
    fill(textBrush, [&](GpPath* path) { GdipAddPathString(path, text.data(), int(text.size()), family.get(), look, size, &place, format.get()); });
    GdipDeleteMatrix(matrix);
}
