#pragma once

#include <windows.h>

#include <array>
#include <cstddef>

constexpr int kAxes = 16;   // left Y axes of a chart, and as many right ones
constexpr int kExtraXAxes = 5; // of a scientific graph, below and above the plot each
constexpr int kTables = 60; // table annotations of a chart

// A table with one entry for each axis number, or for each table annotation.
template <class T> using PerAxis = std::array<T, kAxes>;
template <class T> using PerTable = std::array<T, kTables>;

template <class T, std::size_t N> constexpr std::array<T, N> Filled(T value)
{
    std::array<T, N> all{};
    all.fill(value);
    return all;
}

// Place of an axis among those in use, from the top down. It differs from the axis number
// as soon as an axis is hidden, so it is a type of its own.
enum class AxisPos : int {};

template <class T> class PerPosition {
public:
    T& operator[](AxisPos pos) { return m_a[std::size_t(pos)]; }
    const T& operator[](AxisPos pos) const { return m_a[std::size_t(pos)]; }
    auto begin() { return m_a.begin(); }
    auto end() { return m_a.end(); }

private:
    std::array<T, kAxes> m_a{};
};

// What RBaseEnt::WalkCustoms does with each setting that the user may change.
enum class CustomStep { UseHost, UseUser, CopyHostToUser };

// A setting that the user may change without losing the host's value. Which of the two is in
// force is picked for all such settings at once, by RBaseEnt::m_bCustomized.
template <class T> struct Customizable {
    T host{};
    T user{};
    T inForce{};

    Customizable() = default;
    Customizable(const T& initial) : host(initial), user(initial), inForce(initial) {}

    void Take(CustomStep step)
    {
        if (step == CustomStep::CopyHostToUser)
            user = host;
        else
            inForce = step == CustomStep::UseUser ? user : host;
    }
};
