#pragma once

#include "core/FieldPlace.h"

#include <optional>

class CStateWalk;

// Which states hold a row, and for which axes or table annotations it is repeated.
struct RowScope {
    enum Kind : BYTE { always, fullOnly, partialOnly, axes, tables } kind = always;
    int nFirst = 0, nLast = 0;
};
constexpr RowScope kFullOnly{RowScope::fullOnly};       // data and what belongs to them
constexpr RowScope kPartialOnly{RowScope::partialOnly}; // what a full state holds elsewhere
constexpr RowScope Axes(int nFirst, int nLast)
{
    return {RowScope::axes, nFirst, nLast};
}
constexpr RowScope Tables(int nFirst, int nLast)
{
    return {RowScope::tables, nFirst, nLast};
}

// One row of a saved state: the first version that has it, and the field, whose type says how it is
// written. Fields of one axis or one table are those of Axis(c) and Table(c), as in the property table.
//
//     {0, AT(m_strMainTitle)},
//     {3017, AT(m_nSeparatorChar), 124},           what older states get; lists are emptied
//     {6031, AT(m_Print.nDpi), LimitPrintDpi},     a bound for what is loaded
//     {3018, kTable, Tables(0, 0)},                other rows, repeated
//     {3000, WalkPalettes},                        whatever is not a field: see CStateWalk
struct StateRow {
    using Limit = int (*)(int nValue, int nOld);
    using Step = void (*)(CStateWalk& walk, RBaseEnt& chart);

    constexpr StateRow(unsigned since, FieldPlace field, RowScope rowScope = {}) : nSince(since), place(field), scope(rowScope) {}
    constexpr StateRow(unsigned since, FieldPlace field, int nAbsent, Limit limit = nullptr) : nSince(since), place(field), absent(nAbsent), pLimit(limit) {}
    constexpr StateRow(unsigned since, FieldPlace field, Limit limit) : nSince(since), place(field), pLimit(limit) {}
    constexpr StateRow(unsigned since, Step step) : nSince(since), pStep(step) {}
    template <int N> constexpr StateRow(unsigned since, const StateRow (&rows)[N], RowScope rowScope) : nSince(since), scope(rowScope), pRows(rows), nRows(N)
    {
    }

    unsigned           nSince;
    FieldPlace         place{};
    RowScope           scope;
    std::optional<int> absent;
    Limit              pLimit = nullptr;
    Step               pStep = nullptr;
    const StateRow*    pRows = nullptr;
    int                nRows = 0;
};
