#pragma once

#include <array>

// How wide a character of a chart font is against its height.
constexpr float kCharacterShape = 0.425532f;

struct TextSize {
    int nHeight = 0;
    int nWidth = 0;
};

// Sizes for the font size settings 0 to 7, and for all beyond.
using SizeSteps = std::array<float, 9>;

// A text that keeps its size whatever the size of the picture.
struct FixedTextRule {
    int    nLogicalWidth = 0; // width of the picture
    int    nExportWidth = 0;  // width of the export that the text is sized for; 0 a window
    int    nDpiX = 0;         // resolution of the export; 0 not known
    int    nDpiY = 0;
    int    nWindowWidth = 0;  // window whose text sizes a large picture repeats; 0 none
    int    nSmallWidth = 0;   // pictures from this width on are large
    double dShape = kCharacterShape;
    float  fFactor = 1.0f;

    // aPartsOfInch: character widths as parts of an inch, for an export of known resolution.
    TextSize Find(int nSetting, const SizeSteps& aPartsOfInch) const;
};

// A text that grows with the picture. nPictureSize lies between the picture's width and height.
int GrowingTextHeight(int nPictureSize, int nSetting, float fFactor);
