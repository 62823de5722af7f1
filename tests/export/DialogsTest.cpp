#include "core/Export.h"
#include "export/TextExport.h"
#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace {

enum { kEmf = 1400, kBmp = 1402, kPng = 1404, kSvg, kText, kClipboard = 1024, kFile, kPrinter, kName = 1027, kBrowse = 1030, kOwnUnit = 1055, kMillimeters, kInches, kWidth = 1037, kHeight, kUnit = 1043 };

class ExportDialogs : public testing::Test {
protected:
    ExportDialogs()
    {
        chart.SetData(3, 4);
        chart.Draw();
        std::filesystem::create_directories(L"build/exported");
    }

    HWND Open(DialogKind kind) const
    {
        const CWnd* const dialog = chart.Chart().m_OpenDialogs.Find(kind);
        return dialog ? dialog->GetSafeHwnd() : nullptr;
    }
    static void Click(HWND hDialog, int nId) { SendMessageW(GetDlgItem(hDialog, nId), BM_CLICK, 0, 0); }
    static std::wstring Text(HWND hDialog, int nId)
    {
        wchar_t text[300] = L"";
        GetDlgItemTextW(hDialog, nId, text, 300);
        return text;
    }
    static std::string Read(const wchar_t* pszFile)
    {
        std::ifstream in(std::filesystem::path(pszFile), std::ios::binary);
        return {std::istreambuf_iterator<char>(in), {}};
    }
    // Answers message boxes and modal dialogs as soon as they show.
    struct Answering {
        explicit Answering(std::function<void(HWND)> answer)
        {
            s_answer = std::move(answer);
            s_nTimer = SetTimer(nullptr, 0, 20, [](HWND, UINT, UINT_PTR, DWORD) CALLBACK {
                HWND dialog = GetForegroundWindow();
                if (!dialog) dialog = GetActiveWindow();
                wchar_t name[20] = L"";
                GetClassNameW(dialog, name, 20);
                if (std::wstring_view(name) == L"#32770") s_answer(dialog);
            });
        }
        ~Answering() { KillTimer(nullptr, s_nTimer); }
        static inline std::function<void(HWND)> s_answer;
        static inline UINT_PTR s_nTimer = 0;
    };

    HostedChart chart;
};

} // namespace

TEST_F(ExportDialogs, PictureToFile)
{
    chart.Chart().m_Export.nFormat = 5;
    chart.Chart().m_Export.strFileName = L"build/exported/dialog.png";
    ASSERT_EQ(CQlaunchexport(chart.Handle()), 1);
    const HWND dialog = Open(DialogKind::Export);
    ASSERT_TRUE(dialog);
    EXPECT_EQ(Text(dialog, kWidth), L"152.400") << "an EMF has no pixels";
    EXPECT_EQ(Text(dialog, kHeight), L"101.600");

    Click(dialog, kPng);
    EXPECT_EQ(Text(dialog, kUnit), L"Pixels");
    EXPECT_EQ(Text(dialog, kWidth), L"1000") << "not the millimeters";
    EXPECT_TRUE(IsDlgButtonChecked(dialog, kOwnUnit));
    EXPECT_FALSE(IsWindowEnabled(GetDlgItem(dialog, kInches)));
    Click(dialog, kFile);
    EXPECT_EQ(GetNextDlgTabItem(dialog, GetDlgItem(dialog, kBrowse), FALSE), GetDlgItem(dialog, kOwnUnit)) << "a name asks for a file when it gets the focus";
    SetDlgItemTextW(dialog, kWidth, L"640");
    SetDlgItemTextW(dialog, kHeight, L"20");
    {
        int boxes = 0;
        const Answering answering([&](HWND box) { if (box != dialog) ++boxes, PostMessageW(box, WM_COMMAND, IDOK, 0); });
        Click(dialog, IDOK);
        EXPECT_GE(boxes, 1);
    }
    ASSERT_TRUE(Open(DialogKind::Export)) << "a refused size keeps it open";
    SetDlgItemTextW(dialog, kHeight, L"480");
    CQlaunchexport(chart.Handle());
    EXPECT_EQ(Text(dialog, kHeight), L"480") << "a second launch only raises it";
    Click(dialog, IDOK);
    EXPECT_FALSE(Open(DialogKind::Export));
    EXPECT_EQ(Read(L"build/exported/dialog.png").substr(1, 3), "PNG");
}

TEST_F(ExportDialogs, BeginsWithASizeInTheChosenUnit)
{
    for (const auto& [format, unit, width] : {std::tuple{0, 2, L"6.000"}, {5, 3, L"432.000"}, {0, 0, L"1000"}, {3, 2, L"1000"}}) {
        chart.Chart().m_Export.nFormat = format;
        chart.Chart().m_Export.nSizeUnit = unit;
        CQlaunchexport(chart.Handle());
        EXPECT_EQ(Text(Open(DialogKind::Export), kWidth), width) << format << unit;
        Click(Open(DialogKind::Export), IDCANCEL);
    }
}

