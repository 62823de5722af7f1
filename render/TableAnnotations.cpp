#include "render/TableAnnotations.h"

#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/AreaBox.h"
#include "render/Colors.h"
#include "render/GdiCache.h"
#include "render/TableCells.h"
#include "render/TablePainter.h"

#include <algorithm>

namespace {

// What a table has beside its cells. Lines outside the picture are left out: they would come back on its other side.
class TableFrame {
public:
    TableFrame(RBaseEnt& chart, int nTable, HDC hDC) : c(chart), m_nTable(nTable), m_table(chart.m_aTables[std::size_t(nTable)]), m_hDC(hDC) {}

    void Draw()
    {
        if (m_table.nLocation == kTableInDataTable) return; // lies in the data table's area
        if (c.m_Colors.crGraphBack != kNoFill && m_table.bHeaderColumn && m_table.IsOfAxis() && !m_table.IsAxisSized()) FillBehindHeaders();
        DrawAreaBox(c, m_hDC, AreaBox::Table, NearPicture(c, m_table.rcBox), {.nTable = m_nTable});
        if (m_table.nGridLines) DrawGridLines();
    }

private:
    void FillBehindHeaders()
    {
        const CSelected pen(m_hDC, CreateChartPen(c, -1, 1, 0));
        const CSelected brush(m_hDC, CreateChartSolidBrush(c, m_table.nLocation >= kTableBesideBand ? c.m_Colors.crDeskBack : c.m_Colors.crGraphBack));
        const RECT rc = NearPicture(c, {c.m_rcPlot.left + m_table.nTextWidth / 4, m_table.rcBox.top - m_table.nTextHeight / 6,
                                        m_table.rcBox.right, m_table.rcBox.bottom});
        Rectangle(m_hDC, rc.left, rc.top, rc.right, rc.bottom);
    }

    void Line(int x1, int y1, int x2, int y2)
    {
        MoveToEx(m_hDC, x1, y1, nullptr);
        LineTo(m_hDC, x2, y2);
    }

    void DrawGridLines()
    {
        SelectCachedPen(c, m_hDC, PS_SOLID, c.m_TextSizes.nThinLine, TableForeground(c, m_table));
        if (m_table.nGridLines >= 2) DrawRowLines();
        if (m_table.nGridLines != 2) DrawColumnLines();
    }

    // No line below the headers: there the box begins. A row without a border gets one toward the plot.
    void DrawRowLines()
    {
        const bool open = c.m_nBorderStyle != kNoBorder && m_table.nBorder == kNoBorder && m_table.nLocation < kTableBesideBand && m_table.IsAxisSized();
        const int below = open && m_table.PlaceAtAxis() == 8, above = open && !below;
        const RECT rc = NearPicture(c, m_table.rcBox);
        const int left = rc.left + (m_table.bHeaderColumn && !m_table.IsAxisSized() ? int(m_table.aColumnWidth.GetAt(0)) : 0);
        const int top = m_table.rcBox.top + (m_table.nHeaderExtent ? m_table.nHeaderExtent - m_table.nTextHeight : 0);
        for (int row = std::max(m_table.nHeaderRows, 0) + 1 - above; row < m_table.nRows + below; ++row) {
            const int y = top + row * m_table.nTextHeight;
            if (y > c.m_Picture.nLogicalHeight) break;
            if (y >= 0) Line(left, y, rc.right, y);
        }
    }

    void DrawColumnLines()
    {
        const RECT rc = NearPicture(c, m_table.rcBox);
        const int top =
            std::min<int>(rc.top + (m_table.nHeaderExtent ? m_table.nHeaderExtent
                                                          : std::clamp(m_table.nHeaderRows, 0, m_table.nRows) * m_table.nTextHeight),
                          rc.bottom);
        if (m_table.IsAxisSized()) {
            for (const int x : FindColumnLines(c, m_table)) Line(x, top, x, rc.bottom);
            return;
        }
        const bool header = m_table.bHeaderColumn;
        int x = m_table.rcBox.left + (header ? Scale(m_table.nTextWidth, 0.7f) : m_table.nTextWidth);
        for (int column = 0; column + 1 < m_table.nColumns && x < c.m_Picture.nLogicalWidth; ++column) {
            x += int(m_table.aColumnWidth.GetAt(column));
            if ((column || !header) && x >= 0) Line(x, top, x, rc.bottom);
        }
    }

