#include "render/DrawingSpace.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"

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
void SnapSquareSizeToPixels(const RBaseEnt& chart, int& nHalfWidth, int& nHalfHeight)
{
    if (!chart.m_Picture.IsScalable()) return;
    const double ux = chart.m_Picture.UnitsPerPixelX(), uy = chart.m_Picture.UnitsPerPixelY();
    const int nLimit = StepLimit(std::max(ux, uy));
    for (int i = 0; i < nLimit; ++i) {
        if (PixelFraction(nHalfWidth, ux) <= kOnPixel || PixelFraction(nHalfHeight, uy) <= kOnPixel) return;
        if (chart.m_Picture.fPixelAspect <= 1.0f) {
            ++nHalfHeight;
            nHalfWidth = ToInt(nHalfHeight / double(chart.m_Picture.fPixelAspect));
        } else {
            ++nHalfWidth;
            nHalfHeight = Scale(nHalfWidth, chart.m_Picture.fPixelAspect);
        }
    }
}

// Tries x - 1, x + 1, x - 2, x + 2 and so on.
void SnapXToPixel(const RBaseEnt& chart, int& x)
{
    if (!chart.m_Picture.IsScalable() || chart.m_Picture.nOutputWidth < 550) return;
    const double ux = chart.m_Picture.UnitsPerPixelX();
    const int nLimit = StepLimit(ux);
    for (int i = 0; i < nLimit && PixelFraction(x, ux) > kOnPixel; ++i) x += i % 2 ? -i : i;
}

// The rectangle only shrinks.
void SnapRectToPixels(const RBaseEnt& chart, RECT& rc)
{
    if (!chart.m_Picture.IsScalable()) return;
    const double ux = chart.m_Picture.UnitsPerPixelX(), uy = chart.m_Picture.UnitsPerPixelY();
    MoveOntoPixel(rc.left, 1, ux);
    MoveOntoPixel(rc.top, 1, uy);
    MoveOntoPixel(rc.right, -1, ux);
    MoveOntoPixel(rc.bottom, -1, uy);
}

RECT ToOutputPixels(const RBaseEnt& chart, const RECT& rc)
{
    const double sx = double(chart.m_Picture.nSizedWidth ? chart.m_Picture.nSizedWidth : chart.m_Picture.nOutputWidth) / chart.m_Picture.nLogicalWidth;
    const double sy = double(chart.m_Picture.nSizedWidth ? chart.m_Picture.nSizedHeight : chart.m_Picture.nOutputHeight) / chart.m_Picture.nLogicalHeight;
    return {ToInt(rc.left * sx), ToInt(rc.top * sy), ToInt(rc.right * sx), ToInt(rc.bottom * sy)};
}

void ApplyMinimumSize(const RBaseEnt& chart, int& nSize)
{
    const int pixels = chart.m_Render.nMinimumSizeMode == 1 ? 1 : chart.m_Render.nMinimumSizeMode == 2 ? 3 : chart.m_Render.nMinimumSizeMode == 3 ? 5 : 0;
    const int width = chart.m_Picture.nLogicalWidth;
    if (!pixels || width >= chart.m_Render.nSmallWidth) return;
    const float least = float(pixels) / float(chart.m_Picture.nOutputWidth);
    if (float(nSize) / float(width) < least) nSize = ToInt(float(std::ceil(double(width) * pixels / chart.m_Picture.nOutputWidth)));
}
