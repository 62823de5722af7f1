#pragma once

#include <string>
#include <vector>

class BaseGrph;
struct LogLabel;

// The label of a tick as it is drawn: pieces that follow each other, one of them perhaps a raised exponent.
struct TickLabel {
    struct Piece {
        std::wstring strText;
        bool bRaised; // in smaller type
        int  nLength;
    };
    std::vector<Piece> aPieces;
    int nLength = 0; // measured along the text, in units of its direction
};

constexpr float kRaisedSize = 0.7f; // of the font

TickLabel MeasureTickLabel(BaseGrph& chart, const LogLabel& text, int nHeight, int nWidth, bool bUpright);
