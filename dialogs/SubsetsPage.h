#pragma once

#include "dialogs/CustomizePage.h"
#include "dialogs/ScrolledNumber.h"

class BaseGrph;

// Which subsets are drawn, and how many on a page.
class CSubsetsPage : public CCustomizePage {
public:
    explicit CSubsetsPage(RBaseEnt& chart);

    void OnHScroll(UINT nCode, UINT nPos, HWND hBar);
    void OnNumberFocus();

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    void Open() override;
    void Show() override;
    void Store(SettingCopy copy) override;

    BaseGrph& m_graph;
    const CScrolledNumber m_Scrolling; // subsets on a page
};
