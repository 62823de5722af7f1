#pragma once

#include "axes/AxisMap.h"
#include "axes/ClampBox.h"

#include <vector>

constexpr int kCirclePieces = 360;

// Curves given in the values of a polar chart: they go the way that its data go.
class ValueCurves {
public:
    ValueCurves(const BaseGrph& chart, HDC hDC, bool bRight = false);

    POINT At(Pair values) const { return m_clamp.Place(m_map.ToPicture(values)).pt; }
    POINT AroundPole(Pair values) const { return m_clamp.Place(m_map.AroundPole(values)).pt; }
    const AxisMap& Map() const { return m_map; }

    // at(0) to at(1) are the values along the way.
    template <class Values> std::vector<POINT> Trace(int nPieces, Values at) const
    {
        std::vector<POINT> curve;
        for (int n = 0; n <= nPieces; ++n) curve.push_back(At(at(double(n) / nPieces)));
        return curve;
    }
    std::vector<POINT> Ring(double dRadius) const;
    void Draw(const std::vector<POINT>& curve) const;

    double ValueAt(double dPart) const; // radius at a part of the way from the pole to the rim

    // Where the scale is read: the left one to the right of the pole, the right one below it.
    POINT ReadingPlace(double dRadius) const;

private:
    const BaseGrph& m_chart;
    const HDC       m_hDC;
    const bool      m_bRight;
    const AxisMap   m_map;
    const ClampBox  m_clamp;
};
