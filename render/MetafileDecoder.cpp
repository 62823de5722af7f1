#include "render/MetafileDecoder.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <functional>
#include <iterator>
#include <queue>
#include <string>
#include <vector>

namespace {

constexpr std::size_t kHeaderWords = sizeof(METAHEADER) / sizeof(WORD);
constexpr std::size_t kRecordWords = 3; // size and function
constexpr int kMaxObjects = 0x10000;    // records name an object in 16 bits

std::wstring FromAnsi(const char* text, int length)
{
    std::wstring wide(std::size_t(length), L'\0');
    wide.resize(std::size_t(MultiByteToWideChar(CP_ACP, 0, text, length, wide.data(), length)));
    return wide;
}

// The parameters of one record. Points and sizes are stored with y before x.
class Parameters {
public:
    explicit Parameters(std::span<const WORD> words) : m_words(words) {}

    std::size_t Count() const { return m_words.size(); }
    WORD Word(std::size_t n) const { return m_words[n]; }
    short Int(std::size_t n) const { return short(m_words[n]); }
    COLORREF Color(std::size_t n) const { return COLORREF(m_words[n]) | COLORREF(m_words[n + 1]) << 16; }
    POINT Point(std::size_t n) const { return {Int(n + 1), Int(n)}; }
    SIZE Size(std::size_t n) const { return {Int(n + 1), Int(n)}; }
    RECT Rect(std::size_t n) const { return {Int(n + 3), Int(n + 2), Int(n + 1), Int(n)}; }
    std::span<const WORD> From(std::size_t n) const { return m_words.subspan(std::min(n, m_words.size())); }
    const char* Bytes(std::size_t n) const { return reinterpret_cast<const char*>(m_words.data() + n); }

private:
    std::span<const WORD> m_words;
};

// Numbers objects as the recording metafile did: each takes the lowest free one.
class ObjectNumbers {
public:
    int Take()
    {
        if (m_freed.empty()) {
            if (m_used.size() == kMaxObjects) return -1;
            m_used.push_back(true);
            return int(m_used.size()) - 1;
        }
        const int lowest = m_freed.top();
        m_freed.pop();
        m_used[std::size_t(lowest)] = true;
        return lowest;
    }
    bool IsUsed(int n) const { return std::size_t(n) < m_used.size() && m_used[std::size_t(n)]; }
    void Free(int n)
    {
        m_used[std::size_t(n)] = false;
        m_freed.push(n);
    }

private:
    std::vector<bool> m_used;
    std::priority_queue<int, std::vector<int>, std::greater<int>> m_freed;
};

class Decoder {
public:
    explicit Decoder(MetafilePlayer& player) : m_player(player) {}
    void Play(std::span<const WORD> words);

private:
    using Action = void (*)(Decoder&, const Parameters&);
    struct RecordKind {
        WORD function;
        WORD nParameters; // fewest words that the action reads
        Action play;
    };
    static const RecordKind kKinds[];
    static const RecordKind* FindKind(WORD function);

    void PlayRecord(WORD function, const Parameters& p);
    void EndLines();
    void LineTo(POINT to);
    std::span<const POINT> Points(const Parameters& p);
    void TextOut(const Parameters& p);
    void ExtTextOut(const Parameters& p);
    void Escape(const Parameters& p);
    static LOGFONTW Font(const Parameters& p);

