#include "axes/AxisMap.h"
#include "axes/DataText.h"
#include "axes/MethodTable.h"
#include "axes/NumberText.h"
#include "axes/PointColumns.h"
#include "axes/SortedLists.h"
#include "axes/StackedTotals.h"
#include "charts/graph/Graph.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

#include <algorithm>

namespace {

// The data in rows of subsets and columns of points.
class DataTable {
public:
    explicit DataTable(Graph& graph) : m_graph(graph), m_hDC(graph.PlotDC()), m_columns(graph) {}

    void Draw(bool bLabelHotSpots)
    {
        if (!m_hDC) return;
        const NCUIntArray& subsets = *m_graph.m_pTableSubsets;
        const int rows = m_graph.m_bHistogramMode ? std::min(subsets.GetSize(), m_graph.m_pSubsetsShown->GetSize()) : subsets.GetSize();
        m_graph.m_aTableRowSubsets.clear();
        SetBkMode(m_hDC, TRANSPARENT);
        for (int place = 0; place < rows; ++place) {
            const int subset = int(subsets.GetAt(place));
            if (IsLeftOut(subset)) continue;
            m_graph.m_aTableRowSubsets.push_back(subset);
            const Row row{subset, place, RowTop(), m_graph.IsTableRowBold(place)};
            DrawLabel(row, bLabelHotSpots);
            DrawCells(row);
        }
    }

private:
    struct Row {
        int nSubset, nPlace, y;
        bool bEmphasised;
    };

    // ---- rows

    bool IsLeftOut(int nSubset) const
    {
        return Contains(m_graph.m_aConstantSubsets, nSubset) || (m_graph.m_bHistogramMode && Contains(m_graph.m_aRYSubsets[0], nSubset));
    }

    int RowTop() const
    {
        const int height = m_graph.m_TextSizes.nTableHeight;
        return m_graph.m_rcTable.top + m_graph.m_Rooms.nTableTopRows + (int(m_graph.m_aTableRowSubsets.size()) - 1) * height + ToInt(height / 3.5);
    }

    CFont FontFor(const FontChoice& font, bool bBold) const
    {
        FontChoice choice = font;
        choice.bBold |= bBold;
        return CreateChartFont(m_graph, m_graph.m_TextSizes.nTableHeight, m_graph.m_TextSizes.nTableWidth, choice);
    }

    int WidthOf(const std::wstring& text, const FontChoice& font) const
    {
        return MeasureTextWidth(m_graph, {m_graph.m_TextSizes.nTableHeight, m_graph.m_TextSizes.nTableWidth, font, text});
    }

    void DrawLabel(const Row& row, bool bHotSpots)
    {
        const FontChoice& font = m_graph.Look().LabelFont;
        const CSelected<HFONT> selected(m_hDC, FontFor(font, row.bEmphasised));
        SetCurrentTextColor(m_graph, m_hDC, m_graph.m_Colors.crDeskFore);
        SetTextAlign(m_hDC, TA_RIGHT | TA_TOP);
        const std::wstring text = m_graph.m_aSubsetLabels.GetAt(row.nSubset);
        const int x = m_graph.m_rcTable.left - m_graph.m_TextSizes.nTableWidth / 2;
        DrawChartText(m_graph, m_hDC, x, row.y, text, font.bBold);
        if (!bHotSpots || !m_graph.m_HotSpots.bSubsetLabels) return;
        m_graph.m_HotSpots.aLegend.Add({{x - WidthOf(text, font), row.y, x, row.y + m_graph.m_TextSizes.nTableHeight}, CQHS_SUBSET, row.nSubset, 0});
    }

    // ---- cells

    FontChoice CellFont() const
    {
        return {m_graph.Look().TableFont.strFace, m_graph.m_bTableFontBold, m_graph.m_bTableFontItalic, m_graph.m_bTableFontUnderline};
    }

