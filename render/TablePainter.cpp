/*
 * Draws the cells that FindTableCells returns for a table, each as a key symbol or as a text in
 * its own font and colour. On request it also records the cells' rectangles as hot spots, so that
 * the mouse can be matched to a row and column. The positions come from the last layout, which
 * must therefore be done before drawing.
 */
#include "render/TablePainter.h"

#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"
#include "render/KeySymbols.h"
#include "render/TableCells.h"
#include "render/TextOutput.h"

#include <algorithm>

namespace {

COLORREF DefaultForeground(const RBaseEnt& chart, const TableAnnotation& table, bool bRowTitle)
{
    if (table.nLocation == kTableInDataTable && !bRowTitle) return chart.m_Colors.crTableFore; // in the area of the data table
    return table.IsOnGraph() ? chart.m_Colors.crGraphFore : chart.m_Colors.crDeskFore;
}

// Once a table has cell colours, crEdge no longer counts for its texts: a cell marked kUsualColor
// gets the default instead. Other colours get their top byte set, so 0x000000FF becomes
// 0xFF0000FF.
COLORREF CellColor(const RBaseEnt& chart, const TableAnnotation& table, const TableCell& cell, bool bRowTitle)
{
    const COLORREF crDefault = DefaultForeground(chart, table, bRowTitle);
    if (table.aCellColor.IsEmpty()) return ColorOr(table.crEdge, crDefault);
    const COLORREF cr = table.aCellColor.GetAt(cell.nRow * table.nColumns + cell.nColumn);
    return cr == kUsualColor ? crDefault : cr | 0xFF000000;
}

void DrawKey(RBaseEnt& chart, int nTable, HDC hDC, const TableCell& cell, COLORREF cr)
{
    const TableAnnotation& table = chart.m_aTables[std::size_t(nTable)];
    // The first character of a key's text holds the point type, counted from L'0': L'5' gives 5
    // and L'<' gives 12. Without a text the -1 turns the point symbol off.
    const int number = cell.strText.empty() ? -1 : cell.strText[0] - L'0';
    LegendEntry key;
    key.nSymbol = cell.nKey;
    key.crSymbol = cr;
    key.crSecond = chart.m_Colors.crGraphFore;
    key.bPointSymbol = number >= 0 && number <= 150;
    key.nPointType = number;
    SetBkMode(hDC, table.crBack == kUsualColor ? TRANSPARENT : OPAQUE);
    DrawLegendSymbol(chart, hDC, cell.x, cell.y + 2 * table.nTextHeight, key, {.nTable = nTable, .nCellWidth = cell.nWidth});
}

} // namespace

COLORREF TableForeground(const RBaseEnt& chart, const TableAnnotation& table)
{
    return ColorOr(table.crEdge, DefaultForeground(chart, table, false));
}

// Clamps each side by itself: in a picture 5000 wide, 20000 becomes 5100. A rectangle wholly
// beyond one edge shrinks to no width or height there.
RECT NearPicture(const RBaseEnt& chart, const RECT& rc)
{
    constexpr LONG margin = 100;
    const LONG right = chart.m_Picture.nLogicalWidth + margin, bottom = chart.m_Picture.nLogicalHeight + margin;
    return {std::clamp(rc.left, -margin, right), std::clamp(rc.top, -margin, bottom), std::clamp(rc.right, -margin, right),
            std::clamp(rc.bottom, -margin, bottom)};
}

void DrawTableCells(RBaseEnt& chart, int nTable, HDC hDC, bool bRowTitles, bool bHotSpots)
{
    const TableAnnotation& table = chart.m_aTables[std::size_t(nTable)];
    CFontSwitch fonts(chart, hDC);
    const CGdiCacheUse cache(chart);
    for (const TableCell& cell : FindTableCells(chart, nTable, bRowTitles)) {
        const COLORREF cr = CellColor(chart, table, cell, bRowTitles);
        if (cell.nKey) {
            DrawKey(chart, nTable, hDC, cell, cr);
        } else {
            fonts.Select(table.nTextHeight, table.nTextWidth, cell.font, cell.nEscapement);
            // Needed for each text, since DrawKey may have left the background mode opaque.
            SetBkMode(hDC, TRANSPARENT);
            SetTextAlign(hDC, cell.nAlign | TA_TOP);
            SetCurrentTextColor(chart, hDC, cr);
            DrawChartText(chart, hDC, cell.x, cell.y, cell.strText, cell.bOwnBold);
        }
        if (bHotSpots && !IsRectEmpty(&cell.rcHit)) chart.m_HotSpots.aData.Add({cell.rcHit, CQHS_TABLEANNOTATION + nTable, cell.nRow, cell.nColumn});
    }
    SetTextAlign(hDC, TA_LEFT | TA_TOP);
}
