#pragma once

#include "axes/AxisMap.h"
#include "axes/BaseGrph.h"
#include "axes/ClampBox.h"
#include "plot/PointFrame.h"
#include "plot/PolarRim.h"
#include "plot/Renderers.h"

#include <optional>
#include <vector>

// One subset as a renderer gets it.
struct PlotSubset {
    int      nSubset;
    int      nListPos;
    COLORREF cr;
};

// One point of it.
struct DataPoint {
    int  nPoint = 0; // number among all points
    int  nCell = 0;  // place in the data columns
    Pair values{};
    bool bMissing = false;
};

// What the colours of a monochrome chart follow.
enum class MonoColors { Sequence, BlackByLineTypes, BlackByPointTypes };

// What all plotting methods share: which subsets and points are drawn, where they stand, in which
// colours, and what their points leave for the mouse and for the placing of labels. A renderer is a
// class on top of this and draws shapes.
class PlotFrame : public PointFrame {
public:
    PlotFrame(BaseGrph& chart, const PlotCall& call, MonoColors mono);

protected:
    bool IsGraph() const;

    // Subsets
    std::vector<PlotSubset> Subsets() const; // those that this call draws, first to last
    bool IsComparison(int nSubset) const;
    bool ShowsSymbolsOnLines() const; // monochrome with symbols, and more than one subset to tell apart

    // Points
    int       PointCount() const;
    DataPoint PointAt(const PlotSubset& subset, int n) const; // n from 0, among those shown
    ScaleSides SidesOf(int nSubset) const;
    AxisMap   MapOf(int nSubset) const;
    std::vector<double> CutsOf(Pair from, Pair to) const; // parts of a segment at which it enters and leaves what positions are held in
    bool      IsThinned(POINT pt, POINT ptLast) const;
    bool      IsWithinBand(POINT pt) const { return pt.y > m_rcBand.top && pt.y < m_rcBand.bottom; }
    std::optional<POINT> Pole() const; // of a polar graph: sticks and areas start there
    int       BaseLine(const AxisScale& scale) const; // where bars, areas and sticks start: zero, or the end next to it

    // Colours and sizes
    bool     HasTranslucentShadows() const { return m_chart.m_Render.HasTranslucentShadows(); }
    COLORREF ShadowColor(int nAlpha) const { return Rgb(0, 0, 0, HasTranslucentShadows() ? nAlpha : 255); }
    // Drawing over it again changes no pixel.
    bool     IsOpaque(COLORREF cr) const { return !m_chart.m_Render.IsGdiplus() || (cr >> 24 == 255 && !m_chart.m_Render.bAntiAliasedDrawing); }
    bool     HasLineShadows() const;
    HalfSize SquareSize(int nSize) const; // looks square on the output
    double   GroupWidth() const;          // of all that stands at one point
    double   FixedGroupWidth() const;     // instead on small output, when the host sets it in pixels
    int      BarGradient() const;
    HalfSize LineSymbolSize() const;
    POINT    LineShadowOffset() const;
    COLORREF SideColor(COLORREF cr) const; // of 3-D faces in the shade
    static constexpr unsigned kSolid = unsigned(-1);
    unsigned HatchOf(const PlotSubset& subset) const;
    bool     HasShadow(unsigned nHatch) const;     // of what is filled in that way
    void     SelectFill(const PlotSubset& subset); // plain or hatched
    void     UseHatchBackground(bool bHatched);

    // What points leave behind in a pass
    void AddHotSpot(int nSubset, int nPoint, const RECT& rc, bool bMayOverlap = false);
    void AddHotSpots(int nSubset, int nPoint, const RECT* prc, int nSubsets); // one item of several subsets

    BaseGrph&               m_chart;
    const PlotCall          m_call;
    const int               m_nAxis;  // axis number
    const std::vector<int>& m_aList;  // subsets of the axis in drawing order
    const ClampBox          m_clamp;
    const std::optional<PolarRim> m_rim; // where data end
    std::vector<COLORREF>   m_aColors; // by place in that list

private:
    bool IsDrawn(int nSubset) const;
    void ChooseColors(MonoColors mono);
};
