#include "demo/Gallery.h"
#include "include/cqplot.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

#include <fstream>
#include <iterator>

namespace {

constexpr int kAcross = 16, kDown = 12;

// How much of each part of the picture is not white, played by Windows at a place and a scale, inside a clip of the host.
std::vector<double> Ink(HMETAFILE hPicture, double scale, POINT at)
{
    const int width = int(400 * scale), height = int(300 * scale);
    const Canvas canvas(width + at.x, height + at.y);
    IntersectClipRect(canvas, at.x, at.y, at.x + width, at.y + height);
    SetMapMode(canvas, MM_ANISOTROPIC);
    SetViewportOrgEx(canvas, at.x, at.y, nullptr);
    SetViewportExtEx(canvas, width, height, nullptr);
    PlayMetaFile(canvas, hPicture);
    std::vector<double> ink(kAcross * kDown);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (canvas.At(at.x + x, at.y + y) != RGB(255, 255, 255)) ink[std::size_t(y * kDown / height * kAcross + x * kAcross / width)] += 1.0;
    for (double& part : ink) part *= double(kAcross) * kDown / (double(width) * height);
    return ink;
}

} // namespace

// What a chart draws arrives whole in other programs, whatever size and place they give it.
TEST(Gallery, MetafilesAreWholeAtAnySize)
{
    const std::wstring file = std::wstring(_wgetenv(L"TEMP")) + L"\\gallery.wmf";
    for (const GalleryChart& chart : Gallery()) {
        SCOPED_TRACE(chart.pszName);
        const RECT place{0, 0, 400, 300};
        const int hChart = CQcreate(chart.nType, 0, &place, nullptr, 1);
        chart.SetUp(hChart);
        CQreinitialize(hChart);
        const SIZE size{10583, 7938}; // 400 x 300 pixels
        if (CQcopymetatofileW(hChart, &size, file.c_str())) {
            std::ifstream in(std::string(file.begin(), file.end()), std::ios::binary);
            const std::vector<char> bytes(std::istreambuf_iterator<char>(in), {});
            ASSERT_GT(bytes.size(), 100u);
            const HMETAFILE hPicture = SetMetaFileBitsEx(UINT(bytes.size() - 22), reinterpret_cast<const BYTE*>(bytes.data() + 22));
            const std::vector<double> own = Ink(hPicture, 1, {0, 0});
            for (const double scale : {0.5, 2.0, 1.37}) {
                const std::vector<double> scaled = Ink(hPicture, scale, {30, 20});
                int changed = 0;
                for (std::size_t n = 0; n < own.size(); ++n) changed += std::abs(own[n] - scaled[n]) > 0.35 || (own[n] > 0.02 && scaled[n] == 0);
                EXPECT_LE(changed, kAcross * kDown / (scale < 1 ? 10 : 25)) << scale; // small letters lose much
            }
            DeleteMetaFile(hPicture);
        } else {
            ADD_FAILURE() << "no metafile";
        }
        CQdestroy(hChart);
    }
}
