#include "charts/sgraph3d/BoxAxes.h"

#include "axes/NumberText.h"
#include "charts/sgraph3d/AxisLines.h"
#include "charts/sgraph3d/BoxTexts.h"
#include "core/Arithmetic.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"
#include "render/SpreadApart.h"

#include <algorithm>

namespace {

constexpr int kFullDetail = 2, kMostLabelValues = 200;
constexpr int kFarthestLabel = 10, kFarthestName = 100; // letters that they may stand aside
constexpr std::size_t kMostNamesAside = 24, kMostNumbersAside = 10; // more would stand beside other bars, and among the numbers of Y
constexpr double kBetweenNames = 0.15; // of the height of their letters; at least three units
constexpr int kLabelSteps[] = {1, 2, 5, 10, 20, 50, 100, 200, 500, 1000, 2000, 5000, 10000, 20000};

// Names take the first in which each of them has a place.
struct NameForm {
    float       fSize;
    std::size_t nLetters;
};
constexpr NameForm kNameForms[] = {{1.0f, 63}, {0.85f, 63}, {0.7f, 63}, {0.55f, 63}, {0.55f, 12}, {0.55f, 6}};

class AxesPainter {
public:
    AxesPainter(SGraph3D& chart, HDC hDC, BoxTexts& texts)
        : c(chart), m_hDC(hDC), m_texts(texts), m_frame(chart, hDC), m_back(chart),
          m_crLine(ColorOr(chart.m_Colors.crGraphFore, chart.m_Colors.crDeskFore))
    {
    }

    static bool IsShown(const SGraph3D& chart, const BoxAxis& axis)
    {
        return axis.settings.nStyle != kHiddenAxis && (axis.nIndex == kAxisY || chart.m_View.nElevation >= kLowestElevation);
    }

    void DrawFaces(const BoxAxis& axis)
    {
        SelectLines();
        SelectFace(axis.nIndex == kAxisX ? c.m_crXZPlaneColor : c.m_crYPlaneColor);
        const auto [x, z] = std::pair(m_back.x, m_back.z);
        if (axis.nIndex == kAxisX) {
            m_frame.Face({{{-10, kFloorHeight, -10}, {10, kFloorHeight, -10}, {10, kFloorHeight, 10}, {-10, kFloorHeight, 10}}});
        } else if (axis.nIndex == kAxisY) {
            m_frame.Face({{{x, -10, -10}, {x, -10, 10}, {x, 10, 10}, {x, 10, -10}}});
            m_frame.Face({{{-10, -10, z}, {10, -10, z}, {10, 10, z}, {-10, 10, z}}});
        }
    }

    void DrawTicks(const BoxAxis& axis)
    {
        SelectLines();
        const bool allowed = c.HasXGrid(), grid = axis.settings.bExtendTicks && allowed;
        const FloorAxis place{axis.nIndex == kAxisZ};
        for (const Tick& tick : axis.aTicks) {
            const float at = float(tick.dPlace) - 10;
            if (axis.nIndex == kAxisY) {
                m_frame.WallTick(m_back, at, grid || (tick.bLabelled && c.HasYGrid()));
                continue;
            }
            m_frame.FloorTick(place, at, grid);
            if (tick.bLabelled) m_frame.FloorLabelTick(place, at, allowed, axis.EndsAtBox());
        }
    }

    // Where they would lie on each other, only every second, fifth, tenth ... is written. A reader can guess a missing
    // number, but no name: few names stand aside instead, in smaller letters or shortened where that gives all of them a place.
    void WriteLabels(const BoxAxis& axis)
    {
        if (!axis.settings.HasLabels()) return;
        std::vector<PlacedLabel> labels;
        if (HasFewNames(axis)) {
            for (const NameForm& form : kNameForms) {
                if (LayLabels(axis, 1, labels, form) && FindPlaces(labels, 0)) break;
                SpreadNames(axis, labels);
                if (FindPlaces(labels, kFarthestName)) break;
            }
        } else if (std::any_of(std::begin(kLabelSteps), std::end(kLabelSteps), [&](int step) { return LayLabels(axis, step, labels); })) {
            FindPlaces(labels, kFarthestLabel);
        }
        for (const PlacedLabel& label : labels) {
            if (!label.bFree) continue;
            m_texts.Write(label.text, ColorOf(axis));
            AddHotSpot(axis, *label.pTick, label.text);
        }
    }

