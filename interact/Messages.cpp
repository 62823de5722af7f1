#include "core/Module.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"
#include "interact/Keyboard.h"
#include "interact/MouseMessages.h"
#include "interact/ScrollStep.h"
#include "interact/WindowSize.h"
#include "render/WindowPainting.h"

namespace {

int OnCreate(RBaseEnt& chart, CREATESTRUCTW&)
{
    chart.Reinitialize();
    const LRESULT result = chart.Default();
    if (result) DebugOutput(50002);
    chart.LoadCursors();
    return int(result);
}

// Of all chart types. A type's own map comes first, see interact/MouseMessages.h.
constexpr CMessageRow kMessages[] = {
    On<RBaseEnt, OnCreate>(WM_CREATE),
    On<RBaseEnt, OnPaint>(WM_PAINT),
    On<RBaseEnt, OnSize>(WM_SIZE),
    On<RBaseEnt, OnGetMinMaxInfo>(WM_GETMINMAXINFO),
    On<RBaseEnt, OnWindowPosChanging>(WM_WINDOWPOSCHANGING),
    On<RBaseEnt, OnFitToParent>(CQM_FITTOPARENT),
    On<RBaseEnt, OnLButtonDown>(WM_LBUTTONDOWN),
    On<RBaseEnt, OnLButtonUp>(WM_LBUTTONUP),
    On<RBaseEnt, OnLButtonDblClk>(WM_LBUTTONDBLCLK),
    On<RBaseEnt, OnRButtonDown>(WM_RBUTTONDOWN),
    On<RBaseEnt, OnRButtonUp>(WM_RBUTTONUP),
    On<RBaseEnt, OnRButtonDblClk>(WM_RBUTTONDBLCLK),
    On<RBaseEnt, OnMButtonDown>(WM_MBUTTONDOWN),
    On<RBaseEnt, OnMButtonUp>(WM_MBUTTONUP),
    On<RBaseEnt, OnMButtonDblClk>(WM_MBUTTONDBLCLK),
    On<RBaseEnt, OnMouseMove>(WM_MOUSEMOVE),
    On<RBaseEnt, OnCaptureChanged>(WM_CAPTURECHANGED),
    On<RBaseEnt, OnDestroy>(WM_DESTROY),
    On<RBaseEnt, OnVScroll>(WM_VSCROLL),
    On<RBaseEnt, OnHScroll>(WM_HSCROLL),
    On<RBaseEnt, OnMouseWheel>(WM_MOUSEWHEEL),
    On<RBaseEnt, OnGetDlgCode>(WM_GETDLGCODE),
    On<RBaseEnt, OnKeyDown>(WM_KEYDOWN),
    On<RBaseEnt, OnKeyUp>(WM_KEYUP),
    On<RBaseEnt, OnSetFocus>(WM_SETFOCUS),
    On<RBaseEnt, OnKillFocus>(WM_KILLFOCUS),
};

} // namespace

const CMessageMap RBaseEnt::messageMap{&CWnd::messageMap, kMessages};
