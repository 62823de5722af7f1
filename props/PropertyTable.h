#pragma once

#include "core/RBaseEnt.h"

#include <span>
#include <type_traits>

// How a property is kept, and with it the functions that reach it.
enum class PropertyKind : BYTE {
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

constexpr bool IsList(PropertyKind kind)
{
    return kind >= PropertyKind::singles;
}
constexpr bool IsInteger(PropertyKind kind)
{
    return kind <= PropertyKind::word;
}

struct FieldPlace {
    PropertyKind kind;
    int nSize; // bytes of a block
    void* (*pLocate)(RBaseEnt& chart);
};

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

std::span<const Property> ChartProperties();
std::span<const Property> GraphProperties();
std::span<const Property> PieProperties();
std::span<const Property> SurfaceProperties();

// Entries that properties of one axis or one table address. A loaded state can hold any number.
inline int Axis(const RBaseEnt& c)
{
    return std::clamp(c.m_nWorkingAxis, 0, kAxes - 1);
}
inline int Table(const RBaseEnt& c)
{
    return std::clamp(c.m_nWorkingTable, 0, kTables - 1);
}
int Background(const RBaseEnt& c); // of the graph area: one an axis, or the first for all

template <class T> constexpr PropertyKind KindOf()
{
    if constexpr (std::is_same_v<T, BYTE>) return PropertyKind::byte;
    else if constexpr (std::is_same_v<T, WORD>) return PropertyKind::word;
    else if constexpr (std::is_pointer_v<T> || std::is_integral_v<T>) return PropertyKind::integer;
    else if constexpr (std::is_same_v<T, float>) return PropertyKind::single;
    else if constexpr (std::is_same_v<T, double>) return PropertyKind::number;
    else if constexpr (std::is_same_v<T, std::wstring>) return PropertyKind::text;
    else if constexpr (std::is_same_v<T, NCFloatArray>) return PropertyKind::singles;
    else if constexpr (std::is_same_v<T, NCDoubleArray>) return PropertyKind::numbers;
    else if constexpr (std::is_same_v<T, NCUIntArray>) return PropertyKind::uints;
    else if constexpr (std::is_same_v<T, NCDWordArray>) return PropertyKind::values;
    else if constexpr (std::is_same_v<T, NCStringArray>) return PropertyKind::texts;
    else if constexpr (std::is_same_v<T, CRectArray>) return PropertyKind::rects;
    else {
        static_assert(std::is_trivially_copyable_v<T>, "a record crosses the interface as its bytes");
        return PropertyKind::block;
    }
}

template <class Chart, class Field> constexpr FieldPlace PlaceOf(Field)
{
    using T = std::remove_reference_t<decltype(Field{}(std::declval<Chart&>()))>;
    return {KindOf<T>(), int(sizeof(T)), [](RBaseEnt& chart) -> void* { return &Field{}(static_cast<Chart&>(chart)); }};
}

// The place of a field in the chart c; each table says which Chart it is about.
#define FIELD(...) PlaceOf<Chart>([](Chart & c) -> auto& { return __VA_ARGS__; })
#define AT(...) FIELD(c.__VA_ARGS__)
