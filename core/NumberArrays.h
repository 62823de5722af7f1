#pragma once

#include "classlib/Object.h"

#include <algorithm>
#include <cstdint>
#include <vector>

class CArchive;

// Appending treats a list as subsets x points cells: the order of the cells, and the end at which
// new points push old ones out.
struct CAppendShape {
    int nSubsets;
    int nPoints;
    int nNew; // new points of each subset
    bool bAtEnd;
    bool bSubsetMajor;

    bool IsValid() const { return nNew >= 1 && nNew <= nPoints && nSubsets >= 1; }
    std::uint64_t Cells() const { return std::uint64_t(std::uint32_t(nSubsets)) * std::uint32_t(nPoints); }
    std::size_t Cell(int subset, int point) const
    {
        return bSubsetMajor ? std::size_t(subset) * nPoints + point : std::size_t(point) * nSubsets + subset;
    }
    std::size_t SourceCell(int subset, int point) const
    {
        return bSubsetMajor ? std::size_t(subset) * nNew + point : std::size_t(point) * nSubsets + subset;
    }
};

// A growable list of numbers. Reading outside it gives 0. It can adopt a buffer of the host, which
// then is neither freed nor resized.
template <class T> class CNumberArray : public CObject {
public:
    CNumberArray() = default;
    CNumberArray(std::initializer_list<T> values) : m_aOwn(values) {}

    int GetSize() const { return m_pHost ? m_nHost : int(m_aOwn.size()); }
    bool IsEmpty() const { return GetSize() == 0; }
    T GetAt(int n) const { return unsigned(n) < unsigned(GetSize()) ? Data()[n] : T(); }
    const T* Data() const { return m_pHost ? m_pHost : m_aOwn.data(); }
    T* Data() { return m_pHost ? m_pHost : m_aOwn.data(); }
    const T* begin() const { return Data(); }
    const T* end() const { return Data() + GetSize(); }

    void SetSize(int n)
    {
        if (!m_pHost) m_aOwn.resize(std::size_t(std::max(n, 0)));
    }
    void RemoveAll()
    {
        if (!m_pHost) m_aOwn = {};
    }
    void SetAt(int n, T value)
    {
        if (unsigned(n) < unsigned(GetSize())) Data()[n] = value;
    }
    void SetAtGrow(int n, T value)
    {
        if (n >= GetSize()) SetSize(n + 1);
        SetAt(n, value);
    }
    int Add(T value)
    {
        const int at = GetSize();
        if (!m_pHost) m_aOwn.push_back(value);
        return at;
    }
    void CopyToBuffer(T* pTo) const { std::copy(begin(), end(), pTo); }

    void SetFromBuffer(const T* pFrom, int n)
    {
        if (n < 0) return;
        if (!m_pHost)
            m_aOwn.assign(pFrom, pFrom + (pFrom ? n : 0));
        else if (pFrom)
            std::copy_n(pFrom, std::min(n, m_nHost), m_pHost);
    }
    // Values from pFrom, or all the value at pFill, or neither: then the list only grows.
    void SetRange(const T* pFrom, int nStart, int nCount, const T* pFill)
    {
        if (nStart + nCount > GetSize()) SetSize(nStart + nCount);
        nCount = std::min(nCount, GetSize() - nStart);
        if (nCount <= 0) return;
        if (pFrom)
            std::copy_n(pFrom, nCount, Data() + nStart);
        else if (pFill)
            std::fill_n(Data() + nStart, nCount, *pFill);
    }
    void GetRange(T* pTo, int nStart, int nCount) const { std::copy_n(Data() + nStart, nCount, pTo); }

    // The values of another list; an adopted buffer takes what fits.
    void TakeValues(CNumberArray& from)
    {
        if (m_pHost)
            SetFromBuffer(from.Data(), from.GetSize());
        else
            m_aOwn = std::move(from.m_aOwn);
    }

    void AttachBuffer(T* pBuffer, int n)
    {
        m_aOwn = {};
        m_pHost = pBuffer;
        m_nHost = pBuffer ? std::max(n, 0) : 0;
    }
    bool IsAttached() const { return m_pHost != nullptr; }

    // Shifts the points of every subset and puts the new ones in; without a source they get the fill
    // value. An adopted buffer that is too short stays as it is.
    void AppendPoints(const T* pFrom, const CAppendShape& shape, T fill)
    {
        ShiftIn(shape, [&](std::size_t n) { return pFrom ? pFrom[n] : fill; });
    }
    void AppendPoints(const CNumberArray& from, const CAppendShape& shape)
    {
        ShiftIn(shape, [&](std::size_t n) { return from.GetAt(int(n)); });
    }

    int Find(T value) const
    {
        const T* at = std::find(begin(), end(), value);
        return at == end() ? -1 : int(at - begin());
    }
    bool Contains(T value) const { return Find(value) >= 0; }
    void RemoveAt(int n, int nCount = 1)
    {
        if (m_pHost || n < 0 || n >= GetSize() || nCount < 1) return;
        m_aOwn.erase(m_aOwn.begin() + n, m_aOwn.begin() + n + std::min(nCount, GetSize() - n));
    }

protected:
    void Store(CArchive& archive) const;
    void Load(CArchive& archive, int nCountWidth);

private:
    template <class Source> void ShiftIn(const CAppendShape& shape, Source source)
    {
        if (!shape.IsValid() || shape.Cells() > std::uint64_t(INT32_MAX)) return;
        if (shape.Cells() > std::uint64_t(GetSize())) SetSize(int(shape.Cells()));
        if (shape.Cells() > std::uint64_t(GetSize())) return;
        T* data = Data();
        const int kept = shape.nPoints - shape.nNew;
        for (int s = 0; s < shape.nSubsets; ++s) {
            if (shape.bAtEnd)
                for (int p = 0; p < kept; ++p) data[shape.Cell(s, p)] = data[shape.Cell(s, p + shape.nNew)];
            else
                for (int p = kept - 1; p >= 0; --p) data[shape.Cell(s, p + shape.nNew)] = data[shape.Cell(s, p)];
            const int first = shape.bAtEnd ? kept : 0;
            for (int k = 0; k < shape.nNew; ++k) data[shape.Cell(s, first + k)] = source(shape.SourceCell(s, k));
        }
    }

    std::vector<T> m_aOwn;
    T* m_pHost = nullptr;
    int m_nHost = 0;
};

