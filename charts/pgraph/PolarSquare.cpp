#include "charts/pgraph/PolarSquare.h"

#include "axes/NumberText.h"
#include "axes/ValueCurves.h"
#include "core/Arithmetic.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"
#include "render/WidestLabels.h"

#include <algorithm>

namespace {

constexpr double kLeastDegreeStep = 0.1;
constexpr std::size_t kLongestPointLabel = 20;
constexpr int kLabelPercent = 75; // of the base text
constexpr float kLeastPart = 0.2f;  // of the picture that the plot must have left for the circle

class SquarePlacer {
public:
    explicit SquarePlacer(BaseGrph& chart) : m_chart(chart), m_sizes(chart.m_TextSizes), m_plot(chart.m_rcPlot) {}

    bool Place()
    {
        const TextSize label = SizeAnnotationText(m_chart, kLabelPercent, m_chart.m_FontFactors.fAxisLabels);
        m_sizes.nLabelHeight = label.nHeight;
        m_sizes.nLabelWidth = label.nWidth;
        int& labels = m_chart.m_Polar.nDegreeLabelWidth = Measure(L"270", m_chart.Look().nFontSize + 3);
        if (m_chart.HasWedges()) labels = std::max(labels, std::min(MeasureNames(), int(m_plot.right - m_plot.left) / 5)); // beside them stands the legend
        m_room = {m_plot.left + labels, m_plot.top + m_sizes.nLabelHeight, m_plot.right - labels, m_plot.bottom - m_sizes.nLabelHeight};
        m_chart.m_Polar.nLegendTextWidth = 0;
        if (m_chart.HasWedges()) LeaveRoomForWedges();

        SIZE size{m_room.right - m_room.left, m_room.bottom - m_room.top};
        MakeSquare();
        if (m_chart.m_nPolarMode == 0) KeepNamesInPlot();
        if (m_chart.m_Zoom.bZoomed) size = Enlarge();
        return size.cx >= Scale(m_chart.m_Picture.nLogicalWidth, kLeastPart) && size.cy >= Scale(m_chart.m_Picture.nLogicalHeight, kLeastPart);
    }

private:
    int Measure(std::wstring_view text, int nExtraX) const
    {
        FontChoice font = m_chart.Look().LabelFont;
        font.bBold = 1;
        font.bItalic = font.bUnderline = 0;
        return MeasureTextWidth(m_chart, {m_sizes.nLabelHeight, m_sizes.nLabelWidth, font, text, nExtraX});
    }

    int MeasureNames() const
    {
        int widest = 0;
        if (!m_chart.m_aPointLabels.IsEmpty() && HasLabels(m_chart.m_XAxis.nStyle))
            for (int n = 0; n < int(FindDegrees(m_chart, FindDegreeSteps(m_chart).dMajor).size()); ++n) widest = std::max(widest, Measure(DegreeText(m_chart, n, 0), 1));
        return widest;
    }

    // A second scale below the circle, and the legend beside it or, in a high picture, below that.
    void LeaveRoomForWedges()
    {
        const int height = m_sizes.nLabelHeight, width = m_sizes.nLabelWidth;
        m_room.bottom -= 2 * height;
        if (m_chart.m_Legend.bShow) m_chart.m_Polar.nLegendTextWidth = Measure(m_chart.m_aSubsetLabels.GetAt(FindWidestSubsetLabel(m_chart, false)), 1);
        const WedgeSize wedge = FindWedgeSize(m_chart);
        if (m_chart.m_Picture.fPixelAspect >= 1.0f) {
            const int needed = ToInt(m_chart.m_Polar.nDegreeLabelWidth + 5 * width + wedge.w + m_chart.m_Polar.nLegendTextWidth);
            m_room.right = std::min(int(m_room.right), int(m_plot.right) - needed);
        } else {
            m_room.bottom = std::min(int(m_room.bottom), int(m_plot.bottom) - ToInt(7 * height + wedge.h));
        }
    }

    // Round on the output.
    void MakeSquare()
    {
        const double aspect = double(m_chart.m_Picture.fPixelAspect);
        const double width = m_room.right - m_room.left, height = m_room.bottom - m_room.top;
        const double side = std::max(std::min(width, height / aspect), 0.0);
        const int dx = ToInt((width - side) / 2), dy = ToInt((height - side * aspect) / 2);
        m_chart.m_Polar.rcSquare = {m_room.left + dx, m_room.top + dy, m_room.right - dx, m_room.bottom - dy};
        FitScales();
    }

