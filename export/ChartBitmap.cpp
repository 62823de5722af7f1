#include "export/ChartBitmap.h"

#include "export/ExportPass.h"
#include "render/Backgrounds.h"
#include "render/WindowPainting.h"

#include <cstring>

namespace {

constexpr int kMetafileSpace = 5000;

void Paint(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture, int nWidth, int nHeight)
{
    DrawBitmapsAndGradients(chart, hDC, {0, 0, nWidth, nHeight});
    SetMapMode(hDC, chart.m_Picture.nLogicalWidth == kMetafileSpace ? MM_ANISOTROPIC : MM_TEXT);
    SetViewportExtEx(hDC, nWidth, nHeight, nullptr);
    PlayChartMetafile(chart, hDC, hPicture);
}

} // namespace

std::optional<CChartBitmap> CChartBitmap::Render(RBaseEnt& chart, int nWidth, int nHeight, HDC hReference)
{
    CExportPass pass(chart, chart.m_ExportPass.bPrintImagePass ? CExportPass::printedImage : CExportPass::image);
    const HMETAFILE picture = pass.Render(nWidth, nHeight);
    if (!picture) return std::nullopt;

    const CWindowDC own(chart.GetSafeHwnd());
    const HDC reference = hReference ? hReference : HDC(own);
    const CDC memory(CreateCompatibleDC(reference));
    CBitmap bitmap(CreateCompatibleBitmap(reference, nWidth, nHeight));
    if (!memory || !bitmap) return std::nullopt;
    {
        const CSelect select(memory, bitmap);
        Paint(chart, memory, picture, nWidth, nHeight);
    }
    return CChartBitmap(std::move(bitmap), nWidth, nHeight);
}

bool CChartBitmap::GetRows(int nTop, int nCount, std::vector<BYTE>& rows) const
{
    rows.resize(GetRowSize() * std::size_t(nCount));
    BITMAPINFO info{};
    info.bmiHeader = {sizeof(BITMAPINFOHEADER), m_nWidth, -m_nHeight, 1, 24, BI_RGB, 0, 0, 0, 0, 0};
    const CWindowDC screen;
    // counted from the bottom, whatever the order in which the rows are wanted
    return GetDIBits(screen, m_bitmap, UINT(m_nHeight - nTop - nCount), UINT(nCount), rows.data(), &info, DIB_RGB_COLORS) == nCount;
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
