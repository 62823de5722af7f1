#pragma once

#include "classlib/PropertySheet.h"
#include "core/RBaseEnt.h"
#include "interact/ChartDialogs.h"
#include "interact/UserChange.h"

#include <span>

// Radio buttons, or one check box, that show a setting. The state that the host gave the menu item rules
// the dialog too: 0 hides the controls and their frame, 2 greys the controls.
struct PageRow {
    int nFirstId;
    int nCount; // 1: a check box
    int nFrame; // group box or label; 0 none
    int& (*pSetting)(RBaseEnt& chart, SettingCopy copy);
    int (*pState)(const RBaseEnt& chart); // of that menu item; every row has one
    int nHelp; // context; 0 that of the page
};

// Settings of rows.
template <auto Member> int& LookOf(RBaseEnt& chart, SettingCopy copy)
{
    return copy(chart.m_Look).*Member;
}
template <class Chart, auto Member> int& Custom(RBaseEnt& chart, SettingCopy copy)
{
    return copy(static_cast<Chart&>(chart).*Member);
}
template <class Chart, auto Member> int& Direct(RBaseEnt& chart, SettingCopy)
{
    return static_cast<Chart&>(chart).*Member;
}

// States of rows.
template <auto Member> int MenuState(const RBaseEnt& chart)
{
    return chart.m_Menu.*Member;
}
inline int AnnotationsState(const RBaseEnt& chart)
{
    const int state = chart.m_Menu.nShowAnnotations;
    return state && !chart.m_GraphAnnotations.bInUse ? 2 : state;
}

// A page of the customization sheet. It shows the settings that the chart has and, when the user leaves or
// applies it, writes them into the copy that is being edited.
class CCustomizePage : public CPropertyPage {
public:
    CCustomizePage(RBaseEnt& chart, UINT nTemplate, std::span<const PageRow> rows = {});

    BOOL OnInitDialog() final;
    BOOL OnSetActive() final;
    BOOL OnKillActive() final;

protected:
    // What the rows don't do
    virtual void Open() {}                  // once: lists, captions, help
    virtual void Show() {}                  // the controls from the chart
    virtual bool Accept() { return true; }  // false: the page stays, it has told why
    virtual void Store(SettingCopy) {}      // the controls into the copy that is edited
    virtual void Commit();                  // rows and Store; pages without copies do it their way
    virtual bool StoresAtOnce() const { return false; } // nothing waits for Apply

    BOOL OnCommand(WPARAM wParam, LPARAM lParam) override;
    void PostNcDestroy() override { m_HelpIds.Remove(); }

    HWND Item(int nId) const { return GetDlgItem(GetSafeHwnd(), nId); }
    LRESULT Send(int nId, UINT nMessage, WPARAM wParam = 0, LPARAM lParam = 0) const { return SendMessageW(Item(nId), nMessage, wParam, lParam); }
    void Enable(int nFirstId, int nCount, bool bEnable) const;
    void Hide(int nFirstId, int nCount = 1) const;
    void ApplyState(int nState, int nFirstId, int nCount, int nFrame) const; // of a menu item
    void Caption(int nId, UINT nText) const;

    int  GetRadio(int nFirstId, int nCount) const; // -1 none
    void SetRadio(int nFirstId, int nCount, int n) const;
    bool IsChecked(int nId) const { return Send(nId, BM_GETCHECK) == BST_CHECKED; }

    bool TakeEdited(int nId) const { return Send(nId, EM_GETMODIFY) && (Send(nId, EM_SETMODIFY, FALSE), true); } // since the last time
    std::wstring GetText(int nId) const;
    void SetText(int nId, const std::wstring& strText) const { SetWindowTextW(Item(nId), strText.c_str()); }

    bool ShowChange() const; // false: the page is gone, and its chart too

    RBaseEnt& m_chart;
    CHelpIds m_HelpIds;

private:
    std::span<const PageRow> m_rows;
    bool m_bFilling = false; // what the controls tell now is no change by the user
};
