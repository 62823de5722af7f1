#pragma once

#include "core/RBaseEnt.h"

// What the mouse drags in a chart: a zoom box, a separator, a label or a table; one thing at a time. The
// mouse is captured meanwhile. A chart type starts a drag of its own with StartDrag.
class CDrag {
public:
    enum class Result { Done, PassOn }; // PassOn: the message also goes its usual way

    virtual ~CDrag() = default;
    virtual Result MoveTo(UINT nFlags, POINT pt) = 0;
    virtual Result Drop(UINT nFlags, POINT pt) = 0; // its button was released; the drag has ended already
    virtual void GiveUp() = 0;                      // the mouse was taken away, or what was dragged is gone
    virtual void Invert(HDC) const {}               // the lines that it shows on the window; once more removes them
    virtual int  Pointer() const { return 0; }      // a cursor code, see SetCursorByCode

    bool bMiddleButton = false;
    HWND hCapture = nullptr;
};

void StartDrag(RBaseEnt& chart, std::shared_ptr<CDrag> pDrag);
bool MoveDrag(RBaseEnt& chart, UINT nFlags, POINT pt);                      // true: the message is used up
bool DropDrag(RBaseEnt& chart, bool bMiddleButton, UINT nFlags, POINT pt); // likewise
void GiveUpDrag(RBaseEnt& chart);

bool StartTableDrag(RBaseEnt& chart, POINT pt); // on a handle of a movable table, in every chart type
