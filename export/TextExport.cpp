#include "export/TextExport.h"

#include "axes/NumberText.h"
#include "classlib/WaitCursor.h"
#include "core/Export.h"
#include "export/Clipboard.h"
#include "export/PictureFile.h"
#include "interact/PointText.h"
#include "render/TextOutput.h"

#include <numeric>

namespace {

constexpr wchar_t kTab = L'\t';

// Numbers with a decimal comma stand between the separators of the user's lists, as spreadsheets there expect.
wchar_t GetSeparator(const RegionalSettings& regional)
{
    if (regional.sDecimal[0] != L',') return L',';
    return regional.sList[0] && regional.sList[0] != L',' ? regional.sList[0] : L';';
}

class TextWriter {
public:
    TextWriter(const RBaseEnt& chart, const TextSource& source, const TextExportOptions& options)
        : m_chart(chart), m_source(source), m_options(options), m_aSubsets(Picked(options.aSubsetSel, chart.m_nSubsets)), m_aPoints(Picked(options.aPointSel, chart.m_nPoints))
    {
    }

    std::wstring WriteList()
    {
        const wchar_t delimiter = m_options.nOrderOrDelimiter ? GetSeparator(m_chart.m_Regional) : kTab;
        for (int subset : m_aSubsets)
            for (int point : m_aPoints) {
                if (m_options.nContent) m_text += SubsetCaption(subset) + delimiter + PointCaption(point) + delimiter;
                AddJoined(m_source.GetCellTexts(subset, point, m_options), {&delimiter, 1});
                EndLine();
            }
        return std::move(m_text);
    }

    std::wstring WriteTable()
    {
        const bool pointRows = m_options.nOrderOrDelimiter != 0;
        const std::wstring between{GetSeparator(m_chart.m_Regional), L' '}; // the values of a cell
        const std::vector<int>&rows = pointRows ? m_aPoints : m_aSubsets, &columns = pointRows ? m_aSubsets : m_aPoints;
        if (m_options.nContent) {
            m_text = L" ";
            for (const int& column : columns) m_text += kTab + (pointRows ? SubsetCaption(column) : PointCaption(column));
            EndLine();
        }
        for (int row : rows) {
            if (m_options.nContent) m_text += (pointRows ? PointCaption(row) : SubsetCaption(row)) + kTab;
            for (const int& column : columns) {
                if (&column != columns.data()) m_text += kTab;
                AddJoined(pointRows ? m_source.GetCellTexts(column, row, m_options) : m_source.GetCellTexts(row, column, m_options), between);
            }
            EndLine();
        }
        return std::move(m_text);
    }

private:
    // What was picked in a dialog may be gone since. All, when nothing was picked.
    static std::vector<int> Picked(const std::vector<int>& picked, int nCount)
    {
        std::vector<int> list;
        if (picked.empty()) {
            list.resize(std::size_t(std::max(nCount, 0)));
            std::iota(list.begin(), list.end(), 0);
        }
        std::ranges::copy_if(picked, std::back_inserter(list), [&](int n) { return n >= 0 && n < nCount; });
        return list;
    }

    std::wstring SubsetCaption(int nSubset) const { return m_chart.m_aSubsetLabels.GetAt(nSubset); }
    std::wstring PointCaption(int nPoint) const
    {
        const auto date = m_source.GetPointDate(nPoint);
        return date ? *date : m_chart.m_aPointLabels.GetAt(nPoint);
    }

    void AddJoined(const std::vector<std::wstring>& texts, std::wstring_view between)
    {
        for (const std::wstring& text : texts) {
            if (&text != texts.data()) m_text += between;
            m_text += text;
        }
    }
    void EndLine() { m_text += L"\r\n"; }

    const RBaseEnt& m_chart;
    const TextSource& m_source;
    const TextExportOptions& m_options;
    const std::vector<int> m_aSubsets, m_aPoints;
    std::wstring m_text;
};

std::span<const BYTE> BytesOf(const std::wstring& text, std::size_t nLength)
{
    return {reinterpret_cast<const BYTE*>(text.data()), nLength * sizeof(wchar_t)};
}

} // namespace

std::wstring MakeExportText(const RBaseEnt& chart, const TextExportOptions& options)
{
    const auto* const source = dynamic_cast<const TextSource*>(&chart);
    if (!source) return {};
    TextWriter writer(chart, *source, options);
    return options.bList ? writer.WriteList() : writer.WriteTable();
}

bool ExportText(RBaseEnt& chart, const TextExportOptions& options, const wchar_t* pszFile)
{
    const CWaitCursor wait;
    std::wstring text = MakeExportText(chart, options);
    if (text.empty()) return false;
    if (!pszFile) return PutOnClipboard(chart.GetSafeHwnd(), CF_UNICODETEXT, BytesOf(text, text.size() + 1));
    text.insert(0, 1, L'\xFEFF');
    return WritePictureFile(chart, pszFile, BytesOf(text, text.size()));
}

std::wstring ExportedNumber(const RBaseEnt& chart, const DataColumn& column, double dValue, const TextExportOptions& options)
{
    if (column.IsMissing(dValue)) return L" ";
    if (!options.nPrecision) return FormatValue(chart, dValue);
    std::wstring text = SignificantText(dValue, column.bUseDoubles ? 15 : 7);
    LocalizeDecimalPoint(chart, text);
    return text;
}

int CQCALL CQexporttextW(int hChart, int nPrecision, int bTable, int bLabels, int nOrder, const wchar_t* pszFile)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        TextExportOptions options;
        options.nContent = bLabels != 0;
        options.nOrderOrDelimiter = nOrder;
        options.bList = !bTable;
        options.nPrecision = nPrecision;
        return int(ExportText(chart, options, pszFile));
    });
}

int CQCALL CQexporttextA(int hChart, int nPrecision, int bTable, int bLabels, int nOrder, const char* pszFile)
{
    return Guarded(0, [&] { return CQexporttextW(hChart, nPrecision, bTable, bLabels, nOrder, CWideText(pszFile)); });
}
