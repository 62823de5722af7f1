#include "charts/sgraph3d/BoxTexts.h"

#include "charts/sgraph3d/HiddenArea.h"
#include "core/Arithmetic.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

#include <cmath>

namespace {

constexpr double kTenthsPerRadian = 572.95776;
constexpr int kFarthest = 20; // steps that a text may stand away from its place
constexpr int kMostAside = 3; // half letters
constexpr std::size_t kShortest = 8; // part of a text that tells something
constexpr int kLegible = 8; // pixels

// How the labels of an axis lie, by rotation: on which side of the box, and turned around where they would stand
// on their heads.
struct Lie {
    int  nLastRotation;
    int  nSide;
    bool bTurned;
    bool bEndsAtBox;
};

constexpr Lie kAlongX[] = {{0, 1, true, false}, {89, 1, false, true}, {179, -1, false, false}, {269, -1, true, true}, {359, 1, true, false}};
constexpr Lie kAlongZ[] = {{89, -1, false, false}, {179, -1, true, true}, {270, 1, true, false}, {359, 1, false, true}};

const Lie& FindLie(bool bZ, int nRotation)
{
    const Lie* lie = bZ ? kAlongZ : kAlongX;
    while (nRotation > lie->nLastRotation) ++lie;
    return *lie;
}

// As fonts take it, 0 to 3599.
int FullTurn(double angle)
{
    return (ToInt(angle) + 7200) % 3600;
}

// Steps along the line of a text and down from it, which look equal on the output.
class TextLine {
public:
    TextLine(const SGraph3D& chart, double angle)
        : m_sine(std::sin(angle / kTenthsPerRadian)), m_cosine(std::cos(angle / kTenthsPerRadian)), m_aspect(chart.m_Picture.fPixelAspect)
    {
    }
    POINT Move(POINT pt, double along, double down) const
    {
        return {pt.x + ToInt(m_cosine * along + m_sine * down / m_aspect), pt.y + ToInt(m_cosine * down - m_sine * along * m_aspect)};
    }
    std::array<float, 2> Along(double step) const { return {float(m_cosine * step), float(-m_sine * step * m_aspect)}; }
    std::array<float, 2> Down(double step) const { return {float(m_sine * step / m_aspect), float(m_cosine * step)}; }
    std::array<POINT, 4> Corners(POINT start, int nLength, int nHeight) const
    {
        return {start, Move(start, 0, nHeight), Move(start, nLength, nHeight), Move(start, nLength, 0)};
    }

private:
    const double m_sine, m_cosine, m_aspect;
};

} // namespace

RECT BoxText::Bounds() const
{
    RECT rc{aCorners[0].x, aCorners[0].y, aCorners[0].x, aCorners[0].y};
    for (const POINT& pt : aCorners) rc = {std::min(rc.left, pt.x), std::min(rc.top, pt.y), std::max(rc.right, pt.x), std::max(rc.bottom, pt.y)};
    return rc;
}

void BoxText::Move(int dx, int dy)
{
    for (POINT* pt : {&ptStart, &aCorners[0], &aCorners[1], &aCorners[2], &aCorners[3]}) *pt = {pt->x + dx, pt->y + dy};
}

BoxText BoxText::At(int nOut, int nAlong) const
{
    BoxText moved = *this;
    moved.Move(ToInt(double(aOut[0]) * nOut + double(aAlong[0]) * nAlong), ToInt(double(aOut[1]) * nOut + double(aAlong[1]) * nAlong));
    return moved;
}

// ---- on the floor

// On the output, in tenths of a degree.
double FloorTexts::FindAngle(PicturePoint from, PicturePoint to, double start) const
{
    const double aspect = c.m_Picture.fPixelAspect;
    const double dx = (double(to.x) - from.x) * (aspect > 1 ? 1 : aspect), dy = (double(to.y) - from.y) / (aspect > 1 ? aspect : 1);
    const double angle = std::atan2(dx, dy) * kTenthsPerRadian + start;
    return angle >= 3600 ? angle - 3600 : angle;
}

BoxText FloorTexts::Lay(const std::wstring& text, float fAlong, int nHeight, int nWidth) const
{
    const Lie& lie = FindLie(m_axis.bZ, c.m_View.nCurRotation);
    const double angle = FindAngle(m_frame.At(m_axis.At(fAlong, 10.5f)), m_frame.At(m_axis.At(fAlong, -10.5f)), 2700) - (lie.bTurned ? 1800 : 0);
    const TextLine line(c, angle);
    const int length = MeasureTextWidth(c, {nHeight, nWidth, c.Look().LabelFont, text}), away = lie.bEndsAtBox ? -1 : 1;
    const POINT box = line.Move(m_frame.At(m_axis.At(fAlong, float(lie.nSide) * (10 + kTickEnd))), away * nWidth * 0.6, -nHeight / 2.0);
    BoxText result{text, nHeight, nWidth, FullTurn(angle)};
    result.ptStart = lie.bEndsAtBox ? line.Move(box, -length, 0) : box;
    result.aCorners = line.Corners(box, away * length, nHeight);
    result.aOut = line.Along(away * nWidth);
    return result;
}

