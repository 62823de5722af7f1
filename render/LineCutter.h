#pragma once

#include <windows.h>

#include <functional>
#include <span>
#include <vector>

// The stretch of a segment, from 0 to 1, that lies in a rectangle; empty when start > end.
struct Stretch {
    double start = 0.0, end = 1.0;

    void Limit(double from, double step, double low, double high); // once across and once down
};

// Leaves out what lies far outside the picture, and cuts dashed lines into their dashes. Left to GDI or
// GDI+ a zoomed curve, or a dashed one with a thousand points, can take seconds.
class LineCutter {
public:
    using Draw = std::function<void(std::span<const POINT>)>;

    // Lengths of dash and gap in turn; none for a solid line.
    LineCutter(std::span<const double> pattern, const RECT& rcVisible);

    void Cut(std::span<const POINT> line, const Draw& draw);

private:
    void Segment(POINT from, POINT to);
    void Advance(POINT from, POINT to, double start, double end, double length);
    void Skip(double distance);
    void NextElement();
    void EndPiece();

    std::span<const double> m_pattern;
    RECT m_rcReach;           // where lines are drawn
    double m_dPeriod = 0.0;
    std::size_t m_nElement = 0; // of the pattern; dashes have even numbers
    double m_dLeft = 0.0;       // of that element
    std::vector<POINT> m_piece; // being made; a dash may go round corners
    const Draw* m_pDraw = nullptr;
};
