#include "core/RgbBitmap.h"
#include "render/GdiPlayer.h"
#include "render/GdiplusPlayer.h"
#include "render/PictureJoin.h"
#include "render/PolygonRun.h"
#include "tests/render/Canvas.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <functional>
#include <random>

namespace {

constexpr COLORREF kOpaque = 0xFF000000;

template <class Draw> std::vector<WORD> Record(Draw draw)
{
    CMetaFileDC dc;
    draw(dc);
    return GetPictureWords(dc.Close());
}

// A little of everything that charts record.
void DrawSample(HDC dc, int style)
{
    static constexpr POINT points[] = {{5, 5}, {80, 20}, {40, 55}, {3, 40}};
    const CRgn clip(CreateRectRgn(0, 0, 90, 60));
    SelectClipRgn(dc, clip);
    SetBkMode(dc, TRANSPARENT);
    SetTextColor(dc, kOpaque);
    const CPen pen(CreatePen(style, style % 3 + 1, kOpaque | 0x800000));
    const CBrush brush(style % 2 ? CreateHatchBrush(style, kOpaque | 0xFF) : CreateSolidBrush(kOpaque | 0xFFFF));
    const CFont font(CreateFontW(12 + style, 0, 450 * style, 450 * style, 700, 0, 0, 0, 0, 0, 0, 0, 0, L"Arial"));
    const CSelect selectedPen(dc, pen), selectedBrush(dc, brush), selectedFont(dc, font);
    Polygon(dc, points, 4);
    MoveToEx(dc, 0, 0, nullptr);
    for (const POINT& p : points) LineTo(dc, p.x, p.y);
    Rectangle(dc, 10, 5, 18, 30);
    RoundRect(dc, 5, 30, 50, 50, 8, 8);
    Ellipse(dc, 30, 10, 60, 40);
    Arc(dc, 30, 10, 60, 40, 60, 25, 45, 10);
    PatBlt(dc, 70, 40, 10, 10, PATCOPY);
    WriteTextEscape(dc, 20, 30, L"Text");
    TextOutW(dc, 30, 40, L"Out", 3);
    WriteGradientEscape(dc, {5, 5, 25, 50}, true, kOpaque | 0x80);
    Escape(dc, kEscapePolygons, 0, nullptr, nullptr);
    const CEllipseShade shade(dc, 20, 15, kOpaque | 0x8000);
    Polygon(dc, points, 3);
}

// Damages what a file or a hostile program could: single words, sizes, whole runs.
void Damage(std::vector<WORD>& words, std::mt19937& random)
{
    const std::size_t header = sizeof(METAHEADER) / sizeof(WORD);
    const auto place = [&] { return header + random() % (words.size() - header); };
    static constexpr WORD evil[] = {0, 1, 2, 0x7FFF, 0x8000, 0xFFFF, 0x0100, 0xFF00};
    for (unsigned n = random() % 4 + 1; n; --n) {
        switch (random() % 4) {
        case 0: words[place()] = WORD(random()); break;
        case 1: words[place()] = evil[random() % std::size(evil)]; break;
        case 2: std::swap(words[place()], words[place()]); break;
        case 3: words.resize(place() + 1); break;
        }
        if (words.size() <= header + 1) return;
    }
}

template <class Player> void Play(HDC hDC, std::span<const WORD> words, const RenderSettings& settings = {})
{
    const CSaveDC saved(hDC);
    Player player(hDC, settings);
    DecodeMetafile(words, player);
}

} // namespace

TEST(Players, SurviveDamagedPictures)
{
    std::vector<std::vector<WORD>> sound;
    for (int style = PS_SOLID; style <= PS_NULL; ++style) sound.push_back(Record([&](HDC dc) { DrawSample(dc, style); }));
    const RenderSettings plain{}, smooth{.bAntiAliasedText = 1, .bAntiAliasedDrawing = 1};
    Canvas canvas(100, 70);
    std::mt19937 random(1);
    const int pictures = std::getenv("CQ_THOROUGH") ? 10000 : 1000; // 10,000 take 10 seconds
    for (int i = 0; i < pictures; ++i) {
        std::vector<WORD> words = sound[random() % sound.size()];
        Damage(words, random);
        {
            const PicturePart parts[] = {{&words}}; // Windows' own playback gets what is sound
            const CSaveDC saved(canvas);
            PlayMetaFile(canvas, JoinPictures(parts));
        }
        Play<GdiPlayer>(canvas, words, i % 8 ? plain : smooth);
        Play<GdiplusPlayer>(canvas, words, i % 8 ? plain : smooth);
    }
}

