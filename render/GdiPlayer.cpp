#include "render/GdiPlayer.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/ContextReach.h"
#include "render/LineCutter.h"

#include <algorithm>
#include <cmath>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

// Dashes and gaps grow with the width of the pen.
std::vector<double> Dashes(UINT style, int width)
{
    const int period = 2 * width + 11;
    const double dash = period, dot = period / 3, gap = width + dot;
    switch (style) {
    case PS_DASH: return {dash, gap};
    case PS_DOT: return {dot, gap};
    case PS_DASHDOT: return {dash, gap, dot, gap};
    case PS_DASHDOTDOT: return {dash, gap, dot, gap, dot, gap};
    default: return {};
    }
}

// GDI is quick with dashes of one pixel's width. It counts them in units of three pixels.
HPEN MakeThinDashedPen(const LOGBRUSH& brush, const std::vector<double>& dashes)
{
    std::vector<DWORD> units;
    for (const double length : dashes) units.push_back(DWORD(std::lround(length / 3.0)));
    return ExtCreatePen(PS_COSMETIC | PS_USERSTYLE, 1, &brush, DWORD(units.size()), units.data());
}

} // namespace

GdiPlayer::GdiPlayer(HDC hDC, const RenderSettings& settings, int nHatchStep)
    : m_hDC(hDC), m_bRecorded(GetObjectType(hDC) == OBJ_METADC), m_bReadByOthers(GetObjectType(hDC) == OBJ_ENHMETADC),
      m_bSmoothText(settings.bAntiAliasedText && !m_bRecorded), m_nHatchStep(nHatchStep)
{
    m_now.textStyle.hint = TextRenderingHint(settings.nTextHint);
}

void GdiPlayer::OnPen(int nObject, const LOGPEN& pen)
{
    Object& object = m_objects.New(nObject);
    object.pen = pen;
    if (m_bRecorded) {
        object.handle = CreatePen(int(pen.lopnStyle), pen.lopnWidth.x, pen.lopnColor & 0xFFFFFF);
        return;
    }
    object.nPenWidth = LimitSize(pen.lopnWidth.x, kWidestPen, GetPixelsPerUnit(m_hDC));
    const LOGBRUSH brush{BS_SOLID, pen.lopnColor & 0xFFFFFF, 0};
    std::vector<double> dashes = Dashes(pen.lopnStyle, std::max(object.nPenWidth, 1));
    if (object.nPenWidth <= 1 && !dashes.empty() && !m_bReadByOthers) { // other programs leave out its dashes
        object.handle = MakeThinDashedPen(brush, dashes);
        return;
    }
    const UINT style = dashes.empty() ? pen.lopnStyle : PS_SOLID;
    const DWORD type = object.nPenWidth == 1 && style == PS_SOLID ? PS_COSMETIC : PS_GEOMETRIC;
    object.handle = ExtCreatePen(style | type, DWORD(object.nPenWidth), &brush, 0, nullptr);
    object.dashes = std::move(dashes);
}

void GdiPlayer::OnBrush(int nObject, const LOGBRUSH& brush)
{
    const LOGBRUSH opaque{brush.lbStyle, brush.lbColor & 0xFFFFFF, brush.lbHatch};
    Object& object = m_objects.New(nObject);
    object.handle = CreateBrushIndirect(&opaque);
    object.brush = opaque;
}

void GdiPlayer::OnFont(int nObject, const LOGFONTW& font)
{
    Object& object = m_objects.New(nObject);
    object.font = font;
    if (m_bSmoothText) {
        object.font.lfHeight = ToInt(font.lfHeight * kPlayedFontScale);
        object.font.lfWidth = ToInt(font.lfWidth * kPlayedFontScale);
    }
    object.font.lfHeight = LimitSize(object.font.lfHeight, kLargestFont, GetPixelsPerUnit(m_hDC));
    object.font.lfWidth = LimitSize(object.font.lfWidth, kLargestFont, GetPixelsPerUnit(m_hDC));
    object.handle = CreateFontIndirectW(&object.font);
}

void GdiPlayer::OnRegion(int nObject, const RECT& rc)
{
    // a pass records clips in its own pixels, which are logical units once the picture is scaled
    POINT corners[] = {{rc.left, rc.top}, {rc.right, rc.bottom}};
    if (GetMapMode(m_hDC) != MM_TEXT) LPtoDP(m_hDC, corners, 2);
    m_objects.New(nObject).handle = CreateRectRgn(corners[0].x, corners[0].y, corners[1].x, corners[1].y);
}

