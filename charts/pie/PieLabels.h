#pragma once

#include "charts/pie/PieChart.h"
#include "charts/pie/PieSlices.h"

constexpr int kNoLabels = 3; // content; the empty ones still keep room for slices that are pulled out

// Room that the labels around a pie need, and where those that stand out most have their slices.
struct LabelRoom {
    int    nLeft = 0, nRight = 0, nTop = 0, nBottom = 0;
    double dLeft = 0, dRight = 0, dTop = 0, dBottom = 0; // angles in radians
    int    xLeft = 0, xRight = 0, yTop = 0, yBottom = 0; // how far the texts reach
};

// The line from the rim of a slice to its label, for one size of the pie.
struct LabelLine {
    POINT  ptRim = {};
    POINT  ptAnchor = {};   // where the line turns towards the text
    POINT  ptEnd = {};      // where it ends, when the label has moved away with others
    POINT  ptText = {};     // end of the text that is nearer to the pie, top
    double dSlope = 0;      // from the rim to the anchor
    bool   bRight = false;  // side of the pie
    bool   bUpper = false;  // the text stands above the anchor
};

struct SliceLabel : LabelLine {
    struct Piece {
        std::wstring strText;
        bool         bBold = false;
        int          nWidth = 0;
    };
    const PieSlice*    pSlice = nullptr;
    double             dAngle = 0; // middle of the slice on the screen, above -2 pi to 0
    std::vector<Piece> aPieces;    // from the pie outward
    int                nWidth = 0;
    bool               bLeftOut = false; // there is no room for it
};

// The texts beside the slices of a pie. Their words and widths are the same for every size of the pie.
class PieLabels {
public:
    explicit PieLabels(PieChart& pie);

    void Measure(const PieShape& shape, LabelRoom& room) const;
    void Place(const PieShape& shape); // clear of each other
    bool LieOnPie(const PieShape& shape) const; // where they have been placed
    void Draw(HDC hDC) const;

    // As if the label's slice had its middle at that angle. Labels stand so many times as far from the rim as usual.
    LabelLine FindLine(const SliceLabel& label, double dAngle, const PieShape& shape, double dReach = 1) const;

private:
    void       MakeTexts(SliceLabel& label);
    int        MeasureAdvance(std::wstring_view text, bool bBold) const;
    void       SplitName(SliceLabel& label, std::wstring_view name) const;
    double     DepthAt(double dFront) const;
    void       DrawLeader(HDC hDC, const SliceLabel& label) const;
    void       AddHotSpot(const SliceLabel& label) const;

    PieChart&               m_pie;
    const int               m_nHeight, m_nWidth; // font
    const FontChoice        m_aFonts[2];         // plain, bold
    const int               m_anLetter[2];       // width of an X in them
    const int               m_nBlank;
    std::vector<SliceLabel> m_labels;            // in the order of the slices
    bool                    m_bMoved = false;    // all of them: their lines lead to ptEnd
};

int GetPieTextHeight(const PieChart& pie);
int GetPieTextWidth(const PieChart& pie);

// Finds places for the labels in the plot. True: they don't stand at their slices any more.
bool PlaceSliceLabels(PieChart& pie, std::vector<SliceLabel>& labels, const PieLabels& texts, const PieShape& shape);
// One of its ways. Nothing changes where the room doesn't suffice.
bool SpreadAlongRim(std::vector<SliceLabel>& labels, const PieLabels& texts, const PieShape& shape, const RECT& rcRoom, SIZE font);

std::wstring FormatSliceNumber(const PieChart& pie, double dValue); // with its percent sign, where it is one

void DrawSubsetTitle(PieChart& pie, HDC hDC);
void DrawSmallSlices(PieChart& pie, HDC hDC); // the line that lists those without a place in the pie
bool HasSmallSlices(const PieChart& pie);
