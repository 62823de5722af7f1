#pragma once

#include <windows.h>

#include <bitset>
#include <memory>
#include <span>

// Where a filled surface covers what lies behind it, told in small squares of the plot. It has to be known before
// anything is drawn: a text that is half covered reads as another one.
class HiddenArea {
public:
    static constexpr int kSquares = 256; // each way
    using Squares = std::bitset<kSquares>;

    explicit HiddenArea(const RECT& rcPlot);

    void Add(std::span<const POINT> polygon);
    bool Touches(std::span<const POINT> polygon) const;

private:
    bool AddSmall(std::span<const POINT> polygon);

    // Calls back for the squares that a polygon takes of each row, first and last, until it returns true.
    template <class Row> bool ForEachRow(std::span<const POINT> polygon, Row row) const;

    const RECT m_rc;
    std::unique_ptr<Squares[]> m_aRows;
};
