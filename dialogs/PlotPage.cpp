#include "dialogs/PlotPage.h"

#include "axes/BaseGrph.h"
#include "dialogs/ListBoxes.h"
#include "dialogs/MethodLists.h"

namespace {

using M = MenuItemStates;

constexpr int kAxesFrame = 1607, kAxisList = 1601, kSubsets = 1638;
constexpr int kMethods = 1089, kComparisonFrame = 1739, kComparisonMethods = 1090;
constexpr int kComparisonsAsNormal = 1549;
constexpr UINT kAllSubsets = 62010;

constexpr PageRow kRows[] = {
    {1685, 3, 1693, LookOf<&LookSettings::nDataShadows>, MenuState<&M::nDataShadows>, 126},
    {1615, 1, 0, LookOf<&LookSettings::bMarkDataPoints>, MenuState<&M::nMarkDataPoints>, 40},
    {kComparisonsAsNormal, 1, 0, Custom<BaseGrph, &BaseGrph::m_bComparisonAsNormal>, MenuState<&M::nComparisonSubsets>, 100},
};

constexpr CMessageRow kMessages[] = {
    OnControl<CPlotPage, &CPlotPage::OnAxis>(LBN_SELCHANGE, kAxisList),
    OnControl<CPlotPage, &CPlotPage::OnSubset>(LBN_SELCHANGE, kSubsets),
    OnControl<CPlotPage, &CPlotPage::OnMethod>(LBN_SELCHANGE, kMethods),
    OnControl<CPlotPage, &CPlotPage::OnComparisonMethod>(LBN_SELCHANGE, kComparisonMethods),
};

} // namespace

const CMessageMap CPlotPage::messageMap{&CPropertyPage::messageMap, kMessages};

CPlotPage::CPlotPage(RBaseEnt& chart) : CCustomizePage(chart, 138, kRows), m_graph(*AsGraph(chart)) {}

bool CPlotPage::HasSubsetMethods() const
{
    return !m_graph.m_aSubsetPlottingMethods.IsEmpty();
}

void CPlotPage::Open()
{
    m_HelpIds.Add(GetSafeHwnd(), 10);
    for (const int id : {kAxisList, kSubsets, kMethods, kComparisonMethods}) m_HelpIds.Add(Item(id), 40);
}

void CPlotPage::Show()
{
    m_anMethod = m_anComparisonMethod = {};
    const bool subsets = HasSubsetMethods();
    for (const int id : {kAxisList, kComparisonFrame, kComparisonMethods}) ShowWindow(Item(id), subsets ? SW_HIDE : SW_SHOW);
    ShowWindow(Item(kSubsets), subsets ? SW_SHOW : SW_HIDE);
    const bool allowed = m_chart.m_Menu.bAllowPlottingMethod != 0;
    Enable(kAxisList, 1, allowed);
    if (m_graph.m_aAltMethodSubsets[0].empty()) Enable(kComparisonsAsNormal, 1, false);

    if (subsets) {
        Caption(kAxesFrame, kAllSubsets);
        FillWithLabels(Item(kSubsets), m_chart.m_aSubsetLabels, m_chart.m_nSubsets);
        Send(kSubsets, LB_SETCURSEL, 0);
        OnSubset();
        return;
    }
    Send(kAxisList, LB_RESETCONTENT);
    for (int axis = 0; axis < m_graph.CountAxes(); ++axis) {
        const std::wstring& title = m_graph.m_aYAxis[std::size_t(axis)].strTitle;
        if (m_graph.m_aSubsetsPerAxis.GetAt(axis)) AddItem(Item(kAxisList), title.substr(0, title.find(m_chart.Separator())), axis);
    }
    Send(kAxisList, LB_SETCURSEL, 0);
    OnAxis();
}

int CPlotPage::ChosenAxis() const
{
    return std::max(SelectedCode(Item(kAxisList)), 0);
}

void CPlotPage::OnAxis()
{
    const std::size_t axis = std::size_t(ChosenAxis());
    const SettingCopy shown = ShownCopy(m_chart);
    const bool allowed = m_chart.m_Menu.bAllowPlottingMethod != 0;

    FillWithMethods(Item(kMethods), m_graph, int(axis), false);
    const int method = m_anMethod[axis].value_or(shown(m_graph.m_anPlottingMethod[axis])), style = m_graph.m_anHighLowStyle[axis];
    SelectCode(Item(kMethods), method == CQPM_HIGHLOW && (style == 4 || style == 5) ? HighLowCode(style) : method);
    Enable(kMethods, 1, allowed);

    FillWithMethods(Item(kComparisonMethods), m_graph, int(axis), true);
    const bool comparison = !m_graph.m_aAltMethodSubsets[axis].empty();
    SelectCode(Item(kComparisonMethods), comparison ? m_anComparisonMethod[axis].value_or(shown(m_graph.m_anComparisonMethod[axis])) : -1);
    Enable(kComparisonMethods, 1, comparison && allowed);
}

void CPlotPage::OnSubset()
{
    const int subset = int(Send(kSubsets, LB_GETCURSEL));
    const int method = SplitMethod(m_graph.m_aSubsetPlottingMethods.GetAt(subset)).nMethod;
    FillWithSubsetMethods(Item(kMethods), m_graph, method);
    SelectCode(Item(kMethods), method);
    Enable(kMethods, 1, m_chart.m_Menu.bAllowPlottingMethod && !IsFixedMethod(m_graph, method));
}

void CPlotPage::OnMethod()
{
    const int code = SelectedCode(Item(kMethods));
    if (code < 0) return;
    if (!HasSubsetMethods()) {
        m_anMethod[std::size_t(ChosenAxis())] = code;
        return;
    }
    const int subset = int(Send(kSubsets, LB_GETCURSEL));
    if (subset < 0 || subset >= m_chart.m_nSubsets) return;
    const unsigned before = m_graph.m_aSubsetPlottingMethods.GetAt(subset);
    m_graph.m_aSubsetPlottingMethods.SetAtGrow(subset, before - unsigned(SplitMethod(before).nMethod) + unsigned(code)); // on its scales
}

void CPlotPage::OnComparisonMethod()
{
    const int code = SelectedCode(Item(kComparisonMethods));
    if (code >= 0) m_anComparisonMethod[std::size_t(ChosenAxis())] = code;
}

void CPlotPage::Store(SettingCopy copy)
{
    for (std::size_t axis = 0; axis < kAxes; ++axis) {
        if (const std::optional<int> method = std::exchange(m_anMethod[axis], {})) {
            copy(m_graph.m_anPlottingMethod[axis]) = MethodOf(*method);
            if (HighLowStyleOf(*method)) m_graph.m_anHighLowStyle[axis] = HighLowStyleOf(*method);
        }
        if (const std::optional<int> method = std::exchange(m_anComparisonMethod[axis], {})) copy(m_graph.m_anComparisonMethod[axis]) = *method;
    }
}
