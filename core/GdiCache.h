#pragma once

#include <windows.h>

#include <map>
#include <tuple>
#include <utility>
#include <vector>

// Pens and brushes of the drawing that is going on, each made once. The cache deletes them.
struct GdiCache {
    std::map<std::tuple<int, int, COLORREF>, HPEN> Pens;       // by style, width and colour
    std::map<COLORREF, HBRUSH>                     SolidBrushes;
    std::map<std::pair<COLORREF, int>, HBRUSH>     HatchBrushes; // by colour and hatch style
    HBRUSH           hHollow = nullptr; // null while the cache is closed
    std::vector<HDC> aUsedBy;           // contexts that hold one of its objects

    GdiCache() = default;
    GdiCache(const GdiCache&) = delete;
    GdiCache& operator=(const GdiCache&) = delete;
    ~GdiCache() { DeleteObjects(); }

    void DeleteObjects() // none of them is selected any more
    {
        const auto empty = [](auto& map) {
            for (auto& [key, hObject] : map) DeleteObject(hObject);
            map.clear();
        };
        empty(Pens);
        empty(SolidBrushes);
        empty(HatchBrushes);
        if (hHollow) DeleteObject(std::exchange(hHollow, nullptr));
        aUsedBy.clear();
    }
};
