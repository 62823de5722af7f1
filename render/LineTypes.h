#pragma once

// A pen for a line type.
struct LinePen {
    int nStyle; // PS_SOLID to PS_DASHDOTDOT
    int nWidth; // logical units
};

// Key symbols 38 to 44, 87 to 91 and 105 to 124 are samples of the line types 0 to 6, 9 to 13 and 16 to 35.
constexpr bool IsLineKey(int nSymbol)
{
    return (nSymbol >= 38 && nSymbol <= 44) || (nSymbol >= 87 && nSymbol <= 91) || (nSymbol >= 105 && nSymbol <= 124);
}

constexpr int LineTypeOfKey(int nSymbol)
{
    return nSymbol < 87 ? nSymbol - 38 : nSymbol < 105 ? nSymbol - 78 : nSymbol - 89;
}

constexpr int KeyOfLineType(int nLineType)
{
    return nLineType + (nLineType < 7 ? 38 : nLineType < 16 ? 78 : 89);
}
