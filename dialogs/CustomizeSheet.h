#pragma once

#include "classlib/PropertySheet.h"
#include "core/RBaseEnt.h"
#include "dialogs/CustomizePage.h"
#include "interact/ChartDialogs.h"

#include <memory>
#include <vector>

// The customization dialog. Modeless it acts on its buttons itself, modal its launcher does when it is gone.
class CPropSheet : public CPropertySheet {
public:
    CPropSheet(RBaseEnt& chart, int nStartPage);

    void OnButton(int nId);
    void OnHelp();

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

    BOOL OnInitDialog() override;
    void PostNcDestroy() override;

private:
    void SetupButtons();
    bool IsOffered(int nButton) const;
    void Widen(int nMore) const;
    void SetupCaption() const;

    RBaseEnt& m_chart;
    std::vector<std::unique_ptr<CCustomizePage>> m_aPages;
    CHelpIds m_HelpIds;
};

int LaunchCustomizeDialog(RBaseEnt& chart, int nPageId = 0); // its answer when modal, else 0
