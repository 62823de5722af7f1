#include "render/TableCells.h"

#include "core/Arithmetic.h"
#include "render/Fonts.h"
#include "render/LineTypes.h"
#include "render/WrapText.h"

#include <algorithm>

namespace {

int ColumnOfPoint(const TableAnnotation& table, int nPoint)
{
    return nPoint + (table.bHeaderColumn ? 1 : 0);
}

int MeasureColumnAtPoint(RBaseEnt& chart, const TableAnnotation& table, int nColumn)
{
    const int rows = std::min(table.nRows, chart.m_Picture.nLogicalHeight / std::max(table.nTextHeight, 1) + 1);
    int widest = 0;
    for (int row = table.nHeaderExtent ? 1 : 0; row < rows; ++row) { // a turned header is narrow
        const int cell = row * table.nColumns + nColumn;
        const std::wstring text = table.aCellText.GetStringAt(cell);
        if (!text.empty()) widest = std::max(widest, MeasureTextWidth(chart, {table.nTextHeight, table.nTextWidth, OwnFont(table, cell), text}));
    }
    return widest;
}

class CellFinder {
public:
    CellFinder(RBaseEnt& chart, int nTable)
        : c(chart), m_table(chart.m_aTables[std::size_t(nTable)]), m_nHeight(m_table.nTextHeight), m_nWidth(m_table.nTextWidth)
    {
    }

    std::vector<TableCell> FindTextBox()
    {
        const int room = TextBoxRoom(c, m_table), justify = int(m_table.aCellJustify.GetAt(0));
        int y = m_table.rcBox.top;
        TableCell cell;
        cell.font = OwnFont(m_table, 0);
        cell.bOwnBold = cell.font.bBold != 0;
        for (std::wstring& line : TextBoxLines(c, m_table)) {
            cell.strText = std::move(line);
            cell.y = y;
            cell.nWidth = room;
            Justify(cell, m_table.rcBox.left + Indent(), justify);
            Keep(cell);
            y += m_nHeight;
        }
        return std::move(m_aCells);
    }

    std::vector<TableCell> FindGrid()
    {
        ForEachRow([&](int row, int y) {
            int x = m_table.rcBox.left + m_nWidth;
            for (int column = 0; column < m_table.nColumns && x < c.m_Picture.nLogicalWidth; ++column) {
                const int width = int(m_table.aColumnWidth.GetAt(column));
                TableCell cell = MakeCell(row, column, y, width);
                int left = column ? x : m_table.rcBox.left + Indent();
                if (!column && m_table.nRows == 1 && m_table.nHeaderExtent) left += m_nWidth;
                if (cell.nEscapement)
                    PlaceTurned(cell, left);
                else
                    Justify(cell, left, int(m_table.aCellJustify.GetAt(Index(row, column))));
                Keep(cell);
                x += width;
            }
        });
        return std::move(m_aCells);
    }

    std::vector<TableCell> FindPointColumns()
    {
        const std::vector<RBaseEnt::PointColumn> columns = FindTableColumns(c, m_table);
        ForEachRow([&](int row, int y) {
            for (const RBaseEnt::PointColumn& place : columns) {
                TableCell cell = MakeCell(row, ColumnOfPoint(m_table, place.nPoint), y, 0);
                cell.x = place.x;
                cell.nAlign = TA_CENTER;
                if (cell.nEscapement)
                    PlaceTurned(cell, place.x);
                else if (!cell.nKey)
                    JustifyAtPoint(cell);
                Keep(cell);
            }
        });
        return std::move(m_aCells);
    }

    // They end beside the plot, or start at the left margin when they are too long for that.
    std::vector<TableCell> FindRowTitles()
    {
        const int edge = c.m_TextSizes.rcMargin.left + Scale(c.m_Picture.nLogicalWidth, 0.002f), plot = m_table.rcBox.left;
        const int code = m_table.nLocation, width = int(m_table.aColumnWidth.GetAt(0));
        const int lines = code < kTableBesideBand && m_table.nBorder == kNoBorder && m_table.nGridLines ? 0 : m_nWidth;
        ForEachRow([&](int row, int y) {
            TableCell cell = MakeCell(row, 0, y, width);
            const bool listed = !m_table.aCellJustify.IsEmpty();
            const unsigned justify = m_table.aCellJustify.GetAt(Index(row, 0));
            const int gap = code == kTableInDataTable ? m_nWidth + m_nWidth / 2 : code >= kTableBesideBand ? m_nWidth : m_nWidth + (listed && justify > 1 ? m_nWidth : lines);
            if (cell.nKey) {
                cell.x = plot - gap - width;
            } else if ((listed && justify == 0) || ((!listed || justify == 1) && plot - (width + m_nWidth + lines) < edge)) {
                cell.x = edge;
            } else {
                cell.x = plot - gap;
                cell.nAlign = TA_RIGHT;
            }
            Keep(cell);
        });
        return std::move(m_aCells);
    }

private:
    int Index(int nRow, int nColumn) const { return nRow * m_table.nColumns + nColumn; }
    int Indent() const { return !m_table.bHeaderColumn && m_table.nBorder != kNoBorder ? m_nWidth : 0; }

