#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "plot/MethodTable.h"

#include "axes/BaseGrph.h"

#include <algorithm>

namespace {

constexpr int kInset = 3; // border style drawn inside its rectangle

// Draws the subsets of one axis after the other, each clipped to the band of its axis.
class SubsetPlotter {
public:
    SubsetPlotter(BaseGrph& chart, const RenderPass& pass) : m_chart(chart), m_pass(pass), m_hDC(chart.PlotDC()) {}

    void Draw()
    {
        const bool clip = !m_chart.m_Render.bNoPlotClip && !m_chart.m_Render.bNoPlotClipThisPass;
        for (int n = 0; n < m_chart.PositionsInUse(); ++n) {
            const AxisPos pos{n};
            if (clip) ClipTo(BandOnOutput(pos));
            const CGdiCacheUse cache(m_chart);
            if (m_chart.m_aSubsetPlottingMethods.IsEmpty())
                DrawAxis(pos);
            else
                DrawEach(pos);
        }
        if (clip) ClipTo(WholeOutput()); // the picture's players know no other way to end a clip
    }

private:
    // The axis's method draws all its subsets, then the comparison method the rest.
    void DrawAxis(AxisPos pos)
    {
        const int axis = m_chart.AxisNumber(pos);
        Plot(pos, m_chart.m_anPlottingMethod[axis].inForce, -1);
        if (m_chart.m_bComparisonAsNormal.inForce) return;
        const PlottingMethod& method = FindMethod(m_chart.m_anComparisonMethod[axis].inForce, m_chart.m_wObjectType);
        if (!(method.nTraits & kComparisonMethod)) return;
        m_chart.m_bDrawingComparison = 1;
        m_chart.m_nSubsetColorIndex = 0;
        method.pRenderer(m_chart, {pos, method.nMode, method.nCode, -1, true});
        m_chart.m_bDrawingComparison = 0;
    }

    void DrawEach(AxisPos pos)
    {
        const auto codeOf = [&](int subset) { return SplitMethod(m_chart.m_aSubsetPlottingMethods.GetAt(subset)).nMethod; };
        const auto order = [&](int subset) { return FindMethod(codeOf(subset), m_chart.m_wObjectType).nDrawOrder; };
        std::vector<int>& list = m_chart.m_aAxisDrawList[pos];
        if (!m_chart.m_bKeepSubsetOrder) std::stable_sort(list.begin(), list.end(), [&](int a, int b) { return order(a) > order(b); });
        for (std::size_t n = 0; n < list.size() && !m_chart.m_Picture.bStopDrawing;) n += std::size_t(Plot(pos, codeOf(list[n]), int(n)));
    }

    int Plot(AxisPos pos, int nCode, int nListPos)
    {
        const PlottingMethod& method = FindMethod(nCode, m_chart.m_wObjectType);
        m_chart.m_nSubsetColorIndex = 0;
        if (!method.pRenderer || (method.IsStacked() && m_chart.m_bNoStackedMethods)) return 1 + method.nExtraSubsets;
        return method.pRenderer(m_chart, {pos, method.nMode, nCode, nListPos, false}) + method.nExtraSubsets;
    }

    // ---- clipping, in pixels of the output

    bool IsSized() const { return m_chart.m_Picture.nSizedWidth && m_chart.m_Render.nMode != 2; }

    RECT WholeOutput() const
    {
        const Picture& picture = m_chart.m_Picture;
        if (!IsSized()) return {0, 0, m_pass.nWidth, m_pass.nHeight};
        return {picture.nSizedX, picture.nSizedY, picture.nSizedX + picture.nSizedWidth, picture.nSizedY + picture.nSizedHeight};
    }

    RECT BandOnOutput(AxisPos pos) const
    {
        const Picture& picture = m_chart.m_Picture;
        const RECT output = WholeOutput();
        const auto x = [&](int n) { return output.left + ToInt(double(n) * (output.right - output.left) / picture.nLogicalWidth); };
        const auto y = [&](int n) { return output.top + ToInt(double(n) * (output.bottom - output.top) / picture.nLogicalHeight); };
        RECT band = m_chart.m_aYScale[pos].rcBand;
        if (m_chart.IsType(CQO_SGRAPH)) band.bottom += m_chart.m_TextSizes.nTextHeight / 12;
        const int border = m_chart.m_nBorderStyle == kInset;
        return {x(band.left) + border, y(band.top) + border, x(band.right) + !border, y(band.bottom) + !border};
    }

    void ClipTo(const RECT& rc) const { SelectClipRgn(m_hDC, CRgn(CreateRectRgnIndirect(&rc))); }

    BaseGrph& m_chart;
    const RenderPass& m_pass;
    const HDC m_hDC;
};

} // namespace

void BaseGrph::PlotSubsets(const RenderPass& pass)
{
    if (!m_bNothingToPlot && PlotDC()) SubsetPlotter(*this, pass).Draw();
}
