#include "core/AppendDataSet.h"

#include "classlib/Archive.h"

#include <array>

namespace {

constexpr std::array<BYTE, 16> kIdentifier{0xb0, 0x8c, 0x6d, 0xea, 0x0e, 0x05, 0xd2, 0x11,
                                           0xa0, 0x44, 0x00, 0xa0, 0xcc, 0x23, 0x20, 0xf5};

} // namespace

// A stream that begins with anything else gives an empty set, which appends nothing.
bool CAppendDataSet::Load(CArchive& archive)
{
    *this = CAppendDataSet();
    std::array<BYTE, 16> identifier;
    archive.Read(identifier.data(), identifier.size());
    archive >> m_nAppendVersion;
    if (identifier != kIdentifier) return false;

    archive.SetVersion(unsigned(m_nAppendVersion));
    archive >> m_nAppendCount >> m_nAppendSubsets >> m_bAppendSubsetMajor >> m_bNoAutoAppend;
    m_aNewXData.Serialize(archive);
    m_aNewDoubleXData.Serialize(archive);
    m_aNewYData.Serialize(archive);
    m_aNewDoubleYData.Serialize(archive);
    m_aNewZData.Serialize(archive);
    m_aNewDoubleZData.Serialize(archive);
    m_aNewPointLabels.Serialize(archive);
    m_aNewDWordData.Serialize(archive);
    m_aNewExtraLabels.Serialize(archive);
    m_aNewExtraDoubles.Serialize(archive);
    m_aNewUIntData.Serialize(archive);
    return true;
}
