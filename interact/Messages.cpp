#include "core/Arithmetic.h"
#include "core/Module.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"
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

constexpr CMessageRow kMessages[] = {
    On<RBaseEnt, OnCreate>(WM_CREATE),
    On<RBaseEnt, OnPaint>(WM_PAINT),
    On<RBaseEnt, OnSize>(WM_SIZE),
    On<RBaseEnt, OnFitToParent>(CQM_FITTOPARENT),
};

} // namespace

const CMessageMap RBaseEnt::messageMap{&CWnd::messageMap, kMessages};
