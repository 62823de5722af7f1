#pragma once

#include "core/NumberArrays.h"
#include "core/state/Basics.h"

#include <cmath>

// One column of the data, subsets x points values, in the precision the host gave.
struct DataColumn {
    NCFloatArray  aFloats;           // values in single precision, subsets x points
    NCDoubleArray aDoubles;          // values in double precision
    int           bUseDoubles = 0;   // the doubles are in use, not the floats
    double        dNullValue = 0.0;  // value that marks missing data
    int           bRescaled = 0;     // a power of ten has been taken out of the values

    double GetAt(int n) const { return bUseDoubles ? aDoubles.GetAt(n) : double(aFloats.GetAt(n)); }
    void   SetAt(int n, double dValue) { bUseDoubles ? aDoubles.SetAt(n, dValue) : aFloats.SetAt(n, float(dValue)); }
    int    Add(double dValue) { return bUseDoubles ? aDoubles.Add(dValue) : aFloats.Add(float(dValue)); }
    void   SetSize(int n) { bUseDoubles ? aDoubles.SetSize(n) : aFloats.SetSize(n); }
    int    GetSize() const { return bUseDoubles ? aDoubles.GetSize() : aFloats.GetSize(); }
    // A null value such as 0.1 must also be found among floats.
    bool IsMissing(double dValue) const
    {
        return dValue == dNullValue || !std::isfinite(dValue) || (!bUseDoubles && float(dValue) == float(dNullValue));
    }
};
