#include "charts/pie/PieLabels.h"

#include "axes/NumberText.h"
#include "charts/pie/PieDrawing.h"
#include "core/Arithmetic.h"
#include "core/Module.h"
#include "include/cqplot.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"
#include "render/TextOutput.h"

#include <algorithm>
#include <cmath>
#include <ranges>

namespace {

constexpr std::size_t kLongestName = 95;
constexpr std::size_t kMostLabels = 5000; // thinner slices than that share them: the largest is named
constexpr COLORREF kNoLeaders = 2;

// Angle to which a quarter of the labels reaches, in radians. Those just beyond the top are still on the right.
constexpr double kUpperRight = -1.670796, kUpperLeft = -3.2415929, kLowerLeft = -4.712389;

// Above -2 pi, up to 0
double InOneTurn(double dAngle)
{
    return dAngle - std::ceil(dAngle / kFullCircle) * kFullCircle;
}

FontChoice Bold(FontChoice font)
{
    font.bBold = 1;
    return font;
}

bool IsRight(double dAngle)
{
    return dAngle > kUpperRight || dAngle <= kLowerLeft;
}

} // namespace

int GetPieTextHeight(const PieChart& pie)
{
    return std::clamp(SizeAxisLabels(pie).nHeight, 1, std::max(pie.m_Picture.nLogicalHeight, 1));
}

int GetPieTextWidth(const PieChart& pie)
{
    return std::clamp(SizeAxisLabels(pie).nWidth, 1, std::max(pie.m_Picture.nLogicalWidth, 1));
}

std::wstring FormatSliceNumber(const PieChart& pie, double dValue)
{
    const bool percent = pie.m_nDataLabelType.inForce == 0 && pie.m_nSliceLabelContent != kNoLabels;
    std::wstring text = FixedText(percent ? dValue / pie.m_Groups.dTotal * 100 : dValue, pie.Look().nNumericPrecision);
    LocalizeDecimalPoint(pie, text);
    return percent ? text + L'%' : text;
}

PieLabels::PieLabels(PieChart& pie)
    : m_pie(pie), m_nHeight(GetPieTextHeight(pie)), m_nWidth(GetPieTextWidth(pie)), m_aFonts{pie.Look().LabelFont, Bold(pie.Look().LabelFont)},
      m_anLetter{MeasureTextWidth(pie, {m_nHeight, m_nWidth, m_aFonts[0], L"X"}), MeasureTextWidth(pie, {m_nHeight, m_nWidth, m_aFonts[1], L"X"})},
      m_nBlank(MeasureAdvance(L" ", false))
{
    const std::vector<PieSlice>& slices = pie.m_aSlices;
    const std::size_t count = std::min(slices.size(), kMostLabels);
    m_labels.reserve(count);
    for (std::size_t n = 0; n < count; ++n) {
        const auto at = [&](std::size_t place) { return slices.begin() + std::ptrdiff_t(double(place) * double(slices.size()) / double(count)); };
        const PieSlice& slice = *std::max_element(at(n), at(n + 1), [](const PieSlice& a, const PieSlice& b) { return a.dValue < b.dValue; });
        SliceLabel label;
        label.pSlice = &slice;
        label.dAngle = InOneTurn((slice.dStart + slice.dEnd) / 2 + StartOffset(pie));
        label.bRight = IsRight(label.dAngle);
        MakeTexts(label);
        m_labels.push_back(std::move(label));
    }
}

// How far the next text stands away. GDI+ measures margins with a text, which this leaves out.
int PieLabels::MeasureAdvance(std::wstring_view text, bool bBold) const
{
    return MeasureTextWidth(m_pie, {m_nHeight, m_nWidth, m_aFonts[bBold], text, 1}) - m_anLetter[bBold];
}

