#include "axes/BaseGrph.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "classlib/Exceptions.h"
#include "core/Arithmetic.h"
#include "core/Export.h"
#include "core/Records.h"
#include "props/Appends.h"
#include "props/Lists.h"
#include "props/Validation.h"

#include <cstring>

namespace {

// The host's buffer becomes the list, without a copy.
bool AttachBuffer(RBaseEnt& chart, unsigned nId, void* pData, int nCount)
{
    const auto attach = [&](auto& list) { return list.AttachBuffer(static_cast<ElementOf<decltype(list)>*>(pData), nCount), true; };
    switch (nId) {
    case CQP_faXDATABUFFER: return attach(chart.m_XData.aFloats);
    case CQP_faYDATABUFFER: return attach(chart.m_YData.aFloats);
    case CQP_faZDATABUFFER: return attach(chart.m_ZData.aFloats);
    case CQP_daXDATABUFFER: return attach(chart.m_XData.aDoubles);
    case CQP_daYDATABUFFER: return attach(chart.m_YData.aDoubles);
    case CQP_daZDATABUFFER: return attach(chart.m_ZData.aDoubles);
    default: return false;
    }
}

// The polygons of a surface that the host builds itself.
bool SetPolygons(SGraph3D& surface, const void* pData, int nCount)
{
    static_assert(sizeof(Polygon3D) == sizeof(CQPOLYGON));
    if (nCount < 0 || std::uint64_t(nCount) * sizeof(Polygon3D) > INT_MAX) throw CInvalidArgException();
    std::vector<Polygon3D> records{std::size_t(nCount)};
    if (nCount) std::memcpy(static_cast<void*>(records.data()), pData, records.size() * sizeof(Polygon3D));
    for (Polygon3D& record : records) record.EmptyIfDamaged();
    surface.m_Polygons = {std::move(records), {}, Rgb(0, 100, 0)};
    return true;
}

ExtraXAxis* FindExtraAxis(RBaseEnt& chart, unsigned nId)
{
    if (nId != CQP_structEXTRAXAXIS && nId != CQP_structEXTRATXAXIS) return nullptr;
    BaseGrph& graph = *AsGraph(chart);
    auto& axes = nId == CQP_structEXTRAXAXIS ? graph.m_aExtraXAxis : graph.m_aExtraTXAxis;
    return Axis(chart) < int(axes.size()) ? &axes[std::size_t(Axis(chart))] : nullptr;
}

bool IsExtraAxis(unsigned nId)
{
    return nId == CQP_structEXTRAXAXIS || nId == CQP_structEXTRATXAXIS;
}

// Angles of the degree lines belong to the polar graph; a scientific graph takes them without effect.
bool IsPolarOnly(unsigned nId)
{
    return nId == CQP_dMINORDEGREELINESTART || nId == CQP_dDEGREELINESTART || nId == CQP_dMAINDEGREELINESTART;
}

bool StoresNothing(const RBaseEnt& chart, unsigned nId)
{
    return (IsPolarOnly(nId) && !chart.IsType(CQO_PGRAPH)) || (nId == CQP_dNULLDATAVALUEZ && chart.IsType(CQO_PGRAPH));
}

// New points without data get the value that marks missing data.
void FollowNullValue(RBaseEnt& chart, unsigned nId)
{
    const auto follow = [](DataColumn& column) { column.aFloats.m_dFillValue = column.aDoubles.m_dFillValue = column.dNullValue; };
    if (nId == CQP_dNULLDATAVALUEX) follow(chart.m_XData);
    if (nId == CQP_dNULLDATAVALUE) follow(chart.m_YData);
    if (nId == CQP_dNULLDATAVALUEZ) follow(chart.m_ZData);
}

bool SetValue(RBaseEnt& chart, const Property& property, const void* pData)
{
    if (!pData) return false;
    std::memcpy(property.Locate(chart), pData, std::size_t(property.place.nSize));
    if (property.nId == CQP_structAXISLABELREQUEST) EndText(chart.m_LabelRequest.szLabel);
    if (property.nId == CQP_fPROJECTIONDEPTH) {
        Projection& projection = AsSurface(chart)->m_Projection;
        projection.fDepth = projection.fDepthSetting;
    }
    FollowNullValue(chart, property.nId);
    return true;
}

bool SetProperty(RBaseEnt& chart, const Property& property, const void* pData, int nCount)
{
    switch (property.place.kind) {
    case FieldKind::single:
    case FieldKind::number:
    case FieldKind::block: return SetValue(chart, property, pData);
    case FieldKind::texts: return property.In<NCStringArray>(chart).SetFromBuffer(static_cast<const wchar_t*>(pData), nCount), true;
    default:
        WithNumbers(property, chart, [&](auto& list) { list.SetFromBuffer(static_cast<const ElementOf<decltype(list)>*>(pData), nCount); });
        return true;
    }
}

bool IsSettable(const Property* property)
{
    return property && !property->IsReadOnly() && !IsInteger(property->place.kind) && property->place.kind != FieldKind::text &&
           property->place.kind != FieldKind::rects;
}

// The host reads the label request and streams data while it draws: these ask for no reinitialization.
bool LeavesChartAsItIs(unsigned nId)
{
    switch (nId) {
    case CQP_daAPPENDYDATA:
    case CQP_structAXISLABELREQUEST:
    case CQP_faAPPENDYDATA:
    case CQP_szaAPPENDPOINTLABELS:
    case CQP_faAPPENDXDATA:
    case CQP_daAPPENDXDATA:
    case CQP_faAPPENDZDATA: return true;
    default: return false;
    }
}

// New values are whole, whatever the axes have taken out of the last ones.
void ForgetRescaling(RBaseEnt& chart, unsigned nId)
{
    switch (nId) {
    case CQP_faXDATA:
    case CQP_daXDATA:
    case CQP_faXDATABUFFER:
    case CQP_daXDATABUFFER: chart.m_XData.bRescaled = 0; break;
    case CQP_faYDATA:
    case CQP_daYDATA:
    case CQP_faYDATABUFFER:
    case CQP_daYDATABUFFER: chart.m_YData.bRescaled = 0; break;
    case CQP_faZDATA:
    case CQP_daZDATA:
    case CQP_faZDATABUFFER:
    case CQP_daZDATABUFFER: chart.m_ZData.bRescaled = 0; break;
    }
}

int SetArray(RBaseEnt& chart, unsigned nId, const void* pData, int nCount)
{
    if (!ValidateProperty(chart.m_wObjectType, nId)) return 0;
    bool stored = true;
    if (IsAppend(nId)) {
        Append(chart, nId, pData, nCount);
    } else if (AttachBuffer(chart, nId, const_cast<void*>(pData), nCount)) {
    } else if (nId == CQP_structPOLYGONS) {
        stored = SetPolygons(*AsSurface(chart), pData, nCount);
    } else if (IsExtraAxis(nId)) {
        ExtraXAxis* const axis = FindExtraAxis(chart, nId);
        if (!axis || !pData) return 0;
        std::memcpy(axis, pData, sizeof *axis);
        EndText(axis->szTitle);
        EndText(axis->szLabelMask);
    } else if (!StoresNothing(chart, nId)) {
        const Property* const property = FindProperty(chart, nId);
        if (!IsSettable(property)) {
            DebugOutput(50012);
            return 0;
        }
        stored = SetProperty(chart, *property, pData, nCount);
    }
    if (!stored) return 0;
    ForgetRescaling(chart, nId);
    if (!LeavesChartAsItIs(nId)) chart.m_bNeedReinitialize = 1;
    return 1;
}

int SetArray(int hChart, unsigned nId, const void* pData, int nCount)
{
    if (!pData && nCount && !IsAppend(nId)) {
        DebugOutput(50010);
        return 0;
    }
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return Storing([&] { return SetArray(chart, nId, pData, nCount); }); });
}

