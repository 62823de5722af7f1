#include "classlib/Gdi.h"

#include <gtest/gtest.h>

#include <vector>

namespace {

int CountRecords(HMETAFILE hPicture, WORD nFunction)
{
    std::vector<WORD> words(GetMetaFileBitsEx(hPicture, 0, nullptr) / sizeof(WORD));
    GetMetaFileBitsEx(hPicture, UINT(words.size() * sizeof(WORD)), words.data());
    int nFound = 0;
    for (std::size_t at = 9; at + 2 < words.size() && words[at]; at += words[at]) nFound += words[at + 2] == nFunction;
    return nFound;
}

} // namespace

// A pen that is deleted while selected keeps its slot; after some 250 lines get an old pen's colour.
TEST(Gdi, SelectedObjectIsFreedInTheRecording)
{
    CMetaFileDC recording;
    for (int n = 0; n < 300; ++n) {
        const CSelected pen(recording, CPen(CreatePen(PS_SOLID, 1, RGB(n % 256, 0, 0))));
        MoveToEx(recording, 0, 0, nullptr);
        LineTo(recording, 5, 5);
    }
    const CMetaFile picture = recording.Close();
    EXPECT_EQ(CountRecords(picture, META_DELETEOBJECT), 300);
}

TEST(Gdi, SavedStateComesBack)
{
    CMetaFileDC recording;
    {
        const CSaveDC outer(recording);
        SetTextColor(recording, RGB(9, 9, 9));
        const CSaveDC inner(recording);
    }
    const CMetaFile picture = recording.Close();
    const CDC screen(CreateCompatibleDC(nullptr));
    SetTextColor(screen, RGB(1, 1, 1));
    {
        const CSaveDC players(screen);
        SetTextColor(screen, RGB(2, 2, 2));
        PlayMetaFile(screen, picture);
        EXPECT_EQ(GetTextColor(screen), COLORREF(RGB(2, 2, 2))) << "the recording ended its player's own saving";
        SaveDC(screen); // left open by a foreign picture
    }
    EXPECT_EQ(GetTextColor(screen), COLORREF(RGB(1, 1, 1)));
}
