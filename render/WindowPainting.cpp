#include "core/RBaseEnt.h"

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

} // namespace

// The host may pump messages from inside a paint or a pass. A window that goes unpainted must be
// validated, or its message comes again at once; it is painted when the outer one is done.
void RBaseEnt::OnPaint()
{
    if (m_Picture.bPainting || IsRendering()) {
        ValidateRect(GetSafeHwnd(), nullptr);
        m_Picture.bPaintMissed = true;
        return;
    }
    struct Painting {
        RBaseEnt& chart;
        explicit Painting(RBaseEnt& c) : chart(c) { chart.m_Picture.bPainting = 1; }
        ~Painting()
        {
            chart.m_Picture.bPainting = 0;
            chart.PaintWhatWasMissed();
        }
    };
    const Painting painting(*this);
    Refresh();
    if (!GetSafeHwnd()) return; // the host destroyed the chart meanwhile
    const RECT rc = GetChartRect();
    const PaintContext paint(GetSafeHwnd());
    if (!PaintFromMemory(paint, rc)) PaintDirectly(paint, rc);
    if (m_Input.bHasFocus && m_Input.bShowFocusFrame) InvertFrame(paint, rc);
    DrawCursor(paint, 0);
}

void RBaseEnt::PaintWhatWasMissed()
{
    if (!m_Picture.bPaintMissed || m_Picture.bPainting || IsRendering()) return;
    m_Picture.bPaintMissed = false;
    Invalidate(false);
}

// Maps the picture onto an output of that size; one in pixels is not scaled.
void RBaseEnt::SetPictureMapping(HDC hDC, const RECT& rc) const
{
    SetMapMode(hDC, m_Picture.nLogicalWidth == 5000 || m_Render.bAnisotropic ? MM_ANISOTROPIC : MM_TEXT);
    SetViewportExtEx(hDC, rc.right, rc.bottom, nullptr);
}

void RBaseEnt::PaintDirectly(HDC hDC, const RECT& rc)
{
    const CSaveDC saved(hDC);
    SetPictureMapping(hDC, rc);
    if (m_Picture.hPicture)
        PlayChartMetafile(hDC, m_Picture.hPicture);
    else
        DrawEmptyPicture(hDC);
}

// Bitmaps and gradients lie under the picture, which only an image in memory can show without flicker.
bool RBaseEnt::PaintFromMemory(HDC hDC, const RECT& rc)
{
    MemoryImage& image = m_MemoryImage;
    if (!image.bUse) return false;
    const bool draw = !image.bKeep || !image.hBitmap || image.bOutOfDate;
    if (draw) AllocateMemoryImage();
    if (!image.hDC) return false;
    {
        const CSelect bitmap(image.hDC, image.hBitmap);
        if (draw) {
            const CSaveDC saved(image.hDC);
            SetMapMode(image.hDC, MM_TEXT);
            PatBlt(image.hDC, 0, 0, rc.right, rc.bottom, WHITENESS);
            DrawBitmapsAndGradients(image.hDC, rc);
            SetPictureMapping(image.hDC, rc);
            if (m_Picture.hPicture) PlayChartMetafile(image.hDC, m_Picture.hPicture);
        }
        const CSaveDC saved(image.hDC);
        SetMapMode(image.hDC, MM_TEXT);
        BitBlt(hDC, 0, 0, rc.right, rc.bottom, image.hDC, 0, 0, SRCCOPY);
    }
    image.bOutOfDate = 0;
    if (!image.bKeep) FreeMemoryImage();
    return true;
}

void RBaseEnt::FreeMemoryImage()
{
    if (m_MemoryImage.hDC) DeleteDC(std::exchange(m_MemoryImage.hDC, nullptr));
    if (m_MemoryImage.hBitmap) DeleteObject(std::exchange(m_MemoryImage.hBitmap, nullptr));
}

bool RBaseEnt::AllocateMemoryImage()
{
    FreeMemoryImage();
    const RECT rc = GetChartRect();
    const CWindowDC screen;
    if (!screen) return false;
    m_MemoryImage.hDC = CreateCompatibleDC(screen);
    m_MemoryImage.hBitmap = CreateCompatibleBitmap(screen, rc.right, rc.bottom);
    if (!m_MemoryImage.hDC || !m_MemoryImage.hBitmap) {
        FreeMemoryImage();
        return false;
    }
    SetMapMode(m_MemoryImage.hDC, m_Picture.nLogicalWidth == 5000 ? MM_ANISOTROPIC : MM_TEXT);
    return true;
}

void RBaseEnt::PlayChartMetafile(HDC hDC, HMETAFILE hPicture)
{
    switch (m_Render.nMode) {
    case 0: PlayMetaFile(hDC, hPicture); break;
    case 1: PlayMetafileGdi(hDC, hPicture); break;
    case 2: PlayMetafileGdiplus(hDC, hPicture); break;
    }
}

// What a chart without a picture shows.
void RBaseEnt::DrawEmptyPicture(HDC hDC) const
{
    SetWindowExtEx(hDC, m_Picture.nLogicalWidth, m_Picture.nLogicalHeight, nullptr);
    const RECT all{0, 0, m_Picture.nLogicalWidth + 1, m_Picture.nLogicalHeight + 1};
    FillRect(hDC, &all, HBRUSH(GetStockObject(WHITE_BRUSH)));
    const CSelect pen(hDC, GetStockObject(BLACK_PEN));
    for (const RECT& rc : {RECT{1000, 1000, 2000, 2000}, RECT{3000, 1000, 4000, 2000}, RECT{2250, 2250, 2750, 2750}, RECT{1000, 3000, 4000, 4000}})
        Arc(hDC, rc.left, rc.top, rc.right, rc.bottom, 0, 0, 0, 0);
}