bool HoldsTexts(int hChart, unsigned nId)
{
    if (nId == CQP_szaAPPENDPOINTLABELS) return true;
    const RBaseEnt* const chart = App().m_Charts.Find(hChart);
    return chart && HoldsTexts(*chart, nId);
}

// With a destination the value is copied and the result is 0; without one it is the size in bytes.
int Answer(const void* pValue, std::size_t nSize, void* pTo)
{
    if (!pTo) return int(nSize);
    std::memcpy(pTo, pValue, nSize);
    return 0;
}

RECT ToPixels(const RBaseEnt& chart, const RECT& rc)
{
    const Picture& p = chart.m_Picture;
    const RECT area = chart.GetPictureRect();
    const double sx = double(area.right ? int(area.right) : p.nOutputWidth) / p.nLogicalWidth;
    const double sy = double(area.bottom ? int(area.bottom) : p.nOutputHeight) / p.nLogicalHeight;
    return {ToInt(rc.left * sx), ToInt(rc.top * sy), ToInt(rc.right * sx), ToInt(rc.bottom * sy)};
}

RECT GetAxisPlot(RBaseEnt& chart)
{
    BaseGrph& graph = *AsGraph(chart);
    if (chart.IsType(CQO_PGRAPH)) return graph.m_Polar.rcSquare;
    const int position = graph.m_aAxesInUse.Find(unsigned(Axis(chart)));
    return position < 0 ? RECT{} : graph.m_aYScale[AxisPos{position}].rcBand;
}

