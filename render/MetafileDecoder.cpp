/*
 * Reads the words of a Windows metafile record by record and turns them into calls on one or two
 * players. Play steps from record to record by their sizes; a Decoder looks the function up in
 * kKinds, checks that the record is as long as its contents demand, and only then reads the
 * parameters. Each player has a Decoder of its own, which keeps the object numbers, the current
 * position, the saved positions and the run of lines being collected. IsSoundRecord applies the
 * same table without playing anything.
 */
#include "render/MetafileDecoder.h"

#include "classlib/CodePage.h"
#include "render/MetafileObjects.h"

#include <algorithm>
#include <cstring>
#include <iterator>
#include <string>
#include <vector>

namespace {

constexpr std::size_t kMostSaved = 1000; // contexts one in the other: a sound picture has a few
constexpr std::size_t kNever = SIZE_MAX; // more words than any record has

std::wstring FromAnsi(const char* text, int length)
{
    static const UINT page = GetSystemCodePage();
    std::wstring wide(std::size_t(length), L'\0');
    // In a code page with double-byte characters the text has fewer characters than bytes, so the
    // surplus is cut off. An empty text makes the conversion return 0 and stays empty.
    wide.resize(std::size_t(MultiByteToWideChar(page, 0, text, length, wide.data(), length)));
    return wide;
}

// The parameters of one record. Points and sizes are stored with y before x.
class Parameters {
public:
    explicit Parameters(std::span<const WORD> words) : m_words(words) {}

    std::size_t Count() const { return m_words.size(); }
    // None of these readers checks n against the length: RecordKind::IsSound must have accepted
    // the record before.
    WORD Word(std::size_t n) const { return m_words[n]; }
    short Int(std::size_t n) const { return short(m_words[n]); }
    // The low word comes first: 0x8040 and 0x0020 make 0x00208040.
    COLORREF Color(std::size_t n) const { return COLORREF(m_words[n]) | COLORREF(m_words[n + 1]) << 16; }
    POINT Point(std::size_t n) const { return {Int(n + 1), Int(n)}; }
    SIZE Size(std::size_t n) const { return {Int(n + 1), Int(n)}; }
    // Stored from bottom to left: the words 40, 30, 20, 10 are left 10, top 20, right 30, bottom
    // 40.
    RECT Rect(std::size_t n) const { return {Int(n + 3), Int(n + 2), Int(n + 1), Int(n)}; }
    std::span<const WORD> From(std::size_t n) const { return m_words.subspan(std::min(n, m_words.size())); }
    const char* Bytes(std::size_t n) const { return reinterpret_cast<const char*>(m_words.data() + n); }

private:
    std::span<const WORD> m_words;
};

class Decoder {
public:
    explicit Decoder(MetafilePlayer& player) : m_player(player) {}
    void PlayRecord(WORD function, const Parameters& p);
    void EndLines(); // hands on the run of lines so far

    struct RecordKind {
        WORD function;
        std::size_t nParameters; // words that every record of the kind has
        void (*Play)(Decoder&, const Parameters&);
        std::size_t (*CountAll)(const Parameters&) = nullptr; // words that this record announces

        // The fixed minimum is tested first, because CountAll itself reads words that must be
        // there. A record may be longer than needed.
        bool IsSound(const Parameters& p) const { return p.Count() >= nParameters && (!CountAll || p.Count() >= CountAll(p)); }
    };
    static const RecordKind* FindKind(WORD function);

private:
    static const RecordKind kKinds[];

    void Save();
    void Restore(int nLevel); // negative: so many levels back
    std::span<const POINT> Points(const Parameters& p);
    void Escape(const Parameters& p);

