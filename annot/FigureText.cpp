#include "annot/FigureText.h"

#include "axes/NumberText.h"
#include "core/Arithmetic.h"

#include <algorithm>
#include <cmath>
#include <cwchar>
#include <iterator>

namespace {

// A side of the figure, -1 before it, 0 at its middle, 1 behind it, and the distance in half sizes.
struct Side {
    int   nSide;
    float fDistance;
};

struct Place {
    wchar_t nLetter;
    Side    x, y;
};

constexpr float kNear = kTextDistance, kBeside = 1.2f;

constexpr Place kPlaces[] = {
    {L'r', {-1, kNear}, {-1, kNear}}, {L'l', {1, kNear}, {-1, kNear}}, {L'R', {-1, kNear}, {1, kNear}}, {L'L', {1, kNear}, {1, kNear}},
    {L'f', {1, kBeside}, {0, 0}},     {L'g', {-1, kBeside}, {0, 0}},   {L'C', {0, 0}, {1, 1}},
    // upright texts
    {L's', {-1, 1}, {1, 1}},          {L'm', {1, 1}, {1, 0.5f}},       {L'S', {1, 1}, {-1, 0}},         {L'M', {-1, 1}, {-1, 0}},
    {L'd', {-1, 1}, {0, 0}},          {L'D', {1, 1}, {0, 0}},          {L'e', {0, 0}, {-1, 1}},         {L'E', {0, 0}, {1, 1.1f}},
};
constexpr Place kAbove{0, {0, 0}, {-1, 1}};

const Place& FindPlace(wchar_t nLetter)
{
    const auto found = std::find_if(std::begin(kPlaces), std::end(kPlaces), [&](const Place& place) { return place.nLetter == nLetter; });
    return found == std::end(kPlaces) ? kAbove : *found;
}

int Start(Side side, LONG nFigure, LONG nHalf, LONG nText)
{
    const int distance = Scale(double(nHalf), side.fDistance);
    return side.nSide == 0 ? nFigure - nText / 2 : side.nSide > 0 ? nFigure + distance : nFigure - distance - nText;
}

} // namespace

FigureText ParseFigureText(std::wstring_view text, wchar_t nSeparator)
{
    if (text.empty() || text[0] != nSeparator) return {std::wstring(text)};
    if (text.size() == 1) return {{}, nSeparator};
    FigureText parsed{{}, text[1]};
    const bool dragged = parsed.nPlace == L'H' || parsed.nPlace == L'V';
    if (!dragged && parsed.nPlace != L'a') {
        parsed.strText = text.substr(2);
        return parsed;
    }
    // Fields end at a separator; the text may hold further ones.
    std::size_t start = 2;
    const auto takeField = [&]() -> std::optional<std::wstring> {
        const std::size_t end = text.find(nSeparator, start);
        if (end == text.npos) return {};
        const std::wstring_view field = text.substr(start, end - start);
        start = end + 1;
        return std::wstring(field);
    };
    const std::optional<std::wstring> first = takeField(), second = dragged && first ? takeField() : std::nullopt;
    parsed.strText = text.substr(first ? start : 1);
    if (!dragged && first) parsed.nAngle = int(std::wcstol(first->c_str(), nullptr, 10) % 3600);
    if (!second) return parsed;
    parsed.dragged = Pair{ParseNumber(*first), ParseNumber(*second)};
    if (parsed.strText.starts_with(std::wstring{nSeparator, L'a'})) { // it was turned before
        FigureText turned = ParseFigureText(parsed.strText, nSeparator);
        parsed.strText = std::move(turned.strText);
        parsed.nAngle = turned.nAngle;
    }
    return parsed;
}

RECT PlaceAroundFigure(wchar_t nPlace, POINT ptFigure, SIZE szFigure, SIZE szText)
{
    const Place& place = FindPlace(nPlace);
    const int x = Start(place.x, ptFigure.x, szFigure.cx, szText.cx), y = Start(place.y, ptFigure.y, szFigure.cy, szText.cy);
    return {x, y, x + int(szText.cx), y + int(szText.cy)};
}

UINT AlignAroundFigure(wchar_t nPlace)
{
    const int side = FindPlace(nPlace).x.nSide;
    return side < 0 ? TA_RIGHT : side > 0 ? TA_LEFT : TA_CENTER;
}

RECT BoundsOfTurned(SIZE szText, int nAngle, double dAspect)
{
    const double angle = nAngle * std::atan(1.0) / 450, cosine = std::cos(angle), sine = std::sin(angle);
    double left = 0, top = 0, right = 0, bottom = 0;
    for (const double x : {-0.5 * double(szText.cx) * dAspect, 0.5 * double(szText.cx) * dAspect})
        for (const double y : {0.0, -double(szText.cy)}) {
            const double across = (x * cosine + y * sine) / dAspect, down = y * cosine - x * sine;
            left = std::min(left, across);
            right = std::max(right, across);
            top = std::min(top, down);
            bottom = std::max(bottom, down);
        }
    return {ToInt(left), ToInt(top), ToInt(right), ToInt(bottom)};
}
