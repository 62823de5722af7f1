#include "render/DrawingSpace.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"

#include <algorithm>

RECT ToOutputPixels(const RBaseEnt& chart, const RECT& rc)
{
    const double sx = double(chart.m_Picture.nSizedWidth ? chart.m_Picture.nSizedWidth : chart.m_Picture.nOutputWidth) / chart.m_Picture.nLogicalWidth;
    const double sy = double(chart.m_Picture.nSizedWidth ? chart.m_Picture.nSizedHeight : chart.m_Picture.nOutputHeight) / chart.m_Picture.nLogicalHeight;
    return {ToInt(rc.left * sx), ToInt(rc.top * sy), ToInt(rc.right * sx), ToInt(rc.bottom * sy)};
}

void ApplyMinimumSize(const RBaseEnt& chart, int& nSize)
{
    const int pixels = chart.m_Render.nMinimumSizeMode == 1 ? 1 : chart.m_Render.nMinimumSizeMode == 2 ? 3 : chart.m_Render.nMinimumSizeMode == 3 ? 5 : 0;
    if (pixels && chart.m_Picture.nLogicalWidth < chart.m_Render.nSmallWidth) nSize = std::max(nSize, pixels);
}
