/*
 * Shows the plotting methods one by one, with data that suits them. Most use the shared rainfall
 * figures, curve fits and the histogram use one noisy growth series, and the high-low methods use
 * generated share prices. The method or style code is a template argument, so the table at the end
 * needs just a number for each picture.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

namespace {

constexpr SIZE Size{640, 420};

// Codes of CQP_nPLOTTINGMETHOD
template <int nMethod> void Rainfall(int hChart)
{
    SetRainfall(hChart);
    // Stacked and percent methods have to be let in before one of them is chosen; for the others
    // this setting does no harm to the choice.
    Set(hChart, CQP_bNOSTACKEDMETHODS, 0);
    Set(hChart, CQP_nPLOTTINGMETHOD, nMethod);
}

// Forty readings that rise, level off and scatter
template <int nMethod> void Growth(int hChart)
{
    CScatter scatter;
    std::vector<float> values;
    // Without scatter the curve starts at 10 and nears 100: i = 14 gives about 67 and i = 39 about
    // 94.
    for (int i = 0; i < 40; ++i) values.push_back(float(90 * (1 - std::exp(-i / 14.0)) + 7 * scatter.Next() + 10));
    SetTitles(hChart, L"Growth of a Culture", L"Optical density, 40 readings");
    SetData(hChart, {L"Culture 12"}, values);
    Set(hChart, CQP_nPLOTTINGMETHOD, nMethod);
}

// nStyle as CQP_nHIGHLOWSTYLE, which also says how many subsets make an item
template <int nStyle> void Prices(int hChart)
{
    constexpr int nDays = 30;
    CScatter scatter;
    std::vector<float> high, low, open, close;
    double price = 48;
    for (int i = 0; i < nDays; ++i) {
        // A day opens at the price where the day before closed.
        const double start = price;
        price += 1.6 * scatter.Next() + 0.15;
        open.push_back(float(start));
        close.push_back(float(price));
        // High and low start from the outer ends of open and close, so they enclose both as long
        // as Next() is not below -1.
        high.push_back(float(std::max(start, price) + 0.6 * (1 + scatter.Next())));
        low.push_back(float(std::min(start, price) - 0.6 * (1 + scatter.Next())));
    }
    std::vector<std::wstring> labels{L"High", L"Low"};
    // Subsets lie one after another, 30 values each, and must be appended in the order of their
    // labels. Style 3 gives high, low, close and 90 values, styles 4 and 5 put open before close
    // and reach 120, and style 6 stays at high and low with 60.
    std::vector<float> values = high;
    const auto add = [&](const std::vector<float>& part) { values.insert(values.end(), part.begin(), part.end()); };
    add(low);
    // The comma keeps both the values and their label under the condition.
    if (nStyle == 4 || nStyle == 5) add(open), labels.push_back(L"Open");
    if (nStyle >= 3 && nStyle <= 5) add(close), labels.push_back(L"Close");
    SetTitles(hChart, L"Share Price", L"Thirty trading days");
    SetData(hChart, labels, values);
    Set(hChart, CQP_nHIGHLOWSTYLE, nStyle);
    Set(hChart, CQP_nPLOTTINGMETHOD, 11);
}

const Theme theme{
    {L"method-line", CQO_GRAPH, Size, Rainfall<0>},
    {L"method-step", CQO_GRAPH, Size, Rainfall<21>},
    {L"method-bar", CQO_GRAPH, Size, Rainfall<1>},
    {L"method-bar-stacked", CQO_GRAPH, Size, Rainfall<6>},
    {L"method-bar-percent", CQO_GRAPH, Size, Rainfall<7>},
    {L"method-horizontal-bar", CQO_GRAPH, Size, Rainfall<18>},
    {L"method-horizontal-bar-stacked", CQO_GRAPH, Size, Rainfall<19>},
    {L"method-horizontal-bar-percent", CQO_GRAPH, Size, Rainfall<20>},
    {L"method-point", CQO_GRAPH, Size, Rainfall<2>},
    {L"method-points-line", CQO_GRAPH, Size, Rainfall<17>},
    {L"method-area", CQO_GRAPH, Size, Rainfall<3>},
    {L"method-area-stacked", CQO_GRAPH, Size, Rainfall<4>},
    {L"method-area-percent", CQO_GRAPH, Size, Rainfall<5>},
    {L"method-ribbon", CQO_GRAPH, Size, Rainfall<22>},
    {L"method-best-fit-line", CQO_GRAPH, Size, Growth<8>},
    {L"method-best-fit-curve", CQO_GRAPH, Size, Growth<13>},
    {L"method-points-spline", CQO_GRAPH, Size, Rainfall<15>},
    {L"method-spline", CQO_GRAPH, Size, Rainfall<16>},
    {L"method-histogram", CQO_GRAPH, Size, Growth<10>},
    {L"method-high-low-close", CQO_GRAPH, Size, Prices<3>},
    {L"method-open-high-low-close", CQO_GRAPH, Size, Prices<4>},
    {L"method-candles", CQO_GRAPH, Size, Prices<5>},
    {L"method-high-low-area", CQO_GRAPH, Size, Prices<6>},
};

} // namespace
