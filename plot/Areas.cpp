#include "core/Arithmetic.h"
#include "plot/DataLabels.h"
#include "plot/LineFrame.h"
#include "plot/Shapes.h"
#include "render/GdiCache.h"

namespace {

constexpr std::size_t kManyPoints = 1000;

// Areas between a line and its base, and ribbons that give a line depth.
class AreaPlot : LineFrame {
public:
    AreaPlot(BaseGrph& chart, const PlotCall& call) : LineFrame(chart, call, MonoColors::Sequence) {}

    // With many points depth would only be a smear.
    static bool HasDepth(const BaseGrph& chart, const PlotCall& call)
    {
        const double points = double(chart.m_pPointsShown->GetSize()) * double(chart.m_aAxisDrawList[call.pos].size());
        return (call.nMode == kRibbons || chart.Look().Is3D()) && points <= chart.m_nPlotDetailPointLimit;
    }

    void Draw()
    {
        if (!HasContext()) return;
        SetPolyFillMode(m_hDC, WINDING);
        UseHatchBackground(!m_chart.m_aSubsetHatch.IsEmpty());
        const std::vector<PlotSubset> subsets = Subsets();
        for (const PlotSubset& subset : subsets) DrawSubset(subset);
        SetBkMode(m_hDC, TRANSPARENT);
        for (auto subset = subsets.rbegin(); subset != subsets.rend(); ++subset) DrawOutline(*subset);
        DataLabels labels(m_chart, m_hDC, m_call.pos);
        if (!labels.AreShown()) return;
        for (auto subset = subsets.rbegin(); subset != subsets.rend(); ++subset)
            for (const LinePoint& point : Trace(*subset, false))
                if (point.bInside) labels.Draw(subset->nSubset, point.data, point.pt, {});
    }

private:
    // Depth goes up and to the right, and so does the flat shadow.
    POINT Offset() const
    {
        const int width = m_chart.m_Picture.nLogicalWidth;
        const int size = Scale(width, 0.004f);
        if (m_bDepth) return {2 * size, -2 * ToInt(width * double(0.004f) * m_chart.m_Picture.fPixelAspect)};
        const HalfSize flat = SquareSize(size);
        return {flat.w, -flat.h};
    }

    void DrawSubset(const PlotSubset& subset)
    {
        const LinePoints line = Trace(subset, false);
        if (line.empty()) return;
        LeaveHotSpots(subset, line);
        if (line.size() == 1) return DrawLonePoint(subset, line[0].pt);
        const AreaShape shape(line, m_seen, BaseLine(MapOf(subset.nSubset).Y()), Pole(), m_rim ? &*m_rim : nullptr);
        if (!m_bDepth && HasShadow(m_call.nMode == kRibbons ? kSolid : HatchOf(subset))) {
            SelectCachedBrush(m_chart, m_hDC, ShadowColor(0x20));
            SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, ShadowColor(0x10));
            shape.Fill(m_hDC, m_offset);
        }
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, m_bDepth ? ShadowColor(0x10) : subset.cr);
        if (m_call.nMode == kRibbons) {
            SelectCachedBrush(m_chart, m_hDC, subset.cr);
            return shape.DrawRibbon(m_hDC, m_offset);
        }
        if (m_bDepth) {
            SelectCachedBrush(m_chart, m_hDC, SideColor(subset.cr));
            shape.DrawSides(m_hDC, m_offset);
        }
        SelectFill(subset);
        shape.Fill(m_hDC);
        if (m_chart.m_Render.IsGdiplus() && std::size_t(PointCount()) >= kManyPoints && subset.cr >> 24 == 255) { // smooth shapes lose the top of a sharp peak
            SelectCachedPen(m_chart, m_hDC, PS_SOLID, m_chart.m_TextSizes.nThinLine, subset.cr);
            DrawEdge(line);
        }
    }

    void DrawEdge(const LinePoints& line)
    {
        CLinePath path(m_hDC, &m_seen);
        for (const LinePoint& point : line) path.LineTo(point.pt);
    }

    void LeaveHotSpots(const PlotSubset& subset, const LinePoints& line)
    {
        for (std::size_t n = 0; n < line.size(); ++n) {
            if (line[n].bInside && IsWithinBand(line[n].pt)) AddHotSpot(subset.nSubset, line[n].data.nPoint, Around(line[n].pt, m_mark));
            if (n > 0 && KeepsLabelsOff(subset.nSubset)) OccupySegment(line[n - 1].pt, line[n].pt);
        }
    }

    void DrawOutline(const PlotSubset& subset)
    {
        const LinePoints line = Trace(subset, false);
        const bool outlined = !m_bDepth && !m_chart.m_bNoAreaBorder && m_chart.m_aSubsetPlottingMethods.IsEmpty() && !m_chart.m_Render.IsGdiplus();
        if (outlined && ShowsSymbolsOnLines())
            DrawSymbolsInArea(subset, line);
        else if (outlined && line.size() < kManyPoints) {
            SelectCachedPen(m_chart, m_hDC, PS_DASH, 1, subset.cr);
            DrawEdge(line);
        }
        if (!m_look.bMarkDataPoints) return;
        for (const LinePoint& point : line)
            if (point.bInside) MarkPoint(point.pt, subset.cr);
    }

    const bool  m_bDepth = HasDepth(m_chart, m_call);
    const POINT m_offset = Offset();
};

} // namespace

int PlotAreas(BaseGrph& chart, const PlotCall& call)
{
    if (call.nMode == kRibbons && !AreaPlot::HasDepth(chart, call)) {
        PlotCall lines = call;
        lines.nMode = kLines;
        return PlotLines(chart, lines);
    }
    AreaPlot(chart, call).Draw();
    return 1;
}
