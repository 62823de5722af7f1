#pragma once

#include "core/NumberArrays.h"
#include "core/state/Basics.h"

// One column of the data, subsets x points values, in the precision the host gave.
struct DataColumn {
    NCFloatArray  aFloats;           // values in single precision, subsets x points
    NCDoubleArray aDoubles;          // values in double precision
    int           bUseDoubles = 0;   // the doubles are in use, not the floats
    double        dNullValue = 0.0;  // value that marks missing data
};