void GdiPlayer::OnSelect(int nObject)
{
    const std::shared_ptr<Object> object = m_objects.Find(nObject);
    if (!object) return;
    SelectObject(m_hDC, object->handle);
    switch (GetObjectType(object->handle)) {
    case OBJ_PEN:
    case OBJ_EXTPEN: m_now.pen = object; break;
    case OBJ_BRUSH: m_now.brush = object; break;
    case OBJ_FONT: m_now.font = object; break;
    }
}

void GdiPlayer::OnSaveDC()
{
    SaveDC(m_hDC);
    m_saved.push_back(m_now);
}

void GdiPlayer::OnRestoreDC()
{
    RestoreDC(m_hDC, -1);
    m_now = m_saved.back();
    m_saved.pop_back();
}

void GdiPlayer::OnTextAlign(UINT flags)
{
    m_now.textStyle.SetAlign(flags);
    SetTextAlign(m_hDC, flags);
}

void GdiPlayer::DrawLine(std::span<const POINT> line)
{
    if (!m_now.pen || (m_now.pen->nPenWidth <= 1 && m_now.pen->dashes.empty())) {
        Polyline(m_hDC, line.data(), int(line.size()));
        return;
    }
    // a thick line is widened as a whole, in time that grows with the square of its points
    const std::size_t most = m_now.pen->nPenWidth > 1 ? 32 : line.size();
    LineCutter(m_now.pen->dashes, GetVisibleBox(m_hDC)).Cut(line, [&](std::span<const POINT> piece) {
        while (piece.size() > most) {
            Polyline(m_hDC, piece.data(), int(most));
            piece = piece.subspan(most - 1);
        }
        Polyline(m_hDC, piece.data(), int(piece.size()));
    });
}

// Not in a recording, which would hold the path too.
template <class Draw> std::vector<Outline> GdiPlayer::OutlinesOf(Draw draw)
{
    const CDC memory(m_bReadByOthers ? CreateCompatibleDC(nullptr) : nullptr);
    const HDC hDC = memory ? HDC(memory) : m_hDC;
    BeginPath(hDC);
    draw(hDC);
    EndPath(hDC);
    FlattenPath(hDC);
    const int count = std::max(GetPath(hDC, nullptr, nullptr, 0), 0);
    std::vector<POINT> points(std::size_t(count), POINT{});
    std::vector<BYTE> types(std::size_t(count), BYTE{});
    GetPath(hDC, points.data(), types.data(), count);
    AbortPath(hDC);

    std::vector<Outline> outlines;
    for (std::size_t i = 0; i < points.size(); ++i) {
        if (types[i] == PT_MOVETO || outlines.empty()) outlines.emplace_back();
        outlines.back().push_back(points[i]);
        if (types[i] & PT_CLOSEFIGURE) outlines.back().push_back(outlines.back().front());
    }
    return outlines;
}

template <class Draw> void GdiPlayer::FillHatched(Draw draw, std::span<const Outline> outlines)
{
    const LOGBRUSH& hatch = m_now.brush->brush;
    if (GetBkMode(m_hDC) == OPAQUE) {
        const CSelected back(m_hDC, CBrush(CreateSolidBrush(GetBkColor(m_hDC))));
        draw(m_hDC);
    }
    const CSelected pen(m_hDC, CPen(CreatePen(PS_SOLID, std::max(m_nHatchStep / 8, 1), hatch.lbColor)));
    for (const std::array<POINT, 2>& line : HatchLines(int(hatch.lbHatch), m_nHatchStep, outlines)) Polyline(m_hDC, line.data(), 2);
}

// A figure with a dashed border is filled first; the border comes from its path.
template <class Draw> void GdiPlayer::DrawFigure(Draw draw)
{
    const bool dashed = m_now.pen && !m_now.pen->dashes.empty();
    const bool hatched = m_bReadByOthers && m_now.brush && m_now.brush->brush.lbStyle == BS_HATCHED;
    if (!dashed && !hatched) {
        draw(m_hDC);
        return;
    }
    const std::vector<Outline> outlines = OutlinesOf(draw);
    {
        const CSelect noPen(m_hDC, GetStockObject(NULL_PEN));
        if (hatched)
            FillHatched(draw, outlines);
        else
            draw(m_hDC);
    }
    if (dashed) {
        for (const Outline& outline : outlines) DrawLine(outline);
    } else {
        const CSelect noBrush(m_hDC, GetStockObject(NULL_BRUSH));
        draw(m_hDC);
    }
}

