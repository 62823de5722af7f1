#include "charts/sgraph3d/Contours.h"

#include "axes/GridStep.h"
#include "charts/sgraph3d/BoxFrame.h"
#include "charts/sgraph3d/HiddenArea.h"
#include "render/Colors.h"
#include "render/GdiCache.h"

#include <algorithm>

namespace {

constexpr int kLinesOnTop = 1, kColorsOnTop = 3, kContouring = 4;
constexpr std::size_t kMostCorners = 6; // of a cell that a level cuts

std::array<Point3D, 4> CornersOf(const Polygon3D& polygon)
{
    std::array<Point3D, 4> corners;
    for (std::size_t n = 0; n < 4; ++n) corners[n] = {polygon.afVertex[n][0], polygon.afVertex[n][1], polygon.afVertex[n][2]};
    return corners;
}

Point3D Between(const Point3D& a, const Point3D& b, float fLevel)
{
    const float t = (fLevel - a.y) / (b.y - a.y);
    return {a.x + t * (b.x - a.x), fLevel, a.z + t * (b.z - a.z)};
}

float PlaneHeight(const SGraph3D& chart)
{
    return chart.m_Contour.nPlane == kLinesOnTop || chart.m_Contour.nPlane == kColorsOnTop ? 10.0f : -10.0f;
}

bool HasColorsOnPlane(const SGraph3D& chart)
{
    return chart.m_Contour.nPlane >= kColorsOnTop && !chart.IsWireFrameNow();
}

} // namespace

bool HasBandColors(const SGraph3D& chart)
{
    return !chart.HasPoints() && (chart.m_Contour.nPlane >= kColorsOnTop || chart.m_nPlottingMethod.inForce == kContouring);
}

void FindContourBands(SGraph3D& chart)
{
    const ContourSettings& settings = chart.m_Contour;
    chart.m_ContourBands = {};
    chart.m_Legend.aBands.clear();
    if (chart.HasPoints() || (!settings.nPlane && !HasBandColors(chart))) return;

    ContourRange range{chart.m_YFound.dDataMin, chart.m_YFound.dDataMax};
    const bool manualLow = settings.nRangeControl == 1 || settings.nRangeControl == 3;
    if (manualLow) range.dLow = settings.dManualMin;
    if (settings.nRangeControl == 2 || settings.nRangeControl == 3) range.dHigh = settings.dManualMax;
    range.bFromLow = settings.bFirstAtMin || (settings.dInterval != 0 && manualLow);

    // A legend has bands of round numbers, whatever the ticks of the axis.
    const bool legend = HasBandColors(chart) && settings.bLegend && chart.m_Legend.bShow;
    const GridSteps steps = FindGridSteps({.dExtent = chart.m_YScale.dExtent, .dFirst = range.bFromLow ? range.dLow : 0, .bManual = settings.dInterval != 0, .dManualMajor = settings.dInterval});
    range.dWidth = (settings.dInterval != 0 || legend ? steps.dMajor : chart.m_YScale.dMajorStep) / 100;
    chart.m_ContourBands = FindContourBands(range);
    const int decimals = chart.m_Legend.nMaxContourDecimals > 0 ? std::min(steps.nDecimals, chart.m_Legend.nMaxContourDecimals - 1) : steps.nDecimals;
    if (legend) chart.m_Legend.aBands = NameContourBands(chart.m_ContourBands, decimals);
}

BandPainter::BandPainter(SGraph3D& chart, HDC hDC, bool bEdges) : c(chart), m_hDC(hDC), m_bEdges(bEdges)
{
    if (!bEdges) SelectObject(hDC, GetStockObject(NULL_PEN));
    const NCDWordArray& colors = chart.Look().IsMonochrome() ? chart.m_aSubsetMonoColors : chart.m_aSubsetColors;
    for (int n = 0; n < chart.m_ContourBands.nBands; ++n) {
        m_aColors.push_back(ColorAt(colors, n));
        m_aLevels.push_back(ToBox(chart.m_YScale, chart.m_ContourBands.At(n)));
    }
}

struct BandPainter::Part {
    std::array<Point3D, kMostCorners> aCorners;
    std::size_t nCorners = 0;
    void Add(const Point3D& pt) { aCorners[nCorners++] = pt; }
};

