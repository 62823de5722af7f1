#include "render/PictureJoin.h"

#include <algorithm>
#include <cstring>

namespace {

constexpr std::size_t kHeaderSize = 18;
constexpr std::size_t kRecordHead = 6; // size in words (32 bits), function (16 bits)

template <class T> T Read(const BYTE* p)
{
    T value;
    std::memcpy(&value, p, sizeof value);
    return value;
}

template <class T> void Write(BYTE* p, T value)
{
    std::memcpy(p, &value, sizeof value);
}

bool CreatesObject(WORD nFunction)
{
    static constexpr WORD creators[] = {META_CREATEPENINDIRECT, META_CREATEBRUSHINDIRECT, META_CREATEFONTINDIRECT, META_CREATEREGION,
                                        META_CREATEPALETTE,     META_CREATEPATTERNBRUSH,  META_DIBCREATEPATTERNBRUSH};
    return std::find(std::begin(creators), std::end(creators), nFunction) != std::end(creators);
}

bool NamesObject(WORD nFunction)
{
    static constexpr WORD users[] = {META_SELECTOBJECT, META_DELETEOBJECT, META_SELECTCLIPREGION, META_SELECTPALETTE};
    return std::find(std::begin(users), std::end(users), nFunction) != std::end(users);
}

// Objects of a metafile have numbers: a new one takes the lowest that is free.
class ObjectNumbers {
public:
    WORD Take()
    {
        const auto free = std::find(m_aTaken.begin(), m_aTaken.end(), false);
        const std::size_t n = std::size_t(free - m_aTaken.begin());
        if (free == m_aTaken.end())
            m_aTaken.push_back(true);
        else
            *free = true;
        return WORD(n);
    }
    void Free(WORD n)
    {
        if (n < m_aTaken.size()) m_aTaken[n] = false;
    }
    std::size_t GetCount() const { return m_aTaken.size(); }

private:
    std::vector<bool> m_aTaken;
};

class PictureJoiner {
public:
    PictureJoiner() : m_aBytes(kHeaderSize) {}

    void Add(const PictureBytes& picture)
    {
        ObjectNumbers numbers;
        std::vector<WORD> renamed; // number in the joined picture, by number in this one
        for (std::size_t at = kHeaderSize; at + kRecordHead <= picture.size();) {
            const std::size_t size = std::size_t(Read<DWORD>(&picture[at])) * 2;
            const WORD function = Read<WORD>(&picture[at + 4]);
            if (!function || size < kRecordHead || size > picture.size() - at) return;
            BYTE* const record = Append(&picture[at], size);
            at += size;
            if (CreatesObject(function)) {
                const WORD n = numbers.Take();
                renamed.resize(std::max<std::size_t>(renamed.size(), n + 1u));
                renamed[n] = m_numbers.Take();
            } else if (NamesObject(function) && size >= kRecordHead + sizeof(WORD)) {
                const WORD n = Read<WORD>(record + kRecordHead);
                if (n >= renamed.size()) continue;
                Write(record + kRecordHead, renamed[n]);
                if (function != META_DELETEOBJECT) continue;
                numbers.Free(n);
                m_numbers.Free(renamed[n]);
            }
        }
    }

    HMETAFILE Finish()
    {
        static constexpr BYTE end[kRecordHead] = {kRecordHead / 2};
        Append(end, sizeof end);
        const METAHEADER header{1, kHeaderSize / 2, 0x300, DWORD(m_aBytes.size() / 2), WORD(m_numbers.GetCount()), DWORD(m_nLargest / 2), 0};
        std::memcpy(m_aBytes.data(), &header, kHeaderSize);
        return SetMetaFileBitsEx(UINT(m_aBytes.size()), m_aBytes.data());
    }

private:
    BYTE* Append(const BYTE* pRecord, std::size_t size)
    {
        m_nLargest = std::max(m_nLargest, size);
        m_aBytes.insert(m_aBytes.end(), pRecord, pRecord + size);
        return m_aBytes.data() + m_aBytes.size() - size;
    }

    PictureBytes m_aBytes;
    ObjectNumbers m_numbers;
    std::size_t m_nLargest = 0;
};

} // namespace

PictureBytes GetPictureBytes(HMETAFILE hPicture)
{
    PictureBytes bytes(GetMetaFileBitsEx(hPicture, 0, nullptr));
    GetMetaFileBitsEx(hPicture, UINT(bytes.size()), bytes.data());
    return bytes;
}

HMETAFILE JoinPictures(std::span<const PictureBytes* const> pictures)
{
    PictureJoiner joiner;
    for (const PictureBytes* picture : pictures) joiner.Add(*picture);
    return joiner.Finish();
}
