#pragma once

#include "classlib/Wnd.h"

#include <array>

constexpr UINT kColorChosen = 0x5F4; // to the page; wParam: the swatch's id
constexpr int kFirstSwatch = 403, kSwatches = 16;

// One colour of a palette of 16, two rows of eight. A click, the arrow keys and the space bar choose it; a double
// click opens the system's colour dialog.
class ColorControl : public CWnd {
public:
    COLORREF m_crColor = COLORREF(-1);
    bool m_bSelected = false; // drawn as the current one

    void DrawItem(const DRAWITEMSTRUCT& item) override;

    UINT OnGetDlgCode();
    void OnKeyDown(UINT nKey, UINT nRepeat, UINT nFlags);
    void OnLButtonDown(UINT nFlags, POINT pt);
    void OnLButtonDblClk(UINT nFlags, POINT pt);

protected:
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    void Choose(int nId) const;
};

// The palette of a page. Like radio buttons its swatches are one stop for the Tab key: the current one.
class CSwatches {
public:
    void Attach(const CWnd& page, const std::array<COLORREF, kSwatches>& colors, COLORREF mask = COLORREF(-1));
    std::array<COLORREF, kSwatches> GetColors() const;
    COLORREF GetColor(int nId) const { return m_aSwatches[std::size_t(nId - kFirstSwatch)].m_crColor; }

    void Mark(int nId);
    void MarkColor(COLORREF color); // its first swatch; when there is none the mark stays

private:
    std::array<ColorControl, kSwatches> m_aSwatches;
};

constexpr bool IsSwatch(int nId)
{
    return nId >= kFirstSwatch && nId < kFirstSwatch + kSwatches;
}
