#pragma once

#include <vector>

// Places on a line for labels that want to stand at others, in their order and at least so far apart: each as near
// to its own as the others allow. None leaves the room between low and high while that holds all.
std::vector<double> SpreadApart(const std::vector<double>& wanted, double distance, double low, double high);
