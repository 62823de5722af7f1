#include "charts/pie/PieLabels.h"
#include "core/Arithmetic.h"
#include "render/LabelPlace.h"
#include "render/SpreadApart.h"

#include <algorithm>
#include <cmath>

namespace {

// Tries to keep the labels of a pie clear of each other. Each attempt starts again from the places beside
// the slices, until one finds room for all. In the first two the labels of two opposite quarters stack up
// or down, the others give way to the side; the next spreads them along the rim; the last sets them in two columns.
class LabelPlacer {
public:
    LabelPlacer(PieChart& pie, std::vector<SliceLabel>& labels)
        : m_pie(pie), m_labels(labels), m_plot(pie.m_rcPlot), m_nHeight(GetPieTextHeight(pie)), m_nWidth(GetPieTextWidth(pie)),
          m_nTop(pie.m_rcPlot.top + (pie.m_Scroll.bSubsets ? m_nHeight : 0)), m_nBottom(pie.m_rcPlot.bottom - (HasSmallSlices(pie) ? m_nHeight : 0)),
          m_nStepX(std::max(m_nWidth, 1)), m_nStepY(std::max(pie.m_Picture.nOutputHeight / 200, 1))
    {
    }

    bool Run(const PieLabels& texts, const PieShape& shape)
    {
        if (PlaceBesideSlices(false) || PlaceBesideSlices(true)) return false;
        if (!SpreadAlongRim(m_labels, texts, shape, {m_plot.left, m_nTop, m_plot.right, m_nBottom}, {m_nWidth, m_nHeight})) PlaceInColumns();
        TurnLines(shape);
        return true;
    }

private:
    RECT AreaAt(const SliceLabel& label, int x, int y, int nInset) const // half a letter apart from others
    {
        const int width = label.nWidth + m_nWidth;
        return {label.bRight ? x : x - width, y + nInset, label.bRight ? x + width : x, y + m_nHeight - nInset};
    }
    bool Take(const RECT& rc)
    {
        RECT place = rc;
        return PlaceLabelRect(m_pie, place, {}, LabelPlace::GivenIfFree);
    }
    void Clear() { m_pie.m_aOccupiedRects.Reset(m_pie.m_Picture.nLogicalWidth, m_pie.m_Picture.nLogicalHeight); }

    bool PlaceBesideSlices(bool bBackward)
    {
        Clear();
        const int count = int(m_labels.size());
        std::vector<POINT> places(m_labels.size());
        for (int n = 0; n < count; ++n) {
            const std::size_t at = std::size_t(bBackward ? count - 1 - n : n);
            const SliceLabel& label = m_labels[at];
            POINT& pt = places[at] = label.ptText;
            // Beside a flat line the text stands at its height.
            if (std::abs(label.dSlope) < 0.3) {
                pt.x += label.bRight ? m_nWidth / 2 : -m_nWidth / 2;
                pt.y += (label.bUpper ? 1 : -1) * m_nHeight / 2;
            }
            if (Take(AreaAt(label, pt.x, pt.y, m_nHeight / 12))) continue;
            const bool stacks = (label.bRight == label.bUpper) != bBackward;
            if (!(stacks ? Stack(label, pt) : GiveWay(label, pt))) return false;
        }
        for (std::size_t n = 0; n < places.size(); ++n) m_labels[n].ptText = places[n];
        return true;
    }

    // Away from the middle of the pie, up or down. The line to a label that moves must not run through others.
    bool Stack(const SliceLabel& label, POINT& pt)
    {
        const int x = label.ptAnchor.x, y = label.ptAnchor.y;
        for (const int step = label.bUpper ? -m_nStepY : m_nStepY; pt.y >= m_nTop && pt.y + m_nHeight <= m_nBottom;) {
            pt.y += step;
            const RECT line = label.bUpper ? RECT{x - 1, pt.y + m_nHeight, x + 1, y} : RECT{x - 1, y, x + 1, pt.y};
            if (!Take(AreaAt(label, pt.x, pt.y, m_nHeight / 12))) continue;
            return pt.y >= m_nTop && pt.y + m_nHeight <= m_nBottom && (line.bottom <= line.top || Take(line));
        }
        return false;
    }

    // Outward, and a little nearer to the level of the pie's middle each time.
    bool GiveWay(const SliceLabel& label, POINT& pt)
    {
        const int outward = label.bRight ? 1 : -1, slant = std::max(m_nHeight / 12, 1) * (label.bUpper ? 1 : -1);
        const int from = pt.x;
        for (int j = 0; j < kMostSteps; ++j) {
            pt.x = from + outward * j * m_nStepX;
            const RECT area = AreaAt(label, pt.x, pt.y + (j + 1) * slant, m_nHeight / 12);
            if (area.left < m_plot.left || area.right > m_plot.right) return false;
            const RECT line{std::min<LONG>(from, pt.x), label.ptAnchor.y - 1, std::max<LONG>(from, pt.x), label.ptAnchor.y + 1};
            if (!m_pie.m_aOccupiedRects.IsFree(line)) return false;
            if (!Take(area)) continue;
            m_pie.m_aOccupiedRects.Add(line);
            pt = {pt.x + outward * (m_nWidth / 4), pt.y + (j + 1) * slant};
            return true;
        }
        return false;
    }