    template <class Visit> void ForEachRow(Visit visit)
    {
        const int height = std::max(m_nHeight, 1), turned = m_table.nHeaderExtent ? m_table.nHeaderExtent - m_nHeight : 0;
        const int top = m_table.rcBox.top + turned, first = std::max((-top - turned) / height - 1, 0);
        for (int row = first; row < m_table.nRows && top + row * height < c.m_Picture.nLogicalHeight; ++row)
            visit(row, top + row * height - (row < m_table.nHeaderRows ? Scale(m_nHeight, 0.15f) : 0));
    }

    TableCell MakeCell(int nRow, int nColumn, int y, int nWidth) const
    {
        const int index = Index(nRow, nColumn);
        TableCell cell;
        cell.nRow = nRow;
        cell.nColumn = nColumn;
        cell.nKey = int(m_table.aCellType.GetAt(index));
        cell.strText = m_table.aCellText.GetStringAt(index);
        cell.y = y;
        cell.nWidth = nWidth;
        if (nRow == 0 && m_table.nHeaderRows == 1 && m_table.nHeaderExtent) cell.nEscapement = m_table.nHeaderOrientation == 2 ? 2700 : 900;
        cell.font = OwnFont(m_table, index);
        cell.bOwnBold = cell.font.bBold != 0;
        const bool header = (nColumn == 0 && m_table.bHeaderColumn) || nRow < m_table.nHeaderRows;
        const bool styled = cell.nEscapement || !m_table.aCellFont.GetStringAt(index).empty() || !m_table.aCellBold.IsEmpty() ||
                            !m_table.aCellItalic.IsEmpty() || !m_table.aCellUnderline.IsEmpty();
        if (m_table.aCellBold.IsEmpty() && (cell.nEscapement || (!styled && header))) cell.font.bBold = c.Look().LabelFont.bBold;
        cell.bOwnBold |= cell.nEscapement && cell.font.bBold;
        return cell;
    }

    int WidthOf(const TableCell& cell) const { return MeasureTextWidth(c, {m_nHeight, m_nWidth, cell.font, cell.strText, 0, cell.nEscapement}); }

    static void Justify(TableCell& cell, int nLeft, int nJustify)
    {
        cell.x = cell.nKey ? nLeft : nJustify == 1 ? nLeft + cell.nWidth / 2 : nJustify == 2 ? nLeft + cell.nWidth : nLeft;
        cell.nAlign = nJustify == 1 ? TA_CENTER : nJustify == 2 ? TA_RIGHT : TA_LEFT;
    }

    void JustifyAtPoint(TableCell& cell) const
    {
        if (m_table.aCellJustify.IsEmpty()) return;
        const unsigned justify = m_table.aCellJustify.GetAt(Index(cell.nRow, cell.nColumn));
        if (justify != 0 && justify != 2) return;
        const int letters = int(std::min(m_table.aColumnChars.GetAt(cell.nColumn), kMostColumnChars));
        const int half = letters ? MeasureTextWidth(c, {m_nHeight, m_nWidth, cell.font, {}, letters}) / 2 : 0;
        cell.x += justify ? half : -half;
        cell.nAlign = justify ? TA_RIGHT : TA_LEFT;
    }

    // A turned text starts at the lower end of its cell when it reads upward, else at the upper one.
    void PlaceTurned(TableCell& cell, int nLeft) const
    {
        const bool downward = cell.nEscapement == 2700, centred = m_table.aCellJustify.GetAt(Index(cell.nRow, cell.nColumn)) == 1;
        const int half = nLeft + cell.nWidth / 2, y = cell.y;
        cell.nAlign = TA_LEFT;
        cell.x = nLeft + (downward ? Scale(m_nWidth, 2.5f) : 0);
        if (centred) cell.x = downward ? cell.x + cell.nWidth / 2 - m_nWidth : half - Scale(m_nWidth, 1.5f);
        const int extent = downward || IsHit(cell) ? ToInt(WidthOf(cell) * double(c.m_Picture.fPixelAspect)) : 0;
        cell.y = y - (downward ? extent : 0) + Scale(m_nHeight, 0.85f);
        if (!IsHit(cell)) return;
        const int left = centred ? half - Scale(m_nWidth, 1.5f) : nLeft;
        cell.rcHit = {left, y - extent + m_nHeight, left + Scale(m_nWidth, 2.5f), y + m_nHeight};
    }

