#pragma once

#include "core/NumberArrays.h"

#include <windows.h>

#include <span>
#include <string>
#include <string_view>

// Colours and types.
class NCDWordArray : public CNumberArray<unsigned> {
public:
    using CNumberArray::CNumberArray;
    void Serialize(CArchive& archive);
};

// Labels. Past the stored ones it makes up "prefix number", counted from 1. Hosts pass several
// labels as one text with tabs between them; a run of tabs is one separator.
class NCStringArray {
public:
    int m_nCountInUse = 0;    // labels that a copy writes; 0 the stored ones
    std::wstring m_strPrefix; // of made-up labels

    int GetSize() const { return int(m_a.size()); }
    bool IsEmpty() const { return m_a.empty(); }
    std::wstring GetAt(int n) const;       // stored or made up
    std::wstring GetStringAt(int n) const; // stored, or empty
    void SetSize(int n); // refuses a negative size
    void RemoveAll() { m_a.clear(); }
    void SetAt(int n, std::wstring_view text);
    void SetAtGrow(int n, std::wstring_view text);
    int Add(std::wstring_view text);

    int GetTextLength() const; // characters that CopyToBuffer writes
    void CopyToBuffer(wchar_t* pTo) const;
    void GetRange(wchar_t* pTo, int nStart, int nCount) const;
    std::wstring Join(int nStart, int nCount) const; // each label followed by a tab
    int GetCountToCopy() const { return m_nCountInUse ? m_nCountInUse : GetSize(); }

    void SetFromBuffer(const wchar_t* pszText, int n);
    void SetRange(const wchar_t* pszText, int nStart, int nCount);
    void AppendPoints(const wchar_t* pszText, int n, bool bAtEnd);
    void AppendPoints(const NCStringArray& from, int n, bool bAtEnd);

    void Serialize(CArchive& archive);

    auto begin() const { return m_a.begin(); }
    auto end() const { return m_a.end(); }

private:
    std::vector<std::wstring> m_a;
};

// A place of the picture that answers the mouse, in logical units. Hosts read the last hit as a record.
struct HotSpot {
    RECT rcArea = {};
    int nType = 0; // what was hit; 0 nothing
    int nData1 = 0;
    int nData2 = 0;
};

template <class T> class CRecordArray {
public:
    int GetSize() const { return int(m_a.size()); }
    bool IsEmpty() const { return m_a.empty(); }
    T GetAt(int n) const { return unsigned(n) < m_a.size() ? m_a[unsigned(n)] : T{}; }
    int Add(const T& record)
    {
        m_a.push_back(record);
        return GetSize() - 1;
    }
    void SetAtGrow(int n, const T& record)
    {
        if (n < 0) return;
        if (n >= GetSize()) m_a.resize(std::size_t(n) + 1);
        m_a[std::size_t(n)] = record;
    }
    void SetSize(int n) { m_a.resize(std::size_t(std::max(n, 0))); }
    void RemoveAll() { m_a.clear(); }
    auto begin() const { return m_a.begin(); }
    auto end() const { return m_a.end(); }

private:
    std::vector<T> m_a;
};

// Hot spots in the order in which they were drawn.
class CHotSpotArray : public CRecordArray<HotSpot> {
public:
    // An area with any corners. Its record holds the rectangle around it.
    int AddArea(std::span<const POINT> corners, int nType, int nData1, int nData2);

    const HotSpot* FindFirst(POINT pt) const; // null when none is hit
    const HotSpot* FindTop(POINT pt) const;   // what was drawn last lies on top

    void SetSize(int n);
    void RemoveAll() { SetSize(0); }

private:
    struct Area {
        int nSpot;
        std::size_t nFirst, nCount; // corners
    };
    bool IsHit(int n, POINT pt) const;

    std::vector<Area>  m_aAreas; // of spots that are no rectangles, in order
    std::vector<POINT> m_aCorners;
};

class CRectArray : public CRecordArray<RECT> {};
