#include "export/DibImage.h"

#include "render/Backgrounds.h"
#include "render/GdiPlus.h"

#include <cstring>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

CDibImage::CDibImage(int nWidth, int nHeight)
    : m_info{{sizeof(BITMAPINFOHEADER), nWidth, -nHeight, 1, 24, BI_RGB, 0, 0, 0, 0, 0}, {}}, m_hDC(CreateCompatibleDC(nullptr)),
      m_bitmap(CreateDIBSection(m_hDC, &m_info, DIB_RGB_COLORS, &m_pBits, nullptr, 0)), m_select(m_hDC, m_bitmap)
{
    if (m_pBits) std::memset(m_pBits, 255, std::size_t(GetStride()) * nHeight);
}

bool CDibImage::StretchTo(HDC hDC, const RECT& rc) const
{
    const CSaveDC saved(hDC);
    SetStretchBltMode(hDC, HALFTONE);
    SetBrushOrgEx(hDC, 0, 0, nullptr);
    return StretchDIBits(hDC, rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top, 0, 0, GetWidth(), GetHeight(), GetBits(), &m_info, DIB_RGB_COLORS, SRCCOPY) > 0;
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
