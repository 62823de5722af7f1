#pragma once

#include <windows.h>

#include <vector>

// Work space of the picture players, kept between paints.
struct PlaybackTables {
    std::vector<POINT> aPoints; // points of the record being played
};
