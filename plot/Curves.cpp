#include "plot/Curves.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kWindow = 6; // points that shape a piece of a spline

// Solves a system of equations, its right side in the last column. False: it has no single solution.
template <class Rows> bool Solve(Rows& rows, int n)
{
    for (int i = 0; i < n; ++i) {
        const auto larger = [&](const auto& a, const auto& b) { return std::abs(a[i]) < std::abs(b[i]); };
        std::iter_swap(rows.begin() + i, std::max_element(rows.begin() + i, rows.begin() + n, larger));
        if (!(std::abs(rows[i][i]) > 1e-13)) return false;
        for (int r = 0; r < n; ++r) {
            if (r == i) continue;
            const double factor = rows[r][i] / rows[i][i];
            for (int c = i; c <= n; ++c) rows[r][c] -= factor * rows[i][c];
        }
    }
    for (int i = 0; i < n; ++i) rows[i][n] /= rows[i][i];
    return true;
}

// Second derivatives of the natural spline through knots, 0 at both ends.
std::array<double, kWindow> Curvatures(const Pair* knots, int n)
{
    std::array<double, kWindow> diagonal{}, right{}, m{};
    const auto width = [&](int i) { return knots[i + 1].x - knots[i].x; };
    const auto slope = [&](int i) { return (knots[i + 1].y - knots[i].y) / width(i); };
    for (int i = 1; i + 1 < n; ++i) {
        diagonal[i] = 2 * (width(i - 1) + width(i));
        right[i] = 6 * (slope(i) - slope(i - 1));
        if (i == 1) continue;
        const double factor = width(i - 1) / diagonal[i - 1];
        diagonal[i] -= factor * width(i - 1);
        right[i] -= factor * right[i - 1];
    }
    for (int i = n - 2; i > 0; --i) m[i] = (right[i] - (i + 2 < n ? width(i) * m[i + 1] : 0)) / diagonal[i];
    return m;
}

} // namespace

FittedPolynomial::FittedPolynomial(const std::vector<Pair>& points, int nDegree)
{
    if (points.empty()) return;
    const auto [left, right] = std::minmax_element(points.begin(), points.end(), [](const Pair& a, const Pair& b) { return a.x < b.x; });
    m_dMiddle = (left->x + right->x) / 2;
    m_dReach = (right->x - left->x) / 2;
    if (!(m_dReach > 0)) return;

    const int terms = std::clamp(nDegree, 1, kHighestFitDegree) + 1;
    std::array<double, 2 * kHighestFitDegree + 1> sums{}; // of the powers of x
    std::array<std::array<double, kHighestFitDegree + 2>, kHighestFitDegree + 1> rows{};
    for (const Pair& point : points) {
        const double x = (point.x - m_dMiddle) / m_dReach;
        double power = 1;
        for (int k = 0; k < 2 * terms - 1; ++k, power *= x) {
            sums[std::size_t(k)] += power / double(points.size());
            if (k < terms) rows[std::size_t(k)][std::size_t(terms)] += power * point.y / double(points.size());
        }
    }
    for (int r = 0; r < terms; ++r) std::copy_n(sums.begin() + r, terms, rows[std::size_t(r)].begin());
    if (!Solve(rows, terms)) return;
    for (int r = 0; r < terms; ++r) m_terms.push_back(rows[std::size_t(r)][std::size_t(terms)]);
}

double FittedPolynomial::At(double x) const
{
    double y = 0;
    for (auto term = m_terms.rbegin(); term != m_terms.rend(); ++term) y = y * (x - m_dMiddle) / m_dReach + *term;
    return y;
}

std::vector<double> FittedPolynomial::Coefficients() const
{
    std::vector<double> result;
    for (auto term = m_terms.rbegin(); term != m_terms.rend(); ++term) { // result x (x - middle) / reach + term
        result.insert(result.begin(), 0);
        for (std::size_t k = 0; k < result.size(); ++k) result[k] = (result[k] - (k + 1 < result.size() ? m_dMiddle * result[k + 1] : 0)) / m_dReach;
        result[0] += *term;
    }
    return result;
}

SplineCurve::SplineCurve(const std::vector<Pair>& points)
{
    for (const Pair& point : points)
        if (m_knots.empty() || point.x > m_knots.back().x) m_knots.push_back(point);
    const int count = int(m_knots.size());
    for (int i = 0; i + 1 < count; ++i) {
        const int end = std::min(std::max(i + 3, kWindow - 1), count - 1);
        const int first = std::max(end - kWindow + 1, 0);
        const auto m = Curvatures(&m_knots[std::size_t(first)], end - first + 1);
        const double left = m[std::size_t(i - first)], right = m[std::size_t(i - first + 1)];
        const Pair &from = m_knots[std::size_t(i)], &to = m_knots[std::size_t(i) + 1];
        const double width = to.x - from.x;
        m_pieces.push_back({from.y, (to.y - from.y) / width - width * (right + 2 * left) / 6, left / 2, (right - left) / (6 * width)});
    }
}

double SplineCurve::At(std::size_t nPiece, double x) const
{
    const auto& [k0, k1, k2, k3] = m_pieces[nPiece];
    const double t = x - m_knots[nPiece].x;
    return ((k3 * t + k2) * t + k1) * t + k0;
}
