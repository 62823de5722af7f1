#pragma once

#include "core/RBaseEnt.h"
#include "export/ExportStep.h"
#include "interact/ChartDialogs.h"

// Lets the user choose a format, where it goes and how large it becomes.
class CExportDlg : public CDialog {
public:
    explicit CExportDlg(RBaseEnt& chart);

    const ExportChoice& GetChoice() const { return m_choice; }

    void OnOK() override;
    void OnFormat();
    void UpdateControls(); // also when another destination is chosen
    void OnUnit();
    void OnSizeLeft();     // the size has been edited
    void OnFileName();     // it is filled by the file dialog only
    void OnBrowse();
    void OnHelp();

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }
    BOOL OnInitDialog() override;

private:
    void ShowChoices();    // the chart's first ones
    void ReadChoices();
    void WritePixels();
    void WriteSize(int nUnit);
    bool ReadSize();       // false: not a number
    bool CheckSize();
    void ShowError(UINT nText, int nFocus);

    RBaseEnt& m_chart;
    ExportChoice m_choice;
    CHelpIds m_helpIds;
};

int LaunchExportDialog(RBaseEnt& chart); // 0: it could not run
