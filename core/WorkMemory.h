#pragma once

#include <cstddef>
#include <vector>

// Large pieces of memory that a pass or an export needs for a moment. The system hands out every page anew and empty,
// which takes longer than most of what charts write there: a piece that is given back waits for the next one who asks.
void* TakeWorkMemory(std::size_t nBytes);
void GiveWorkMemory(void* p) noexcept;
void FreeWorkMemory() noexcept; // what waits

template <class T> struct CWorkAllocator {
    using value_type = T;

    CWorkAllocator() = default;
    template <class Other> CWorkAllocator(const CWorkAllocator<Other>&) {}
    T* allocate(std::size_t n) { return static_cast<T*>(TakeWorkMemory(n * sizeof(T))); }
    void deallocate(T* p, std::size_t) noexcept { GiveWorkMemory(p); }
    friend bool operator==(CWorkAllocator, CWorkAllocator) { return true; }
};

template <class T> using WorkVector = std::vector<T, CWorkAllocator<T>>;
