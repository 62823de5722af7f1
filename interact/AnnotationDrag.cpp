#include "axes/AxisMap.h"
#include "axes/NumberText.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "interact/GraphDrags.h"
#include "interact/HotSpots.h"
#include "interact/UserChange.h"

namespace {

constexpr int kRightScale = 1000;

bool IsMovableText(int nType)
{
    const int type = nType % kRightScale;
    return (nType < 2 * kRightScale && type == 37) || (nType < 2 * kRightScale && type >= 187 && type <= 192);
}

// What follows the place of a text like |H12.5|3|Peak. The text itself may hold further separators, and keeps its angle.
std::wstring WithoutPlace(const std::wstring& text, wchar_t separator)
{
    if (text.empty() || text[0] != separator || text.starts_with(std::wstring{separator, L'a'})) return text;
    if (text.size() < 2 || (text[1] != L'H' && text[1] != L'V')) return text.size() < 2 ? std::wstring() : text.substr(2);
    std::size_t end = 0;
    for (int n = 0; n < 2; ++n) {
        const std::size_t next = text.find(separator, end + 1);
        if (next == std::wstring::npos) break;
        end = next;
    }
    return text.substr(end + 1);
}

// Moves a text by writing its place in front of it; the annotation's own X and Y stay.
class AnnotationDrag : public CDrag {
public:
    AnnotationDrag(BaseGrph& chart, int nAnnotation) : m_chart(chart), m_ptStart(chart.m_Input.ptMouse)
    {
        const GraphAnnotations& all = chart.m_GraphAnnotations;
        const std::wstring text = all.aText.GetStringAt(nAnnotation);
        DragState& drag = chart.m_Drag;
        drag.bAnnotation = 1;
        drag.nAnnotation = nAnnotation;
        drag.nAnnotationAxis = int(all.aAxis.GetAt(nAnnotation));
        drag.bAnnotationRightScale = int(all.aType.GetAt(nAnnotation)) >= kRightScale;
        drag.bAnnotationPrefix = text.size() > 1 && text[0] == m_chart.Separator() && std::wstring_view(L"VsSmMdDeE").find(text[1]) != std::wstring_view::npos;
    }

    Result MoveTo(UINT, POINT pt) override
    {
        m_bMoved |= pt.x != m_ptStart.x || pt.y != m_ptStart.y;
        if (!m_bMoved) return Result::Done; // Windows tells of moves that were none, as when a window comes up
        const DragState& drag = m_chart.m_Drag;
        const int position = m_chart.m_aAxesInUse.Find(unsigned(drag.nAnnotationAxis));
        if (drag.nAnnotation >= m_chart.m_GraphAnnotations.aType.GetSize() || !m_chart.PositionsInUse()) {
            GiveUpDrag(m_chart);
            return Result::PassOn;
        }
        POINT place = Limit(pt, AxisPos{std::max(position, 0)});
        if (!ToLogical(m_chart, place)) return Result::Done;
        const AxisPos pos = m_chart.HasAxisGroups() ? AxisPos{std::max(position, 0)} : FindNearestAxis(m_chart, place.y);
        const AxisMap map(m_chart, pos, {drag.bAnnotationRightScale != 0, false}, m_chart.m_bRotated);
        Pair values = map.ToValues({double(place.x), double(place.y)});
        if (map.IsBackToBack() && place.x < map.Middle() && !map.Y().bLog) values.y = 2 * map.Y().dMin - values.y;

        NCStringArray& texts = m_chart.m_GraphAnnotations.aText;
        const std::wstring text = texts.GetStringAt(drag.nAnnotation), s(1, m_chart.Separator());
        texts.SetAtGrow(drag.nAnnotation, s + (drag.bAnnotationPrefix ? L'V' : L'H') + SignificantText(PointAtPlace(m_chart, values.x), 15) + s + SignificantText(values.y, 15) + s + WithoutPlace(text, m_chart.Separator()));
        if (ShowUserChange(m_chart)) UpdateChartWindow(m_chart);
        return Result::Done;
    }

    Result Drop(UINT, POINT) override
    {
        Notify(m_chart, CQN_ANNOTATIONMOVED);
        GiveUp();
        return Result::Done;
    }

    void GiveUp() override { m_chart.m_Drag.bAnnotation = m_chart.m_Drag.nAnnotation = 0; } // the text stays where it is

private:
    // The text stays within the band of its axis.
    POINT Limit(POINT pt, AxisPos pos) const
    {
        RECT band = m_chart.m_aYScale[pos].rcBand;
        const int width = m_chart.m_TextSizes.nTextWidth, height = m_chart.m_TextSizes.nTextHeight;
        band = ToClient(m_chart, RECT{band.left + width, band.top + height, band.right - 2 * width, band.bottom - height / 8});
        return {std::max(std::min(pt.x, band.right + 1), band.left - 1), std::max(std::min(pt.y, band.bottom + 1), band.top - 2)};
    }

    BaseGrph& m_chart;
    const POINT m_ptStart;
    bool m_bMoved = false;
};

} // namespace

// The text is that under the mouse when it moved last, with which the pointer has shown that it can be taken.
bool StartAnnotationDrag(BaseGrph& chart)
{
    if (chart.m_pDrag || !chart.m_GraphAnnotations.bMovable) return false;
    const HotSpot hit = HitTest(chart, chart.m_Input.ptMouse);
    if (hit.nType != CQHS_ANNOTATION || !IsMovableText(int(chart.m_GraphAnnotations.aType.GetAt(hit.nData1)))) return false;
    StartDrag(chart, std::make_shared<AnnotationDrag>(chart, hit.nData1));
    return true;
}
