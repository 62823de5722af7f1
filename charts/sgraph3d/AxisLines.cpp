#include "charts/sgraph3d/AxisLines.h"

#include "charts/sgraph3d/BoxTexts.h"
#include "core/Arithmetic.h"

namespace {

constexpr int kAsGrid = 7, kAsLabelledTick = 8, kOwnTextColor = 14, kFullDetail = 2;
constexpr std::size_t kLongestText = 63;

class AxisLinesPainter {
public:
    AxisLinesPainter(SGraph3D& chart, HDC hDC, BoxTexts& texts)
        : c(chart), m_hDC(hDC), m_texts(texts), m_frame(chart, hDC), m_back(chart),
          m_bGrid(chart.HasXGrid()),
          m_nTextHeight(ToInt(double(chart.m_TextSizes.nTextHeight) * chart.m_nLineAnnotationTextSize / 100)),
          m_nTextWidth(ToInt(double(chart.m_TextSizes.nTextWidth) * chart.m_nLineAnnotationTextSize / 100))
    {
    }

    void DrawOnFloor(const LineAnnotations& lines, const AxisSettings& settings, const AxisScale& scale, bool bZ)
    {
        const FloorAxis axis{bZ};
        ForEach(lines, [&](double value, int type, const std::wstring& text, COLORREF cr) {
            const float at = ToBox(scale, value) * (settings.bInvert ? -1 : 1);
            if (type == kAsLabelledTick && c.HasYGrid())
                m_frame.FloorLabelTick(axis, at, m_bGrid, settings.HasTicks() && !settings.HasLabels());
            else
                m_frame.FloorTick(axis, at, (type != kAsGrid && type != kAsLabelledTick) || (settings.bExtendTicks && m_bGrid));
            Write(text.substr(0, kLongestText), cr, [&](const std::wstring& part, float size) {
                return FloorTexts(c, axis).Lay(part, at, Scale(m_nTextHeight, size), Scale(m_nTextWidth, size));
            });
        });
    }

    void DrawOnWalls(const LineAnnotations& lines)
    {
        ForEach(lines, [&](double value, int type, const std::wstring& text, COLORREF cr) {
            const float y = ToBox(c.m_YScale, value);
            const bool tick = type == kAsGrid || (type == kAsLabelledTick && !c.HasYGrid());
            m_frame.WallTick(m_back, y, !tick || (c.m_YAxis.bExtendTicks && m_bGrid));
            WriteOnWall(text.substr(0, kLongestText), y, cr);
        });
    }

private:
    // Selects the pen of each line that shows, and hands out the colour of its text. While the view moves, lines of
    // the grid do not show.
    template <class Draw> void ForEach(const LineAnnotations& lines, Draw draw)
    {
        if (!lines.bShow && !c.Look().bShowAnnotations) return;
        const COLORREF ink = c.m_Colors.crGraphBack & 0xFFFFFF ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
        for (int n = 0; n < lines.aValue.GetSize(); ++n) {
            int type = int(lines.aType.GetAt(n));
            const bool ownColor = type == kOwnTextColor || type == kOwnTextColor + 1;
            if (ownColor) type += kAsGrid - kOwnTextColor;
            const bool grid = type == kAsGrid || type == kAsLabelledTick;
            if (!std::isfinite(lines.aValue.GetAt(n)) || (grid && c.IsMoving() && c.m_View.nRotationDetail != kFullDetail)) continue;

            const COLORREF own = lines.aColor.IsEmpty() || lines.aColor.GetAt(n) == 1 ? c.m_Colors.crGraphFore : lines.aColor.GetAt(n);
            const COLORREF color = c.Look().IsMonochrome() ? ink : own;
            SelectLine(c, m_hDC, type, color);
            draw(lines.aValue.GetAt(n), type, lines.aText.GetStringAt(n), grid && !ownColor && !c.Look().IsMonochrome() ? c.m_Colors.crDeskFore : color);
        }
    }

    template <class Lay> void Write(const std::wstring& text, COLORREF cr, Lay lay)
    {
        if (!text.empty() && PtInRect(&c.m_rcPlot, lay(text, 1).aCorners[0])) m_texts.WriteWhereFree(text, lay, cr); // else its line is far outside the axis
    }

    // Its lines stand one below the other.
    void WriteOnWall(const std::wstring& text, float y, COLORREF cr)
    {
        const int height = Scale(m_nTextHeight, 0.9f), width = Scale(m_nTextWidth, 0.9f);
        int down = 0;
        const auto lay = [&](const std::wstring& part, float size) {
            BoxText line = WallTexts(c).Lay(part, y, Scale(height, size), Scale(width, size));
            line.Move(0, down);
            return line;
        };
        for (std::size_t from = 0; from < text.size();) {
            const std::size_t to = std::min(text.find(L'\n', from), text.size());
            if (to > from) {
                Write(text.substr(from, to - from), cr, lay);
                down += height;
            }
            from = to + 1;
        }
    }

    SGraph3D&      c;
    const HDC      m_hDC;
    BoxTexts&      m_texts;
    const BoxFrame m_frame;
    const BackEdge m_back;
    const bool     m_bGrid;
    const int      m_nTextHeight, m_nTextWidth;
};

} // namespace

void DrawAxisLines(SGraph3D& chart, HDC hDC, BoxTexts& texts)
{
    AxisLinesPainter painter(chart, hDC, texts);
    painter.DrawOnFloor(chart.m_XLines, chart.m_XAxis, chart.m_XScale, false);
    painter.DrawOnWalls(chart.m_YLines);
    painter.DrawOnFloor(chart.m_ZLines, chart.m_ZAxis, chart.m_ZScale, true);
}
