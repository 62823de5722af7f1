#include "dialogs/StylePage.h"

#include "charts/sgraph3d/SGraph3D.h"
#include "core/Module.h"
#include "dialogs/ListBoxes.h"
#include "include/cqplot.h"
#include "render/Colors.h"

namespace {

constexpr int kList = 1638, kSymbols = 1639, kLineTypes = 1640, kSymbolsLabel = 1641, kLineTypesLabel = 1642;
constexpr COLORREF kNotSet = COLORREF(-1);
enum SurfaceMethod { kWireFrame, kSurface, kShading, kPixels, kContouring };

// A surface has few colours of its own; otherwise there is one for each subset.
SGraph3D* WithOwnColors(RBaseEnt& chart)
{
    SGraph3D* const surface = AsSurface(chart);
    return surface && !surface->HasPoints() ? surface : nullptr;
}

int CountColors(const RBaseEnt& chart)
{
    return chart.IsType(CQO_PIECHART) ? chart.m_nPoints : chart.m_nSubsets;
}

int MethodOf(const SGraph3D& surface)
{
    return surface.m_bCustomized ? surface.m_nPlottingMethod.user : surface.m_nPlottingMethod.host;
}

constexpr CMessageRow kMessages[] = {
    On<CStylePage, &CStylePage::OnColor>(kColorChosen),
    OnControl<CStylePage, &CStylePage::OnSubset>(LBN_SELCHANGE, kList),
    OnControl<CStylePage, &CStylePage::OnSymbol>(CBN_SELCHANGE, kSymbols),
    OnControl<CStylePage, &CStylePage::OnLineType>(CBN_SELCHANGE, kLineTypes),
};

} // namespace

const CMessageMap CStylePage::messageMap{&CPropertyPage::messageMap, kMessages};

CStylePage::CStylePage(RBaseEnt& chart) : CCustomizePage(chart, 149) {}

void CStylePage::Open()
{
    m_Symbols.Attach(Item(kSymbols));
    m_LineTypes.Attach(Item(kLineTypes));
    m_Swatches.Attach(*this, m_chart.m_Dialogs.acrStylePalette, m_chart.m_Render.IsGdiplus() ? 0xFFFFFFFF : 0xFFFFFF);
    m_Symbols.FillSymbols();
    m_LineTypes.FillLineTypes(m_chart.m_Render.nMode != 0);
    if (WithOwnColors(m_chart) || m_chart.IsType(CQO_PIECHART)) Hide(kSymbols, 4);

    const int context = HelpContextOf(m_chart, {121, 291, 211, 520});
    m_HelpIds.Add(GetSafeHwnd(), context);
    m_HelpIds.Add(GetSafeHwnd(), kList, kLineTypes, context);
    m_HelpIds.Add(GetSafeHwnd(), kFirstSwatch, kFirstSwatch + kSwatches - 1, context);
}

void CStylePage::FillList() const
{
    const HWND list = Item(kList);
    const SGraph3D* const surface = WithOwnColors(m_chart);
    if (m_chart.IsType(CQO_PIECHART)) return FillWithLabels(list, m_chart.m_aPointLabels, m_chart.m_nPoints);
    if (!surface || MethodOf(*surface) == kContouring) return FillWithLabels(list, m_chart.m_aSubsetLabels, m_chart.m_nSubsets);

    constexpr UINT kWireFrameColor = 62158, kSolidColor = 62159, kPixelColor = 62160;
    static const std::vector<UINT> roles[] = {{kWireFrameColor}, {kSolidColor, kWireFrameColor}, {kSolidColor}, {kPixelColor}};
    Send(kList, LB_RESETCONTENT);
    if (unsigned(MethodOf(*surface)) >= std::size(roles)) return;
    for (const UINT role : roles[MethodOf(*surface)]) Send(kList, LB_ADDSTRING, 0, LPARAM(App().LoadText(role).c_str()));
}

void CStylePage::Show()
{
    FillList();
    Send(kList, LB_SETCURSEL, 0);
    OnSubset();
}

int CStylePage::Chosen() const
{
    const int entry = int(Send(kList, LB_GETCURSEL));
    return entry < CountColors(m_chart) || WithOwnColors(m_chart) ? entry : -1;
}

COLORREF* CStylePage::FindSurfaceColor(int nEntry) const
{
    SGraph3D* const surface = WithOwnColors(m_chart);
    if (!surface) return nullptr;
    COLORREF* color = nullptr;
    switch (MethodOf(*surface)) {
    case kWireFrame:
    case kPixels: color = &surface->m_Surface.crWireFrame; break;
    case kSurface: color = nEntry == 0 ? &surface->m_Surface.crFill : &surface->m_Surface.crEdge; break;
    case kShading: color = &surface->m_Surface.crFill; break;
    }
    return color && *color != kNotSet ? color : nullptr;
}

void CStylePage::SetSamples(COLORREF color)
{
    m_Symbols.SetColor(color);
    m_LineTypes.SetColor(color);
}

void CStylePage::OnSubset()
{
    const int entry = Chosen();
    if (entry < 0) return;
    const COLORREF* const own = FindSurfaceColor(entry);
    const COLORREF color = own ? *own : ColorAt(m_chart.m_aSubsetColors, entry);
    SetSamples(color);
    m_Swatches.MarkColor(color);
    Send(kSymbols, CB_SETCURSEL, m_chart.m_aSubsetPointTypes.GetAt(entry));
    m_LineTypes.Select(int(m_chart.m_aSubsetLineTypes.GetAt(entry)));
}

LRESULT CStylePage::OnColor(WPARAM wSwatch, LPARAM)
{
    if (!IsSwatch(int(wSwatch))) return 0;
    m_Swatches.Mark(int(wSwatch));
    m_chart.m_Dialogs.acrStylePalette = m_Swatches.GetColors();
    const int entry = Chosen();
    if (entry < 0) return 0;
    const COLORREF color = m_Swatches.GetColor(int(wSwatch));
    SetSamples(color);
    SGraph3D* const surface = WithOwnColors(m_chart);
    if (COLORREF* const own = FindSurfaceColor(entry)) {
        *own = color;
        if (own == &surface->m_Surface.crFill) surface->m_Polygons.crColor = color;
    } else {
        NCDWordArray& colors = m_chart.m_aSubsetColors;
        const NCDWordArray given = colors;
        for (int n = given.GetSize(); n < CountColors(m_chart); ++n) colors.Add(ColorAt(given, n)); // the others keep theirs
        colors.SetAtGrow(entry, color);
    }
    if (surface && surface->m_nPolyMode == 1 && MethodOf(*surface) == kShading && surface->m_Surface.crFill == kNotSet)
        surface->ReconstructPolygons(); // they carry the subset's colour
    ShowChange();
    return 0;
}

void CStylePage::OnSymbol()
{
    const int entry = Chosen(), symbol = int(Send(kSymbols, CB_GETCURSEL));
    if (entry < 0 || symbol < 0) return;
    m_chart.m_aSubsetPointTypes.SetAtGrow(entry, unsigned(symbol));
    ShowChange();
}

void CStylePage::OnLineType()
{
    const int entry = Chosen();
    if (entry < 0) return;
    m_chart.m_aSubsetLineTypes.SetAtGrow(entry, unsigned(m_LineTypes.GetType()));
    ShowChange();
}
