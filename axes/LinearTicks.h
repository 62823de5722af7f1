#pragma once

#include "axes/AxisRef.h"

// Walks along the ticks of a linear scale from its lower end. Positions are the caller's:
//
//     double y = band.bottom - ticks.FirstOffset();
//     for (; y > top; y -= ticks.PixelStep(), ticks.Next())
class LinearTicks {
public:
    // dStep: one of the steps of the scale. Ticks are multiples of it, or count from the lower end.
    LinearTicks(const LabelUnits& units, double dStep, bool bFromLowerEnd);

    float  FirstOffset() const { return m_fFirstOffset; }
    double PixelStep() const { return m_dStep / 100.0 * m_units.dScale; }
    bool   IsMajor() const;
    double Value() const; // label value before inversion
    void   Next() { m_dTick += m_dStep; }

    // Whether a walk between these positions ends soon and stays near the picture.
    bool IsWalkable(double dFrom, double dTo, int nPictureSize) const;

private:
    const LabelUnits& m_units;
    double m_dStep;
    double m_dStart;
    double m_dTick; // hundredths of a unit
    float  m_fFirstOffset;
};
