#pragma once

#include "plot/PlotFrame.h"
#include "render/LabelPlace.h"

#include <memory>
#include <string>

// Labels of data points, which only the scientific and the polar graph have. Their font is selected
// as long as this lives.
class DataLabels {
public:
    DataLabels(BaseGrph& chart, HDC hDC, AxisPos pos);

    bool AreShown() const { return m_pFont != nullptr; }
    void Draw(int nSubset, const DataPoint& point, POINT pt, HalfSize distance);       // at a corner of the point
    void DrawAround(int nSubset, const DataPoint& point, POINT pt, HalfSize distance); // in any free direction

private:
    bool         IsLabelled(POINT pt) const; // not beyond the plot
    std::wstring TextOf(int nSubset, const DataPoint& point) const;
    LabelSpot SpotFor(const std::wstring& text, POINT pt, HalfSize distance) const;
    void Write(const std::wstring& text, const RECT& rc) const;

    BaseGrph&  m_chart;
    const HDC  m_hDC;
    const int  m_nAxis;
    const RECT m_rcBand, m_rcBandOuter;
    int        m_nHeight = 0, m_nWidth = 0;
    std::unique_ptr<CSelected<HFONT>> m_pFont;
};
