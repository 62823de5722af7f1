#pragma once

#include "core/RBaseEnt.h"

#include <type_traits>

// How a field is kept, and with it what reaches it: property functions and the saved state.
enum class FieldKind : BYTE {
    integer, // int, colour or handle: CQnset, CQnget
    byte,    // a switch of one byte, likewise
    word,
    text, // CQszset
    single,
    number,
    block, // a record: these three and the lists by CQvset
    singles,
    numbers,
    uints,
    values,
    texts,
    rects,
};

constexpr bool IsList(FieldKind kind)
{
    return kind >= FieldKind::singles;
}
constexpr bool IsInteger(FieldKind kind)
{
    return kind <= FieldKind::word;
}

struct FieldPlace {
    FieldKind kind;
    int nSize; // bytes of a block
    void* (*pLocate)(RBaseEnt& chart);
};

template <class T> constexpr FieldKind KindOf()
{
    if constexpr (std::is_same_v<T, BYTE>) return FieldKind::byte;
    else if constexpr (std::is_same_v<T, WORD>) return FieldKind::word;
    else if constexpr (std::is_pointer_v<T> || std::is_integral_v<T>) return FieldKind::integer;
    else if constexpr (std::is_same_v<T, float>) return FieldKind::single;
    else if constexpr (std::is_same_v<T, double>) return FieldKind::number;
    else if constexpr (std::is_same_v<T, std::wstring>) return FieldKind::text;
    else if constexpr (std::is_same_v<T, NCFloatArray>) return FieldKind::singles;
    else if constexpr (std::is_same_v<T, NCDoubleArray>) return FieldKind::numbers;
    else if constexpr (std::is_same_v<T, NCUIntArray>) return FieldKind::uints;
    else if constexpr (std::is_same_v<T, NCDWordArray>) return FieldKind::values;
    else if constexpr (std::is_same_v<T, NCStringArray>) return FieldKind::texts;
    else if constexpr (std::is_same_v<T, CRectArray>) return FieldKind::rects;
    else {
        static_assert(std::is_trivially_copyable_v<T>, "a record crosses the interface as its bytes");
        return FieldKind::block;
    }
}

template <class Chart, class Field> constexpr FieldPlace PlaceOf(Field)
{
    using T = std::remove_reference_t<decltype(Field{}(std::declval<Chart&>()))>;
    return {KindOf<T>(), int(sizeof(T)), [](RBaseEnt& chart) -> void* { return &Field{}(static_cast<Chart&>(chart)); }};
}

// Entries that fields of one axis or one table belong to.
inline int Axis(const RBaseEnt& c)
{
    return std::clamp(c.m_nWorkingAxis, 0, kAxes - 1);
}
inline int Table(const RBaseEnt& c)
{
    return std::clamp(c.m_nWorkingTable, 0, kTables - 1);
}

// The place of a field in the chart c; each table says which Chart it is about.
#define FIELD(...) PlaceOf<Chart>([](Chart & c) -> auto& { return __VA_ARGS__; })
#define AT(...) FIELD(c.__VA_ARGS__)
