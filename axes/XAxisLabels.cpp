#include "axes/NumberText.h"
#include "axes/XAxisDrawer.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/BaseMetrics.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"
#include "render/TextSize.h"

#include <algorithm>

TickLabel XAxisDrawer::FormLabel(const Tick& tick)
{
    const LogLabel text = IsLog() ? c.LogTickText(m_axis, tick.log) : LogLabel{c.TickText(m_axis, m_units, tick.dValue), {}, {}, {}};
    return MeasureTickLabel(c, text, m_nLabelHeight, m_nLabelWidth, IsUpright());
}

int XAxisDrawer::MeasureLabels()
{
    const double spacing = c.m_TextSizes.nTextHeight * c.m_dExtraXAxisGap + c.m_TextSizes.nTextHeight * c.m_dExtraXAxisGap2;
    const int gap = std::clamp(ToInt(spacing), -c.m_Picture.nLogicalHeight, c.m_Picture.nLogicalHeight);
    if (!IsUpright()) return m_nLabelHeight + gap; // one line
    int longest = 0;
    if (HasLabels())
        for (const Tick& tick : FindTicks())
            // The plot has not got its width yet, and the linear ticks go on to the end of the picture.
            if (tick.bLabelled && (IsLog() || tick.dValue <= m_units.dMax + m_units.dMajorStep * 1e-9)) longest = std::max(longest, FormLabel(tick).nLength);
    return longest + gap;
}

int BaseGrph::MeasureXAxisLabels(const AxisRef& axis)
{
    return axis.scale.bInUse || axis.IsExtra() ? XAxisDrawer(*this, axis).MeasureLabels() : 0;
}

// Labels of a linear scale that read across become narrower, and lower with it, until they fit between two ticks.
void XAxisDrawer::FitLabelFont()
{
    const NumberStyle style = AxisNumberStyle(c, m_axis.settings, m_axis.mask, m_axis.scale.nDecimals, m_axis.IsY() ? m_units.nExponent : 0);
    const std::size_t longest = std::max(FormatNumber(m_units.dMin, style).size(), FormatNumber(m_units.dMax, style).size()) + 3;
    const int step = ToInt(m_units.dMajorStep / 100 * m_units.dScale);
    if (double(longest) * m_nLabelWidth <= step) return;
    m_nLabelWidth = std::max(step / int(longest), 1);
    m_nLabelHeight = std::max(ToInt(m_nLabelWidth / double(kCharacterShape) * c.m_Picture.fPixelAspect), 1);
}

// On a logarithmic scale labels are left out where they would meet: first of the decades, evenly, and
// then of what stands between them.
std::vector<XAxisDrawer::Label> XAxisDrawer::PlaceLabels(const std::vector<Tick>& ticks)
{
    // Powers of ten start left of their tick, with a mantissa further left.
    const bool mantissas = std::any_of(ticks.begin(), ticks.end(), [](const Tick& tick) { return tick.bLabelled && !tick.log.IsDecade(); });
    std::vector<Label> labels;
    for (const Tick& tick : ticks) {
        if (!tick.bLabelled) continue;
        TickLabel text = FormLabel(tick);
        const int length = IsUpright() ? ToInt(m_nLabelHeight / c.m_Picture.fPixelAspect) : text.nLength;
        const int start = tick.x - (IsUpright() || text.aPieces.size() < 2 ? length / 2 : (mantissas ? 2 : 1) * c.m_TextSizes.nTextWidth);
        const int left = IsUpright() ? start : KeepInPicture(c, start, length);
        labels.push_back({&tick, std::move(text), left, left + length});
    }
    if (!IsLog()) { // the outermost may have been moved
        const auto meets = [&](const Label& label, const Label& next) { return label.Meets(next, -m_nLabelWidth / 4); };
        if (IsBackToBack()) std::ranges::sort(labels, {}, &Label::nLeft);
        if (!IsUpright()) labels.erase(std::unique(labels.begin(), labels.end(), meets), labels.end());
        return labels;
    }

    const int air = IsUpright() ? 0 : m_nLabelWidth / 2;
    std::vector<Label> placed;
    for (const int step : {1, 2, 5, 10, 20, 50, 100, 200, 500}) {
        placed.clear();
        const auto isDue = [&](const Label& label) { return label.pTick->log.IsDecade() && std::lround(label.pTick->log.dLog) % step == 0; };
        std::copy_if(labels.begin(), labels.end(), std::back_inserter(placed), isDue);
        const auto meet = [&](const Label& a, const Label& b) { return a.Meets(b, air); };
        if (std::adjacent_find(placed.begin(), placed.end(), meet) == placed.end()) break;
    }
    for (Label& label : labels) {
        const auto meets = [&](const Label& other) { return label.Meets(other, air); };
        if (!label.pTick->log.IsDecade() && std::none_of(placed.begin(), placed.end(), meets)) placed.push_back(label);
    }
    return placed;
}