BoxText FloorTexts::LayTitle(const std::wstring& text, int nHeight, int nWidth, int nLabelWidth) const
{
    // The edge nearest to the reader, and how far it is turned from lying straight before them.
    const int rotation = c.m_View.nCurRotation;
    const int turn = (rotation + (m_axis.bZ ? 90 : 0)) % 360;
    const bool turned = turn >= 90 && turn < 270;
    const int beyond = (turned ? turn - 180 : turn >= 270 ? turn - 360 : turn);
    const float side = (turned ? -10.0f : 10.0f);
    const double aspect = c.m_Picture.fPixelAspect;

    const PicturePoint ends[] = {m_frame.At(m_axis.At(10, side)), m_frame.At(m_axis.At(-10, side))};
    double angle = FindAngle(ends[0], ends[1], m_axis.bZ ? 900 : 2700);
    if (turned) angle += angle > 1800 ? -1800 : 1800;
    const int upright = beyond > 45 && FullTurn(angle) < 2700 ? 2700 : beyond < -45 && angle > 900 ? 900 : -1; // no steeper than that

    const int width = MeasureTextWidth(c, {nHeight, nWidth, c.Look().LabelFont, text, 2});
    const double sine = std::sin(angle / kTenthsPerRadian), cosine = std::cos(angle / kTenthsPerRadian);
    const PicturePoint middle = m_frame.At(m_axis.At(0, side));
    int x = ToInt(middle.x) + ToInt(sine * nLabelWidth), y = ToInt(middle.y) + ToInt(cosine * nLabelWidth * aspect);
    const bool atRight = float(x) > c.m_Projection.fOffsetX;
    if (upright >= 0) {
        y = ToInt(middle.y) + ToInt((upright == 900 ? 0.5 : -0.5) * width * aspect);
        const float left = std::min(ends[0].x, ends[1].x), right = std::max(ends[0].x, ends[1].x);
        x = atRight ? std::max(x, ToInt(right) + nLabelWidth) : std::min(x, ToInt(left) - nLabelWidth);
    } else {
        x -= ToInt(cosine * width / 2);
        y += ToInt(sine * width / 2 * aspect);
    }
    const TextLine line(c, upright < 0 ? angle : upright);
    BoxText result{text, nHeight, nWidth, upright < 0 ? FullTurn(angle) : upright};
    result.ptStart = {x, y};
    result.aCorners = line.Corners(result.ptStart, width, nHeight);
    result.aOut = upright < 0 ? line.Down(nHeight / 2.0) : std::array{atRight ? float(nWidth) : float(-nWidth), 0.0f};
    result.aAlong = line.Along(nHeight);
    return result;
}

// ---- on the walls

BoxText WallTexts::Lay(const std::wstring& text, float y, int nHeight, int nWidth) const
{
    const PicturePoint end = FindOutermost(c, m_frame, m_back.LineEnds(y));
    const bool left = end.x < c.m_Projection.fOffsetX;
    const int away = left ? -1 : 1, length = MeasureTextWidth(c, {nHeight, nWidth, c.Look().LabelFont, text});
    BoxText result{text, nHeight, nWidth, 0, UINT((left ? TA_RIGHT : TA_LEFT) | TA_TOP)};
    result.ptStart = {ToInt(end.x) + away * c.m_TextSizes.nTextWidth, ToInt(end.y) - nHeight / 2};
    result.aCorners = TextLine(c, 0).Corners(result.ptStart, away * length, nHeight);
    result.aOut = {float(away * nWidth), 0};
    return result;
}

BoxText WallTexts::LayTitle(const std::wstring& text, int nHeight, int nWidth, int nLabelWidth) const
{
    const PicturePoint end = FindOutermost(c, m_frame, m_back.LineEnds(0));
    const double aspect = c.m_Picture.fPixelAspect;
    const int away = 2 * c.m_TextSizes.nTextWidth + nLabelWidth, width = MeasureTextWidth(c, {nHeight, nWidth, c.Look().LabelFont, text, 2});
    const bool left = end.x < c.m_Projection.fOffsetX;
    const TextLine line(c, 900);
    BoxText result{text, nHeight, nWidth, 900};
    result.ptStart = {ToInt(end.x) + (left ? -away : away), ToInt(end.y) + ToInt(width * aspect) / 2};
    result.aCorners = line.Corners(result.ptStart, width, nHeight);
    result.aOut = {float(left ? -nWidth : nWidth), 0};
    result.aAlong = line.Along(nHeight);
    return result;
}

// ---- all of them

