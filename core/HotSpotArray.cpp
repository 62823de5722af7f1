#include "core/Lists.h"

namespace {

// Like a rectangle, an area holds its left and upper edges and not the others.
bool IsInside(std::span<const POINT> corners, POINT pt)
{
    bool inside = false;
    for (std::size_t n = 0, last = corners.size() - 1; n < corners.size(); last = n++) {
        const POINT a = corners[n], b = corners[last];
        if ((a.y > pt.y) == (b.y > pt.y)) continue;
        const double x = a.x + double(pt.y - a.y) * (double(b.x) - a.x) / (double(b.y) - a.y);
        if (pt.x < x) inside = !inside;
    }
    return inside;
}

} // namespace

int CHotSpotArray::AddArea(std::span<const POINT> corners, int nType, int nData1, int nData2)
{
    if (corners.empty()) return -1;
    RECT rc{corners[0].x, corners[0].y, corners[0].x, corners[0].y};
    for (const POINT& pt : corners)
        rc = {std::min(rc.left, pt.x), std::min(rc.top, pt.y), std::max(rc.right, pt.x), std::max(rc.bottom, pt.y)};
    const int spot = Add({rc, nType, nData1, nData2});
    m_aAreas.push_back({spot, m_aCorners.size(), corners.size()});
    m_aCorners.insert(m_aCorners.end(), corners.begin(), corners.end());
    return spot;
}

void CHotSpotArray::SetSize(int n)
{
    CRecordArray::SetSize(n);
    while (!m_aAreas.empty() && m_aAreas.back().nSpot >= n) {
        m_aCorners.resize(m_aAreas.back().nFirst);
        m_aAreas.pop_back();
    }
}

bool CHotSpotArray::IsHit(int n, POINT pt) const
{
    const RECT rc = begin()[n].rcArea;
    if (!PtInRect(&rc, pt)) return false;
    const auto area = std::lower_bound(m_aAreas.begin(), m_aAreas.end(), n, [](const Area& a, int spot) { return a.nSpot < spot; });
    if (area == m_aAreas.end() || area->nSpot != n) return true;
    return IsInside(std::span(m_aCorners).subspan(area->nFirst, area->nCount), pt);
}

const HotSpot* CHotSpotArray::FindFirst(POINT pt) const
{
    for (int n = 0; n < GetSize(); ++n)
        if (IsHit(n, pt)) return &begin()[n];
    return nullptr;
}

const HotSpot* CHotSpotArray::FindTop(POINT pt) const
{
    for (int n = GetSize(); n-- > 0;)
        if (IsHit(n, pt)) return &begin()[n];
    return nullptr;
}
