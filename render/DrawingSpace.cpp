#include "core/RBaseEnt.h"

#include "core/Arithmetic.h"

#include <algorithm>
#include <cmath>

namespace {

// A position counts as on a pixel while its fraction of one is at most this.
constexpr double kOnPixel = 0.2f;

double PixelFraction(int n, double dUnitsPerPixel)
{
    double dWhole;
    return std::modf(n / dUnitsPerPixel, &dWhole);
}

int StepLimit(double dUnitsPerPixel)
{
    return Scale(dUnitsPerPixel, 2.8f);
}

void MoveOntoPixel(LONG& n, int nStep, double dUnitsPerPixel)
{
    const int nLimit = StepLimit(dUnitsPerPixel);
    for (int i = 0; i < nLimit && PixelFraction(int(n), dUnitsPerPixel) > kOnPixel; ++i) n += nStep;
}

} // namespace

// Grows a size that must look square until one of its sides ends on a pixel.
void RBaseEnt::SnapSquareSizeToPixels(int& nHalfWidth, int& nHalfHeight) const
{
    if (m_Picture.nLogicalWidth != 5000) return;
    const double ux = m_Picture.UnitsPerPixelX(), uy = m_Picture.UnitsPerPixelY();
    const int nLimit = StepLimit(std::max(ux, uy));
    for (int i = 0; i < nLimit; ++i) {
        if (PixelFraction(nHalfWidth, ux) <= kOnPixel || PixelFraction(nHalfHeight, uy) <= kOnPixel) return;
        if (m_Picture.fPixelAspect <= 1.0f) {
            ++nHalfHeight;
            nHalfWidth = ToInt(nHalfHeight / double(m_Picture.fPixelAspect));
        } else {
            ++nHalfWidth;
            nHalfHeight = Scale(nHalfWidth, m_Picture.fPixelAspect);
        }
    }
}

// Tries x - 1, x + 1, x - 2, x + 2 and so on.
void RBaseEnt::SnapXToPixel(int& x) const
{
    if (m_Picture.nLogicalWidth != 5000 || m_Picture.nOutputWidth < 550) return;
    const double ux = m_Picture.UnitsPerPixelX();
    const int nLimit = StepLimit(ux);
    for (int i = 0; i < nLimit && PixelFraction(x, ux) > kOnPixel; ++i) x += i % 2 ? -i : i;
}

// The rectangle only shrinks.
void RBaseEnt::SnapRectToPixels(RECT& rc) const
{
    if (m_Picture.nLogicalWidth != 5000) return;
    const double ux = m_Picture.UnitsPerPixelX(), uy = m_Picture.UnitsPerPixelY();
    MoveOntoPixel(rc.left, 1, ux);
    MoveOntoPixel(rc.top, 1, uy);
    MoveOntoPixel(rc.right, -1, ux);
    MoveOntoPixel(rc.bottom, -1, uy);
}

RECT RBaseEnt::ToOutputPixels(const RECT& rc) const
{
    const double sx = double(m_Picture.nSizedWidth ? m_Picture.nSizedWidth : m_Picture.nOutputWidth) / m_Picture.nLogicalWidth;
    const double sy = double(m_Picture.nSizedWidth ? m_Picture.nSizedHeight : m_Picture.nOutputHeight) / m_Picture.nLogicalHeight;
    return {ToInt(rc.left * sx), ToInt(rc.top * sy), ToInt(rc.right * sx), ToInt(rc.bottom * sy)};
}
