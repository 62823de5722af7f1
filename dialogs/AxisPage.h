#pragma once

#include "dialogs/CustomizePage.h"

class BaseGrph;

// The page "Axis": scale and range of the axes of a chart with one Y axis. These settings have no copy of the user's.
class CAxisPage : public CCustomizePage {
public:
    explicit CAxisPage(RBaseEnt& chart);

    void OnClicked(); // a range may have been chosen: its limits can be edited

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    void Open() override;
    void Show() override;
    void Commit() override;

    BaseGrph& m_graph;
};
