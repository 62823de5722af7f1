#pragma once

#include "dialogs/CustomizePage.h"

#include <memory>
#include <vector>

// The pages that the customization sheet of a chart has, in the order of its tabs.
std::vector<std::unique_ptr<CCustomizePage>> MakeCustomizePages(RBaseEnt& chart);

// The place of the page that a property id (CQP_b...PAGE) names; 0 when the sheet doesn't have it.
int GetCustomizePageIndex(const RBaseEnt& chart, int nPageId);
