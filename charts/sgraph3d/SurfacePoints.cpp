#include "charts/sgraph3d/SurfacePoints.h"

#include "axes/NumberText.h"
#include "charts/sgraph3d/BoxFrame.h"
#include "charts/sgraph3d/HiddenArea.h"
#include "core/Arithmetic.h"
#include "plot/LineFrame.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/LabelPlace.h"
#include "render/TextOutput.h"
#include "render/WindowPainting.h"

#include <algorithm>

namespace {

enum Method { kOnlyPoints, kLines, kPointsAndLines, kAreas };

struct BoxPoint {
    POINT pt;
    POINT ptFloor;
    int   nPoint;
    int   nCell;
    bool  bJoined; // to the one before
};

class PointsRenderer : PointFrame {
public:
    explicit PointsRenderer(SGraph3D& chart)
        : PointFrame(chart, chart.m_rcPlot, chart.m_nPointSize, chart.m_nLineSymbolDensity), c(chart), m_bColored(!m_look.IsMonochrome()),
          m_symbol(SymbolSize(std::max(Scale(chart.m_Picture.nLogicalWidth, FindSize()), 1)))
    {
    }

    void Draw()
    {
        if (!HasContext()) return;
        SetBkMode(m_hDC, TRANSPARENT);
        BeginPass();
        std::vector<Subset> subsets = FindSubsets();
        for (const Subset& subset : subsets) DrawSubset(subset);
        BeginPass();
        const bool symbols = m_look.HasSymbols() && c.m_nSubsets > 1;
        if (!symbols && !c.m_bIncludeDataLabels.inForce) return;

        const int height = Scale(c.m_TextSizes.nTextHeight, 0.85f * c.m_FontFactors.fAxisLabels), width = Scale(c.m_TextSizes.nTextWidth, 0.85f * c.m_FontFactors.fAxisLabels);
        const CSelected font(m_hDC, CreateChartFont(c, height, width, m_look.LabelFont));
        SetCurrentTextColor(c, m_hDC, c.m_Colors.crGraphFore);
        SetTextAlign(m_hDC, TA_LEFT | TA_TOP);
        for (const Subset& subset : subsets) {
            if (symbols && subset.method == kLines) DrawSymbolsOnLines(subset);
            if (c.m_bIncludeDataLabels.inForce)
                for (const BoxPoint& point : subset.points) DrawLabel(point, height, width);
        }
    }

    void AddAreas(HiddenArea& hidden)
    {
        for (const Subset& subset : FindSubsets())
            for (std::size_t n = 1; subset.method == kAreas && n < subset.points.size(); ++n) {
                const BoxPoint &from = subset.points[n - 1], &to = subset.points[n];
                hidden.Add(std::array{from.pt, to.pt, to.ptFloor, from.ptFloor});
            }
    }

private:
    struct Subset {
        int      nSubset;
        Method   method;
        COLORREF cr;
        std::vector<BoxPoint> points;
    };

    float FindSize() const { return c.m_nDataSymbolSize == 0 ? 0.003f : c.m_nDataSymbolSize == 2 ? 0.007f : c.m_nDataSymbolSize == 3 ? 0.001f : 0.0045f; }

    // Areas that stand behind others come first.
    std::vector<Subset> FindSubsets()
    {
        std::vector<Subset> subsets;
        c.m_nSubsetColorIndex = 0;
        for (int n = 0; n < c.m_nSubsets; ++n) {
            const bool comparison = c.m_anComparisonSubsets.Contains(unsigned(n));
            const Method method = Method(std::clamp((comparison ? c.m_nComparisonPlottingMethod : c.m_nPlottingMethod).inForce, 0, comparison ? 2 : 3));
            subsets.push_back({n, method, ColorOf(n, method), Place(n, method)});
        }
        std::stable_sort(subsets.begin(), subsets.end(), [&](const Subset& a, const Subset& b) {
            if ((a.method == kAreas) != (b.method == kAreas)) return a.method == kAreas;
            return a.method == kAreas && WayTo(a) > WayTo(b);
        });
        return subsets;
    }