// The parts of a cell from a level up: from where its edge comes up through the level to where it goes down
// again. A saddle has two.
template <class Draw> void BandPainter::ForEachPart(std::span<const Point3D> corners, float fLevel, Draw draw) const
{
    const std::size_t count = corners.size();
    for (std::size_t n = 0; n < count; ++n) {
        std::size_t at = (n + 1) % count;
        if (corners[n].y >= fLevel || corners[at].y < fLevel) continue;
        Part part;
        part.Add(Between(corners[n], corners[at], fLevel));
        std::size_t last = n;
        for (; corners[at].y >= fLevel; at = (at + 1) % count) {
            part.Add(corners[at]);
            last = at;
        }
        part.Add(Between(corners[last], corners[at], fLevel));
        draw(std::span(part.aCorners.data(), part.nCorners));
    }
}

bool BandPainter::ToPicture(Point3D pt, const float* pHeight, POINT& ptPicture) const
{
    if (pHeight) pt.y = *pHeight;
    PicturePoint picture;
    if (!c.m_Projection.ToPicture(c.m_Projection.Turn(pt), picture)) return false;
    ptPicture = picture;
    return true;
}

void BandPainter::Fill(std::span<const Point3D> corners, const float* pHeight) const
{
    POINT points[kMostCorners];
    for (std::size_t n = 0; n < corners.size(); ++n)
        if (!ToPicture(corners[n], pHeight, points[n])) return;
    Polygon(m_hDC, points, int(corners.size()));
}

// The band that holds the lowest corner fills the cell, and the higher ones cover their part of it, rounded to whole
// pixels: lines of their own close the cracks toward the next cell. What lies outside the bands stays open.
void BandPainter::FillCell(std::span<const Point3D> corners, const float* pHeight)
{
    const auto [lowest, highest] = std::minmax_element(corners.begin(), corners.end(), [](const Point3D& a, const Point3D& b) { return a.y < b.y; });
    std::size_t level = std::size_t(std::upper_bound(m_aLevels.begin(), m_aLevels.end(), lowest->y) - m_aLevels.begin());
    const ContourBands& bands = c.m_ContourBands;
    if (level > 0 && (level < m_aLevels.size() || lowest->y <= ToBox(c.m_YScale, bands.At(bands.nBands) + bands.dStep / 10))) {
        SelectCachedBrush(c, m_hDC, m_aColors[level - 1]);
        Fill(corners, pHeight);
    }
    const bool split = level < m_aLevels.size() && m_aLevels[level] < highest->y;
    for (; level < m_aLevels.size() && m_aLevels[level] < highest->y; ++level) {
        if (!m_bEdges) SelectCachedPen(c, m_hDC, PS_SOLID, 1, m_aColors[level]);
        SelectCachedBrush(c, m_hDC, m_aColors[level]);
        ForEachPart(corners, m_aLevels[level], [&](std::span<const Point3D> part) { Fill(part, pHeight); });
    }
    if (split && !m_bEdges) SelectObject(m_hDC, GetStockObject(NULL_PEN));
}

void BandPainter::DrawLines(std::span<const Point3D> corners, float fHeight)
{
    for (std::size_t level = 0; level < m_aLevels.size(); ++level)
        ForEachPart(corners, m_aLevels[level], [&](std::span<const Point3D> part) {
            POINT line[2];
            if (!ToPicture(part.front(), &fHeight, line[0]) || !ToPicture(part.back(), &fHeight, line[1])) return;
            SelectCachedPen(c, m_hDC, PS_SOLID, 1, m_aColors[level]);
            Polyline(m_hDC, line, 2);
        });
}

void DrawContourPlane(SGraph3D& chart, HDC hDC)
{
    const float height = PlaneHeight(chart);
    const bool colors = HasColorsOnPlane(chart);
    BandPainter painter(chart, hDC, false);
    for (std::size_t n = 0; n < chart.m_Polygons.aRecords.size() && !chart.m_Picture.bStopDrawing; ++n) {
        if (chart.m_Polygons.CellOf(n).IsWall()) continue;
        const std::array<Point3D, 4> corners = CornersOf(chart.m_Polygons.aRecords[n]);
        if (colors)
            painter.FillCell(corners, &height);
        else
            painter.DrawLines(corners, height);
    }
}

void AddContourPlane(const SGraph3D& chart, HiddenArea& hidden)
{
    if (!HasColorsOnPlane(chart)) return;
    const BoxFrame frame(chart, nullptr);
    const float y = PlaneHeight(chart);
    const auto at = [&](float x, float z) { return POINT(frame.At({x, y, z})); };
    hidden.Add(std::array{at(-10, -10), at(10, -10), at(10, 10), at(-10, 10)});
}