TEST_F(ExportDialogs, SizeWithTheUsersDecimalSign)
{
    chart.Chart().m_Regional.sDecimal[0] = L',';
    chart.Chart().m_Export.nFormat = 5;
    CQlaunchexport(chart.Handle());
    const HWND dialog = Open(DialogKind::Export);
    for (const wchar_t* millimeters : {L"88,9", L"88.9"}) {
        Click(dialog, kMillimeters);
        SetDlgItemTextW(dialog, kWidth, millimeters);
        SendMessageW(dialog, WM_COMMAND, MAKEWPARAM(kWidth, EN_KILLFOCUS), LPARAM(GetDlgItem(dialog, kWidth)));
        Click(dialog, kInches);
        EXPECT_EQ(Text(dialog, kWidth), L"3.500") << int(millimeters[2]);
    }
}

// No program reads it from the clipboard.
TEST_F(ExportDialogs, SvgGoesIntoAFile)
{
    chart.Chart().m_Export.bAllowSvg = 1;
    for (const int first : {5, 6}) { // EMF, SVG
        chart.Chart().m_Export.nFormat = first;
        CQlaunchexport(chart.Handle());
        const HWND dialog = Open(DialogKind::Export), clipboard = GetDlgItem(dialog, kClipboard);
        Click(dialog, kSvg);
        EXPECT_TRUE(IsDlgButtonChecked(dialog, kFile));
        EXPECT_TRUE(IsWindowEnabled(GetDlgItem(dialog, kBrowse)));
        EXPECT_FALSE(IsWindowEnabled(clipboard));
        Click(dialog, kPng);
        EXPECT_TRUE(IsWindowEnabled(clipboard));
        Click(dialog, IDCANCEL);
    }
}

// Paper has no dark background. The host has set its first choices a moment before.
TEST_F(ExportDialogs, WhiteTextsBecomeBlack)
{
    for (const int id : {CQP_dwDESKFORECOLOR, CQP_dwGRAPHFORECOLOR}) CQnset(chart.Handle(), id, -1);
    CQnset(chart.Handle(), CQP_bBITMAPGRADIENTMODE, 1);
    chart.Draw();
    CQnset(chart.Handle(), CQP_nEXPORTFORMAT, 6); // SVG
    CQnset(chart.Handle(), CQP_nEXPORTDESTINATION, 1);
    CQszsetW(chart.Handle(), CQP_szEXPORTFILENAME, L"build/exported/dark.svg");
    CQlaunchexport(chart.Handle());
    Click(Open(DialogKind::Export), IDOK);
    const std::string document = Read(L"build/exported/dark.svg");
    EXPECT_NE(document.find("<text fill=\"#000000\""), document.npos);
    EXPECT_EQ(document.find("<text fill=\"#ffffff\""), document.npos);
    EXPECT_EQ(chart.Chart().m_Colors.crDeskFore, 0xFFFFFFFF) << "the window keeps its own";
}

TEST_F(ExportDialogs, TextOfTwoChartsAndOneDestroyed)
{
    HostedChart other;
    other.SetData(2, 2);
    other.Draw();
    CQlaunchtextexportW(chart.Handle(), 1, L"build/exported/data.txt");
    CQlaunchtextexportW(other.Handle(), 1, L"build/exported/other.txt");
    const HWND dialog = Open(DialogKind::TextExport), second = other.Chart().m_OpenDialogs.Find(DialogKind::TextExport)->GetSafeHwnd();
    ASSERT_TRUE(dialog && second);
    EXPECT_EQ(CQexporttextW(chart.Handle(), 0, 1, 1, 0, L"build/exported/direct.txt"), 1) << "with options of its own";

    EXPECT_EQ(GetNextDlgTabItem(dialog, GetDlgItem(dialog, 1508), FALSE), GetDlgItem(dialog, 1511)) << "the chosen button of the next group";
    Click(dialog, 1509); // selected data
    for (int subset : {1, 2}) SendDlgItemMessageW(dialog, 1506, LB_SETSEL, TRUE, subset);
    SendDlgItemMessageW(dialog, 1507, LB_SETSEL, TRUE, 1);
    Click(dialog, 1510);
    chart.Chart().m_nSubsets = 2; // the third is gone
    CQdestroy(other.Handle());
    EXPECT_FALSE(IsWindow(second)) << "it closes with its chart";
    Click(dialog, IDOK);
    EXPECT_FALSE(IsWindow(dialog));
    const std::string text = Read(L"build/exported/data.txt");
    EXPECT_EQ(text.substr(0, 2), "\xFF\xFE");
    EXPECT_EQ(std::ranges::count(text, '\n'), 1);
    EXPECT_FALSE(std::filesystem::exists(L"build/exported/other.txt"));
}

TEST_F(ExportDialogs, ModalAndCancelled)
{
    chart.Chart().m_Dialogs.bModal = 1;
    std::filesystem::remove(L"build/exported/modal.txt");
    for (const int button : {IDCANCEL, IDOK}) {
        const Answering answering([&](HWND dialog) { PostMessageW(dialog, WM_COMMAND, WPARAM(button), 0); });
        EXPECT_EQ(CQlaunchtextexportW(chart.Handle(), 1, L"build/exported/modal.txt"), button == IDOK);
        EXPECT_EQ(std::filesystem::exists(L"build/exported/modal.txt"), button == IDOK);
    }
    const Answering answering([&](HWND) { CQdestroy(chart.Handle()); });
    EXPECT_EQ(CQlaunchexport(chart.Handle()), 1) << "the host destroys the chart under its dialog";
    EXPECT_FALSE(chart.Exists());
}
