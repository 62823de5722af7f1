#pragma once

#include "classlib/Dialog.h"

#include <vector>

class CPropertyPage : public CWnd {
public:
    CPropertyPage(HINSTANCE hResources, UINT nTemplate) : m_hResources(hResources), m_nTemplate(nTemplate) {}

    virtual BOOL OnInitDialog() { return TRUE; }
    virtual BOOL OnSetActive() { return TRUE; }  // FALSE refuses: another page shows
    virtual BOOL OnKillActive() { return TRUE; } // the user leaves changes, or applies; FALSE refuses: the page stays
    void SetModified(bool bModified);            // Apply is offered while a page is modified

    // Messages
    BOOL OnInit(WPARAM, LPARAM) { return OnInitDialog(); }
    LRESULT OnNotify(WPARAM, LPARAM);
    BOOL OnDrawItem(DRAWITEMSTRUCT& item); // the control draws itself

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    friend class CPropertySheet;

    HINSTANCE m_hResources;
    UINT m_nTemplate; // its caption stands on the tab
    bool m_bModified = false;
};

// Pages and the buttons below them. The buttons' commands reach its message map before Windows acts on them.
class CPropertySheet : public CDialogWnd {
public:
    void AddPage(CPropertyPage& page) { m_aPages.push_back(&page); }
    int GetPageCount() const { return int(m_aPages.size()); }
    bool Create(HWND hOwner) override; // false also without pages
    CPropertyPage* GetActivePage() const;

    int m_nStartPage = 0;

    BOOL PreTranslateMessage(MSG& msg) override;
    void OnClose() { EndDialog(IDCANCEL); }

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    std::vector<CPropertyPage*> m_aPages;
};
