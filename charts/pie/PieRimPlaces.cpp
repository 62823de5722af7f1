#include "charts/pie/PieLabels.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kMostLabels = 60, kMostRounds = 120;
constexpr double kFarthest = 1.0; // radians from a slice to its label

// Labels that crowd push each other aside along the rim, each as far as the next one lets it. Straight lines
// lead back to their slices. They can't cross: labels keep the order of the slices.
class RimSpreader {
public:
    RimSpreader(std::vector<SliceLabel>& labels, const PieLabels& texts, const PieShape& shape, const RECT& rcRoom, SIZE font)
        : m_labels(labels), m_texts(texts), m_shape(shape), m_room(rcRoom), m_font(font)
    {
    }

    bool Run(double dReach)
    {
        m_dReach = dReach;
        m_spots.clear();
        for (const SliceLabel& label : m_labels) m_spots.push_back(SpotAt(label, label.dAngle));
        int rounds = 0;
        while (!PushApart())
            if (++rounds > kMostRounds) return false;
        for (std::size_t n = 0; n < m_labels.size(); ++n)
            if (std::abs(m_spots[n].dAngle - m_labels[n].dAngle) > kFarthest) return false;
        for (std::size_t n = 0; n < m_labels.size(); ++n) {
            const POINT rim = m_labels[n].ptRim;
            static_cast<LabelLine&>(m_labels[n]) = m_spots[n].line;
            m_labels[n].ptRim = rim;
            m_labels[n].ptEnd = m_labels[n].ptAnchor;
        }
        return true;
    }

private:
    struct Spot {
        double    dAngle;
        LabelLine line;
        RECT      rc;
    };

    Spot SpotAt(const SliceLabel& label, double dAngle) const
    {
        const LabelLine line = m_texts.FindLine(label, dAngle, m_shape, m_dReach);
        const int width = label.nWidth + 3 * m_font.cx / 2, inset = m_font.cy / 12; // a letter apart
        const int left = line.bRight ? line.ptText.x : line.ptText.x - width;
        return {dAngle, line, {left, line.ptText.y + inset, left + width, line.ptText.y + m_font.cy - inset}};
    }

    void Move(std::size_t n, double dBy) { m_spots[n] = SpotAt(m_labels[n], m_spots[n].dAngle + dBy); }

    bool IsInRoom(const RECT& rc) const
    {
        return rc.left >= m_room.left && rc.right <= m_room.right && rc.top >= m_room.top && rc.bottom <= m_room.bottom;
    }

    // True when nothing is left to do.
    bool PushApart()
    {
        bool clear = true;
        const std::size_t count = m_spots.size();
        for (std::size_t n = 0; n < count; ++n)
            for (std::size_t further = 1; further <= count / 2; ++further) { // long ones at the top meet others than the next
                const std::size_t next = (n + further) % count;
                const double push = FindOverlap(m_spots[n], m_spots[next]) / 2;
                if (push <= 0) continue;
                clear = false;
                Move(n, push);
                Move(next, -push);
            }
        for (std::size_t n = 0; n < m_spots.size(); ++n) {
            const double back = m_labels[n].dAngle - m_spots[n].dAngle;
            if (IsInRoom(m_spots[n].rc) || back == 0) continue;
            clear = false;
            Move(n, std::abs(back) < kLeastPush ? back : std::copysign(std::max(std::abs(back) / 4, kLeastPush), back));
        }
        return clear;
    }

    // How much further along the rim the second one would be clear of the first, in radians.
    double FindOverlap(const Spot& first, const Spot& second) const
    {
        const int x = std::min(first.rc.right, second.rc.right) - std::max(first.rc.left, second.rc.left);
        const int y = std::min(first.rc.bottom, second.rc.bottom) - std::max(first.rc.top, second.rc.top);
        if (x <= 0 || y <= 0) return 0;
        const double across = std::abs(std::sin(first.dAngle)) * m_shape.rx, down = std::abs(std::cos(first.dAngle)) * m_shape.ry;
        return std::clamp(std::min(x / std::max(across, 1.0), y / std::max(down, 1.0)), kLeastPush, 0.1);
    }

    static constexpr double kLeastPush = 0.005;

    std::vector<SliceLabel>& m_labels;
    const PieLabels&         m_texts;
    const PieShape&          m_shape;
    const RECT               m_room;
    const SIZE               m_font;
    double                   m_dReach = 1;
    std::vector<Spot>        m_spots; // of the labels
};

} // namespace

bool SpreadAlongRim(std::vector<SliceLabel>& labels, const PieLabels& texts, const PieShape& shape, const RECT& rcRoom, SIZE font)
{
    const int count = int(labels.size()), lines = (rcRoom.bottom - rcRoom.top) / std::max(int(font.cy), 1);
    if (count < 2 || count > std::min(2 * lines, kMostLabels)) return false;
    RimSpreader spreader(labels, texts, shape, rcRoom, font);
    for (const double reach : {1.0, 2.0, 3.0})
        if (spreader.Run(reach)) return true;
    return false;
}
