#include "axes/AutoDates.h"
#include "axes/AxisMap.h"
#include "axes/StackedTotals.h"
#include "charts/graph/Graph.h"
#include "core/Module.h"
#include "interact/PointText.h"

std::vector<std::wstring> Graph::GetDataTypes() const
{
    return {App().LoadText(62051), App().LoadText(62052)};
}

// The subsets that stand on each other are shares of their point's total while the chart shows them so.
std::vector<std::wstring> Graph::GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const
{
    double value = m_YData.GetAt(DataCell(nSubset, nPoint));
    std::wstring unit;
    const int axis = AxisOfSubset(*this, nSubset);
    if (!m_YData.IsMissing(value) && IsShownAsShare(*this, axis, nSubset)) {
        value = ShareOfTotal(*this, axis, nSubset, nPoint);
        unit = L"%";
    }
    std::vector<std::wstring> texts{ExportedNumber(*this, m_YData, value, options) + unit};
    if (options.nDataType == 1) texts.insert(texts.begin(), std::to_wstring(nPoint + 1));
    return texts;
}

std::optional<std::wstring> Graph::GetPointDate(int nPoint) const
{
    if (!m_DateAxis.nMode) return {};
    return FormatDateValue(*this, DateOfPoint(*this, nPoint));
}
