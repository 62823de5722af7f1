#include "include/cqplot.h"
#include "tests/persist/WrittenState.h"

#include <gtest/gtest.h>

namespace {

// What all charts have, then what charts with axes have, by the version that brought it.
constexpr const char* kChart = "FF8Fiiiiiiii1i1ii1i1i3i3ii1i1ii800i620i5i5i785i605i5000i4000i2i4is11s12S4S2W2W2iiisiiisiiisiiisiiisiiisiiissii"
                              "i16777215ii16777215iiiii16777215ii16777215i16777215iiii16777215iiiiiii16777215iiiiiiiiiiiiiiiiiii20iiii75iWUSS"
                              "UUDDWSSiiiiii2iii20if1f1i1i2638";

constexpr struct {
    unsigned since;
    const char* items;
} kGraph[] = {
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

WrittenState Write(unsigned nVersion)
{
    WrittenState state(nVersion);
    if (nVersion) state.Head();
    state.Items(kChart);
    for (const auto& section : kGraph)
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
        WrittenState state = Write(version);
        state.bytes.pop_back();
        EXPECT_FALSE(Load(hChart, state.bytes)) << "its last byte belongs to it";
        EXPECT_TRUE(Load(hChart, Write(version).bytes));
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
            EXPECT_TRUE(Load(hScientific, Write(version).bytes));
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
