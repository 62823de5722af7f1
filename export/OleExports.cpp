#include "core/ChartState.h"
#include "core/Export.h"
#include "export/Clipboard.h"
#include "export/ExportPass.h"
#include "export/OutputSize.h"

// The chart as an embedded object of old compound documents: a metafile to show, its state, and its name.
namespace {

bool CheckSize(const SIZE& size)
{
    if (size.cx < 1 || size.cy < 1) return Refuse(50005);
    if (!HasUsableRatio(size)) return Refuse(50006);
    return true;
}

std::vector<BYTE> MakeNative(RBaseEnt& chart, const SIZE& size)
{
    const std::vector<BYTE> state = StoreState(chart);
    const WORD head[] = {0xDEDE, 1, chart.m_wObjectType, WORD(size.cx), WORD(size.cy)};
    std::vector<BYTE> native(sizeof head);
    std::memcpy(native.data(), head, sizeof head);
    native.insert(native.end(), state.begin(), state.end());
    return native;
}

// Everything is made before the clipboard loses what it held.
int CopyOleToClipboard(RBaseEnt& chart, const SIZE& size)
{
    constexpr int kMostOfPicture = 32767;
    const UINT link = RegisterClipboardFormatW(L"ObjectLink"), owner = RegisterClipboardFormatW(L"OwnerLink"), native = RegisterClipboardFormatW(L"Native");
    if (!CheckSize(size) || !link || !owner || !native) return 0;
    const COutputSize pixels = SizeToPixels(chart, size);
    if (pixels.nWidth > kMostOfPicture || pixels.nHeight > kMostOfPicture) return Refuse(50005);
    const std::vector<BYTE> bytes = MakeNative(chart, size);
    CGlobalBlock state(bytes);
    static constexpr wchar_t names[20] = L"Test\0 \0 \0"; // class, document and item
    CGlobalBlock named({reinterpret_cast<const BYTE*>(names), sizeof names});

    CExportPass pass(chart, CExportPass::metafile);
    if (!pass.Render(pixels.nWidth, pixels.nHeight)) return 0;
    CMetaFile metafile = pass.Detach();
    const METAFILEPICT picture{MM_ANISOTROPIC, size.cx, size.cy, metafile};
    CGlobalBlock shown({reinterpret_cast<const BYTE*>(&picture), sizeof picture});
    CClipboard clipboard(chart.GetSafeHwnd());
    if (!state || !named || !clipboard.Put(CF_METAFILEPICT, shown)) return 0;
    metafile.Detach(); // the clipboard's now
    if (clipboard.Put(native, state) && clipboard.Put(owner, named)) return 1;
    EmptyClipboard(); // all three or nothing
    return 0;
}

} // namespace

int CQCALL CQcopyoletoclipboard(int hChart, const SIZE* pSize)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pSize ? CopyOleToClipboard(chart, *pSize) : int(Refuse()); });
}
