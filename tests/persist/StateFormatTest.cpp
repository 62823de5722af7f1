#include "charts/sgraph3d/SGraph3D.h"
#include "core/Export.h"
#include "include/cqplot.h"
#include "tests/persist/WrittenState.h"

#include <gtest/gtest.h>

#include <span>

namespace {

// What all charts have, then what charts with axes have, by the version that brought it.
constexpr const char* kChart = "FF8Fiiiiiiii1i1ii1i1i3i3ii1i1ii800i620i5i5i785i605i5000i4000i2i4is11s12S4S2W2W2iiisiiisiiisiiisiiisiiisiiissii"
                              "i16777215ii16777215iiiii16777215ii16777215i16777215iiii16777215iiiiiii16777215iiiiiiiiiiiiiiiiiii20iiii75iWUSS"
                              "UUDDWSSiiiiii2iii20if1f1i1i2638";

struct Section {
    unsigned since;
    const char* items;
};

constexpr Section kGraph[] = {
    {0, "i1UUiiUUiii1iiiii 3(iiiii1isidd100ii1iidd100sii1id1d1id1d1iidd100dd100iiiii1i1ii) 1(iiiii1is5i3dd250ii1iid"
        "d100sii1id1d1id1d1iidd100dd100iiiii1i1ii) 2(iiiii1isidd100ii1iidd100sii1id1d1id1d1iidd100dd100iiiii1i1ii)iii1i"
        "s13iddssiddssUiiiii1iiiiiidd100iSSSSSUUDDDDWWWWWWWUUUUFUFUDDi1iii1i1id1d1i10i25di1iiii2di10000iUUUiid"
        "d100i1i1i1i1i1ii8iii1i1i900000d1000000diiiiiiiiii75i75iii200000iii1diiiii1iidd100sid1d1idd100iiiiiii1i1f1f1iii"
        "iissss206i1"},
    {2, "Uii1i7iiii5id217"},
    {3000, "iiUii0i1sssssssssssssssiiiiiiiiiiiii1iiidd100diiiiiiiiiiiiiiiiiiiddi0i284Uf-10000f15000iiiiiiiiiiiiiii3i2 16(i"
        "i)"},
    {3001, "U2"},
    {3002, "i3iii1i 6(ii)i16"},
    {3003, "iS2"},
    {3004, "ii0"},
    {3005, "i1"},
    {3006, "i320"},
    {3007, "i-1i-1UU2"},
    {3009, "i0d1d1d1"},
    {3010, "iii1"},
    {3011, "f0i333"},
    {3012, "Xi1"},
    {3013, "i1i0"},
    {3014, "iiii1"},
    {3016, "f1f1f1f1f1"},
    {3017, "6(iiii)i59"},
    {3018, "iiiiiiiii100iii1i1UsSUSWUU"},
    {3019, "iiiii0"},
    {3020, "iiii1SSSSSS"},
    {3021, "ii300"},
    {3023, "iUiUUii1"},
    {3024, "19(iiiiiiiii100iii1i1UsSUSWUU)"},
    {3025, "f1ff1"},
    {3026, "iiii3"},
    {3027, "iiiiii1i1i0iiiiiiiiiiiiiiiiiiiiiiiiiiiiii0ii1"},
    {3029, "iiiii 6(iiiii)iiiiiiiii90ssssssss"},
    {3030, "ii0"},
    {3032, "i1"},
    {3033, "ss499"},
    {3034, "i0x"},
    {3035, "d0ddd1i0"},
    {4003, "Ui35"},
    {4004, "Ui1"},
    {4005, "iisiss"},
    {4006, "i1"},
    {4008, "dddddddd100"},
    {4009, "i5"},
    {4010, "f2"},
    {4011, "ii529iii4 6(iiii)iiiiiiii0f1"},
    {4012, "i5000"},
    {4014, "i1ii0"},
    {4015, "FSUUU2"},
    {4017, "20(iiiii)"},
    {4018, "i1"},
    {4020, "iiiiii1UUUS2"},
    {4021, "i1"},
    {6017, "10(iiiii1isidd100ii1iidd100sii1id1d1id1d1iidd100dd100iiiii1i1ii)ssssssssssssssssssss 10(ii) 10(iiii) 10(iiiii)"
        "ssssssssss 10(iiii) 16(i1i1ii)UUi1 40(iiiiiiiii100iii1i1UsSUSWUUiiiii)"},
    {6018, "i 60(UUU)i1"},
    {6019, "d694"},
    {6020, "i1"},
    {6021, "UUU3"},
    {6022, "iii1"},
    {6023, "16(iii5i5ii)iii5i5ii1"},
    {6025, "i1"},
    {6026, "i1"},
    {6027, "ii2"},
    {6028, "iU2"},
    {6029, "i0"},
    {6030, "ii1252"},
    {6031, "i150iii600iii1i1i1"},
    {6033, "i1"},
    {6034, "ii1"},
    {6035, "i1i4i737"},
    {6100, "i0i"},
    {6101, "i0"},
    {6102, "16(ii)ii2"},
};

constexpr Section kPie[] = {
    {0, "i1i2i1i1i2U2U1i2i1iiii"},
    {3000, "i0i1s5ii 12(i1)i3 32(i)"},
    {3004, "i"},
    {3007, "i-1U3"},
    {3013, "i2"},
    {3016, "f1f1f1"},
    {3017, "i59"},
    {3018, "T"},
    {3019, "iii"},
    {3020, "ii2976"},
    {3022, "i1i2i1"},
    {3024, "19(T)i270"},
    {3026, "iiii3"},
    {3027, "iiii 4(i2)i1i1ii1 16(i1)f1i1"},
    {3029, "iiiii iiiii iiii90ss"},
    {3030, "ii"},
    {3032, "i1"},
    {4005, "iisiss"},
    {4009, "i7"},
    {4011, "iiiiii1"},
    {4014, "i1ii"},
    {4017, "20(iiiii)"},
    {4019, "i30"},
    {4020, "iiiUUUS"},
    {6017, "Ui 40(Tiiiii)"},
    {6018, "60(UUU)"},
    {0, "i2174"},
    {6022, "i1"},
    {6029, "i"},
    {6030, "ii1252"},
    {6031, "i150iii600iii1i1i1"},
    {6034, "ii1"},
    {6035, "i1i4i"},
    {6101, "i1"},
};

constexpr Section kSurface[] = {
    {0, "i90iiiiii-20ii1i1iii i3i1i1i1i1i1i1i1i1i1s1s2s3P2 6(idd)ii1i2if1dddii1i i100iDUWSiWiDUWSiDUWSDii1 8(i1)S"
        "ii1i1iiiii5i0i1siiiiiiiUUDDDiii 9(i)iUf7f8iiiiiidddi300f-25ii1 12(i1)i3 32(i)"},
    {3002, "i9"},
    {3003, "iS"},
    {3004, "i"},
    {3007, "i-1i1"},
    {3009, "i"},
    {3013, "i2i"},
    {3016, "f1f1f1f1f1"},
    {3017, "i59"},
    {3018, "T"},
    {3019, "iii"},
    {3020, "ii2976"},
    {3023, "UUU"},
    {3024, "19(T)"},
    {3026, "iiii3"},
    {3027, "i2i2i2i2i i1i1ii1 4(i1)i1 4(i1)i1i1i1i1i1i1 5(i1)i1i2 iii i1i1i1"},
    {3029, "iiiii iiiii iiii90ss"},
    {3030, "ii"},
    {3031, "i-1i-1i3353"},
    {3032, "i1"},
    {3035, "d2"},
    {4003, "Ui40"},
    {4004, "Ui"},
    {4005, "iisiss"},
    {4006, "i1"},
    {4007, "iii1"},
    {4011, "i1iiiiiiiiiii1"},
    {4014, "i1iii5000"},
    {4015, "FSUUU"},
    {4017, "20(iiiii)"},
    {4020, "iiiUUUS"},
    {4021, "i1"},
    {6017, "Ui 40(Tiiiii)"},
    {6018, "60(UUU)"},
    {0, "i2174"},
    {6021, "i1"},
    {6022, "i1"},
    {6023, "iiii5i5i5iii1"},
    {6027, "i"},
    {6028, "iU"},
    {6029, "i"},
    {6030, "ii1252"},
    {6031, "i150iii600iii1i1i1s"},
    {6033, "i1"},
    {6034, "ii1"},
    {6035, "i1i4i"},
    {6036, "i1"},
    {6101, "i1"},
};

WrittenState Write(std::span<const Section> sections, unsigned nVersion)
{
    WrittenState state(nVersion);
    if (nVersion) state.Head();
    state.Items(kChart);
    for (const Section& section : sections)
        if (section.since <= nVersion) state.Items(section.items);
    return state;
}

int Load(int hChart, const std::vector<BYTE>& bytes)
{
    HGLOBAL hBlock = GlobalAlloc(GMEM_MOVEABLE, bytes.size());
    std::memcpy(GlobalLock(hBlock), bytes.data(), bytes.size());
    GlobalUnlock(hBlock);
    const int loaded = CQload(hChart, &hBlock);
    GlobalFree(hBlock);
    return loaded;
}

} // namespace

