#include "tests/charts/Settings.h"
#include "tests/charts/WrittenTexts.h"

#include <gtest/gtest.h>

#include <random>
#include <set>

// Charts of all types with several settings at once: no text lies on another one, and none leaves the picture.

namespace {

constexpr const wchar_t* kLong = L"All that was sold since the beginning of the last financial year";

Setting Table(const char* pszName, std::vector<int> locations)
{
    return {pszName, int(locations.size()) + 1, [=](int hChart, int nChoice) {
                Set(hChart, CQP_nWORKINGTABLE, 0);
                Set(hChart, CQP_bTASHOW, nChoice > 0);
                Set(hChart, CQP_nTAROWS, 2);
                Set(hChart, CQP_nTACOLUMNS, 2);
                Set(hChart, CQP_nTALOCATION, locations[std::size_t(nChoice - 1)]);
                SetTexts(hChart, CQP_szaTACELLTEXT, {L"Total", L"120", L"Mean", L"30"});
            }};
}

// Five kinds of scales: plain, falling, logarithmic, without labels, two of them
Setting ExtraXAxes(const char* pszName, unsigned nId)
{
    return {pszName, 6, [=](int hChart, int nChoice) {
                for (int axis = 0; axis < (nChoice == 5 ? 2 : 1); ++axis) {
                    const bool falls = nChoice == 2;
                    CQEXTRAXAXIS scale{sizeof scale, falls ? 100.0f : 0.0f, falls ? 0.0f : nChoice == 3 ? 4.0f : 100.0f, L"Celsius", 0, 0, L"", nChoice == 4 ? 1 : 0, 0, 0, nChoice == 3, 1};
                    Set(hChart, CQP_nWORKINGAXIS, axis);
                    CQvsetW(hChart, nId, &scale, 1);
                }
                Set(hChart, CQP_nWORKINGAXIS, 0);
            }};
}

// Settings that add texts, and those that move them
std::vector<Setting> Texts(const Kind& kind)
{
    std::vector<Setting> texts{
        Text("subtitle", CQP_szSUBTITLE, {L"", L"Tonnes|Stores|2026", kLong}),
        Text("long title", CQP_szMAINTITLE, {L"", kLong}),
        {"title lines", 2, [](int hChart, int) {
             SetTexts(hChart, CQP_szaTOPTITLELINES, {L"First line", L"Second line"});
             SetTexts(hChart, CQP_szaBOTTOMTITLELINES, {L"Below"});
         }},
        {"long subset labels", 2, [](int hChart, int) { SetTexts(hChart, CQP_szaSUBSETLABELS, {L"Northern provinces", L"East", L"South and islands", L"West"}); }},
        {"long point labels", 2, [](int hChart, int) { SetTexts(hChart, CQP_szaPOINTLABELS, {L"January", L"The second month", L"March", L"April", L"May", L"June and July"}); }},
        Table("table", {0, 1, 2, 3, 4, 5, 6, 7}),
    };
    if (kind.nType == CQO_PIECHART || kind.nType == CQO_SGRAPH3D) {
        texts = With(kind.settings, texts);
        std::erase_if(texts, [](const Setting& setting) { return setting.strName == "margin"; }); // a host may leave labels no room
        return texts;
    }
    texts = With(texts, {
        Text("Y title", CQP_szYAXISLABEL, {L"", L"", kLong}),
        Text("long X title", CQP_szXAXISLABEL, {L"", kLong}),
        {"texts at the axes", 2, [](int hChart, int) {
             Set(hChart, CQP_bSHOWXAXISANNOTATIONS, 1);
             SetList<double>(hChart, CQP_daXAXISANNOTATION, {2, 4});
             SetTexts(hChart, CQP_szaXAXISANNOTATIONTEXT, {L"Price rise", L"Holidays"});
             Set(hChart, CQP_bSHOWYAXISANNOTATIONS, 1);
             SetList<double>(hChart, CQP_daYAXISANNOTATION, {60});
             SetTexts(hChart, CQP_szaYAXISANNOTATIONTEXT, {L"Limit"});
         }},
    });
    if (kind.nType == CQO_PGRAPH) return With(kind.settings, texts);
    texts = With(texts, {
        Number("legend arrangement", CQP_nLEGENDARRANGEMENT, {0, 1, 2, 3, 4, 5}),
        Number("orientation", CQP_nPOINTLABELORIENTATION, {0, 1, 2, 3}),
        Table("table at an axis", {100, 200, 300}),
    });
    if (kind.nType == CQO_SGRAPH)
        texts = With(texts, {
            ExtraXAxes("extra X axes", CQP_structEXTRAXAXIS),
            ExtraXAxes("extra top axes", CQP_structEXTRATXAXIS),
            Text("top title", CQP_szTXAXISTITLE, {L"", L"Kelvin"}),
            {"contours", 3, [](int hChart, int nChoice) {
                 std::vector<float> x, y, z;
                 for (int row = 0; row < 10; ++row)
                     for (int column = 0; column < 10; ++column) x.push_back(float(column)), y.push_back(float(row)), z.push_back(float(column * row));
                 SetData(hChart, std::vector<std::wstring>(10), y);
                 SetList(hChart, CQP_faXDATA, x);
                 SetList(hChart, CQP_faZDATA, z);
                 Set(hChart, CQP_bALLOWCONTOURCOLORS, 1);
                 Set(hChart, CQP_nPLOTTINGMETHOD, CQPM_CONTOURCOLORS);
                 Set(hChart, CQP_bLEGENDCONTOURBAR, nChoice == 2);
             }},
        });
    else
        texts = With(texts, {
            List("groups", CQP_naAXISGROUPSIZES, {{}, {2}, {1, 2}}),
            Number("Y axis style", CQP_nYAXISSTYLE, {0, 1, 5}),
            {"Y title of axis 1", 2, [](int hChart, int) {
                 Set(hChart, CQP_nWORKINGAXIS, 1);
                 Set(hChart, CQP_szYAXISLABEL, L"Per cent");
                 Set(hChart, CQP_nWORKINGAXIS, 0);
             }},
        });
    return With(kind.settings, texts);
}

using Choices = std::vector<int>; // one for each setting

std::string FindFault(const Kind& kind, const Choices& choices, SIZE size, const std::string& strPicture = {})
{
    const RECT place{0, 0, size.cx, size.cy};
    const int hChart = CQcreate(kind.nType, 0, &place, nullptr, 1);
    Set(hChart, CQP_szYAXISLABEL, L"Tonnes");
    for (std::size_t n = 0; n < choices.size(); ++n)
        if (choices[n]) kind.settings[n].Set(hChart, choices[n]);
    CQreinitialize(hChart);
    if (kind.nType == CQO_SGRAPH3D) CQreconstruct3dpolygons(hChart);
    CQresetimage(hChart, size.cx, size.cy);
    const std::string fault = FindMisplacedText(hChart, size);
    if (!strPicture.empty()) CQcopypngtofileA(hChart, &size, strPicture.c_str());
    CQdestroy(hChart);
    return fault;
}

// The fewest settings that still show a fault.
void Simplify(const Kind& kind, Choices& choices, SIZE size)
{
    for (bool simpler = true; std::exchange(simpler, false);)
        for (int& choice : choices) {
            const int now = choice;
            for (choice = 0; choice < now && FindFault(kind, choices, size).empty();) ++choice;
            simpler |= choice < now;
        }
}

std::string Names(const Kind& kind, const Choices& choices)
{
    std::string names;
    for (std::size_t n = 0; n < choices.size(); ++n)
        if (choices[n]) names += kind.settings[n].strName + " " + std::to_string(choices[n]) + ", ";
    return names;
}

} // namespace

