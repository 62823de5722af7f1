#include "axes/NumberText.h"

#include <gtest/gtest.h>

namespace {

constexpr std::wstring_view kLetters = L"p n u m K M B T ";

TEST(NumberText, FollowsTheStyleOfItsAxis)
{
    const struct {
        double value;
        NumberStyle style;
        const wchar_t* text;
    } cases[] = {
        {1234567.5, {.nDecimals = 1, .cThousands = L'.', .cDecimal = L','}, L"1.234.567,5"},
        {1234567, {.cThousands = L'.', .cDecimal = L','}, L"1.234.567"},
        {-1234, {.cThousands = L','}, L"-1,234"},
        {-123, {.cThousands = L','}, L"-123"},
        {1234, {}, L"1234"},
        {2.75, {.nDecimals = 2, .dFractionStep = 0.25}, L"2 3/4"},
        {2.5, {.nDecimals = 2, .dFractionStep = 0.25}, L"2 1/2"},
        {3.0, {.nDecimals = 2, .dFractionStep = 0.25}, L"3"},
        {-2.375, {.nDecimals = 3, .dFractionStep = 0.125}, L"-2 3/8"},
        {2.4, {.nDecimals = 1, .dFractionStep = 0.2}, L"2.4"},
        {1.5, {.nDecimals = 1, .nExponent = 6, .letters = kLetters}, L"1.5M"},
        {1.5, {.nDecimals = 1, .nExponent = 15, .letters = kLetters}, L"1.5e15"},
        {1.5, {.nDecimals = 1, .nExponent = 6, .bPlainExponent = true, .letters = kLetters}, L"1.5e6"},
        {0, {.nExponent = 6, .letters = kLetters}, L"0"},
        {25, {.prefix = L"$", .suffix = L"%"}, L"$25%"},
    };
    for (const auto& c : cases) EXPECT_EQ(FormatNumber(c.value, c.style), c.text);
}

TEST(NumberText, NamesEveryThirdPowerOfTen)
{
    std::wstring names;
    for (int exponent = -15; exponent <= 15; exponent += 3) names += ExponentText(exponent, kLetters) + L' ';
    EXPECT_EQ(names, L"e-15 p n u m  K M B T e15 ");
}

} // namespace
