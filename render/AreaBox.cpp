#include "render/AreaBox.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/Backgrounds.h"
#include "render/Colors.h"
#include "render/DrawingSpace.h"

namespace {


// Shadow strips among the placements of backgrounds.
enum ShadowStrip { kAreaRight = 5, kAreaBottom, kTableRight, kTableBottom };

bool HasPicture(const AreaBackground& background)
{
    return background.nGradientStyle || background.nBitmapStyle;
}

SIZE FindBevelSize(const RBaseEnt& chart)
{
    const int width = chart.m_Picture.nLogicalWidth;
    const int size = width >= chart.m_Render.nSmallWidth ? Scale(width, 0.0014434f) : std::max(2, Scale(width, 0.002f));
    return {size, Scale(size, chart.m_Picture.fPixelAspect)};
}

class AreaBoxPainter {
public:
    // bPlain: into a window, in GDI's own colours, and leaving no trace in the placements.
    AreaBoxPainter(RBaseEnt& chart, HDC hDC, AreaBox box, const RECT& rc, const AreaBoxOptions& options, bool bPlain)
        : m_chart(chart), m_hDC(hDC), m_box(box), m_rc(rc), m_options(options), m_bPlain(bPlain)
    {
        if (IsAnnotation())
            TakeAnnotationStyle(chart.m_aTables[std::size_t(options.nTable)]);
        else
            TakeAreaStyle();
    }

    void Draw()
    {
        if (m_box != AreaBox::GraphFrameNoShadow) DrawShadow();
        if (m_box == AreaBox::Shadow) return;
        if (IsTableArea() && !IsAnnotation() && !m_bPlain) DrawGridLines();
        if (m_nBorder == kInsetBorder)
            DrawInset();
        else
            DrawBox(m_rc, MakeBorderPen());
    }

    // For a box in a layer that stays as it is.
    void KeepShadow()
    {
        if (m_bOverPicture) DrawShadow();
    }

private:
    bool IsAnnotation() const { return m_options.nTable >= 0; }
    bool IsTableArea() const { return m_box == AreaBox::Table || m_box == AreaBox::TableFrame; }
    bool IsFrame() const { return m_box == AreaBox::GraphFrame || m_box == AreaBox::TableFrame || m_box == AreaBox::GraphFrameNoShadow; }
    COLORREF Color(COLORREF cr) const { return m_bPlain ? cr & 0xFFFFFF : cr; }

    // ---- style

    void TakeShadow(int nShadowX, int nShadowY)
    {
        // under a bitmap or gradient the shadow is translucent and looks larger
        const bool shrink = m_chart.m_Picture.IsScalable() && m_chart.m_bBitmapGradientMode;
        m_nShadowX = shrink ? Scale(nShadowX, m_bPlain ? 0.8f : 0.7f) : nShadowX;
        m_nShadowY = shrink ? Scale(nShadowY, m_bPlain ? 0.7f : 0.8f) : nShadowY;
    }

    // The box of a table leaves out its header rows and header column.
    void TakeAnnotationStyle(const TableAnnotation& table)
    {
        m_rc.top += table.nHeaderExtent ? table.nHeaderExtent : std::clamp(table.nHeaderRows, 0, table.nRows) * table.nTextHeight;
        const int place = table.PlaceAtAxis();
        if (table.bHeaderColumn && place != 8 && place != 9) m_rc.left += int(table.aColumnWidth.GetAt(0));

        const AreaColors& colors = m_chart.m_Colors;
        const bool inTable = table.nLocation == kTableInDataTable, inGraph = table.IsOnGraph();
        m_nBorder = table.nBorder;
        m_crFore = ColorOr(table.crEdge, inTable ? colors.crTableFore : inGraph ? colors.crGraphFore : colors.crDeskFore);
        m_crFill = table.crBack == 2   ? kNoFill
                   : table.crBack != kUsualColor ? table.crBack
                   : inTable           ? colors.crTableBack
                   : inGraph           ? colors.crGraphBack
                                       : colors.crDeskBack;
        m_bOverPicture = inTable   ? colors.crTableBack == kNoFill && HasPicture(m_chart.m_TableBackground)
                         : inGraph ? colors.crGraphBack == kNoFill
                                   : IsDeskPicture();
        TakeShadow(table.nShadowX, table.nShadowY);
    }

