#include "render/GdiplusPlayer.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/ContextReach.h"
#include "render/Dashes.h"
#include "render/GdiPlayer.h"
#include "render/LineCutter.h"

#include <algorithm>
#include <cmath>
#include <cstring>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

constexpr ARGB kBlack = 0xFF000000, kWhite = 0xFFFFFFFF;
constexpr ARGB kRgb = 0x00FFFFFF;
constexpr std::size_t kPointsPerPiece = 64, kDashesPerPath = 64;

const GpPoint* ToGdip(std::span<const POINT> points)
{
    static_assert(sizeof(GpPoint) == sizeof(POINT));
    return reinterpret_cast<const GpPoint*>(points.data());
}

// Start and sweep, in degrees clockwise, of an arc that runs counterclockwise between two rays.
struct ArcAngles {
    float fStart, fSweep;
};

ArcAngles GetArcAngles(const RECT& rc, POINT start, POINT end)
{
    const double x = (rc.left + rc.right) / 2.0, y = (rc.top + rc.bottom) / 2.0;
    const auto angle = [&](POINT to) { return std::atan2(to.y - y, to.x - x) * 57.29577951308232; };
    double sweep = angle(end) - angle(start);
    if (sweep > 0) sweep -= 360.0;
    if (sweep > -0.05 || sweep < -359.95) sweep = -360.0;
    return {float(angle(start)), float(sweep)};
}

GdipBrush MakeHatch(int hatch, ARGB color, ARGB back)
{
    GdipBrush brush;
    GdipCreateHatchBrush(HatchStyle(hatch), color, back, GdipInto(brush));
    return brush;
}

// A recording loses ellipses and arcs that are no paths.
template <class Add> GdipPath MakePath(Add add)
{
    GdipPath path;
    GdipCreatePath(FillModeAlternate, GdipInto(path));
    add(path.get());
    return path;
}

// Lends the context below a GDI+ surface to GDI.
class LentDC {
public:
    explicit LentDC(GpGraphics* graphics) : m_graphics(graphics) { GdipGetDC(graphics, &m_hDC); }
    ~LentDC() { GdipReleaseDC(m_graphics, m_hDC); }
    operator HDC() const { return m_hDC; }

private:
    GpGraphics* m_graphics;
    HDC m_hDC = nullptr;
};

} // namespace

GdiplusPlayer::GdiplusPlayer(HDC hDC, const RenderSettings& settings, int nPixel) : GdiplusPlayer(hDC, nullptr, settings, nPixel) {}

GdiplusPlayer::GdiplusPlayer(HDC hDC, GdipGraphics surface, const RenderSettings& settings, int nPixel)
    : m_hDC(hDC), m_graphics(std::move(surface)), m_bRecording(m_graphics != nullptr), m_nPixel(nPixel), m_bSmoothDrawing(settings.bAntiAliasedDrawing)
{
    GdipCreatePen1(kWhite, 1.0f, UnitWorld, GdipInto(m_backPen));
    GdipCreateSolidFill(kWhite, GdipInto(m_backBrush));
    GdipCreateSolidFill(kBlack, GdipInto(m_textBrush));
    m_now.textStyle.hint = settings.bAntiAliasedText ? TextRenderingHint(settings.nTextHint) : TextRenderingHintSingleBitPerPixelGridFit;
    OpenSurface();
}

// The surface keeps the mapping that its context had when it was made.
void GdiplusPlayer::OpenSurface()
{
    m_reach = ContextReach(m_hDC);
    if (!m_bRecording) GdipCreateFromHDC(m_hDC, GdipInto(m_graphics));
    GdipSetPageUnit(m_graphics.get(), UnitPixel);
    m_bSmoothNow = false;
    ApplyClips();
}

