#pragma once

#include <mutex>
#include <unordered_map>
#include <vector>

class RBaseEnt;

// Chart handles and their charts. A handle is the chart's window, or a small number for a chart
// without one. The registry owns the charts.
class CRegistry {
public:
    RBaseEnt* Find(int hChart) const
    {
        const std::scoped_lock lock(m_mutex);
        const auto at = m_Charts.find(hChart);
        return at == m_Charts.end() ? nullptr : at->second;
    }
    void Add(int hChart, RBaseEnt* pChart)
    {
        const std::scoped_lock lock(m_mutex);
        m_Charts[hChart] = pChart;
    }
    void Remove(int hChart)
    {
        const std::scoped_lock lock(m_mutex);
        m_Charts.erase(hChart);
    }
    bool IsEmpty() const { return GetHandles().empty(); }

    // Enters a chart without a window under the first free number, or returns 0. Type codes are never
    // handed out: CQcreate takes either.
    int AddWithoutWindow(RBaseEnt* pChart);

    // Host code that runs during a walk may add and remove charts: walk over a copy and look each up.
    std::vector<int> GetHandles() const;

private:
    mutable std::mutex m_mutex; // threads may have charts of their own
    std::unordered_map<int, RBaseEnt*> m_Charts;
};
