#pragma once

#include "annot/FigureTypes.h"
#include "axes/BaseGrph.h"
#include "axes/ClampBox.h"
#include "plot/PlotFrame.h"

#include <optional>

// A graph annotation that can be drawn.
struct Figure {
    int               nIndex; // in the lists
    int               nType;  // without the side of its scale
    const FigureType& type;
    bool              bRight;
    POINT             pt;
};

// Goes through the annotations of one Y axis in the order of their lists, for reserving room as for drawing.
class FigureWalk {
public:
    FigureWalk(const BaseGrph& chart, AxisPos pos);

    template <class Visit> void ForEach(Visit visit) const
    {
        for (int n = 0; n < m_list.aX.GetSize() && !m_chart.m_Picture.bStopDrawing; ++n)
            if (const std::optional<Figure> figure = Find(n)) visit(*figure);
    }

    std::optional<Figure> Find(int nIndex) const;
    std::optional<POINT>  PlaceOf(Pair values, bool bRight) const; // nothing for values that are no numbers

private:
    bool IsInRange(Pair values, bool bRight) const;

    const BaseGrph&         m_chart;
    const GraphAnnotations& m_list;
    const AxisPos           m_pos;
    const AxisMap           m_left, m_right;
    const ClampBox          m_box;
};

// Half sizes of a figure, of its arrow head, and of the room that texts leave it.
HalfSize FindFigureSize(BaseGrph& chart, const FigureType& type);
HalfSize FindBarbSize(const BaseGrph& chart, const FigureType& type);
HalfSize FindFigureRoom(const BaseGrph& chart, const FigureType& type);
POINT    MoveToTip(const BaseGrph& chart, const Figure& figure, HalfSize size); // where tips are to touch the point

void ReserveFigures(BaseGrph& chart); // once in a pass, before any text is placed
