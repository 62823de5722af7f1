#include "tests/host/Library.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <string>
#include <thread>
#include <vector>

namespace {

using Bytes = std::vector<BYTE>;

Bytes ReadFile(const std::filesystem::path& file)
{
    std::ifstream in(file, std::ios::binary);
    return Bytes(std::istreambuf_iterator<char>(in), {});
}

unsigned BigEndian(const Bytes& bytes, std::size_t at, int nBytes)
{
    unsigned value = 0;
    for (int i = 0; i < nBytes; ++i) value = value << 8 | bytes.at(at + unsigned(i));
    return value;
}

unsigned LittleEndian(const Bytes& bytes, std::size_t at, int nBytes)
{
    unsigned value = 0;
    for (int i = nBytes - 1; i >= 0; --i) value = value << 8 | bytes.at(at + unsigned(i));
    return value;
}

struct Image {
    unsigned width = 0, height = 0, dotsPerInch = 0;
    bool operator==(const Image&) const = default;
};

std::ostream& operator<<(std::ostream& out, const Image& image)
{
    return out << image.width << " x " << image.height << " at " << image.dotsPerInch;
}

unsigned PerInch(unsigned perMetre)
{
    return unsigned(std::lround(perMetre * 0.0254));
}

Image ReadPng(const Bytes& png)
{
    const std::string text(png.begin(), png.end());
    EXPECT_TRUE(text.starts_with("\x89PNG\r\n\x1A\n") && text.ends_with("IEND\xAE\x42\x60\x82"));
    return {BigEndian(png, 16, 4), BigEndian(png, 20, 4), PerInch(BigEndian(png, text.find("pHYs") + 4, 4))};
}

Image ReadJpeg(const Bytes& jpeg)
{
    EXPECT_TRUE(BigEndian(jpeg, 0, 3) == 0xFFD8FF && BigEndian(jpeg, jpeg.size() - 2, 2) == 0xFFD9);
    std::size_t at = 2;
    while (BigEndian(jpeg, at, 2) != 0xFFC0) at += 2 + BigEndian(jpeg, at + 2, 2);
    return {BigEndian(jpeg, at + 7, 2), BigEndian(jpeg, at + 5, 2), BigEndian(jpeg, 14, 2)};
}

Image ReadBitmap(const Bytes& bitmap)
{
    EXPECT_TRUE(LittleEndian(bitmap, 0, 2) == 0x4D42 && LittleEndian(bitmap, 2, 4) == bitmap.size());
    return {LittleEndian(bitmap, 18, 4), LittleEndian(bitmap, 22, 4), PerInch(LittleEndian(bitmap, 38, 4))};
}

Image ReadMetafile(const Bytes& metafile)
{
    EXPECT_EQ(LittleEndian(metafile, 0, 4), 0x9AC6CDD7u);
    return {LittleEndian(metafile, 10, 2), LittleEndian(metafile, 12, 2), LittleEndian(metafile, 14, 2)};
}

// Answers message boxes as an impatient user does.
class CCanceler {
public:
    CCanceler() : m_thread([this](std::stop_token stop) {
        while (!stop.stop_requested()) {
            if (const HWND box = FindWindowW(L"#32770", L"Error")) {
                PostMessageW(box, WM_COMMAND, IDCANCEL, 0);
                ++nBoxes;
                while (IsWindow(box)) Sleep(1);
            }
            Sleep(5);
        }
    })
    {
    }
    std::atomic<int> nBoxes = 0;

private:
    std::jthread m_thread;
};

class PictureFiles : public testing::Test {
protected:
    void SetUp() override { std::filesystem::create_directories(folder); }
    void TearDown() override { std::filesystem::remove_all(folder); }

    int Graph(HWND hParent = nullptr) const
    {
        const int chart = lib.Create(300, hParent);
        lib.Call("CQreinitialize", chart);
        return chart;
    }

    CLibrary lib;
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / L"Größe 図表";
};

constexpr int kExportDpi = 2022, kNoDialogs = 2037, kRenderMode = 2153;

} // namespace

