#pragma once

#include <string>
#include <string_view>
#include <vector>

// Where the text of a line stands. The line runs across the plot or down through it; Before is left of the
// plot or above it, After right of it or below.
enum class LineTextPlace { BeforeFlat, BeforeUpright, AfterFlat, AfterUpright, Start, Middle, End };

struct LineText {
    std::vector<std::wstring_view> lines;
    int           nLines = 1; // empty ones count too
    LineTextPlace place;

    bool IsOutside() const { return place < LineTextPlace::Start; }
    bool IsUpright() const { return place == LineTextPlace::BeforeUpright || place == LineTextPlace::AfterUpright; }
};

// A text may begin with | and a letter for its place, which each kind of line reads in its own way.
LineText ParseLineText(std::wstring_view text, bool bXValue, bool bRotated);

// The edge of the plot that the letter names for ticks: the right or lower one, else the other.
bool IsLineTickAtFarEdge(std::wstring_view text, bool bXValue, bool bRotated);
