#include "export/ExportStep.h"

#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "core/RBaseEnt.h"
#include "export/Exporters.h"
#include "export/OutputColors.h"
#include "export/PrintDialog.h"
#include "export/TextExportDialog.h"

namespace {

// Null on the clipboard, where there is one.
struct FormatRow {
    int nFormat;
    int (*pToClipboard)(RBaseEnt&, const SIZE&);
    int (*pToFile)(RBaseEnt&, const SIZE&, const wchar_t* pszFile);
    bool (*pPlainColors)(const RBaseEnt&); // white texts and bitmaps don't belong on paper
};

constexpr auto kAlways = [](const RBaseEnt&) { return true; };
constexpr auto kNever = [](const RBaseEnt&) { return false; };

constexpr FormatRow kFormats[] = {
    {kEmf, [](RBaseEnt& c, const SIZE& size) { return CopyEmfToClipboard(c, size, c.m_Export.nEmfType, c.m_Export.nEmfReference, c.m_Export.bEmfBackground); },
     [](RBaseEnt& c, const SIZE& size, const wchar_t* file) { return CopyEmfToFile(c, size, file, c.m_Export.nEmfType, c.m_Export.nEmfReference, c.m_Export.bEmfBackground); },
     [](const RBaseEnt& c) { return !c.m_Export.bEmfBackground; }},
    {kWmf, CopyMetaToClipboard, CopyMetaToFile, kAlways},
    {kBmp, CopyBitmapToClipboard, CopyBitmapToFile, kNever},
    {kJpg, CopyBitmapToClipboard, CopyJpegToFile, kNever}, // no program reads a JPEG from the clipboard
    {kPng, CopyPngToClipboard, CopyPngToFile, kNever},
    {kSvg, [](RBaseEnt&, const SIZE&) { return 0; }, [](RBaseEnt& c, const SIZE& size, const wchar_t* file) { return CopySvgToFile(c, size, file, FALSE); }, kAlways},
};

// In 0.01 mm, or pixels.
SIZE GetSize(const ExportChoice& choice)
{
    constexpr float kLongerSide = 20320; // 8 inches
    float factor = 1;
    switch (choice.nUnit) {
    case kMillimeters: factor = 100; break;
    case kInches: factor = 2540; break;
    case kPoints: factor = 35.27777f; break;
    default:
        if (choice.nFormat == kWmf && choice.nDestination != kPrinter) factor = kLongerSide / std::max(choice.fWidth, choice.fHeight);
    }
    return {ToInt(double(choice.fWidth * factor)), ToInt(double(choice.fHeight * factor))};
}

// A metafile of no particular size: text in proportion, 1200 dots an inch.
class CFreeSize {
public:
    CFreeSize(RBaseEnt& chart, bool bFree)
        : c(chart), m_nDpi(chart.m_Export.nDpi), m_nDpiX(chart.m_ExportPass.nRenderDpiX), m_nDpiY(chart.m_ExportPass.nRenderDpiY), m_bFixedFontSize(chart.m_bFixedFontSize)
    {
        if (!bFree) return;
        c.m_bFixedFontSize = c.m_bCurFixedFontSize = c.m_Export.nDpi = 0;
        c.m_ExportPass.nRenderDpiX = c.m_ExportPass.nRenderDpiY = 1200;
    }
    ~CFreeSize()
    {
        c.m_Export.nDpi = m_nDpi;
        c.m_ExportPass.nRenderDpiX = m_nDpiX;
        c.m_ExportPass.nRenderDpiY = m_nDpiY;
        c.m_bFixedFontSize = c.m_bCurFixedFontSize = m_bFixedFontSize;
    }
    CFreeSize(const CFreeSize&) = delete;
    CFreeSize& operator=(const CFreeSize&) = delete;

private:
    RBaseEnt& c;
    int m_nDpi, m_nDpiX, m_nDpiY, m_bFixedFontSize;
};

class CPlainColors {
public:
    CPlainColors(RBaseEnt& chart, bool bPlain) : m_pChart(bPlain ? &chart : nullptr)
    {
        if (m_pChart) SaveOutputColors(chart);
    }
    ~CPlainColors()
    {
        if (m_pChart) RestoreOutputColors(*m_pChart);
    }
    CPlainColors(const CPlainColors&) = delete;
    CPlainColors& operator=(const CPlainColors&) = delete;

private:
    RBaseEnt* m_pChart;
};

} // namespace

void PerformExport(RBaseEnt& chart, const ExportChoice& choice)
{
    const SIZE size = GetSize(choice);
    if (choice.nDestination == kPrinter) {
        LaunchPrintDialog(chart, size, choice.nUnit == kOwnUnit);
        return;
    }
    const bool file = choice.nDestination == kFile;
    if (choice.nFormat == kText) {
        LaunchTextExport(chart, file, choice.strFile.c_str());
        return;
    }
    for (const FormatRow& format : kFormats) {
        if (format.nFormat != choice.nFormat) continue;
        const CPlainColors colors(chart, format.pPlainColors(chart));
        const CFreeSize free(chart, choice.nFormat == kWmf && choice.nUnit == kOwnUnit);
        file ? format.pToFile(chart, size, choice.strFile.c_str()) : format.pToClipboard(chart, size);
    }
    if (!chart.GetSafeHwnd()) return;
    chart.ResetImage(0, 0, 0); // in its own colours again
    RequestRepaint(chart);
}
