#include "render/EmfPlayer.h"

#include "render/ContextReach.h"
#include "render/Dashes.h"
#include "render/Underlay.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr COLORREF kRgb = 0xFFFFFF;

} // namespace

EmfPlayer::EmfPlayer(HDC hDC, const RenderSettings& settings, int nPixel, const CUnderlay* pUnderlay)
    : GdiPlayer(hDC, {}), m_bGdiplusText(pUnderlay || (settings.nMode == 1 && settings.bAntiAliasedText)), m_nPixel(nPixel), m_pUnderlay(pUnderlay),
      m_memory(CreateCompatibleDC(nullptr))
{
}

// Other programs leave out the dashes of thin pens.
void EmfPlayer::OnPen(int nObject, const LOGPEN& pen)
{
    Object& object = m_objects.New(nObject);
    object.pen = pen;
    if (IsInvisible(pen.lopnColor)) object.pen.lopnStyle = PS_NULL;
    object.nPenWidth = std::max(LimitSize(pen.lopnWidth.x, kWidestPen, GetPixelsPerUnit(m_hDC)), m_nPixel);
    const int width = object.nPenWidth / m_nPixel; // on the screen
    if (m_pUnderlay)
        for (const float length : GdiplusDashes(object.pen.lopnStyle, float(width))) object.dashes.push_back(double(length) * object.nPenWidth);
    else
        for (const double length : GdiDashes(object.pen.lopnStyle, width)) object.dashes.push_back((width > 1 ? length : std::round(length / kThinDashUnit) * kThinDashUnit) * m_nPixel);
    const UINT style = object.dashes.empty() ? object.pen.lopnStyle : PS_SOLID;
    const LOGBRUSH brush{BS_SOLID, pen.lopnColor & kRgb, 0};
    object.handle = ExtCreatePen(style | (object.nPenWidth == 1 && style == PS_SOLID ? PS_COSMETIC : PS_GEOMETRIC), DWORD(object.nPenWidth), &brush, 0, nullptr);
}

void EmfPlayer::OnBrush(int nObject, const LOGBRUSH& brush)
{
    const bool hidden = brush.lbStyle == BS_SOLID && IsInvisible(brush.lbColor);
    GdiPlayer::OnBrush(nObject, hidden ? LOGBRUSH{BS_NULL, 0, 0} : brush);
    m_objects.Find(nObject)->brush.lbColor = brush.lbColor;
}

void EmfPlayer::OnFont(int nObject, const LOGFONTW& font)
{
    Object& object = m_objects.New(nObject);
    object.font = font;
    if (m_bGdiplusText) {
        object.font.lfHeight = -GetPlayedEm(font.lfHeight);
        object.font.lfWidth = 0;
    } else {
        object.font.lfHeight = -GetGdiEm(font);
    }
    object.font.lfHeight = LimitSize(object.font.lfHeight, kLargestFont, GetPixelsPerUnit(m_hDC));
    object.handle = CreateFontIndirectW(&object.font);
}

// Programs differ in where a text starts below its top, but all know its base line.
POINT EmfPlayer::ToBaseLine(POINT at) const
{
    if (!m_now.font) return at;
    const CSelect select(m_memory, m_now.font->handle);
    TEXTMETRICW metrics{};
    GetTextMetricsW(m_memory, &metrics);
    const bool bottom = m_now.nTextAlign & TA_BOTTOM, onLine = !m_bGdiplusText && (m_now.nTextAlign & TA_BASELINE) == TA_BASELINE;
    const double down = onLine ? 0 : bottom ? -metrics.tmDescent : metrics.tmAscent, angle = m_now.font->font.lfEscapement * std::acos(-1.0) / 1800;
    return {at.x + std::lround(down * std::sin(angle)), at.y + std::lround(down * std::cos(angle))};
}

COLORREF EmfPlayer::Opaque(COLORREF cr, POINT at) const
{
    return IsTranslucent(cr) ? m_pUnderlay->Mix(cr, at) : cr & kRgb;
}

void EmfPlayer::OnText(POINT at, std::wstring_view text)
{
    if (IsInvisible(m_now.crText)) return;
    const int mode = GetBkMode(m_hDC);
    SetTextColor(m_hDC, Opaque(m_now.crText, at));
    SetBkColor(m_hDC, Opaque(m_now.crBack, at));
    if (IsInvisible(m_now.crBack)) SetBkMode(m_hDC, TRANSPARENT);
    SetTextAlign(m_hDC, m_now.nTextAlign | TA_BASELINE);
    const POINT start = ToBaseLine(at);
    TextOutW(m_hDC, start.x, start.y, text.data(), int(text.size()));
    MoveToEx(m_hDC, start.x, start.y, nullptr); // programs join texts that follow each other
    if (IsInvisible(m_now.crBack)) SetBkMode(m_hDC, mode);
}

