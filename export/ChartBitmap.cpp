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

std::optional<CChartBitmap> CChartBitmap::Render(RBaseEnt& chart, int nWidth, int nHeight, Colors colors, HDC hReference)
{
    CExportPass pass(chart, chart.m_ExportPass.bPrintImagePass ? CExportPass::printedImage : CExportPass::image);
    const HMETAFILE picture = pass.Render(nWidth, nHeight);
    if (!picture) return std::nullopt;

    const CWindowDC own(chart.GetSafeHwnd());
    const HDC reference = hReference ? hReference : HDC(own);
    const CDC memory(CreateCompatibleDC(reference));
    CChartBitmap bitmap(nWidth, nHeight);
    if (colors == device) {
        bitmap.m_bitmap = CBitmap(CreateCompatibleBitmap(reference, nWidth, nHeight));
    } else {
        BITMAPINFO info{};
        info.bmiHeader = {sizeof(BITMAPINFOHEADER), nWidth, -nHeight, 1, 24, BI_RGB, 0, 0, 0, 0, 0};
        void* bits = nullptr;
        bitmap.m_bitmap = CBitmap(CreateDIBSection(memory, &info, DIB_RGB_COLORS, &bits, nullptr, 0));
        bitmap.m_pBits = static_cast<BYTE*>(bits);
    }
    if (!memory || !bitmap.m_bitmap) return std::nullopt;
    {
        // White, as the window is where nothing covers it. GDI's own way takes longer than all of the chart.
        const CSelect select(memory, bitmap.m_bitmap);
        if (bitmap.m_pBits)
            std::memset(bitmap.m_pBits, 255, bitmap.GetRowSize() * nHeight);
        else
            PatBlt(memory, 0, 0, nWidth, nHeight, WHITENESS);
        PaintPicture(chart, memory, picture, nWidth, nHeight);
    }
    GdiFlush(); // the rows are read without GDI
    return bitmap;
}

std::vector<BYTE> CChartBitmap::GetPackedDib(int nDpi) const
{
    BITMAP bitmap{};
    GetObjectW(m_bitmap, sizeof bitmap, &bitmap);
    const WORD depth = WORD(bitmap.bmPlanes * bitmap.bmBitsPixel);
    const std::size_t colors = depth <= 8 ? std::size_t(1) << depth : 0;
    const std::size_t rowSize = (std::size_t(depth) * m_nWidth + 31) / 32 * 4;

    BITMAPINFOHEADER header{sizeof header, m_nWidth, m_nHeight, 1, depth, BI_RGB, DWORD(rowSize * m_nHeight), 0, 0, 0, 0};
    header.biXPelsPerMeter = header.biYPelsPerMeter = LONG(PixelsPerMetre(nDpi));
    const std::size_t bits = sizeof header + colors * sizeof(RGBQUAD);
    std::vector<BYTE> dib(bits + header.biSizeImage);
    std::memcpy(dib.data(), &header, sizeof header);
    const CWindowDC screen;
    if (GetDIBits(screen, m_bitmap, 0, UINT(m_nHeight), dib.data() + bits, reinterpret_cast<BITMAPINFO*>(dib.data()), DIB_RGB_COLORS) != m_nHeight) return {};
    std::memcpy(dib.data(), &header, sizeof header); // the system clears the resolution
    return dib;
}
