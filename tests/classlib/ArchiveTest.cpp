#include "classlib/Archive.h"

#include <gtest/gtest.h>

#include <functional>

namespace {

std::vector<BYTE> Stored(const std::function<void(CArchive&)>& store)
{
    CMemFile file;
    CArchive archive(file, CArchive::store);
    store(archive);
    return file.GetBytes();
}

// A loading archive on its own bytes.
struct Loading {
    explicit Loading(std::vector<BYTE> bytes) : file(bytes), archive(file, CArchive::load) {}
    template <class T> T Next()
    {
        T value{};
        archive >> value;
        return value;
    }
    CMemFile file;
    CArchive archive;
};

} // namespace

TEST(Archive, TextsOfEveryLengthForm)
{
    const struct {
        std::size_t length;
        std::vector<BYTE> head;
    } cases[] = {
        {0, {0xFF, 0xFE, 0xFF, 0}},
        {254, {0xFF, 0xFE, 0xFF, 254}},
        {255, {0xFF, 0xFE, 0xFF, 0xFF, 255, 0}},
        {0xFFFD, {0xFF, 0xFE, 0xFF, 0xFF, 0xFD, 0xFF}},
        {0xFFFE, {0xFF, 0xFE, 0xFF, 0xFF, 0xFF, 0xFF, 0xFE, 0xFF, 0, 0}},
    };
    for (const auto& c : cases) {
        const std::wstring text(c.length, L'\x20AC');
        const auto bytes = Stored([&](CArchive& archive) { archive << text << 7; });
        EXPECT_EQ(std::vector<BYTE>(bytes.begin(), bytes.begin() + std::ptrdiff_t(c.head.size())), c.head) << c.length;
        Loading from(bytes);
        EXPECT_EQ(from.Next<std::wstring>(), text) << c.length;
        EXPECT_EQ(from.Next<int>(), 7) << c.length;
    }
}

TEST(Archive, TextsOfOldFilesAreInTheCodePage)
{
    std::vector<BYTE> bytes{3, 'a', 'b', 'c', 0xFF, 0x2C, 0x01};
    bytes.insert(bytes.end(), 300, 'x');
    Loading from(bytes);
    EXPECT_EQ(from.Next<std::wstring>(), L"abc");
    EXPECT_EQ(from.Next<std::wstring>(), std::wstring(300, L'x'));
}

// The end comes before the value, the text or the counted elements are complete; nothing is made
// in the size that the bytes only claim.
TEST(Archive, EndsEarly)
{
    const struct {
        std::vector<BYTE> bytes;
        std::function<void(Loading&)> load;
    } cases[] = {
        {{1, 2, 3}, [](Loading& from) { from.Next<int>(); }},
        {{}, [](Loading& from) { from.Next<std::wstring>(); }},
        {{5, 'a'}, [](Loading& from) { from.Next<std::wstring>(); }},
        {{0xFF, 0xFE, 0xFF, 2, 'a', 0, 'b'}, [](Loading& from) { from.Next<std::wstring>(); }},
        {{0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0x7F}, [](Loading& from) { from.Next<std::wstring>(); }},
        {{0xFF, 0xFE, 0xFF, 0xFF, 0xFF, 0xFF, 1, 0, 0, 0x80, 'a', 0}, [](Loading& from) { from.Next<std::wstring>(); }},
        {{0, 0, 0, 0x20, 1, 2, 3, 4}, [](Loading& from) { from.archive.ReadCount(4, 8); }}, // 2^32 bytes in all
        {{2, 0, 1, 2, 3}, [](Loading& from) { from.archive.ReadCount(2, 2); }},
        {{1, 2, 3}, [](Loading& from) { int ahead; from.archive.Peek(&ahead, sizeof ahead); }},
    };
    for (const auto& c : cases) {
        Loading from(c.bytes);
        EXPECT_THROW(c.load(from), CArchiveException) << &c - cases;
    }
}

TEST(Archive, LookAheadIsReadAgain)
{
    Loading from({1, 2, 3, 4, 2, 0, 9, 9});
    BYTE ahead[4];
    from.archive.Peek(ahead, 2);
    from.archive.Peek(ahead, 4);
    EXPECT_EQ(ahead[3], 4);
    EXPECT_EQ(from.Next<BYTE>(), 1);
    from.archive.Peek(ahead, 1);
    EXPECT_EQ(ahead[0], 2);
    BYTE tooMuch[8];
    EXPECT_THROW(from.archive.Peek(tooMuch, sizeof tooMuch), CArchiveException);
    EXPECT_EQ(from.Next<BYTE>(), 2);
    EXPECT_EQ(from.Next<WORD>(), 0x0403);
    EXPECT_EQ(from.archive.ReadCount(2, 1), 2u) << "bytes read ahead count as left";
}

TEST(File, OnDisk)
{
    wchar_t name[MAX_PATH] = L"";
    GetTempPathW(MAX_PATH, name);
    wcscat(name, L"\x0416 chart.tmp");
    {
        CDiskFile file(name, CDiskFile::create);
        CArchive(file, CArchive::store) << std::wstring(L"abc") << 5.5;
    }
    {
        CDiskFile file(name, CDiskFile::read);
        CArchive archive(file, CArchive::load);
        std::wstring text;
        double value = 0;
        archive >> text >> value;
        EXPECT_EQ(text, L"abc");
        EXPECT_EQ(value, 5.5);
        EXPECT_EQ(file.GetBytesLeft(), 0u);
        EXPECT_THROW(archive >> value, CArchiveException);
    }
    DeleteFileW(name);
    EXPECT_THROW(CDiskFile(name, CDiskFile::read), CFileException);
}

TEST(File, WrittenWholeOrNotAtAll)
{
    wchar_t folder[MAX_PATH] = L"";
    GetTempPathW(MAX_PATH, folder);
    const std::wstring name = std::wstring(folder) + L"whole.tmp";
    const std::vector<BYTE> first{1, 2, 3}, second{4};
    const auto read = [&] {
        CDiskFile file(name.c_str(), CDiskFile::read);
        std::vector<BYTE> bytes(std::size_t(file.GetBytesLeft()));
        file.Read(bytes.data(), bytes.size());
        return bytes;
    };
    EXPECT_EQ(WriteWhole(name.c_str(), first), FileOutcome::written);
    EXPECT_EQ(WriteWhole(name.c_str(), second), FileOutcome::written);
    EXPECT_EQ(read(), second);
    SetFileAttributesW(name.c_str(), FILE_ATTRIBUTE_READONLY);
    EXPECT_EQ(WriteWhole(name.c_str(), first), FileOutcome::notOpened);
    EXPECT_EQ(read(), second);
    SetFileAttributesW(name.c_str(), FILE_ATTRIBUTE_NORMAL);
    DeleteFileW(name.c_str());
    EXPECT_EQ(WriteWhole((name + L"\\none\\file").c_str(), first), FileOutcome::notOpened);
}
