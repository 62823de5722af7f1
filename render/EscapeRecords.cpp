#include "render/EscapeRecords.h"

#include "core/Arithmetic.h"

#include <algorithm>
#include <cstring>
#include <vector>

namespace {

template <class Record> bool Write(HDC hDC, PictureEscape escape, const Record& record)
{
    return Escape(hDC, escape, sizeof record, reinterpret_cast<const char*>(&record), nullptr) > 0;
}

} // namespace

bool WriteTextEscape(HDC hDC, int x, int y, std::wstring_view text)
{
    const std::size_t count = std::min<std::size_t>(text.size(), kMaxEscapeText);
    const TextEscapeRecord head{short(x), short(y), WORD(count)};
    std::vector<char> data(sizeof head + count * sizeof(wchar_t));
    std::memcpy(data.data(), &head, sizeof head);
    std::memcpy(data.data() + sizeof head, text.data(), count * sizeof(wchar_t));
    return Escape(hDC, kEscapeText, int(data.size()), data.data(), nullptr) > 0;
}

void WriteGradientEscape(HDC hDC, const RECT& rcBar, bool bAcross, COLORREF crEdge)
{
    Write(hDC, kEscapeGradient, GradientEscapeRecord{
        short(rcBar.left), short(rcBar.top), short(rcBar.right), short(rcBar.bottom), WORD(bAcross),
        GetRValue(crEdge), GetGValue(crEdge), GetBValue(crEdge), WORD(crEdge >> 24)});
}

CEllipseShade::CEllipseShade(HDC hDC, double dRadiusX, double dRadiusY, COLORREF crOuter) : m_hDC(hDC)
{
    Write(hDC, kEscapeShade, EllipseShadeEscapeRecord{
        short(ToInt(dRadiusX)), short(ToInt(dRadiusY)),
        short(crOuter >> 24), GetRValue(crOuter), GetGValue(crOuter), GetBValue(crOuter)});
}

CEllipseShade::~CEllipseShade()
{
    Escape(m_hDC, kEscapeShadeEnd, 0, nullptr, nullptr);
}