// However many colours they have, only some brushes exist at once.
TEST(PictureJoin, PolygonsBecomeRecordsOfTheSystem)
{
    constexpr int kColumns = 40, kColors = 1200;
    TestChart chart;
    chart.m_draw = [&] {
        const HDC hDC = chart.PlotDC();
        SelectObject(hDC, GetStockObject(NULL_PEN));
        CPolygonRun run(chart, hDC, 0);
        for (int n = 0; n < kColors; ++n) {
            const int x = n % kColumns * 2, y = n / kColumns * 2;
            run.Add<POINT>(std::array<POINT, 4>{{{x, y}, {x + 2, y}, {x + 2, y + 2}, {x, y + 2}}}, COLORREF(n + 1));
        }
    };
    for (const int mode : {0, 9}) { // the chart's own picture, and one for an export
        chart.ResetImage(mode, 100, 70);
        const HMETAFILE picture = mode ? chart.m_Picture.hExport : chart.m_Picture.hPicture;
        Canvas canvas(100, 70);
        PlayMetaFile(canvas, picture);
        for (int n = 0; n < kColors; n += 37) EXPECT_EQ(GetPixel(canvas, n % kColumns * 2, n / kColumns * 2), COLORREF(n + 1));
        METAHEADER header;
        GetMetaFileBitsEx(picture, sizeof header, &header);
        EXPECT_LT(header.mtNoObjects, 600);
    }
}

// What GDI itself draws is what both players draw, give or take the rim.
TEST(Players, CoverTheSamePlaceAsGdi)
{
    const auto pen = [](HDC dc, int style, int width, auto draw) {
        const CPen made(CreatePen(style, width, kOpaque));
        const CSelect selected(dc, made), hollow(dc, GetStockObject(HOLLOW_BRUSH));
        draw(dc);
    };
    struct Case {
        const char* name;
        std::function<void(HDC)> draw;
    };
    static constexpr POINT zigzag[] = {{10, 10}, {60, 40}, {80, 12}, {90, 50}};
    for (const Case& c : std::vector<Case>{
             {"line", [&](HDC dc) { pen(dc, PS_SOLID, 1, [](HDC dc) { MoveToEx(dc, 10, 10, nullptr); LineTo(dc, 50, 40); }); }},
             {"thick polyline", [&](HDC dc) { pen(dc, PS_SOLID, 3, [](HDC dc) { Polyline(dc, zigzag, 4); }); }},
             {"line from far away", [&](HDC dc) { pen(dc, PS_SOLID, 1, [](HDC dc) { MoveToEx(dc, -20000, 20, nullptr); LineTo(dc, 20000, 40); }); }},
             {"polygon", [&](HDC dc) { pen(dc, PS_SOLID, 1, [](HDC dc) { Polygon(dc, zigzag, 4); }); }},
             {"rectangle", [&](HDC dc) { pen(dc, PS_SOLID, 1, [](HDC dc) { Rectangle(dc, 10, 10, 40, 30); }); }},
             {"ellipse", [&](HDC dc) { pen(dc, PS_SOLID, 1, [](HDC dc) { Ellipse(dc, 10, 10, 60, 30); }); }},
             {"upper right quarter", [&](HDC dc) { pen(dc, PS_SOLID, 1, [](HDC dc) { Arc(dc, 10, 10, 60, 50, 99, 30, 35, 0); }); }},
             {"three quarters", [&](HDC dc) { pen(dc, PS_SOLID, 1, [](HDC dc) { Arc(dc, 10, 10, 60, 50, 35, 0, 99, 30); }); }},
             {"whole circle", [&](HDC dc) { pen(dc, PS_SOLID, 1, [](HDC dc) { Arc(dc, 10, 10, 60, 60, 10, 35, 10, 35); }); }},
             {"fill", [](HDC dc) {
                  const CBrush brush(CreateSolidBrush(kOpaque));
                  const CSelect selected(dc, brush);
                  PatBlt(dc, 20, 30, 15, 25, PATCOPY);
              }},
             {"clip", [](HDC dc) {
                  const CRgn clip(CreateRectRgn(20, 10, 50, 40));
                  SelectClipRgn(dc, clip);
                  const CBrush brush(CreateSolidBrush(kOpaque));
                  const CSelect selected(dc, brush);
                  PatBlt(dc, 0, 0, 100, 70, PATCOPY);
              }},
         }) {
        const std::vector<WORD> words = Record(c.draw);
        Canvas direct(100, 70), gdi(100, 70), gdiplus(100, 70);
        c.draw(direct);
        Play<GdiPlayer>(gdi, words);
        Play<GdiplusPlayer>(gdiplus, words);
        EXPECT_EQ(gdi.Pixels(), direct.Pixels()) << c.name;
        const RECT expected = direct.Inked(), inked = gdiplus.Inked();
        EXPECT_TRUE(std::abs(expected.left - inked.left) <= 2 && std::abs(expected.top - inked.top) <= 1 &&
                    std::abs(expected.right - inked.right) <= 1 && std::abs(expected.bottom - inked.bottom) <= 1)
            << c.name << ": " << inked.left << ',' << inked.top << ',' << inked.right << ',' << inked.bottom << " for "
            << expected.left << ',' << expected.top << ',' << expected.right << ',' << expected.bottom;
    }
}