    void PlaceInColumns()
    {
        for (const bool right : {false, true}) {
            std::vector<SliceLabel*> column;
            for (SliceLabel& label : m_labels)
                if (label.bRight == right) column.push_back(&label);
            const auto below12 = [](const SliceLabel* label) { // downward along the rim
                if (!label->bRight) return -label->dAngle;
                return label->bUpper ? label->dAngle : label->dAngle + kFullCircle;
            };
            std::stable_sort(column.begin(), column.end(), [&](auto* a, auto* b) { return below12(a) < below12(b); });
            ThinOut(column);
            PlaceColumn(column);
        }
    }

    // Where lines would cover each other, every stretch of the rim names its largest slice only.
    void ThinOut(std::vector<SliceLabel*>& column) const
    {
        const std::size_t count = column.size(), lines = std::size_t(std::max((m_nBottom - m_nTop) / m_nHeight, 1));
        if (count <= lines * 4 / 3) return; // letters don't fill their lines
        for (SliceLabel* label : column) label->bLeftOut = true;
        for (std::size_t n = 0; n < lines; ++n) {
            const auto at = [&](std::size_t line) { return column.begin() + std::ptrdiff_t(line * count / lines); };
            column[n] = *std::max_element(at(n), at(n + 1), [](auto* a, auto* b) { return a->pSlice->dValue < b->pSlice->dValue; });
            column[n]->bLeftOut = false;
        }
        column.resize(lines);
    }

    // Each label as near to the level of its slice as the others allow.
    void PlaceColumn(const std::vector<SliceLabel*>& column)
    {
        const int count = int(column.size());
        const double room = std::max(m_nBottom - m_nTop - m_nHeight, 0), line = count > 1 ? std::min(double(m_nHeight), room / (count - 1)) : 0;
        std::vector<double> wanted;
        int widest = 0;
        for (const SliceLabel* label : column) {
            wanted.push_back(label->ptAnchor.y - m_nHeight / 2);
            widest = std::max(widest, label->nWidth);
        }
        const std::vector<double> tops = SpreadApart(wanted, line, m_nTop, m_nTop + room);
        const int inset = m_nWidth + widest;
        for (std::size_t n = 0; n < column.size(); ++n) {
            SliceLabel& label = *column[n];
            label.ptText = {label.bRight ? m_plot.right - inset : m_plot.left + inset, ToInt(tops[n])};
            label.ptEnd = {label.ptText.x, label.ptText.y + m_nHeight / 2};
        }
    }

    void TurnLines(const PieShape& shape)
    {
        for (const bool right : {false, true}) {
            std::vector<SliceLabel*> side;
            for (SliceLabel& label : m_labels)
                if (label.bRight == right && !label.bLeftOut) side.push_back(&label);
            std::stable_sort(side.begin(), side.end(), [](auto* a, auto* b) { return a->ptText.y < b->ptText.y; });
            int around = 0;
            for (SliceLabel* label : side) TurnLine(*label, shape, false, around);
            std::reverse(side.begin(), side.end());
            around = 0;
            for (SliceLabel* label : side) TurnLine(*label, shape, true, around);
        }
    }

    // A line is straight where it can reach its text without touching the pie. Else it turns where it just
    // gets past, outside those that turn below it, or above it.
    void TurnLine(SliceLabel& label, const PieShape& shape, bool bDown, int& nAround) const
    {
        const double x = (label.ptRim.x - shape.cx) / shape.rx, y = (label.ptRim.y - shape.cy) / shape.ry, rim = std::hypot(x, y);
        const double textX = (label.ptEnd.x - shape.cx) / shape.rx, textY = (label.ptEnd.y - shape.cy) / shape.ry;
        if ((textY > y) != bDown || rim == 0) return;
        double turn = 1;
        if (x * (textX - x) + y * (textY - y) < 0) {
            const double circle = rim * (1 + 0.012 * ++nAround), away = std::acos(std::min(circle / std::hypot(textX, textY), 1.0));
            const double between = std::acos(std::clamp((x * textX + y * textY) / (rim * std::hypot(textX, textY)), -1.0, 1.0)) - away;
            turn = std::clamp(circle / rim / std::cos(std::clamp(between, 0.0, 1.2)), 1.0, 1.6);
        }
        label.ptAnchor = {ToInt(shape.cx + x * turn * shape.rx), ToInt(shape.cy + y * turn * shape.ry)};
    }

    static constexpr int kMostSteps = 30; // to the side

    PieChart&                m_pie;
    std::vector<SliceLabel>& m_labels;
    const RECT               m_plot;
    const int                m_nHeight, m_nWidth; // font
    const int                m_nTop, m_nBottom;   // between the title and the line of small slices
    const int                m_nStepX, m_nStepY;
};

} // namespace

bool PlaceSliceLabels(PieChart& pie, std::vector<SliceLabel>& labels, const PieLabels& texts, const PieShape& shape)
{
    return LabelPlacer(pie, labels).Run(texts, shape);
}
