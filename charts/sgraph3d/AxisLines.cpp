#include "charts/sgraph3d/AxisLines.h"

#include "charts/sgraph3d/FloorTexts.h"
#include "core/Arithmetic.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"
#include "render/TextOutput.h"

namespace {

constexpr int kAsGrid = 7, kAsLabelledTick = 8, kOwnTextColor = 14, kFullDetail = 2;
constexpr std::size_t kLongestText = 63;

class AxisLinesPainter {
public:
    AxisLinesPainter(SGraph3D& chart, HDC hDC)
        : c(chart), m_hDC(hDC), m_frame(chart, hDC), m_back(chart), m_bGrid(chart.m_nGridLineControl.inForce == 0 || chart.m_nGridLineControl.inForce == 2),
          m_nTextHeight(ToInt(double(chart.m_TextSizes.nTextHeight) * chart.m_nLineAnnotationTextSize / 100)),
          m_nTextWidth(ToInt(double(chart.m_TextSizes.nTextWidth) * chart.m_nLineAnnotationTextSize / 100))
    {
    }

    void DrawOnFloor(const LineAnnotations& lines, const AxisSettings& settings, const AxisScale& scale, bool bZ)
    {
        const FloorAxis axis{bZ};
        const FloorTexts texts(c, m_hDC, axis);
        ForEach(lines, [&](double value, int type, const std::wstring& text) {
            const float at = ToBox(scale, value) * (settings.bInvert ? -1 : 1);
            if (type == kAsLabelledTick && c.m_nGridLineControl.inForce < 2)
                m_frame.FloorLabelTick(axis, at, m_bGrid, settings.nStyle == 1 || settings.nStyle == 3);
            else
                m_frame.FloorTick(axis, at, (type != kAsGrid && type != kAsLabelledTick) || (settings.bExtendTicks && m_bGrid));
            if (!text.empty()) texts.Draw(text.substr(0, kLongestText), at, m_nTextHeight, m_nTextWidth);
        });
    }

    void DrawOnWalls(const LineAnnotations& lines)
    {
        ForEach(lines, [&](double value, int type, const std::wstring& text) {
            const float y = ToBox(c.m_YScale, value);
            const bool tick = type == kAsGrid || (type == kAsLabelledTick && c.m_nGridLineControl.inForce >= 2);
            m_frame.WallTick(m_back, y, !tick || (c.m_YAxis.bExtendTicks && m_bGrid));
            if (!text.empty()) DrawWallText(text.substr(0, kLongestText), FindOutermost(c, m_frame, m_back.LineEnds(y)));
        });
    }

private:
    // Selects pen and text colour of each line that shows. While the view moves, lines of the grid do not.
    template <class Draw> void ForEach(const LineAnnotations& lines, Draw draw)
    {
        if (!lines.bShow && !c.Look().bShowAnnotations) return;
        const COLORREF ink = c.m_Colors.crGraphBack & 0xFFFFFF ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
        SetBkMode(m_hDC, TRANSPARENT);
        for (int n = 0; n < lines.aValue.GetSize(); ++n) {
            int type = int(lines.aType.GetAt(n));
            const bool ownColor = type == kOwnTextColor || type == kOwnTextColor + 1;
            if (ownColor) type += kAsGrid - kOwnTextColor;
            const bool grid = type == kAsGrid || type == kAsLabelledTick;
            if (!std::isfinite(lines.aValue.GetAt(n)) || (grid && c.IsMoving() && c.m_View.nRotationDetail != kFullDetail)) continue;

            const COLORREF own = lines.aColor.IsEmpty() || lines.aColor.GetAt(n) == 1 ? c.m_Colors.crGraphFore : lines.aColor.GetAt(n);
            const COLORREF color = c.Look().nViewingStyle ? ink : own;
            SelectLine(c, m_hDC, type, color);
            SetCurrentTextColor(c, m_hDC, c.Look().nViewingStyle ? ink : grid && !ownColor ? c.m_Colors.crDeskFore : color);
            draw(lines.aValue.GetAt(n), type, lines.aText.GetStringAt(n));
        }
    }

    // Beside the end of the line, its lines one below the other.
    void DrawWallText(const std::wstring& text, PicturePoint end)
    {
        const int height = Scale(m_nTextHeight, 0.9f), width = Scale(m_nTextWidth, 0.9f), base = c.m_TextSizes.nTextWidth;
        const bool left = end.x < c.m_Projection.fOffsetX;
        const CSelected font(m_hDC, CreateChartFont(c, height, width, c.Look().LabelFont));
        SetTextAlign(m_hDC, (left ? TA_RIGHT : TA_LEFT) | TA_TOP);
        int y = ToInt(end.y) - height / 2;
        for (std::size_t from = 0; from < text.size();) {
            const std::size_t to = std::min(text.find(L'\n', from), text.size());
            if (to > from) {
                DrawChartText(c, m_hDC, ToInt(end.x) + (left ? -base : base), y, text.substr(from, to - from), c.Look().LabelFont.bBold);
                y += height;
            }
            from = to + 1;
        }
    }

    SGraph3D&      c;
    const HDC      m_hDC;
    const BoxFrame m_frame;
    const BackEdge m_back;
    const bool     m_bGrid;
    const int      m_nTextHeight, m_nTextWidth;
};

} // namespace

void DrawAxisLines(SGraph3D& chart, HDC hDC)
{
    AxisLinesPainter painter(chart, hDC);
    painter.DrawOnFloor(chart.m_XLines, chart.m_XAxis, chart.m_XScale, false);
    painter.DrawOnWalls(chart.m_YLines);
    painter.DrawOnFloor(chart.m_ZLines, chart.m_ZAxis, chart.m_ZScale, true);
}
