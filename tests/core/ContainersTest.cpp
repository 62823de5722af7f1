#include "classlib/Archive.h"
#include "core/AppendDataSet.h"

#include <gtest/gtest.h>

namespace {

template <class List> void LoadFrom(List& list, std::vector<BYTE> bytes, int version)
{
    CMemFile file(std::move(bytes));
    CArchive archive(file, CArchive::load);
    archive.SetVersion(version);
    list.Serialize(archive);
}

template <class List> std::vector<BYTE> Stored(List& list)
{
    CMemFile file;
    CArchive archive(file, CArchive::store);
    list.Serialize(archive);
    return file.GetBytes();
}

} // namespace

// A damaged state must not make the library reserve gigabytes.
TEST(Containers, CountsBeyondTheFileAreRefused)
{
    const std::vector<BYTE> many{0xFF, 0xFF, 0xFF, 0x7F, 1, 2, 3, 4};
    NCFloatArray floats;
    NCDoubleArray doubles;
    NCUIntArray numbers;
    NCDWordArray colors;
    NCStringArray labels;
    EXPECT_THROW(LoadFrom(floats, many, 7000), CArchiveException);
    EXPECT_THROW(LoadFrom(doubles, many, 7000), CArchiveException);
    EXPECT_THROW(LoadFrom(numbers, many, 7000), CArchiveException);
    EXPECT_THROW(LoadFrom(colors, many, 7000), CArchiveException);
    EXPECT_THROW(LoadFrom(labels, many, 7000), CArchiveException);
}

TEST(Containers, OldStatesHaveNarrowCounts)
{
    NCFloatArray floats;
    LoadFrom(floats, {1, 0, 0, 0, 0x80, 0x3F}, 2999);
    EXPECT_EQ(floats.GetSize(), 1);
    EXPECT_EQ(floats.GetAt(0), 1.0f);
    NCDWordArray colors;
    LoadFrom(colors, {1, 0, 5, 0, 0, 0}, 6023);
    EXPECT_EQ(colors.GetAt(0), 5u);
}

TEST(Containers, LabelsComeBack)
{
    NCStringArray labels, loaded;
    labels.SetFromBuffer(L"\tA\t\tB\t", 5);
    EXPECT_EQ(labels.GetSize(), 2);
    labels.m_nCountInUse = 3;
    labels.m_strPrefix = L"Subset ";
    EXPECT_EQ(labels.Join(0, labels.GetCountToCopy()), L"A\tB\tSubset 3\t");
    LoadFrom(loaded, Stored(labels), 7000);
    EXPECT_EQ(loaded.Join(0, loaded.GetCountToCopy()), L"A\tB\tSubset 3\t");
}

// Memory of the host is written where it lies, and not a byte beyond.
TEST(Containers, AHostsBufferIsNeverOutgrown)
{
    float buffer[]{1, 2, 3, 4};
    const float more[]{5, 6, 7, 8};
    NCFloatArray list;
    list.AttachBuffer(buffer, 3);
    list.SetFromBuffer(more, 4);
    list.SetSize(9);
    list.SetAtGrow(5, 9);
    list.AppendPoints(more, {1, 2, 2, true, true}); // the host moves its values itself
    EXPECT_EQ(list.GetSize(), 3);
    EXPECT_EQ(std::vector<float>(buffer, buffer + 4), (std::vector<float>{5, 6, 7, 4}));

    NCFloatArray five{1, 2, 3, 4, 5};
    LoadFrom(list, Stored(five), 7000);
    EXPECT_EQ(std::vector<float>(buffer, buffer + 4), (std::vector<float>{1, 2, 3, 4}));
}

TEST(Containers, AppendedPointsPushOldOnesOut)
{
    const double added[]{7, 8};
    const struct {
        bool bAtEnd, bSubsetMajor;
        std::vector<double> expected;
    } cases[] = {
        {true, true, {2, 3, 7, 5, 6, 8}},
        {false, true, {7, 1, 2, 8, 4, 5}},
        {true, false, {3, 4, 5, 6, 7, 8}},
        {false, false, {7, 8, 1, 2, 3, 4}},
    };
    for (const auto& c : cases) {
        NCDoubleArray list{1, 2, 3, 4, 5, 6}; // two subsets of three points
        list.AppendPoints(added, {2, 3, 1, c.bAtEnd, c.bSubsetMajor});
        EXPECT_EQ(std::vector<double>(list.begin(), list.end()), c.expected) << c.bAtEnd << c.bSubsetMajor;
    }
    NCDoubleArray list{1};
    list.AppendPoints(added, {INT_MAX, INT_MAX, 1, true, true});
    EXPECT_EQ(list.GetSize(), 1);
}

TEST(AppendDataSet, ReadsItsOwnStreamsOnly)
{
    std::vector<BYTE> bytes{0xb0, 0x8c, 0x6d, 0xea, 0x0e, 0x05, 0xd2, 0x11, 0xa0, 0x44, 0x00, 0xa0, 0xcc, 0x23, 0x20, 0xf5};
    const auto add = [&](std::initializer_list<DWORD> words) {
        for (const DWORD word : words)
            for (int n = 0; n < 4; ++n) bytes.push_back(BYTE(word >> 8 * n));
    };
    add({6102, 1, 2, 0, 1}); // version, count, subsets, layout, wait
    add({0, 0, 2, 0x3F800000, 0x40000000, 0, 0, 0}); // one list of Y values among the numbers
    add({0, 0});                                      // point labels: none, none in use
    bytes.insert(bytes.end(), {0xFF, 0xFE, 0xFF, 0}); // and no prefix
    add({0, 0, 0});                                   // colours, further labels
    bytes.insert(bytes.end(), {0xFF, 0xFE, 0xFF, 0});
    add({0, 0});

    const auto load = [&](CAppendDataSet& set) {
        CMemFile file(bytes);
        CArchive archive(file, CArchive::load);
        set.Load(archive);
    };
    CAppendDataSet set;
    load(set);
    EXPECT_EQ(2.0f, set.m_aNewYData.GetAt(1));
    EXPECT_EQ(2, set.m_nAppendSubsets);
    EXPECT_TRUE(set.m_bNoAutoAppend);
    bytes[5] = 0x95; // a chart state
    load(set);
    EXPECT_EQ(0, set.m_nAppendCount);
    EXPECT_TRUE(set.m_aNewYData.IsEmpty());
}

TEST(HotSpots, HaveAnyCorners)
{
    CHotSpotArray spots;
    spots.Add({{0, 0, 20, 20}, 1, 0, 0});
    const POINT triangle[]{{10, 10}, {110, 10}, {10, 110}};
    spots.AddArea(triangle, 2, 3, 4);
    const auto typeAt = [&](const HotSpot* spot) { return spot ? spot->nType : 0; };
    EXPECT_EQ(typeAt(spots.FindFirst({15, 15})), 1);
    EXPECT_EQ(typeAt(spots.FindTop({15, 15})), 2);
    EXPECT_EQ(typeAt(spots.FindTop({100, 15})), 2);
    EXPECT_EQ(spots.FindTop({100, 100}), nullptr) << "within the rectangle around it only";
    const RECT around = spots.GetAt(1).rcArea;
    EXPECT_TRUE(around.left == 10 && around.top == 10 && around.right == 110 && around.bottom == 110);

    spots.SetSize(1);
    spots.Add({{100, 100, 120, 120}, 5, 0, 0});
    EXPECT_EQ(typeAt(spots.FindTop({110, 110})), 5) << "a new spot has no old corners";
}
