#pragma once

#include "charts/graph/Graph.h"
#include "charts/sgraph/SGraph.h"

#include <initializer_list>

// A new chart with the given Y values, subset by subset.
template <class Type> struct Sample : Type {
    explicit Sample(std::initializer_list<float> y = {100, 150, 75, 175}, int subsets = 1)
    {
        this->SetDefaults();
        this->m_YData.aFloats = y;
        this->m_nSubsets = subsets;
        this->m_nPoints = int(y.size()) / subsets;
    }
};
