/*
 * Works out the text size, column widths and box size of the tables and stores them in the chart's
 * own m_aTables. MeasureTableAnnotations first measures the tables of its pass, the outer ones or
 * those over the plot, and then places them in rising order. Placing has to wait because tables
 * share a row by comparing the box widths of neighbours. Tables of an axis are measured in either
 * pass but not placed here. A grid that is too large gets smaller text until it fits or the steps
 * run out; a text box keeps its text size.
 */
#include "core/Arithmetic.h"
#include "render/Fonts.h"
#include "render/LineTypes.h"
#include "render/TableAnnotations.h"
#include "render/TableCells.h"
#include "render/TablePlaces.h"

#include <algorithm>

namespace {

constexpr int kShrinkSteps = 40;
constexpr int kLargestText = 1000; // larger ones can't be measured

// The size of one table: text, columns and box.
class TableMeasurer {
public:
    TableMeasurer(RBaseEnt& chart, int nTable, int nAxisLength)
        : c(chart), m_nTable(nTable), m_table(chart.m_aTables[std::size_t(nTable)]), m_nAxisLength(nAxisLength)
    {
    }

    // Starts from the chart's text sizes each time, so a second call isn't held to the size an
    // earlier one had shrunk to. Tables sized by the axis or standing in the data table ignore
    // nTextSize; for others 50 means half the base text.
    void Measure()
    {
        const TextSizes& sizes = c.m_TextSizes;
        const bool atPoints = m_table.IsAxisSized() || m_table.nLocation == kTableInDataTable;
        const float percent = atPoints ? 1.0f : float(m_table.nTextSize) / 100;
        m_table.nTextHeight = std::clamp(Scale(atPoints ? sizes.nTableHeight : sizes.nTextHeight, percent), 1, kLargestText);
        m_table.nTextWidth = std::clamp(Scale(atPoints ? sizes.nTableWidth : sizes.nTextWidth, percent), 1, kLargestText);
        m_table.nHeaderExtent = 0;
        if (m_table.bTextBox) return MeasureTextBox();
        MeasureGrid();
        int height = m_table.nTextHeight, width = m_table.nBoxWidth; // as measured
        for (int step = 0; step < kShrinkSteps && !c.m_bTablesMayLeavePicture && IsTooLarge() && m_table.nTextHeight > 1; ++step) {
            m_table.nTextHeight = std::max(Scale(m_table.nTextHeight, 0.9f), 1);
            m_table.nTextWidth = std::max(Scale(m_table.nTextWidth, 0.9f), 1);
            // Width is taken to shrink with the text: 9000 at height 100 gives about 8100 at
            // height 90, still beyond 1.25 * 4980 = 6225, so that size is skipped. Skipping leaves
            // the box and columns of an older size, therefore height 1 and the last step are
            // always measured.
            const bool hopeless = double(width) * m_table.nTextHeight / height > 1.25 * Room() && !m_table.IsAxisSized();
            if (hopeless && m_table.nTextHeight > 1 && step + 1 < kShrinkSteps) continue; // measuring takes its time
            MeasureGrid();
            height = m_table.nTextHeight;
            width = m_table.nBoxWidth;
        }
    }

private:
    int Room() const
    {
        if (!m_table.IsOfAxis()) return c.m_Picture.IsScalable() ? 4980 : c.m_Picture.nLogicalWidth;
        return (m_nAxisLength ? m_nAxisLength : c.m_rcPlot.right - c.m_rcPlot.left) - (m_table.bHeaderColumn ? m_table.nTextWidth : 0);
    }

    // Tables beside the plot must fit its height too.
    bool IsTooLarge() const
    {
        if (m_table.IsAxisSized()) return false;
        // The header rows are taken off the plot's height: 3000 with two rows of 100 leaves 2800
        // for the box. Only locations 2 and 6 are held to it, and a result of 0 sets no limit.
        const int height = c.m_rcPlot.bottom - c.m_rcPlot.top - m_table.nTextHeight * std::clamp(m_table.nHeaderRows, 0, m_table.nRows);
        return m_table.nBoxWidth > Room() || ((m_table.nLocation == 2 || m_table.nLocation == 6) && height != 0 && m_table.nBoxHeight > height);
    }

    // ---- a table of cells

