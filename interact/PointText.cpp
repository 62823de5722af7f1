#include "interact/PointText.h"

#include "axes/AutoDates.h"
#include "axes/AxisMap.h"
#include "axes/DataText.h"
#include "axes/MethodTable.h"
#include "axes/NumberText.h"
#include "axes/SerialDate.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "interact/Drag.h"
#include "interact/HotSpots.h"
#include "interact/InvertingDC.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

#include <algorithm>
#include <cmath>

namespace {

enum { kX = 1, kY = 2 }; // m_Cursor.nPromptStyle holds one or both

// The values at a point of the window: those of the data point there, else of the place itself.
class PointText {
public:
    PointText(BaseGrph& chart, POINT place) : m_chart(chart), m_place{double(place.x), double(place.y)} {}

    void AddDataPoint(int nSubset, int nPoint)
    {
        const int axis = m_chart.AxisNumber(FindAxisDrawing(m_chart, nSubset).value_or(AxisPos{}));
        const ScaleSides sides = FindScaleSides(m_chart, axis, nSubset);
        const int cell = m_chart.DataCell(nSubset, nPoint);
        const double x = !m_chart.m_bPointXAxis ? m_chart.m_XData.GetAt(cell) : HasPointDates(sides) ? DateOfPoint(m_chart, nPoint) : nPoint;
        AddX(x, sides.bTopX, m_chart.m_bPointXAxis && !sides.bTopX);
        AddY(m_chart.m_YData.GetAt(cell), axis, sides.bRightY);
    }

    void AddPolarPlace()
    {
        const Pair values = AxisMap(m_chart, AxisPos{}, {}, false).ToValues(m_place);
        if (Style() & kX) Add(FormatPrompt(m_chart, values.x));
        if (Style() & kY) AddNumber(values.y, m_chart.m_aYAxis[0], m_chart.m_aYFound[0]);
    }

    void AddPlace()
    {
        const AxisPos pos = FindAxisAt(m_chart, ToInt(m_place.y)).value_or(AxisPos{});
        const ScaleSides sides{!m_chart.m_aYScale[pos].bInUse, !m_chart.m_XScale.bInUse};
        const Pair values = AxisMap(m_chart, pos, sides, m_chart.m_bRotated).ToValues(m_place);
        const double x = sides.bTopX ? values.x : PointAtPlace(m_chart, values.x);
        AddX(HasPointDates(sides) ? DateOfPoint(m_chart, std::max(std::min(ToInt(std::round(x)), m_chart.m_nPoints), 1) - 1) : x, sides.bTopX, false);
        AddY(values.y, m_chart.AxisNumber(pos), sides.bRightY);
        if (IsContourMethod(m_chart.m_anPlottingMethod[0].inForce)) AddContour(values);
    }

    const std::wstring& Text() const { return m_text; }

private:
    int Style() const { return m_chart.m_Cursor.nPromptStyle; }
    bool HasPointDates(ScaleSides sides) const { return m_chart.m_bPointXAxis && m_chart.m_DateAxis.nMode && !sides.bTopX; }

    void Add(const std::wstring& text)
    {
        if (!m_text.empty()) m_text += m_chart.m_Regional.sList;
        m_text += text;
    }

    void AddNumber(double dValue, const AxisSettings& axis, const AutoRange& found)
    {
        Add(found.nLabelExponent ? DataText(m_chart, dValue, axis, found) : FormatPrompt(m_chart, dValue));
    }

    // Points count from 1.
    void AddX(double x, bool bTop, bool bNumber)
    {
        if (!(Style() & kX)) return;
        if (!bTop && m_chart.m_DateAxis.nMode) return Add(FormatDateValue(m_chart, x));
        if (IsXNegated(m_chart, bTop)) x = -x;
        if (bNumber) return Add(FormatPrompt(m_chart, x + 1));
        AddNumber(x, bTop ? m_chart.m_TXAxis : m_chart.m_XAxis, bTop ? m_chart.m_TXFound : m_chart.m_XFound);
    }

    void AddY(double y, int nAxis, bool bRight)
    {
        if (!(Style() & kY)) return;
        const AxisSettings& axis = (bRight ? m_chart.m_aRYAxis : m_chart.m_aYAxis)[std::size_t(nAxis)];
        AddNumber(axis.bInvert ? -y : y, axis, (bRight ? m_chart.m_aRYFound : m_chart.m_aYFound)[std::size_t(nAxis)]);
    }

    // The next grid point at or beyond the place, whichever way the grid runs: rows by Y, columns by X.
    void AddContour(Pair values)
    {
        const auto next = [](int count, auto value, double place) {
            int found = 0;
            for (int n = 1; n < count; ++n)
                if (value(n) >= place && (value(n) < value(found) || !(value(found) >= place))) found = n;
            return found;
        };
        const int row = next(m_chart.m_nSubsets, [&](int n) { return m_chart.m_YData.GetAt(m_chart.DataCell(n, 0)); }, values.y);
        const int column = next(m_chart.m_nPoints, [&](int n) { return m_chart.m_XData.GetAt(m_chart.DataCell(row, n)); }, values.x);
        Add(FormatPrompt(m_chart, m_chart.m_ZData.GetAt(m_chart.DataCell(row, column))));
    }

