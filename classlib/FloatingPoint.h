#pragma once

// pow, exp and log10 use the old floating-point unit, whose precision each host sets as it likes.
// Code that a host enters works in full precision, so that a chart is the same in every host.
class CFullPrecision {
public:
    CFullPrecision()
    {
        asm volatile("fnstcw %0" : "=m"(m_saved));
        const unsigned short full = 0x37F;
        asm volatile("fldcw %0" : : "m"(full));
    }
    ~CFullPrecision() { asm volatile("fnclex; fldcw %0" : : "m"(m_saved)); }
    CFullPrecision(const CFullPrecision&) = delete;
    CFullPrecision& operator=(const CFullPrecision&) = delete;

    static unsigned short Current()
    {
        unsigned short now;
        asm volatile("fnstcw %0" : "=m"(now));
        return now;
    }

private:
    unsigned short m_saved;
};

// Host code that runs inside ours gets its own precision back.
class CHostPrecision {
public:
    explicit CHostPrecision(unsigned short hosts)
    {
        asm volatile("fnstcw %0" : "=m"(m_saved));
        asm volatile("fldcw %0" : : "m"(hosts));
    }
    ~CHostPrecision() { asm volatile("fnclex; fldcw %0" : : "m"(m_saved)); }
    CHostPrecision(const CHostPrecision&) = delete;
    CHostPrecision& operator=(const CHostPrecision&) = delete;

private:
    unsigned short m_saved;
};