    MetafilePlayer& m_player;
    ObjectNumbers m_objects;
    int m_nNew = -1; // number of the object that the record creates
    // Holds at least one point at all times, so that back() can give the current position.
    std::vector<POINT> m_run{POINT{0, 0}}; // the current position, and lines not yet handed on
    std::vector<POINT> m_points;
    std::vector<POINT> m_saved; // current positions
};

std::size_t CountPolygon(const Parameters& p)
{
    // The number of points and two words for each: 3 points need 7 words.
    return 1 + 2 * std::size_t(p.Word(0));
}

std::size_t HalfOf(WORD bytes)
{
    // Bytes are padded to whole words, so 5 bytes take 3.
    return (std::size_t(bytes) + 1) / 2;
}

// Where the text starts: a rectangle may come first.
std::size_t ExtTextStart(const Parameters& p)
{
    return p.Word(3) & (ETO_OPAQUE | ETO_CLIPPED) ? 8 : 4;
}

// Needs 9 words: five numbers and eight single bytes. The face name follows them and may be
// missing.
LOGFONTW ReadFont(const Parameters& p)
{
    LOGFONTW font{};
    font.lfHeight = p.Int(0);
    font.lfWidth = p.Int(1);
    font.lfEscapement = p.Int(2);
    font.lfOrientation = p.Int(3);
    font.lfWeight = p.Int(4);
    const char* bytes = p.Bytes(5);
    font.lfItalic = BYTE(bytes[0]);
    font.lfUnderline = BYTE(bytes[1]);
    font.lfStrikeOut = BYTE(bytes[2]);
    font.lfCharSet = BYTE(bytes[3]);
    font.lfOutPrecision = BYTE(bytes[4]);
    font.lfClipPrecision = BYTE(bytes[5]);
    font.lfQuality = BYTE(bytes[6]);
    font.lfPitchAndFamily = BYTE(bytes[7]);
    // The name may lack its closing zero, so the search for it stops at the end of the record: 13
    // words leave 8 bytes. One place of lfFaceName stays free and keeps the zero that it was
    // initialized with.
    const std::size_t room = std::min<std::size_t>(2 * (p.Count() - 9), LF_FACESIZE - 1);
    const std::wstring face = FromAnsi(p.Bytes(9), int(strnlen(p.Bytes(9), room)));
    std::ranges::copy(face, font.lfFaceName);
    return font;
}

// Kinds that charts don't record. They are here for their soundness: Windows' own playback trusts them.
void Ignore(Decoder&, const Parameters&) {}

std::size_t CountPolygons(const Parameters& p)
{
    const std::size_t polygons = p.Word(0);
    std::size_t words = 1 + polygons;
    // The counts of all polygons must be present before they are added up. Two polygons of 3 and 4
    // points need 1 + 2 + 6 + 8 = 17 words.
    if (p.Count() < words) return kNever;
    for (std::size_t n = 0; n < polygons; ++n) words += 2 * std::size_t(p.Word(1 + n));
    return words;
}

// By function, for the search.
const Decoder::RecordKind Decoder::kKinds[] = {
    {META_SAVEDC, 0, [](Decoder& d, const Parameters&) { d.Save(); }},
    {META_SETBKMODE, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnBkMode(p.Word(0)); }},
    {META_SETMAPMODE, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnMapMode(p.Word(0)); }},
    {META_SETPOLYFILLMODE, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnPolyFillMode(p.Word(0)); }},
    {META_RESTOREDC, 1, [](Decoder& d, const Parameters& p) { d.Restore(p.Int(0)); }},
    {META_INVERTREGION, 1, Ignore},
    {META_PAINTREGION, 1, Ignore},
    {META_SELECTOBJECT, 1,
     [](Decoder& d, const Parameters& p) {
         // A number that no object holds is passed over, so the player hears only of numbers in
         // use.
         if (d.m_objects.IsUsed(p.Word(0))) d.m_player.OnSelect(p.Word(0));
     }},
    {META_SETTEXTALIGN, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnTextAlign(p.Word(0)); }},
    {META_DELETEOBJECT, 1,
     [](Decoder& d, const Parameters& p) {
         // The player drops the object first; after that the number is free for the next one
         // created.
         if (!d.m_objects.IsUsed(p.Word(0))) return;
         d.m_player.OnDelete(p.Word(0));
         d.m_objects.Free(p.Word(0));
     }},
    {META_SETBKCOLOR, 2, [](Decoder& d, const Parameters& p) { d.m_player.OnBkColor(p.Color(0)); }},
    {META_SETTEXTCOLOR, 2, [](Decoder& d, const Parameters& p) { d.m_player.OnTextColor(p.Color(0)); }},
    {META_SETWINDOWORG, 2, [](Decoder& d, const Parameters& p) { d.m_player.OnWindowOrg(p.Point(0)); }},
    {META_SETWINDOWEXT, 2, [](Decoder& d, const Parameters& p) { d.m_player.OnWindowExt(p.Size(0)); }},
    {META_SETVIEWPORTORG, 2, [](Decoder& d, const Parameters& p) { d.m_player.OnViewportOrg(p.Point(0)); }},
    {META_SETVIEWPORTEXT, 2, [](Decoder& d, const Parameters& p) { d.m_player.OnViewportExt(p.Size(0)); }},
    {META_LINETO, 2, [](Decoder& d, const Parameters& p) { d.m_run.push_back(p.Point(0)); }},
    {META_MOVETO, 2, [](Decoder& d, const Parameters& p) { d.m_run = {p.Point(0)}; }},
    {META_FILLREGION, 2, Ignore},
    {META_CREATEPENINDIRECT, 5,
     [](Decoder& d, const Parameters& p) {
         // The width is stored as a point, of which only x counts; word 2 is therefore skipped and
         // the color begins at word 3.
         d.m_player.OnPen(d.m_nNew, LOGPEN{p.Word(0), {p.Word(1), 0}, p.Color(3)});
     }},
    {META_CREATEFONTINDIRECT, 9, [](Decoder& d, const Parameters& p) { d.m_player.OnFont(d.m_nNew, ReadFont(p)); }},
    {META_CREATEBRUSHINDIRECT, 4,
     [](Decoder& d, const Parameters& p) { d.m_player.OnBrush(d.m_nNew, LOGBRUSH{p.Word(0), p.Color(1), p.Word(3)}); },
     // the other styles hold a handle or an address in place of the hatch
     [](const Parameters& p) { return p.Word(0) <= BS_HATCHED ? 4 : kNever; }},
    {META_POLYGON, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnPolygon(d.Points(p)); }, CountPolygon},
    {META_POLYLINE, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnPolyline(d.Points(p)); }, CountPolygon},
    {META_EXCLUDECLIPRECT, 4, [](Decoder& d, const Parameters& p) { d.m_player.OnExcludeClip(p.Rect(0)); }},
    {META_INTERSECTCLIPRECT, 4, [](Decoder& d, const Parameters& p) { d.m_player.OnClip(p.Rect(0)); }},
    {META_ELLIPSE, 4, [](Decoder& d, const Parameters& p) { d.m_player.OnEllipse(p.Rect(0)); }},
    {META_RECTANGLE, 4, [](Decoder& d, const Parameters& p) { d.m_player.OnRectangle(p.Rect(0)); }},
    {META_SETPIXEL, 4, [](Decoder& d, const Parameters& p) { d.m_player.OnPixel(p.Point(2), p.Color(0)); }},
    {META_FRAMEREGION, 4, Ignore},
    {META_TEXTOUT, 3,
     [](Decoder& d, const Parameters& p) { d.m_player.OnText(p.Point(1 + HalfOf(p.Word(0))), FromAnsi(p.Bytes(1), p.Word(0))); },
     [](const Parameters& p) { return 3 + HalfOf(p.Word(0)); }},
    {META_POLYPOLYGON, 1, Ignore, CountPolygons},
    {META_ROUNDRECT, 6, [](Decoder& d, const Parameters& p) { d.m_player.OnRoundRect(p.Rect(2), p.Size(0)); }},
    {META_PATBLT, 6, [](Decoder& d, const Parameters& p) { d.m_player.OnPatBlt(p.Point(4), p.Size(2)); }},
    {META_ESCAPE, 2, [](Decoder& d, const Parameters& p) { d.Escape(p); },
     [](const Parameters& p) { return 2 + HalfOf(p.Word(1)); }},
    {META_CREATEREGION, 11,
     [](Decoder& d, const Parameters& p) {
         // These four are stored from left to bottom, so Rect, which expects the reverse order,
         // would not do.
         d.m_player.OnRegion(d.m_nNew, RECT{p.Int(7), p.Int(8), p.Int(9), p.Int(10)});
     }},
    {META_ARC, 8, [](Decoder& d, const Parameters& p) { d.m_player.OnArc(p.Rect(4), p.Point(2), p.Point(0)); }},
    {META_PIE, 8, [](Decoder& d, const Parameters& p) { d.m_player.OnPie(p.Rect(4), p.Point(2), p.Point(0)); }},
    {META_EXTTEXTOUT, 4,
     [](Decoder& d, const Parameters& p) { d.m_player.OnText(p.Point(0), FromAnsi(p.Bytes(ExtTextStart(p)), p.Word(2))); },
     [](const Parameters& p) { return ExtTextStart(p) + HalfOf(p.Word(2)); }},
};

