#include "axes/ContourBands.h"
#include "axes/MethodTable.h"
#include "axes/SortedLists.h"
#include "render/Colors.h"
#include "render/Legend.h"
#include "render/LineTypes.h"

#include <algorithm>

// What the legend of a 2-D chart lists, and the keys of its entries.

namespace {

constexpr std::size_t kMostEntries = 299;

class LegendLister {
public:
    explicit LegendLister(BaseGrph& chart) : c(chart), m_legend(chart.m_Legend) {}

    void ListAxis(AxisPos pos)
    {
        m_nAxis = c.AxisNumber(pos);
        c.m_nSubsetColorIndex = 0;
        const bool ownMethods = !c.m_aSubsetPlottingMethods.IsEmpty();
        const std::vector<int>& subsets = c.m_aAxisDrawList[pos];
        std::size_t first = 0;
        if (!ownMethods && c.m_anMainMethodSubsetCount[pos] && c.m_anPlottingMethod[std::size_t(m_nAxis)].inForce == CQPM_HIGHLOW) {
            first = PartsOfItem();
            if (first) GetNextSubsetColor(c);
        }
        for (std::size_t n = first; n < subsets.size() && m_legend.aEntries.size() < kMostEntries; ++n)
            if (IsListed(subsets[n]))
                Add({.nLabel = subsets[n], .nAxis = m_nAxis});
            else
                GetNextSubsetColor(c); // the others keep their colours
        if (c.Look().bShowAnnotations) ListExtraEntries(pos);
    }

    // Beside the plot the highest band comes first, as in the plot.
    void ListBands()
    {
        m_nAxis = c.AxisNumber(AxisPos{0});
        const bool downward = m_legend.nArrangement >= kLegendInBand && m_legend.IsBeside();
        const int count = int(m_legend.aBands.size());
        for (int n = 0; n < count; ++n) Add({.nLabel = downward ? count - 1 - n : n, .nAxis = m_nAxis});
        if (c.Look().bShowAnnotations) ListExtraEntries(AxisPos{0});
    }

    void SortAsWanted()
    {
        const NCUIntArray& order = m_legend.aSubsets;
        if (order.IsEmpty()) return;
        const auto rank = [&](const LegendEntry& entry) {
            const int at = order.Find(unsigned(entry.nLabel));
            return at < 0 ? order.GetSize() : at;
        };
        std::stable_sort(m_legend.aEntries.begin(), m_legend.aEntries.end(),
                         [&](const LegendEntry& a, const LegendEntry& b) { return rank(a) < rank(b); });
    }

private:
    // High, low, open and close of one item: not subsets in the eyes of a reader.
    std::size_t PartsOfItem() const
    {
        constexpr std::size_t parts[] = {0, 2, 2, 3, 4, 4};
        const unsigned style = unsigned(c.m_anHighLowStyle[std::size_t(m_nAxis)]);
        return style < std::size(parts) ? parts[style] : 0;
    }

    bool IsListed(int nSubset) const
    {
        if (c.m_bNothingToPlot) return false;
        if (!c.m_aSubsetPlottingMethods.IsEmpty() && SplitMethod(c.m_aSubsetPlottingMethods.GetAt(nSubset)).nMethod == kHiddenMethod) return false;
        if (!m_legend.aSubsets.IsEmpty() && m_legend.aSubsets.Find(unsigned(nSubset)) < 0) return false;
        // One subset needs no legend, unless others come into view by scrolling.
        if (m_legend.aSubsets.IsEmpty() && c.m_nSubsets == 1 && !c.Look().nScrollingSubsets) return false;

        const bool onRight = Contains(c.m_aRYSubsets[std::size_t(m_nAxis)], nSubset);
        if (c.m_bHistogramMode && onRight) return false;
        const Stacking stacking = c.m_aYFound[std::size_t(m_nAxis)].stacking;
        const bool noComparisons = stacking == Stacking::Percent || (stacking == Stacking::Sums && c.m_bComparisonAsNormal.inForce);
        return !noComparisons || onRight || !Contains(c.m_aAltMethodSubsets[std::size_t(m_nAxis)], nSubset);
    }

    void ListExtraEntries(AxisPos pos)
    {
        for (int n = 0; n < m_legend.aExtraType.GetSize(); ++n) {
            if (int(c.m_aLegendAnnotationAxis.GetAt(n)) != m_nAxis) continue;
            const bool right = m_legend.aExtraType.GetAt(n) >= 1000;
            if ((right ? c.m_aRYScale : c.m_aYScale)[pos].bInUse) Add({.nLabel = kFirstExtraEntry + n, .nAxis = m_nAxis});
        }
    }

