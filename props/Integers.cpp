#include "axes/BaseGrph.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "core/Export.h"
#include "props/DataSize.h"
#include "props/PropertyTable.h"
#include "props/Validation.h"

#include <algorithm>
#include <iterator>

namespace {

// Places a value that needs more than to be stored; false refuses it.
using Setter = bool (*)(RBaseEnt& chart, int& field, int value);

BaseGrph& Graph2D(RBaseEnt& chart)
{
    return static_cast<BaseGrph&>(chart);
}

bool SetResolution(int& field, int value, int least)
{
    field = value >= least && value <= 600 ? value : 300;
    return true;
}

bool NotNegative(RBaseEnt&, int& field, int value)
{
    field = std::max(value, 0);
    return true;
}

bool AtMostHighestPrecision(RBaseEnt& chart, int& field, int value)
{
    field = std::min(value, chart.m_nMaxNumericPrecision);
    return true;
}

bool AtMostAllPoints(RBaseEnt& chart, int& field, int value)
{
    field = value < 0 || value > chart.m_nPoints ? 0 : value;
    return true;
}

// A drag holds the item's number + 1, and 0 for none; the host sees the number and -1.
bool ItemNumber(RBaseEnt&, int& field, int value)
{
    field = int(unsigned(value) + 1);
    return true;
}

bool SetCount(RBaseEnt& chart, int& field, int value)
{
    SetDataCount(chart, field, value);
    return true;
}

// Margin of automatic ranges, for every axis at once.
bool SetRangeMargin(RBaseEnt& chart, int& field, int value)
{
    field = value;
    if (chart.IsType(CQO_SGRAPH3D)) {
        auto& surface = static_cast<SGraph3D&>(chart);
        for (AxisSettings* axis : {&surface.m_XAxis, &surface.m_YAxis, &surface.m_ZAxis}) axis->nMarginPercent = value;
        return true;
    }
    BaseGrph& graph = Graph2D(chart);
    graph.m_XAxis.nMarginPercent = graph.m_TXAxis.nMarginPercent = value;
    for (AxisSettings& axis : graph.m_aYAxis) axis.nMarginPercent = value;
    for (AxisSettings& axis : graph.m_aRYAxis) axis.nMarginPercent = value;
    return true;
}

double ValueAt(const DataColumn& column, int cell)
{
    return column.bUseDoubles ? column.aDoubles.GetAt(cell) : double(column.aFloats.GetAt(cell));
}

bool SetCursorSubset(RBaseEnt& chart, int& field, int value)
{
    CursorState& cursor = chart.m_Cursor;
    if (cursor.nMode == 4 || cursor.nMode == 5 || cursor.nMode == 7) {
        field = value;
        return true;
    }
    cursor.nSubsetIndex = 0;
    const bool graph2D = !chart.IsType(CQO_PIECHART) && !chart.IsType(CQO_SGRAPH3D);
    const NCUIntArray* const shown = graph2D ? Graph2D(chart).m_pSubsetsShown : &chart.m_aShownSubsets;
    for (int n = 0; shown && n < shown->GetSize(); ++n)
        if (int(shown->GetAt(n)) == value) cursor.nSubsetIndex = n;
    return true;
}

// The cursor moves to a point, unless its value is missing.
bool SetCursorPoint(RBaseEnt& chart, int& field, int value)
{
    CursorState& cursor = chart.m_Cursor;
    if (cursor.nMode == 5 || cursor.nMode == 6) {
        field = value;
        if (!cursor.bNotifying) chart.DrawCursor(nullptr, 1);
        return true;
    }
    const int subset = cursor.nMode < 4 ? cursor.nSubsetIndex : 0;
    const LONGLONG cell = chart.m_bSubsetMajor ? LONGLONG(subset) * chart.m_nPoints + value : LONGLONG(value) * chart.m_nSubsets + subset;
    if (value < 0 || value >= chart.m_nPoints || cell > INT_MAX) return false;
    const auto missing = [&](const DataColumn& column) { return ValueAt(column, int(cell)) == column.dNullValue; };
    if (missing(chart.m_YData) || (!chart.IsType(CQO_GRAPH) && missing(chart.m_XData))) return false;
    cursor.nCurPoint = value;
    if (!cursor.bNotifying) chart.MoveCursor(-1);
    return true;
}

// In rising order of the ids.
constexpr struct {
    unsigned id;
    Setter set;
} kSetters[] = {
    {CQP_nPRINTDPI, [](RBaseEnt&, int& field, int value) { return SetResolution(field, value, 0); }},
    {CQP_nEXPORTDPI, [](RBaseEnt&, int& field, int value) { return value < 1 ? (field = 0, true) : SetResolution(field, value, 50); }},
    {CQP_nSUBSETS, SetCount},
    {CQP_nPOINTS, SetCount},
    {CQP_nMOVINGTABLE, ItemNumber},
    {CQP_nSIZINGTABLELEFT, ItemNumber},
    {CQP_nSIZINGTABLERIGHT, ItemNumber},
    {CQP_nHELPCOMMAND, [](RBaseEnt&, int& field, int value) { return field = value == 1 ? HELP_CONTEXTPOPUP : HELP_CONTEXT, true; }},
    {CQP_nNUMERICPRECISION, AtMostHighestPrecision},
    {CQP_nCUSTOMNUMERICPRECISION, AtMostHighestPrecision},
    {CQP_nCURSORSUBSET, SetCursorSubset},
    {CQP_nCURSORPOINT, SetCursorPoint},
    {CQP_nQUICKSTYLE, [](RBaseEnt& chart, int&, int value) { return chart.ApplyQuickStyle(value), true; }},
    {CQP_nLEGENDARRANGEMENT,
     [](RBaseEnt& chart, int& field, int value) {
         field = value;
         chart.m_Legend.nRowArrangement = chart.m_Legend.nInsideArrangement = -1;
         return true;
     }},
    {CQP_nWORKINGTABLE, [](RBaseEnt&, int& field, int value) { return field = value >= 0 && value < kTables ? value : field, true; }},
    {CQP_nWORKINGAXIS, [](RBaseEnt&, int& field, int value) { return field = std::clamp(value, 0, kAxes - 1), true; }},
    {CQP_nRANGEMARGINPERCENT, SetRangeMargin},
    {CQP_nCLIPMARGIN, [](RBaseEnt&, int& field, int value) { return field = std::clamp(value, 0, 2000000000), true; }},
    {CQP_nSCROLLINGSUBSETS, NotNegative},
    {CQP_nCUSTOMSCROLLINGSUBSETS, NotNegative},
    {CQP_nMINSYMBOLPIXELS, [](RBaseEnt&, int& field, int value) { return field = unsigned(value) < 4 ? value : field, true; }},
    {CQP_nFIRSTPOINT,
     [](RBaseEnt& chart, int& field, int value) {
         field = value;
         chart.m_Scroll.nPointPos = 0;
         return true;
     }},
    {CQP_nPOINTSTOGRAPH, AtMostAllPoints},
    {CQP_nCUSTOMPOINTSTOGRAPH, AtMostAllPoints},
    {CQP_nPOLARMODE, [](RBaseEnt&, int& field, int value) { return field = unsigned(value) < 4 ? value : 1, true; }},
};

Setter FindSetter(unsigned nId)
{
    const auto* const at = std::lower_bound(std::begin(kSetters), std::end(kSetters), nId, [](const auto& row, unsigned id) { return row.id < id; });
    return at != std::end(kSetters) && at->id == nId ? at->set : nullptr;
}

// Pages that only some types have: set without effect, and read as 0, on the others.
bool HasPage(const RBaseEnt& chart, unsigned nId)
{
    if (nId == CQP_bSUBSETSPAGE) return !chart.IsType(CQO_PIECHART) && !chart.IsType(CQO_SGRAPH3D);
    return nId != CQP_bPOINTSPAGE || chart.IsType(CQO_GRAPH);
}

int Store(RBaseEnt& chart, const Property& property, unsigned nId, int nValue)
{
    if (property.place.kind == FieldKind::byte) {
        property.In<BYTE>(chart) = BYTE(nValue);
        return 1;
    }
    int& field = property.In<int>(chart);
    if (const Setter set = FindSetter(nId)) return set(chart, field, nValue);
    field = nValue;
    return 1;
}

// The extra X axes have a flag each, beside the records.
int* FindExtraLabelRequest(RBaseEnt& chart, unsigned nId)
{
    auto& flags = nId == CQP_bEXTRAXAXISLABELREQUEST ? Graph2D(chart).m_abExtraXLabelRequest : Graph2D(chart).m_abExtraTXLabelRequest;
    const int axis = Axis(chart);
    return axis < int(flags.size()) ? &flags[std::size_t(axis)] : nullptr;
}

bool IsExtraLabelRequest(const RBaseEnt& chart, unsigned nId)
{
    return (nId == CQP_bEXTRAXAXISLABELREQUEST || nId == CQP_bEXTRATXAXISLABELREQUEST) && !chart.IsType(CQO_SGRAPH3D);
}

int SetInteger(RBaseEnt& chart, unsigned nId, int nValue)
{
    if (!ValidateProperty(chart.m_wObjectType, nId)) return 0;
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
    if (nId != CQP_hHOSTWINDOW && nId != CQP_bUSERCHANGEDSETTINGS && nId != CQP_bREDRAWMEMORYIMAGE) chart.m_bNeedReinitialize = 1;
    return 1;
}

int GetInteger(RBaseEnt& chart, unsigned nId)
{
    if (!ValidateProperty(chart.m_wObjectType, nId)) return 0;
    const DragState& drag = chart.m_Drag;
    switch (nId) {
    case CQP_bDEBUGOUTPUT: return App().m_bDebugOutput;
    case CQP_nCHARTWIDTH: return int(chart.GetChartRect().right);
    case CQP_nCHARTHEIGHT: return int(chart.GetChartRect().bottom);
    case CQP_bDRAGGING:
        return drag.nMovingTable || drag.nSizingTableLeft || drag.nSizingTableRight || drag.bAnnotation || drag.bSeparator ||
               (!chart.IsType(CQO_PIECHART) && !chart.IsType(CQO_SGRAPH3D) && Graph2D(chart).m_Zoom.bDragging);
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
        return -1;
    }
    if (property->place.kind == FieldKind::byte) return property->In<BYTE>(chart);
    if (property->place.kind == FieldKind::word) return property->In<WORD>(chart);
    const int value = property->In<int>(chart);
    if (nId == CQP_nHELPCOMMAND) return value == HELP_CONTEXTPOPUP;
    return FindSetter(nId) == ItemNumber ? int(unsigned(value) - 1) : value;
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
