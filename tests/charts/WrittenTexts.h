/*
 * Plays the metafile of a chart and works out where its visible texts stand, to find those that
 * overlap, are painted over or leave the picture. DecodeMetafile drives the On methods of
 * TextCollector, which track the drawing state and measure texts into m_aTexts as turned
 * rectangles. The drawing order matters: a shape marks texts written before it as covered, while
 * an area marks texts written after it as lying on it. FindMisplacedText runs this and returns the
 * first fault as a sentence.
 */
#pragma once

#include "classlib/Gdi.h"
#include "include/cqplot.h"
#include "render/MetafileDecoder.h"
#include "render/PlayedText.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <set>
#include <string>
#include <vector>

// The texts of a picture and where their letters stand.

struct Point {
    double x, y;
};

struct WrittenText {
    std::wstring strText;
    // Left top, right top, right bottom, left bottom as one reads the text, even if it is turned.
    // Height, Overlap and HidesLetters rely on this order.
    std::array<Point, 4> aCorners; // of its letters, without the room above and below them
    bool bOnArea = false;          // that is no rectangle
    bool bCovered = false;         // by a box that was painted over it

    double Height() const { return std::hypot(aCorners[3].x - aCorners[0].x, aCorners[3].y - aCorners[0].y); }
    RECT Bounds() const
    {
        const auto [left, right] = std::ranges::minmax(aCorners, {}, &Point::x);
        const auto [top, bottom] = std::ranges::minmax(aCorners, {}, &Point::y);
        // Rounds outwards, so 10.2 to 20.1 becomes 10 to 21.
        return {LONG(std::floor(left.x)), LONG(std::floor(top.y)), LONG(std::ceil(right.x)), LONG(std::ceil(bottom.y))};
    }
};

// Two convex areas overlap unless a line along one of their sides separates them.
inline bool Overlap(const WrittenText& a, const WrittenText& b)
{
    for (const WrittenText* text : {&a, &b})
        for (int side = 0; side < 2; ++side) {
            // Two sides that meet are enough, as the other two of a rectangle run the same ways.
            const Point from = text->aCorners[std::size_t(side)], to = text->aCorners[std::size_t(side) + 1];
            const double length = std::hypot(to.x - from.x, to.y - from.y);
            if (length < 1) return false;
            // How far a corner lies along the side, in pixels. Sides shorter than a pixel have
            // returned already, so the length is not zero.
            const auto place = [&](const Point& pt) { return ((pt.x - from.x) * (to.x - from.x) + (pt.y - from.y) * (to.y - from.y)) / length; };
            const auto reach = [&](const WrittenText& other) { return std::ranges::minmax(other.aCorners, {}, place); };
            const auto [lowA, highA] = reach(a);
            const auto [lowB, highB] = reach(b);
            // Heights of 12 and 20 allow 3 pixels. Reaches of 0 to 50 and 47 to 90 are then apart,
            // as 50 - 3 is not more than 47; with 46 to 90 they would not be.
            const double touch = std::max(2.0, 0.25 * std::min(a.Height(), b.Height())); // nobody sees that
            if (place(highA) - touch <= place(lowB) || place(highB) - touch <= place(lowA)) return false;
        }
    return true;
}

// Collects the texts that can be seen.
class TextCollector : public MetafilePlayer {
public:
    explicit TextCollector(bool bGdiplus) : m_bGdiplus(bGdiplus) {}
    // In drawing order. The marks for covered texts can change until the whole metafile has been
    // played.
    std::vector<WrittenText> m_aTexts;

    void OnFont(int nObject, const LOGFONTW& font) override { m_fonts[nObject] = font; }
    void OnBrush(int nObject, const LOGBRUSH& brush) override { m_paints[nObject] = brush.lbStyle == BS_SOLID; }
    void OnDelete(int nObject) override
    {
        // Both maps forget the number, as it may come back for another kind of object. A selected
        // font stays, since m_state holds a copy.
        m_fonts.erase(nObject);
        m_paints.erase(nObject);
    }
    void OnSelect(int nObject) override
    {
        // A number in neither map, such as that of a pen, changes nothing.
        if (const auto font = m_fonts.find(nObject); font != m_fonts.end()) m_state.font = font->second;
        if (const auto paints = m_paints.find(nObject); paints != m_paints.end()) m_state.bPaints = paints->second;
    }
    void OnTextAlign(UINT nAlign) override { m_state.nAlign = nAlign; }
    void OnSaveDC() override { m_saved.push_back(m_state); }
    void OnRestoreDC() override
    {
        // Needs an OnSaveDC before it, as back() must not be called on an empty list.
        m_state = m_saved.back();
        m_saved.pop_back();
    }
    void OnClip(const RECT& rc) override { IntersectRect(&m_state.clip, &m_state.clip, &rc); }

