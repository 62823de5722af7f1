#pragma once

#include "dialogs/ColorControl.h"
#include "dialogs/CustomizePage.h"

// The colours of a chart's areas, one by one or as a quick style. A choice shows in the chart at once, and Cancel
// keeps it.
class CColorPage : public CCustomizePage {
public:
    explicit CColorPage(RBaseEnt& chart);

    void OnAttribute();
    LRESULT OnColor(WPARAM wSwatch, LPARAM);
    void OnStyle();

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    void Open() override;
    void Show() override;
    bool StoresAtOnce() const override { return true; }

    COLORREF& ColorOf(int nAttribute, SettingCopy copy) const;
    int  Attribute() const;
    void EnableControls() const;
    void Apply();

    CSwatches m_Swatches;
};
