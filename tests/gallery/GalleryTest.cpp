#include "demo/Gallery.h"
#include "include/cqplot.h"

#include <gtest/gtest.h>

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
