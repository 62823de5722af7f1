#pragma once

#include "charts/AxesPass.h"

// What the picture of a scientific graph has of its own: X axes of values, also beyond the first two.
class SGraphPass : public AxesPass {
public:
    using AxesPass::AxesPass;

private:
    void DrawXAxes(int nPass) override;
    void DrawExtraXAxes();
};
