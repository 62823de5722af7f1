#pragma once

#include "core/RBaseEnt.h"

#include <optional>
#include <vector>

// The chart as a bitmap.
class CChartBitmap {
public:
    enum Colors {
        rgb,    // 24 bits, whose rows can be read
        device, // as many as the device has: the chart's window, or the screen
    };

    // Null when the chart, or a bitmap of that size, cannot be made.
    static std::optional<CChartBitmap> Render(RBaseEnt& chart, int nWidth, int nHeight, Colors colors, HDC hReference = nullptr);

    int GetWidth() const { return m_nWidth; }
    int GetHeight() const { return m_nHeight; }

    // A row counted from the top, as blue, green and red bytes.
    const BYTE* GetRow(int y) const { return m_pBits + std::size_t(y) * GetRowSize(); }

    // Header, colour table and bottom-up rows, in the device's own depth.
    std::vector<BYTE> GetPackedDib(int nDpi) const;

private:
    std::size_t GetRowSize() const { return (std::size_t(m_nWidth) * 3 + 3) & ~std::size_t(3); }

    CChartBitmap(int nWidth, int nHeight) : m_nWidth(nWidth), m_nHeight(nHeight) {}

    CBitmap m_bitmap;
    BYTE* m_pBits = nullptr;
    int m_nWidth, m_nHeight;
};

// Background and picture of an export pass, as large as they were drawn, onto white.
void PaintPicture(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture, int nWidth, int nHeight);

// A resolution in the unit of bitmap and PNG headers.
inline DWORD PixelsPerMetre(int nDpi)
{
    return DWORD(nDpi * 39.38);
}
