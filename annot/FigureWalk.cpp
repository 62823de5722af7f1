#include "annot/FigureWalk.h"

#include "annot/FigureText.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/DrawingSpace.h"
#include "render/SymbolSize.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kRightScale = 1000, kPastTypes = 30000;
constexpr int kLargest = 2000; // larger figures would leave the numbers of a metafile

HalfSize SquareSize(const RBaseEnt& chart, float fPart, float fFactor = 1.0f)
{
    int size = std::clamp(ToInt(chart.m_Picture.nLogicalWidth * double(fPart) * chart.m_GraphAnnotations.dSymbolSize * double(fFactor)), 0, kLargest);
    ApplyMinimumSize(chart, size);
    const SIZE half = SplitSquare(chart, std::max(size, 1));
    return {int(half.cx), int(half.cy)};
}

// Callouts grow with their text.
float TextFactor(const RBaseEnt& chart, const FigureType& type)
{
    return type.shape == FigureShape::Callout ? float(chart.m_GraphAnnotations.nTextSize) / 100 : 1.0f;
}

// A zoomed circle is larger than the plot.
RECT FindBandOf(const BaseGrph& chart, AxisPos pos)
{
    if (!chart.IsType(CQO_PGRAPH)) return chart.m_aYScale[pos].rcBand;
    return chart.m_Zoom.bZoomed ? chart.m_rcPlot : chart.m_Polar.rcSquare;
}

} // namespace

FigureWalk::FigureWalk(const BaseGrph& chart, AxisPos pos)
    : FigurePlaces(chart, FindBandOf(chart, pos)), m_chart(chart), m_list(chart.m_GraphAnnotations), m_pos(pos), m_left(chart, pos, {false, false}, chart.m_bRotated),
      m_right(chart, pos, {true, false}, chart.m_bRotated), m_box(MakeClampBox(chart, pos))
{
}

std::optional<POINT> FigureWalk::PlaceOf(Pair values, bool bRight) const
{
    const Pair place = (bRight ? m_right : m_left).ToPicture({PlaceOfPoint(m_chart, values.x), values.y});
    if (std::isnan(values.x) || std::isnan(values.y) || std::isnan(place.x) || std::isnan(place.y)) return {};
    return m_box.Place(place).pt;
}

bool FigureWalk::IsInRange(Pair values, bool bRight) const
{
    const AxisMap& map = bRight ? m_right : m_left;
    const Pair offsets = map.ToOffsets({PlaceOfPoint(m_chart, values.x), values.y}), ends = map.Extents();
    const auto isOn = [](double offset, double end) { return offset >= 0 && offset <= end; };
    return isOn(offsets.x, ends.x) && isOn(map.IsBackToBack() ? std::abs(offsets.y) : offsets.y, ends.y) && map.Time().IsOpen(values.x);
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

HalfSize FindFigureSize(const RBaseEnt& chart, const FigureType& type, int nSymbolSize)
{
    if (type.fSize > 0) return SquareSize(chart, type.fSize, TextFactor(chart, type));
    const SIZE half = FindSymbolSize(chart, std::clamp(nSymbolSize, 0, 2), 0.004f);
    return {int(half.cx), int(half.cy)};
}

HalfSize FindBarbSize(const RBaseEnt& chart, const FigureType& type)
{
    return SquareSize(chart, type.fBarb, TextFactor(chart, type));
}

HalfSize FindFigureRoom(const RBaseEnt& chart, const FigureType& type)
{
    if (type.fRoom <= 0) return {};
    const HalfSize room = SquareSize(chart, type.fRoom, TextFactor(chart, type));
    return type.shape == FigureShape::Callout ? HalfSize{room.w / 6, room.h / 6} : room; // only its end lies at the point
}

POINT MoveToTip(const RBaseEnt& chart, const Figure& figure, HalfSize size)
{
    if (!chart.m_GraphAnnotations.bTipAtPoint) return figure.pt;
    const FigureTip tip = FindFigureTip(figure.nType);
    return {figure.pt.x - tip.x * size.w, figure.pt.y - tip.y * size.h};
}

void ReserveFigures(RBaseEnt& chart, const FigureLists& lists, int nSymbolSize)
{
    if (std::exchange(chart.m_GraphAnnotations.bPlaced, 1) || chart.m_GraphAnnotations.aText.IsEmpty()) return;
    POINT first{0, 0}, second{100, 100};
    for (const auto& list : lists)
        list->ForEach([&](const Figure& figure) {
            if (figure.type.shape == FigureShape::FirstCorner) first = figure.pt;
            if (figure.type.shape == FigureShape::SecondCorner) second = figure.pt;
            if (figure.type.shape == FigureShape::Room)
                return chart.m_aOccupiedRects.Add(
                    {std::min(first.x, second.x), std::min(first.y, second.y), std::max(first.x, second.x), std::max(first.y, second.y)});
            HalfSize room = FindFigureRoom(chart, figure.type);
            if (figure.nType <= 0 || !room.w) return;
            const POINT pt = MoveToTip(chart, figure, room);
            if (chart.m_GraphAnnotations.nTextPlacement) { // a text that finds its place taken is left out: its own figure must not take it
                const HalfSize size = FindFigureSize(chart, figure.type, nSymbolSize);
                room = {std::min(room.w, Scale(size.w, kTextDistance)), std::min(room.h, Scale(size.h, kTextDistance))};
            }
            chart.m_aOccupiedRects.Add({pt.x - room.w, pt.y - room.h, pt.x + room.w, pt.y + room.h});
        });
}
