#include "charts/pie/PieDrawing.h"
#include "core/Arithmetic.h"
#include "render/GdiCache.h"

#include <algorithm>

namespace {

constexpr int kMostLayers = 255; // each is a little darker

// The drop shadow of a pie: one dark shape, or layers that get smaller and darker towards the middle.
class ShadowDrawer {
public:
    ShadowDrawer(PieChart& pie, HDC hDC, const PieShape& shape)
        : m_pie(pie), m_hDC(hDC), m_nLayers(pie.m_bBitmapGradientMode ? 1 : std::clamp(pie.m_PieShadow.nSteps, 0, kMostLayers))
    {
        const POINT offset = m_nLayers == 1 ? FindSingleOffset() : POINT{ToPicture(pie.m_PieShadow.nOffsetX), ToPicture(pie.m_PieShadow.nOffsetY)};
        ListShapes(shape, offset.x, offset.y + (pie.IsSolid() ? GetPieThickness(pie) : 0));
    }

    void Draw()
    {
        if (m_nLayers != 1) return DrawLayers();
        const bool translucent = m_pie.m_Render.HasTranslucentShadows();
        SelectCachedPen(m_pie, m_hDC, PS_SOLID, 1, Rgb(0, 0, 0, translucent ? 0 : 255));
        SelectCachedBrush(m_pie, m_hDC, Rgb(0, 0, 0, translucent ? 0x30 : 255));
        DrawShapes();
    }

private:
    int ToPicture(int n) const { return m_pie.m_Picture.IsScalable() ? n : ToInt(n / 5000.0 * m_pie.m_Picture.nLogicalWidth); }

    POINT FindSingleOffset() const
    {
        const int width = m_pie.m_Picture.nLogicalWidth, q = Scale(width, 0.007988f), r = Scale(q, 0.425532f);
        const bool usual = r > 5 && r < 100 && q > 5 && q < 400;
        const float factor = m_pie.IsSolid() ? 0.8f : 0.45f;
        return {Scale(usual ? Scale(r, 0.8f) : Scale(width, 0.01f), factor), Scale(usual ? q / 2 : Scale(m_pie.m_Picture.nLogicalHeight, 0.01f), factor)};
    }

    // Slices in their places throw one shadow together. Those seen through throw none: it would show in them.
    void ListShapes(const PieShape& shape, double dx, double dy)
    {
        const std::vector<PieSlice>& slices = m_pie.m_aSlices;
        const auto inPlace = [this](const PieSlice& slice) { return slice.dExplodeX == 0 && slice.dExplodeY == 0 && !IsSeenThrough(m_pie, slice); };
        for (std::size_t n = 0, next; n < slices.size(); n = next) {
            for (next = n + 1; next < slices.size() && inPlace(slices[n]) && inPlace(slices[next]);) ++next;
            if (IsSeenThrough(m_pie, slices[n])) continue;
            std::vector<POINT> corners;
            const double x = slices[n].dExplodeX + dx, y = slices[n].dExplodeY + dy;
            if (next - n < slices.size()) corners.push_back(shape.Centre(x, y));
            shape.AddRim(corners, slices[n].dStart, slices[next - 1].dEnd, x, y);
            m_shapes.push_back(std::move(corners));
        }
    }

    void DrawShapes() const
    {
        for (const std::vector<POINT>& corners : m_shapes) Polygon(m_hDC, corners.data(), int(corners.size()));
    }

    // GDI+ leaves out the borders of figures that are as their fill.
    void DrawOutlines() const
    {
        for (std::vector<POINT> line : m_shapes) {
            line.push_back(line.front());
            Polyline(m_hDC, line.data(), int(line.size()));
        }
    }

    void DrawLayers()
    {
        const int widest = ToPicture(m_pie.m_PieShadow.nPenWidth);
        const COLORREF back = m_pie.m_Colors.crGraphBack == kNoFill ? m_pie.m_Colors.crDeskBack : m_pie.m_Colors.crGraphBack;
        int parts[] = {GetRValue(back), GetGValue(back), GetBValue(back)};
        for (int k = 0; k < m_nLayers; ++k) {
            const COLORREF color = Rgb(parts[0], parts[1], parts[2]);
            SelectCachedBrush(m_pie, m_hDC, color);
            SelectCachedPen(m_pie, m_hDC, PS_SOLID, std::max(ToInt(widest * (1 - double(k) / m_nLayers)), 1), color);
            DrawShapes();
            if (m_pie.m_Render.IsGdiplus()) DrawOutlines();
            const double factor = 0.999 - (k + 1) * 0.0128 / m_nLayers / 2;
            for (int& part : parts) part = std::max(std::min(int(part * factor), part - 1), 0);
        }
    }

    PieChart&                       m_pie;
    const HDC                       m_hDC;
    const int                       m_nLayers;
    std::vector<std::vector<POINT>> m_shapes;
};

} // namespace

void DrawPieShadow(PieChart& pie, HDC hDC, const PieShape& shape)
{
    ShadowDrawer(pie, hDC, shape).Draw();
}
