#include "export/SvgPlayer.h"

#include "classlib/Gdi.h"
#include "core/Arithmetic.h"
#include "render/Dashes.h"
#include "render/Outlines.h"
#include "render/PlayedText.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr std::string_view kCrisp = " shape-rendering=\"crispEdges\"";

// As the players of the screen draw them.
std::string ScreenDashes(UINT style, int width, bool bGdiplus)
{
    CSvgText text;
    if (bGdiplus) {
        for (const float length : GdiplusDashes(style, float(width))) text.Write(text.Length() ? "," : "", double(length * float(width)));
    } else {
        const int unit = width > 1 ? 1 : kThinDashUnit;
        for (const double length : GdiDashes(style, width)) text.Write(text.Length() ? "," : "", int(std::lround(length / unit)) * unit);
    }
    return text.Take();
}

// Readers without styles get plain dashes.
std::string DashArray(const LOGPEN& pen, bool bGdiplus)
{
    const int width = std::max(int(pen.lopnWidth.x), 1), dash = 2 * width + 11, gap = dash / 3;
    CSvgText text;
    const auto write = [&](auto first, auto... others) {
        text.Write(" stroke-dasharray = \"", first);
        (text.Write(" ", others), ...);
        text.Write("\" stroke-linecap=\"butt\" style=\"stroke-dasharray:", ScreenDashes(pen.lopnStyle, width, bGdiplus), width > 1 ? ";stroke-linecap:round\"" : "\"");
    };
    switch (pen.lopnStyle) {
    case PS_DASH: write(dash, gap); break;
    case PS_DOT: write(gap, gap); break;
    case PS_DASHDOT: write(dash, gap, gap, gap); break;
    case PS_DASHDOTDOT: write(dash, gap, gap, gap, gap, gap); break;
    }
    return text.Take();
}

// Calls measure with a context that has the font, as GDI draws it.
template <class Measure> void MeasureWith(LOGFONTW font, Measure measure)
{
    font.lfEscapement = font.lfOrientation = 0;
    const CDC memory(CreateCompatibleDC(nullptr));
    const CFont measured(CreateFontIndirectW(&font));
    const CSelect select(memory, measured);
    measure(HDC(memory));
}

} // namespace

std::string SvgPlayer::TakeElements()
{
    while (!m_saved.empty()) OnRestoreDC();
    CloseGroups();
    return m_out.Take();
}

void SvgPlayer::OnPen(int nObject, const LOGPEN& pen)
{
    m_objects.New(nObject).pen = pen;
}

void SvgPlayer::OnBrush(int nObject, const LOGBRUSH& brush)
{
    m_objects.New(nObject).brush = brush;
}

void SvgPlayer::OnFont(int nObject, const LOGFONTW& font)
{
    Object& object = m_objects.New(nObject);
    const int size = ToInt(double(float(ToInt(std::abs(int(font.lfHeight)) * 0.95) * 0.9)));
    CSvgText text;
    text.Write("font-family=\"", EscapeName(font.lfFaceName), "\" font-size=\"", size, "\"");
    if (font.lfWeight > 420) text.Write(" font-weight=\"bold\"");
    if (font.lfItalic) text.Write(" font-style=\"italic\"");
    if (font.lfUnderline) text.Write(" text-decoration=\"underline\"");
    object.font = text.Take();
    object.nAngle = int(font.lfOrientation) / 10;
    object.logFont = font;
    if (m_bGdiplusText) object.logFont.lfHeight = -GetPlayedEm(int(font.lfHeight));
    TEXTMETRICW metrics{};
    MeasureWith(object.logFont, [&](HDC hDC) { GetTextMetricsW(hDC, &metrics); });
    if (size > 0) object.dScale = double(GetGdiEm(object.logFont)) / size;
    object.nAscent = int(metrics.tmAscent);
    object.nDescent = int(metrics.tmDescent);
}

void SvgPlayer::OnSelect(int nObject)
{
    const std::shared_ptr<Object> object = m_objects.Find(nObject);
    if (!object) return;
    if (object->pen) m_now.pen = object;
    if (object->brush) m_now.brush = object;
    if (!object->font.empty()) m_now.font = object;
    if (object->region) {
        CloseGroups();
        OnClip(*object->region);
    }
}