void GdiplusPlayer::ApplyClips()
{
    const RECT& all = m_reach.rcVisible;
    if (m_bRecording) // not every program knows the record of a reset
        GdipSetClipRectI(m_graphics.get(), all.left, all.top, all.right - all.left, all.bottom - all.top, CombineModeReplace);
    else
        GdipResetClip(m_graphics.get());
    if (m_now.region) GdipSetClipRegion(m_graphics.get(), m_now.region->region.get(), CombineModeReplace);
    for (const Clip& clip : m_now.clips) Apply(clip);
}

void GdiplusPlayer::Apply(const Clip& clip)
{
    const RECT& rc = clip.rc;
    GdipSetClipRectI(m_graphics.get(), rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top, clip.bExclude ? CombineModeExclude : CombineModeIntersect);
}

void GdiplusPlayer::AddClip(const Clip& clip)
{
    m_now.clips.push_back(clip);
    Apply(clip);
}

void GdiplusPlayer::OnRestoreDC()
{
    m_now = std::move(m_saved.back());
    m_saved.pop_back();
    SetBackColor(m_now.backColor);
    SetTextColor(m_now.textColor);
    ApplyClips();
}

void GdiplusPlayer::OnWindowOrg(POINT pt)
{
    if (m_bRecording) return;
    m_graphics.reset();
    SetWindowOrgEx(m_hDC, pt.x, pt.y, nullptr);
    OpenSurface();
}

void GdiplusPlayer::OnWindowExt(SIZE size)
{
    if (m_bRecording) return;
    m_graphics.reset();
    SetWindowExtEx(m_hDC, size.cx, size.cy, nullptr);
    OpenSurface();
}

void GdiplusPlayer::OnPen(int nObject, const LOGPEN& pen)
{
    Object& object = m_objects.New(nObject);
    object.nPenWidth = LimitSize(pen.lopnWidth.x, kWidestPen, m_reach.fPixelsPerUnit);
    object.color = pen.lopnStyle == PS_NULL ? 0 : ToArgb(pen.lopnColor);
    const float width = std::max({float(object.nPenWidth), float(m_nPixel), m_reach.fPixelSize}); // dashes are in widths
    const auto make = [&](GdipPen& made) {
        GdipCreatePen1(object.color, width, UnitWorld, GdipInto(made));
        GdipSetPenLineCap197819(made.get(), LineCapRound, LineCapRound, DashCapRound);
        GdipSetPenLineJoin(made.get(), LineJoinRound);
    };
    make(object.pen);
    const std::vector<float> dashes = GdiplusDashes(pen.lopnStyle, width / float(std::max(m_nPixel, 1)));
    object.bDashed = !dashes.empty();
    if (!object.bDashed) return;
    GdipSetPenDashArray(object.pen.get(), dashes.data(), int(dashes.size()));
    if (m_bRecording) return; // a few records say it all
    make(object.dashPen);
    for (const float length : dashes) object.dashes.push_back(length * width);
}

void GdiplusPlayer::OnBrush(int nObject, const LOGBRUSH& brush)
{
    Object& object = m_objects.New(nObject);
    if (brush.lbStyle == BS_HATCHED) {
        object.color = ToArgb(brush.lbColor);
        object.hatch = int(brush.lbHatch);
        object.brush = MakeHatch(*object.hatch, object.color, m_now.backColor);
    } else {
        object.color = brush.lbStyle == BS_SOLID ? ToArgb(brush.lbColor) : 0;
        GdipCreateSolidFill(object.color, GdipInto(object.brush));
    }
}

void GdiplusPlayer::OnFont(int nObject, const LOGFONTW& font)
{
    Object& object = m_objects.New(nObject);
    LOGFONTW played = font;
    played.lfHeight = LimitSize(GetPlayedHeight(font.lfHeight), kLargestFont, m_reach.fPixelsPerUnit);
    auto known = std::find_if(m_fonts.begin(), m_fonts.end(), [&](const auto& entry) { return !std::memcmp(&entry.first, &played, sizeof played); });
    if (known == m_fonts.end()) {
        if (m_fonts.size() > 20) m_fonts.clear();
        known = m_fonts.insert(m_fonts.end(), {played, MakePlayedFont(played)});
    }
    object.font = known->second;
    object.fTextAngle = float(font.lfOrientation) / 10.0f;
}

