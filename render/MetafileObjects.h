#pragma once

#include <windows.h>

#include <functional>
#include <queue>
#include <vector>

using PictureWords = std::vector<WORD>; // a metafile: header and records

constexpr std::size_t kMetafileHeaderWords = sizeof(METAHEADER) / sizeof(WORD);
constexpr std::size_t kRecordHeadWords = 3; // size (32 bits) and function

PictureWords GetPictureWords(HMETAFILE hPicture, PictureWords words = {}); // in memory that may be used again

bool CreatesObject(WORD nFunction);

// Numbers of a metafile's objects: a new one takes the lowest that is free.
class ObjectNumbers {
public:
    int Take() // -1: records can name no more
    {
        if (m_freed.empty()) {
            if (m_used.size() == 0x10000) return -1;
            m_used.push_back(true);
            return GetCount() - 1;
        }
        const int lowest = m_freed.top();
        m_freed.pop();
        m_used[std::size_t(lowest)] = true;
        return lowest;
    }
    bool IsUsed(int n) const { return std::size_t(n) < m_used.size() && m_used[std::size_t(n)]; }
    void Free(int n)
    {
        if (!IsUsed(n)) return;
        m_used[std::size_t(n)] = false;
        m_freed.push(n);
    }
    int GetCount() const { return int(m_used.size()); } // of places ever needed

private:
    std::vector<bool> m_used;
    std::priority_queue<int, std::vector<int>, std::greater<int>> m_freed;
};
