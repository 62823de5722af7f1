#include "charts/sgraph3d/HiddenArea.h"

#include "core/Arithmetic.h"

#include <algorithm>

namespace {

constexpr int kSquares = HiddenArea::kSquares;

HiddenArea::Squares Run(int nFrom, int nTo)
{
    return (~HiddenArea::Squares() >> unsigned(kSquares - 1 - (nTo - nFrom))) << unsigned(nFrom);
}

} // namespace

HiddenArea::HiddenArea(const RECT& rcPlot)
    : m_rc{rcPlot.left, rcPlot.top, std::max(rcPlot.right, rcPlot.left + 1), std::max(rcPlot.bottom, rcPlot.top + 1)},
      m_aRows(std::make_unique<Squares[]>(kSquares))
{
}

template <class Row> bool HiddenArea::ForEachRow(std::span<const POINT> polygon, Row row) const
{
    const float across = float(kSquares) / float(m_rc.right - m_rc.left), down = float(kSquares) / float(m_rc.bottom - m_rc.top);
    const auto [highest, lowest] = std::minmax_element(polygon.begin(), polygon.end(), [](const POINT& a, const POINT& b) { return a.y < b.y; });
    const int first = std::max(ToInt(double(highest->y - m_rc.top) * double(down)), 0), last = std::min(ToInt(double(lowest->y - m_rc.top) * double(down)), kSquares - 1);
    if (lowest->y < m_rc.top) return false;
    for (int n = first; n <= last; ++n) {
        // The part of the polygon between the two borders of the row
        const float top = float(m_rc.top) + float(n) / down, bottom = top + 1 / down;
        float left = 1e9f, right = -1e9f;
        const auto take = [&](float x) {
            left = std::min(left, x);
            right = std::max(right, x);
        };
        for (std::size_t i = 0; i < polygon.size(); ++i) {
            const POINT a = polygon[i], b = polygon[(i + 1) % polygon.size()];
            if (float(a.y) >= top && float(a.y) <= bottom) take(float(a.x));
            for (const float y : {top, bottom})
                if ((float(a.y) < y) != (float(b.y) < y)) take(float(a.x) + (y - float(a.y)) * float(b.x - a.x) / float(b.y - a.y));
        }
        if (right < float(m_rc.left) || left > float(m_rc.right)) continue;
        const auto column = [&](float x) { return std::clamp(ToInt(double((x - float(m_rc.left)) * across)), 0, kSquares - 1); };
        if (row(m_aRows[std::size_t(n)], column(left), column(right))) return true;
    }
    return false;
}

void HiddenArea::Add(std::span<const POINT> polygon)
{
    if (AddSmall(polygon)) return;
    ForEachRow(polygon, [](Squares& squares, int from, int to) {
        squares |= Run(from, to);
        return false;
    });
}

// Most polygons of a surface lie within four squares.
bool HiddenArea::AddSmall(std::span<const POINT> polygon)
{
    RECT rc{polygon[0].x, polygon[0].y, polygon[0].x, polygon[0].y};
    for (const POINT& pt : polygon) rc = {std::min(rc.left, pt.x), std::min(rc.top, pt.y), std::max(rc.right, pt.x), std::max(rc.bottom, pt.y)};
    if (rc.left < m_rc.left || rc.top < m_rc.top || rc.right >= m_rc.right || rc.bottom >= m_rc.bottom) return false;
    const int width = m_rc.right - m_rc.left, height = m_rc.bottom - m_rc.top;
    if (std::max(width, height) > 100000) return false; // no picture has such a plot, but settings may make one
    const int left = (rc.left - m_rc.left) * kSquares / width, right = (rc.right - m_rc.left) * kSquares / width;
    const int top = (rc.top - m_rc.top) * kSquares / height, bottom = (rc.bottom - m_rc.top) * kSquares / height;
    if (right > left + 1 || bottom > top + 1) return false;
    for (const int row : {top, bottom})
        for (const int column : {left, right}) m_aRows[std::size_t(row)].set(std::size_t(column));
    return true;
}

bool HiddenArea::Touches(std::span<const POINT> polygon) const
{
    return ForEachRow(polygon, [](const Squares& squares, int from, int to) { return (squares & Run(from, to)).any(); });
}
