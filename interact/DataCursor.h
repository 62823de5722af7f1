#pragma once

#include "axes/BaseGrph.h"

// The data cursor: a marker in inverted pixels over the finished picture.

// Moves of BaseGrph::MoveCursor. In a rotated chart points and subsets have their keys exchanged.
enum CursorCommand {
    kFirstPoint, kLastPoint, kNextPoint, kNextPage, kPreviousPoint, kPreviousPage,
    kFirstSubset, kLastSubset, kNextSubset, kFiveSubsetsOn, kPreviousSubset, kFiveSubsetsBack,
};

// Takes the cursor to where a command leads, past missing values; nothing is drawn or notified.
void StepCursor(BaseGrph& chart, int nCommand);