    // To the middle of an area. Of those along X or Z the nearer plane hides the other, wherever they begin there.
    float WayTo(const Subset& subset) const
    {
        if (subset.points.empty()) return 0;
        const auto at = [&](const BoxPoint& point) { return Point3D{ToBox(c.m_XScale, c.m_XData.GetAt(point.nCell)), 0, ToBox(c.m_ZScale, c.m_ZData.GetAt(point.nCell))}; };
        const Point3D first = at(subset.points.front()), last = at(subset.points.back());
        const float x = std::fabs(last.x - first.x), z = std::fabs(last.z - first.z);
        const Point3D middle = c.m_Projection.Turn({z < x / 8 ? 0 : (first.x + last.x) / 2, 0, x < z / 8 ? 0 : (first.z + last.z) / 2});
        return std::fmax(std::hypot(middle.x, middle.z + c.m_Projection.fDepth), 0.0f); // 0 for no number
    }

    COLORREF ColorOf(int nSubset, Method method)
    {
        if (m_bColored) return ColorAt(c.m_aSubsetColors, nSubset);
        return method == kAreas || c.m_aSubsetPointTypes.GetSize() < c.m_nSubsets ? GetNextSubsetColor(c) : InkColor();
    }

    // Points on the same pixel as the one before are left out. A missing value breaks a line; areas go on.
    std::vector<BoxPoint> Place(int nSubset, Method method) const
    {
        const BoxFrame frame(c, m_hDC);
        const int nearest = c.m_nPointSpacing / 10;
        std::vector<BoxPoint> points;
        bool joined = false;
        const int count = c.m_pPointList ? c.m_pPointList->GetSize() : c.m_nPoints;
        for (int n = 0; n < count && !IsStopped(); ++n) {
            const int point = c.m_pPointList ? int(c.m_pPointList->GetAt(n)) : n, cell = c.DataCell(nSubset, point);
            const double x = c.m_XData.GetAt(cell), y = c.m_YData.GetAt(cell), z = c.m_ZData.GetAt(cell);
            if (c.m_XData.IsMissing(x) || c.m_YData.IsMissing(y) || c.m_ZData.IsMissing(z)) {
                joined = joined && method == kAreas;
                continue;
            }
            const Point3D place{ToBox(c.m_XScale, x), ToBox(c.m_YScale, y), ToBox(c.m_ZScale, z)};
            const POINT pt = frame.At(place), floor = frame.At({place.x, kFloorHeight, place.z});
            if (joined && std::abs(pt.x - points.back().pt.x) <= nearest && std::abs(pt.y - points.back().pt.y) <= nearest) continue;
            points.push_back({pt, floor, point, cell, joined});
            joined = true;
        }
        return points;
    }

    void DrawSubset(const Subset& subset)
    {
        if (subset.points.empty()) return;
        if (subset.method == kAreas) DrawArea(subset);
        if (subset.method == kLines || subset.method == kPointsAndLines) DrawLine(subset);
        const bool symbols = subset.method == kOnlyPoints || subset.method == kPointsAndLines;
        for (std::size_t n = 0; n < subset.points.size() && !IsStopped(); ++n) {
            const BoxPoint& point = subset.points[n];
            if (symbols) DrawPoint(subset, point);
            if (symbols && m_look.bMarkDataPoints) MarkPoint(point.pt, Rgb(0, 0, 0));
            AddHotSpot(subset.nSubset, point.nPoint, Around(point.pt, m_mark));
            if (!KeepsLabelsOff(subset.nSubset)) continue;
            if (symbols) OccupySpace(Around(point.pt, m_mark));
            if (point.bJoined && subset.method != kOnlyPoints) OccupySegment(subset.points[n - 1].pt, point.pt);
        }
    }

    void DrawArea(const Subset& subset)
    {
        std::vector<POINT> outline{subset.points.front().ptFloor};
        for (const BoxPoint& point : subset.points) outline.push_back(point.pt);
        outline.push_back(subset.points.back().ptFloor);
        SelectLine(c, m_hDC, LineTypeOf(subset.nSubset), c.m_Colors.crGraphFore);
        SelectCachedBrush(c, m_hDC, subset.cr);
        if (outline.size() < 32000) Polygon(m_hDC, outline.data(), int(outline.size()));
    }

