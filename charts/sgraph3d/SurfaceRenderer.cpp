#include "charts/sgraph3d/SurfaceRenderer.h"

#include "charts/sgraph3d/Contours.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "charts/sgraph3d/TurnedPolygons.h"
#include "charts/sgraph3d/WireFrame.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/GdiCache.h"
#include "render/PolygonRun.h"
#include "render/SymbolSize.h"

#include <algorithm>
#include <set>

namespace {

enum Method { kWireFrame, kSurface, kShading, kPixels, kContouring };

Method MethodNow(const SGraph3D& chart)
{
    const Method method = Method(std::clamp(chart.m_nPlottingMethod.inForce, 0, 4));
    return chart.IsWireFrameNow() && method != kPixels ? kWireFrame : method;
}

bool IsFilled(const SGraph3D& chart)
{
    const Method method = MethodNow(chart);
    return method != kWireFrame && method != kPixels;
}

// The colours that light makes of others: most polygons have one that was asked for before.
class Tones {
public:
    explicit Tones(int nStyle) : m_nStyle(nStyle) {}
    COLORREF Find(COLORREF cr, int nShade)
    {
        Tone& tone = m_aTones[(cr ^ cr >> 10 ^ unsigned(nShade) << 3) % std::size(m_aTones)];
        if (tone.cr != cr || tone.nShade != nShade) tone = {cr, nShade, ShadeColor(cr, nShade, m_nStyle)};
        return tone.crLit;
    }

private:
    struct Tone {
        COLORREF cr = 0;
        int      nShade = -1;
        COLORREF crLit = 0;
    };
    const int m_nStyle;
    Tone      m_aTones[256];
};

class SurfaceRenderer {
public:
    SurfaceRenderer(SGraph3D& chart, HDC hDC)
        : c(chart), m_hDC(hDC), m_bColored(!chart.Look().IsMonochrome()), m_method(MethodNow(chart)),
          m_bHotSpots(chart.m_HotSpots.bDataPoints && !chart.IsMoving())
    {
    }

    void Draw(const TurnedPolygons& polygons)
    {
        switch (m_method) {
        case kWireFrame:
            SelectPen(m_bColored ? OwnOr(c.m_Surface.crWireFrame, 0) : Rgb(0, 0, 0));
            DrawWireFrame(c, m_hDC, polygons);
            break;
        case kPixels: DrawPixels(polygons); break;
        case kContouring: DrawBands(polygons); break;
        default: DrawFaces(polygons); break;
        }
        if (!m_bHotSpots) return;
        if (m_method == kWireFrame || m_method == kPixels)
            AddCornerHotSpots(polygons);
        else
            AddFaceHotSpots(polygons);
    }

private:
    void SelectPen(COLORREF cr) { SelectCachedPen(c, m_hDC, PS_SOLID, 1, cr); }
    COLORREF OwnOr(COLORREF cr, int nSubset) const { return cr == COLORREF(-1) ? ColorAt(c.m_aSubsetColors, nSubset) : cr; }
    const Polygon3D& Record(const TurnedPolygon& polygon) const { return c.m_Polygons.aRecords[std::size_t(polygon.nPolygon)]; }

    // In a large picture single pixels would hardly be seen.
    void DrawPixels(const TurnedPolygons& polygons)
    {
        const COLORREF color = m_bColored ? OwnOr(c.m_Surface.crWireFrame, 0) : Rgb(0, 0, 0);
        const int size = c.m_Picture.IsScalable() ? 1 : c.m_Picture.nLogicalWidth / 500;
        SelectObject(m_hDC, GetStockObject(NULL_PEN));
        SelectCachedBrush(c, m_hDC, color);
        POINT last{-1, -1};
        for (const TurnedPolygon& polygon : polygons)
            for (int n = 0; n < polygon.nCorners && !c.m_Picture.bStopDrawing; ++n) {
                const POINT pt = polygon.aCorners[std::size_t(n)];
                if (pt.x == last.x && pt.y == last.y) continue;
                size > 1 ? void(Rectangle(m_hDC, pt.x, pt.y, pt.x + size + 1, pt.y + size + 1)) : SetChartPixel(c, m_hDC, pt.x, pt.y, color);
                last = pt;
            }
    }

