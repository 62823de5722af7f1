#include "annot/AxisAnnotations.h"

#include "annot/AnnotationText.h"
#include "axes/AxisMap.h"
#include "axes/AxisPlaces.h"
#include "axes/BaseGrph.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/GdiCache.h"

#include <algorithm>

namespace {

// Texts that would cover each other stand side by side, in groups around the middle of their values. A thin
// line leads from each to its value. Places are measured along the axis from its lower end.
class AxisAnnotationDrawer {
public:
    AxisAnnotationDrawer(BaseGrph& chart, HDC hDC, bool bX)
        : c(chart), m_list(bX ? chart.m_XAnnotations : chart.m_YAnnotations), m_hDC(hDC), m_bX(bX),
          m_size(FindSize(chart, bX)), m_nStep(FindStep()),
          m_rcAxis(chart.m_rcPlot), m_nLabels(MeasureInsideLabels(chart, AxisPos{0}))
    {
        m_rcAxis.bottom = (bX ? LowestBand(chart) : chart.m_aYScale[AxisPos{0}].rcBand).bottom;
        m_nLength = bX ? m_rcAxis.right - m_rcAxis.left : m_rcAxis.bottom - m_rcAxis.top;
    }

    void Draw()
    {
        const int most = c.m_nAxisAnnotationGroupLimit = std::clamp(c.m_nAxisAnnotationGroupLimit, 5, 200);
        const std::vector<Entry> entries = FindEntries();
        CFontSwitch fonts(c, m_hDC);
        fonts.Select(m_size.nHeight, m_size.nWidth, c.Look().LabelFont, m_bX ? 900 : 0);
        SetBkMode(m_hDC, TRANSPARENT);
        SelectCachedPen(c, m_hDC, PS_SOLID, 1, c.m_Colors.crGraphFore);
        int end = m_bX ? m_nLabels : 0;
        for (std::size_t first = 0, last; first < entries.size(); first = last) {
            last = first + 1;
            while (last < entries.size() && last - first <= std::size_t(most) && !IsGroupWhole(entries, first, last)) ++last;
            end = DrawGroup({entries.begin() + std::ptrdiff_t(first), entries.begin() + std::ptrdiff_t(last)}, end);
        }
    }

private:
    static const RECT& LowestBand(const BaseGrph& chart) { return chart.m_aYScale[AxisPos{std::max(chart.PositionsInUse() - 1, 0)}].rcBand; }

    // Texts are no longer than their band.
    static TextSize FindSize(BaseGrph& chart, bool bX)
    {
        TextSize size = SizeAnnotationText(chart, chart.m_nAxisAnnotationTextSize);
        const RECT &band = LowestBand(chart), &plot = chart.m_rcPlot;
        const int room = bX ? ToInt((band.bottom - band.top - size.nHeight) / double(chart.m_Picture.fPixelAspect))
                            : plot.right - plot.left - chart.m_Rooms.Left.nGap - MeasureInsideLabels(chart, AxisPos{0}) - 2 * size.nWidth;
        const AxisAnnotations& list = bX ? chart.m_XAnnotations : chart.m_YAnnotations;
        for (int n = 0; n < list.adValue.GetSize(); ++n) FitFontToWidth(chart, size.nHeight, size.nWidth, std::max(room, 1), list.aText.GetAt(n), 0, chart.Look().LabelFont);
        return size;
    }

    // Small letters are high for their width.
    int FindStep() const
    {
        return m_bX ? std::max(2 * m_size.nWidth, ToInt(0.7 * m_size.nHeight / double(c.m_Picture.fPixelAspect))) : m_size.nHeight;
    }

    struct Entry {
        int    nIndex;
        double dPlace;
        bool   bAtEnd; // stands on the upper end of the axis, and by itself
    };

    std::vector<Entry> FindEntries() const
    {
        std::vector<Entry> entries;
        const AxisMap map(c, AxisPos{0}, {}, false);
        const AxisScale& scale = m_bX ? map.X() : map.Y();
        const double extent = m_bX ? map.Extents().x : map.Extents().y;
        for (int n = 0; n < m_list.adValue.GetSize(); ++n) {
            const double value = m_list.adValue.GetAt(n);
            const bool missing = value != 0 && c.m_YData.IsMissing(value); // 0 marks missing data at first, but is a place on an axis
            if (missing || m_list.aText.GetAt(n).empty() || (m_bX && !map.Time().IsOpen(value))) continue;
            const Pair offsets = map.ToOffsets({PlaceOfPoint(c, value), value});
            const double offset = m_bX ? offsets.x : offsets.y;
            if (offset >= 0 && offset <= extent) entries.push_back({n, offset * scale.dScale, offset >= extent});
        }
        return entries;
    }

