#pragma once

#include <windows.h>

#include <cstring>
#include <string_view>
#include <vector>

// States of charts as files hold them, written without the library. A letter is an item: i 32 bits, d double,
// f float, s text, F D U W S lists of floats, doubles, indexes, colours and texts, x 18 bytes, X the extra X
// axes and daylight rules, T a table annotation, P polygons. A number behind it is its value, or the count of a list 1, 2, 3...; 6(..) is repeated.
class WrittenState {
public:
    explicit WrittenState(unsigned nVersion) : m_nVersion(nVersion) {}

    void Head()
    {
        const BYTE identifier[]{0xB0, 0x8C, 0x6D, 0xEA, 0x0E, 0x95, 0xD2, 0x11, 0xA0, 0x44, 0x00, 0xA0, 0xCC, 0x23, 0x20, 0xF5};
        bytes.insert(bytes.end(), std::begin(identifier), std::end(identifier));
        Put(m_nVersion);
    }
    void Items(std::string_view items)
    {
        while (!items.empty()) {
            if (items[0] == ' ') {
                items.remove_prefix(1);
                continue;
            }
            if (isdigit(BYTE(items[0]))) {
                const int times = Number(items);
                const std::size_t end = items.find(')');
                for (int n = 0; n < times; ++n) Items(items.substr(1, end - 1));
                items.remove_prefix(end + 1);
                continue;
            }
            const char form = items[0];
            items.remove_prefix(1);
            Item(form, Number(items));
        }
    }

    std::vector<BYTE> bytes;

private:
    template <class T> void Put(T value)
    {
        bytes.resize(bytes.size() + sizeof value);
        std::memcpy(&bytes[bytes.size() - sizeof value], &value, sizeof value);
    }
    static int Number(std::string_view& text)
    {
        int n = 0;
        const bool minus = !text.empty() && text[0] == '-';
        if (minus) text.remove_prefix(1);
        for (; !text.empty() && isdigit(BYTE(text[0])); text.remove_prefix(1)) n = 10 * n + text[0] - '0';
        return minus ? -n : n;
    }
    void Text(int n) // the digits of n, none for 0
    {
        const std::string digits = n ? std::to_string(n) : "";
        if (m_nVersion >= 6000) Put(BYTE(0xFF)), Put(WORD(0xFFFE));
        Put(BYTE(digits.size()));
        for (const char digit : digits) m_nVersion >= 6000 ? Put(wchar_t(digit)) : Put(digit);
    }
    template <class T> void List(int n, unsigned nLongCountsSince)
    {
        m_nVersion < nLongCountsSince ? Put(WORD(n)) : Put(n);
        for (int k = 1; k <= n; ++k) Put(T(k));
    }
    void ExtraAxis(int n)
    {
        const bool wide = m_nVersion >= 6000;
        const int texts[]{wide ? 130 : 64, wide ? 34 : 16};
        const auto text = [&](int room) {
            for (int k = 0; k < room; ++k) wide ? Put(wchar_t(k < 3 ? 'A' + n : 0)) : Put(char(k < 3 ? 'A' + n : 0));
        };
        Put(wide ? 368 : 120), Put(float(n)), Put(float(n + 10));
        text(texts[0]);
        Put(2.0f), Put(1.0f);
        text(texts[1]);
        for (const int value : {2, 0, 1, 0, 0xFF}) Put(value);
    }
    void Item(char form, int n)
    {
        switch (form) {
        case 'i': return Put(n);
        case 'd': return Put(double(n));
        case 'f': return Put(float(n));
        case 's': return Text(n);
        case 'F': return List<float>(n, 3000);
        case 'D': return List<double>(n, 3000);
        case 'U': return List<int>(n, 0);
        case 'W': return List<int>(n, 6024);
        case 'S':
            m_nVersion < 4023 || (m_nVersion >= 6000 && m_nVersion < 6100) ? Put(WORD(n)) : Put(n);
            for (int k = 1; k <= n; ++k) Text(k);
            Put(0);
            return Text(0);
        case 'T': return Items("iiiiiiiii100iii1i1UsSUSWUU");
        case 'P': // triangles (1, 2, 3), (4, 5, 6), (7, 8, 9), turned by 90 degrees
            Put(n);
            for (int k = 0; k < n; ++k) {
                for (const int value : {3, 2, -1, 6, 5, -4, 9, 8, -7, 0, 0, 0}) Put(float(value));
                Put(3), Put(0xFF0000FF), Put(1), Put(0.0f);
            }
            return;
        case 'x': bytes.resize(bytes.size() + 18); return;
        case 'X':
            for (int k = 0; k < 10; ++k) ExtraAxis(k);
            for (const int month : {3, 9}) {
                for (const int value : {month, 2, 0, 2, 0, 0}) Put(value);
                if (m_nVersion >= 6000) Put(0);
                Put(6), Put(0);
            }
            return;
        }
    }

    unsigned m_nVersion;
};
