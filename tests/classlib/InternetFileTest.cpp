#include "classlib/InternetFile.h"
#include "tests/WebServer.h"

#include <gtest/gtest.h>

#include <numeric>

namespace {

struct Outcome {
    std::vector<BYTE> bytes;
    DWORD nError = 0;
    ULONGLONG nMilliseconds = 0;
};

Outcome Get(const std::vector<BYTE>& bytes, WebServer::Pace pace, DWORD nMilliseconds, CInternetFile::Limit limit)
{
    const WebServer server(bytes, pace);
    Outcome outcome;
    const ULONGLONG start = GetTickCount64();
    try {
        CInternetFile file(server.GetAddress(), 0x80000000, nMilliseconds, limit); // INTERNET_FLAG_RELOAD
        outcome.bytes = ReadBytes(file, 1'000'000);
    } catch (const CInternetException& e) {
        outcome.nError = e.nError;
    }
    outcome.nMilliseconds = GetTickCount64() - start;
    return outcome;
}

} // namespace

TEST(InternetFile, WaitsNoLongerThanItsLimit)
{
    std::vector<BYTE> bytes(50'000);
    std::iota(bytes.begin(), bytes.end(), BYTE(0));
    EXPECT_EQ(Get(bytes, {}, 10'000, CInternetFile::whole).bytes, bytes);
    EXPECT_EQ(Get(bytes, {5000, 100}, 700, CInternetFile::silence).bytes, bytes) << "something comes all the time";
    const WebServer::Pace slow[]{{0, 5000}, {1, 20}, {10'000, 5000}, {5000, 100}}; // silent, in drops, silent from the middle, just slow
    for (const WebServer::Pace& pace : slow) {
        const Outcome outcome = Get(bytes, pace, 400, CInternetFile::whole);
        EXPECT_EQ(outcome.nError, 12002u) << pace.nPiece; // ERROR_INTERNET_TIMEOUT
        EXPECT_LT(outcome.nMilliseconds, 900u) << pace.nPiece;
    }
    EXPECT_EQ(Get(bytes, {0, 5000}, 400, CInternetFile::silence).nError, 12002u);
}
