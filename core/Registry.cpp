#include "core/Registry.h"

#include "core/ChartTypes.h"

#include <algorithm>

constexpr int kKeys = 32000;

const CChartType* FindChartType(int nCode)
{
    const auto type = std::ranges::find(ChartTypes(), nCode, &CChartType::nCode);
    return type == ChartTypes().end() ? nullptr : &*type;
}

int CRegistry::AddWithoutWindow(RBaseEnt* pChart)
{
    const std::scoped_lock lock(m_mutex);
    for (int key = 1; key < kKeys; ++key) {
        if (FindChartType(key) || m_Charts.contains(key)) continue;
        m_Charts[key] = pChart;
        return key;
    }
    return 0;
}

std::vector<int> CRegistry::GetHandles() const
{
    const std::scoped_lock lock(m_mutex);
    std::vector<int> handles;
    for (const auto& [handle, chart] : m_Charts) handles.push_back(handle);
    return handles;
}
