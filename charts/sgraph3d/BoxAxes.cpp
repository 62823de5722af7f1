#include "charts/sgraph3d/BoxAxes.h"

#include "axes/NumberText.h"
#include "charts/sgraph3d/FloorTexts.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"
#include "render/TextOutput.h"

#include <algorithm>
#include <functional>

namespace {

constexpr int kHidden = 5, kBare = 4; // styles
constexpr int kFullDetail = 2, kLowestElevation = -10, kMostLabelValues = 200, kLongestLabel = 63;

struct BoxAxis {
    AxisSettings& settings;
    AutoRange&    found;
    AxisScale&    scale;
    int           nRequestKind; // for the host that writes labels
    int           nHotSpot;
    const NCStringArray* pNames = nullptr; // points or subsets in place of numbers
    int           nNameHotSpot = 0;

    bool EndsAtBox() const { return settings.nStyle == 1 || settings.nStyle == 3; }
};

struct Tick {
    float  fPlace;  // along the axis, from its lower end
    int    nNumber; // from 0
    double dValue;  // in units of the labels
    bool   bLabelled;
};

class AxesPainter {
public:
    AxesPainter(SGraph3D& chart, HDC hDC)
        : c(chart), m_hDC(hDC), m_frame(chart, hDC), m_crLine(chart.m_Colors.crGraphFore == 1 ? chart.m_Colors.crDeskFore : chart.m_Colors.crGraphFore),
          m_bBars(chart.m_nPolyMode == 2)
    {
    }

    void DrawFloorAxis(bool bZ)
    {
        BoxAxis axis{bZ ? c.m_ZAxis : c.m_XAxis, bZ ? c.m_ZFound : c.m_XFound, bZ ? c.m_ZScale : c.m_XScale, bZ ? 2 : 0, bZ ? CQHS_ZAXISLABEL : CQHS_XAXISLABEL};
        if (m_bBars) {
            axis.pNames = bZ ? &c.m_aSubsetLabels : &c.m_aPointLabels;
            axis.nNameHotSpot = bZ ? (c.m_HotSpots.bSubsetLabels ? CQHS_SUBSET : 0) : (c.m_HotSpots.bPointLabels ? CQHS_POINT : 0);
        }
        if (axis.settings.nStyle == kHidden || c.m_View.nElevation < kLowestElevation) return;
        SelectLines();
        const FloorAxis place{bZ};
        if (!bZ) {
            SelectFace(c.m_crXZPlaneColor);
            m_frame.Face({{{-10, kFloorHeight, -10}, {10, kFloorHeight, -10}, {10, kFloorHeight, 10}, {-10, kFloorHeight, 10}}});
        }
        const bool allowed = c.m_nGridLineControl.inForce == 0 || c.m_nGridLineControl.inForce == 2;
        const bool grid = axis.settings.bExtendTicks && allowed;
        const FloorTexts texts(c, m_hDC, place);
        const int widest = ForEachTick(axis, [&](const Tick& tick, const std::wstring& label) {
            const float at = tick.fPlace - 10;
            m_frame.FloorTick(place, at, grid);
            if (!tick.bLabelled) return;
            m_frame.FloorLabelTick(place, at, allowed, axis.EndsAtBox());
            if (!axis.settings.HasLabels()) return;
            StartTexts(axis);
            AddHotSpot(axis, tick, texts.Draw(label, at, LabelHeight(), LabelWidth()));
        });
        if (!axis.settings.HasTitle()) return;
        StartTexts(axis);
        texts.DrawTitle(axis.settings.strTitle, TitleHeight(), TitleWidth(), LabelRoom(widest));
    }

    void DrawHeightAxis()
    {
        const BoxAxis axis{c.m_YAxis, c.m_YFound, c.m_YScale, 1, CQHS_YAXISLABEL};
        if (axis.settings.nStyle == kHidden) return;
        SelectLines();
        SelectFace(c.m_crYPlaneColor);
        const BackEdge back(c);
        m_frame.Face({{{back.x, -10, -10}, {back.x, -10, 10}, {back.x, 10, 10}, {back.x, 10, -10}}});
        m_frame.Face({{{-10, -10, back.z}, {10, -10, back.z}, {10, 10, back.z}, {-10, 10, back.z}}});

        const int control = c.m_nGridLineControl.inForce;
        const bool grid = axis.settings.bExtendTicks && (control == 0 || control == 2);
        const int widest = ForEachTick(axis, [&](const Tick& tick, const std::wstring& label) {
            const float y = tick.fPlace - 10;
            m_frame.WallTick(back, y, grid || (tick.bLabelled && control < 2));
            if (tick.bLabelled && axis.settings.HasLabels()) DrawHeightLabel(axis, tick, label, FindOutermost(c, m_frame, back.LineEnds(y)));
        });
        if (axis.settings.HasTitle() && !axis.settings.strTitle.empty()) DrawHeightTitle(axis, FindOutermost(c, m_frame, back.LineEnds(0)), LabelRoom(widest));
    }

private:
    int LabelHeight() const { return Scale(c.m_TextSizes.nTextHeight, c.m_FontFactors.fAxisLabels); }
    int LabelWidth() const { return Scale(c.m_TextSizes.nTextWidth, c.m_FontFactors.fAxisLabels); }
    int TitleHeight() const { return Scale(c.m_TextSizes.nTextHeight, c.m_FontFactors.fAxisTitles); }
    int TitleWidth() const { return Scale(c.m_TextSizes.nTextWidth, c.m_FontFactors.fAxisTitles); }
    int LabelRoom(int nWidest) const { return MeasureTextWidth(c, {LabelHeight(), LabelWidth(), c.Look().LabelFont, L"XXX", nWidest}); }

