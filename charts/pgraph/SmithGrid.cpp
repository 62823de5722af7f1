#include "axes/AxisPens.h"
#include "axes/NumberText.h"
#include "axes/ValueCurves.h"
#include "charts/pgraph/GridLabels.h"
#include "charts/pgraph/PolarGrid.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "render/Colors.h"
#include "render/TextOutput.h"

#include <cmath>

namespace {

constexpr double kFarthest = 10000; // resistance or reactance at which a full line ends

class SmithGrid {
public:
    SmithGrid(BaseGrph& chart, HDC hDC)
        : c(chart), m_hDC(hDC), m_square(chart.m_Polar.rcSquare), m_pens(chart, hDC),
          m_labels(chart, hDC, chart.m_TextSizes.nLabelHeight, chart.m_TextSizes.nLabelWidth), m_curves(chart, hDC)
    {
        for (const float value : chart.m_ZData.aFloats) {
            if (!value) break;
            if (value > 0 && std::isfinite(value)) m_values.push_back(double(value));
        }
    }

    void Draw()
    {
        SetBkMode(m_hDC, TRANSPARENT);
        SetChartBkColor(c, m_hDC, c.m_Colors.crGraphBack);
        DrawDisc();
        m_pens.Select(AxisPens::Grid);
        if (HasArcs()) DrawAxes();
        if (HasCircles())
            for (const double r : m_values) DrawResistance(r);
        if (HasArcs())
            for (const double x : m_values) DrawReactance(x);
        WriteReactances();
    }

    void WriteResistances()
    {
        if (!HasCircles() || !c.HasRadiusLabels()) return;
        const int height = c.m_TextSizes.nLabelHeight;
        SetChartBkColor(c, m_hDC, c.m_Colors.crGraphBack);
        SetBkMode(m_hDC, IsFilled() ? OPAQUE : TRANSPARENT);
        m_labels.SetColor(c.m_XAxis.crColor);
        for (const double r : m_values) {
            const POINT pt = m_curves.At({r, 0});
            m_labels.Write({pt.x, pt.y - (c.m_bBitmapGradientMode ? height : height / 2)}, (c.m_bBitmapGradientMode ? TA_RIGHT : TA_CENTER) | TA_TOP,
                           TextOf(r, AxisKind::LeftY, c.m_aYAxis[0], r));
        }
        SetBkMode(m_hDC, TRANSPARENT);
    }

private:
    bool HasCircles() const { return c.HasYGrid(); }
    bool HasArcs() const { return c.HasXGrid(); }
    bool IsFilled() const { return c.m_Colors.crGraphBack != kNoFill && c.m_bAnnotationsAfterGrid; }

    // Where the lines of a value end, so that they don't crowd the open end.
    double LimitOf(double value) const { return !c.m_bSmithClipCircles || value >= 5 ? kFarthest : value < 1 ? 3 : value < 2 ? 5 : 10; }

    // Even steps along the circle are even steps of the arc tangent.
    auto Circle(double r, double limit) const
    {
        return [r, end = std::atan(limit / (r + 1))](double part) { return Pair{r, (r + 1) * std::tan(end * (2 * part - 1))}; };
    }

    void DrawDisc()
    {
        m_pens.Select(AxisPens::Grid);
        if (IsFilled())
            SelectCachedBrush(c, m_hDC, c.m_Colors.crGraphBack);
        else
            SelectObject(m_hDC, GetStockObject(HOLLOW_BRUSH));
        const std::vector<POINT> rim = m_curves.Trace(kCirclePieces, Circle(0, HUGE_VAL));
        Polygon(m_hDC, rim.data(), kCirclePieces);
    }

    void DrawAxes()
    {
        const int cx = (m_square.left + m_square.right) / 2, cy = (m_square.top + m_square.bottom) / 2;
        if (c.m_nSmithAxisLines >= 1) m_curves.Draw({{m_square.left, cy}, {m_square.right, cy}});
        if (c.m_nSmithAxisLines >= 2) m_curves.Draw({{cx, m_square.top}, {cx, m_square.bottom}});
    }

    void DrawResistance(double r) { m_curves.Draw(m_curves.Trace(kCirclePieces, Circle(r, LimitOf(r)))); }

    void DrawReactance(double x)
    {
        const double start = std::atan(1 / x), end = std::atan((LimitOf(x) + 1) / x);
        for (const int sign : {1, -1})
            m_curves.Draw(m_curves.Trace(kCirclePieces / 2, [=](double part) { return Pair{x * std::tan(start + part * (end - start)) - 1, sign * x}; }));
    }

    // ---- labels

    std::wstring TextOf(double value, AxisKind kind, const AxisSettings& axis, double requested)
    {
        std::wstring text = FixedText(value, std::floor(value) == value ? 0 : 1);
        LocalizeDecimalPoint(c, text);
        if (axis.bLabelRequest) RequestLabel(c, int(kind), 0, requested, text);
        return text;
    }

    void WriteReactances()
    {
        m_labels.SetColor(c.m_aYAxis[0].crColor);
        for (const int sign : {1, -1})
            for (const double x : m_values) WriteAtRim(m_curves.At({0, sign * x}), TextOf(sign * x, AxisKind::X, c.m_XAxis, x));
    }

    void WriteAtRim(POINT pt, const std::wstring& text)
    {
        const int cx = (m_square.left + m_square.right) / 2, cy = (m_square.top + m_square.bottom) / 2;
        m_labels.Write(pt, (pt.x < cx ? TA_RIGHT : TA_LEFT) | (pt.y < cy ? TA_BOTTOM : TA_TOP), text);
    }

    BaseGrph&           c;
    const HDC           m_hDC;
    const RECT&         m_square;
    AxisPens            m_pens;
    GridLabels          m_labels;
    const ValueCurves   m_curves;
    std::vector<double> m_values; // of the circles and of the arcs
};

} // namespace

void DrawSmithGrid(BaseGrph& chart, HDC hDC)
{
    SmithGrid(chart, hDC).Draw();
}

void WriteResistances(BaseGrph& chart, HDC hDC)
{
    SmithGrid(chart, hDC).WriteResistances();
}
