#pragma once

#include "charts/pie/PieLabels.h"

struct FittedPie {
    PieShape shape;
    bool     bTooSmall = false;
};

// The largest pie in the plot whose labels still have their place around it.
FittedPie FitPie(PieChart& pie, const PieLabels& labels);
