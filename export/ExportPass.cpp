#include "export/ExportPass.h"

#include "core/Notifications.h"

CExportPass::CExportPass(RBaseEnt& chart, Kind kind)
    : c(chart), m_kind(kind), m_saved(chart.m_ExportPass), m_nRenderMode(chart.m_Render.nMode), m_bFixedFontSize(chart.m_bFixedFontSize)
{
    ExportPassState& pass = c.m_ExportPass;
    if (c.m_Export.nDpi && kind != printedImage) pass.nRenderDpiX = pass.nRenderDpiY = c.m_Export.nDpi;
    pass.bLeavesScreen = kind < metafile;
    pass.bPlainChart = m_nRenderMode == 0;
    pass.bOpaqueColors = m_nRenderMode != 2;
    if (kind == drawing) c.m_Render.nMode = std::max(m_nRenderMode, 1); // plain records hold texts in 8 bits
    if (kind < metafile) return;
    if (kind == metafile) pass.bMetafileExport = 1;
    pass.bMetafileExtents = 1;
    if (m_bFixedFontSize) pass.nFixedFontRefWidth = c.m_Picture.szOwn.cx ? int(c.m_Picture.szOwn.cx) : c.m_Picture.nOutputWidth; // not that of an export before
    if (!pass.nRenderDpiX || !pass.nRenderDpiY) c.m_bFixedFontSize = 0; // no resolution to size the text for
    c.m_Render.nMode = kind - metafile; // other programs read plain records only
}

HMETAFILE CExportPass::Render(int nWidth, int nHeight)
{
    if (!c.m_bReadyToRender) c.m_bNeedReinitialize = 1; // a new chart, as it was made
    m_nError = c.IsRendering() ? ERROR_BUSY : ERROR_INVALID_DATA;
    if (c.IsRendering() || !(c.m_bReadyToRender || c.MustReinitialize())) return nullptr;
    if (c.m_Export.bLargeFont) c.m_ExportPass.nLargeFontWidth = nWidth;
    if (!m_bRendered) m_aPlacements = c.m_aPlacements;
    m_bRendered = true;
    const int drawn = c.ResetImage(9, nWidth, nHeight);
    m_picture = std::move(c.m_Picture.hExport);
    if (!drawn) return nullptr;
    m_nError = 0;
    return m_picture;
}

CExportPass::~CExportPass()
{
    c.m_ExportPass = m_saved;
    c.m_Render.nMode = m_nRenderMode;
    c.m_bFixedFontSize = c.m_bCurFixedFontSize = m_bFixedFontSize;
    if (m_bRendered) RestoreScreen();
    if (m_nError) SetLastError(m_nError);
}

// The layout on the chart is now that of the output. After an image, a window that nobody sees waits
// for its next paint, and a chart without one for its next pass.
void CExportPass::RestoreScreen()
{
    const HWND window = c.GetSafeHwnd();
    if (m_kind == metafile || (window && IsWindowVisible(ShowingWindow(c))))
        c.ResetImage(0, 0, 0);
    else if (window)
        c.m_bNeedResetImage = 1;
    else
        c.m_aPlacements = std::move(m_aPlacements);
}
