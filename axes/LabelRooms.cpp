#include "axes/LayoutPass.h"

#include "axes/AxisBands.h"
#include "axes/AxisPlaces.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Fonts.h"
#include "render/TableAnnotations.h"
#include "render/TextSize.h"

#include <algorithm>

// The end of a layout cycle: scales, steps and tick labels in the plot that it has placed, and whether
// they agree with the rooms that were reserved for them.

LayoutPass::Step LayoutPass::FinishCycle()
{
    if (ArePointLabelsTurnedNow() || HasLegendChanged()) return Outcome::NewCycle;
    SetScales();
    c.ComputeAllGridSteps();

    const bool tablesMovedPlot = ReserveTableLabels();
    bool settled = true;
    if (!c.m_bRotated) {
        settled &= MeasureTickLabels(false, tablesMovedPlot);
        settled &= MeasureTickLabels(true, false);
        settled &= !HaveDecimalsChanged();
        settled &= !HaveDatesGrown();
    }
    m_bFirstCycle = false;
    const int left = PlaceYAxes(c, false), right = PlaceYAxes(c, true);
    if (IsGrouped()) settled &= m_rooms.Left.nLabels >= left && m_rooms.Right.nLabels >= right; // titles alone take room too
    if (!settled) {
        if (IsGrouped()) {
            m_rooms.Left.nLabels = left ? left : 2 * m_nLabelWidth;
            if (right || m_abHasLabels[true]) m_rooms.Right.nLabels = right ? right : 2 * m_nLabelWidth;
        }
        return Outcome::NewCycle;
    }
    if (const Step step = FitTurnedLabels()) return step;
    if (const Step step = FitTableTitle()) return step;
    return AcceptScales();
}

bool LayoutPass::ArePointLabelsTurnedNow()
{
    if (m_sizes.bLabelsVertical || !m_sizes.nLabelHeight || !c.m_bPointXAxis || c.m_bRotated || c.m_Picture.bScrollRender) return false;
    const int width = m_rcPlot.right - m_rcPlot.left;
    if (m_sizes.bLabelsStaggered && width >= m_nStaggeredWidth) return false;
    m_nStaggeredWidth = width;
    const bool staggered = m_sizes.bLabelsStaggered;
    c.ChoosePointLabelOrientation();
    return m_sizes.bLabelsVertical || m_sizes.bLabelsStaggered != staggered;
}

bool LayoutPass::HasLegendChanged()
{
    if (c.m_Legend.Arrangement() == kLegendBesideBand || (!m_bTableMovedPlot && m_rooms.Left.nLabels + m_rooms.Right.nLabels == m_nRoomsOfLegend)) return false;
    m_nRoomsOfLegend = m_rooms.Left.nLabels + m_rooms.Right.nLabels;
    c.LayoutLegend(m_rcPlot.right - m_rcPlot.left);
    return c.m_Legend.anHeight != m_anLegendHeight || c.m_Legend.nWidth != m_nLegendWidth;
}

// A scale without extent becomes infinite, one without length 0.
void LayoutPass::SetScales()
{
    const int width = m_rcPlot.right - m_rcPlot.left;
    c.m_XScale.nAxisLength = width;
    const auto set = [](AxisScale& scale, int length) {
        if (scale.bInUse) scale.dScale = length / scale.dExtent;
    };
    if (c.m_bRotated) {
        AxisScale& left = c.m_aYScale[AxisPos{0}];
        c.m_XScale.dScale = left.nAxisLength / c.m_XScale.dExtent;
        set(left, width);
        set(c.m_aRYScale[AxisPos{0}], width);
        return;
    }
    set(c.m_XScale, width);
    set(c.m_TXScale, width);
    for (auto* extra : {&c.m_aExtraXScale, &c.m_aExtraTXScale})
        for (AxisScale& scale : *extra)
            if (scale.dExtent != 0.0) scale.dScale = width / scale.dExtent;
    for (int n = 0; n < c.PositionsInUse(); ++n) {
        const AxisPos pos{n};
        set(c.m_aYScale[pos], c.m_aYScale[pos].nAxisLength);
        set(c.m_aRYScale[pos], c.m_aYScale[pos].nAxisLength);
    }
}

// Tables in line with the points have their row titles where the Y labels are. True when they needed
// more room.
bool LayoutPass::ReserveTableLabels()
{
    const int text = m_sizes.nTextWidth, free = text + text / 2;
    int needed = 0;
    for (const TableAnnotation& table : c.m_aTables) {
        if (!IsTableShown(c, table) || !table.bHeaderColumn || !table.IsAxisSized()) continue;
        const int title = int(table.aColumnWidth.GetAt(0));
        if (HasTable() && table.nLocation == kTableInDataTable) needed = std::max(needed, IsTableOnly() ? title : title - free);
        for (int n = 0; n < c.PositionsInUse() && !IsTableOnly(); ++n) {
            const int axis = c.AxisNumber(AxisPos{n});
            if (table.nLocation == axis + kTableInBand || table.nLocation == axis + kTableBesideBand) needed = std::max(needed, title - free);
        }
    }
    int& room = m_rooms.Left.nLabels;
    if (room >= needed) return false;
    m_anGrowth[0] = needed - room;
    room = needed;
    return true;
}

