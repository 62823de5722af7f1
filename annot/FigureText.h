#pragma once

#include "axes/AxisMap.h"

#include <optional>
#include <string>
#include <string_view>

// A host's text for an annotation. After a separator at its beginning a letter names its place; the letter
// a is followed by an angle, H and V by the values of a place to which the user has dragged the text. A text
// that was turned before keeps its a and the angle behind them.
struct FigureText {
    std::wstring        strText;     // what is written
    wchar_t             nPlace = 0;  // 0 beside the figure, where there is room
    int                 nAngle = 0;  // tenths of a degree
    std::optional<Pair> dragged{};

    bool IsFixed() const { return nPlace != 0; }
    bool IsUpright() const { return nPlace && std::wstring_view(L"VsSmMdDeE").find(nPlace) != std::wstring_view::npos; }
};

FigureText ParseFigureText(std::wstring_view text, wchar_t nSeparator);

constexpr float kTextDistance = 0.75f; // of a text at a corner of its figure, in half sizes

// Rectangle of a text of a size at one of the named places around a figure. The size is that of the
// rectangle: of an upright text turned.
RECT PlaceAroundFigure(wchar_t nPlace, POINT ptFigure, SIZE szFigure, SIZE szText);
UINT AlignAroundFigure(wchar_t nPlace); // TA_LEFT, TA_CENTER or TA_RIGHT

RECT BoundsOfTurned(SIZE szText, int nAngle, double dAspect); // around the middle of its lower edge
