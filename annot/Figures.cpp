#include "annot/Figures.h"

#include "annot/AnnotationText.h"
#include "annot/FigureShapes.h"
#include "annot/FigureText.h"
#include "annot/FigureWalk.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Clip.h"
#include "render/Colors.h"
#include "render/GdiCache.h"
#include "render/LabelPlace.h"
#include "render/SymbolSize.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace {

// Texts with a place of their own take it first, the others fill what is free. Shadows lie under everything.
enum class Sweep { Shadows, FixedPlaces, Figures };

class FigureDrawer {
public:
    FigureDrawer(RBaseEnt& chart, HDC hDC, const FigureLists& lists, int nSymbolSize, bool bInFront)
        : c(chart), m_list(chart.m_GraphAnnotations), m_lists(lists), m_hDC(hDC), m_nSymbolSize(nSymbolSize), m_bInFront(bInFront), m_fonts(chart, hDC), m_shapes(chart, hDC)
    {
    }

    void Draw()
    {
        SetBkMode(m_hDC, m_list.crTextBack == kNoFill ? TRANSPARENT : OPAQUE);
        if (m_list.crTextBack != kNoFill) SetChartBkColor(c, m_hDC, m_list.crTextBack);
        if (m_list.bShadows && !m_list.aShadow.IsEmpty()) Run(Sweep::Shadows);
        if (c.m_nLabelPlacementTries) Run(Sweep::FixedPlaces);
        Run(Sweep::Figures);
        SetBkMode(m_hDC, TRANSPARENT);
        SetTextAlign(m_hDC, TA_LEFT | TA_TOP);
    }

private:
    // What one figure shows besides its shape.
    struct Style {
        COLORREF       cr;
        TextSize size;
        FontChoice     font;
    };

    struct TextPlace {
        RECT  rc;
        POINT pt; // where it is written
        UINT  nAlign;
        int   nEscapement = 0;
    };

    struct Text {
        Style        style;
        POINT        pt;
        UINT         nAlign;
        std::wstring strText;
        int          nEscapement;
    };

    void Run(Sweep sweep)
    {
        m_sweep = sweep;
        for (const auto& list : m_lists) {
            m_pWalk = list.get();
            m_rcBand = list->m_rcBand;
            std::optional<CClip> clip;
            const bool clipped = c.IsType(CQO_PGRAPH) || c.IsType(CQO_SGRAPH3D); // as a whole: two clips with a common edge hide all from drawing programs
            if (!clipped && !c.m_Render.bNoPlotClip && !c.m_Render.bNoPlotClipThisPass) clip.emplace(m_hDC, m_rcBand);
            list->ForEach([&](const Figure& figure) {
                if (IsInPass(figure)) DrawFigure(figure);
            });
            WriteTexts();
            m_shapes.ForgetSelection();
        }
    }

    bool IsInPass(const Figure& figure) const
    {
        if (m_sweep == Sweep::Shadows && (!m_list.aShadow.GetAt(figure.nIndex) || figure.type.shape == FigureShape::Callout)) return false;
        const unsigned pass = m_list.aPass.GetAt(figure.nIndex);
        return pass == 0 ? (m_list.bInFront != 0) == m_bInFront : pass == (m_bInFront ? 2u : 1u);
    }

