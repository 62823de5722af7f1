#include "axes/BaseGrph.h"
#include "core/Arithmetic.h"
#include "render/Legend.h"

namespace {

// The corner where the lowest band begins.
POINT FindStart(const BaseGrph& c)
{
    const LayoutRooms& rooms = c.m_Rooms;
    const RECT& plot = c.m_rcPlot;
    const int text = c.m_Legend.nTextHeight, shadow = c.m_TextSizes.nShadowY;
    POINT start{plot.left, plot.bottom - (c.m_bSwapXAxisSides ? text : 0)};
    switch (c.m_Legend.nStyle) {
    case kLegendTop: start.y = plot.top - rooms.Above.nEnd + Scale(text, 0.9f) - text; break;
    case kLegendBottom:
        start.y = plot.bottom + rooms.Below.nEnd + (c.m_TextSizes.nTextHeight + 1) / 2 + text;
        if (c.m_bSwapXAxisSides) start.y += text / 8 + shadow;
        start.y = std::min<int>(start.y, c.m_TextSizes.rcFree.bottom - text); // room for the labels
        break;
    case kLegendLeft: start.x = rooms.rcAxes.left + c.m_Legend.nColumnWidth; break;
    case kLegendRight: start.x = rooms.rcAxes.right - c.m_Legend.nColumnWidth - 2 * c.m_TextSizes.nTextWidth; break;
    }
    return start;
}

} // namespace

void BaseGrph::DrawContourColorBar()
{
    const bool hasRoom = !m_Legend.aRowItems[0].empty() || !m_Legend.aColumnItems.empty();
    if (hasRoom) DrawColorBar(*this, FindStart(*this), m_Legend.IsBeside() ? m_aYScale[AxisPos{0}].nAxisLength : m_XScale.nAxisLength);
}
