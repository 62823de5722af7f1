#pragma once

#include "axes/AxisPens.h"
#include "axes/TickLabel.h"

#include <vector>

// One scale of a stacked Y axis: its grid lines, ticks and labels, and the line that parts its band from
// the next. Places across are told by their distance from the axis, outward, so that both edges of the
// plot follow the same rules. An object serves one call.
class YAxisDrawer {
public:
    YAxisDrawer(BaseGrph& chart, AxisPos pos, bool bRight);
    void Draw(int nPass); // AxisPass
    void CheckOverlap();  // of the labels with each other and those of earlier axes

private:
    struct Tick {
        double  y;
        bool    bLabelled;
        double  dValue; // linear: label value before inversion
        LogTick log;    // logarithmic
    };

    bool IsShown() const { return m_axis.scale.bInUse && (m_axis.settings.HasTicks() || IsInside()); }
    bool HasLabels() const { return m_axis.settings.HasLabels() || IsInside(); }
    int  Across(int nOutward) const { return m_bAtRight ? m_nLine + nOutward : m_nLine - nOutward; }
    int  FarEdge() const { return m_bAtRight ? c.m_rcPlot.left : c.m_rcPlot.right; }

    std::vector<Tick> FindTicks();
    std::vector<Tick> FindLinearTicks();
    std::vector<Tick> FindLogTicks() const;

    // Lines
    bool IsNearPlotEdge(double y) const;
    void DrawLine(int x1, int x2, double y, AxisPens::Pen pen);
    void DrawAxisLine();
    void DrawTick(const Tick& tick);
    void DrawLabelledTick(double y);
    void DrawUnlabelledTick(double y);
    void DrawLogTick(const Tick& tick);
    void DrawSeparator();

    // Labels, see YAxisLabels.cpp
    bool  HasSeveralBands() const;
    bool  IsInside() const { return m_axis.settings.nStyle == kInsideAxis; }
    bool  EndsAtAxis() const { return !m_bVertical && m_bAtRight == IsInside(); } // right-aligned
    int   LabelX() const;
    int   LabelY(double y) const;
    int   UprightLabelY(double y, int nLength) const;
    int   MeasureTitle();
    TickLabel FormLabel(const Tick& tick);
    void  DrawLabels(const std::vector<Tick>& ticks);
    void  DrawLabel(const TickLabel& label, int x, int y, HFONT hRaised);
    void  AddLabelHotSpot(const Tick& tick, int x, int y, int nLength);

    BaseGrph&    c;
    AxisRef      m_axis;
    LabelUnits   m_units;
    const RECT&  m_band;
    bool         m_bAtRight;       // edge of the plot where the axis stands
    bool         m_bAside = false; // other axes of its group stand between it and the plot
    int          m_nLine = 0;      // x of the axis
    int          m_nTickLength;
    int          m_nShadow = 0;    // of the plot: ticks and labels at its right edge keep clear of it
    int          m_nTickMarks;     // TickMarks
    bool         m_bGridAllowed;   // the chart has Y grid lines
    bool         m_bGrid;          // and this axis draws them
    bool         m_bSecond;        // a right scale beside a left one
    int          m_nLabelHeight;   // font of the labels
    int          m_nLabelWidth;
    bool         m_bVertical;      // labels read along the axis

    int       m_nPass = kWholeAxis;
    HDC       m_hDC = nullptr;
    AxisPens* m_pPens = nullptr;
};
