#pragma once

#include "core/Lists.h"

// New data waiting to be shifted into the chart by its AppendData, read from a stream or set by
// the host. No chart type reads the last four lists or the 32-bit values: they are the host's.
class CAppendDataSet {
public:
    NCFloatArray m_aNewXData;
    NCDoubleArray m_aNewDoubleXData;
    NCFloatArray m_aNewYData;
    NCDoubleArray m_aNewDoubleYData;
    NCFloatArray m_aNewZData;
    NCDoubleArray m_aNewDoubleZData;
    NCStringArray m_aNewPointLabels;
    NCDWordArray m_aNewDWordData;
    int m_nAppendSubsets = 0;
    int m_nAppendCount = 0;       // new points of each subset
    int m_bAppendSubsetMajor = 1; // layout of the new data
    int m_bNoAutoAppend = 0;      // data read from an address wait instead of being appended
    int m_nAppendVersion = 6000;
    NCStringArray m_aNewExtraLabels;
    NCDoubleArray m_aNewExtraDoubles;
    NCUIntArray m_aNewUIntData;

    bool Load(CArchive& archive); // false: the stream holds no such data
};
