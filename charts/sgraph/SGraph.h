#pragma once

#include "axes/BaseGrph.h"

// The scientific graph: every point has an X value of its own, and the X axes are value axes.
class SGraph : public BaseGrph {
public:
    SGraph();

    static const CRuntimeClass classSGraph;
    const CRuntimeClass& GetRuntimeClass() const override { return classSGraph; }
};