// A picture recorded at 1000 x 700, played at a tenth of that.
TEST(Players, ScaleAPictureWithItsClipAndPens)
{
    const auto words = Record([](HDC dc) {
        const CRgn clip(CreateRectRgn(300, 100, 600, 400));
        SelectClipRgn(dc, clip);
        const CPen pen(CreatePen(PS_SOLID, 60, kOpaque));
        const CSelect selected(dc, pen);
        MoveToEx(dc, 0, 250, nullptr);
        LineTo(dc, 1000, 250);
    });
    for (const bool gdiplus : {false, true}) {
        Canvas canvas(100, 70);
        SetMapMode(canvas, MM_ANISOTROPIC);
        SetWindowExtEx(canvas, 1000, 700, nullptr);
        SetViewportExtEx(canvas, 100, 70, nullptr);
        gdiplus ? Play<GdiplusPlayer>(canvas, words) : Play<GdiPlayer>(canvas, words);
        const RECT inked = canvas.Inked();
        EXPECT_EQ(inked.left, 30) << gdiplus;
        EXPECT_EQ(inked.right, 60) << gdiplus;
        EXPECT_NEAR(inked.top, 22, 1) << gdiplus;
        EXPECT_NEAR(inked.bottom, 28, 1) << gdiplus;
    }
}

TEST(Players, KeepTinyTextsTiny)
{
    const auto words = Record([](HDC dc) {
        const CFont font(CreateFontW(1, 0, 0, 0, 400, 0, 0, 0, 0, 0, 0, 0, 0, L"Arial"));
        const CSelect selected(dc, font);
        SetTextColor(dc, kOpaque);
        SetBkMode(dc, TRANSPARENT);
        WriteTextEscape(dc, 10, 10, L"Text");
    });
    const RenderSettings smooth{.bAntiAliasedText = 1};
    for (const bool gdiplus : {false, true}) {
        Canvas canvas(60, 60);
        gdiplus ? Play<GdiplusPlayer>(canvas, words) : Play<GdiPlayer>(canvas, words, smooth);
        EXPECT_LT(canvas.Inked().right, 20) << gdiplus;
    }
}

