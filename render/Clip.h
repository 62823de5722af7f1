#pragma once

#include "classlib/Gdi.h"

// Holds drawing within a rectangle as long as it lives. The picture gets it in logical units, so that it grows and
// moves with the rest. Declare it before the pens that are used inside: its end brings back those from before.
class CClip {
public:
    CClip(HDC hDC, const RECT& rcLogical) : m_saved(hDC) { IntersectClipRect(hDC, rcLogical.left, rcLogical.top, rcLogical.right, rcLogical.bottom); }

private:
    CSaveDC m_saved;
};
