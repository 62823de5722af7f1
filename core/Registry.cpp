#include "core/Registry.h"

#include "include/cqplot.h"

namespace {

constexpr int kKeys = 32000;

bool IsTypeCode(int key)
{
    return key == CQO_GRAPH || key == CQO_PIECHART || key == CQO_SGRAPH || key == CQO_PGRAPH || key == CQO_SGRAPH3D;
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
