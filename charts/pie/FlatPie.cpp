#include "charts/pie/PieDrawing.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/EscapeRecords.h"
#include "render/GdiCache.h"

#include <optional>

CHatchBackground::CHatchBackground(PieChart& pie, HDC hDC) : m_pie(pie), m_hDC(hDC), m_bOpaque(pie.HasHatches() && pie.m_crHatchBack != kNoFill)
{
    if (!m_bOpaque) return;
    SetChartBkColor(pie, hDC, pie.m_crHatchBack == COLORREF(-1) ? pie.m_Colors.crGraphBack : pie.m_crHatchBack);
    SetBkMode(hDC, OPAQUE);
}

CHatchBackground::~CHatchBackground()
{
    if (!m_bOpaque) return;
    SetChartBkColor(m_pie, m_hDC, m_pie.m_Colors.crGraphBack);
    SetBkMode(m_hDC, TRANSPARENT);
}

static bool IsHatched(const PieChart& pie, const PieSlice& slice)
{
    return pie.HasHatches() && unsigned(slice.nHatch) <= HS_DIAGCROSS;
}

bool IsSeenThrough(const PieChart& pie, const PieSlice& slice)
{
    return IsHatched(pie, slice) && pie.m_crHatchBack == kNoFill;
}

void SelectSliceFill(PieChart& pie, HDC hDC, const PieSlice& slice)
{
    if (IsHatched(pie, slice))
        SelectCachedHatchBrush(pie, hDC, slice.crFill, slice.nHatch);
    else
        SelectCachedBrush(pie, hDC, slice.crFill);
    SelectCachedPen(pie, hDC, PS_SOLID, 1, Rgb(0, 0, 0));
}

// A slice that is the whole pie has no corner in the middle.
std::vector<POINT> GetSliceCorners(const PieChart& pie, const PieShape& shape, const PieSlice& slice)
{
    std::vector<POINT> corners;
    if (pie.m_aSlices.size() > 1) corners.push_back(shape.Centre(slice.dExplodeX, slice.dExplodeY));
    shape.AddRim(corners, slice.dStart, slice.dEnd, slice.dExplodeX, slice.dExplodeY);
    return corners;
}

bool IsSameLine(const std::vector<POINT>& a, const std::vector<POINT>& b)
{
    return a.size() == 2 && b.size() == 2 && a[0].x == b[0].x && a[0].y == b[0].y && a[1].x == b[1].x && a[1].y == b[1].y;
}

void AddSliceHotSpot(PieChart& pie, const PieSlice& slice, const std::vector<POINT>& corners)
{
    if (pie.m_HotSpots.bDataPoints && pie.GetSafeHwnd()) pie.m_HotSpots.aData.AddArea(corners, CQHS_DATAPOINT, slice.nPoint, pie.GetSubsetShown());
}

// A host that draws the picture itself gets points of the outline instead of hot spots.
static void AddOutline(PieChart& pie, const PieShape& shape, const PieSlice& slice)
{
    if (!pie.m_HotSpots.bDataPoints || pie.GetSafeHwnd()) return;
    const int point = slice.bOther ? int(pie.m_pSlicesInForce->GetAt(slice.nPosition - 1)) : slice.nPoint;
    std::vector<POINT> outline;
    if (pie.m_aSlices.size() > 1) outline.push_back(shape.Centre(slice.dExplodeX, slice.dExplodeY));
    shape.AddRim(outline, slice.dStart, slice.dEnd, slice.dExplodeX, slice.dExplodeY, 0.02);
    for (const POINT& pt : outline) pie.m_aSliceOutlines.Add({pt.x, pt.y, pie.GetSubsetShown(), point});
}

void DrawFlatPie(PieChart& pie, HDC hDC, const PieShape& shape)
{
    const CHatchBackground background(pie, hDC);
    std::vector<POINT> before;
    for (const PieSlice& slice : pie.m_aSlices) {
        AddOutline(pie, shape, slice);
        std::vector<POINT> corners = GetSliceCorners(pie, shape, slice);
        if (IsSameLine(corners, before)) continue;
        SelectSliceFill(pie, hDC, slice);
        {
            std::optional<CEllipseShade> shade;
            if (pie.m_Render.IsGdiplus() && !IsHatched(pie, slice)) shade.emplace(hDC, shape.rx, shape.ry, GdiColor(pie, slice.crFill));
            if (pie.m_aSlices.size() > 1) {
                Polygon(hDC, corners.data(), int(corners.size()));
            } else {
                RECT rc = shape.rc;
                OffsetRect(&rc, ToInt(slice.dExplodeX), ToInt(slice.dExplodeY));
                Ellipse(hDC, rc.left, rc.top, rc.right, rc.bottom);
            }
        }
        AddSliceHotSpot(pie, slice, corners);
        before = std::move(corners);
    }
}
