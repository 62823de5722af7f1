/*
 * Loads a chart file, or data to append, from an address into a chart. Both exported pairs open a
 * CInternetFile, read the content into local objects and change the chart only after that reading
 * succeeded. A state that arrives this way goes through LoadForeignState, which puts the chart's
 * own help file back.
 */
#include "classlib/Archive.h"
#include "classlib/InternetFile.h"
#include "core/ChartState.h"
#include "core/Export.h"
#include "persist/ChartFile.h"

namespace {

// Large files may take long, as long as something comes.
constexpr DWORD kLongestSilence = 30'000; // milliseconds

// Help files can start programs: a chart keeps its own, whatever comes from elsewhere.
int LoadForeignState(RBaseEnt& chart, const ChartFile& file)
{
    // Copied before LoadState, which may overwrite the field.
    const std::wstring helpFile = chart.m_Dialogs.strHelpFile;
    if (file.nObjectType != chart.m_wObjectType) return SetLastError(ERROR_INVALID_DATA), 0;
    if (!LoadState(chart, file.aState)) return 0;
    chart.m_Dialogs.strHelpFile = helpFile;
    return 1;
}

bool ReadAppendData(CFile& file, CAppendDataSet& set)
{
    DWORD length = 0;
    if (file.Read(&length, sizeof length) != sizeof length) return false;
    const std::vector<BYTE> bytes = ReadBytes(file, length);
    CMemView view(bytes);
    CArchive archive(view, CArchive::load);
    // The set is loaded only when as many bytes arrived as the leading four-byte length announced.
    return bytes.size() == length && set.Load(archive);
}

} // namespace

int CQCALL CQloadfromURLW(int hChart, const wchar_t* pszAddress, DWORD nFlags)
{
    return Guarded(0, [&] {
        if (!pszAddress) return 0;
        CInternetFile from(pszAddress, nFlags, kLongestSilence, CInternetFile::silence);
        const auto file = ReadChartFile(from);
        // Without a chart handle the call only tells whether a complete chart file can be read
        // there; its state is not examined.
        if (!file || !hChart) return int(file.has_value());
        return OnChart(hChart, 0, [&](RBaseEnt& chart) { return LoadForeignState(chart, *file); });
    });
}

int CQCALL CQappendfromURLW(int hChart, const wchar_t* pszAddress, DWORD nFlags)
{
    if (!pszAddress || !hChart) return 0;
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        CInternetFile from(pszAddress, nFlags, kLongestSilence, CInternetFile::silence);
        CAppendDataSet set;
        if (!ReadAppendData(from, set)) return 0;
        chart.m_AppendData = std::move(set);
        // With m_bNoAutoAppend the data just wait in m_AppendData and the result is 1.
        return chart.m_AppendData.m_bNoAutoAppend ? 1 : chart.AppendData();
    });
}

int CQCALL CQloadfromURLA(int hChart, const char* pszAddress, DWORD nFlags)
{
    return Guarded(0, [&] { return CQloadfromURLW(hChart, CWideText(pszAddress), nFlags); });
}

int CQCALL CQappendfromURLA(int hChart, const char* pszAddress, DWORD nFlags)
{
    return Guarded(0, [&] { return CQappendfromURLW(hChart, CWideText(pszAddress), nFlags); });
}
