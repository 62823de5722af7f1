#include "charts/pgraph/PolarGrid.h"

#include "axes/AxisPens.h"
#include "axes/LinearTicks.h"
#include "axes/LogTicks.h"
#include "axes/ValueCurves.h"
#include "charts/pgraph/GridLabels.h"
#include "charts/pgraph/PolarSquare.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "render/Colors.h"

#include <cmath>

namespace {

constexpr int kRayPieces = 16; // of a zoomed one, which may end far outside
constexpr double kRimMark = 0.02; // length of a mark at the rim, of the radius
constexpr int kMostRings = 10000, kRingDistance = 2; // closer ones are left out
constexpr int kNearRim = 4; // a ring so near to the rim would only thicken it

bool IsMultiple(double value, double step)
{
    const double ratio = value / step;
    return std::abs(ratio - std::round(ratio)) < 1e-6;
}

class PolarGrid {
public:
    PolarGrid(BaseGrph& chart, HDC hDC)
        : c(chart), m_hDC(hDC), m_sizes(chart.m_TextSizes), m_square(chart.m_Polar.rcSquare), m_pens(chart, hDC),
          m_labels(chart, hDC, chart.m_TextSizes.nLabelHeight, chart.m_TextSizes.nLabelWidth), m_left(chart, hDC), m_right(chart, hDC, true),
          m_centre{(m_square.left + m_square.right) / 2, (m_square.top + m_square.bottom) / 2}, m_bWedges(chart.HasWedges())
    {
    }

    void Draw(bool bDegrees)
    {
        SetBkMode(m_hDC, TRANSPARENT);
        SetChartBkColor(c, m_hDC, c.m_Colors.crGraphBack);
        DrawDisc();
        if (c.m_XAxis.HasTicks()) {
            DrawRimMarks();
            DrawRays();
            if (bDegrees) WriteDegrees();
        }
        for (const bool right : {false, true}) DrawRings(c.YAxisAt(AxisPos{}, right));
        if (m_bWedges) DrawHub();
    }

    void WriteRadii(bool bDegrees)
    {
        m_bTexts = true;
        SetChartBkColor(c, m_hDC, c.m_Colors.crGraphBack);
        SetBkMode(m_hDC, IsFilled() ? OPAQUE : TRANSPARENT);
        if (bDegrees && c.m_XAxis.HasTicks()) WriteDegrees();
        m_labels.SetColor(c.m_aYAxis[0].crColor);
        if (c.HasRadiusLabels())
            for (const bool right : {false, true}) DrawRings(c.YAxisAt(AxisPos{}, right));
        SetBkMode(m_hDC, TRANSPARENT);
    }

private:
    bool HasRays() const { return c.HasYGrid(); }
    bool HasRings() const { return c.HasXGrid(); }
    // Annotations behind the grid must not be covered, nor a picture behind all.
    bool IsFilled() const { return c.m_Colors.crGraphBack != kNoFill && c.m_bAnnotationsAfterGrid; }

    void DrawDisc()
    {
        m_pens.Select(AxisPens::Tick);
        if (IsFilled())
            SelectCachedBrush(c, m_hDC, c.m_Colors.crGraphBack);
        else
            SelectObject(m_hDC, GetStockObject(HOLLOW_BRUSH));
        const std::vector<POINT> rim = m_left.Ring(m_left.ValueAt(1));
        Polygon(m_hDC, rim.data(), kCirclePieces);
    }

    // ---- degrees

    // dFrom: part of the way to the rim
    void DrawRay(double dDegrees, double dFrom)
    {
        m_left.Draw(m_left.Trace(c.m_Zoom.bZoomed ? kRayPieces : 1, [&](double part) { return Pair{dDegrees, m_left.ValueAt(dFrom + part * (1 - dFrom))}; }));
    }