    void DrawFigure(const Figure& figure)
    {
        const std::wstring whole = m_list.aText.IsEmpty() ? std::wstring() : m_list.aText.GetAt(figure.nIndex);
        if (figure.type.shape == FigureShape::FirstText) m_strGathered.clear();
        if (figure.type.shape == FigureShape::FirstText || figure.type.shape == FigureShape::MoreText) {
            m_strGathered += whole;
            return;
        }
        const Style style = StyleOf(figure.nIndex);
        if (figure.type.shape == FigureShape::TextAlongLine) {
            if (m_sweep == Sweep::Figures && c.m_nLabelPlacementTries) DrawTextAlongLine(figure, style, whole);
            return;
        }
        const FigureText text = ParseFigureText(whole, c.Separator());
        const HalfSize size = FindFigureSize(c, figure.type, m_nSymbolSize);
        const POINT pt = MoveToTip(c, figure, size);

        std::optional<TextPlace> place;
        if (m_sweep != Sweep::Shadows && !text.strText.empty()) {
            if (!text.IsFixed() && m_sweep == Sweep::Figures)
                place = PlaceFreeText(figure, pt, size, style, text.strText);
            else if (const auto taken = m_fixed.find(figure.nIndex); taken != m_fixed.end())
                place = taken->second;
            else if (text.IsFixed())
                place = PlaceFixedText(figure, pt, size, style, text);
        }
        if (m_sweep == Sweep::FixedPlaces) {
            if (text.IsFixed()) m_fixed[figure.nIndex] = place;
            return;
        }
        const RECT* const prcText = place ? &place->rc : nullptr;
        const bool drawn = DrawShape(figure, pt, size, style, prcText);
        if (place) Write(figure.type.IsArea() ? OnOwnArea(figure, style, place->rc) : style, place->pt, place->nAlign, text.strText, place->nEscapement);
        if (m_sweep != Sweep::Shadows) AddHotSpots(figure, pt, size, prcText, drawn);
    }

    // ---- style

    COLORREF ColorOf(int nIndex) const { return m_list.aColor.IsEmpty() ? c.m_Colors.crGraphFore : m_list.aColor.GetAt(nIndex); }

    Style StyleOf(int nIndex) const
    {
        const FontChoice& label = c.Look().LabelFont;
        const auto ofList = [&](const NCUIntArray& list, int common) { return nIndex < list.GetSize() ? int(list.GetAt(nIndex)) : common; };
        Style style{AnnotationColor(c, ColorOf(nIndex)), {}, label};
        if (const std::wstring face = m_list.aFont.GetStringAt(nIndex); !face.empty()) style.font.strFace = face;
        style.font.bBold = ofList(m_list.aBold, label.bBold);
        style.font.bItalic = ofList(m_list.aItalic, label.bItalic);
        style.font.bUnderline = ofList(m_list.aUnderline, label.bUnderline);
        const float factor = m_list.aFontSize.GetAt(nIndex);
        style.size = SizeAnnotationText(c, m_list.nTextSize, factor > 0 ? factor : 1.0f);
        return style;
    }

    SIZE Measure(const Style& style, std::wstring_view text) const
    {
        return {MeasureTextWidth(c, {style.size.nHeight, style.size.nWidth, style.font, text}), style.size.nHeight};
    }

    SIZE Turned(SIZE size) const { return {ToInt(size.cy / double(c.m_Picture.fPixelAspect)), ToInt(size.cx * double(c.m_Picture.fPixelAspect))}; }

    // A text on its own area can't have the colour of that, unless it lies on a background or the area is translucent.
    Style OnOwnArea(const Figure& figure, Style style, const RECT& rcText) const
    {
        const COLORREF area = AnnotationAreaColor(c, ColorOf(figure.nIndex));
        const bool opaque = area >> 24 == 0 || area >> 24 == 255;
        if (opaque && m_list.crTextBack == kNoFill && m_shapes.IsOnArea(figure.type, {(rcText.left + rcText.right) / 2, (rcText.top + rcText.bottom) / 2})) style.cr = ReadableOn(area);
        return style;
    }

    // No figure hides a text: these come last.
    void Write(const Style& style, POINT pt, UINT nAlign, std::wstring_view text, int nEscapement = 0)
    {
        m_texts.push_back({style, pt, nAlign, std::wstring(text), nEscapement});
    }

