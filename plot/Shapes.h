#pragma once

#include <windows.h>

#include <optional>
#include <vector>

// An area between a line and a base, or the pole of a polar graph. A line that ends where it began encloses it
// without either.
class AreaShape {
public:
    AreaShape(std::vector<POINT> line, int nBase) : m_line(std::move(line)), m_nBase(nBase) {}
    template <class Points> AreaShape(const Points& line, int nBase, std::optional<POINT> pole = {}) : m_nBase(nBase), m_pole(pole)
    {
        for (const auto& point : line) m_line.push_back(point.pt);
    }

    void Fill(HDC hDC, POINT offset = {}) const; // an offset moves the shape along its base
    void DrawSides(HDC hDC, POINT depth) const;  // of the whole outline but the base
    void DrawRibbon(HDC hDC, POINT depth) const;
    void DrawEnd(HDC hDC, POINT depth) const;    // the side at the last point

private:
    bool  IsClosed() const;
    POINT FootOf(POINT pt) const { return m_pole.value_or(POINT{pt.x, m_nBase}); }

    std::vector<POINT>   m_line;
    int                  m_nBase;
    std::optional<POINT> m_pole;
};

// The face between an edge and the same edge moved.
void DrawSide(HDC hDC, POINT from, POINT to, POINT depth);
