#include "core/Export.h"
#include "export/Clipboard.h"
#include "export/Exporters.h"
#include "export/ImageEncoders.h"
#include "export/OutputSize.h"
#include "export/PictureFile.h"

// Bitmaps, JPEG and PNG: to the clipboard, to files and to memory blocks. Sizes are in pixels.
namespace {

constexpr int kLeast = 32, kMostOnClipboard = 4000, kMost = 15000;

bool IsWithin(const SIZE& size, int nMost)
{
    return size.cx >= kLeast && size.cx <= nMost && size.cy >= kLeast && size.cy <= nMost;
}

// The small formats say what is wrong with a size; files and blocks of JPEG and PNG do not.
bool CheckBitmapSize(const SIZE& size)
{
    if (!IsWithin(size, kMostOnClipboard)) return Refuse(50020);
    if (!HasUsableRatio(size)) return Refuse(50006);
    return true;
}

enum class Format { jpeg, png };

std::vector<BYTE> RenderImage(RBaseEnt& chart, const SIZE& size, Format format, HDC hReference = nullptr)
{
    if (!IsWithin(size, kMost) || !HasUsableRatio(size)) return Refuse(), std::vector<BYTE>();
    const auto bitmap = RenderRgbBitmap(chart, size.cx, size.cy, hReference);
    if (!bitmap) return {};
    const int dpi = chart.m_Export.nDpi;
    return format == Format::png ? EncodePng(*bitmap, dpi) : EncodeJpeg(*bitmap, dpi, chart.m_Export.nJpegQuality);
}

int CopyImageToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile, Format format)
{
    if (!pszFile) return Refuse();
    const std::vector<BYTE> image = RenderImage(chart, size, format);
    return !image.empty() && WritePictureFile(chart, pszFile, image);
}

int CopyImageToBlock(int hChart, const SIZE* pSize, HGLOBAL* phBlock, Format format, HDC hReference)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        if (!pSize || !phBlock) return int(Refuse());
        const std::vector<BYTE> image = RenderImage(chart, *pSize, format, hReference);
        if (image.empty()) return 0;
        CGlobalBlock block(image);
        if (!block) return 0;
        *phBlock = block.Detach();
        return int(image.size());
    });
}

// A packed DIB becomes a file behind 14 bytes.
std::vector<BYTE> ToBitmapFile(std::span<const BYTE> dib)
{
    BITMAPINFOHEADER info;
    std::memcpy(&info, dib.data(), sizeof info);
    const DWORD head = sizeof(BITMAPFILEHEADER);
    const BITMAPFILEHEADER header{0x4D42, DWORD(head + dib.size()), 0, 0, DWORD(head + dib.size() - info.biSizeImage)};
    std::vector<BYTE> file(head + dib.size());
    std::memcpy(file.data(), &header, head);
    std::memcpy(file.data() + head, dib.data(), dib.size());
    return file;
}

} // namespace

int CopyPngToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile)
{
    return CopyImageToFile(chart, size, pszFile, Format::png);
}

int CopyJpegToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile)
{
    return CopyImageToFile(chart, size, pszFile, Format::jpeg);
}

int CopyPngToClipboard(RBaseEnt& chart, const SIZE& size)
{
    if (!CheckBitmapSize(size)) return 0;
    return PutOnClipboard(chart.GetSafeHwnd(), RegisterClipboardFormatW(L"PNG"), RenderImage(chart, size, Format::png));
}

int CopyBitmapToClipboard(RBaseEnt& chart, const SIZE& size)
{
    return CheckBitmapSize(size) && PutOnClipboard(chart.GetSafeHwnd(), CF_DIB, RenderPackedDib(chart, size.cx, size.cy));
}

int CopyBitmapToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile)
{
    if (!CheckBitmapSize(size)) return 0;
    if (!pszFile) return Refuse(50019);
    const std::vector<BYTE> dib = RenderPackedDib(chart, size.cx, size.cy);
    return !dib.empty() && WritePictureFile(chart, pszFile, ToBitmapFile(dib));
}

int CQCALL CQcopypngtofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pSize ? CopyPngToFile(chart, *pSize, pszFile) : int(Refuse()); });
}

int CQCALL CQcopypngtofileA(int hChart, const SIZE* pSize, const char* pszFile)
{
    return Guarded(0, [&] { return CQcopypngtofileW(hChart, pSize, CWideText(pszFile)); });
}

int CQCALL CQcopyjpegtofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pSize ? CopyJpegToFile(chart, *pSize, pszFile) : int(Refuse()); });
}

int CQCALL CQcopyjpegtofileA(int hChart, const SIZE* pSize, const char* pszFile)
{
    return Guarded(0, [&] { return CQcopyjpegtofileW(hChart, pSize, CWideText(pszFile)); });
}

int CQCALL CQcopypngtohglobal(int hChart, const SIZE* pSize, HGLOBAL* phBlock, HDC hReference)
{
    return CopyImageToBlock(hChart, pSize, phBlock, Format::png, hReference);
}

int CQCALL CQcopyjpegtohglobal(int hChart, const SIZE* pSize, HGLOBAL* phBlock)
{
    return CopyImageToBlock(hChart, pSize, phBlock, Format::jpeg, nullptr);
}

int CQCALL CQcopypngtoclipboard(int hChart, const SIZE* pSize)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pSize ? CopyPngToClipboard(chart, *pSize) : int(Refuse()); });
}

int CQCALL CQcopybitmaptoclipboard(int hChart, const SIZE* pSize)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pSize ? CopyBitmapToClipboard(chart, *pSize) : int(Refuse()); });
}

// The clipboard has no JPEG form that programs read: it gets the bitmap.
int CQCALL CQcopyjpegtoclipboard(int hChart, const SIZE* pSize)
{
    return CQcopybitmaptoclipboard(hChart, pSize);
}

int CQCALL CQcopybitmaptofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pSize ? CopyBitmapToFile(chart, *pSize, pszFile) : int(Refuse()); });
}

int CQCALL CQcopybitmaptofileA(int hChart, const SIZE* pSize, const char* pszFile)
{
    return Guarded(0, [&] { return CQcopybitmaptofileW(hChart, pSize, CWideText(pszFile)); });
}
