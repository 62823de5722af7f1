#include "bench/Measure.h"

#include <map>
#include <string>

namespace {

std::map<std::string, void (*)()>& Benches()
{
    static std::map<std::string, void (*)()> benches;
    return benches;
}

} // namespace

Bench::Bench(const char* pszSubject, void (*Run)())
{
    Benches()[pszSubject] = Run;
}

int main()
{
    for (const auto& [subject, Run] : Benches()) {
        std::printf("%s\n", subject.c_str());
        Run();
    }
}
