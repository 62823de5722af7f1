#pragma once

#include "core/state/Basics.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

// First choices of the export dialog, and the formats it offers.
struct ExportSettings {
    int          nFormat = 5;           // 0 WMF, 1 BMP, 2 JPG, 3 PNG, 4 text, 5 EMF, 6 SVG
    int          nDestination = 0;      // first choice: 0 clipboard, 1 file, 2 printer
    int          nSizeUnit = 0;         // first choice: 0 pixels or none, 1 mm, 2 inches, 3 points
    std::wstring strFileName;           // first file name
    std::wstring strWidth;              // first width
    std::wstring strHeight;             // first height
    float        fWidthInches = 6.0f;   // size that the unit buttons convert
    float        fHeightInches = 4.0f;  // size that the unit buttons convert
    int          nDpi = 300;            // resolution; 0 not set
    int          bHideDpi = 0;          // the dialog has no resolution list
    int          bLargeFont = 0;        // text is sized for the output width
    int          bAllowSvg = 0;         // the dialog offers SVG
    int          bAllowEmf = 1;         // the dialog offers EMF
    int          bAllowWmf = 1;         // the dialog offers WMF
    int          bAllowJpeg = 1;        // the dialog offers JPG
    int          nEmfType = 0;          // kind of enhanced metafile
    int          nEmfReference = 0;     // reference device: 0 screen at the export resolution, 1 screen, 2 printer
    int          bEmfBackground = 1;    // enhanced metafiles hold bitmaps and gradients
    int          nJpegQuality = 100;    // JPEG quality
};

// What an exporter or the print job sets for one pass and takes back after it.
struct ExportPassState {
    int                      nRenderDpiX = 0;         // resolution assumed when the device reports none
    int                      nRenderDpiY = 0;         // the same, vertical
    int                      nLargeFontWidth = 0;     // output width that text is sized for; 0 not used
    int                      nFixedFontRefWidth = 0;  // window width that a fixed font size refers to; 0 not used
    int                      bMetafileExport = 0;     // a metafile export is rendering
    int                      bMetafileExtents = 0;    // record the window origin and extent
    int                      bPlainChart = 0;         // the chart has render mode 0, whatever the export needs
    int                      bOpaqueColors = 0;       // colours without an alpha byte are opaque, as in the chart's own mode
    int                      bEmfBackgroundPass = 0;  // its background is being drawn
    int                      bLeavesScreen = 0;       // the picture becomes a bitmap for other screens: no coloured edges of letters
    int                      bPrintImagePass = 0;     // the next picture goes to the printer as an image
    int                      nDeviceLogPixelsX = 0;   // its horizontal resolution
    int                      nDeviceLogPixelsY = 0;   // its vertical resolution
    std::array<std::optional<COLORREF>, 6> aSavedColors;  // colours replaced for a light output, to put back
};

struct PrintSettings {
    int          nDpi = 300;               // resolution; 0 that of the printer
    int          bHideDpi = 0;             // the dialog leaves the resolution to the host
    int          bAsPng = 0;               // send pages as PNG images, not bitmaps
    int          nOrientation = 1;         // 0 as the printer, 2 portrait, else landscape
    int          nKept2160 = 1;            // kept for the host
    int          nStyleOptions = 1;        // colour or monochrome choice: 0 hidden, 1 shown, 2 monochrome at once
    std::wstring strPrinter;               // printer chosen; the host may change it
    std::wstring strDriver;                // its driver
    std::wstring strPort;                  // its port
    int          nSavedViewingStyle = -1;  // viewing style to put back after printing; -1 none
};

struct TextExportOptions {
    std::vector<int>         aSubsetSel;             // subsets picked; empty all
    std::vector<int>         aPointSel;              // points picked; empty all
    int                      nContent = 0;           // 0 data, 1 data and labels
    int                      nOrderOrDelimiter = 0;  // list: 0 tab, 1 comma; table: 0 subsets as rows, 1 points
    int                      bList = 0;              // list, else table
    int                      nDataType = 0;          // data-type choice 0..2
    int                      nPrecision = 0;         // 0 current, else maximum precision
    int                      bSubsetMajor = 0;       // rows follow the subsets
};
