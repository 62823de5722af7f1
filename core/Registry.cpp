#include "core/Registry.h"

#include "include/cqplot.h"

namespace {

constexpr int kKeys = 32000;

bool IsTypeCode(int key)
{
    return key == CQO_GRAPH || key == CQO_PIECHART || key == CQO_SGRAPH || key == CQO_PGRAPH || key == CQO_SGRAPH3D;
}

} // namespace

int CRegistry::FindFreeKey() const
{
    for (int key = 1; key < kKeys; ++key)
        if (!IsTypeCode(key) && !m_Charts.contains(key)) return key;
    return 0;
}

std::vector<int> CRegistry::GetHandles() const
{
    std::vector<int> handles;
    for (const auto& [handle, chart] : m_Charts) handles.push_back(handle);
    return handles;
}