    void DrawRimMarks()
    {
        if ((c.m_XAxis.bExtendTicks && HasRays()) || c.m_XAxis.nTickMarks == kLabelledTicksOnly) return;
        const std::vector<double> degrees = FindDegrees(c, m_steps.dMinor);
        for (std::size_t n = 0; n < degrees.size(); ++n) {
            m_pens.Select(IsMultiple(double(n) * m_steps.dMinor, m_steps.dMajor) ? AxisPens::Tick : AxisPens::MinorTick);
            DrawRay(degrees[n], 1 - kRimMark);
        }
    }

    void DrawRays()
    {
        if (!HasRays()) return;
        const double step = c.m_XAxis.bExtendTicks ? m_steps.dMinor : m_steps.dMajor;
        const std::vector<double> degrees = FindDegrees(c, step);
        for (std::size_t n = 0; n < degrees.size(); ++n) {
            const bool major = IsMultiple(double(n) * step, m_steps.dMajor);
            m_pens.Select(major ? AxisPens::Grid : AxisPens::MinorGrid);
            DrawRay(degrees[n], std::clamp(StartOf(degrees[n], major) / m_left.Map().Y().dExtent, 0.0, 1.0));
        }
    }

    // Lines that would crowd the centre may start further out, at a radius in units of the scale.
    double StartOf(double dDegrees, bool bMajor) const
    {
        if (IsMultiple(dDegrees, 90)) return 0;
        const double main = c.m_dMainDegreeLineStart, minor = c.m_dMinorDegreeLineStart;
        if (main && IsMultiple(dDegrees, 30)) return main;
        return !bMajor && minor ? minor : c.m_dDegreeLineStart;
    }

    void WriteDegrees()
    {
        if (!c.m_XAxis.HasLabels()) return;
        m_labels.SetColor(c.m_XAxis.crColor);
        int label = 0;
        for (const double degrees : FindDegrees(c, m_steps.dMajor)) {
            std::wstring text = DegreeText(c, label++, degrees);
            if (c.m_XAxis.bLabelRequest) RequestLabel(c, int(AxisKind::X), 0, ToInt(degrees) % 360, text);
            WriteAtRim(m_left.At({degrees, m_left.ValueAt(1)}), text);
        }
    }

    void WriteAtRim(POINT pt, const std::wstring& text)
    {
        const double across = (pt.x - m_centre.x) / (m_square.right - m_square.left + 1.0), down = (pt.y - m_centre.y) / (m_square.bottom - m_square.top + 1.0);
        constexpr double kStraight = 0.009; // half a degree aside
        const UINT side = std::abs(across) < kStraight ? TA_CENTER : across < 0 ? TA_RIGHT : TA_LEFT;
        if (side != TA_CENTER) pt.x += (across < 0 ? -1 : 1) * m_sizes.nLabelWidth / 2;
        if (std::abs(down) < kStraight)
            m_labels.Write({pt.x, pt.y - m_sizes.nLabelHeight / 2}, side | TA_TOP, text);
        else
            m_labels.Write(pt, side | (down < 0 ? TA_BOTTOM : TA_TOP), text);
    }

    // ---- radii

    // The left scale runs to the right of the centre and draws the rings, the right one down from it. Either the rings
    // are drawn or their labels written.
    void DrawRings(const AxisRef& axis)
    {
        if (!axis.scale.bInUse || !axis.settings.HasTicks()) return;
        if (axis.scale.bLog) return DrawLogRings(axis);
        const LabelUnits units = c.InLabelUnits(axis);
        LinearTicks ticks(units, units.dMinorStep, false);
        const double extent = axis.scale.dExtent * axis.scale.dScale;
        if (!(extent / ticks.PixelStep() < kMostRings) || !(units.dMajorStep > 0)) return;
        double last = -kRingDistance;
        for (int n = 0; n < kMostRings && ticks.Value() < units.dMax; ++n, ticks.Next()) {
            const double value = ticks.Value() / units.dFactor, place = (value - axis.scale.dMin) * axis.scale.dScale;
            if (place <= 0 || (m_bWedges && value < 0)) continue;
            if (place >= extent - kNearRim) break;
            if (place < last + kRingDistance) continue;
            last = place;
            if (!IsLabelled(ticks.Value() * 100 / units.dMajorStep))
                DrawMinorRing(axis, value);
            else if (axis.IsRight() || ticks.Value() + units.dMinorStep / 100 < units.dMax)
                m_bTexts ? WriteRadius(axis, value, c.TickText(axis, units, ticks.Value())) : DrawMajorRing(axis, value);
        }
    }