// Programs that smooth edges leave a light seam between figures that only touch.
bool GdiPlayer::OverlapsNeighbours(std::span<const POINT> points) const
{
    if (!m_bReadByOthers || !m_now.brush || m_now.brush->brush.lbStyle != BS_SOLID) return false;
    if (!m_now.pen || m_now.pen->pen.lopnStyle == PS_NULL) return !IsAlignedBox(points);
    return !((m_now.pen->pen.lopnColor ^ m_now.brush->brush.lbColor) & 0xFFFFFF);
}

void GdiPlayer::OnPolygon(std::span<const POINT> points)
{
    const CPen border(OverlapsNeighbours(points) ? CreatePen(PS_SOLID, 2, m_now.brush->brush.lbColor) : nullptr);
    const CSelect select(m_hDC, border);
    DrawFigure([&](HDC hDC) { Polygon(hDC, points.data(), int(points.size())); });
}

void GdiPlayer::OnRectangle(const RECT& rc)
{
    DrawFigure([&](HDC hDC) { Rectangle(hDC, rc.left, rc.top, rc.right, rc.bottom); });
}

void GdiPlayer::OnRoundRect(const RECT& rc, SIZE corner)
{
    DrawFigure([&](HDC hDC) { RoundRect(hDC, rc.left, rc.top, rc.right, rc.bottom, corner.cx, corner.cy); });
}

void GdiPlayer::OnEllipse(const RECT& rc)
{
    DrawFigure([&](HDC hDC) { Ellipse(hDC, rc.left, rc.top, rc.right, rc.bottom); });
}

void GdiPlayer::OnArc(const RECT& rc, POINT start, POINT end)
{
    DrawFigure([&](HDC hDC) { Arc(hDC, rc.left, rc.top, rc.right, rc.bottom, start.x, start.y, end.x, end.y); });
}

void GdiPlayer::OnPie(const RECT& rc, POINT start, POINT end)
{
    DrawFigure([&](HDC hDC) { Pie(hDC, rc.left, rc.top, rc.right, rc.bottom, start.x, start.y, end.x, end.y); });
}

void GdiPlayer::OnText(POINT at, std::wstring_view text)
{
    if (!m_bSmoothText || !m_now.font) {
        TextOutW(m_hDC, at.x, at.y, text.data(), int(text.size()));
        return;
    }
    if (!m_now.font->smoothFont) m_now.font->smoothFont = MakePlayedFont(m_now.font->font);

    GdipBrush textBrush, backBrush; // colours are read before GDI+ holds the context
    GdipCreateSolidFill(ToArgb(GetTextColor(m_hDC) | 0xFF000000), GdipInto(textBrush));
    if (GetBkMode(m_hDC) == OPAQUE) GdipCreateSolidFill(ToArgb(GetBkColor(m_hDC) | 0xFF000000), GdipInto(backBrush));
    GdipGraphics graphics;
    GdipCreateFromHDC(m_hDC, GdipInto(graphics));
    GdipSetPageUnit(graphics.get(), UnitPixel);
    m_now.textStyle.fAngle = float(m_now.font->font.lfEscapement / 10);
    DrawPlayedText(graphics.get(), m_now.textStyle, m_now.font->smoothFont.get(), at, text, textBrush.get(), backBrush.get());
}

void GdiPlayer::OnGradient(const GradientEscapeRecord& bar)
{
    const RECT rc{bar.left, bar.top, bar.right + 1, bar.bottom + 1};
    FillRect(m_hDC, &rc, CBrush(CreateSolidBrush(RGB(bar.nRed, bar.nGreen, bar.nBlue))));
}

RenderSettings GetPlayerSettings(const RBaseEnt& chart)
{
    RenderSettings settings = chart.m_Render;
    if (unsigned(settings.nTextHint) > TextRenderingHintClearTypeGridFit) settings.nTextHint = TextRenderingHintSystemDefault;
    const bool clearType = chart.m_nWindowsMajor > 5 || (chart.m_nWindowsMajor == 5 && chart.m_nWindowsMinor >= 1);
    const bool mayBeColored = settings.nTextHint == TextRenderingHintSystemDefault || settings.nTextHint == TextRenderingHintClearTypeGridFit;
    if ((settings.nTextHint == TextRenderingHintClearTypeGridFit && !clearType) || (mayBeColored && chart.m_ExportPass.bLeavesScreen))
        settings.nTextHint = TextRenderingHintAntiAliasGridFit;
    return settings;
}

BOOL PlayMetafileGdi(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture)
{
    GdiPlayer player(hDC, GetPlayerSettings(chart));
    const CSaveDC saved(hDC); // ends before the player deletes what is still selected
    DecodeMetafile(hPicture, player);
    return TRUE;
}
