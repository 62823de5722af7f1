#include "dialogs/GeneralPages.h"

#include "axes/BaseGrph.h"
#include "charts/pie/PieChart.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "include/cqplot.h"

namespace {

using M = MenuItemStates;
using L = LookSettings;

constexpr int kMainTitle = 1600, kSubTitle = 1601;
constexpr int kPrecision = 1560, kPrecisions = 8;
constexpr std::size_t kLongestTitle = 252;

int TableChoices(const RBaseEnt& chart, int nState)
{
    return chart.IsType(CQO_GRAPH) && chart.m_Menu.bAllowTableChoices ? nState : 0;
}
int DisplayState(const RBaseEnt& chart)
{
    return TableChoices(chart, chart.m_Menu.nGraphPlusTable);
}
int TableWhatState(const RBaseEnt& chart)
{
    return TableChoices(chart, chart.m_Menu.nTableWhat);
}
int AnimationState(const RBaseEnt& chart)
{
    const int state = chart.m_Menu.nRotationAnimation;
    return state && !AsSurface(chart)->m_Animation.bDoubleClick ? 2 : state;
}
int& Animation(RBaseEnt& chart, SettingCopy)
{
    return AsSurface(chart)->m_Animation.bOn;
}
int& BoundingBox(RBaseEnt& chart, SettingCopy)
{
    return AsSurface(chart)->m_View.nShowBoundingBox;
}

constexpr auto kBorderStyle = Direct<RBaseEnt, &RBaseEnt::m_nBorderStyle>;
constexpr auto kFixedFont = Direct<RBaseEnt, &RBaseEnt::m_bFixedFontSize>;
constexpr auto kTableAnnotations = Direct<RBaseEnt, &RBaseEnt::m_bShowTableAnnotations>;
constexpr auto kViewingStyle = LookOf<&L::nViewingStyle>;
constexpr auto kFontSize = LookOf<&L::nFontSize>;
constexpr auto kNumericPrecision = LookOf<&L::nNumericPrecision>;
constexpr auto kShowAnnotations = LookOf<&L::bShowAnnotations>;

constexpr PageRow kGraphRows[] = {
    {1568, 4, 1692, kBorderStyle, MenuState<&M::nBorderStyle>, 128},
    {1101, 3, 1688, kViewingStyle, MenuState<&M::nViewingStyle>, 20},
    {1086, 3, 1689, kFontSize, MenuState<&M::nFontSize>, 30},
    {1610, 1, 0, kFixedFont, MenuState<&M::nFixedFontSize>, 30},
    {1609, 1, 0, kShowAnnotations, AnnotationsState, 128},
    {1613, 1, 0, kTableAnnotations, MenuState<&M::nTableAnnotations>, 128},
    {kPrecision, kPrecisions, 1690, kNumericPrecision, MenuState<&M::nNumericPrecision>, 80},
    {1540, 4, 1691, Custom<BaseGrph, &BaseGrph::m_nGridLineControl>, MenuState<&M::nGridOptions>, 70},
    {1557, 1, 0, Custom<BaseGrph, &BaseGrph::m_bGridInFront>, MenuState<&M::nGridInFront>, 125},
    {1106, 3, 1607, Custom<BaseGrph, &BaseGrph::m_nGraphPlusTable>, DisplayState, 50},
    {1111, 2, 1608, Custom<BaseGrph, &BaseGrph::m_nTableWhat>, TableWhatState, 60},
};
constexpr PageRow kPieRows[] = {
    {1568, 4, 1692, kBorderStyle, MenuState<&M::nBorderStyle>, 0},
    {1101, 2, 1688, kViewingStyle, MenuState<&M::nViewingStyle>, 230},
    {1086, 3, 1689, kFontSize, MenuState<&M::nFontSize>, 240},
    {1610, 1, 0, kFixedFont, MenuState<&M::nFixedFontSize>, 0},
    {1613, 1, 0, kTableAnnotations, MenuState<&M::nTableAnnotations>, 0},
    {kPrecision, kPrecisions, 1690, kNumericPrecision, MenuState<&M::nNumericPrecision>, 260},
    {1090, 2, 1694, Custom<PieChart, &PieChart::m_nDataLabelType>, MenuState<&M::nDataLabelType>, 260},
    {1574, 6, 1695, Custom<PieChart, &PieChart::m_nGroupPercent>, MenuState<&M::nGroupPercent>, 270},
    {1685, 3, 1693, LookOf<&L::nDataShadows>, MenuState<&M::nDataShadows>, 295},
};
constexpr PageRow kSurfaceRows[] = {
    {1568, 4, 1692, kBorderStyle, MenuState<&M::nBorderStyle>, 0},
    {1101, 3, 1688, kViewingStyle, MenuState<&M::nViewingStyle>, 415},
    {1086, 3, 1689, kFontSize, MenuState<&M::nFontSize>, 420},
    {1610, 1, 0, kFixedFont, MenuState<&M::nFixedFontSize>, 0},
    {1609, 1, 0, kShowAnnotations, AnnotationsState, 430},
    {1613, 1, 0, kTableAnnotations, MenuState<&M::nTableAnnotations>, 0},
    {1540, 4, 1691, Custom<SGraph3D, &SGraph3D::m_nGridLineControl>, MenuState<&M::nGridOptions>, 450},
    {kPrecision, kPrecisions, 1690, kNumericPrecision, MenuState<&M::nNumericPrecision>, 440},
    {1624, 1, 0, Animation, AnimationState, 460},
    {1617, 3, 1696, BoundingBox, MenuState<&M::nShowBoundingBox>, 465},
};

CFont MakeTitleFont(HFONT hDialogFont, int nCharSet)
{
    LOGFONTW font{};
    GetObjectW(hDialogFont, sizeof font, &font);
    font.lfWidth = 0;
    font.lfWeight = FW_LIGHT;
    font.lfCharSet = BYTE(nCharSet);
    font.lfPitchAndFamily = FF_ROMAN;
    wcscpy(font.lfFaceName, nCharSet == GB2312_CHARSET || nCharSet == CHINESEBIG5_CHARSET ? L"simsun" : L"MS Shell Dlg");
    return CFont(CreateFontIndirectW(&font));
}

} // namespace

