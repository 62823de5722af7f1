#pragma once

#include <windows.h>

#include <optional>
#include <span>
#include <vector>

class PolarRim;

// Where data can be seen, with room around it for wide pens, shadows and depth.
class SeenArea {
public:
    SeenArea(RECT rc, int nRoom) : m_rc(rc) { InflateRect(&m_rc, nRoom, nRoom); }

    // All points lie beyond the same side, and so does what joins them.
    bool Misses(std::span<const POINT> points) const;
    // Appends a point to a line. Of three that are missed the middle one changes no pixel; true: it has gone.
    bool Extend(std::vector<POINT>& line, POINT pt) const;

private:
    RECT m_rc;
};

// An area between a line and a base, or the pole of a polar graph. A line that ends where it began encloses it
// without either.
class AreaShape {
public:
    AreaShape(std::vector<POINT> line, int nBase) : m_line(std::move(line)), m_nBase(nBase) {}
    template <class Points> AreaShape(const Points& line, const SeenArea& seen, int nBase, std::optional<POINT> pole = {}, const PolarRim* pRim = nullptr)
        : m_nBase(nBase), m_pole(pole), m_pRim(pRim)
    {
        for (const auto& point : line) seen.Extend(m_line, point.pt);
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
    const PolarRim*      m_pRim = nullptr; // where it is cut it has no sides
};

// The face between an edge and the same edge moved.
void DrawSide(HDC hDC, POINT from, POINT to, POINT depth);
