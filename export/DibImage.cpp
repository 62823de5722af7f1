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
    const int rows = StretchDIBits(hDC, rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top, 0, 0, bitmap.GetWidth(), bitmap.GetHeight(), bitmap.GetRow(0), &info, DIB_RGB_COLORS, SRCCOPY);
    return rows && rows != int(GDI_ERROR); // below 0 where the image is turned over
}

namespace {

double GetBackgroundScale(const SIZE& szPicture)
{
    constexpr double most = 2000; // more pixels would not show in a gradient
    return std::min(most / double(std::max(szPicture.cx, szPicture.cy)), 1.0);
}

} // namespace

CBackgroundImage::CBackgroundImage(RBaseEnt& chart, const SIZE& szPicture)
    : CDibImage(std::max(int(szPicture.cx * GetBackgroundScale(szPicture)), 1), std::max(int(szPicture.cy * GetBackgroundScale(szPicture)), 1))
{
    const float scale = float(GetBackgroundScale(szPicture));
    GdipGraphics graphics;
    GdipCreateFromHDC(GetDC(), GdipInto(graphics));
    GdipScaleWorldTransform(graphics.get(), scale, scale, MatrixOrderPrepend);
    DrawBitmapsAndGradients(chart, GetDC(), {0, 0, szPicture.cx, szPicture.cy}, graphics.get());
}

void DrawBackgroundImage(RBaseEnt& chart, HDC hDC, const RECT& rc, const SIZE& szPicture)
{
    if (ShowsBackgrounds(chart)) CBackgroundImage(chart, szPicture).StretchTo(hDC, rc);
}
