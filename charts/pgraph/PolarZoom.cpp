#include "charts/pgraph/PGraph.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "interact/HotSpots.h"
#include "interact/MouseMessages.h"
#include "interact/UserChange.h"
#include "interact/ZoomBox.h"

#include <cmath>

// A zoom enlarges the circle and leaves the radius as it is. While one is in force no other starts.

namespace {

enum BoxShape { kLikePlot = 0, kSquare = 5 };

} // namespace

void PGraph::BeginZoom(UINT nFlags, POINT pt, bool bMiddleButton)
{
    if (m_Zoom.bZoomed || !MayStartZoom(*this, nFlags, pt)) return;
    m_Zoom.nBand = 0;
    m_Zoom.rcLimit = ToClient(*this, m_Polar.rcSquare);
    if (PtInRect(&m_Zoom.rcLimit, pt)) StartZoomBox(*this, pt, bMiddleButton);
}

POINT PGraph::LimitZoomBox(POINT pt) const
{
    if (m_Zoom.nBoxShape == kSquare) return BaseGrph::LimitZoomBox(pt);
    const RECT &limit = m_Zoom.rcLimit, plot = ToClient(*this, m_rcPlot);
    pt = {HoldWithin(pt.x, limit.left, limit.right - 1), HoldWithin(pt.y, limit.top, limit.bottom - 1)};
    if (m_Zoom.nBoxShape != kLikePlot || plot.bottom <= plot.top) return pt;
    const POINT start{m_Drag.rcDrag.left, m_Drag.rcDrag.top};
    const double ratio = double(plot.right - plot.left) / (plot.bottom - plot.top), dx = pt.x - start.x, dy = pt.y - start.y;
    const double width = std::min(std::abs(dx), std::abs(dy) * ratio);
    return {start.x + ToInt(std::copysign(width, dx)), start.y + ToInt(std::copysign(width / ratio, dy))};
}

int PGraph::EndZoom(UINT nFlags, POINT, bool bMiddleButton)
{
    const RECT box = m_Drag.Box();
    POINT corner{box.left, box.top}, size{box.right - box.left, box.bottom - box.top};
    const RECT &square = m_Polar.rcSquare, plot = ToClient(*this, m_rcPlot);
    const double factor = (double(plot.right - plot.left) / std::max(int(size.x), 1) - 1) / 2;
    if (!ToLogical(*this, corner) || !ToLogical(*this, size) || size.x < m_Zoom.nMinWidth || size.y < m_Zoom.nMinHeight) {
        NotifyButton(*this, bMiddleButton ? CQN_MBUTTONUP : CQN_LBUTTONUP, nFlags);
        return 1;
    }
    m_Polar.nZoomX = corner.x - square.left;
    m_Polar.nZoomY = corner.y - square.top;
    m_Polar.fZoomFracX = float(m_Polar.nZoomX) / float(square.right - square.left);
    m_Polar.fZoomFracY = float(m_Polar.nZoomY) / float(square.bottom - square.top);
    m_Polar.fZoomFactor = float(factor);
    m_Zoom.nFirstAxis = m_Zoom.nLastAxis = 0;
    m_Zoom.aAxes = {0};
    m_Zoom.bZoomed = 1;
    if (ShowUserChange(*this)) Notify(*this, CQN_ZOOMED);
    return 0;
}