    void FitScales()
    {
        const RECT& square = m_chart.m_Polar.rcSquare;
        const auto fit = [&](const AxisScale& radius, AxisScale& across, AxisScale& up) {
            across.dScale = (square.right - square.left) / 2.0 / radius.dExtent;
            up.dScale = (square.bottom - square.top) / 2.0 / radius.dExtent;
        };
        AxisScale &left = m_chart.m_aYScale[AxisPos{}], &right = m_chart.m_aRYScale[AxisPos{}];
        fit(left, left, m_chart.m_XScale);
        fit(right, right, m_chart.m_TXScale);
    }

    // Names instead of degrees may need more room at the sides than numbers do. They get half of it at most.
    void KeepNamesInPlot()
    {
        if (m_chart.m_aPointLabels.IsEmpty() || !HasLabels(m_chart.m_XAxis.nStyle)) return;
        const int widest = (m_room.right - m_room.left) / 4;
        for (int attempt = 0, given = 0; attempt < 3 && given < widest; ++attempt) {
            const ValueCurves curves(m_chart, nullptr);
            const RECT& square = m_chart.m_Polar.rcSquare;
            int missing = 0, label = 0;
            for (const double degrees : FindDegrees(m_chart, FindDegreeSteps(m_chart).dMajor)) {
                const int x = curves.At({degrees, curves.ValueAt(1)}).x, width = Measure(DegreeText(m_chart, label++, degrees), 1);
                missing = std::max(missing, 2 * x < square.left + square.right ? int(m_plot.left) - x + width : x + width - int(m_plot.right));
            }
            if (missing <= 0) return;
            missing = std::min(missing, widest - given);
            given += missing;
            m_room.left += missing;
            m_room.right -= missing;
            MakeSquare();
        }
    }

    // The corner of the zoom box comes to the corner of the plot.
    SIZE Enlarge()
    {
        const PolarLayout& polar = m_chart.m_Polar;
        RECT& square = m_chart.m_Polar.rcSquare;
        const SIZE by{ToInt((square.right - square.left) * double(polar.fZoomFactor)), ToInt((square.bottom - square.top) * double(polar.fZoomFactor))};
        InflateRect(&square, by.cx, by.cy);
        const int x = ToInt(square.left + (square.right - square.left) * double(polar.fZoomFracX));
        const int y = ToInt(square.top + (square.bottom - square.top) * double(polar.fZoomFracY));
        OffsetRect(&square, m_plot.left - x, m_plot.top - y);
        FitScales();
        return by;
    }

    BaseGrph&   m_chart;
    TextSizes&  m_sizes;
    const RECT& m_plot;
    RECT        m_room{};
};

} // namespace

bool PlacePolarSquare(BaseGrph& chart)
{
    return SquarePlacer(chart).Place();
}

WedgeSize FindWedgeSize(const BaseGrph& chart)
{
    const double base = chart.m_Picture.nLogicalWidth * double(0.01f), aspect = double(chart.m_Picture.fPixelAspect);
    return {std::max(2 * (aspect > 1 ? base : base / aspect), 1.0), std::max(2 * (aspect > 1 ? base * aspect : base), 1.0)};
}

DegreeSteps FindDegreeSteps(const BaseGrph& chart)
{
    const AxisSettings& axis = chart.m_XAxis;
    const auto choose = [&](double own, double usual) { return axis.bManualGrid && own >= kLeastDegreeStep && std::isfinite(own) ? own : usual; };
    return {choose(axis.dManualMinor, 5), choose(axis.dManualMajor, 45)};
}

std::vector<double> FindDegrees(const BaseGrph& chart, double dStep)
{
    std::vector<double> degrees;
    for (int n = 0; n * dStep < 360 - 1e-6; ++n) degrees.push_back(chart.IsClockwise() ? 360 - n * dStep : n * dStep);
    return degrees;
}

std::wstring DegreeText(const BaseGrph& chart, int nLabel, double dDegrees)
{
    if (nLabel < chart.m_aPointLabels.GetSize()) return chart.m_aPointLabels.GetStringAt(nLabel).substr(0, kLongestPointLabel);
    return FixedText(ToInt(dDegrees) % 360, 0);
}
