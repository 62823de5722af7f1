#include "render/RenderPass.h"

#include "core/Module.h"
#include "core/Notifications.h"
#include "core/RBaseEnt.h"
#include "render/AreaBox.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"
#include "render/PictureJoin.h"
#include "render/TableAnnotations.h"
#include "render/Titles.h"
#include "render/WindowPainting.h"

#include <new>

namespace {

constexpr int kMetafileSpace = 5000; // a picture of this width fits any output
constexpr int kExportMode = 9;
constexpr int kMostLayouts = 7; // a fixed font size of 0 to 2, then the sizes 0 to 3
constexpr int kFarthest = 32767; // coordinates of a metafile have 16 bits

// The modes that draw a layer anew: 0 all, 1 plot and legend, 2 plot and overlay.
constexpr bool kDrawn[4][3] = {
    {true, true, true},   // plot
    {true, false, false}, // frame
    {true, true, false},  // legend
    {true, false, true},  // overlay
};

struct PictureSize {
    int nWidth, nHeight;
};

bool IsUsable(PictureSize size)
{
    if (size.nWidth <= 0 || size.nHeight <= 0 || size.nWidth > kFarthest || size.nHeight > kFarthest) return false;
    const double ratio = double(size.nWidth) / size.nHeight;
    return ratio <= 10.0 && ratio >= double(0.33f);
}

PictureSize GetOwnSize(const RBaseEnt& chart)
{
    RECT rc{};
    if (HostWindow(chart)) {
        GetClientRect(HostWindow(chart), &rc);
        return {int(rc.right), int(rc.bottom)};
    }
    rc = chart.GetChartRect();
    if (chart.GetSafeHwnd() && (rc.right < 50 || rc.bottom < 50)) return {500, 500};
    return {int(rc.right), int(rc.bottom)};
}

// What was asked for where that makes a picture, else the size of the chart. Exporters have checked theirs.
PictureSize SettleSize(const RBaseEnt& chart, PictureSize asked, bool bExport)
{
    if (bExport && std::min(asked.nWidth, asked.nHeight) > 0 && std::max(asked.nWidth, asked.nHeight) <= kFarthest) return asked;
    if (IsUsable(asked)) return {std::max(asked.nWidth, 75), std::max(asked.nHeight, 75)};
    const PictureSize own = GetOwnSize(chart);
    if (own.nWidth <= 0 || own.nHeight <= 0) return {kMetafileSpace, kMetafileSpace};
    return {std::max(own.nWidth, 50), std::max(own.nHeight, 50)};
}

std::unique_ptr<CMetaFileDC> StartRecording()
{
    auto pDC = std::make_unique<CMetaFileDC>();
    if (!*pDC) throw std::bad_alloc();
    return pDC;
}

// No object of the chart stays selected at the end of a recording.
CMetaFile StopRecording(std::unique_ptr<CMetaFileDC>& pDC)
{
    for (int object : {BLACK_PEN, WHITE_BRUSH, SYSTEM_FONT}) SelectObject(*pDC, GetStockObject(object));
    CMetaFile picture = pDC->Close();
    pDC.reset();
    if (!picture) throw std::bad_alloc();
    return picture;
}

} // namespace

HDC RBaseEnt::LayerDC(LayerIndex nLayer) const
{
    const auto& pDC = m_Picture.bExportPass ? m_Picture.pImageDC : m_Picture.aLayers[nLayer].pDC;
    return pDC ? HDC(*pDC) : nullptr;
}

void BeginRender(RBaseEnt& chart, int& nMode, int& nWidth, int& nHeight)
{
    Picture& picture = chart.m_Picture;
    chart.m_GraphAnnotations.bPlaced = 0;
    picture.bGdiplusText = chart.m_Render.IsGdiplus() || (chart.m_Render.nMode == 1 && chart.m_Render.bAntiAliasedText);
    chart.m_aGradientSubsets.RemoveAll();
    chart.m_anAxisBarFill.RemoveAll();
    chart.m_HotSpots.aData.RemoveAll();
    chart.m_aPlacements.clear();
    if (chart.m_bBitmapGradientMode || chart.m_Render.IsGdiplus()) chart.m_MemoryImage.bUse = 1;

    picture.bExportPass = nMode == kExportMode;
    picture.bInPixels = picture.bExportPass;
    if (!picture.bExportPass) chart.m_MemoryImage.bOutOfDate = 1;
    const PictureSize size = SettleSize(chart, {nWidth, nHeight}, picture.bExportPass);
    // What a partial pass leaves as it is must have been laid out for the same picture.
    const bool same = !picture.szOwn.cx && size.nWidth == picture.nLogicalWidth && size.nHeight == picture.nLogicalHeight &&
                      !picture.aLayers[kFrameLayer].aRecords.empty();
    if (nMode < 1 || nMode > 2 || !same) nMode = 0;
    picture.bAllDrawn = nMode == 0;
    picture.bScrollRender = same && picture.bScrollRender;
    if (!picture.bExportPass)
        picture.szOwn = {};
    else if (!picture.szOwn.cx)
        picture.szOwn = {picture.nOutputWidth, picture.nOutputHeight};
    nWidth = picture.nLogicalWidth = picture.nOutputWidth = size.nWidth;
    nHeight = picture.nLogicalHeight = picture.nOutputHeight = size.nHeight;
    picture.fPixelAspect = picture.IsScalable() ? float(nWidth) / float(nHeight) : 1.0f;
    (picture.bExportPass ? picture.hExport : picture.hPicture) = CMetaFile();

    StopMeasuring(chart);
    picture.pImageDC = StartRecording();
    if (picture.IsScalable() || chart.m_ExportPass.bMetafileExtents || chart.m_Render.bAnisotropic) {
        SetWindowOrgEx(*picture.pImageDC, 0, 0, nullptr);
        SetWindowExtEx(*picture.pImageDC, nWidth, nHeight, nullptr);
    }
    for (int n = 0; n < 4; ++n)
        if (!picture.bExportPass && kDrawn[n][nMode]) {
            picture.aLayers[n].pDC = StartRecording();
            picture.aLayers[n].Polygons = {};
        }
    picture.ExportPolygons = {};
}

