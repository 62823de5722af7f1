#pragma once

#include "axes/BaseGrph.h"
#include "render/GdiCache.h"
#include "render/LineTypes.h"

LinePen GridPen(const TextSizes& sizes, int nStyle, LinePen other); // other: for a style that is none
LinePen GridLinePen(const BaseGrph& chart);

// The pens of every axis. Ticks are solid where grid lines are dotted or dashed; minor grid lines may
// have a style and colour of their own.
class AxisPens {
public:
    enum Pen { Grid, Tick, MinorGrid, MinorTick };

    AxisPens(BaseGrph& chart, HDC hDC);
    void Select(Pen pen);

private:
    struct Look {
        LinePen  pen;
        COLORREF cr;
    };

    CGdiCacheUse m_cache;
    BaseGrph&    m_chart;
    HDC          m_hDC;
    Look         m_aLooks[4];
    int          m_nSelected = -1;
};
