#pragma once

#include "core/RBaseEnt.h"

#include <span>
#include <vector>

// Filled polygons in great numbers, with the pen in force. GDI would need most of a picture's time to record them one
// by one: they travel in private records, of which JoinPictures makes those that every player knows. Leaves a brush
// of its own selected.
class CPolygonRun {
public:
    CPolygonRun(RBaseEnt& chart, HDC hDC) : c(chart), m_hDC(hDC) {}
    ~CPolygonRun() { Flush(); }
    CPolygonRun(const CPolygonRun&) = delete;
    CPolygonRun& operator=(const CPolygonRun&) = delete;

    void Add(std::span<const POINT> corners, COLORREF cr);

private:
    void Flush();

    RBaseEnt&         c;
    const HDC         m_hDC;
    COLORREF          m_cr = 0;
    std::vector<WORD> m_aWords; // corners, each after their number; 0 comes before a colour
};
