#pragma once

#include "core/RBaseEnt.h"
#include "plot/Shapes.h"
#include "render/GdiCache.h"

struct HalfSize {
    int w = 0, h = 0;
};

RECT Around(POINT pt, HalfSize size);
bool Intersect(const RECT& a, const RECT& b);
SeenArea FindSeenArea(const RBaseEnt& chart, const RECT& rcBand); // the whole picture where data aren't clipped to their band

// What the data points of every chart type share: their symbols, and what they leave for the mouse and for the
// placing of labels.
class PointFrame {
public:
    // Settings of the chart, which are brought into their limits: size 0 to 2, spacing 0 to 9, the closest.
    PointFrame(RBaseEnt& chart, const RECT& rcBand, int& nSymbolSize, int& nSymbolSpacing);

protected:
    bool HasContext() const { return m_hDC != nullptr; }
    bool IsStopped() const { return m_owner.m_Picture.bStopDrawing; }

    bool HasPointColors(int nSubset) const;
    bool HasPointTypes(int nSubset) const;
    bool KeepsLabelsOff(int nSubset) const { return m_owner.m_aLabelAvoidSubsets.GetAt(nSubset) != 0; }
    int  PointTypeOf(int nSubset) const { return int(m_owner.m_aSubsetPointTypes.GetAt(nSubset)); }
    int  LineTypeOf(int nSubset) const { return int(m_owner.m_aSubsetLineTypes.GetAt(nSubset)); }

    COLORREF InkColor() const; // black, white on black
    HalfSize SymbolSize(int nSize) const;
    void     DrawSymbol(int nType, POINT pt, HalfSize size) const;

    // What points leave behind in a pass
    void BeginPass();
    void MarkPoint(POINT pt, COLORREF cr); // "Mark Data Points"
    void AddHotSpot(int nSubset, int nPoint, const RECT& rc, bool bMayOverlap = false);
    void OccupySpace(const RECT& rc);
    void OccupySegment(POINT from, POINT to);
    bool TakeSymbolPlace(POINT pt); // symbols on lines keep a distance from each other

    const HDC           m_hDC;
    const LookSettings& m_look;
    const RECT          m_rcBand; // where points show
    const SeenArea      m_seen;
    const HalfSize      m_mark;
    RECT                m_rcLastHotSpot{};

private:
    RBaseEnt&    m_owner;
    CGdiCacheUse m_cache;
    RECT         m_rcLastOccupied{};
    POINT        m_ptLastSymbol{};
    int          m_nSymbolSpacing;
};
