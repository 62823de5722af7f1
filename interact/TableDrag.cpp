#include "core/Notifications.h"
#include "include/cqplot.h"
#include "interact/Drag.h"
#include "interact/HotSpots.h"
#include "interact/UserChange.h"

#include <algorithm>

namespace {

constexpr int kCellsFirst = 1; // cells lie over handles
constexpr int kLeastChars = 15;

enum Handle { kMove = -1, kLeftEdge = -2, kRightEdge = -3 };

// Moves a table, or one of its edges.
class TableDrag : public CDrag {
public:
    TableDrag(RBaseEnt& chart, int nTable, Handle handle, POINT pt) : m_chart(chart), m_nTable(nTable), m_handle(handle)
    {
        Marker() = nTable + 1;
        chart.m_Drag.ptTableStart = {Table().nX, Table().nY};
        chart.m_Drag.ptTableOffset = {pt.x - Table().nX, pt.y - Table().nY};
    }

    Result MoveTo(UINT, POINT pt) override
    {
        if (!Table().bShow || !Table().nRows || Table().nLocation != kMovableTable) {
            GiveUpDrag(m_chart);
            return Result::PassOn;
        }
        const POINT offset = m_chart.m_Drag.ptTableOffset;
        if (m_handle == kMove) {
            SetCursorByCode(int(INT_PTR(m_chart.m_MouseCursors.ahLibrary[4])));
            PlaceTable({pt.x - offset.x, pt.y - offset.y});
        } else if (m_handle == kLeftEdge) {
            const int right = Table().rcBox.right;
            Table().nX = std::min(std::max(int(pt.x - offset.x), m_chart.m_TextSizes.nTextWidth), right - LeastWidth());
            Table().nWidth = right - Table().nX;
        } else {
            const int right = std::min(std::max(int(pt.x), Table().nX + LeastWidth()), m_chart.m_Picture.nOutputWidth - m_chart.m_TextSizes.nTextWidth);
            Table().nWidth = right - int(Table().rcBox.left);
        }
        if (Notify(m_chart, CQN_MOUSEMOVE) && ShowUserChange(m_chart)) UpdateChartWindow(m_chart);
        return Result::Done;
    }

    Result Drop(UINT, POINT) override
    {
        const POINT start = m_chart.m_Drag.ptTableStart;
        if (m_handle != kMove)
            Notify(m_chart, m_handle == kLeftEdge ? CQN_TABLELEFTSIZED : CQN_TABLERIGHTSIZED);
        else if (Table().nX != start.x || Table().nY != start.y)
            Notify(m_chart, CQN_TABLEMOVED);
        GiveUp();
        return Result::PassOn;
    }

    void GiveUp() override { Marker() = 0; } // it stays where it is

private:
    TableAnnotation& Table() const { return m_chart.m_aTables[std::size_t(m_nTable)]; }
    int LeastWidth() const { return kLeastChars * Table().nTextWidth; }

    // What hosts read to learn which table it is.
    int& Marker() const
    {
        DragState& drag = m_chart.m_Drag;
        return m_handle == kMove ? drag.nMovingTable : m_handle == kLeftEdge ? drag.nSizingTableLeft : drag.nSizingTableRight;
    }

    void PlaceTable(POINT pt) const
    {
        const TextSizes& text = m_chart.m_TextSizes;
        const int gapX = text.nTextWidth, gapY = text.nTextHeight / 2;
        int x = std::max(int(pt.x), gapX), y = std::max(int(pt.y), gapY);
        if (!m_chart.m_bTablesMayLeavePicture) {
            x = std::min(x, m_chart.m_Picture.nOutputWidth - Table().nBoxWidth - gapX);
            y = std::min(y, m_chart.m_Picture.nOutputHeight - Table().nBoxHeight - gapY);
        }
        Table().nX = x;
        Table().nY = y;
    }

    RBaseEnt& m_chart;
    const int m_nTable;
    const Handle m_handle;
};

// The handle of one table under a point, 0 none. Some tables have their cells above their handles.
int FindHandle(const RBaseEnt& chart, int nTable, POINT pt)
{
    const CHotSpotArray& spots = chart.m_HotSpots.aData;
    for (int n = spots.GetSize(); n-- > 0;) {
        const HotSpot spot = spots.GetAt(n);
        if (spot.nType != CQHS_TABLEANNOTATION + nTable || !PtInRect(&spot.rcArea, pt)) continue;
        if (spot.nData1 <= kMove && spot.nData1 >= kRightEdge) return spot.nData1;
        if (chart.m_aTables[std::size_t(nTable)].nMovable == kCellsFirst) return 0;
    }
    return 0;
}

} // namespace

bool StartTableDrag(RBaseEnt& chart, POINT pt)
{
    POINT place = pt;
    if (chart.m_pDrag || !chart.GetSafeHwnd() || !ToLogical(chart, place)) return false;
    for (int table = kTables; table-- > 0;) {
        const TableAnnotation& t = chart.m_aTables[std::size_t(table)];
        if (!t.nMovable || t.nLocation != kMovableTable) continue;
        const int handle = FindHandle(chart, table, place);
        if (!handle) continue;
        StartDrag(chart, std::make_shared<TableDrag>(chart, table, Handle(handle), pt));
        return true;
    }
    return false;
}