    void Add(LegendEntry entry)
    {
        if (m_legend.aEntries.size() >= kMostEntries) return;
        c.AddLegendEntry(entry);
        m_legend.aEntries.push_back(entry);
    }

    BaseGrph&     c;
    LegendLayout& m_legend;
    int           m_nAxis = 0;
};

// Of a symbol or line; there are fewer than a hundred.
int TypeOf(const NCUIntArray& types, int nSubset)
{
    return int(std::min(types.GetAt(nSubset), 100u));
}

int PointKey(int nPointType, int nPointSize)
{
    const bool fixed = nPointType == 72 || nPointType == 73 || (nPointType >= 92 && nPointType <= 99);
    return fixed ? nPointType : nPointType + (nPointSize == 0 ? 13 : nPointSize == 2 ? 25 : 1);
}

} // namespace

void BaseGrph::BuildLegendEntries()
{
    m_Legend.aEntries.clear();
    m_nSubsetColorIndex = 0;
    if (!m_Legend.bShow) return;
    LegendLister lister(*this);
    if (HasContourBands(*this)) return lister.ListBands();
    for (int n = 0; n < PositionsInUse(); ++n) lister.ListAxis(AxisPos{n});
    lister.SortAsWanted();
}

void BaseGrph::AddLegendEntry(LegendEntry& entry, const wchar_t* pszText)
{
    const int axis = entry.nAxis, label = entry.nLabel;
    const bool color = !Look().IsMonochrome();
    entry.crSymbol = Rgb(0, 0, 0);
    entry.crSecond = m_Colors.crGraphFore;
    if (label >= kFirstExtraEntry) {
        const int type = int(m_Legend.aExtraType.GetAt(label - kFirstExtraEntry));
        entry.nSymbol = type >= 1000 ? type - 1000 : type;
        if (color) entry.crSymbol = m_Legend.aExtraColor.GetAt(label - kFirstExtraEntry);
        return RBaseEnt::AddLegendEntry(entry, pszText);
    }

    const int axisMethod = m_anPlottingMethod[std::size_t(axis)].inForce;
    const bool ownMethods = !m_aSubsetPlottingMethods.IsEmpty() && !HasContourBands(*this);
    const bool comparison = !m_bComparisonAsNormal.inForce && Contains(m_aAltMethodSubsets[std::size_t(axis)], label);
    const int code = ownMethods  ? SplitMethod(m_aSubsetPlottingMethods.GetAt(label)).nMethod
                     : comparison ? m_anComparisonMethod[std::size_t(axis)].inForce
                                  : axisMethod;
    MethodKey key = FindMethod(code, m_wObjectType).key;
    if (FindMethod(code, m_wObjectType).IsHistogram() && !ownMethods && m_pSubsetsShown->GetSize() != 1) key = MethodKey::Line; // several histograms are drawn as lines

    entry.nMethod = axisMethod;
    entry.bPointSymbol = Look().HasSymbols();
    entry.nPointType = TypeOf(m_aSubsetPointTypes, label);
    entry.nHatch = int(m_aSubsetHatch.GetAt(label));
    entry.bHatch = !m_aSubsetHatch.IsEmpty() && (FindMethod(ownMethods ? code : axisMethod, m_wObjectType).nTraits & kHatched);
    entry.nSymbol = key == MethodKey::Point  ? PointKey(entry.nPointType, m_nPointSize)
                    : key == MethodKey::Line ? KeyOfLineType(TypeOf(m_aSubsetLineTypes, label))
                                             : 0;
    if (color) {
        entry.crSymbol = ColorAt(m_aSubsetColors, label);
    } else {
        entry.crSymbol = GetNextSubsetColor(*this);
        const COLORREF back = ColorOr(m_aGraphBackOverride[std::size_t(axis)], m_Colors.crGraphBack);
        const COLORREF visible = back & 0xFFFFFF ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
        if (key != MethodKey::Box) entry.crSymbol = visible;
        if (key == MethodKey::Line) entry.crSecond = visible;
    }
    if (HasContourBands(*this)) entry.crSymbol = BandColor(*this, label);
    RBaseEnt::AddLegendEntry(entry, pszText);
}
