#pragma once

struct AxisSettings;

// The range that an axis covers, from the first value found to the ends that people see.
struct ValueRange {
    double lo = 1e308; // empty until a value is added
    double hi = -1e308;

    void Add(double value)
    {
        if (value < lo) lo = value;
        if (value > hi) hi = value;
    }
    void Add(const ValueRange& range)
    {
        if (range.lo < lo) lo = range.lo;
        if (range.hi > hi) hi = range.hi;
    }
    bool   IsEmpty() const { return lo >= 1e307 || hi <= -1e307; }
    double Extent() const { return hi - lo; }

    void ApplyManualEnds(const AxisSettings& settings);
    void Order();
    void WidenIfFlat(); // by a tenth to both sides
    void Scale(double factor) { lo *= factor, hi *= factor; }
    bool SuitsLogarithm(int nLogMode) const;
    void TakeLogarithm();

    // Percent of the extent at both ends that are not manual. Neither end crosses zero, or the given
    // lowest value, unless the settings say so.
    void AddMargin(const AxisSettings& settings, double dExtent, double dLowest = 0.0);
};

// Puts manual ends that leave no room between them in order and apart.
void RepairManualEnds(AxisSettings& settings);
ValueRange ManualRange(const AxisSettings& settings);

// The power of ten that labels leave out, 0 none: for ends above 99000, or both below 0.01.
int FindExponent(const ValueRange& range, int nExponentMode);