    void DrawCells(const Row& row)
    {
        const FontChoice font = CellFont();
        const CSelected<HFONT> selected(m_hDC, FontFor(font, row.bEmphasised));
        SetCurrentTextColor(m_graph, m_hDC, m_graph.m_Colors.crTableFore);
        SetTextAlign(m_hDC, TA_CENTER | TA_TOP);
        const int count = m_graph.m_bHistogramMode ? m_graph.m_nHistogramBins : m_columns.Count();
        const bool hotSpots = m_graph.m_HotSpots.bTableCells && !MethodOfAxis(m_graph, 0).IsHistogram();
        for (int column = 1; column <= count; ++column) {
            const int point = m_graph.m_bHistogramMode ? column - 1 : m_columns.PointAt(column);
            if (point < 0) break;
            const std::wstring text = CellText(row, point);
            const int x = m_columns.XOf(column);
            if (!text.empty()) DrawChartText(m_graph, m_hDC, x, row.y, text, font.bBold);
            if (!hotSpots) continue;
            const int half = WidthOf(text, font) / 2;
            m_graph.m_HotSpots.aData.Add({{x - half, row.y, x + half, row.y + m_graph.m_TextSizes.nTableHeight}, CQHS_TABLECELL, row.nSubset, point});
        }
    }

    std::wstring CellText(const Row& row, int nPoint) const
    {
        if (m_graph.m_bHistogramMode) return FixedText(m_graph.m_ZData.aFloats.GetAt(row.nPlace * m_graph.m_nHistogramBins + nPoint), 0);
        const double value = m_graph.m_YData.GetAt(m_graph.DataCell(row.nSubset, nPoint));
        if (m_graph.m_YData.IsMissing(value)) return {};

        if (const int axis = AxisOfSubset(m_graph, row.nSubset); IsShownAsShare(m_graph, axis, row.nSubset)) {
            NumberStyle style = ChartNumberStyle(m_graph, m_graph.Look().nNumericPrecision);
            style.suffix = L"%";
            return FormatNumber(ShareOfTotal(m_graph, axis, row.nSubset, nPoint), style);
        }
        return TableText(m_graph, row.nSubset, value);
    }

    Graph& m_graph;
    const HDC m_hDC;
    const PointColumns m_columns;
};

} // namespace

void Graph::DrawDataTable(bool bLabelHotSpots)
{
    if (m_pTableSubsets) DataTable(*this).Draw(bLabelHotSpots);
}

// The title of the X axis stands at the left end of the row of point labels, as small as it must be.
void Graph::DrawTableAxisTitle()
{
    const HDC hDC = FrameDC();
    const std::wstring& title = m_bHistogramMode ? m_aYAxis[0].strTitle : m_XAxis.strTitle;
    if (!hDC || title.empty() || !m_XAxis.HasTitle()) return;
    int height = m_TextSizes.nLabelHeight, width = m_TextSizes.nLabelWidth;
    FitFontToWidth(*this, height, width, m_rcTable.left - Scale(m_Picture.nLogicalWidth, 0.01f), title, 2, Look().LabelFont);
    if (height <= 0 || width <= 0) return;

    const CSelected<HFONT> font(hDC, CreateChartFont(*this, height, width, Look().LabelFont));
    SetCurrentTextColor(*this, hDC, m_Colors.crDeskFore);
    SetChartBkColor(*this, hDC, m_Colors.crDeskBack);
    SetBkMode(hDC, TRANSPARENT);
    SetTextAlign(hDC, TA_RIGHT | TA_TOP);
    const int x = m_rcTable.left, y = m_rcTable.top - height - 1 - (m_TextSizes.nTextHeight - height) / 2;
    DrawChartText(*this, hDC, x, y, title, Look().LabelFont.bBold);
    if (!m_bAxisTitleHotSpots) return;
    const int extent = MeasureTextWidth(*this, {height, width, Look().LabelFont, title, 2});
    m_HotSpots.aLabels.Add({{x - extent, y, x, y + height}, CQHS_XAXISTITLE, 0, 0});
}
