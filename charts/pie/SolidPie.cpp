#include "charts/pie/PieDrawing.h"
#include "core/Arithmetic.h"
#include "render/GdiCache.h"

#include <algorithm>
#include <cmath>

namespace {

// A pie as thick as a cake. All tops lie at one level and hide what is behind them, so the sides come first.
// Along each half of the rim, from the back to the front, every slice stands before those behind it, also
// where some have been pulled out. One that reaches over the back is cut there, where nobody sees it.
class SolidDrawer {
public:
    SolidDrawer(PieChart& pie, HDC hDC, const PieShape& shape) : m_pie(pie), m_hDC(hDC), m_shape(shape), m_nThickness(GetPieThickness(pie)) {}

    void Draw()
    {
        ListParts();
        std::stable_sort(m_parts.begin(), m_parts.end(), [](const Part& a, const Part& b) { return a.dFront < b.dFront; });
        for (const Part& part : m_parts) DrawSides(part);

        const CHatchBackground background(m_pie, m_hDC);
        std::vector<POINT> before;
        for (const PieSlice& slice : m_pie.m_aSlices) {
            std::vector<POINT> corners = GetSliceCorners(m_pie, m_shape, slice);
            if (IsSameLine(corners, before)) continue;
            SelectSliceFill(m_pie, m_hDC, slice);
            Fill(slice, corners);
            before = std::move(corners);
        }
    }

private:
    struct Part {
        const PieSlice* pSlice;
        double          dStart, dEnd; // angles, as those of slices
        double          dFront;       // place from the back, -1, to the front, 1
        bool            bStartFace, bEndFace;
    };

    void ListParts()
    {
        const std::vector<PieSlice>& slices = m_pie.m_aSlices;
        const double turn = m_shape.dTurn, quarter = kFullCircle / 4;
        for (std::size_t n = 0; n < slices.size(); ++n) {
            const PieSlice& slice = slices[n];
            const bool startFace = IsApart(slice, slices[(n + slices.size() - 1) % slices.size()]), endFace = IsApart(slice, slices[(n + 1) % slices.size()]);
            for (double start = slice.dStart, end; start > slice.dEnd; start = end) {
                const double back = (std::ceil((start + turn + quarter) / kFullCircle - 1e-9) - 1) * kFullCircle - quarter - turn;
                end = back - slice.dEnd < 1e-9 ? slice.dEnd : back;
                const double front = back + kFullCircle / 2;
                m_parts.push_back({&slice, start, end, start > front && end < front ? 1 : std::sin((start + end) / 2 + turn), startFace && start == slice.dStart,
                                   endFace && end == slice.dEnd});
            }
        }
    }

    // Between neighbours that touch nothing can be seen.
    static bool IsApart(const PieSlice& a, const PieSlice& b) { return a.dExplodeX != b.dExplodeX || a.dExplodeY != b.dExplodeY; }

    void DrawSides(const Part& part)
    {
        const COLORREF top = part.pSlice->crFill;
        const auto darker = [](int n) { return n * 3 / 4; };
        const int alpha = int(top >> 24);
        SelectCachedBrush(m_pie, m_hDC, Rgb(darker(GetRValue(top)), darker(GetGValue(top)), darker(GetBValue(top)), alpha == 255 ? 255 : darker(alpha)));
        SelectCachedPen(m_pie, m_hDC, PS_SOLID, 1, Rgb(0, 0, 0));
        if (part.bStartFace && std::cos(part.dStart + m_shape.dTurn) > 0) DrawFace(*part.pSlice, part.dStart);
        if (part.bEndFace && std::cos(part.dEnd + m_shape.dTurn) < 0) DrawFace(*part.pSlice, part.dEnd);
        DrawWall(part);
    }

    void DrawFace(const PieSlice& slice, double dAngle)
    {
        const double x = slice.dExplodeX, y = slice.dExplodeY;
        const POINT middle = m_shape.Centre(x, y), rim = m_shape.At(dAngle, x, y);
        Fill(slice, {middle, rim, {rim.x, rim.y + m_nThickness}, {middle.x, middle.y + m_nThickness}});
    }

    // Only the lower half of the rim has a wall that can be seen.
    void DrawWall(const Part& part)
    {
        const double turn = m_shape.dTurn, x = part.pSlice->dExplodeX, y = part.pSlice->dExplodeY;
        const double middle = (part.dStart + part.dEnd) / 2 + turn;
        const double right = std::floor((middle + kFullCircle / 4) / kFullCircle) * kFullCircle - turn; // 3 o'clock
        const double start = std::min(part.dStart, right + kFullCircle / 2), end = std::max(part.dEnd, right);
        if (start <= end) return;
        std::vector<POINT> wall;
        m_shape.AddRim(wall, start, end, x, y);
        for (std::size_t n = wall.size(); n-- > 0;) wall.push_back({wall[n].x, wall[n].y + m_nThickness});
        Fill(*part.pSlice, wall);
    }

    void Fill(const PieSlice& slice, const std::vector<POINT>& corners)
    {
        Polygon(m_hDC, corners.data(), int(corners.size()));
        AddSliceHotSpot(m_pie, slice, corners);
    }

    PieChart&         m_pie;
    const HDC         m_hDC;
    const PieShape&   m_shape;
    const int         m_nThickness;
    std::vector<Part> m_parts;
};

} // namespace

int GetPieThickness(const PieChart& pie)
{
    return Scale(pie.m_Picture.nLogicalHeight, 0.04f);
}

void DrawSolidPie(PieChart& pie, HDC hDC, const PieShape& shape)
{
    SolidDrawer(pie, hDC, shape).Draw();
}