TEST(Players, WriteTextsOfAnyFace)
{
    const auto words = Record([](HDC dc) {
        const CFont font(CreateFontW(30, 0, 0, 0, 400, 0, 0, 0, 0, 0, 0, 0, 0, L"No Such Face"));
        const CSelect selected(dc, font);
        SetTextColor(dc, kOpaque);
        SetBkMode(dc, TRANSPARENT);
        SetTextAlign(dc, TA_CENTER | TA_TOP);
        WriteTextEscape(dc, 100, 10, L"Text");
    });
    const RenderSettings smooth{.bAntiAliasedText = 1};
    for (const int player : {0, 1, 2}) {
        Canvas canvas(200, 60);
        if (player == 0) Play<GdiPlayer>(canvas, words);
        if (player == 1) Play<GdiPlayer>(canvas, words, smooth);
        if (player == 2) Play<GdiplusPlayer>(canvas, words);
        const RECT inked = canvas.Inked();
        EXPECT_GT(inked.right - inked.left, 30) << player;
        EXPECT_NEAR((inked.left + inked.right) / 2, 100, 4) << player;
        EXPECT_GE(inked.top, 10) << player;
    }
}

TEST(Players, BoxesLieBehindTheirTexts)
{
    for (const UINT align : {TA_LEFT | TA_TOP, TA_CENTER | TA_TOP, TA_RIGHT | TA_BOTTOM})
        for (const bool gdiplus : {false, true}) {
            RECT inked[2];
            for (const bool box : {false, true}) {
                const auto words = Record([&](HDC dc) {
                    const CSelected font(dc, CFont(CreateFontW(30, 0, 0, 0, 400, 0, 0, 0, 0, 0, 0, 0, 0, L"Arial")));
                    SetTextColor(dc, kOpaque);
                    SetBkColor(dc, kOpaque | 0xFF);
                    SetBkMode(dc, box ? OPAQUE : TRANSPARENT);
                    SetTextAlign(dc, align);
                    WriteTextEscape(dc, 150, 50, L"HAMMER");
                });
                Canvas canvas(300, 100);
                if (gdiplus)
                    Play<GdiplusPlayer>(canvas, words);
                else
                    Play<GdiPlayer>(canvas, words, {.bAntiAliasedText = 1});
                inked[box] = canvas.Inked();
            }
            EXPECT_NEAR(inked[1].left, inked[0].left, 6) << align << gdiplus;
            EXPECT_NEAR(inked[1].right, inked[0].right, 6) << align << gdiplus;
            EXPECT_NEAR((inked[1].top + inked[1].bottom) / 2, (inked[0].top + inked[0].bottom) / 2, 6) << align << gdiplus;
        }
}

TEST(Players, DashLinesByTheWidthOfThePen)
{
    const auto runs = [](int style, int width) {
        Canvas canvas(90, 20);
        Play<GdiPlayer>(canvas, Record([&](HDC dc) {
            const CPen pen(CreatePen(style, width, 0));
            const CSelect selected(dc, pen);
            MoveToEx(dc, 0, 10, nullptr);
            LineTo(dc, 90, 10);
        }));
        std::vector<int> lengths{0};
        for (int x = 0, was = 0; x < 60; ++x) {
            const int now = int(canvas.At(x, 10));
            if (now != was) lengths.push_back(0);
            ++lengths.back();
            was = now;
        }
        lengths.pop_back();
        return lengths;
    };
    EXPECT_EQ(runs(PS_DASH, 1), (std::vector{12, 6, 12, 6, 12, 6}));
    EXPECT_EQ(runs(PS_DASHDOT, 1), (std::vector{12, 6, 3, 6, 12, 6, 3, 6}));
    EXPECT_EQ(runs(PS_DASH, 5), (std::vector{24, 7, 26}));
}

// Dashes that go up and down through all of the picture, as those of noisy data do.
TEST(Players, DrawLongDashedLinesAtOnce)
{
    constexpr short kSide = 600;
    std::vector<POINT> line;
    for (short x = 0; x < kSide; ++x) line.push_back({x, x % 2 ? kSide : 0});
    const std::vector<WORD> picture = Record([&](HDC dc) {
        const CSelected pen(dc, CPen(CreatePen(PS_DASH, 1, kOpaque)));
        Polyline(dc, line.data(), int(line.size()));
    });
    const CRgbBitmap bitmap(kSide, kSide); // GDI+ takes other ways on other bitmaps
    const CDC canvas(CreateCompatibleDC(nullptr));
    const CSelect selected(canvas, bitmap);
    for (const auto play : {Play<GdiPlayer>, Play<GdiplusPlayer>}) {
        const DWORD start = GetTickCount();
        play(canvas, picture, {});
        EXPECT_LT(GetTickCount() - start, 2000u);
    }
}

