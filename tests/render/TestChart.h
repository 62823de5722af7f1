#pragma once

#include "core/RBaseEnt.h"

#include <functional>

// A chart of no type, ready to render: its pass draws what the test gives it.
class TestChart : public RBaseEnt {
public:
    TestChart()
    {
        SetDefaults();
        Reinitialize();
        ReinitializeCustoms();
        m_Render.nMode = 0;
    }
    void DrawPlot(const RenderPass& pass) override
    {
        m_pass = pass;
        if (m_draw) m_draw();
    }

    std::function<void()> m_draw;
    RenderPass m_pass;
};