TEST_F(PictureFiles, HaveTheSizeAndResolutionAskedFor)
{
    const struct {
        const char* pszExport;
        SIZE size;
        Image (*Read)(const Bytes&);
        int nDpi;
        Image expected;
    } cases[] = {
        {"CQcopypngtofileW", {800, 600}, ReadPng, 300, {800, 600, 300}},
        {"CQcopypngtofileW", {32, 320}, ReadPng, 72, {32, 320, 72}},
        {"CQcopyjpegtofileW", {301, 203}, ReadJpeg, 150, {301, 203, 150}},
        {"CQcopybitmaptofileW", {333, 200}, ReadBitmap, 96, {333, 200, 96}},
        {"CQcopymetatofileW", {2540, 1270}, ReadMetafile, 300, {300, 150, 300}}, // in hundredths of a millimetre
    };
    const int chart = Graph();
    for (const auto& c : cases) {
        const std::filesystem::path file = folder / L"図 1";
        lib.Call("CQnset", chart, kExportDpi, c.nDpi);
        EXPECT_EQ(lib.Call(c.pszExport, chart, &c.size, file.c_str()), 1) << c.pszExport;
        EXPECT_EQ(c.Read(ReadFile(file)), c.expected) << c.pszExport;
    }

    const SIZE size{400, 300};
    for (const auto& [pszExport, Read] : {std::pair<const char*, Image (*)(const Bytes&)>("CQcopypngtohglobal", ReadPng), {"CQcopyjpegtohglobal", ReadJpeg}}) {
        HGLOBAL block = nullptr;
        const int nBytes = Read == ReadPng ? lib.Call(pszExport, chart, &size, &block, HDC()) : lib.Call(pszExport, chart, &size, &block);
        ASSERT_GT(nBytes, 0);
        const BYTE* bytes = static_cast<const BYTE*>(GlobalLock(block));
        EXPECT_EQ(Read(Bytes(bytes, bytes + nBytes)).width, 400u);
        GlobalFree(block);
    }
    lib.Call("CQdestroy", chart);
}

TEST_F(PictureFiles, ReachTheClipboard)
{
    const SIZE size{400, 300};
    const int chart = Graph();
    const std::pair<const char*, UINT> cases[] = {{"CQcopypngtoclipboard", RegisterClipboardFormatW(L"PNG")},
                                                  {"CQcopybitmaptoclipboard", CF_DIB},
                                                  {"CQcopyjpegtoclipboard", CF_DIB},
                                                  {"CQcopymetatoclipboard", CF_METAFILEPICT}};
    for (const auto& [pszExport, nFormat] : cases) {
        EXPECT_EQ(lib.Call(pszExport, chart, &size), 1) << pszExport;
        OpenClipboard(nullptr);
        EXPECT_TRUE(GetClipboardData(nFormat)) << pszExport;
        EmptyClipboard();
        CloseClipboard();
    }
    lib.Call("CQdestroy", chart);
}

TEST_F(PictureFiles, NeedNothingBefore)
{
    const std::filesystem::path file = folder / L"a";
    for (const int type : {300, 302, 304, 308, 312})
        for (const char* pszExport : {"CQcopypngtofileW", "CQcopymetatofileW"}) {
            const int chart = lib.Create(type);
            const SIZE size{400, 300};
            EXPECT_EQ(lib.Call(pszExport, chart, &size, file.c_str()), 1) << pszExport << ' ' << type;
            lib.Call("CQdestroy", chart);
        }
}