void SvgPlayer::OnSaveDC()
{
    m_saved.push_back(m_now);
    m_now.nGroups = 0;
}

void SvgPlayer::OnRestoreDC()
{
    CloseGroups();
    m_now = std::move(m_saved.back());
    m_saved.pop_back();
}

void SvgPlayer::OnClip(const RECT& rc)
{
    const int id = m_nClips++;
    m_out.Write("<clipPath id=\"clipRect", id, "\"> <rect x=\"", rc.left, "\" y=\"", rc.top, "\" width=\"", std::max(rc.right - rc.left, 0L), "\" height=\"",
                std::max(rc.bottom - rc.top, 0L), "\" />\n</clipPath>\n<g clip-path=\"url(#clipRect", id, ")\">\n");
    ++m_now.nGroups;
}

void SvgPlayer::CloseGroups()
{
    for (; m_now.nGroups; --m_now.nGroups) m_out.Write("</g>\n");
}

bool SvgPlayer::HasPen() const
{
    return m_now.pen && m_now.pen->pen->lopnStyle != PS_NULL && (!m_bTranslucent || m_now.pen->pen->lopnColor >> 24);
}

// A pen of odd width draws along the middle of pixels, which lies between the units of a document.
std::string_view SvgPlayer::OnPixels() const
{
    return !HasPen() || std::max(m_now.pen->pen->lopnWidth.x, 1L) % 2 ? " transform=\"translate(.5 .5)\"" : "";
}

std::string SvgPlayer::Opacity(std::string_view name, COLORREF cr) const
{
    if (!m_bTranslucent || cr >> 24 == 255) return {};
    CSvgText text;
    text.Write(" ", name, "=\"", (cr >> 24) / 255.0, "\"");
    return text.Take();
}

std::string SvgPlayer::Stroke() const
{
    const LOGPEN& pen = *m_now.pen->pen;
    return SvgColor(pen.lopnColor) + Opacity("opacity", pen.lopnColor);
}

// Where colours can be translucent, a border in the colour of the fill would only thicken the figure.
std::string SvgPlayer::Outline() const
{
    const bool solid = m_now.brush && m_now.brush->brush->lbStyle == BS_SOLID;
    const bool same = solid && HasPen() && !((m_now.pen->pen->lopnColor ^ m_now.brush->brush->lbColor) & 0xFFFFFF);
    return m_bTranslucent && (m_shade || same) ? std::string() : Border();
}

std::string SvgPlayer::Border() const
{
    if (!HasPen()) return {};
    const LOGPEN& pen = *m_now.pen->pen;
    CSvgText text;
    text.Write(" stroke=", SvgColor(pen.lopnColor), Opacity("stroke-opacity", pen.lopnColor));
    if (pen.lopnWidth.x > 1) text.Write(" stroke-width=\"", pen.lopnWidth.x, "\"");
    text.Write(DashArray(pen, m_bTranslucent));
    return text.Take();
}

// Smoothed edges leave a light seam between figures that only touch: a border in the colour of the fill closes it.
std::string SvgPlayer::Overlap() const
{
    const LOGBRUSH* const brush = m_now.brush && !m_shade ? &*m_now.brush->brush : nullptr;
    const bool opaque = brush && brush->lbStyle == BS_SOLID && (!m_bTranslucent || brush->lbColor >> 24 == 255);
    return opaque ? " stroke=" + SvgColor(brush->lbColor) : std::string();
}

std::string SvgPlayer::Fill(std::optional<POINT> shadeCentre)
{
    if (!m_now.brush) return "\"none\"";
    const LOGBRUSH& brush = *m_now.brush->brush;
    if (brush.lbStyle == BS_HATCHED) return DefineHatch(brush);
    if (m_shade && shadeCentre) return DefineShade(*shadeCentre);
    if (brush.lbStyle != BS_SOLID) return "\"none\"";
    return SvgColor(brush.lbColor) + Opacity("fill-opacity", brush.lbColor);
}

