#pragma once

#include <string>

class BaseGrph;
struct AutoRange;
struct AxisSettings;

// A value in the power of ten that the labels of its axis name, and names too.
std::wstring DataText(const BaseGrph& chart, double dValue, const AxisSettings& axis, const AutoRange& found);

// A Y value as the data table writes it.
std::wstring TableText(const BaseGrph& chart, int nSubset, double dValue);
