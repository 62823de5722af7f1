#pragma once

#include "classlib/Wnd.h"

#include <array>
#include <vector>

enum class DialogKind { Customize, Maximize, Export, Print, TextExport };

// The dialogs of one chart that are open; see interact/ChartDialogs.h. They close with the chart.
class COpenDialogs {
public:
    ~COpenDialogs() { CloseAll(); }

    CWnd* Find(DialogKind kind) const // null when its window is gone
    {
        CWnd* const dialog = m_aModeless[std::size_t(kind)].get();
        return dialog && dialog->GetSafeHwnd() ? dialog : nullptr;
    }
    void Keep(DialogKind kind, CWndOwner<CWnd> dialog) { m_aModeless[std::size_t(kind)] = std::move(dialog); }

    void BeginModal(CWnd& dialog) { m_aModal.push_back(&dialog); }
    void EndModal() { m_aModal.pop_back(); }
    bool IsModal() const { return !m_aModal.empty(); }

    void CloseAll()
    {
        for (auto dialog = m_aModal.rbegin(); dialog != m_aModal.rend(); ++dialog) (*dialog)->DestroyWindow();
        for (CWndOwner<CWnd>& owner : m_aModeless) {
            const CWndOwner<CWnd> dialog = std::move(owner);
            if (dialog) dialog->DestroyWindow(); // now: its object may still be at work
        }
    }

private:
    std::array<CWndOwner<CWnd>, 5> m_aModeless;
    std::vector<CWnd*> m_aModal; // the innermost last
};
