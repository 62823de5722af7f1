// A program that uses CQPLOT.dll as any host does. Without an option it writes a picture of each
// gallery chart; beginnings of names pick some of them.
#include "demo/DialogPictures.h"
#include "demo/Gallery.h"
#include "demo/Window.h"
#include "include/cqplot.h"

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <string>

namespace {

bool WritePicture(const GalleryChart& chart)
{
    const RECT place{0, 0, chart.size.cx, chart.size.cy};
    const int hChart = CQcreate(chart.nType, 0, &place, nullptr, 1);
    chart.SetUp(hChart);
    CQreinitialize(hChart);
    const std::wstring file = L"build/gallery/" + std::wstring(chart.pszName) + L".png";
    const bool written = CQcopypngtofileW(hChart, &chart.size, file.c_str());
    CQdestroy(hChart);
    std::printf(written ? "%ls\n" : "%ls could not be written\n", file.c_str());
    return written;
}

} // namespace

int main(int argc, char** argv)
{
    if (argc > 1 && !std::strcmp(argv[1], "--window")) return ShowGallery();
    const auto wanted = [&](const std::wstring& name) {
        return argc == 1 || std::any_of(argv + 1, argv + argc, [&](const std::string& beginning) {
                   return name.starts_with(std::wstring(beginning.begin(), beginning.end()));
               });
    };
    bool complete = true;
    for (const GalleryChart& chart : Gallery())
        if (wanted(chart.pszName)) complete &= WritePicture(chart);
    complete &= WriteDialogPictures(wanted);
    return complete ? 0 : 1;
}
