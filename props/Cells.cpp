/*
 * Reads and writes single elements of a chart's list properties for the host, by a flat index or
 * by a pair of indexes. An exported call finds the chart, turns a pair into a flat index with
 * Flatten and passes it to the SetCell or GetCell that takes the chart. There the bounds come from
 * kCells and the list from FindProperty, after the few values kept outside lists have been tried.
 * On writing, index -1 gives a list a new size instead of setting an element, and a successful
 * write marks the chart for reinitialising.
 */
#include "axes/BaseGrph.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "classlib/Exceptions.h"
#include "core/Arithmetic.h"
#include "core/Export.h"
#include "props/Lists.h"
#include "props/Validation.h"

#include <algorithm>
#include <cstring>
#include <iterator>

namespace {

// Cells that a list may have: a number, or one that the chart gives.
enum CellBound {
    // The bounds are negative, from -10 up to -4 for any, so that they can share an int with plain
    // counts: CountCells works these out and returns a count such as 101 unchanged.
    newCells = -10, // subsets x points of the new data
    newPoints,
    cells, // subsets x points
    subsets,
    points,
    stored, // as many as the list holds
    any,
};

// Holds for written list cells on top of the row's own bound: 1000 subsets of 5 points count 5000
// cells, yet writing stops after cell 1000.
constexpr int kLastSettableCell = 1000;

// The bounds are counts, so 1001 admits indexes 0 to 1000. Writing may extend a list, while
// reading mostly stops at what it holds, hence two columns. A row of texts must fill in text as
// well: SetText cuts at that length, and the default of 0 would leave empty texts.
constexpr struct CCellRow {
    unsigned id;
    int set;
    int get;
    int text = 0; // most characters of a text
} kCells[] = {
    {CQP_faNEWXDATA, newCells, newCells},
    {CQP_daNEWXDATA, newCells, newCells},
    {CQP_faNEWYDATA, newCells, newCells},
    {CQP_daNEWYDATA, newCells, newCells},
    {CQP_faNEWZDATA, newCells, newCells},
    {CQP_daNEWZDATA, newCells, newCells},
    {CQP_dwaNEWDWORDDATA, kReadOnly, stored},
    {CQP_szaNEWPOINTLABELS, newPoints, stored, 200},
    {CQP_szaNEWEXTRALABELS, 1001, stored, 200},
    {CQP_daNEWEXTRADOUBLES, 1001, stored},
    {CQP_naNEWUINTDATA, 1001, stored},
    {CQP_rcaSLICEOUTLINES, kReadOnly, stored},
    {CQP_szaSUBSETLABELS, subsets, stored, 200},
    {CQP_rcaOUTERSLICEOUTLINES, kReadOnly, stored},
    {CQP_szaPOINTLABELS, points, stored, 200},
    {CQP_faXDATA, cells, cells},
    {CQP_faYDATA, cells, cells},
    {CQP_naSUBSETRANKS, subsets, subsets},
    {CQP_naTABLESUBSETS, subsets, subsets},
    {CQP_naTACELLBOLD, 1001, stored},
    {CQP_naTACELLITALIC, 1001, stored},
    {CQP_naTACELLUNDERLINE, 1001, stored},
    {CQP_naGRAPHANNOTATIONPASS, 101, stored},
    {CQP_dwaSUBSETCOLORS, 1001, 5000},
    {CQP_dwaSUBSETMONOCOLORS, 1001, 5000},
    {CQP_naLABELPLACEMENTANGLES, 361, stored},
    {CQP_naLABELAVOIDSUBSETS, 1001, stored},
    {CQP_naLEGENDSUBSETS, 1001, stored},
    {CQP_naLEGENDEXTRATYPE, 1001, stored},
    {CQP_szaLEGENDEXTRATEXT, 1001, stored, 64},
    {CQP_dwaLEGENDEXTRACOLOR, 1001, stored},
    {CQP_szaTOPTITLELINES, 10, stored, 255},
    {CQP_szaBOTTOMTITLELINES, 10, stored, 255},
    {CQP_naCUSTOMMENUSTATE, 901, stored},
    {CQP_naCUSTOMMENUCHECK, 901, stored},
    {CQP_naMENUCUSTOMLOCATION, 901, stored},
    {CQP_szaCUSTOMMENUTEXT, 901, stored, 1023},
    {CQP_faZDATA, 1001, any},
    {CQP_naSUBSETHATCH, 1001, stored},
    {CQP_naTACELLTYPE, 1001, stored},
    {CQP_szaTACELLTEXT, 1001, stored, 1023},
    {CQP_dwaTACELLCOLOR, 1001, stored},
    {CQP_naTACELLHOTSPOT, 1001, stored},
    {CQP_naTACOLUMNCHARS, 1001, stored},
    {CQP_naTACELLJUSTIFY, 1001, stored},
    {CQP_szaTACELLFONT, 1001, stored, 255},
    {CQP_naSUBSETSPERAXIS, 16, stored},
    {CQP_naGRAPHANNOTATIONAXIS, 101, stored},
    {CQP_naHORZLINEANNOTATIONAXIS, 101, stored},
    {CQP_naRESERVED3004, 101, stored},
    {CQP_faMULTIAXESPROPORTIONS, 16, 16},
    {CQP_naLEGENDANNOTATIONAXIS, 1001, 5001},
    {CQP_daXDATA, cells, cells},
    {CQP_daYDATA, cells, cells},
    {CQP_naAXISGROUPSIZES, 16, stored},
    {CQP_naSUBSETFITDEGREE, 1001, stored},
    {CQP_naRANDOMSUBSETSTOGRAPH, subsets, subsets},
    {CQP_naCUSTOMRANDOMSUBSETSTOGRAPH, subsets, subsets},
    {CQP_naGRAPHANNOTATIONHOTSPOT, 101, stored},
    {CQP_naSUBSETPLOTTINGMETHODS, 1001, stored},
    {CQP_naPOINTHATCH, 1001, stored},
    {CQP_faCURMULTIAXESPROPORTIONS, 16, 16},
    {CQP_naHORZLINEANNOTATIONHOTSPOT, 101, stored},
    {CQP_naVERTLINEANNOTATIONHOTSPOT, 101, stored},
    {CQP_szaRESERVED3150, 10, stored, 255},
    {CQP_naPOINTCOLORSUBSETS, subsets, stored},
    {CQP_naPOINTTYPES, cells, stored},
    {CQP_naPOINTTYPESUBSETS, subsets, stored},
    {CQP_szaGRAPHANNOTATIONFONT, 101, stored, 127},
    {CQP_faGRAPHANNOTATIONFONTSIZE, 101, stored},
    {CQP_naGRAPHANNOTATIONBOLD, 361, stored},
    {CQP_naGRAPHANNOTATIONITALIC, 361, stored},
    {CQP_naGRAPHANNOTATIONUNDERLINE, 361, stored},
    {CQP_naAXESINUSE, kReadOnly, 16},
    {CQP_szaYAXISANNOTATIONTEXT, 101, stored, 64},
    {CQP_naHORZLINEANNOTATIONPASS, 101, stored},
    {CQP_naVERTLINEANNOTATIONPASS, 101, stored},
    {CQP_daHORZLINEANNOTATION, 101, stored},
    {CQP_szaHORZLINEANNOTATIONTEXT, 101, stored, 127},
    {CQP_naHORZLINEANNOTATIONTYPE, 101, stored},
    {CQP_dwaHORZLINEANNOTATIONCOLOR, 101, stored},
    {CQP_daVERTLINEANNOTATION, 101, stored},
    {CQP_szaVERTLINEANNOTATIONTEXT, 101, stored, 64},
    {CQP_naVERTLINEANNOTATIONTYPE, 101, stored},
    {CQP_dwaVERTLINEANNOTATIONCOLOR, 101, stored},
    {CQP_dwaGRAPHANNOTATIONCOLOR, 101, stored},
    {CQP_dwaXAXISANNOTATIONCOLOR, 101, stored},
    {CQP_dwaYAXISANNOTATIONCOLOR, 101, stored},
    {CQP_naGRAPHANNOTATIONTYPE, 101, stored},
    {CQP_dwaPOINTCOLORS, cells, stored},
    {CQP_naSUBSETPOINTTYPES, 1001, 5000},
    {CQP_naSUBSETLINETYPES, 1001, 5000},
    {CQP_daGRAPHANNOTATIONX, 101, stored},
    {CQP_daGRAPHANNOTATIONY, 101, stored},
    {CQP_szaGRAPHANNOTATIONTEXT, 101, stored, 127},
    {CQP_daXAXISANNOTATION, 101, stored},
    {CQP_szaXAXISANNOTATIONTEXT, 101, stored, 64},
    {CQP_daYAXISANNOTATION, 101, stored},
    {CQP_naAUTOSTATSUBSETS, 10, 10},
    {CQP_naGRAPHANNOTATIONSHADOW, 101, stored},
    {CQP_naRANDOMPOINTSTOGRAPH, points, points},
    {CQP_naCUSTOMRANDOMPOINTSTOGRAPH, points, points},
    {CQP_naXLABELSTEPCHOICES, 1001, 5000},
    {CQP_szaDATALABELTEXTS, cells, cells, 64},
    {CQP_szaLEGENDCONTOURTEXTS, 101, stored, 64},
    {CQP_daZAXISANNOTATION, 101, stored},
    {CQP_szaZAXISANNOTATIONTEXT, 101, stored, 64},
    {CQP_naZAXISANNOTATIONTYPE, 101, stored},
    {CQP_dwaZAXISANNOTATIONCOLOR, 101, stored},
    {CQP_daGRAPHANNOTATIONZ, 101, stored},
    {CQP_daZDATA, cells, cells},
};
// FindCells searches by halving, so a row out of order would hide valid ids; this stops the build
// instead.
static_assert(std::ranges::is_sorted(kCells, {}, &CCellRow::id));

const CCellRow* FindCells(unsigned nId)
{
    const auto* const at = std::ranges::lower_bound(kCells, nId, {}, &CCellRow::id);
    return at != std::end(kCells) && at->id == nId ? at : nullptr;
}

// The products are formed in 64 bits, since 70000 subsets of 70000 points overflow an int. Store
// can pass 0 for nStored because no row has stored in its set column.
LONGLONG CountCells(const RBaseEnt& chart, int nBound, int nStored)
{
    const CAppendDataSet& set = chart.m_AppendData;
    switch (nBound) {
    case newCells: return LONGLONG(set.m_nAppendSubsets) * set.m_nAppendCount;
    case newPoints: return set.m_nAppendCount;
    case cells: return LONGLONG(chart.m_nSubsets) * chart.m_nPoints;
    case subsets: return chart.m_nSubsets;
    case points: return chart.m_nPoints;
    case stored: return nStored;
    default: return nBound;
    }
}

// A new size comes as the value of a cell.
int ToSize(double dValue)
{
    // The negated condition also refuses NaN, for which both comparisons are false. The upper
    // limit is 67108864 cells, and a fraction is cut off: 3.9 gives 3.
    if (!(dValue >= 0.0 && dValue <= 1 << 26)) throw CInvalidArgException();
    return int(dValue);
}

// Tables of numbers that are no lists: values of the axis labels that are hot spots, and the
// coefficients of the fitted curves.
double* FindFixedCells(RBaseEnt& chart, unsigned nId, int& nCount)
{
    if (nId == CQP_daAXISLABELVALUES) return nCount = 199, chart.m_HotSpots.adLabelValues.data();
    BaseGrph* const graph = AsGraph(chart);
    if (nId != CQP_dBESTFITCOEFFICIENTS || !graph) return nullptr;
    auto& coefficients = graph->m_adBestFitCoefficients;
    return nCount = int(std::size(coefficients)), std::data(coefficients);
}

// Three single colours of the surface graph travel as cells of its subset colours.
COLORREF* FindSurfaceColor(RBaseEnt& chart, unsigned nId, int nIndex)
{
    SGraph3D* const surface = AsSurface(chart);
    if (nId != CQP_dwaSUBSETCOLORS || !surface) return nullptr;
    SurfaceStyle& style = surface->m_Surface;
    // These indexes lie far above kLastSettableCell, so they can't meet a settable list cell. For
    // another index the null sends the caller on to the ordinary list.
    return nIndex == 32000 ? &style.crWireFrame : nIndex == 32001 ? &style.crFill : nIndex == 32002 ? &style.crReserved : nullptr;
}

// At index -1 the text itself is the new size: L"12" gives 12 cells, and a text without a leading
// number gives 0. Otherwise wcsnlen stops at nMost, so a longer text is cut and one that fills the
// limit needs no terminator.
int SetText(NCStringArray& texts, int nIndex, const wchar_t* pszText, int nMost)
{
    if (nIndex == -1)
        texts.SetSize(ToSize(_wtoi(pszText)));
    else
        texts.SetAtGrow(nIndex, std::wstring_view(pszText, wcsnlen(pszText, std::size_t(nMost))));
    return 1;
}

template <class List> int SetNumber(List& list, int nIndex, const void* pData)
{
    // Reads as many bytes as the list's element has, so the host must point to that very type,
    // such as a double for a list of doubles. memcpy makes no demand on the pointer's alignment.
    ElementOf<List> value;
    std::memcpy(&value, pData, sizeof value);
    if (nIndex == -1) {
        // The new size arrives in the element's own type, 12.0f for 12 cells of a float list. A
        // negative size empties an NCUIntArray but makes ToSize throw for other lists. Integers go
        // through int first, so 0xFFFFFFFF counts as -1 and not as a huge size.
        if constexpr (std::is_floating_point_v<decltype(value)>) list.SetSize(ToSize(value));
        else if (std::is_same_v<List, NCUIntArray> && int(value) < 0) list.RemoveAll();
        else list.SetSize(ToSize(int(value)));
        return 1;
    }
    list.SetAtGrow(nIndex, value);
    return nIndex < list.GetSize(); // a host's buffer cannot grow
}

int Store(RBaseEnt& chart, unsigned nId, int nIndex, const void* pData)
{
    if (COLORREF* const color = FindSurfaceColor(chart, nId, nIndex)) {
        std::memcpy(color, pData, sizeof *color);
        SGraph3D& surface = *AsSurface(chart);
        // The polygons have a colour of their own, which must follow the fill colour. With -1,
        // crFill keeps the -1 and the polygons get the first subset colour.
        if (color == &surface.m_Surface.crFill) surface.m_Polygons.crColor = *color == COLORREF(-1) ? chart.m_aSubsetColors.GetAt(0) : *color;
        return 1;
    }
    int count = 0;
    // Of the two fixed tables only this one can be written: the fitted coefficients have no row in
    // kCells and end at the test below. The length can't change, so index -1 is refused here.
    if (nId == CQP_daAXISLABELVALUES) {
        double* const values = FindFixedCells(chart, nId, count);
        if (nIndex < 0 || nIndex >= count) return 0;
        return std::memcpy(values + nIndex, pData, sizeof *values), 1;
    }
    const CCellRow* const row = FindCells(nId);
    const Property* const property = FindProperty(chart, nId);
    if (!row || row->set == kReadOnly || !property) {
        DebugOutput(50012);
        return 0;
    }
    // Index -1 passes because it asks for a new size. With 4 subsets of 50 points, CQP_faYDATA
    // takes cells 0 to 199 and refuses 200.
    if (nIndex < -1 || nIndex > kLastSettableCell || (nIndex >= 0 && nIndex >= CountCells(chart, row->set, 0))) return 0;
    if (property->place.kind == FieldKind::texts)
        return SetText(property->In<NCStringArray>(chart), nIndex, static_cast<const wchar_t*>(pData), row->text);
    int done = 0;
    // For a property that is no list of numbers the lambda isn't called, and done stays 0.
    WithNumbers(*property, chart, [&](auto& list) { done = SetNumber(list, nIndex, pData); });
    return done;
}

int SetCell(RBaseEnt& chart, unsigned nId, int nIndex, const void* pData)
{
    if (!ValidateProperty(chart.m_wObjectType, nId)) return 0;
    if (!Storing([&] { return Store(chart, nId, nIndex, pData); })) return 0;
    chart.m_bNeedReinitialize = 1;
    return 1;
}

// Gives a cell to f, as a text or as bytes.
template <class F> int GetCell(RBaseEnt& chart, unsigned nId, int nIndex, F f)
{
    if (!ValidateProperty(chart.m_wObjectType, nId)) return 0;
    // The values outside lists come before kCells, as in Store, because its bounds don't fit them:
    // index 32000 would fail the 5000 of CQP_dwaSUBSETCOLORS.
    if (const COLORREF* const color = FindSurfaceColor(chart, nId, nIndex)) return f(*color);
    int count = 0;
    if (const double* const values = FindFixedCells(chart, nId, count)) return nIndex >= 0 && nIndex < count ? f(values[nIndex]) : 0;

    const CCellRow* const row = FindCells(nId);
    const Property* const property = FindProperty(chart, nId);
    if (!row || !property) {
        DebugOutput(50012);
        return 0;
    }
    const auto inside = [&](int size) { return row->get == any || (nIndex >= 0 && nIndex < CountCells(chart, row->get, size)); };
    if (property->place.kind == FieldKind::texts) {
        const NCStringArray& texts = property->In<NCStringArray>(chart);
        return inside(texts.GetSize()) ? f(texts.GetAt(nIndex)) : 0;
    }
    if (property->place.kind == FieldKind::rects) {
        const CRectArray& rects = property->In<CRectArray>(chart);
        return inside(rects.GetSize()) ? f(rects.GetAt(nIndex)) : 0;
    }
    int done = 0;
    WithNumbers(*property, chart, [&](auto& list) { done = inside(list.GetSize()) ? f(list.GetAt(nIndex)) : 0; });
    return done;
}

bool IsTableCell(unsigned nId)
{
    static constexpr unsigned ids[] = {CQP_naTACELLBOLD, CQP_naTACELLITALIC, CQP_naTACELLUNDERLINE, CQP_naTACELLTYPE, CQP_szaTACELLTEXT,
                                       CQP_dwaTACELLCOLOR, CQP_naTACELLHOTSPOT, CQP_naTACELLJUSTIFY, CQP_szaTACELLFONT};
    return std::find(std::begin(ids), std::end(ids), nId) != std::end(ids);
}

// The cell of two indexes: subset and point, or row and column. False: there is none.
bool Flatten(const RBaseEnt& chart, unsigned nId, int i, int j, int& nIndex)
{
    // With 3 subsets of 10 points, subset 2 and point 4 give 2 * 10 + 4 = 24 if the subsets lie
    // one after another, else 4 * 3 + 2 = 14. Ids without a rule of their own below keep this
    // index.
    LONGLONG index = chart.m_bSubsetMajor ? LONGLONG(i) * chart.m_nPoints + j : LONGLONG(j) * chart.m_nSubsets + i;
    const CAppendDataSet& set = chart.m_AppendData;
    switch (nId) {
    case CQP_faXDATA:
    case CQP_daXDATA:
        if (chart.IsType(CQO_GRAPH)) index = j; // one row of X values for all subsets
        break;
    case CQP_naCUSTOMMENUSTATE:
    case CQP_naCUSTOMMENUCHECK:
        if (i < 0 || i > 30 || j < 0 || j > 30) return false;
        index = LONGLONG(i) * 30 + j;
        break;
    default:
        // New data has its own counts and its own layout flag, which may differ from the chart's.
        // The test relies on the ids of the new data following one another without others between.
        if (nId >= CQP_faNEWXDATA && nId <= CQP_dwaNEWDWORDDATA)
            index = set.m_bAppendSubsetMajor ? LONGLONG(i) * set.m_nAppendCount + j : LONGLONG(j) * set.m_nAppendSubsets + i;
        else if (IsTableCell(nId))
            index = LONGLONG(i) * chart.m_aTables[std::size_t(Table(chart))].nColumns + j;
        break;
    }
    // Keeps an index too large for an int from wrapping round to a valid cell. What lies below -1
    // becomes -2, since -1 would ask for a new size.
    nIndex = int(std::clamp<LONGLONG>(index, -2, INT_MAX));
    return true;
}

int SetCell(int hChart, unsigned nId, const int* pnSubset, int nIndex, const void* pData, bool bNarrow)
{
    if (!pData) {
        DebugOutput(50010);
        return 0;
    }
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        int index = nIndex;
        if (pnSubset && !Flatten(chart, nId, *pnSubset, nIndex, index)) return 0;
        // The temporary CWideText lives until the inner SetCell has returned. Taking its pointer
        // into a variable beforehand would leave that pointer dangling.
        if (bNarrow && HoldsTexts(chart, nId)) return SetCell(chart, nId, index, static_cast<const wchar_t*>(CWideText(static_cast<const char*>(pData))));
        return SetCell(chart, nId, index, pData);
    });
}

