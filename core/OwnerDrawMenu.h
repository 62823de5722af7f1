#pragma once

#include "classlib/Menu.h"

// The small popup with the text of a data point. The data of an owner-drawn item is its text, which
// must live while the menu is shown.
class COwnerDrawMenu : public CMenu {
public:
    void MeasureItem(MEASUREITEMSTRUCT& item) override;
    void DrawItem(const DRAWITEMSTRUCT& item) override; // a raised box, whether selected or not
};
