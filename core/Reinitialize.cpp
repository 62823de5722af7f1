#include "core/Module.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"

namespace {

constexpr int kMaxCells = 1 << 24; // subsets x points, unless the host has given more data

void FillWithIndexes(NCUIntArray& list, int count)
{
    if (list.GetSize() == count) return; // the host's own choice
    list.SetSize(count);
    for (int n = 0; n < count; ++n) list.SetAt(n, unsigned(n));
}

} // namespace

void RBaseEnt::LimitCounts()
{
    const int most = std::max({kMaxCells, m_XData.GetSize(), m_YData.GetSize()});
    m_nSubsets = std::clamp(m_nSubsets, 1, most);
    m_nPoints = std::clamp(m_nPoints, 1, most / m_nSubsets);
}

// Brings the host's settings into a consistent state and asks for a new picture.
BOOL RBaseEnt::Reinitialize()
{
    for (LookSettings* look : {&m_Look.host, &m_Look.user})
        if (look->nDataShadows != 0 && look->nDataShadows != 2) look->nDataShadows = 1;
    if (m_Dialogs.strHelpFile.empty()) m_Dialogs.strHelpFile = L"cqcharts.hlp";
    if (unsigned(m_nInteractionMode) > 3) m_nInteractionMode = 1;

    m_bNeedReinitialize = 0;
    m_bNeedResetImage = 1;
    m_bReadyToRender = 1;

    LimitCounts();
    FillWithIndexes(m_aShownSubsets, m_nSubsets);
    FillWithIndexes(m_aShownPoints, m_nPoints);

    if (m_aSubsetLabels.GetSize() > m_nSubsets) m_aSubsetLabels.SetSize(m_nSubsets);
    m_aSubsetLabels.m_nCountInUse = m_nSubsets;
    m_aSubsetLabels.m_strPrefix = L"Subset ";
    if (IsType(CQO_GRAPH) && m_aPointLabels.GetSize() > m_nPoints) m_aPointLabels.SetSize(m_nPoints);
    m_aPointLabels.m_nCountInUse = m_nPoints;

    m_Widest.nSubset = m_Widest.nPoint = m_Widest.nPointOfLines = -1;
    return TRUE;
}

void RBaseEnt::WalkCustoms(CustomStep step)
{
    m_Look.Take(step);
    m_nKept3203.Take(step);
}

// Picks the copies in force, the host's or the user's, and derives what depends on them.
BOOL RBaseEnt::ReinitializeCustoms()
{
    m_bCurFixedFontSize = m_bFixedFontSize;
    const auto complete = [](int& cursor, HCURSOR own) {
        if (!cursor) cursor = int(INT_PTR(own));
    };
    if (!m_MouseCursors.nDefault) m_MouseCursors.nDefault = 1;
    complete(m_MouseCursors.nHotSpot, m_MouseCursors.ahLibrary[0]);
    complete(m_MouseCursors.nZoom, m_MouseCursors.ahLibrary[1]);
    complete(m_MouseCursors.nZoomTooSmall, m_MouseCursors.ahLibrary[2]);
    if (!m_MouseCursors.nSeparator) m_MouseCursors.nSeparator = 11;

    m_bNeedReinitialize = 0;
    m_GraphAnnotations.nTextSize = std::clamp(m_GraphAnnotations.nTextSize, 20, 500);

    LookSettings& source = m_bCustomized ? m_Look.user : m_Look.host;
    if (unsigned(source.nNumericPrecision) > 7) source.nNumericPrecision = 1;
    if (unsigned(source.nViewingStyle) > 2) source.nViewingStyle = 2;
    WalkCustoms(CustomsInForce());

    const LookSettings& look = Look();
    m_Colors = look.IsMonochrome() ? look.MonoColors : look.Colors;
    if (look.IsMonochrome()) m_bMonoWithSymbols = look.nViewingStyle != 1;
    return TRUE;
}

// A choice of the user may come between the settings of a host that hasn't finished yet.
BOOL RBaseEnt::TakeSettings()
{
    return m_bNeedReinitialize || !m_bReadyToRender ? Reinitialize() : ReinitializeCustoms();
}

void RBaseEnt::Refresh()
{
    if (!m_bAutoRefresh || IsRendering()) return;
    if (m_bNeedReinitialize) {
        DebugOutput(50026);
        Reinitialize();
        ResetImage(0, 0, 0);
    }
    if (m_bNeedResetImage) {
        DebugOutput(50027);
        ResetImage(0, 0, 0);
    }
}