    RBaseEnt&              c;
    const int              m_nTable;
    const TableAnnotation& m_table;
    HDC                    m_hDC;
};

// The user takes a movable table anywhere but near its sides, and a text box there to change its width.
void AddHandles(RBaseEnt& chart, int nTable)
{
    const TableAnnotation& table = chart.m_aTables[std::size_t(nTable)];
    if (!table.nMovable) return;
    const auto [left, top, right, bottom] = table.rcBox;
    const auto add = [&](int from, int to, int handle) {
        chart.m_HotSpots.aData.Add({{from, top, to, bottom}, CQHS_TABLEANNOTATION + nTable, handle, 0});
    };
    add(left + table.nTextWidth, right - table.nTextWidth, -1);
    if (!table.bTextBox) return;
    const int half = std::max(table.nTextWidth / 2, 2);
    add(left - half, left + half, -2);
    add(right - half, right + half, -3);
}

// Each pass finds hot spots and shadows under the picture anew, also of a table whose layer stays as it is.
void KeepTable(RBaseEnt& chart, int nTable, bool bRowTitles)
{
    const TableAnnotation& table = chart.m_aTables[std::size_t(nTable)];
    if (!bRowTitles) DrawAreaBox(chart, nullptr, AreaBox::Table, NearPicture(chart, table.rcBox), {.nTable = nTable});
    if (!bRowTitles && table.nLocation == kMovableTable) AddHandles(chart, nTable);
    for (const TableCell& cell : FindTableCells(chart, nTable, bRowTitles))
        if (!IsRectEmpty(&cell.rcHit)) chart.m_HotSpots.aData.Add({cell.rcHit, CQHS_TABLEANNOTATION + nTable, cell.nRow, cell.nColumn});
}

void DrawTable(RBaseEnt& chart, int nTable, bool bRowTitles)
{
    const TableAnnotation& table = chart.m_aTables[std::size_t(nTable)];
    const int code = table.nLocation;
    const HDC hDC = code == kMovableTable ? chart.OverlayDC() : code < kTableInPlot || table.IsBesideBand() ? chart.FrameDC() : chart.PlotDC();
    if (IsRectEmpty(&table.rcBox)) return;
    if (!hDC) return KeepTable(chart, nTable, bRowTitles);
    const CGdiCacheUse cache(chart);
    if (!bRowTitles) TableFrame(chart, nTable, hDC).Draw();
    if (!bRowTitles && code == kMovableTable) AddHandles(chart, nTable);
    DrawTableCells(chart, nTable, hDC, bRowTitles, true);
}

} // namespace

void DrawTableAnnotations(RBaseEnt& chart, TablesToDraw which)
{
    for (int n = 0; n < kTables; ++n) {
        const TableAnnotation& table = chart.m_aTables[std::size_t(n)];
        const int code = table.nLocation;
        const TablesToDraw group = code == kMovableTable ? TablesToDraw::Movable : code < kTableInPlot ? TablesToDraw::Outer : TablesToDraw::Inner;
        if (!table.IsOfAxis() && group == which && IsTableShown(chart, table)) DrawTable(chart, n, false);
    }
}

void DrawTablesAt(RBaseEnt& chart, int nLocation, bool bRowTitles)
{
    for (int n = 0; n < kTables; ++n)
        if (chart.m_aTables[std::size_t(n)].nLocation == nLocation && IsTableShown(chart, chart.m_aTables[std::size_t(n)]))
            DrawTable(chart, n, bRowTitles);
}
