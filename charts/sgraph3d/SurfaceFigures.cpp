#include "charts/sgraph3d/SurfaceFigures.h"

#include "annot/Figures.h"
#include "charts/sgraph3d/BoxFrame.h"

namespace {

constexpr int kPastTypes = 30000, kLastPoint = 37;
constexpr int kLastShape = 104, kTextAlone = 29999; // later types only have shapes in graphs of two dimensions

class SurfaceFigures : public FigurePlaces {
public:
    explicit SurfaceFigures(const SGraph3D& chart) : FigurePlaces(chart, chart.m_rcPlot), c(chart) {}

    // Symbols and texts belong to a value; parts of shapes may lie anywhere.
    std::optional<Figure> Find(int nIndex) const override
    {
        const GraphAnnotations& list = c.m_GraphAnnotations;
        const unsigned type = list.aType.GetAt(nIndex);
        const double x = list.aX.GetAt(nIndex), y = list.aY.GetAt(nIndex), z = c.m_aGraphAnnotationZ.GetAt(nIndex);
        if (type >= unsigned(kPastTypes) || !std::isfinite(x) || !std::isfinite(y) || !std::isfinite(z)) return {};
        const double beside = c.HasBars() ? 1 : 0;
        const bool inRange = x >= c.m_XScale.dMin - beside && x <= c.m_XScale.dMax + beside && y >= c.m_YScale.dMin && y <= c.m_YScale.dMax;
        if (int(type) <= kLastPoint && !inRange) return {};
        PicturePoint pt;
        if (!c.m_Projection.ToPicture(c.m_Projection.Turn({ToBox(c.m_XScale, x), ToBox(c.m_YScale, y), ToBox(c.m_ZScale, z)}), pt)) return {};
        return Figure{nIndex, int(type), FindFigureType(int(type) > kLastShape ? kTextAlone : int(type)), false, pt};
    }

    std::optional<POINT> PlaceOf(Pair, bool) const override { return {}; }

private:
    const SGraph3D& c;
};

} // namespace

// A surface hides what lies behind it: there they show only when the host wants them.
void DrawSurfaceFigures(SGraph3D& chart, bool bInFront)
{
    const bool open = chart.HasPoints() || chart.m_nPlottingMethod.inForce <= 0 || chart.IsWireFrameNow();
    if (!chart.Look().bShowAnnotations || chart.m_aGraphAnnotationZ.IsEmpty() || !(open || chart.m_bAnnotationsOnSurfaces)) return;
    FigureLists lists;
    lists.push_back(std::make_unique<SurfaceFigures>(chart));
    DrawFigures(chart, lists, chart.m_nPointSize, bInFront);
}
