#include "core/Lists.h"

#include "classlib/Archive.h"

namespace {

// Takes the labels off a tab-separated text one by one.
class CLabelReader {
public:
    explicit CLabelReader(const wchar_t* pszText) : m_rest(pszText ? pszText : L"") {}

    bool Next(std::wstring_view& label)
    {
        const auto start = m_rest.find_first_not_of(L'\t');
        if (start == m_rest.npos) return false;
        m_rest.remove_prefix(start);
        label = m_rest.substr(0, m_rest.find(L'\t'));
        m_rest.remove_prefix(label.size());
        return true;
    }

private:
    std::wstring_view m_rest;
};

} // namespace

void NCDWordArray::Serialize(CArchive& archive)
{
    archive.IsStoring() ? Store(archive) : Load(archive, archive.GetVersion() < 6024 ? 2 : 4);
}

std::wstring NCStringArray::GetAt(int n) const
{
    if (n < 0) return {};
    return n < GetSize() ? m_a[std::size_t(n)] : m_strPrefix + std::to_wstring(n + 1LL);
}

std::wstring NCStringArray::GetStringAt(int n) const
{
    return unsigned(n) < m_a.size() ? m_a[unsigned(n)] : std::wstring();
}

void NCStringArray::SetSize(int n)
{
    if (n < 0) throw CInvalidArgException();
    m_a.resize(std::size_t(n));
}

void NCStringArray::SetAt(int n, std::wstring_view text)
{
    if (unsigned(n) < m_a.size()) m_a[unsigned(n)] = text;
}

void NCStringArray::SetAtGrow(int n, std::wstring_view text)
{
    if (n >= GetSize()) SetSize(n + 1);
    SetAt(n, text);
}

int NCStringArray::Add(std::wstring_view text)
{
    m_a.emplace_back(text);
    return GetSize() - 1;
}

std::wstring NCStringArray::Join(int nStart, int nCount) const
{
    std::wstring all;
    for (int n = 0; n < nCount; ++n) {
        all += GetAt(nStart + n);
        all += L'\t';
    }
    return all;
}

int NCStringArray::GetTextLength() const
{
    return int(Join(0, GetCountToCopy()).size());
}

void NCStringArray::CopyToBuffer(wchar_t* pTo) const
{
    GetRange(pTo, 0, GetCountToCopy());
}

void NCStringArray::GetRange(wchar_t* pTo, int nStart, int nCount) const
{
    const std::wstring all = Join(nStart, nCount);
    all.copy(pTo, all.size());
}

void NCStringArray::SetFromBuffer(const wchar_t* pszText, int n)
{
    if (n < 0) return;
    m_a.clear();
    if (n > 0) SetRange(pszText, 0, n);
}

void NCStringArray::SetRange(const wchar_t* pszText, int nStart, int nCount)
{
    if (nStart + nCount > GetSize()) SetSize(nStart + nCount);
    CLabelReader reader(pszText);
    std::wstring_view label;
    for (int n = nStart; n < nStart + nCount; ++n) {
        if (!reader.Next(label)) {
            if (n > nStart) SetSize(n); // the list ends where the text ran out
            return;
        }
        SetAt(n, label);
    }
}

void NCStringArray::AppendPoints(const wchar_t* pszText, int n, bool bAtEnd)
{
    if (n < 1 || n >= GetSize()) return;
    NCStringArray labels;
    if (pszText) labels.SetFromBuffer(pszText, n);
    AppendPoints(labels, n, bAtEnd);
}

void NCStringArray::AppendPoints(const NCStringArray& from, int n, bool bAtEnd)
{
    if (n < 1 || n >= GetSize()) return;
    const auto middle = bAtEnd ? m_a.begin() + n : m_a.end() - n;
    std::rotate(m_a.begin(), middle, m_a.end());
    const int first = bAtEnd ? GetSize() - n : 0;
    for (int k = 0; k < n; ++k) m_a[std::size_t(first + k)] = from.GetStringAt(k);
}

void NCStringArray::Serialize(CArchive& archive)
{
    if (archive.IsStoring()) {
        archive << DWORD(m_a.size());
        for (const auto& label : m_a) archive << label;
        archive << m_nCountInUse << m_strPrefix;
        return;
    }
    const unsigned version = archive.GetVersion();
    const bool widening = version >= 6000 && version < 6100; // a 2-byte count, 4 bytes more when it is full
    DWORD count = archive.ReadCount(widening || version < 4023 ? 2 : 4, 1);
    if (widening && count == 0xFFFF) count = archive.ReadCount(4, 1);
    m_a.clear();
    m_a.resize(count);
    for (auto& label : m_a) archive >> label;
    archive >> m_nCountInUse >> m_strPrefix;
    if (m_nCountInUse < 0 || m_nCountInUse > 1 << 24) m_nCountInUse = 0;
}