const Decoder::RecordKind* Decoder::FindKind(WORD function)
{
    // A binary search: a new kind must go into the table at the place of its function number, or
    // it and others may not be found.
    const auto at = std::ranges::lower_bound(kKinds, function, {}, &RecordKind::function);
    return at != std::end(kKinds) && at->function == function ? at : nullptr;
}

void Decoder::PlayRecord(WORD function, const Parameters& p)
{
    // Lines must reach the player before a record that may change the pen, the mapping or the
    // position. Only a further LineTo lets the run grow.
    if (function != META_LINETO) EndLines();
    // The number is taken even if the record then turns out unsound or unknown. Later records
    // refer to objects by number, and leaving one out would shift those that follow. Without a
    // number the record is dropped.
    if (CreatesObject(function) && (m_nNew = m_objects.Take()) < 0) return;
    const RecordKind* const kind = FindKind(function);
    if (kind && kind->IsSound(p)) kind->Play(*this, p);
}

void Decoder::EndLines()
{
    // A single point is just the current position, with nothing to draw.
    if (m_run.size() < 2) return;
    m_player.OnLines(m_run);
    // The last point begins the next run. After lines from A to B and a change of pen, a LineTo to
    // C therefore draws from B to C.
    m_run = {m_run.back()};
}

void Decoder::Save()
{
    // At the limit neither the position nor the player's context is saved, so both stacks keep the
    // same depth.
    if (m_saved.size() == kMostSaved) return;
    m_saved.push_back(m_run.back());
    m_player.OnSaveDC();
}

