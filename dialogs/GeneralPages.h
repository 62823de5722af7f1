#pragma once

#include "dialogs/CustomizePage.h"

// The first page of each family: rows, and the two titles above them.
class CTitledPage : public CCustomizePage {
public:
    using CCustomizePage::CCustomizePage;

protected:
    void Open() override;
    void Show() override;
    void Store(SettingCopy) override;

private:
    CFont m_TitleFont; // for the character set of the chart
};

class CGeneralPage : public CTitledPage { // charts with axes
public:
    explicit CGeneralPage(RBaseEnt& chart);

private:
    void Open() override;
};

class CGeneralPiePage : public CTitledPage {
public:
    explicit CGeneralPiePage(RBaseEnt& chart);

private:
    void Open() override;
};

class CGeneral3DPage : public CTitledPage {
public:
    explicit CGeneral3DPage(RBaseEnt& chart);

private:
    void Open() override;
};
