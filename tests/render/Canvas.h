#pragma once

#include "classlib/Gdi.h"

#include <algorithm>
#include <cstdint>
#include <vector>

// A bitmap to draw on, white at first, whose pixels a test can read.
class Canvas {
public:
    Canvas(int width, int height) : m_nWidth(width), m_nHeight(height), m_dc(CreateCompatibleDC(nullptr))
    {
        BITMAPINFO info{};
        info.bmiHeader.biSize = sizeof info.bmiHeader;
        info.bmiHeader.biWidth = width;
        info.bmiHeader.biHeight = -height;
        info.bmiHeader.biPlanes = 1;
        info.bmiHeader.biBitCount = 32;
        void* bits = nullptr;
        m_bitmap = CBitmap(CreateDIBSection(m_dc, &info, DIB_RGB_COLORS, &bits, nullptr, 0));
        m_pixels = static_cast<std::uint32_t*>(bits);
        SelectObject(m_dc, m_bitmap);
        Clear();
    }

    operator HDC() const { return m_dc; }
    int Width() const { return m_nWidth; }
    int Height() const { return m_nHeight; }
    void Clear() { std::fill_n(m_pixels, m_nWidth * m_nHeight, 0xFFFFFFu); }
    COLORREF At(int x, int y) const
    {
        const std::uint32_t pixel = m_pixels[y * m_nWidth + x];
        return RGB(BYTE(pixel >> 16), BYTE(pixel >> 8), BYTE(pixel));
    }
    std::vector<std::uint32_t> Pixels() const
    {
        std::vector<std::uint32_t> pixels(m_pixels, m_pixels + m_nWidth * m_nHeight);
        for (std::uint32_t& pixel : pixels) pixel &= 0xFFFFFF;
        return pixels;
    }
    // Smallest rectangle around everything that is not white.
    RECT Inked() const
    {
        RECT rc{m_nWidth, m_nHeight, 0, 0};
        for (int y = 0; y < m_nHeight; ++y)
            for (int x = 0; x < m_nWidth; ++x)
                if (At(x, y) != RGB(255, 255, 255)) {
                    rc.left = std::min<LONG>(rc.left, x);
                    rc.top = std::min<LONG>(rc.top, y);
                    rc.right = std::max<LONG>(rc.right, x + 1);
                    rc.bottom = std::max<LONG>(rc.bottom, y + 1);
                }
        return rc;
    }

private:
    int m_nWidth, m_nHeight;
    CBitmap m_bitmap; // outlives the context it is selected into
    CDC m_dc;
    std::uint32_t* m_pixels = nullptr;
};
