#include "core/Arithmetic.h"
#include "core/Export.h"
#include "core/SizedPass.h"

#include <array>

// Exports that find the chart and pass the call on to it.

int CQCALL CQreinitialize(int hChart)
{
    // A host may call from inside a pass, in the answer to a label request: the pass stands on what
    // this would change.
    return OnChart(hChart, 0, [](RBaseEnt& chart) { return chart.IsRendering() ? 0 : int(chart.Reinitialize()); });
}

int CQCALL CQreinitializecustoms(int hChart)
{
    return OnChart(hChart, 0, [](RBaseEnt& chart) { return chart.IsRendering() ? 0 : int(chart.TakeSettings()); });
}

int CQCALL CQresetimage(int hChart, int nWidth, int nHeight)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return chart.ResetImage(0, nWidth, nHeight); });
}

int CQCALL CQresetimageEx(int hChart, int nWidth, int nHeight, int, int)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        if (chart.IsRendering()) return chart.ResetImage(0, nWidth, nHeight);
        const CSizedPass sized(chart.m_Picture, nWidth, nHeight);
        return chart.ResetImage(0, nWidth, nHeight);
    });
}

int CQCALL CQpartialresetimage(int hChart, int nFirst, int nCount)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return chart.IsRendering() ? 0 : chart.PartialResetImage(nFirst, nCount); });
}

HMETAFILE CQCALL CQgetmeta(int hChart)
{
    return OnChart(hChart, HMETAFILE(nullptr), [](RBaseEnt& chart) {
        chart.Refresh();
        return HMETAFILE(chart.m_Picture.hPicture);
    });
}

int CQCALL CQdrawcursor(int hChart, HDC hDC, int nAction)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return chart.DrawCursor(hDC, DWORD(nAction)), 1; });
}

int CQCALL CQgethotspotdata(int hChart, int nList, int nIndex, CQHOTSPOT* pHotSpot)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        const HotSpotLists& h = chart.m_HotSpots;
        const std::array<const CHotSpotArray*, 5> lists{&h.aLegend, &h.aPointLabels, &h.aData, &h.aLabels, &h.aAxes};
        if (nList < 0 || nList >= int(lists.size())) return 0;
        const CHotSpotArray& list = *lists[std::size_t(nList)];
        if (nIndex == -1) return list.GetSize();
        if (!pHotSpot || nIndex < 0 || nIndex >= list.GetSize()) return 0;
        const HotSpot spot = list.GetAt(nIndex);
        const Picture& p = chart.m_Picture;
        const auto x = [&](LONG v) { return ToInt(double(float(v)) / float(p.nLogicalWidth) * float(p.nOutputWidth)); };
        const auto y = [&](LONG v) { return ToInt(double(float(v)) / float(p.nLogicalHeight) * float(p.nOutputHeight)); };
        const RECT& rc = spot.rcArea;
        *pHotSpot = {x(rc.left), y(rc.top), x(rc.right), y(rc.bottom), spot.nType, spot.nData1, spot.nData2};
        return 1;
    });
}
