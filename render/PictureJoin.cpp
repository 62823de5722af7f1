#include "render/PictureJoin.h"

#include "render/EscapeRecords.h"
#include "render/MetafileDecoder.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <map>

namespace {

// How many objects a record names, in its first parameters.
std::size_t CountNamedObjects(WORD nFunction)
{
    switch (nFunction) {
    case META_SELECTOBJECT:
    case META_DELETEOBJECT:
    case META_SELECTCLIPREGION:
    case META_SELECTPALETTE:
    case META_INVERTREGION:
    case META_PAINTREGION: return 1;
    case META_FILLREGION:
    case META_FRAMEREGION: return 2;
    }
    return 0;
}

class PictureJoiner {
public:
    PictureJoiner() : m_words(kMetafileHeaderWords) {}
    void Expect(std::size_t nWords) { m_words.reserve(nWords + nWords / 2); }

    void Add(const PictureWords& picture)
    {
        ObjectNumbers numbers;
        std::vector<int> renamed; // number in the joined picture, by number in this one; -1 left behind
        std::span<const WORD> rest(picture);
        rest = rest.subspan(std::min(rest.size(), kMetafileHeaderWords));
        for (std::size_t size; (size = GetRecordSize(rest)) != 0; rest = rest.subspan(size)) {
            const std::span<const WORD> record = rest.first(size);
            const WORD function = record[2];
            const bool sound = IsSoundRecord(record);
            if (!function) return;
            if (CreatesObject(function)) {
                const int n = numbers.Take();
                if (n < 0) continue;
                renamed.resize(std::max(renamed.size(), std::size_t(n) + 1));
                renamed[std::size_t(n)] = sound ? m_numbers.Take() : -1;
                if (renamed[std::size_t(n)] >= 0) Append(record);
            } else if (const std::size_t count = CountNamedObjects(function); count && sound && size >= kRecordHeadWords + count) {
                std::array<int, 2> joined{};
                for (std::size_t n = 0; n < count; ++n) {
                    const int named = record[kRecordHeadWords + n];
                    joined[n] = numbers.IsUsed(named) ? renamed[std::size_t(named)] : -1;
                }
                if (function == META_DELETEOBJECT) numbers.Free(record[kRecordHeadWords]);
                if (joined[0] < 0 || joined[1] < 0) continue;
                WORD* const copy = Append(record);
                for (std::size_t n = 0; n < count; ++n) copy[kRecordHeadWords + n] = WORD(joined[n]);
                if (function == META_DELETEOBJECT) m_numbers.Free(joined[0]);
            } else if (function == META_ESCAPE && size > kEscapeHeadWords && record[kRecordHeadWords] == kEscapePolygons) {
                AppendPolygons(record.subspan(kEscapeHeadWords, std::min<std::size_t>(record[kRecordHeadWords + 1] / sizeof(WORD), size - kEscapeHeadWords)));
            } else if (sound) {
                Append(record);
            }
        }
        DeleteFills(-1);
    }

    HMETAFILE Finish()
    {
        static constexpr WORD end[kRecordHeadWords] = {kRecordHeadWords};
        Append(end);
        const METAHEADER header{1, kMetafileHeaderWords, 0x300, DWORD(m_words.size()), WORD(m_numbers.GetCount()), DWORD(m_nLargest), 0};
        std::memcpy(m_words.data(), &header, sizeof header);
        return SetMetaFileBitsEx(UINT(m_words.size() * sizeof(WORD)), reinterpret_cast<const BYTE*>(m_words.data()));
    }

private:
    static constexpr std::size_t kEscapeHeadWords = kRecordHeadWords + 2; // and the number and the size of the escape
    static constexpr std::size_t kMostFills = 500; // at once

    void AppendPolygons(std::span<const WORD> words)
    {
        while (words.size() >= 3) {
            const std::size_t corners = words[0];
            if (!corners) {
                SelectFill(words[1], words[2]);
                words = words.subspan(3);
                continue;
            }
            if (words.size() < 1 + 2 * corners) return;
            const std::size_t start = m_words.size(), size = kRecordHeadWords + 1 + 2 * corners;
            m_words.resize(start + size);
            WORD* const record = m_words.data() + start;
            record[0] = WORD(size);
            record[1] = WORD(size >> 16);
            record[2] = META_POLYGON;
            std::copy_n(words.data(), 1 + 2 * corners, record + kRecordHeadWords);
            m_nLargest = std::max(m_nLargest, size);
            words = words.subspan(1 + 2 * corners);
        }
    }

    void SelectFill(WORD nLow, WORD nHigh)
    {
        const auto [fill, isNew] = m_fills.try_emplace(MAKELONG(nLow, nHigh), -1);
        if (isNew) {
            fill->second = m_numbers.Take();
            if (fill->second < 0) return void(m_fills.erase(fill)); // the last colour goes on
            const WORD brush[] = {7, 0, META_CREATEBRUSHINDIRECT, BS_SOLID, nLow, nHigh, 0};
            Append(brush);
        }
        const WORD select[] = {4, 0, META_SELECTOBJECT, WORD(fill->second)};
        Append(select);
        if (m_fills.size() > kMostFills) DeleteFills(fill->second);
    }

    void DeleteFills(int nBut)
    {
        std::erase_if(m_fills, [&](const auto& fill) {
            if (fill.second == nBut) return false;
            const WORD remove[] = {4, 0, META_DELETEOBJECT, WORD(fill.second)};
            Append(remove);
            m_numbers.Free(fill.second);
            return true;
        });
    }

    WORD* Append(std::span<const WORD> record)
    {
        m_nLargest = std::max(m_nLargest, record.size());
        m_words.insert(m_words.end(), record.begin(), record.end());
        return m_words.data() + m_words.size() - record.size();
    }

    PictureWords m_words;
    ObjectNumbers m_numbers;
    std::size_t m_nLargest = 0;
    std::map<LONG, int> m_fills; // numbers of the brushes of polygons, by colour
};

} // namespace

HMETAFILE JoinPictures(std::span<const PictureWords* const> pictures)
{
    PictureJoiner joiner;
    std::size_t words = 0;
    for (const PictureWords* picture : pictures) words += picture->size();
    joiner.Expect(words);
    for (const PictureWords* picture : pictures) joiner.Add(*picture);
    return joiner.Finish();
}
