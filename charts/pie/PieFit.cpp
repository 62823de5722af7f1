#include "charts/pie/PieFit.h"

#include "charts/pie/PieDrawing.h"
#include "core/Arithmetic.h"

#include <algorithm>
#include <cmath>

namespace {

// The labels move with the pie, so it is measured again until those that stand out most stay the same.
class PieFitter {
public:
    PieFitter(PieChart& pie, const PieLabels& labels)
        : m_pie(pie), m_labels(labels), m_nLogicalWidth(pie.m_Picture.nLogicalWidth), m_nLogicalHeight(pie.m_Picture.nLogicalHeight),
          m_nText(GetPieTextHeight(pie)), m_nTitle(pie.m_Scroll.bSubsets ? m_nText : 0), m_nLine(HasSmallSlices(pie) ? m_nText : 0),
          m_dRim((pie.IsSolid() ? 0.087 : 0.057) * std::min(m_nLogicalWidth, m_nLogicalHeight))
    {
        m_room.yTop = m_room.yBottom = m_nLogicalHeight / 2;
    }

    FittedPie Fit()
    {
        Measure(true);
        for (int n = 0; n < kMostMeasurings; ++n) {
            const LabelRoom before = m_room;
            Measure(false);
            if (IsSettled(before)) break;
        }
        RECT rc = MakePie(false);
        if (!m_pie.m_nFixedPieSize)
            m_bTooSmall |= !HoldInPlot(rc) || IsTooSmall(rc);
        else if (m_pie.m_nSliceLabelContent != kNoLabels && !HasRoomForLabels())
            m_bTooSmall = true; // for its labels
        return {PieShape(rc, StartOffset(m_pie)), m_bTooSmall};
    }

private:
    static constexpr int kMostMeasurings = 10;

    void Measure(bool bFirst)
    {
        m_room.xLeft = m_room.xRight = m_nLogicalWidth / 2;
        const RECT rc = MakePie(bFirst);
        m_labels.Measure(PieShape(rc, StartOffset(m_pie)), m_room);
    }

    bool IsSettled(const LabelRoom& before) const
    {
        return int(before.dLeft) == int(m_room.dLeft) && int(before.dRight) == int(m_room.dRight) && int(before.dTop) == int(m_room.dTop) &&
               int(before.dBottom) == int(m_room.dBottom);
    }

    RECT MakePie(bool bFirst)
    {
        RECT rc = m_pie.m_rcPlot;
        if (m_pie.m_nSubsets > 1) rc.top += m_nTitle;
        if (!m_pie.IsSolid()) rc.bottom -= Scale(m_nText, 0.3f);
        if (bFirst) {
            const int side = ToInt(m_dRim + m_pie.m_nSliceLabelWidth);
            rc = {rc.left + side, rc.top + ToInt(m_dRim + 3 * m_nText + m_nTitle), rc.right - side, rc.bottom - ToInt(m_dRim + 3 * m_nText + m_nLine)};
        } else {
            FitWidth(rc);
            FitHeight(rc);
        }
        if (m_pie.m_nFixedPieSize) {
            const RECT& plot = m_pie.m_rcPlot;
            double outX = 0, outY = 0; // of slices that are pulled out
            for (const PieSlice& slice : m_pie.m_aSlices) {
                outX = std::max(outX, std::abs(slice.dExplodeX));
                outY = std::max(outY, std::abs(slice.dExplodeY));
            }
            const bool labels = m_pie.m_nSliceLabelContent != kNoLabels;
            const double beside = labels ? m_dRim + 2 * m_nText : std::max(m_nTitle, m_nLine) + (m_pie.IsSolid() ? GetPieThickness(m_pie) : 0);
            const double across = (plot.right - plot.left) / 2 - outX, up = (plot.bottom - plot.top) / 2 - beside - outY;
            const double room = std::min(std::max(across, 1.0), std::max(up, 1.0) / PieAspect(m_pie));
            const int half = ToInt(std::min(m_nLogicalWidth * double(std::clamp(m_pie.m_nFixedPieSize, 1, 100)) / 100, room));
            const POINT middle{(plot.left + plot.right) / 2, (plot.top + plot.bottom) / 2};
            rc = {middle.x - half, middle.y - half, middle.x + half, middle.y + half};
        }
        rc.right = std::max(rc.right, rc.left + 1);
        rc.bottom = std::max(rc.bottom, rc.top + 1);
        m_bTooSmall = IsTooSmall(rc);
        MakeRound(rc);
        m_bTooSmall |= IsTooSmall(rc);
        Centre(rc);
        return rc;
    }

    // The radius at which the outermost labels just meet the edges of the plot.
    void FitWidth(RECT& rc)
    {
        m_pie.m_nPieSideMargin = std::clamp(m_pie.m_nPieSideMargin, 0, 80);
        const int margin = m_pie.m_TextSizes.nTextWidth * m_pie.m_nPieSideMargin; // of the host, who may not know the labels
        m_room.nLeft = std::max(m_room.nLeft, margin);
        m_room.nRight = std::max(m_room.nRight, margin);
        const double width = rc.right - rc.left;
        const double left = m_room.nLeft ? -std::cos(m_room.dLeft) : 0, right = m_room.nRight ? std::cos(m_room.dRight) : 0;
        double radius = width - m_room.nLeft - m_room.nRight;
        if (left + right != 0) radius /= left + right;
        radius = std::min(std::abs(radius), width / 2);
        const double side = m_dRim - radius;
        rc.left += ToInt(std::max(radius * left + m_room.nLeft + side, double(Scale(m_nLogicalWidth, 0.03f))));
        rc.right -= ToInt(std::max(radius * right + m_room.nRight + side, double(Scale(m_nLogicalWidth, 0.06f))));
    }

