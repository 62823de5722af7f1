#include "charts/sgraph3d/SGraph3D.h"
#include "core/Export.h"
#include "include/cqplot.h"
#include "tests/persist/WrittenState.h"

#include <gtest/gtest.h>

#include <cstring>
#include <initializer_list>

namespace {

int Load(int hChart, const std::vector<BYTE>& bytes)
{
    HGLOBAL hBlock = GlobalAlloc(GMEM_MOVEABLE, bytes.size());
    std::memcpy(GlobalLock(hBlock), bytes.data(), bytes.size());
    GlobalUnlock(hBlock);
    const int loaded = CQload(hChart, &hBlock);
    GlobalFree(hBlock);
    return loaded;
}

struct Expected {
    unsigned since, id;
    int value, before; // before: what states without it leave
};

// Loads a state of each version, all of it or nothing, looks for these values, and draws.
template <class F> void LoadAllVersions(int nType, std::initializer_list<Expected> expected, F alsoLook)
{
    for (const unsigned version : kWrittenVersions) {
        SCOPED_TRACE(version);
        const RECT place{0, 0, 400, 300};
        const int hChart = CQcreate(unsigned(nType), 0, &place, nullptr, 1);
        std::vector<BYTE> state = WriteState(nType, version);
        const BYTE last = state.back();
        state.pop_back();
        EXPECT_FALSE(Load(hChart, state)) << "its last byte belongs to it";
        state.push_back(last);
        EXPECT_TRUE(Load(hChart, state));
        const bool saysNothing = !version && (nType == CQO_GRAPH || nType == CQO_SGRAPH); // of what came later
        for (const auto& [since, id, value, before] : expected) {
            if (since && saysNothing) continue;
            EXPECT_EQ(CQnget(hChart, id), since <= version ? value : before) << id;
        }
        wchar_t title[200] = L"";
        CQszgetW(hChart, CQP_szMAINTITLE, title);
        EXPECT_STREQ(title, L"11");
        alsoLook(hChart, version);
        EXPECT_TRUE(CQreinitialize(hChart));
        EXPECT_TRUE(CQresetimage(hChart, 0, 0));
        CQdestroy(hChart);
    }
}

constexpr auto kNothingElse = [](int, unsigned) {};

} // namespace

// Values stand at the ends of sections and beside repeated ones: a single item too many or too few moves them.
TEST(WrittenStates, OfGraphs)
{
    LoadAllVersions(CQO_GRAPH,
                    {{0, CQP_nSUBSETS, 2, 0},
                     {0, CQP_nPOINTS, 4, 0},
                     {0, CQP_nPAGEWIDTH, 800, 0},
                     {0, CQP_dwDESKBACKCOLOR, 0xFFFFFF, 0},
                     {0, CQP_nRESERVED2638, 2638, 0},
                     {0, CQP_nXLABELMINPOINTS, 25, 0},
                     {0, CQP_nRESERVED3407, 10000, 0},
                     {0, CQP_nBUSYCURSORLIMIT, 200000, 0},
                     {3000, CQP_nLOGMINORTICKDECADES, 284, 0},
                     {3006, CQP_bNOLABELFIT, 320, 0},
                     {3011, CQP_bANNOTATIONTIPATPOINT, 333, 0},
                     {3017, CQP_nSEPARATORCHAR, 59, 124},
                     {3021, CQP_nAXISGAPPERCENT, 300, 100},
                     {3029, CQP_nJPEGQUALITY, 90, 100},
                     {4003, CQP_nLABELPLACEMENTTRIES, 35, 35},
                     {4012, CQP_nCLIPMARGIN, 5000, 5000},
                     {6031, CQP_nPRINTDPI, 150, 300},
                     {6031, CQP_nEXPORTDPI, 600, 300},
                     {6034, CQP_nEMFTYPE, 0, 2},
                     {6035, CQP_nTEXTHINT, 4, 5},
                     {6102, CQP_nTXAXISGRIDLINES, 2, 0}},
                    [](int hChart, unsigned) {
                        CQnset(hChart, CQP_nWORKINGAXIS, 3);
                        double maximum = 0;
                        CQvgetW(hChart, CQP_dYAXISMANUALMAX, &maximum);
                        EXPECT_EQ(maximum, 250.0);
                    });
}

