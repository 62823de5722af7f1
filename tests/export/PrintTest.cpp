#include "core/RgbBitmap.h"
#include "export/Printer.h"
#include "tests/Imports.h"
#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

#include <winspool.h>

#include <filesystem>
#include <fstream>
#include <thread>

namespace {

// A page of the test printer, which writes PDF files, as an image of 25 dots an inch.
struct Page {
    int nWidth = 0, nHeight = 0;
    RECT rcInk{INT_MAX, INT_MAX, -1, -1};
    bool bGray = false; // more than black and white
};

class Printing : public testing::Test {
protected:
    void SetUp() override
    {
        if (!FindDefaultPrinter()) GTEST_SKIP() << "no printer";
        chart.SetData(6, 5);
        chart.Chart().m_strMainTitle = m_strTitle = L"Print" + std::to_wstring(GetTickCount64());
        chart.Draw();
    }

    std::filesystem::path FindPdf() const
    {
        for (const auto& file : std::filesystem::directory_iterator(std::getenv("PRINTED"))) {
            if (!file.path().filename().wstring().starts_with(m_strTitle)) continue;
            std::ifstream in(file.path(), std::ios::binary);
            const std::string pdf{std::istreambuf_iterator<char>(in), {}};
            if (pdf.find("%%EOF") != pdf.npos) return file.path(); // it has been written to its end
        }
        return {};
    }

    // The spooler takes its time.
    std::vector<Page> TakePages() const
    {
        std::filesystem::path pdf;
        for (int n = 0; n < 600 && pdf.empty(); ++n) {
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            pdf = FindPdf();
        }
        std::vector<Page> pages;
        if (pdf.empty()) return pages;
        std::filesystem::remove_all(L"build/printed");
        std::filesystem::create_directories(L"build/printed");
        std::wstring command = L"sh -c \"pdftoppm -gray -r 25 '" + pdf.generic_wstring() + L"' build/printed/page; touch build/printed.done\"";
        STARTUPINFOW start{};
        start.cb = sizeof start;
        PROCESS_INFORMATION process{}; // has no handle of a program that isn't of Windows
        const std::filesystem::path done = L"build/printed.done";
        std::filesystem::remove(done);
        CreateProcessW(L"Z:\\bin\\sh", command.data(), nullptr, nullptr, FALSE, 0, nullptr, nullptr, &start, &process);
        for (int n = 0; n < 300 && !std::filesystem::exists(done); ++n) std::this_thread::sleep_for(std::chrono::milliseconds(100));
        for (const auto& file : std::filesystem::directory_iterator(L"build/printed")) pages.push_back(Read(file.path()));
        std::filesystem::remove(pdf);
        return pages;
    }

    static Page Read(const std::filesystem::path& file)
    {
        std::ifstream in(file, std::ios::binary);
        std::string magic;
        Page page;
        int most = 0;
        in >> magic >> page.nWidth >> page.nHeight >> most;
        in.get();
        for (int y = 0; y < page.nHeight; ++y)
            for (int x = 0; x < page.nWidth; ++x) {
                const int level = in.get();
                if (level > 250) continue;
                page.bGray |= level > 5;
                page.rcInk = {std::min<LONG>(page.rcInk.left, x), std::min<LONG>(page.rcInk.top, y), std::max<LONG>(page.rcInk.right, x), std::max<LONG>(page.rcInk.bottom, y)};
            }
        return page;
    }

