#include "dialogs/SlicesPage.h"

#include "charts/pie/PieChart.h"
#include "dialogs/ListBoxes.h"

namespace {

constexpr int kMode = 1527, kModes = 3, kSlices = 1524;
constexpr int kDefault = 0, kExplode = 1, kChart = 2;

constexpr CMessageRow kMessages[] = {
    OnControl<CSlicesPage, &CSlicesPage::OnMode>(BN_CLICKED, kMode, kMode + kModes - 1),
    OnControl<CSlicesPage, &CSlicesPage::OnSelected>(LBN_SELCHANGE, kSlices),
};

} // namespace

const CMessageMap CSlicesPage::messageMap{&CPropertyPage::messageMap, kMessages};

CSlicesPage::CSlicesPage(RBaseEnt& chart) : CCustomizePage(chart, 144), m_pie(static_cast<PieChart&>(chart)) {}

void CSlicesPage::Open()
{
    m_HelpIds.Add(GetSafeHwnd(), 220);
    m_HelpIds.Add(GetSafeHwnd(), kMode, kMode + kModes - 1, 250);
    m_HelpIds.Add(Item(kSlices), 250);
}

void CSlicesPage::Show()
{
    m_aSlices[kExplode] = m_pie.m_aExplodedSlices;
    m_aSlices[kChart] = m_pie.m_aSlicesToChart;
    FillWithLabels(Item(kSlices), m_chart.m_aPointLabels, m_chart.m_nPoints);
    SetRadio(kMode, kModes, m_chart.m_bCustomized ? m_pie.m_nSliceMode.user : kDefault);
    OnMode();
}

void CSlicesPage::OnMode()
{
    const int mode = std::max(GetRadio(kMode, kModes), 0);
    SelectItems(Item(kSlices), m_aSlices[std::size_t(mode)]);
    Enable(kSlices, 1, mode != kDefault);
}

void CSlicesPage::OnSelected()
{
    m_aSlices[std::size_t(std::max(GetRadio(kMode, kModes), 0))] = SelectedItems(Item(kSlices), m_chart.m_nPoints);
}

bool CSlicesPage::Accept()
{
    if (GetRadio(kMode, kModes) != kChart || SelectedItems(Item(kSlices), m_chart.m_nPoints).GetSize() >= 2) return true;
    if (ShowMessage(GetSafeHwnd(), 62129, MB_OKCANCEL | MB_ICONEXCLAMATION) != IDOK) return false;
    SetRadio(kMode, kModes, kDefault);
    OnMode();
    return true;
}

void CSlicesPage::Store(SettingCopy)
{
    m_pie.m_nSliceMode.user = std::max(GetRadio(kMode, kModes), 0);
    m_pie.m_aExplodedSlices = m_aSlices[kExplode];
    m_pie.m_aSlicesToChart = m_aSlices[kChart];
}
