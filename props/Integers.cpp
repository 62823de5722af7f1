/*
 * Sets and reads a chart's integer properties by id for CQnset and CQnget. Both check the id
 * against the chart's type, deal with the few ids that have no plain field, and then reach the
 * field through FindProperty. On the way in, Store looks in kSetters for a rule that corrects the
 * value or places it by itself; an id without a row is stored as given. GetInteger undoes the
 * rules whose stored form differs from what the host passed, so a change to one of those needs its
 * counterpart there.
 */
#include "axes/BaseGrph.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "core/Export.h"
#include "core/Limits.h"
#include "interact/ZoomBox.h"
#include "props/DataSize.h"
#include "props/PropertyTable.h"
#include "props/Validation.h"

#include <algorithm>
#include <iterator>

namespace {

// What is stored for a value, where that isn't the value itself.
using Correction = int (*)(RBaseEnt& chart, int now, int value);
// Places a value by itself; false refuses it.
using Setter = bool (*)(RBaseEnt& chart, int& field, int value);

template <int (*Limit)(int nValue, int nOld)> int Limited(RBaseEnt&, int now, int value)
{
    // The arguments change places: a Correction gets the old value first, the limit functions get
    // it last.
    return Limit(value, now);
}

int NotNegative(RBaseEnt&, int, int value)
{
    return std::max(value, 0);
}

int AtMostHighestPrecision(RBaseEnt& chart, int, int value)
{
    return std::min(value, chart.m_nMaxNumericPrecision);
}

int AtMostAllPoints(RBaseEnt& chart, int, int value)
{
    // Too large a value isn't lowered to the count but becomes 0: with 50 points, 50 stays and 51
    // gives 0.
    return value < 0 || value > chart.m_nPoints ? 0 : value;
}

// A drag holds the item's number + 1, and 0 for none; the host sees the number and -1.
int ItemNumber(RBaseEnt&, int, int value)
{
    // Unsigned arithmetic lets INT_MAX wrap instead of overflowing. GetInteger compares a row's
    // correction with this function to know when to take the 1 off again.
    return int(unsigned(value) + 1);
}

bool SetCount(RBaseEnt& chart, int& field, int value)
{
    SetDataCount(chart, field, value);
    return true;
}

// Margin of automatic ranges, for every axis at once.
int SpreadRangeMargin(RBaseEnt& chart, int, int value)
{
    if (SGraph3D* const surface = AsSurface(chart)) {
        for (AxisSettings* axis : {&surface->m_XAxis, &surface->m_YAxis, &surface->m_ZAxis}) axis->nMarginPercent = value;
        return value;
    }
    BaseGrph& graph = *AsGraph(chart);
    graph.m_XAxis.nMarginPercent = graph.m_TXAxis.nMarginPercent = value;
    // The margin is written to the axes directly; the returned value then goes into the property's
    // own field by way of Store.
    for (AxisSettings& axis : graph.m_aYAxis) axis.nMarginPercent = value;
    for (AxisSettings& axis : graph.m_aRYAxis) axis.nMarginPercent = value;
    return value;
}

// The list that the cursor's subset index counts in.
const NCUIntArray* SubsetsShown(RBaseEnt& chart)
{
    const BaseGrph* const graph = AsGraph(chart);
    return graph ? graph->m_pSubsetsShown : &chart.m_aShownSubsets;
}

// Outside the three modes tested first, the value is a subset to look up, and returning now leaves
// the field as it was. With 4, 7 and 9 shown, 7 sets nSubsetIndex to 1, and 5, which isn't shown,
// sets it to 0.
int CursorSubset(RBaseEnt& chart, int now, int value)
{
    CursorState& cursor = chart.m_Cursor;
    if (cursor.nMode == kCursorLineAndRow || cursor.nMode == kCursorMouseCross || cursor.nMode == kCursorRow) return value;
    cursor.nSubsetIndex = 0;
    const NCUIntArray* const shown = SubsetsShown(chart);
    for (int n = 0; shown && n < shown->GetSize(); ++n)
        if (int(shown->GetAt(n)) == value) cursor.nSubsetIndex = n;
    return now;
}

// The cursor moves to a point, unless its value is missing.
bool SetCursorPoint(RBaseEnt& chart, int& field, int value)
{
    CursorState& cursor = chart.m_Cursor;
    // In these modes the value is stored without a look at the data, so it needn't be an existing
    // point.
    if (cursor.nMode == kCursorMouseCross || cursor.nMode == kCursorColumn) {
        field = value;
        if (!cursor.bNotifying) chart.DrawCursor(nullptr, 1);
        return true;
    }
    const NCUIntArray* const shown = SubsetsShown(chart);
    const int subset = cursor.nMode < kCursorLineAndRow && shown ? int(shown->GetAt(cursor.nSubsetIndex)) : 0;
    // The same layout rule as for Y data in lists. The product is formed in 64 bits, and the next
    // line refuses what GetAt's int index can't hold before the cell is read.
    const LONGLONG cell = chart.m_bSubsetMajor ? LONGLONG(subset) * chart.m_nPoints + value : LONGLONG(value) * chart.m_nSubsets + subset;
    if (value < 0 || value >= chart.m_nPoints || cell > INT_MAX) return false;
    const auto missing = [&](const DataColumn& column) { return column.IsMissing(column.GetAt(int(cell))); };
    // X values are left out for CQO_GRAPH, which has one row of them for all subsets, so cell
    // wouldn't be an index into it.
    if (missing(chart.m_YData) || (!chart.IsType(CQO_GRAPH) && missing(chart.m_XData))) return false;
    cursor.nCurPoint = value;
    if (!cursor.bNotifying) chart.MoveCursor(-1);
    return true;
}

// A host that zooms by itself accepts the box so.
bool SetZoomed(RBaseEnt& chart, int& field, int value)
{
    BaseGrph& graph = *AsGraph(chart);
    // With a reported box, the result of ShowReportedBox decides and field isn't written here. A
    // value of 0 takes the plain way below.
    if (value && graph.m_Zoom.HasReportedBox() && !chart.IsType(CQO_PGRAPH)) return ShowReportedBox(graph);
    field = value;
    return true;
}

// A row needs either correct or set: Store prefers set and otherwise calls correct without testing
// it for null. The rows must stay in ascending order of id for the search in FindSetter.
constexpr struct CSetterRow {
    unsigned id;
    Correction correct;
    Setter set = nullptr;
} kSetters[] = {
    {CQP_nPRINTDPI, Limited<LimitPrintDpi>},
    {CQP_nEXPORTDPI, Limited<LimitExportDpi>},
    {CQP_nSUBSETS, nullptr, SetCount},
    {CQP_nPOINTS, nullptr, SetCount},
    {CQP_nMOVINGTABLE, ItemNumber},
    {CQP_nSIZINGTABLELEFT, ItemNumber},
    {CQP_nSIZINGTABLERIGHT, ItemNumber},
    {CQP_nHELPCOMMAND, [](RBaseEnt&, int, int value) { return value == 1 ? HELP_CONTEXTPOPUP : HELP_CONTEXT; }},
    {CQP_nNUMERICPRECISION, AtMostHighestPrecision},
    {CQP_nCUSTOMNUMERICPRECISION, AtMostHighestPrecision},
    {CQP_nCURSORSUBSET, CursorSubset},
    {CQP_nCURSORPOINT, nullptr, SetCursorPoint},
    {CQP_nQUICKSTYLE, nullptr, [](RBaseEnt& chart, int&, int value) { return chart.ApplyQuickStyle(value), true; }},
    {CQP_nLEGENDARRANGEMENT,
     [](RBaseEnt& chart, int, int value) {
         chart.m_Legend.nRowArrangement = chart.m_Legend.nInsideArrangement = -1;
         return value;
     }},
    {CQP_nWORKINGTABLE, [](RBaseEnt&, int now, int value) { return value >= 0 && value < kTables ? value : now; }},
    {CQP_nWORKINGAXIS, [](RBaseEnt&, int, int value) { return std::clamp(value, 0, kAxes - 1); }},
    {CQP_nRANGEMARGINPERCENT, SpreadRangeMargin},
    {CQP_nCLIPMARGIN, Limited<LimitClipMargin>},
    {CQP_nSCROLLINGSUBSETS, NotNegative},
    {CQP_nCUSTOMSCROLLINGSUBSETS, NotNegative},
    {CQP_nMINSYMBOLPIXELS, Limited<LimitSymbolPixels>},
    {CQP_nFIRSTPOINT,
     [](RBaseEnt& chart, int, int value) {
         // Another first point makes the old scroll position meaningless, so scrolling starts
         // again from 0.
         chart.m_Scroll.nPointPos = 0;
         return value;
     }},
    {CQP_bZOOMED, nullptr, SetZoomed},
    {CQP_nPOINTSTOGRAPH, AtMostAllPoints},
    {CQP_nCUSTOMPOINTSTOGRAPH, AtMostAllPoints},
    {CQP_nPOLARMODE, Limited<LimitPolarMode>},
};
static_assert(std::ranges::is_sorted(kSetters, {}, &CSetterRow::id));

const CSetterRow* FindSetter(unsigned nId)
{
    const auto* const at = std::ranges::lower_bound(kSetters, nId, {}, &CSetterRow::id);
    return at != std::end(kSetters) && at->id == nId ? at : nullptr;
}

// Pages that only some types have: set without effect, and read as 0, on the others.
bool HasPage(const RBaseEnt& chart, unsigned nId)
{
    if (nId == CQP_bSUBSETSPAGE) return AsGraph(chart);
    return nId != CQP_bPOINTSPAGE || chart.IsType(CQO_GRAPH);
}

int Store(RBaseEnt& chart, const Property& property, unsigned nId, int nValue)
{
    if (property.place.kind == FieldKind::byte) {
        // Only the low eight bits are kept, so 256 is stored as 0.
        property.In<BYTE>(chart) = BYTE(nValue);
        return 1;
    }
    int& field = property.In<int>(chart);
    const CSetterRow* const row = FindSetter(nId);
    // A refusal by the setter passes through to SetInteger, which then returns 0 and doesn't mark
    // the chart.
    if (row && row->set) return row->set(chart, field, nValue);
    field = row ? row->correct(chart, field, nValue) : nValue;
    return 1;
}

// The extra X axes have a flag each, beside the records.
int* FindExtraLabelRequest(RBaseEnt& chart, unsigned nId)
{
    BaseGrph& graph = *AsGraph(chart);
    auto& flags = nId == CQP_bEXTRAXAXISLABELREQUEST ? graph.m_abExtraXLabelRequest : graph.m_abExtraTXLabelRequest;
    const int axis = Axis(chart);
    return axis < int(flags.size()) ? &flags[std::size_t(axis)] : nullptr;
}

bool IsExtraLabelRequest(const RBaseEnt& chart, unsigned nId)
{
    // Keeps the surface graph away from FindExtraLabelRequest, which uses the result of AsGraph
    // without a test.
    return (nId == CQP_bEXTRAXAXISLABELREQUEST || nId == CQP_bEXTRATXAXISLABELREQUEST) && !chart.IsType(CQO_SGRAPH3D);
}

int SetInteger(RBaseEnt& chart, unsigned nId, int nValue)
{
    if (!ValidateProperty(chart.m_wObjectType, nId)) return 0;
    // This switch belongs to the application, so setting it through one chart holds for all
    // charts.
    if (nId == CQP_bDEBUGOUTPUT) {
        App().m_bDebugOutput = nValue != 0;
    } else if (IsExtraLabelRequest(chart, nId)) {
        int* const flag = FindExtraLabelRequest(chart, nId);
        if (!flag) return 0;
        *flag = nValue;
    } else if (HasPage(chart, nId)) {
        const Property* const property = FindProperty(chart, nId);
        if (!property || !IsInteger(property->place.kind) || property->IsReadOnly()) {
            DebugOutput(50012);
            return 0;
        }
        if (!Store(chart, *property, nId, nValue)) return 0;
    }
    // These three are stored without asking for a new initialisation; other successful calls mark
    // the chart.
    if (nId != CQP_hHOSTWINDOW && nId != CQP_bUSERCHANGEDSETTINGS && nId != CQP_bREDRAWMEMORYIMAGE) chart.m_bNeedReinitialize = 1;
    return 1;
}

int GetInteger(RBaseEnt& chart, unsigned nId)
{
    if (!ValidateProperty(chart.m_wObjectType, nId)) return 0;
    const DragState& drag = chart.m_Drag;
    const BaseGrph* const graph = AsGraph(chart);
    switch (nId) {
    case CQP_bDEBUGOUTPUT: return App().m_bDebugOutput;
    case CQP_nCHARTWIDTH: return int(chart.GetChartRect().right);
    case CQP_nCHARTHEIGHT: return int(chart.GetChartRect().bottom);
    case CQP_bDRAGGING:
        // The item numbers are held plus 1, so a drag of item 0 counts as true here as well.
        return drag.nMovingTable || drag.nSizingTableLeft || drag.nSizingTableRight || drag.bAnnotation || drag.bSeparator ||
               (graph && graph->m_Zoom.bDragging);
    default: break;
    }
    if (IsExtraLabelRequest(chart, nId)) {
        const int* const flag = FindExtraLabelRequest(chart, nId);
        return flag ? *flag : 0;
    }
    if (!HasPage(chart, nId)) return 0;
    const Property* const property = FindProperty(chart, nId);
    if (!property || !IsInteger(property->place.kind)) {
        DebugOutput(50012);
        // A property that is no integer gives -1, while an id that the chart's type lacks gives 0.
        // Both can also be real values: -1 is what an idle CQP_nMOVINGTABLE reads as.
        return -1;
    }
    if (property->place.kind == FieldKind::byte) return property->In<BYTE>(chart);
    if (property->place.kind == FieldKind::word) return property->In<WORD>(chart);
    const int value = property->In<int>(chart);
    // Turns the stored help command back into the host's form: 1 for HELP_CONTEXTPOPUP, otherwise
    // 0.
    if (nId == CQP_nHELPCOMMAND) return value == HELP_CONTEXTPOPUP;
    const CSetterRow* const row = FindSetter(nId);
    return row && row->correct == ItemNumber ? int(unsigned(value) - 1) : value;
}

} // namespace

int CQCALL CQnset(int hChart, unsigned nId, int nValue)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return SetInteger(chart, nId, nValue); });
}

int CQCALL CQnget(int hChart, unsigned nId)
{
    return OnChart(hChart, -1, [&](RBaseEnt& chart) { return GetInteger(chart, nId); });
}