// The number stands next to the pie, the name outside it.
void PieLabels::MakeTexts(SliceLabel& label)
{
    const int content = m_pie.m_nSliceLabelContent;
    label.aPieces.clear();
    label.nWidth = 0;
    if (content < 2) label.aPieces.push_back({FormatSliceNumber(m_pie, label.pSlice->dValue), true});
    if (content == 0 || content == 2) {
        std::wstring name = label.pSlice->bOther ? App().LoadText(kOtherLabelText) : m_pie.GetSliceName(*label.pSlice);
        const int number = content == 0 ? MeasureAdvance(label.aPieces.front().strText, true) + m_nBlank : 0;
        name.resize(std::min(name.size(), kLongestName + 1)); // a blank before it may go
        const auto fits = [&](std::size_t letters) { return number + MeasureAdvance(std::wstring_view(name).substr(0, letters), false) <= m_pie.m_nLabelRoom; };
        if (m_pie.m_nLabelRoom && !name.empty()) name.resize(*std::ranges::partition_point(std::views::iota(std::size_t(2), name.size() + 1), fits) - 1);
        SplitName(label, std::wstring_view(name).substr(name.starts_with(L' '), kLongestName));
    }
    for (SliceLabel::Piece& piece : label.aPieces) piece.nWidth = MeasureAdvance(piece.strText, piece.bBold);
    if (content == 0) label.aPieces.front().nWidth += m_nBlank + (label.bRight ? 0 : 2); // names may come out wider
    for (const SliceLabel::Piece& piece : label.aPieces) label.nWidth += piece.nWidth;
}

// One word of a name may be bold: the separator and a b stand before it, another separator or a blank behind it.
void PieLabels::SplitName(SliceLabel& label, std::wstring_view name) const
{
    const wchar_t separator = m_pie.Separator();
    std::vector<SliceLabel::Piece> parts;
    const std::size_t mark = name.find(separator);
    if (mark != name.npos && name.substr(mark + 1, 1) == L"b") {
        const std::size_t start = mark + 2, last = name.rfind(separator);
        const std::size_t end = std::min(last > mark ? last : name.find(L' ', start), name.size());
        parts.push_back({std::wstring(name.substr(0, mark))});
        parts.push_back({std::wstring(name.substr(start, end - start)), true});
        if (end < name.size()) parts.push_back({L' ' + std::wstring(name.substr(end + 1))});
    } else {
        parts.push_back({std::wstring(name)});
    }
    if (!label.bRight) std::reverse(parts.begin(), parts.end());
    label.aPieces.insert(label.aPieces.end(), parts.begin(), parts.end());
}

// The lines to the labels of a solid pie start below its wall, at the sides halfway up.
double PieLabels::DepthAt(double dFront) const
{
    return m_pie.IsSolid() ? std::clamp(dFront * 3, 0.0, 1.0) * GetPieThickness(m_pie) : 0;
}

LabelLine PieLabels::FindLine(const SliceLabel& label, double dAngle, const PieShape& shape, double dReach) const
{
    const double aspect = PieAspect(m_pie), ex = label.pSlice->dExplodeX;
    const double distance = std::min(m_pie.m_Picture.nLogicalWidth, m_pie.m_Picture.nLogicalHeight) * (m_pie.IsSolid() ? 0.087 : 0.057);
    const double angle = InOneTurn(dAngle), x = std::cos(angle), y = std::sin(angle);
    const double cy = shape.cy + DepthAt(y) + label.pSlice->dExplodeY;
    LabelLine line{.bRight = IsRight(angle), .bUpper = angle > kUpperLeft};
    line.ptRim = {ToInt(shape.cx + shape.rx * x + ex), ToInt(cy + shape.ry * y)};
    line.ptAnchor = {ToInt(shape.cx + (shape.rx + distance * dReach) * x + ex), ToInt(cy + (shape.ry + distance * aspect) * y)};
    const double dx = line.ptRim.x - line.ptAnchor.x;
    line.dSlope = dx != 0 ? (line.ptRim.y - line.ptAnchor.y) / dx : 0.5;
    line.ptText = {line.ptAnchor.x + (line.bRight ? -m_nWidth / 2 : m_nWidth / 2), line.ptAnchor.y - (line.bUpper ? m_nHeight : 0)};
    return line;
}

