#include "axes/AxisBands.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "interact/GraphDrags.h"
#include "interact/HotSpots.h"
#include "interact/InvertingDC.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double kLeastShare = 8.333333; // the lowest band is that part of all bands

int Height(const RECT& rc)
{
    return rc.bottom - rc.top;
}

// Shares the height of the plot between two stacked axes, or groups of them, anew.
class SeparatorDrag : public CDrag {
public:
    SeparatorDrag(BaseGrph& chart, int nUpper, int nLower, int nProportion, int y) : m_chart(chart)
    {
        DragState& drag = chart.m_Drag;
        drag.bSeparator = 1;
        drag.nUpperBand = nUpper;
        drag.nLowerBand = nLower;
        drag.nProportion = nProportion;
        drag.nUpperTop = Band(nUpper).rcBand.top;
        drag.nLowerBottom = Band(nLower).rcBand.bottom - (Height(Band(nLower).rcBandOuter) - Height(Band(nLower).rcBand));
        const int least = ToInt(AllBands() / kLeastShare);
        drag.nMinY = drag.nUpperTop + least;
        drag.nMaxY = drag.nLowerBottom - least;
        drag.rcDrag = {0, y, 0, y};
    }

    Result MoveTo(UINT, POINT pt) override
    {
        DragState& drag = m_chart.m_Drag;
        if (drag.nProportion + 1 >= m_chart.m_afCurAxisProportions.GetSize() || drag.nLowerBand >= m_chart.PositionsInUse()) {
            GiveUpDrag(m_chart);
            return Result::PassOn;
        }
        const int least = ToClient(m_chart, POINT{0, drag.nMinY}).y, most = ToClient(m_chart, POINT{0, drag.nMaxY}).y;
        const RECT plot = ToClient(m_chart, m_chart.m_rcPlot);
        const CInvertingDC dc(m_chart);
        Invert(dc);
        const LONG y = std::max(std::min(int(pt.y), most), least);
        drag.rcDrag = {plot.left + 1, y, plot.right - 1, y};
        Invert(dc);
        return Result::PassOn;
    }

    Result Drop(UINT, POINT) override
    {
        GiveUp();
        if (m_chart.m_Drag.rcDrag.right) Share();
        return Result::Done;
    }

    void GiveUp() override
    {
        Invert(CInvertingDC(m_chart));
        m_chart.m_Drag.bSeparator = 0;
    }

    void Invert(HDC hDC) const override
    {
        const RECT& line = m_chart.m_Drag.rcDrag;
        if (hDC && m_chart.m_Drag.bSeparator) DrawLine(hDC, {line.left, line.top}, {line.right, line.bottom});
    }

    int Pointer() const override { return m_chart.m_MouseCursors.nSeparator; }

private:
    const AxisScale& Band(int nPos) const { return m_chart.m_aYScale[AxisPos{nPos}]; }

    // Axes of a group share their band.
    double AllBands() const
    {
        double height = 0;
        for (int n = 0; n < m_chart.PositionsInUse(); ++n)
            if (!n || Band(n).rcBand.bottom != Band(n - 1).rcBand.bottom) height += Height(Band(n).rcBand);
        return height;
    }

    void Share()
    {
        const DragState& drag = m_chart.m_Drag;
        const RECT upper = ToClient(m_chart, Band(drag.nUpperBand).rcBandOuter), lower = ToClient(m_chart, Band(drag.nLowerBand).rcBandOuter);
        const double y = drag.rcDrag.bottom, ratio = Height(upper) ? std::abs(y - upper.top) / Height(upper) : 1;
        NCFloatArray& shares = m_chart.m_afCurAxisProportions;
        const int n = drag.nProportion;
        if ((ratio > double(0.95f) && ratio < double(1.05f)) || n + 1 >= shares.GetSize()) return;

        const double both = double(shares.GetAt(n)) + shares.GetAt(n + 1), plot = std::max(Height(m_chart.m_rcPlot), 1);
        double first = shares.GetAt(n) * ratio;
        if (ratio < 1) {
            first = std::max(first, (drag.nMinY - Band(drag.nUpperBand).rcBandOuter.top) / plot);
        } else {
            const double rest = Height(lower) ? std::abs(y + lower.top - upper.bottom - lower.bottom) / Height(lower) : 1;
            first = both - std::max(shares.GetAt(n + 1) * rest, (Band(drag.nLowerBand).rcBandOuter.bottom - drag.nMaxY) / plot);
        }
        Store(n, float(first), float(both - first));
    }

    // The host's shares and those of a zoom follow where they were the same.
    void Store(int n, float first, float second)
    {
        const NCFloatArray before = m_chart.m_afCurAxisProportions;
        const auto isSame = [&](const NCFloatArray& list) { return std::equal(list.begin(), list.end(), before.begin(), before.end()); };
        const bool host = isSame(m_chart.m_afAxisProportions), zoom = isSame(m_chart.m_Zoom.afProportions);
        const auto store = [&](NCFloatArray& list) {
            list.SetAt(n, first);
            list.SetAt(n + 1, second);
        };
        store(m_chart.m_afCurAxisProportions);
        if (host) store(m_chart.m_afAxisProportions);
        if (zoom) store(m_chart.m_Zoom.afProportions);
        m_chart.m_bUserChanged = 1;
        m_chart.ResetImage(0, 0, 0);
        if (Notify(m_chart, host ? CQN_AXESRESIZEDHOST : CQN_AXESRESIZED)) RequestRepaint(m_chart);
    }

    BaseGrph& m_chart;
};

} // namespace

bool StartSeparatorDrag(BaseGrph& chart, POINT pt)
{
    POINT place = pt;
    if (chart.m_pDrag || chart.m_bHistogramMode || !ToLogical(chart, place)) return false;
    const HotSpot* const separator = FindSeparator(chart, place);
    if (!separator) return false;
    const int upper = separator->nData2, axes = chart.PositionsInUse();
    const int hit = HitTest(chart, pt).nType;
    if (hit != CQHS_NONE && hit != CQHS_GRAPH && hit != CQHS_XAXIS) return false;
    const auto bottom = [&](int n) { return chart.m_aYScale[AxisPos{n}].rcBand.bottom; };
    int lower = upper + 1;
    while (lower < axes && bottom(lower) == bottom(upper)) ++lower;
    if (upper < 0 || lower >= axes) return false; // nothing below it
    StartDrag(chart, std::make_shared<SeparatorDrag>(chart, upper, lower, FindBand(chart, AxisPos{upper}), int(pt.y)));
    return true;
}
