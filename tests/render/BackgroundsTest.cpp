#include "core/Module.h"
#include "render/Backgrounds.h"
#include "tests/render/Canvas.h"
#include "tests/render/TestChart.h"
#include "tests/WebServer.h"

#include <gtest/gtest.h>

#include <winsock2.h>

#include <fstream>

namespace {

constexpr COLORREF kRed = RGB(255, 0, 0), kGreen = RGB(0, 255, 0), kBlue = RGB(0, 0, 255), kWhite = RGB(255, 255, 255);

class BackgroundChart : public TestChart {
public:
    BackgroundChart()
    {
        m_bBitmapGradientMode = 1;
        m_Colors.crDeskBack = 1;
        m_Picture.nLogicalWidth = m_Picture.nOutputWidth = 100;
        m_Picture.nLogicalHeight = m_Picture.nOutputHeight = 80;
    }
    void Paint(const Canvas& canvas) { DrawBitmapsAndGradients(*this, canvas, {0, 0, canvas.Width(), canvas.Height()}); }
};

AreaBackground Gradient(COLORREF start, COLORREF end, int style)
{
    AreaBackground background;
    background.crGradientStart = start;
    background.crGradientEnd = end;
    background.nGradientStyle = style;
    return background;
}

AreaBackground Bitmap(const std::wstring& name, int style)
{
    AreaBackground background;
    background.strBitmap = name;
    background.nBitmapStyle = style;
    return background;
}

// A bitmap file: red on the left, green on the right.
std::vector<char> BitmapFile(int width, int height)
{
    BITMAPFILEHEADER file{0x4D42, DWORD(sizeof(BITMAPFILEHEADER) + sizeof(BITMAPINFOHEADER) + width * height * 4), 0, 0,
                          sizeof(BITMAPFILEHEADER) + sizeof(BITMAPINFOHEADER)};
    BITMAPINFOHEADER info{};
    info.biSize = sizeof info;
    info.biWidth = width;
    info.biHeight = height;
    info.biPlanes = 1;
    info.biBitCount = 32;
    std::vector<char> bytes(file.bfSize);
    std::memcpy(bytes.data(), &file, sizeof file);
    std::memcpy(bytes.data() + sizeof file, &info, sizeof info);
    for (int i = 0; i < width * height; ++i) {
        const DWORD pixel = i % width < width / 2 ? 0xFFFF0000 : 0xFF00FF00;
        std::memcpy(&bytes[file.bfOffBits + i * 4u], &pixel, 4);
    }
    return bytes;
}

struct PictureOfFile {
    explicit PictureOfFile(int width, int height, const char* name = "background.bmp") : strName(name, name + strlen(name))
    {
        const std::vector<char> bytes = BitmapFile(width, height);
        std::ofstream(name, std::ios::binary).write(bytes.data(), std::streamsize(bytes.size()));
    }
    ~PictureOfFile() { DeleteFileW(strName.c_str()); }
    std::wstring strName;
};

} // namespace

TEST(Backgrounds, PaintGradientsOfDeskAndAreas)
{
    BackgroundChart chart;
    Canvas canvas(100, 80);
    chart.m_DeskBackground = Gradient(kBlue, kWhite, 1);
    AreaBackground area = Gradient(kRed, kGreen, 2);
    PlaceBackground(chart, area, {20, 20, 80, 60}, 1, true);
    chart.Paint(canvas);
    EXPECT_LT(GetRValue(canvas.At(5, 1)), 20); // from blue at the top to white
    EXPECT_GT(GetRValue(canvas.At(5, 78)), 235);
    EXPECT_GT(GetRValue(canvas.At(21, 40)), 235); // from red at the left to green
    EXPECT_GT(GetGValue(canvas.At(78, 40)), 235);

    for (int style = 1; style <= 15; ++style) { // each covers the whole desk
        canvas.Clear();
        chart.m_aPlacements.clear();
        chart.m_DeskBackground = Gradient(kBlue, RGB(0, 0, 90), style);
        chart.Paint(canvas);
        for (const POINT p : {POINT{0, 0}, POINT{99, 0}, POINT{0, 79}, POINT{99, 79}, POINT{50, 40}})
            EXPECT_EQ(GetRValue(canvas.At(p.x, p.y)), 0) << style << " at " << p.x << ',' << p.y;
    }

    canvas.Clear();
    chart.m_bBitmapGradientMode = 0;
    chart.Paint(canvas);
    EXPECT_EQ(canvas.At(50, 40), kWhite);
}

TEST(Backgrounds, PlaceBitmapsByTheirStyle)
{
    const PictureOfFile small(20, 10);
    const PictureOfFile large(200, 40, "large.bmp");
    BackgroundChart chart;
    struct Case {
        int nStyle;
        POINT first, last; // corners of what is covered, inside
    };
    for (const Case& c : {Case{1, {0, 0}, {99, 79}}, Case{2, {0, 0}, {99, 79}}, Case{3, {0, 0}, {19, 9}}, Case{4, {40, 0}, {59, 9}},
                          Case{5, {80, 0}, {99, 9}}, Case{6, {0, 70}, {19, 79}}, Case{7, {40, 70}, {59, 79}}, Case{8, {80, 70}, {99, 79}},
                          Case{9, {40, 35}, {59, 44}}}) {
        Canvas canvas(100, 80);
        chart.m_DeskBackground = Bitmap(small.strName, c.nStyle);
        chart.Paint(canvas);
        chart.m_DeskBackground.Release();
        const RECT inked = canvas.Inked();
        EXPECT_TRUE(inked.left == c.first.x && inked.top == c.first.y && inked.right == c.last.x + 1 && inked.bottom == c.last.y + 1)
            << c.nStyle << ": " << inked.left << ',' << inked.top << ',' << inked.right << ',' << inked.bottom;
    }
    // one that is too large shows its middle
    Canvas canvas(100, 80);
    chart.m_DeskBackground = Bitmap(large.strName, 9);
    chart.Paint(canvas);
    EXPECT_EQ(canvas.At(48, 40), kRed);
    EXPECT_EQ(canvas.At(52, 40), kGreen);

    // the number of a tile of the library
    App().m_hInstance = GetModuleHandleW(nullptr);
    chart.m_DeskBackground.Release();
    canvas.Clear();
    chart.m_DeskBackground = Bitmap(L"1705", 2);
    chart.Paint(canvas);
    EXPECT_LT(GetRValue(canvas.At(99, 79)), 128);
    chart.m_DeskBackground = Bitmap(L"no such file", 2);
    chart.Paint(canvas);
    EXPECT_EQ(chart.m_DeskBackground.hLoadedBitmap, nullptr);
}

TEST(Backgrounds, LoadAPictureThatArrivesInPieces)
{
    const WebServer server(BitmapFile(100, 100));
    const CBitmap loaded(LoadPicture(server.GetAddress()));
    ASSERT_TRUE(loaded);
    Canvas canvas(100, 100);
    const CDC source(CreateCompatibleDC(nullptr));
    const CSelect selected(source, loaded);
    BitBlt(canvas, 0, 0, 100, 100, source, 0, 0, SRCCOPY);
    EXPECT_EQ(canvas.At(10, 5), kRed); // bitmaps start at the bottom: the top row came last
    EXPECT_EQ(canvas.At(90, 95), kGreen);
}
