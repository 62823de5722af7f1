#include "export/OutputColors.h"

#include "core/RBaseEnt.h"

// White texts and areas of bitmaps do not belong on paper: the dialogs put plain colours in their
// place for one output.
namespace {

bool IsWhite(COLORREF cr)
{
    return (cr & 0xFFFFFF) == 0xFFFFFF;
}

constexpr COLORREF AreaColors::*kOrder[] = {&AreaColors::crDeskFore,  &AreaColors::crGraphFore, &AreaColors::crDeskBack,
                                            &AreaColors::crGraphBack, &AreaColors::crTableFore, &AreaColors::crTableBack};

} // namespace

void SaveOutputColors(RBaseEnt& chart)
{
    auto& saved = chart.m_ExportPass.aSavedColors;
    saved = {};
    if (chart.MustReinitialize()) chart.Reinitialize(); // else the pass does it, and finds the chart's colours again
    if (!chart.m_bBitmapGradientMode) return;
    for (std::size_t n = 0; n < std::size(kOrder); ++n) {
        COLORREF& cr = chart.m_Colors.*kOrder[n];
        const bool text = n == 0 || n == 1 || n == 4;
        const bool replace = text ? IsWhite(cr) && (n == 4 || !chart.Look().IsMonochrome()) : cr == 1;
        if (!replace) continue;
        saved[n] = cr;
        cr = text ? 0 : 0xFFFFFF;
    }
}

void RestoreOutputColors(RBaseEnt& chart)
{
    for (std::size_t n = 0; n < std::size(kOrder); ++n)
        if (chart.m_ExportPass.aSavedColors[n]) chart.m_Colors.*kOrder[n] = *chart.m_ExportPass.aSavedColors[n];
}
