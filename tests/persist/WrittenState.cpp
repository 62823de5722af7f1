#include "tests/persist/WrittenState.h"

#include "include/cqplot.h"

#include <cctype>
#include <cstring>
#include <span>
#include <string>
#include <string_view>

namespace {

// A letter is an item: i 32 bits, d double,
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
    std::vector<CLengthPlace> lengths; // of texts and lists

private:
    template <class T> void Put(T value)
    {
        bytes.resize(bytes.size() + sizeof value);
        std::memcpy(&bytes[bytes.size() - sizeof value], &value, sizeof value);
    }
    template <class T> void PutLength(T value)
    {
        lengths.push_back({bytes.size(), int(sizeof value)});
        Put(value);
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
        PutLength(BYTE(digits.size()));
        for (const char digit : digits) m_nVersion >= 6000 ? Put(wchar_t(digit)) : Put(digit);
    }
    template <class T> void List(int n, unsigned nLongCountsSince)
    {
        m_nVersion < nLongCountsSince ? PutLength(WORD(n)) : PutLength(n);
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
            m_nVersion < 4023 || (m_nVersion >= 6000 && m_nVersion < 6100) ? PutLength(WORD(n)) : PutLength(n);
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

// What all charts have, then what each type has, by the version that brought it.
constexpr const char* kChart = "FF8Fiiiiiiii1i1ii1i1i3i3ii1i1ii800i620i5i5i785i605i5000i4000i2i4is11s12S4S2W2W2iiisiiisiiisiiisiiisiiisiiissii"
                              "i16777215ii16777215iiiii16777215ii16777215i16777215iiii16777215iiiiiii16777215iiiiiiiiiiiiiiiiiii20iiii75iWUSS"
                              "UUDDWSSiiiiii2iii20if1f1i1i2638";

struct Section {
    unsigned since;
    const char* items;
};

// charts with axes
constexpr Section kAxes[] = {
    {0, "i1UUiiUUiii1iiiii 3(iiiii1isidd100ii1iidd100sii1id1d1id1d1iidd100dd100iiiii1i1ii) 1(iiiii1is5i3dd250ii1iid"
        "d100sii1id1d1id1d1iidd100dd100iiiii1i1ii) 2(iiiii1isidd100ii1iidd100sii1id1d1id1d1iidd100dd100iiiii1i1ii)iii1i"
        "s13iddssiddssUiiiii1iiiiiidd100iSSSSSUUDDDDWWWWWWWUUUUFUFUDDi1iii1i1id1d1i10i25di1iiii2di10000iUUUiid"
        "d100i1i1i1i1i1ii8iii1i1i900000d1000000diiiiiiiiii75i75iii200000iii1diiiii1iidd100sid1d1idd100iiiiiii1i1f1f1iii"
        "iissss206i1"},
};

constexpr Section kGraph[] = {
    {2, "Uii1i7iiii5id217"},
    {3000, "iiUii0i1sssssssssssssssiiiiiiiiiiiii1iiidd100diiiiiiiiiiiiiiiiiiiddi0i284Uf-10000f15000iiiiiiiiiiiiiii3i2 16(i"
        "i)"},
    {3001, "U2"},
    {3002, "i3iii1i 6(ii)i16"},
    {3003, "iS2"},
    {3004, "ii0"},
    {3005, "i1"},
    {3006, "i320"},
    {3007, "i-1i-1UU2"},
    {3009, "i0d1d1d1"},
    {3010, "iii1"},
    {3011, "f0i333"},
    {3012, "Xi1"},
    {3013, "i1i0"},
    {3014, "iiii1"},
    {3016, "f1f1f1f1f1"},
    {3017, "6(iiii)i59"},
    {3018, "iiiiiiiii100iii1i1UsSUSWUU"},
    {3019, "iiiii0"},
    {3020, "iiii1SSSSSS"},
    {3021, "ii300"},
    {3023, "iUiUUii1"},
    {3024, "19(iiiiiiiii100iii1i1UsSUSWUU)"},
    {3025, "f1ff1"},
    {3026, "iiii3"},
    {3027, "iiiiii1i1i0iiiiiiiiiiiiiiiiiiiiiiiiiiiiii0ii1"},
    {3029, "iiiii 6(iiiii)iiiiiiiii90ssssssss"},
    {3030, "ii0"},
    {3032, "i1"},
    {3033, "ss499"},
    {3034, "i0x"},
    {3035, "d0ddd1i0"},
    {4003, "Ui35"},
    {4004, "Ui1"},
    {4005, "iisiss"},
    {4006, "i1"},
    {4008, "dddddddd100"},
    {4009, "i5"},
    {4010, "f2"},
    {4011, "ii529iii4 6(iiii)iiiiiiii0f1"},
    {4012, "i5000"},
    {4014, "i1ii0"},
    {4015, "FSUUU2"},
    {4017, "20(iiiii)"},
    {4018, "i1"},
    {4020, "iiiiii1UUUS2"},
    {4021, "i1"},
    {6017, "10(iiiii1isidd100ii1iidd100sii1id1d1id1d1iidd100dd100iiiii1i1ii)ssssssssssssssssssss 10(ii) 10(iiii) 10(iiiii)"
        "ssssssssss 10(iiii) 16(i1i1ii)UUi1 40(iiiiiiiii100iii1i1UsSUSWUUiiiii)"},
    {6018, "i 60(UUU)i1"},
    {6019, "d694"},
    {6020, "i1"},
    {6021, "UUU3"},
    {6022, "iii1"},
    {6023, "16(iii5i5ii)iii5i5ii1"},
    {6025, "i1"},
    {6026, "i1"},
    {6027, "ii2"},
    {6028, "iU2"},
    {6029, "i0"},
    {6030, "ii1252"},
    {6031, "i150iii600iii1i1i1"},
    {6033, "i1"},
    {6034, "ii1"},
    {6035, "i1i4i737"},
    {6100, "i0i"},
    {6101, "i0"},
    {6102, "16(ii)ii2"},
};

constexpr Section kPolar[] = {
    {0, "i2i1i1iif1f1f1Uii1iiiii10i"},
    {3000, "ii1Uii0i1s 12(i)Uf-10000f15000 12(i1)i1i3i2 32(i)"},
    {3001, "U"},
    {3002, "iiiii"},
    {3004, "i"},
    {3009, "iddd"},
    {3013, "i2i"},
    {3016, "f1f1f1f1f1"},
    {3017, "i59"},
    {3018, "T"},
    {3019, "iiii"},
    {3020, "ii2976"},
    {3021, "i"},
    {3023, "iUUUii1"},
    {3024, "19(T)"},
    {3026, "iiii3"},
    {3027, "iiiiii1i1ii1 28(i1)iii"},
    {3029, "iiiiiiiiiiiiii90ss"},
    {3030, "ii"},
    {3032, "i1"},
    {3034, "ixss"},
    {3035, "d2"},
    {4003, "Ui40"},
    {4004, "Ui"},
    {4005, "iisiss"},
    {4006, "i1"},
    {4011, "i1iiiiiiiii"},
    {4012, "i4000"},
    {4014, "i1ii"},
    {4015, "FSUUU"},
    {4017, "20(iiiii)"},
    {4020, "iiiUUUS"},
    {4021, "i1"},
    {6016, "iUi 40(Tiiiii)"},
    {6018, "60(UUU)i2174"},
    {6019, "d"},
    {6020, "i"},
    {6021, "U"},
    {6022, "iii"},
    {6023, "iii5i5"},
    {6025, "i"},
    {6026, "i"},
    {6027, "ii"},
    {6028, "iU"},
    {6029, "i"},
    {6030, "ii1252"},
    {6031, "i150iii600iii1i1i1"},
    {6033, "i1"},
    {6034, "ii1"},
    {6035, "i1i4i"},
    {6100, "i"},
    {6101, "i1"},
};

constexpr Section kPie[] = {
    {0, "i1i2i1i1i2U2U1i2i1iiii"},
    {3000, "i0i1s5ii 12(i1)i3 32(i)"},
    {3004, "i"},
    {3007, "i-1U3"},
    {3013, "i2"},
    {3016, "f1f1f1"},
    {3017, "i59"},
    {3018, "T"},
    {3019, "iii"},
    {3020, "ii2976"},
    {3022, "i1i2i1"},
    {3024, "19(T)i270"},
    {3026, "iiii3"},
    {3027, "iiii 4(i2)i1i1ii1 16(i1)f1i1"},
    {3029, "iiiii iiiii iiii90ss"},
    {3030, "ii"},
    {3032, "i1"},
    {4005, "iisiss"},
    {4009, "i7"},
    {4011, "iiiiii1"},
    {4014, "i1ii"},
    {4017, "20(iiiii)"},
    {4019, "i30"},
    {4020, "iiiUUUS"},
    {6017, "Ui 40(Tiiiii)"},
    {6018, "60(UUU)"},
    {0, "i2174"},
    {6022, "i1"},
    {6029, "i"},
    {6030, "ii1252"},
    {6031, "i150iii600iii1i1i1"},
    {6034, "ii1"},
    {6035, "i1i4i"},
    {6101, "i1"},
};

constexpr Section kSurface[] = {
    {0, "i90iiiiii-20ii1i1iii i3i1i1i1i1i1i1i1i1i1s1s2s3P2 6(idd)ii1i2if1dddii1i i100iDUWSiWiDUWSiDUWSDii1 8(i1)S"
        "ii1i1iiiii5i0i1siiiiiiiUUDDDiii 9(i)iUf7f8iiiiiidddi300f-25ii1 12(i1)i3 32(i)"},
    {3002, "i9"},
    {3003, "iS"},
    {3004, "i"},
    {3007, "i-1i1"},
    {3009, "i"},
    {3013, "i2i"},
    {3016, "f1f1f1f1f1"},
    {3017, "i59"},
    {3018, "T"},
    {3019, "iii"},
    {3020, "ii2976"},
    {3023, "UUU"},
    {3024, "19(T)"},
    {3026, "iiii3"},
    {3027, "i2i2i2i2i i1i1ii1 4(i1)i1 4(i1)i1i1i1i1i1i1 5(i1)i1i2 iii i1i1i1"},
    {3029, "iiiii iiiii iiii90ss"},
    {3030, "ii"},
    {3031, "i-1i-1i3353"},
    {3032, "i1"},
    {3035, "d2"},
    {4003, "Ui40"},
    {4004, "Ui"},
    {4005, "iisiss"},
    {4006, "i1"},
    {4007, "iii1"},
    {4011, "i1iiiiiiiiiii1"},
    {4014, "i1iii5000"},
    {4015, "FSUUU"},
    {4017, "20(iiiii)"},
    {4020, "iiiUUUS"},
    {4021, "i1"},
    {6017, "Ui 40(Tiiiii)"},
    {6018, "60(UUU)"},
    {0, "i2174"},
    {6021, "i1"},
    {6022, "i1"},
    {6023, "iiii5i5i5iii1"},
    {6027, "i"},
    {6028, "iU"},
    {6029, "i"},
    {6030, "ii1252"},
    {6031, "i150iii600iii1i1i1s"},
    {6033, "i1"},
    {6034, "ii1"},
    {6035, "i1i4i"},
    {6036, "i1"},
    {6101, "i1"},
};

} // namespace

std::vector<BYTE> WriteState(int nType, unsigned nVersion, std::vector<CLengthPlace>* pLengths)
{
    const auto sections = [&]() -> std::span<const Section> {
        switch (nType) {
        case CQO_PGRAPH: return kPolar;
        case CQO_PIECHART: return kPie;
        case CQO_SGRAPH3D: return kSurface;
        default: return kGraph;
        }
    }();
    WrittenState state(nVersion);
    if (nVersion) state.Head();
    state.Items(kChart);
    if (!nVersion && nType == CQO_PGRAPH) state.Items(kChart); // which stand there twice
    const auto add = [&](std::span<const Section> from) {
        for (const Section& section : from)
            if (section.since <= nVersion) state.Items(section.items);
    };
    if (nType != CQO_PIECHART && nType != CQO_SGRAPH3D) add(kAxes);
    add(sections);
    if (pLengths) *pLengths = state.lengths;
    return state.bytes;
}