    void WriteTitle(const BoxAxis& axis)
    {
        const std::wstring& title = axis.settings.strTitle;
        if (!axis.settings.HasTitle() || title.empty()) return;
        const int labels = MeasureTextWidth(c, {LabelHeight(), LabelWidth(), c.Look().LabelFont, L"XXX", axis.nLongest});
        const auto lay = [&](const std::wstring& text, float size) {
            const float part = size * c.m_FontFactors.fAxisTitles;
            const int height = Scale(c.m_TextSizes.nTextHeight, part), width = Scale(c.m_TextSizes.nTextWidth, part);
            if (axis.nIndex == kAxisY) return WallTexts(c).LayTitle(text, height, width, labels);
            return FloorTexts(c, {axis.nIndex == kAxisZ}).LayTitle(text, height, width, labels);
        };
        m_texts.WriteWhereFree(title, lay, ColorOf(axis));
    }

private:
    struct PlacedLabel {
        const Tick* pTick;
        BoxText     text;
        bool        bFree = false;
    };

    // True when there is one for each.
    bool FindPlaces(std::vector<PlacedLabel>& labels, int nOut) const
    {
        BoxTexts texts = m_texts; // they keep off each other, too
        for (PlacedLabel& label : labels)
            if (label.bFree = texts.FindPlace(label.text, nOut); label.bFree) texts.Take(label.text);
        return std::all_of(labels.begin(), labels.end(), [](const PlacedLabel& label) { return label.bFree; });
    }

    int LabelHeight() const { return SizeAxisLabels(c).nHeight; }
    int LabelWidth() const { return SizeAxisLabels(c).nWidth; }
    COLORREF ColorOf(const BoxAxis& axis) const { return ColorOr(axis.settings.crColor, m_crLine); }

    void SelectLines()
    {
        const LinePen pen = GridPen(c);
        SelectCachedPen(c, m_hDC, pen.nStyle, pen.nWidth, m_crLine);
    }

    void SelectFace(COLORREF cr)
    {
        if (cr == 1)
            SelectObject(m_hDC, GetStockObject(HOLLOW_BRUSH));
        else
            SelectCachedBrush(c, m_hDC, c.Look().IsMonochrome() ? Rgb(255, 255, 255) : cr);
    }

    static bool HasFewNames(const BoxAxis& axis)
    {
        const std::size_t names = axis.aTicks.size();
        return axis.pNames && (names <= kMostNumbersAside || (names <= kMostNamesAside && !HasCountedNames(axis)));
    }

    // 1, 2, 3 ... or years
    static bool HasCountedNames(const BoxAxis& axis)
    {
        double before = 0, step = 0;
        for (std::size_t n = 0; n < axis.aTicks.size(); ++n) {
            const std::wstring& name = axis.aTicks[n].strLabel;
            std::size_t end = 0;
            const double value = ParseNumber(name, &end);
            if (!end || end < name.size() || (n > 1 && std::fabs(value - before - step) > std::fabs(step) / 1000)) return false;
            step = value - before;
            before = value;
        }
        return true;
    }

    // One below the other, as the letters of the middle one stand.
    void SpreadNames(const BoxAxis& axis, std::vector<PlacedLabel>& labels) const
    {
        if (labels.empty()) return;
        const float at = float(labels[labels.size() / 2].pTick->dPlace) - 10;
        for (PlacedLabel& label : labels) {
            const POINT own = label.text.aCorners[0];
            label.text = FloorTexts(c, {axis.nIndex == kAxisZ}).Lay(label.text.strText, at, label.text.nHeight, label.text.nWidth);
            label.text.Move(own.x - label.text.aCorners[0].x, own.y - label.text.aCorners[0].y);
        }
        const BoxText middle = labels[labels.size() / 2].text;
        const std::array<POINT, 4>& corners = middle.aCorners;
        const double downX = corners[1].x - corners[0].x, downY = corners[1].y - corners[0].y, outX = double(middle.aOut[0]), outY = double(middle.aOut[1]);
        const double area = outX * downY - outY * downX;
        if (area == 0) return;
        std::vector<double> lines;
        for (const PlacedLabel& label : labels) lines.push_back((outX * label.text.aCorners[0].y - outY * label.text.aCorners[0].x) / area);
        const double sign = lines.front() > lines.back() ? -1 : 1;
        std::vector<double> wanted;
        for (const double line : lines) wanted.push_back(line * sign);
        const auto reach = [&](const BoxText& text, double way) { // how many lines it can go and stays in the plot
            const RECT rc = text.Bounds(), &plot = c.m_rcPlot;
            const double x = way * downX, y = way * downY;
            const double across = x ? (x > 0 ? plot.right - rc.right : plot.left - rc.left) / x : 1e6, down = y ? (y > 0 ? plot.bottom - rc.bottom : plot.top - rc.top) / y : 1e6;
            return std::max(std::min(across, down), 0.0);
        };
        const double line = 1 + std::max(kBetweenNames, 3.0 / std::max(middle.nHeight, 1));
        const std::vector<double> places =
            SpreadApart(wanted, line, wanted.front() - reach(labels.front().text, -sign), wanted.back() + reach(labels.back().text, sign));
        for (std::size_t n = 0; n < labels.size(); ++n) {
            const double by = places[n] * sign - lines[n];
            labels[n].text.Move(ToInt(by * downX), ToInt(by * downY));
        }
    }

