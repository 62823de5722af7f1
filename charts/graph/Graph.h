#pragma once

#include "axes/BaseGrph.h"

// The graph: its X axis counts points, and each subset may have a plotting method of its own.
class Graph : public BaseGrph {
public:
    Graph();

    static const CRuntimeClass classGraph;
    const CRuntimeClass& GetRuntimeClass() const override { return classGraph; }
};
