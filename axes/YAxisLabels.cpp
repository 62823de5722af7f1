#include "axes/AxisPlaces.h"
#include "axes/AxisTitles.h"
#include "axes/YAxisDrawer.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/TableAnnotations.h"
#include "render/TextOutput.h"

#include <algorithm>

namespace {

// Labels are drawn from the lower end upward; one that would meet the last is left out.
class LabelThinner {
public:
    bool HasRoom(int y, int nLength, const LogTick& tick)
    {
        if (tick.nDecade == m_nFullDecade) return false;
        const bool room = y + (nLength + m_nLength) / 2 <= m_y;
        if (room) {
            m_y = y;
            m_nLength = nLength;
        } else if (tick.Mantissa() > 8) {
            m_nFullDecade = tick.nDecade; // 10 without 9 looks like a gap in the scale
        }
        return room;
    }

private:
    int m_y = kFarAway;
    int m_nLength = 0;
    int m_nFullDecade = -kFarAway;
};

} // namespace

bool YAxisDrawer::HasSeveralBands() const
{
    return c.m_aGroupsInUse.empty() ? c.PositionsInUse() > 1 : c.m_aGroupsInUse.size() > 1;
}

int YAxisDrawer::LabelX() const
{
    const int width = c.m_TextSizes.nTextWidth;
    if (IsInside()) return Across(-width);
    int outward = width + m_nShadow + ToInt(width * c.m_dYLabelOffset);
    if (m_axis.scale.bLog && m_bAtRight && m_nTickMarks == kTicksOutside) outward += width / 2;
    if (m_bVertical) outward += UprightLabelRoom(c) - width;
    return Across(outward);
}

// Upper edge of a label. Labels at the ends of a band may reach into the next one, but not when labels
// are in the way there, or the lines of axes that stand side by side.
int YAxisDrawer::LabelY(double y) const
{
    const int place = ToInt(y), half = m_nLabelHeight / 2, beyond = Scale(m_nLabelHeight, 0.15f);
    if (IsInside() && !m_bVertical) return std::max<int>(std::min<int>(place - half, m_band.bottom - m_nLabelHeight), m_band.top);
    if (HasSeveralBands() && c.m_nMultiAxesStyle == 0 && (c.m_bYLabelsOverlap || c.HasAxisGroups())) {
        if (place - half < m_band.top) return m_band.top - beyond;
        if (place + half > m_band.bottom) return m_band.bottom - m_nLabelHeight + beyond;
    }
    return std::max(place - half, -beyond); // whole where no title stands above the plot
}

// Middle of an upright label. Those at the ends keep to their band where another one touches it, and off what stands around the axes.
int YAxisDrawer::UprightLabelY(double y, int nLength) const
{
    const int half = nLength / 2;
    const bool tables = std::ranges::any_of(c.m_aTables, [&](const TableAnnotation& table) { return table.IsBesideBand() && IsTableShown(c, table); });
    RECT room = IsInside() || tables || HasSeveralBands() ? m_band : c.m_Rooms.rcAxes;
    if (HasSeveralBands() && c.m_nMultiAxesStyle == 1) InflateRect(&room, 0, c.m_TextSizes.nTextHeight * c.m_nAxisGapPercent / 200); // half of the gap between them
    const auto beyond = [&](const GivenRoom& axes) { // X values, and a title beside the data table, may begin right at the edge
        return c.m_TextSizes.nTextHeight / (axes.nAxes && (!c.m_bPointXAxis || c.m_fPointMargin < 0.5f || c.HasDataTable()) ? 2 : 1);
    };
    const int top = std::max<int>(room.top, c.m_rcPlot.top - beyond(c.m_Rooms.Above)), bottom = std::min<int>(room.bottom, c.m_rcPlot.bottom + beyond(c.m_Rooms.Below));
    return std::max(std::min(ToInt(y), bottom - half), top + half);
}

TickLabel YAxisDrawer::FormLabel(const Tick& tick)
{
    const LogLabel text = m_axis.scale.bLog ? c.LogTickText(m_axis, tick.log) : LogLabel{c.TickText(m_axis, m_units, tick.dValue), {}, {}, {}};
    return MeasureTickLabel(c, text, m_nLabelHeight, m_nLabelWidth, m_bVertical);
}

