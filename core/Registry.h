#pragma once

#include <unordered_map>
#include <vector>

class RBaseEnt;

// Chart handles and their charts. A handle is the chart's window, or a small number for a chart
// without one. The registry owns the charts.
class CRegistry {
public:
    RBaseEnt* Find(int hChart) const
    {
        const auto at = m_Charts.find(hChart);
        return at == m_Charts.end() ? nullptr : at->second;
    }
    void Add(int hChart, RBaseEnt* pChart) { m_Charts[hChart] = pChart; }
    void Remove(int hChart) { m_Charts.erase(hChart); }
    bool IsEmpty() const { return m_Charts.empty(); }

    // The first free number for a chart without a window, or 0. Type codes are never handed out:
    // CQcreate takes either.
    int FindFreeKey() const;

    // Host code that runs during a walk may add and remove charts: walk over a copy and look each up.
    std::vector<int> GetHandles() const;

private:
    std::unordered_map<int, RBaseEnt*> m_Charts;
};
