#include "axes/LabelMask.h"

ParsedMask ParseLabelMask(std::wstring_view mask, wchar_t cSeparator)
{
    ParsedMask parsed;
    const std::size_t first = mask.find(cSeparator), last = mask.rfind(cSeparator);
    if (first == mask.npos) return parsed;
    parsed.nPrefix = int(first);
    parsed.nSuffix = int(mask.size() - 1 - last);
    if (last == first || mask.find(L'0') == mask.npos) return parsed;
    const std::wstring_view middle = mask.substr(first + 1, last - first - 1);
    const std::size_t zero = middle.find(L'0');
    parsed.nMinDecimals = zero == middle.npos ? 1 : int(middle.rfind(L'0') - zero) + 1;
    return parsed;
}
