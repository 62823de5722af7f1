#include "render/WidestLabels.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/Fonts.h"

namespace {

// Widest line of a label, each with a blank behind it.
struct WidestLine {
    int          nWidth = 0;
    std::wstring strLine;

    // True when the label is wider than all before it.
    bool Add(const TextRuler& ruler, std::wstring_view label, std::wstring_view separator)
    {
        const int before = nWidth;
        for (;;) {
            const std::size_t end = separator.empty() ? label.npos : label.find(separator);
            const std::wstring line = std::wstring(label.substr(0, end)) + L' ';
            if (const int width = ruler.MeasureWidth(line); width > nWidth) {
                nWidth = width;
                strLine.assign(line, 0, line.size() - 1);
            }
            if (end == label.npos) return nWidth > before;
            label.remove_prefix(end + 1);
        }
    }
};

} // namespace

int FindWidestSubsetLabel(RBaseEnt& chart, bool bTableFont, bool bLegendSubsets)
{
    MeasureWidestSubsetLabel(chart, bTableFont, bLegendSubsets);
    return std::max(chart.m_Widest.nSubset, 0);
}

int MeasureWidestSubsetLabel(RBaseEnt& chart, bool bTableFont, bool bLegendSubsets)
{
    const int height = bTableFont ? chart.m_TextSizes.nTableHeight : chart.m_Legend.nTextHeight;
    const int width = bTableFont ? chart.m_TextSizes.nTableWidth : chart.m_Legend.nTextWidth;
    const TextRuler ruler(chart, height, width, chart.Look().LabelFont);
    const NCUIntArray& listed = chart.m_Legend.aSubsets;
    int widest = 0;
    chart.m_Widest.nSubset = -1;
    for (int n = 0; n < chart.m_nSubsets; ++n) {
        if (bLegendSubsets && !listed.IsEmpty() && std::find(listed.begin(), listed.end(), unsigned(n)) == listed.end()) continue;
        const int found = ruler.MeasureWidth(chart.m_aSubsetLabels.GetAt(n));
        if (found <= widest && chart.m_Widest.nSubset >= 0) continue;
        widest = found;
        chart.m_Widest.nSubset = n;
    }
    return height ? widest : 0; // a width of 0 leaves it to the font
}

// Turned labels and those of a rotated chart stand on one line.
bool HasPointLabelLines(const RBaseEnt& chart)
{
    return chart.m_nPointLabelLines && !chart.m_bRotated && !chart.m_TextSizes.bLabelsVertical && !chart.m_TextSizes.bLabelsSlanted;
}

const std::wstring& PointLabelSample(const RBaseEnt& chart)
{
    return chart.m_strPointLabelSample.empty() ? chart.m_Widest.strPointDate : chart.m_strPointLabelSample;
}

int FindWidestPointLabel(RBaseEnt& chart)
{
    const int& known = HasPointLabelLines(chart) ? chart.m_Widest.nPointOfLines : chart.m_Widest.nPoint;
    if (known < 0) MeasureWidestPointLabel(chart);
    return std::max(known, 0);
}

// All labels are measured once; later layout steps measure only the widest.
int MeasureWidestPointLabel(RBaseEnt& chart)
{
    const bool lines = HasPointLabelLines(chart);
    const std::wstring separator(lines ? 1 : 0, chart.Separator());
    const TextRuler ruler(chart, chart.m_TextSizes.nLabelHeight, chart.m_TextSizes.nLabelWidth, chart.Look().LabelFont);
    int& known = lines ? chart.m_Widest.nPointOfLines : chart.m_Widest.nPoint;
    const std::wstring& sample = PointLabelSample(chart);
    WidestLine widest;
    if (!sample.empty()) {
        widest.Add(ruler, sample, separator);
    } else if (known >= 0) {
        widest.Add(ruler, chart.m_aPointLabels.GetAt(known), separator);
    } else {
        known = 0;
        // Labels that nobody set are numbers: the first of the longest stands for them.
        const int stored = std::min(chart.m_aPointLabels.GetSize(), chart.m_nPoints);
        int longest = 1;
        while (longest <= chart.m_nPoints / 10) longest *= 10;
        bool hasEmpty = false; // one stands for all: a chart may have nothing else
        for (int n = 0; n < stored; ++n) {
            const std::wstring label = chart.m_aPointLabels.GetAt(n);
            if (label.empty() && std::exchange(hasEmpty, true)) continue;
            if (widest.Add(ruler, label, separator)) known = n;
        }
        if (const int n = std::max(stored, longest - 1); n < chart.m_nPoints && widest.Add(ruler, chart.m_aPointLabels.GetAt(n), separator)) known = n;
    }
    if (lines) chart.m_Widest.strPointLine = widest.strLine;
    if (!chart.m_TextSizes.nLabelHeight || !chart.m_TextSizes.nLabelWidth) return 0;
    // the GDI+ player writes turned texts a little tighter
    const bool tight = chart.m_Picture.bGdiplusText && (chart.m_TextSizes.bLabelsVertical || chart.m_TextSizes.bLabelsSlanted);
    return tight ? Scale(widest.nWidth, 0.92f) : widest.nWidth;
}