    void TakeAreaStyle()
    {
        const AreaColors& colors = m_chart.m_Colors;
        m_nBorder = m_chart.m_nBorderStyle;
        m_crFore = IsTableArea() ? colors.crTableFore : colors.crGraphFore;
        m_crFill = IsTableArea() ? colors.crTableBack : colors.crGraphBack;
        if (m_crFill == kNoFill && !m_chart.m_bBitmapGradientMode) m_crFill = colors.crDeskBack;
        m_bOverPicture = IsDeskPicture();
        TakeShadow(m_chart.m_TextSizes.nShadowX, m_chart.m_TextSizes.nShadowY);
        if (m_options.nAxis >= 0 && !m_bPlain) TakeAxisStyle(std::size_t(m_options.nAxis));
    }

    void TakeAxisStyle(std::size_t nAxis)
    {
        if (m_chart.m_aGraphBackOverride[nAxis] != 1) m_crFill = m_chart.m_aGraphBackOverride[nAxis];
        if (m_chart.m_aGraphForeOverride[nAxis] != 1) m_crFore = m_chart.m_aGraphForeOverride[nAxis];
        const int border = m_chart.m_aBorderOverride[nAxis];
        if (border <= 0) return;
        m_nBorder = border - 1;
        const Picture& picture = m_chart.m_Picture;
        const double aspect = picture.IsScalable() ? double(picture.nLogicalWidth) / picture.nLogicalHeight : 1.0;
        const double shadow = m_nBorder == kShadowBorder ? picture.nLogicalWidth * double(0.035f) / 7.0 : 0.0;
        m_nShadowX = ToInt(shadow / aspect);
        m_nShadowY = ToInt(shadow);
    }

    bool IsDeskPicture() const { return m_chart.m_Colors.crDeskBack == kNoFill && HasPicture(m_chart.m_DeskBackground); }

    // ---- shadow

    void DrawShadow()
    {
        if (m_bPlain) return FillShadow(0);
        if (m_bOverPicture) {
            if ((m_box == AreaBox::Graph || m_box == AreaBox::Table) && m_nBorder == kShadowBorder) PlaceShadow();
        } else if (m_nShadowX >= 1) {
            FillShadow(2);
        }
    }

    void FillShadow(int nShift)
    {
        const int right = m_rc.right + m_nShadowX + nShift, bottom = m_rc.bottom + m_nShadowY + nShift;
        const CSelected brush(m_hDC, CreateChartSolidBrush(m_chart, Color(m_chart.m_Colors.crShadow)));
        const auto fill = [&](int left, int top) {
            if (right > left && bottom > top) PatBlt(m_hDC, left, top, right - left, bottom - top, PATCOPY);
        };
        fill(m_rc.left + m_nShadowX + nShift, m_rc.bottom);
        fill(m_rc.right, m_rc.top + m_nShadowY + nShift);
    }

    // A shadow on a bitmap or gradient is painted with it, translucent, before the picture.
    void PlaceShadow()
    {
        const RECT bottom = ToOutputPixels(m_chart, {m_rc.left + m_nShadowX, m_rc.bottom, m_rc.right + m_nShadowX, m_rc.bottom + m_nShadowY});
        RECT right = ToOutputPixels(m_chart, {m_rc.right, m_rc.top + m_nShadowY, m_rc.right + m_nShadowX, m_rc.bottom});
        right.bottom = bottom.top - 1;
        const auto place = [&](const RECT& rc, ShadowStrip strip) {
            BackgroundPlacement placement;
            placement.nKind = 2;
            placement.rcArea = rc;
            placement.nStyle = strip;
            m_chart.m_aPlacements.push_back(placement);
        };
        place(bottom, IsAnnotation() ? kTableBottom : kAreaBottom);
        place(right, IsAnnotation() ? kTableRight : kAreaRight);
    }

    // ---- lines and fill

