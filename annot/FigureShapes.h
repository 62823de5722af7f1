#pragma once

#include "annot/FigureTypes.h"
#include "plot/PointFrame.h"

#include <tuple>
#include <vector>

struct ShapeInk {
    const FigureType& type;
    int               nType;
    COLORREF          cr;
};

// Draws the figures, and keeps what each leaves for the next: corners, the end of a line, vertices.
class ShapeDrawer {
public:
    ShapeDrawer(RBaseEnt& chart, HDC hDC) : c(chart), m_hDC(hDC) {}

    // True when a line was drawn to the point.
    bool Draw(const ShapeInk& ink, POINT pt, HalfSize size);
    void DrawCallout(const ShapeInk& ink, POINT pt, const RECT& rcText);
    void ForgetSelection() { m_selected = {}; } // something else was selected

    bool IsOnArea(const FigureType& type, POINT pt) const; // the one drawn last
    POINT LineStart() const { return m_left.ptStart; }
    std::pair<POINT, POINT> Corners() const { return {m_left.ptFirst, m_left.ptSecond}; }

private:
    struct Traces {
        POINT              ptFirst{0, 0}, ptSecond{100, 100}; // corners
        POINT              ptStart{}, ptEnd{};                // of the line so far
        int                nPen = 0;
        COLORREF           cr = 0;
        std::vector<POINT> vertices;
        bool               bOpen = false; // vertices are being gathered
    };

    void Select(const ShapeInk& ink);
    void SelectLine(int nPen, COLORREF cr);
    void DrawBetweenCorners(const ShapeInk& ink, HalfSize size);
    bool DrawLineTo(const ShapeInk& ink, POINT pt);
    void DrawBarbs(const FigureType& type, POINT ptTip, POINT ptFrom);
    void DrawVertices(const ShapeInk& ink);

    RBaseEnt& c;
    const HDC m_hDC;
    Traces    m_left;
    std::tuple<int, int, COLORREF> m_selected; // pen + 1, fill, colour
};
