#include "core/OwnerDrawMenu.h"

#include "classlib/Gdi.h"

#include <iterator>
#include <string_view>

namespace {

constexpr COLORREF kGrey = RGB(128, 128, 128), kSilver = RGB(192, 192, 192), kWhite = RGB(255, 255, 255);
constexpr int kMargin = 2; // above and below the text

std::wstring_view Text(ULONG_PTR itemData)
{
    return reinterpret_cast<const wchar_t*>(itemData);
}

void DrawLines(HDC hDC, COLORREF cr, const POINT (&points)[3])
{
    const CSelected pen(hDC, CPen(CreatePen(PS_SOLID, 1, cr)));
    Polyline(hDC, points, std::size(points));
}

} // namespace

void COwnerDrawMenu::MeasureItem(MEASUREITEMSTRUCT& item)
{
    const std::wstring_view text = Text(item.itemData);
    NONCLIENTMETRICSW metrics{}; // the item is drawn in the menu's font, which follows the scale of the display
    metrics.cbSize = sizeof metrics;
    SystemParametersInfoW(SPI_GETNONCLIENTMETRICS, sizeof metrics, &metrics, 0);
    const CWindowDC screen;
    const CSelected font(screen, CFont(CreateFontIndirectW(&metrics.lfMenuFont)));
    SIZE size{};
    GetTextExtentPoint32W(screen, text.data(), int(text.size()), &size);
    item.itemWidth = UINT(size.cx);
    item.itemHeight = UINT(size.cy + 2 * kMargin);
}

void COwnerDrawMenu::DrawItem(const DRAWITEMSTRUCT& item)
{
    const HDC hDC = item.hDC;
    const RECT& rc = item.rcItem;
    const CSaveDC saved(hDC);
    {
        const CSelected pen(hDC, CPen(CreatePen(PS_SOLID, 1, kSilver)));
        const CSelected brush(hDC, CBrush(CreateSolidBrush(kSilver)));
        Rectangle(hDC, rc.left - 1, rc.top - 1, rc.right + 1, rc.bottom + 1);
    }
    DrawLines(hDC, kWhite, {{rc.left + 1, rc.bottom - 1}, {rc.left + 1, rc.top + 1}, {rc.right - 1, rc.top + 1}});
    DrawLines(hDC, kGrey, {{rc.right - 1, rc.top + 1}, {rc.right - 1, rc.bottom - 1}, {rc.left + 1, rc.bottom - 1}});

    SetTextColor(hDC, RGB(0, 0, 0));
    SetBkMode(hDC, TRANSPARENT);
    SetTextAlign(hDC, TA_CENTER | TA_TOP);
    const std::wstring_view text = Text(item.itemData);
    TextOutW(hDC, (rc.left + rc.right) / 2, rc.top + kMargin, text.data(), int(text.size()));
}
