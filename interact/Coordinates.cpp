#include "axes/AxisMap.h"
#include "axes/BaseGrph.h"
#include "axes/SerialDate.h"
#include "core/Arithmetic.h"
#include "core/Export.h"
#include "interact/HotSpots.h"

#include <algorithm>

namespace {

constexpr double kHour = 0.04166667824107f; // in days

// The band under a point, or the position that the host names where axes share bands; -1 none.
int FindPosition(const BaseGrph& chart, int y, int& nAxis)
{
    const std::optional<AxisPos> band = FindAxisAt(chart, y);
    if (!band) return nAxis = -1;
    if (chart.HasAxisGroups()) return std::clamp(chart.m_aAxesInUse.Find(unsigned(nAxis)), 0, kAxes - 1);
    nAxis = chart.AxisNumber(*band);
    return int(*band);
}

int ToGraph(BaseGrph& chart, int& nAxis, POINT& pt, Pair& values, ScaleSides sides)
{
    if (!ToLogical(chart, pt)) return 0;
    const Pair place{double(pt.x), double(pt.y)};
    if (chart.IsType(CQO_PGRAPH)) {
        values = AxisMap(chart, AxisPos{0}, {sides.bRightY && !chart.IsSmith(), false}, false).ToValues(place);
        return 1;
    }
    const int position = FindPosition(chart, pt.y, nAxis);
    const Pair found = AxisMap(chart, AxisPos{std::max(position, 0)}, sides, chart.m_bRotated).ToValues(place);
    values.x = found.x;
    if (!sides.bTopX) {
        if (chart.m_DateAxis.nMode && chart.m_DateAxis.bDaylightSaving) {
            DateTimeFields date = DecipherSerialDate(values.x, chart.m_DateAxis.nMode);
            if (chart.ApplyDaylightSavingTime(date)) values.x += kHour;
        }
        values.x = PointAtPlace(chart, values.x);
    }
    if (position < 0) return 0;
    values.y = found.y;
    return 1;
}

int ToPixels(BaseGrph& chart, int nAxis, POINT& pt, Pair& values, ScaleSides sides)
{
    const bool polar = chart.IsType(CQO_PGRAPH);
    const int position = polar ? 0 : chart.m_aAxesInUse.Find(unsigned(nAxis));
    const RECT rc = chart.GetPictureRect();
    if (position < 0 || position >= kAxes) return 0;
    if (!polar && !sides.bTopX) values.x = PlaceOfPoint(chart, values.x);
    const AxisMap map(chart, AxisPos{position}, sides, chart.m_bRotated);
    const Pair place = map.ToPicture(values);
    values = map.ToOffsets(values);
    pt = {ToInt(place.x / chart.m_Picture.nLogicalWidth * rc.right), ToInt(place.y / chart.m_Picture.nLogicalHeight * rc.bottom)};
    return 1;
}

} // namespace

// Between a pixel of the chart's window and values of its axes.
extern "C" int CQCALL CQconvpixeltograph(int hChart, int* pnAxis, int* px, int* py, double* pdX, double* pdY, BOOL bRight, BOOL bTop, BOOL bToPixel)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        if (chart.IsType(CQO_PIECHART)) return 0;
        const auto graph = dynamic_cast<BaseGrph*>(&chart);
        if (!graph) return 1;
        if (!pnAxis || !px || !py || !pdX || !pdY) return 0;
        POINT pt{*px, *py};
        Pair values{*pdX, *pdY};
        const ScaleSides sides{bRight != 0, bTop != 0};
        const int result = bToPixel ? ToPixels(*graph, *pnAxis, pt, values, sides) : ToGraph(*graph, *pnAxis, pt, values, sides);
        *px = pt.x;
        *py = pt.y;
        *pdX = values.x;
        *pdY = values.y;
        return result;
    });
}
