#include "core/Export.h"
#include "props/PropertyTable.h"
#include "props/Validation.h"

#include <cstring>

namespace {

// Lists of labels that also travel as one text, a tab after each label. 0: no such list.
int CountLabels(const RBaseEnt& chart, unsigned nId)
{
    switch (nId) {
    case CQP_szaSUBSETLABELS: return chart.m_nSubsets;
    case CQP_szaPOINTLABELS: return chart.m_nPoints;
    case CQP_szaDATALABELTEXTS: return int(std::min<LONGLONG>(LONGLONG(chart.m_nSubsets) * chart.m_nPoints, INT_MAX));
    default: return 0;
    }
}

bool IsText(const Property* property)
{
    return property && property->place.kind == FieldKind::text;
}

// The surface graph has a Z axis title. The others accept one and forget it.
bool IsForgotten(const RBaseEnt& chart, unsigned nId)
{
    return nId == CQP_szZAXISLABEL && !chart.IsType(CQO_SGRAPH3D);
}

AreaBackground* FindBackground(RBaseEnt& chart, unsigned nId)
{
    switch (nId) {
    case CQP_szDESKBITMAP: return &chart.m_DeskBackground;
    case CQP_szGRAPHBITMAP: return &chart.m_aGraphBackground[std::size_t(Background(chart))];
    case CQP_szTABLEBITMAP: return &chart.m_TableBackground;
    default: return nullptr;
    }
}

bool StoreText(RBaseEnt& chart, unsigned nId, const wchar_t* pszText)
{
    if (IsForgotten(chart, nId)) return true;
    const std::size_t length = std::wcslen(pszText);
    if (nId == CQP_szUNITLETTERS) {
        std::fill(std::begin(chart.m_szUnitLetters), std::end(chart.m_szUnitLetters), L'\0');
        std::copy_n(pszText, std::min<std::size_t>(length, 16), chart.m_szUnitLetters);
        return true;
    }
    const Property* const property = FindProperty(chart, nId);
    if (const int labels = CountLabels(chart, nId); labels && property) {
        property->In<NCStringArray>(chart).SetFromBuffer(pszText, labels);
        return true;
    }
    if (!IsText(property)) return false;
    property->In<std::wstring>(chart).assign(pszText, std::min(length, std::size_t(property->nLimit)));
    if (AreaBackground* const background = FindBackground(chart, nId)) background->ReleaseLoaded();
    return true;
}

int SetText(RBaseEnt& chart, unsigned nId, const wchar_t* pszText)
{
    if (!ValidateProperty(chart.m_wObjectType, nId)) return 0;
    const auto store = [&] {
        const bool known = StoreText(chart, nId, pszText ? pszText : L"");
        if (!known) DebugOutput(50012);
        return int(known);
    };
    if (!Storing(store)) return 0;
    chart.m_bNeedReinitialize = 1;
    return 1;
}

// Gives the text to f.
template <class F> int GetText(RBaseEnt& chart, unsigned nId, F f)
{
    if (!ValidateProperty(chart.m_wObjectType, nId)) return 0;
    if (IsForgotten(chart, nId)) return 1;
    const Property* const property = FindProperty(chart, nId);
    if (nId == CQP_szUNITLETTERS) {
        f(std::wstring(chart.m_szUnitLetters));
    } else if (CountLabels(chart, nId) && property) {
        const NCStringArray& labels = property->In<NCStringArray>(chart);
        f(labels.Join(0, labels.GetCountToCopy()));
    } else if (IsText(property)) {
        f(property->In<std::wstring>(chart));
    } else {
        DebugOutput(50012);
        return 0;
    }
    return 1;
}

} // namespace

int CQCALL CQszsetW(int hChart, unsigned nId, const wchar_t* pszText)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return SetText(chart, nId, pszText); });
}

int CQCALL CQszsetA(int hChart, unsigned nId, const char* pszText)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return SetText(chart, nId, CWideText(pszText)); });
}

int CQCALL CQszgetW(int hChart, unsigned nId, wchar_t* pszText)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        return pszText ? GetText(chart, nId, [&](const std::wstring& text) { std::memcpy(pszText, text.c_str(), (text.size() + 1) * sizeof(wchar_t)); }) : 0;
    });
}

int CQCALL CQszgetA(int hChart, unsigned nId, char* pszText)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        return pszText ? GetText(chart, nId,
                                 [&](const std::wstring& text) {
                                     const std::string narrow = ToNarrow(text);
                                     std::memcpy(pszText, narrow.c_str(), narrow.size() + 1);
                                 })
                       : 0;
    });
}