// What cannot be written leaves no broken file and the old one as it was.
TEST_F(PictureFiles, FailWhole)
{
    const auto Window = [](DWORD nStyle, HWND hParent) { return CreateWindowW(L"STATIC", L"", nStyle, 0, 0, 600, 400, hParent, nullptr, nullptr, nullptr); };
    const HWND seen = Window(WS_OVERLAPPED | WS_VISIBLE, nullptr);
    const int chart = Graph(), shown = Graph(seen);
    const int unseen[] = {chart, Graph(Window(WS_OVERLAPPED, nullptr)), Graph(Window(WS_VISIBLE, HWND_MESSAGE))};
    lib.Call("CQnset", shown, kNoDialogs, 1); // by mouse and key
    const std::filesystem::path old = folder / L"old.png";
    std::ofstream(old) << "old";
    SetFileAttributesW(old.c_str(), FILE_ATTRIBUTE_READONLY);
    const SIZE good{400, 300};
    CCanceler canceler;
    for (const char* pszExport : {"CQcopypngtofileW", "CQcopyjpegtofileW", "CQcopybitmaptofileW", "CQcopymetatofileW"}) {
        canceler.nBoxes = 0;
        for (const int each : unseen) {
            EXPECT_EQ(lib.Call(pszExport, each, &good, old.c_str()), 0) << pszExport;
            EXPECT_EQ(GetLastError(), DWORD(ERROR_ACCESS_DENIED)) << pszExport;
            EXPECT_EQ(lib.Call(pszExport, each, &good, (folder / L"missing" / L"a").c_str()), 0) << pszExport;
            EXPECT_EQ(GetLastError(), DWORD(ERROR_PATH_NOT_FOUND)) << pszExport;
        }
        EXPECT_EQ(canceler.nBoxes, 0) << pszExport << ": nobody may be there to answer";
        EXPECT_EQ(lib.Call(pszExport, shown, &good, old.c_str()), 0) << pszExport;
        EXPECT_EQ(lib.Call(pszExport, shown, &good, (folder / L"missing" / L"a").c_str()), 0) << pszExport;
        EXPECT_EQ(canceler.nBoxes, 2) << pszExport;

        const std::filesystem::path file = folder / L"none";
        for (const SIZE& size : {SIZE{0, 300}, {-400, -300}, {4000, 300}, {1'000'000'000, 1'000'000'000}})
            EXPECT_EQ(lib.Call(pszExport, chart, &size, file.c_str()), 0) << pszExport << ' ' << size.cx;
        EXPECT_EQ(lib.Call(pszExport, chart, static_cast<SIZE*>(nullptr), file.c_str()), 0) << pszExport;
        EXPECT_EQ(lib.Call(pszExport, chart, &good, static_cast<wchar_t*>(nullptr)), 0) << pszExport;
        EXPECT_FALSE(std::filesystem::exists(file)) << pszExport;
    }
    SetFileAttributesW(old.c_str(), FILE_ATTRIBUTE_NORMAL);
    EXPECT_EQ(ReadFile(old), (Bytes{'o', 'l', 'd'}));
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
    lib.Call("CQdestroy", chart);
    DestroyWindow(seen);
}

// Outputs of other sizes and modes leave the chart on the screen as it was, bit for bit.
TEST_F(PictureFiles, LeaveTheScreenAlone)
{
    const HWND parent = CreateWindowW(L"STATIC", L"", WS_OVERLAPPEDWINDOW | WS_VISIBLE, 0, 0, 500, 400, nullptr, nullptr, nullptr, nullptr);
    for (int mode = 0; mode < 3; ++mode) {
        const int chart = Graph(parent);
        lib.Call("CQnset", chart, kRenderMode, mode);
        lib.Call("CQresetimage", chart, 0, 0);
        const auto onScreen = [&] {
            const HMETAFILE picture = reinterpret_cast<HMETAFILE>(lib.Call("CQgetmeta", chart));
            Bytes bytes(GetMetaFileBitsEx(picture, 0, nullptr));
            GetMetaFileBitsEx(picture, UINT(bytes.size()), bytes.data());
            return bytes;
        };
        const Bytes before = onScreen();
        EXPECT_GT(before.size(), 1000u);
        for (const char* pszExport : {"CQcopypngtofileW", "CQcopyjpegtofileW", "CQcopybitmaptofileW", "CQcopymetatofileW"})
            for (const SIZE& size : {SIZE{200, 1000}, {1200, 900}}) {
                EXPECT_EQ(lib.Call(pszExport, chart, &size, (folder / L"a").c_str()), 1) << pszExport;
                EXPECT_EQ(onScreen(), before) << pszExport << " in mode " << mode;
            }
        lib.Call("CQdestroy", chart);
    }
    DestroyWindow(parent);
}

// With ClearType on, the Windows default, letters would have coloured edges that only its own screen hides.
TEST_F(PictureFiles, LettersAreGrey)
{
    const int chart = Graph();
    const SIZE size{800, 600};
    for (const int mode : {0, 1}) {
        lib.Call("CQnset", chart, kRenderMode, mode);
        lib.Call("CQresetimage", chart, 0, 0);
        const std::filesystem::path file = folder / L"letters.bmp";
        ASSERT_EQ(lib.Call("CQcopybitmaptofileW", chart, &size, file.c_str()), 1);
        const Bytes bytes = ReadFile(file);
        const std::size_t depth = LittleEndian(bytes, 28, 2) / 8, row = 800 * depth;
        int colored = 0, dark = 0;
        for (std::size_t at = bytes.size() - 60 * row; at + depth <= bytes.size(); at += depth) { // the titles
            colored += bytes[at] != bytes[at + 1] || bytes[at] != bytes[at + 2];
            dark += bytes[at] < 100;
        }
        EXPECT_GT(dark, 50);
        EXPECT_EQ(colored, 0) << "mode " << mode;
    }
    lib.Call("CQdestroy", chart);
}
