#include "core/ChartTypes.h"
#include "tests/interact/HostedChart.h"
#include "tests/RandomSettings.h"

#include <gtest/gtest.h>

#include <commctrl.h>

namespace {

constexpr int kWidth = 300, kHeight = 220, kMostPoints = 60, kHelp = 53056;

// Of this thread: a busy machine may take long over a moment's work.
double WorkedSeconds()
{
    FILETIME created, ended, system, own;
    GetThreadTimes(GetCurrentThread(), &created, &ended, &system, &own);
    const auto seconds = [](const FILETIME& time) { return (time.dwHighDateTime * 4294967296.0 + time.dwLowDateTime) * 1e-7; };
    return seconds(system) + seconds(own);
}

// Closes what a step has opened, from inside its message loop. A sheet is worked before.
class CImpatientHand {
public:
    CImpatientHand() : m_nTimer(SetTimer(nullptr, 0, 10, OnTimer)) {}
    ~CImpatientHand() { KillTimer(nullptr, m_nTimer); }
    CImpatientHand(const CImpatientHand&) = delete;
    CImpatientHand& operator=(const CImpatientHand&) = delete;

private:
    static void CALLBACK OnTimer(HWND, UINT, UINT_PTR, DWORD)
    {
        EndMenu();
        EnumThreadWindows(GetCurrentThreadId(), OnWindow, 0);
    }

    static BOOL CALLBACK OnWindow(HWND hWnd, LPARAM)
    {
        wchar_t name[20] = L"";
        GetClassNameW(hWnd, name, 20);
        if (wcscmp(name, L"#32770") || !IsWindowVisible(hWnd)) return TRUE;
        const HWND page = HWND(SendMessageW(hWnd, PSM_GETCURRENTPAGEHWND, 0, 0));
        if (IsWindow(page) && s_random() % 4) {
            PressAny(page);
            SendMessageW(hWnd, PSM_SETCURSEL, s_random() % 8, 0);
            if (s_random() % 4 == 0) PostMessageW(hWnd, WM_COMMAND, kApply, 0);
        } else {
            PostMessageW(hWnd, WM_COMMAND, IsWindow(page) && s_random() % 2 ? IDOK : IDCANCEL, 0);
        }
        return TRUE;
    }

    static void PressAny(HWND hPage)
    {
        HWND control = GetWindow(hPage, GW_CHILD);
        for (unsigned n = s_random() % 30; n && control; --n) control = GetWindow(control, GW_HWNDNEXT);
        if (control && IsWindowVisible(control) && IsWindowEnabled(control)) SendMessageW(control, BM_CLICK, 0, 0);
    }

    static constexpr int kApply = 12321;
    static inline std::minstd_rand s_random;
    const UINT_PTR m_nTimer;
};

// Does anything at any time, as its user and as its host.
class HostileUser {
public:
    HostileUser(unsigned nType, unsigned seed) : m_random(seed), m_host(nType, kWidth, kHeight), m_settings(m_host.Handle(), m_random)
    {
        const int h = m_host.Handle();
        CQnset(h, CQP_nSUBSETS, 4);
        CQnset(h, CQP_nPOINTS, 12);
        std::vector<float> x, y;
        for (int n = 0; n < 48; ++n) x.push_back(float(n % 12 + 1)), y.push_back(float(10 + n % 7 * n));
        CQvsetA(h, CQP_faXDATA, x.data(), 48);
        CQvsetA(h, CQP_faYDATA, y.data(), 48);
        CQvsetA(h, CQP_faZDATA, y.data(), 48);
        m_host.Draw();
    }

    bool IsAlive() const { return m_host.Exists(); }
    const std::string& Doing() const { return m_strDoing; }

    void Step()
    {
        switch (m_random() % 16) {
        case 0: Tell("reinitialize"), CQreinitialize(m_host.Handle()); break;
        case 1: Draw(); break;
        case 2: Pump(); break;
        case 3:
        case 4: PressKey(); break;
        case 5:
        case 6:
        case 7:
        case 8: UseMouse(); break;
        case 9: Choose(); break;
        case 10: Scroll(); break;
        case 11: Resize(); break;
        default: Set();
        }
    }

private:
    int Any(int nFirst, int nLast) { return nFirst + int(m_random() % unsigned(nLast - nFirst + 1)); }

    template <class... Numbers> void Tell(const char* pszWhat, Numbers... numbers)
    {
        m_strDoing = pszWhat;
        ((m_strDoing += ' ' + std::to_string(numbers)), ...);
        static const bool aloud = std::getenv("HOSTILE_FROM");
        if (aloud) std::puts(m_strDoing.c_str()), std::fflush(stdout);
    }

    void Set()
    {
        Tell(m_settings.Set().c_str());
        const int h = m_host.Handle();
        for (const unsigned count : {CQP_nSUBSETS, CQP_nPOINTS}) // more would only take time
            if (CQnget(h, count) > kMostPoints) CQnset(h, count, kMostPoints);
    }

