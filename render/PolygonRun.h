#pragma once

#include "core/RBaseEnt.h"

#include <array>
#include <span>

// Filled polygons and lines in great numbers, with the pen in force. GDI would need most of a picture's time to record
// them one by one: their records are written here, beside the picture, and JoinPictures puts them in their place.
// Polygons leave a brush of their own selected.
class CPolygonRun {
public:
    CPolygonRun(RBaseEnt& chart, HDC hDC, std::size_t nWords); // about as many as that
    ~CPolygonRun() { End(); }
    CPolygonRun(const CPolygonRun&) = delete;
    CPolygonRun& operator=(const CPolygonRun&) = delete;

    template <class Corner> void Add(std::span<const Corner> corners, COLORREF cr)
    {
        if (!m_bSelected || cr != m_cr) SelectBrush(cr);
        Write(META_POLYGON, corners);
    }
    template <class Corner> void AddLine(std::span<const Corner> corners)
    {
        constexpr std::size_t kMostCorners = 16000; // GDI takes so many at once
        for (std::size_t n = 0; n + 1 < corners.size(); n += kMostCorners - 1) Write(META_POLYLINE, corners.subspan(n, std::min(corners.size() - n, kMostCorners)));
    }

    static constexpr std::size_t kPolygonWords = 16; // of one with four corners and a colour of its own

private:
    template <class Corner> void Write(WORD nFunction, std::span<const Corner> corners)
    {
        const std::size_t size = kHeadWords + 2 * corners.size(), start = m_words.size();
        m_words.resize(start + size);
        WORD* next = m_words.data() + start;
        for (const std::size_t word : {size, size >> 16, std::size_t(nFunction), corners.size()}) *next++ = WORD(word);
        for (const Corner& pt : corners) {
            *next++ = WORD(pt.x);
            *next++ = WORD(pt.y);
        }
    }

    static constexpr std::size_t kHeadWords = 4;     // size, function and number of corners
    static constexpr std::size_t kMostBrushes = 250; // at once

    void SelectBrush(COLORREF cr);
    void Start();
    void End() { m_records.aRuns.back() = {m_words.size(), m_nBrushes}; }

    RBaseEnt&         c;
    const HDC         m_hDC;
    PolygonRecords&   m_records;
    WorkVector<WORD>& m_words = m_records.aWords;
    bool              m_bSelected = false;
    COLORREF          m_cr = 0; // that is selected
    std::size_t       m_nBrushes = 0;
    struct Slot {
        COLORREF cr;
        int      nBrush = -1;
    };
    std::array<Slot, 512> m_aSlots{}; // brushes by colour; more than there are brushes
};