    void OnRectangle(const RECT& rcWhole) override
    {
        RECT rc;
        if (!m_state.bPaints || !IntersectRect(&rc, &rcWhole, &m_state.clip)) return;
        const auto corner = [](LONG x, LONG y) { return Point{double(x), double(y)}; };
        // The box takes the form of a text so that Overlap can compare the two.
        const WrittenText box{{}, {corner(rc.left, rc.top), corner(rc.right, rc.top), corner(rc.right, rc.bottom), corner(rc.left, rc.bottom)}};
        for (WrittenText& text : m_aTexts) text.bCovered |= !IsSymbol(rc, text) && Overlap(box, text);
    }
    void OnPatBlt(POINT at, SIZE size) override { OnRectangle({at.x, at.y, at.x + size.cx, at.y + size.cy}); }
    void OnPolygon(std::span<const POINT> points) override
    {
        if (!m_state.bPaints || points.size() < 3) return;
        const auto [left, right] = std::ranges::minmax(points, {}, &POINT::x);
        const auto [top, bottom] = std::ranges::minmax(points, {}, &POINT::y);
        const auto isCorner = [&](const POINT& pt) { return (pt.x == left.x || pt.x == right.x) && (pt.y == top.y || pt.y == bottom.y); };
        // A box given as a polygon is treated as one, also with its first point repeated at the
        // end. It does not get into m_areas.
        if (points.size() >= 4 && std::ranges::all_of(points, isCorner)) return OnRectangle({left.x, top.y, right.x, bottom.y});
        m_areas.emplace_back(points.begin(), points.end());
        for (WrittenText& text : m_aTexts) text.bCovered |= !IsSymbol({left.x, top.y, right.x, bottom.y}, text) && HidesLetters(points, text);
    }

    void OnText(POINT at, std::wstring_view text) override
    {
        const std::size_t first = text.find_first_not_of(L' ');
        if (first == text.npos) return;
        // Measured without its angle; the corners are turned further down.
        LOGFONTW upright = m_state.font;
        upright.lfEscapement = upright.lfOrientation = 0;
        if (m_bGdiplus) { // a little smaller, without a width of their own, and no pixels round it
            // Sixteen times the size gives widths in fractions of a pixel: 805 measured stands for
            // 50.3125. The minus sign asks for the height of the letters without the leading.
            upright.lfHeight = -kFine * GetPlayedEm(int(upright.lfHeight));
            upright.lfWidth = 0;
        }
        const CFont font(CreateFontIndirectW(&upright));
        const CSelect selected(m_dc, font);
        const double scale = m_bGdiplus ? 1.0 / kFine : 1;
        const auto measure = [&](std::wstring_view part) {
            SIZE size{};
            GetTextExtentPoint32W(m_dc, part.data(), int(part.size()), &size);
            return size.cx * scale;
        };
        TEXTMETRICW metrics{};
        GetTextMetricsW(m_dc, &metrics);
        const double height = metrics.tmHeight * scale, ascent = metrics.tmAscent * scale, leading = metrics.tmInternalLeading * scale;

        const UINT align = m_state.nAlign;
        // TA_CENTER contains the bit of TA_RIGHT, so it has to be tested first and as a whole. The
        // same goes for TA_BASELINE and TA_BOTTOM below.
        const double start = (align & TA_CENTER) == TA_CENTER ? -measure(text) / 2 : align & TA_RIGHT ? -measure(text) : 0;
        const double left = start + measure(text.substr(0, first)), right = start + measure(text.substr(0, text.find_last_not_of(L' ') + 1));
        const double cell = (align & TA_BASELINE) == TA_BASELINE ? -ascent : align & TA_BOTTOM ? -height : 0;
        // With an ascent of 20, a leading of 4 and the baseline at 0, the letters reach from -14
        // to 0. What hangs below the baseline is left out.
        const double top = cell + leading + ascent / 10, bottom = cell + ascent;
        // The angle comes in tenths of a degree. 900 gives a sine of 1, and the text runs upwards,
        // as y grows downwards.
        const double angle = m_state.font.lfEscapement / 1800.0 * std::acos(-1), cosine = std::cos(angle), sine = std::sin(angle);
        const auto corner = [&](double x, double y) { return Point{at.x + x * cosine + y * sine, at.y - x * sine + y * cosine}; };
        WrittenText written{std::wstring(text), {corner(left, top), corner(right, top), corner(right, bottom), corner(left, bottom)}};
        written.bOnArea = std::ranges::any_of(m_areas, [&](const std::vector<POINT>& area) { return HidesLetters(area, written); });
        RECT seen;
        const RECT bounds = written.Bounds();
        // Of several copies the first is kept. Otherwise a text would be reported as lying on its
        // own shadow.
        if (IntersectRect(&seen, &m_state.clip, &bounds) && !IsShadow(written)) m_aTexts.push_back(written);
    }

private:
    // Data points may lie on a label of the grid, as on its lines.
    static bool IsSymbol(const RECT& rc, const WrittenText& text) { return std::max(rc.right - rc.left, rc.bottom - rc.top) < std::max(1.5 * text.Height(), 10.0); }