void GdiplusPlayer::OnRegion(int nObject, const RECT& rc)
{
    const GpRect box(rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top);
    GdipCreateRegionRectI(&box, GdipInto(m_objects.New(nObject).region));
}

void GdiplusPlayer::OnSelect(int nObject)
{
    const std::shared_ptr<Object> object = m_objects.Find(nObject);
    if (!object) return;
    if (object->pen) m_now.pen = object;
    if (object->brush) m_now.brush = object;
    if (object->font) {
        m_now.font = object;
        m_now.textStyle.fAngle = object->fTextAngle;
    }
    if (object->region) {
        m_now.region = object;
        m_now.clips.clear();
        ApplyClips();
    }
}

void GdiplusPlayer::SetBackColor(ARGB color)
{
    m_now.backColor = color;
    GdipSetPenColor(m_backPen.get(), color);
    GdipSetSolidFillColor(static_cast<GpSolidFill*>(m_backBrush.get()), color);
}

void GdiplusPlayer::SetTextColor(ARGB color)
{
    m_now.textColor = color;
    GdipSetSolidFillColor(static_cast<GpSolidFill*>(m_textBrush.get()), color);
}

void GdiplusPlayer::Smooth(bool bSmooth)
{
    if (!m_bSmoothDrawing || bSmooth == m_bSmoothNow) return;
    GdipSetSmoothingMode(m_graphics.get(), bSmooth ? SmoothingModeAntiAlias : SmoothingModeNone);
    m_bSmoothNow = bSmooth;
}

// A border in the colour of the fill would only thicken the figure.
bool GdiplusPlayer::HasOutline() const
{
    if (!HasPen()) return false;
    return !m_now.brush || m_now.brush->hatch || !m_now.brush->IsVisible() || ((m_now.pen->color ^ m_now.brush->color) & kRgb);
}

std::vector<Outline> GdiplusPlayer::OutlineOf(GpPath* path)
{
    int count = 0;
    GdipFlattenPath(path, nullptr, 0.25f);
    GdipGetPointCount(path, &count);
    Outline outline(std::size_t(std::max(count, 0)));
    GdipGetPathPointsI(path, reinterpret_cast<GpPoint*>(outline.data()), count);
    return {std::move(outline)};
}

// Readers of a recording draw its hatches as plain fills, or not at all.
void GdiplusPlayer::DrawHatch(std::span<const Outline> outlines)
{
    GdipPen pen;
    GdipCreatePen1(m_now.brush->color, float(m_nPixel), UnitWorld, GdipInto(pen));
    for (const auto& [from, to] : HatchLines(*m_now.brush->hatch, kHatchStep * m_nPixel, outlines)) GdipDrawLineI(m_graphics.get(), pen.get(), from.x, from.y, to.x, to.y);
}

// Readers of a recording leave out its shades. Translucent bands must not lie on each other.
void GdiplusPlayer::FillBands(const LightBands& bands, COLORREF crOuter, const std::function<void(GpPath*, double dSize)>& add)
{
    for (std::size_t n = 0; n < bands.size(); ++n) {
        const GdipPath path = MakePath([&](GpPath* p) {
            add(p, bands[n].dSize);
            if (crOuter >> 24 != 255 && n + 1 < bands.size()) add(p, bands[n + 1].dSize);
        });
        GdipBrush brush;
        GdipCreateSolidFill(ToArgb(Lighten(crOuter, bands[n].dLight)), GdipInto(brush));
        GdipFillPath(m_graphics.get(), brush.get(), path.get());
    }
}

