#include "dialogs/SampleCombos.h"

#include "core/Module.h"

#include <algorithm>
#include <string>
#include <vector>

namespace {

constexpr int kLines[] = {0, 1, 2, 3, 4, 9, 5, 10, 6, 11}; // dashes and dots, then solid lines of growing width
constexpr int kFirstPattern = 16, kPatternsPerWidth = 4, kLastPattern = 35;

constexpr struct {
    int nStyle, nWidth;
} kPlainPens[] = {{PS_SOLID, 1}, {PS_DASH, 1}, {PS_DOT, 1}, {PS_DASHDOT, 1}, {PS_DASHDOTDOT, 1}, {PS_SOLID, 3}, {PS_SOLID, 5}, {}, {}, {PS_SOLID, 2}, {PS_SOLID, 4}, {PS_SOLID, 6}};

CPen MakePatternPen(int nType, COLORREF color)
{
    static constexpr int widths[] = {2, 3, 5, 7, 9};
    static constexpr DWORD styles[] = {PS_DASH, PS_DOT, PS_DASHDOT, PS_DASHDOTDOT};
    const int pattern = (nType - kFirstPattern) % kPatternsPerWidth;
    const DWORD width = DWORD(widths[(nType - kFirstPattern) / kPatternsPerWidth]), dash = 2 * width + 11, dot = dash / 3, gap = width + dot;
    const std::vector<DWORD> lengths[] = {{dash, gap}, {dot, gap}, {dash, gap, dot, gap}, {dash, gap, dot, gap, dot, gap}};
    const LOGBRUSH brush{BS_SOLID, color, 0};
    const HPEN pen = ExtCreatePen(PS_GEOMETRIC | PS_USERSTYLE, width, &brush, DWORD(lengths[pattern].size()), lengths[pattern].data());
    return CPen(pen ? pen : ExtCreatePen(PS_GEOMETRIC | styles[pattern], width, &brush, 0, nullptr));
}

CPen MakePen(int nType, COLORREF color)
{
    if (nType >= kFirstPattern && nType <= kLastPattern) return MakePatternPen(nType, color);
    if (unsigned(nType) >= std::size(kPlainPens) || !kPlainPens[nType].nWidth) return CPen();
    return CPen(CreatePen(kPlainPens[nType].nStyle, kPlainPens[nType].nWidth, color));
}

constexpr UINT kSymbols = 12, kFirstSymbolName = 62275;

void DrawSymbol(int nSymbol, HDC hDC, int x, int y, int dx, int dy)
{
    const auto line = [&](int x1, int y1, int x2, int y2) {
        MoveToEx(hDC, x1, y1, nullptr);
        LineTo(hDC, x2, y2);
    };
    const int left = x - dx, top = y - dy, right = x + dx, bottom = y + dy;
    const POINT diamond[] = {{x, top}, {right, y}, {x, bottom}, {left, y}, {x, top}};
    const POINT upward[] = {{x, top}, {right, bottom}, {left, bottom}, {x, top}};
    const POINT downward[] = {{left, top}, {right, top}, {x, bottom}, {left, top}};
    const POINT square[] = {{left, top}, {right, top}, {right, bottom}, {left, bottom}, {left, top}};
    switch (nSymbol) {
    case 0:
        line(x, top, x, bottom + 1);
        line(left, y, right + 1, y);
        break;
    case 1:
        line(left, top, right, bottom);
        line(right, top, left, bottom);
        break;
    case 2: Arc(hDC, left, top, right, bottom, left, y, left, y); break;
    case 3: Ellipse(hDC, left, top, right, bottom); break;
    case 4: Polyline(hDC, square, 5); break;
    case 5: Rectangle(hDC, left, top, right, bottom); break;
    case 6: Polyline(hDC, diamond, 5); break;
    case 7: Polygon(hDC, diamond, 5); break;
    case 8: Polyline(hDC, upward, 4); break;
    case 9: Polygon(hDC, upward, 4); break;
    case 10: Polyline(hDC, downward, 4); break;
    case 11: Polygon(hDC, downward, 4); break;
    }
}

} // namespace

void CSampleCombo::SetColor(COLORREF color)
{
    m_crColor = color & 0xFFFFFF;
    Invalidate(true);
}

int CSampleCombo::Scaled(int nPixels) const
{
    return MulDiv(nPixels, GetDeviceCaps(CWindowDC(GetSafeHwnd()), LOGPIXELSY), 96);
}

