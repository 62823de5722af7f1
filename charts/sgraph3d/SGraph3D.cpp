#include "charts/sgraph3d/SGraph3D.h"

#include "charts/AppendValues.h"

#include "axes/NumberText.h"
#include "charts/sgraph3d/PolygonBuilder.h"
#include "charts/sgraph3d/Ranges.h"
#include "core/Export.h"
#include "core/Notifications.h"
#include "include/cqplot.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <new>

namespace {

// What the heights of polygons depend on.
struct Extents {
    explicit Extents(const SGraph3D& c)
        : aBox{c.m_XScale.dMin, c.m_XScale.dMax, c.m_YScale.dMin, c.m_YScale.dMax, c.m_ZScale.dMin, c.m_ZScale.dMax}
    {
        for (const AutoRange* found : {&c.m_XFound, &c.m_YFound, &c.m_ZFound}) {
            const double unit = c.m_Render.bRescaleData ? std::pow(10.0, found->nExponent) : 1;
            aData.push_back(found->dDataMin * unit);
            aData.push_back(found->dDataMax * unit);
        }
    }
    // As far as floats tell: ranging may have brought the data into other units.
    bool HasDataOf(const Extents& other) const
    {
        return std::ranges::equal(aData, other.aData, [](double a, double b) { return std::abs(a - b) <= 3e-7 * std::abs(a); });
    }
    std::array<double, 6> aBox;
    std::vector<double> aData;
};

} // namespace

const CRuntimeClass SGraph3D::classSGraph3D{"SGraph3D", sizeof(SGraph3D), 1, &classRBaseEnt, [] () -> CObject* { return new SGraph3D; }};

SGraph3D::SGraph3D()
{
    m_wObjectType = CQO_SGRAPH3D;
    m_nWheelMode = 1;
    m_FontFactors.fLegend = 0.8f;
    m_Menu.bAllowArea = 0;
    for (AxisSettings* axis : {&m_XAxis, &m_YAxis, &m_ZAxis}) axis->dManualMax = 10.0;
    for (AutoRange* found : {&m_XFound, &m_YFound, &m_ZFound}) {
        found->dMin = 0.0;
        found->dMax = found->dDataMax = 10.0;
    }
    for (AxisScale* scale : {&m_XScale, &m_YScale, &m_ZScale}) {
        scale->dMin = 0.0;
        scale->dMax = 10.0;
    }
}

BOOL SGraph3D::SetDefaults()
{
    if (!RBaseEnt::SetDefaults()) return FALSE;
    m_nSubsets = m_nPoints = 10;
    for (DataColumn* column : {&m_XData, &m_YData, &m_ZData}) column->aFloats.RemoveAll();
    for (int s = 0; s < m_nSubsets; ++s)
        for (int p = 0; p < m_nPoints; ++p) {
            m_XData.aFloats.Add(float(p) * 100.0f + 500.0f);
            m_YData.aFloats.Add(500.0f * std::sin(float(s) * 0.8f) + 500.0f * std::cos(float(p) * 0.94f));
            m_ZData.aFloats.Add(float(s) * 5.0f + 500.0f);
        }
    m_XAxis.strTitle = L"X Axis";
    m_YAxis.strTitle = L"Y Axis";
    m_ZAxis.strTitle = L"Z Axis";
    return TRUE;
}

void SGraph3D::WalkCustoms(CustomStep step)
{
    RBaseEnt::WalkCustoms(step);
    for (Customizable<int>* setting : {&m_nPlottingMethod, &m_nComparisonPlottingMethod, &m_bIncludeDataLabels, &m_nGridLineControl})
        setting->Take(step);
}

BOOL SGraph3D::Reinitialize()
{
    if (unsigned(m_nPolyMode) > 4) m_nPolyMode = 1;
    if (m_nPolyMode > 1 || unsigned(m_Contour.nPlane) > 4) m_Contour.nPlane = 0;
    if (m_Legend.nArrangement != kCompactLegend) m_Legend.nArrangement = kLegendGrid; // the others are for graphs with bands
    if (HasPoints() && !m_View.nRotationDetail) m_View.nRotationDetail = 1;
    try {
        RBaseEnt::Reinitialize();
        m_anComparisonSubsets.RemoveAll();
        if (m_nComparisonSubsets >= 0 && m_nComparisonSubsets <= m_nSubsets)
            for (int subset = m_nSubsets - m_nComparisonSubsets; subset < m_nSubsets; ++subset) m_anComparisonSubsets.Add(unsigned(subset));
        const Extents before(*this);
        FindRanges(*this);
        const Extents now(*this);
        const bool otherBox = now.aBox != before.aBox && now.HasDataOf(before); // new data wait for the host's word
        const bool built = m_Polygons.aCells.size() == m_Polygons.aRecords.size(); // not given by the host
        if (m_nPrevPolyMode != m_nPolyMode || (otherBox && built)) BuildPolygons(*this);
    } catch (const std::bad_alloc&) {
        m_bReadyToRender = 0;
        return FALSE;
    }
    return ReinitializeCustoms();
}

