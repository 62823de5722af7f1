#pragma once

#include "classlib/Dialog.h"

#include <string>

// Shows which page is being printed, and lets the user cancel.
class CPrintProgressDlg : public CDialog {
public:
    explicit CPrintProgressDlg(std::wstring strTitle);

    static bool IsCancelled() { return s_bCancelled; }
    static void HandleMessages(); // those that wait; the end of the program cancels too

    void OnCancel() override { s_bCancelled = true; }
    LRESULT OnNextPage(WPARAM, LPARAM);

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }
    BOOL OnInitDialog() override;

private:
    static bool s_bCancelled; // there is one print job at a time

    const std::wstring m_strTitle;
};

constexpr UINT kNextPage = 0xF7D; // to the dialog
