#include "axes/AxisPens.h"
#include "axes/LinearTicks.h"
#include "axes/NumberText.h"
#include "charts/graph/Graph.h"
#include "axes/PointColumns.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

#include <algorithm>

namespace {

bool HasXGrid(const BaseGrph& chart)
{
    return chart.m_nGridLineControl.inForce == 0 || chart.m_nGridLineControl.inForce == 2;
}

bool HasYGrid(const BaseGrph& chart)
{
    return chart.m_nGridLineControl.inForce < 2;
}

// What both axes of a graph with its points down the left side have in common.
class RotatedAxis {
protected:
    RotatedAxis(Graph& graph, const AxisSettings& settings, int nPass)
        : m_graph(graph), m_nPass(nPass), m_nStyle(settings.nStyle), m_hDC(graph.m_bGridInFront.inForce ? graph.FrameDC() : graph.PlotDC()),
          m_crLabels(settings.crColor == 1 ? graph.m_Colors.crDeskFore : settings.crColor),
          m_nHeight(Scale(graph.m_TextSizes.nTextHeight, graph.m_FontFactors.fAxisLabels)), m_nWidth(Scale(graph.m_TextSizes.nTextWidth, graph.m_FontFactors.fAxisLabels))
    {
    }

    bool IsShown() const { return m_hDC && m_nStyle < 4; }
    bool HasLabels() const { return m_nPass != 1 && ::HasLabels(m_nStyle); }

    void PrepareText(UINT nAlign) const
    {
        SetCurrentTextColor(m_graph, m_hDC, m_crLabels);
        SetChartBkColor(m_graph, m_hDC, m_graph.m_Colors.crDeskBack);
        SetTextAlign(m_hDC, nAlign);
        SetBkMode(m_hDC, TRANSPARENT);
    }
    void DrawLine(POINT from, POINT to) const
    {
        const POINT line[] = {from, to};
        if (from.x != to.x || from.y != to.y) Polyline(m_hDC, line, 2);
    }
    void Write(int x, int y, const std::wstring& text) const { DrawChartText(m_graph, m_hDC, x, y, text, m_graph.Look().LabelFont.bBold); }

    Graph& m_graph;
    const int m_nPass;
    const int m_nStyle;
    const HDC m_hDC;
    const COLORREF m_crLabels;
    int m_nHeight, m_nWidth; // font of the labels
};

// The points, from the top down.
class RotatedPointAxis : RotatedAxis {
public:
    RotatedPointAxis(Graph& graph, int nPass) : RotatedAxis(graph, graph.m_XAxis, nPass), m_columns(graph), m_nTick(graph.m_Rooms.Left.nGap) {}

