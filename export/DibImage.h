#pragma once

#include "core/RBaseEnt.h"
#include "core/RgbBitmap.h"

// A bitmap in colour, whatever the device it goes to: one that takes only black and white would make a chart of dots
// of anything else.
class CDibImage {
public:
    CDibImage(int nWidth, int nHeight) : m_bitmap(nWidth, nHeight), m_hDC(CreateCompatibleDC(nullptr)), m_select(m_hDC, m_bitmap)
    {
        if (!m_bitmap || !m_hDC) throw std::bad_alloc();
    }

    HDC GetDC() const { return m_hDC; }
    const CRgbBitmap& GetBitmap() const // as it is now
    {
        GdiFlush();
        return m_bitmap;
    }
    bool StretchTo(HDC hDC, const RECT& rc) const;

private:
    CRgbBitmap m_bitmap;
    CDC m_hDC;
    CSelect m_select;
};

// Bitmaps and gradients behind a picture of a size, which may be larger than the image.
class CBackgroundImage : public CDibImage {
public:
    CBackgroundImage(RBaseEnt& chart, const SIZE& szPicture);
};

// The same, scaled into a rectangle.
void DrawBackgroundImage(RBaseEnt& chart, HDC hDC, const RECT& rc, const SIZE& szPicture);
