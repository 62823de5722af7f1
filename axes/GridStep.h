#pragma once

// What the labels between two major ticks must leave room for.
enum class StepFit {
    None,
    LabelWidth,   // the label itself
    LabelHeight,  // a line of text and some air
    PictureWidth, // whatever the labels are, a hundredth of the picture between minor ticks
};

struct GridStepRequest {
    double  dExtent = 1.0;       // of the scale, in units
    double  dScale = 1.0;        // logical units per unit
    int     nLength = 0;         // of the axis, in logical units
    double  dFactor = 1.0;       // from scale units to label units
    StepFit fit = StepFit::None;
    double  dTextSize = 0.0;     // width of a character, height of a line, or width of the picture
    bool    bStacked = false;    // stacked axes stand apart and may be labelled more closely
    bool    bFractions = false;  // steps below one unit are halves, quarters ... 64ths
    bool    bWhole = false;      // major steps of at least one unit
    int     nMaxIntervals = 0;   // major ones; 0 or less the usual 14
    int     nMinDecimals = 0;
    double  dFirst = 0.0;        // where the ticks start, in units; 0 at a multiple of their step
    bool    bManual = false;
    double  dManualMajor = 0.0;  // in units
    double  dManualMinor = 0.0;
};

struct GridSteps {
    double dMajor = 100.0;    // hundredths of a unit
    double dMinor = 20.0;
    int    nDecimals = 0;     // of the labels
    int    nDecimalChars = 0; // that the decimals of the step add to a label
};

// Steps of 1, 2, 2.5 or 5 times a power of ten.
GridSteps FindGridSteps(const GridStepRequest& request);