// Values stand at the ends of sections and beside repeated ones: a single item too many or too few moves them.
TEST(StateFormat, StatesWrittenByHandLoad)
{
    const struct {
        unsigned since, id;
        int value, before; // before: what states without it leave
    } expected[] = {
        {0, CQP_nSUBSETS, 2, 0},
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
        {6102, CQP_nTXAXISGRIDLINES, 2, 0},
    };
    for (const unsigned version : {6102u, 6050u, 5000u, 3008u, 0u}) {
        SCOPED_TRACE(version);
        const RECT place{0, 0, 400, 300};
        const int hChart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
        WrittenState state = Write(kGraph, version);
        state.bytes.pop_back();
        EXPECT_FALSE(Load(hChart, state.bytes)) << "its last byte belongs to it";
        EXPECT_TRUE(Load(hChart, Write(kGraph, version).bytes));
        for (const auto& row : expected) {
            if (!version && row.since) break; // the oldest states say nothing of these
            EXPECT_EQ(CQnget(hChart, row.id), row.since <= version ? row.value : row.before) << row.id;
        }
        wchar_t title[200] = L"";
        CQszgetW(hChart, CQP_szMAINTITLE, title);
        EXPECT_STREQ(title, L"11");
        CQnset(hChart, CQP_nWORKINGAXIS, 3);
        double maximum = 0;
        CQvgetW(hChart, CQP_dYAXISMANUALMAX, &maximum);
        EXPECT_EQ(maximum, 250.0);
        if (version >= 3012) { // graphs carry what only scientific graphs show
            const int hScientific = CQcreate(CQO_SGRAPH, 0, &place, nullptr, 1);
            EXPECT_TRUE(Load(hScientific, Write(kGraph, version).bytes));
            CQnset(hScientific, CQP_nWORKINGAXIS, 3);
            CQEXTRAXAXIS axis{};
            CQvgetW(hScientific, CQP_structEXTRAXAXIS, &axis);
            CQdestroy(hScientific);
            EXPECT_STREQ(axis.szTitle, L"GGG") << "the fourth below the plot";
            EXPECT_EQ(axis.fMax, 16.0f);
        }
        EXPECT_TRUE(CQreinitialize(hChart));
        EXPECT_TRUE(CQresetimage(hChart, 0, 0));
        CQdestroy(hChart);
    }
}

