#pragma once

#include "core/RBaseEnt.h"
#include "interact/ChartDialogs.h"

#include <optional>

// Lets the user choose what the text export writes, to a file or to the clipboard.
class CExportTextDlg : public CDialog {
public:
    CExportTextDlg(RBaseEnt& chart, std::optional<std::wstring> strFile);

    bool Export() const; // as chosen

    void OnOK() override;
    void OnChoice(); // enables what belongs to it
    void OnHelp();

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }
    BOOL OnInitDialog() override;

private:
    void ReadOptions();
    bool HasPointList() const; // long lists of points may be left out

    RBaseEnt& m_chart;
    const std::optional<std::wstring> m_strFile;
    TextExportOptions m_options;
    CHelpIds m_helpIds;
};

// Runs it as the chart runs its dialogs. 1: the text was written.
int LaunchTextExport(RBaseEnt& chart, bool bToFile, const wchar_t* pszFile);
