#include "export/DibImage.h"

#include "render/Backgrounds.h"
#include "render/GdiPlus.h"

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

bool CDibImage::StretchTo(HDC hDC, const RECT& rc) const
{
    const CSaveDC saved(hDC);
    SetStretchBltMode(hDC, HALFTONE);
    SetBrushOrgEx(hDC, 0, 0, nullptr);
    const CRgbBitmap& bitmap = GetBitmap();
    const BITMAPINFO info = bitmap.GetInfo();
    return StretchDIBits(hDC, rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top, 0, 0, bitmap.GetWidth(), bitmap.GetHeight(), bitmap.GetRow(0), &info, DIB_RGB_COLORS, SRCCOPY) > 0;
}

bool DrawBackgroundImage(RBaseEnt& chart, HDC hDC, const RECT& rc, const SIZE& szPicture)
{
    if (!chart.m_bBitmapGradientMode) return true;
    constexpr double most = 2000; // more pixels would not show in a gradient
    const double scale = std::min(most / double(std::max(szPicture.cx, szPicture.cy)), 1.0);
    const CDibImage image(std::max(int(szPicture.cx * scale), 1), std::max(int(szPicture.cy * scale), 1));
    if (!image) return false;
    {
        GdipGraphics graphics;
        GdipCreateFromHDC(image.GetDC(), GdipInto(graphics));
        GdipScaleWorldTransform(graphics.get(), float(scale), float(scale), MatrixOrderPrepend);
        DrawBitmapsAndGradients(chart, image.GetDC(), {0, 0, szPicture.cx, szPicture.cy}, graphics.get());
    }
    return image.StretchTo(hDC, rc);
}
