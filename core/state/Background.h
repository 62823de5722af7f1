#pragma once

#include "core/state/Basics.h"

#include <string>

// Bitmap and gradient behind one area: the desk, the plot of an axis, the table.
struct AreaBackground {
    std::wstring strBitmap;                // bitmap: resource number 1700..1710, file name or address
    int          nBitmapStyle = 0;         // 0 none, 1..9 how the bitmap fills the area
    COLORREF     crGradientStart = 0;      // first gradient colour
    COLORREF     crGradientEnd = 0;        // second gradient colour
    int          nGradientStyle = 0;       // 0 none, 1..15 direction and form
    HBITMAP      hHostBitmap = nullptr;    // bitmap given by the host; comes before the named one
    HBITMAP      hLoadedBitmap = nullptr;  // bitmap loaded from the name
    bool         bNotFound = false;        // the name gave none: no paint asks again until it is set anew

    void ReleaseLoaded() // the next paint loads the name anew
    {
        if (hLoadedBitmap) DeleteObject(hLoadedBitmap);
        hLoadedBitmap = nullptr;
        bNotFound = false;
    }
    void Release()
    {
        ReleaseLoaded();
        if (hHostBitmap) DeleteObject(hHostBitmap);
        hHostBitmap = nullptr;
    }
};

// A bitmap, gradient or shadow strip that a pass has placed, to be painted under the picture.
struct BackgroundPlacement {
    int      nKind = 0;          // 0 gradient, 1 bitmap, 2 shadow
    RECT     rcArea = {};        // place in output pixels
    COLORREF crStart = 0;        // first gradient colour
    COLORREF crEnd = 0;          // second gradient colour
    int      nStyle = 0;         // gradient style, or which shadow strip (5..8)
    HBITMAP  hBitmap = nullptr;  // bitmap, owned by the area
    int      nBitmapStyle = 0;   // how the bitmap fills the place
    int      bSingleArea = 0;    // the place is an area of its own
    int      nNameIndex = 0;     // whose bitmap: axis + 1, 10000 table, 0 the host
};
