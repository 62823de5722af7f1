#pragma once

#include "classlib/Gdi.h"

#include <cstddef>

// A white bitmap of 24 bits a pixel, blue first, whose rows can be read, the upper ones first. The system hands out its
// memory anew and empty, which takes longer than a whole chart: the last one waits for a picture of the same size.
class CRgbBitmap {
public:
    CRgbBitmap(int nWidth, int nHeight); // see the operator: there may be no room for it
    CRgbBitmap(CRgbBitmap&&) = default;
    ~CRgbBitmap();

    explicit operator bool() const { return m_section.pBits != nullptr; }
    operator HBITMAP() const { return m_section.bitmap; }
    int GetWidth() const { return m_section.nWidth; }
    int GetHeight() const { return m_section.nHeight; }
    std::size_t GetRowSize() const { return (std::size_t(GetWidth()) * 3 + 3) & ~std::size_t(3); }
    BYTE* GetRow(int y) const { return m_section.pBits + std::size_t(y) * GetRowSize(); } // after GdiFlush
    BITMAPINFO GetInfo() const { return {{sizeof(BITMAPINFOHEADER), GetWidth(), -GetHeight(), 1, 24, BI_RGB, 0, 0, 0, 0, 0}, {}}; }

    static void FreeKept();

private:
    struct Section {
        CBitmap bitmap;
        BYTE* pBits = nullptr;
        int nWidth = 0, nHeight = 0;
    };
    static Section Exchange(Section section); // with the one that waits

    Section m_section;
};
