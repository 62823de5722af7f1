#pragma once

#include <vector>

// How many entries stand in each row or column of a legend.

// Equal entries on as few lines as hold them, at most nMaxLines, the first lines longest.
// With bWithinRoom the first line gives up an entry rather than exceed its room.
std::vector<int> SplitLegendEntries(int nEntries, int nEntrySize, int nRoom, int nMaxLines, bool bWithinRoom = false);

// Entries one behind the other, each with its own width; a row that is full starts the next one.
// A first entry that does not fit leaves the first row empty.
std::vector<int> FlowLegendEntries(const std::vector<int>& anEntryWidth, int nTextWidth, int nRoom, bool bEntryPerRow);