int GetCell(int hChart, unsigned nId, const int* pnSubset, int nIndex, void* pTo, bool bNarrow)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        int index = nIndex;
        if (!pTo || (pnSubset && !Flatten(chart, nId, *pnSubset, nIndex, index))) return 0;
        // The host's buffer must hold the whole element, and for a text the terminator too: a wide
        // text of 5 letters takes 12 bytes.
        return GetCell(chart, nId, index, [&](const auto& value) {
            if constexpr (std::is_same_v<std::remove_cvref_t<decltype(value)>, std::wstring>) {
                if (bNarrow) {
                    const std::string narrow = ToNarrow(value);
                    std::memcpy(pTo, narrow.c_str(), narrow.size() + 1);
                } else {
                    std::memcpy(pTo, value.c_str(), (value.size() + 1) * sizeof(wchar_t));
                }
            } else {
                std::memcpy(pTo, &value, sizeof value);
            }
            return 1;
        });
    });
}

} // namespace

// The W and A forms differ in bNarrow alone, which matters just for texts. The null pointer says
// that nIndex is a flat index already.
int CQCALL CQvsetcellW(int hChart, unsigned nId, int nIndex, const void* pData)
{
    return Guarded(0, [&] { return SetCell(hChart, nId, nullptr, nIndex, pData, false); });
}

