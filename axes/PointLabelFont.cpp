#include "axes/BaseGrph.h"

#include "axes/NumberText.h"
#include "core/Arithmetic.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"
#include "render/TextSize.h"
#include "render/WidestLabels.h"

namespace {

enum Orientation { kAutomatic, kVertical, kHorizontal, kSlanted };

} // namespace

// The label that stands for all of them, and how many there are.
BaseGrph::PointLabelRow BaseGrph::GetPointLabelRow()
{
    if (m_bHistogramMode) {
        const AutoRange& range = m_aYFound[0];
        const double offset = m_Render.bRescaleData && range.bLog ? range.nLabelExponent : 0;
        std::wstring low = FixedText(range.dDataMin + offset, Look().nNumericPrecision);
        std::wstring high = FixedText(range.dDataMax + offset, Look().nNumericPrecision);
        return {low.size() > high.size() ? std::move(low) : std::move(high), m_nHistogramBins + 1, offset ? 2 : 1};
    }
    const int count = m_nXLabelCount ? m_nXLabelCount : m_pPointsShown->GetSize();
    if (const std::wstring& sample = PointLabelSample(*this); !sample.empty()) return {sample, count, 1};
    if (!HasPointLabelLines(*this)) return {m_aPointLabels.GetAt(FindWidestPointLabel(*this)), count, 1};
    MeasureWidestPointLabel(*this);
    return {m_Widest.strPointLine, count, 1};
}

// Labels that do not fit side by side stand on two rows, then get smaller, then are turned.
void BaseGrph::ChoosePointLabelOrientation()
{
    TextSizes& sizes = m_TextSizes;
    const auto [fullHeight, fullWidth] = SizeAxisLabels(*this);
    int& height = sizes.nLabelHeight;
    int& width = sizes.nLabelWidth;
    height = fullHeight;
    width = fullWidth;
    sizes.bLabelsVertical = sizes.bLabelsStaggered = 0;

    const PointLabelRow row = GetPointLabelRow();
    const auto measure = [&] { return double(row.nLabels) * MeasureTextWidth(*this, {height, width, Look().LabelFont, row.strLabel, row.nExtraX}); };
    const int room = m_rcPlot.right - m_rcPlot.left;
    const bool horizontal = m_nPointLabelOrientation.inForce == kHorizontal;
    double needed = measure();
    if (needed > room && !sizes.bLabelsSlanted) {
        sizes.bLabelsStaggered = horizontal || needed / 2 <= room;
        if (needed / 2 <= room) return;
    }

    // in parts of a unit: letters of small pictures are few units wide
    const double fullLetter = sizes.nTextHeight * double(kCharacterShape) / double(m_Picture.fPixelAspect);
    const double leastLetter = std::max(m_Picture.nLogicalWidth * 0.0055, fullLetter * (m_bFixedFontSize ? 0.8 : 0.65));
    const bool mayTurn = !HasDateAxis() && !horizontal;
    for (bool shrunk = false; needed / (sizes.bLabelsStaggered ? 2 : 1) > room; shrunk = true) {
        if (shrunk && mayTurn && height * double(kCharacterShape) < leastLetter) {
            height = fullHeight;
            width = fullWidth;
            sizes.bLabelsVertical = 1;
            return;
        }
        height = Scale(height, 0.98f);
        width = Scale(height, kCharacterShape);
        if (height < 2 || width < 1) {
            height = width = 0;
            return;
        }
        needed = measure();
    }
}