// The stored form is a count and the values. Old states have narrower counts.
class NCFloatArray : public CNumberArray<float> {
public:
    using CNumberArray::CNumberArray;
    static const CRuntimeClass classNCFloatArray;
    const CRuntimeClass& GetRuntimeClass() const override { return classNCFloatArray; }
    void Serialize(CArchive& archive);

    double m_dFillValue = 0.0; // of appended points without data

    // A host moves the values of its own buffer of floats itself.
    void AppendPoints(const float* pFrom, const CAppendShape& shape)
    {
        if (!IsAttached()) CNumberArray::AppendPoints(pFrom, shape, float(m_dFillValue));
    }
    void AppendPoints(const NCFloatArray& from, const CAppendShape& shape)
    {
        if (!IsAttached()) CNumberArray::AppendPoints(from, shape);
    }
};

class NCDoubleArray : public CNumberArray<double> {
public:
    using CNumberArray::CNumberArray;
    static const CRuntimeClass classNCDoubleArray;
    const CRuntimeClass& GetRuntimeClass() const override { return classNCDoubleArray; }
    void Serialize(CArchive& archive);

    double m_dFillValue = 0.0;
    void AppendPoints(const double* pFrom, const CAppendShape& shape) { CNumberArray::AppendPoints(pFrom, shape, m_dFillValue); }
    using CNumberArray::AppendPoints;
};

class NCUIntArray : public CNumberArray<unsigned> {
public:
    using CNumberArray::CNumberArray;
    static const CRuntimeClass classNCUIntArray;
    const CRuntimeClass& GetRuntimeClass() const override { return classNCUIntArray; }
    void Serialize(CArchive& archive);
};
