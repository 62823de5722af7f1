#pragma once

#include "charts/graph/Graph.h"
#include "core/Export.h"

#include <functional>

// A window of a host with a chart in it. It notes what the chart tells it and may answer.
class HostedChart {
public:
    std::vector<int> notes;                 // codes of notifications; scroll messages passed on by their number
    std::function<void(int nCode)> Answer;
    int nRepaints = 0;                      // asked of this window for another one's chart

    explicit HostedChart(unsigned nType = CQO_GRAPH, int nWidth = 600, int nHeight = 400)
    {
        static const bool ready = Register();
        (void)ready;
        m_hHost = CreateWindowW(L"InteractHost", L"", WS_POPUP | WS_VISIBLE, 0, 0, nWidth, nHeight, nullptr, nullptr, nullptr, nullptr);
        SetWindowLongPtrW(m_hHost, GWLP_USERDATA, LONG_PTR(this));
        const RECT place{0, 0, nWidth, nHeight};
        m_hChart = CQcreate(nType, WS_VISIBLE, &place, m_hHost, 7);
    }
    ~HostedChart()
    {
        Answer = nullptr;
        if (Exists()) CQdestroy(m_hChart);
        DestroyWindow(m_hHost);
    }

    bool   Exists() const { return App().m_Charts.Find(m_hChart) != nullptr; }
    int    Handle() const { return m_hChart; }
    HWND   Parent() const { return m_hHost; }
    HWND   Window() const { return HWND(INT_PTR(m_hChart)); }
    Graph& Chart() const { return static_cast<Graph&>(*App().m_Charts.Find(m_hChart)); }

    // Subsets of a rising and falling curve.
    void SetData(int nSubsets, int nPoints)
    {
        Graph& chart = Chart();
        chart.m_nSubsets = nSubsets;
        chart.m_nPoints = nPoints;
        chart.m_aSubsetsPerAxis = {unsigned(nSubsets)};
        std::vector<float> values;
        for (int n = 0; n < nSubsets * nPoints; ++n) values.push_back(float(10 + n % nPoints % 7 + n / nPoints));
        chart.m_YData.aFloats.SetFromBuffer(values.data(), int(values.size()));
    }
    void Draw()
    {
        CQreinitialize(m_hChart);
        CQresetimage(m_hChart, 0, 0);
        UpdateWindow(Window());
        notes.clear();
    }

    LRESULT Send(UINT nMessage, WPARAM wParam = 0, LPARAM lParam = 0) const { return SendMessageW(Window(), nMessage, wParam, lParam); }
    void    Mouse(UINT nMessage, int x, int y, WPARAM nKeys = 0) const { Send(nMessage, nKeys, MAKELPARAM(x, y)); }
    void    DragMouse(POINT from, POINT to) const
    {
        Mouse(WM_LBUTTONDOWN, from.x, from.y);
        Mouse(WM_MOUSEMOVE, (from.x + to.x) / 2, (from.y + to.y) / 2, MK_LBUTTON);
        Mouse(WM_MOUSEMOVE, to.x, to.y, MK_LBUTTON);
        Mouse(WM_LBUTTONUP, to.x, to.y);
    }
    bool HasNote(int nCode) const { return std::find(notes.begin(), notes.end(), nCode) != notes.end(); }

private:
    static bool Register()
    {
        App().m_hInstance = GetModuleHandleW(nullptr);
        App().InitInstance();
        WNDCLASSW wc{};
        wc.lpfnWndProc = Procedure;
        wc.lpszClassName = L"InteractHost";
        return RegisterClassW(&wc) != 0;
    }
    static LRESULT CALLBACK Procedure(HWND hWnd, UINT nMessage, WPARAM wParam, LPARAM lParam)
    {
        const auto host = reinterpret_cast<HostedChart*>(GetWindowLongPtrW(hWnd, GWLP_USERDATA));
        if (host && nMessage == CQM_REPAINT) return ++host->nRepaints, 0;
        if (host && (nMessage == WM_COMMAND || nMessage == WM_VSCROLL || nMessage == WM_HSCROLL)) {
            const int code = nMessage == WM_COMMAND ? HIWORD(wParam) : int(nMessage);
            host->notes.push_back(code);
            if (host->Answer) host->Answer(code);
            return 0;
        }
        return DefWindowProcW(hWnd, nMessage, wParam, lParam);
    }

    HWND m_hHost;
    int m_hChart = 0;
};
