#pragma once

#include "axes/BaseGrph.h"

// The title of a Y axis as it is shown, and the point symbol that may stand beside it: "title|4" has symbol 4.
struct YTitle {
    std::wstring strText;
    int          nSymbol = 0; // 0 none
};
YTitle ParseYTitle(const BaseGrph& chart, const AxisRef& axis);

void DrawAxisTitles(BaseGrph& chart); // of all axes
void DrawXAxisTitles(BaseGrph& chart);
