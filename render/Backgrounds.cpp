#include "render/Backgrounds.h"

#include "core/Export.h"
#include "render/BitmapFill.h"
#include "render/DrawingSpace.h"
#include "render/GradientFill.h"

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

constexpr int kFirstTile = 1700, kLastTile = 1710;
constexpr int kTableOwner = 10000;

enum PlacementKind { kGradient, kBitmap, kShadow };

int GetTile(const std::wstring& strName)
{
    const int number = _wtoi(strName.c_str());
    return number >= kFirstTile && number <= kLastTile ? number : 0;
}

HBITMAP LoadTile(int nTile)
{
    return LoadBitmapW(App().GetModuleWith(RT_BITMAP, UINT(nTile)), MAKEINTRESOURCEW(nTile));
}

// The bitmap of an area, loaded on first use.
HBITMAP GetBitmap(AreaBackground& background)
{
    if (background.hHostBitmap) return background.hHostBitmap;
    if (!background.hLoadedBitmap && !background.bNotFound && !background.strBitmap.empty()) {
        const int tile = GetTile(background.strBitmap);
        background.hLoadedBitmap = tile ? LoadTile(tile) : LoadPicture(background.strBitmap);
        background.bNotFound = !background.hLoadedBitmap;
    }
    return background.hLoadedBitmap;
}

// Nothing lies under a background: colours without alpha are meant to be seen.
ARGB OpaqueUnlessSet(COLORREF cr)
{
    return ToArgb(cr >> 24 ? cr : cr | 0xFF000000);
}

class BackgroundPainter {
public:
    BackgroundPainter(RBaseEnt& chart, GpGraphics* graphics, const RECT& rc) : m_chart(chart), m_graphics(graphics), m_rc(rc) {}

    void Draw()
    {
        DrawDesk();
        DrawShadows(5, 6);
        for (const BackgroundPlacement& placement : m_chart.m_aPlacements) {
            const RECT rc = ToSurface(placement.rcArea);
            if (placement.nKind == kGradient) DrawGradient(placement.nStyle, rc, placement.crStart, placement.crEnd, 0);
            if (placement.nKind == kBitmap) DrawBitmap(placement.hBitmap, GetName(placement.nNameIndex), placement.nBitmapStyle, rc, false);
        }
        DrawShadows(7, 8); // of tables, which may stand on the graph's background
    }

private:
    RECT ToSurface(RECT rc) const
    {
        OffsetRect(&rc, m_rc.left, m_rc.top);
        return rc;
    }

    void Fill(ARGB color, int x, int y, int width, int height)
    {
        GdipBrush brush;
        GdipCreateSolidFill(color, GdipInto(brush));
        GdipFillRectangleI(m_graphics, brush.get(), x, y, width, height);
    }

    void DrawDesk()
    {
        AreaBackground& desk = m_chart.m_DeskBackground;
        if (desk.nGradientStyle) DrawGradient(desk.nGradientStyle, m_rc, desk.crGradientStart, desk.crGradientEnd, 1);
        if (desk.nBitmapStyle) DrawBitmap(GetBitmap(desk), desk.hHostBitmap ? std::wstring() : desk.strBitmap, desk.nBitmapStyle, m_rc, true);
    }

    void DrawGradient(int nStyle, const RECT& rc, COLORREF crStart, COLORREF crEnd, int nFlatRim)
    {
        const Rect box(rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top);
        const ARGB start = OpaqueUnlessSet(crStart), end = OpaqueUnlessSet(crEnd);
        if (start == end)
            Fill(start, box.X, box.Y, box.Width + nFlatRim, box.Height + nFlatRim);
        else
            FillGradient(m_graphics, nStyle, box, start, end);
    }

    void DrawBitmap(HBITMAP hBitmap, const std::wstring& strName, int nStyle, const RECT& rc, bool bDesk)
    {
        if (!hBitmap) return;
        GdipImage image;
        // an enhanced metafile takes the picture as it is stored, with what is transparent in it
        if (m_chart.m_ExportPass.bEmfBackgroundPass && !strName.empty() && !GetTile(strName))
            GdipCreateBitmapFromFile(strName.c_str(), GdipInto(image));
        if (!image) GdipCreateBitmapFromHBITMAP(hBitmap, nullptr, GdipInto(image));
        FillWithBitmap(m_graphics, image.get(), nStyle, rc, bDesk);
    }

    const std::wstring& GetName(int nOwner) const
    {
        static const std::wstring none;
        if (nOwner == kTableOwner) return m_chart.m_TableBackground.strBitmap;
        return nOwner >= 1 && nOwner <= kAxes ? m_chart.m_aGraphBackground[std::size_t(nOwner) - 1].strBitmap : none;
    }

    void DrawShadows(int nRight, int nBottom)
    {
        constexpr ARGB half = 0x80000000;
        for (const BackgroundPlacement& placement : m_chart.m_aPlacements) {
            if (placement.nKind != kShadow || (placement.nStyle != nRight && placement.nStyle != nBottom)) continue;
            const RECT rc = ToSurface(placement.rcArea);
            const int width = rc.right + 1 - rc.left, height = rc.bottom + 1 - rc.top;
            if (placement.nStyle == nRight)
                Fill(half, rc.left + 1, rc.top, width, height + 1);
            else
                Fill(half, rc.left + 1, rc.top + 1, width, height);
        }
    }

    RBaseEnt& m_chart;
    GpGraphics* m_graphics;
    const RECT m_rc;
};

} // namespace

void PlaceBackground(RBaseEnt& chart, AreaBackground& background, const RECT& rcArea, int nOwner, BOOL bSingleArea)
{
    BackgroundPlacement placement;
    placement.rcArea = ToOutputPixels(chart, rcArea);
    placement.bSingleArea = bSingleArea;
    if (background.nGradientStyle) {
        placement.nKind = kGradient;
        placement.crStart = background.crGradientStart;
        placement.crEnd = background.crGradientEnd;
        placement.nStyle = background.nGradientStyle;
        chart.m_aPlacements.push_back(placement);
    }
    if (background.nBitmapStyle) {
        placement.nKind = kBitmap;
        placement.hBitmap = GetBitmap(background);
        placement.nBitmapStyle = background.nBitmapStyle;
        placement.nNameIndex = background.hHostBitmap ? 0 : nOwner;
        chart.m_aPlacements.push_back(placement);
    }
}

bool ShowsBackgrounds(const RBaseEnt& chart)
{
    const AreaColors& colors = chart.m_Colors;
    return chart.m_bBitmapGradientMode && (colors.crDeskBack == kNoFill || colors.crGraphBack == kNoFill || colors.crTableBack == kNoFill);
}

void DrawBitmapsAndGradients(RBaseEnt& chart, HDC hDC, const RECT& rcPaint, void* pGraphics)
{
    if (!ShowsBackgrounds(chart)) return;
    GdipGraphics own;
    if (!pGraphics) GdipCreateFromHDC(hDC, GdipInto(own));
    auto* const graphics = pGraphics ? static_cast<GpGraphics*>(pGraphics) : own.get();
    GdipSetPageUnit(graphics, UnitPixel);
    BackgroundPainter(chart, graphics, rcPaint).Draw();
}

int CQCALL CQbitmapandgradients(int hChart, HDC hDC, const RECT* pRect, void* pGraphics)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        if (pRect) DrawBitmapsAndGradients(chart, hDC, *pRect, pGraphics);
        return 1;
    });
}
