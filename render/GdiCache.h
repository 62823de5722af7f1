#pragma once

#include <windows.h>

#include <map>
#include <tuple>
#include <vector>

// Pens and brushes of the drawing that is going on, each made once. The cache deletes them.
struct GdiCache {
    std::map<std::tuple<int, int, COLORREF>, HPEN> Pens;       // by style, width and colour
    std::map<COLORREF, HBRUSH>                     SolidBrushes;
    std::map<std::pair<COLORREF, int>, HBRUSH>     HatchBrushes; // by colour and hatch style
    HBRUSH           hHollow = nullptr; // null while the cache is closed
    std::vector<HDC> aUsedBy;           // contexts that hold one of its objects
};

class RBaseEnt;

// Opens the cache for a drawing routine or a whole pass. Inside another use it changes nothing, so
// whoever opened the cache first closes it.
class CGdiCacheUse {
public:
    explicit CGdiCacheUse(RBaseEnt& chart);
    ~CGdiCacheUse();
    CGdiCacheUse(const CGdiCacheUse&) = delete;
    CGdiCacheUse& operator=(const CGdiCacheUse&) = delete;

private:
    RBaseEnt* m_pChart; // null inside another use
};