// Graphs carry what only scientific graphs show.
TEST(WrittenStates, OfScientificGraphs)
{
    LoadAllVersions(CQO_SGRAPH, {{0, CQP_nBUSYCURSORLIMIT, 200000, 0}}, [](int hChart, unsigned nVersion) {
        if (nVersion < 3012) return;
        CQnset(hChart, CQP_nWORKINGAXIS, 3);
        CQEXTRAXAXIS axis{};
        CQvgetW(hChart, CQP_structEXTRAXAXIS, &axis);
        EXPECT_STREQ(axis.szTitle, L"GGG") << "the fourth below the plot";
        EXPECT_EQ(axis.fMax, 16.0f);
    });
}

TEST(WrittenStates, OfPolarGraphs)
{
    LoadAllVersions(CQO_PGRAPH,
                    {{0, CQP_nPOLARMODE, 2, 0},
                     {0, CQP_nRANGEMARGINPERCENT, 10, 0},
                     {3009, CQP_bEDITINITIALVALUES, 0, 1},
                     {3017, CQP_nSEPARATORCHAR, 59, 124},
                     {3020, CQP_nRESERVED2976, 2976, 0},
                     {3029, CQP_nJPEGQUALITY, 90, 100},
                     {4003, CQP_nLABELPLACEMENTTRIES, 40, 35},
                     {4012, CQP_nCLIPMARGIN, 4000, 5000},
                     {6018, CQP_bTANOFIT, 2174, 0},
                     {6031, CQP_nEXPORTDPI, 600, 300},
                     {6034, CQP_nEMFTYPE, 0, 2},
                     {6035, CQP_nTEXTHINT, 4, 5},
                     {6101, CQP_bNODIALOGS, 1, 0}},
                    kNothingElse);
}

TEST(WrittenStates, OfPies)
{
    LoadAllVersions(CQO_PIECHART,
                    {{0, CQP_nDOUBLECLICKEXPLODE, 2, 0},
                     {0, CQP_bTANOFIT, 2174, 0},
                     {3007, CQP_dwHATCHBACK, -1, -1},
                     {3009, CQP_bEDITINITIALVALUES, 0, 1},
                     {3017, CQP_nSEPARATORCHAR, 59, 124},
                     {3020, CQP_nRESERVED2976, 2976, 0},
                     {3022, CQP_nSLICELABELCONTENT, 2, 0},
                     {3024, CQP_nSTARTANGLE, 270, 95},
                     {3029, CQP_nJPEGQUALITY, 90, 100},
                     {4009, CQP_nPIESIDEMARGIN, 7, 0},
                     {4019, CQP_nFIXEDPIESIZE, 30, 0},
                     {6031, CQP_nEXPORTDPI, 600, 300},
                     {6035, CQP_nTEXTHINT, 4, 5},
                     {6101, CQP_bNODIALOGS, 1, 0}},
                    kNothingElse);
}

TEST(WrittenStates, OfSurfaces)
{
    LoadAllVersions(CQO_SGRAPH3D,
                    {{0, CQP_nDEGREEOFROTATION, 90, 0},
                     {0, CQP_nVIEWELEVATION, -20, 0},
                     {0, CQP_nPOLYMODE, 3, 0},
                     {0, CQP_nROTATIONPERIOD, 300, 200},
                     {0, CQP_bSHOWANGLETEXT, 1, 1},
                     {0, CQP_bTANOFIT, 2174, 0},
                     {3017, CQP_nSEPARATORCHAR, 59, 124},
                     {3020, CQP_nRESERVED2976, 2976, 0},
                     {3027, CQP_nMENUEXTENDXTICKS, 2, 0},
                     {3029, CQP_nJPEGQUALITY, 90, 100},
                     {4003, CQP_nLABELPLACEMENTTRIES, 40, 35},
                     {6031, CQP_nEXPORTDPI, 600, 300},
                     {6035, CQP_nTEXTHINT, 4, 5},
                     {6036, CQP_bALLOWAREA, 1, 0},
                     {6101, CQP_bNODIALOGS, 1, 0}},
                    [](int hChart, unsigned) {
                        OnChart(hChart, 0, [&](RBaseEnt& chart) {
                            const std::vector<Polygon3D>& polygons = static_cast<SGraph3D&>(chart).m_Polygons.aRecords;
                            EXPECT_EQ(polygons.size(), 2u);
                            for (int n = 0; n < 9; ++n) EXPECT_NEAR(polygons.at(1).afVertex[n / 3][n % 3], n + 1, 1e-4) << "turned back";
                            return 0;
                        });
                    });
}
