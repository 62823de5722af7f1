#include "axes/SortedLists.h"
#include "core/Arithmetic.h"
#include "plot/DataLabels.h"
#include "plot/LineFrame.h"
#include "render/GdiCache.h"

#include <algorithm>
#include <cmath>

namespace {

// Lines, steps, and sticks that join each point to a base.
class LinePlot : LineFrame {
public:
    LinePlot(BaseGrph& chart, const PlotCall& call) : LineFrame(chart, call, MonoColors::BlackByLineTypes) {}

    void Draw()
    {
        if (!HasContext()) return;
        const std::vector<PlotSubset> subsets = Subsets();
        if (HasLineShadows())
            for (const PlotSubset& subset : subsets) DrawShadow(subset);
        for (const PlotSubset& subset : subsets) DrawSubset(subset);
        BeginPass();
        const bool symbols = ShowsSymbolsOnLines();
        DataLabels labels(m_chart, m_hDC, m_call.pos);
        if (!symbols && !labels.AreShown()) return;
        for (const PlotSubset& subset : subsets) {
            if (IsConstant(subset)) continue;
            const LinePoints line = Trace(subset);
            if (labels.AreShown()) DrawLabels(subset, line, labels);
            if (symbols && m_call.nMode != kSticks) DrawSymbolsOnLines(subset, line, IsSteps());
        }
    }

private:
    bool IsSteps() const { return m_call.nMode == kSteps; }
    LinePoints Trace(const PlotSubset& subset) const { return LineFrame::Trace(subset, m_call.nMode == kLines, m_call.nMode == kLines); }

    void DrawShadow(const PlotSubset& subset)
    {
        if (IsConstant(subset)) return;
        const LinePoints line = Trace(subset);
        if (m_call.nMode != kSticks) return DrawLineShadow(subset, line, IsSteps(), LineShadowOffset());
        SelectCachedPen(m_chart, m_hDC, LineTypeOf(subset.nSubset), 0, ShadowColor(int(subset.cr >> 24) / 2));
        DrawSticks(subset, line, LineShadowOffset());
    }

    void DrawSubset(const PlotSubset& subset)
    {
        if (IsConstant(subset)) return DrawConstant(subset);
        const LinePoints line = Trace(subset);
        if (m_call.nMode == kSticks) {
            SelectCachedPen(m_chart, m_hDC, LineTypeOf(subset.nSubset), 0, subset.cr);
            DrawSticks(subset, line, {});
        } else {
            DrawLines(subset, line, IsSteps());
        }
        for (std::size_t n = 0; n < line.size(); ++n) {
            const LinePoint& point = line[n];
            const bool alone = !point.bJoined && (n + 1 == line.size() || !line[n + 1].bJoined);
            if (m_look.bMarkDataPoints && point.bInside)
                MarkPoint(point.pt, subset.cr);
            else if (alone && m_call.nMode != kSticks)
                DrawLonePoint(subset, point.pt);
            if (point.bInside && IsWithinBand(point.pt)) AddHotSpot(subset.nSubset, point.data.nPoint, Around(point.pt, m_mark));
            if (point.bJoined && KeepsLabelsOff(subset.nSubset)) Occupy(line[n - 1].pt, point.pt);
        }
    }

    void Occupy(POINT from, POINT to)
    {
        if (!IsSteps()) return OccupySegment(from, to);
        OccupySpace({std::min(from.x, to.x), from.y - m_mark.h, std::max(from.x, to.x), from.y + m_mark.h});
        OccupySpace({to.x - m_mark.w, std::min(from.y, to.y), to.x + m_mark.w, std::max(from.y, to.y)});
    }

    void DrawSticks(const PlotSubset& subset, const LinePoints& line, POINT offset)
    {
        const int base = BaseLine(MapOf(subset.nSubset).Y());
        for (const LinePoint& point : line) {
            const POINT foot = Pole().value_or(POINT{point.pt.x, base});
            const POINT stick[] = {{foot.x + offset.x, foot.y + offset.y}, {point.pt.x + offset.x, point.pt.y + offset.y}};
            if (!m_seen.Misses(stick)) Polyline(m_hDC, stick, 2);
        }
    }

    void DrawLabels(const PlotSubset& subset, const LinePoints& line, DataLabels& labels)
    {
        for (const LinePoint& point : line)
            if (point.bInside) labels.Draw(subset.nSubset, point.data, point.pt, m_mark);
    }

    // In a histogram the value of a constant subset is a place on the X axis.
    bool IsConstant(const PlotSubset& subset) const
    {
        return m_chart.m_bHistogramMode && Contains(m_chart.m_aConstantSubsets, subset.nSubset);
    }

    void DrawConstant(const PlotSubset& subset)
    {
        const AutoRange& range = m_chart.m_aYFound[0];
        if (!(range.dDataMax > range.dDataMin)) return;
        const RECT& plot = m_chart.m_rcPlot;
        const double value = m_chart.m_YData.GetAt(m_chart.DataCell(subset.nSubset, 0));
        const double bins = ((range.bLog ? std::log10(value) : value) - range.dDataMin) / m_chart.m_dHistogramBinWidth;
        const POINT foot = m_clamp.Place(MapOf(subset.nSubset).ToPicture({0.5 + bins, 0})).pt; // the middle of the first one is at 1
        const POINT line[] = {foot, {foot.x, plot.top}};
        SelectCachedPen(m_chart, m_hDC, LineTypeOf(subset.nSubset), 0, subset.cr);
        Polyline(m_hDC, line, 2);
        if (ShowsSymbolsOnLines()) DrawLonePoint(subset, {foot.x, (plot.top + plot.bottom) / 2});
    }
};

} // namespace

int PlotLines(BaseGrph& chart, const PlotCall& call)
{
    LinePlot(chart, call).Draw();
    return 1;
}

// One subset stands as bars, several are compared as lines.
int PlotHistogram(BaseGrph& chart, const PlotCall& call)
{
    PlotCall form = call;
    form.nMode = chart.m_pSubsetsShown->GetSize() == 1 ? int(kBars) : int(kLines);
    return chart.m_pSubsetsShown->GetSize() == 1 ? PlotBars(chart, form) : PlotLines(chart, form);
}
