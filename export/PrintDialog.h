#pragma once

#include "core/RBaseEnt.h"
#include "export/PrintJob.h"
#include "interact/ChartDialogs.h"

// Lets the user choose the printer, the printing style and how many pages of scrolling subsets.
class CPrintDlg : public CDialog {
public:
    CPrintDlg(RBaseEnt& chart, const SIZE& size, bool bFullPage);

    PrintOrder& GetOrder() { return m_order; }

    void OnOK() override;
    void OnCancel() override;
    void OnPrinter();
    void OnSetup();
    void OnStyle();
    void OnPages(); // this page, or further ones
    void OnPageCountFocus();
    void OnHScroll(UINT nCode, UINT nPos, HWND hBar);
    void OnHelp();

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }
    BOOL OnInitDialog() override;

private:
    void ShowStyles();
    void ShowPages();
    void ShowPrinters();
    void TakePrinter(const PrinterNames& printer); // reads its settings
    void ShowPaper();
    void ShowOrientation(int nIcon, UINT nName);

    RBaseEnt& m_chart;
    PrintOrder m_order;
    std::vector<PrinterNames> m_aPrinters;
    CHelpIds m_helpIds;
};

int LaunchPrintDialog(RBaseEnt& chart, const SIZE& size, bool bFullPage); // 0.01 mm; 0: refused or not printed