    void FitHeight(RECT& rc) const
    {
        const double height = rc.bottom - rc.top;
        const double top = std::max(-std::sin(m_room.dTop), 0.0), bottom = std::max(std::sin(m_room.dBottom), 0.0);
        double radius = height - m_room.nTop - m_room.nBottom;
        if (top + bottom != 0) radius /= top + bottom;
        radius = std::min(radius, height / 2);
        const double side = m_dRim - radius;
        rc.top += ToInt(std::max(radius * top + m_room.nTop + side, double(Scale(m_nLogicalHeight, 0.031f)) + 2 * m_nTitle));
        rc.bottom -= ToInt(std::max(radius * bottom + m_room.nBottom + side, double(Scale(m_nLogicalHeight, 0.09f)) + 2 * m_nLine));
    }

    bool HasRoomForLabels() const
    {
        const RECT& plot = m_pie.m_rcPlot;
        return m_room.xLeft >= plot.left && m_room.xRight <= plot.right && m_room.yTop >= plot.top && m_room.yBottom <= plot.bottom;
    }

    bool IsTooSmall(const RECT& rc) const
    {
        const int width = rc.right - rc.left, height = rc.bottom - rc.top;
        return (width < 45 || height < 45) && (width < 0.15 * m_pie.m_Picture.nOutputWidth || height < 0.15 * m_pie.m_Picture.nOutputHeight);
    }

    void MakeRound(RECT& rc) const
    {
        const double width = rc.right - rc.left, height = rc.bottom - rc.top, aspect = PieAspect(m_pie);
        if (height / width > aspect) {
            const int excess = ToInt((height - aspect * width) / 2);
            rc.top += excess;
            rc.bottom -= excess;
        } else {
            const int excess = ToInt((width - height / aspect) / 2);
            rc.left += excess;
            rc.right -= excess;
        }
    }

    // In the middle of the picture, while the labels leave room for that.
    void Centre(RECT& rc) const
    {
        const int margin = m_pie.m_TextSizes.nTextWidth, middle = m_pie.m_Picture.nOutputWidth / 2;
        if (m_pie.m_bShowPieLegend || m_room.xLeft <= m_pie.m_rcPlot.left + margin || m_room.xRight >= m_pie.m_rcPlot.right - margin) return;
        OffsetRect(&rc, -((rc.right - middle) - (middle - rc.left)) / 2, 0);
    }

    // Slices that are pulled out may stand farther out than their labels. Wide ones reach to both sides. False: nothing
    // would be left of the pie.
    bool HoldInPlot(RECT& rc) const
    {
        const RECT& plot = m_pie.m_rcPlot;
        const RECT room{plot.left, plot.top + m_nTitle, plot.right, plot.bottom - m_nLine};
        const double aspect = PieAspect(m_pie);
        const RECT start = rc;
        for (int attempt = 0; attempt < 8; ++attempt) {
            const RECT all = FindExtent(rc);
            const int width = all.right - all.left, height = all.bottom - all.top;
            const int excess = std::max<int>(width - (room.right - room.left), ToInt((height - (room.bottom - room.top)) / aspect));
            if (excess > 0) InflateRect(&rc, -(excess + 1) / 2, -ToInt((excess + 1) / 2 * aspect));
            if (rc.right - rc.left < 2 || rc.bottom - rc.top < 2) {
                rc = start;
                return false;
            }
            if (excess <= 0) OffsetRect(&rc, HoldWithin(all.left, room.left, room.right - width) - all.left, HoldWithin(all.top, room.top, room.bottom - height) - all.top);
        }
        return true;
    }

    RECT FindExtent(const RECT& rc) const
    {
        const PieShape shape(rc, StartOffset(m_pie));
        RECT all = rc;
        for (const PieSlice& slice : m_pie.m_aSlices) {
            if (!slice.dExplodeX && !slice.dExplodeY) continue;
            std::vector<POINT> rim;
            shape.AddRim(rim, slice.dStart, slice.dEnd, slice.dExplodeX, slice.dExplodeY);
            for (const POINT& pt : rim) all = {std::min(all.left, pt.x), std::min(all.top, pt.y), std::max(all.right, pt.x), std::max(all.bottom, pt.y)};
        }
        if (m_pie.IsSolid()) all.bottom += GetPieThickness(m_pie);
        if (m_pie.m_nSliceLabelContent == kNoLabels) return all;
        LabelRoom labels;
        labels.xLeft = labels.xRight = ToInt(shape.cx);
        labels.yTop = labels.yBottom = ToInt(shape.cy);
        m_labels.Measure(shape, labels);
        return {std::min<LONG>(all.left, labels.xLeft), std::min<LONG>(all.top, labels.yTop + m_nText), std::max<LONG>(all.right, labels.xRight), std::max<LONG>(all.bottom, labels.yBottom)};
    }

    PieChart&        m_pie;
    const PieLabels& m_labels;
    const int        m_nLogicalWidth, m_nLogicalHeight;
    const int        m_nText;           // height of the labels
    const int        m_nTitle, m_nLine; // room for the title of the subset, and for the line of small slices
    const double     m_dRim;            // from the rim to the anchors of the labels
    LabelRoom        m_room;
    bool             m_bTooSmall = false;
};

} // namespace

FittedPie FitPie(PieChart& pie, const PieLabels& labels)
{
    return PieFitter(pie, labels).Fit();
}
