#include "export/PrintJob.h"

#include "core/Module.h"
#include "export/DeviceDrawing.h"
#include "export/PrintDocument.h"
#include "export/PrintProgress.h"
#include "export/PrintStyle.h"
#include "interact/ChartDialogs.h"

namespace {

enum Message : UINT { kNoDevice = 61737, kNoRaster, kNotStarted };

bool g_bPrinting = false;

// Given to Windows, which calls it while it spools.
BOOL CALLBACK PrintAbortProc(HDC, int)
{
    CPrintProgressDlg::HandleMessages();
    return !CPrintProgressDlg::IsCancelled();
}

// Only the progress dialog takes input.
class CDisabledChart {
public:
    explicit CDisabledChart(const RBaseEnt& chart) : m_aWindows{chart.m_hWndHost, chart.GetSafeHwnd()} { Enable(FALSE); }
    ~CDisabledChart() { Enable(TRUE); }
    CDisabledChart(const CDisabledChart&) = delete;
    CDisabledChart& operator=(const CDisabledChart&) = delete;

private:
    void Enable(BOOL bEnable) const
    {
        for (HWND window : m_aWindows)
            if (IsWindow(window)) EnableWindow(window, bEnable);
    }

    HWND m_aWindows[2];
};

class PrintJob {
public:
    PrintJob(RBaseEnt& chart, PrintOrder& order)
        : c(chart), m_order(order), m_hWnd(chart.GetSafeHwnd()), m_dc(OpenPrinterDC(order.printer, order.settings)), m_nFirstPos(chart.m_nSubsetScrollPos)
    {
    }

    bool Run()
    {
        constexpr int kRaster = DT_RASDISPLAY | DT_RASPRINTER;
        if (!m_dc) return Report(kNoDevice);
        if (!(GetDeviceCaps(m_dc, TECHNOLOGY) & kRaster)) return Report(kNoRaster);
        CPrintProgressDlg progress(m_order.strTitle);
        const CWnd::CRunning running(progress);
        c.m_OpenDialogs.BeginModal(progress); // it ends with the chart
        const bool printed = PrintWith(progress);
        c.m_OpenDialogs.EndModal();
        return printed;
    }

private:
    bool PrintWith(CPrintProgressDlg& progress)
    {
        const CDisabledChart disabled(c);
        if (!progress.Create(m_hWnd)) return false;
        SetAbortProc(m_dc, PrintAbortProc);
        CPrintDocument document(m_dc, m_order.strTitle);
        if (!document.IsOpen()) {
            const DWORD error = GetLastError(); // a printer that writes files has asked for a name
            return error != ERROR_CANCELLED && error != ERROR_PRINT_CANCELLED && Report(kNotStarted);
        }
        ShowWindow(progress.GetSafeHwnd(), SW_SHOW);
        UpdateWindow(progress.GetSafeHwnd());
        progress.SetFocus();
        const bool printed = PrintPages(document, progress);
        ScrollTo(m_nFirstPos);
        if (!printed && !CPrintProgressDlg::IsCancelled()) return false;
        return document.End() || CPrintProgressDlg::IsCancelled();
    }

    bool PrintPages(CPrintDocument& document, const CPrintProgressDlg& progress)
    {
        const RECT place = m_order.bFullPage ? GetFullPage(m_dc) : GetPageCentre(m_dc, m_order.size);
        for (int page = 0;; ++page) {
            if (!document.PrintPage([&] { return DrawOnDevice(c, m_dc, place); })) return false;
            CPrintProgressDlg::HandleMessages();
            if (CPrintProgressDlg::IsCancelled() || !Exists()) return false;
            if (page == m_order.nFurtherPages) return true;
            ScrollTo(std::min(c.m_nSubsetScrollPos + c.Look().nScrollingSubsets, c.m_Scroll.nSubsetPositions));
            SendMessageW(progress.GetSafeHwnd(), kNextPage, 0, 0);
        }
    }

    void ScrollTo(int nPos)
    {
        if (!c.m_Scroll.bSubsets || !Exists()) return;
        c.m_nSubsetScrollPos = nPos;
        c.SetScrollPos(c.m_bRotated ? SB_HORZ : SB_VERT, nPos);
    }

    bool Exists() const { return c.GetSafeHwnd() == m_hWnd; } // the host may destroy the chart meanwhile

    bool Report(Message message) const
    {
        ShowMessage(m_hWnd, message, MB_OK | MB_ICONSTOP);
        return false;
    }

    RBaseEnt& c;
    PrintOrder& m_order;
    const HWND m_hWnd;
    const CDC m_dc;
    const int m_nFirstPos;
};

} // namespace

bool IsPrinting()
{
    return g_bPrinting;
}

bool PrintChart(RBaseEnt& chart, PrintOrder& order)
{
    if (g_bPrinting) return false;
    struct Busy {
        Busy() { g_bPrinting = true; }
        ~Busy() { g_bPrinting = false; }
    } const busy;

    const HWND hWnd = chart.GetSafeHwnd();
    const bool printed = PrintJob(chart, order).Run();
    if (chart.GetSafeHwnd() != hWnd) return printed;
    if (chart.m_Print.nSavedViewingStyle != -1)
        RestoreViewingStyle(chart);
    else
        chart.ResetImage(0, 0, 0); // at the subset page of before
    if (const HWND shown = chart.m_hWndHost ? chart.m_hWndHost : hWnd) {
        InvalidateRect(shown, nullptr, FALSE);
        SetFocus(shown);
    }
    return printed;
}
