#include "interact/PlotRepaint.h"

#include "axes/BaseGrph.h"
#include "axes/StackedTotals.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"

void ShowAppended(BaseGrph& chart)
{
    if (chart.m_bNoRenderOnAppend) return UpdateStackedTotals(chart); // its texts are up to date all the same
    chart.ResetImage(2, 0, 0);
    InvalidateGraphArea(chart, true);
    InvalidateTableArea(chart);
}

void InvalidateGraphArea(BaseGrph& chart, bool bWithXLabels)
{
    if (!chart.HasGraph()) return;
    const CursorState& cursor = chart.m_Cursor;
    const bool prompt = cursor.nMode != kNoCursor && cursor.nMode <= kCursorBox && cursor.nPromptStyle; // in a corner of the window
    if (chart.m_Picture.bAllDrawn || prompt) return RequestRepaint(chart);
    const int frame = chart.m_Input.bShowFocusFrame ? 1 : 0;
    RECT rc = chart.m_rcPlot;
    const auto addBand = [&](const EdgeRooms& room, bool above) {
        const int height = room.nGap + room.nLabels + room.nGap;
        (above ? rc.top : rc.bottom) += above ? -height : height;
    };
    if (!bWithXLabels) {
        if (frame) rc.bottom += Scale(chart.m_Picture.nLogicalHeight, 0.002366f);
    } else if (chart.m_bRotated) {
        rc.left -= chart.m_Rooms.Left.nLabels + chart.m_Rooms.Left.nGap;
    } else if (chart.m_XScale.bInUse) {
        rc.left = frame;
        rc.right = chart.m_Picture.nLogicalWidth - rc.left;
        addBand(chart.m_Rooms.Bottom, chart.m_bSwapXAxisSides);
    }
    const bool topTexts = !chart.m_strTopAnnotationSpace.empty() && (chart.Look().bShowAnnotations || chart.m_VertLines.bShow);
    if (chart.m_TXScale.bInUse || topTexts) addBand(chart.m_Rooms.Top, !chart.m_bSwapXAxisSides);
    RequestRepaint(chart, &rc);
}

void InvalidateTableArea(BaseGrph& chart)
{
    if (!chart.HasDataTable()) return;
    RECT rc = chart.m_rcTable;
    rc.left = chart.m_Input.bShowFocusFrame ? 1 : 0; // with the names of its rows
    if (!chart.HasGraph()) rc.top -= chart.m_Rooms.Bottom.nLabels + chart.m_Rooms.Bottom.nGap;
    RequestRepaint(chart, &rc);
}

// The strip beside the plot that the legend stands in. Inside the axes it is part of the plot.
void InvalidateLegend(BaseGrph& chart)
{
    if (!chart.m_Legend.bShow || !chart.HasGraph()) return;
    RECT rc{0, 0, chart.m_Picture.nLogicalWidth, chart.m_Picture.nLogicalHeight};
    switch (chart.m_Legend.nStyle) {
    case kLegendTop: rc.bottom = chart.m_rcPlot.top; break;
    case kLegendBottom: rc.top = chart.m_rcPlot.bottom; break;
    case kLegendLeft: rc.right = chart.m_rcPlot.left; break;
    case kLegendRight: rc.left = chart.m_rcPlot.right; break;
    }
    RequestRepaint(chart, &rc);
}

// Within the frame that shows the focus.
void RepaintPicture(BaseGrph& chart)
{
    const int margin = chart.m_Picture.IsScalable() ? 5 : chart.m_Input.bShowFocusFrame ? 1 : 0;
    const RECT rc{margin, margin, chart.m_Picture.nLogicalWidth - margin, chart.m_Picture.nLogicalHeight - margin};
    RequestRepaint(chart, &rc);
}