    void DrawFaces(const TurnedPolygons& polygons)
    {
        if (m_method == kSurface)
            SelectPen(m_bColored ? OwnOr(c.m_Surface.crEdge, 1) : Rgb(0, 0, 0));
        else if (c.m_Surface.bShadingEdges)
            SelectPen(c.m_Surface.crEdge == COLORREF(-1) ? Rgb(0, 0, 0) : c.m_Surface.crEdge);
        else
            SelectObject(m_hDC, GetStockObject(NULL_PEN));
        CPolygonRun run(c, m_hDC, polygons.size() * CPolygonRun::kPolygonWords);
        Tones tones(c.m_Surface.nShading);
        for (const TurnedPolygon& polygon : polygons) {
            if (c.m_Picture.bStopDrawing) return;
            run.Add(std::span(polygon.aCorners).first(polygon.nCorners), m_method == kShading ? tones.Find(BaseColor(polygon), polygon.nShade) : FillColor(polygon));
        }
    }

    COLORREF FillColor(const TurnedPolygon& polygon) const
    {
        if (c.HasBars() || !c.m_aPointColors.IsEmpty()) return Record(polygon).crColor;
        return m_bColored ? OwnOr(c.m_Surface.crFill, 0) : c.m_aSubsetMonoColors.GetAt(0);
    }

    COLORREF BaseColor(const TurnedPolygon& polygon) const
    {
        if (!c.m_aPointColors.IsEmpty()) return Record(polygon).crColor;
        if (!m_bColored) return Rgb(128, 128, 128);
        return c.m_nPolyMode == 1 ? c.m_Polygons.crColor : Record(polygon).crColor;
    }

    void DrawBands(const TurnedPolygons& polygons)
    {
        BandPainter painter(c, m_hDC, !c.m_Surface.bNoContourEdges);
        if (!c.m_Surface.bNoContourEdges) SelectPen(c.m_Surface.crEdge == COLORREF(-1) ? c.m_Colors.crGraphFore : c.m_Surface.crEdge);
        for (const TurnedPolygon& polygon : polygons) {
            if (c.m_Picture.bStopDrawing) return;
            Point3D corners[4];
            for (int n = 0; n < polygon.nCorners; ++n) {
                const float(&vertex)[3] = Record(polygon).afVertex[n];
                corners[n] = {vertex[0], vertex[1], vertex[2]};
            }
            painter.FillCell(std::span(corners, std::size_t(polygon.nCorners)));
        }
    }

    // ---- hot spots

    // Each data point once; its neighbours share the corner.
    void AddCornerHotSpots(const TurnedPolygons& polygons)
    {
        const SIZE size = FindSymbolSize(c, c.m_nPointSize, 0.003f);
        const bool grid = c.m_nPolyMode == 1;
        std::set<std::pair<int, int>> known;
        const auto add = [&](const POINT& pt, int subset, int point) {
            const RECT around{pt.x - size.cx, pt.y - size.cy, pt.x + size.cx, pt.y + size.cy};
            HotSpot spot{{}, CQHS_DATAPOINT, subset, point};
            if (IntersectRect(&spot.rcArea, &around, &c.m_rcPlot) && (!grid || known.insert({subset, point}).second)) c.m_HotSpots.aData.Add(spot);
        };
        for (const TurnedPolygon& polygon : polygons) {
            const PolygonCell cell = c.m_Polygons.CellOf(std::size_t(polygon.nPolygon));
            if (cell.IsWall()) continue;
            add(polygon.aCorners[0], cell.nSubset, cell.nPoint);
            if (!grid) continue;
            add(polygon.aCorners[1], cell.nSubset + 1, cell.nPoint);
            add(polygon.aCorners[2], cell.nSubset + 1, cell.nPoint + 1);
            add(polygon.aCorners[3], cell.nSubset, cell.nPoint + 1);
        }
    }

    void AddFaceHotSpots(const TurnedPolygons& polygons)
    {
        for (const TurnedPolygon& polygon : polygons) {
            const PolygonCell cell = c.m_Polygons.CellOf(std::size_t(polygon.nPolygon));
            c.m_HotSpots.aData.AddArea(polygon.Outline(), CQHS_DATAPOINT, cell.nSubset, cell.nPoint);
        }
    }

    SGraph3D&    c;
    const HDC    m_hDC;
    const bool   m_bColored;
    const Method m_method;
    const bool   m_bHotSpots;
};

} // namespace

SurfacePicture::SurfacePicture(SGraph3D& chart) : c(chart)
{
    if (!chart.HasPoints()) m_polygons = TurnPolygons(chart, MethodNow(chart) != kWireFrame && !chart.IsWireFrameNow());
}

void SurfacePicture::Draw(HDC hDC) const
{
    SurfaceRenderer(c, hDC).Draw(m_polygons);
}

HiddenArea SurfacePicture::FindHiddenArea() const
{
    HiddenArea hidden(c.m_rcPlot);
    if (!IsFilled(c) && !c.HasBars()) return hidden; // names are lost among the edges of many bars
    for (const TurnedPolygon& polygon : m_polygons) hidden.Add(polygon.Outline());
    return hidden;
}
