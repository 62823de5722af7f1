#include "export/ChartBitmap.h"

#include "export/ExportPass.h"
#include "render/Backgrounds.h"
#include "render/WindowPainting.h"

#include <cstring>

void PaintPicture(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture, int nWidth, int nHeight)
{
    DrawBitmapsAndGradients(chart, hDC, {0, 0, nWidth, nHeight});
    SetMapMode(hDC, chart.m_Picture.IsScalable() ? MM_ANISOTROPIC : MM_TEXT);
    SetViewportExtEx(hDC, nWidth, nHeight, nullptr);
    PlayChartMetafile(chart, hDC, hPicture);
}

namespace {

// The chart's picture of that size, onto a white bitmap.
bool DrawChart(RBaseEnt& chart, HDC hMemory, HBITMAP hBitmap, int nWidth, int nHeight)
{
    CExportPass pass(chart, chart.m_ExportPass.bPrintImagePass ? CExportPass::printedImage : CExportPass::image);
    const HMETAFILE picture = pass.Render(nWidth, nHeight);
    if (!picture) return false;
    const CSelect select(hMemory, hBitmap);
    PaintPicture(chart, hMemory, picture, nWidth, nHeight);
    return true;
}

} // namespace

std::optional<CRgbBitmap> RenderRgbBitmap(RBaseEnt& chart, int nWidth, int nHeight, HDC hReference)
{
    const CWindowDC own(chart.GetSafeHwnd());
    const CDC memory(CreateCompatibleDC(hReference ? hReference : HDC(own)));
    CRgbBitmap bitmap(nWidth, nHeight);
    if (!memory || !bitmap || !DrawChart(chart, memory, bitmap, nWidth, nHeight)) return std::nullopt;
    GdiFlush(); // the rows are read without GDI
    return bitmap;
}

std::vector<BYTE> RenderPackedDib(RBaseEnt& chart, int nWidth, int nHeight)
{
    const CWindowDC own(chart.GetSafeHwnd());
    const CDC memory(CreateCompatibleDC(own));
    const CBitmap bitmap(CreateCompatibleBitmap(own, nWidth, nHeight));
    if (!memory || !bitmap) return {};
    {
        const CSelect select(memory, bitmap);
        PatBlt(memory, 0, 0, nWidth, nHeight, WHITENESS);
    }
    if (!DrawChart(chart, memory, bitmap, nWidth, nHeight)) return {};

    BITMAP format{};
    GetObjectW(bitmap, sizeof format, &format);
    const WORD depth = WORD(format.bmPlanes * format.bmBitsPixel);
    const std::size_t colors = depth <= 8 ? std::size_t(1) << depth : 0;
    const std::size_t rowSize = (std::size_t(depth) * nWidth + 31) / 32 * 4;

    BITMAPINFOHEADER header{sizeof header, nWidth, nHeight, 1, depth, BI_RGB, DWORD(rowSize * nHeight), 0, 0, 0, 0};
    header.biXPelsPerMeter = header.biYPelsPerMeter = LONG(PixelsPerMetre(chart.m_Export.nDpi));
    const std::size_t bits = sizeof header + colors * sizeof(RGBQUAD);
    std::vector<BYTE> dib(bits + header.biSizeImage);
    std::memcpy(dib.data(), &header, sizeof header);
    const CWindowDC screen;
    if (GetDIBits(screen, bitmap, 0, UINT(nHeight), dib.data() + bits, reinterpret_cast<BITMAPINFO*>(dib.data()), DIB_RGB_COLORS) != nHeight) return {};
    std::memcpy(dib.data(), &header, sizeof header); // the system clears the resolution
    for (std::size_t n = bits + 3; depth == 32 && n < dib.size(); n += 4) dib[n] = 0; // anything may be there, and some programs take it for opacity
    return dib;
}
