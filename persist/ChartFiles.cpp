/*
 * Writes the state of a chart to a disk file and brings it back, either into a chart that exists
 * or into one created for it. A file is a 44-byte head followed by the bytes of StoreState, and
 * ReadChartFile checks that both are complete before the state reaches a chart. Loading compares
 * object types, hands the bytes to LoadState and then resets the image. The functions for 8-bit
 * paths widen the text and call their wide twins.
 */
#include "persist/ChartFile.h"

#include "core/ChartState.h"
#include "core/ChartTypes.h"
#include "core/Export.h"
#include "export/OutputSize.h"

#include <cstring>

namespace {

// Copied to and from files as raw bytes, so the order and widths of these fields are the file
// format: nLength sits at offset 8 and the state starts at 44.
struct Head {
    WORD  wVersion = 3;
    WORD  wReserved = 0;
    DWORD nObjectType = 0;
    DWORD nLength = 0; // of the state that follows
    BYTE  aReserved[32] = {};
};
static_assert(sizeof(Head) == 44);

std::optional<ChartFile> ReadFromDisk(const wchar_t* pszFile)
{
    if (!pszFile) return Refuse(), std::nullopt;
    CDiskFile file(pszFile, CDiskFile::read);
    return ReadChartFile(file);
}

int LoadAndRender(RBaseEnt& chart, const ChartFile& file)
{
    // LoadState reads the rows of the chart's own type and does not compare types, so a state of
    // another type has to be turned away first.
    if (file.nObjectType != chart.m_wObjectType) return SetLastError(ERROR_INVALID_DATA), 0;
    if (!LoadState(chart, file.aState)) return 0;
    chart.Reinitialize();
    chart.ResetImage(0, 0, 0);
    return 1;
}

} // namespace

std::optional<ChartFile> ReadChartFile(CFile& file)
{
    Head head;
    if (file.Read(&head, sizeof head) != sizeof head) return SetLastError(ERROR_INVALID_DATA), std::nullopt;
    ChartFile chart{head.nObjectType, ReadBytes(file, head.nLength)};
    if (chart.aState.size() != head.nLength) return SetLastError(ERROR_INVALID_DATA), std::nullopt;
    return chart;
}

int CQCALL CQsavetofileW(int hChart, const wchar_t* pszFile)
{
    return Guarded(0, [&] {
        if (!pszFile) return int(Refuse());
        return OnChart(hChart, 0, [&](RBaseEnt& chart) {
            const std::vector<BYTE> state = StoreState(chart);
            Head head;
            head.nObjectType = chart.m_wObjectType;
            head.nLength = DWORD(state.size());
            std::vector<BYTE> file(sizeof head);
            std::memcpy(file.data(), &head, sizeof head);
            file.insert(file.end(), state.begin(), state.end());
            return int(WriteWhole(pszFile, file) == FileOutcome::written);
        });
    });
}

int CQCALL CQloadfromfileW(int hChart, const wchar_t* pszFile)
{
    return Guarded(0, [&] {
        const auto file = ReadFromDisk(pszFile);
        return file ? OnChart(hChart, 0, [&](RBaseEnt& chart) { return LoadAndRender(chart, *file); }) : 0;
    });
}

int CQCALL CQcreatefromfileW(const wchar_t* pszFile, HWND hParent, const RECT* pRect, UINT nControlId)
{
    return Guarded(0, [&] {
        if (!hParent) return SetLastError(ERROR_INVALID_WINDOW_HANDLE), 0;
        if (!pRect) return int(Refuse());
        const auto file = ReadFromDisk(pszFile);
        if (!file) return 0;
        if (!FindChartType(int(file->nObjectType))) return SetLastError(ERROR_INVALID_DATA), 0;
        const int hChart = CQcreate(file->nObjectType, WS_VISIBLE, pRect, hParent, nControlId);
        if (!hChart) return 0;
        if (OnChart(hChart, 0, [&](RBaseEnt& chart) { return LoadAndRender(chart, *file); })) return hChart;
        // The chart was made for this file alone, so a failed load takes it away again and the
        // caller gets 0 instead of its handle.
        CQdestroy(hChart);
        return 0;
    });
}

int CQCALL CQsavetofileA(int hChart, const char* pszFile)
{
    // The temporary CWideText lives until the call returns, which keeps the widened path valid
    // throughout.
    return Guarded(0, [&] { return CQsavetofileW(hChart, CWideText(pszFile)); });
}

int CQCALL CQloadfromfileA(int hChart, const char* pszFile)
{
    return Guarded(0, [&] { return CQloadfromfileW(hChart, CWideText(pszFile)); });
}

int CQCALL CQcreatefromfileA(const char* pszFile, HWND hParent, const RECT* pRect, UINT nControlId)
{
    return Guarded(0, [&] { return CQcreatefromfileW(CWideText(pszFile), hParent, pRect, nControlId); });
}
