#pragma once

#include "render/LineTypes.h"

#include <windows.h>

class RBaseEnt;

// Opens the chart's cache of pens and brushes for a drawing routine or a whole pass. Inside another use
// it changes nothing, so whoever opened the cache first closes it.
class CGdiCacheUse {
public:
    explicit CGdiCacheUse(RBaseEnt& chart);
    ~CGdiCacheUse();
    CGdiCacheUse(const CGdiCacheUse&) = delete;
    CGdiCacheUse& operator=(const CGdiCacheUse&) = delete;

private:
    RBaseEnt* m_pChart; // null inside another use
};

// The cache owns what these select.
HPEN    SelectCachedPen(RBaseEnt& chart, HDC hDC, int nLineType, int nWidth, COLORREF cr); // with a width nLineType is a pen style
HBRUSH  SelectCachedBrush(RBaseEnt& chart, HDC hDC, COLORREF cr);
HBRUSH  SelectCachedHatchBrush(RBaseEnt& chart, HDC hDC, COLORREF cr, int nHatch);
LinePen LineTypePen(const RBaseEnt& chart, int nLineType);
