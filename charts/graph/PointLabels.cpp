#include "axes/AxisMap.h"
#include "axes/NumberText.h"
#include "axes/PointColumns.h"
#include "axes/PointNames.h"
#include "charts/graph/Graph.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double kRadiansPerTenth = 3.14159265358979 / 1800; // fonts are turned by tenths of a degree

// Labels of the points below the plot, or above the table that stands in its place.
class PointLabels {
public:
    explicit PointLabels(Graph& graph)
        : m_graph(graph), m_hDC(graph.OverlayDC()), m_columns(graph), m_bAboveTable(!graph.HasGraph()),
          m_nHeight(graph.m_TextSizes.nLabelHeight), m_nWidth(graph.m_TextSizes.nLabelWidth), m_nEscapement(ChooseDirection())
    {
    }

    void Draw()
    {
        if (!m_hDC) return;
        const FontChoice& font = m_graph.Look().LabelFont;
        const CSelected<HFONT> selected(m_hDC, CreateChartFont(m_graph, m_nHeight, m_nWidth, font, m_nEscapement));
        SetAxisTextColors(m_graph, m_hDC, m_graph.m_XAxis.crColor);
        SetBkMode(m_hDC, TRANSPARENT);
        SetTextAlign(m_hDC, TA_TOP | (m_nEscapement == 0 ? TA_CENTER : EndsAtPlot() ? TA_RIGHT : TA_LEFT));
        const int count = m_graph.m_bHistogramMode ? m_graph.m_nHistogramBins + 1 : m_columns.Count();
        for (int n = 1; n <= count; ++n) {
            const int point = m_graph.m_bHistogramMode ? 0 : m_columns.PointAt(n);
            if (point < 0) break;
            DrawLabel(n, point);
        }
    }

private:
    bool IsSlanted() const { return m_nEscapement == 3250; }
    bool EndsAtPlot() const { return m_nEscapement == 900 && !m_bAboveTable && m_graph.m_Picture.bGdiplusText; }

    int ChooseDirection() const
    {
        const TextSizes& sizes = m_graph.m_TextSizes;
        if (!sizes.bLabelsVertical) return 0;
        if (m_bAboveTable) return 900;
        return sizes.bLabelsSlanted ? 3250 : m_graph.m_bVerticalTextUpward ? 900 : 2700;
    }

    void DrawLabel(int n, int nPoint)
    {
        std::wstring text = m_graph.m_bHistogramMode ? BinText(n) : PointName(m_graph, nPoint);
        const wchar_t separator = m_graph.Separator();
        if (m_graph.m_nPointLabelLines && m_nEscapement) std::replace(text.begin(), text.end(), separator, L' ');
        const std::vector<std::wstring> lines = SplitText(text, m_graph.m_nPointLabelLines && !m_nEscapement ? separator : L'\0');

        POINT pt = PlaceOf(n, text);
        if (!m_nEscapement) {
            int width = 0;
            for (const std::wstring& line : lines) width = std::max(width, WidthOf(line));
            pt.x = KeepInPicture(m_graph, pt.x - width / 2, width) + width / 2;
        }
        if (m_graph.m_HotSpots.bPointLabels && !m_graph.m_bHistogramMode) AddHotSpot(nPoint, pt, text);
        for (const std::wstring& line : lines) {
            Write(pt, line);
            pt.y += m_nHeight;
        }
    }

    static std::vector<std::wstring> SplitText(const std::wstring& text, wchar_t separator)
    {
        std::vector<std::wstring> lines;
        for (std::size_t start = 0, end; start <= text.size(); start = end + 1) {
            end = separator ? std::min(text.find(separator, start), text.size()) : text.size();
            lines.push_back(text.substr(start, end - start));
        }
        return lines;
    }

    void Write(POINT pt, std::wstring_view text) const { DrawChartText(m_graph, m_hDC, pt.x, pt.y, text, m_graph.Look().LabelFont.bBold); }

