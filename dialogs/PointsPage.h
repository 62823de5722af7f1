#pragma once

#include "dialogs/CustomizePage.h"
#include "dialogs/ScrolledNumber.h"

class BaseGrph;

// Which points a graph shows, and how their labels stand.
class CPointsPage : public CCustomizePage {
public:
    explicit CPointsPage(RBaseEnt& chart);

    void OnMode(); // a page of points, or those chosen
    void OnHScroll(UINT nCode, UINT nPos, HWND hBar);
    void OnNumberFocus();

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    void Open() override;
    void Show() override;
    bool Accept() override;
    void Store(SettingCopy copy) override;

    BaseGrph& m_graph;
    const CScrolledNumber m_PageSize;
};
