#include "core/Export.h"
#include "export/Clipboard.h"
#include "export/EmfPicture.h"
#include "export/Exporters.h"
#include "export/OutputSize.h"
#include "export/PictureFile.h"

// Enhanced metafiles: to files, the clipboard, a handle and memory blocks. Sizes are in 0.01 mm.
namespace {

HENHMETAFILE ToHandle(const std::vector<BYTE>& bits)
{
    return bits.empty() ? nullptr : SetEnhMetaFileBits(UINT(bits.size()), bits.data());
}

} // namespace

int CopyEmfToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile, int nKind, int nReference, BOOL bBackground)
{
    if (!pszFile || !*pszFile) return Refuse();
    const std::vector<BYTE> bits = RenderEmf(chart, size, {nKind, nReference, bBackground != 0});
    return !bits.empty() && WritePictureFile(chart, pszFile, bits);
}

int CopyEmfToClipboard(RBaseEnt& chart, const SIZE& size, int nKind, int nReference, BOOL bBackground)
{
    CEnhMetaFile picture(ToHandle(RenderEmf(chart, size, {nKind, nReference, bBackground != 0})));
    CClipboard clipboard(chart.GetSafeHwnd());
    if (!clipboard.Put(CF_ENHMETAFILE, HENHMETAFILE(picture))) return 0;
    picture.Detach(); // the clipboard's now
    return 1;
}

int CQCALL CQcopyemftofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile, int nKind, int nReference, BOOL bBackground, int)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pSize ? CopyEmfToFile(chart, *pSize, pszFile, nKind, nReference, bBackground) : int(Refuse()); });
}

int CQCALL CQcopyemftofileA(int hChart, const SIZE* pSize, const char* pszFile, int nKind, int nReference, BOOL bBackground, int nReserved)
{
    return Guarded(0, [&] { return CQcopyemftofileW(hChart, pSize, CWideText(pszFile), nKind, nReference, bBackground, nReserved); });
}

int CQCALL CQcopyemftoclipboard(int hChart, const SIZE* pSize, int nKind, int nReference, BOOL bBackground, int)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pSize ? CopyEmfToClipboard(chart, *pSize, nKind, nReference, bBackground) : int(Refuse()); });
}

HENHMETAFILE CQCALL CQgetenhancedmeta(int hChart, const SIZE* pSize, int nKind, int nReference, BOOL bBackground, int)
{
    return OnChart(hChart, HENHMETAFILE(), [&](RBaseEnt& chart) { return pSize ? ToHandle(RenderEmf(chart, *pSize, {nKind, nReference, bBackground != 0})) : (Refuse(), nullptr); });
}

int CQCALL CQcopyemftohglobal(int hChart, const SIZE* pSize, int nKind, int nReference, BOOL bBackground, int, HGLOBAL* phBlock)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        if (!pSize || !phBlock) return int(Refuse());
        const std::vector<BYTE> bits = RenderEmf(chart, *pSize, {nKind, nReference, bBackground != 0});
        if (bits.empty()) return 0;
        CGlobalBlock block(bits);
        if (!block) return 0;
        *phBlock = block.Detach();
        return int(bits.size());
    });
}
