#pragma once

#include "core/RBaseEnt.h"

// A white bitmap of 24 bits a pixel, whatever the device it goes to: one that takes only black and white
// would make a chart of dots of anything else.
class CDibImage {
public:
    CDibImage(int nWidth, int nHeight);

    explicit operator bool() const { return m_pBits != nullptr; }
    HDC GetDC() const { return m_hDC; }
    int GetWidth() const { return int(m_info.bmiHeader.biWidth); }
    int GetHeight() const { return -int(m_info.bmiHeader.biHeight); }
    int GetStride() const { return (GetWidth() * 3 + 3) & ~3; }
    BYTE* GetBits() const // as they are now
    {
        GdiFlush();
        return static_cast<BYTE*>(m_pBits);
    }
    bool StretchTo(HDC hDC, const RECT& rc) const;

private:
    BITMAPINFO m_info{};
    void* m_pBits = nullptr;
    CDC m_hDC;
    CBitmap m_bitmap;
    CSelect m_select;
};

// Bitmaps and gradients behind a picture of a size, scaled into a rectangle. False: there was no room for them.
bool DrawBackgroundImage(RBaseEnt& chart, HDC hDC, const RECT& rc, const SIZE& szPicture);