// GDI+ leaves out a border in the colour of the fill.
bool EmfPlayer::HasOutline() const
{
    if (!m_now.pen || m_now.pen->pen.lopnStyle == PS_NULL) return false;
    return !m_pUnderlay || !m_now.brush || m_now.brush->brush.lbStyle != BS_SOLID || ((m_now.pen->pen.lopnColor ^ m_now.brush->brush.lbColor) & kRgb);
}

void EmfPlayer::DrawPiece(std::span<const POINT> piece)
{
    const COLORREF color = m_now.pen ? m_now.pen->pen.lopnColor : 0;
    if (!m_now.pen || !IsTranslucent(color)) return GdiPlayer::DrawPiece(piece);

    // in parts, each mixed with what it crosses
    std::vector<POINT> part{piece[0]};
    COLORREF mixed = m_pUnderlay->Mix(color, piece[0]);
    const auto draw = [&] {
        const LOGBRUSH brush{BS_SOLID, mixed, 0};
        const CSelected pen(m_hDC, CPen(ExtCreatePen(PS_GEOMETRIC | PS_SOLID, DWORD(m_now.pen->nPenWidth), &brush, 0, nullptr)));
        GdiPlayer::DrawPiece(part);
    };
    for (std::size_t n = 1; n < piece.size(); ++n) {
        const POINT from = piece[n - 1], to = piece[n];
        const int steps = std::max({std::abs(int(to.x - from.x)), std::abs(int(to.y - from.y)), 1});
        for (int step = 1; step <= steps; ++step) {
            const POINT at{from.x + MulDiv(to.x - from.x, step, steps), from.y + MulDiv(to.y - from.y, step, steps)};
            const COLORREF next = m_pUnderlay->Mix(color, at);
            if (next == mixed) continue;
            part.push_back(at);
            draw();
            part = {at};
            mixed = next;
        }
        part.push_back(to);
    }
    draw();
}

void EmfPlayer::FillHatched(const DrawFunction& draw, std::span<const Outline> outlines)
{
    const LOGBRUSH& hatch = m_now.brush->brush;
    if (GetBkMode(m_hDC) == OPAQUE && !IsInvisible(m_now.crBack)) {
        const CSelected back(m_hDC, CBrush(CreateSolidBrush(GetBkColor(m_hDC))));
        draw(m_hDC);
    }
    const CSelected pen(m_hDC, CPen(CreatePen(PS_SOLID, m_nPixel, hatch.lbColor & kRgb)));
    for (const std::array<POINT, 2>& line : HatchLines(int(hatch.lbHatch), kHatchStep * m_nPixel, outlines)) GdiPlayer::DrawPiece(line);
}

void EmfPlayer::DrawFigure(const DrawFunction& draw)
{
    const LOGBRUSH fill = m_now.brush ? m_now.brush->brush : LOGBRUSH{BS_NULL, 0, 0};
    const bool hatched = fill.lbStyle == BS_HATCHED, mixed = fill.lbStyle == BS_SOLID && IsTranslucent(fill.lbColor);
    const bool border = HasOutline(), inPieces = border && (!m_now.pen->dashes.empty() || IsTranslucent(m_now.pen->pen.lopnColor));
    if (!hatched && !mixed && !inPieces && (border || !m_pUnderlay)) return draw(m_hDC);

    const std::vector<Outline> outlines = OutlinesOf(m_memory, draw); // a recording would hold the path too
    {
        const CSelect noPen(m_hDC, GetStockObject(NULL_PEN));
        const std::optional<COLORREF> flat = mixed ? m_pUnderlay->MixFlat(fill.lbColor, outlines) : std::nullopt;
        const CBrush brush(flat ? CreateSolidBrush(*flat) : nullptr);
        const CSelect select(m_hDC, brush);
        if (hatched)
            FillHatched(draw, outlines);
        else if (mixed && !flat)
            m_pUnderlay->FillMixed(m_hDC, [&](double, double) { return fill.lbColor; }, outlines, m_now.clip);
        else
            draw(m_hDC);
    }
    if (inPieces) {
        for (const Outline& outline : outlines) DrawLine(outline);
    } else if (border) {
        const CSelect noBrush(m_hDC, GetStockObject(NULL_BRUSH));
        draw(m_hDC);
    }
}

// Programs that smooth edges leave a light seam between figures that only touch.
bool EmfPlayer::OverlapsNeighbours(std::span<const POINT> points) const
{
    if (!m_now.brush || m_now.brush->brush.lbStyle != BS_SOLID || IsTranslucent(m_now.brush->brush.lbColor)) return false;
    if (!m_now.pen || m_now.pen->pen.lopnStyle == PS_NULL) return !IsAlignedBox(points);
    return !((m_now.pen->pen.lopnColor ^ m_now.brush->brush.lbColor) & kRgb);
}