void CSampleCombo::SetItemHeight(int nPixels) const
{
    for (const int part : {-1, 0}) SendMessageW(GetSafeHwnd(), CB_SETITEMHEIGHT, WPARAM(part), Scaled(nPixels)); // the closed list, its items
}

void CSampleCombo::DrawFrame(const DRAWITEMSTRUCT& item) const
{
    if (item.itemAction & (ODA_DRAWENTIRE | ODA_SELECT))
        FrameRect(item.hDC, &item.rcItem, HBRUSH(GetStockObject(item.itemState & ODS_SELECTED ? BLACK_BRUSH : WHITE_BRUSH)));
}

void CLineStyleCombo::FillLineTypes(bool bExtended)
{
    SendMessageW(GetSafeHwnd(), CB_RESETCONTENT, 0, 0);
    const auto add = [this](int type) { SendMessageW(GetSafeHwnd(), CB_ADDSTRING, 0, LPARAM(std::to_wstring(type).c_str())); };
    for (const int type : kLines) add(type);
    for (int type = kFirstPattern; bExtended && type <= kLastPattern; ++type) add(type);
    SetItemHeight(16);
}

void CLineStyleCombo::Select(int nType) const
{
    const LRESULT place = SendMessageW(GetSafeHwnd(), CB_FINDSTRINGEXACT, WPARAM(-1), LPARAM(std::to_wstring(nType).c_str()));
    SendMessageW(GetSafeHwnd(), CB_SETCURSEL, WPARAM(std::max<LRESULT>(place, 0)), 0);
}

int CLineStyleCombo::GetType() const
{
    return TypeOf(int(SendMessageW(GetSafeHwnd(), CB_GETCURSEL, 0, 0)));
}

int CLineStyleCombo::TypeOf(int nItem) const
{
    wchar_t text[16] = L""; // ours, of two digits
    SendMessageW(GetSafeHwnd(), CB_GETLBTEXT, WPARAM(nItem), LPARAM(text));
    return int(std::wcstol(text, nullptr, 10));
}

void CLineStyleCombo::DrawItem(const DRAWITEMSTRUCT& item)
{
    if (int(item.itemID) < 0) return;
    if (item.itemAction & ODA_DRAWENTIRE) {
        const COLORREF back = SetBkColor(item.hDC, RGB(255, 255, 255));
        {
            const CSelected<HPEN> pen(item.hDC, MakePen(TypeOf(int(item.itemID)), m_crColor));
            const int y = item.rcItem.top + (item.rcItem.bottom - item.rcItem.top) / 2;
            MoveToEx(item.hDC, 0, y, nullptr);
            LineTo(item.hDC, item.rcItem.right, y);
        }
        SetBkColor(item.hDC, back);
    }
    DrawFrame(item);
}

void CSymbolCombo::FillSymbols()
{
    SendMessageW(GetSafeHwnd(), CB_RESETCONTENT, 0, 0);
    for (UINT n = 0; n < kSymbols; ++n) SendMessageW(GetSafeHwnd(), CB_ADDSTRING, 0, LPARAM(L" "));
    SetItemHeight(18);
    m_Font = CFont(CreateFontW(-Scaled(12), 0, 0, 0, FW_BOLD, 0, 0, 0, ANSI_CHARSET, 0, 0, 0, VARIABLE_PITCH | FF_SWISS, L"MS Shell Dlg"));
}

void CSymbolCombo::DrawItem(const DRAWITEMSTRUCT& item)
{
    if (item.itemID >= kSymbols) return;
    if (item.itemAction & ODA_DRAWENTIRE) {
        const CSelected<HPEN> pen(item.hDC, CPen(CreatePen(PS_SOLID, 1, m_crColor)));
        const CSelected<HBRUSH> brush(item.hDC, CBrush(CreateSolidBrush(m_crColor)));
        const CSelect font(item.hDC, m_Font);
        RECT rc = item.rcItem;
        const int centre = Scaled(8), size = Scaled(6);
        DrawSymbol(int(item.itemID), item.hDC, rc.left + centre, rc.top + centre, size, size);
        rc.left += Scaled(16);
        rc.top += Scaled(2);
        DrawTextW(item.hDC, App().LoadText(kFirstSymbolName + item.itemID).c_str(), -1, &rc, 0);
    }
    DrawFrame(item);
}
