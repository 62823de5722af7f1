#include "interact/ZoomBox.h"

#include "axes/BaseGrph.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "interact/HotSpots.h"
#include "interact/InvertingDC.h"

#include <cmath>

namespace {

enum BoxShape { kFree, kInBand, kFullHeight, kFullWidth, kBandRatio, kSquare };

// Whether the box has the full height or width of what it is limited to.
bool SpansHeight(const BaseGrph& chart)
{
    const ZoomState& zoom = chart.m_Zoom;
    if (zoom.nBoxShape == kFree) return chart.m_bRotated ? !zoom.ZoomsX() : !zoom.ZoomsY();
    return zoom.nBoxShape == (chart.m_bRotated ? kFullWidth : kFullHeight);
}

bool SpansWidth(const BaseGrph& chart)
{
    const ZoomState& zoom = chart.m_Zoom;
    if (zoom.nBoxShape == kFree) return chart.m_bRotated ? !zoom.ZoomsY() : !zoom.ZoomsX();
    return zoom.nBoxShape == (chart.m_bRotated ? kFullHeight : kFullWidth);
}

class ZoomBox : public CDrag {
public:
    ZoomBox(BaseGrph& chart, POINT start) : m_chart(chart)
    {
        chart.m_Zoom.bDragging = 1;
        chart.m_Drag.rcDrag = {start.x, start.y, start.x, start.y};
    }

    Result MoveTo(UINT, POINT pt) override
    {
        RECT& box = m_chart.m_Drag.rcDrag;
        const POINT corner = m_chart.LimitZoomBox(pt);
        if (corner.x != box.right || corner.y != box.bottom) {
            const CInvertingDC dc(m_chart);
            Invert(dc);
            box.right = corner.x;
            box.bottom = corner.y;
            Invert(dc);
        }
        return Result::PassOn;
    }

    Result Drop(UINT nFlags, POINT pt) override
    {
        GiveUp();
        return m_chart.EndZoom(nFlags, pt, bMiddleButton) ? Result::Done : Result::PassOn;
    }

    void GiveUp() override
    {
        Invert(CInvertingDC(m_chart));
        m_chart.m_Zoom.bDragging = 0;
    }

    void Invert(HDC hDC) const override
    {
        const RECT& box = m_chart.m_Drag.rcDrag;
        if (!hDC || !m_chart.m_Zoom.bDragging || (box.left == box.right && box.top == box.bottom)) return;
        const RECT area = m_chart.m_Drag.Box();
        if (m_chart.m_Zoom.DrawsLine())
            DrawLine(hDC, {box.left, box.top}, {box.right, box.bottom});
        else if (m_chart.m_Zoom.bInvert)
            InvertRect(hDC, &area);
        else
            Rectangle(hDC, area.left, area.top, area.right, area.bottom);
    }

    int Pointer() const override
    {
        const ZoomState& zoom = m_chart.m_Zoom;
        const RECT& box = m_chart.m_Drag.rcDrag;
        if (zoom.bLine) return m_chart.m_MouseCursors.nDefault;
        POINT size{std::abs(box.right - box.left), std::abs(box.bottom - box.top)};
        if (m_chart.IsType(CQO_PGRAPH)) ToLogical(m_chart, size); // which has the least size in logical units
        return size.x > zoom.nMinWidth && size.y > zoom.nMinHeight && !SpansTooFewSeconds(m_chart, int(size.x)) ? m_chart.m_MouseCursors.nZoom : m_chart.m_MouseCursors.nZoomTooSmall;
    }

private:
    BaseGrph& m_chart;
};

RECT Shrunk(RECT rc)
{
    InflateRect(&rc, -1, -1);
    return rc;
}

// The band in which the box starts.
void FindBandAt(BaseGrph& chart, POINT pt)
{
    ZoomState& zoom = chart.m_Zoom;
    zoom.nBand = -1;
    for (int n = 0; n < chart.PositionsInUse() && zoom.nBand < 0; ++n) {
        const AxisScale& scale = chart.m_aYScale[AxisPos{n}];
        RECT band = ToClient(chart, zoom.nBoxShape ? scale.rcBand : scale.rcBandOuter);
        InflateRect(&band, 0, -1);
        if (!PtInRect(&band, pt)) continue;
        zoom.nBand = n;
        zoom.rcLimit = band;
    }
}

} // namespace

bool SpansTooFewSeconds(const BaseGrph& chart, int nWidth)
{
    constexpr double kFiveSeconds = 5.0 / 86400;
    return chart.IsType(CQO_SGRAPH) && chart.m_DateAxis.nMode && !chart.m_DateAxis.bMilliseconds && chart.m_Zoom.ZoomsX() && nWidth < chart.m_XScale.dScale * kFiveSeconds;
}

void StartZoomBox(BaseGrph& chart, POINT start, bool bMiddleButton)
{
    GiveUpDrag(chart);
    const auto box = std::make_shared<ZoomBox>(chart, start);
    box->bMiddleButton = bMiddleButton;
    StartDrag(chart, box);
}

// Over a hot spot the mouse clicks, it does not zoom. Where the whole plot is one, Shift makes the difference.
bool MayStartZoom(BaseGrph& chart, UINT nFlags, POINT pt)
{
    const int hit = HitTest(chart, pt).nType;
    return hit == CQHS_NONE || (hit == CQHS_GRAPH && (nFlags & MK_SHIFT));
}

void BaseGrph::BeginZoom(UINT nFlags, POINT pt, bool bMiddleButton)
{
    if (!MayStartZoom(*this, nFlags, pt)) return;
    FindBandAt(*this, pt);
    const bool needsBand = m_Zoom.nBoxShape != kFree || m_Zoom.ZoomsY();
    const RECT plot = Shrunk(ToClient(*this, m_rcPlot));
    if ((needsBand && m_Zoom.nBand < 0) || !PtInRect(&plot, pt)) return;
    const RECT limit = m_Zoom.nBoxShape == kFree ? plot : m_Zoom.rcLimit;
    if (SpansHeight(*this)) pt.y = limit.top;
    if (SpansWidth(*this)) pt.x = limit.left;
    StartZoomBox(*this, pt, bMiddleButton);
}

POINT BaseGrph::LimitZoomBox(POINT pt) const
{
    const RECT limit = m_Zoom.nBoxShape == kFree ? Shrunk(ToClient(*this, m_rcPlot)) : m_Zoom.rcLimit;
    const POINT start{m_Drag.rcDrag.left, m_Drag.rcDrag.top};
    if (m_Zoom.nBoxShape != kBandRatio && m_Zoom.nBoxShape != kSquare)
        return {SpansWidth(*this) ? limit.right : HoldWithin(pt.x, limit.left, limit.right), SpansHeight(*this) ? limit.bottom : HoldWithin(pt.y, limit.top, limit.bottom)};

    const double ratio = m_Zoom.nBoxShape == kSquare ? 1.0 : double(limit.right - limit.left) / std::max(int(limit.bottom - limit.top), 1);
    const double roomX = pt.x < start.x ? start.x - limit.left : limit.right - start.x, roomY = pt.y < start.y ? start.y - limit.top : limit.bottom - start.y;
    double width = std::abs(double(pt.x) - start.x);
    if (m_Zoom.nBoxShape == kSquare) width = std::max(width, std::abs(double(pt.y) - start.y));
    width = std::min({width, roomX, roomY * ratio});
    const int dx = int(width), dy = int(width / ratio);
    return {start.x + (pt.x < start.x ? -dx : dx), start.y + (pt.y < start.y ? -dy : dy)};
}
