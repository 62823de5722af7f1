#include "render/PictureJoin.h"

#include "render/EscapeRecords.h"
#include "render/MetafileDecoder.h"

#include <algorithm>
#include <array>
#include <cstring>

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
    void Expect(std::size_t nWords) { m_words.reserve(nWords); }

    void Add(const PicturePart& part)
    {
        ObjectNumbers numbers;
        std::vector<int> renamed; // number in the joined picture, by number in this one; -1 left behind
        static const PolygonRecords none;
        const PolygonRecords& polygons = part.pPolygons ? *part.pPolygons : none;
        std::size_t nRun = 0, nFirst = 0; // the next run of polygons and its first word
        std::span<const WORD> rest(*part.pWords);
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
            } else if (function == META_ESCAPE && size > kRecordHeadWords && record[kRecordHeadWords] == kEscapePolygons) {
                if (nRun == polygons.aRuns.size()) continue;
                const PolygonRecords::Run& run = polygons.aRuns[nRun++];
                AppendPolygons(std::span(polygons.aWords).subspan(nFirst, run.nEnd - nFirst), run.nBrushes);
                nFirst = run.nEnd;
            } else if (sound) {
                Append(record);
            }
        }
        DeleteBrushes();
    }

    CMetaFile Finish()
    {
        static constexpr WORD end[kRecordHeadWords] = {kRecordHeadWords};
        Append(end);
        const METAHEADER header{1, kMetafileHeaderWords, 0x300, DWORD(m_words.size()), WORD(m_numbers.GetCount()), DWORD(m_nLargest), 0};
        std::memcpy(m_words.data(), &header, sizeof header);
        return CMetaFile(SetMetaFileBitsEx(UINT(m_words.size() * sizeof(WORD)), reinterpret_cast<const BYTE*>(m_words.data())));
    }

private:
    // Records of brushes, polygons and lines only: copied at once, then given the numbers of this picture's objects.
    void AppendPolygons(std::span<const WORD> records, std::size_t nBrushes)
    {
        std::vector<int> brushes(nBrushes);
        for (int& brush : brushes) brush = m_numbers.Take();
        if (nBrushes && brushes.back() < 0) { // no room for them: the polygons stay behind
            for (const int brush : brushes) m_numbers.Free(brush);
            return;
        }
        const std::size_t start = m_words.size();
        m_words.insert(m_words.end(), records.begin(), records.end());
        for (std::size_t n = start, size; n < m_words.size(); n += size) {
            WORD* const record = m_words.data() + n;
            size = std::size_t(MAKELONG(record[0], record[1]));
            if (record[2] == META_SELECTOBJECT) record[3] = WORD(brushes[record[3]]);
            m_nLargest = std::max(m_nLargest, size);
        }
        if (!nBrushes) return; // only lines: the last brush is still selected
        DeleteBrushes();
        m_brushes = std::move(brushes);
    }

    void DeleteBrushes()
    {
        for (const int brush : m_brushes) {
            const WORD remove[] = {4, 0, META_DELETEOBJECT, WORD(brush)};
            Append(remove);
            m_numbers.Free(brush);
        }
        m_brushes.clear();
    }

    WORD* Append(std::span<const WORD> record)
    {
        m_nLargest = std::max(m_nLargest, record.size());
        m_words.insert(m_words.end(), record.begin(), record.end());
        return m_words.data() + m_words.size() - record.size();
    }

    WorkVector<WORD> m_words;
    ObjectNumbers m_numbers;
    std::size_t m_nLargest = 0;
    std::vector<int> m_brushes; // of the last run of polygons
};

} // namespace

CMetaFile JoinPictures(std::span<const PicturePart> parts)
{
    PictureJoiner joiner;
    std::size_t words = kMetafileHeaderWords + kRecordHeadWords;
    for (const PicturePart& part : parts) {
        words += part.pWords->size();
        if (!part.pPolygons) continue;
        words += part.pPolygons->aWords.size();
        for (const PolygonRecords::Run& run : part.pPolygons->aRuns) words += 4 * run.nBrushes; // to delete them
    }
    joiner.Expect(words);
    for (const PicturePart& part : parts) joiner.Add(part);
    return joiner.Finish();
}
