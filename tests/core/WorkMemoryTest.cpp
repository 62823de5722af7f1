#include "core/WorkMemory.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>

TEST(WorkMemory, BelongsToOneAtATime)
{
    std::mt19937 random(1);
    std::vector<WorkVector<unsigned>> taken(20);
    for (unsigned round = 1; round < 2000; ++round) {
        const unsigned n = random() % unsigned(taken.size());
        const auto whole = [](const auto& v) { return std::all_of(v.begin(), v.end(), [&](unsigned value) { return value == v.front(); }); };
        ASSERT_TRUE(whole(taken[n]));
        taken[n] = {};
        taken[n] = WorkVector<unsigned>(random() % 4 ? random() % 100'000 : random() % 1'000'000, round);
    }
    FreeWorkMemory();
}
