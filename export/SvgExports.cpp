#include "core/Export.h"
#include "export/Clipboard.h"
#include "export/DibImage.h"
#include "export/Exporters.h"
#include "export/ExportPass.h"
#include "export/ImageEncoders.h"
#include "export/OutputSize.h"
#include "export/PictureFile.h"
#include "export/SvgPlayer.h"
#include "render/Backgrounds.h"

#include <zlib.h>

// The chart as an SVG document, whose units are pixels of the size asked for.
namespace {

constexpr int kMost = 32767; // coordinates of a picture have 16 bits

std::vector<BYTE> Compress(std::string_view document)
{
    uLongf size = compressBound(uLong(document.size()));
    std::vector<BYTE> packed(size);
    if (compress(packed.data(), &size, reinterpret_cast<const Bytef*>(document.data()), uLong(document.size())) != Z_OK) return {};
    packed.resize(size);
    return packed;
}

// Bitmaps and gradients, which no record of the picture holds.
std::string RenderBackground(RBaseEnt& chart, const SIZE& size)
{
    if (!ShowsBackgrounds(chart)) return {};
    const std::vector<BYTE> image = EncodePng(CBackgroundImage(chart, size).GetBitmap(), 0);
    if (image.empty()) throw std::bad_alloc();
    CSvgText text;
    text.Write("<image xmlns:xlink=\"http://www.w3.org/1999/xlink\" preserveAspectRatio=\"none\" width=\"", size.cx, "\" height=\"", size.cy,
               "\" xlink:href=\"data:image/png;base64,", ToBase64(image), "\"/>\n");
    return text.Take();
}

std::vector<BYTE> RenderSvg(RBaseEnt& chart, const SIZE& size, BOOL bCompress)
{
    if (size.cx < 1 || size.cy < 1 || size.cx > kMost || size.cy > kMost) return Refuse(), std::vector<BYTE>();
    CExportPass pass(chart, CExportPass::drawing);
    const HMETAFILE picture = pass.Render(size.cx, size.cy);
    if (!picture) return {};
    SvgPlayer player(chart.m_Render.IsGdiplus(), chart.m_Picture.bGdiplusText);
    DecodeMetafile(picture, player);

    CSvgText text;
    text.Write("<?xml version=\"1.0\" encoding=\"iso-8859-1\"?>\n<svg xml:space=\"preserve\" width=\"", size.cx, "\" height=\"", size.cy,
               "\" xmlns=\"http://www.w3.org/2000/svg\" stroke-linecap=\"round\" stroke-linejoin=\"round\">\n", RenderBackground(chart, size), player.TakeElements(), "</svg>\n");
    const std::string document = text.Take();
    return bCompress ? Compress(document) : std::vector<BYTE>(document.begin(), document.end());
}

} // namespace

int CopySvgToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile, BOOL bCompress)
{
    if (!pszFile) return Refuse();
    const std::vector<BYTE> document = RenderSvg(chart, size, bCompress);
    return !document.empty() && WritePictureFile(chart, pszFile, document);
}

int CQCALL CQcopysvgtofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile, BOOL bCompress)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pSize ? CopySvgToFile(chart, *pSize, pszFile, bCompress) : int(Refuse()); });
}

int CQCALL CQcopysvgtofileA(int hChart, const SIZE* pSize, const char* pszFile, BOOL bCompress)
{
    return Guarded(0, [&] { return CQcopysvgtofileW(hChart, pSize, CWideText(pszFile), bCompress); });
}

int CQCALL CQcopysvgtohglobal(int hChart, const SIZE* pSize, HGLOBAL* phBlock, BOOL bCompress)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        if (!pSize || !phBlock) return int(Refuse());
        const std::vector<BYTE> document = RenderSvg(chart, *pSize, bCompress);
        if (document.empty()) return 0;
        CGlobalBlock block(document);
        if (!block) return 0;
        *phBlock = block.Detach();
        return int(document.size());
    });
}