void Decoder::Restore(int nLevel)
{
    // A positive level counts from the bottom, beginning at 1. With 3 saved, -1 gives 2 and takes
    // one off, while 1 gives 0 and takes off all three. Level 0, or going back further than was
    // saved, gives a negative target and does nothing.
    const int target = nLevel < 0 ? int(m_saved.size()) + nLevel : nLevel - 1;
    if (target < 0) return;
    // The player gets one call for each level, since it knows nothing of level numbers. A target
    // at or above the present depth changes nothing.
    while (int(m_saved.size()) > target) {
        m_run = {m_saved.back()};
        m_saved.pop_back();
        m_player.OnRestoreDC();
    }
}

std::span<const POINT> Decoder::Points(const Parameters& p)
{
    m_points.resize(p.Word(0));
    // Here x comes before y, unlike in Parameters::Point. The result refers to m_points and holds
    // only until the next polygon or polyline.
    for (std::size_t i = 0; i < m_points.size(); ++i) m_points[i] = {p.Int(1 + 2 * i), p.Int(2 + 2 * i)};
    return m_points;
}

void Decoder::Escape(const Parameters& p)
{
    // Word 0 is the number of the escape and word 1 the length of its data in bytes. The entry in
    // kKinds has already made sure that so many words are there.
    const auto data = p.From(2).first(HalfOf(p.Word(1)));
    const auto read = [&](auto record) {
        // Copying needs no alignment of the words. Data shorter than the structure fills only its
        // beginning, and the rest keeps its initial values; longer data is cut.
        std::memcpy(&record, data.data(), std::min(sizeof record, data.size_bytes()));
        return record;
    };
    switch (p.Word(0)) {
    case kEscapeText: {
        const auto head = read(TextEscapeRecord{});
        const std::size_t start = sizeof head / sizeof(WORD);
        // The length of the record covers the data as a whole, but the number of characters inside
        // it is a separate claim and is tested here. Each character takes one word.
        if (data.size() >= start + head.nCount)
            m_player.OnText({head.x, head.y}, {reinterpret_cast<const wchar_t*>(data.data() + start), head.nCount});
        break;
    }
    case kEscapeGradient: m_player.OnGradient(read(GradientEscapeRecord{})); break;
    case kEscapeShade: m_player.OnShade(read(EllipseShadeEscapeRecord{})); break;
    case kEscapeShadeEnd: m_player.OnShadeEnd(); break;
    }
}