    double MiddleOf(const Entry& first, const Entry& last) const { return (first.dPlace + last.dPlace) / 2; }

    // The next value is far enough from the texts so far.
    bool IsGroupWhole(const std::vector<Entry>& entries, std::size_t nFirst, std::size_t nNext) const
    {
        if (entries[nNext].bAtEnd) return true;
        const double half = double(nNext - nFirst) * (m_bX ? m_size.nWidth : m_size.nHeight / 10.0);
        return MiddleOf(entries[nFirst], entries[nNext - 1]) + half < entries[nNext].dPlace - (m_bX ? m_size.nWidth : m_size.nHeight);
    }

    int DrawGroup(std::vector<Entry> group, int nFrom)
    {
        const int room = int(group.size()) * m_nStep, least = m_bX ? 0 : m_size.nHeight;
        double start = MiddleOf(group.front(), group.back()) + least - room / 2.0;
        start = std::min<double>(std::max({start, double(nFrom), double(least)}), m_nLength - room + least);
        for (const Entry& entry : group) {
            DrawEntry(entry, ToInt(start));
            start += m_nStep;
        }
        return ToInt(start);
    }

    void DrawEntry(const Entry& entry, int nText)
    {
        const std::wstring text = m_list.aText.GetAt(entry.nIndex);
        const POINT pt = m_bX ? POINT{m_rcAxis.left + nText, m_rcAxis.bottom - m_size.nHeight}
                              : POINT{m_rcAxis.left + c.m_Rooms.Left.nGap + m_nLabels + 2 * m_size.nWidth, m_rcAxis.bottom - nText};
        SetCurrentTextColor(c, m_hDC, AnnotationColor(c, m_list.aColor.IsEmpty() ? c.m_Colors.crGraphFore : m_list.aColor.GetAt(entry.nIndex)));
        WriteAnnotation(c, m_hDC, pt, TA_LEFT | TA_TOP, text, c.Look().LabelFont.bBold);
        const int gap = m_size.nHeight / 6; // the line keeps off the first letter
        MoveToEx(m_hDC, m_bX ? pt.x + m_size.nWidth : pt.x - gap, m_bX ? pt.y + gap : pt.y + m_size.nHeight / 2, nullptr);
        LineTo(m_hDC, m_rcAxis.left + (m_bX ? ToInt(entry.dPlace) : 0), m_rcAxis.bottom - (m_bX ? 0 : ToInt(entry.dPlace)));
        if (!m_list.bHotSpots) return;
        const int length = MeasureTextWidth(c, {m_size.nHeight, m_size.nWidth, c.Look().LabelFont, text});
        const RECT rc = m_bX ? RECT{pt.x, pt.y - ToInt(length * double(c.m_Picture.fPixelAspect)), pt.x + m_nStep, pt.y}
                             : RECT{pt.x, pt.y, pt.x + length, pt.y + m_size.nHeight};
        c.m_HotSpots.aData.Add({rc, m_bX ? CQHS_XAXISANNOTATION : CQHS_YAXISANNOTATION, entry.nIndex, 0});
    }

    BaseGrph&              c;
    const AxisAnnotations& m_list;
    const HDC              m_hDC;
    const bool             m_bX;
    const TextSize         m_size;
    const int              m_nStep; // from text to text
    RECT                   m_rcAxis;
    int                    m_nLength;
    const int              m_nLabels; // of the Y axis that stand there too
};

} // namespace

void DrawAxisAnnotations(BaseGrph& chart, bool bXAxis)
{
    const HDC hDC = chart.PlotDC();
    if (!hDC || (!bXAxis && !chart.m_aYScale[AxisPos{0}].bInUse)) return;
    const CGdiCacheUse cache(chart);
    AxisAnnotationDrawer(chart, hDC, bXAxis).Draw();
}
