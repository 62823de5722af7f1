#include "render/PictureJoin.h"

#include "render/MetafileDecoder.h"

#include <algorithm>
#include <cstring>

namespace {

bool NamesObject(WORD nFunction)
{
    return nFunction == META_SELECTOBJECT || nFunction == META_DELETEOBJECT || nFunction == META_SELECTCLIPREGION || nFunction == META_SELECTPALETTE;
}

class PictureJoiner {
public:
    PictureJoiner() : m_words(kMetafileHeaderWords) {}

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
            } else if (NamesObject(function) && sound) {
                const int n = record.size() > kRecordHeadWords ? record[kRecordHeadWords] : -1;
                if (!numbers.IsUsed(n)) continue;
                const int joined = renamed[std::size_t(n)];
                if (function == META_DELETEOBJECT) numbers.Free(n);
                if (joined < 0) continue;
                Append(record)[kRecordHeadWords] = WORD(joined);
                if (function == META_DELETEOBJECT) m_numbers.Free(joined);
            } else if (sound) {
                Append(record);
            }
        }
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
    WORD* Append(std::span<const WORD> record)
    {
        m_nLargest = std::max(m_nLargest, record.size());
        m_words.insert(m_words.end(), record.begin(), record.end());
        return m_words.data() + m_words.size() - record.size();
    }

    PictureWords m_words;
    ObjectNumbers m_numbers;
    std::size_t m_nLargest = 0;
};

} // namespace

HMETAFILE JoinPictures(std::span<const PictureWords* const> pictures)
{
    PictureJoiner joiner;
    for (const PictureWords* picture : pictures) joiner.Add(*picture);
    return joiner.Finish();
}
