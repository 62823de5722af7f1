#include "classlib/Archive.h"
#include "core/ChartState.h"
#include "core/Export.h"
#include "export/Clipboard.h"
#include "export/OutputSize.h"

namespace {

// The form in which a control of a program's form keeps its properties: a fixed head, then the state.
std::vector<BYTE> MakeStream(RBaseEnt& chart)
{
    const std::vector<BYTE> state = StoreState(chart);
    CMemFile file;
    CArchive archive(file, CArchive::store);
    archive << 0x00010000;                // version 1.0
    archive << 3175 << 3175;              // size in hundredths of a millimetre
    archive << 0x60 << short(0) << BYTE(1); // two properties follow: no border, enabled
    archive << DWORD(state.size());
    archive.Write(state.data(), state.size());
    return file.Detach();
}

} // namespace

int CQCALL CQserializetofileW(int hChart, const wchar_t* pszFile)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        if (!pszFile) return int(Refuse());
        return int(WriteWhole(pszFile, MakeStream(chart)) == FileOutcome::written);
    });
}

int CQCALL CQserializetofileA(int hChart, const char* pszFile)
{
    return Guarded(0, [&] { return CQserializetofileW(hChart, CWideText(pszFile)); });
}

int CQCALL CQserializetohglobal(int hChart, HGLOBAL* phBlock)
{
    if (!phBlock) return Refuse();
    *phBlock = nullptr;
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        const std::vector<BYTE> stream = MakeStream(chart);
        *phBlock = CGlobalBlock(stream).Detach();
        return *phBlock ? int(stream.size()) : 0;
    });
}
