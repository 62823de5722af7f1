#include "core/Registry.h"

#include "core/ChartTypes.h"

#include <algorithm>

namespace {

constexpr int kKeys = 32000;

bool IsTypeCode(int key)
{
    return std::ranges::any_of(ChartTypes(), [&](const CChartType& type) { return type.nCode == key; });
}

} // namespace

int CRegistry::AddWithoutWindow(RBaseEnt* pChart)
{
    const std::scoped_lock lock(m_mutex);
    for (int key = 1; key < kKeys; ++key) {
        if (IsTypeCode(key) || m_Charts.contains(key)) continue;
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
