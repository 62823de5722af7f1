#include "charts/pie/PiePass.h"

#include "charts/pie/PieDrawing.h"
#include "core/Arithmetic.h"
#include "core/Module.h"
#include "render/AreaBox.h"
#include "render/BaseMetrics.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"
#include "render/Legend.h"
#include "render/TableAnnotations.h"
#include "render/TextOutput.h"
#include "render/TextSize.h"
#include "render/WidestLabels.h"

#include <algorithm>

// ---- layout

void PiePass::Prepare()
{
    if (m_pass.IsFull()) m_pie.m_HotSpots.aLabels.RemoveAll();
}

LayoutResult PiePass::Shrink()
{
    if (m_pie.m_Look.inForce.nFontSize >= 3) return LayoutResult::Ready; // a small pie rather than none
    ShrinkTexts(m_pie);
    return LayoutResult::Again;
}

LayoutResult PiePass::Layout()
{
    RECT& plot = m_pie.m_rcPlot;
    TakeMargins();
    m_pie.PrepareSlices();
    SizeLegend();
    if (plot.bottom <= plot.top || plot.right <= plot.left) {
        if (Shrink() == LayoutResult::Again) return LayoutResult::Again;
        plot.right = std::max(plot.right, plot.left + 1);
        plot.bottom = std::max(plot.bottom, plot.top + 1);
    }
    MeasureTableAnnotations(m_pie, false, plot.right - plot.left);
    if (m_pie.m_aSlices.empty()) return LayoutResult::Ready;
    MeasureLabelWidth();
    m_pie.m_nLabelRoom = 0;
    if (HasRoom()) return LayoutResult::Ready;
    // Beside a pie of a fixed size long names lose letters before all texts get too small to read.
    const bool small = m_pie.m_nFixedPieSize && !m_pie.m_bCurFixedFontSize && m_pie.m_Look.inForce.nFontSize > 1;
    if (!small && Shrink() == LayoutResult::Again) return LayoutResult::Again;
    ShortenNames();
    return LayoutResult::Ready;
}

void PiePass::ShortenNames()
{
    const RECT& plot = m_pie.m_rcPlot;
    const int least = m_pie.m_nFixedPieSize ? 7 : 4;
    for (int part = 3; part <= least; ++part) {
        m_pie.m_nLabelRoom = (plot.right - plot.left) / part;
        if (HasRoom()) return;
    }
}

// Both the pie and the labels beside it.
bool PiePass::HasRoom()
{
    PieLabels labels(m_pie);
    const FittedPie fitted = FitPie(m_pie, labels);
    if (fitted.bTooSmall) return false;
    labels.Place(fitted.shape);
    return !labels.LieOnPie(fitted.shape);
}

void PiePass::TakeMargins()
{
    RECT& plot = m_pie.m_rcPlot;
    TakeFrameRoom(m_pie, plot);
    const int side = ToInt(m_pie.m_TextSizes.nTextWidth / double(kCharacterShape) * double(0.2f));
    plot.left += side;
    plot.right -= side;
}

void PiePass::SizeLegend()
{
    LegendLayout& legend = m_pie.m_Legend;
    RECT& plot = m_pie.m_rcPlot;
    legend.aEntries.clear();
    if (!m_pie.m_bShowPieLegend) return; // measuring many names takes longer than all the rest
    std::vector<std::wstring> texts;
    for (std::size_t n = 0; n < std::min(m_pie.m_aSlices.size(), kMostPieEntries); ++n) texts.push_back(m_pie.GetSliceName(m_pie.m_aSlices[n]));
    ::SizeLegend(m_pie, {.nWidth = plot.right - plot.left, .nHeight = plot.bottom - plot.top, .aBandOfAxis = {}, .aTexts = std::move(texts)});
    TakeLegendRoom(legend, plot);
}

