#include "core/OccupiedRects.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int kCells = 64, kWide = 200; // cells across and down, and of a wide rectangle
constexpr std::size_t kFew = 60;

bool HasArea(const RECT& rc)
{
    return rc.left < rc.right && rc.top < rc.bottom;
}

bool Overlap(const RECT& a, const RECT& b)
{
    return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

bool IsClear(const RECT& rc, const std::vector<RECT>& others)
{
    return std::none_of(others.begin(), others.end(), [&](const RECT& other) { return Overlap(rc, other); });
}

} // namespace

void COccupiedRects::Reset(int nWidth, int nHeight)
{
    m_a.clear();
    m_aWide.clear();
    if (std::exchange(m_bInCells, false))
        for (std::vector<RECT>& cell : m_aCells) cell.clear();
    m_nWidth = std::max(nWidth, 1);
    m_nHeight = std::max(nHeight, 1);
}

COccupiedRects::Cells COccupiedRects::CellsOf(const RECT& rc) const
{
    const auto cell = [](LONG n, int size) { return int(std::clamp<long long>((long long)(n) * kCells / size, 0, kCells - 1)); };
    return {cell(rc.left, m_nWidth), cell(rc.top, m_nHeight), cell(rc.right, m_nWidth), cell(rc.bottom, m_nHeight)};
}

void COccupiedRects::Add(const RECT& rc)
{
    m_a.push_back(rc);
    if (m_bInCells) return AddToCells(rc);
    if (m_a.size() <= kFew) return;
    m_bInCells = true;
    m_aCells.resize(kCells * kCells);
    for (const RECT& other : m_a) AddToCells(other);
}

void COccupiedRects::AddToCells(const RECT& rc)
{
    if (!HasArea(rc)) return;
    const Cells cells = CellsOf(rc);
    if ((cells.right - cells.left + 1) * (cells.bottom - cells.top + 1) > kWide) return m_aWide.push_back(rc);
    for (int y = cells.top; y <= cells.bottom; ++y)
        for (int x = cells.left; x <= cells.right; ++x) m_aCells[std::size_t(y * kCells + x)].push_back(rc);
}

bool COccupiedRects::IsFree(const RECT& rc) const
{
    if (!HasArea(rc)) return true;
    if (!m_bInCells) return IsFreeOfFirst(rc, GetSize());
    if (!IsClear(rc, m_aWide)) return false;
    const Cells cells = CellsOf(rc);
    for (int y = cells.top; y <= cells.bottom; ++y)
        for (int x = cells.left; x <= cells.right; ++x)
            if (!IsClear(rc, m_aCells[std::size_t(y * kCells + x)])) return false;
    return true;
}

bool COccupiedRects::IsFreeOfFirst(const RECT& rc, int n) const
{
    return std::none_of(m_a.begin(), m_a.begin() + std::min(n, GetSize()),
                        [&](const RECT& other) { return HasArea(rc) && HasArea(other) && Overlap(rc, other); });
}