    void DrawGridLines()
    {
        const int lines = m_chart.m_nTableAreaGridLines, row = m_chart.m_TextSizes.nTableHeight;
        if (!lines) return;
        const CSelected pen(m_hDC, CreateChartPen(m_chart, PS_SOLID, m_chart.m_TextSizes.nThinLine, m_crFore));
        const auto draw = [&](int x1, int y1, int x2, int y2) {
            MoveToEx(m_hDC, x1, y1, nullptr);
            LineTo(m_hDC, x2, y2);
        };
        if (lines != 2 && row > 0)
            for (int y = m_rc.top + Scale(row, 1.25f); y < m_rc.bottom - row / 2; y += row) draw(m_rc.left, y, m_rc.right, y);
        if (lines >= 2)
            for (int x : m_chart.GetPointColumnEdges()) draw(x, m_rc.top, x, m_rc.bottom);
    }

    CPen MakeBorderPen() const
    {
        if (m_nBorder == kNoBorder || (!m_options.bBorder && !m_bPlain)) return CreateChartPen(m_chart, -1, 1, 0);
        return CreateChartPen(m_chart, PS_SOLID, m_nBorder == kThickBorder ? m_chart.m_TextSizes.nThickLine : m_chart.m_TextSizes.nThinLine, Color(m_crFore));
    }

    void DrawBox(const RECT& rc, CPen pen)
    {
        const bool filled = m_crFill != kNoFill, outlined = m_options.bBorder && (filled || m_options.bFrameUnfilled);
        if (!(IsFrame() ? outlined : filled || outlined)) return;
        const CSelected border(m_hDC, std::move(pen));
        const LOGBRUSH hollow{BS_HOLLOW, 0, 0};
        const CSelected brush(m_hDC, filled && !IsFrame() ? CreateChartSolidBrush(m_chart, Color(m_crFill)) : CBrush(CreateBrushIndirect(&hollow)));
        const POINT corners[] = {{rc.left, rc.top}, {rc.right, rc.top}, {rc.right, rc.bottom}, {rc.left, rc.bottom}};
        Polygon(m_hDC, corners, 4);
    }

    // A sunken area: a bevel outside it, dark above and left, light below and right.
    void DrawInset()
    {
        const auto [bw, bh] = FindBevelSize(m_chart);
        const auto [left, top, right, bottom] = m_rc;
        const bool bevel = m_options.bBorder || m_bPlain;
        if (bevel) {
            DrawBevel({{left, top}, {right, top}, {right + bw, top - bh}, {left - bw, top - bh}, {left - bw, bottom + bh}, {left, bottom}}, Rgb(80, 80, 80));
            DrawBevel({{right, bottom}, {right, top}, {right + bw, top - bh}, {right + bw, bottom + bh}, {left - bw, bottom + bh}, {left, bottom}},
                      Rgb(225, 225, 225));
        }
        const int dx = bevel ? bw - 1 : -1, dy = bevel ? bh - 1 : -1;
        DrawBox({left + dx, top + dy, right, bottom}, CreateChartPen(m_chart, -1, 1, 0));
    }

    void DrawBevel(const POINT (&corners)[6], COLORREF cr)
    {
        const CSelected pen(m_hDC, CreateChartPen(m_chart, PS_SOLID, 1, Color(cr)));
        const CSelected brush(m_hDC, CreateChartSolidBrush(m_chart, Color(cr)));
        Polygon(m_hDC, corners, 6);
    }

    RBaseEnt& m_chart;
    HDC m_hDC;
    AreaBox m_box;
    RECT m_rc;
    AreaBoxOptions m_options;
    bool m_bPlain;
    int m_nBorder = kShadowBorder;
    int m_nShadowX = 0, m_nShadowY = 0;
    COLORREF m_crFore = 0, m_crFill = kNoFill;
    bool m_bOverPicture = false;
};

} // namespace

void DrawAreaBox(RBaseEnt& chart, HDC hDC, AreaBox box, RECT rcBox, const AreaBoxOptions& options)
{
    if (hDC) AreaBoxPainter(chart, hDC, box, rcBox, options, false).Draw();
    else if (options.nTable >= 0) AreaBoxPainter(chart, hDC, box, rcBox, options, false).KeepShadow();
}

