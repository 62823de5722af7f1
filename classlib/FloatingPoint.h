#pragma once

// How a program has set the two floating-point units: how exactly they calculate, how they round, whether an
// undefined result ends it.
struct Precision {
    unsigned short nX87; // there pow, exp and log10 calculate
    unsigned nSse;

    static Precision Current()
    {
        Precision now;
        asm volatile("fnstcw %0; stmxcsr %1" : "=m"(now.nX87), "=m"(now.nSse));
        return now;
    }
    void Set() const
    {
        if (~nX87 & 0x3F) asm volatile("fnclex"); // what ours left undefined doesn't end the program; it takes long
        asm volatile("fldcw %0; ldmxcsr %1" : : "m"(nX87), "m"(nSse));
    }
};

class CPrecision {
public:
    explicit CPrecision(const Precision& precision) : m_saved(Precision::Current()) { precision.Set(); }
    ~CPrecision() { m_saved.Set(); }
    CPrecision(const CPrecision&) = delete;
    CPrecision& operator=(const CPrecision&) = delete;

private:
    const Precision m_saved;
};

// Code that a host enters works in full precision and lets undefined results pass, so that a chart is the same in
// every host. Host code that runs inside ours gets its own precision back.
class CFullPrecision : CPrecision {
public:
    CFullPrecision() : CPrecision({0x37F, 0x1F80}) {}
};
