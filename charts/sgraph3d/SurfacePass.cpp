#include "charts/sgraph3d/BoxAxes.h"
#include "charts/sgraph3d/BoxFit.h"
#include "charts/sgraph3d/BoxFrame.h"
#include "charts/sgraph3d/Contours.h"
#include "charts/sgraph3d/Ranges.h"
#include "charts/sgraph3d/SurfaceFigures.h"
#include "charts/sgraph3d/SurfacePoints.h"
#include "charts/sgraph3d/SurfaceRenderer.h"
#include "render/AreaBox.h"
#include "render/BaseMetrics.h"
#include "render/Clip.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"
#include "render/LabelPlace.h"
#include "render/Legend.h"
#include "render/TableAnnotations.h"
#include "render/TextOutput.h"

// The picture of a chart in three dimensions, step by step.

namespace {

// The rotation in degrees, in the corner of the plot. Returns where it stands.
RECT DrawAngle(SGraph3D& chart, HDC hDC)
{
    wchar_t text[16];
    std::swprintf(text, std::size(text), L"%.1f", chart.m_View.dRotationDegrees);
    const auto [height, width] = SizeAxisLabels(chart);
    SetBkMode(hDC, TRANSPARENT);
    SetTextAlign(hDC, TA_LEFT | TA_TOP);
    SetCurrentTextColor(chart, hDC, chart.m_Colors.crGraphFore);
    const FontChoice face{chart.Look().LabelFont.strFace};
    const CSelected font(hDC, CreateChartFont(chart, height, width, face));
    const int x = chart.m_rcPlot.left + chart.m_TextSizes.nTextWidth, y = chart.m_rcPlot.top + (chart.m_Picture.IsScalable() ? 10 : 1);
    ChartTextOut(chart, hDC, x, y, text);
    return {x, y, x + MeasureTextWidth(chart, {height, width, face, text}), y + height};
}

bool HasPlaneInFront(const SGraph3D& chart)
{
    const bool top = chart.m_Contour.nPlane % 2 == 1;
    return top ? chart.m_View.nElevation > 10 : chart.m_View.nElevation <= -10;
}

bool HasPlane(const SGraph3D& chart)
{
    return chart.m_nPolyMode < 2 && chart.m_Contour.nPlane;
}

void DrawPlaneWhenDue(SGraph3D& chart, HDC hDC, bool bInFront)
{
    if (HasPlane(chart) && HasPlaneInFront(chart) == bInFront) DrawContourPlane(chart, hDC);
}

bool HasBox(const SGraph3D& chart)
{
    return chart.m_View.nShowBoundingBox == 1 || (chart.m_View.nShowBoundingBox == 0 && chart.IsMoving());
}

void DrawBox(SGraph3D& chart, HDC hDC, bool bFront)
{
    SelectCachedPen(chart, hDC, PS_SOLID, 1, chart.m_Colors.crGraphFore);
    SelectObject(hDC, GetStockObject(HOLLOW_BRUSH));
    DrawBoundingBox(chart, hDC, bFront);
}

} // namespace

void SGraph3D::PreparePass(const RenderPass&)
{
    m_HotSpots.nLabelValues = 0;
    m_HotSpots.aLabels.RemoveAll();
    m_HotSpots.aAxes.RemoveAll();
    m_HotSpots.bDataPointsThisPass = m_HotSpots.bDataPoints && !IsMoving();
    m_Projection.fSin = float(std::sin(m_View.dViewAngle));
    m_Projection.fCos = float(std::cos(m_View.dViewAngle));
}

LayoutResult SGraph3D::LayoutPicture(const RenderPass&)
{
    m_nCaptionExtent = m_strVerticalCaption.empty() ? 0
                                                    : MeasureTextWidth(*this, {m_TextSizes.nTextHeight, m_TextSizes.nTextWidth, Look().LabelFont, m_strVerticalCaption, 0, 900});
    FindTickSteps(*this);
    FindContourBands(*this);
    TakeFrameRoom(*this, m_rcPlot);
    LegendSpace space;
    space.nWidth = m_rcPlot.right - m_rcPlot.left;
    space.nHeight = m_rcPlot.bottom - m_rcPlot.top;
    SizeLegend(*this, space);
    TakeLegendRoom(m_Legend, m_rcPlot, m_Legend.nTextHeight / 2, m_Legend.IsBar() ? 3 * m_Legend.nTextWidth / 2 : 0);
    if (m_rcPlot.bottom - m_rcPlot.top < m_Picture.nLogicalHeight / 5 && m_Look.inForce.nFontSize < 3) { // smaller texts leave more
        ShrinkTexts(*this);
        return LayoutResult::Again;
    }
    ResetLabelRects(*this);
    MeasureTableAnnotations(*this, false, m_rcPlot.right - m_rcPlot.left);
    FitBox(*this, MeasureBoxTexts(*this));
    return LayoutResult::Ready;
}

void SGraph3D::DrawPlot(const RenderPass&)
{
    const HDC hDC = PlotDC();
    DrawGraphArea(*this);
    const RECT rcAngle = m_View.bShowAngleText ? DrawAngle(*this, hDC) : RECT{};
    {
        const CGdiCacheUse cache(*this);
        std::optional<CClip> clip;
        if (!m_Render.bNoPlotClip) clip.emplace(hDC, m_rcPlot);
        const BoxAxes axes(*this);
        const SurfacePicture surface(*this);
        if (HasBox(*this)) DrawBox(*this, hDC, false);
        HiddenArea hidden = surface.FindHiddenArea();
        if (HasPoints()) AddDataAreas(*this, hidden);
        if (HasPlane(*this)) AddContourPlane(*this, hidden);
        axes.Draw(hDC, hidden, rcAngle);
        DrawPlaneWhenDue(*this, hDC, false);
        DrawSurfaceFigures(*this, false);
        if (HasPoints())
            DrawDataPoints(*this);
        else
            surface.Draw(hDC);
        if (HasBox(*this)) DrawBox(*this, hDC, true);
        DrawPlaneWhenDue(*this, hDC, true);
        DrawSurfaceFigures(*this, true);
        SelectObject(hDC, GetStockObject(BLACK_PEN));
        SelectObject(hDC, GetStockObject(WHITE_BRUSH));
    }
    PaintDeskAroundRect(*this, m_rcPlot);
}

void SGraph3D::DrawFrame(const RenderPass& pass)
{
    if (pass.HasLegend()) {
        if (m_Legend.IsBar())
            DrawBandBar();
        else if (m_Legend.HasCompactRows())
            DrawLegendRows(0);
        else
            DrawLegend(0);
    }
    DrawAreaBox(*this, FrameDC(), AreaBox::GraphFrame, m_rcPlot);
}