TEST(Players, KeepASelectedObjectThatThePictureDeletes)
{
    const std::vector<WORD> picture = {
        9, 0, 0, 0, 0, 0, 0, 0, 0,                                  // header
        7, 0, META_CREATEBRUSHINDIRECT, BS_SOLID, 0x00FF, 0xFF00, 0, // red
        4, 0, META_SELECTOBJECT, 0,
        4, 0, META_DELETEOBJECT, 0,
        7, 0, META_CREATEBRUSHINDIRECT, BS_SOLID, 0xFF00, 0xFF00, 0, // in the same place, not selected
        9, 0, META_PATBLT, 0, 0, 20, 20, 0, 0,
    };
    Canvas canvas(20, 20);
    Play<GdiPlayer>(canvas, picture);
    EXPECT_EQ(canvas.At(10, 10), RGB(255, 0, 0));
    canvas.Clear();
    Play<GdiplusPlayer>(canvas, picture);
    EXPECT_EQ(canvas.At(10, 10), RGB(255, 0, 0));
}

TEST(GdiplusPlayer, ShadesBarsAndSlicesAndMixesColors)
{
    Canvas canvas(100, 60);
    Play<GdiplusPlayer>(canvas, Record([](HDC dc) { WriteGradientEscape(dc, {10, 50, 50, 10}, true, kOpaque | 0x50); }));
    EXPECT_LT(GetGValue(canvas.At(11, 30)), 30); // 0x50, 0, 0 at both edges, near white between them
    EXPECT_LT(GetGValue(canvas.At(49, 30)), 30);
    EXPECT_GT(GetGValue(canvas.At(30, 30)), 200);
    EXPECT_EQ(canvas.Inked().top, 10);

    canvas.Clear();
    Play<GdiplusPlayer>(canvas, Record([](HDC dc) {
        const CEllipseShade shade(dc, 40, 40, kOpaque | 0x800000);
        const POINT slice[] = {{50, 30}, {90, 30}, {50, 59}};
        Polygon(dc, slice, 3);
    }));
    EXPECT_GT(GetBValue(canvas.At(84, 31)), GetRValue(canvas.At(84, 31)) + 30);

    canvas.Clear();
    Play<GdiplusPlayer>(canvas, Record([](HDC dc) {
        const CBrush brush(CreateSolidBrush(0x80000000)); // black, half translucent
        const CSelect selected(dc, brush);
        PatBlt(dc, 0, 0, 100, 60, PATCOPY);
    }));
    EXPECT_NEAR(GetRValue(canvas.At(50, 30)), 127, 2);
}

// Other programs read plain records: a thick line stays one, whatever mode the chart draws in.
TEST(Players, DrawWholeIntoAMetafile)
{
    const std::vector<WORD> picture = Record([](HDC dc) {
        const CSelected pen(dc, CPen(CreatePen(PS_SOLID, 9, kOpaque | 0xFF)));
        constexpr POINT line[] = {{-500, 30}, {500, 30}};
        Polyline(dc, line, 2);
        WriteTextEscape(dc, 5, 50, L"Text");
        WriteGradientEscape(dc, {70, 45, 90, 65}, true, kOpaque | 0xFF0000);
    });
    const std::vector<WORD> copy = Record([&](HDC dc) { Play<GdiPlayer>(dc, picture, {.bAntiAliasedText = 1}); });
    const HMETAFILE hCopy = SetMetaFileBitsEx(UINT(copy.size() * sizeof(WORD)), reinterpret_cast<const BYTE*>(copy.data()));
    Canvas canvas(100, 70);
    PlayMetaFile(canvas, hCopy);
    DeleteMetaFile(hCopy);
    for (const int x : {1, 50, 98}) EXPECT_EQ(canvas.At(x, 33), RGB(255, 0, 0));
    int dark = 0;
    for (int y = 50; y < 70; ++y)
        for (int x = 0; x < 60; ++x) dark += canvas.At(x, y) == 0;
    EXPECT_GT(dark, 10) << "the text";
    EXPECT_EQ(canvas.At(80, 55), RGB(0, 0, 255)) << "a shaded bar is plain";
}
