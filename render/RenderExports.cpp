#include "core/Export.h"
#include "render/PictureJoin.h"
#include "render/TableAnnotations.h"
#include "render/TextMetrics.h"
#include "render/WindowPainting.h"

// Windows' own playback never returns from a damaged picture: it gets a copy of what is sound.
void CQCALL CQplaymetafile(int hChart, HDC hDC, HMETAFILE hPicture)
{
    OnChart(hChart, 0, [&](RBaseEnt& chart) {
        if (chart.m_Render.nMode != 0 || hPicture == chart.m_Picture.hPicture) return PlayChartMetafile(chart, hDC, hPicture), 1;
        const PictureWords words = GetPictureWords(hPicture);
        const PicturePart parts[] = {{&words}};
        if (const CMetaFile sound = JoinPictures(parts)) PlayChartMetafile(chart, hDC, sound);
        return 1;
    });
}

int CQCALL CQgettextmetricsW(int hChart, int nWidth, int nHeight, int nExportMode, BOOL bFixedFontSize, const wchar_t* pszText,
                             const wchar_t* pszFace, BOOL bBold, BOOL bItalic, BOOL bUnderline, int nFontSize, float fScale,
                             BOOL bVertical, int* pnWidth, int* pnHeight)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        const SIZE size = CalcTextMetrics(chart, {.nWidth = nWidth,
                                                 .nHeight = nHeight,
                                                 .bExport = nExportMode == 1,
                                                 .bFixedSize = bFixedFontSize != 0,
                                                 .Text = pszText ? pszText : L"",
                                                 .Font = {pszFace ? pszFace : L"", bBold, bItalic, bUnderline},
                                                 .nFontSize = nFontSize,
                                                 .fScale = fScale,
                                                 .bVertical = bVertical != 0});
        if (pnWidth) *pnWidth = size.cx;
        if (pnHeight) *pnHeight = size.cy;
        return 1;
    });
}

int CQCALL CQgettextmetricsA(int hChart, int nWidth, int nHeight, int nExportMode, BOOL bFixedFontSize, const char* pszText,
                             const char* pszFace, BOOL bBold, BOOL bItalic, BOOL bUnderline, int nFontSize, float fScale,
                             BOOL bVertical, int* pnWidth, int* pnHeight)
{
    return Guarded(0, [&] {
        return CQgettextmetricsW(hChart, nWidth, nHeight, nExportMode, bFixedFontSize, CWideText(pszText), CWideText(pszFace), bBold,
                                 bItalic, bUnderline, nFontSize, fScale, bVertical, pnWidth, pnHeight);
    });
}

int CQCALL CQallocateindmemory(int hChart)
{
    return OnChart(hChart, 0, [](RBaseEnt& chart) { return int(AllocateMemoryImage(chart)); });
}

int CQCALL CQdrawtable(int hChart, int nTable, HDC hDC)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        if (nTable < 0 || nTable >= kTables) return 0;
        DrawTableAlone(chart, nTable, hDC);
        return 1;
    });
}
