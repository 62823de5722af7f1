#pragma once

#include "axes/OpenTime.h"
#include "axes/ValueRange.h"

#include <vector>

class BaseGrph;
struct AutoRange;
struct AxisSettings;
struct DataColumn;

// Finds the ranges of all axes from the data, in one pass a stacked Y axis. The X axes take in values
// with every pass and are finished in the last.
class AutoScaler {
public:
    explicit AutoScaler(BaseGrph& chart);
    bool Run(); // false: a range has no extent

private:
    // One scale on its way from values to its AutoRange.
    struct Working {
        AxisSettings* pSettings;
        AutoRange*    pFound;
        bool          bInUse = true;
        bool          bOwnSubsets = true; // else it follows the opposite scale
        bool          bDefaults = false;  // without values: the manual ends stand in
        ValueRange    range = {};
        ValueRange    leftOut = {}; // of nights and weekends that the X axis leaves out; it counts when there is no other
    };

    bool IsX(const Working& scale) const { return &scale == &m_X || &scale == &m_TX; }
    const Working& ScaleOfLimits() const { return m_RY.bOwnSubsets && !m_bAnyLeft ? m_RY : m_Y; } // the right one where all subsets are there
    DataColumn& ColumnOf(const Working& scale) const;

    bool ScaleAxis(int nAxis);
    void StartPass(int nAxis);
    void SettleBusinessHours();
    bool HasTimesOfDay() const;

    // Values
    void GatherValues();
    void GatherSubset(int nSubset);
    void FindHalfXStep(bool bTop);

    // From the range of the values to the range of the axis, in data units
    bool SettleRange(Working& scale);
    void ReplaceEmptyRange(Working& scale);
    void TakeOutExponent(Working& scale);
    void RescaleData(Working& scale, double dFactor);
    void SettleZ();
    void SettleStackedRange(const Working& scale);

    // The finished ranges
    void StoreRange(Working& scale);
    void MakeRoomForLimits();
    void AddMargins();
    void MirrorAndWriteBack(Working& scale, const Working& opposite);
    bool HaveExtents();

    BaseGrph& m_chart;
    int m_nAxis = 0;
    bool m_bLast = false;
    bool m_bAnyLeft = false; // a subset has the left Y scale
    OpenTime m_time; // of the X axis
    Working m_X, m_TX, m_Y, m_RY;
    std::vector<Working*> m_aScales; // that this pass finishes
    ValueRange m_z;    // of this pass
    ValueRange m_allZ;
};
