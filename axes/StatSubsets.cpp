#include "axes/StatSubsets.h"

#include "axes/BaseGrph.h"
#include "core/Module.h"

#include <algorithm>
#include <numeric>

namespace {

enum Statistic { Sum, Minimum, Maximum, Average, Deviation }; // Deviation and later: mean + 1, 2, 3, - 1, 2, 3 deviations

constexpr unsigned kMinimumOfAll = 1, kLastOfAll = 9, kSumOfPoint = 51, kLastOfPoint = 60;
constexpr unsigned kAccumulateRising = 90, kAccumulateFalling = 91;
constexpr UINT kAccumulatedText = 62085, kPercentageText = 62086, kSumOfPointText = 62087, kMinimumOfAllText = 62088;
constexpr double kPercentTop = 103;

bool IsOfAll(unsigned code) { return code >= kMinimumOfAll && code <= kLastOfAll; }
bool IsOfPoint(unsigned code) { return code >= kSumOfPoint && code <= kLastOfPoint; }
bool IsAccumulated(unsigned code) { return code == kAccumulateRising || code == kAccumulateFalling; }

// What is needed of the values to tell any statistic. Missing values are left out, but divisors count them.
struct Values {
    double sum = 0, squares = 0, least = 1e308, most = -1e308;
    bool any = false;

    void Add(double value)
    {
        sum += value;
        squares += value * value;
        least = std::min(least, value);
        most = std::max(most, value);
        any = true;
    }

    double Get(int statistic, double count) const
    {
        if (statistic == Sum) return sum;
        if (statistic == Minimum) return least;
        if (statistic == Maximum) return most;
        const double mean = sum / count;
        if (statistic == Average) return mean;
        const double variance = count > 1 ? (squares - sum * sum / count) / (count - 1) : 0;
        const int deviations = statistic - Deviation;
        return mean + (deviations < 3 ? deviations + 1 : 2 - deviations) * std::sqrt(std::max(variance, 0.0));
    }
};

class StatSubsets {
public:
    explicit StatSubsets(BaseGrph& chart) : m_chart(chart), m_nSubsets(chart.m_nSubsets), m_nPoints(chart.m_nPoints)
    {
        chart.LimitSubsetCounts(0);
        const bool ownMethods = !chart.m_aSubsetPlottingMethods.IsEmpty();
        const int others = ownMethods ? 0 : chart.m_anAltMethodSubsetCount[0] + chart.m_anRYSubsetCount[0]; // the last ones are compared with the rest, if there is one
        m_aSources.resize(std::size_t(others < m_nSubsets ? m_nSubsets - others : m_nSubsets));
        std::iota(m_aSources.begin(), m_aSources.end(), 0);
    }

    void Build()
    {
        CompleteLabels();
        m_chart.m_YData.SetSize(m_nSubsets * m_nPoints);
        int added = 0, accumulated = 0;
        for (const unsigned code : m_chart.m_aAutoStatSubsets) {
            if (IsAccumulated(code)) {
                SortPoints(code == kAccumulateFalling);
                for (int subset = 0; subset < m_nSubsets; ++subset) Accumulate(subset);
                accumulated = m_nSubsets;
                break;
            }
            Compute(code);
            ++added;
        }
        m_chart.m_aAutoStatSubsets.RemoveAll();
        m_chart.m_anAltMethodSubsetCount[0] += added;
        m_chart.m_anRYSubsetCount[0] += accumulated;
        m_chart.m_nSubsets += added + accumulated;
        m_chart.m_aSubsetsPerAxis = {unsigned(m_chart.m_nSubsets)};
        if (accumulated) ShowPercentages();
    }

private:
    void CompleteLabels()
    {
        NCStringArray& labels = m_chart.m_aSubsetLabels;
        labels.m_strPrefix = L"Subset ";
        if (labels.GetSize() > m_nSubsets) labels.SetSize(m_nSubsets);
        while (labels.GetSize() < m_nSubsets) labels.Add(labels.GetAt(labels.GetSize()));
    }

    void AppendSubset(const std::wstring& label)
    {
        m_chart.m_aShownSubsets.Add(unsigned(m_chart.m_aSubsetLabels.Add(label)));
    }

