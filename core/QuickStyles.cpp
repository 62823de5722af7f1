#include "core/RBaseEnt.h"
#include "include/cqplot.h"

#include <optional>

// Presets of a chart's look. The last word of each name is the border: inset, shadow, line, none.
namespace {

constexpr int kStyles = 12;
constexpr int kBorders[] = {3, 0, 1, 2};

constexpr COLORREF Grey(int level)
{
    return Rgb(level, level, level);
}

struct CPlainStyle {
    AreaColors colors; // desk back and fore, shadow, graph fore and back, table fore and back
    COLORREF crMinorGrid;
};
constexpr CPlainStyle kPlain[kStyles] = {
    {{Grey(192), Grey(0), Grey(128), Grey(128), Grey(255), Grey(0), Grey(255)}, Grey(225)},
    {{Grey(192), Grey(0), Grey(160), Grey(128), Grey(225), Grey(0), Grey(255)}, Grey(245)},
    {{Grey(192), Grey(0), Grey(160), Grey(0), Rgb(255, 255, 200), Grey(0), Grey(255)}, Grey(192)},
    {{Grey(192), Rgb(0, 0, 128), Grey(160), Rgb(0, 128, 128), Grey(192), Rgb(0, 128, 128), Grey(192)}, Grey(225)},
    {{Grey(192), Grey(0), Grey(160), Grey(192), Grey(128), Grey(255), Grey(128)}, Grey(85)},
    {{Grey(192), Grey(0), Grey(160), Grey(255), Rgb(0, 128, 128), Grey(0), Grey(255)}, Rgb(0, 160, 160)},
    {{Rgb(110, 110, 40), Grey(0), Grey(0), Grey(0), Rgb(128, 128, 0), Grey(0), Rgb(128, 128, 0)}, Rgb(90, 90, 0)},
    {{Grey(118), Grey(255), Grey(0), Grey(192), Grey(118), Grey(255), Grey(118)}, Grey(90)},
    {{Grey(140), Grey(255), Grey(60), Grey(128), Grey(0), Grey(255), Grey(0)}, Grey(50)},
    {{Rgb(0, 0, 80), Rgb(255, 255, 0), Grey(0), Grey(128), Rgb(47, 16, 82), Grey(255), Rgb(47, 16, 82)}, Rgb(60, 30, 120)},
    {{Grey(0), Rgb(0, 255, 0), Grey(60), Grey(192), Grey(60), Rgb(0, 255, 0), Grey(0)}, Grey(80)},
    {{Grey(0), Grey(255), Grey(60), Grey(128), Grey(0), Grey(255), Grey(0)}, Grey(50)},
};

constexpr COLORREF kButtonFace = 0xFFFFFFFE; // the system's colour of the moment

struct CFill {
    const wchar_t* pszBitmap = nullptr;
    COLORREF crStart = 0, crEnd = 0;
    int nGradient = 0;
};
constexpr CFill Tile(const wchar_t* name)
{
    return {name};
}
constexpr CFill Gradient(COLORREF start, COLORREF end, int style)
{
    return {nullptr, start, end, style};
}

struct CPictureStyle {
    CFill desk, graph, table;
    COLORREF crDeskFore, crGraphFore, crTableFore, crMinorGrid;
    std::optional<COLORREF> crPieFore = {}; // a pie writes its labels on the desk
};
constexpr COLORREF black = Grey(0), white = Grey(255);
constexpr CPictureStyle kPictures[kStyles] = {
    {Tile(L"1700"), Gradient(Rgb(250, 250, 200), Rgb(160, 160, 190), 15), Gradient(Rgb(225, 225, 195), Rgb(160, 160, 190), 15), black, black, black, Grey(190)},
    {Tile(L"1701"), Gradient(white, Rgb(120, 180, 180), 15), Gradient(white, Rgb(120, 180, 180), 15), black, black, black, Grey(145)},
    {Tile(L"1702"), Tile(L"1709"), Tile(L"1710"), black, black, black, Rgb(205, 205, 235)},
    {Gradient(white, kButtonFace, 11), {}, {}, black, Grey(138), black, Grey(210)},
    {Tile(L"1704"), Gradient(Rgb(110, 255, 255), Rgb(90, 180, 180), 15), Gradient(Rgb(110, 255, 255), Rgb(90, 180, 180), 15), white, black, black, Grey(155), white},
    {Tile(L"1705"), Gradient(Rgb(205, 235, 205), Rgb(80, 120, 80), 10), Gradient(Rgb(205, 235, 205), Rgb(80, 120, 80), 10), white, black, black, Rgb(70, 140, 70), white},
    {Gradient(Rgb(110, 20, 70), Rgb(110, 110, 40), 1), Gradient(Rgb(100, 100, 20), Rgb(160, 160, 20), 1), Gradient(black, Rgb(40, 40, 130), 1), white, black, white, Grey(85), white},
    {Gradient(Grey(145), kButtonFace, 12), {}, {}, black, Grey(108), black, Grey(210)},
    {Gradient(Rgb(110, 50, 40), Rgb(60, 20, 70), 1), Gradient(black, Rgb(90, 0, 90), 1), Gradient(black, Rgb(40, 40, 130), 1), white, Grey(170), white, Grey(45)},
    {Gradient(white, black, 13), Gradient(black, Grey(125), 1), Gradient(Grey(125), black, 1), Grey(218), Grey(218), Grey(219), Grey(50)},
    {Gradient(Grey(129), black, 15), {}, {}, white, Grey(188), Grey(188), Grey(50)},
    {Gradient(Grey(80), black, 10), {}, {}, Grey(225), Grey(138), Grey(225), Grey(50)},
};

constexpr int kRoundGradient = 11; // the one that suits a polar chart

void Apply(const CFill& fill, AreaBackground& area, bool bRound)
{
    area.ReleaseLoaded();
    area.nBitmapStyle = area.nGradientStyle = 0;
    if (fill.pszBitmap) {
        area.strBitmap = fill.pszBitmap;
        area.nBitmapStyle = 2;
    }
    if (!fill.nGradient) return;
    const COLORREF face = GetSysColor(COLOR_BTNFACE) | 0xFF000000;
    area.crGradientStart = fill.crStart;
    area.crGradientEnd = fill.crEnd == kButtonFace ? face : fill.crEnd;
    area.nGradientStyle = bRound ? kRoundGradient : fill.nGradient;
}

} // namespace

void RBaseEnt::ApplyQuickStyle(int nStyle)
{
    if (nStyle < 0 || nStyle > kStyles) return;
    m_nQuickStyle = nStyle;
    if (!nStyle) return;
    const int n = nStyle - 1;
    m_nBorderStyle = kBorders[n % 4];
    m_Render.bDarkTextShadows = m_bBitmapGradientMode && nStyle == 1;
    if (!m_bBitmapGradientMode) {
        m_Look.host.Colors = kPlain[n].colors;
        m_crMinorGrid = kPlain[n].crMinorGrid;
        return;
    }
    const CPictureStyle& style = kPictures[n];
    const bool polar = IsType(CQO_PGRAPH);
    Apply(style.desk, m_DeskBackground, polar && nStyle >= 8 && nStyle != 9);
    for (AreaBackground& area : m_aGraphBackground) Apply(style.graph, area, polar);
    Apply(style.table, m_TableBackground, false);
    m_Look.host.Colors = {kNoFill, style.crDeskFore, Grey(128), IsType(CQO_PIECHART) ? style.crPieFore.value_or(style.crGraphFore) : style.crGraphFore,
                          kNoFill, style.crTableFore, kNoFill};
    m_crMinorGrid = style.crMinorGrid;
}