    void DrawLine(const Subset& subset)
    {
        const bool own = HasPointColors(subset.nSubset);
        SelectLine(c, m_hDC, LineTypeOf(subset.nSubset), subset.cr);
        CLinePath path(m_hDC);
        for (std::size_t n = 0; n < subset.points.size(); ++n) {
            const BoxPoint& point = subset.points[n];
            if (!point.bJoined) {
                path.MoveTo(point.pt);
                continue;
            }
            if (own) {
                path.Draw();
                SelectLine(c, m_hDC, LineTypeOf(subset.nSubset), c.m_aPointColors.GetAt((c.m_bSegmentColorFromStart ? subset.points[n - 1] : point).nCell));
                path.MoveTo(subset.points[n - 1].pt);
            }
            path.LineTo(point.pt);
        }
    }

    void DrawPoint(const Subset& subset, const BoxPoint& point)
    {
        const COLORREF color = HasPointColors(subset.nSubset) ? c.m_aPointColors.GetAt(point.nCell) : subset.cr;
        SelectCachedPen(c, m_hDC, PS_SOLID, 1, color);
        SelectCachedBrush(c, m_hDC, color);
        DrawSymbol(HasPointTypes(subset.nSubset) ? int(c.m_aPointTypes.GetAt(point.nCell)) : PointTypeOf(subset.nSubset), point.pt, m_symbol);
    }

    void DrawSymbolsOnLines(const Subset& subset)
    {
        SelectCachedPen(c, m_hDC, PS_SOLID, 1, subset.cr);
        SelectCachedBrush(c, m_hDC, subset.cr);
        for (std::size_t n = 1; n < subset.points.size(); ++n) {
            const POINT a = subset.points[n - 1].pt, b = subset.points[n].pt, middle{(a.x + b.x) / 2, (a.y + b.y) / 2};
            if (subset.points[n].bJoined && TakeSymbolPlace(middle)) DrawSymbol(PointTypeOf(subset.nSubset), middle, m_symbol);
        }
    }

    std::wstring LabelOf(const BoxPoint& point) const
    {
        const auto number = [&](const DataColumn& column, const AxisSettings& axis, const AutoRange& found) {
            const double value = column.GetAt(point.nCell);
            return FormatNumber(c.m_Render.bRescaleData ? value : value * std::pow(10.0, -found.nExponent), UnitNumberStyle(c, axis, m_look.nNumericPrecision, found.nExponent));
        };
        switch (c.m_nDataLabelMode) {
        case 1: return number(c.m_XData, c.m_XAxis, c.m_XFound) + c.m_Regional.sList + number(c.m_YData, c.m_YAxis, c.m_YFound);
        case 2: return c.m_aPointLabels.GetAt(point.nPoint);
        case 3: return c.m_aszDataPointLabels.GetStringAt(point.nCell);
        }
        return {};
    }

    void DrawLabel(const BoxPoint& point, int nHeight, int nWidth)
    {
        const std::wstring text = LabelOf(point);
        if (text.empty()) return;
        const int width = MeasureTextWidth(c, {nHeight, nWidth, m_look.LabelFont, text});
        RECT rc{};
        if (PlaceLabelRect(c, rc, {int(point.pt.x), int(point.pt.y), Scale(m_symbol.w, 0.75f), Scale(m_symbol.h, 0.75f), width, nHeight}))
            DrawChartText(c, m_hDC, rc.left, rc.top, text, m_look.LabelFont.bBold);
    }

    SGraph3D&      c;
    const bool     m_bColored;
    const HalfSize m_symbol;
};

} // namespace

void DrawDataPoints(SGraph3D& chart)
{
    PointsRenderer(chart).Draw();
}

void AddDataAreas(SGraph3D& chart, HiddenArea& hidden)
{
    PointsRenderer(chart).AddAreas(hidden);
}

// New points of a running measurement, joined to the last one of the picture.
int SGraph3D::PartialResetImage(int nFirst, int nCount)
{
    if (!HasPoints()) return 1;
    nFirst = std::clamp(nFirst, 0, m_nPoints);
    nCount = std::clamp(nCount, 0, m_nPoints - nFirst);
    const bool lines = m_nPlottingMethod.inForce != kOnlyPoints || (!m_anComparisonSubsets.IsEmpty() && m_nComparisonPlottingMethod.inForce != kOnlyPoints);
    NCUIntArray points;
    for (int n = std::max(nFirst - lines, 0); n < nFirst + nCount; ++n) points.Add(unsigned(n));
    struct PointList {
        SGraph3D& chart;
        ~PointList() { chart.m_pPointList = nullptr; }
    } const all{*this};
    DrawOverImage(*this, [&] {
        m_pPointList = &points;
        DrawDataPoints(*this);
    });
    return 1;
}
