#include "render/PolygonRun.h"

#include "render/Colors.h"
#include "render/EscapeRecords.h"

#include <algorithm>

namespace {

PolygonRecords& RecordsOf(Picture& picture, HDC hDC)
{
    const auto layer = std::find_if(picture.aLayers.begin(), picture.aLayers.end(), [&](auto& l) { return l.pDC && *l.pDC == hDC; });
    return layer == picture.aLayers.end() ? picture.ExportPolygons : layer->Polygons;
}

} // namespace

CPolygonRun::CPolygonRun(RBaseEnt& chart, HDC hDC, std::size_t nWords)
    : c(chart), m_hDC(hDC), m_records(RecordsOf(chart.m_Picture, hDC))
{
    m_words.reserve(m_words.size() + nWords);
    Start();
}

void CPolygonRun::SelectBrush(COLORREF cr)
{
    const auto find = [&]() -> Slot& {
        std::size_t n = (cr * 2654435769u) >> 23;
        while (m_aSlots[n].nBrush >= 0 && m_aSlots[n].cr != cr) n = (n + 1) % m_aSlots.size();
        return m_aSlots[n];
    };
    Slot* slot = &find();
    if (slot->nBrush < 0) {
        if (m_nBrushes == kMostBrushes) {
            End();
            Start();
            slot = &find();
        }
        *slot = {cr, int(m_nBrushes++)};
        const COLORREF color = GdiColor(c, cr);
        m_words.insert(m_words.end(), {7, 0, META_CREATEBRUSHINDIRECT, BS_SOLID, LOWORD(color), HIWORD(color), 0});
    }
    m_words.insert(m_words.end(), {4, 0, META_SELECTOBJECT, WORD(slot->nBrush)});
    m_cr = cr;
    m_bSelected = true;
}

void CPolygonRun::Start()
{
    m_records.aRuns.push_back({m_words.size(), 0});
    constexpr char data[2] = {}; // not every system records an escape without
    Escape(m_hDC, kEscapePolygons, sizeof data, data, nullptr);
    m_aSlots.fill({});
    m_nBrushes = 0;
    m_bSelected = false;
}