TEST(StateFormat, StatesOfPiesAndSurfaces)
{
    struct Expected {
        unsigned since, id;
        int value, before;
    };
    const auto check = [](int type, std::span<const Section> sections, std::span<const Expected> expected) {
        for (const unsigned version : {6102u, 6050u, 5000u, 3024u, 3008u, 0u}) {
            SCOPED_TRACE(version);
            const RECT place{0, 0, 400, 300};
            const int hChart = CQcreate(type, 0, &place, nullptr, 1);
            WrittenState state = Write(sections, version);
            const BYTE last = state.bytes.back();
            state.bytes.pop_back();
            EXPECT_FALSE(Load(hChart, state.bytes)) << "its last byte belongs to it";
            state.bytes.push_back(last);
            EXPECT_TRUE(Load(hChart, state.bytes));
            for (const auto& [since, id, value, before] : expected) EXPECT_EQ(CQnget(hChart, id), since <= version ? value : before) << id;
            OnChart(hChart, 0, [&](RBaseEnt& chart) {
                if (type != CQO_SGRAPH3D) return 0;
                const std::vector<Polygon3D>& polygons = static_cast<SGraph3D&>(chart).m_Polygons.aRecords;
                EXPECT_EQ(polygons.size(), 2u);
                for (int n = 0; n < 9; ++n) EXPECT_NEAR(polygons[1].afVertex[n / 3][n % 3], n + 1, 1e-4);
                return 0;
            });
            EXPECT_TRUE(CQreinitialize(hChart));
            EXPECT_TRUE(CQresetimage(hChart, 0, 0));
            CQdestroy(hChart);
        }
    };
    const Expected pie[]{
        {0, CQP_nDOUBLECLICKEXPLODE, 2, 0},  {3009, CQP_bEDITINITIALVALUES, 0, 1}, {3007, CQP_dwHATCHBACK, -1, -1},
        {3017, CQP_nSEPARATORCHAR, 59, 124}, {3020, CQP_nRESERVED2976, 2976, 0},   {3022, CQP_nSLICELABELCONTENT, 2, 0},
        {3024, CQP_nSTARTANGLE, 270, 95},    {3029, CQP_nJPEGQUALITY, 90, 100},    {4009, CQP_nPIESIDEMARGIN, 7, 0},
        {4019, CQP_nFIXEDPIESIZE, 30, 0},    {0, CQP_bTANOFIT, 2174, 0},           {6031, CQP_nEXPORTDPI, 600, 300},
        {6035, CQP_nTEXTHINT, 4, 5},         {6101, CQP_bNODIALOGS, 1, 0},
    };
    check(CQO_PIECHART, kPie, pie);
    const Expected surface[]{
        {0, CQP_nDEGREEOFROTATION, 90, 0},   {0, CQP_nVIEWELEVATION, -20, 0},      {0, CQP_nPOLYMODE, 3, 0},
        {0, CQP_nROTATIONPERIOD, 300, 200},  {0, CQP_bSHOWANGLETEXT, 1, 1},        {3017, CQP_nSEPARATORCHAR, 59, 124},
        {3020, CQP_nRESERVED2976, 2976, 0},  {3027, CQP_nMENUEXTENDXTICKS, 2, 0},  {3029, CQP_nJPEGQUALITY, 90, 100},
        {4003, CQP_nLABELPLACEMENTTRIES, 40, 35}, {0, CQP_bTANOFIT, 2174, 0},
        {6023, CQP_nZAXISMARGINPERCENT, 5, 5},    {6031, CQP_nEXPORTDPI, 600, 300}, {6035, CQP_nTEXTHINT, 4, 5},
        {6036, CQP_bALLOWAREA, 1, 0},        {6101, CQP_bNODIALOGS, 1, 0},
    };
    check(CQO_SGRAPH3D, kSurface, surface);
}
