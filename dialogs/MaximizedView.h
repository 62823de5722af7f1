#pragma once

#include "classlib/Dialog.h"
#include "core/RBaseEnt.h"

// A copy of a chart on the whole screen. Nothing that is done there changes the chart.
class CMaximizeDlg : public CDialog {
public:
    explicit CMaximizeDlg(RBaseEnt& chart);

    void OnNcLButtonDown(UINT nPart, POINT pt);
    void OnSize(UINT nKind, int nWidth, int nHeight);
    void OnDestroy();

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

    BOOL OnInitDialog() override;

private:
    void ShowCopy();

    RBaseEnt& m_chart;
    int m_hCopy = 0;
};

int LaunchMaximize(RBaseEnt& chart); // 0: not allowed, or no window