    void SelectLines()
    {
        const LinePen pen = GridPen(c);
        SelectCachedPen(c, m_hDC, pen.nStyle, pen.nWidth, m_crLine);
    }

    void SelectFace(COLORREF cr)
    {
        if (cr == 1)
            SelectObject(m_hDC, GetStockObject(HOLLOW_BRUSH));
        else
            SelectCachedBrush(c, m_hDC, c.Look().nViewingStyle ? Rgb(255, 255, 255) : cr);
    }

    void StartTexts(const BoxAxis& axis)
    {
        SetBkMode(m_hDC, TRANSPARENT);
        SetCurrentTextColor(c, m_hDC, axis.settings.crColor == 1 ? m_crLine : axis.settings.crColor);
    }

    // Calls back for each tick, with its label where it has one. Returns the length of the longest label.
    int ForEachTick(const BoxAxis& axis, const std::function<void(const Tick&, const std::wstring&)>& draw)
    {
        const AxisScale& scale = axis.scale;
        if (axis.settings.nStyle >= kBare) return 0;
        const double factor = c.m_Render.bRescaleData ? 1 : std::pow(10.0, -axis.found.nExponent);
        const double lowest = factor * scale.dMin, step = factor * scale.dMinorStep / 100, major = factor * scale.dMajorStep / 100, unit = scale.dScale / factor;
        if (!(step * unit >= 0.001) || !(major > 0)) return 0;
        const double first = std::ceil(lowest / step - 1e-9) * step;
        const double offset = axis.pNames ? unit / 2 : (first - lowest) * unit; // points stand in the middle of their places
        axis.scale.fFirstTickOffset = float(offset);

        std::size_t longest = 0;
        for (int n = 0; offset + n * step * unit < 20.05; ++n) {
            double value = first + n * step, whole;
            if (std::fabs(value) < 1e-12 * std::max(std::fabs(lowest), step) || std::fabs(value) < 1e-12) value = 0;
            const double part = std::fabs(std::modf(value / major, &whole));
            const Tick tick{float(offset + n * step * unit), n, value, part >= 0.96 || part <= 0.04};
            std::wstring label;
            if (tick.bLabelled && axis.settings.HasLabels()) label = MakeLabel(axis, tick);
            longest = std::max(longest, label.size());
            draw(tick, label);
        }
        return int(longest);
    }

    double ShownValue(const BoxAxis& axis, const Tick& tick) const { return axis.settings.bInvert && tick.dValue != 0 ? -tick.dValue : tick.dValue; }
    double ReportedValue(const BoxAxis& axis, const Tick& tick) const { return ShownValue(axis, tick) * std::pow(10.0, axis.found.nExponent); }

    std::wstring MakeLabel(const BoxAxis& axis, const Tick& tick)
    {
        if (axis.pNames) return axis.pNames->GetAt(tick.nNumber).substr(0, kLongestLabel);
        NumberStyle style = ChartNumberStyle(c, axis.scale.nDecimals);
        style.cDecimal = L'.';
        style.nExponent = axis.found.nExponent;
        style.bPlainExponent = axis.settings.nExponentMode != 0;
        std::wstring label = FormatNumber(ShownValue(axis, tick), style);
        if (axis.settings.bLabelRequest) RequestLabel(c, axis.nRequestKind, 0, ReportedValue(axis, tick), label);
        return label;
    }

    void AddHotSpot(const BoxAxis& axis, const Tick& tick, const std::vector<POINT>& corners)
    {
        HotSpotLists& spots = c.m_HotSpots;
        if (axis.pNames) {
            if (axis.nNameHotSpot) spots.aData.AddArea(corners, axis.nNameHotSpot, tick.nNumber, 0);
            return;
        }
        if (!axis.settings.bLabelHotSpots || c.IsMoving() || spots.nLabelValues >= kMostLabelValues) return;
        spots.adLabelValues[std::size_t(spots.nLabelValues)] = ReportedValue(axis, tick);
        spots.aData.AddArea(corners, axis.nHotSpot, spots.nLabelValues++, 0);
    }