// Widest number and widest name together: what the first try at the size of the pie leaves free.
void PiePass::MeasureLabelWidth()
{
    const int height = GetPieTextHeight(m_pie), width = GetPieTextWidth(m_pie), content = m_pie.m_nSliceLabelContent;
    FontChoice font = m_pie.Look().LabelFont;
    const auto measure = [&](const std::wstring& text) { return MeasureTextWidth(m_pie, {height, width, font, text, 2}); };
    m_pie.m_nSliceLabelWidth = 0;
    if (content == 0 || content == 2)
        m_pie.m_nSliceLabelWidth = std::max(measure(m_pie.m_aPointLabels.GetAt(FindWidestPointLabel(m_pie))), measure(App().LoadText(kOtherText)));
    if (content >= 2) return;
    font.bBold = 1;
    const bool percent = m_pie.m_nDataLabelType.inForce == 0;
    m_pie.m_nSliceLabelWidth += measure(FormatSliceNumber(m_pie, percent ? m_pie.m_Groups.dTotal * 0.99 : m_pie.m_XData.GetAt(m_pie.m_Widest.nValueIndex)));
}

// ---- the plot

void PiePass::DrawPlot()
{
    const HDC hDC = m_pie.PlotDC();
    if (!hDC) return;
    m_pie.m_HotSpots.aPointLabels.RemoveAll();
    m_pie.m_HotSpots.aLegend.RemoveAll();
    m_pie.m_aSliceOutlines.RemoveAll();
    m_pie.m_aOuterSliceOutlines.RemoveAll();
    DrawGraphArea(m_pie);
    SetCurrentTextColor(m_pie, hDC, m_pie.m_Colors.crGraphFore);
    SetChartBkColor(m_pie, hDC, m_pie.m_Colors.crGraphBack);
    SetBkMode(hDC, TRANSPARENT);
    if (m_pie.m_aSlices.empty())
        DrawNoData(hDC);
    else
        DrawPie(hDC);
    PaintDeskAroundRect(m_pie, m_pie.m_rcPlot);
}

void PiePass::DrawNoData(HDC hDC)
{
    const TextSizes& sizes = m_pie.m_TextSizes;
    const CSelected font(hDC, CreateChartFont(m_pie, sizes.nTextHeight, sizes.nTextWidth, m_pie.Look().LabelFont));
    SetTextAlign(hDC, TA_CENTER | TA_TOP);
    DrawChartText(m_pie, hDC, m_pie.m_Picture.nLogicalWidth / 2, m_pie.m_Picture.nLogicalHeight / 2, App().LoadText(62274), m_pie.Look().LabelFont.bBold);
}

void PiePass::DrawPie(HDC hDC)
{
    const CGdiCacheUse cache(m_pie);
    PieLabels labels(m_pie);
    const PieShape shape = FitPie(m_pie, labels).shape;
    if (m_pie.m_Scroll.bSubsets) DrawSubsetTitle(m_pie, hDC);
    if (m_pie.Look().nDataShadows == 1 || (m_pie.IsSolid() && !m_pie.m_bNo3DPieShadow)) DrawPieShadow(m_pie, hDC, shape);
    if (m_pie.IsSolid())
        DrawSolidPie(m_pie, hDC, shape);
    else
        DrawFlatPie(m_pie, hDC, shape);
    labels.Place(shape);
    labels.Draw(hDC);
    if (HasSmallSlices(m_pie)) DrawSmallSlices(m_pie, hDC);
}

// ---- around the plot

void PiePass::DrawFrame()
{
    const HDC hDC = m_pie.PlotDC();
    if (!hDC) return;
    DrawGraphFrame(m_pie);
    if (m_pie.m_aSlices.empty() || !m_pie.m_bShowPieLegend || !m_pass.HasLegend()) return;
    const CGdiCacheUse cache(m_pie);
    if (m_pie.m_Legend.HasCompactRows())
        m_pie.DrawLegendRows(0);
    else
        m_pie.DrawLegend(0);
}
