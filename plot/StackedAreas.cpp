#include "axes/StackedTotals.h"
#include "core/Arithmetic.h"
#include "plot/LineFrame.h"
#include "plot/Shapes.h"
#include "render/GdiCache.h"

namespace {

// The subsets of an axis on top of each other, as areas or as the lines between them. With a method
// for each subset, the call for the last one draws the whole stack.
class StackPlot : LineFrame {
public:
    StackPlot(BaseGrph& chart, const PlotCall& call) : LineFrame(chart, Whole(call), MonoColors::Sequence)
    {
        for (const PlotSubset& subset : Subsets())
            if (!IsComparison(subset.nSubset) && StackForm(subset) >= 0) m_layers.push_back({subset, StackForm(subset), {}});
        m_bLast = call.nListPos < 0 || (!m_layers.empty() && m_layers.back().subset.nListPos == call.nListPos);
    }

    void Draw()
    {
        if (!HasContext() || m_call.bComparison || !m_bLast) return;
        Build();
        SetPolyFillMode(m_hDC, WINDING);
        UseHatchBackground(!m_chart.m_aSubsetHatch.IsEmpty());
        // From the top down: each covers the lower part of the one before.
        for (auto layer = m_layers.rbegin(); layer != m_layers.rend(); ++layer) DrawLayer(*layer, layer == m_layers.rbegin());
        SetBkMode(m_hDC, TRANSPARENT);
        for (auto layer = m_layers.rbegin(); layer != m_layers.rend(); ++layer) DrawSymbols(*layer);
    }

private:
    struct Layer {
        PlotSubset subset;
        int        nForm; // a StackMode
        LinePoints line;
    };

    static PlotCall Whole(PlotCall call)
    {
        call.nListPos = -1;
        return call;
    }
    static bool IsLines(int nForm) { return nForm == kStackedLines || nForm == kPercentLines; }
    static bool IsPercent(int nForm) { return nForm == kPercent || nForm == kPercentLines; }

    int StackForm(const PlotSubset& subset) const // -1: it stands alone
    {
        if (m_chart.m_aSubsetPlottingMethods.IsEmpty()) return m_call.nMode;
        const PlottingMethod& method = MethodOfSubset(m_chart, subset.nSubset);
        return method.pRenderer == PlotStackedAreas ? method.nMode : -1;
    }

    void Build()
    {
        std::vector<double> heightsOfSides[2];
        for (Layer& layer : m_layers) {
            const AxisMap map = MapOf(layer.subset.nSubset);
            std::vector<double>& heights = heightsOfSides[FindScaleSides(m_chart, m_nAxis, layer.subset.nSubset).bRightY];
            heights.resize(std::size_t(PointCount()));
            for (std::size_t n = 0; n < heights.size() && !IsStopped(); ++n) {
                const DataPoint point = PointAt(layer.subset, int(n));
                if (point.bMissing) continue;
                heights[n] += IsPercent(layer.nForm) ? ShareOfTotal(m_chart, m_nAxis, layer.subset.nSubset, point.nPoint) : point.values.y;
                const bool full = IsPercent(layer.nForm) && &layer == &m_layers.back() && heights[n] > 99 && heights[n] < 103;
                const PlacedPoint placed = m_clamp.Place(map.ToPicture({point.values.x, full ? 100 : heights[n]}));
                AddHotSpot(layer.subset.nSubset, point.nPoint, Around(placed.pt, m_mark));
                layer.line.push_back({placed, point, !layer.line.empty()});
            }
        }
    }

    void DrawLayer(const Layer& layer, bool bTopmost)
    {
        const COLORREF cr = layer.subset.cr;
        if (layer.line.size() == 1) return DrawLonePoint(layer.subset, layer.line[0].pt);
        if (IsLines(layer.nForm)) {
            if (m_look.nDataShadows && !m_look.IsMonochrome()) DrawLineShadow(layer.subset, layer.line, false, LineShadowOffset());
            SelectCachedPen(m_chart, m_hDC, LineTypeOf(layer.subset.nSubset), 0, m_look.IsMonochrome() ? Rgb(0, 0, 0) : cr);
            CLinePath path(m_hDC, &m_seen);
            for (const LinePoint& point : layer.line) path.LineTo(point.pt);
            return;
        }
        const int width = m_chart.m_Picture.nLogicalWidth, size = Scale(width, 0.004f);
        const bool deep = m_look.Is3D() && m_chart.m_pPointsShown->GetSize() <= m_chart.m_nPlotDetailPointLimit;
        const AreaShape shape(layer.line, m_seen, m_rcBand.bottom);
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, deep ? Rgb(0, 0, 0) : cr);
        if (deep) {
            const POINT depth{4 * size, -4 * ToInt(width * double(0.004f) * m_chart.m_Picture.fPixelAspect)};
            SelectCachedBrush(m_chart, m_hDC, Rgb(GetRValue(cr) / 2, GetGValue(cr) / 2, GetBValue(cr) / 2));
            if (bTopmost)
                shape.DrawSides(m_hDC, depth);
            else
                shape.DrawEnd(m_hDC, depth);
        } else if (bTopmost && HasShadow(HatchOf(layer.subset))) {
            const HalfSize offset = SquareSize(size);
            SelectCachedBrush(m_chart, m_hDC, Rgb(0, 0, 0));
            shape.Fill(m_hDC, {offset.w, offset.h});
        }
        SelectFill(layer.subset);
        shape.Fill(m_hDC);
    }

    void DrawSymbols(const Layer& layer)
    {
        if (m_look.bMarkDataPoints)
            for (const LinePoint& point : layer.line) MarkPoint(point.pt, m_look.IsMonochrome() ? m_chart.m_Colors.crGraphBack : layer.subset.cr);
        if (!ShowsSymbolsOnLines()) return;
        if (IsLines(layer.nForm))
            DrawSymbolsOnLines({layer.subset.nSubset, layer.subset.nListPos, Rgb(0, 0, 0)}, layer.line);
        else
            DrawSymbolsInArea(layer.subset, layer.line);
    }

    std::vector<Layer> m_layers;
    bool m_bLast = false;
};

} // namespace

int PlotStackedAreas(BaseGrph& chart, const PlotCall& call)
{
    StackPlot(chart, call).Draw();
    return 1;
}