int CQCALL CQvsetcellA(int hChart, unsigned nId, int nIndex, const void* pData)
{
    return Guarded(0, [&] { return SetCell(hChart, nId, nullptr, nIndex, pData, true); });
}

// Passing the subset by address sends both indexes through Flatten; for table cells they are row
// and column.
int CQCALL CQvsetcellExW(int hChart, unsigned nId, int nSubset, int nPoint, const void* pData)
{
    return Guarded(0, [&] { return SetCell(hChart, nId, &nSubset, nPoint, pData, false); });
}

int CQCALL CQvsetcellExA(int hChart, unsigned nId, int nSubset, int nPoint, const void* pData)
{
    return Guarded(0, [&] { return SetCell(hChart, nId, &nSubset, nPoint, pData, true); });
}

// On a result of 0 nothing was copied, and the buffer keeps its content.
int CQCALL CQvgetcellW(int hChart, unsigned nId, int nIndex, void* pData)
{
    return GetCell(hChart, nId, nullptr, nIndex, pData, false);
}

int CQCALL CQvgetcellA(int hChart, unsigned nId, int nIndex, void* pData)
{
    return GetCell(hChart, nId, nullptr, nIndex, pData, true);
}

int CQCALL CQvgetcellExW(int hChart, unsigned nId, int nSubset, int nPoint, void* pData)
{
    return GetCell(hChart, nId, &nSubset, nPoint, pData, false);
}

int CQCALL CQvgetcellExA(int hChart, unsigned nId, int nSubset, int nPoint, void* pData)
{
    return GetCell(hChart, nId, &nSubset, nPoint, pData, true);
}
