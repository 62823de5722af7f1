#include "core/WorkMemory.h"

#include <algorithm>
#include <array>
#include <mutex>
#include <new>

namespace {

constexpr std::size_t kSmallest = 0x4000;    // the heap keeps smaller ones itself
constexpr std::size_t kMost = 24 * 0x100000;  // bytes that wait at once

struct alignas(2 * sizeof(void*)) Piece { // stands before the memory, aligned as the heap's own pieces
    std::size_t nBytes;
};

std::mutex mutex;
std::array<Piece*, 32> waiting{}; // the longest first, then null
std::size_t waitingBytes = 0;

Piece* Remove(Piece** place)
{
    Piece* const piece = *place;
    std::move(place + 1, waiting.end(), place);
    waiting.back() = nullptr;
    waitingBytes -= piece->nBytes;
    return piece;
}

// The smallest that is large enough, and no waste.
Piece* Find(std::size_t nBytes)
{
    const std::scoped_lock lock(mutex);
    Piece** best = nullptr;
    for (Piece*& piece : waiting)
        if (piece && piece->nBytes >= nBytes && piece->nBytes / 2 <= nBytes && (!best || piece->nBytes < (*best)->nBytes)) best = &piece;
    return best ? Remove(best) : nullptr;
}

} // namespace

void* TakeWorkMemory(std::size_t nBytes)
{
    Piece* piece = nBytes >= kSmallest ? Find(nBytes) : nullptr;
    if (!piece) {
        if (nBytes + sizeof(Piece) < nBytes) throw std::bad_alloc();
        piece = new (operator new(nBytes + sizeof(Piece))) Piece{nBytes};
    }
    return piece + 1;
}

void GiveWorkMemory(void* p) noexcept
{
    Piece* const piece = static_cast<Piece*>(p) - 1;
    if (piece->nBytes < kSmallest || piece->nBytes > kMost) return operator delete(piece);
    const std::scoped_lock lock(mutex);
    while (waiting.back() || waitingBytes + piece->nBytes > kMost) operator delete(Remove(&waiting.front()));
    *std::find(waiting.begin(), waiting.end(), nullptr) = piece;
    waitingBytes += piece->nBytes;
}

void FreeWorkMemory() noexcept
{
    const std::scoped_lock lock(mutex);
    while (waiting.front()) operator delete(Remove(&waiting.front()));
}