void CTitledPage::Open()
{
    for (int precision = 4; precision < kPrecisions; ++precision)
        if (precision > m_chart.m_nMaxNumericPrecision) Hide(kPrecision + precision);
    if (!m_chart.m_nCharSet) return;
    m_TitleFont = MakeTitleFont(HFONT(Send(kMainTitle, WM_GETFONT)), m_chart.m_nCharSet);
    for (const int id : {kMainTitle, kSubTitle}) Send(id, WM_SETFONT, WPARAM(HFONT(m_TitleFont)));
}

void CTitledPage::Show()
{
    SetText(kMainTitle, m_chart.m_strMainTitle);
    SetText(kSubTitle, m_chart.m_strSubTitle);
}

void CTitledPage::Store(SettingCopy)
{
    if (TakeEdited(kMainTitle)) m_chart.m_strMainTitle = GetText(kMainTitle).substr(0, kLongestTitle);
    if (TakeEdited(kSubTitle)) m_chart.m_strSubTitle = GetText(kSubTitle).substr(0, kLongestTitle);
}

CGeneralPage::CGeneralPage(RBaseEnt& chart) : CTitledPage(chart, 137, kGraphRows) {}

void CGeneralPage::Open()
{
    CTitledPage::Open();
    m_HelpIds.Add(GetSafeHwnd(), 10);
    m_HelpIds.Add(GetSafeHwnd(), kMainTitle, kSubTitle, 15);
    m_HelpIds.Add(GetSafeHwnd(), 1716, 1717, 15);
    if (!m_chart.IsType(CQO_PGRAPH)) return;
    const bool smith = AsGraph(m_chart)->m_nPolarMode == 1;
    SetText(1541, smith ? L"R" : L"D");
    SetText(1542, smith ? L"X" : L"R");
    Caption(1557, smith ? 62128 : 62127);
}

CGeneralPiePage::CGeneralPiePage(RBaseEnt& chart) : CTitledPage(chart, 143, kPieRows) {}

void CGeneralPiePage::Open()
{
    CTitledPage::Open();
    m_HelpIds.Add(GetSafeHwnd(), 220);
    m_HelpIds.Add(GetSafeHwnd(), kMainTitle, kSubTitle, 225);
}

CGeneral3DPage::CGeneral3DPage(RBaseEnt& chart) : CTitledPage(chart, 146, kSurfaceRows) {}

void CGeneral3DPage::Open()
{
    CTitledPage::Open();
    m_HelpIds.Add(GetSafeHwnd(), 400);
    m_HelpIds.Add(GetSafeHwnd(), kMainTitle, kSubTitle, 410);
}
