#include "dialogs/ColorPage.h"

#include "charts/sgraph3d/SGraph3D.h"
#include "include/cqplot.h"

namespace {

constexpr int kAttribute = 201, kAttributes = 7;
constexpr int kShadow = 203, kTableAttributes = 206;
constexpr int kStylesFrame = 1686, kPictures = 1701, kStyle = 419, kStyles = 12;
constexpr int kHeadings[] = {1713, 1712, 1711}; // light, medium, dark
constexpr COLORREF kShowsBackground = 1;

// In the order of the buttons
constexpr COLORREF AreaColors::*kColors[] = {&AreaColors::crDeskFore,  &AreaColors::crDeskBack,  &AreaColors::crShadow,   &AreaColors::crGraphFore,
                                             &AreaColors::crGraphBack, &AreaColors::crTableFore, &AreaColors::crTableBack};

AreaColors& SetInUse(LookSettings& look)
{
    return look.IsMonochrome() ? look.MonoColors : look.Colors;
}

constexpr CMessageRow kMessages[] = {
    On<CColorPage, &CColorPage::OnColor>(kColorChosen),
    OnControl<CColorPage, &CColorPage::OnAttribute>(BN_CLICKED, kAttribute, kAttribute + kAttributes - 1),
    OnControl<CColorPage, &CColorPage::OnStyle>(BN_CLICKED, kStyle, kStyle + kStyles - 1),
    OnControl<CColorPage, &CColorPage::OnStyle>(BN_CLICKED, kPictures),
};

} // namespace

const CMessageMap CColorPage::messageMap{&CPropertyPage::messageMap, kMessages};

CColorPage::CColorPage(RBaseEnt& chart) : CCustomizePage(chart, 142) {}

void CColorPage::Open()
{
    m_Swatches.Attach(*this, m_chart.m_Dialogs.acrColorPalette);
    SetRadio(kAttribute, kAttributes, 0);
    if (m_chart.IsType(CQO_SGRAPH3D)) {
        Caption(kTableAttributes, 62201);
        Caption(kTableAttributes + 1, 62202);
    } else if (!m_chart.IsType(CQO_GRAPH)) {
        Enable(kTableAttributes, 2, false);
    }

    Caption(kPictures, 62243);
    for (int n = 0; n < 3; ++n) Caption(kHeadings[n], UINT(62253 - n));
    constexpr UINT borders[] = {62247, 62248, 62250, 62249}; // inset, shadow, line, none
    for (int n = 0; n < kStyles; ++n) Caption(kStyle + n, borders[n % 4]);

    const MenuItemStates& menu = m_chart.m_Menu;
    ApplyState(menu.nQuickStyle, kStyle, kStyles, kStylesFrame);
    if (!menu.nQuickStyle || !menu.nBitmapGradient) Hide(kPictures);
    if (!menu.nQuickStyle)
        for (const int heading : kHeadings) Hide(heading);

    const int context = HelpContextOf(m_chart, {120, 290, 210, 518});
    m_HelpIds.Add(GetSafeHwnd(), context);
    m_HelpIds.Add(GetSafeHwnd(), kAttribute, kAttribute + kAttributes - 1, context);
    m_HelpIds.Add(GetSafeHwnd(), kFirstSwatch, kFirstSwatch + kSwatches - 1, context);
}

void CColorPage::Show()
{
    Send(kPictures, BM_SETCHECK, WPARAM(m_chart.m_bBitmapGradientMode != 0));
    SetRadio(kStyle, kStyles, m_chart.m_nQuickStyle - 1);
    SetRadio(kAttribute, kAttributes, 0);
    EnableControls();
    OnAttribute();
}

void CColorPage::EnableControls() const
{
    LookSettings& shown = ShownCopy(m_chart)(m_chart.m_Look);
    Enable(kShadow, 1, SetInUse(shown).crDeskBack != kShowsBackground);
    const bool styles = !m_chart.m_Look.host.IsMonochrome() && m_chart.m_Menu.nQuickStyle == 1;
    Enable(kStyle, kStyles, styles);
    Enable(kPictures, 1, styles && m_chart.m_Menu.nBitmapGradient == 1);
}

COLORREF& CColorPage::ColorOf(int nAttribute, SettingCopy copy) const
{
    if (SGraph3D* const surface = AsSurface(m_chart); surface && nAttribute >= kTableAttributes - kAttribute)
        return nAttribute == kTableAttributes - kAttribute ? surface->m_crXZPlaneColor : surface->m_crYPlaneColor;
    return SetInUse(copy(m_chart.m_Look)).*kColors[nAttribute];
}

int CColorPage::Attribute() const
{
    return GetRadio(kAttribute, kAttributes);
}

void CColorPage::OnAttribute()
{
    if (Attribute() >= 0) m_Swatches.MarkColor(ColorOf(Attribute(), ShownCopy(m_chart)));
}

LRESULT CColorPage::OnColor(WPARAM wSwatch, LPARAM)
{
    if (!IsSwatch(int(wSwatch))) return 0;
    m_Swatches.Mark(int(wSwatch));
    m_chart.m_Dialogs.acrColorPalette = m_Swatches.GetColors();
    if (Attribute() < 0) return 0;
    ColorOf(Attribute(), EditCopy(m_chart)) = m_Swatches.GetColor(int(wSwatch));
    Apply();
    return 0;
}

void CColorPage::OnStyle()
{
    m_chart.m_bBitmapGradientMode = IsChecked(kPictures);
    ApplyUserStyle(m_chart, GetRadio(kStyle, kStyles) + 1);
    Apply();
}

void CColorPage::Apply()
{
    if (!ShowChange()) return;
    EnableControls();
    OnAttribute();
}