    // The value at which a bin begins; the last label ends the last bin.
    std::wstring BinText(int n) const
    {
        const AutoRange& range = m_graph.m_aYFound[0];
        double value = range.dDataMin + (n - 1) * m_graph.m_dHistogramBinWidth;
        NumberStyle style = ChartNumberStyle(m_graph, m_graph.Look().nNumericPrecision);
        if (range.bLog) {
            style.prefix = L"e";
        } else {
            style.nExponent = range.nLabelExponent;
            if (!m_graph.m_Render.bRescaleData) value *= std::pow(10.0, -range.nLabelExponent);
        }
        return FormatNumber(value, style);
    }

    POINT PlaceOf(int n, const std::wstring& text) const
    {
        const EdgeRooms& room = m_graph.m_Rooms.Bottom;
        int x = m_columns.XOf(n);
        if (m_graph.m_bHistogramMode) x -= ToInt(m_columns.Distance() / 2);
        if (m_nEscapement) x += m_nEscapement == 2700 ? ToInt(1.25 * m_nWidth) : -ToInt(1.25 * m_nWidth);
        if (m_nEscapement == 2700) x = std::max(x, ToInt(0.8 * m_nHeight / m_graph.m_Picture.fPixelAspect)); // the letters stay in the picture

        int y;
        if (m_bAboveTable) {
            const int top = m_graph.m_rcTable.top;
            y = m_nEscapement == 900 ? top - room.nGap / 4 : std::max(top - 1 - Scale(m_nHeight, 0.2f) - room.nLabels, -m_nHeight / 6); // whole where no title stands above
        } else {
            y = m_graph.m_rcPlot.bottom + room.nGap / 2 + ToInt(m_graph.m_TextSizes.nTextHeight * m_graph.m_dExtraXAxisGap2);
            if (m_nEscapement == 900) y += room.nTitle / 6 + (EndsAtPlot() ? 0 : UprightLength(text)); // reads upward from there
            if (m_nEscapement == 2700 || IsSlanted()) y += room.nTitle / 8;
        }
        if (m_graph.m_TextSizes.bLabelsStaggered && n % 2 == 0)
            y += (std::clamp(m_graph.m_nPointLabelLines, 1, 100) - 1) * m_nHeight + Scale(m_nHeight, 0.95f);
        return {x, y};
    }

    int WidthOf(const std::wstring& text) const { return MeasureTextWidth(m_graph, {m_nHeight, m_nWidth, m_graph.Look().LabelFont, text}); }
    int UprightLength(const std::wstring& text) const { return Scale(WidthOf(text), m_graph.m_Picture.fPixelAspect); }

    // The box of a text that runs from its place in the direction of the labels.
    void AddHotSpot(int nPoint, POINT pt, const std::wstring& text)
    {
        const double length = WidthOf(text), angle = m_nEscapement * kRadiansPerTenth, aspect = m_graph.m_Picture.fPixelAspect;
        const Pair along{length * std::cos(angle), -length * std::sin(angle) * aspect}, down{m_nHeight * std::sin(angle) / aspect, m_nHeight * std::cos(angle)};
        const double start = m_nEscapement == 0 ? -0.5 : EndsAtPlot() ? -1 : 0; // in lengths
        const auto corner = [&](double a, double b) { return POINT{ToInt(pt.x + a * along.x + b * down.x), ToInt(pt.y + a * along.y + b * down.y)}; };
        const POINT corners[] = {corner(start, 0), corner(start + 1, 0), corner(start + 1, 1), corner(start, 1)};
        m_graph.m_HotSpots.aPointLabels.AddArea(corners, CQHS_POINT, nPoint, 0);
    }

    Graph& m_graph;
    const HDC m_hDC;
    const PointColumns m_columns;
    const bool m_bAboveTable;
    const int m_nHeight, m_nWidth;
    const int m_nEscapement;
};

} // namespace

void Graph::DrawPointLabels()
{
    m_HotSpots.aPointLabels.RemoveAll();
    if (m_XAxis.HasLabels()) PointLabels(*this).Draw();
}
