#include "axes/NumberText.h"
#include "charts/pie/PieChart.h"
#include "core/Module.h"
#include "render/TextOutput.h"

std::vector<std::wstring> PieChart::GetDataTypes() const
{
    return {App().LoadText(62080), App().LoadText(62081)};
}

// Values, or shares of all slices of the subset.
std::vector<std::wstring> PieChart::GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const
{
    const bool percent = options.nDataType == 1;
    double value = m_XData.GetAt(DataCell(nSubset, nPoint));
    if (percent) {
        double total = 0;
        for (int p = 0; p < m_nPoints; ++p) total += GetSliceValue(nSubset, p);
        if (!(total > 0)) return {L"%"};
        value = GetSliceValue(nSubset, nPoint) / total * 100;
    }
    std::wstring text = FixedText(value, options.nPrecision ? 7 : Look().nNumericPrecision);
    LocalizeDecimalPoint(*this, text);
    return {percent ? text + L'%' : text};
}
