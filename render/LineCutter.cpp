/*
 * Walks along a line segment by segment, keeps what lies in or near the visible rectangle and
 * hands each connected piece to the caller's function. The place in the dash pattern runs on round
 * corners and through skipped stretches, so that dashes don't shift when a part is left out. A
 * piece grows in m_piece until a gap, a skipped stretch or the end of the line closes it.
 */
#include "render/LineCutter.h"

#include <algorithm>
#include <cmath>
#include <numeric>

void Stretch::Limit(double from, double step, double low, double high)
{
    // A segment parallel to these limits lies wholly within or wholly outside them; dividing by
    // its step is impossible.
    if (step == 0.0) {
        if (from < low || from > high) end = -1.0;
        return;
    }
    const double a = (low - from) / step, b = (high - from) / step;
    // From 0 by 200 with limits 50 and 100 leaves 0.25 to 0.5. A segment running backward swaps a
    // and b, hence min and max.
    start = std::max(start, std::min(a, b));
    end = std::min(end, std::max(a, b));
}

// The pattern is only viewed, so the caller's lengths must outlive the cutter.
LineCutter::LineCutter(std::span<const double> pattern, const RECT& rcVisible)
    : m_pattern(pattern), m_rcReach(rcVisible), m_dPeriod(std::accumulate(pattern.begin(), pattern.end(), 0.0))
{
    // cut ends are rounded: far out, so that it doesn't show in the slope
    const LONG extent = std::max(rcVisible.right - rcVisible.left, rcVisible.bottom - rcVisible.top);
    InflateRect(&m_rcReach, extent, extent);
    if (extent > 8000 * m_dPeriod) m_pattern = {}; // dashes finer than any that a picture has
}

void LineCutter::Cut(std::span<const POINT> line, const Draw& draw)
{
    m_pDraw = &draw;
    m_nElement = 0;
    if (!m_pattern.empty()) m_dLeft = m_pattern[0];
    for (std::size_t i = 1; i < line.size(); ++i) Segment(line[i - 1], line[i]);
    EndPiece();
}

void LineCutter::EndPiece()
{
    if (m_piece.size() > 1) (*m_pDraw)(m_piece);
    m_piece.clear();
}

void LineCutter::NextElement()
{
    m_nElement = (m_nElement + 1) % m_pattern.size();
    m_dLeft = m_pattern[m_nElement];
}

// Passes over an invisible stretch.
void LineCutter::Skip(double distance)
{
    EndPiece();
    if (m_pattern.empty()) return;
    // Whole periods change nothing. With a pattern of 30 and 10, 95 from the start of a dash
    // leaves 15, so 15 of that dash remain.
    distance = std::fmod(distance, m_dPeriod);
    while (distance >= m_dLeft) {
        distance -= m_dLeft;
        NextElement();
    }
    m_dLeft -= distance;
}

void LineCutter::Segment(POINT from, POINT to)
{
    const double dx = to.x - from.x, dy = to.y - from.y, length = std::hypot(dx, dy);
    Stretch seen;
    seen.Limit(from.x, dx, m_rcReach.left, m_rcReach.right);
    seen.Limit(from.y, dy, m_rcReach.top, m_rcReach.bottom);
    if (seen.end < seen.start) {
        Skip(length);
        return;
    }
    if (seen.start > 0.0) Skip(seen.start * length);
    Advance(from, to, seen.start * length, seen.end * length, length);
    if (seen.end < 1.0) Skip((1.0 - seen.end) * length);
}

void LineCutter::Advance(POINT from, POINT to, double start, double end, double length)
{
    const auto at = [&](double distance) {
        if (distance <= 0.0) return from;
        if (distance >= length) return to;
        const double part = distance / length;
        return POINT{std::lround(from.x + (to.x - from.x) * part), std::lround(from.y + (to.y - from.y) * part)};
    };
    if (m_pattern.empty()) {
        // Within a piece the start is already there, as the end of the segment before.
        if (m_piece.empty()) m_piece.push_back(at(start));
        m_piece.push_back(at(end));
        return;
    }
    while (start < end) {
        const double step = std::min(m_dLeft, end - start);
        if (m_nElement % 2 == 0) {
            if (m_piece.empty()) m_piece.push_back(at(start));
            m_piece.push_back(at(start + step));
        }
        start += step;
        m_dLeft -= step;
        if (m_dLeft <= 0.0) {
            EndPiece();
            NextElement();
        }
    }
}