// GDI's hatches, which repeat every eight pixels, wherever the figure stands.
std::string SvgPlayer::DefineHatch(const LOGBRUSH& brush)
{
    static constexpr std::string_view lines[] = {"M0 4.5H8", "M4.5 0V8", "M0 0L8 8M-1 7L1 9M7 -1L9 1", "M0 8L8 0M-1 1L1 -1M7 9L9 7", "M0 4.5H8M4.5 0V8", "M0 0L8 8M0 8L8 0"};
    const int id = m_nHatches++;
    m_out.Write("<pattern id=\"hatch", id, "\" patternUnits=\"userSpaceOnUse\"", Outline().empty() || OnPixels().empty() ? "" : " patternTransform=\"translate(-.5 -.5)\"", " width=\"8\" height=\"8\">");
    if (m_now.nBkMode == OPAQUE) m_out.Write("<rect width=\"8\" height=\"8\" fill=", SvgColor(m_now.crBack), "/>");
    m_out.Write("<path stroke=", SvgColor(brush.lbColor), Opacity("opacity", brush.lbColor), " d=\"", lines[std::min<std::size_t>(brush.lbHatch, std::size(lines) - 1)],
                "\"/></pattern>\n");
    return "\"url(#hatch" + std::to_string(id) + ")\"";
}

// The outer colour lightened a little, with a light band inside the rim.
std::string SvgPlayer::DefineShade(POINT centre)
{
    const int id = m_nGradients++;
    const auto lightened = [&](double part) {
        const auto mix = [&](short value) { return int(std::lround(BYTE(value) + (255 - BYTE(value)) * part)); };
        return SvgColor(RGB(mix(m_shade->nRed), mix(m_shade->nGreen), mix(m_shade->nBlue)));
    };
    m_out.Write("<radialGradient gradientUnits=\"userSpaceOnUse\" id=\"gradient", id, "\" cx=\"0\" cy=\"0\" r=\"1\" gradientTransform=\"translate(", centre.x, ", ", centre.y,
                ") scale(", m_shade->nRadiusX, ", ", m_shade->nRadiusY, ")\">\n");
    for (const auto& [place, part] : {std::pair{0.8, 0.1}, {0.9, 0.4}, {1.0, 0.1}})
        m_out.Write("<stop offset=\"", place, "\" stop-color=", lightened(part), Opacity("stop-opacity", COLORREF(BYTE(m_shade->nAlpha)) << 24), "/>\n");
    m_out.Write("</radialGradient>\n");
    return "\"url(#gradient" + std::to_string(id) + ")\"";
}

void SvgPlayer::WritePoints(std::span<const POINT> points)
{
    m_out.Write(" points=\" ");
    for (const POINT& pt : points) m_out.Write(pt.x, ",", pt.y, " ");
    m_out.Write("\" />\n");
}

// A single line; longer runs are one polyline, so that dashes and corners go through.
void SvgPlayer::OnLines(std::span<const POINT> points)
{
    if (points.size() != 2) return OnPolyline(points);
    if (!HasPen()) return;
    const POINT from = points[0], to = points[1];
    const LOGPEN& pen = *m_now.pen->pen;
    if (pen.lopnWidth.x <= 1) {
        if (!m_bStyleWritten) m_out.Write("<style type=\"text/css\"><![CDATA[.style1 { fill:none; stroke-width:1;}]]></style>\n");
        m_bStyleWritten = true;
        m_out.Write("<line stroke=", Stroke(), " class=\"style1\"");
    } else {
        m_out.Write("<line stroke=", Stroke(), " fill=\"none\" stroke-width=\"", pen.lopnWidth.x, "\"");
    }
    m_out.Write(DashArray(pen, m_bTranslucent), OnPixels(), IsAligned(points) ? kCrisp : "", " x1=\"", from.x, "\" y1=\"", from.y, "\" x2=\"", to.x, "\" y2=\"", to.y, "\"/>\n");
}

