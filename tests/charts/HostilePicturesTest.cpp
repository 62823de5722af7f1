#include "core/Module.h"
#include "include/cqplot.h"
#include "props/PropertyTable.h"

#include <gtest/gtest.h>

#include <chrono>
#include <climits>
#include <cmath>
#include <random>

namespace {

// Whatever a host sets, a picture is drawn, and soon.
class HostileHost {
public:
    HostileHost(int type, unsigned seed) : m_random(seed), m_own(type == CQO_SGRAPH3D ? SurfaceProperties() : type == CQO_PIECHART ? PieProperties() : GraphProperties())
    {
        const RECT place{0, 0, 400, 300};
        m_hChart = CQcreate(unsigned(type), 0, &place, nullptr, 1);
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
        RBaseEnt& chart = *App().m_Charts.Find(m_hChart);
        const std::span<const Property> all[] = {m_own, m_own, ChartProperties()};
        for (unsigned count = 4 + m_random() % 20; count; --count) {
            const std::span<const Property> rows = all[m_random() % 3];
            const Property& property = rows[m_random() % rows.size()];
            if (!property.IsReadOnly() && FindProperty(chart, property.nId) == &property) set += Set(property);
        }
        if (chart.IsType(CQO_SGRAPH)) set += SetExtraXAxis();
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
    int Int()
    {
        constexpr int all[] = {0, 0, 1, 1, 1, -1, 2, 3, 4, 5, 6, 10, 24, 50, 100, 101, 1000, 30000, INT_MAX, INT_MIN};
        return all[m_random() % std::size(all)];
    }
    double Double()
    {
        constexpr double all[] = {0, 1, -1, 5, 10, 0.1, 100, 1e-9, -1e-300, 1e9, 1e30, 1e300, -1.7e308, INFINITY, NAN};
        return all[m_random() % std::size(all)];
    }

    std::string SetExtraXAxis()
    {
        const auto single = [&] { return float(std::clamp(Double(), -1e38, 1e38)); };
        CQEXTRAXAXIS axis{};
        axis.fMin = single();
        axis.fMax = single();
        axis.fManualMajor = single();
        axis.fManualMinor = single();
        axis.bLog = Int() & 1;
        axis.crColor = 1;
        CQvsetW(m_hChart, m_random() % 2 ? CQP_structEXTRAXAXIS : CQP_structEXTRATXAXIS, &axis, 1);
        return "extra X axis " + std::to_string(axis.fMin) + " " + std::to_string(axis.fMax) + (axis.bLog ? " logarithmic\n" : "\n");
    }

    std::string Set(const Property& property)
    {
        const int count = int(m_random() % 6);
        const std::string name = std::to_string(property.nId) + " = ";
        const auto list = [&](auto next) {
            decltype(next()) values[6];
            std::string text = name;
            for (int n = 0; n < 6; ++n) {
                values[n] = next();
                if (n < std::max(count, 1)) text += std::to_string(values[n]) + " ";
            }
            CQvsetA(m_hChart, property.nId, values, IsList(property.place.kind) ? count : 1);
            return text + "\n";
        };
        switch (property.place.kind) {
        case FieldKind::integer:
        case FieldKind::byte:
        case FieldKind::word: {
            const int value = Int();
            CQnset(m_hChart, property.nId, value);
            return name + std::to_string(value) + "\n";
        }
        case FieldKind::text: {
            constexpr const char* all[] = {"", "|", "$|,.00|%", "a long text that goes on and on and on until it does not fit anywhere", "0", "||||"};
            const char* const text = all[m_random() % std::size(all)];
            CQszsetA(m_hChart, property.nId, text);
            return name + text + "\n";
        }
        case FieldKind::single:
        case FieldKind::singles: return list([&] { return float(std::clamp(Double(), -1e38, 1e38)); });
        case FieldKind::number:
        case FieldKind::numbers: return list([&] { return Double(); });
        case FieldKind::uints:
        case FieldKind::values: return list([&] { return unsigned(Int()); });
        default: return {};
        }
    }

    std::mt19937 m_random;
    const std::span<const Property> m_own;
    int m_hChart;
};

} // namespace

// HOSTILE_FROM=12000 draws other charts, and tells what is set: after a crash the last ones are to blame.
TEST(HostileHost, GetsItsPictureSoon)
{
    App().InitInstance();
    constexpr int types[] = {CQO_SGRAPH, CQO_GRAPH, CQO_GRAPH, CQO_SGRAPH3D, CQO_PIECHART};
    const char* const from = std::getenv("HOSTILE_FROM");
    const unsigned first = from ? unsigned(std::atoi(from)) : 0;
    for (unsigned seed = first; seed < first + 1000; ++seed) {
        const auto start = std::chrono::steady_clock::now();
        if (from) std::printf("%u\n", seed);
        const std::string set = HostileHost(types[seed % std::size(types)], seed).Draw();
        ASSERT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3)) << seed << "\n" << set;
    }
}
