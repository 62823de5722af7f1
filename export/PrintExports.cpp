#include "core/Export.h"
#include "export/ChartTitle.h"
#include "export/DeviceDrawing.h"
#include "export/OutputSize.h"
#include "export/PrintDocument.h"

// Printing without a dialog. Lengths are in 0.01 mm; no size stands for the whole page.
namespace {

bool CheckSize(const SIZE& size)
{
    if (!size.cx && !size.cy) return true;
    if (!size.cy || (size.cx < 0 && size.cy < 0)) return Refuse(50005);
    if (!HasUsableRatio(size)) return Refuse(50006);
    return true;
}

} // namespace

int CQCALL CQprintgraph(int hChart, int nWidth, int nHeight, int nOrientation)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        const SIZE size{nWidth, nHeight};
        if (!CheckSize(size)) return 0;
        const auto printer = FindDefaultPrinter();
        if (!printer) {
            SetLastError(ERROR_PRINTER_NOT_FOUND);
            return 0;
        }
        CDevMode settings(printer->strName);
        if (!settings) return 0;
        settings.SetOrientation(nOrientation);
        const CDC dc = OpenPrinterDC(*printer, settings);
        CPrintDocument document(dc, GetPrintTitle(chart));
        if (!document.IsOpen()) return 0;
        const RECT place = nWidth ? GetPageCentre(dc, size) : GetFullPage(dc);
        return int(document.PrintPage([&] { return DrawOnDevice(chart, dc, place); }) && document.End());
    });
}

int CQCALL CQprintgraphEx(int hChart, HDC hDC, int nWidth, int nHeight, int nX, int nY)
{
    if (!hDC) return 0;
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        const SIZE size{nWidth, nHeight};
        if (!CheckSize(size)) return 0;
        const int saved = SaveDC(hDC);
        if (!saved) return 0;
        const bool drawn = DrawOnDevice(chart, hDC, nWidth ? GetPagePlace(hDC, size, {nX, nY}) : GetFullPage(hDC));
        return int(RestoreDC(hDC, saved) && drawn);
    });
}