bool LayoutPass::MeasureTickLabels(bool bRight, bool bTablesMovedPlot)
{
    int& room = (bRight ? m_rooms.Right : m_rooms.Left).nLabels;
    int widest = std::max(m_anGrowth[bRight], room);
    bool settled = true;
    for (int n = 0; n < c.PositionsInUse(); ++n) {
        const AxisRef axis = c.YAxisAt(AxisPos{n}, bRight);
        int width = 0;
        if (TakesLabelRoom(c, axis)) {
            width = c.MeasureYAxisLabels(axis);
            settled &= m_bFirstCycle || width == axis.scale.nLabelWidth;
        } else if (bTablesMovedPlot && m_bFirstCycle) {
            settled = false;
        }
        axis.scale.nLabelWidth = width;
        if (width <= widest || (!width && !bTablesMovedPlot)) continue;
        room = widest = width;
    }
    return settled;
}

// Characters that decimals add to the labels; axes that stand side by side count together.
int LayoutPass::CountDecimals(bool bRight) const
{
    int most = 0;
    PerAxis<int> sums{};
    for (int n = 0; n < c.PositionsInUse(); ++n) {
        const AxisRef axis = c.YAxisAt(AxisPos{n}, bRight);
        const int decimals = axis.scale.nDecimalChars - axis.mask.nMinDecimals;
        if (!IsGrouped()) {
            most = std::max(most, decimals);
        } else if (axis.settings.HasLabels()) {
            int& sum = sums[std::size_t(FindBand(c, AxisPos{n}))];
            most = std::max(most, sum += decimals);
        }
    }
    return most;
}

bool LayoutPass::HaveDecimalsChanged()
{
    bool changed = false;
    const auto compare = [&](int which, int decimals) { changed |= std::exchange(m_anDecimals[which], decimals) != decimals; };
    for (const bool right : {false, true})
        if (m_abHasLabels[right]) {
            changed |= m_bFirstCycle;
            compare(right, CountDecimals(right));
        }
    for (const bool top : {false, true}) {
        const AxisRef x = c.XAxisAt(top);
        const bool upright = c.IsType(CQO_SGRAPH) && c.m_nPointLabelOrientation.host;
        if (!upright || !x.settings.HasLabels() || !(x.scale.bInUse || !top) || HasDates(c, x)) continue;
        changed |= m_bFirstCycle;
        compare(2 + top, x.scale.nDecimalChars);
    }
    return changed;
}

int LayoutPass::MeasureDates()
{
    const bool top = c.m_TXScale.bInUse && HasDates(c, c.XAxisAt(true));
    return std::max(c.DrawDateAxis(kOverData, true), top ? c.DrawDateAxis(kOverData, true, true) : 0);
}

// Upright dates of a scientific graph take other steps, and with them other texts, on another scale.
bool LayoutPass::HaveDatesGrown()
{
    if (!m_nDateLength || c.m_XScale.dScale == m_dDateScale) return false;
    return MeasureDates() > m_nDateLength;
}

// Turned labels may be as high as their points are apart, and a little more. Slanted ones are nearer to each other.
LayoutPass::Step LayoutPass::FitTurnedLabels()
{
    if (!m_sizes.bLabelsVertical || !c.m_bPointXAxis || c.m_XScale.bLog) return {};
    const int room = ToInt(c.m_XScale.dMajorStep / 100 * c.m_XScale.dScale * double(m_sizes.bLabelsSlanted ? 0.82f : 1.428f));
    if (m_sizes.nLabelHeight <= room) return {};
    m_sizes.nLabelHeight = room;
    m_sizes.nLabelWidth = ToInt(room * double(kCharacterShape) / c.m_Picture.fPixelAspect);
    return Outcome::NewCycle;
}

// The title of the X axis stands beside the data table, unless it would get smaller there than the labels.
LayoutPass::Step LayoutPass::FitTableTitle()
{
    if (!HasTable() || m_rooms.bLongXTitle || !m_sizes.nLabelHeight || !c.m_XAxis.HasTitle()) return {};
    const int width = MeasureTextWidth(c, {m_sizes.nLabelHeight, m_sizes.nLabelWidth, c.Look().LabelFont, XTitle(), 2});
    m_rooms.bLongXTitle = width > c.m_rcTable.left - Scale(c.m_Picture.nLogicalWidth, 0.01f);
    return m_rooms.bLongXTitle ? Step(Outcome::NewCycle) : std::nullopt;
}

LayoutPass::Step LayoutPass::AcceptScales() const
{
    const auto isEmpty = [](const AxisScale& scale) { return scale.bInUse && scale.dScale == 0.0; };
    bool empty = isEmpty(c.m_XScale) || isEmpty(c.m_TXScale);
    for (int n = 0; n < c.PositionsInUse(); ++n) empty |= isEmpty(c.m_aYScale[AxisPos{n}]) || isEmpty(c.m_aRYScale[AxisPos{n}]);
    return empty ? Outcome::NoExtent : Outcome::Done;
}
