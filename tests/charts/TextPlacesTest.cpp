/*
 * Draws random mixes of chart settings and checks where the texts land. Texts joins a chart type's
 * own settings with ones that add or move texts, and a mix holds one choice number for each
 * setting, 0 leaving it alone. FindFault builds a chart from a mix and returns the first fault
 * found as a sentence, or an empty string. On a fault Simplify lowers the choices while a fault
 * remains, and the test reports the smaller mix with its seed. Settings act on one chart in list
 * order, so later ones can overwrite earlier ones.
 */
#include "tests/charts/Settings.h"
#include "tests/charts/WrittenTexts.h"

#include <gtest/gtest.h>

#include <random>
#include <set>

// Charts of all types with several settings at once: no text lies on another one, and none leaves the picture.

namespace {

// With 64 characters, one line of it in a picture 300 wide would need letters less than 5 pixels
// wide.
constexpr const wchar_t* kLong = L"All that was sold since the beginning of the last financial year";

Setting Table(const char* pszName, std::vector<int> locations)
{
    // The extra choice is 0, for which FindFault does not call the function, so nChoice - 1 starts
    // at the first location. With {100, 200, 300} there are four choices, and choice 3 gives 300.
    // A caller has to keep to 1 and above.
    return {pszName, int(locations.size()) + 1, [=](int hChart, int nChoice) {
                Set(hChart, CQP_nWORKINGTABLE, 0);
                Set(hChart, CQP_bTASHOW, nChoice > 0);
                Set(hChart, CQP_nTAROWS, 2);
                Set(hChart, CQP_nTACOLUMNS, 2);
                Set(hChart, CQP_nTALOCATION, locations[std::size_t(nChoice - 1)]);
                // One text for each cell of the two rows and two columns set above; these numbers
                // have to change together.
                SetTexts(hChart, CQP_szaTACELLTEXT, {L"Total", L"120", L"Mean", L"30"});
            }};
}

// Five kinds of scales: plain, falling, logarithmic, without labels, two of them
Setting ExtraXAxes(const char* pszName, unsigned nId)
{
    // Choice 1 runs from 0 to 100, 2 from 100 to 0 and 3 from 0 to 4; 4 is like 1 without labels,
    // and 5 puts the plain scale on axes 0 and 1.
    return {pszName, 6, [=](int hChart, int nChoice) {
                for (int axis = 0; axis < (nChoice == 5 ? 2 : 1); ++axis) {
                    const bool falls = nChoice == 2;
                    // The fields are filled by position, so the order here has to follow that of
                    // the structure.
                    CQEXTRAXAXIS scale{sizeof scale, falls ? 100.0f : 0.0f, falls ? 0.0f : nChoice == 3 ? 4.0f : 100.0f, L"Celsius", 0, 0, L"", nChoice == 4 ? 1 : 0, 0, 0, nChoice == 3, 1};
                    Set(hChart, CQP_nWORKINGAXIS, axis);
                    CQvsetW(hChart, nId, &scale, 1);
                }
                // Back to axis 0, or settings applied after this one would go to axis 1 when there
                // were two.
                Set(hChart, CQP_nWORKINGAXIS, 0);
            }};
}

Setting Factor(const char* pszName, unsigned nId, std::vector<float> choices)
{
    // Unlike in Table, the choice itself is the index. FindFault skips choice 0, so the first
    // entry just holds the place of the chart left alone: of {1, 1.6f, 0.6f}, choice 1 sets 1.6
    // and choice 2 sets 0.6.
    return {pszName, int(choices.size()), [=](int hChart, int nChoice) { SetFloat(hChart, nId, choices[std::size_t(nChoice)]); }};
}

// Among many, texts have to cover each other. On a surface too.
void SetFewPoints(int hChart)
{
    // The X and Z lists below need six entries like the values here, as they belong together by
    // position: the second point has X 95, Y 80 and Z 2.
    SetData(hChart, {L"North", L"East"}, {30, 80, 50, 90, 60, 40});
    SetList<float>(hChart, CQP_faXDATA, {1, 95, 230, 45, 170, 300});
    SetList<float>(hChart, CQP_faZDATA, {1, 2, 3, 5, 5, 5});
    Set(hChart, CQP_nPOLARMODE, 0); // a Smith chart has them all in one place
}

Setting Figures()
{
    // The choice has no name because 1 is the only one that gets here.
    return {"figures", 2, [](int hChart, int) {
                SetFewPoints(hChart);
                Set(hChart, CQP_bSHOWANNOTATIONS, 1);
                Set(hChart, CQP_bANNOTATIONSONSURFACES, 1);
                // The lists of types, places and texts go together by position: the first figure
                // has type 2, stands at 10, 40, 2 and is called Start. The three texts are also in
                // the set of notes in FindFault, so a text changed here has to be changed there.
                SetList<int>(hChart, CQP_naGRAPHANNOTATIONTYPE, {2, 2, 4}); // open ones, which hide nothing
                SetList<double>(hChart, CQP_daGRAPHANNOTATIONX, {10, 100, 105});
                SetList<double>(hChart, CQP_daGRAPHANNOTATIONY, {40, 50, 55});
                SetList<double>(hChart, CQP_daGRAPHANNOTATIONZ, {2, 3, 3});
                SetTexts(hChart, CQP_szaGRAPHANNOTATIONTEXT, {L"Start", L"Turn", L"Home"});
            }};
}

Setting DataLabels()
{
    // One text for each of the six points. On polar charts less than 500 high FindFault switches
    // the labels off again, and just the new points remain.
    return {"data labels", 2, [](int hChart, int) {
                SetFewPoints(hChart);
                Set(hChart, CQP_bINCLUDEDATALABELS, 1);
                Set(hChart, CQP_nDATALABELMODE, 3);
                SetTexts(hChart, CQP_szaDATALABELTEXTS, {L"Rome", L"Oslo", L"Bern", L"Riga", L"Nice", L"Kiel"});
            }};
}

std::vector<Setting> OfPieTexts()
{
    // Both choices that pull slices out give the second slice a 1. FindFault reads that value back
    // and then allows texts to lie on slices.
    return {
        {"slices pulled out", 3, [](int hChart, int nChoice) { SetList<float>(hChart, CQP_faYDATA, nChoice == 1 ? std::vector<float>{0, 1, 0, 1} : std::vector<float>(30, 1)); }},
        {"bold names", 2, [](int hChart, int) { SetTexts(hChart, CQP_szaPOINTLABELS, {L"|bGross| of all", L"Net |bprofit|", L"|bTaxes"}); }},
        {"small slices", 2, [](int hChart, int) {
             // The nine values add up to 942, so the first slice takes about 92 per cent. The
             // other eight, two of them zero, share the small rest, and their labels have to find
             // room side by side.
             Set(hChart, CQP_nPOINTS, 9);
             SetList<float>(hChart, CQP_faXDATA, {870, 24, 1, 2, 20, 0, 15, 10, 0});
         }},
        Number("precision of values", CQP_nNUMERICPRECISION, {0, 5}),
    };
}

std::vector<Setting> OfSurfaceTexts()
{
    // Surfaces leave Texts before the titles for flat axes are added, so the titles of their three
    // axes are listed here.
    return {
        Number("turned", CQP_nDEGREEOFROTATION, {0, 90, 130, 180, 270, 310, 355}),
        Number("seen from", CQP_nVIEWELEVATION, {0, 50, 10, -9, -50}),
        Factor("title size at the axes", CQP_fAXISTITLESFACTOR, {1, 1.6f, 0.6f}),
        Number("line texts", CQP_nLINEANNOTATIONTEXTSIZE, {100, 200}),
        {"extra legend entries", 2, [](int hChart, int) {
             SetList<int>(hChart, CQP_naLEGENDEXTRATYPE, {5, 9});
             SetTexts(hChart, CQP_szaLEGENDEXTRATEXT, {L"Measured", L"Estimated by us"});
         }},
        Text("X title", CQP_szXAXISLABEL, {L"", L"Longitude", kLong}),
        Text("Y title", CQP_szYAXISLABEL, {L"", L"", kLong}),
        Text("Z title", CQP_szZAXISLABEL, {L"", L"Latitude", kLong}),
        {"lines", 3, [](int hChart, int nChoice) {
             // Three kinds of lines with two texts each. Choice 1 calls the second line Road,
             // choice 2 The old railway. None of these texts is among the notes in FindFault, so
             // two of them lying on each other are a fault.
             for (const unsigned show : {CQP_bSHOWHORZLINEANNOTATIONS, CQP_bSHOWVERTLINEANNOTATIONS, CQP_bSHOWZAXISANNOTATIONS}) Set(hChart, show, 1);
             SetList<double>(hChart, CQP_daHORZLINEANNOTATION, {0.5, 1});
             SetList<double>(hChart, CQP_daVERTLINEANNOTATION, {700, 1000}); // of the sample data
             SetList<double>(hChart, CQP_daZAXISANNOTATION, {510, 530});
             for (const unsigned texts : {CQP_szaHORZLINEANNOTATIONTEXT, CQP_szaVERTLINEANNOTATIONTEXT, CQP_szaZAXISANNOTATIONTEXT})
                 SetTexts(hChart, texts, {L"Border", nChoice == 2 ? L"The old railway" : L"Road"});
         }},
        Figures(),
        DataLabels(),
        {"texts of the bar", 2, [](int hChart, int) { SetTexts(hChart, CQP_szaLEGENDCONTOURTEXTS, {L"Deep sea", L"Coast", L"Hills", L"Mountains"}); }},
    };
}

std::vector<Setting> OfPolarTexts()
{
    return {
        {"rings", 4, [](int hChart, int nChoice) {
             Set(hChart, CQP_bSHOWANNOTATIONS, 1);
             // The second and third ring are close together, 40 and 41 or 0.5 and 0.52. Their
             // texts are not among the notes in FindFault, so the chart has to keep them apart.
             SetList<double>(hChart, CQP_daHORZLINEANNOTATION, nChoice == 1 ? std::vector<double>{20, 40, 41, 80} : std::vector<double>{1 / 3.0, 0.5, 0.52, 0.8});
             // The same rings as in choice 2, but with a type for each.
             if (nChoice == 3) SetList<int>(hChart, CQP_naHORZLINEANNOTATIONTYPE, {0, 5, 1005, 1001});
             SetTexts(hChart, CQP_szaHORZLINEANNOTATIONTEXT, {L"Plan", L"Last year", L"This year\nso far", L"Limit"});
         }},
        Figures(),
        DataLabels(),
        Number("line texts", CQP_nLINEANNOTATIONTEXTSIZE, {100, 200}),
        Number("annotations after the grid", CQP_bANNOTATIONSAFTERGRID, {1, 0}),
        {"extra legend entries", 2, [](int hChart, int) {
             SetList<int>(hChart, CQP_naLEGENDEXTRATYPE, {5, 9});
             SetTexts(hChart, CQP_szaLEGENDEXTRATEXT, {L"Measured", L"Estimated by us"});
         }},
        Text("hub", CQP_szWIDESTVALUETEXT, {L"", L"Calm|4 %", L"No wind at all"}),
        Text("label mask", CQP_szYAXISLABELMASK, {L"", L"EUR |.1|,| a year"}),
        {"degree steps", 2, [](int hChart, int) {
             // Both steps are 15, which cuts a circle of 360 degrees into 24 parts.
             Set(hChart, CQP_bXAXISMANUALGRID, 1);
             SetNumber(hChart, CQP_dXAXISMANUALMINOR, 15);
             SetNumber(hChart, CQP_dXAXISMANUALMAJOR, 15);
         }},
        Number("logarithm", CQP_nYAXISLOGMODE, {1, 2}),
        Number("right axis shown", CQP_bRYAXISSHOW, {0, 1}),
    };
}

// Settings that add texts, and those that move them
std::vector<Setting> Texts(const Kind& kind)
{
    // These go to every chart type. Then the ways part: pies and surfaces return first, polar
    // charts after the texts at the axes, and the two flat types run to the end.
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
    // The two types left out get most of these properties in a list of their own further down,
    // partly with other values. Adding them here would list the same property twice.
    if (kind.nType != CQO_GRAPH && kind.nType != CQO_SGRAPH)
        texts = With(texts, {Factor("text size", CQP_fTEXTFACTOR, {1, 1.5f}), Factor("label size", CQP_fAXISLABELSFACTOR, {1, 1.5f, 0.7f}), Factor("legend size", CQP_fLEGENDFACTOR, {1, 1.5f}),
                             Number("bold labels", CQP_bLABELBOLD, {0, 1}), Number("legend by rows", CQP_bLEGENDENTRYPERROW, {0, 1}),
                             Text("label font", CQP_szLABELFONT, {L"", L"Courier New", L"Times New Roman"}), Factor("title size", CQP_fTITLEFACTOR, {1, 1.6f}),
                             Factor("size of lines above", CQP_fTOPLINESFACTOR, {1, 1.6f}), Factor("size of lines below", CQP_fBOTTOMLINESFACTOR, {1, 1.6f}),
                             Number("left margin", CQP_nLEFTMARGIN, {0, 300}), Number("right margin", CQP_nRIGHTMARGIN, {0, 300}), Number("top margin", CQP_nTOPMARGIN, {0, 300}),
                             Number("bottom margin", CQP_nBOTTOMMARGIN, {0, 300}), Number("gradients behind", CQP_bBITMAPGRADIENTMODE, {0, 1})});
    if (kind.nType == CQO_PIECHART || kind.nType == CQO_SGRAPH3D)
        return With(With(kind.settings, texts), kind.nType == CQO_PIECHART ? OfPieTexts() : OfSurfaceTexts());
    texts = With(texts, {
        Text("Y title", CQP_szYAXISLABEL, {L"", L"", kLong}),
        Text("long X title", CQP_szXAXISLABEL, {L"", kLong}),
        {"texts at the axes", 2, [](int hChart, int) {
             // Price rise, Holidays and Limit are notes to FindFault: they may lie on one another,
             // as their places follow from the values given here.
             Set(hChart, CQP_bSHOWXAXISANNOTATIONS, 1);
             SetList<double>(hChart, CQP_daXAXISANNOTATION, {2, 4});
             SetTexts(hChart, CQP_szaXAXISANNOTATIONTEXT, {L"Price rise", L"Holidays"});
             Set(hChart, CQP_bSHOWYAXISANNOTATIONS, 1);
             SetList<double>(hChart, CQP_daYAXISANNOTATION, {90});
             SetTexts(hChart, CQP_szaYAXISANNOTATIONTEXT, {L"Limit"});
         }},
    });
    if (kind.nType == CQO_PGRAPH) return With(With(kind.settings, texts), OfPolarTexts());
    texts = With(texts, {
        Number("legend arrangement", CQP_nLEGENDARRANGEMENT, {0, 1, 2, 3, 4, 5}),
        Number("orientation", CQP_nPOINTLABELORIENTATION, {0, 1, 2, 3}),
        Table("table at an axis", {100, 200, 300}),
        {"table with headers", 2, [](int hChart, int) {
             // Does not show the table, so it relies on another setting of the mix for that.
             Set(hChart, CQP_nWORKINGTABLE, 0);
             Set(hChart, CQP_nTAHEADERROWS, 1);
             Set(hChart, CQP_bTAHEADERCOLUMN, 1);
         }},
        Number("upward texts", CQP_bVERTICALTEXTUPWARD, {0, 1}),
        Number("bold labels", CQP_bLABELBOLD, {0, 1}),
        Number("labels of dates", CQP_nDATEAXISLABELMODE, {0, 1, 2}),
        Number("shortened Y titles", CQP_bTRUNCATEYAXISTITLES, {0, 1}),
        Number("shortened X titles", CQP_bTRUNCATEXAXISTITLES, {0, 1}),
        Text("label mask", CQP_szYAXISLABELMASK, {L"", L"USD |,00|"}),
        Text("right label mask", CQP_szRYAXISLABELMASK, {L"", L"|,00| each"}),
        Text("label font", CQP_szLABELFONT, {L"", L"Courier New", L"Times New Roman"}),
        Factor("text size", CQP_fTEXTFACTOR, {1, 1.6f}),
        Factor("label size", CQP_fAXISLABELSFACTOR, {1, 1.5f, 0.7f}),
        Factor("axis title size", CQP_fAXISTITLESFACTOR, {1, 1.5f, 0.7f}),
        Factor("title size", CQP_fTITLEFACTOR, {1, 1.6f, 0.6f}),
        Factor("legend size", CQP_fLEGENDFACTOR, {1, 1.5f, 0.7f}),
        Factor("data table size", CQP_fTABLEFACTOR, {1, 1.5f, 0.7f}),
        Factor("line size", CQP_fTOPLINESFACTOR, {1, 1.5f}),
        Factor("bottom line size", CQP_fBOTTOMLINESFACTOR, {1, 1.5f}),
        {"margins", 2, [](int hChart, int) {
             // A margin of 100 on all four sides at once, where other chart types try 300 on one
             // side at a time.
             for (const unsigned margin : {CQP_nLEFTMARGIN, CQP_nRIGHTMARGIN, CQP_nTOPMARGIN, CQP_nBOTTOMMARGIN}) Set(hChart, margin, 100);
         }},
    });
    if (kind.nType == CQO_SGRAPH)
        texts = With(texts, {
            Number("Y axis style", CQP_nYAXISSTYLE, {0, 1, 2, 3, 5, 6}),
            Number("swapped Y sides", CQP_bSWAPYAXISSIDES, {0, 1}),
            Number("titles at top", CQP_bYAXISTITLESATTOP, {0, 1}),
            Number("no label fit", CQP_bNOLABELFIT, {0, 1}),
            List("groups", CQP_naAXISGROUPSIZES, {{}, {2}}),
            Text("X label mask", CQP_szXAXISLABELMASK, {L"", L"USD |,00| each"}),
            ExtraXAxes("extra X axes", CQP_structEXTRAXAXIS),
            ExtraXAxes("extra top axes", CQP_structEXTRATXAXIS),
            Text("top title", CQP_szTXAXISTITLE, {L"", L"Kelvin"}),
            {"contours", 3, [](int hChart, int nChoice) {
                 // A grid of ten rows with ten points each, written row by row, with Z as the
                 // product of column and row. Entry 43 is column 3 of row 4 and has Z 12; the
                 // values reach from 0 to 81. The three lists have to stay in the same order.
                 std::vector<float> x, y, z;
                 for (int row = 0; row < 10; ++row)
                     for (int column = 0; column < 10; ++column) x.push_back(float(column)), y.push_back(float(row)), z.push_back(float(column * row));
                 SetData(hChart, std::vector<std::wstring>(10), y);
                 SetList(hChart, CQP_faXDATA, x);
                 SetList(hChart, CQP_faZDATA, z);
                 Set(hChart, CQP_bALLOWCONTOURCOLORS, 1);
                 Set(hChart, CQP_nPLOTTINGMETHOD, CQPM_CONTOURCOLORS);
                 // Choice 1 also turns the bar off if an earlier setting had turned it on.
                 Set(hChart, CQP_bLEGENDCONTOURBAR, nChoice == 2);
             }},
        });
    else
        texts = With(texts, {
            List("groups", CQP_naAXISGROUPSIZES, {{}, {2}, {1, 2}}),
            Number("Y axis style", CQP_nYAXISSTYLE, {0, 1, 5}),
            {"Y title of axis 1", 2, [](int hChart, int) {
                 // Goes to axis 1 for one title and back to 0, where the other settings expect to
                 // write.
                 Set(hChart, CQP_nWORKINGAXIS, 1);
                 Set(hChart, CQP_szYAXISLABEL, L"Per cent");
                 Set(hChart, CQP_nWORKINGAXIS, 0);
             }},
        });
    return With(kind.settings, texts);
}

// Bars in space have a name for each point and subset, unless there are many. Empty when all are written.
std::string FindMissingName(int hChart)
{
    // An elevation of -10 is still checked. Of the choices in OfSurfaceTexts, -9 is checked and
    // -50 is not.
    constexpr int kBars = 2, kLowestElevation = -10, kMany = 24;
    if (CQnget(hChart, CQP_nPOLYMODE) != kBars || CQnget(hChart, CQP_nVIEWELEVATION) < kLowestElevation) return {};
    TextCollector collector(CQnget(hChart, CQP_nRENDERMODE) == 2);
    DecodeMetafile(CQgetmeta(hChart), collector);
    const struct {
        unsigned nStyle, nCount, nNames;
        const wchar_t* pszMadeUp;
    } axes[] = {{CQP_nXAXISSTYLE, CQP_nPOINTS, CQP_szaPOINTLABELS, L""}, {CQP_nZAXISSTYLE, CQP_nSUBSETS, CQP_szaSUBSETLABELS, L"Subset "}};
    // The style and the count are part of the loop condition, so an axis with another style or too
    // many names is passed over as a whole: 24 names are looked for, 25 are not.
    for (const auto& axis : axes)
        for (int n = 0, count = CQnget(hChart, axis.nCount); CQnget(hChart, axis.nStyle) == 0 && count <= kMany && n < count; ++n) {
            wchar_t given[200] = L"";
            CQvgetcellW(hChart, axis.nNames, n, given);
            // An empty name stands for one that the chart makes up: the third point is then 3 and
            // the third subset Subset 3.
            const std::wstring name = *given ? given : axis.pszMadeUp + std::to_wstring(n + 1);
            // A long name may be cut to 12 or 6 characters. For Northern provinces, Northern pro
            // and Northe count as written too; a cut at another length is reported as missing.
            if (std::ranges::none_of(collector.m_aTexts, [&](const WrittenText& text) { return text.strText == name || text.strText == name.substr(0, 12) || text.strText == name.substr(0, 6); }))
                return "\"" + std::string(name.begin(), name.end()) + "\" is missing";
        }
    return {};
}

using Choices = std::vector<int>; // one for each setting

// The choices share their index with kind.settings, so there may not be more of them. Corrections
// for mixes that cannot work come after the choices, which could otherwise undo them, and before
// the chart is drawn. No return lies between CQcreate and CQdestroy, so a new one there would
// leave the chart behind.
std::string FindFault(const Kind& kind, const Choices& choices, SIZE size, const std::string& strPicture = {})
{
    const RECT place{0, 0, size.cx, size.cy};
    const int hChart = CQcreate(kind.nType, 0, &place, nullptr, 1);
    // Set before the choices, so that a setting for the Y title can replace it.
    Set(hChart, CQP_szYAXISLABEL, L"Tonnes");
    // Of the sizes in the test, the bevel is replaced at 300 x 200, 300 x 450 and 900 x 250, and
    // polar charts keep data labels at 800 x 600 and 1600 x 1200.
    for (std::size_t n = 0; n < choices.size(); ++n)
        if (choices[n]) kind.settings[n].Set(hChart, choices[n]);
    // A bevel touches letters that are hardly higher than it.
    if (std::min(size.cx, size.cy) <= 300 && CQnget(hChart, CQP_nBORDERSTYLE) == 3) Set(hChart, CQP_nBORDERSTYLE, 1);
    // A legend in the plot covers what else is written there.
    if (const int legend = CQnget(hChart, CQP_nLEGENDARRANGEMENT); legend >= 2 && legend <= 4)
        for (const unsigned notes : {CQP_bSHOWANNOTATIONS, CQP_bSHOWXAXISANNOTATIONS, CQP_bSHOWYAXISANNOTATIONS, CQP_nDATEAXISLABELMODE}) Set(hChart, notes, 0);
    // A small circle has no room for long texts at its points.
    if (kind.nType == CQO_PGRAPH && size.cy < 500) Set(hChart, CQP_bINCLUDEDATALABELS, 0);
    // The settings have to be complete by now: the chart takes them in, a surface builds its
    // polygons, and the image gets its size. The checks below read the result.
    CQreinitialize(hChart);
    if (kind.nType == CQO_SGRAPH3D) CQreconstruct3dpolygons(hChart);
    CQresetimage(hChart, size.cx, size.cy);
    float pulledOut = 0; // the second slice: it may lie under the label of a thin neighbour
    CQvgetcellW(hChart, CQP_faYDATA, 1, &pulledOut);
    // The last argument lists texts whose places the settings choose. Two of them may overlap, but
    // one of them on a different text is still a fault.
    std::string fault = FindMisplacedText(hChart, size, kind.nType == CQO_PIECHART && !pulledOut, {L"Plan", L"Price rise", L"Holidays", L"Limit", L"Start", L"Turn", L"Home"});
    // The one size in the test that fails this condition is 900 x 250, as 900 is more than 500. A
    // fault already found is kept and the names are not looked at.
    if (kind.nType == CQO_SGRAPH3D && fault.empty() && size.cx <= 2 * size.cy) fault = FindMissingName(hChart); // a flat one has no lines for all
    // Simplify gives no path, so its trials leave no pictures behind.
    if (!strPicture.empty()) CQcopypngtofileA(hChart, &size, strPicture.c_str());
    CQdestroy(hChart);
    return fault;
}

// The fewest settings that still show a fault.
void Simplify(const Kind& kind, Choices& choices, SIZE size)
{
    // Expects a mix with a fault and leaves one with a fault. Lowering one choice can make room
    // for lowering another that was already tried, so the passes go on until one changes nothing.
    // That comes to an end because choices only go down.
    for (bool simpler = true; std::exchange(simpler, false);)
        for (int& choice : choices) {
            const int now = choice;
            // The reference lets FindFault see the value being tried. From 3 it tries 0, 1 and 2
            // and stops at the first that still shows a fault; if none does, it ends at 3 again.
            // Any fault will do, so the one left may differ from the first.
            for (choice = 0; choice < now && FindFault(kind, choices, size).empty();) ++choice;
            simpler |= choice < now;
        }
}

std::string Names(const Kind& kind, const Choices& choices)
{
    std::string names;
    // The text ends with a comma and a blank because the test puts the size right behind it, as in
    // "table 3, 500 x 350". A mix of zeros gives an empty string.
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
    // A value that is no number becomes 0 in atoi, and then no round is run.
    const unsigned rounds = more ? unsigned(atoi(more)) : 150;
    const char* const folder = getenv("CQ_PICTURES"); // where pictures of the faults go, as Z:/tmp
    std::set<std::string> known;
    for (unsigned seed = 0; seed < rounds; ++seed) {
        // The round is its own seed, so a reported mix can be drawn again. That holds while the
        // settings keep their number and order; one more setting changes what the seeds give.
        std::mt19937 random(seed);
        Choices choices(kind.settings.size());
        // At most 23 draws. A setting drawn twice keeps the later choice, and 0 can be drawn too,
        // so fewer settings may end up changed. Without a draw the plain chart is tested.
        for (unsigned n = random() % 24; n; --n) {
            const std::size_t setting = random() % choices.size();
            choices[setting] = int(random() % unsigned(kind.settings[setting].nChoices));
        }
        constexpr SIZE sizes[] = {{300, 200}, {500, 350}, {800, 600}, {1600, 1200}, {300, 450}, {900, 250}};
        const SIZE size = sizes[random() % 6];
        if (FindFault(kind, choices, size).empty()) continue;
        Simplify(kind, choices, size);
        const std::string names = Names(kind, choices);
        // The size is not part of the key, so the same mix at another size is not reported again.
        if (!known.insert(names).second) continue;
        // Runs the simplified mix once more for its sentence and, with a folder, its picture. The
        // seed in the brackets gives the mix as it was before Simplify. ADD_FAILURE does not end
        // the test, so later seeds still get their turn.
        ADD_FAILURE() << names << size.cx << " x " << size.cy << ": " << FindFault(kind, choices, size, folder ? std::string(folder) + "/" + kind.pszName + std::to_string(seed) + ".png" : "") << " (" << seed << ")";
    }
}

// Texts reads the old settings of a kind before its result replaces them. The names of the kinds
// become test names, for which GoogleTest wants letters, digits and underscores, and no name
// twice.
INSTANTIATE_TEST_SUITE_P(Of, TextPlaces, testing::ValuesIn([] {
    std::vector<Kind> kinds = Kinds();
    for (Kind& kind : kinds) kind.settings = Texts(kind);
    return kinds;
}()), [](const auto& kind) { return kind.param.pszName; });