    // False when two neighbours touch each other; only few names are complete then.
    bool LayLabels(const BoxAxis& axis, int nStep, std::vector<PlacedLabel>& labels, NameForm form = kNameForms[0]) const
    {
        labels.clear();
        bool clear = true;
        const double major = axis.scale.dMajorStep / 100 * (c.m_Render.bRescaleData ? 1 : std::pow(10.0, -axis.found.nExponent));
        for (const Tick& tick : axis.aTicks) {
            const long long number = axis.pNames ? tick.nNumber : std::llround(std::clamp(tick.dValue / major, -1e15, 1e15));
            if (!tick.bLabelled || tick.strLabel.empty() || number % nStep) continue;
            const float at = float(tick.dPlace) - 10;
            const int height = Scale(LabelHeight(), form.fSize), width = Scale(LabelWidth(), form.fSize);
            const std::wstring text = tick.strLabel.substr(0, form.nLetters);
            labels.push_back({&tick, axis.nIndex == kAxisY ? WallTexts(c).Lay(text, at, height, width)
                                                           : FloorTexts(c, {axis.nIndex == kAxisZ}).Lay(text, at, height, width)});
            const std::size_t last = labels.size() - 1;
            if (last == 0 || !Overlap(labels[last - 1].text.aCorners, labels[last].text.aCorners)) continue;
            if (!HasFewNames(axis)) return false;
            clear = false;
        }
        return clear;
    }

    void AddHotSpot(const BoxAxis& axis, const Tick& tick, const BoxText& text)
    {
        HotSpotLists& spots = c.m_HotSpots;
        if (axis.pNames) {
            if (axis.nNameHotSpot) spots.aData.AddArea(text.aCorners, axis.nNameHotSpot, tick.nNumber, 0);
            return;
        }
        if (!axis.settings.bLabelHotSpots || c.IsMoving() || spots.nLabelValues >= kMostLabelValues) return;
        spots.adLabelValues[std::size_t(spots.nLabelValues)] = axis.Reported(tick);
        spots.aData.AddArea(text.aCorners, axis.nHotSpot, spots.nLabelValues++, 0);
    }

    SGraph3D&      c;
    const HDC      m_hDC;
    BoxTexts&      m_texts;
    const BoxFrame m_frame;
    const BackEdge m_back;
    const COLORREF m_crLine;
};

} // namespace

BoxAxes::BoxAxes(SGraph3D& chart) : c(chart)
{
    if (chart.IsMoving() && chart.m_View.nRotationDetail != kFullDetail) return;
    for (const BoxAxisIndex axis : {kAxisX, kAxisY, kAxisZ}) m_aAxes.push_back(ListTicks(chart, axis));
}

// What stands behind comes first, texts last: the more important ones choose their places first.
void BoxAxes::Draw(HDC hDC, const HiddenArea& hidden, const RECT& rcTaken) const
{
    BoxTexts texts(c, hDC, hidden);
    if (!IsRectEmpty(&rcTaken)) texts.KeepOff(rcTaken);
    AxesPainter painter(c, hDC, texts);
    const auto forEach = [&](auto step) {
        for (const std::size_t n : {kAxisY, kAxisX, kAxisZ}) // the title of Y has the least room
            if (n < m_aAxes.size() && AxesPainter::IsShown(c, m_aAxes[n])) (painter.*step)(m_aAxes[n]);
    };
    forEach(&AxesPainter::DrawFaces);
    forEach(&AxesPainter::DrawTicks);
    forEach(&AxesPainter::WriteLabels);
    DrawAxisLines(c, hDC, texts);
    forEach(&AxesPainter::WriteTitle);
}
