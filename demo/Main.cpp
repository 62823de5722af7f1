// A program that uses CQPLOT.dll as any host does. It writes a picture of each gallery chart, or with
// --svg, --emf or --emf+ a drawing; beginnings of names pick some of them. --size=300x200 before all that
// shows them at another size, with texts that stay legible.
#include "demo/DialogPictures.h"
#include "demo/Gallery.h"
#include "demo/Window.h"
#include "include/cqplot.h"

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <string>

namespace {

struct Format {
    const char* pszOption;
    const wchar_t* pszExtension;
    int (*Write)(int hChart, const SIZE& size, const wchar_t* pszFile);
};

// Pixels become hundredths of a millimetre at 96 dpi: a width of 800 gives 800 * 2540 / 96 =
// 21166, and the added 1 makes up for the fraction that the integer division drops.
template <int nKind> int WriteEmf(int hChart, const SIZE& size, const wchar_t* pszFile)
{
    constexpr int dpi = 96, perInch = 2540;
    CQnset(hChart, CQP_nEXPORTDPI, dpi);
    const SIZE length{size.cx * perInch / dpi + 1, size.cy * perInch / dpi + 1};
    return CQcopyemftofileW(hChart, &length, pszFile, nKind, 0, 1, 0);
}

constexpr Format kFormats[] = {
    {"", L".png", [](int hChart, const SIZE& size, const wchar_t* pszFile) { return CQcopypngtofileW(hChart, &size, pszFile); }},
    {"--svg", L".svg", [](int hChart, const SIZE& size, const wchar_t* pszFile) { return CQcopysvgtofileW(hChart, &size, pszFile, 0); }},
    {"--emf", L".emf", WriteEmf<0>},
    {"--emf+", L".plus.emf", WriteEmf<3>},
};

bool WritePicture(GalleryChart chart, const Format& format, const SIZE& size)
{
    // A zero width means that no --size was given. The chart is a copy, so the new size does not
    // reach the gallery's own entry.
    if (size.cx) chart.size = size;
    const RECT place{0, 0, chart.size.cx, chart.size.cy};
    const int hChart = CQcreate(chart.nType, 0, &place, nullptr, 1);
    chart.SetUp(hChart);
    // These follow SetUp so that they override fonts that the chart has chosen for itself.
    if (size.cx) {
        CQnset(hChart, CQP_bFIXEDFONTSIZE, 1);
        CQnset(hChart, CQP_nFONTSIZE, 3);
    }
    CQreinitialize(hChart);
    const std::wstring file = L"build/gallery/" + std::wstring(chart.pszName) + format.pszExtension;
    const bool written = format.Write(hChart, chart.size, file.c_str());
    CQdestroy(hChart);
    std::printf(written ? "%ls\n" : "%ls could not be written\n", file.c_str());
    return written;
}

} // namespace

int main(int argc, char** argv)
{
    if (argc > 1 && !std::strcmp(argv[1], "--window")) return ShowGallery();
    SIZE size{};
    // Dropping the argument here puts a format option, if there is one, at argv[1], where the loop
    // below looks for it.
    if (argc > 1 && std::sscanf(argv[1], "--size=%ldx%ld", &size.cx, &size.cy) == 2) --argc, ++argv;
    const Format* format = kFormats;
    // Options are compared whole, so --emf+ is not taken for --emf.
    for (const Format& other : kFormats)
        if (argc > 1 && !std::strcmp(argv[1], other.pszOption)) format = &other, --argc, ++argv;
    // Without further arguments every name is wanted; otherwise "axis-" picks axis-right,
    // axis-limits and so on.
    const auto wanted = [&](const std::wstring& name) {
        return argc == 1 || std::any_of(argv + 1, argv + argc, [&](const std::string& beginning) {
                   return name.starts_with(std::wstring(beginning.begin(), beginning.end()));
               });
    };
    // The &= still calls its right side after a failure, so one unwritten picture does not keep
    // the others from being tried.
    bool complete = true;
    for (const GalleryChart& chart : Gallery())
        if (wanted(chart.pszName)) complete &= WritePicture(chart, *format, size);
    if (format == kFormats) complete &= WriteDialogPictures(wanted);
    return complete ? 0 : 1;
}
