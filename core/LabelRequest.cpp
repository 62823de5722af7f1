#include "core/Notifications.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"

// The host may answer with a text of its own. An answer too long for the room of the request is the
// chart's own text, cut off.
bool RequestLabel(RBaseEnt& chart, int nAxisKind, int nAxisIndex, double dValue, std::wstring& strLabel)
{
    constexpr std::size_t kRoom = 47;
    if (!chart.GetSafeHwnd()) return false;
    chart.m_LabelRequest.nAxisKind = nAxisKind;
    chart.m_LabelRequest.nAxisIndex = nAxisIndex;
    chart.m_LabelRequest.dValue = dValue;
    wchar_t* const text = chart.m_LabelRequest.szLabel;
    std::fill_n(text, kRoom + 1, L'\0');
    strLabel.copy(text, kRoom);
    Notify(chart, CQN_CUSTOMLABEL);

    text[kRoom] = 0;
    if (std::wcslen(text) >= kRoom - 1) return false;
    strLabel = text;
    return true;
}
