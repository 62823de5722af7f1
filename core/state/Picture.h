#pragma once

#include "classlib/Gdi.h"
#include "core/state/Basics.h"
#include "core/WorkMemory.h"

#include <algorithm>
#include <array>
#include <memory>
#include <vector>

// How pictures are drawn and played.
struct RenderSettings {
    int  nMode = 1;                // how pictures are played: 0 Windows, 1 record by record, 2 GDI+
    BYTE bAntiAliasedText = 0;     // texts go through GDI+ in mode 1 too
    BYTE bAntiAliasedDrawing = 0;  // smooth lines and shapes in mode 2
    int  nTextHint = 5;            // GDI+ text rendering hint
    int  bAnisotropic = 0;         // pictures carry their extent and are always scaled to the window
    int  bAnsiText = 0;            // mode 0 writes texts in 8 bits
    int  nAnsiCodePage = 0;        // code page of those texts
    int  nMinimumSizeMode = 0;     // keep figures at least 0, 1, 3 or 5 pixels wide
    int  nSmallWidth = 3300;       // logical width below which a picture counts as small
    int  bPixelLineWidths = 0;     // small pictures size their lines in pixels
    int  bNoSymbolSnap = 0;        // kept for the host
    int  nBarGradient = 0;         // thinnest bar that gets a gradient; 0 none
    int  nOutputBarGradient = 0;   // the same for a sized output wider than 2000
    int  bTranslucentShadows = 1;  // shadows are translucent in mode 2
    int  bDataShadowsOnLines = 0;  // lines and points cast data shadows too
    int  nTextShadows = 0;         // text shadows: 0 none, 1 bold texts, 2 all
    int  bDarkTextShadows = 0;     // dark texts get shadows too
    int  bNoPlotClip = 0;          // data may be drawn beyond the plot rectangle
    int  bNoPlotClipThisPass = 0;  // the same for one pass
    int  nClipMargin = 5000;       // how far beyond the picture positions are kept
    int  bRescaleData = 0;         // data and ranges are held in units of the axis exponent
    int  nLeftMargin = 0;          // left margin in percent of the base text
    int  nRightMargin = 0;         // right margin
    int  nTopMargin = 0;           // top margin
    int  nBottomMargin = 0;        // bottom margin

    bool IsGdiplus() const { return nMode == 2; }
    bool HasTranslucentShadows() const { return bTranslucentShadows && IsGdiplus(); }
};

// Layers of a picture, in playing order.
enum LayerIndex {
    kPlotLayer,    // data, boxes, inner tables
    kFrameLayer,   // titles, axes, outer tables
    kLegendLayer,  // legend
    kOverlayLayer, // movable tables, some point labels
};

// Polygons in great numbers, each run in the place where the picture names it, see CPolygonRun.
struct PolygonRecords {
    struct Run {
        std::size_t nEnd;     // in words
        std::size_t nBrushes; // that it creates, and numbers from 0
    };
    WorkVector<WORD> aWords; // as a metafile has them
    std::vector<Run> aRuns;
};

struct PictureLayer {
    std::unique_ptr<CMetaFileDC> pDC;  // open while a pass draws the layer
    std::vector<WORD>        aRecords; // the layer as last drawn; a partial pass reuses it
    PolygonRecords           Polygons; // as last drawn too
};

// The chart's picture: its size, the layers of a running pass, the finished metafiles.
struct Picture {
    int                      nLogicalWidth = 5000;      // width that drawing uses; 5000 stands for any output size
    int                      nLogicalHeight = 5000;     // height that drawing uses
    int                      nOutputWidth = 4000;       // width in pixels of the last pass, or of a chart without a window
    int                      nOutputHeight = 4000;      // height in pixels, likewise
    float                    fPixelAspect = 1.0f;       // output width over height in the 5000 space, else 1
    int                      nSizedWidth = 0;           // sized render: width in the output; 0 none
    int                      nSizedHeight = 0;          // sized render: height
    std::unique_ptr<CMetaFileDC> pImageDC;              // whole image; an export pass draws only here
    std::unique_ptr<CDC>     pMeasureDC;                // texts are measured here
    std::array<PictureLayer, 4> aLayers;                // in playing order, see LayerIndex
    CMetaFile                hPicture;                  // picture on the screen
    CMetaFile                hExport;                   // picture of an export pass
    PolygonRecords           ExportPolygons;            // and its polygons, until it is whole
    int                      bExportPass = 0;           // an export pass is running
    bool                     bInPixels = false;         // the last pass drew for an output of just this size, be it 5000 wide
    BYTE                     bGdiplusText = 0;          // this pass measures and draws texts through GDI+
    bool                     bAllDrawn = false;         // the last pass drew every layer
    bool                     bRendering = false;        // a pass is running
    bool                     bPaintMissed = false;      // the window asked to be painted during a pass or a paint
    SIZE                     szOwn = {};                // size to return to after an export pass; 0 none ran since
    int                      bPartialRedraw = 0;        // only chosen subsets are being redrawn
    int                      bScrollRender = 0;         // the pass follows a scroll step: point labels keep their layout
    int                      bStopDrawing = 0;          // the host asks the running pass to stop
    int                      bPainting = 0;             // the window is being painted
    COLORREF                 crText = 0;                // colour of the text being drawn; shadows depend on it

    bool IsOpen(HDC hDC) const
    {
        return (pImageDC && *pImageDC == hDC) ||
               std::any_of(aLayers.begin(), aLayers.end(), [&](auto& layer) { return layer.pDC && *layer.pDC == hDC; });
    }
    SIZE GetOwnSize() const { return szOwn.cx ? szOwn : SIZE{nOutputWidth, nOutputHeight}; } // in pixels
    bool IsScalable() const { return nLogicalWidth == 5000 && !bInPixels; } // drawn in the space that fits any output
};

// Off-screen bitmap that the window is painted from.
struct MemoryImage {
    int     bUse = 0;           // paint through the bitmap
    int     bKeep = 1;          // the bitmap outlives a paint
    int     bOutOfDate = 0;     // the next paint draws the bitmap again
    HDC     hDC = nullptr;      // device context of the bitmap
    HBITMAP hBitmap = nullptr;  // the bitmap

    void Free()
    {
        if (hDC) DeleteDC(std::exchange(hDC, nullptr));
        if (hBitmap) DeleteObject(std::exchange(hBitmap, nullptr));
    }
};
