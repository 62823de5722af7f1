#include "include/cqplot.h"
#include "tests/host/Library.h"


namespace {

std::pair<double, double> YRange(const CLibrary& library, int hChart)
{
    double lo = 0, hi = 0;
    library.Call("CQvgetW", hChart, unsigned(CQP_dYAXISMANUALMIN), static_cast<void*>(&lo));
    library.Call("CQvgetW", hChart, unsigned(CQP_dYAXISMANUALMAX), static_cast<void*>(&hi));
    return {lo, hi};
}

} // namespace

TEST(Ranging, TheSampleGraphKeepsItsRange)
{
    const CLibrary library;
    const int hChart = library.Create(CQO_GRAPH);
    for (int run = 0; run < 4; ++run) {
        EXPECT_EQ(library.Call("CQreinitialize", hChart), 1);
        EXPECT_EQ(YRange(library, hChart), std::pair(70.0, 180.0));
    }
    library.Call("CQdestroy", hChart);
}

TEST(Ranging, DatesCountOnIntoTheNextMonth)
{
    const CLibrary library;
    CQDATETIME date{};
    date.nMonth = 2;
    date.nDay = 31;
    date.nYear = 100;
    double serial = 0;
    library.Call("CQcreateserialdate", &serial, &date, 1);
    EXPECT_EQ(serial, 36587);
}
