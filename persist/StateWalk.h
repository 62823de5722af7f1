#pragma once

#include "classlib/Archive.h"
#include "persist/StateRow.h"

#include <functional>
#include <span>
#include <vector>

constexpr unsigned kStateVersion = 6102;

// One walk over the rows of a chart's state, storing or loading. What is loaded waits until the
// last row has been read: a damaged state changes nothing.
class CStateWalk {
public:
    CStateWalk(CArchive& archive, RBaseEnt& chart, bool bPartial) : m_archive(archive), m_chart(chart), m_bPartial(bPartial)
    {
        if (IsStoring())
            archive.SetVersion(kStateVersion);
        else
            m_aLoaded.reserve(5000);
    }

    void Rows(std::span<const StateRow> rows) { Walk(rows, true); }
    void Finish(); // places what was loaded

    // For steps. Item stores a field, or loads it for later; Value does so at once.
    bool IsStoring() const { return m_archive.IsStoring(); }
    bool IsPartial() const { return m_bPartial; }
    bool IsOlderThan(unsigned nVersion) const { return m_archive.GetVersion() < nVersion; }
    template <class T> void Value(T& value)
    {
        if constexpr (requires { value.Serialize(m_archive); })
            value.Serialize(m_archive);
        else if (IsStoring())
            m_archive << value;
        else
            m_archive >> value;
    }
    void Value(BYTE& value); // takes 32 bits
    void Bytes(void* p, std::size_t nCount) { IsStoring() ? m_archive.Write(p, nCount) : m_archive.Read(p, nCount); }
    template <class T> void Item(T& field)
    {
        if (IsStoring()) return Value(field);
        T value{};
        Value(value);
        if (IsBlank(value)) return AfterLoad([&field] { Place(field, T{}); }); // most are, and this takes no memory
        AfterLoad([&field, value = std::move(value)]() mutable { Place(field, std::move(value)); });
    }
    template <class F> void AfterLoad(F f)
    {
        if (!IsStoring()) m_aLoaded.emplace_back(std::move(f));
    }

private:
    template <class T> static bool IsBlank(const T& value)
    {
        if constexpr (requires { value.m_strPrefix; })
            return value.IsEmpty() && !value.m_nCountInUse && value.m_strPrefix.empty();
        else if constexpr (requires { value.IsEmpty(); })
            return value.IsEmpty();
        else if constexpr (requires { value.empty(); })
            return value.empty();
        return false;
    }
    template <class T> static void Place(T& field, T&& value)
    {
        if constexpr (requires { field.TakeValues(value); })
            field.TakeValues(value);
        else
            field = std::move(value);
    }

    void Walk(std::span<const StateRow> rows, bool bPresent);
    void Repeat(const StateRow& row, bool bPresent);
    void One(const StateRow& row, bool bPresent);
    void Field(const StateRow& row);
    void SetAbsent(const StateRow& row);

    CArchive& m_archive;
    RBaseEnt& m_chart;
    const bool m_bPartial;
    std::vector<std::function<void()>> m_aLoaded;
};