    void WriteTexts()
    {
        for (const Text& text : std::exchange(m_texts, {})) {
            m_fonts.Select(text.style.size.nHeight, text.style.size.nWidth, text.style.font, text.nEscapement);
            SetCurrentTextColor(c, m_hDC, text.style.cr);
            WriteAnnotation(c, m_hDC, text.pt, text.nAlign, text.strText, text.style.font.bBold);
        }
    }

    // ---- texts

    // None where the place is taken and texts keep off each other.
    std::optional<TextPlace> PlaceFixedText(const Figure& figure, POINT pt, HalfSize size, const Style& style, const FigureText& text)
    {
        const bool upright = text.IsUpright(), moved = text.nPlace == L'H' || text.nPlace == L'V', turned = text.nPlace == L'a' || text.nAngle;
        const SIZE flat = Measure(style, text.strText), extent = upright ? Turned(flat) : flat;
        POINT at = figure.pt;
        if (text.dragged) {
            const std::optional<POINT> place = m_pWalk->PlaceOf(*text.dragged, figure.bRight);
            if (!place) return {};
            at = *place;
        }
        RECT rc;
        if (turned) {
            rc = BoundsOfTurned(flat, text.nAngle, c.m_Picture.fPixelAspect);
            if (!moved) at = {pt.x - (rc.left + rc.right) / 2, pt.y - size.h - rc.bottom};
            OffsetRect(&rc, at.x, at.y);
        } else if (moved) {
            rc = {at.x, at.y - extent.cy, at.x + extent.cx, at.y};
        } else {
            rc = PlaceAroundFigure(text.nPlace, pt, {size.w, size.h}, extent);
        }
        if (m_list.nTextPlacement && !moved && !c.m_aOccupiedRects.IsFree(rc)) return {};
        c.m_aOccupiedRects.Add(rc);

        if (turned) return TextPlace{rc, at, TA_CENTER | TA_BOTTOM, text.nAngle};
        if (upright) return TextPlace{rc, {rc.left, rc.bottom}, TA_LEFT | TA_TOP, 900};
        const UINT align = moved ? TA_LEFT : AlignAroundFigure(text.nPlace);
        return TextPlace{rc, {align == TA_RIGHT ? rc.right : align == TA_CENTER ? (rc.left + rc.right) / 2 : rc.left, rc.top}, align | TA_TOP};
    }

    std::optional<TextPlace> PlaceFreeText(const Figure& figure, POINT pt, HalfSize size, const Style& style, const std::wstring& text)
    {
        const SIZE extent = Measure(style, text);
        const LabelSpot spot{int(pt.x), int(pt.y), Scale(size.w, kTextDistance), Scale(size.h, kTextDistance), int(extent.cx), int(extent.cy)};
        const LabelPlace byAngle = figure.nType == 0               ? LabelPlace::FirstAngle
                                   : c.m_nLabelPlacementTries <= 0 ? LabelPlace::FirstAngleUnlisted
                                                                   : LabelPlace::Search;
        const int mode = m_list.nTextPlacement;
        RECT rc{};
        const bool placed = mode ? PlaceLabelRect(c, rc, spot, mode >= 2 && mode <= 5 ? LabelPlace(int(LabelPlace::UpperRight) + mode - 2) : LabelPlace::FreeOnly)
                                 : PlaceLabelRectByAngles(c, rc, spot, byAngle, m_rcBand.top, m_rcBand.bottom);
        if (!placed) return {};
        return TextPlace{rc, {rc.left, rc.top}, TA_LEFT | TA_TOP};
    }