void DrawAreaBoxOnDC(RBaseEnt& chart, HDC hDC, AreaBox box, RECT rcBox, const AreaBoxOptions& options)
{
    if (hDC) AreaBoxPainter(chart, hDC, box, rcBox, options, true).Draw();
}

void DrawGraphArea(RBaseEnt& chart)
{
    AreaBackground& background = chart.m_aGraphBackground[0];
    if (HasPicture(background)) PlaceBackground(chart, background, chart.m_rcPlot, 1, TRUE);
    DrawAreaBox(chart, chart.PlotDC(), AreaBox::Graph, chart.m_rcPlot, {.bFrameUnfilled = !HasPicture(background)});
}

void DrawGraphFrame(RBaseEnt& chart)
{
    DrawAreaBox(chart, chart.PlotDC(), AreaBox::GraphFrame, chart.m_rcPlot, {.bFrameUnfilled = !HasPicture(chart.m_aGraphBackground[0])});
}

void TakeFrameRoom(const RBaseEnt& chart, RECT& rcPlot)
{
    rcPlot.right -= chart.m_TextSizes.nShadowX;
    rcPlot.bottom -= chart.m_TextSizes.nShadowY;
    KeepFrameInPicture(chart, rcPlot);
}

void KeepFrameInPicture(const RBaseEnt& chart, RECT& rcPlot)
{
    const Picture& picture = chart.m_Picture;
    const TextSizes& sizes = chart.m_TextSizes;
    const int border = chart.m_nBorderStyle;
    if (border != kThinBorder && border != kThickBorder && border != kInsetBorder) return;
    const int half = (border == kThickBorder ? sizes.nThickLine : sizes.nThinLine) / 2;
    const SIZE reach = border == kInsetBorder ? FindBevelSize(chart) : SIZE{half, half};
    const auto pixel = [](int logical, int output) { return output > 0 ? (logical + output - 1) / output : 1; };
    rcPlot.left = std::max(rcPlot.left, reach.cx);
    rcPlot.right = std::min<LONG>(rcPlot.right, picture.nLogicalWidth - reach.cx - pixel(picture.nLogicalWidth, picture.nOutputWidth));
    rcPlot.bottom = std::min<LONG>(rcPlot.bottom, picture.nLogicalHeight - reach.cy - pixel(picture.nLogicalHeight, picture.nOutputHeight));
}

// Hides data that strayed out of the plot, and the gap between it and a table below.
void PaintDeskAroundRect(RBaseEnt& chart, const RECT& rcArea, const RECT* prcSecond)
{
    const HDC hDC = chart.PlotDC();
    if (!hDC || chart.m_Colors.crDeskBack == kNoFill) return;
    const CSelected brush(hDC, CreateChartSolidBrush(chart, chart.m_Colors.crDeskBack));
    const CSelected pen(hDC, CreateChartPen(chart, -1, 1, chart.m_Colors.crDeskBack));
    const int margin = chart.m_ExportPass.bMetafileExport ? chart.m_TextSizes.nThinLine : 0;
    const int width = chart.m_Picture.nLogicalWidth + margin, height = chart.m_Picture.nLogicalHeight + margin;
    const int shadow = chart.m_Picture.IsScalable() && chart.m_nBorderStyle != kNoBorder ? 7 : 0;
    const auto fill = [&](int left, int top, int right, int bottom) {
        const POINT corners[] = {{left, top}, {right, top}, {right, bottom}, {left, bottom}};
        Polygon(hDC, corners, 4);
    };
    int y = 0;
    const auto fillAround = [&](const RECT& rc, int bottom) {
        fill(0, y, width, rc.top);
        fill(0, rc.top, rc.left, bottom);
        fill(rc.right, rc.top, width, bottom);
        y = bottom;
    };
    fillAround(rcArea, rcArea.bottom + shadow);
    if (prcSecond) fillAround(*prcSecond, prcSecond->bottom);
    fill(0, y, width, height);
}
