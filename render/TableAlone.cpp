#include "core/Notifications.h"
#include "render/AreaBox.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"
#include "render/TableAnnotations.h"
#include "render/TablePainter.h"
#include "render/WindowPainting.h"

namespace {

// Cells go the way of every picture, so that their texts look the same.
void DrawOn(RBaseEnt& chart, int nTable, HDC hDC)
{
    const CSaveDC saved(hDC);
    SetPictureMapping(chart, hDC, chart.GetChartRect());
    SetWindowExtEx(hDC, chart.m_Picture.nLogicalWidth, chart.m_Picture.nLogicalHeight, nullptr);
    DrawAreaBoxOnDC(chart, hDC, AreaBox::Table, NearPicture(chart, chart.m_aTables[std::size_t(nTable)].rcBox), {.nTable = nTable});
    CMetaFileDC cells;
    {
        const CGdiCacheUse cache(chart);
        for (const bool rowTitles : {true, false}) DrawTableCells(chart, nTable, cells, rowTitles, false);
        for (const int object : {BLACK_PEN, WHITE_BRUSH}) SelectObject(cells, GetStockObject(object));
    }
    if (const CMetaFile picture = cells.Close()) PlayChartMetafile(chart, hDC, picture);
    StopMeasuring(chart);
}

} // namespace

void DrawTableAlone(RBaseEnt& chart, int nTable, HDC hDC)
{
    const TableAnnotation& table = chart.m_aTables[std::size_t(nTable)];
    if (!chart.GetSafeHwnd() || chart.IsRendering() || !IsTableShown(chart, table) || IsRectEmpty(&table.rcBox)) return;
    if (hDC) return DrawOn(chart, nTable, hDC);
    if (!chart.m_MemoryImage.bKeep || !UpdateMemoryImage(chart))
        return DrawOn(chart, nTable, CWindowDC(chart.m_hWndHost ? chart.m_hWndHost : chart.GetSafeHwnd()));
    {
        const CSelect bitmap(chart.m_MemoryImage.hDC, chart.m_MemoryImage.hBitmap);
        DrawOn(chart, nTable, chart.m_MemoryImage.hDC);
    }
    chart.m_bNeedReinitialize = chart.m_bNeedResetImage = 0; // the new cells are there
    RequestRepaint(chart, &table.rcBox);
}
