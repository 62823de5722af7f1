#pragma once

#include "props/PropertyTable.h"

// Calls f with the list of numbers that a property stands for. Lists of texts are none.
template <class F> void WithNumbers(const Property& property, RBaseEnt& chart, F f)
{
    switch (property.place.kind) {
    case FieldKind::singles: return f(property.In<NCFloatArray>(chart));
    case FieldKind::numbers: return f(property.In<NCDoubleArray>(chart));
    case FieldKind::uints: return f(property.In<NCUIntArray>(chart));
    case FieldKind::values: return f(property.In<NCDWordArray>(chart));
    default: return;
    }
}

template <class List> using ElementOf = std::remove_cvref_t<decltype(std::declval<List&>().GetAt(0))>;