// The decoders are copies that live for this one pass, so each picture begins with fresh object
// numbers and positions. At the end they hand on lines that no later record has closed.
template <class... Decoders> void Play(std::span<const WORD> words, Decoders... decoders)
{
    if (words.size() <= kMetafileHeaderWords) return;
    std::span<const WORD> records = words.subspan(kMetafileHeaderWords);
    // Stops at the end of the words or at the first size that can't be right, because the place of
    // the next record depends on it. What was decoded up to there stays played.
    for (std::size_t size; (size = GetRecordSize(records)) != 0; records = records.subspan(size)) {
        const Parameters parameters(records.subspan(kRecordHeadWords, size - kRecordHeadWords));
        (decoders.PlayRecord(records[2], parameters), ...);
    }
    (decoders.EndLines(), ...);
}

} // namespace

std::size_t GetRecordSize(std::span<const WORD> records)
{
    if (records.size() < kRecordHeadWords) return 0;
    // The size counts words, low word first, and includes the head: a record with 2 parameters has
    // kRecordHeadWords + 2.
    const std::size_t size = records[0] | std::size_t(records[1]) << 16;
    // A size below that of the head would leave no room for the function, and a size of 0 would
    // keep the walk on the same spot.
    return size >= kRecordHeadWords && size <= records.size() ? size : 0;
}

bool IsSoundRecord(std::span<const WORD> record)
{
    // The span must hold one record, with its head and no words of the next, since its length is
    // what gets compared. Functions that the table doesn't have count as sound.
    const Decoder::RecordKind* const kind = Decoder::FindKind(record[2]);
    return !kind || kind->IsSound(Parameters(record.subspan(kRecordHeadWords)));
}

void DecodeMetafile(std::span<const WORD> words, MetafilePlayer& player)
{
    Play(words, Decoder(player));
}

void DecodeMetafile(HMETAFILE hPicture, MetafilePlayer& player)
{
    DecodeMetafile(GetPictureWords(hPicture), player);
}

void DecodeMetafile(HMETAFILE hPicture, MetafilePlayer& first, MetafilePlayer& second)
{
    // One walk serves both players: each record goes to the first and then to the second before
    // the next is read.
    Play(GetPictureWords(hPicture), Decoder(first), Decoder(second));
}
