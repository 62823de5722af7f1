#pragma once

#include "classlib/KeyHook.h"
#include "classlib/Wnd.h"

// A window that asks something: a dialog or a property sheet. It runs modeless, or modal until it is answered.
class CDialogWnd : public CWnd {
public:
    virtual bool Create(HWND hOwner) = 0;

    // Above the top-level window of hOwner, which takes no input meanwhile. Returns the answer: IDCANCEL also
    // when the window was destroyed, -1 when there was none.
    int DoModal(HWND hOwner);
    bool IsModal() const { return m_bModal; }
    void EndDialog(int nResult); // a modeless one closes at once

    HWND m_hFocusAfter = nullptr;      // gets the focus when the dialog closes, instead of the host's main window
    bool m_bCloseWhenInactive = false; // a modeless one closes when a window that it doesn't own becomes active

    BOOL PreTranslateMessage(MSG& msg) override;

    // Messages
    BOOL OnInit(WPARAM, LPARAM);
    void OnActivate(UINT nState, UINT nMinimized, HWND hOther);

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

    // Fills the window in before it shows. FALSE: it has given the focus to a control itself.
    virtual BOOL OnInitDialog() { return TRUE; }
    void PostNcDestroy() override;

    CKeyHook m_keyHook;

private:
    bool m_bModal = false;
    bool m_bEnded = false;
    int m_nResult = IDCANCEL;
};

class CDialog : public CDialogWnd {
public:
    CDialog(HINSTANCE hResources, UINT nTemplate) : m_hResources(hResources), m_nTemplate(nTemplate) {}
    bool Create(HWND hOwner) override;

    virtual void OnOK() { EndDialog(IDOK); }
    virtual void OnCancel() { EndDialog(IDCANCEL); } // also Esc and the close box

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    HINSTANCE m_hResources;
    UINT m_nTemplate;
};

// A dialog's own procedure gets WM_INITDIALOG first: the object takes the window over, and the message again.
INT_PTR AttachDialog(CWnd& wnd, HWND hWnd, WPARAM wParam, LPARAM lParam);

void CentreWindow(HWND hWnd); // over its owner, all of it on the screen