    void AddPoint(Values& values, int point) const
    {
        for (const int subset : m_aSources) {
            const double value = m_chart.m_YData.GetAt(subset * m_nPoints + point);
            if (!m_chart.m_YData.IsMissing(value)) values.Add(value);
        }
    }

    void Compute(unsigned code)
    {
        const bool ofAll = IsOfAll(code);
        const int statistic = int(ofAll ? code - kMinimumOfAll + Minimum : code - kSumOfPoint);
        const double count = double(m_aSources.size()) * (ofAll ? m_nPoints : 1);
        Values all;
        for (int point = 0; ofAll && point < m_nPoints; ++point) AddPoint(all, point);
        for (int point = 0; point < m_nPoints; ++point) {
            Values values = all;
            if (!ofAll) AddPoint(values, point);
            m_chart.m_YData.Add(values.any ? values.Get(statistic, count) : m_chart.m_YData.dNullValue);
        }
        AppendSubset(App().LoadText(ofAll ? kMinimumOfAllText + 2 * (code - kMinimumOfAll) : kSumOfPointText + 2 * (code - kSumOfPoint)));
    }

    // Missing values add nothing.
    double Share(int subset, int point) const
    {
        const double value = m_chart.m_YData.GetAt(subset * m_nPoints + point);
        return m_chart.m_YData.IsMissing(value) ? 0 : value;
    }

    // All subsets take the order of the first, so that each value keeps its label.
    void SortPoints(bool falling)
    {
        NCStringArray& labels = m_chart.m_aPointLabels;
        while (labels.GetSize() < m_nPoints) labels.Add(labels.GetAt(labels.GetSize()));
        std::vector<int> order(std::size_t(std::max(m_nPoints, 0)));
        std::iota(order.begin(), order.end(), 0);
        std::ranges::stable_sort(order, {}, [&](int point) { return falling ? -Share(0, point) : Share(0, point); });
        const auto sort = [&order](auto get, auto set) {
            std::vector<decltype(get(0))> sorted;
            for (const int point : order) sorted.push_back(get(point));
            for (int n = 0; n < int(sorted.size()); ++n) set(n, sorted[std::size_t(n)]);
        };
        sort([&](int n) { return labels.GetAt(n); }, [&](int n, const std::wstring& label) { labels.SetAt(n, label); });
        for (int first = 0; first < m_chart.m_YData.GetSize(); first += m_nPoints) // those computed before, too
            sort([&](int n) { return m_chart.m_YData.GetAt(first + n); }, [&](int n, double value) { m_chart.m_YData.SetAt(first + n, value); });
    }

    void Accumulate(int subset)
    {
        double total = 0, percent = 0;
        for (int n = 0; n < m_nPoints; ++n) total += Share(subset, n);
        for (int n = 0; n < m_nPoints; ++n) {
            if (total != 0) percent += Share(subset, n) / total * 100.0;
            m_chart.m_YData.Add(percent);
        }
        AppendSubset(L"* " + m_chart.m_aSubsetLabels.GetAt(subset) + App().LoadText(kAccumulatedText));
    }

    void ShowPercentages()
    {
        AxisSettings& axis = m_chart.m_aRYAxis[0];
        axis.strTitle = App().LoadText(kPercentageText);
        axis.nScaleControl = 3;
        axis.dManualMin = 0;
        axis.dManualMax = kPercentTop;
    }

    BaseGrph& m_chart;
    const int m_nSubsets, m_nPoints;
    std::vector<int> m_aSources;
};

void DropInvalidCodes(NCUIntArray& codes)
{
    for (int n = 0; n < codes.GetSize();) {
        const unsigned code = codes.GetAt(n);
        if (IsOfAll(code) || IsOfPoint(code) || IsAccumulated(code)) {
            ++n;
        } else {
            DebugOutput(50030);
            codes.RemoveAt(n);
        }
    }
}

} // namespace

void BuildStatSubsets(BaseGrph& chart)
{
    DropInvalidCodes(chart.m_aAutoStatSubsets);
    const DataColumn& y = chart.m_YData;
    const bool hostsOwn = y.bUseDoubles ? y.aDoubles.IsAttached() : y.aFloats.IsAttached(); // the host's memory can't grow
    if (!chart.m_aAutoStatSubsets.IsEmpty() && chart.m_bPointXAxis && !hostsOwn) StatSubsets(chart).Build();
}
