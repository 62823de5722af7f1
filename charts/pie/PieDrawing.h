#pragma once

#include "charts/pie/PieChart.h"
#include "charts/pie/PieSlices.h"

// The shapes of a pie. A solid one is seen from above its front.
void DrawPieShadow(PieChart& pie, HDC hDC, const PieShape& shape);
void DrawFlatPie(PieChart& pie, HDC hDC, const PieShape& shape);
void DrawSolidPie(PieChart& pie, HDC hDC, const PieShape& shape);

// Parts of them.
int  GetPieThickness(const PieChart& pie);
void SelectSliceFill(PieChart& pie, HDC hDC, const PieSlice& slice); // with the pen of its outline
bool IsSeenThrough(const PieChart& pie, const PieSlice& slice); // between its hatch lines
std::vector<POINT> GetSliceCorners(const PieChart& pie, const PieShape& shape, const PieSlice& slice);
bool IsSameLine(const std::vector<POINT>& a, const std::vector<POINT>& b); // of two slices too thin to tell apart
void AddSliceHotSpot(PieChart& pie, const PieSlice& slice, const std::vector<POINT>& corners);

// The background behind hatch lines, for as long as slices are drawn.
class CHatchBackground {
public:
    CHatchBackground(PieChart& pie, HDC hDC);
    ~CHatchBackground();
    CHatchBackground(const CHatchBackground&) = delete;
    CHatchBackground& operator=(const CHatchBackground&) = delete;

private:
    PieChart&  m_pie;
    const HDC  m_hDC;
    const bool m_bOpaque;
};