void SvgPlayer::OnPolyline(std::span<const POINT> points)
{
    if (points.empty() || !HasPen()) return;
    const LOGPEN& pen = *m_now.pen->pen;
    m_out.Write("<polyline fill=\"none\" stroke=", Stroke(), " stroke-width=\"", std::max(pen.lopnWidth.x, 1L), "\"", DashArray(pen, m_bTranslucent), OnPixels());
    WritePoints(points);
}

void SvgPlayer::OnPolygon(std::span<const POINT> points)
{
    if (points.empty()) return;
    const std::string fill = Fill(points[0]);
    const std::string outline = Outline();
    const bool box = IsAlignedBox(points);
    m_out.Write("<polygon fill=", fill, outline.empty() && !box ? Overlap() : outline, outline.empty() && box ? "" : OnPixels(), box ? kCrisp : "");
    WritePoints(points);
}

// The border that GDI draws stays inside a figure, that of GDI+ goes a pixel beyond.
int SvgPlayer::BorderInside() const
{
    return m_bTranslucent || Outline().empty() ? 0 : 1;
}

void SvgPlayer::WriteBox(const RECT& rc, SIZE corner)
{
    const LONG left = std::min(rc.left, rc.right), top = std::min(rc.top, rc.bottom);
    const LONG width = std::abs(rc.right - rc.left) - BorderInside(), height = std::abs(rc.bottom - rc.top) - BorderInside();
    if (width < 0 || height < 0) return;
    const std::string outline = Outline();
    if (!outline.empty() && (!width || !height)) { // readers leave out a box without an inside
        const POINT line[] = {{left, top}, {left + width, top + height}};
        return OnPolyline(line);
    }
    const std::string fill = Fill();
    m_out.Write("<rect fill=", fill, outline, outline.empty() ? "" : OnPixels(), corner.cx ? "" : kCrisp, " x=\"", left, "\" y=\"", top, "\" width=\"", width, "\" height=\"", height);
    if (corner.cx) m_out.Write("\" rx=\"", std::abs(corner.cx) / 2, "\" ry=\"", std::abs(corner.cy) / 2);
    m_out.Write("\"/>\n");
}

SvgPlayer::Ellipse SvgPlayer::GetEllipse(const RECT& rc) const
{
    const double inside = BorderInside(), shift = m_bTranslucent && HasPen() ? 0.5 : 0;
    return {(rc.left + rc.right) / 2.0 + shift, (rc.top + rc.bottom) / 2.0 + shift, (std::abs(rc.right - rc.left) - inside) / 2, (std::abs(rc.bottom - rc.top) - inside) / 2};
}

void SvgPlayer::OnEllipse(const RECT& rc)
{
    const std::string fill = Fill(POINT{(rc.right + rc.left) / 2, (rc.bottom + rc.top) / 2});
    const Ellipse e = GetEllipse(rc);
    m_out.Write("<ellipse fill=", fill, Border(), " cx = \"", e.x, "\" cy = \"", e.y, "\" rx=\"", e.rx, "\" ry=\"", e.ry, "\"/>\n");
}

void SvgPlayer::OnArc(const RECT& rc, POINT start, POINT end)
{
    if (HasPen()) WriteArc(rc, start, end, false);
}

void SvgPlayer::OnPie(const RECT& rc, POINT start, POINT end)
{
    WriteArc(rc, start, end, true);
}

// Counterclockwise between two rays. A whole ellipse is two halves: an arc that ends where it starts is none.
void SvgPlayer::WriteArc(const RECT& rc, POINT start, POINT end, bool bPie)
{
    constexpr double whole = 2 * 3.14159265358979;
    const auto [cx, cy, rx, ry] = GetEllipse(rc);
    if (rx <= 0 || ry <= 0) return;
    const auto angle = [&](POINT to) { return std::atan2((to.y - cy) / ry, (to.x - cx) / rx); };
    const double first = angle(start);
    double sweep = first - angle(end);
    if (sweep <= 1e-6) sweep += whole;
    const std::string fill = bPie ? Fill() : "\"none\"";
    m_out.Write("<path fill=", fill, bPie ? Outline() : Border(), " d=\"");
    if (bPie && sweep < whole - 1e-6)
        m_out.Write("M", cx, " ", cy, "L");
    else
        m_out.Write("M");
    for (const double part : {0.0, 0.5, 1.0}) {
        const double at = first - sweep * part;
        if (part != 0) m_out.Write("A", rx, " ", ry, " 0 0 0 ");
        m_out.Write(cx + rx * std::cos(at), " ", cy + ry * std::sin(at));
    }
    m_out.Write(bPie ? "Z\"/>\n" : "\"/>\n");
}

