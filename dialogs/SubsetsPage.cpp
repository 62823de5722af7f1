#include "dialogs/SubsetsPage.h"

#include "axes/BaseGrph.h"
#include "dialogs/ListBoxes.h"

namespace {

constexpr int kSubsets = 1110, kNumber = 1113, kNumberBar = 1120;

constexpr CMessageRow kMessages[] = {
    On<CSubsetsPage, &CSubsetsPage::OnHScroll>(WM_HSCROLL),
    OnControl<CSubsetsPage, &CSubsetsPage::OnNumberFocus>(EN_SETFOCUS, kNumber),
};

} // namespace

const CMessageMap CSubsetsPage::messageMap{&CPropertyPage::messageMap, kMessages};

CSubsetsPage::CSubsetsPage(RBaseEnt& chart) : CCustomizePage(chart, 139), m_graph(*AsGraph(chart)), m_Scrolling(*this, kNumber, kNumberBar) {}

void CSubsetsPage::Open()
{
    m_HelpIds.Add(GetSafeHwnd(), 10);
    for (const int id : {kSubsets, kNumberBar}) m_HelpIds.Add(Item(id), 100);
}

void CSubsetsPage::Show()
{
    const SettingCopy shown = ShownCopy(m_chart);
    const bool locked = m_graph.m_aSubsetsPerAxis.GetSize() > 1 && m_graph.m_Zoom.bZoomed;
    FillWithLabels(Item(kSubsets), m_chart.m_aSubsetLabels, m_chart.m_nSubsets);
    SelectItems(Item(kSubsets), shown(m_graph.m_aRandomSubsetsToGraph));
    Enable(kSubsets, 1, !locked);
    m_Scrolling.Set(0, m_chart.m_nSubsets, shown(m_chart.m_Look).nScrollingSubsets);
    m_Scrolling.Enable(!locked && !m_graph.m_bNoSubsetScrolling);
}

void CSubsetsPage::Store(SettingCopy copy)
{
    copy(m_graph.m_aRandomSubsetsToGraph) = SelectedItems(Item(kSubsets), m_chart.m_nSubsets);
    copy(m_chart.m_Look).nScrollingSubsets = std::min(m_Scrolling.Get(), m_chart.m_nSubsets);
}

void CSubsetsPage::OnHScroll(UINT nCode, UINT nPos, HWND)
{
    if (m_Scrolling.OnScroll(nCode, nPos)) SetModified(true);
}

void CSubsetsPage::OnNumberFocus()
{
    m_Scrolling.TakeFocus();
}
