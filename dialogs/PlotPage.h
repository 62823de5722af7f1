#pragma once

#include "core/state/Basics.h"
#include "dialogs/CustomizePage.h"

class BaseGrph;

// How each axis is plotted, or each subset when they have methods of their own.
class CPlotPage : public CCustomizePage {
public:
    explicit CPlotPage(RBaseEnt& chart);

    void OnAxis();
    void OnSubset();
    void OnMethod();
    void OnComparisonMethod();

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    void Open() override;
    void Show() override;
    void Store(SettingCopy copy) override;

    bool HasSubsetMethods() const;
    int  ChosenAxis() const;

    BaseGrph& m_graph;
    PerAxis<std::optional<int>> m_anMethod, m_anComparisonMethod; // what the user has chosen and not yet applied
};