template <class Fill, class Add> void GdiplusPlayer::FillFigure(std::optional<POINT> shadeCentre, Fill fill, Add addToPath)
{
    const bool opaque = m_now.nBkMode == OPAQUE;
    if (m_now.brush && m_now.brush->hatch && m_bRecording) {
        if (opaque) fill(m_backBrush.get());
        DrawHatch(OutlineOf(MakePath(addToPath).get()));
    } else if (m_now.brush && m_now.brush->hatch) {
        fill(MakeHatch(*m_now.brush->hatch, m_now.brush->color, opaque ? m_now.backColor : 0).get());
    } else if (m_shade && shadeCentre) {
        if (!m_bRecording) return fill(MakeSliceBrush(*m_shade, *shadeCentre).get());
        FillBands(GetSliceBands(), m_shade->GetOuterColor(), [&](GpPath* path, double size) {
            const GdipPath figure = MakePath(addToPath);
            GpMatrix* matrix = nullptr;
            GdipCreateMatrix2(float(size), 0, 0, float(size), float(shadeCentre->x * (1 - size)), float(shadeCentre->y * (1 - size)), &matrix);
            GdipTransformPath(figure.get(), matrix);
            GdipDeleteMatrix(matrix);
            GdipAddPathPath(path, figure.get(), FALSE);
        });
    } else if (m_now.brush && m_now.brush->IsVisible()) {
        fill(m_now.brush->brush.get());
    }
}

// The time that GDI+ takes for a line grows with the square of its points. Pieces overlap where they meet.
void GdiplusPlayer::DrawLine(std::span<const POINT> line)
{
    if (m_now.pen->dashPen) return DrawDashes(line);
    const bool inPieces = !m_now.pen->bDashed && m_now.pen->color >> 24 == 255 && !m_bSmoothDrawing;
    const std::size_t most = inPieces ? kPointsPerPiece : line.size();
    LineCutter({}, m_reach.rcVisible).Cut(line, [&](std::span<const POINT> piece) {
        const auto draw = [&](std::span<const POINT> part) { GdipDrawLinesI(m_graphics.get(), m_now.pen->pen.get(), ToGdip(part), int(part.size())); };
        for (; piece.size() > most; piece = piece.subspan(most - 1)) draw(piece.first(most));
        draw(piece);
    });
}

// Dashes that GDI+ makes itself can take a minute.
void GdiplusPlayer::DrawDashes(std::span<const POINT> line)
{
    GdipPath path;
    std::size_t nDashes = 0;
    const auto draw = [&] {
        if (path) GdipDrawPath(m_graphics.get(), m_now.pen->dashPen.get(), path.get());
        path.reset();
        nDashes = 0;
    };
    LineCutter(m_now.pen->dashes, m_reach.rcVisible).Cut(line, [&](std::span<const POINT> dash) {
        if (!path) GdipCreatePath(FillModeAlternate, GdipInto(path));
        GdipStartPathFigure(path.get());
        GdipAddPathLine2I(path.get(), ToGdip(dash), int(dash.size()));
        if (++nDashes == kDashesPerPath) draw();
    });
    draw();
}

void GdiplusPlayer::OnLines(std::span<const POINT> points)
{
    if (!HasPen()) return;
    if (points.size() > 2) {
        OnPolyline(points);
        return;
    }
    const POINT from = points[0], to = points[1];
    Smooth(from.x != to.x && from.y != to.y);
    if (m_now.nBkMode == OPAQUE && m_now.pen->bDashed)
        GdipDrawLineI(m_graphics.get(), m_backPen.get(), from.x, from.y, to.x, to.y);
    DrawLine(points);
}

void GdiplusPlayer::OnPolyline(std::span<const POINT> points)
{
    Smooth(true);
    if (HasPen()) DrawLine(points);
}