int GetArray(RBaseEnt& chart, unsigned nId, void* pTo)
{
    if (!ValidateProperty(chart.m_wObjectType, nId)) return 0;
    if (nId == CQP_rcPLOTAREA || nId == CQP_rcAXISPLOTAREA) {
        const RECT rc = ToPixels(chart, nId == CQP_rcPLOTAREA ? chart.m_rcPlot : GetAxisPlot(chart));
        return Answer(&rc, sizeof rc, pTo);
    }
    if (const BaseGrph* const graph = AsGraph(chart); graph && nId == CQP_stGRAPHLOC) {
        const CQGRAPHLOC place{graph->m_nHotSpotAxis, 0, graph->m_dHotSpotX, graph->m_dHotSpotY};
        return Answer(&place, sizeof place, pTo);
    }
    if (IsExtraAxis(nId)) {
        const ExtraXAxis* const axis = FindExtraAxis(chart, nId);
        return axis ? Answer(axis, sizeof *axis, pTo) : 0;
    }
    if (IsPolarOnly(nId) && !chart.IsType(CQO_PGRAPH)) return 0;

    const Property* const property = FindProperty(chart, nId);
    if (!property || IsInteger(property->place.kind) || property->place.kind == FieldKind::text || nId == CQP_dwaPOINTCOLORLIST) {
        DebugOutput(50012);
        return -1;
    }
    if (!IsList(property->place.kind)) return Answer(property->Locate(chart), std::size_t(property->place.nSize), pTo);
    if (property->place.kind == FieldKind::rects) return pTo ? 0 : property->In<CRectArray>(chart).GetSize();
    if (property->place.kind == FieldKind::texts) {
        const NCStringArray& texts = property->In<NCStringArray>(chart);
        if (!pTo) return texts.GetTextLength();
        texts.CopyToBuffer(static_cast<wchar_t*>(pTo));
        return 0;
    }
    int result = 0;
    WithNumbers(*property, chart, [&](auto& list) { result = Answer(list.Data(), std::size_t(list.GetSize()) * sizeof(ElementOf<decltype(list)>), pTo); });
    return result;
}

} // namespace

int CQCALL CQvsetW(int hChart, unsigned nId, const void* pData, int nCount)
{
    return Guarded(0, [&] { return SetArray(hChart, nId, pData, nCount); });
}

int CQCALL CQvsetA(int hChart, unsigned nId, const void* pData, int nCount)
{
    return Guarded(0, [&] {
        if (pData && nId == CQP_structAXISLABELREQUEST) {
            const AxisLabelRequest record = ToWide(*static_cast<const CAxisLabelRecordA*>(pData));
            return SetArray(hChart, nId, &record, nCount);
        }
        if (pData && IsExtraAxis(nId)) {
            const ExtraXAxis record = ToWide(*static_cast<const CExtraXAxisRecordA*>(pData));
            return SetArray(hChart, nId, &record, nCount);
        }
        if (HoldsTexts(hChart, nId)) return SetArray(hChart, nId, static_cast<const wchar_t*>(CWideText(static_cast<const char*>(pData))), nCount);
        return SetArray(hChart, nId, pData, nCount);
    });
}

int CQCALL CQvgetW(int hChart, unsigned nId, void* pData)
{
    return OnChart(hChart, -1, [&](RBaseEnt& chart) { return GetArray(chart, nId, pData); });
}

// Lists of texts come in UTF-16 here too.
int CQCALL CQvgetA(int hChart, unsigned nId, void* pData)
{
    return OnChart(hChart, -1, [&](RBaseEnt& chart) {
        if (nId == CQP_structAXISLABELREQUEST && pData) {
            AxisLabelRequest record;
            const int result = GetArray(chart, nId, &record);
            if (result == 0) ToNarrow(record, *static_cast<CAxisLabelRecordA*>(pData));
            return result;
        }
        if (IsExtraAxis(nId) && pData) {
            if (!ValidateProperty(chart.m_wObjectType, nId) || !FindExtraAxis(chart, nId)) return 0;
            ToNarrow(*FindExtraAxis(chart, nId), *static_cast<CExtraXAxisRecordA*>(pData));
            return 0;
        }
        return GetArray(chart, nId, pData);
    });
}
