#pragma once

#include "core/FieldPlace.h"

#include <span>

constexpr int kReadOnly = -1;

// One row: the id of a property, and the field that it stands for.
struct Property {
    unsigned nId;
    FieldPlace place;
    int nLimit = 0; // most characters of a text, or kReadOnly

    void* Locate(RBaseEnt& chart) const { return place.pLocate(chart); }
    template <class T> T& In(RBaseEnt& chart) const { return *static_cast<T*>(Locate(chart)); }
    bool IsReadOnly() const { return nLimit == kReadOnly; }
};

// The row of an id for a chart's type, or null.
const Property* FindProperty(const RBaseEnt& chart, unsigned nId);

bool HoldsTexts(const RBaseEnt& chart, unsigned nId);

std::span<const Property> ChartProperties();
std::span<const Property> GraphProperties();
std::span<const Property> PieProperties();
std::span<const Property> SurfaceProperties();

int TickAxis(const RBaseEnt& c);   // of the limits on ticks, which a polar graph has once
int Background(const RBaseEnt& c); // of the graph area: one an axis, or the first for all