// Readers that smooth edges leave a light seam between figures that only touch.
void GdiplusPlayer::CloseSeams(std::span<const POINT> points)
{
    if (!m_now.brush || m_now.brush->hatch || m_now.brush->color >> 24 != 255) return;
    GdipPen pen;
    GdipCreatePen1(m_now.brush->color, 2.0f, UnitWorld, GdipInto(pen));
    GdipDrawPolygonI(m_graphics.get(), pen.get(), ToGdip(points), int(points.size()));
}

void GdiplusPlayer::OnPolygon(std::span<const POINT> points)
{
    if (points.empty()) return;
    Smooth(!IsAlignedBox(points));
    const int count = int(points.size());
    FillFigure(
        points[0], [&](GpBrush* brush) { GdipFillPolygonI(m_graphics.get(), brush, ToGdip(points), count, FillModeAlternate); },
        [&](GpPath* path) { GdipAddPathPolygonI(path, ToGdip(points), count); });
    if (m_bRecording && !m_shade && !HasOutline() && !IsAlignedBox(points)) return CloseSeams(points);
    if (m_shade || !HasOutline()) return;
    std::vector<POINT> border(points.begin(), points.end());
    border.push_back(points[0]);
    DrawLine(border);
}

void GdiplusPlayer::OnRectangle(const RECT& rc)
{
    Smooth(false);
    const int width = rc.right - rc.left;
    const int top = std::min(rc.top, rc.bottom), height = std::abs(int(rc.bottom - rc.top));
    FillFigure(
        {}, [&](GpBrush* brush) { GdipFillRectangleI(m_graphics.get(), brush, rc.left, top, width - HalfPen(), height - HalfPen()); },
        [&](GpPath* path) { GdipAddPathRectangleI(path, rc.left, top, width, height); });
    if (HasOutline() || (HasPen() && width <= HalfPen()))
        GdipDrawRectangleI(m_graphics.get(), m_now.pen->pen.get(), rc.left, rc.top, width, rc.bottom - rc.top);
}

void GdiplusPlayer::OnRoundRect(const RECT& rc, SIZE corner)
{
    Smooth(true);
    const int side = std::min(std::abs(int(rc.right - rc.left)), std::abs(int(rc.bottom - rc.top)));
    const int percent = side ? ToInt(double(corner.cy) / side * 100.0 * double(1.3f)) : 0;
    const int c = std::clamp(ToInt(double(side) * percent / 100.0), 0, side);

    const auto add = [&](GpPath* p) {
        if (!c) {
            GdipAddPathRectangleI(p, rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top);
            return;
        }
        GdipAddPathArcI(p, rc.right - c, rc.top, c, c, 270.0f, 90.0f);
        GdipAddPathArcI(p, rc.right - c, rc.bottom - c, c, c, 0.0f, 90.0f);
        GdipAddPathArcI(p, rc.left, rc.bottom - c, c, c, 90.0f, 90.0f);
        GdipAddPathArcI(p, rc.left, rc.top, c, c, 180.0f, 90.0f);
        GdipClosePathFigure(p);
    };
    const GdipPath path = MakePath(add);
    FillFigure({}, [&](GpBrush* brush) { GdipFillPath(m_graphics.get(), brush, path.get()); }, add);
    if (HasOutline()) GdipDrawPath(m_graphics.get(), m_now.pen->pen.get(), path.get());
}

void GdiplusPlayer::OnEllipse(const RECT& rc)
{
    Smooth(true);
    const int width = rc.right - rc.left, height = rc.bottom - rc.top;
    const int fillWidth = width - HalfPen(), fillHeight = height - HalfPen();
    const auto add = [&](GpPath* p) { GdipAddPathEllipseI(p, rc.left, rc.top, width, height); };
    const GdipPath path = m_bRecording ? MakePath(add) : GdipPath();
    const auto fill = [&](GpBrush* brush) {
        if (path)
            GdipFillPath(m_graphics.get(), brush, path.get());
        else
            GdipFillEllipseI(m_graphics.get(), brush, rc.left, rc.top, fillWidth, fillHeight);
    };
    FillFigure(POINT{rc.left + fillWidth / 2, rc.top + fillHeight / 2}, fill, add);
    if (!HasPen()) return;
    if (path)
        GdipDrawPath(m_graphics.get(), m_now.pen->pen.get(), path.get());
    else
        GdipDrawEllipseI(m_graphics.get(), m_now.pen->pen.get(), rc.left, rc.top, width, height);
}

