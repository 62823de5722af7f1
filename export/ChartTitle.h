#pragma once

#include "core/RBaseEnt.h"

// What a chart is called in captions and print queues: its main title, else its subtitle.
constexpr std::size_t kCaptionTitle = 48; // characters of it in the caption of a dialog
inline std::wstring GetChartTitle(const RBaseEnt& chart)
{
    return chart.m_strMainTitle.empty() ? chart.m_strSubTitle : chart.m_strMainTitle;
}
inline std::wstring GetPrintTitle(const RBaseEnt& chart)
{
    const std::wstring title = GetChartTitle(chart);
    return title.empty() ? L"chart" : title;
}
