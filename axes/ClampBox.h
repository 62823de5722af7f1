#pragma once

#include "axes/AxisMap.h"

constexpr int kMetafileLimit = 30000; // positions are 16 bits wide there

// A point in the picture.
struct PlacedPoint {
    POINT pt{};
    bool  bInside = false; // where its values put it, not held at an edge
};

// Positions are held within this rectangle, beyond which they would leave the numbers of a metafile.
struct ClampBox {
    double dLeft, dTop, dRight, dBottom;
    int    nMargin; // distance from the edge at which held positions stand

    PlacedPoint Place(Pair place) const;
};

// That of the data of an axis.
ClampBox MakeClampBox(const BaseGrph& chart, AxisPos pos);
