#include "charts/sgraph3d/SGraph3D.h"
#include "core/Module.h"

// What the text export writes.

std::vector<std::wstring> SGraph3D::GetDataTypes() const
{
    return {App().LoadText(HasBars() ? 62271 : 62272)};
}

std::vector<std::wstring> SGraph3D::GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const
{
    const int cell = DataCell(nSubset, nPoint);
    const auto text = [&](const DataColumn& column) { return ExportedNumber(*this, column, column.GetAt(cell), options); };
    if (HasBars()) return {text(m_YData)};
    return {text(m_XData), text(m_ZData), text(m_YData)};
}
