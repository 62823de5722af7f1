#include "dialogs/CustomizePages.h"
#include "tests/dialogs/Sheet.h"

#include <random>

namespace {

// Works a page at random and tells what stands in it.
class PageUser {
public:
    explicit PageUser(HWND hPage) : m_hPage(hPage) {}

    void Use(std::minstd_rand& random) const
    {
        for (const HWND control : Controls()) {
            const int id = GetDlgCtrlID(control);
            const auto tell = [&](int code) { SendMessageW(m_hPage, WM_COMMAND, MAKEWPARAM(id, code), LPARAM(control)); };
            const std::wstring kind = KindOf(control);
            if (!IsWindowEnabled(control)) continue;
            if (kind == L"button" && random() % 3 == 0) SendMessageW(control, BM_CLICK, 0, 0);
            if (kind == L"edit" && !(GetWindowLongW(control, GWL_STYLE) & ES_READONLY)) {
                SendMessageW(control, EM_SETSEL, 0, -1);
                SendMessageW(control, EM_REPLACESEL, FALSE, LPARAM(std::to_wstring(random() % 90 + 100 * unsigned(id % 2000)).append(L".2500").c_str())); // a maximum above its minimum
            }
            if (kind == L"scrollbar")
                for (unsigned n = random() % 4; n > 0; --n) SendMessageW(m_hPage, WM_HSCROLL, n % 2 ? SB_LINERIGHT : SB_LINELEFT, LPARAM(control));
            if (kind == L"combobox") {
                SendMessageW(control, CB_SETCURSEL, random() % unsigned(SendMessageW(control, CB_GETCOUNT, 0, 0)), 0);
                tell(CBN_SELCHANGE);
            }
            if (kind == L"listbox") {
                const unsigned count = unsigned(SendMessageW(control, LB_GETCOUNT, 0, 0));
                if (GetWindowLongW(control, GWL_STYLE) & LBS_EXTENDEDSEL)
                    for (unsigned n = 0; n < 2; ++n) SendMessageW(control, LB_SETSEL, TRUE, LPARAM((random() % (count / 2)) + n * (count / 2)));
                else
                    SendMessageW(control, LB_SETCURSEL, random() % count, 0);
                tell(LBN_SELCHANGE);
            }
        }
    }

    std::wstring Read() const
    {
        std::wstring all;
        for (const HWND control : Controls()) {
            const std::wstring kind = KindOf(control);
            wchar_t text[300] = L"";
            std::wstring state;
            if (kind == L"button") state = std::to_wstring(SendMessageW(control, BM_GETCHECK, 0, 0));
            if (kind == L"edit" || kind == L"combobox") state.assign(text, std::size_t(SendMessageW(control, WM_GETTEXT, 300, LPARAM(text))));
            if (kind == L"listbox")
                for (int n = 0, count = int(SendMessageW(control, LB_GETCOUNT, 0, 0)); n < count; ++n)
                    if (SendMessageW(control, LB_GETSEL, WPARAM(n), 0) > 0) state += std::to_wstring(n) + L',';
            all += std::to_wstring(GetDlgCtrlID(control)) + L'=' + (IsWindowEnabled(control) ? state : L"grey") + L' ';
        }
        return all;
    }

private:
    std::vector<HWND> Controls() const
    {
        std::vector<HWND> controls;
        for (HWND child = GetWindow(m_hPage, GW_CHILD); child; child = GetWindow(child, GW_HWNDNEXT)) {
            const int id = GetDlgCtrlID(child);
            const bool chooses = (id >= 201 && id <= 207) || id == 1638; // what the others are about
            if (IsWindowVisible(child) && !chooses) controls.push_back(child);
        }
        return controls;
    }
    static std::wstring KindOf(HWND hControl)
    {
        wchar_t name[20] = L"";
        GetClassNameW(hControl, name, 20);
        const LONG style = GetWindowLongW(hControl, GWL_STYLE) & BS_TYPEMASK;
        CharLowerW(name);
        return !wcscmp(name, L"button") && (style == BS_GROUPBOX || style == BS_OWNERDRAW) ? L"" : name;
    }

    HWND m_hPage;
};

} // namespace

// Whatever a user chooses, a page shows it when it is opened again.
TEST_F(CustomizeTest, PagesShowWhatTheyStored)
{
    std::minstd_rand random(7);
    for (const auto& [type, window, create] : ChartTypes())
        for (int page = 2930; page <= 2937; ++page) {
            Create(type);
            if (page != 2930 && !GetCustomizePageIndex(Chart(), page)) continue; // it has no such page
            CQnset(m_hChart, CQP_nMAXNUMERICPRECISION, 7);
            CQnset(m_hChart, CQP_bANNOTATIONSINUSE, 1);
            CQnset(m_hChart, CQP_nSUBSETS, type == CQO_PIECHART ? 1 : 4);
            for (const unsigned state : {CQP_nMENUFIXEDFONTSIZE, CQP_nMENUTABLEANNOTATIONS, CQP_nMENUTABLEWHAT, CQP_nMENUCOMPARISONSUBSETS}) CQnset(m_hChart, state, 1);
            Redraw();
            for (const int host : {1, 0}) {
                SCOPED_TRACE(testing::Message() << type << ' ' << page << (host ? " host" : " user"));
                CQnset(m_hChart, CQP_bEDITINITIALVALUES, host);
                Open(page);
                PageUser(Page()).Use(random);
                const std::wstring chosen = PageUser(Page()).Read();
                Press(IDOK);
                Open(page);
                EXPECT_EQ(PageUser(Page()).Read(), chosen);
                Press(IDCANCEL);
            }
        }
}
