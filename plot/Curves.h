#pragma once

#include "axes/AxisMap.h"

#include <array>
#include <vector>

constexpr int kHighestFitDegree = 9;

// A polynomial fitted to points by least squares. Computed around the middle of the points, where
// its powers stay small: dates are some 40,000 days away from zero.
class FittedPolynomial {
public:
    FittedPolynomial(const std::vector<Pair>& points, int nDegree);

    bool   IsSolved() const { return !m_terms.empty(); }
    double At(double x) const;
    std::vector<double> Coefficients() const; // of the powers of x, from 0

private:
    double m_dMiddle = 0, m_dReach = 1;
    std::vector<double> m_terms; // of the powers of (x - middle) / reach
};

// A smooth curve through points from left to right. Each piece follows the natural cubic spline
// through its six nearest points, so that a new point changes only the end of the curve.
class SplineCurve {
public:
    explicit SplineCurve(const std::vector<Pair>& points); // those that go back to the left are left out

    const std::vector<Pair>& Knots() const { return m_knots; }
    double At(std::size_t nPiece, double x) const; // between knots nPiece and nPiece + 1

private:
    std::vector<Pair> m_knots;
    std::vector<std::array<double, 4>> m_pieces; // terms of the powers of the distance from the left knot
};
