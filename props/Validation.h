#pragma once

#include "core/Module.h"

// Whether a chart type has a property; a refusal is reported, but not for the surface graph.
bool ValidateProperty(int nObjectType, unsigned nId);

// Storing may run out of memory: that is reported, and is a failure like others.
template <class Body> int Storing(Body body)
{
    try {
        return body();
    } catch (...) {
        DebugOutput(50013);
        return 0;
    }
}