    HostedChart chart;
    std::wstring m_strTitle;
};

void ExpectNear(const RECT& found, const RECT& wanted)
{
    for (const auto side : {&RECT::left, &RECT::top, &RECT::right, &RECT::bottom}) EXPECT_NEAR(found.*side, wanted.*side, 2);
}

// A driver that goes by settings of its own, behind the common ones.
struct DriverSettings {
    DEVMODEW common;
    short nOrientation;
};

LONG WINAPI AskDriver(HWND, HANDLE, LPWSTR, DEVMODEW* pOut, DEVMODEW* pIn, DWORD nMode)
{
    if (!nMode) return sizeof(DriverSettings);
    DriverSettings settings{};
    settings.common.dmOrientation = settings.nOrientation = nMode & DM_IN_BUFFER ? pIn->dmOrientation : DMORIENT_PORTRAIT;
    std::memcpy(pOut, &settings, sizeof settings);
    return IDOK;
}
BOOL WINAPI OpenAny(LPWSTR, HANDLE* phPrinter, void*) { return *phPrinter = HANDLE(1), TRUE; }
BOOL WINAPI CloseAny(HANDLE) { return TRUE; }

} // namespace

TEST(PrinterSettings, DriverHearsWhichWayThePageLies)
{
    const auto import = [](const char* pszName) { return FindImport(GetModuleHandleW(nullptr), pszName); };
    const CReplacedImport ask(import("DocumentPropertiesW"), AskDriver), open(import("OpenPrinterW"), OpenAny), close(import("ClosePrinter"), CloseAny);
    CDevMode settings(L"any");
    for (const auto& [ours, drivers] : {std::pair{1, DMORIENT_LANDSCAPE}, {2, DMORIENT_PORTRAIT}}) {
        settings.SetOrientation(ours);
        EXPECT_EQ(reinterpret_cast<DriverSettings*>(settings.Get())->nOrientation, drivers);
    }
}

TEST_F(Printing, EachWayPutsTheChartInTheMiddle)
{
    const struct {
        int nDpi, bPng, nOrientation;
    } ways[] = {{0, 0, 2}, {150, 0, 1}, {150, 1, 2}};
    for (const auto& way : ways) {
        SCOPED_TRACE(way.nDpi + way.bPng);
        chart.Chart().m_Print.nDpi = way.nDpi;
        chart.Chart().m_Print.bAsPng = way.bPng;
        ASSERT_EQ(CQprintgraph(chart.Handle(), 10160, 7620, way.nOrientation), 1); // 4 x 3 inches
        const std::vector<Page> pages = TakePages();
        ASSERT_EQ(pages.size(), 1u);
        const Page& page = pages[0];
        EXPECT_EQ(page.nWidth > page.nHeight, way.nOrientation == 1);
        const LONG x = page.nWidth / 2, y = page.nHeight / 2;
        ExpectNear(page.rcInk, {x - 50, y - 37, x + 50, y + 37});
        EXPECT_TRUE(page.bGray);
    }
}

TEST_F(Printing, OnePageForEachPageOfSubsets)
{
    chart.Chart().m_Look.host.nScrollingSubsets = 2;
    chart.Draw();
    CQlaunchprintdialog(chart.Handle(), 1, nullptr);
    const CWnd* const dialog = chart.Chart().m_OpenDialogs.Find(DialogKind::Print);
    ASSERT_TRUE(dialog);
    const HWND hDialog = dialog->GetSafeHwnd();
    SendMessageW(GetDlgItem(hDialog, 1532), BM_CLICK, 0, 0);
    SendMessageW(GetDlgItem(hDialog, IDOK), BM_CLICK, 0, 0);
    EXPECT_FALSE(IsWindow(hDialog));
    EXPECT_EQ(chart.Chart().m_nSubsetScrollPos, 1);
    EXPECT_EQ(TakePages().size(), 3u);
}

// The user presses OK for one chart while another is printed.
TEST_F(Printing, OneChartAfterTheOther)
{
    HostedChart other;
    other.SetData(3, 4);
    other.Draw();
    HWND dialogs[2];
    for (const HostedChart* const c : {&chart, &other}) {
        CQlaunchprintdialog(c->Handle(), 1, nullptr);
        dialogs[c == &other] = c->Chart().m_OpenDialogs.Find(DialogKind::Print)->GetSafeHwnd();
    }
    PostMessageW(dialogs[1], WM_COMMAND, IDOK, 0);
    SendMessageW(GetDlgItem(dialogs[0], IDOK), BM_CLICK, 0, 0);
    EXPECT_FALSE(IsWindow(dialogs[0]));
    EXPECT_TRUE(IsWindow(dialogs[1])) << "nothing was printed from it";
    EXPECT_EQ(TakePages().size(), 1u);
}

