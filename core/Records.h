#pragma once

#include "core/RBaseEnt.h"

// Records that hold texts: they cross the interface in 16 and in 8 bits.
struct CAxisLabelRecordA {
    int nAxisKind, nAxisIndex;
    double dValue;
    char szLabel[1]; // as long as the label
};

struct CExtraXAxisRecordA {
    int nSize;
    float fMin, fMax;
    char szTitle[64];
    float fManualMajor, fManualMinor;
    char szLabelMask[16];
    int nStyle, nReserved, bInvert, bLog;
    COLORREF crColor;
};

static_assert(sizeof(AxisLabelRequest) == 216 && sizeof(ExtraXAxis) == 368 && sizeof(CExtraXAxisRecordA) == 120);

AxisLabelRequest ToWide(const CAxisLabelRecordA& record);
ExtraXAxis ToWide(const CExtraXAxisRecordA& record);
void ToNarrow(const AxisLabelRequest& from, CAxisLabelRecordA& to);
void ToNarrow(const ExtraXAxis& from, CExtraXAxisRecordA& to);

// Stores a text that may lack its end in a field, cut to it.
template <std::size_t N> void EndText(wchar_t (&text)[N])
{
    text[N - 1] = 0;
}
