#include "tests/charts/Settings.h"

#include <gtest/gtest.h>

#include <random>

// A chart that has lived with other settings looks like a new one with those it has now.

namespace {

constexpr int kWidth = 500, kHeight = 350;

const Kind* pKind = nullptr; // that is tried

const std::vector<Setting>& Settings()
{
    return pKind->settings;
}

// What people see, and what answers their mouse.
struct Look {
    std::vector<BYTE> picture;
    std::vector<std::array<int, 7>> hotSpots;
    bool operator==(const Look&) const = default;
};

Look LookOf(int hChart)
{
    const HMETAFILE picture = CQgetmeta(hChart);
    Look look{std::vector<BYTE>(GetMetaFileBitsEx(picture, 0, nullptr)), {}};
    GetMetaFileBitsEx(picture, UINT(look.picture.size()), look.picture.data());
    CQHOTSPOT spot{};
    for (int list = 0; list < 5; ++list)
        for (int n = 0; CQgethotspotdata(hChart, list, n, &spot); ++n)
            look.hotSpots.push_back({spot.left, spot.top, spot.right, spot.bottom, spot.nType, spot.nData1, spot.nData2});
    std::ranges::sort(look.hotSpots); // titles may stand before or behind labels
    return look;
}

void UseHotSpots(int hChart)
{
    for (const unsigned id : {CQP_bYAXISLABELHOTSPOTS, CQP_bPOINTLABELHOTSPOTS, CQP_bDATAPOINTHOTSPOTS, CQP_bYAXISHOTSPOTS, CQP_bSUBSETLABELHOTSPOTS,
                              CQP_bAXISTITLEHOTSPOTS, CQP_bTABLECELLHOTSPOTS, CQP_bPLOTAREAHOTSPOTS})
        Set(hChart, id, 1);
}

using Choices = std::vector<int>; // one for each setting

class Chart {
public:
    explicit Chart(const Choices& choices)
    {
        const RECT place{0, 0, kWidth, kHeight};
        m_h = CQcreate(pKind->nType, 0, &place, nullptr, 1);
        Set(m_h, CQP_szYAXISLABEL, L"Tonnes");
        UseHotSpots(m_h);
        for (std::size_t n = 0; n < choices.size(); ++n) Settings()[n].Set(m_h, choices[n]);
    }
    ~Chart() { CQdestroy(m_h); }
    Chart(const Chart&) = delete;
    Chart& operator=(const Chart&) = delete;

    void Change(const Choices& from, const Choices& to)
    {
        for (std::size_t n = 0; n < to.size(); ++n)
            if (from[n] != to[n] || Settings()[n].bCorrected) Settings()[n].Set(m_h, to[n]);
    }

    Look Draw()
    {
        CQreinitialize(m_h);
        if (pKind->nType == CQO_SGRAPH3D) CQreconstruct3dpolygons(m_h);
        CQresetimage(m_h, kWidth, kHeight);
        return LookOf(m_h);
    }
    void Export()
    {
        const SIZE size{300, 400};
        HGLOBAL hPicture = nullptr;
        CQcopyjpegtohglobal(m_h, &size, &hPicture);
        GlobalFree(hPicture);
    }

private:
    int m_h;
};

// Settings that a chart had one after the other.
using Life = std::vector<Choices>;

bool Differs(const Life& life)
{
    Chart lived(life.front());
    lived.Draw();
    lived.Export();
    for (std::size_t n = 1; n < life.size(); ++n) {
        lived.Change(life[n - 1], life[n]);
        if (n + 1 < life.size()) lived.Draw(), lived.Export();
    }
    return lived.Draw() != Chart(life.back()).Draw();
}

// The shortest life and the fewest settings that still show it.
std::string Explain(const Life& whole)
{
    Life life(whole.end() - 2, whole.end());
    while (life.size() < whole.size() && !Differs(life)) life.insert(life.begin(), whole[whole.size() - life.size() - 1]);
    const auto simplify = [&](Choices& choices, std::size_t n) {
        const int now = choices[n];
        for (int simple = 0; simple < now; ++simple) {
            choices[n] = simple;
            if (Differs(life)) return true;
        }
        choices[n] = now;
        return false;
    };
    for (std::size_t step = 1; step + 1 < life.size();) { // a step that makes no difference
        Life shorter = life;
        shorter.erase(shorter.begin() + std::ptrdiff_t(step));
        if (Differs(shorter))
            life = shorter;
        else
            ++step;
    }
    for (bool simpler = true; std::exchange(simpler, false);)
        for (Choices& choices : life)
            for (std::size_t n = 0; n < choices.size(); ++n) simpler |= simplify(choices, n);

    std::string text;
    for (std::size_t n = 0; n < Settings().size(); ++n) {
        if (std::all_of(life.begin(), life.end(), [&](const Choices& choices) { return choices[n] == 0; })) continue;
        text += Settings()[n].strName;
        for (const Choices& choices : life) text += (&choices == &life.front() ? " " : " -> ") + std::to_string(choices[n]);
        text += ", ";
    }
    return text;
}

} // namespace

