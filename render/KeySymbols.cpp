#include "render/KeySymbols.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/Colors.h"
#include "render/GdiCache.h"
#include "render/GradientBar.h"
#include "render/LineTypes.h"
#include "render/PointSymbols.h"

#include <vector>

// The key of a subset, in the legend or in a cell of a table: its point symbol in a box, a sample of its
// line, or a box filled like its bars.

namespace {

bool IsPointKey(int nSymbol)
{
    return (nSymbol >= 1 && nSymbol <= 36) || nSymbol == 72 || nSymbol == 73 || (nSymbol >= 92 && nSymbol <= 99);
}

// Thickness of a line sample, in text heights.
float SampleThickness(int nLineType)
{
    switch (nLineType) {
    case 12: return 0.25f;
    case 13: return 0.2f;
    case 5: return 0.5f;
    case 6: return 0.75f;
    case 9: return 0.4f;
    case 10: return 0.63f;
    case 11: return 0.9f;
    }
    constexpr float dashed[] = {0.4f, 0.5f, 0.63f, 0.75f, 0.9f};
    return nLineType >= 16 ? dashed[(nLineType - 16) / 4] : 0.3f;
}

class KeyPainter {
public:
    KeyPainter(RBaseEnt& chart, HDC hDC, int x, int y, const LegendEntry& key, const KeyOptions& options)
        : c(chart), m_hDC(hDC), m_key(key), m_options(options), m_x(x), m_y(y), m_nHeight(chart.m_Legend.nTextHeight),
          m_nWidth(chart.m_Legend.nTextWidth), m_crBack(chart.m_Colors.crGraphBack)
    {
        m_bFaint = options.bShadow && c.m_Render.HasTranslucentShadows();
        if (options.nTable < 0) return;
        const TableAnnotation& table = c.m_aTables[std::size_t(options.nTable)];
        m_nHeight = table.nTextHeight;
        m_nWidth = table.nTextWidth;
        m_x += options.nCellWidth / 2;
        m_crBack = table.crBack == 2 ? kNoFill : ColorOr(table.crBack, table.nLocation < kTableInPlot ? c.m_Colors.crDeskBack : c.m_Colors.crGraphBack);
    }

    void Draw()
    {
        if (IsPointKey(m_key.nSymbol))
            DrawPoint();
        else if (IsLineKey(m_key.nSymbol))
            DrawLine();
        else
            DrawBar();
    }

private:
    RECT Box(float fLess) const
    {
        const int left = m_x - 2 * m_nWidth, top = m_y - 2 * m_nHeight + Scale(m_nHeight, 0.1f);
        return {left, top, left + 4 * m_nWidth, top + m_nHeight - Scale(m_nHeight, fLess)};
    }

    COLORREF ShadowColor(int nAlpha) const { return Rgb(0, 0, 0, m_bFaint ? nAlpha : 255); }

    void SelectHollow() { SelectObject(m_hDC, c.m_GdiCache.hHollow); }

    void DrawPoint()
    {
        const RECT rc = Box(0.1f);
        const COLORREF crFrame = m_options.bShadow ? ShadowColor(32) : m_key.crSymbol;
        SelectCachedPen(c, m_hDC, PS_SOLID, c.m_TextSizes.nThinLine, crFrame);
        if (m_crBack == kNoFill)
            SelectHollow();
        else
            SelectCachedBrush(c, m_hDC, m_options.bShadow ? ShadowColor(31) : m_crBack);
        if (!c.m_Legend.bSmallSymbols && !(c.m_bBitmapGradientMode && m_crBack == kNoFill)) Rectangle(m_hDC, rc.left, rc.top, rc.right, rc.bottom);

        const int type = m_key.nSymbol;
        const bool plain = type <= 36;
        const float size = !plain || type < 13 ? 1.0f : type < 25 ? 0.8f : 1.2f;
        const int width = Scale(Scale(2 * m_nWidth, 0.7f), size) / 2, height = Scale(Scale(Scale(m_nHeight, 0.9f), 0.7f), size) / 2;
        SelectCachedBrush(c, m_hDC, m_key.crSymbol);
        DrawPointSymbol(c, plain ? type - 1 : type, m_hDC, (rc.left + rc.right) / 2, (rc.top + rc.bottom) / 2, width, height, Rgb(0, 0, 0));
    }

    // Lengths of the pieces of a sample.
    std::vector<int> Pieces(int nLineType) const
    {
        const int dash = Scale(m_nWidth, 5.0f), dot = Scale(m_nWidth, 1.5f);
        const int style = nLineType >= 16 ? (nLineType - 16) % 4 + 1 : nLineType;
        switch (style) {
        case PS_DASH: return {dash, dash};
        case PS_DOT: return {dot, dot, dot, dot};
        case PS_DASHDOT: return {dash, dot};
        case PS_DASHDOTDOT: return {dash, dot, dot};
        }
        return {2 * Scale(m_nWidth, 3.25f)};
    }

