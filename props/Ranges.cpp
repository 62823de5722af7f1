#include "core/Export.h"
#include "props/Lists.h"
#include "props/Validation.h"

namespace {

const Property* FindList(RBaseEnt& chart, unsigned nId)
{
    if (!ValidateProperty(chart.m_wObjectType, nId)) return nullptr;
    const Property* const property = FindProperty(chart, nId);
    if (property && IsList(property->place.kind) && property->place.kind != FieldKind::rects && nId != CQP_dwaPOINTCOLORLIST) return property;
    DebugOutput(50012);
    return nullptr;
}

bool IsRange(int nStart, int nCount)
{
    return nStart >= 0 && nCount >= 0 && LONGLONG(nStart) + nCount <= INT_MAX;
}

int SetRange(RBaseEnt& chart, unsigned nId, int nStart, int nCount, const void* pData, const void* pFill)
{
    const Property* const property = FindList(chart, nId);
    if (!property) return 0;
    if (property->IsReadOnly()) {
        DebugOutput(50012);
        return 0;
    }
    if (!IsRange(nStart, nCount)) return 0;
    if (property->place.kind == FieldKind::texts) {
        property->In<NCStringArray>(chart).SetRange(static_cast<const wchar_t*>(pData), nStart, nCount);
        return 1;
    }
    int done = 1;
    WithNumbers(*property, chart, [&](auto& list) {
        using T = ElementOf<decltype(list)>;
        if (list.IsAttached() && nStart + nCount > list.GetSize()) done = 0; // the host's buffer ends there
        else list.SetRange(static_cast<const T*>(pData), nStart, nCount, static_cast<const T*>(pFill));
    });
    return done;
}

int GetRange(RBaseEnt& chart, unsigned nId, int nStart, int nCount, void* pTo)
{
    const Property* const property = FindList(chart, nId);
    if (!property) return 0;
    if (property->place.kind == FieldKind::texts) {
        const NCStringArray& texts = property->In<NCStringArray>(chart);
        if (!pTo) return texts.GetSize();
        if (!IsRange(nStart, nCount)) return 0;
        texts.GetRange(static_cast<wchar_t*>(pTo), nStart, nCount);
        return 1;
    }
    if (!pTo) return 1;
    int done = 0;
    WithNumbers(*property, chart, [&](auto& list) {
        if (!IsRange(nStart, nCount) || nStart + nCount > list.GetSize()) return;
        list.GetRange(static_cast<ElementOf<decltype(list)>*>(pTo), nStart, nCount);
        done = 1;
    });
    return done;
}

template <class Body> int OnList(int hChart, Body body)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        return Storing([&] { return body(chart); });
    });
}

} // namespace

int CQCALL CQvsetEx(int hChart, unsigned nId, int nStart, int nCount, const void* pData, const void* pFill)
{
    return OnList(hChart, [&](RBaseEnt& chart) { return SetRange(chart, nId, nStart, nCount, pData, pFill); });
}

int CQCALL CQvgetEx(int hChart, unsigned nId, int nStart, int nCount, void* pData)
{
    return OnList(hChart, [&](RBaseEnt& chart) { return GetRange(chart, nId, nStart, nCount, pData); });
}
