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

// ./dev bench surf pie: only subjects with one of these words in their name
int main(int nWords, char** pWords)
{
    for (const auto& [subject, Run] : Benches()) {
        const auto names = [&](const char* word) { return subject.find(word) != subject.npos; };
        if (nWords > 1 && std::none_of(pWords + 1, pWords + nWords, names)) continue;
        std::printf("%s\n", subject.c_str());
        Run();
    }
}
