#pragma once

#include <windows.h>

class RBaseEnt;

// How PlaceLabelRect and PlaceLabelRectByAngles look for a free place beside an anchor.
enum class LabelPlace {
    Search = 0,      // the first free place; covers others when there is none
    AsGiven = 1,     // the rectangle as it is, without a test
    GivenIfFree = 2, // the rectangle as it is, or nothing
    FreeOnly = 3,    // one of the first four places if free, or nothing
    UpperRight = 4,  // this corner if free, or nothing
    UpperLeft = 5,
    LowerLeft = 6,
    LowerRight = 7,
    FirstAngle = 8,          // the first direction of the list, without a test
    FirstAngleUnlisted = 99, // the same, and later labels may cover it
};

// A label of a size, at distances from its anchor.
struct LabelSpot {
    int x = 0, y = 0;
    int dx = 0, dy = 0;
    int nWidth = 0, nHeight = 0;
};

void ResetLabelRects(RBaseEnt& chart); // only the surroundings of the plot are taken
BOOL PlaceLabelRect(RBaseEnt& chart, RECT& rc, const LabelSpot& spot, LabelPlace place = LabelPlace::Search);
BOOL PlaceLabelRectByAngles(RBaseEnt& chart, RECT& rc, const LabelSpot& spot, LabelPlace place, int nTop, int nBottom);