void EmfPlayer::FillBands(const LightBands& bands, COLORREF crOuter, const std::function<double(double x, double y)>& sizeAt, const DrawSized& draw)
{
    const CSelect noPen(m_hDC, GetStockObject(NULL_PEN));
    if (IsTranslucent(crOuter)) {
        const auto color = [&](double x, double y) { return Lighten(crOuter, GetLight(bands, sizeAt(x, y))); };
        m_pUnderlay->FillMixed(m_hDC, color, OutlinesOf(m_memory, [&](HDC hDC) { draw(hDC, 1); }), m_now.clip);
    } else if (!IsInvisible(crOuter)) {
        for (const LightBand& band : bands) {
            const CSelected brush(m_hDC, CBrush(CreateSolidBrush(Lighten(crOuter, band.dLight) & kRgb)));
            draw(m_hDC, band.dSize);
        }
    }
}

void EmfPlayer::FillSlice(POINT centre, const DrawSized& draw)
{
    const EllipseShadeEscapeRecord& shade = *m_shade;
    const auto sizeAt = [&](double x, double y) { return std::hypot((x - centre.x) / std::max(int(shade.nRadiusX), 1), (y - centre.y) / std::max(int(shade.nRadiusY), 1)); };
    FillBands(GetSliceBands(), shade.GetOuterColor(), sizeAt, draw);
}

void EmfPlayer::OnPolygon(std::span<const POINT> points)
{
    const auto draw = [&](HDC hDC) { Polygon(hDC, points.data(), int(points.size())); };
    if (m_shade && !points.empty()) {
        const POINT centre = points[0];
        FillSlice(centre, [&](HDC hDC, double size) {
            std::vector<POINT> part;
            for (const POINT& pt : points) part.push_back({std::lround(centre.x + (pt.x - centre.x) * size), std::lround(centre.y + (pt.y - centre.y) * size)});
            Polygon(hDC, part.data(), int(part.size()));
        });
    } else if (OverlapsNeighbours(points)) {
        const CSelected border(m_hDC, CPen(CreatePen(PS_SOLID, 2, m_now.brush->brush.lbColor & kRgb)));
        draw(m_hDC);
    } else {
        DrawFigure(draw);
    }
}

// GDI+ counts the last column and row in.
void EmfPlayer::OnRectangle(const RECT& rc)
{
    GdiPlayer::OnRectangle(m_pUnderlay ? RECT{rc.left, rc.top, rc.right + 1, rc.bottom + 1} : rc);
}

void EmfPlayer::OnEllipse(const RECT& rc)
{
    const int grown = m_pUnderlay ? 1 : 0;
    const std::shared_ptr<Object> brush = m_now.brush;
    if (m_shade) {
        const POINT centre{(rc.left + rc.right) / 2, (rc.top + rc.bottom) / 2};
        FillSlice(centre, [&](HDC hDC, double size) {
            const int x = int(std::lround((rc.right - rc.left) * size / 2)), y = int(std::lround((rc.bottom - rc.top) * size / 2));
            Ellipse(hDC, centre.x - x, centre.y - y, centre.x + x + 1, centre.y + y + 1);
        });
        m_now.brush = nullptr;
    }
    const CSelect noBrush(m_hDC, m_shade ? GetStockObject(NULL_BRUSH) : nullptr);
    GdiPlayer::OnEllipse({rc.left, rc.top, rc.right + grown, rc.bottom + grown});
    m_now.brush = brush;
}

void EmfPlayer::OnArc(const RECT& rc, POINT start, POINT end)
{
    const std::shared_ptr<Object> brush = std::exchange(m_now.brush, nullptr); // it has no inside
    if (start.x == end.x && start.y == end.y) { // to drawing programs such an arc is none
        const CSelect noBrush(m_hDC, GetStockObject(NULL_BRUSH));
        GdiPlayer::OnEllipse(rc);
    } else {
        GdiPlayer::OnArc(rc, start, end);
    }
    m_now.brush = brush;
}

void EmfPlayer::OnPatBlt(POINT at, SIZE size)
{
    const std::shared_ptr<Object> pen = std::exchange(m_now.pen, nullptr);
    const CSelect noPen(m_hDC, GetStockObject(NULL_PEN));
    DrawFigure([&](HDC hDC) { Rectangle(hDC, at.x, at.y, at.x + size.cx + 1, at.y + size.cy + 1); });
    m_now.pen = pen;
}

void EmfPlayer::OnGradient(const GradientEscapeRecord& bar)
{
    if (!m_pUnderlay || bar.bAcross > 1) return;
    const RECT rc{bar.left, std::min(bar.top, bar.bottom), bar.right + 1, std::max(bar.top, bar.bottom)};
    const double width = rc.right - rc.left, height = rc.bottom - rc.top;
    const auto sizeAt = [&](double x, double y) { return std::abs(bar.bAcross ? (x - rc.left) / width * 2 - 1 : (y - rc.top) / height * 2 - 1); };
    FillBands(GetBarBands(int(bar.bAcross ? width : height)), bar.GetEdgeColor(), sizeAt, [&](HDC hDC, double size) {
        const int x = bar.bAcross ? int(width * (1 - size) / 2) : 0, y = bar.bAcross ? 0 : int(height * (1 - size) / 2);
        Rectangle(hDC, rc.left + x, rc.top + y, rc.right - x + 1, rc.bottom - y + 1);
    });
}
