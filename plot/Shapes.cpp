#include "plot/Shapes.h"

#include "plot/PolarRim.h"

#include <algorithm>
#include <array>
#include <cstdlib>

namespace {

constexpr std::size_t kPointsPerRecord = 16000; // a metafile holds twice as many

POINT Moved(POINT pt, POINT by)
{
    return {pt.x + by.x, pt.y + by.y};
}

} // namespace

bool SeenArea::Misses(std::span<const POINT> points) const
{
    return std::ranges::all_of(points, [&](POINT pt) { return pt.x < m_rc.left; }) || std::ranges::all_of(points, [&](POINT pt) { return pt.x > m_rc.right; }) ||
           std::ranges::all_of(points, [&](POINT pt) { return pt.y < m_rc.top; }) || std::ranges::all_of(points, [&](POINT pt) { return pt.y > m_rc.bottom; });
}

bool SeenArea::Extend(std::vector<POINT>& line, POINT pt) const
{
    const std::size_t count = line.size();
    const bool missed = count > 1 && Misses(std::array{line[count - 2], line[count - 1], pt});
    if (missed) line.pop_back();
    line.push_back(pt);
    return missed;
}

// Once around a circle angles come back to the same place but for a rounding.
bool AreaShape::IsClosed() const
{
    const int rounding = m_pole ? 1 : 0;
    return std::abs(m_line.front().x - m_line.back().x) <= rounding && std::abs(m_line.front().y - m_line.back().y) <= rounding;
}

void AreaShape::Fill(HDC hDC, POINT offset) const
{
    if (m_line.empty()) return;
    std::vector<POINT> corners;
    const bool closed = IsClosed() && !(m_pole && m_line.size() > kPointsPerRecord);
    const auto foot = [&](std::size_t n) { return m_pole ? Moved(*m_pole, offset) : POINT{m_line[n].x + offset.x, m_nBase}; };
    for (std::size_t first = 0; first == 0 || first + 1 < m_line.size(); first += kPointsPerRecord - 1) {
        const std::size_t end = std::min(first + kPointsPerRecord, m_line.size());
        corners.clear();
        if (!closed) corners.push_back(foot(first));
        for (std::size_t n = first; n < end; ++n) corners.push_back(Moved(m_line[n], offset));
        if (!closed) corners.push_back(foot(end - 1));
        if (corners.size() > 2) Polygon(hDC, corners.data(), int(corners.size()));
    }
}

void DrawSide(HDC hDC, POINT from, POINT to, POINT depth)
{
    const POINT corners[] = {from, Moved(from, depth), Moved(to, depth), to};
    Polygon(hDC, corners, 4);
}

void AreaShape::DrawRibbon(HDC hDC, POINT depth) const
{
    for (std::size_t n = 1; n < m_line.size(); ++n)
        if (!m_pRim || !m_pRim->RunsAlong(m_line[n - 1], m_line[n])) DrawSide(hDC, m_line[n - 1], m_line[n], depth);
}

void AreaShape::DrawSides(HDC hDC, POINT depth) const
{
    if (m_line.empty()) return;
    if (!m_pole || !IsClosed()) DrawSide(hDC, FootOf(m_line.front()), m_line.front(), depth);
    DrawRibbon(hDC, depth);
    DrawEnd(hDC, depth);
}

void AreaShape::DrawEnd(HDC hDC, POINT depth) const
{
    if (!m_line.empty() && !(m_pole && IsClosed())) DrawSide(hDC, m_line.back(), FootOf(m_line.back()), depth);
}