    void DrawLogRings(const AxisRef& axis)
    {
        for (const LogTick& tick : LogTicks({axis.scale.dMin, axis.scale.dMax})) {
            const double place = (tick.dLog - axis.scale.dMin) * axis.scale.dScale;
            if (place <= 0 || place >= axis.scale.dExtent * axis.scale.dScale - kNearRim) continue;
            if (!tick.bLabelled) {
                DrawMinorRing(axis, tick.Value());
                continue;
            }
            if (!m_bTexts) {
                DrawMajorRing(axis, tick.Value());
                continue;
            }
            std::wstring label = PlainLogText(tick, 0);
            if (axis.settings.bLabelRequest) RequestLabel(c, int(axis.kind), axis.nAxis, tick.Value(), label);
            WriteRadius(axis, tick.Value(), label);
        }
    }

    static bool IsLabelled(double dSteps)
    {
        return std::abs(dSteps - std::round(dSteps)) <= 0.04;
    }

    const ValueCurves& CurvesOf(const AxisRef& axis) const { return axis.IsRight() ? m_right : m_left; }

    void DrawMark(POINT pt, int nHalfWidth, int nHalfHeight)
    {
        MoveToEx(m_hDC, pt.x - nHalfWidth, pt.y - nHalfHeight, nullptr);
        LineTo(m_hDC, pt.x + nHalfWidth, pt.y + nHalfHeight);
    }

    // A scale below the circle repeats that of the wedges.
    bool HasScaleBelow() const { return m_bWedges && c.m_aRYAxis[0].HasTicks(); }
    int  ScaleBelow() const { return m_square.bottom + m_sizes.nTextHeight; }

    bool OwnsRings(const AxisRef& axis) const { return !axis.IsRight() || !c.m_aYScale[AxisPos{}].bInUse || !c.m_aYAxis[0].HasTicks(); }

    void DrawMajorRing(const AxisRef& axis, double dValue)
    {
        const POINT pt = CurvesOf(axis).ReadingPlace(dValue);
        m_pens.Select(HasRings() ? AxisPens::Grid : AxisPens::Tick);
        if (HasRings() && OwnsRings(axis))
            CurvesOf(axis).Draw(CurvesOf(axis).Ring(dValue));
        else if (axis.IsRight())
            DrawMark(pt, m_sizes.nTextWidth / 3, 0);
        else
            DrawMark(pt, 0, m_sizes.nTextHeight / 8);
        if (!axis.IsRight() && HasScaleBelow()) DrawMark({pt.x, ScaleBelow()}, 0, m_sizes.nTextHeight / 8);
    }

    void WriteRadius(const AxisRef& axis, double dValue, const std::wstring& label)
    {
        const POINT pt = CurvesOf(axis).ReadingPlace(dValue);
        if (axis.IsRight()) {
            m_labels.Write({m_centre.x + m_sizes.nTextWidth, pt.y - Scale(m_sizes.nTextHeight, 0.4f)}, TA_LEFT | TA_TOP, label);
            return;
        }
        const int below = m_sizes.nTextHeight / 5;
        if (!m_bWedges || dValue > 0) m_labels.Write({pt.x, m_centre.y + below}, TA_CENTER | TA_TOP, label); // the hub hides the first
        if (HasScaleBelow()) m_labels.Write({pt.x, ScaleBelow() + below}, TA_CENTER | TA_TOP, label);
    }

    void DrawMinorRing(const AxisRef& axis, double dValue)
    {
        if (m_bTexts || axis.settings.nTickMarks == kLabelledTicksOnly) return;
        const POINT pt = CurvesOf(axis).ReadingPlace(dValue);
        m_pens.Select(AxisPens::MinorGrid);
        if (axis.IsRight()) return DrawMark(pt, m_sizes.nTextWidth / 4, 0);
        if (axis.settings.bExtendTicks && HasRings())
            m_left.Draw(m_left.Ring(dValue));
        else
            DrawMark(pt, 0, m_sizes.nTextHeight / 10);
        if (HasScaleBelow()) DrawMark({pt.x, ScaleBelow()}, 0, m_sizes.nTextHeight / 10);
    }