void PieLabels::Measure(const PieShape& shape, LabelRoom& room) const
{
    const int height = m_nHeight, margin = m_pie.m_TextSizes.nTextWidth + m_nWidth;
    for (const SliceLabel& label : m_labels) {
        const LabelLine line = FindLine(label, label.dAngle, shape);
        const double ex = label.pSlice->dExplodeX, ey = label.pSlice->dExplodeY;
        const int x = line.ptAnchor.x, y = line.ptText.y;
        if (!line.bRight && x - label.nWidth < room.xLeft) {
            room.xLeft = x - label.nWidth;
            room.dLeft = label.dAngle;
            room.nLeft = ToInt(label.nWidth - ex + margin);
        } else if (line.bRight && x + label.nWidth > room.xRight) {
            room.xRight = x + label.nWidth;
            room.dRight = label.dAngle;
            room.nRight = ToInt(label.nWidth + ex + margin);
        }
        if (!line.bUpper && y + height > room.yBottom) {
            room.yBottom = y + height;
            room.dBottom = label.dAngle;
            room.nBottom = ToInt(height + ey + height / 2 + DepthAt(std::sin(label.dAngle)));
        } else if (line.bUpper && y - height < room.yTop) {
            room.yTop = y - height;
            room.dTop = label.dAngle;
            room.nTop = ToInt(height - ey + height / 2);
        }
    }
}

void PieLabels::Place(const PieShape& shape)
{
    if (m_pie.m_nSliceLabelContent == kNoLabels) return;
    for (SliceLabel& label : m_labels) static_cast<LabelLine&>(label) = FindLine(label, label.dAngle, shape);
    m_bMoved = PlaceSliceLabels(m_pie, m_labels, *this, shape);
    std::erase_if(m_labels, [](const SliceLabel& label) { return label.bLeftOut; });
    for (SliceLabel& label : m_labels)
        if (label.bRight != IsRight(label.dAngle)) MakeTexts(label); // number and name change places
}

bool PieLabels::LieOnPie(const PieShape& shape) const
{
    const int thickness = m_pie.IsSolid() ? GetPieThickness(m_pie) : 0;
    return m_pie.m_nSliceLabelContent != kNoLabels && std::any_of(m_labels.begin(), m_labels.end(), [&](const SliceLabel& label) {
        const int left = label.bRight ? label.ptText.x : label.ptText.x - label.nWidth, top = label.ptText.y;
        const double x = std::clamp<double>(shape.cx, left, left + label.nWidth) - shape.cx;
        const double y = std::clamp<double>(shape.cy, top - thickness, top + m_nHeight) - shape.cy;
        return std::hypot(x / shape.rx, y / shape.ry) < 1;
    });
}

void PieLabels::Draw(HDC hDC) const
{
    if (m_pie.m_nSliceLabelContent == kNoLabels) return;
    if (m_pie.m_crMinorGrid != kNoLeaders)
        for (const SliceLabel& label : m_labels) DrawLeader(hDC, label);

    CFontSwitch fonts(m_pie, hDC);
    for (const SliceLabel& label : m_labels) {
        SetTextAlign(hDC, (label.bRight ? TA_LEFT : TA_RIGHT) | TA_TOP);
        int x = label.ptText.x + (label.bRight ? m_nWidth / 2 : -m_nWidth / 2);
        for (const SliceLabel::Piece& piece : label.aPieces) {
            fonts.Select(m_nHeight, m_nWidth, m_aFonts[piece.bBold]);
            DrawChartText(m_pie, hDC, x, label.ptText.y, piece.strText, m_pie.Look().LabelFont.bBold);
            x += label.bRight ? piece.nWidth : -piece.nWidth;
        }
        if (m_pie.m_HotSpots.bPointLabels) AddHotSpot(label);
    }
}

// From the rim to the anchor, and on to a text that had to move away.
void PieLabels::DrawLeader(HDC hDC, const SliceLabel& label) const
{
    const COLORREF back = m_pie.m_Colors.crGraphBack & 0xFFFFFF;
    SelectCachedPen(m_pie, hDC, PS_SOLID, 1, ColorOr(m_pie.m_crMinorGrid, back ? Rgb(0, 0, 0) : m_pie.m_Colors.crGraphFore));
    std::vector<POINT> line{label.ptRim, label.ptAnchor};
    const POINT anchor = label.ptAnchor, text = label.ptText;
    const int outward = label.bRight ? 1 : -1;
    if (m_bMoved)
        line.push_back(label.ptEnd);
    else if ((text.x - anchor.x) * outward > 0)
        line.push_back({text.x, anchor.y});
    else if (label.bUpper ? anchor.y > text.y + m_nHeight : anchor.y < text.y)
        line.push_back({anchor.x, label.bUpper ? text.y + m_nHeight : text.y});
    Polyline(hDC, line.data(), int(line.size()));
}