    void Draw()
    {
        const int h = m_host.Handle(), way = Any(0, 5), first = Any(-1, 12), count = Any(-1, 5);
        const float values[8] = {1, 2, 3, 4, 5, 6, 7, 8};
        Tell("draw", way, first, count);
        switch (way) {
        case 0: CQpartialresetimage(h, first, count); break;
        case 1: CQreinitializecustoms(h); break;
        case 2: CQgetmeta(h); break;
        case 3: CQvsetA(h, CQP_faAPPENDYDATA, values, unsigned(std::abs(count)) + 1); break;
        default: CQresetimage(h, 0, 0);
        }
    }

    void Pump()
    {
        Tell("messages");
        MSG message;
        for (int most = 50; most && PeekMessageW(&message, nullptr, 0, 0, PM_REMOVE); --most) {
            TranslateMessage(&message);
            DispatchMessageW(&message);
        }
    }

    void PressKey()
    {
        constexpr char keys[] = {VK_LEFT, VK_RIGHT, VK_UP, VK_DOWN, VK_HOME, VK_END, VK_PRIOR, VK_NEXT, VK_SPACE, VK_ESCAPE, VK_TAB, 'S', 'S', 'T', 'Z', 'X', 'P', 'M', 'Q', 'F', 'D', 'C', 'U'};
        const char key = keys[m_random() % std::size(keys)];
        const bool shift = m_random() % 4 == 0;
        BYTE state[256] = {};
        state[VK_SHIFT] = shift ? 0x80 : 0;
        SetKeyboardState(state);
        Tell(shift ? "key with shift" : "key", key);
        m_host.Send(WM_KEYDOWN, WPARAM(key));
        m_host.Send(WM_KEYUP, WPARAM(key));
        state[VK_SHIFT] = 0;
        SetKeyboardState(state);
    }

    void UseMouse()
    {
        constexpr UINT messages[] = {WM_MOUSEMOVE, WM_MOUSEMOVE, WM_MOUSEMOVE, WM_MOUSEMOVE, WM_LBUTTONDOWN, WM_LBUTTONDOWN, WM_LBUTTONUP, WM_LBUTTONUP,
                                     WM_LBUTTONDBLCLK, WM_RBUTTONDOWN, WM_RBUTTONUP, WM_RBUTTONDBLCLK, WM_MBUTTONDOWN, WM_MBUTTONUP, WM_MBUTTONDBLCLK};
        const UINT message = messages[m_random() % std::size(messages)];
        const int x = Any(-3, kWidth + 3), y = Any(-3, kHeight + 3);
        Tell("mouse", message, x, y);
        m_host.Mouse(message, x, y, m_random() % 3 ? MK_LBUTTON : MK_SHIFT);
    }

    void Choose()
    {
        const int command = m_random() % 8 ? Any(52994, 53143) : Any(53144, 54145);
        Tell("command", command);
        if (command != kHelp) m_host.Send(WM_COMMAND, WPARAM(command)); // which is another program
    }

    void Scroll()
    {
        const int code = Any(0, 8), bar = Any(0, 2), pos = Any(-2, 20);
        Tell("scroll", bar, code, pos);
        if (bar == 2)
            m_host.Send(WM_MOUSEWHEEL, MAKEWPARAM(0, code < 4 ? 120 : -120));
        else
            m_host.Send(bar ? WM_HSCROLL : WM_VSCROLL, MAKEWPARAM(code, pos));
    }

    void Resize()
    {
        const int width = Any(40, kWidth + 20), height = Any(40, kHeight + 20);
        Tell("size", width, height);
        MoveWindow(m_host.Window(), 0, 0, width, height, TRUE);
    }

    std::string m_strDoing;
    std::mt19937 m_random;
    HostedChart m_host;
    CRandomSettings m_settings;
};

} // namespace

// CQ_ROUNDS=1000 takes 500,000 steps. HOSTILE_FROM=12000 takes others, and tells them: after a crash the last ones are to blame.
TEST(HostileUser, MayDoAnythingAtAnyTime)
{
    const char *const rounds = std::getenv("CQ_ROUNDS"), *const from = std::getenv("HOSTILE_FROM");
    const unsigned first = from ? unsigned(std::atoi(from)) : 0, count = rounds ? unsigned(std::atoi(rounds)) : 2;
    const CImpatientHand hand;
    for (unsigned seed = first; seed < first + count; ++seed)
        for (const auto& [type, window, create] : ChartTypes()) {
            if (from) std::printf("chart %u, type %d\n", seed, type);
            HostileUser user(unsigned(type), seed);
            for (int step = 0; step < 100 && user.IsAlive(); ++step) {
                const double start = WorkedSeconds();
                user.Step();
                ASSERT_LT(WorkedSeconds() - start, 5) << seed << " " << type << " " << step << " " << user.Doing();
            }
        }
}

TEST(HostileUser, ChoosesWhileTheHostIsSetting)
{
    HostedChart host;
    host.SetData(20, 4);
    host.Draw();
    const std::vector<unsigned> one(20, 1); // more axes than there can be
    CQvsetA(host.Handle(), CQP_naSUBSETSPERAXIS, one.data(), 20);
    host.Send(WM_KEYDOWN, 'S');
    EXPECT_EQ(host.Chart().Look().nViewingStyle, 1);
    EXPECT_EQ(host.Chart().m_aSubsetsPerAxis.GetSize(), 1);
    EXPECT_EQ(host.Chart().PositionsInUse(), 1);
}
