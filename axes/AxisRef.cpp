#include "axes/BaseGrph.h"

AxisRef BaseGrph::YAxisAt(AxisPos pos, bool bRight)
{
    const int n = AxisNumber(pos);
    if (bRight) return {AxisKind::RightY, n, pos, m_aRYAxis[n], m_aRYFound[n], m_aRYScale[pos], m_aRYMask[n]};
    return {AxisKind::LeftY, n, pos, m_aYAxis[n], m_aYFound[n], m_aYScale[pos], m_aYMask[n]};
}

AxisRef BaseGrph::XAxisAt(bool bTop)
{
    if (bTop) return {AxisKind::TopX, 0, AxisPos{}, m_TXAxis, m_TXFound, m_TXScale, m_TXMask};
    return {AxisKind::X, 0, AxisPos{}, m_XAxis, m_XFound, m_XScale, m_XMask};
}

AxisRef BaseGrph::ContourAxis()
{
    return {AxisKind::Contour, 0, AxisPos{}, m_ZAxis, m_ZFound, m_ZScale, m_ZMask};
}

// Hosts set an extra axis by a record of its own.
AxisRef BaseGrph::ExtraXAxisAt(int n, bool bTop)
{
    const ExtraXAxis& record = (bTop ? m_aExtraTXAxis : m_aExtraXAxis)[n];
    auto& [settings, found] = (bTop ? m_aExtraTXForm : m_aExtraXForm)[n];
    settings.strTitle.assign(record.szTitle, wcsnlen(record.szTitle, std::size(record.szTitle)));
    settings.strLabelMask.assign(record.szLabelMask, wcsnlen(record.szLabelMask, std::size(record.szLabelMask)));
    settings.nStyle = record.nStyle;
    settings.crColor = record.crColor;
    settings.bManualGrid = record.fManualMajor != 0;
    settings.dManualMajor = record.fManualMajor;
    settings.dManualMinor = record.fManualMinor;
    settings.bLabelRequest = (bTop ? m_abExtraTXLabelRequest : m_abExtraXLabelRequest)[n];
    // A linear scale that falls rises with the negated values, and they are shown negated.
    const bool falls = !record.bLog && record.fMin > record.fMax;
    settings.bInvert = falls != (record.bInvert != 0);
    found.dMin = falls ? -record.fMin : record.fMin;
    found.dMax = falls ? -record.fMax : record.fMax;
    found.bLog = record.bLog;
    if (bTop) return {AxisKind::ExtraTopX, n, AxisPos{}, settings, found, m_aExtraTXScale[n], m_aExtraTXMask[n]};
    return {AxisKind::ExtraX, n, AxisPos{}, settings, found, m_aExtraXScale[n], m_aExtraXMask[n]};
}