void YAxisDrawer::DrawLabels(const std::vector<Tick>& ticks)
{
    SetAxisTextColors(c, m_hDC, m_axis.settings.crColor);
    SetTextAlign(m_hDC, TA_TOP | (EndsAtAxis() ? TA_RIGHT : TA_LEFT));

    const FontChoice& font = c.Look().LabelFont;
    const int escapement = !m_bVertical ? 0 : m_bAtRight ? 2700 : 900;
    const CFont raised = CreateChartFont(c, Scale(m_nLabelHeight, kRaisedSize), Scale(m_nLabelWidth, kRaisedSize), font, escapement);
    const CSelected selected(m_hDC, CreateChartFont(c, m_nLabelHeight, m_nLabelWidth, font, escapement));
    const int titleEnd = m_bVertical && c.m_bYAxisTitlesAtTop ? m_band.top + MeasureTitle() : -kFarAway;

    LabelThinner thinner;
    const int x = LabelX();
    for (const Tick& tick : ticks) {
        if (!tick.bLabelled) continue;
        const TickLabel label = FormLabel(tick);
        if (m_bVertical && HasSeveralBands() && label.nLength > m_band.bottom - m_band.top) continue; // would end in the next one
        int y = m_bVertical ? UprightLabelY(tick.y, label.nLength) : LabelY(tick.y);
        if (!thinner.HasRoom(y, m_bVertical ? label.nLength : Scale(m_nLabelHeight, 0.8f), tick.log)) continue;
        if (m_bVertical) {
            if (titleEnd >= y - label.nLength / 2) continue;
            y += m_bAtRight ? -label.nLength / 2 : label.nLength / 2;
        }
        DrawLabel(label, x, y, raised);
        AddLabelHotSpot(tick, x, y, label.nLength);
    }
}

int YAxisDrawer::MeasureTitle()
{
    const int height = Scale(c.m_TextSizes.nTextHeight, c.m_FontFactors.fAxisTitles);
    const int width = Scale(c.m_TextSizes.nTextWidth, c.m_FontFactors.fAxisTitles);
    return Scale(MeasureTextWidth(c, {height, width, c.Look().LabelFont, ParseYTitle(c, m_axis).strText, 1}), c.m_Picture.fPixelAspect);
}

// The pieces follow each other from the end that the text is aligned to.
void YAxisDrawer::DrawLabel(const TickLabel& label, int x, int y, HFONT hRaised)
{
    const auto draw = [&](const TickLabel::Piece& piece) {
        const CSelect font(m_hDC, piece.bRaised ? hRaised : nullptr);
        DrawChartText(c, m_hDC, x, y, piece.strText, c.Look().LabelFont.bBold);
        int& along = m_bVertical ? y : x;
        along += EndsAtAxis() || (m_bVertical && !m_bAtRight) ? -piece.nLength : piece.nLength;
    };
    if (EndsAtAxis())
        std::for_each(label.aPieces.rbegin(), label.aPieces.rend(), draw);
    else
        std::for_each(label.aPieces.begin(), label.aPieces.end(), draw);
}

void YAxisDrawer::AddLabelHotSpot(const Tick& tick, int x, int y, int nLength)
{
    if (!c.m_aYAxis[0].bLabelHotSpots) return;
    RECT rc{x, y, x + nLength, y + m_nLabelHeight};
    if (m_bVertical) {
        const int across = ToInt(m_nLabelHeight / c.m_Picture.fPixelAspect);
        rc = m_bAtRight ? RECT{x - across, y, x, y + nLength} : RECT{x, y - nLength, x + across, y};
    } else if (EndsAtAxis()) {
        OffsetRect(&rc, -nLength, 0);
    }
    const double sign = m_axis.settings.bInvert && tick.dValue != 0 ? -1 : 1;
    const double value = m_axis.scale.bLog ? std::pow(10.0, tick.log.dLog) : sign * tick.dValue * std::pow(10.0, m_units.nExponent);
    c.AddAxisLabelHotSpot(rc, CQHS_YAXISLABEL + m_bAtRight, m_axis.nAxis, value);
}

void BaseGrph::AddAxisLabelHotSpot(const RECT& rc, int nType, int nAxis, double dValue)
{
    constexpr int kMost = 200; // what hosts can read
    if (m_HotSpots.nLabelValues >= kMost) return;
    m_HotSpots.adLabelValues[std::size_t(m_HotSpots.nLabelValues)] = dValue;
    m_HotSpots.aLabels.Add({rc, nType, nAxis, m_HotSpots.nLabelValues++});
}

// Where each label begins stands for the whole of it.
void YAxisDrawer::CheckOverlap()
{
    if (!HasLabels()) return;
    LabelThinner thinner;
    const int x = LabelX(), width = c.m_TextSizes.nTextWidth, half = m_nLabelHeight / 2;
    const int touch = Scale(c.m_Picture.nLogicalHeight, 0.0006f); // that much is not seen
    for (const Tick& tick : FindTicks()) {
        const int y = ToInt(tick.y) - half;
        if (!tick.bLabelled || !thinner.HasRoom(y, Scale(m_nLabelHeight, 0.8f), tick.log)) continue;
        const RECT rc{EndsAtAxis() ? x - width : x, y - half, EndsAtAxis() ? x : x + width, y + half};
        for (RECT other : c.m_aYLabelRects) {
            RECT common, own = rc;
            InflateRect(&own, 0, -touch);
            InflateRect(&other, 0, -touch);
            if (!IntersectRect(&common, &own, &other)) continue;
            c.m_bYLabelsOverlap = 1;
            return;
        }
        c.m_aYLabelRects.Add(rc);
    }
}
