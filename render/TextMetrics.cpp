#include "render/TextMetrics.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/Fonts.h"
#include "render/TextSize.h"

namespace {

// Fonts and proportions as in a picture of another size.
class CSizedPicture {
public:
    CSizedPicture(Picture& picture, int nWidth, int nHeight, bool bExport)
        : m_picture(picture), m_nWidth(picture.nLogicalWidth), m_nHeight(picture.nLogicalHeight), m_fAspect(picture.fPixelAspect), m_bInPixels(picture.bInPixels)
    {
        picture.nLogicalWidth = nWidth;
        picture.nLogicalHeight = std::max(nWidth, nHeight); // no letter is higher
        picture.bInPixels = bExport;
        picture.fPixelAspect = picture.IsScalable() ? float(nWidth) / float(nHeight) : 1.0f;
    }
    ~CSizedPicture()
    {
        m_picture.nLogicalWidth = m_nWidth;
        m_picture.nLogicalHeight = m_nHeight;
        m_picture.fPixelAspect = m_fAspect;
        m_picture.bInPixels = m_bInPixels;
    }
    CSizedPicture(const CSizedPicture&) = delete;
    CSizedPicture& operator=(const CSizedPicture&) = delete;

private:
    Picture& m_picture;
    int m_nWidth, m_nHeight;
    float m_fAspect;
    bool m_bInPixels;
};

} // namespace

// The sizes that a text would have in a chart of the given size: the host plans with them.
SIZE CalcTextMetrics(RBaseEnt& chart, const TextMetricsRequest& request)
{
    const int W = std::max(request.nWidth, 1), H = std::max(request.nHeight, 1);
    const CSizedPicture sized(chart.m_Picture, W, H, request.bExport);
    const double shape = kCharacterShape / double(chart.m_Picture.fPixelAspect);
    TextSize size;
    if (request.bFixedSize) {
        static constexpr SizeSteps partsOfInch{12, 14, 18, 20, 22, 24, 30, 50, 60};
        const FixedTextRule rule{.nLogicalWidth = W,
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
