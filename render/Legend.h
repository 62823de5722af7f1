#pragma once

#include "core/state/Legend.h"

#include <windows.h>

class RBaseEnt;

// Room for the legend of a chart, and the bands of the plot that may have legends of their own.
struct LegendSpace {
    int              nWidth = 0;   // of rows above, below or inside the plot
    int              nHeight = 0;  // of columns beside it; 0 none
    int              nBands = 1;
    std::vector<int> aBandOfAxis;  // by axis number; empty: all in band 0
    std::vector<int> aBandHeight = {}; // of bands with legends beside them
    std::vector<std::wstring> aTexts = {}; // of the entries, where they are no subsets, bands or extra entries
};

// Lists the entries (BuildLegendEntries) and arranges them in the room. A legend that takes too much of the
// picture gets smaller letters. Contour bands are made before.
void SizeLegend(RBaseEnt& chart, const LegendSpace& space);

// Takes a legend beside, above or below the plot from its place, with a gap that keeps it off.
void TakeLegendRoom(const LegendLayout& legend, RECT& rcPlot, int nGapBelow = 0, int nGapBeside = 0);

std::wstring LegendText(const RBaseEnt& chart, int nLabel); // of a subset, band or extra entry

COLORREF BandColor(const RBaseEnt& chart, int nBand); // of a contour band

// The contour bands as a bar: the lowest begins at a corner, the others follow upward or to the right.
void DrawColorBar(RBaseEnt& chart, POINT start, int nLength);