class TextPlaces : public testing::TestWithParam<Kind> {};

TEST_P(TextPlaces, AreTheirOwn)
{
    const Kind& kind = GetParam();
    const char* const more = getenv("CQ_ROUNDS");
    const unsigned rounds = more ? unsigned(atoi(more)) : 100;
    const char* const folder = getenv("CQ_PICTURES"); // where pictures of the faults go, as Z:/tmp
    std::set<std::string> known;
    for (unsigned seed = 0; seed < rounds; ++seed) {
        std::mt19937 random(seed);
        Choices choices(kind.settings.size());
        for (unsigned n = random() % 10; n; --n) {
            const std::size_t setting = random() % choices.size();
            choices[setting] = int(random() % unsigned(kind.settings[setting].nChoices));
        }
        constexpr SIZE sizes[] = {{300, 200}, {500, 350}, {800, 600}, {1600, 1200}};
        const SIZE size = sizes[random() % 4];
        if (FindFault(kind, choices, size).empty()) continue;
        Simplify(kind, choices, size);
        const std::string names = Names(kind, choices);
        if (!known.insert(names).second) continue;
        ADD_FAILURE() << names << size.cx << " x " << size.cy << ": " << FindFault(kind, choices, size, folder ? std::string(folder) + "/" + kind.pszName + std::to_string(seed) + ".png" : "") << " (" << seed << ")";
    }
}

INSTANTIATE_TEST_SUITE_P(Of, TextPlaces, testing::ValuesIn([] {
    std::vector<Kind> kinds = Kinds();
    for (Kind& kind : kinds) kind.settings = Texts(kind);
    return kinds;
}()), [](const auto& kind) { return kind.param.pszName; });
