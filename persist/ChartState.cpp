/*
 * Turns the settings and data of a chart into bytes and back by walking tables of rows, with the
 * same tables in the same order for both directions. ChartRows come first, then the rows that
 * WalkType picks for the object type. StoreState puts an identifier and a version in front.
 * LoadState uses them to tell old layouts apart, finishes the walk only when reading succeeded,
 * and then marks the chart for reinitialization.
 */
#include "core/ChartState.h"

#include "charts/sgraph3d/SGraph3D.h"
#include "include/cqplot.h"
#include "persist/StateTables.h"
#include "persist/StateWalk.h"

#include <array>

namespace {

// A state begins with an identifier and its version. The oldest ones begin with their first row.
using Identifier = std::array<BYTE, 16>;
constexpr Identifier kIdentifier{0xB0, 0x8C, 0x6D, 0xEA, 0x0E, 0x95, 0xD2, 0x11, 0xA0, 0x44, 0x00, 0xA0, 0xCC, 0x23, 0x20, 0xF5};
// Differs from kIdentifier in its last byte only. LoadState walks no rows after a head with this
// one.
constexpr Identifier kEmptyIdentifier{0xB0, 0x8C, 0x6D, 0xEA, 0x0E, 0x95, 0xD2, 0x11, 0xA0, 0x44, 0x00, 0xA0, 0xCC, 0x23, 0x20, 0xF4};

struct Head {
    Identifier identifier = kIdentifier;
    unsigned nVersion = kStateVersion;
};
static_assert(sizeof(Head) == 20);

std::size_t DataBytes(const RBaseEnt& chart)
{
    std::size_t bytes = 0;
    for (const DataColumn* data : {&chart.m_XData, &chart.m_YData, &chart.m_ZData})
        bytes += std::size_t(data->aFloats.GetSize()) * sizeof(float) + std::size_t(data->aDoubles.GetSize()) * sizeof(double);
    return bytes;
}

// A chart may have more cells than data, but not so many that drawing nothing takes minutes. Data for
// settings that came alone may follow.
void BelieveCounts(RBaseEnt& chart, StateKind kind)
{
    int cells = kind == StateKind::partial ? 1'000'000 : 5'000;
    for (const DataColumn* data : {&chart.m_XData, &chart.m_YData, &chart.m_ZData}) cells = std::max({cells, data->aFloats.GetSize(), data->aDoubles.GetSize()});
    chart.m_nSubsets = std::clamp(chart.m_nSubsets, 1, cells);
    // m_nSubsets lies between 1 and cells by now, so the upper limit is at least 1 and subsets
    // times points cannot exceed cells. With 5000 cells and 10 subsets, at most 500 points are
    // kept.
    chart.m_nPoints = std::clamp(chart.m_nPoints, 1, cells / chart.m_nSubsets);
}

void WalkType(CStateWalk& walk, const RBaseEnt& chart)
{
    switch (chart.m_wObjectType) {
    case CQO_GRAPH:
    case CQO_SGRAPH:
        walk.Rows(GraphBaseRows());
        if (!walk.IsOlderThan(1)) walk.Rows(GraphRows());
        return;
    case CQO_PGRAPH:
        walk.Rows(GraphBaseRows());
        walk.Rows(PolarRows());
        return;
    case CQO_PIECHART: return walk.Rows(PieRows());
    case CQO_SGRAPH3D: return walk.Rows(SurfaceRows());
    }
}

} // namespace

std::vector<BYTE> StoreState(RBaseEnt& chart, StateKind kind)
{
    CMemFile file;
    file.Reserve(DataBytes(chart) + 65536);
    CArchive archive(file, CArchive::store);
    const Head head;
    archive.Write(&head, sizeof head);
    CStateWalk walk(archive, chart, kind == StateKind::partial);
    walk.Rows(ChartRows());
    WalkType(walk, chart);
    return file.Detach();
}

bool LoadState(RBaseEnt& chart, std::span<const BYTE> bytes, StateKind kind)
{
    if (chart.IsRendering()) return false;
    CMemView file(bytes);
    CArchive archive(file, CArchive::load);
    CStateWalk walk(archive, chart, kind == StateKind::partial);
    try {
        Head head;
        // Only a look: without an identifier these bytes belong to the first row and must still be
        // there for the walk.
        archive.Peek(&head, sizeof head);
        if (head.identifier == kIdentifier || head.identifier == kEmptyIdentifier) {
            archive.Read(&head, sizeof head);
            archive.SetVersion(head.nVersion);
        } else if (chart.IsType(CQO_PGRAPH)) {
            // The first copy goes through a walk of its own that gets no Finish() here. It moves
            // the archive on to the second copy, which is read below.
            CStateWalk(archive, chart, walk.IsPartial()).Rows(ChartRows()); // which stand there twice
        }
        if (head.identifier != kEmptyIdentifier) {
            walk.Rows(ChartRows());
            if (archive.GetVersion() != 1) WalkType(walk, chart);
            walk.AfterLoad([&] { BelieveCounts(chart, kind); });
        }
    } catch (const CException&) {
        SetLastError(ERROR_INVALID_DATA);
        return false;
    }
    walk.Finish();
    if (kind != StateKind::partial) // the data come as they were stored
        for (DataColumn* column : {&chart.m_XData, &chart.m_YData, &chart.m_ZData}) column->bRescaled = chart.m_Render.bRescaleData;
    chart.m_bNeedReinitialize = 1;
    return true;
}

bool CopyChart(RBaseEnt& chart, RBaseEnt& from)
{
    if (!LoadState(chart, StoreState(from))) return false;
    // LoadState compares no types, so both charts must have the same one: from is used as a
    // surface here whenever chart is one.
    if (SGraph3D* const surface = AsSurface(chart)) surface->m_nGridLineControl = AsSurface(from)->m_nGridLineControl;
    return true;
}
