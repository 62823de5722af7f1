#include "demo/Data.h"

#include <gtest/gtest.h>

#include <functional>
#include <random>

// A chart that has lived with other settings looks like a new one with those it has now.

namespace {

constexpr int kWidth = 500, kHeight = 350;

struct Setting {
    std::string strName;
    int nChoices; // the first is that of a new chart, or a plain one
    std::function<void(int hChart, int nChoice)> Set;
    bool bCorrected = false;
};

// What a chart can't do it takes back, and the host reads that: it has to ask again.
Setting Corrected(Setting setting)
{
    setting.bCorrected = true;
    return setting;
}

Setting Number(const char* pszName, unsigned nId, std::vector<int> choices, int nAxis = 0)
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

std::vector<Setting> With(std::vector<Setting> settings, const std::vector<Setting>& more)
{
    settings.insert(settings.end(), more.begin(), more.end());
    return settings;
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

struct Kind {
    const char* pszName;
    unsigned nType;
    std::vector<Setting> settings;
};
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

INSTANTIATE_TEST_SUITE_P(Of, ChangedSettings,
                         testing::Values(Kind{"Graphs", CQO_GRAPH, OfGraphs()}, Kind{"ScientificGraphs", CQO_SGRAPH, OfScientificGraphs()},
                                         Kind{"PolarGraphs", CQO_PGRAPH, OfPolarGraphs()}, Kind{"Pies", CQO_PIECHART, OfPies()},
                                         Kind{"Surfaces", CQO_SGRAPH3D, OfSurfaces()}),
                         [](const auto& kind) { return kind.param.pszName; });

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