void GdiplusPlayer::OnArc(const RECT& rc, POINT start, POINT end)
{
    Smooth(true);
    if (!HasPen()) return;
    const ArcAngles angles = GetArcAngles(rc, start, end);
    if (m_bRecording) {
        const GdipPath path = MakePath([&](GpPath* p) { GdipAddPathArcI(p, rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top, angles.fStart, angles.fSweep); });
        GdipDrawPath(m_graphics.get(), m_now.pen->pen.get(), path.get());
        return;
    }
    GdipDrawArcI(m_graphics.get(), m_now.pen->pen.get(), rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top, angles.fStart,
                 angles.fSweep);
}

// Pictures made for this player have no pies: their slices are shaded polygons.
void GdiplusPlayer::OnPie(const RECT& rc, POINT start, POINT end)
{
    const LentDC lent(m_graphics.get());
    const CSelect black(lent, GetStockObject(BLACK_BRUSH));
    Pie(lent, rc.left, rc.top, rc.right, rc.bottom, start.x, start.y, end.x, end.y);
}

void GdiplusPlayer::OnPatBlt(POINT at, SIZE size)
{
    Smooth(true);
    if (m_now.brush && m_now.brush->IsVisible())
        GdipFillRectangleI(m_graphics.get(), m_now.brush->brush.get(), at.x, at.y, size.cx, size.cy);
}

void GdiplusPlayer::OnPixel(POINT at, COLORREF cr)
{
    SetPixel(LentDC(m_graphics.get()), at.x, at.y, cr & 0xFFFFFF);
}

void GdiplusPlayer::OnText(POINT at, std::wstring_view text)
{
    if (!m_now.font) return;
    const auto draw = m_bRecording ? FillPlayedText : DrawPlayedText;
    draw(m_graphics.get(), m_now.textStyle, m_now.font->font.get(), at, text, m_textBrush.get(), m_now.nBkMode == OPAQUE ? m_backBrush.get() : nullptr);
}

void GdiplusPlayer::OnGradient(const GradientEscapeRecord& bar)
{
    if (bar.bAcross > 1) return;
    const int top = std::min(bar.top, bar.bottom), width = bar.right - bar.left, height = std::abs(bar.bottom - bar.top);
    if (m_bRecording) {
        FillBands(GetBarBands(bar.bAcross ? width : height), bar.GetEdgeColor(), [&](GpPath* path, double size) {
            const float x = bar.bAcross ? float((width + 1) * (1 - size) / 2) : 0, y = bar.bAcross ? 0 : float(height * (1 - size) / 2);
            GdipAddPathRectangle(path, float(bar.left) + x, float(top) + y, float(width + 1) - 2 * x, float(height) - 2 * y);
        });
        return;
    }
    const GpRect box(bar.left, top, width, height);
    GdipBrush brush;
    GdipCreateLineBrushFromRectI(&box, ToArgb(bar.GetEdgeColor()), kWhite,
                                 bar.bAcross ? LinearGradientModeHorizontal : LinearGradientModeVertical, WrapModeTile,
                                 GdipInto(brush));
    GdipSetLineLinearBlend(static_cast<GpLineGradient*>(brush.get()), 0.5f, 0.9f);
    GdipFillRectangleI(m_graphics.get(), brush.get(), bar.left, top, width + 1, height);
}

void PlayMetafileGdiplus(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture)
{
    const CSaveDC saved(hDC);
    GdiplusPlayer player(hDC, GetPlayerSettings(chart));
    DecodeMetafile(hPicture, player);
}