BOOL SGraph3D::ReinitializeCustoms()
{
    m_bInReinitializeCustoms = 1;
    RBaseEnt::ReinitializeCustoms();
    m_bInReinitializeCustoms = 0;
    SetScrollBar(SB_VERT, m_View.bVertScrollBar ? -50 : 0, m_View.bVertScrollBar ? 50 : 0, m_View.nElevation);
    SetScrollBar(SB_HORZ, 0, m_View.bHorzScrollBar ? 359 : 0, m_View.nDegreeOfRotation);
    Notify(*this, CQN_CUSTOMSAPPLIED);
    return TRUE;
}

// A surface keeps its polygons until the host asks for new ones.
void SGraph3D::ReconstructPolygons()
{
    LimitCounts();
    FindRanges(*this);
    BuildPolygons(*this);
    m_bNeedReinitialize = m_bNeedResetImage = 0;
}

const SGraph3D* AsSurface(const RBaseEnt& chart)
{
    return chart.IsType(CQO_SGRAPH3D) ? static_cast<const SGraph3D*>(&chart) : nullptr;
}

int CQCALL CQreconstruct3dpolygons(int hChart)
{
    return OnChart(hChart, 0, [](RBaseEnt& chart) {
        SGraph3D* const surface = AsSurface(chart);
        if (surface) surface->ReconstructPolygons();
        return surface != nullptr;
    });
}

int SGraph3D::AppendData()
{
    return AppendValues(*this, m_bAppendAtEnd, HasBars() ? kYOnly : kXYAndZ); // bars have heights only
}

// Floor and walls of the plain styles; those with pictures have none.
void SGraph3D::ApplyQuickStyle(int nStyle)
{
    RBaseEnt::ApplyQuickStyle(nStyle);
    static constexpr struct {
        COLORREF crFloor, crWalls;
    } planes[] = {
        {Rgb(255, 255, 255), Rgb(235, 235, 235)}, {Rgb(255, 255, 255), Rgb(255, 255, 255)}, {Rgb(192, 192, 192), Rgb(160, 160, 160)},
        {Rgb(192, 192, 192), Rgb(192, 192, 192)}, {Rgb(210, 210, 210), Rgb(160, 160, 160)}, {Rgb(0, 130, 130), Rgb(0, 150, 150)},
        {1, Rgb(85, 85, 0)},                      {1, 1},                                   {Rgb(0, 0, 0), Rgb(0, 0, 0)},
        {Rgb(47, 16, 82), Rgb(77, 46, 112)},      {Rgb(70, 70, 70), Rgb(95, 95, 95)},       {1, 1},
    };
    if (nStyle < 1 || nStyle > int(std::size(planes))) return;
    m_crXZPlaneColor = m_bBitmapGradientMode ? 1 : planes[nStyle - 1].crFloor;
    m_crYPlaneColor = m_bBitmapGradientMode ? 1 : planes[nStyle - 1].crWalls;
    if (m_bBitmapGradientMode || nStyle < 9 || nStyle > 11) return;
    AreaColors& colors = m_Look.host.Colors;
    colors.crGraphBack = nStyle == 9 ? Rgb(90, 90, 90) : nStyle == 10 ? Rgb(120, 120, 120) : Rgb(40, 40, 40);
    colors.crGraphFore = nStyle == 10 ? Rgb(0, 0, 0) : Rgb(128, 128, 128);
}

void SGraph3D::FindWidestDataValue()
{
    m_Widest.nValueLength = m_Widest.nValueIndex = 0;
    for (int subset = 0; subset < m_nSubsets; ++subset)
        for (int point = 0; point < m_nPoints; ++point) {
            const int cell = DataCell(subset, point), length = int(FixedText(m_XData.GetAt(cell), 3).size());
            if (length <= m_Widest.nValueLength) continue;
            m_Widest.nValueLength = length;
            m_Widest.nValueIndex = cell;
        }
}
