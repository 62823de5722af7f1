#pragma once

#include <windows.h>

#include <vector>

// Places of the picture that labels keep off. They are kept by where they lie: among thousands of labels
// each is compared with its neighbours only.
class COccupiedRects {
public:
    void Reset(int nWidth, int nHeight); // empty, for a picture of that size
    void Add(const RECT& rc);
    bool IsFree(const RECT& rc) const;
    bool IsFreeOfFirst(const RECT& rc, int n) const; // of those added first

    int  GetSize() const { return int(m_a.size()); }
    RECT GetAt(int n) const { return unsigned(n) < m_a.size() ? m_a[unsigned(n)] : RECT{}; }

private:
    struct Cells {
        int left, top, right, bottom;
    };
    void  AddToCells(const RECT& rc);
    Cells CellsOf(const RECT& rc) const; // what lies beyond the picture belongs to the cells at its edge

    std::vector<RECT>              m_a;
    std::vector<RECT>              m_aWide;  // over so many cells that every label looks at them
    std::vector<std::vector<RECT>> m_aCells; // row by row
    bool                           m_bInCells = false; // few are looked through one by one
    int                            m_nWidth = 5000, m_nHeight = 5000;
};