    BaseGrph& m_chart;
    const Pair m_place;
    std::wstring m_text;
};

// Between separate bands there is nothing to read.
bool IsOverBand(const BaseGrph& chart, POINT pt)
{
    return chart.m_nMultiAxesStyle != 1 || (ToLogical(chart, pt) && FindAxisAt(chart, pt.y));
}

} // namespace

std::wstring FormatValue(const RBaseEnt& chart, double dValue)
{
    std::wstring text = FixedText(dValue, chart.Look().nNumericPrecision);
    LocalizeDecimalPoint(chart, text);
    return text;
}

std::wstring FormatPrompt(const RBaseEnt& chart, double dValue)
{
    constexpr std::size_t kMost = 25;
    std::wstring text = FormatValue(chart, dValue);
    if (text.size() <= kMost) return text;
    wchar_t power[kMost + 1];
    swprintf(power, std::size(power), L"%.*e", chart.Look().nNumericPrecision, dValue);
    text = power;
    LocalizeDecimalPoint(chart, text);
    return text;
}

std::wstring FormatDateValue(const BaseGrph& chart, double dValue)
{
    return chart.FormatDateTime(DecipherSerialDate(dValue, chart.m_DateAxis.nMode));
}

CFont CreatePromptFont(const RBaseEnt& chart)
{
    const int height = Scale(GetSystemMetrics(SM_CYMENU) / 1.5, chart.m_FontFactors.fPrompt);
    return CreateChartFont(chart, height, 0, FontChoice{chart.Look().LabelFont.strFace});
}

// Over a bitmap or gradient the desk has no colour.
void SetPromptColors(const RBaseEnt& chart, HDC hDC)
{
    const bool picture = chart.m_Colors.crDeskBack == kNoFill;
    SetBkMode(hDC, OPAQUE);
    SetTextColor(hDC, picture ? RGB(255, 255, 255) : chart.m_Colors.crDeskFore & 0xFFFFFF);
    SetBkColor(hDC, picture ? RGB(0, 0, 0) : chart.m_Colors.crDeskBack & 0xFFFFFF);
}

std::optional<std::wstring> BaseGrph::GetDataPointText(POINT pt)
{
    const HotSpot hit = HitTest(*this, pt);
    if (!ToLogical(*this, pt) || !PtInRect(&m_rcPlot, pt) || !PositionsInUse()) return {};
    if (hit.nType == CQHS_ANNOTATION || hit.nType == CQHS_XAXISANNOTATION || hit.nType == CQHS_YAXISANNOTATION) return {};
    PointText text(*this, pt);
    if (hit.nType == CQHS_DATAPOINT)
        text.AddDataPoint(hit.nData1, hit.nData2);
    else if (IsType(CQO_PGRAPH))
        text.AddPolarPlace();
    else
        text.AddPlace();
    return text.Text();
}

// Blanks wipe the end of a longer text from before. The lines on the window lie over the text.
void ShowPointText(BaseGrph& chart, POINT pt)
{
    if (!chart.m_Input.bMousePointText || !chart.HasGraph() || !IsOverBand(chart, pt)) return;
    const std::optional<std::wstring> text = chart.GetDataPointText(pt);
    const HWND hWnd = ShowingWindow(chart);
    if (!text || !hWnd) return;
    const auto invertDrag = [&] {
        if (chart.m_pDrag) chart.m_pDrag->Invert(CInvertingDC(chart));
    };
    invertDrag();
    {
        const CWindowDC dc(hWnd);
        const CSaveDC saved(dc);
        const CSelected font(dc, CreatePromptFont(chart));
        SetPromptColors(chart, dc);
        constexpr int kMargin = 6, kTop = 3;
        RECT window{};
        GetClientRect(hWnd, &window);
        const std::wstring blanks(5, L' '), line = chart.m_nMouseTextLocation == 1 ? blanks + *text : *text + blanks;
        SetTextAlign(dc, chart.m_nMouseTextLocation == 1 ? TA_RIGHT : TA_LEFT);
        TextOutW(dc, chart.m_nMouseTextLocation == 1 ? window.right - kMargin : kMargin, kTop, line.c_str(), int(line.size()));
    }
    invertDrag();
}

bool OpenPointText(BaseGrph& chart, POINT pt)
{
    if (!chart.m_Input.bDblClkPointText || !chart.HasGraph()) return false;
    const std::optional<std::wstring> text = chart.GetDataPointText(pt);
    if (!text) return false;
    constexpr UINT kCommand = 30684; // nobody takes it
    RECT rc{};
    GetWindowRect(chart.GetSafeHwnd(), &rc);
    COwnerDrawMenu& menu = chart.m_menuPointText;
    if (!menu.CreatePopupMenu()) return false;
    AppendMenuW(menu, MF_OWNERDRAW, kCommand, text->c_str());
    menu.TrackPopupMenu(TPM_LEFTALIGN | TPM_LEFTBUTTON, {rc.left + pt.x, rc.top + pt.y}, chart, rc);
    menu.DestroyMenu();
    return true;
}
