#include "core/ChartTypes.h"
#include "tests/RandomSettings.h"

#include <gtest/gtest.h>

#include <chrono>

namespace {

// Whatever a host sets, a picture is drawn, and soon.
class HostileHost {
public:
    HostileHost(int type, unsigned seed) : m_random(seed), m_hChart(Create(type)), m_settings(m_hChart, m_random)
    {
        CQnset(m_hChart, CQP_nSUBSETS, 3);
        CQnset(m_hChart, CQP_nPOINTS, 5);
        const float y[] = {100, 150, 75, 175, 3, 1, 2, 3, 4, 5, 1e6f, 2e6f, -1, 7, 0};
        CQvsetA(m_hChart, CQP_faYDATA, y, 15);
        if (type == CQO_PIECHART) CQvsetA(m_hChart, CQP_faXDATA, y, 12); // nothing below 0
    }
    ~HostileHost() { CQdestroy(m_hChart); }

    std::string Draw()
    {
        std::string set;
        for (unsigned count = 4 + m_random() % 20; count; --count) set += m_settings.Set();
        if (App().m_Charts.Find(m_hChart)->IsType(CQO_SGRAPH)) set += m_settings.SetExtraXAxis();
        CQnset(m_hChart, CQP_nRENDERMODE, int(m_random() % 3));
        if (std::getenv("HOSTILE_FROM")) std::puts(set.c_str()), std::fflush(stdout);
        CQreinitialize(m_hChart);
        CQresetimage(m_hChart, 400, 300);
        const SIZE size{300, 400};
        HGLOBAL hPicture = nullptr;
        m_random() % 2 ? CQcopypngtohglobal(m_hChart, &size, &hPicture, nullptr) : CQcopysvgtohglobal(m_hChart, &size, &hPicture, FALSE);
        GlobalFree(hPicture);
        return set;
    }

private:
    static int Create(int type)
    {
        const RECT place{0, 0, 400, 300};
        return CQcreate(unsigned(type), 0, &place, nullptr, 1);
    }

    std::mt19937 m_random;
    const int m_hChart;
    CRandomSettings m_settings;
};

} // namespace

// HOSTILE_FROM=12000 draws other charts, and tells what is set: after a crash the last ones are to blame.
TEST(HostileHost, GetsItsPictureSoon)
{
    App().InitInstance();
    const char* const from = std::getenv("HOSTILE_FROM");
    const unsigned first = from ? unsigned(std::atoi(from)) : 0;
    for (unsigned seed = first; seed < first + 1000; ++seed) {
        const auto start = std::chrono::steady_clock::now();
        if (from) std::printf("%u\n", seed);
        const std::string set = HostileHost(ChartTypes()[seed % ChartTypes().size()].nCode, seed).Draw();
        ASSERT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3)) << seed << "\n" << set;
    }
}
