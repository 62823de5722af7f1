/*
 * Gives out the state of a chart as a global memory block, takes such a block back, and resets a
 * chart. The store and load calls differ only in the StateKind they hand to Store and Load, which
 * check the pointers before they turn to the chart. CQreset works without a block: it copies from
 * a new chart.
 */
#include "core/ChartState.h"
#include "core/Export.h"
#include "export/Clipboard.h"
#include "export/OutputSize.h"

namespace {

int Store(int hChart, HGLOBAL* phBlock, DWORD* pnSize, StateKind kind)
{
    // *pnSize is input as well as output: the caller must set it to at most 65535 beforehand, or
    // the call is refused. The size written back has no such bound.
    if (!phBlock || !pnSize || *pnSize > 0xFFFF) return int(Refuse(50017));
    return OnChart(hChart, 0, [&] (RBaseEnt& chart) {
        *phBlock = nullptr;
        const std::vector<BYTE> state = StoreState(chart, kind);
        *pnSize = DWORD(state.size());
        *phBlock = CGlobalBlock(state).Detach();
        // The size is set even if no block could be made, so only this result tells success.
        return int(*phBlock != nullptr);
    });
}

int Load(int hChart, HGLOBAL* phBlock, StateKind kind)
{
    if (!phBlock || !*phBlock) return int(Refuse(50016));
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        // Must outlive LoadState, which reads the bytes it gives out.
        const CLockedBlock block(*phBlock);
        return int(LoadState(chart, block.GetBytes(), kind));
    });
}

} // namespace

int CQCALL CQstore(int hChart, HGLOBAL* phBlock, DWORD* pnSize)
{
    return Store(hChart, phBlock, pnSize, StateKind::full);
}

int CQCALL CQstorepartial(int hChart, HGLOBAL* phBlock, DWORD* pnSize)
{
    return Store(hChart, phBlock, pnSize, StateKind::partial);
}

int CQCALL CQload(int hChart, HGLOBAL* phBlock)
{
    return Load(hChart, phBlock, StateKind::full);
}

int CQCALL CQloadpartial(int hChart, HGLOBAL* phBlock)
{
    return Load(hChart, phBlock, StateKind::partial);
}

// Makes it a copy of a new chart of the same type.
int CQCALL CQreset(int hChart)
{
    return OnChart(hChart, 0, [](RBaseEnt& chart) {
        const RECT place{0, 0, 400, 400};
        const int hNew = CQcreate(chart.m_wObjectType, 0, &place, nullptr, 10001);
        const bool copied = OnChart(hNew, false, [&](RBaseEnt& fresh) { return CopyChart(chart, fresh); });
        // Destroyed before the result is tested, so a failed copy leaves no spare chart behind.
        CQdestroy(hNew);
        if (!copied) return 0;
        chart.Reinitialize();
        return 1;
    });
}