    void DrawTextAlongLine(const Figure& figure, const Style& style, const std::wstring& text)
    {
        const POINT start = m_shapes.LineStart(), end = figure.pt;
        const double dx = double(end.x - start.x) * double(c.m_Picture.fPixelAspect), dy = start.y - end.y; // as the reader sees them
        const double angle = dx == 0 ? (dy < 0 ? -1 : 1) * std::acos(0.0) : std::atan(dy / dx);
        const SIZE extent = Measure(style, text);
        POINT middle{(start.x + end.x) / 2, (start.y + end.y) / 2};
        if (figure.nType == 195) { // on the line itself
            const double part = c.m_Picture.bGdiplusText ? 1.4 : 1.2;
            middle.x += ToInt(std::abs(std::sin(angle) * style.size.nWidth) / part);
            middle.y += ToInt(std::abs(std::cos(angle) * style.size.nHeight) / part);
        }
        const int degrees = ToInt(angle * 45 / std::atan(1.0));
        Write(style, middle, TA_CENTER | (figure.nType == 196 ? TA_TOP : TA_BOTTOM), text, (degrees + 360) % 360 * 10);
        const int across = ToInt(std::abs(std::cos(angle) * extent.cx / 2)), down = ToInt(std::abs(std::sin(angle) * extent.cx / 2));
        const int beside = 2 * ToInt(std::abs(std::sin(angle) * style.size.nWidth)), above = ToInt(std::abs(std::cos(angle) * extent.cy));
        const RECT rc{middle.x - across - (angle < 0 ? 0 : beside), middle.y - down - above, middle.x + across + (angle < 0 ? beside : 0),
                      middle.y + down};
        AddHotSpot(figure, rc);
    }

    void DrawGathered(const Figure& figure, const Style& style)
    {
        POINT pt = figure.pt;
        for (std::size_t start = 0; start < m_strGathered.size() && pt.y < c.m_Picture.nLogicalHeight;) {
            const std::size_t end = std::min(m_strGathered.find(L'\n', start), m_strGathered.size());
            if (end > start) {
                Write(style, pt, TA_LEFT | TA_TOP, std::wstring_view(m_strGathered).substr(start, end - start));
                pt.y += style.size.nHeight;
            }
            start = end + 1;
        }
    }

    // ---- shapes

    // True when a line led here.
    bool DrawShape(const Figure& figure, POINT pt, HalfSize size, const Style& style, const RECT* prcText)
    {
        ShapeInk ink{figure.type, figure.nType, figure.type.IsArea() ? AnnotationAreaColor(c, ColorOf(figure.nIndex)) : style.cr};
        if (m_sweep == Sweep::Shadows) {
            const SIZE offset = SplitSquare(c, std::max({Scale(c.m_Picture.nLogicalWidth, 0.002f), c.m_TextSizes.nThinLine / 2, 2}));
            pt = {pt.x + offset.cx, pt.y + offset.cy};
            ink.cr = ShadowColor();
        }
        if (figure.type.shape == FigureShape::Texts) {
            if (m_sweep != Sweep::Shadows) DrawGathered(figure, style);
        } else if (figure.type.shape != FigureShape::Callout) {
            return m_shapes.Draw(ink, pt, size);
        } else if (prcText) {
            if (figure.type.nBarbs && m_list.aShadow.GetAt(figure.nIndex)) {
                RECT rc = *prcText;
                OffsetRect(&rc, 1, 1);
                m_shapes.DrawCallout({figure.type, figure.nType, ShadowColor()}, {pt.x + 1, pt.y + 1}, rc);
            }
            m_shapes.DrawCallout(ink, pt, *prcText);
        }
        return false;
    }

    COLORREF ShadowColor() const { return Rgb(0, 0, 0, c.m_Render.HasTranslucentShadows() ? 32 : 255); }

    // ---- hot spots

    void AddHotSpot(const Figure& figure, const RECT& rc) const
    {
        if (!m_list.bHotSpots || (!m_list.aHotSpot.IsEmpty() && !m_list.aHotSpot.GetAt(figure.nIndex))) return;
        RECT inBand;
        if (IntersectRect(&inBand, &rc, &m_rcBand)) c.m_HotSpots.aData.Add({inBand, CQHS_ANNOTATION, figure.nIndex, 0});
    }