    // A tenth of its letters lies below the area, not just their edge.
    bool HidesLetters(std::span<const POINT> area, const WrittenText& text) const
    {
        // Tries 100 points spread over the letters; 11 of them have to be hidden.
        constexpr int kColumns = 20, kRows = 5;
        const auto& c = text.aCorners;
        // Leaves out 2 pixels at the top and bottom, as a share of the height: 0.1 at a height of
        // 20. At 4 or less it is 0.5, and the points all fall on the middle line.
        const double edge = 2 / std::max(text.Height(), 4.0);
        int hidden = 0;
        for (int n = 0; n < kColumns * kRows; ++n) {
            const double along = (n % kColumns + 0.5) / kColumns, down = edge + (1 - 2 * edge) * (n / kColumns + 0.5) / kRows;
            const Point pt{c[0].x + along * (c[1].x - c[0].x) + down * (c[3].x - c[0].x), c[0].y + along * (c[1].y - c[0].y) + down * (c[3].y - c[0].y)};
            bool inside = false;
            for (std::size_t k = 0, last = area.size() - 1; k < area.size(); last = k++) {
                const POINT a = area[k], b = area[last];
                // Counts the sides to the right of the point; an odd number means inside. The
                // first condition rules out level sides and with them a division by zero.
                if ((a.y > pt.y) != (b.y > pt.y) && pt.x < a.x + (pt.y - a.y) * (b.x - a.x) / (b.y - a.y)) inside = !inside;
            }
            hidden += inside && PtInRect(&m_state.clip, {LONG(pt.x), LONG(pt.y)});
        }
        return hidden > kColumns * kRows / 10;
    }

    // A text is written several times for its shadow.
    bool IsShadow(const WrittenText& text) const
    {
        return std::ranges::any_of(m_aTexts, [&](const WrittenText& other) {
            return other.strText == text.strText && std::hypot(other.aCorners[0].x - text.aCorners[0].x, other.aCorners[0].y - text.aCorners[0].y) < 6;
        });
    }

    struct State {
        LOGFONTW font{};
        UINT nAlign = 0;
        // Wide enough that ordinary pictures are not cut before the first OnClip.
        RECT clip{-30000, -30000, 30000, 30000};
        bool bPaints = true;
    } m_state;
    std::vector<std::vector<POINT>> m_areas; // filled before
    std::vector<State> m_saved;
    std::map<int, LOGFONTW> m_fonts;
    std::map<int, bool> m_paints; // brushes
    CDC m_dc{CreateCompatibleDC(nullptr)};
    static constexpr int kFine = 16;
    const bool m_bGdiplus;
};

inline std::string Describe(const WrittenText& text)
{
    std::string name = "\"";
    // Characters outside ASCII become question marks, which keeps the message plain.
    for (const wchar_t c : text.strText) name += c < 128 ? char(c) : '?';
    const RECT rc = text.Bounds();
    return name + "\" (" + std::to_string(rc.left) + ", " + std::to_string(rc.top) + ", " + std::to_string(rc.right) + ", " + std::to_string(rc.bottom) + ")";
}

// A text that lies on another one or is cut by the edge of the picture; empty when all have their places.
// Notes stand at values that a host chooses, and these may lie close to each other.
inline std::string FindMisplacedText(int hChart, SIZE size, bool bOffAreas = false, const std::set<std::wstring>& notes = {})
{
    TextCollector collector(CQnget(hChart, CQP_nRENDERMODE) == 2);
    DecodeMetafile(CQgetmeta(hChart), collector);
    std::vector<WrittenText>& texts = collector.m_aTexts;
    std::erase_if(texts, [](const WrittenText& text) { return text.Height() < 3; }); // nobody could read them anyway
    for (const WrittenText& text : texts) {
        const RECT rc = text.Bounds();
        // Two pixels are forgiven on each side: in a picture 500 wide, 502 passes and 503 does
        // not.
        if (rc.left < -2 || rc.top < -2 || rc.right > size.cx + 2 || rc.bottom > size.cy + 2) return Describe(text) + " leaves the picture";
        if (text.bOnArea && bOffAreas) return Describe(text) + " lies on an area";
        if (text.bCovered) return Describe(text) + " is covered";
    }
    constexpr double kLegible = 5;
    // Each pair is looked at once. Two texts that are both lower than 5 pixels may overlap, and so
    // may two notes, but not a note and another text.
    for (std::size_t n = 0; n < texts.size(); ++n)
        for (std::size_t before = 0; before < n; ++before)
            if (std::max(texts[n].Height(), texts[before].Height()) >= kLegible && Overlap(texts[n], texts[before]) && !(notes.contains(texts[n].strText) && notes.contains(texts[before].strText))) return Describe(texts[n]) + " lies on " + Describe(texts[before]);
    return {};
}
