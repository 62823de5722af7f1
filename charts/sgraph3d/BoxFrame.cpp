#include "charts/sgraph3d/BoxFrame.h"

#include "axes/AxisPens.h"
#include "render/GdiCache.h"

#include <algorithm>

namespace {

constexpr float kFar = 30000.0f, kMark = 0.2f;

constexpr std::array<Point3D, 4> Side(float x, float z, float toX, float toZ)
{
    return {{{x, -10, z}, {toX, -10, toZ}, {toX, 10, toZ}, {x, 10, z}}};
}

constexpr std::array<Point3D, 4> Level(float y)
{
    return {{{-10, y, -10}, {10, y, -10}, {10, y, 10}, {-10, y, 10}}};
}

constexpr std::array<Point3D, 4> kSides[] = {Side(-10, 10, 10, 10), Side(10, 10, 10, -10), Side(10, -10, -10, -10), Side(-10, -10, -10, 10)};
constexpr std::array<Point3D, 4> kFloor = Level(-10), kTop = Level(10);

} // namespace

LinePen GridPen(const SGraph3D& chart)
{
    const LinePen pen = GridPen(chart.m_TextSizes, chart.m_nGridStyle, {PS_SOLID, chart.m_TextSizes.nThinLine});
    return {pen.nStyle, std::max(pen.nWidth, 1)};
}

void SelectLine(SGraph3D& chart, HDC hDC, int nLineType, COLORREF cr)
{
    const LinePen grid = GridPen(chart);
    if (nLineType == 7 || nLineType == 8)
        SelectCachedPen(chart, hDC, grid.nStyle, grid.nWidth, cr);
    else if (nLineType < 0 || nLineType > 13)
        SelectObject(hDC, GetStockObject(NULL_PEN));
    else
        SelectCachedPen(chart, hDC, nLineType, 0, cr);
}

void BoxFrame::Line(const Point3D& from, const Point3D& to) const
{
    PicturePoint ends[2];
    if (!m_projection.ToPicture(m_projection.Turn(from), ends[0]) || !m_projection.ToPicture(m_projection.Turn(to), ends[1])) return;
    const POINT line[] = {ends[0], ends[1]};
    Polyline(m_hDC, line, 2);
}

void BoxFrame::FloorTick(const FloorAxis& axis, float fAt, bool bGrid) const
{
    if (bGrid) return Line(axis.At(fAt, -10), axis.At(fAt, 10));
    for (const float side : {-10.0f, 10.0f}) Line(axis.At(fAt, side - std::copysign(kMark, side)), axis.At(fAt, side));
}

void BoxFrame::FloorLabelTick(const FloorAxis& axis, float fAt, bool bGrid, bool bEndsAtBox) const
{
    Line(axis.At(fAt, bGrid ? -10 - kTickEnd : 10 - kMark), axis.At(fAt, bEndsAtBox ? 10 : 10 + kTickEnd));
}

void BoxFrame::WallTick(const BackEdge& back, float y, bool bGrid) const
{
    const std::array<Point3D, 4> ends = back.LineEnds(y);
    if (bGrid) {
        Line(ends[0], ends[1]);
        return Line(ends[2], ends[3]);
    }
    for (const float side : {-10.0f, 10.0f}) {
        const float inner = side - std::copysign(kMark, side);
        Line({back.x, y, inner}, {back.x, y, side});
        Line({inner, y, back.z}, {side, y, back.z});
    }
}

void BoxFrame::Face(const std::array<Point3D, 4>& corners) const
{
    POINT points[4];
    for (std::size_t n = 0; n < 4; ++n) {
        PicturePoint pt;
        if (!m_projection.ToPicture(m_projection.Turn(corners[n]), pt)) return;
        points[n] = pt;
    }
    Polygon(m_hDC, points, 4);
}

PicturePoint BoxFrame::At(const Point3D& pt) const
{
    PicturePoint picture{kFar, kFar};
    m_projection.ToPicture(m_projection.Turn(pt), picture);
    return picture;
}

PicturePoint FindOutermost(const SGraph3D& chart, const BoxFrame& frame, const std::array<Point3D, 4>& places)
{
    const float middle = chart.m_Projection.fOffsetX;
    PicturePoint outermost = frame.At(places[0]);
    for (const Point3D& place : places) {
        const PicturePoint pt = frame.At(place);
        if (std::fabs(pt.x - middle) > std::fabs(outermost.x - middle)) outermost = pt;
    }
    return outermost;
}

// Before the data stand the side that faces the reader, and the top or the floor when it is seen from outside.
void DrawBoundingBox(const SGraph3D& chart, HDC hDC, bool bFront)
{
    const BoxFrame frame(chart, hDC);
    const auto depth = [&](const std::array<Point3D, 4>& face) {
        return chart.m_Projection.Turn(face[0]).z + chart.m_Projection.Turn(face[1]).z;
    };
    const std::array<Point3D, 4>* nearest = &kSides[0];
    for (const std::array<Point3D, 4>& side : kSides) {
        if (!bFront) frame.Face(side);
        if (depth(side) > depth(*nearest)) nearest = &side;
    }
    if (!bFront) {
        frame.Face(kFloor);
        return frame.Face(kTop);
    }
    frame.Face(*nearest);
    const float eye = chart.m_Projection.fEyeHeight;
    if (eye > 10) frame.Face(kTop);
    if (eye < -10) frame.Face(kFloor);
}
