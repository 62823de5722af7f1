#include "dialogs/MethodLists.h"

#include "axes/BaseGrph.h"
#include "core/Module.h"
#include "dialogs/ListBoxes.h"
#include "include/cqplot.h"

namespace {

constexpr UINT kHighLow = 61767, kHighLowClose = 61768, kOpenHighLowClose = 61769, kCandle = 61770;

bool IsStackedByOthers(const PlottingMethod& method)
{
    return method.IsStacked() && !method.pAllowed; // the horizontal ones have a switch instead
}

bool IsOffered(const BaseGrph& chart, int nAxis, const PlottingMethod& method)
{
    if (!method.nListText) return false;
    if (method.pAllowed && !(chart.m_Menu.*method.pAllowed)) return false;
    const bool negative = chart.m_aYFound[std::size_t(nAxis)].bNegativeTotals;
    if (method.IsPercent() && negative) return false;
    if (!IsStackedByOthers(method)) return true;
    return !chart.m_bNoStackedMethods && (method.nCode != CQPM_AREASTACKED || !(negative || chart.m_bStackedZBase));
}

void AddHighLow(HWND hList, int nStyle)
{
    if (nStyle == 4 || nStyle == 5) {
        AddMethod(hList, kOpenHighLowClose, HighLowCode(4));
        AddMethod(hList, kCandle, HighLowCode(5));
    } else if (nStyle) {
        AddMethod(hList, nStyle == 3 ? kHighLowClose : kHighLow, CQPM_HIGHLOW);
    }
}

template <class Accept> void AddMethods(HWND hList, const BaseGrph& chart, int nAxis, Accept accept)
{
    for (int code = 0; code <= CQPM_CONTOURCOLORS; ++code) {
        const PlottingMethod& method = FindMethod(code, chart.m_wObjectType);
        if (method.nCode == code && IsOffered(chart, nAxis, method) && accept(method)) AddMethod(hList, method.nListText, code);
    }
}

// High/low items of several subsets: 25 and 26 high and low, 27 with close, 28 with open, 29 candles, 33 an area
UINT HighLowText(int nMethod)
{
    switch (nMethod) {
    case 25:
    case 26:
    case 33: return kHighLow;
    case 27: return kHighLowClose;
    case 28: return kOpenHighLowClose;
    case 29: return kCandle;
    }
    return 0;
}

} // namespace

std::wstring MethodName(UINT nText)
{
    const std::wstring text = App().LoadText(nText);
    return text.substr(0, text.find(L"  "));
}

void AddMethod(HWND hList, UINT nText, int nCode)
{
    AddItem(hList, MethodName(nText), nCode);
}

int SelectedCode(HWND hList)
{
    const LRESULT item = SendMessageW(hList, LB_GETCURSEL, 0, 0);
    return item < 0 ? -1 : int(SendMessageW(hList, LB_GETITEMDATA, WPARAM(item), 0));
}

void SelectCode(HWND hList, int nCode)
{
    LRESULT item = SendMessageW(hList, LB_GETCOUNT, 0, 0) - 1;
    while (item >= 0 && SendMessageW(hList, LB_GETITEMDATA, WPARAM(item), 0) != nCode) --item;
    SendMessageW(hList, LB_SETCURSEL, WPARAM(item), 0);
}

void FillWithMethods(HWND hList, const BaseGrph& chart, int nAxis, bool bComparison)
{
    const CQuiet quiet(hList);
    SendMessageW(hList, LB_RESETCONTENT, 0, 0);
    AddMethods(hList, chart, nAxis, [&](const PlottingMethod& method) { return !bComparison || method.nTraits & kComparisonMethod; });
    if (!bComparison) AddHighLow(hList, chart.m_anHighLowStyle[std::size_t(nAxis)]);
}

void FillWithSubsetMethods(HWND hList, const BaseGrph& chart, int nMethod)
{
    const CQuiet quiet(hList);
    SendMessageW(hList, LB_RESETCONTENT, 0, 0);
    AddMethods(hList, chart, chart.m_nCurrentAxis, [&](const PlottingMethod& method) { return !IsStackedByOthers(method) || method.nCode == nMethod; });
    if (const UINT text = HighLowText(nMethod)) AddMethod(hList, text, nMethod);
}

bool IsFixedMethod(const BaseGrph& chart, int nMethod)
{
    const PlottingMethod& method = FindMethod(nMethod, chart.m_wObjectType);
    return HighLowText(nMethod) || (method.nCode == nMethod && IsStackedByOthers(method));
}
