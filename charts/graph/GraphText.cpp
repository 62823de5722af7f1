#include "axes/MethodTable.h"
#include "charts/graph/Graph.h"
#include "core/Module.h"
#include "interact/PointText.h"

namespace {

bool Contains(const std::vector<int>& subsets, int nSubset)
{
    return std::ranges::find(subsets, nSubset) != subsets.end();
}

} // namespace

std::vector<std::wstring> Graph::GetDataTypes() const
{
    return {App().LoadText(62051), App().LoadText(62052)};
}

// The subsets that stand on each other are shares of their point's total while the chart shows them so.
std::vector<std::wstring> Graph::GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const
{
    double value = m_YData.GetAt(DataCell(nSubset, nPoint));
    std::wstring unit;
    const std::size_t axis = std::size_t(m_nCurrentAxis), n = std::size_t(nPoint);
    if (!m_YData.IsMissing(value) && Contains(m_aAxisSubsets[axis], nSubset) && !Contains(m_aAltMethodSubsets[axis], nSubset)) {
        if (FindMethod(m_anPlottingMethod[axis].inForce, m_wObjectType).IsPercent()) {
            const double total = n < m_adStackedTotals.size() ? m_adStackedTotals[n] : 0;
            value = total != 0 ? value / total * 100 : 0;
        }
        if (m_nPercentAxisSide) unit = L"%";
    }
    std::vector<std::wstring> texts{ExportedNumber(*this, m_YData, value, options) + unit};
    if (options.nDataType == 1) texts.insert(texts.begin(), std::to_wstring(nPoint + 1));
    return texts;
}

std::optional<std::wstring> Graph::GetPointDate(int nPoint) const
{
    if (!m_DateAxis.nMode) return {};
    return FormatDateValue(*this, m_XData.GetAt(nPoint));
}