    // Beside the outermost end of its lines.
    void DrawHeightLabel(const BoxAxis& axis, const Tick& tick, const std::wstring& label, PicturePoint end)
    {
        const bool left = end.x < c.m_Projection.fOffsetX;
        const int height = LabelHeight(), x = ToInt(end.x) + (left ? -1 : 1) * c.m_TextSizes.nTextWidth, y = ToInt(end.y) - height / 2;
        StartTexts(axis);
        const CSelected font(m_hDC, CreateChartFont(c, height, LabelWidth(), c.Look().LabelFont));
        SetTextAlign(m_hDC, (left ? TA_RIGHT : TA_LEFT) | TA_TOP);
        DrawChartText(c, m_hDC, x, y, label, c.Look().LabelFont.bBold);
        if (!axis.settings.bLabelHotSpots) return;
        const int width = MeasureTextWidth(c, {height, LabelWidth(), c.Look().LabelFont, label}), to = left ? x - width : x + width;
        AddHotSpot(axis, tick, {{x, y}, {x, y + height}, {to, y + height}, {to, y}});
    }

    void DrawHeightTitle(const BoxAxis& axis, PicturePoint end, int nLabels)
    {
        const std::wstring& title = axis.settings.strTitle;
        const int away = 2 * c.m_TextSizes.nTextWidth + nLabels, x = ToInt(end.x) + (end.x < c.m_Projection.fOffsetX ? -away : away);
        const int width = Scale(MeasureTextWidth(c, {TitleHeight(), TitleWidth(), c.Look().LabelFont, title, 2}), c.m_Picture.fPixelAspect);
        StartTexts(axis);
        const CSelected font(m_hDC, CreateChartFont(c, TitleHeight(), TitleWidth(), c.Look().LabelFont, 900));
        SetTextAlign(m_hDC, TA_LEFT | TA_TOP);
        DrawChartText(c, m_hDC, x, ToInt(end.y) + width / 2, title, c.Look().LabelFont.bBold);
    }

    SGraph3D&      c;
    const HDC      m_hDC;
    const BoxFrame m_frame;
    const COLORREF m_crLine;
    const bool     m_bBars;
};

} // namespace

void DrawBoxAxes(SGraph3D& chart, HDC hDC)
{
    if (chart.IsMoving() && chart.m_View.nRotationDetail != kFullDetail) return;
    AxesPainter painter(chart, hDC);
    painter.DrawFloorAxis(false);
    painter.DrawHeightAxis();
    painter.DrawFloorAxis(true);
}

SIZE MeasureBoxTexts(SGraph3D& chart)
{
    const int height = Scale(chart.m_TextSizes.nTextHeight, chart.m_FontFactors.fAxisLabels), width = Scale(chart.m_TextSizes.nTextWidth, chart.m_FontFactors.fAxisLabels);
    const auto measure = [&](const AxisSettings& settings, const AutoRange& found, const AxisScale& scale, const NCStringArray* pNames, int nNames) {
        int widest = 0;
        const auto take = [&](const std::wstring& text) { widest = std::max(widest, MeasureTextWidth(chart, {height, width, chart.Look().LabelFont, text})); };
        if (!settings.HasLabels()) return 0;
        if (pNames) {
            for (int n = 0; n < std::min(nNames, kMostLabelValues); ++n) take(pNames->GetAt(n).substr(0, kLongestLabel));
            return widest;
        }
        NumberStyle style = ChartNumberStyle(chart, scale.nDecimals);
        style.nExponent = found.nExponent;
        for (const double end : {scale.dMin, scale.dMax}) take(FormatNumber(chart.m_Render.bRescaleData ? end : end * std::pow(10.0, -found.nExponent), style));
        return widest;
    };
    const bool bars = chart.m_nPolyMode == 2;
    const int x = measure(chart.m_XAxis, chart.m_XFound, chart.m_XScale, bars ? &chart.m_aPointLabels : nullptr, chart.m_nPoints);
    const int z = measure(chart.m_ZAxis, chart.m_ZFound, chart.m_ZScale, bars ? &chart.m_aSubsetLabels : nullptr, chart.m_nSubsets);
    const int y = measure(chart.m_YAxis, chart.m_YFound, chart.m_YScale, nullptr, 0);
    const int title = chart.m_YAxis.HasTitle() && !chart.m_YAxis.strTitle.empty() ? 4 * width + Scale(chart.m_TextSizes.nTextHeight, chart.m_FontFactors.fAxisTitles) : 0;
    const SIZE plot{chart.m_rcPlot.right - chart.m_rcPlot.left, chart.m_rcPlot.bottom - chart.m_rcPlot.top};
    return {std::min<LONG>(std::max({x, y, z}) + 2 * width + title, plot.cx / 4), std::min<LONG>(Scale(std::max(x, z), 0.8f) + height, plot.cy / 4)};
}
