#pragma once

#include "axes/BaseGrph.h"

// Labels of points, and the columns of the data table below them: every point, or one in some, at the
// place of its point on the X axis. Counted from 1.
class PointColumns {
public:
    explicit PointColumns(const BaseGrph& chart);

    int    Count() const { return m_nCount; }
    int    PointAt(int nColumn) const; // number among all points; -1 past the last
    double Distance() const { return m_dDistance; } // between columns, logical units
    double OffsetOf(double nColumn) const // from the start of the axis
    {
        return (nColumn - m_chart.m_XScale.dMin / m_dStep) * m_dDistance - m_nShift;
    }
    int XOf(double nColumn) const;

private:
    const BaseGrph& m_chart;
    double m_dStep;     // points from column to column
    double m_dDistance;
    int    m_nFirst;    // place of the first column's point among those shown
    int    m_nShift = 0;
    int    m_nCount;
};