    // ---- the hub of stacked wedges

    // Over a picture or gradient the hub takes the colour in which that starts, where there is one.
    COLORREF HubColor() const
    {
        if (c.m_Colors.crGraphBack != kNoFill) return c.m_Colors.crGraphBack;
        if (!c.m_bBitmapGradientMode) return c.m_Colors.crDeskBack;
        const AreaBackground& graph = c.m_aGraphBackground[0];
        const AreaBackground& shown = graph.nGradientStyle || graph.nBitmapStyle ? graph : c.m_DeskBackground;
        return shown.nGradientStyle ? shown.crGradientStart : 1;
    }

    SIZE HubSize() const { return {ToInt((m_square.right - m_square.left) / 21.9), ToInt((m_square.bottom - m_square.top) / 21.9)}; }

    void DrawHub()
    {
        const auto [rx, ry] = HubSize();
        m_pens.Select(AxisPens::Tick);
        if (HubColor() != 1)
            SelectCachedBrush(c, m_hDC, HubColor());
        else
            SelectObject(m_hDC, GetStockObject(HOLLOW_BRUSH));
        Ellipse(m_hDC, m_centre.x - rx, m_centre.y - ry, m_centre.x + rx, m_centre.y + ry);
        WriteCaption();
        if (!HasScaleBelow()) return;
        const int y = ScaleBelow() + m_sizes.nTextHeight / 10;
        MoveToEx(m_hDC, m_centre.x + rx, y, nullptr);
        LineTo(m_hDC, m_square.right, y);
    }

    // In the hub, or below the circle where it would not fit.
    void WriteCaption()
    {
        std::wstring caption = c.m_strWidestValueText;
        const float size = c.Look().nFontSize ? 1.0f : c.m_bFixedFontSize ? 0.95f : 0.85f;
        const int height = Scale(m_sizes.nLabelHeight, size), width = Scale(m_sizes.nLabelWidth, size);
        GridLabels label(c, m_hDC, height, width);
        const std::size_t separator = caption.find(c.Separator());
        const bool twoLines = separator != caption.npos;
        const std::wstring first = caption.substr(0, separator), second = twoLines ? caption.substr(separator + 1) : std::wstring();
        const SIZE hub = HubSize();
        if (std::max(label.Measure(first), label.Measure(second)) > 2 * hub.cx + width || (twoLines ? 2 : 1) * height > 2 * hub.cy + height / 2) {
            if (twoLines) caption[separator] = L' ';
            label.Write({m_centre.x - hub.cx - width, ScaleBelow()}, TA_RIGHT | TA_TOP, caption);
        } else if (twoLines) {
            label.Write(m_centre, TA_CENTER | TA_BOTTOM, first);
            label.Write(m_centre, TA_CENTER | TA_TOP, second);
        } else {
            label.Write({m_centre.x, m_centre.y + height / 2}, TA_CENTER | TA_BOTTOM, caption);
        }
    }

    BaseGrph&         c;
    const HDC         m_hDC;
    const TextSizes&  m_sizes;
    const RECT&       m_square;
    AxisPens          m_pens;
    GridLabels        m_labels;
    const ValueCurves m_left, m_right;
    const POINT       m_centre;
    const bool        m_bWedges;
    bool              m_bTexts = false; // of the rings
    const DegreeSteps m_steps = FindDegreeSteps(c);
};

} // namespace

void DrawPolarGrid(BaseGrph& chart, HDC hDC, bool bDegrees)
{
    PolarGrid(chart, hDC).Draw(bDegrees);
}

void WriteRadii(BaseGrph& chart, HDC hDC, bool bDegrees)
{
    PolarGrid(chart, hDC).WriteRadii(bDegrees);
}
