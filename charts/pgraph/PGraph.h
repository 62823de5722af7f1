#pragma once

#include "axes/BaseGrph.h"

// The polar graph and the Smith chart.
class PGraph : public BaseGrph {
public:
    PGraph();

    static const CRuntimeClass classPGraph;
    const CRuntimeClass& GetRuntimeClass() const override { return classPGraph; }
};
