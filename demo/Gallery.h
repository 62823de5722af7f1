#pragma once

#include <windows.h>

#include <initializer_list>
#include <vector>

// One chart that the demo shows; its picture is build/gallery/<name>.png.
struct GalleryChart {
    const wchar_t* pszName;
    int nType; // CQO_...
    SIZE size;
    void (*SetUp)(int hChart);
};

// A file in demo/gallery/ holds the charts of one theme and enters them with a Theme of its own:
//
//     const Theme theme{{L"lines", CQO_GRAPH, {800, 500}, Lines}, ...};
class Theme {
public:
    Theme(std::initializer_list<GalleryChart> charts);
};

const std::vector<GalleryChart>& Gallery(); // sorted by name