    bool IsHit(const TableCell& cell) const { return m_table.aCellHotSpot.GetAt(Index(cell.nRow, cell.nColumn)) != 0; }

    void Keep(TableCell cell)
    {
        if (!cell.nKey && cell.strText.empty()) return;
        if (IsHit(cell) && !cell.nEscapement) {
            int left = cell.x, width = cell.nWidth;
            if (!cell.nKey) {
                width = WidthOf(cell);
                left -= cell.nAlign == TA_RIGHT ? width : cell.nAlign == TA_CENTER ? width / 2 : 0;
            } else if (!IsLineKey(cell.nKey)) {
                left += width / 2 - 3 * m_nWidth;
                width = 6 * m_nWidth;
            }
            cell.rcHit = {left, cell.y, left + width, cell.y + m_nHeight};
        }
        m_aCells.push_back(std::move(cell));
    }

    RBaseEnt&              c;
    const TableAnnotation& m_table;
    const int              m_nHeight, m_nWidth; // of the text
    std::vector<TableCell> m_aCells;
};

} // namespace

FontChoice OwnFont(const TableAnnotation& table, int nCell)
{
    const std::wstring face = table.aCellFont.GetStringAt(nCell);
    return {face.empty() ? table.strFont : face, table.aCellBold.GetAt(nCell) != 0, table.aCellItalic.GetAt(nCell) != 0,
            table.aCellUnderline.GetAt(nCell) != 0};
}

std::vector<RBaseEnt::PointColumn> FindTableColumns(RBaseEnt& chart, const TableAnnotation& table)
{
    std::vector<RBaseEnt::PointColumn> kept;
    int end = chart.m_rcPlot.left - chart.m_Picture.nLogicalWidth;
    for (RBaseEnt::PointColumn column : chart.GetPointColumns()) {
        const int cell = ColumnOfPoint(table, column.nPoint);
        if (cell >= table.nColumns || column.x < end) continue;
        const int half = MeasureColumnAtPoint(chart, table, cell) / 2;
        column.x = std::max(std::min(column.x, int(chart.m_rcPlot.right) - half), int(chart.m_rcPlot.left) + half);
        if (column.x - half < end) continue;
        end = column.x + half + table.nTextWidth / 2;
        kept.push_back(column);
    }
    return kept;
}

std::vector<int> FindColumnLines(RBaseEnt& chart, const TableAnnotation& table)
{
    const std::vector<RBaseEnt::PointColumn> columns = FindTableColumns(chart, table);
    const std::vector<int> edges = chart.GetPointColumnEdges();
    std::vector<int> lines;
    for (std::size_t n = 1; n < columns.size(); ++n) {
        const int before = columns[n - 1].x, after = columns[n].x;
        const auto first = std::lower_bound(edges.begin(), edges.end(), before), last = std::upper_bound(first, edges.end(), after);
        lines.push_back(last - first == 1 ? *first : (before + after) / 2); // between them columns may be left out
    }
    return lines;
}

std::vector<TableCell> FindTableCells(RBaseEnt& chart, int nTable, bool bRowTitles)
{
    const TableAnnotation& table = chart.m_aTables[std::size_t(nTable)];
    CellFinder finder(chart, nTable);
    if (bRowTitles) return table.IsAxisSized() && table.bHeaderColumn && !table.bTextBox ? finder.FindRowTitles() : std::vector<TableCell>{};
    return table.bTextBox ? finder.FindTextBox() : table.IsAxisSized() ? finder.FindPointColumns() : finder.FindGrid();
}

int TextBoxRoom(RBaseEnt& chart, const TableAnnotation& table)
{
    const int letter = MeasureTextWidth(chart, {table.nTextHeight, table.nTextWidth, OwnFont(table, 0), {}, 1});
    return table.nBoxWidth - letter - (table.nBorder == kNoBorder ? 0 : table.nTextWidth);
}

std::vector<std::wstring> TextBoxLines(RBaseEnt& chart, const TableAnnotation& table)
{
    const std::wstring text = table.aCellText.GetStringAt(0);
    const FontChoice font = OwnFont(table, 0);
    const int inPicture = chart.m_Picture.nLogicalHeight / std::max(table.nTextHeight, 1) + 1;
    const auto lines = WrapText(text, TextBoxRoom(chart, table), inPicture,
                                [&](std::wstring_view part) { return MeasureTextWidth(chart, {table.nTextHeight, table.nTextWidth, font, part}); });
    return {lines.begin(), lines.end()};
}
