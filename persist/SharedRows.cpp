/*
 * Handles the parts of a state that are no plain field: a step either moves its own bytes in both
 * directions or queues a change for after loading, and LimitCursor checks a loaded value. The
 * steps alter the chart only through Item and AfterLoad, so a load that breaks off leaves it as it
 * was.
 */
#include "persist/SharedRows.h"

#include "persist/StateWalk.h"

void WalkNothing(CStateWalk& walk, RBaseEnt&)
{
    // Goes through Value, not Item: Item would queue a reference to this local, which is gone when
    // Finish runs.
    int unused = 0;
    walk.Value(unused);
}

void WalkPalettes(CStateWalk& walk, RBaseEnt& chart)
{
    for (std::size_t n = 0; n < chart.m_Dialogs.acrColorPalette.size(); ++n) {
        walk.Item(chart.m_Dialogs.acrColorPalette[n]);
        walk.Item(chart.m_Dialogs.acrStylePalette[n]);
    }
}

void EditOldHostValues(CStateWalk& walk, RBaseEnt& chart)
{
    // Queued after the row that loads bEditHostValues, so the 1 wins over a loaded 0. A state of
    // version 3009 keeps its own value.
    if (walk.IsOlderThan(3009)) walk.AfterLoad([&chart] { chart.m_Dialogs.bEditHostValues = 1; });
}

// The last letters have never been saved.
void WalkUnitLetters(CStateWalk& walk, RBaseEnt& chart)
{
    std::array<wchar_t, 9> letters;
    std::copy_n(chart.m_szUnitLetters, letters.size(), letters.begin());
    walk.Bytes(letters.data(), sizeof letters);
    // The letters are captured by value because the array ends with this call.
    walk.AfterLoad([&chart, letters] { std::copy(letters.begin(), letters.end(), chart.m_szUnitLetters); });
}

void ForgetLoadedBitmaps(CStateWalk& walk, RBaseEnt& chart)
{
    walk.AfterLoad([&chart] {
        chart.m_DeskBackground.ReleaseLoaded();
        chart.m_TableBackground.ReleaseLoaded();
        for (AreaBackground& area : chart.m_aGraphBackground) area.ReleaseLoaded();
    });
}

int LimitCursor(int nValue, int)
{
    if (nValue >= 0 && nValue <= kSystemCursors) return nValue;
    ICONINFO info{};
    // Any other number is tried as a handle. GetIconInfo creates bitmaps that the caller must
    // delete, and fIcon tells an icon, which becomes 0, from a cursor.
    if (!GetIconInfo(HICON(INT_PTR(nValue)), &info)) return 0;
    if (info.hbmMask) DeleteObject(info.hbmMask);
    if (info.hbmColor) DeleteObject(info.hbmColor);
    return info.fIcon ? 0 : nValue;
}
