#include "demo/Gallery.h"
#include "include/cqplot.h"

#include <gtest/gtest.h>

#include <climits>
#include <cstring>
#include <random>

namespace {

constexpr RECT kPlace{0, 0, 400, 300};

std::vector<BYTE> StateOf(const GalleryChart& chart)
{
    const int hChart = CQcreate(chart.nType, 0, &kPlace, nullptr, 1);
    chart.SetUp(hChart);
    HGLOBAL hBlock = nullptr;
    DWORD size = 0;
    CQstore(hChart, &hBlock, &size);
    CQdestroy(hChart);
    const auto* const bytes = static_cast<const BYTE*>(GlobalLock(hBlock));
    const std::vector<BYTE> state(bytes, bytes + size);
    GlobalUnlock(hBlock);
    GlobalFree(hBlock);
    return state;
}

// Up to five items become something else. Most of a state are 32-bit values at any place.
void Damage(std::vector<BYTE>& state, std::mt19937& random)
{
    constexpr unsigned kValues[]{0, 1, 2, 3, 5, 17, 100, 1000, 30000, 1'000'000, INT_MAX, 0x80000000, 0xFFFFFFFF, 0x7FC00000 /* NaN */, 0x7F800000, 0x3F800000, 0x7149F2CA, 0x0DA24260};
    for (unsigned count = 1 + random() % 5; count; --count) {
        const std::size_t at = 20 + random() % (state.size() - 24);
        const unsigned value = random() % 4 ? kValues[random() % std::size(kValues)] : random();
        std::memcpy(&state[at], &value, random() % 3 ? 4 : 1);
    }
}

// Milliseconds of this thread, whatever the machine does besides.
ULONGLONG ThreadTime()
{
    FILETIME made, ended;
    ULARGE_INTEGER kernel, user;
    GetThreadTimes(GetCurrentThread(), &made, &ended, reinterpret_cast<FILETIME*>(&kernel), reinterpret_cast<FILETIME*>(&user));
    return (kernel.QuadPart + user.QuadPart) / 10'000;
}

} // namespace

// DAMAGED_FROM=12000 tries other states, and tells their numbers: after a crash the last one is to blame.
TEST(Gallery, DamagedStatesAreRefusedOrDrawnSoon)
{
    const char* const from = std::getenv("DAMAGED_FROM");
    const unsigned first = from ? unsigned(std::atoi(from)) : 0, count = from ? 12'500 : 500;
    unsigned loaded = 0;
    std::vector<std::vector<BYTE>> states;
    for (const GalleryChart& chart : Gallery()) states.push_back(StateOf(chart));
    for (unsigned seed = first; seed < first + count; ++seed) {
        std::mt19937 random(seed);
        const std::size_t n = random() % states.size();
        std::vector<BYTE> state = states[n];
        Damage(state, random);
        if (from) std::printf("%u %ls\n", seed, Gallery()[n].pszName), std::fflush(stdout);

        const ULONGLONG start = ThreadTime();
        const int hChart = CQcreate(Gallery()[n].nType, 0, &kPlace, nullptr, 1);
        HGLOBAL hBlock = GlobalAlloc(GMEM_MOVEABLE, state.size());
        std::memcpy(GlobalLock(hBlock), state.data(), state.size());
        GlobalUnlock(hBlock);
        if (CQload(hChart, &hBlock)) {
            ++loaded;
            CQreinitialize(hChart);
            CQresetimage(hChart, 0, 0);
        }
        GlobalFree(hBlock);
        CQdestroy(hChart);
        const ULONGLONG took = ThreadTime() - start;
        EXPECT_LT(took, 1000u) << seed;
        if (from && took > 100) std::printf("slow %u %u\n", seed, unsigned(took));
    }
    EXPECT_GT(loaded, count / 4);
    if (from) std::printf("%u loaded\n", loaded);
}
