#include "render/TextMetrics.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/Fonts.h"
#include "render/TextSize.h"

// The sizes that a text would have in a chart of the given size: the host plans with them.
SIZE CalcTextMetrics(RBaseEnt& chart, const TextMetricsRequest& request)
{
    const int W = std::max(request.nWidth, 1), H = std::max(request.nHeight, 1);
    const double shape = kCharacterShape / (W == 5000 ? double(W) / H : 1.0);
    TextSize size;
    if (request.bFixedSize) {
        static constexpr SizeSteps partsOfInch{12, 14, 18, 20, 22, 24, 30, 50, 60};
        const FixedTextRule rule{.nLogicalWidth = W,
                                 .nOutputWidth = W,
                                 .nExportWidth = request.bExport ? W : 0,
                                 .nDpiX = chart.m_ExportPass.nRenderDpiX,
                                 .nDpiY = chart.m_ExportPass.nRenderDpiY,
                                 .nWindowWidth = W,
                                 .nSmallWidth = chart.m_Render.nSmallWidth,
                                 .dShape = shape,
                                 .fFactor = request.fScale};
        size = rule.Find(request.nFontSize, partsOfInch);
    } else {
        size.nHeight = GrowingTextHeight(std::min(W, H) + std::abs(W - H) / 2, request.nFontSize, request.fScale);
        size.nWidth = ToInt(size.nHeight * shape);
    }
    const SIZE extent = TextRuler(chart, size.nHeight, size.nWidth, request.Font).Measure(request.Text);
    if (!chart.IsRendering()) StopMeasuring(chart); // hosts may ask for any number of sizes
    if (!request.bVertical) return extent;
    return {Scale(extent.cx, chart.m_Picture.fPixelAspect), Scale(extent.cy, chart.m_Picture.fPixelAspect)};
}
