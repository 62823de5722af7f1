#include "render/Underlay.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <unordered_map>

namespace {

constexpr double kMostPixels = 1500; // along a side

int Share(int size, SIZE szPicture)
{
    return std::max(int(size * std::min(kMostPixels / std::max(szPicture.cx, szPicture.cy), 1.0)), 1);
}

BYTE MixPart(int color, int under, int alpha)
{
    return BYTE((color * alpha + under * (255 - alpha) + 127) / 255);
}

COLORREF MixColor(COLORREF cr, const BYTE* pixel)
{
    const int alpha = int(cr >> 24);
    return RGB(MixPart(GetRValue(cr), pixel[2], alpha), MixPart(GetGValue(cr), pixel[1], alpha), MixPart(GetBValue(cr), pixel[0], alpha));
}

void DrawImage(HDC hDC, const RECT& rc, int nWidth, const std::vector<COLORREF>& pixels)
{
    if (pixels.empty()) return;
    constexpr std::size_t most = 256; // few charts have more colours than a table holds
    struct {
        BITMAPINFOHEADER head;
        RGBQUAD table[most];
    } info{};
    std::unordered_map<COLORREF, BYTE> colors;
    for (std::size_t n = 0; n < pixels.size() && colors.size() <= most; ++n)
        if (!n || pixels[n] != pixels[n - 1]) colors.try_emplace(pixels[n], BYTE(colors.size()));
    const bool inTable = colors.size() <= most, inHalves = colors.size() <= 16;
    const std::size_t width = std::size_t(nWidth), depth = inHalves ? 4 : inTable ? 8 : 24, row = (width * depth + 31) / 32 * 4, rows = pixels.size() / width;
    info.head = {sizeof info.head, nWidth, -LONG(rows), 1, WORD(depth), BI_RGB, 0, 0, 0, inTable ? DWORD(colors.size()) : 0, 0};
    if (inTable)
        for (const auto& [cr, index] : colors) info.table[index] = {GetBValue(cr), GetGValue(cr), GetRValue(cr), 0};

    std::vector<BYTE> bits(row * rows);
    for (std::size_t n = 0, index = 0; n < pixels.size(); ++n) {
        BYTE* const pixel = bits.data() + n / width * row + n % width * depth / 8;
        const COLORREF cr = pixels[n];
        if (inTable) {
            if (!n || cr != pixels[n - 1]) index = colors[cr];
            *pixel |= BYTE(inHalves && n % width % 2 == 0 ? index << 4 : index);
        } else {
            pixel[0] = GetBValue(cr);
            pixel[1] = GetGValue(cr);
            pixel[2] = GetRValue(cr);
        }
    }
    StretchDIBits(hDC, rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top, 0, 0, nWidth, int(rows), bits.data(), reinterpret_cast<const BITMAPINFO*>(&info),
                  DIB_RGB_COLORS, SRCCOPY);
}

} // namespace

CUnderlay::CUnderlay(SIZE szPicture, const RenderSettings& settings, int nPixel)
    : m_szPicture(szPicture), m_bitmap(Share(szPicture.cx, szPicture), Share(szPicture.cy, szPicture)), m_hDC(CreateCompatibleDC(nullptr)), m_select(m_hDC, m_bitmap)
{
    SetMapMode(m_hDC, MM_ANISOTROPIC);
    SetWindowExtEx(m_hDC, szPicture.cx, szPicture.cy, nullptr);
    SetViewportExtEx(m_hDC, m_bitmap.GetWidth(), m_bitmap.GetHeight(), nullptr);
    m_player.emplace(m_hDC, settings, nPixel);
}

POINT CUnderlay::ToPixel(POINT pt) const
{
    return {MulDiv(pt.x, m_bitmap.GetWidth(), m_szPicture.cx), MulDiv(pt.y, m_bitmap.GetHeight(), m_szPicture.cy)};
}

