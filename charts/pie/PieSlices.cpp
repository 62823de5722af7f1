#include "charts/pie/PieSlices.h"

#include "charts/pie/PieChart.h"
#include "render/Colors.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double kLeastSweep = 0.009;       // radians; thinner slices would be invisible
constexpr float  kGroupedDegrees = 3.60001f; // a slice of just one percent belongs to the group of one percent

// What the pie of a subset consists of: which slices are drawn, in what colours, and between which angles.
class SliceLister {
public:
    explicit SliceLister(PieChart& pie) : m_pie(pie), m_groups(pie.m_Groups), m_slices(pie.m_aSlices), m_nSubset(pie.GetSubsetShown()) {}

    void Run()
    {
        m_groups = {};
        m_slices.clear();
        AddUp();
        if (!(m_groups.dTotal > 0)) return;
        FindSmallSlices();
        ListSlices();
        SetAngles();
        for (PieSlice& slice : m_slices)
            if (IsExploded(slice)) Explode(slice);
    }

private:
    int  Count() const { return m_pie.m_pSlicesInForce->GetSize(); }
    int  PointAt(int nPosition) const { return int(m_pie.m_pSlicesInForce->GetAt(nPosition - 1)); }
    bool Exists(int nPosition) const { return unsigned(PointAt(nPosition)) < unsigned(m_pie.m_nPoints); }

    void AddUp()
    {
        for (int k = 1; k <= Count(); ++k)
            if (Exists(k)) m_groups.dTotal += m_pie.GetSliceValue(m_nSubset, PointAt(k));
    }

    void FindSmallSlices()
    {
        for (int k = 1; k <= Count(); ++k) {
            if (!Exists(k)) continue;
            const float angle = float(m_pie.GetSliceValue(m_nSubset, PointAt(k)) / m_groups.dTotal * kFullCircle), degrees = 57.29578f * angle;
            if (degrees == 0.0f) {
                m_groups.aZero.push_back(k);
                continue;
            }
            m_groups.nLastNonZero = k;
            if (degrees <= float(m_pie.m_nGroupPercent.inForce) * kGroupedDegrees) m_groups.aGrouped.push_back(k);
        }
        m_groups.bHasArea = !m_groups.aGrouped.empty();
        if (!m_groups.bHasArea) return;
        m_groups.aGrouped.insert(m_groups.aGrouped.end(), m_groups.aZero.begin(), m_groups.aZero.end());
        m_groups.aZero.clear();
        if (m_groups.aGrouped.size() == 1) m_groups.aGrouped.clear(); // that is no group
    }

    void ListSlices()
    {
        std::vector<bool> left(std::size_t(Count()) + 1);
        for (const auto* list : {&m_groups.aGrouped, &m_groups.aZero})
            for (int k : *list) left[std::size_t(k)] = true;
        double other = 0;
        m_pie.m_nSubsetColorIndex = 0;
        for (int k = 1; k <= Count(); ++k) {
            if (!Exists(k)) continue;
            const int point = PointAt(k);
            const double value = m_pie.GetSliceValue(m_nSubset, point);
            if (left[std::size_t(k)])
                other += value;
            else
                Add({.nPosition = k, .nPoint = point, .dValue = value});
        }
        if (!m_groups.aGrouped.empty())
            Add({.nPosition = Count(), .nPoint = kOtherSlice, .bOther = true, .dValue = other});
    }

    void Add(PieSlice slice)
    {
        const int cell = slice.bOther ? m_pie.m_nPoints : slice.nPoint;
        const bool last = slice.bOther || (m_groups.aGrouped.empty() && slice.nPosition == m_groups.nLastNonZero);
        const auto touchesItsLike = [&] { return last && !m_slices.empty() && slice.crFill == m_slices.front().crFill; };
        slice.nHatch = m_pie.m_aSubsetHatch.IsEmpty() ? -1 : int(m_pie.m_aSubsetHatch.GetAt(cell));
        if (!m_pie.Look().IsMonochrome()) {
            const NCDWordArray& colors = m_pie.m_aSubsetColors;
            slice.crFill = ColorAt(colors, cell);
            // A list that starts over may come to the colour of a neighbour.
            for (int n = 1; cell >= colors.GetSize() && n < colors.GetSize() && (touchesItsLike() || (!m_slices.empty() && slice.crFill == m_slices.back().crFill)); ++n)
                slice.crFill = ColorAt(colors, cell + n);
            if (slice.bOther && !slice.crFill) slice.crFill = Rgb(0, 0, 0);
        } else {
            slice.crFill = GetNextSubsetColor(m_pie);
            if (touchesItsLike()) slice.crFill = GetNextSubsetColor(m_pie);
        }
        m_slices.push_back(std::move(slice));
    }

    // The last slice closes the circle. Where too many thin ones have taken its place, all give way.
    void SetAngles()
    {
        double others = 0;
        for (PieSlice& slice : m_slices) {
            slice.dLabelSweep = slice.dValue / m_groups.dTotal * kFullCircle;
            if (&slice != &m_slices.back()) others += std::max(slice.dLabelSweep, kLeastSweep);
        }
        const double last = std::max(m_slices.back().dLabelSweep, kLeastSweep);
        const double factor = others + kLeastSweep > kFullCircle ? kFullCircle / (others + last) : 1;
        double angle = 0;
        for (PieSlice& slice : m_slices) {
            slice.dStart = angle;
            slice.dEnd = angle -= std::max(slice.dLabelSweep, kLeastSweep) * factor;
        }
        m_slices.back().dEnd = -kFullCircle;
    }

    bool IsExploded(const PieSlice& slice) const
    {
        if (slice.bOther) return false;
        if (m_pie.m_nSliceMode.inForce == 1) return m_pie.m_aExplodedSlices.Contains(unsigned(slice.nPoint));
        return m_pie.m_YData.GetAt(m_pie.GetExplodeCell(slice.nPoint)) == 1.0;
    }

    void Explode(PieSlice& slice) const
    {
        const double distance = std::min(m_pie.m_Picture.nLogicalWidth, m_pie.m_Picture.nLogicalHeight) * (m_pie.IsSolid() ? 0.10 : 0.07);
        const double middle = (slice.dStart + slice.dEnd) / 2 + StartOffset(m_pie);
        slice.dExplodeX = std::cos(middle) * distance;
        slice.dExplodeY = std::sin(middle) * distance * PieAspect(m_pie);
    }

    PieChart&              m_pie;
    SliceGroups&           m_groups;
    std::vector<PieSlice>& m_slices;
    const int              m_nSubset;
};

} // namespace

double StartOffset(const PieChart& pie)
{
    return -(pie.m_nStartAngle % 360) / 360.0 * kFullCircle;
}

double PieAspect(const PieChart& pie)
{
    return pie.IsSolid() ? 0.5 : 1.0;
}

void PieChart::PrepareSlices()
{
    SliceLister(*this).Run();
}
