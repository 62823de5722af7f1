#include "core/Records.h"

#include "core/Export.h"

#include <cstring>

namespace {

template <std::size_t N> void Widen(std::string_view from, wchar_t (&to)[N])
{
    const std::wstring wide = static_cast<const wchar_t*>(CWideText(std::string(from).c_str()));
    to[wide.copy(to, N - 1)] = 0;
}

template <std::size_t N> void Narrow(const wchar_t* from, char (&to)[N])
{
    const std::string narrow = ToNarrow(from);
    to[narrow.copy(to, N - 1)] = 0;
}

} // namespace

AxisLabelRequest ToWide(const CAxisLabelRecordA& record)
{
    AxisLabelRequest wide{record.nAxisKind, record.nAxisIndex, record.dValue, L""};
    Widen(record.szLabel, wide.szLabel);
    return wide;
}

ExtraXAxis ToWide(const CExtraXAxisRecordA& a)
{
    ExtraXAxis wide;
    wide.nSize = sizeof wide;
    wide.fMin = a.fMin;
    wide.fMax = a.fMax;
    wide.fManualMajor = a.fManualMajor;
    wide.fManualMinor = a.fManualMinor;
    wide.nStyle = a.nStyle;
    wide.nReserved = a.nReserved;
    wide.bInvert = a.bInvert;
    wide.bLog = a.bLog;
    wide.crColor = a.crColor;
    Widen({a.szTitle, strnlen(a.szTitle, sizeof a.szTitle)}, wide.szTitle);
    Widen({a.szLabelMask, strnlen(a.szLabelMask, sizeof a.szLabelMask)}, wide.szLabelMask);
    return wide;
}

void ToNarrow(const AxisLabelRequest& from, CAxisLabelRecordA& to)
{
    to.nAxisKind = from.nAxisKind;
    to.nAxisIndex = from.nAxisIndex;
    to.dValue = from.dValue;
    const std::string label = ToNarrow(from.szLabel);
    std::memcpy(to.szLabel, label.c_str(), label.size() + 1);
}

void ToNarrow(const ExtraXAxis& from, CExtraXAxisRecordA& to)
{
    to = {sizeof to, from.fMin, from.fMax, "", from.fManualMajor, from.fManualMinor, "", from.nStyle, from.nReserved, from.bInvert, from.bLog, from.crColor};
    Narrow(from.szTitle, to.szTitle);
    Narrow(from.szLabelMask, to.szLabelMask);
}
