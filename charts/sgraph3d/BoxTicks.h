#pragma once

#include "charts/sgraph3d/BoxFit.h"
#include "charts/sgraph3d/SGraph3D.h"

#include <string>
#include <vector>

struct Tick {
    double       dPlace;  // along the axis, from its lower end
    int          nNumber; // from 0
    double       dValue;  // in units of the labels
    bool         bLabelled;
    std::wstring strLabel = {};
};

enum BoxAxisIndex { kAxisX, kAxisY, kAxisZ }; // as a host that writes labels knows them

// An axis of the box with its ticks as they were laid out.
struct BoxAxis {
    BoxAxisIndex         nIndex;
    AxisSettings&        settings;
    AutoRange&           found;
    AxisScale&           scale;
    int                  nHotSpot;
    const NCStringArray* pNames = nullptr; // points or subsets in place of numbers
    int                  nNameHotSpot = 0;
    std::vector<Tick>    aTicks = {};
    int                  nLongest = 0; // characters of its longest label

    bool   EndsAtBox() const { return settings.HasTicks() && !settings.HasLabels(); }
    double Reported(const Tick& tick) const; // the value of a label to the host
};

constexpr int kLowestElevation = -10; // from further below the texts on the floor are not shown

BoxAxis ListTicks(SGraph3D& chart, BoxAxisIndex nAxis); // asks the host for labels where it writes them

BoxMargins MeasureBoxTexts(SGraph3D& chart);