bool Overlap(const std::array<POINT, 4>& a, const std::array<POINT, 4>& b)
{
    // Apart when one of their sides has all of the other beyond it
    const auto isApart = [](const std::array<POINT, 4>& from, const std::array<POINT, 4>& other) {
        for (std::size_t n = 0; n < 4; ++n) {
            const POINT p = from[n], q = from[(n + 1) % 4];
            const auto side = [&](const POINT& pt) { return double(q.x - p.x) * (pt.y - p.y) - double(q.y - p.y) * (pt.x - p.x); };
            const double own = side(from[(n + 2) % 4]);
            bool beyond = own != 0;
            for (const POINT& pt : other) beyond = beyond && (own > 0 ? side(pt) <= 0 : side(pt) >= 0);
            if (beyond) return true;
        }
        return false;
    };
    return !isApart(a, b) && !isApart(b, a);
}

void BoxTexts::KeepOff(const RECT& rc)
{
    m_aTaken.push_back({{{rc.left, rc.top}, {rc.right, rc.top}, {rc.right, rc.bottom}, {rc.left, rc.bottom}}});
}

bool BoxTexts::IsFree(const BoxText& text) const
{
    const RECT& plot = c.m_rcPlot;
    for (const POINT& pt : text.aCorners)
        if (pt.x < plot.left || pt.x > plot.right || pt.y < plot.top || pt.y > plot.bottom) return false;
    for (const std::array<POINT, 4>& taken : m_aTaken)
        if (Overlap(taken, text.aCorners)) return false;
    return !m_hidden.Touches(text.aCorners);
}

bool BoxTexts::FindPlace(BoxText& text, int nOut, int nAlong) const
{
    for (int out = 0; out <= nOut; ++out)
        for (int along = 0; along <= nAlong; ++along)
            for (const int way : {-1, 1}) {
                if (!along && way > 0) continue;
                const BoxText moved = text.At(out, along * way);
                if (!IsFree(moved)) continue;
                text = moved;
                return true;
            }
    // The nearest corner may touch the lower edge of the plot: its labels stand beside it.
    if (!nOut || text.Bounds().bottom <= c.m_rcPlot.bottom) return false;
    BoxText beside = text;
    HoldInPlot(beside);
    for (int step = 0; step < kMostAside; ++step) {
        beside.Move((text.aOut[0] < 0 ? -1 : 1) * std::max(text.nHeight / 2, 1), 0);
        if (!IsFree(beside)) continue;
        text = beside;
        return true;
    }
    return false;
}

void BoxTexts::Take(const BoxText& text)
{
    m_aTaken.push_back(text.aCorners);
    if (!text.IsTitle()) // a turned text may end a little later than measured
        for (POINT* pt : {&m_aTaken.back()[2], &m_aTaken.back()[3]}) *pt = {pt->x + ToInt(text.aOut[0]), pt->y + ToInt(text.aOut[1])};
}

void BoxTexts::Write(const BoxText& text, COLORREF cr)
{
    Take(text);
    c.m_aOccupiedRects.Add(text.Bounds()); // for labels in the box
    SetBkMode(m_hDC, TRANSPARENT);
    SetCurrentTextColor(c, m_hDC, cr);
    SetTextAlign(m_hDC, text.nAlign);
    const CSelected font(m_hDC, CreateChartFont(c, text.nHeight, text.nWidth, c.Look().LabelFont, text.nEscapement));
    DrawChartText(c, m_hDC, text.ptStart.x, text.ptStart.y, text.strText, c.Look().LabelFont.bBold);
}

void BoxTexts::HoldInPlot(BoxText& text) const
{
    const RECT rc = text.Bounds(), &plot = c.m_rcPlot;
    text.Move(HoldWithin(rc.left, plot.left, plot.right - (rc.right - rc.left)) - rc.left, HoldWithin(rc.top, plot.top, plot.bottom - (rc.bottom - rc.top)) - rc.top);
}

void BoxTexts::WriteWhereFree(std::wstring text, const std::function<BoxText(const std::wstring&, float)>& lay, COLORREF cr)
{
    const auto write = [&](float size) {
        BoxText laid = lay(text, size);
        HoldInPlot(laid);
        if (!FindPlace(laid, kFarthest, laid.IsTitle() ? kFarthest / 2 : 0)) return false;
        Write(laid, cr);
        return true;
    };
    // The beginning of a text tells more than letters too small to read.
    const double legible = double(kLegible) * c.m_Picture.nLogicalHeight / std::max(c.m_Picture.nOutputHeight, 1), height = lay(text, 1).nHeight;
    float smallest = 1;
    for (const float size : kTextSizes) {
        if (height >= legible && height * double(size) < legible) break;
        if (write(smallest = size)) return;
    }
    while (text.size() > kShortest && !write(smallest)) text.resize(text.size() * 9 / 10);
}
