#include "dialogs/AxisPage.h"

#include "axes/BaseGrph.h"
#include "axes/MethodTable.h"
#include "axes/NumberText.h"
#include "include/cqplot.h"
#include "render/TextOutput.h"

namespace {

struct AxisGroup {
    AxisKind kind;
    int nFrame;
    int nLinear; // "Log" has the next id
    std::array<int, 4> anRange; // automatic, minimum, maximum, both
    std::array<int, 2> anLabel;
    std::array<int, 2> anLimit; // minimum, maximum
};
constexpr AxisGroup kGroups[] = {
    {AxisKind::LeftY, 1734, 1647, {1645, 1653, 1654, 1655}, {1735, 1736}, {1643, 1644}},
    {AxisKind::RightY, 1677, 1659, {1661, 1662, 1663, 1666}, {1681, 1682}, {1664, 1665}},
    {AxisKind::X, 1675, 1649, {1646, 1656, 1657, 1658}, {1678, 1680}, {1651, 1652}},
    {AxisKind::TopX, 1676, 1667, {1669, 1670, 1671, 1674}, {1683, 1684}, {1672, 1673}},
};
constexpr int kFirstControl = 1643, kLastControl = 1674;
constexpr int kLinear = 1, kLog = 2;

AxisRef AxisOf(BaseGrph& graph, AxisKind kind)
{
    return kind <= AxisKind::RightY ? graph.YAxisAt(AxisPos{}, kind == AxisKind::RightY) : graph.XAxisAt(kind == AxisKind::TopX);
}

int ScaleOf(const AxisRef& axis)
{
    return axis.settings.nLogMode ? axis.settings.nLogMode : axis.scale.bLog ? kLog : kLinear;
}

// Charts that hold their data in units of the axis exponent hold the limits so, and automatic ones of a
// logarithmic axis as powers of ten.
struct LimitUnits {
    LimitUnits(const BaseGrph& graph, const AxisRef& axis)
        : bPowers(graph.m_Render.bRescaleData && !axis.settings.nScaleControl && ScaleOf(axis) == kLog),
          dFactor(graph.m_Render.bRescaleData ? std::pow(10.0, axis.found.nLabelExponent) : 1.0)
    {
    }
    double Plain(double limit) const { return bPowers ? std::pow(10.0, limit) : limit; }
    bool bPowers;
    double dFactor;
};

std::wstring LimitText(double value)
{
    const double size = std::abs(value);
    return size >= 1000000 || size < 0.001 ? SignificantText(value, 4) : FixedText(value, 4);
}

double ParseLimit(const std::wstring& text)
{
    const double value = ParseNumber(text);
    return std::isfinite(value) ? value : 0.0;
}

bool IsInUse(const BaseGrph& graph, AxisKind kind)
{
    if (kind == AxisKind::LeftY) return true;
    if (kind != AxisKind::RightY && !graph.IsType(CQO_SGRAPH)) return false;
    if (kind == AxisKind::X) return true;
    const bool right = kind == AxisKind::RightY;
    const NCUIntArray& methods = graph.m_aSubsetPlottingMethods;
    if (methods.IsEmpty()) return right ? !graph.m_aRYSubsets[0].empty() : !graph.m_aTXSubsets.empty();
    return std::any_of(methods.begin(), methods.end(), [&](unsigned method) { return right ? SplitMethod(method).bRightY : SplitMethod(method).bTopX; });
}

constexpr CMessageRow kMessages[] = {OnControl<CAxisPage, &CAxisPage::OnClicked>(BN_CLICKED, kFirstControl, kLastControl)};

} // namespace

const CMessageMap CAxisPage::messageMap{&CPropertyPage::messageMap, kMessages};

CAxisPage::CAxisPage(RBaseEnt& chart) : CCustomizePage(chart, 150), m_graph(*AsGraph(chart)) {}

void CAxisPage::Open()
{
    for (const AxisGroup& group : kGroups) {
        if (m_chart.IsType(CQO_PGRAPH)) Hide(group.nLinear, 2);
        if (IsInUse(m_graph, group.kind)) continue;
        Hide(group.nFrame);
        Hide(group.nLinear, 2);
        for (const int id : group.anRange) Hide(id);
        for (const int id : group.anLabel) Hide(id);
        for (const int id : group.anLimit) Hide(id);
    }
    const int context = m_chart.IsType(CQO_GRAPH) ? 122 : 212;
    m_HelpIds.Add(GetSafeHwnd(), context);
    m_HelpIds.Add(GetSafeHwnd(), kFirstControl, kLastControl, context);
}

void CAxisPage::Show()
{
    for (const AxisGroup& group : kGroups) {
        const AxisRef axis = AxisOf(m_graph, group.kind);
        const LimitUnits units(m_graph, axis);
        SetRadio(group.nLinear, 2, ScaleOf(axis) - kLinear);
        Enable(group.nLinear, 2, !m_graph.m_Zoom.bZoomed);
        for (int n = 0; n < 4; ++n) Send(group.anRange[n], BM_SETCHECK, n == axis.settings.nScaleControl);
        SetText(group.anLimit[0], LimitText(units.Plain(axis.settings.dManualMin) * units.dFactor));
        SetText(group.anLimit[1], LimitText(units.Plain(axis.settings.dManualMax) * units.dFactor));
    }
    OnClicked();
}

void CAxisPage::OnClicked()
{
    for (const AxisGroup& group : kGroups)
        for (int end = 0; end < 2; ++end) Enable(group.anLimit[end], 1, IsChecked(group.anRange[end + 1]) || IsChecked(group.anRange[3]));
}

// A limit is stored when it was edited: its text is rounded.
void CAxisPage::Commit()
{
    for (const AxisGroup& group : kGroups) {
        const AxisRef axis = AxisOf(m_graph, group.kind);
        const LimitUnits units(m_graph, axis);
        AxisSettings& settings = axis.settings;
        const int scale = GetRadio(group.nLinear, 2);
        if (scale >= 0) settings.nLogMode = kLinear + scale;
        for (int n = 0; n < 4; ++n)
            if (IsChecked(group.anRange[n])) settings.nScaleControl = n;
        double* const limits[] = {&settings.dManualMin, &settings.dManualMax};
        for (int end = 0; end < 2; ++end) {
            if (TakeEdited(group.anLimit[end]))
                *limits[end] = ParseLimit(WithDecimalPoint(m_chart, GetText(group.anLimit[end]))) / units.dFactor;
            else if (settings.nScaleControl)
                *limits[end] = units.Plain(*limits[end]); // now it is a manual one
        }
    }
    if (!m_chart.IsRendering()) m_chart.Reinitialize();
}