class ChangedSettings : public testing::TestWithParam<Kind> {};

TEST_P(ChangedSettings, LeaveNothingBehind)
{
    pKind = &GetParam();
    const char* const more = getenv("CQ_ROUNDS");
    const unsigned rounds = more ? unsigned(atoi(more)) : 50;
    for (unsigned seed = 0; seed < rounds; ++seed) {
        std::mt19937 random(seed);
        Life life{Choices(Settings().size())};
        Chart chart(life.front());
        for (int change = 0; change < 20; ++change) {
            Choices choices = life.back();
            for (int n = 0; n < 3; ++n) {
                const std::size_t setting = random() % choices.size();
                choices[setting] = random() % 3 ? int(random() % unsigned(Settings()[setting].nChoices)) : 0;
            }
            chart.Change(life.back(), choices);
            life.push_back(choices);
            const bool same = chart.Draw() == Chart(choices).Draw();
            chart.Export();
            if (same) continue;
            ADD_FAILURE() << seed << "." << change << ": " << Explain(life);
            break;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Of, ChangedSettings, testing::ValuesIn(Kinds()), [](const auto& kind) { return kind.param.pszName; });

// New points push old ones out. The picture and what answers the mouse are those of a chart that had them from the start.
TEST(AppendedPoints, LookAsIfTheyHadBeenThere)
{
    const std::vector<float> values{3, 8, 5, 12, 9, 7, 14, 2, 6, 11};
    const struct {
        const char* name;
        void (*SetUp)(int hChart);
        void (*Change)(int hChart); // before the points come
    } cases[] = {
        {"plain", [](int) {}, [](int) {}},
        {"histogram", [](int hChart) { Set(hChart, CQP_nPLOTTINGMETHOD, CQPM_HISTOGRAM); }, [](int) {}},
        {"dates", [](int hChart) { Set(hChart, CQP_nAUTODATESTEP, -1); }, [](int) {}},
        {"table", [](int hChart) { Set(hChart, CQP_nGRAPHPLUSTABLE, 2); }, [](int) {}},
        {"shares of the total", [](int hChart) { Set(hChart, CQP_bNOSTACKEDMETHODS, 0), Set(hChart, CQP_nPLOTTINGMETHOD, CQPM_BARPERCENT); }, [](int) {}},
        {"changed", [](int) {}, [](int hChart) { Set(hChart, CQP_szMAINTITLE, L""); }},
        {"reinitialized", [](int) {}, [](int hChart) { Set(hChart, CQP_szMAINTITLE, L""), CQreinitialize(hChart); }},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        Look looks[2];
        for (const bool appended : {false, true}) {
            const RECT place{0, 0, kWidth, kHeight};
            const int hChart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
            const auto first = values.begin() + (appended ? 0 : 4);
            SetData(hChart, {L"A"}, {first, first + 6});
            UseHotSpots(hChart);
            Set(hChart, CQP_nYAXISSCALECONTROL, 3);
            SetNumber(hChart, CQP_dYAXISMANUALMIN, 0);
            SetNumber(hChart, CQP_dYAXISMANUALMAX, 15);
            c.SetUp(hChart);
            if (appended) {
                CQreinitialize(hChart);
                CQresetimage(hChart, kWidth, kHeight);
                c.Change(hChart);
                for (int n = 6; n < 10; ++n) CQvsetW(hChart, CQP_faAPPENDYDATA, &values[std::size_t(n)], 1);
            } else {
                c.Change(hChart);
                CQreinitialize(hChart);
                CQresetimage(hChart, kWidth, kHeight);
            }
            looks[appended] = LookOf(hChart);
            CQdestroy(hChart);
        }
        EXPECT_TRUE(looks[0].picture == looks[1].picture);
        EXPECT_TRUE(looks[0].hotSpots == looks[1].hotSpots) << looks[0].hotSpots.size() << " and " << looks[1].hotSpots.size();
    }
}
