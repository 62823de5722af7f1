#include "charts/sgraph3d/FloorTexts.h"

#include "core/Arithmetic.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

#include <cmath>

namespace {

constexpr double kTenthsPerRadian = 572.95776;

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

} // namespace

// On the output, in tenths of a degree.
double FloorTexts::FindAngle(PicturePoint from, PicturePoint to, double start) const
{
    const double aspect = c.m_Picture.fPixelAspect;
    const double dx = (double(to.x) - from.x) * (aspect > 1 ? 1 : aspect), dy = (double(to.y) - from.y) / (aspect > 1 ? aspect : 1);
    const double angle = std::atan2(dx, dy) * kTenthsPerRadian + start;
    return angle >= 3600 ? angle - 3600 : angle;
}

std::vector<POINT> FloorTexts::Draw(const std::wstring& text, float fAlong, int nHeight, int nWidth) const
{
    const Lie& lie = FindLie(m_axis.bZ, c.m_View.nCurRotation);
    const double angle = FindAngle(m_frame.At(m_axis.At(fAlong, 10.5f)), m_frame.At(m_axis.At(fAlong, -10.5f)), 2700) - (lie.bTurned ? 1800 : 0);
    const CSelected font(m_hDC, CreateChartFont(c, nHeight, nWidth, c.Look().LabelFont, FullTurn(angle)));
    const int width = MeasureTextWidth(c, {nHeight, nWidth, c.Look().LabelFont, text});

    // Steps along the line of the text and down from it, which look equal on the output.
    const double sine = std::sin(angle / kTenthsPerRadian), cosine = std::cos(angle / kTenthsPerRadian), aspect = c.m_Picture.fPixelAspect;
    const auto moved = [&](POINT pt, double along, double down) {
        return POINT{pt.x + ToInt(cosine * along + sine * down / aspect), pt.y + ToInt(cosine * down - sine * along * aspect)};
    };
    const int away = lie.bEndsAtBox ? -1 : 1;
    const POINT box = moved(m_frame.At(m_axis.At(fAlong, float(lie.nSide) * (10 + kTickEnd))), away * nWidth * 0.6, -nHeight / 2.0);
    const POINT end = moved(box, away * width, 0), start = lie.bEndsAtBox ? end : box;
    SetTextAlign(m_hDC, TA_LEFT | TA_TOP);
    DrawChartText(c, m_hDC, start.x, start.y, text, c.Look().LabelFont.bBold);
    return {box, moved(box, 0, nHeight), moved(end, 0, nHeight), end};
}

void FloorTexts::DrawTitle(const std::wstring& text, int nHeight, int nWidth, int nLabelWidth) const
{
    if (text.empty()) return;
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

    const CSelected font(m_hDC, CreateChartFont(c, nHeight, nWidth, c.Look().LabelFont, upright < 0 ? FullTurn(angle) : upright));
    const int width = MeasureTextWidth(c, {nHeight, nWidth, c.Look().LabelFont, text, 2});
    const double sine = std::sin(angle / kTenthsPerRadian), cosine = std::cos(angle / kTenthsPerRadian);
    const PicturePoint middle = m_frame.At(m_axis.At(0, side));
    int x = ToInt(middle.x) + ToInt(sine * nLabelWidth), y = ToInt(middle.y) + ToInt(cosine * nLabelWidth * aspect);
    if (upright >= 0) {
        y = ToInt(middle.y) + ToInt((upright == 900 ? 0.5 : -0.5) * width * aspect);
        const float left = std::min(ends[0].x, ends[1].x), right = std::max(ends[0].x, ends[1].x);
        x = float(x) > c.m_Projection.fOffsetX ? std::max(x, ToInt(right) + nLabelWidth) : std::min(x, ToInt(left) - nLabelWidth);
    } else {
        x -= ToInt(cosine * width / 2);
        y += ToInt(sine * width / 2 * aspect);
    }
    SetTextAlign(m_hDC, TA_LEFT | TA_TOP);
    DrawChartText(c, m_hDC, x, y, text, c.Look().LabelFont.bBold);
}
