#include "classlib/Gdi.h"
#include "render/MetafileDecoder.h"

#include <gtest/gtest.h>

#include <sstream>
#include <vector>

namespace {

// Writes down what it is told.
class Log : public MetafilePlayer {
public:
    void OnPen(int n, const LOGPEN& pen) override { out << "pen" << n << ':' << pen.lopnStyle << ',' << pen.lopnWidth.x << ' '; }
    void OnBrush(int n, const LOGBRUSH&) override { out << "brush" << n << ' '; }
    void OnFont(int n, const LOGFONTW& font) override
    {
        out << "font" << n << ':' << font.lfHeight << ',' << std::string(font.lfFaceName, font.lfFaceName + wcslen(font.lfFaceName)) << ' ';
    }
    void OnSelect(int n) override { out << "select" << n << ' '; }
    void OnDelete(int n) override { out << "delete" << n << ' '; }
    void OnLines(std::span<const POINT> points) override { Points("lines", points); }
    void OnPolygon(std::span<const POINT> points) override { Points("polygon", points); }
    void OnRectangle(const RECT& rc) override { out << "rect" << rc.left << ',' << rc.top << ',' << rc.right << ',' << rc.bottom << ' '; }
    void OnPatBlt(POINT at, SIZE size) override { out << "fill" << at.x << ',' << at.y << ',' << size.cx << ',' << size.cy << ' '; }
    void OnText(POINT at, std::wstring_view text) override
    {
        out << "text" << at.x << ',' << at.y << ':';
        for (const wchar_t c : text) out << std::hex << int(c) << std::dec << '.';
        out << ' ';
    }
    std::string Text() const { return out.str(); }

private:
    void Points(const char* name, std::span<const POINT> points)
    {
        out << name;
        for (const POINT& p : points) out << '(' << p.x << ',' << p.y << ')';
        out << ' ';
    }
    std::ostringstream out;
};

std::string Decode(HMETAFILE picture)
{
    Log log;
    DecodeMetafile(picture, log);
    return log.Text();
}

std::string Decode(std::vector<WORD> records)
{
    records.insert(records.begin(), sizeof(METAHEADER) / sizeof(WORD), 0);
    Log log;
    DecodeMetafile(records, log);
    return log.Text();
}

} // namespace

TEST(MetafileDecoder, ReadsWhatGdiRecords)
{
    CMetaFileDC dc;
    CPen pen(CreatePen(PS_DASH, 3, RGB(1, 2, 3)));
    {
        CSelect selected(dc, pen);
        MoveToEx(dc, 1, -2, nullptr);
        LineTo(dc, 3, 4);
        LineTo(dc, 5, 6);
        Rectangle(dc, 10, 20, 30, 40);
        LineTo(dc, 7, 8); // goes on from the last line
    }
    pen = CPen(nullptr);
    CFont font(CreateFontW(100, 0, 0, 0, 400, 0, 0, 0, 0, 0, 0, 0, 0, L"Arial"));
    PatBlt(dc, 1, 2, 3, 4, PATCOPY);
    {
        CSelect selected(dc, font);
        TextOutW(dc, 9, -9, L"abc", 3);
        WriteTextEscape(dc, -5, 6, L"\x20AC\x4E2D");
        WriteTextEscape(dc, 0, 0, L"");
    }
    EXPECT_EQ(Decode(dc.Close()),
              "pen0:1,3 select0 lines(1,-2)(3,4)(5,6) rect10,20,30,40 lines(5,6)(7,8) pen1:0,0 select1 delete0 "
              "fill1,2,3,4 font0:100,Arial select0 text9,-9:61.62.63. text-5,6:20ac.4e2d. text0,0: font2:16,System select2 ");
}

TEST(MetafileDecoder, NumbersObjectsAsTheMetafileDoes)
{
    const std::vector<WORD> pen = {8, 0, META_CREATEPENINDIRECT, 0, 1, 0, 0, 0};
    const std::vector<WORD> pattern = {3, 0, META_DIBCREATEPATTERNBRUSH}; // takes a number, but no player knows it
    const std::vector<WORD> shortFont = {4, 0, META_CREATEFONTINDIRECT, 5};
    const std::vector<WORD> addressBrush = {7, 0, META_CREATEBRUSHINDIRECT, BS_DIBPATTERNPT, 1, 2, 3};
    const auto remove = [](WORD n) { return std::vector<WORD>{4, 0, META_DELETEOBJECT, n}; };
    const auto select = [](WORD n) { return std::vector<WORD>{4, 0, META_SELECTOBJECT, n}; };
    std::vector<WORD> all;
    for (const std::vector<WORD>& record :
         {pattern, pen, shortFont, addressBrush, pen, remove(1), remove(1), remove(0), pen, pen, pen, select(0), select(9)})
        all.insert(all.end(), record.begin(), record.end());
    EXPECT_EQ(Decode(all), "pen1:0,1 pen4:0,1 delete1 delete0 pen0:0,1 pen1:0,1 pen5:0,1 select0 ");
}

TEST(MetafileDecoder, TrustsARecordOnlyForItsSize)
{
    const std::vector<WORD> rect = {7, 0, META_RECTANGLE, 4, 3, 2, 1};
    const std::string drawn = "rect1,2,3,4 ";
    struct Case {
        const char* name;
        std::vector<WORD> record;
        std::string expected; // a sound rectangle follows
    };
    for (const Case& c : std::vector<Case>{
             {"more points than there are", {6, 0, META_POLYGON, 2, 1, 1}, drawn},
             {"no points", {4, 0, META_POLYGON, 0}, "polygon " + drawn},
             {"text longer than its record", {7, 0, META_TEXTOUT, 900, 0x4141, 1, 2}, drawn},
             {"text escape with too high a count", {9, 0, META_ESCAPE, kEscapeText, 8, 1, 2, 900, 'A'}, drawn},
             {"escape longer than its record", {5, 0, META_ESCAPE, kEscapeText, 0xFFFF}, drawn},
             {"missing parameters", {4, 0, META_ROUNDRECT, 1}, drawn},
             {"a size of 0", {0, 0, META_RECTANGLE}, ""},
             {"a size beyond the end", {0xFFFF, 0xFFFF, META_RECTANGLE, 1, 1, 1, 1}, ""},
         }) {
        std::vector<WORD> words = c.record;
        words.insert(words.end(), rect.begin(), rect.end());
        EXPECT_EQ(Decode(words), c.expected) << c.name;
    }
    Log log;
    DecodeMetafile(HMETAFILE(nullptr), log);
    DecodeMetafile(std::span<const WORD>{}, log);
    EXPECT_EQ(log.Text(), "");
}
