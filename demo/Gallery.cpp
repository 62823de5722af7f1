/*
 * Collects the charts of all themes in one list; being a function-local static, it exists before
 * the first global Theme adds to it.
 */
#include "demo/Gallery.h"

#include <algorithm>
#include <cwchar>

namespace {

std::vector<GalleryChart>& Charts()
{
    static std::vector<GalleryChart> charts;
    return charts;
}

} // namespace

Theme::Theme(std::initializer_list<GalleryChart> charts)
{
    Charts().insert(Charts().end(), charts);
}

const std::vector<GalleryChart>& Gallery()
{
    std::sort(Charts().begin(), Charts().end(), [](const GalleryChart& a, const GalleryChart& b) {
        return std::wcscmp(a.pszName, b.pszName) < 0;
    });
    return Charts();
}