    void MeasureGrid()
    {
        // Has to come first, as the box height and MeasureColumn both use nHeaderExtent.
        MeasureTurnedHeader();
        const int height = m_table.nTextHeight;
        // The turned header replaces one plain row: 5 rows of 100 with an extent of 350 make 500 +
        // 250 = 750.
        m_table.nBoxHeight = m_table.nRows * height + (m_table.nHeaderExtent ? m_table.nHeaderExtent - height : 0);
        m_table.aColumnWidth.RemoveAll();
        m_table.aColumnWidth.SetSize(m_table.nColumns);
        long long width = 2 * m_table.nTextWidth;
        const int measured = m_table.IsAxisSized() ? 1 : m_table.nColumns; // the others stand at the points
        // Stops once the sum passes twice the picture's width, so nBoxWidth can then be less than
        // all columns need.
        for (int column = 0; column < measured && width <= 2 * c.m_Picture.nLogicalWidth; ++column) {
            const int wide = MeasureColumn(column);
            m_table.aColumnWidth.SetAt(column, unsigned(wide));
            width += wide;
        }
        m_table.nBoxWidth = ToInt(double(width));
        MatchTableBefore();
    }

    void MeasureTurnedHeader()
    {
        m_table.nHeaderExtent = 0;
        if (m_table.nHeaderRows != 1 || !m_table.nHeaderOrientation) return;
        const FontChoice& label = c.Look().LabelFont;
        const FontChoice font{m_table.strFont, label.bBold, label.bItalic, label.bUnderline};
        int length = 0;
        // The first nColumns cells are the header row, and there may be fewer texts than columns.
        // The 900 is in tenths of a degree, so the text is measured upright.
        for (int column = 0; column < std::min(m_table.nColumns, m_table.aCellText.GetSize()); ++column)
            length = std::max(length, WidthOf(font, m_table.aCellText.GetStringAt(column), 0, 900));
        m_table.nHeaderExtent = std::min(ToInt(length * double(c.m_Picture.fPixelAspect)), c.m_Picture.nLogicalHeight);
    }

    int WidthOf(const FontChoice& font, std::wstring_view text, int nLetters = 0, int nEscapement = 0) const
    {
        return MeasureTextWidth(c, {m_table.nTextHeight, m_table.nTextWidth, font, text, nLetters, nEscapement});
    }

    // Rows below the picture are not seen, and have no say.
    int MeasureColumn(int nColumn)
    {
        // A picture 5000 high with text of 100 gives at most 51 rows. Measure keeps the text
        // height at 1 or more, which this division needs.
        const int rows = std::min(m_table.nRows, c.m_Picture.nLogicalHeight / m_table.nTextHeight + 1);
        const int letters = int(std::min(m_table.aColumnChars.GetAt(nColumn), kMostColumnChars));
        int widest = 0;
        FontChoice font;
        for (int row = 0; row < rows; ++row) {
            const int cell = row * m_table.nColumns + nColumn;
            const std::wstring text = m_table.aCellText.GetStringAt(cell);
            int width = KeyWidth(int(m_table.aCellType.GetAt(cell)), text);
            if (!width && row == 0 && m_table.nHeaderExtent) width = m_table.nTextHeight;
            // An empty text in the last row still picks its font, because the letters after the
            // loop are measured in the font it leaves behind.
            if (!width && (!text.empty() || row == rows - 1)) {
                font = {OwnFont(m_table, cell).strFace};
                font.bBold = c.Look().LabelFont.bBold && ((nColumn == 0 && m_table.bHeaderColumn) || row < m_table.nHeaderRows);
                if (!text.empty()) width = WidthOf(font, text);
            }
            widest = std::max(widest, width);
        }
        if (m_table.IsAxisSized()) return widest;
        if (!letters) return widest + (nColumn < m_table.nColumns - 1 ? m_table.nTextWidth : 0); // texts of neighbours don't read as one
        if (font.strFace.empty()) font.strFace = m_table.strFont;
        return std::max(widest, MeasureTextWidthGdi(c, {m_table.nTextHeight, m_table.nTextWidth, font, {}, letters}));
    }

