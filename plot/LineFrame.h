#pragma once

#include "core/WorkMemory.h"
#include "plot/PlotFrame.h"

// A point of a line.
struct LinePoint : PlacedPoint {
    DataPoint data;
    bool      bJoined; // a line leads here from the point before
};
using LinePoints = WorkVector<LinePoint>;

// Draws a line in pieces that a metafile can hold, without points that lie out of view. Where many points of a
// solid line stand above each other, the first, the lowest, the highest and the last cover the same pixels.
class CLinePath {
public:
    explicit CLinePath(HDC hDC, const SeenArea* pSeen = nullptr, bool bSolid = false) : m_hDC(hDC), m_pSeen(pSeen), m_bSolid(bSolid) {}
    ~CLinePath() { Draw(); }
    CLinePath(const CLinePath&) = delete;
    CLinePath& operator=(const CLinePath&) = delete;

    void MoveTo(POINT pt);
    void LineTo(POINT pt);
    void Draw();

private:
    void ThinColumn();

    HDC                m_hDC;
    const SeenArea*    m_pSeen; // null: all is drawn
    const bool         m_bSolid;
    std::vector<POINT> m_points;
    std::size_t        m_nColumn = 0; // first point of those above each other at the end
};

// What the plotting methods that join points share.
class LineFrame : public PlotFrame {
protected:
    using PlotFrame::PlotFrame;

    // The points of a subset that are not on top of each other. A line breaks at missing points and at
    // wide gaps, as set. A straight one keeps its slope where it leaves for points beyond the picture. At the
    // circle of a polar graph lines end; what has no gaps runs along it.
    LinePoints Trace(const PlotSubset& subset, bool bGaps = true, bool bStraight = true) const;
    void DrawLines(const PlotSubset& subset, const LinePoints& line, bool bSteps = false) const;
    void DrawLineShadow(const PlotSubset& subset, const LinePoints& line, bool bSteps, POINT offset) const;
    void DrawLonePoint(const PlotSubset& subset, POINT pt) const; // no line leads to it, so its symbol shows it
    void DrawSymbolsOnLines(const PlotSubset& subset, const LinePoints& line, bool bSteps = false);
    void DrawSymbolsInArea(const PlotSubset& subset, const LinePoints& line);

private:
    void AddWithinRim(LinePoints& line, const Pair* pFrom, Pair to, const DataPoint& data, bool bEnds, bool bStraight) const;
    COLORREF SegmentColor(const PlotSubset& subset, const LinePoint& end) const;
    void AddLines(CLinePath& path, const LinePoints& line, std::size_t nFirst, std::size_t nEnd, bool bSteps, POINT offset) const;
};
