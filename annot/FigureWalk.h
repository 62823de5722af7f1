#pragma once

#include "annot/FigureTypes.h"
#include "axes/BaseGrph.h"
#include "axes/ClampBox.h"
#include "plot/PointFrame.h"

#include <optional>

// A graph annotation that can be drawn.
struct Figure {
    int               nIndex; // in the lists
    int               nType;  // without the side of its scale
    const FigureType& type;
    bool              bRight;
    POINT             pt;
};

// The annotations of a chart, or of one Y axis, with their places in the picture: in the order of their lists,
// for reserving room as for drawing.
class FigurePlaces {
public:
    FigurePlaces(const RBaseEnt& chart, const RECT& rcBand) : m_rcBand(rcBand), m_owner(chart) {}
    virtual ~FigurePlaces() = default;

    template <class Visit> void ForEach(Visit visit) const
    {
        for (int n = 0; n < m_owner.m_GraphAnnotations.aX.GetSize() && !m_owner.m_Picture.bStopDrawing; ++n)
            if (const std::optional<Figure> figure = Find(n)) visit(*figure);
    }

    virtual std::optional<Figure> Find(int nIndex) const = 0;
    virtual std::optional<POINT>  PlaceOf(Pair values, bool bRight) const = 0; // nothing where two values are no place

    const RECT m_rcBand; // where they show

private:
    const RBaseEnt& m_owner;
};

using FigureLists = std::vector<std::unique_ptr<FigurePlaces>>;

class FigureWalk : public FigurePlaces {
public:
    FigureWalk(const BaseGrph& chart, AxisPos pos);

    std::optional<Figure> Find(int nIndex) const override;
    std::optional<POINT>  PlaceOf(Pair values, bool bRight) const override;

private:
    bool IsInRange(Pair values, bool bRight) const;

    const BaseGrph&         m_chart;
    const GraphAnnotations& m_list;
    const AxisPos           m_pos;
    const AxisMap           m_left, m_right;
    const ClampBox          m_box;
};

// Half sizes of a figure, of its arrow head, and of the room that texts leave it.
HalfSize FindFigureSize(const RBaseEnt& chart, const FigureType& type, int nSymbolSize); // nSymbolSize: setting of data symbols
HalfSize FindBarbSize(const RBaseEnt& chart, const FigureType& type);
HalfSize FindFigureRoom(const RBaseEnt& chart, const FigureType& type);
POINT    MoveToTip(const RBaseEnt& chart, const Figure& figure, HalfSize size); // where tips are to touch the point

void ReserveFigures(RBaseEnt& chart, const FigureLists& lists, int nSymbolSize); // once in a pass, before any text is placed