    void DrawLine()
    {
        const int lineType = LineTypeOfKey(m_key.nSymbol), y = m_y - m_nHeight - m_nHeight / 2;
        const int symbol = m_key.bPointSymbol ? m_nWidth : 0; // room of a point symbol before the line
        const int gap = Scale(m_nWidth, 1.5f) / 2;
        const std::vector<int> pieces = Pieces(lineType);
        const bool real = c.m_Legend.bRealLines, solid = pieces.size() == 1;

        int length = symbol + Scale(m_nWidth, 6.5f) + (real && m_key.nSymbol >= 105 ? Scale(m_nWidth, 8.0f) : 0);
        if (!real && !solid) {
            length = symbol - gap;
            for (const int piece : pieces) length += piece + gap;
        }
        if (m_key.bPointSymbol) DrawSymbol(m_x - length / 2, y, m_key.crSymbol);

        if (real) {
            const int half = solid ? 3 * m_nWidth : ToInt(length / double(2.2f));
            SelectCachedPen(c, m_hDC, lineType, 0, m_key.crSymbol);
            MoveToEx(m_hDC, m_x + symbol - half, y, nullptr);
            LineTo(m_hDC, m_x + symbol + half, y);
            return;
        }
        const int thickness = Scale(m_nHeight, SampleThickness(lineType));
        SelectCachedPen(c, m_hDC, PS_SOLID, 1, thickness >= 4 * c.m_TextSizes.nThinLine ? m_key.crSecond : m_key.crSymbol);
        SelectCachedBrush(c, m_hDC, m_key.crSymbol);
        int x = (solid ? m_x - pieces[0] / 2 : m_x - length / 2) + symbol;
        for (const int piece : pieces) {
            DrawPointSymbol(c, 5, m_hDC, x + piece / 2, y, piece / 2, thickness / 2, 0);
            x += piece + gap;
        }
    }

    void DrawSymbol(int x, int y, COLORREF cr)
    {
        const int width = ToInt(m_nHeight / 2 / double(c.m_Picture.fPixelAspect)) / 2, height = m_nHeight / 2 / 2;
        SelectCachedPen(c, m_hDC, PS_SOLID, 1, cr);
        SelectCachedBrush(c, m_hDC, cr);
        DrawPointSymbol(c, m_key.nPointType, m_hDC, x, y, width, height, cr);
    }

    void DrawBar()
    {
        const RECT rc = Box(0.3f);
        const bool ownHatch = m_key.nSymbol >= 157 && m_key.nSymbol <= 162 && !m_options.bShadow;
        const int hatch = ownHatch ? m_key.nSymbol - 157 : m_key.bHatch ? m_key.nHatch : -1;
        if (hatch >= 0 && hatch <= 5) {
            SelectCachedHatchBrush(c, m_hDC, m_key.crSymbol, hatch);
            SetBkMode(m_hDC, c.m_crHatchBack == kNoFill ? TRANSPARENT : OPAQUE);
            SetChartBkColor(c, m_hDC, c.m_crHatchBack == COLORREF(-1) ? c.m_Colors.crGraphBack : c.m_crHatchBack);
        } else {
            SelectCachedBrush(c, m_hDC, m_key.crSymbol);
        }
        SelectCachedPen(c, m_hDC, PS_SOLID, c.m_TextSizes.nThinLine, m_options.bShadow ? ShadowColor(32) : c.m_Colors.crGraphFore);
        if (m_options.bGradient)
            DrawGradientBar(c, m_hDC, rc, m_key.crSymbol);
        else
            Rectangle(m_hDC, rc.left, rc.top, rc.right, rc.bottom);

        if (m_key.bPointSymbol) {
            const bool light = (m_key.crSymbol & 0xFFFFFF) == 0xFFFFFF || m_key.bHatch;
            DrawSymbol((rc.left + rc.right) / 2 - 1, (rc.top + rc.bottom) / 2, light ? Rgb(0, 0, 0) : Rgb(255, 255, 255));
        }
        SetChartBkColor(c, m_hDC, c.m_Colors.crDeskBack);
        SetBkMode(m_hDC, TRANSPARENT);
    }

    RBaseEnt&          c;
    HDC                m_hDC;
    const LegendEntry& m_key;
    const KeyOptions&  m_options;
    int                m_x, m_y;
    int                m_nHeight, m_nWidth; // units of the key: the size of its text
    COLORREF           m_crBack;
    bool               m_bFaint;
};

} // namespace

void DrawLegendSymbol(RBaseEnt& chart, HDC hDC, int x, int y, const LegendEntry& key, const KeyOptions& options)
{
    if (!hDC || key.nSymbol == kNoKey) return;
    const CGdiCacheUse cache(chart);
    KeyPainter(chart, hDC, x, y, key, options).Draw();
}
