#pragma once

#include "core/RBaseEnt.h"

#include <optional>
#include <vector>

// The chart as a bitmap with the colours of a device.
class CChartBitmap {
public:
    // Null when the chart, or a bitmap of that size, cannot be made. Without a reference the device
    // is the chart's window, or the screen.
    static std::optional<CChartBitmap> Render(RBaseEnt& chart, int nWidth, int nHeight, HDC hReference = nullptr);

    int GetWidth() const { return m_nWidth; }
    int GetHeight() const { return m_nHeight; }

    // Some rows from the top down, as blue, green and red bytes without padding between pixels.
    // Each row starts at GetRowSize() bytes from the last.
    bool GetRows(int nTop, int nCount, std::vector<BYTE>& rows) const;
    std::size_t GetRowSize() const { return (std::size_t(m_nWidth) * 3 + 3) & ~std::size_t(3); }

    // Header, colour table and bottom-up rows, in the device's own depth.
    std::vector<BYTE> GetPackedDib(int nDpi) const;

private:
    CChartBitmap(CBitmap bitmap, int nWidth, int nHeight) : m_bitmap(std::move(bitmap)), m_nWidth(nWidth), m_nHeight(nHeight) {}

    CBitmap m_bitmap;
    int m_nWidth, m_nHeight;
};

// A resolution in the unit of bitmap and PNG headers.
inline DWORD PixelsPerMetre(int nDpi)
{
    return DWORD(nDpi * 39.38);
}