void SvgPlayer::OnPatBlt(POINT at, SIZE size)
{
    const std::string fill = Fill();
    m_out.Write("<rect fill=", fill, kCrisp, " x=\"", std::min(at.x, at.x + size.cx), "\" y=\"", std::min(at.y, at.y + size.cy), "\" width=\"", std::abs(size.cx), "\" height=\"",
                std::abs(size.cy), "\"/>\n");
}

void SvgPlayer::OnPixel(POINT at, COLORREF cr)
{
    m_out.Write("<rect fill=", SvgColor(cr), " x=\"", at.x, "\" y=\"", at.y, "\" width=\"1\" height=\"1\"/>\n");
}

// The reference point is the corner or the middle of the text's line, the baseline that of GDI.
void SvgPlayer::OnText(POINT at, std::wstring_view text)
{
    if (!m_now.font || text.empty()) return;
    const UINT align = m_now.nTextAlign;
    const std::string_view anchor = (align & TA_CENTER) == TA_CENTER ? "middle" : align & TA_RIGHT ? "end" : "start";
    const Object& font = *m_now.font;
    const int baseline = (align & TA_BASELINE) == TA_BASELINE ? 0 : align & TA_BOTTOM ? -font.nDescent : font.nAscent;
    CSvgText place;
    place.Write(" transform=\"translate(", at.x, ", ", at.y, ") rotate(", -font.nAngle, ")");
    const std::string transform = place.Take();
    if (m_now.nBkMode == OPAQUE) {
        SIZE size{};
        MeasureWith(font.logFont, [&](HDC hDC) { GetTextExtentPoint32W(hDC, text.data(), int(text.size()), &size); });
        const LONG left = anchor == "middle" ? -size.cx / 2 : anchor == "end" ? -size.cx : 0;
        m_out.Write("<rect fill=", SvgColor(m_now.crBack), Opacity("opacity", m_now.crBack), transform, "\" x=\"", left, "\" y=\"", baseline - font.nAscent, "\" width=\"", size.cx,
                    "\" height=\"", font.nAscent + font.nDescent, "\"/>\n");
    }
    m_out.Write("<text fill=", SvgColor(m_now.crText), Opacity("opacity", m_now.crText), transform, " scale(", font.dScale, ")\" ", font.font, " text-anchor=\"", anchor, "\" y=\"",
                baseline / font.dScale, "\">", ToReferences(text), "</text>\n");
}

void SvgPlayer::OnGradient(const GradientEscapeRecord& bar)
{
    const int id = m_nGradients++, top = std::min(bar.top, bar.bottom), bottom = std::max(bar.top, bar.bottom);
    const std::string edge = SvgColor(RGB(bar.nRed, bar.nGreen, bar.nBlue));
    m_out.Write("<linearGradient gradientUnits=\"userSpaceOnUse\" id=\"gradient", id, "\" x1=\"", bar.left, "\" y1=\"", top, "\" x2=\"", bar.bAcross ? bar.right : bar.left,
                "\" y2=\"", bar.bAcross ? top : bottom, "\">\n<stop offset=\"0\"  stop-color=", edge,
                "/>\n<stop offset=\".5\" style=\"stop-color:white\"/>\n<stop offset=\"1\"  stop-color=", edge, "/>\n</linearGradient>\n<rect style=\"fill:url(#gradient", id, ")\"",
                Outline(), kCrisp, " x = \"", bar.left, "\" y = \"", top, "\" width=\"", bar.right - bar.left, "\" height=\"", bottom - top, "\"/>\n");
}
