/*
 * Runs the rows of a state table against an archive, to store or to load. Walk settles whether a
 * row is present in this version, Repeat applies its scope, and One passes it on: back to Walk for
 * nested rows, or to SetAbsent, a step or Field. When loading, changes to fields collect in
 * m_aLoaded until Finish makes them in the order they were queued. The chart's own working axis
 * and working table serve as loop counters meanwhile.
 */
#include "persist/StateWalk.h"

namespace {

// Calls f with the field of a row.
template <class F> void WithField(const FieldPlace& place, RBaseEnt& chart, F f)
{
    void* const p = place.pLocate(chart);
    switch (place.kind) {
    case FieldKind::integer: return f(*static_cast<int*>(p));
    case FieldKind::byte: return f(*static_cast<BYTE*>(p));
    case FieldKind::text: return f(*static_cast<std::wstring*>(p));
    case FieldKind::single: return f(*static_cast<float*>(p));
    case FieldKind::number: return f(*static_cast<double*>(p));
    case FieldKind::singles: return f(*static_cast<NCFloatArray*>(p));
    case FieldKind::numbers: return f(*static_cast<NCDoubleArray*>(p));
    case FieldKind::uints: return f(*static_cast<NCUIntArray*>(p));
    case FieldKind::values: return f(*static_cast<NCDWordArray*>(p));
    case FieldKind::texts: return f(*static_cast<NCStringArray*>(p));
    // Field copies blocks itself; an absent value given for one has no effect.
    default: return;
    }
}

// The entry that Axis(c) or Table(c) means while a row is repeated.
class CEntry {
public:
    explicit CEntry(int& nWorking) : m_n(nWorking), m_nBefore(nWorking) {}
    // Restores the index after the loop, which leaves it at 60 for Tables(20, 59), and also when
    // an exception ends the loop early.
    ~CEntry() { m_n = m_nBefore; }
    CEntry(const CEntry&) = delete;
    CEntry& operator=(const CEntry&) = delete;

private:
    int& m_n;
    int m_nBefore;
};

} // namespace

void CStateWalk::Value(BYTE& value)
{
    DWORD wide = value;
    Value(wide);
    // On loading only the low 8 bits stay: 0x101 becomes 1.
    value = BYTE(wide);
}

void CStateWalk::Walk(std::span<const StateRow> rows, bool bPresent)
{
    // Rows nested in an absent row are absent too, whatever their own version, but they are still
    // walked so that their absent values take effect.
    for (const StateRow& row : rows) Repeat(row, bPresent && !IsOlderThan(row.nSince));
}

void CStateWalk::Repeat(const StateRow& row, bool bPresent)
{
    switch (row.scope.kind) {
    case RowScope::always: return One(row, bPresent);
    // A row that does not belong to this kind of state is neither read nor given its absent value.
    case RowScope::fullOnly:
        if (!m_bPartial) One(row, bPresent);
        return;
    case RowScope::partialOnly:
        if (m_bPartial) One(row, bPresent);
        return;
    case RowScope::axes:
    case RowScope::tables: {
        int& n = row.scope.kind == RowScope::axes ? m_chart.m_nWorkingAxis : m_chart.m_nWorkingTable;
        const CEntry entry(n);
        // Queued changes hold the address of the entry, not the index, so Finish still reaches the
        // right one after the index is restored.
        for (n = row.scope.nFirst; n <= row.scope.nLast; ++n) One(row, bPresent);
    }
    }
}

void CStateWalk::One(const StateRow& row, bool bPresent)
{
    if (row.pRows)
        Walk({row.pRows, std::size_t(row.nRows)}, bPresent);
    else if (!bPresent)
        SetAbsent(row);
    else if (row.pStep)
        row.pStep(*this, m_chart);
    else
        Field(row);
}

void CStateWalk::Field(const StateRow& row)
{
    if (row.place.kind == FieldKind::block) {
        void* const p = row.place.pLocate(m_chart);
        if (IsStoring()) return Bytes(p, std::size_t(row.place.nSize));
        std::vector<BYTE> bytes(std::size_t(row.place.nSize));
        Bytes(bytes.data(), bytes.size());
        return AfterLoad([p, bytes = std::move(bytes)] { std::memcpy(p, bytes.data(), bytes.size()); });
    }
    WithField(row.place, m_chart, [&](auto& field) { Item(field); });
    if (!row.pLimit) return;
    int& field = *static_cast<int*>(row.place.pLocate(m_chart));
    // nOld is taken now, while the field has its old value. The limit is queued behind the change
    // from Item and so sees the loaded one. Only int fields can have a limit, because of the cast
    // above.
    AfterLoad([&field, nOld = field, limit = row.pLimit] { field = limit(field, nOld); });
}

void CStateWalk::SetAbsent(const StateRow& row)
{
    // Without an absent value the chart keeps what it has. Steps leave here too, as they carry
    // none.
    if (!row.absent) return;
    // Lists are emptied whatever the value is, numbers take it, and a text stays as it is.
    WithField(row.place, m_chart, [&](auto& field) {
        if constexpr (requires { field.RemoveAll(); })
            AfterLoad([&field] { field.RemoveAll(); });
        else if constexpr (std::is_arithmetic_v<std::remove_cvref_t<decltype(field)>>)
            AfterLoad([&field, value = *row.absent] { field = std::remove_cvref_t<decltype(field)>(value); });
    });
}

void CStateWalk::Finish()
{
    // If a field was queued twice, the later value wins. Values are moved out on the way, so an
    // entry is good for one run only.
    for (const auto& place : m_aLoaded) place();
    m_aLoaded.clear();
}