    MetafilePlayer& m_player;
    ObjectNumbers m_objects;
    int m_nNew = -1; // number of the object that the record creates
    std::vector<POINT> m_run{POINT{0, 0}}; // the current position, and lines not yet handed on
    std::vector<POINT> m_points;
};

bool Creates(WORD function)
{
    switch (function) {
    case META_CREATEPENINDIRECT:
    case META_CREATEBRUSHINDIRECT:
    case META_CREATEFONTINDIRECT:
    case META_CREATEREGION:
    case META_CREATEPALETTE:
    case META_CREATEPATTERNBRUSH:
    case META_DIBCREATEPATTERNBRUSH:
    case 0x00F8: // the oldest brush, bitmap and bitmap record; no header names them
    case 0x02FD:
    case 0x06FE:
        return true;
    default:
        return false;
    }
}

// By function, for the search.
const Decoder::RecordKind Decoder::kKinds[] = {
    {META_SETBKMODE, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnBkMode(p.Word(0)); }},
    {META_SETMAPMODE, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnMapMode(p.Word(0)); }},
    {META_SETPOLYFILLMODE, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnPolyFillMode(p.Word(0)); }},
    {META_SELECTOBJECT, 1,
     [](Decoder& d, const Parameters& p) {
         if (d.m_objects.IsUsed(p.Word(0))) d.m_player.OnSelect(p.Word(0));
     }},
    {META_SETTEXTALIGN, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnTextAlign(p.Word(0)); }},
    {META_DELETEOBJECT, 1,
     [](Decoder& d, const Parameters& p) {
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
    {META_LINETO, 2, [](Decoder& d, const Parameters& p) { d.LineTo(p.Point(0)); }},
    {META_MOVETO, 2, [](Decoder& d, const Parameters& p) { d.m_run = {p.Point(0)}; }},
    {META_CREATEPENINDIRECT, 5,
     [](Decoder& d, const Parameters& p) {
         d.m_player.OnPen(d.m_nNew, LOGPEN{p.Word(0), {p.Word(1), 0}, p.Color(3)});
     }},
    {META_CREATEFONTINDIRECT, 9, [](Decoder& d, const Parameters& p) { d.m_player.OnFont(d.m_nNew, Font(p)); }},
    {META_CREATEBRUSHINDIRECT, 4,
     [](Decoder& d, const Parameters& p) {
         // the other styles hold a handle or an address in place of the hatch
         if (p.Word(0) <= BS_HATCHED) d.m_player.OnBrush(d.m_nNew, LOGBRUSH{p.Word(0), p.Color(1), p.Word(3)});
     }},
    {META_POLYGON, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnPolygon(d.Points(p)); }},
    {META_POLYLINE, 1, [](Decoder& d, const Parameters& p) { d.m_player.OnPolyline(d.Points(p)); }},
    {META_ELLIPSE, 4, [](Decoder& d, const Parameters& p) { d.m_player.OnEllipse(p.Rect(0)); }},
    {META_RECTANGLE, 4, [](Decoder& d, const Parameters& p) { d.m_player.OnRectangle(p.Rect(0)); }},
    {META_SETPIXEL, 4, [](Decoder& d, const Parameters& p) { d.m_player.OnPixel(p.Point(2), p.Color(0)); }},
    {META_TEXTOUT, 3, [](Decoder& d, const Parameters& p) { d.TextOut(p); }},
    {META_ROUNDRECT, 6, [](Decoder& d, const Parameters& p) { d.m_player.OnRoundRect(p.Rect(2), p.Size(0)); }},
    {META_PATBLT, 6, [](Decoder& d, const Parameters& p) { d.m_player.OnPatBlt(p.Point(4), p.Size(2)); }},
    {META_ESCAPE, 2, [](Decoder& d, const Parameters& p) { d.Escape(p); }},
    {META_CREATEREGION, 11,
     [](Decoder& d, const Parameters& p) {
         d.m_player.OnRegion(d.m_nNew, RECT{p.Int(7), p.Int(8), p.Int(9), p.Int(10)});
     }},
    {META_ARC, 8, [](Decoder& d, const Parameters& p) { d.m_player.OnArc(p.Rect(4), p.Point(2), p.Point(0)); }},
    {META_PIE, 8, [](Decoder& d, const Parameters& p) { d.m_player.OnPie(p.Rect(4), p.Point(2), p.Point(0)); }},
    {META_EXTTEXTOUT, 4, [](Decoder& d, const Parameters& p) { d.ExtTextOut(p); }},
};

const Decoder::RecordKind* Decoder::FindKind(WORD function)
{
    const auto at = std::ranges::lower_bound(kKinds, function, {}, &RecordKind::function);
    return at != std::end(kKinds) && at->function == function ? at : nullptr;
}

