#include <gtest/gtest.h>

#include <windows.h>

namespace {

// What is left of a control's width for its text
int RoomOf(HWND hControl, HDC hDC)
{
    RECT rc{};
    GetClientRect(hControl, &rc);
    wchar_t name[20] = L"";
    GetClassNameW(hControl, name, 20);
    const LONG kind = GetWindowLongW(hControl, GWL_STYLE) & BS_TYPEMASK;
    const bool marked = !_wcsicmp(name, L"Button") && kind != BS_PUSHBUTTON && kind != BS_DEFPUSHBUTTON; // a box, a circle, the ends of a frame
    return rc.right - (marked ? MulDiv(16, GetDeviceCaps(hDC, LOGPIXELSX), 96) : 0);
}

void ExpectTextFits(HWND hControl)
{
    wchar_t text[200] = L"";
    GetWindowTextW(hControl, text, 200);
    if (*text == 0xFFFF) return; // the number of an icon
    const HDC dc = GetDC(hControl);
    const HGDIOBJ before = SelectObject(dc, HGDIOBJ(SendMessageW(hControl, WM_GETFONT, 0, 0)));
    RECT rc{};
    DrawTextW(dc, text, -1, &rc, DT_CALCRECT | DT_SINGLELINE);
    EXPECT_LE(rc.right, RoomOf(hControl, dc)) << testing::PrintToString(std::wstring(text)) << " of control " << GetDlgCtrlID(hControl);
    SelectObject(dc, before);
    ReleaseDC(hControl, dc);
}

} // namespace

TEST(DialogTemplates, HaveRoomForTheirTexts)
{
    const HWND host = CreateWindowW(L"STATIC", L"", WS_POPUP, 0, 0, 100, 100, nullptr, nullptr, nullptr, nullptr);
    EnumResourceNamesW(nullptr, LPCWSTR(RT_DIALOG), [](HMODULE, LPCWSTR, LPWSTR name, LONG_PTR parent) CALLBACK -> BOOL {
        SCOPED_TRACE(testing::Message() << "dialog " << UINT_PTR(name));
        const HWND dialog = CreateDialogParamW(nullptr, name, HWND(parent), [](HWND, UINT, WPARAM, LPARAM) CALLBACK -> INT_PTR { return FALSE; }, 0);
        EXPECT_TRUE(dialog);
        for (HWND control = GetWindow(dialog, GW_CHILD); control; control = GetWindow(control, GW_HWNDNEXT)) ExpectTextFits(control);
        DestroyWindow(dialog);
        return TRUE;
    }, LONG_PTR(host));
    DestroyWindow(host);
}