    void AddHotSpots(const Figure& figure, POINT pt, HalfSize size, const RECT* prcText, bool bLine) const
    {
        const auto around = [&](POINT at) { AddHotSpot(figure, {at.x - size.w, at.y - size.h, at.x + size.w, at.y + size.h}); };
        const auto [a, b] = m_shapes.Corners();
        const bool dashedOrHatched = figure.nType >= 125 && figure.nType <= 180;
        switch (figure.type.shape) {
        case FigureShape::Nothing:
        case FigureShape::Callout:
            if (prcText) AddHotSpot(figure, *prcText);
            break;
        case FigureShape::Symbol:
            if (figure.nType != 100) around(pt);
            break;
        case FigureShape::LineEnd:
            if (const std::optional<RECT> line = bLine ? FindLineArea(figure, size) : std::nullopt)
                AddHotSpot(figure, *line);
            else
                around(pt);
            break;
        case FigureShape::Box:
        case FigureShape::RoundBox:
            if (dashedOrHatched) break;
            for (const POINT corner : {a, POINT{b.x, a.y}, b, POINT{a.x, b.y}}) around(corner);
            break;
        case FigureShape::Ellipse:
            if (dashedOrHatched) break;
            for (const POINT side :
                 {POINT{(a.x + b.x) / 2, a.y}, POINT{b.x, (a.y + b.y) / 2}, POINT{(a.x + b.x) / 2, b.y}, POINT{a.x, (a.y + b.y) / 2}})
                around(side);
            break;
        case FigureShape::LineStart:
        case FigureShape::FirstVertex:
        case FigureShape::Vertex:
        case FigureShape::Polygon:
        case FigureShape::Polyline:
            if (!dashedOrHatched) around(pt);
            break;
        default: break;
        }
    }

    // A line along an axis answers as a whole.
    std::optional<RECT> FindLineArea(const Figure& figure, HalfSize size) const
    {
        const int before = figure.nIndex - 1;
        if (before < 0 || c.IsType(CQO_PGRAPH)) return {};
        const std::optional<POINT> other = m_pWalk->PlaceOf({m_list.aX.GetAt(before), m_list.aY.GetAt(before)}, figure.bRight);
        const POINT pt = figure.pt;
        if (!other) return {};
        if (other->x == pt.x) return RECT{pt.x - size.w, std::min(pt.y, other->y), pt.x + size.w, std::max(pt.y, other->y)};
        if (other->y == pt.y) return RECT{std::min(pt.x, other->x), pt.y - size.h, std::max(pt.x, other->x), pt.y + size.h};
        return {};
    }

    RBaseEnt&               c;
    const GraphAnnotations& m_list;
    const FigureLists&      m_lists;
    const HDC               m_hDC;
    const int               m_nSymbolSize;
    const bool              m_bInFront;
    CFontSwitch             m_fonts;
    ShapeDrawer             m_shapes;
    Sweep                   m_sweep = Sweep::Figures;
    const FigurePlaces*     m_pWalk = nullptr;
    RECT                    m_rcBand{};
    std::wstring            m_strGathered;
    std::vector<Text>       m_texts; // still to be written
    std::map<int, std::optional<TextPlace>> m_fixed; // places found before, by annotation
};

} // namespace

void DrawFigures(RBaseEnt& chart, const FigureLists& lists, int nSymbolSize, bool bInFront)
{
    const HDC hDC = chart.PlotDC();
    if (!hDC) return;
    ReserveFigures(chart, lists, nSymbolSize);
    const CGdiCacheUse cache(chart);
    FigureDrawer(chart, hDC, lists, nSymbolSize, bInFront).Draw();
}

void DrawGraphAnnotations(BaseGrph& chart, bool bInFront)
{
    FigureLists lists;
    for (int n = 0; n < chart.PositionsInUse(); ++n) lists.push_back(std::make_unique<FigureWalk>(chart, AxisPos{n}));
    DrawFigures(chart, lists, chart.m_nSymbolSize, bInFront);
}