void Decoder::Play(std::span<const WORD> words)
{
    while (words.size() >= kRecordWords) {
        const std::size_t size = words[0] | std::size_t(words[1]) << 16;
        if (size < kRecordWords || size > words.size()) break;
        PlayRecord(words[2], Parameters(words.subspan(kRecordWords, size - kRecordWords)));
        words = words.subspan(size);
    }
    EndLines();
}

void Decoder::PlayRecord(WORD function, const Parameters& p)
{
    if (function != META_LINETO) EndLines();
    if (Creates(function) && (m_nNew = m_objects.Take()) < 0) return;
    const RecordKind* kind = FindKind(function);
    if (kind && p.Count() >= kind->nParameters) kind->play(*this, p);
}

void Decoder::LineTo(POINT to)
{
    m_run.push_back(to);
}

void Decoder::EndLines()
{
    if (m_run.size() < 2) return;
    m_player.OnLines(m_run);
    m_run = {m_run.back()};
}

std::span<const POINT> Decoder::Points(const Parameters& p)
{
    const std::size_t count = p.Word(0);
    if (p.Count() < 1 + 2 * count) return {};
    m_points.resize(count);
    for (std::size_t i = 0; i < count; ++i) m_points[i] = {p.Int(1 + 2 * i), p.Int(2 + 2 * i)};
    return m_points;
}

void Decoder::TextOut(const Parameters& p)
{
    const std::size_t length = p.Word(0), behind = 1 + (length + 1) / 2;
    if (p.Count() >= behind + 2) m_player.OnText(p.Point(behind), FromAnsi(p.Bytes(1), int(length)));
}

void Decoder::ExtTextOut(const Parameters& p)
{
    const std::size_t length = p.Word(2);
    const std::size_t start = p.Word(3) & (ETO_OPAQUE | ETO_CLIPPED) ? 8 : 4; // a rectangle comes first
    if (p.Count() >= start + (length + 1) / 2) m_player.OnText(p.Point(0), FromAnsi(p.Bytes(start), int(length)));
}

void Decoder::Escape(const Parameters& p)
{
    const auto data = p.From(2).first(std::min<std::size_t>((p.Word(1) + 1) / 2, p.Count() - 2));
    const auto read = [&](auto record) {
        std::memcpy(&record, data.data(), sizeof record);
        return record;
    };
    switch (p.Word(0)) {
    case kEscapeText:
        if (data.size_bytes() >= sizeof(TextEscapeRecord)) {
            const auto head = read(TextEscapeRecord{});
            const auto text = data.subspan(sizeof head / sizeof(WORD));
            if (text.size() >= head.nCount)
                m_player.OnText({head.x, head.y}, {reinterpret_cast<const wchar_t*>(text.data()), head.nCount});
        }
        break;
    case kEscapeGradient:
        if (data.size_bytes() >= sizeof(GradientEscapeRecord)) m_player.OnGradient(read(GradientEscapeRecord{}));
        break;
    case kEscapeShade:
        if (data.size_bytes() >= sizeof(EllipseShadeEscapeRecord)) m_player.OnShade(read(EllipseShadeEscapeRecord{}));
        break;
    case kEscapeShadeEnd:
        m_player.OnShadeEnd();
        break;
    }
}

LOGFONTW Decoder::Font(const Parameters& p)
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
    const std::size_t room = std::min<std::size_t>(2 * (p.Count() - 9), LF_FACESIZE - 1);
    const std::wstring face = FromAnsi(p.Bytes(9), int(strnlen(p.Bytes(9), room)));
    std::ranges::copy(face, font.lfFaceName);
    return font;
}

} // namespace

void DecodeMetafile(std::span<const WORD> words, MetafilePlayer& player)
{
    if (words.size() > kHeaderWords) Decoder(player).Play(words.subspan(kHeaderWords));
}

void DecodeMetafile(HMETAFILE hPicture, MetafilePlayer& player)
{
    const UINT size = GetMetaFileBitsEx(hPicture, 0, nullptr);
    std::vector<WORD> words(size / sizeof(WORD));
    if (!words.empty() && GetMetaFileBitsEx(hPicture, UINT(words.size() * sizeof(WORD)), words.data()))
        DecodeMetafile(words, player);
}
