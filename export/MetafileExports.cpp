#include "core/Export.h"
#include "export/Clipboard.h"
#include "export/Exporters.h"
#include "export/ExportPass.h"
#include "export/OutputSize.h"
#include "export/PictureFile.h"

// Windows metafiles, to the clipboard and to files. Sizes are in 0.01 mm.
namespace {

constexpr int kMostInHeader = 32767;

bool CheckSize(const SIZE& size)
{
    if (!size.cx || !size.cy) return Refuse(50005);
    if (!HasUsableRatio(size)) return Refuse(50006);
    return true;
}

bool IsPositive(const SIZE& size)
{
    if (size.cx >= 1 && size.cy >= 1) return true;
    return Refuse(50005);
}

struct SizedMetafile {
    COutputSize size;
    CMetaFile picture; // null when it cannot be drawn
};

SizedMetafile Render(RBaseEnt& chart, const SIZE& size)
{
    const COutputSize output = SizeToPixels(chart, size);
    if (output.nWidth > kMostInHeader || output.nHeight > kMostInHeader) return Refuse(50005), SizedMetafile{output, CMetaFile()};
    CExportPass pass(chart, CExportPass::metafile);
    const bool drawn = pass.Render(output.nWidth, output.nHeight) != nullptr;
    return {output, drawn ? pass.Detach() : CMetaFile()};
}

#pragma pack(push, 2)
struct CPlaceableHeader {
    DWORD key = 0x9AC6CDD7;
    WORD handle = 0;
    WORD left = 0, top = 0, right, bottom;
    WORD unitsPerInch;
    DWORD reserved = 0;
    WORD checksum = 0;
};
#pragma pack(pop)
static_assert(sizeof(CPlaceableHeader) == 22);

std::vector<BYTE> ToPlaceableFile(const SizedMetafile& metafile)
{
    CPlaceableHeader header;
    header.right = WORD(metafile.size.nWidth);
    header.bottom = WORD(metafile.size.nHeight);
    header.unitsPerInch = WORD(metafile.size.nDpi);
    WORD words[10];
    std::memcpy(words, &header, sizeof words);
    for (WORD word : words) header.checksum ^= word;

    const UINT size = GetMetaFileBitsEx(metafile.picture, 0, nullptr);
    std::vector<BYTE> file(sizeof header + size);
    std::memcpy(file.data(), &header, sizeof header);
    if (!size || GetMetaFileBitsEx(metafile.picture, size, file.data() + sizeof header) != size) return {};
    return file;
}

} // namespace

int CopyMetaToClipboard(RBaseEnt& chart, const SIZE& size)
{
    if (!CheckSize(size) || !IsPositive(size)) return 0;
    CMetaFile metafile = Render(chart, size).picture;
    if (!metafile) return 0;
    const METAFILEPICT picture{MM_ANISOTROPIC, size.cx, size.cy, metafile};
    CGlobalBlock block({reinterpret_cast<const BYTE*>(&picture), sizeof picture});
    if (!CClipboard(chart.GetSafeHwnd()).Put(CF_METAFILEPICT, block)) return 0;
    metafile.Detach(); // the clipboard's now
    return 1;
}

int CopyMetaToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile)
{
    if (!CheckSize(size)) return 0;
    if (!pszFile) return Refuse(50019);
    if (!IsPositive(size)) return 0;
    const SizedMetafile metafile = Render(chart, size);
    if (!metafile.picture) return 0;
    const std::vector<BYTE> file = ToPlaceableFile(metafile);
    return !file.empty() && WritePictureFile(chart, pszFile, file);
}

int CQCALL CQcopymetatoclipboard(int hChart, const SIZE* pSize)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pSize ? CopyMetaToClipboard(chart, *pSize) : int(Refuse()); });
}

int CQCALL CQcopymetatofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pSize ? CopyMetaToFile(chart, *pSize, pszFile) : int(Refuse()); });
}

int CQCALL CQcopymetatofileA(int hChart, const SIZE* pSize, const char* pszFile)
{
    return Guarded(0, [&] { return CQcopymetatofileW(hChart, pSize, CWideText(pszFile)); });
}
