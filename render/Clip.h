#pragma once

#include "classlib/Gdi.h"

#include <vector>

std::vector<RECT> CornersAround(const RECT& rcEllipse); // what its rectangle has beside an ellipse

// Holds drawing within a rectangle, or within the ellipse in it, as long as it lives. The picture gets it in
// logical units, so that it grows and moves with the rest. Declare it before the pens that are used inside: its
// end brings back those from before.
class CClip {
public:
    CClip(HDC hDC, const RECT& rcLogical, bool bRound = false);

private:
    CSaveDC m_saved;
};
