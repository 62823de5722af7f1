#pragma once

#include "core/RBaseEnt.h"

// One render pass for an output other than the chart's window. It takes back what it sets on the
// chart, and at its end the window gets its own picture again.
class CExportPass {
public:
    enum Kind {
        image,
        printedImage, // keeps the printer's resolution
        drawing,      // played record by record, as SVG
        metafile,     // read by other programs
        emf,          // an enhanced metafile, as GDI shows the chart
        emfPlus,      // as GDI+ does
    };

    CExportPass(RBaseEnt& chart, Kind kind);
    ~CExportPass();
    CExportPass(const CExportPass&) = delete;
    CExportPass& operator=(const CExportPass&) = delete;

    // Draws the chart at a size in pixels; null when it cannot be drawn. The picture lives as long as the pass.
    HMETAFILE Render(int nWidth, int nHeight);
    CMetaFile Detach() { return std::move(m_picture); }

private:
    void RestoreScreen();

    RBaseEnt& c;
    std::vector<BackgroundPlacement> m_aPlacements; // of the chart's own picture
    Kind m_kind;
    ExportPassState m_saved;
    int m_nRenderMode, m_bFixedFontSize;
    bool m_bRendered = false;
    DWORD m_nError = 0; // why there is no picture
    CMetaFile m_picture;
};
