#include "dialogs/ColorControl.h"

#include "classlib/Gdi.h"

#include <commdlg.h>

namespace {

constexpr int kPerRow = 8, kMarkWidth = 4;

constexpr CMessageRow kMessages[] = {
    On<ColorControl, &ColorControl::OnGetDlgCode>(WM_GETDLGCODE),
    On<ColorControl, &ColorControl::OnKeyDown>(WM_KEYDOWN),
    On<ColorControl, &ColorControl::OnLButtonDown>(WM_LBUTTONDOWN),
    On<ColorControl, &ColorControl::OnLButtonDblClk>(WM_LBUTTONDBLCLK),
};

int StepOf(UINT nKey)
{
    switch (nKey) {
    case VK_LEFT: return -1;
    case VK_RIGHT: return 1;
    case VK_UP: return -kPerRow;
    case VK_DOWN: return kPerRow;
    }
    return 0;
}

} // namespace

const CMessageMap ColorControl::messageMap{&CWnd::messageMap, kMessages};

void ColorControl::Choose(int nId) const
{
    SendMessageW(GetParent(), kColorChosen, WPARAM(nId), 0);
}

UINT ColorControl::OnGetDlgCode()
{
    return UINT(Default()) | DLGC_WANTARROWS;
}

void ColorControl::OnKeyDown(UINT nKey, UINT, UINT)
{
    const int step = StepOf(nKey);
    if (!step && nKey != VK_SPACE) {
        Default();
        return;
    }
    const HWND page = GetParent();
    const int id = kFirstSwatch + (GetDlgCtrlID() - kFirstSwatch + step + kSwatches) % kSwatches;
    ::SetFocus(GetDlgItem(page, id));
    SendMessageW(page, kColorChosen, WPARAM(id), 0);
}

void ColorControl::OnLButtonDown(UINT, POINT)
{
    Choose(GetDlgCtrlID());
    Default();
}

void ColorControl::OnLButtonDblClk(UINT, POINT)
{
    static COLORREF custom[16] = {}; // what the user mixed stays until the program ends
    CHOOSECOLORW choice{};
    choice.lStructSize = sizeof choice;
    choice.hwndOwner = GetParent();
    choice.rgbResult = m_crColor & 0xFFFFFF;
    choice.lpCustColors = custom;
    choice.Flags = CC_RGBINIT;
    if (!ChooseColorW(&choice)) return;
    m_crColor = choice.rgbResult | 0xFF000000;
    Invalidate(true);
    Choose(GetDlgCtrlID());
}

void ColorControl::DrawItem(const DRAWITEMSTRUCT& item)
{
    const CSelected<HPEN> pen(item.hDC, CPen(CreatePen(PS_SOLID, 1, GetSysColor(COLOR_WINDOWFRAME))));
    const CSelected<HBRUSH> brush(item.hDC, CBrush(CreateSolidBrush(m_crColor & 0xFFFFFF)));
    RECT rc = item.rcItem;
    const auto draw = [&] { Rectangle(item.hDC, rc.left, rc.top, rc.right, rc.bottom); };
    draw();
    if (m_bSelected) {
        const int mode = SetROP2(item.hDC, R2_NOT);
        draw();
        SetROP2(item.hDC, mode);
        InflateRect(&rc, -kMarkWidth, -kMarkWidth);
        draw();
    }
    if (!(item.itemState & ODS_FOCUS)) return;
    InflateRect(&rc, -2, -2);
    DrawFocusRect(item.hDC, &rc);
}

void CSwatches::Attach(const CWnd& page, const std::array<COLORREF, kSwatches>& colors, COLORREF mask)
{
    for (int n = 0; n < kSwatches; ++n) {
        m_aSwatches[n].m_crColor = colors[n] & mask;
        m_aSwatches[n].Attach(GetDlgItem(page.GetSafeHwnd(), kFirstSwatch + n));
    }
}

std::array<COLORREF, kSwatches> CSwatches::GetColors() const
{
    std::array<COLORREF, kSwatches> colors;
    std::transform(m_aSwatches.begin(), m_aSwatches.end(), colors.begin(), [](const ColorControl& swatch) { return swatch.m_crColor; });
    return colors;
}

void CSwatches::Mark(int nId)
{
    for (ColorControl& swatch : m_aSwatches) {
        const bool marked = swatch.GetDlgCtrlID() == nId;
        if (std::exchange(swatch.m_bSelected, marked) != marked) swatch.Invalidate(true);
        const HWND hWnd = swatch.GetSafeHwnd();
        const LONG_PTR style = GetWindowLongPtrW(hWnd, GWL_STYLE);
        SetWindowLongPtrW(hWnd, GWL_STYLE, marked ? style | WS_TABSTOP : style & ~LONG_PTR(WS_TABSTOP));
    }
}

void CSwatches::MarkColor(COLORREF color)
{
    for (const ColorControl& swatch : m_aSwatches)
        if (((swatch.m_crColor ^ color) & 0xFFFFFF) == 0) { // not every colour carries an alpha value
            Mark(swatch.GetDlgCtrlID());
            return;
        }
}
