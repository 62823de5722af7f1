#include "annot/FigureShapes.h"

#include "annot/FigureWalk.h"
#include "core/Arithmetic.h"
#include "plot/LineFrame.h"
#include "render/GdiCache.h"
#include "render/PointSymbols.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kDot = 3; // point symbol
constexpr std::size_t kMostCorners = 16000; // a polygon of a metafile holds twice as many

bool IsSame(POINT a, POINT b)
{
    return a.x == b.x && a.y == b.y;
}

// Of an outline with more corners than a metafile takes every second is enough, or fewer.
void Thin(std::vector<POINT>& corners)
{
    corners.erase(std::unique(corners.begin(), corners.end(), IsSame), corners.end());
    const std::size_t step = corners.size() / kMostCorners + 1;
    for (std::size_t n = 0; n * step < corners.size(); ++n) corners[n] = corners[n * step];
    corners.resize((corners.size() + step - 1) / step);
}

// Where the line from a text to its point begins.
POINT AttachPoint(const RECT& rc, POINT pt)
{
    const LONG x = (rc.left + rc.right) / 2, y = (rc.top + rc.bottom) / 2;
    if (pt.x < rc.left) return {rc.left, pt.y <= rc.top ? rc.top : pt.y < rc.bottom ? y : rc.bottom};
    if (pt.x < rc.right) return {x, pt.y > rc.top ? rc.bottom : rc.top};
    return {rc.right, pt.y <= rc.top ? rc.top : pt.y < rc.bottom ? y : rc.bottom};
}

} // namespace

void ShapeDrawer::SelectLine(int nPen, COLORREF cr)
{
    SelectCachedPen(c, m_hDC, nPen, 0, cr);
    ForgetSelection();
}

void ShapeDrawer::Select(const ShapeInk& ink)
{
    const int hatch = ink.type.fill == FigureFill::Hatch ? ink.nType - ink.type.nFirst : -1, pen = ink.type.PenOf(ink.nType);
    const std::tuple wanted{pen + 1, hatch >= 0 ? hatch : ink.type.fill == FigureFill::Solid ? -1 : -2, ink.cr};
    if (m_selected == wanted) return;
    SelectCachedPen(c, m_hDC, pen, 0, ink.cr);
    if (hatch >= 0)
        SelectCachedHatchBrush(c, m_hDC, ink.cr, hatch);
    else if (ink.type.fill == FigureFill::Solid)
        SelectCachedBrush(c, m_hDC, ink.cr);
    else
        SelectObject(m_hDC, c.m_GdiCache.hHollow);
    m_selected = wanted;
}

bool ShapeDrawer::Draw(const ShapeInk& ink, POINT pt, HalfSize size)
{
    switch (ink.type.shape) {
    case FigureShape::Symbol:
        Select(ink);
        DrawPointSymbol(c, ink.nType <= 36 ? (ink.nType - 1) % 12 : std::min(ink.nType, 99), m_hDC, pt.x, pt.y, size.w, size.h, ink.cr);
        break;
    case FigureShape::LineStart:
        m_left.ptStart = m_left.ptEnd = pt;
        m_left.nPen = ink.type.PenOf(ink.nType);
        m_left.cr = ink.cr;
        break;
    case FigureShape::LineFrom: m_left.ptStart = pt; break;
    case FigureShape::LineEnd: return DrawLineTo(ink, pt);
    case FigureShape::FirstCorner: m_left.ptFirst = pt; break;
    case FigureShape::SecondCorner: m_left.ptSecond = pt; break;
    case FigureShape::Box:
    case FigureShape::RoundBox:
    case FigureShape::Ellipse:
        DrawBetweenCorners(ink, size);
        break;
    case FigureShape::FirstVertex:
        m_left.vertices = {pt};
        m_left.bOpen = true;
        break;
    case FigureShape::Vertex:
        if (m_left.bOpen) m_left.vertices.push_back(pt);
        break;
    case FigureShape::Polygon:
    case FigureShape::Polyline:
        if (!std::exchange(m_left.bOpen, false)) break;
        m_left.vertices.push_back(pt);
        DrawVertices(ink);
        break;
    default: break;
    }
    return false;
}

