#include "axes/AxisPens.h"
#include "axes/LinearTicks.h"
#include "axes/PointColumns.h"
#include "axes/PointNames.h"
#include "charts/graph/Graph.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/BaseMetrics.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

#include <algorithm>

namespace {

// The points of a rotated graph, down the left side of its plot.
class RotatedPointAxis {
public:
    RotatedPointAxis(Graph& graph, int nPass)
        : m_graph(graph), m_nPass(nPass), m_hDC(graph.m_bGridInFront.inForce ? graph.FrameDC() : graph.PlotDC()), m_columns(graph),
          m_nTick(graph.m_Rooms.Left.nGap), m_nHeight(SizeAxisLabels(graph).nHeight), m_nWidth(SizeAxisLabels(graph).nWidth)
    {
    }

    void Draw()
    {
        if (!m_hDC || !m_graph.m_XAxis.HasTicks()) return;
        const AxisRef axis = m_graph.XAxisAt(false);
        const LabelUnits units = m_graph.InLabelUnits(axis);
        LinearTicks ticks(units, units.dMinorStep, false);
        const RECT& plot = m_graph.m_aYScale[AxisPos{0}].rcBand; // tables may stand above and below
        double y = plot.top + double(ticks.FirstOffset());
        if (!ticks.IsWalkable(y, plot.bottom + 1, m_graph.m_Picture.nLogicalHeight)) return;
        if (m_graph.m_bYAxisHotSpots && m_nPass != kBehindData) {
            const int width = m_graph.m_TextSizes.nTextWidth;
            m_graph.m_HotSpots.aAxes.Add({{plot.left - width, plot.top, plot.left + width, plot.bottom}, CQHS_XAXIS, 0, 0});
        }
        SetAxisTextColors(m_graph, m_hDC, m_graph.m_XAxis.crColor);
        SetTextAlign(m_hDC, TA_RIGHT | TA_TOP);
        SetBkMode(m_hDC, TRANSPARENT);
        AxisPens pens(m_graph, m_hDC);
        if (m_nPass != kOverData)
            for (pens.Select(AxisPens::MinorTick); y < plot.bottom + 1; y += ticks.PixelStep()) DrawLine(plot.left + m_nTick, plot.left, ToInt(y));
        const CSelected<HFONT> font(m_hDC, CreateChartFont(m_graph, m_nHeight, m_nWidth, m_graph.Look().LabelFont));
        for (int n = 1; n <= m_columns.Count() && m_columns.PointAt(n) >= 0; ++n) DrawLabelled(pens, n);
    }

private:
    void DrawLine(int x1, int x2, int y) const
    {
        const POINT line[] = {{x1, y}, {x2, y}};
        if (x1 != x2) Polyline(m_hDC, line, 2);
    }

    void DrawLabelled(AxisPens& pens, int n)
    {
        const RECT& plot = m_graph.m_aYScale[AxisPos{0}].rcBand;
        const int y = ToInt(plot.top + m_columns.OffsetOf(n)), margin = m_graph.m_TextSizes.nShadowY;
        if (m_nPass != kOverData && m_graph.HasXGrid() && y - plot.top >= margin && plot.bottom - y >= margin) {
            pens.Select(AxisPens::Grid);
            DrawLine(plot.right, plot.left, y);
        }
        if (m_nPass == kBehindData || !m_graph.m_XAxis.HasLabels()) return;
        pens.Select(AxisPens::Tick);
        DrawLine(plot.left, plot.left - m_nTick, y);
        const int point = m_columns.PointAt(n);
        const std::wstring text = PointName(m_graph, point);
        const int x = plot.left - m_nTick, top = std::min(y - m_nHeight / 2, m_graph.m_Picture.nLogicalHeight - m_nHeight);
        if (y < m_nLabelsEnd) return; // points of a low plot lie close
        m_nLabelsEnd = y + Scale(m_nHeight, 0.7f);
        DrawChartText(m_graph, m_hDC, x, top, text, m_graph.Look().LabelFont.bBold);
        if (!m_graph.m_HotSpots.bPointLabels) return;
        const int width = MeasureTextWidth(m_graph, {m_nHeight, m_nWidth, m_graph.Look().LabelFont, text});
        m_graph.m_HotSpots.aPointLabels.Add({{x - width, top, x, top + m_nHeight}, CQHS_POINT, point, 0});
    }

    Graph& m_graph;
    const int m_nPass;
    const HDC m_hDC;
    const PointColumns m_columns;
    const int m_nTick;
    const int m_nHeight, m_nWidth; // font of the labels
    int m_nLabelsEnd = 0;
};

} // namespace

void Graph::DrawRotatedXAxis(int nPass)
{
    if (m_XAxis.HasTicks()) m_HotSpots.aPointLabels.RemoveAll();
    RotatedPointAxis(*this, nPass).Draw();
}
