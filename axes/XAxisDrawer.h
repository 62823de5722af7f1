#pragma once

#include "axes/AxisPens.h"
#include "axes/TickLabel.h"

#include <vector>

// A linear or logarithmic axis that runs across: vertical grid lines, ticks and labels. It is an X axis, or
// the Y axis of a rotated chart. It runs along an edge of the plot, along the separator between two Y axes,
// or as an extra axis beyond the edge. Heights are told by their distance from the axis, outward, so that
// upper and lower axes follow the same rules. An object serves one call.
class XAxisDrawer {
public:
    XAxisDrawer(BaseGrph& chart, const AxisRef& axis, int nSeparatorY = 0, int nExtraY = 0);
    void Draw(int nPass);
    int  MeasureLabels(); // their depth

private:
    struct Tick {
        int     x;
        bool    bLabelled;
        double  dValue; // linear: label value before inversion
        LogTick log;    // logarithmic
    };

    bool CountsPoints() const { return c.m_bPointXAxis && !m_axis.IsY(); } // which are labelled elsewhere
    bool IsBackToBack() const;
    bool HasLabels() const { return !m_bSeparator && !CountsPoints() && m_axis.settings.HasLabels(); }
    bool IsLog() const { return m_axis.scale.bLog; }
    bool IsUpright() const { return m_nEscapement != 0; }
    int  Down(int nOutward) const { return m_bAtTop ? m_y - nOutward : m_y + nOutward; }
    std::vector<Tick> FindTicks();
    std::vector<Tick> FindLinearTicks();
    std::vector<Tick> FindLogTicks() const;

    void DrawLine(int x, int y1, int y2, AxisPens::Pen pen);
    void DrawGridLine(int x, AxisPens::Pen pen);
    void DrawExtraLine();
    void DrawTick(const Tick& tick);
    void DrawLabelledTick(int x);
    void DrawUnlabelledTick(int x);
    void DrawLogTick(const Tick& tick);
    void AddHotSpot();
    int  FindLabelY() const;

    // Labels, see XAxisLabels.cpp
    struct Label {
        const Tick* pTick;
        TickLabel   text;
        int         nLeft, nRight; // place across

        bool Meets(const Label& other, int nAir) const { return nLeft < other.nRight + nAir && other.nLeft < nRight + nAir; }
    };
    TickLabel FormLabel(const Tick& tick);
    void FitLabelFont();
    std::vector<Label> PlaceLabels(const std::vector<Tick>& ticks);
    void DrawLabels(const std::vector<Tick>& ticks);
    void DrawLabel(const Label& label, HFONT hRaised);
    void AddLabelHotSpot(const Tick& tick, const RECT& rc);

    BaseGrph&    c;
    AxisRef      m_axis;
    LabelUnits   m_units;
    bool         m_bSeparator;
    bool         m_bAtTop;       // labels stand above
    int          m_y;
    int          m_nStart;       // where the scale begins
    int          m_nTickMarks;   // 0 inside, 1 outside, 2 labelled ticks only
    bool         m_bGridAllowed; // the chart has X grid lines
    bool         m_bGrid;        // and this axis draws them
    bool         m_bSecond;      // a top axis while there is a bottom one
    int          m_nLabelHeight; // font of the labels
    int          m_nLabelWidth;
    int          m_nLabelY = 0;  // upper edge of labels that read across, near end of upright ones
    int          m_nEscapement;

    int       m_nPass = kWholeAxis;
    HDC       m_hDC = nullptr;
    AxisPens* m_pPens = nullptr;
};