void PieLabels::AddHotSpot(const SliceLabel& label) const
{
    const int left = label.bRight ? label.ptText.x : label.ptText.x - label.nWidth;
    const RECT rc{left, label.ptText.y, left + label.nWidth, label.ptText.y + m_nHeight};
    m_pie.m_HotSpots.aPointLabels.Add({rc, CQHS_POINT, label.pSlice->nPoint, m_pie.GetSubsetShown()});
}

// ---- texts above and below the pie

void DrawSubsetTitle(PieChart& pie, HDC hDC)
{
    const int subset = pie.GetSubsetShown(), height = GetPieTextHeight(pie), width = GetPieTextWidth(pie);
    const FontChoice& font = pie.Look().LabelFont;
    const std::wstring title = pie.m_aSubsetLabels.GetAt(subset);
    const int x = (pie.m_rcPlot.left + pie.m_rcPlot.right) / 2, y = pie.m_rcPlot.top + Scale(pie.m_Picture.nLogicalWidth, 0.0016667f);
    const CSelected selected(hDC, CreateChartFont(pie, height, width, font));
    SetTextAlign(hDC, TA_CENTER | TA_TOP);
    DrawChartText(pie, hDC, x, y, title, font.bBold);
    if (!pie.m_HotSpots.bSubsetLabels) return;
    const int half = MeasureTextWidth(pie, {height, width, font, title}) / 2;
    pie.m_HotSpots.aLegend.Add({{x - half, y, x + half, y + height}, CQHS_SUBSET, subset, 0});
}

bool HasSmallSlices(const PieChart& pie)
{
    return !pie.m_Groups.aGrouped.empty() || !pie.m_Groups.aZero.empty();
}

void DrawSmallSlices(PieChart& pie, HDC hDC)
{
    constexpr std::size_t kTooLong = 200;
    struct Entry {
        std::wstring strText;
        int          nPoint;
    };
    const bool grouped = !pie.m_Groups.aGrouped.empty();
    const int subset = pie.GetSubsetShown();
    std::vector<Entry> entries{{App().LoadText(grouped ? kOtherText : kZeroDataText), -1}};
    std::wstring line = entries[0].strText;
    for (int position : grouped ? pie.m_Groups.aGrouped : pie.m_Groups.aZero) {
        const int point = int(pie.m_pSlicesInForce->GetAt(position - 1));
        std::wstring text = pie.m_Regional.sList + pie.m_aPointLabels.GetAt(point);
        if (grouped) text += L' ' + FormatSliceNumber(pie, pie.GetSliceValue(subset, point));
        line += text;
        if (line.size() >= kTooLong) return;
        entries.push_back({std::move(text), point});
    }

    int height = GetPieTextHeight(pie), width = GetPieTextWidth(pie);
    const FontChoice& font = pie.Look().LabelFont;
    const auto measure = [&](std::wstring_view text, int nExtraX) { return MeasureTextWidth(pie, {height, width, font, text, nExtraX}); };
    while (height > 1 && measure(line, 2) > pie.m_rcPlot.right - pie.m_rcPlot.left) {
        height = std::max(Scale(height, 0.9f), 1);
        width = std::max(Scale(width, 0.9f), 1);
    }
    int x = pie.m_rcPlot.left + width;
    const int y = pie.m_rcPlot.bottom - height - Scale(pie.m_Picture.nLogicalWidth, 0.005f);
    const CSelected selected(hDC, CreateChartFont(pie, height, width, font));
    SetTextAlign(hDC, TA_LEFT | TA_TOP);
    DrawChartText(pie, hDC, x, y, line, font.bBold);
    if (!pie.m_HotSpots.bPointLabels) return;
    for (const Entry& entry : entries) {
        const int end = x + measure(entry.strText, 0);
        if (entry.nPoint >= 0) pie.m_HotSpots.aPointLabels.Add({{x, y, end, y + height}, CQHS_POINT, entry.nPoint, subset});
        x = end;
    }
}
