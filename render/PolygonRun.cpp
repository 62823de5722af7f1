#include "render/PolygonRun.h"

#include "render/Colors.h"
#include "render/EscapeRecords.h"
#include "render/GdiCache.h"

#include <algorithm>

namespace {

constexpr std::size_t kMostWords = 32000; // of an escape

} // namespace

void CPolygonRun::Add(std::span<const POINT> corners, COLORREF cr)
{
    const std::size_t most = 2 * corners.size() + 4;
    if (c.m_Picture.bExportPass || most > kMostWords) { // its picture is not joined of layers
        Flush();
        SelectCachedBrush(c, m_hDC, cr);
        Polygon(m_hDC, corners.data(), int(corners.size()));
        return;
    }
    if (m_aWords.size() + most > kMostWords) Flush();
    if (m_aWords.empty() || cr != m_cr) {
        const COLORREF color = GdiColor(c, cr);
        m_aWords.insert(m_aWords.end(), {0, LOWORD(color), HIWORD(color)});
        m_cr = cr;
    }
    const std::size_t start = m_aWords.size();
    m_aWords.resize(start + 1 + 2 * corners.size());
    WORD* next = m_aWords.data() + start;
    *next++ = WORD(corners.size());
    for (const POINT& pt : corners) {
        *next++ = WORD(std::clamp<LONG>(pt.x, SHRT_MIN, SHRT_MAX));
        *next++ = WORD(std::clamp<LONG>(pt.y, SHRT_MIN, SHRT_MAX));
    }
}

void CPolygonRun::Flush()
{
    if (!m_aWords.empty()) Escape(m_hDC, kEscapePolygons, int(m_aWords.size() * sizeof(WORD)), reinterpret_cast<const char*>(m_aWords.data()), nullptr);
    m_aWords.clear();
}
