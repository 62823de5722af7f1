#pragma once

#include "dialogs/CustomizePage.h"

class PieChart;

// Which slices of a pie are exploded, or charted alone. The mode has no copy of the host's.
class CSlicesPage : public CCustomizePage {
public:
    explicit CSlicesPage(RBaseEnt& chart);

    void OnMode();
    void OnSelected();

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    void Open() override;
    void Show() override;
    bool Accept() override;
    void Store(SettingCopy) override;

    PieChart& m_pie;
    std::array<NCUIntArray, 3> m_aSlices; // chosen in each mode
};
