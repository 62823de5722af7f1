#pragma once

#include "axes/AxisMap.h"
#include "axes/ClampBox.h"
#include "render/Fonts.h"

#include <string>
#include <vector>

// Lines of the grid, given in the values of the chart: they go the way that its data go.
class GridCurves {
public:
    GridCurves(const BaseGrph& chart, HDC hDC, bool bRight = false);

    POINT At(Pair values) const { return m_clamp.Place(m_map.ToPicture(values)).pt; }
    const AxisMap& Map() const { return m_map; }

    // at(0) to at(1) are the values along the way.
    template <class Values> std::vector<POINT> Trace(int nPieces, Values at) const
    {
        std::vector<POINT> curve;
        for (int n = 0; n <= nPieces; ++n) curve.push_back(At(at(double(n) / nPieces)));
        return curve;
    }
    template <class Values> void Draw(int nPieces, Values at) const { Draw(Trace(nPieces, at)); }
    void Draw(const std::vector<POINT>& curve) const { Polyline(m_hDC, curve.data(), int(curve.size())); }

private:
    const HDC      m_hDC;
    const AxisMap  m_map;
    const ClampBox m_clamp;
};

// The labels of the grid, in one font. One that would lie on another or be cut off is left out.
class GridLabels {
public:
    GridLabels(BaseGrph& chart, HDC hDC, int nHeight, int nWidth);

    void SetColor(COLORREF cr); // 1: that of the graph
    bool Write(POINT pt, UINT nAlign, const std::wstring& text);

private:
    BaseGrph& m_chart;
    const HDC m_hDC;
    const int m_nHeight, m_nWidth;
    CSelected<HFONT>  m_font;
    std::vector<RECT> m_taken;
};
