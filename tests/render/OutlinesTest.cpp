#include "render/Outlines.h"

#include <gtest/gtest.h>

TEST(Outlines, HatchOnlyTheInside)
{
    const Outline square{{0, 0}, {80, 0}, {80, 80}, {0, 80}}, hole{{20, 20}, {60, 20}, {60, 60}, {20, 60}}, figure[] = {square, hole};
    const auto length = [](const std::vector<std::array<POINT, 2>>& lines) {
        double sum = 0;
        for (const auto& [from, to] : lines) sum += std::hypot(to.x - from.x, to.y - from.y);
        return sum;
    };
    EXPECT_EQ(length(HatchLines(HS_HORIZONTAL, 8, {&square, 1})), 10 * 80);
    EXPECT_EQ(length(HatchLines(HS_CROSS, 8, figure)), 2 * (10 * 80 - 5 * 40));
    for (const int hatch : {HS_FDIAGONAL, HS_BDIAGONAL})
        for (const auto& [from, to] : HatchLines(hatch, 8, figure)) EXPECT_EQ(to.x - from.x, hatch == HS_FDIAGONAL ? to.y - from.y : from.y - to.y);
    EXPECT_TRUE(HatchLines(HS_VERTICAL, 0, figure).empty());
    EXPECT_TRUE(HatchLines(HS_VERTICAL, 8, {}).empty());
}