    // 0 for a text.
    int KeyWidth(int nKey, const std::wstring& text) const
    {
        const int letter = m_table.nTextWidth;
        if (!nKey) return 0;
        if (nKey >= 1 && nKey <= 36 && c.m_Legend.bSmallSymbols) return Scale(letter, 2.5f);
        if (!IsLineKey(nKey)) return 4 * letter;
        const bool real = c.m_Legend.bRealLines, symbol = !text.empty() && text[0] > L'0' && text[0] <= L'0' + 150;
        // With letters 20 wide, a real line from key 105 on with a point symbol takes 160 + 160 +
        // 40 = 360; one that isn't real, with a symbol, takes 220 + 20 = 240.
        return letter * (real ? 8 : 11) + (real && nKey >= 105 ? 8 * letter : 0) + (symbol ? (real ? 2 : 1) * letter : 0);
    }

    // Tables that follow each other line up when their columns are widened alike.
    void MatchTableBefore()
    {
        // Measuring runs in rising order, so a table before this one in the same pass has its
        // width already. Only the totals of letters are compared: 10 + 20 matches 15 + 15, and
        // this box then takes over the other's width, though not its column widths.
        if (m_nTable == 0 || m_table.nAxisLocation < 100) return;
        const TableAnnotation& before = c.m_aTables[std::size_t(m_nTable) - 1];
        const auto sum = [](const TableAnnotation& table) {
            unsigned long long letters = 0;
            for (unsigned n : table.aColumnChars) letters += n;
            return letters;
        };
        const auto isWhole = [](const TableAnnotation& table) { return table.aColumnChars.GetSize() == table.nColumns; };
        if (isWhole(m_table) && isWhole(before) && sum(m_table) == sum(before)) m_table.nBoxWidth = before.nBoxWidth;
    }

    // ---- a text box

    void MeasureTextBox()
    {
        m_table.aColumnWidth.RemoveAll();
        m_table.aColumnWidth.SetSize(m_table.nColumns);
        m_table.nBoxWidth = std::min(TextBoxWidth(), c.m_Picture.nLogicalWidth);
        MatchTableBefore();
        m_table.nBoxHeight = std::max(int(TextBoxLines(c, m_table).size()), 1) * m_table.nTextHeight;
    }

    // The first rule that applies wins: the plot's width at four places of an axis, then nWidth in
    // client pixels, then the letters of the first column and one more. At 5 logical units to a
    // pixel, an nWidth of 200 becomes 1000.
    int TextBoxWidth() const
    {
        const int place = m_table.PlaceAtAxis(), code = m_table.nLocation;
        if (m_table.IsOfAxis() && (place == 0 || place == 4 || place == 8 || place == 9)) {
            const bool inset = code < kTableBesideBand || code >= kTableOverBand;
            return c.m_rcPlot.right - c.m_rcPlot.left - (inset ? 2 * m_table.nTextWidth : 0);
        }
        if (m_table.nWidth > 0) return ToInt(m_table.nWidth * LogicalPerClientPixel(c).x);
        return WidthOf(OwnFont(m_table, 0), {}, int(std::min(m_table.aColumnChars.GetAt(0), kMostColumnChars)) + 1);
    }

    RBaseEnt&        c;
    const int        m_nTable;
    TableAnnotation& m_table;
    const int        m_nAxisLength;
};

} // namespace

bool IsTableShown(const RBaseEnt& chart, const TableAnnotation& table)
{
    return chart.m_bShowTableAnnotations && table.IsInUse() && chart.HasTablePlace(table.nLocation);
}

// All sizes come first: neighbours share a row where they fit side by side.
void MeasureTableAnnotations(RBaseEnt& chart, bool bOuter, int nAxisLength)
{
    chart.m_bAxisSizedTable = 0;
    for (int n = 0; n < kTables; ++n) {
        TableAnnotation& table = chart.m_aTables[std::size_t(n)];
        if (!IsTableShown(chart, table) || (!table.IsOfAxis() && (table.nLocation < kTableInPlot) != bOuter)) continue;
        if (table.IsAxisSized()) chart.m_bAxisSizedTable = 1;
        TableMeasurer(chart, n, nAxisLength).Measure();
    }
    for (int n = 0; n < kTables; ++n) {
        const TableAnnotation& table = chart.m_aTables[std::size_t(n)];
        if (!IsTableShown(chart, table) || table.IsOfAxis() || (table.nLocation < kTableInPlot) != bOuter) continue;
        // Tables placed earlier in this loop may have taken height from the plot, and IsTooLarge
        // compares the box with what is left.
        if (table.nLocation == 2 || table.nLocation == 6) TableMeasurer(chart, n, nAxisLength).Measure(); // the room between the others
        PlaceTable(chart, n);
    }
}
