#include "render/GdiPlayer.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/ContextReach.h"
#include "render/Dashes.h"
#include "render/EmfPlayer.h"
#include "render/LineCutter.h"

#include <algorithm>
#include <cmath>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

// GDI is quick with dashes of one pixel's width.
HPEN MakeThinDashedPen(const LOGBRUSH& brush, const std::vector<double>& dashes)
{
    std::vector<DWORD> units;
    for (const double length : dashes) units.push_back(DWORD(std::lround(length / kThinDashUnit)));
    return ExtCreatePen(PS_COSMETIC | PS_USERSTYLE, 1, &brush, DWORD(units.size()), units.data());
}

} // namespace

GdiPlayer::GdiPlayer(HDC hDC, const RenderSettings& settings)
    : m_hDC(hDC), m_bRecorded(GetObjectType(hDC) == OBJ_METADC), m_bSmoothText(settings.bAntiAliasedText && !m_bRecorded)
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
    std::vector<double> dashes = GdiDashes(pen.lopnStyle, std::max(object.nPenWidth, 1));
    if (object.nPenWidth <= 1 && !dashes.empty()) {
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
        object.font.lfHeight = GetPlayedHeight(font.lfHeight);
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
    m_now.nTextAlign = flags;
    SetTextAlign(m_hDC, flags);
}

void GdiPlayer::OnClip(const RECT& rc)
{
    IntersectRect(&m_now.clip.rcBox, &m_now.clip.rcBox, &rc);
    IntersectClipRect(m_hDC, rc.left, rc.top, rc.right, rc.bottom);
}

void GdiPlayer::OnExcludeClip(const RECT& rc)
{
    m_now.clip.bCut = true;
    ExcludeClipRect(m_hDC, rc.left, rc.top, rc.right, rc.bottom);
}

void GdiPlayer::OnBkColor(COLORREF cr)
{
    m_now.crBack = cr;
    SetBkColor(m_hDC, cr & 0xFFFFFF);
}

void GdiPlayer::OnTextColor(COLORREF cr)
{
    m_now.crText = cr;
    SetTextColor(m_hDC, cr & 0xFFFFFF);
}

void GdiPlayer::DrawPiece(std::span<const POINT> piece)
{
    Polyline(m_hDC, piece.data(), int(piece.size()));
}

void GdiPlayer::DrawLine(std::span<const POINT> line)
{
    if (!m_now.pen || (m_now.pen->nPenWidth <= 1 && m_now.pen->dashes.empty())) return DrawPiece(line);
    // a thick line is widened as a whole, in time that grows with the square of its points
    const std::size_t most = m_now.pen->nPenWidth > 1 ? 32 : line.size();
    LineCutter(m_now.pen->dashes, GetVisibleBox(m_hDC)).Cut(line, [&](std::span<const POINT> piece) {
        for (; piece.size() > most; piece = piece.subspan(most - 1)) DrawPiece(piece.first(most));
        DrawPiece(piece);
    });
}

std::vector<Outline> GdiPlayer::OutlinesOf(HDC hDC, const DrawFunction& draw)
{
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

// A figure with a dashed border is filled first; the border comes from its path.
void GdiPlayer::DrawFigure(const DrawFunction& draw)
{
    if (!m_now.pen || m_now.pen->dashes.empty()) return draw(m_hDC);
    const std::vector<Outline> outlines = OutlinesOf(m_hDC, draw);
    {
        const CSelect noPen(m_hDC, GetStockObject(NULL_PEN));
        draw(m_hDC);
    }
    for (const Outline& outline : outlines) DrawLine(outline);
}

void GdiPlayer::OnPolygon(std::span<const POINT> points)
{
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

// Only pictures for GDI+ have shaded bars. That can't draw into a metafile, which gets plain ones in the colour of the edge.
void GdiPlayer::OnGradient(const GradientEscapeRecord& bar)
{
    if (!m_bRecorded) return;
    const RECT rc{bar.left, std::min(bar.top, bar.bottom), bar.right + 1, std::max(bar.top, bar.bottom)};
    FillRect(m_hDC, &rc, CBrush(CreateSolidBrush(bar.GetEdgeColor() & 0xFFFFFF)));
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
    const auto play = [&](auto player) {
        const CSaveDC saved(hDC); // ends before the player deletes what is still selected
        DecodeMetafile(hPicture, player);
    };
    if (GetObjectType(hDC) == OBJ_ENHMETADC)
        play(EmfPlayer(hDC, GetPlayerSettings(chart)));
    else
        play(GdiPlayer(hDC, GetPlayerSettings(chart)));
    return TRUE;
}