void ShapeDrawer::DrawBetweenCorners(const ShapeInk& ink, HalfSize size)
{
    const auto [a, b] = Corners();
    const RECT rc{std::min(a.x, b.x), std::min(a.y, b.y), std::max(a.x, b.x), std::max(a.y, b.y)};
    RECT inPlot;
    if (!IntersectRect(&inPlot, &rc, &c.m_rcPlot)) return;
    Select(ink);
    if (ink.type.shape == FigureShape::Box)
        Rectangle(m_hDC, rc.left, rc.top, rc.right, rc.bottom);
    else if (ink.type.shape == FigureShape::RoundBox)
        RoundRect(m_hDC, rc.left, rc.top, rc.right, rc.bottom, 5 * size.w, 5 * size.h);
    else
        ::Ellipse(m_hDC, rc.left, rc.top, rc.right, rc.bottom);
}

bool ShapeDrawer::IsOnArea(const FigureType& type, POINT pt) const
{
    const auto [a, b] = Corners();
    const CRgn area(type.shape == FigureShape::Polygon   ? CreatePolygonRgn(m_left.vertices.data(), int(m_left.vertices.size()), ALTERNATE)
                    : type.shape == FigureShape::Ellipse ? CreateEllipticRgn(a.x, a.y, b.x, b.y)
                                                         : CreateRectRgn(a.x, a.y, b.x, b.y));
    return PtInRegion(area, pt.x, pt.y);
}

void ShapeDrawer::DrawVertices(const ShapeInk& ink)
{
    const SeenArea seen = FindSeenArea(c, c.m_rcPlot);
    if (seen.Misses(m_left.vertices)) return;
    Select(ink);
    if (ink.type.shape == FigureShape::Polygon) {
        Thin(m_left.vertices);
        ::Polygon(m_hDC, m_left.vertices.data(), int(m_left.vertices.size()));
        return;
    }
    CLinePath path(m_hDC, &seen);
    path.MoveTo(m_left.vertices.front());
    for (const POINT& pt : m_left.vertices) path.LineTo(pt);
}

// False for a line that lies beside the plot; the next one starts at its end.
bool ShapeDrawer::DrawLineTo(const ShapeInk& ink, POINT pt)
{
    const POINT from = std::exchange(m_left.ptEnd, pt);
    const auto beside = [&](auto isOutside) { return isOutside(from) && isOutside(pt); };
    if (beside([&](POINT p) { return p.x < c.m_rcPlot.left; }) || beside([&](POINT p) { return p.x > c.m_rcPlot.right; })) {
        m_left.ptStart = pt;
        return false;
    }
    SelectLine(m_left.nPen, m_left.cr);
    MoveToEx(m_hDC, from.x, from.y, nullptr);
    LineTo(m_hDC, pt.x, pt.y);
    DrawBarbs(ink.type, pt, from);
    return true;
}

// The angles are those that the reader sees, whatever the shape of the units.
void ShapeDrawer::DrawBarbs(const FigureType& type, POINT ptTip, POINT ptFrom)
{
    if (!type.nBarbs || IsSame(ptTip, ptFrom)) return;
    const double aspect = c.m_Picture.fPixelAspect, dx = (ptFrom.x - ptTip.x) * aspect, dy = ptFrom.y - ptTip.y;
    const double back = std::atan2(dy, dx);
    HalfSize length = FindBarbSize(c, type);
    if (const double most = 0.4 * std::hypot(dx, dy); length.h > most)
        length = {ToInt(most / aspect), ToInt(most)}; // clear of the text at its other end
    for (int n = 0; n < type.nBarbs; ++n) {
        const double angle = back + (n ? -1 : 1) * double(type.fSpread);
        MoveToEx(m_hDC, ptTip.x, ptTip.y, nullptr);
        LineTo(m_hDC, ptTip.x + ToInt(std::cos(angle) * length.w), ptTip.y + ToInt(std::sin(angle) * length.h));
    }
}

void ShapeDrawer::DrawCallout(const ShapeInk& ink, POINT pt, const RECT& rcText)
{
    const POINT from = AttachPoint(rcText, pt);
    Select(ink);
    MoveToEx(m_hDC, from.x, from.y, nullptr);
    LineTo(m_hDC, pt.x, pt.y);
    if (ink.type.nBarbs) return DrawBarbs(ink.type, pt, from);
    const HalfSize dot = FindFigureRoom(c, ink.type);
    DrawPointSymbol(c, kDot, m_hDC, pt.x, pt.y, dot.w, dot.h, ink.cr);
}