    void Draw()
    {
        if (!IsShown()) return;
        const AxisRef axis = m_graph.XAxisAt(false);
        const LabelUnits units = m_graph.InLabelUnits(axis);
        LinearTicks ticks(units, units.dMinorStep, false);
        const RECT& plot = m_graph.m_rcPlot;
        double y = plot.top + double(ticks.FirstOffset());
        if (!ticks.IsWalkable(y, plot.bottom + 1, m_graph.m_Picture.nLogicalHeight)) return;
        if (m_graph.m_bYAxisHotSpots && m_nPass != 1) {
            const int width = m_graph.m_TextSizes.nTextWidth;
            m_graph.m_HotSpots.aAxes.Add({{plot.left - width, plot.top, plot.left + width, plot.bottom}, CQHS_XAXIS, 0, 0});
        }
        PrepareText(TA_RIGHT | TA_TOP);
        AxisPens pens(m_graph, m_hDC);
        if (m_nPass != 2)
            for (pens.Select(AxisPens::MinorTick); y < plot.bottom + 1; y += ticks.PixelStep()) DrawLine({plot.left + m_nTick, ToInt(y)}, {plot.left, ToInt(y)});
        const CSelected<HFONT> font(m_hDC, CreateChartFont(m_graph, m_nHeight, m_nWidth, m_graph.Look().LabelFont));
        for (int n = 1; n <= m_columns.Count() && m_columns.PointAt(n) >= 0; ++n) DrawLabelled(pens, n);
    }

private:
    void DrawLabelled(AxisPens& pens, int n)
    {
        const RECT& plot = m_graph.m_rcPlot;
        const int y = ToInt(plot.top + m_columns.OffsetOf(n)), margin = m_graph.m_TextSizes.nShadowY;
        if (m_nPass != 2 && HasXGrid(m_graph) && y - plot.top >= margin && plot.bottom - y >= margin) {
            pens.Select(AxisPens::Grid);
            DrawLine({plot.right, y}, {plot.left, y});
        }
        if (!HasLabels()) return;
        pens.Select(AxisPens::Tick);
        DrawLine({plot.left, y}, {plot.left - m_nTick, y});
        const int point = m_columns.PointAt(n);
        const std::wstring text = m_graph.m_aPointLabels.GetAt(point);
        const int height = m_graph.m_TextSizes.nTextHeight, x = plot.left - m_nTick, top = y - height / 2;
        Write(x, top, text);
        if (!m_graph.m_HotSpots.bPointLabels) return;
        const int width = MeasureTextWidth(m_graph, {height, m_graph.m_TextSizes.nTextWidth, m_graph.Look().LabelFont, text});
        m_graph.m_HotSpots.aPointLabels.Add({{x - width, top, x, top + height}, CQHS_POINT, point, 0});
    }

    const PointColumns m_columns;
    const int m_nTick;
};

// The values, along the upper edge of the plot for the left scale and the lower edge for the right one.
class RotatedValueAxis : RotatedAxis {
public:
    RotatedValueAxis(Graph& graph, int nPass, bool bRight)
        : RotatedAxis(graph, (bRight ? graph.m_aRYAxis : graph.m_aYAxis)[0], nPass), m_axis(graph.YAxisAt(AxisPos{0}, bRight)), m_units(graph.InLabelUnits(m_axis)),
          m_bBelow(bRight != (graph.m_bSwapYAxisSides != 0)), m_nEdge(m_bBelow ? graph.m_rcPlot.bottom : graph.m_rcPlot.top),
          m_nMarks((m_bBelow ? graph.m_aRYAxis : graph.m_aYAxis)[0].nTickMarks), m_bSecond(bRight && graph.m_aYScale[AxisPos{0}].bInUse)
    {
        if (!IsBackToBack()) return;
        m_units.dScale /= 2;
        m_units.dMajorStep *= 2;
        m_units.dMinorStep *= 2;
    }

    void Draw()
    {
        if (!IsShown()) return;
        const RECT& plot = m_graph.m_rcPlot;
        const int text = m_graph.m_TextSizes.nTextHeight;
        if (m_graph.m_bYAxisHotSpots && m_nPass != 1)
            m_graph.m_HotSpots.aAxes.Add({{plot.left, m_nEdge - text / 2, plot.right, m_nEdge + text / 2}, CQHS_YAXIS, 0, m_bBelow});
        FitFont();
        PrepareText(TA_CENTER | TA_TOP);
        AxisPens pens(m_graph, m_hDC);
        const CSelected<HFONT> font(m_hDC, CreateChartFont(m_graph, m_nHeight, m_nWidth, m_graph.Look().LabelFont));
        if (!IsBackToBack()) return Walk(pens, plot.left, 1);
        const int middle = (plot.left + plot.right) / 2;
        Walk(pens, middle, 1);
        Walk(pens, middle, -1);
    }

private:
    bool IsBackToBack() const { return m_graph.m_anPlottingMethod[0].inForce == 32; }

