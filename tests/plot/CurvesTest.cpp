#include "plot/Curves.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

std::vector<Pair> Sampled(const std::vector<double>& xs, double (*f)(double))
{
    std::vector<Pair> points;
    for (double x : xs) points.push_back({x, f(x)});
    return points;
}

} // namespace

TEST(FittedPolynomial, FindsThePolynomialBehindItsPoints)
{
    const FittedPolynomial line(Sampled({1, 2}, [](double x) { return 3 * x - 1; }), 1);
    ASSERT_TRUE(line.IsSolved());
    EXPECT_NEAR(line.Coefficients()[0], -1, 1e-12);
    EXPECT_NEAR(line.Coefficients()[1], 3, 1e-12);

    // Serial dates: the sums of their powers would leave no digit for the data.
    const auto parabola = [](double x) { return (x - 40010) * (x - 40010) + 7; };
    const FittedPolynomial dates(Sampled({40000, 40003, 40007, 40011, 40020}, parabola), 2);
    for (double x : {40001.0, 40010.0, 40019.5}) EXPECT_NEAR(dates.At(x), parabola(x), 1e-9);

    std::vector<double> xs;
    for (int n = 0; n < 12; ++n) xs.push_back(n * 10);
    const FittedPolynomial highest(Sampled(xs, [](double x) { return std::sin(x / 20); }), 20);
    EXPECT_EQ(highest.Coefficients().size(), 10u);
    for (double x : xs) EXPECT_NEAR(highest.At(x), std::sin(x / 20), 0.01);
}

TEST(FittedPolynomial, HasNoSolutionWithoutEnoughPlaces)
{
    EXPECT_FALSE(FittedPolynomial({}, 1).IsSolved());
    EXPECT_FALSE(FittedPolynomial({{5, 1}, {5, 2}, {5, 3}}, 1).IsSolved());
    EXPECT_FALSE(FittedPolynomial({{1, 1}, {2, 2}, {1, 3}}, 2).IsSolved());
}

TEST(SplineCurve, RunsSmoothlyThroughItsPoints)
{
    std::vector<double> xs;
    for (int n = 0; n < 40; ++n) xs.push_back(n * 0.5 + (n % 3) * 0.1);
    const SplineCurve curve(Sampled(xs, [](double x) { return std::sin(x); }));
    ASSERT_EQ(curve.Knots().size(), xs.size());
    for (std::size_t n = 0; n + 1 < xs.size(); ++n) {
        EXPECT_NEAR(curve.At(n, xs[n]), std::sin(xs[n]), 1e-12);
        EXPECT_NEAR(curve.At(n, xs[n + 1]), std::sin(xs[n + 1]), 1e-12);
        const double middle = (xs[n] + xs[n + 1]) / 2;
        EXPECT_NEAR(curve.At(n, middle), std::sin(middle), n < 2 || n > 36 ? 0.05 : 0.005);
    }
}

TEST(SplineCurve, LeavesOutPointsThatGoBack)
{
    const SplineCurve curve({{1, 1}, {2, 2}, {2, 9}, {1.5, 5}, {3, 3}, {4, 4}});
    ASSERT_EQ(curve.Knots().size(), 4u);
    EXPECT_NEAR(curve.At(1, 2.5), 2.5, 1e-12);
    EXPECT_EQ(SplineCurve({{4, 1}, {3, 2}, {2, 3}}).Knots().size(), 1u);
}
