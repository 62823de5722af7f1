#include "core/RgbBitmap.h"

#include <cstring>
#include <mutex>

namespace {

constexpr std::size_t kMostKept = 16 * 0x100000; // bytes: a screen, not a page of print

} // namespace

CRgbBitmap::Section CRgbBitmap::Exchange(Section section)
{
    static std::mutex mutex;
    static Section* const pKept = new Section; // the end of the library deletes its bitmap; at that of the process GDI may be gone
    const std::scoped_lock lock(mutex);
    return std::exchange(*pKept, std::move(section));
}

CRgbBitmap::CRgbBitmap(int nWidth, int nHeight) : m_section(Exchange(Section()))
{
    BITMAP kept{}; // a host may have deleted it, by a handle that it once had
    GetObjectW(m_section.bitmap, sizeof kept, &kept);
    if (nWidth != m_section.nWidth || nHeight != m_section.nHeight || kept.bmBits != m_section.pBits) {
        m_section = {CBitmap(), nullptr, nWidth, nHeight};
        const BITMAPINFO info = GetInfo();
        void* bits = nullptr;
        m_section.bitmap = CBitmap(CreateDIBSection(nullptr, &info, DIB_RGB_COLORS, &bits, nullptr, 0));
        m_section.pBits = static_cast<BYTE*>(bits);
    }
    // GDI's own way to make it white takes longer than all of the chart.
    if (m_section.pBits) std::memset(m_section.pBits, 255, GetRowSize() * std::size_t(nHeight));
}

CRgbBitmap::~CRgbBitmap()
{
    if (m_section.bitmap && GetRowSize() * std::size_t(GetHeight()) <= kMostKept) Exchange(std::move(m_section));
}

void CRgbBitmap::FreeKept()
{
    Exchange(Section());
}