    // Neighbouring labels must not touch.
    void FitFont()
    {
        const NumberStyle style = AxisNumberStyle(m_graph, m_axis.settings, m_axis.mask, m_axis.scale.nDecimals, m_units.nExponent);
        const int characters = int(std::max(FormatNumber(m_units.dMin, style).size(), FormatNumber(m_units.dMax, style).size())) + 3;
        const int distance = ToInt(m_units.dMajorStep / 100 * m_units.dScale);
        if (characters * m_nWidth <= distance || m_nWidth <= 0) return;
        const int width = std::max(distance / characters, 1);
        m_nHeight = std::max(m_nHeight * width / m_nWidth, 1);
        m_nWidth = width;
    }

    void Walk(AxisPens& pens, int nStart, int nDirection)
    {
        const RECT& plot = m_graph.m_rcPlot;
        LinearTicks ticks(m_units, m_units.dMinorStep, m_graph.m_bRelativeLabels);
        m_axis.scale.fFirstTickOffset = ticks.FirstOffset();
        const int length = nDirection > 0 ? plot.right - nStart : nStart - plot.left;
        double x = ticks.FirstOffset();
        if (!ticks.IsWalkable(nStart + x, nStart + length + 1, m_graph.m_Picture.nLogicalWidth)) return;
        for (; x < length + 1; x += ticks.PixelStep(), ticks.Next()) {
            if (!m_units.HasTick(ticks.Value())) continue;
            const int along = x >= length - m_graph.m_TextSizes.nThinLine ? length : ToInt(x);
            const int place = nStart + nDirection * along;
            DrawTick(pens, place, ticks.IsMajor());
            if (ticks.IsMajor() && HasLabels() && (nDirection > 0 || along > 0)) DrawLabel(place, m_graph.TickText(m_axis, m_units, ticks.Value()));
        }
    }

    int Beyond(int nDistance) const { return m_bBelow ? m_nEdge + nDistance : m_nEdge - nDistance; }

    void DrawTick(AxisPens& pens, int x, bool bLabelled)
    {
        const RECT& plot = m_graph.m_rcPlot;
        const int text = m_graph.m_TextSizes.nTextHeight, margin = m_graph.m_TextSizes.nShadowY;
        const int opposite = m_bBelow ? plot.top : plot.bottom;
        const bool nearEdge = x - plot.left < margin || plot.right - x < margin;
        if (m_nPass != 2 && bLabelled && HasYGrid(m_graph) && !nearEdge && !m_bSecond) {
            pens.Select(AxisPens::Grid);
            DrawLine({x, opposite}, {x, m_nEdge});
        } else if (m_nPass != 2 && m_nMarks != 2) {
            const bool extended = !bLabelled && m_axis.settings.bExtendTicks && HasYGrid(m_graph) && !m_bSecond && !nearEdge;
            pens.Select(extended ? AxisPens::MinorGrid : AxisPens::MinorTick);
            DrawLine({x, extended ? opposite : Beyond(m_nMarks == 1 ? text / 3 : -text / 2)}, {x, m_nEdge});
        }
        if (!bLabelled || !HasLabels()) return;
        pens.Select(AxisPens::Tick);
        DrawLine({x, m_nEdge}, {x, Beyond(text / 2)});
    }

    void DrawLabel(int x, const std::wstring& text)
    {
        const int gap = (m_bBelow ? m_graph.m_Rooms.Bottom : m_graph.m_Rooms.Top).nGap / 2;
        Write(x, m_bBelow ? m_nEdge + gap : m_nEdge - gap - m_nHeight, text);
    }

    const AxisRef m_axis;
    LabelUnits m_units;
    const bool m_bBelow;
    const int  m_nEdge;
    const int  m_nMarks;  // 0 inside, 1 outside, 2 labelled ticks only
    const bool m_bSecond; // a right scale beside a left one
};

} // namespace

void Graph::DrawRotatedXAxis(int nPass)
{
    if (m_XAxis.nStyle < 4) m_HotSpots.aPointLabels.RemoveAll();
    RotatedPointAxis(*this, nPass).Draw();
}

void Graph::DrawRotatedYAxis(int nPass, bool bRight)
{
    RotatedValueAxis(*this, nPass, bRight).Draw();
}
