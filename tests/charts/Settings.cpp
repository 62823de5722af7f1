#include "tests/charts/Settings.h"

#include <cmath>

Setting Number(const char* pszName, unsigned nId, std::vector<int> choices, int nAxis)
{
    return {pszName, int(choices.size()), [=](int hChart, int nChoice) {
                Set(hChart, CQP_nWORKINGAXIS, nAxis);
                Set(hChart, nId, choices[std::size_t(nChoice)]);
            }};
}

Setting Text(const char* pszName, unsigned nId, std::vector<const wchar_t*> choices)
{
    return {pszName, int(choices.size()), [=](int hChart, int nChoice) { Set(hChart, nId, choices[std::size_t(nChoice)]); }};
}

Setting List(const char* pszName, unsigned nId, std::vector<std::vector<int>> choices)
{
    return {pszName, int(choices.size()), [=](int hChart, int nChoice) { SetList(hChart, nId, choices[std::size_t(nChoice)]); }};
}

std::vector<Setting> With(std::vector<Setting> settings, const std::vector<Setting>& more)
{
    settings.insert(settings.end(), more.begin(), more.end());
    return settings;
}

namespace {

// What a chart can't do it takes back, and the host reads that: it has to ask again.
Setting Corrected(Setting setting)
{
    setting.bCorrected = true;
    return setting;
}

// Ends that become manual start where the automatic ones were: both are set together.
Setting ManualEnds(const char* pszName, unsigned nControl, unsigned nMin, unsigned nMax, int nAxis)
{
    return {pszName, 4, [=](int hChart, int nChoice) {
                Set(hChart, CQP_nWORKINGAXIS, nAxis);
                Set(hChart, nControl, nChoice);
                SetNumber(hChart, nMin, -10);
                SetNumber(hChart, nMax, 150);
            }};
}

Setting Line()
{
    return {"line", 2, [](int hChart, int nChoice) {
                Set(hChart, CQP_bSHOWANNOTATIONS, nChoice);
                SetList<double>(hChart, CQP_daHORZLINEANNOTATION, {60});
                SetTexts(hChart, CQP_szaHORZLINEANNOTATIONTEXT, {L"Plan"});
            }};
}

// Four subsets. Rescaled data stay rescaled, so that switch comes with them.
void SetValues(int hChart, int nChoice)
{
    constexpr struct {
        int nPoints;
        double dScale, dOffset;
        int bRescale;
    } kKinds[] = {{7, 50, 60, 0}, {7, 3e9, 4e9, 0}, {7, 80, 10, 0}, {1, 50, 60, 0}, {2, 1e-5, 2e-5, 0}, {40, 50, 60, 0}, {7, 3e9, 4e9, 1}, {12, 2000, 2001, 1}};
    const auto& kind = kKinds[nChoice];
    CScatter scatter;
    std::vector<float> values;
    for (int n = 0; n < 4 * kind.nPoints; ++n) values.push_back(float(kind.dOffset + kind.dScale * scatter.Next()));
    SetData(hChart, {L"North", L"East", L"South", L"West"}, values);
    Set(hChart, CQP_bRESCALEDATA, kind.bRescale);
}

std::vector<Setting> OfGraphs()
{
    const std::vector<int> methods{0, 1, 3, 4, 5, 6, 7, 8, 10, 11, 17, 18, 19, 20, 22, 30, 31, 32};
    return {
        {"data", 8, SetValues, true},
        Number("no stacked methods", CQP_bNOSTACKEDMETHODS, {0, 1}),
        List("subsets per axis", CQP_naSUBSETSPERAXIS, {{4}, {2, 2}, {1, 2, 1}}),
        List("axis groups", CQP_naAXISGROUPSIZES, {{}, {2}, {3}, {1, 2}}),
        Corrected(Number("method", CQP_nPLOTTINGMETHOD, methods)),
        Corrected(Number("method of axis 1", CQP_nPLOTTINGMETHOD, methods, 1)),
        Number("comparison method", CQP_nCOMPARISONMETHOD, {0, 2, 17}),
        Number("comparisons as normal", CQP_bCOMPARISONSUBSETSNORMAL, {0, 1}),
        Corrected(List("subset methods", CQP_naSUBSETPLOTTINGMETHODS,
             {{}, {3, 1, 0, 1}, {6, 6, 1, 1000}, {1, 3001, 2, 2017}, {30, 30, 1, 1}, {0, 7, 7, 3}, {19, 19, 18, 18}, {999, 1, 25, 25}})),
        Corrected(Number("right subsets", CQP_nRYSUBSETCOUNT, {0, 1})),
        Corrected(Number("comparisons", CQP_nALTMETHODSUBSETCOUNT, {0, 1})),
        Corrected(Number("right subsets of axis 1", CQP_nRYSUBSETCOUNT, {0, 1}, 1)),
        ManualEnds("ends", CQP_nYAXISSCALECONTROL, CQP_dYAXISMANUALMIN, CQP_dYAXISMANUALMAX, 0),
        ManualEnds("right ends", CQP_nRYAXISSCALECONTROL, CQP_dRYAXISMANUALMIN, CQP_dRYAXISMANUALMAX, 0),
        ManualEnds("ends of axis 1", CQP_nYAXISSCALECONTROL, CQP_dYAXISMANUALMIN, CQP_dYAXISMANUALMAX, 1),
        Number("logarithm", CQP_nYAXISLOGMODE, {1, 0, 2}),
        Number("exponents", CQP_bAUTOEXPONENTS, {1, 0}),
        Number("no exponents", CQP_bNOAXISEXPONENTS, {0, 1}),
        Number("exponent mode", CQP_nYAXISEXPONENTMODE, {0, 1}),
        Number("scale in paint", CQP_bSCALEINPAINT, {0, 1}),
        Number("inverted", CQP_bYAXISINVERT, {0, 1}),
        Number("right axis shown", CQP_bRYAXISSHOW, {0, 1}),
        Number("viewing style", CQP_nVIEWINGSTYLE, {0, 1, 2}),
        Number("data shadows", CQP_nDATASHADOWS, {0, 1, 2}),
        Number("axes style", CQP_nMULTIAXESSTYLE, {0, 1}),
        Number("axis style", CQP_nYAXISSTYLE, {0, 2, 5, 6}),
        Number("X axis style", CQP_nXAXISSTYLE, {0, 1, 5}),
        Number("table", CQP_nGRAPHPLUSTABLE, {0, 2, 1}),
        Number("table of all", CQP_nTABLEWHAT, {0, 1}),
        Corrected(Number("points to graph", CQP_nPOINTSTOGRAPH, {0, 3})),
        Corrected(Number("scrolling subsets", CQP_nSCROLLINGSUBSETS, {0, 1})),
        List("subsets to graph", CQP_naRANDOMSUBSETSTOGRAPH, {{}, {3, 1}, {0, 1, 2}}),
        Number("listed points", CQP_bRANDOMPOINTSTOGRAPH, {0, 1}),
        Corrected(List("points to graph", CQP_naRANDOMPOINTSTOGRAPH, {{}, {0}, {0, 1}})),
        Number("legend", CQP_nLEGENDSTYLE, {0, 1, 2, 3}),
        Corrected(Number("legend arrangement", CQP_nLEGENDARRANGEMENT, {0, 1, 2, 3, 5})),
        {"limits", 2, [](int hChart, int nChoice) {
             Set(hChart, CQP_nLIMITBANDS, 3 * nChoice);
             SetNumber(hChart, CQP_dUPPERLIMIT, 90); // they move to the units of rescaled data
             SetNumber(hChart, CQP_dLOWERLIMIT, 20);
         }, true},
        Number("grid in front", CQP_bGRIDINFRONT, {0, 1}),
        Number("label orientation", CQP_nPOINTLABELORIENTATION, {0, 1, 2, 3}),
        Number("font size", CQP_nFONTSIZE, {0, 2}),
        Number("fixed font size", CQP_bFIXEDFONTSIZE, {0, 1}),
        {"dates", 3, [](int hChart, int nChoice) {
             SetList<float>(hChart, CQP_faXDATA, {}); // made where there are none
             Set(hChart, CQP_nDATETIMEMODE, nChoice > 0);
             Set(hChart, CQP_nAUTODATESTEP, nChoice == 1 ? -1 : 30);
             Set(hChart, CQP_nAUTODATESPERDAY, 20);
             SetNumber(hChart, CQP_dBUSINESSSTART, 45000.375);
         }, true},
        Number("subset order", CQP_bKEEPSUBSETORDER, {0, 1}),
        Number("gradients", CQP_nBARGRADIENT, {0, 2}),
        Number("swapped sides", CQP_bSWAPYAXISSIDES, {0, 1}),
        Number("titles at top", CQP_bYAXISTITLESATTOP, {0, 1}),
        Number("no label fit", CQP_bNOLABELFIT, {0, 1}),
        Number("relative labels", CQP_bRELATIVELABELS, {0, 1}),
        Number("share of the axis", CQP_nYAXISRANGEPERCENT, {0, 60}),
        {"own steps", 2, [](int hChart, int nChoice) {
             Set(hChart, CQP_nWORKINGAXIS, 0);
             Set(hChart, CQP_bYAXISMANUALGRID, nChoice);
             SetNumber(hChart, CQP_dYAXISMANUALMAJOR, 25);
             SetNumber(hChart, CQP_dYAXISMANUALMINOR, 5);
         }},
        Number("tick marks", CQP_nYTICKMARKS, {0, 1, 2}),
        Number("border", CQP_nBORDERSTYLE, {0, 1, 2, 3}),
        Number("marked points", CQP_bMARKDATAPOINTS, {0, 1}),
        Number("from zero", CQP_bAREAFROMZERO, {1, 0}),
        Number("lines of labels", CQP_nPOINTLABELLINES, {0, 2}),
        Number("render mode", CQP_nRENDERMODE, {0, 1, 2}),
        Number("legend shown", CQP_bSHOWLEGEND, {1, 0}),
        Number("high and low", CQP_nHIGHLOWSTYLE, {0, 3, 4, 5, 6}),
        Number("table as axes", CQP_bTABLEUSESAXISFORMAT, {0, 1}),
        Number("text shadows", CQP_nTEXTSHADOWS, {0, 2}),
        Number("customized", CQP_bCUSTOMIZED, {0, 1}),
        Text("title", CQP_szMAINTITLE, {L"Sales", L""}),
        Text("X title", CQP_szXAXISLABEL, {L"", L"Weeks", L"Weeks since the beginning of the last financial year"}),
        Line(),
        {"box", 4, [](int hChart, int nChoice) {
             Set(hChart, CQP_nWORKINGTABLE, 0);
             Set(hChart, CQP_nTAROWS, nChoice ? 1 : 0);
             Set(hChart, CQP_nTACOLUMNS, 2);
             Set(hChart, CQP_nTALOCATION, std::array{0, 1, 8, 100}[std::size_t(nChoice)]);
             SetTexts(hChart, CQP_szaTACELLTEXT, {L"Total", L"120"});
         }},
    };
}

// Points anywhere. The X values are those of a scientific or of a polar graph.
Setting Points(double dMostX)
{
    return {"data", 4, [=](int hChart, int nChoice) {
                constexpr int points[] = {12, 1, 60, 3};
                constexpr double scale[] = {50, 50, 4e7, 1e-4};
                CScatter scatter;
                std::vector<float> x, y;
                for (int n = 0; n < 3 * points[nChoice]; ++n) {
                    x.push_back(float(dMostX / 2 * (1 + scatter.Next())));
                    y.push_back(float(scale[nChoice] * (1.2 + scatter.Next())));
                }
                SetData(hChart, {L"North", L"East", L"South"}, y);
                SetList(hChart, CQP_faXDATA, x);
            }, true};
}

// What several types have.
std::vector<Setting> Shared()
{
    return {
        Number("viewing style", CQP_nVIEWINGSTYLE, {0, 1, 2}),
        Number("render mode", CQP_nRENDERMODE, {0, 1, 2}),
        Number("border", CQP_nBORDERSTYLE, {0, 1, 2, 3}),
        Number("font size", CQP_nFONTSIZE, {0, 2}),
        Number("fixed font size", CQP_bFIXEDFONTSIZE, {0, 1}),
        Number("legend", CQP_nLEGENDSTYLE, {0, 1, 2, 3}),
        Number("legend arrangement", CQP_nLEGENDARRANGEMENT, {0, 1}),
        Number("data shadows", CQP_nDATASHADOWS, {0, 1, 2}),
        Number("text shadows", CQP_nTEXTSHADOWS, {0, 2}),
        Number("customized", CQP_bCUSTOMIZED, {0, 1}),
        Number("precision", CQP_nNUMERICPRECISION, {0, 2}),
        Text("title", CQP_szMAINTITLE, {L"Sales", L""}),
    };
}

// Those of graphs with an X axis of their own
std::vector<Setting> SharedByAxes()
{
    return With(Shared(), {
        Number("legend shown", CQP_bSHOWLEGEND, {1, 0}),
        ManualEnds("ends", CQP_nYAXISSCALECONTROL, CQP_dYAXISMANUALMIN, CQP_dYAXISMANUALMAX, 0),
        ManualEnds("X ends", CQP_nXAXISSCALECONTROL, CQP_dXAXISMANUALMIN, CQP_dXAXISMANUALMAX, 0),
        Number("no exponents", CQP_bNOAXISEXPONENTS, {0, 1}),
        Number("grid in front", CQP_bGRIDINFRONT, {0, 1}),
        Number("marked points", CQP_bMARKDATAPOINTS, {0, 1}),
        Line(),
    });
}

std::vector<Setting> OfScientificGraphs()
{
    return With(SharedByAxes(), {
        Points(1000),
        Corrected(Number("method", CQP_nPLOTTINGMETHOD, {0, 1, 2, 3, 4, 8, 12, 13, 16, 17, 21, 23, 24})),
        List("subsets per axis", CQP_naSUBSETSPERAXIS, {{3}, {2, 1}}),
        Corrected(Number("right subsets", CQP_nRYSUBSETCOUNT, {0, 1})),
        Corrected(List("subset methods", CQP_naSUBSETPLOTTINGMETHODS, {{}, {3, 1, 0}, {2, 1002, 3000}})),
        Number("logarithm", CQP_nYAXISLOGMODE, {1, 0, 2}),
        Number("X logarithm", CQP_nXAXISLOGMODE, {1, 0, 2}),
        Number("top axis", CQP_bTXAXISSHOW, {0, 1}),
        Number("swapped sides", CQP_bSWAPXAXISSIDES, {0, 1}),
        Number("X axis style", CQP_nXAXISSTYLE, {0, 1, 5}),
        Corrected(Number("dates", CQP_nDATETIMEMODE, {0, 1})),
        Number("business hours", CQP_bBUSINESSHOURS, {0, 1}),
    });
}

std::vector<Setting> OfPolarGraphs()
{
    return With(SharedByAxes(), {
        Points(360),
        Corrected(Number("method", CQP_nPLOTTINGMETHOD, {0, 1, 2, 3})),
        Number("kind", CQP_nPOLARMODE, {0, 1, 2, 3}),
        Number("start", CQP_nPOLARSTARTANGLE, {0, 90, 200}),
        Number("clockwise", CQP_bPOLARCLOCKWISE, {0, 1}),
        Corrected(Number("right subsets", CQP_nRYSUBSETCOUNT, {0, 1})),
    });
}

std::vector<Setting> OfPies()
{
    return With(Shared(), {
        {"data", 3, [](int hChart, int nChoice) {
             constexpr int points[] = {5, 1, 30};
             CScatter scatter;
             std::vector<float> values;
             for (int n = 0; n < 2 * points[nChoice]; ++n) values.push_back(float(30 * (1.1 + scatter.Next())));
             Set(hChart, CQP_nSUBSETS, 2);
             Set(hChart, CQP_nPOINTS, points[nChoice]);
             SetList(hChart, CQP_faXDATA, values);
         }, true},
        List("hatches", CQP_naSUBSETHATCH, {{}, {1, 2}}),
        Number("group", CQP_nGROUPPERCENT, {0, 5}),
        Number("label type", CQP_nDATALABELTYPE, {0, 1}),
        Number("label content", CQP_nSLICELABELCONTENT, {0, 1, 2, 3}),
        Number("legend of slices", CQP_bSHOWPIELEGEND, {0, 1}),
        Number("start", CQP_nSTARTANGLE, {0, 70}),
        Number("margin", CQP_nPIESIDEMARGIN, {0, 4}),
        Number("fixed size", CQP_nFIXEDPIESIZE, {0, 15}),
    });
}

std::vector<Setting> OfSurfaces()
{
    return With(Shared(), {
        {"data", 3, [](int hChart, int nChoice) {
             constexpr int sides[] = {6, 2, 25};
             const int side = sides[nChoice];
             std::vector<float> x, y, z;
             for (int n = 0; n < side * side; ++n) {
                 x.push_back(float(n % side));
                 z.push_back(float(n / side));
                 y.push_back(float(std::pow(30, nChoice) * std::sin(n % side * 5.0 / side) * std::cos(n / side * 4.0 / side)));
             }
             SetData(hChart, std::vector<std::wstring>(std::size_t(side), L"Row"), y);
             SetList(hChart, CQP_faXDATA, x);
             SetList(hChart, CQP_faZDATA, z);
         }, true},
        Corrected(Number("method", CQP_nPLOTTINGMETHOD, {0, 1, 2, 3, 4})),
        Corrected(Number("data mode", CQP_nPOLYMODE, {1, 2, 4})),
        Number("rotation", CQP_nDEGREEOFROTATION, {0, 40, 200}),
        Number("tilt", CQP_nVIEWELEVATION, {0, 30, -15}),
        Number("walls", CQP_bWALLS, {0, 1}),
        Corrected(Number("contours", CQP_nSHOWCONTOUR, {0, 1, 4})),
        Number("legend of bands", CQP_bCONTOURLEGEND, {1, 0}),
        Number("bar of bands", CQP_bLEGENDCONTOURBAR, {0, 1}),
        Number("shading", CQP_nSHADINGSTYLE, {1, 0}),
        Number("edges", CQP_bSHADINGEDGES, {0, 1}),
        Number("box", CQP_nSHOWBOUNDINGBOX, {0, 1}),
        Number("angle", CQP_bSHOWANGLETEXT, {1, 0}),
        ManualEnds("ends", CQP_nYAXISSCALECONTROL, CQP_dYAXISMANUALMIN, CQP_dYAXISMANUALMAX, 0),
        Number("Z axis style", CQP_nZAXISSTYLE, {0, 1, 5}),
        Number("inverted", CQP_bZAXISINVERT, {0, 1}),
    });
}

} // namespace

const std::vector<Kind>& Kinds()
{
    static const std::vector<Kind> kinds{{"Graphs", CQO_GRAPH, OfGraphs()}, {"ScientificGraphs", CQO_SGRAPH, OfScientificGraphs()},
                                         {"PolarGraphs", CQO_PGRAPH, OfPolarGraphs()}, {"Pies", CQO_PIECHART, OfPies()},
                                         {"Surfaces", CQO_SGRAPH3D, OfSurfaces()}};
    return kinds;
}
