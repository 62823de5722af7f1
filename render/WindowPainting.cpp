#include "render/WindowPainting.h"

#include "core/RBaseEnt.h"
#include "render/Backgrounds.h"
#include "render/GdiPlayer.h"
#include "render/GdiplusPlayer.h"

namespace {

class PaintContext {
public:
    explicit PaintContext(HWND hWnd) : m_hWnd(hWnd), m_hDC(BeginPaint(hWnd, &m_paint)) {}
    ~PaintContext() { EndPaint(m_hWnd, &m_paint); }
    PaintContext(const PaintContext&) = delete;
    PaintContext& operator=(const PaintContext&) = delete;
    operator HDC() const { return m_hDC; }

private:
    HWND m_hWnd;
    PAINTSTRUCT m_paint{};
    HDC m_hDC;
};

// Shows that the chart has the keyboard: inverts the outermost pixels.
void InvertFrame(HDC hDC, const RECT& rc)
{
    const CSaveDC saved(hDC);
    SetMapMode(hDC, MM_TEXT);
    SetROP2(hDC, R2_NOT);
    const POINT corners[] = {{0, 0}, {rc.right - 1, 0}, {rc.right - 1, rc.bottom - 1}, {0, rc.bottom - 1}, {0, 0}};
    Polyline(hDC, corners, 5);
}

// What a chart without a picture shows.
void DrawEmptyPicture(const RBaseEnt& chart, HDC hDC)
{
    SetWindowExtEx(hDC, chart.m_Picture.nLogicalWidth, chart.m_Picture.nLogicalHeight, nullptr);
    const RECT all{0, 0, chart.m_Picture.nLogicalWidth + 1, chart.m_Picture.nLogicalHeight + 1};
    FillRect(hDC, &all, HBRUSH(GetStockObject(WHITE_BRUSH)));
    const CSelect pen(hDC, GetStockObject(BLACK_PEN));
    for (const RECT& rc : {RECT{1000, 1000, 2000, 2000}, RECT{3000, 1000, 4000, 2000}, RECT{2250, 2250, 2750, 2750}, RECT{1000, 3000, 4000, 4000}})
        Arc(hDC, rc.left, rc.top, rc.right, rc.bottom, 0, 0, 0, 0);
}

void PaintDirectly(RBaseEnt& chart, HDC hDC, const RECT& rc)
{
    const CSaveDC saved(hDC);
    SetPictureMapping(chart, hDC, rc);
    if (const Picture& p = chart.m_Picture; GetMapMode(hDC) == MM_TEXT) { // around a picture that is smaller than the window
        if (p.nOutputWidth < rc.right) PatBlt(hDC, p.nOutputWidth, 0, rc.right - p.nOutputWidth, rc.bottom, WHITENESS);
        if (p.nOutputHeight < rc.bottom) PatBlt(hDC, 0, p.nOutputHeight, rc.right, rc.bottom - p.nOutputHeight, WHITENESS);
    }
    if (chart.m_Picture.hPicture)
        PlayChartMetafile(chart, hDC, chart.m_Picture.hPicture);
    else
        DrawEmptyPicture(chart, hDC);
}

// Bitmaps and gradients lie under the picture, which only an image in memory can show without flicker.
bool PaintFromMemory(RBaseEnt& chart, HDC hDC, const RECT& rc)
{
    MemoryImage& image = chart.m_MemoryImage;
    if (!UpdateMemoryImage(chart)) return false;
    {
        const CSelect bitmap(image.hDC, image.hBitmap);
        const CSaveDC saved(image.hDC);
        SetMapMode(image.hDC, MM_TEXT);
        BitBlt(hDC, 0, 0, rc.right, rc.bottom, image.hDC, 0, 0, SRCCOPY);
    }
    if (!image.bKeep) chart.m_MemoryImage.Free();
    return true;
}

} // namespace

// The host may pump messages from inside a paint or a pass. A window that goes unpainted must be validated, with its
// scroll bars, or its message comes again at once; it is painted when the outer one is done.
void OnPaint(RBaseEnt& chart)
{
    if (chart.m_Picture.bPainting || chart.IsRendering()) {
        chart.Default();
        chart.m_Picture.bPaintMissed = true;
        return;
    }
    struct Painting {
        RBaseEnt& chart;
        explicit Painting(RBaseEnt& c) : chart(c) { chart.m_Picture.bPainting = 1; }
        ~Painting()
        {
            chart.m_Picture.bPainting = 0;
            PaintWhatWasMissed(chart);
        }
    };
    const Painting painting(chart);
    chart.Refresh();
    if (!chart.GetSafeHwnd()) return; // the host destroyed the chart meanwhile
    const RECT rc = chart.GetChartRect();
    const PaintContext paint(chart.GetSafeHwnd());
    if (!PaintFromMemory(chart, paint, rc)) PaintDirectly(chart, paint, rc);
    if (chart.m_Input.bHasFocus && chart.m_Input.bShowFocusFrame) InvertFrame(paint, rc);
    chart.DrawCursor(paint, 0);
}

