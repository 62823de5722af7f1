#include "dialogs/PointsPage.h"

#include "axes/BaseGrph.h"
#include "dialogs/ListBoxes.h"

namespace {

constexpr int kMode = 1552, kSelected = 1553; // the other mode is a page of points
constexpr int kNumber = 1119, kNumberBar = 1121, kPoints = 1554;
constexpr int kOrientation = 1611, kSlanted = 1614;
constexpr int kShortList = 15, kMostPoints = 65000;

int Shown(const RBaseEnt&)
{
    return 1;
}

constexpr PageRow kRows[] = {
    {kMode, 2, 0, Custom<BaseGrph, &BaseGrph::m_bRandomPointsToGraph>, Shown, 90},
    {kOrientation, 4, 0, Custom<BaseGrph, &BaseGrph::m_nPointLabelOrientation>, Shown, 90},
};

constexpr CMessageRow kMessages[] = {
    On<CPointsPage, &CPointsPage::OnHScroll>(WM_HSCROLL),
    OnControl<CPointsPage, &CPointsPage::OnMode>(BN_CLICKED, kMode, kSelected),
    OnControl<CPointsPage, &CPointsPage::OnNumberFocus>(EN_SETFOCUS, kNumber),
};

} // namespace

const CMessageMap CPointsPage::messageMap{&CPropertyPage::messageMap, kMessages};

CPointsPage::CPointsPage(RBaseEnt& chart) : CCustomizePage(chart, 140, kRows), m_graph(*AsGraph(chart)), m_PageSize(*this, kNumber, kNumberBar) {}

void CPointsPage::Open()
{
    m_HelpIds.Add(GetSafeHwnd(), 10);
    for (const int id : {kNumberBar, kPoints}) m_HelpIds.Add(Item(id), 90);
    if (m_graph.m_bLimitPointLists) Enable(kMode, 2, false);
    if (m_graph.m_DateAxis.nMode) Enable(kSlanted, 1, false);
}

void CPointsPage::Show()
{
    const SettingCopy shown = ShownCopy(m_chart);
    const int points = std::min(m_chart.m_nPoints, kMostPoints), page = shown(m_graph.m_nPointsToGraph);
    FillWithLabels(Item(kPoints), m_chart.m_aPointLabels, m_graph.m_bLimitPointLists ? std::min(points, kShortList) : points);
    if (!m_graph.m_bLimitPointLists) SelectItems(Item(kPoints), shown(m_graph.m_aRandomPointsToGraph));
    m_PageSize.Set(std::min(points, 2), points, page ? page : points);
    OnMode();
}

void CPointsPage::OnMode()
{
    const bool selected = IsChecked(kSelected);
    m_PageSize.Enable(!selected);
    Enable(kPoints, 1, selected && !m_graph.m_bLimitPointLists);
}

bool CPointsPage::Accept()
{
    if (m_graph.m_bLimitPointLists || !IsChecked(kSelected) || SelectedItems(Item(kPoints), m_chart.m_nPoints).GetSize() >= 2) return true;
    ShowMessage(GetSafeHwnd(), 61779, MB_OK | MB_ICONEXCLAMATION);
    return false;
}

void CPointsPage::Store(SettingCopy copy)
{
    const NCUIntArray selected = SelectedItems(Item(kPoints), m_chart.m_nPoints);
    if (!m_graph.m_bLimitPointLists && !selected.IsEmpty()) copy(m_graph.m_aRandomPointsToGraph) = selected;
    copy(m_graph.m_nPointsToGraph) = m_PageSize.Get() < m_chart.m_nPoints ? m_PageSize.Get() : 0;
}

void CPointsPage::OnHScroll(UINT nCode, UINT nPos, HWND)
{
    if (m_PageSize.OnScroll(nCode, nPos)) SetModified(true);
}

void CPointsPage::OnNumberFocus()
{
    m_PageSize.TakeFocus();
}
