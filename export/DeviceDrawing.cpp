#include "export/DeviceDrawing.h"

#include "core/Arithmetic.h"
#include "core/SizedPass.h"
#include "export/DibImage.h"
#include "export/ExportPass.h"
#include "render/Backgrounds.h"
#include "render/EmfPlayer.h"
#include "render/GdiplusPlayer.h"
#include "render/WindowPainting.h"

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

constexpr int kMost = 32767; // coordinates of a picture have 16 bits
constexpr int kMostOfImage = 15000;

int ToPixels(LONG length, int nDpi)
{
    constexpr int perInch = 2540;
    return ToInt(double(float(length)) * nDpi / perInch);
}

// Lines of one pixel are hard to see on paper, and their dots are not to be told apart: they are as wide as on a screen.
template <class Player> class PagePlayer : public Player {
public:
    PagePlayer(HDC hDC, const RenderSettings& settings, int nScreenPixel) : Player(hDC, settings), m_nScreenPixel(nScreenPixel) {}
    void OnPen(int nObject, const LOGPEN& pen) override
    {
        Player::OnPen(nObject, {pen.lopnStyle, {std::max(pen.lopnWidth.x, LONG(m_nScreenPixel)), 0}, pen.lopnColor});
    }

private:
    const int m_nScreenPixel;
};

void PlayOnPage(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture, int nDpi)
{
    constexpr int screenDpi = 96;
    const int pixel = nDpi / screenDpi;
    if (pixel < 2) return PlayChartMetafile(chart, hDC, hPicture);
    if (chart.m_Render.IsGdiplus()) {
        const CSaveDC saved(hDC); // ends after GDI+ has let go of the context
        PagePlayer<GdiplusPlayer> player(hDC, GetPlayerSettings(chart), pixel);
        DecodeMetafile(hPicture, player);
    } else if (GetObjectType(hDC) == OBJ_ENHMETADC) {
        EmfPlayer player(hDC, GetPlayerSettings(chart), pixel);
        const CSaveDC saved(hDC);
        DecodeMetafile(hPicture, player);
    } else {
        PagePlayer<GdiPlayer> player(hDC, chart.m_Render.nMode ? GetPlayerSettings(chart) : RenderSettings{}, pixel);
        const CSaveDC saved(hDC); // ends before the player deletes what is still selected
        DecodeMetafile(hPicture, player);
    }
}

bool DrawPicture(RBaseEnt& chart, HDC hDC, const RECT& rc)
{
    const int width = rc.right - rc.left, height = rc.bottom - rc.top;
    if (width < 1 || height < 1 || width > kMost || height > kMost) return false;
    CExportPass pass(chart, CExportPass::printedImage);
    chart.m_ExportPass.nDeviceLogPixelsX = GetDeviceCaps(hDC, LOGPIXELSX);
    chart.m_ExportPass.nDeviceLogPixelsY = GetDeviceCaps(hDC, LOGPIXELSY);
    const CSizedPass sized(chart.m_Picture, width, height);
    const HMETAFILE picture = pass.Render(width, height);
    if (!picture) return false;

    DrawBackgroundImage(chart, hDC, rc, {width, height});
    IntersectClipRect(hDC, rc.left, rc.top, rc.right, rc.bottom);
    SetPictureMapping(chart, hDC, {0, 0, width, height});
    SetViewportOrgEx(hDC, rc.left, rc.top, nullptr);
    PlayOnPage(chart, hDC, picture, chart.m_ExportPass.nDeviceLogPixelsX);
    return true;
}

bool DrawThroughGdiplus(const CDibImage& image, HDC hDC, const RECT& rc)
{
    const CRgbBitmap& rows = image.GetBitmap();
    GdipGraphics graphics;
    GdipImage bitmap;
    GdipCreateFromHDC(hDC, GdipInto(graphics));
    GdipCreateBitmapFromScan0(rows.GetWidth(), rows.GetHeight(), INT(rows.GetRowSize()), PixelFormat24bppRGB, rows.GetRow(0), GdipInto(bitmap));
    GdipSetPageUnit(graphics.get(), UnitPixel);
    // The first row of a stretched image can be black: it stays outside the clip.
    const int width = rc.right - rc.left, height = rc.bottom - rc.top;
    GdipSetClipRectI(graphics.get(), rc.left, rc.top, width, height, CombineModeReplace);
    return GdipDrawImageRectI(graphics.get(), bitmap.get(), rc.left, rc.top - 1, width, height + 1) == Ok;
}

bool DrawImage(RBaseEnt& chart, HDC hDC, const RECT& rc)
{
    const int dpi = chart.m_Print.nDpi;
    const auto pixels = [&](LONG length, int index) { return ToInt(double(length) / double(float(GetDeviceCaps(hDC, index)) / float(dpi))); };
    const int width = pixels(rc.right - rc.left, LOGPIXELSX), height = pixels(rc.bottom - rc.top, LOGPIXELSY);
    if (width < 1 || height < 1 || width > kMostOfImage || height > kMostOfImage) return false;
    const CDibImage image(width, height);
    {
        CExportPass pass(chart, CExportPass::printedImage);
        chart.m_ExportPass.nRenderDpiX = chart.m_ExportPass.nRenderDpiY = dpi;
        const CSizedPass sized(chart.m_Picture, width, height);
        const HMETAFILE picture = pass.Render(width, height);
        if (!picture) return false;
        DrawBitmapsAndGradients(chart, image.GetDC(), {0, 0, width, height});
        SetPictureMapping(chart, image.GetDC(), {0, 0, width, height});
        PlayOnPage(chart, image.GetDC(), picture, dpi);
    }
    return chart.m_Print.bAsPng ? DrawThroughGdiplus(image, hDC, rc) : image.StretchTo(hDC, rc);
}

} // namespace

RECT GetFullPage(HDC hDC)
{
    const int width = GetDeviceCaps(hDC, HORZRES), height = GetDeviceCaps(hDC, VERTRES);
    const int x = Scale(width, 0.02f), y = Scale(height, 0.02f);
    return {x, y, width - x, height - y};
}

RECT GetPagePlace(HDC hDC, const SIZE& size, const POINT& at)
{
    const int dpiX = GetDeviceCaps(hDC, LOGPIXELSX), dpiY = GetDeviceCaps(hDC, LOGPIXELSY);
    const int x = ToPixels(at.x, dpiX), y = ToPixels(at.y, dpiY);
    return {x, y, x + ToPixels(size.cx, dpiX), y + ToPixels(size.cy, dpiY)};
}

// A picture larger than the page is cut on both sides.
RECT GetPageCentre(HDC hDC, const SIZE& size)
{
    RECT rc = GetPagePlace(hDC, size, {0, 0});
    OffsetRect(&rc, (GetDeviceCaps(hDC, HORZRES) - rc.right) / 2, (GetDeviceCaps(hDC, VERTRES) - rc.bottom) / 2);
    return rc;
}

bool DrawOnDevice(RBaseEnt& chart, HDC hDC, const RECT& rc)
{
    const CSaveDC saved(hDC);
    SetMapMode(hDC, MM_TEXT);
    SetWindowOrgEx(hDC, 0, 0, nullptr);
    SetViewportOrgEx(hDC, 0, 0, nullptr);
    return chart.m_Print.nDpi ? DrawImage(chart, hDC, rc) : DrawPicture(chart, hDC, rc);
}