void PaintWhatWasMissed(RBaseEnt& chart)
{
    if (!chart.m_Picture.bPaintMissed || chart.m_Picture.bPainting || chart.IsRendering()) return;
    chart.m_Picture.bPaintMissed = false;
    chart.Invalidate(false);
}

// Maps the picture onto an output of that size; one in pixels is not scaled.
void SetPictureMapping(const RBaseEnt& chart, HDC hDC, const RECT& rc)
{
    SetMapMode(hDC, chart.m_Picture.IsScalable() || chart.m_Render.bAnisotropic ? MM_ANISOTROPIC : MM_TEXT);
    SetViewportExtEx(hDC, rc.right, rc.bottom, nullptr);
}

bool UpdateMemoryImage(RBaseEnt& chart)
{
    MemoryImage& image = chart.m_MemoryImage;
    if (!image.bUse) return false;
    if (image.bKeep && image.hBitmap && !image.bOutOfDate) return true;
    if (!AllocateMemoryImage(chart)) return false;
    const RECT rc = chart.GetChartRect();
    const CSelect bitmap(image.hDC, image.hBitmap);
    const CSaveDC saved(image.hDC);
    SetMapMode(image.hDC, MM_TEXT);
    PatBlt(image.hDC, 0, 0, rc.right, rc.bottom, WHITENESS);
    DrawBitmapsAndGradients(chart, image.hDC, rc);
    SetPictureMapping(chart, image.hDC, rc);
    if (chart.m_Picture.hPicture) PlayChartMetafile(chart, image.hDC, chart.m_Picture.hPicture);
    image.bOutOfDate = 0;
    return true;
}

bool AllocateMemoryImage(RBaseEnt& chart)
{
    chart.m_MemoryImage.Free();
    const RECT rc = chart.GetChartRect();
    const CWindowDC screen;
    if (!screen) return false;
    chart.m_MemoryImage.hDC = CreateCompatibleDC(screen);
    chart.m_MemoryImage.hBitmap = CreateCompatibleBitmap(screen, rc.right, rc.bottom);
    if (!chart.m_MemoryImage.hDC || !chart.m_MemoryImage.hBitmap) {
        chart.m_MemoryImage.Free();
        return false;
    }
    SetMapMode(chart.m_MemoryImage.hDC, chart.m_Picture.IsScalable() ? MM_ANISOTROPIC : MM_TEXT);
    return true;
}

void PlayChartMetafile(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture)
{
    // GDI+ can't draw into a metafile
    switch (chart.m_Render.IsGdiplus() && GetObjectType(hDC) == OBJ_METADC ? 1 : chart.m_Render.nMode) {
    case 0: PlayMetaFile(hDC, hPicture); break;
    case 1: PlayMetafileGdi(chart, hDC, hPicture); break;
    case 2: PlayMetafileGdiplus(chart, hDC, hPicture); break;
    }
}

void DrawOverImage(RBaseEnt& chart, const std::function<void()>& draw)
{
    const MemoryImage& image = chart.m_MemoryImage;
    if (!chart.m_Picture.hPicture || !image.hDC || !image.hBitmap || image.bOutOfDate) {
        chart.m_bNeedResetImage = 1;
        return;
    }

    struct PartialPass { // puts back what it borrows
        Picture& picture;
        explicit PartialPass(Picture& p) : picture(p)
        {
            picture.bRendering = true;
            picture.bPartialRedraw = 1;
            picture.aLayers[kPlotLayer].pDC = std::make_unique<CMetaFileDC>();
        }
        ~PartialPass()
        {
            picture.bRendering = false;
            picture.bPartialRedraw = 0;
            picture.aLayers[kPlotLayer].pDC.reset();
        }
        CMetaFile Close() { return picture.aLayers[kPlotLayer].pDC->Close(); }
    } partial(chart.m_Picture);
    draw();
    if (const CMetaFile points = partial.Close()) {
        const CSelect bitmap(image.hDC, image.hBitmap);
        const CSaveDC saved(image.hDC);
        SetPictureMapping(chart, image.hDC, chart.GetChartRect());
        PlayChartMetafile(chart, image.hDC, points);
    }
    chart.m_bNeedReinitialize = chart.m_bNeedResetImage = 0;
}
