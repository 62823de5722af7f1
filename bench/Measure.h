#pragma once

#include <windows.h>

#include <algorithm>
#include <cstdio>

inline double Microseconds()
{
    LARGE_INTEGER now, frequency;
    QueryPerformanceCounter(&now);
    QueryPerformanceFrequency(&frequency);
    return double(now.QuadPart) * 1e6 / double(frequency.QuadPart);
}

// Runs the work for a fifth of a second and prints and returns the microseconds of one run, as the
// fastest tenth of that time shows them: the rest of the machine can only slow a run down.
template <class Work> double Measure(const char* pszWhat, Work work)
{
    work();
    double start = Microseconds();
    long nRuns = 0;
    for (; Microseconds() - start < 20'000; ++nRuns) work();
    double best = 1e30;
    for (int i = 0; i < 10; ++i) {
        start = Microseconds();
        for (long n = 0; n < nRuns; ++n) work();
        best = std::min(best, (Microseconds() - start) / double(nRuns));
    }
    std::printf("  %-52s %12.3f us\n", pszWhat, best);
    return best;
}

// How two measured times compare, whatever the machine.
inline void PrintRatio(const char* pszWhat, double dTime, double dOther)
{
    std::printf("  %-70s %8.2f\n", pszWhat, dTime / dOther);
}

// Each file measures one subject: `const Bench bench{"Properties", [] { ... }};`
class Bench {
public:
    Bench(const char* pszSubject, void (*Run)());
};
