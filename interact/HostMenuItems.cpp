#include "interact/HostMenuItems.h"

#include "core/Notifications.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"
#include "interact/MenuRows.h"

#include <algorithm>

namespace {

constexpr int kMostItems = 30, kSubitems = 30;
constexpr unsigned kGreyed = 1, kHidden = 2;

std::vector<std::wstring> Split(const std::wstring& text, wchar_t separator)
{
    std::vector<std::wstring> parts;
    std::size_t start = 0;
    for (std::size_t end; (end = text.find(separator, start)) != std::wstring::npos; start = end + 1) parts.push_back(text.substr(start, end - start));
    parts.push_back(text.substr(start));
    return parts;
}

// A sub-item without a text is a separator.
void AppendItem(const MenuItemStates& menu, HMENU hMenu, int nItem, const std::wstring& text)
{
    const unsigned state = menu.aCustomState.GetAt(nItem);
    if (state == kHidden) return;
    if (text.empty()) {
        AppendMenuW(hMenu, MF_SEPARATOR, 0, nullptr);
        return;
    }
    const bool checked = menu.aCustomCheck.GetAt(nItem) == 1;
    AppendMenuW(hMenu, UINT(MF_STRING | (checked ? MF_CHECKED : 0) | (state == kGreyed ? MF_GRAYED : 0)), UINT_PTR(kCommands.HostItems + nItem), text.c_str());
}

} // namespace

// The separator character alone is a separator; with a caption and two sub-items or more it opens a submenu.
void AppendHostItems(const RBaseEnt& chart, HMENU hMenu, int nGroup)
{
    const MenuItemStates& menu = chart.m_Menu;
    for (int item = 0; item < std::min(menu.aCustomText.GetSize(), kMostItems); ++item) {
        const int first = item * kSubitems;
        if (int(menu.aCustomLocation.GetAt(item)) != nGroup || menu.aCustomState.GetAt(first) == kHidden) continue;
        const std::wstring text = menu.aCustomText.GetAt(item);
        const std::vector<std::wstring> parts = Split(text, chart.Separator());
        if (parts.size() == 1 && !text.empty()) {
            AppendItem(menu, hMenu, first, text);
        } else if (parts.size() == 2 && text.size() == 1) {
            AppendMenuW(hMenu, MF_SEPARATOR, 0, nullptr);
        } else if (parts.size() > 2) {
            const HMENU submenu = CreatePopupMenu();
            for (int n = 1; n < std::min(int(parts.size()), kSubitems); ++n) AppendItem(menu, submenu, first + n, parts[std::size_t(n)]);
            const bool greyed = menu.aCustomState.GetAt(first) == kGreyed;
            AppendMenuW(hMenu, UINT(MF_POPUP | (greyed ? MF_GRAYED : 0)), UINT_PTR(submenu), parts[0].c_str());
        }
    }
}

bool ReportHostItem(RBaseEnt& chart, int nCommand)
{
    if (!kCommands.HostItems.Has(nCommand)) return false;
    const int item = nCommand - kCommands.HostItems;
    chart.m_Menu.nCustomItem = item / kSubitems;
    chart.m_Menu.nCustomSubitem = item % kSubitems;
    Notify(chart, CQN_CUSTOMMENU);
    return true;
}
