#include "classlib/Gdi.h"
#include "demo/Gallery.h"
#include "include/cqplot.h"

#include "render/GdiPlus.h"
#include "tests/charts/WrittenTexts.h"

#include <gtest/gtest.h>

#include <cmath>
#include <vector>

// The demo's charts on the checked objects: a wrong index or an overflow anywhere in the drawing ends this.
TEST(Gallery, EveryChartDrawsInEverySize)
{
    for (const GalleryChart& chart : Gallery()) {
        SCOPED_TRACE(testing::Message() << chart.pszName);
        const RECT place{0, 0, chart.size.cx, chart.size.cy};
        const int hChart = CQcreate(chart.nType, 0, &place, nullptr, 1);
        chart.SetUp(hChart);
        CQreinitialize(hChart);
        for (const SIZE size : {chart.size, SIZE{80, 60}, SIZE{400, 100}, SIZE{100, 400}, SIZE{1600, 1200}}) {
            HGLOBAL hPicture = nullptr;
            EXPECT_GT(CQcopypngtohglobal(hChart, &size, &hPicture, nullptr), 100) << size.cx << " x " << size.cy;
            GlobalFree(hPicture);
        }
        CQdestroy(hChart);
    }
}

namespace {

// Mean brightness of the cells of a picture. Letters and thin lines may lie a little differently in them.
class CCells {
public:
    explicit CCells(SIZE size) : m_size(size), m_nCell(std::max(size.cx / 38, 20L)), m_dc(CreateCompatibleDC(nullptr))
    {
        BITMAPINFO info{};
        info.bmiHeader = {sizeof(BITMAPINFOHEADER), size.cx, -size.cy, 1, 32, BI_RGB, 0, 0, 0, 0, 0};
        m_bitmap = CBitmap(CreateDIBSection(m_dc, &info, DIB_RGB_COLORS, reinterpret_cast<void**>(&m_pBits), nullptr, 0));
        SelectObject(m_dc, m_bitmap);
        PatBlt(m_dc, 0, 0, size.cx, size.cy, WHITENESS);
    }
    HDC DC() const { return m_dc; }

    double LargestDifference(const CCells& other) const
    {
        double largest = 0;
        for (int y = 0; y + m_nCell <= m_size.cy; y += m_nCell)
            for (int x = 0; x + m_nCell <= m_size.cx; x += m_nCell) largest = std::max(largest, std::abs(Mean(x, y) - other.Mean(x, y)));
        return largest;
    }

private:
    double Mean(int nLeft, int nTop) const
    {
        double sum = 0;
        for (int y = nTop; y < nTop + m_nCell; ++y)
            for (int x = nLeft; x < nLeft + m_nCell; ++x) {
                const BYTE* const pixel = m_pBits + 4 * (std::size_t(y) * m_size.cx + x);
                sum += pixel[0] + pixel[1] + pixel[2];
            }
        return sum / (3 * m_nCell * m_nCell);
    }

    SIZE m_size;
    int m_nCell; // pixels
    CDC m_dc;
    CBitmap m_bitmap;
    BYTE* m_pBits = nullptr;
};

} // namespace

TEST(Gallery, EnhancedMetafilesLookLikePictures)
{
    using namespace Gdiplus;
    using namespace Gdiplus::DllExports;
    constexpr int dpi = 96, perInch = 2540;
    for (const GalleryChart& chart : Gallery()) {
        const RECT place{0, 0, chart.size.cx, chart.size.cy};
        const int hChart = CQcreate(chart.nType, 0, &place, nullptr, 1);
        chart.SetUp(hChart);
        CQnset(hChart, CQP_nEXPORTDPI, dpi);
        CQreinitialize(hChart);
        const CCells drawn(chart.size), played(chart.size);

        HGLOBAL hPng = nullptr;
        CQcopypngtohglobal(hChart, &chart.size, &hPng, nullptr);
        IStream* stream = nullptr;
        CreateStreamOnHGlobal(hPng, TRUE, &stream);
        GdipImage png;
        GdipGraphics graphics;
        GdipLoadImageFromStream(stream, GdipInto(png));
        GdipCreateFromHDC(drawn.DC(), GdipInto(graphics));
        GdipDrawImageRectI(graphics.get(), png.get(), 0, 0, chart.size.cx, chart.size.cy);
        png.reset();
        stream->Release();

        const SIZE length{chart.size.cx * perInch / dpi + 1, chart.size.cy * perInch / dpi + 1};
        const HENHMETAFILE hPicture = CQgetenhancedmeta(hChart, &length, 0, 0, 1, 0);
        const RECT all{0, 0, chart.size.cx, chart.size.cy};
        EXPECT_TRUE(PlayEnhMetaFile(played.DC(), hPicture, &all));
        DeleteEnhMetaFile(hPicture);
        GdiFlush();
        const bool shaded = chart.nType == CQO_PIECHART && CQnget(hChart, CQP_nRENDERMODE) == 2; // only pictures have that
        EXPECT_TRUE(shaded || drawn.LargestDifference(played) < 60) << std::string(chart.pszName, chart.pszName + wcslen(chart.pszName));
        CQdestroy(hChart);
    }
}

namespace {

std::vector<BYTE> Picture(const GalleryChart& chart, int hChart)
{
    HGLOBAL hPicture = nullptr;
    const int size = CQcopypngtohglobal(hChart, &chart.size, &hPicture, nullptr);
    const auto* const bytes = static_cast<const BYTE*>(GlobalLock(hPicture));
    const std::vector<BYTE> picture(bytes, bytes + size);
    GlobalUnlock(hPicture);
    GlobalFree(hPicture);
    return picture;
}

} // namespace

// What a state forgets shows here.
TEST(Gallery, ChartsLookTheSameAfterTheyWereStoredAndLoaded)
{
    for (const GalleryChart& chart : Gallery()) {
        SCOPED_TRACE(testing::Message() << chart.pszName);
        const RECT place{0, 0, chart.size.cx, chart.size.cy};
        const int hChart = CQcreate(chart.nType, 0, &place, nullptr, 1), hOther = CQcreate(chart.nType, 0, &place, nullptr, 1);
        chart.SetUp(hChart);
        CQreinitialize(hChart);
        HGLOBAL hState = nullptr;
        DWORD size = 0;
        EXPECT_TRUE(CQstore(hChart, &hState, &size));
        EXPECT_TRUE(CQload(hOther, &hState));
        GlobalFree(hState);
        CQreinitialize(hOther);
        EXPECT_TRUE(Picture(chart, hChart) == Picture(chart, hOther));
        CQdestroy(hChart);
        CQdestroy(hOther);
    }
}

// No text lies on another one or is cut. Those of limits lie behind the data.
TEST(Gallery, TextsHavePlacesOfTheirOwn)
{
    for (const GalleryChart& chart : Gallery()) {
        if (!std::wcscmp(chart.pszName, L"lying-limits")) continue;
        const RECT place{0, 0, chart.size.cx, chart.size.cy};
        const int hChart = CQcreate(chart.nType, 0, &place, nullptr, 1);
        chart.SetUp(hChart);
        CQreinitialize(hChart);
        for (const SIZE size : {chart.size, SIZE{300, 200}, SIZE{1600, 1200}}) {
            CQresetimage(hChart, size.cx, size.cy);
            EXPECT_EQ(FindMisplacedText(hChart, size), "") << std::string(chart.pszName, chart.pszName + wcslen(chart.pszName)) << ", " << size.cx << " x " << size.cy;
        }
        CQdestroy(hChart);
    }
}
