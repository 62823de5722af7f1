#include "axes/LabelMask.h"

#include <gtest/gtest.h>

TEST(LabelMask, HasPrefixDecimalsAndSuffix)
{
    const struct {
        const wchar_t* mask;
        int prefix, suffix, decimals;
    } cases[] = {
        {L"", 0, 0, 0},      {L"$ 0.00", 0, 0, 0}, {L"$|.00|%", 1, 1, 2}, {L"|.00|", 0, 0, 2},
        {L"$|", 1, 0, 0},    {L"|kg", 0, 2, 0},    {L"0|.|", 1, 0, 1},    {L"a|b|c|d", 1, 1, 0},
    };
    for (const auto& c : cases) {
        const ParsedMask parsed = ParseLabelMask(c.mask, L'|');
        EXPECT_EQ(parsed.nPrefix, c.prefix) << c.mask;
        EXPECT_EQ(parsed.nSuffix, c.suffix) << c.mask;
        EXPECT_EQ(parsed.nMinDecimals, c.decimals) << c.mask;
    }
}
