#include "core/RBaseEnt.h"
#include "include/cqplot.h"

// The host may answer with a text of its own. An answer too long for the room of the request is the
// chart's own text, cut off.
bool RBaseEnt::RequestLabel(int nAxisKind, int nAxisIndex, double dValue, std::wstring& strLabel)
{
    constexpr std::size_t kRoom = 47;
    if (!GetSafeHwnd()) return false;
    m_LabelRequest.nAxisKind = nAxisKind;
    m_LabelRequest.nAxisIndex = nAxisIndex;
    m_LabelRequest.dValue = dValue;
    wchar_t* const text = m_LabelRequest.szLabel;
    std::fill_n(text, kRoom + 1, L'\0');
    strLabel.copy(text, kRoom);
    Notify(CQN_CUSTOMLABEL);

    text[kRoom] = 0;
    if (std::wcslen(text) >= kRoom - 1) return false;
    strLabel = text;
    return true;
}