COLORREF CUnderlay::Mix(COLORREF cr, POINT at) const
{
    GdiFlush();
    const POINT pixel = ToPixel(at);
    const int x = std::clamp(int(pixel.x), 0, m_bitmap.GetWidth() - 1), y = std::clamp(int(pixel.y), 0, m_bitmap.GetHeight() - 1);
    return MixColor(cr, m_bitmap.GetRow(y) + 3 * x);
}

CRgn CUnderlay::MakeRegion(std::span<const Outline> figure) const
{
    std::vector<POINT> points;
    std::vector<int> counts;
    for (const Outline& outline : figure) {
        if (outline.size() < 2) continue;
        for (const POINT& pt : outline) points.push_back(ToPixel(pt));
        counts.push_back(int(outline.size()));
    }
    CRgn region(CreatePolyPolygonRgn(points.data(), counts.data(), int(counts.size()), ALTERNATE));
    CombineRgn(region, region, CRgn(CreateRectRgn(0, 0, m_bitmap.GetWidth(), m_bitmap.GetHeight())), RGN_AND);
    return region;
}

std::optional<COLORREF> CUnderlay::MixFlat(COLORREF cr, std::span<const Outline> figure) const
{
    const CRgn region = MakeRegion(figure);
    std::vector<BYTE> data(GetRegionData(region, 0, nullptr));
    const auto* const head = reinterpret_cast<const RGNDATAHEADER*>(data.data());
    if (data.size() < sizeof *head || !GetRegionData(region, DWORD(data.size()), reinterpret_cast<RGNDATA*>(data.data())) || !head->nCount)
        return figure.empty() || figure[0].empty() ? COLORREF(0) : Mix(cr, figure[0][0]);
    GdiFlush();
    const std::span rects(reinterpret_cast<const RECT*>(data.data() + sizeof *head), head->nCount);
    const BYTE* const first = m_bitmap.GetRow(rects[0].top) + 3 * rects[0].left;
    for (const RECT& rc : rects)
        for (int y = rc.top; y < rc.bottom; ++y)
            for (int x = rc.left; x < rc.right; ++x)
                if (std::memcmp(m_bitmap.GetRow(y) + 3 * x, first, 3)) return {};
    return MixColor(cr, first);
}

void CUnderlay::FillMixed(HDC hDC, const ColorFunction& color, std::span<const Outline> figure, const PlayedClip& clip) const
{
    const POINT start = ToPixel({clip.rcBox.left, clip.rcBox.top}), end = ToPixel({clip.rcBox.right, clip.rcBox.bottom});
    const CRgn region = MakeRegion(figure);
    RECT rc{};
    CombineRgn(region, region, CRgn(CreateRectRgn(start.x, start.y, end.x, end.y)), RGN_AND);
    GetRgnBox(region, &rc);
    GdiFlush();
    const double width = double(m_szPicture.cx) / m_bitmap.GetWidth(), height = double(m_szPicture.cy) / m_bitmap.GetHeight(); // of a pixel
    std::vector<COLORREF> pixels;
    pixels.reserve(std::size_t(rc.right - rc.left) * std::size_t(rc.bottom - rc.top));
    for (int y = rc.top; y < rc.bottom; ++y)
        for (int x = rc.left; x < rc.right; ++x) pixels.push_back(MixColor(color((x + 0.5) * width, (y + 0.5) * height), m_bitmap.GetRow(y) + 3 * x));

    SaveDC(hDC);
    BeginPath(hDC);
    for (const Outline& outline : figure) Polygon(hDC, outline.data(), int(outline.size()));
    EndPath(hDC);
    SelectClipPath(hDC, clip.bCut ? RGN_AND : RGN_COPY); // programs lose figures that share an edge with the box
    const RECT place{std::lround(rc.left * width), std::lround(rc.top * height), std::lround(rc.right * width), std::lround(rc.bottom * height)};
    DrawImage(hDC, place, rc.right - rc.left, pixels);
    RestoreDC(hDC, -1);
}