// Layers that this pass did not draw come from the last one.
void EndRender(RBaseEnt& chart, int nMode)
{
    Picture& picture = chart.m_Picture;
    chart.m_ExportPass.bPrintImagePass = 0;
    CMetaFile image = StopRecording(picture.pImageDC);
    if (picture.bExportPass) {
        if (!picture.ExportPolygons.aRuns.empty()) {
            const PictureWords words = GetPictureWords(image);
            const PicturePart part[] = {{&words, &picture.ExportPolygons}};
            image = JoinPictures(part);
            picture.ExportPolygons = {};
            if (!image) throw std::bad_alloc();
        }
        picture.hExport = std::move(image);
    } else {
        const PictureWords extents = GetPictureWords(image);
        PicturePart parts[5] = {{&extents}};
        for (int n = 0; n < 4; ++n) {
            PictureLayer& layer = picture.aLayers[n];
            if (kDrawn[n][nMode]) layer.aRecords = GetPictureWords(StopRecording(layer.pDC), std::move(layer.aRecords));
            parts[n + 1] = {&layer.aRecords, &layer.Polygons};
        }
        picture.hPicture = JoinPictures(parts);
        if (!picture.hPicture) throw std::bad_alloc();
    }
    StopMeasuring(chart);
    picture.bStopDrawing = 0;
}

void FreeRenderMetafiles(RBaseEnt& chart)
{
    for (CMetaFile* picture : {&chart.m_Picture.hPicture, &chart.m_Picture.hExport}) *picture = CMetaFile();
    for (PictureLayer& layer : chart.m_Picture.aLayers) layer = {};
    chart.m_Picture.pImageDC.reset();
    StopMeasuring(chart);
    chart.m_bReadyToRender = 0;
}

// Each attempt starts from the picture less its titles and outer tables.
LayoutResult RunLayout(RBaseEnt& chart, const RenderPass& pass)
{
    chart.m_bCurFixedFontSize = chart.m_bFixedFontSize;
    chart.m_Look.inForce.nFontSize = std::min((chart.m_bCustomized ? chart.m_Look.user : chart.m_Look.host).nFontSize, 100); // the layout counts it up
    for (int attempt = 0; attempt < kMostLayouts; ++attempt) {
        ComputeBaseMetrics(chart, pass.nWidth, pass.nHeight);
        ReserveTitleSpace(chart);
        MeasureTableAnnotations(chart, true);
        chart.m_TextSizes.rcFree = chart.m_rcPlot;
        const LayoutResult result = chart.LayoutPicture(pass);
        if (result != LayoutResult::Again) return result;
    }
    return LayoutResult::Stop;
}

static void DrawLayers(RBaseEnt& chart, const RenderPass& pass)
{
    chart.PreparePass(pass);
    if (!pass.IsFull())
        chart.ReuseLayout(pass);
    else if (RunLayout(chart, pass) == LayoutResult::Stop)
        return PaintDeskAroundRect(chart, {}); // an empty picture, but no old pixels
    chart.DrawPlot(pass);
    if (pass.IsFull()) DrawTitles(chart);
    DrawTableAnnotations(chart, TablesToDraw::Outer);
    chart.DrawFrame(pass);
    DrawTableAnnotations(chart, TablesToDraw::Movable);
}

// A host's answer to a label request runs inside the pass, and may ask for another one: that is left
// to the next paint. So is painting the window.
int RBaseEnt::ResetImage(int nMode, int nWidth, int nHeight)
{
    if (IsRendering()) {
        m_bNeedResetImage = 1;
        return 0;
    }
    const CRunning running(*this);
    if (MustReinitialize()) {
        DebugOutput(UINT(ReinitializeDiagnostic()));
        Reinitialize();
    }
    if (std::exchange(m_bNeedResetImage, 0) && nMode != kExportMode) nMode = 0; // the layout is out of date
    if (!m_bReadyToRender) {
        m_MemoryImage.bOutOfDate = 1;
        FreeRenderMetafiles(*this);
        return 0;
    }

    RenderPass pass{nMode, nWidth, nHeight};
    bool drawn = false;
    m_Picture.bRendering = true;
    try {
        BeginRender(*this, pass.nMode, pass.nWidth, pass.nHeight);
        DrawLayers(*this, pass);
        EndRender(*this, pass.nMode);
        drawn = true;
    } catch (...) {
        if (m_Picture.bExportPass) // the window still has its picture
            m_Picture.pImageDC.reset();
        else
            FreeRenderMetafiles(*this);
    }
    FinishPass(pass);
    m_Picture.bRendering = false;
    m_Picture.bExportPass = 0;
    PaintWhatWasMissed(*this);
    return drawn;
}
