#include "annot/FigureWalk.h"

#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/DrawingSpace.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kRightScale = 1000, kPastTypes = 30000;
constexpr int kLargest = 2000; // larger figures would leave the numbers of a metafile

HalfSize SquareSize(const BaseGrph& chart, float fPart, float fFactor = 1.0f)
{
    int size = std::clamp(ToInt(chart.m_Picture.nLogicalWidth * double(fPart) * chart.m_GraphAnnotations.dSymbolSize * double(fFactor)), 0, kLargest);
    ApplyMinimumSize(chart, size);
    HalfSize half;
    chart.ComputeSquareExtent(half.w, half.h, size);
    return half;
}

// Callouts grow with their text.
float TextFactor(const BaseGrph& chart, const FigureType& type)
{
    return type.shape == FigureShape::Callout ? float(chart.m_GraphAnnotations.nTextSize) / 100 : 1.0f;
}

} // namespace

FigureWalk::FigureWalk(const BaseGrph& chart, AxisPos pos)
    : m_chart(chart), m_list(chart.m_GraphAnnotations), m_pos(pos), m_left(chart, pos, {false, false}, chart.m_bRotated),
      m_right(chart, pos, {true, false}, chart.m_bRotated), m_box(MakeClampBox(chart, pos))
{
}

std::optional<POINT> FigureWalk::PlaceOf(Pair values, bool bRight) const
{
    const Pair place = (bRight ? m_right : m_left).ToPicture({values.x - FirstPointShown(m_chart), values.y});
    if (std::isnan(values.x) || std::isnan(values.y) || std::isnan(place.x) || std::isnan(place.y)) return {};
    return m_box.Place(place).pt;
}

bool FigureWalk::IsInRange(Pair values, bool bRight) const
{
    const AxisMap& map = bRight ? m_right : m_left;
    const Pair offsets = map.ToOffsets({values.x - FirstPointShown(m_chart), values.y});
    const auto isOn = [](double offset, const AxisScale& scale) { return offset >= 0 && offset <= scale.dMax - scale.dMin; };
    return isOn(offsets.x, map.X()) && isOn(offsets.y, map.Y());
}

// Points, symbols and callouts belong to a value; parts of shapes may lie anywhere.
std::optional<Figure> FigureWalk::Find(int nIndex) const
{
    if (int(m_list.aAxis.GetAt(nIndex)) != m_chart.AxisNumber(m_pos)) return {};
    const int code = int(m_list.aType.GetAt(nIndex));
    if (code >= kPastTypes) return {};
    const bool right = code >= kRightScale;
    if (!(right ? m_chart.m_aRYScale : m_chart.m_aYScale)[m_pos].bInUse) return {};
    const int type = right ? code - kRightScale : code;
    const Pair values{m_list.aX.GetAt(nIndex), m_list.aY.GetAt(nIndex)};
    const bool point = type <= 37 || (type >= 187 && type <= 192);
    if (point && !m_chart.IsType(CQO_PGRAPH) && !IsInRange(values, right)) return {};
    const std::optional<POINT> pt = PlaceOf(values, right);
    if (!pt) return {};
    return Figure{nIndex, type, FindFigureType(type), right, *pt};
}

HalfSize FindFigureSize(BaseGrph& chart, const FigureType& type)
{
    if (type.fSize > 0) return SquareSize(chart, type.fSize, TextFactor(chart, type));
    HalfSize half;
    chart.ComputeSymbolSize(half.w, half.h, 0.004f);
    return half;
}

HalfSize FindBarbSize(const BaseGrph& chart, const FigureType& type)
{
    return SquareSize(chart, type.fBarb, TextFactor(chart, type));
}

HalfSize FindFigureRoom(const BaseGrph& chart, const FigureType& type)
{
    if (type.fRoom <= 0) return {};
    const HalfSize room = SquareSize(chart, type.fRoom, TextFactor(chart, type));
    return type.shape == FigureShape::Callout ? HalfSize{room.w / 6, room.h / 6} : room; // only its end lies at the point
}

POINT MoveToTip(const BaseGrph& chart, const Figure& figure, HalfSize size)
{
    if (!chart.m_GraphAnnotations.bTipAtPoint) return figure.pt;
    const FigureTip tip = FindFigureTip(figure.nType);
    return {figure.pt.x - tip.x * size.w, figure.pt.y - tip.y * size.h};
}

void ReserveFigures(BaseGrph& chart)
{
    if (std::exchange(chart.m_GraphAnnotations.bPlaced, 1) || chart.m_GraphAnnotations.aText.IsEmpty()) return;
    POINT first{0, 0}, second{100, 100};
    for (int n = 0; n < chart.PositionsInUse(); ++n)
        FigureWalk(chart, AxisPos{n}).ForEach([&](const Figure& figure) {
            if (figure.type.shape == FigureShape::FirstCorner) first = figure.pt;
            if (figure.type.shape == FigureShape::SecondCorner) second = figure.pt;
            if (figure.type.shape == FigureShape::Room)
                return chart.m_aOccupiedRects.Add(
                    {std::min(first.x, second.x), std::min(first.y, second.y), std::max(first.x, second.x), std::max(first.y, second.y)});
            const HalfSize room = FindFigureRoom(chart, figure.type);
            if (figure.nType <= 0 || !room.w) return;
            const POINT pt = MoveToTip(chart, figure, room);
            chart.m_aOccupiedRects.Add({pt.x - room.w, pt.y - room.h, pt.x + room.w, pt.y + room.h});
        });
}
