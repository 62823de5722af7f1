#include "axes/AxisMap.h"
#include "charts/pgraph/PGraph.h"
#include "core/Module.h"

#include <cmath>

std::vector<std::wstring> PGraph::GetDataTypes() const
{
    return {App().LoadText(IsSmith() ? 62069 : 62068)}; // resistance and reactance, or angle and radius
}

// Rescaled data have lost a power of ten to the scale.
std::vector<std::wstring> PGraph::GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const
{
    const int cell = DataCell(nSubset, nPoint);
    const auto text = [&](const DataColumn& column, const AutoRange& range) {
        const double value = column.GetAt(cell);
        const bool rescaled = m_Render.bRescaleData && range.nExponent && !column.IsMissing(value);
        return ExportedNumber(*this, column, rescaled ? value * std::pow(10.0, range.nExponent) : value, options);
    };
    return {text(m_XData, m_XFound), text(m_YData, (FindScaleSides(*this, 0, nSubset).bRightY ? m_aRYFound : m_aYFound)[0])};
}