int XAxisDrawer::FindLabelY() const
{
    if (m_axis.IsY()) return m_bAtTop ? Down(c.m_Rooms.Top.nGap / 2 + m_nLabelHeight) : Down(c.m_Rooms.Bottom.nGap / 2);
    const int height = c.m_TextSizes.nTextHeight, extra = ToInt(height * c.m_dExtraXAxisGap2);
    int gap = (m_axis.IsTop() ? c.m_Rooms.Top : c.m_Rooms.Bottom).nGap;
    if (!gap && m_axis.IsExtra()) gap = height;
    return Down(extra + (IsUpright() ? gap / 2 + Scale(height, 0.2f) : m_bAtTop ? gap + Scale(height, 0.3f) + SizeAxisLabels(c).nHeight - height : gap / 2));
}

void XAxisDrawer::DrawLabels(const std::vector<Tick>& ticks)
{
    if (!IsUpright() && !IsLog()) FitLabelFont();

    m_nLabelY = FindLabelY();

    SetAxisTextColors(c, m_hDC, m_axis.settings.crColor);
    const FontChoice& font = c.Look().LabelFont;
    const CFont raised = CreateChartFont(c, Scale(m_nLabelHeight, kRaisedSize), Scale(m_nLabelWidth, kRaisedSize), font, m_nEscapement);
    const CSelected selected(m_hDC, CreateChartFont(c, m_nLabelHeight, m_nLabelWidth, font, m_nEscapement));
    for (const Label& label : PlaceLabels(ticks)) DrawLabel(label, raised);
}

// Of an upright text the end that is nearer to the axis stands at the label's place.
void XAxisDrawer::DrawLabel(const Label& label, HFONT hRaised)
{
    const int length = label.text.nLength;
    const bool single = label.text.aPieces.size() == 1, upward = m_nEscapement == 900;
    int x = single ? label.nLeft + length / 2 : label.nLeft, y = m_nLabelY;
    if (IsUpright()) {
        const int across = upward == m_bAtTop ? Scale(m_nLabelWidth, 1.25f) : m_nLabelWidth;
        const int letters = ToInt(0.8 * m_nLabelHeight / c.m_Picture.fPixelAspect), width = c.m_Picture.nLogicalWidth;
        x = upward ? std::clamp(label.pTick->x - across, 0, width - letters) : std::clamp(label.pTick->x + across, letters, width);
        if (upward != m_bAtTop) y = Down(std::abs(m_nLabelY - m_y) + length);
    }
    const RECT rc = !IsUpright() ? RECT{label.nLeft, y, label.nRight, y + m_nLabelHeight}
                    : upward     ? RECT{x, y - length, x + 2 * m_nLabelWidth, y}
                                 : RECT{x - 2 * m_nLabelWidth, y, x, y + length};

    SetTextAlign(m_hDC, TA_TOP | (IsUpright() || !single ? TA_LEFT : TA_CENTER));
    for (const TickLabel::Piece& piece : label.text.aPieces) {
        const CSelect font(m_hDC, piece.bRaised ? hRaised : nullptr);
        DrawChartText(c, m_hDC, x, y, piece.strText, c.Look().LabelFont.bBold);
        (IsUpright() ? y : x) += upward ? -piece.nLength : piece.nLength;
    }
    AddLabelHotSpot(*label.pTick, rc);
}

void XAxisDrawer::AddLabelHotSpot(const Tick& tick, const RECT& rc)
{
    if (!(m_axis.IsY() ? c.m_aYAxis[0] : c.m_XAxis).bLabelHotSpots) return;
    const double sign = m_axis.settings.bInvert && tick.dValue != 0 ? -1 : 1;
    const double value = IsLog() ? std::pow(10.0, tick.log.dLog) : sign * tick.dValue * std::pow(10.0, m_units.nExponent);
    c.AddAxisLabelHotSpot(rc, m_axis.IsY() ? CQHS_YAXISLABEL + m_axis.IsRight() : CQHS_XAXISLABEL + m_bAtTop, 0, value);
}
