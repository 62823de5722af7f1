#include "core/RBaseEnt.h"

#include "core/Arithmetic.h"
#include "core/Module.h"
#include "core/Notifications.h"

#include <objidl.h>

#include <gdiplus.h>

const CRuntimeClass RBaseEnt::classRBaseEnt{"RBaseEnt", sizeof(RBaseEnt), 1, &classCObject, nullptr};

namespace {

constexpr int kColorCycles = 10;

} // namespace

RBaseEnt::RBaseEnt()
{
    HMODULE hGdiplus = nullptr; // where the library is unloaded before its charts end, it stays started, and so loaded with all that it needs
    GetModuleHandleExW(GET_MODULE_HANDLE_EX_FLAG_PIN, L"gdiplus.dll", &hGdiplus);
    Gdiplus::GdiplusStartupInput input;
    Gdiplus::GdiplusStartup(&m_ulGdiplusToken, &input, nullptr);
}

RBaseEnt::~RBaseEnt()
{
    for (AreaBackground* area : {&m_DeskBackground, &m_TableBackground}) area->Release();
    for (AreaBackground& area : m_aGraphBackground) area.Release();
    m_MemoryImage.Free();
    if (m_ulGdiplusToken && !App().m_bUnloads) Gdiplus::GdiplusShutdown(m_ulGdiplusToken);
}

BOOL RBaseEnt::SetDefaults()
{
    m_aAngleList = {315, 270, 275, 355, 0, 180, 175, 225, 185, 265, 45, 85, 5, 135, 95};
    for (float* factor : {&m_FontFactors.fTopLines, &m_FontFactors.fBottomLines, &m_FontFactors.fAxisLabels, &m_FontFactors.fPrompt,
                          &m_FontFactors.fAxisTitles})
        if (*factor == 0.0f || *factor > 5.0f) *factor = 1.0f;
    m_YData.aFloats = {100, 150, 75, 175};

    static constexpr COLORREF colors[] = {
        Rgb(0, 128, 0), Rgb(0, 0, 128), Rgb(128, 0, 0),   Rgb(128, 0, 128), Rgb(128, 128, 0), Rgb(0, 128, 128), Rgb(128, 128, 128), Rgb(0, 255, 0),
        Rgb(255, 0, 0), Rgb(255, 0, 255), Rgb(255, 255, 0), Rgb(0, 255, 255), Rgb(0, 0, 255), Rgb(192, 192, 192), Rgb(255, 255, 255), Rgb(80, 80, 80)};
    static constexpr COLORREF greys[] = {Rgb(255, 255, 255), Rgb(192, 192, 192), Rgb(128, 128, 128), Rgb(85, 85, 85)};
    for (int n = 0; n < kColorCycles * int(std::size(colors)); ++n) {
        m_aSubsetColors.Add(colors[n % std::size(colors)]);
        m_aSubsetMonoColors.Add(greys[n % std::size(greys)]);
    }
    return TRUE;
}

RECT RBaseEnt::GetChartRect() const
{
    const SIZE size = m_Picture.GetOwnSize();
    RECT rc{0, 0, size.cx, size.cy};
    GetClientRect(rc);
    return rc;
}

// One in pixels has the size that it was drawn for, which the host may have chosen. Others fill the window, as the next
// one will where the last layout is that of an export.
RECT RBaseEnt::GetPictureRect() const
{
    const bool exported = m_Picture.szOwn.cx && GetSafeHwnd();
    if (!m_Picture.IsScalable() && !m_Render.bAnisotropic && !exported) {
        const SIZE size = m_Picture.GetOwnSize();
        return {0, 0, size.cx, size.cy};
    }
    RECT rc = GetChartRect();
    if (const HWND host = HostWindow(*this)) ::GetClientRect(host, &rc);
    return rc;
}

// Windows owns these cursors and drops them with the module that they came from. Cursors that the
// host chose stay.
void RBaseEnt::LoadCursors()
{
    int* const shown[] = {&m_MouseCursors.nHotSpot, &m_MouseCursors.nZoom, &m_MouseCursors.nZoomTooSmall};
    for (int n = 0; n < 5; ++n) {
        const bool exchangeable = n < int(std::size(shown)); // those for moving tables are always the built-in ones
        const HINSTANCE module = exchangeable ? App().GetModuleWith(RT_GROUP_CURSOR, UINT(1580 + n)) : App().m_hInstance;
        const HCURSOR before = std::exchange(m_MouseCursors.ahLibrary[n], LoadCursorW(module, MAKEINTRESOURCEW(1580 + n)));
        if (exchangeable && *shown[n] == int(INT_PTR(before))) *shown[n] = int(INT_PTR(m_MouseCursors.ahLibrary[n]));
    }
}