// The host destroys the chart when it is told of the printing, or while messages are handled between pages;
// or its program ends meanwhile.
TEST_F(Printing, StopsWithTheChartOrTheProgram)
{
    static HostedChart* s_hosted;
    for (const int when : {0, 1, 2}) {
        SCOPED_TRACE(when);
        HostedChart hosted;
        hosted.SetData(6, 5);
        hosted.Chart().m_Look.host.nScrollingSubsets = 1;
        hosted.Draw();
        s_hosted = &hosted;
        CQlaunchprintdialog(hosted.Handle(), 1, nullptr);
        const HWND dialog = hosted.Chart().m_OpenDialogs.Find(DialogKind::Print)->GetSafeHwnd();
        SendMessageW(GetDlgItem(dialog, 1532), BM_CLICK, 0, 0);
        UINT_PTR timer = 0;
        if (when == 0)
            hosted.Answer = [&](int code) {
                if (code == CQN_PRINTING) CQdestroy(hosted.Handle());
            };
        if (when == 1) timer = SetTimer(nullptr, 0, 10, [](HWND, UINT, UINT_PTR, DWORD) CALLBACK { if (s_hosted->Exists()) CQdestroy(s_hosted->Handle()); });
        if (when == 2) PostQuitMessage(7);
        SendMessageW(GetDlgItem(dialog, IDOK), BM_CLICK, 0, 0);
        if (timer) KillTimer(nullptr, timer);
        EXPECT_EQ(hosted.Exists(), when == 2);
        EXPECT_FALSE(IsWindow(dialog));
        MSG msg{};
        const bool quit = PeekMessageW(&msg, nullptr, WM_QUIT, WM_QUIT, PM_REMOVE);
        EXPECT_EQ(quit && msg.wParam == 7, when == 2) << "the host's loop gets it";
    }
}

// The host's units are its own affair: a place on the device is in 0.01 mm.
TEST(PrintOnContext, InAnyMappingMode)
{
    HostedChart chart;
    chart.SetData(3, 4);
    chart.Draw();
    constexpr int width = 400, height = 300;
    const CDC memory(CreateCompatibleDC(nullptr));
    const auto draw = [&](int mode) {
        const CRgbBitmap bitmap(width, height);
        const CSelect select(memory, bitmap);
        const CSaveDC saved(memory);
        SetMapMode(memory, mode);
        if (mode == MM_ANISOTROPIC || mode == MM_ISOTROPIC) {
            SetWindowExtEx(memory, 3000, 1000, nullptr);
            SetViewportExtEx(memory, 150, 200, nullptr);
        }
        SetWindowOrgEx(memory, -70, 30, nullptr);
        SetViewportOrgEx(memory, 50, 100, nullptr);
        EXPECT_EQ(CQprintgraphEx(chart.Handle(), memory, 7000, 5000, 1500, 1000), 1);
        EXPECT_EQ(GetMapMode(memory), mode);
        GdiFlush();
        return std::vector<BYTE>(bitmap.GetRow(0), bitmap.GetRow(height));
    };
    for (const auto& [dpi, png] : {std::pair{0, 0}, {60, 0}, {60, 1}}) {
        chart.Chart().m_Print.nDpi = dpi;
        chart.Chart().m_Print.bAsPng = png;
        const std::vector<BYTE> wanted = draw(MM_TEXT);
        EXPECT_GT(std::ranges::count(wanted, 0), 100);
        for (int mode = MM_LOMETRIC; mode <= MM_ANISOTROPIC; ++mode) EXPECT_TRUE(draw(mode) == wanted) << "mode " << mode << ", " << dpi << " dpi, as PNG " << png;
    }
}
