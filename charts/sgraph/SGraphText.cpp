#include "axes/AxisMap.h"
#include "charts/sgraph/SGraph.h"
#include "core/Module.h"
#include "interact/PointText.h"

std::vector<std::wstring> SGraph::GetDataTypes() const
{
    return {App().LoadText(62056)};
}

// Only the bottom axis has dates.
std::vector<std::wstring> SGraph::GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const
{
    const int cell = DataCell(nSubset, nPoint);
    const double x = m_XData.GetAt(cell);
    const bool date = m_DateAxis.nMode && !m_XData.IsMissing(x) && !FindScaleSides(*this, 0, nSubset).bTopX;
    return {date ? FormatDateValue(*this, x) : ExportedNumber(*this, m_XData, x, options), ExportedNumber(*this, m_YData, m_YData.GetAt(cell), options)};
}
