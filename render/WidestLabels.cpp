#include "core/RBaseEnt.h"

#include "core/Arithmetic.h"
#include "render/TextRuler.h"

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

int RBaseEnt::FindWidestSubsetLabel(bool bTableFont, bool bLegendSubsets)
{
    MeasureWidestSubsetLabel(bTableFont, bLegendSubsets);
    return std::max(m_Widest.nSubset, 0);
}

int RBaseEnt::MeasureWidestSubsetLabel(bool bTableFont, bool bLegendSubsets)
{
    const int height = bTableFont ? m_TextSizes.nTableHeight : m_Legend.nTextHeight;
    const int width = bTableFont ? m_TextSizes.nTableWidth : m_Legend.nTextWidth;
    const TextRuler ruler(*this, height, width, Look().LabelFont);
    const NCUIntArray& listed = m_Legend.aSubsets;
    int widest = 0;
    m_Widest.nSubset = -1;
    for (int n = 0; n < m_nSubsets; ++n) {
        if (bLegendSubsets && !listed.IsEmpty() && std::find(listed.begin(), listed.end(), unsigned(n)) == listed.end()) continue;
        const int found = ruler.MeasureWidth(m_aSubsetLabels.GetAt(n));
        if (found <= widest && m_Widest.nSubset >= 0) continue;
        widest = found;
        m_Widest.nSubset = n;
    }
    return height && width ? widest : 0;
}

// Turned labels and those of a rotated chart stand on one line.
bool RBaseEnt::HasPointLabelLines() const
{
    return m_nPointLabelLines && !m_bRotated && !m_TextSizes.bLabelsVertical && !m_TextSizes.bLabelsSlanted;
}

int RBaseEnt::FindWidestPointLabel()
{
    const int& known = HasPointLabelLines() ? m_Widest.nPointOfLines : m_Widest.nPoint;
    if (known < 0) MeasureWidestPointLabel();
    return std::max(known, 0);
}

// All labels are measured once; later layout steps measure only the widest.
int RBaseEnt::MeasureWidestPointLabel()
{
    const bool lines = HasPointLabelLines();
    const std::wstring separator(lines ? 1 : 0, wchar_t(m_nSeparatorChar));
    const TextRuler ruler(*this, m_TextSizes.nLabelHeight, m_TextSizes.nLabelWidth, Look().LabelFont);
    int& known = lines ? m_Widest.nPointOfLines : m_Widest.nPoint;
    WidestLine widest;
    if (!m_strPointLabelSample.empty()) {
        widest.Add(ruler, m_strPointLabelSample, separator);
    } else if (known >= 0) {
        widest.Add(ruler, m_aPointLabels.GetAt(known), separator);
    } else {
        known = 0;
        // Labels that nobody set are numbers: the first of the longest stands for them.
        const int stored = std::min(m_aPointLabels.GetSize(), m_nPoints);
        int longest = 1;
        while (longest <= m_nPoints / 10) longest *= 10;
        for (int n = 0; n < stored; ++n)
            if (widest.Add(ruler, m_aPointLabels.GetAt(n), separator)) known = n;
        if (const int n = std::max(stored, longest - 1); n < m_nPoints && widest.Add(ruler, m_aPointLabels.GetAt(n), separator)) known = n;
    }
    if (lines) m_Widest.strPointLine = widest.strLine;
    if (!m_TextSizes.nLabelHeight || !m_TextSizes.nLabelWidth) return 0;
    // the GDI+ player writes turned texts a little tighter
    const bool tight = m_Picture.bGdiplusText && (m_TextSizes.bLabelsVertical || m_TextSizes.bLabelsSlanted);
    return tight ? Scale(widest.nWidth, 0.92f) : widest.nWidth;
}
