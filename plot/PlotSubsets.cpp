#include "plot/PlotSubsets.h"

#include "axes/BaseGrph.h"
#include "axes/MethodTable.h"
#include "axes/StackedTotals.h"
#include "include/cqplot.h"
#include "render/Clip.h"
#include "render/GdiCache.h"
#include "render/WindowPainting.h"

#include <algorithm>
#include <numeric>

namespace {

// The points of a partial redraw.
struct PointRange {
    int nFirst, nCount;
};

// Draws the subsets of one axis after the other, each clipped to the band of its axis.
class SubsetPlotter {
public:
    explicit SubsetPlotter(BaseGrph& chart, const PointRange* pOnly = nullptr)
        : m_chart(chart), m_hDC(chart.PlotDC()), m_pOnly(pOnly)
    {
    }

    void Draw()
    {
        const bool clipped = m_chart.IsType(CQO_PGRAPH) && !m_pOnly; // as a whole: two clips with a common edge hide all from drawing programs
        const bool clip = !clipped && !m_chart.m_Render.bNoPlotClip && !m_chart.m_Render.bNoPlotClipThisPass;
        for (int n = 0; n < m_chart.PositionsInUse(); ++n) {
            const AxisPos pos{n};
            std::optional<CClip> band;
            if (clip) band.emplace(m_hDC, ClipOf(pos));
            const CGdiCacheUse cache(m_chart);
            if (m_chart.m_aSubsetPlottingMethods.IsEmpty())
                DrawAxis(pos);
            else
                DrawEach(pos);
        }
    }

private:
    // The axis's method draws all its subsets, then the comparison method the rest.
    void DrawAxis(AxisPos pos)
    {
        const int axis = m_chart.AxisNumber(pos);
        Plot({pos, 0, m_chart.m_anPlottingMethod[axis].inForce});
        if (m_chart.m_bComparisonAsNormal.inForce) return;
        const PlottingMethod& method = FindMethod(m_chart.m_anComparisonMethod[axis].inForce, m_chart.m_wObjectType);
        if (!(method.nTraits & kComparisonMethod)) return;
        m_chart.m_bDrawingComparison = 1;
        Run(method, {pos, method.nMode, method.nCode, -1, true});
        m_chart.m_bDrawingComparison = 0;
    }

    void DrawEach(AxisPos pos)
    {
        const auto order = [&](int subset) { return MethodOfSubset(m_chart, subset).nDrawOrder; };
        std::vector<int> subsets = m_chart.m_aAxisDrawList[pos]; // which stays in the order of the legend
        if (!m_chart.m_bKeepSubsetOrder) std::stable_sort(subsets.begin(), subsets.end(), [&](int a, int b) { return order(a) > order(b); });
        for (std::size_t n = 0; n < subsets.size() && !m_chart.m_Picture.bStopDrawing;) {
            const int code = SplitMethod(m_chart.m_aSubsetPlottingMethods.GetAt(subsets[n])).nMethod;
            n += std::size_t(Plot({pos, 0, code, int(n), false, &subsets}));
        }
    }

    int Plot(PlotCall call)
    {
        const PlottingMethod& method = FindMethod(call.nMethod, m_chart.m_wObjectType);
        call.nMode = method.nMode;
        return (method.pRenderer ? Run(method, call) : 1) + method.nExtraSubsets;
    }

    int Run(const PlottingMethod& method, const PlotCall& call)
    {
        m_chart.m_nSubsetColorIndex = 0;
        if (!m_pOnly) return method.pRenderer(m_chart, call);
        if (method.redraw == PartialRedraw::None) return 1;
        // Lines start at the last point of the picture.
        const int before = method.redraw == PartialRedraw::Joined && m_pOnly->nFirst > 0;
        m_points.SetSize(m_pOnly->nCount + before);
        std::iota(m_points.Data(), m_points.Data() + m_points.GetSize(), unsigned(m_pOnly->nFirst - before));
        m_chart.m_pPointsShown = &m_points;
        return method.pRenderer(m_chart, call);
    }

    // The band with the pixels of its right and lower edge, or without a border drawn inside it.
    RECT ClipOf(AxisPos pos) const
    {
        RECT band = m_chart.m_aYScale[pos].rcBand;
        if (m_chart.IsType(CQO_SGRAPH)) band.bottom += m_chart.m_TextSizes.nTextHeight / 12;
        if (m_chart.m_nBorderStyle == kInsetBorder) return {band.left + 1, band.top + 1, band.right, band.bottom};
        return {band.left, band.top, band.right + 1, band.bottom + 1};
    }

    BaseGrph& m_chart;
    const HDC m_hDC;
    const PointRange* const m_pOnly;
    NCUIntArray m_points;
};

} // namespace

void PlotSubsets(BaseGrph& chart)
{
    if (!chart.m_bNothingToPlot && chart.PlotDC()) SubsetPlotter(chart).Draw();
}

// Draws points that have come to the data over the image that the window is painted from. The recorded
// picture stays without them until the next pass.
int BaseGrph::PartialResetImage(int nFirst, int nCount)
{
    if (IsRendering()) return 0;
    PointRange range{std::clamp(nFirst, 0, m_nPoints), 0};
    range.nCount = std::clamp(nCount, 0, m_nPoints - range.nFirst);
    if (!m_pPointsShown) return 1;
    struct PointsShown { // comes back also when memory runs out
        BaseGrph& chart;
        ~PointsShown() { chart.m_pPointsShown = chart.m_pSavedPointsShown; }
    } const all{*this};
    m_pSavedPointsShown = m_pPointsShown;
    UpdateStackedTotals(*this);
    DrawOverImage(*this, [&] { SubsetPlotter(*this, &range).Draw(); });
    return 1;
}
