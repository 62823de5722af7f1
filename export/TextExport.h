#pragma once

#include "core/RBaseEnt.h"

#include <optional>

// What a chart type supplies to the text export. It inherits this beside its base.
class TextSource {
public:
    virtual ~TextSource() = default;
    virtual bool HasValues() const { return true; } // false: the picture shows what the host has drawn itself
    virtual std::vector<std::wstring> GetDataTypes() const = 0; // captions of what a cell can hold, one to three
    virtual std::vector<std::wstring> GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const = 0;
    virtual std::optional<std::wstring> GetPointDate(int /*nPoint*/) const { return {}; } // in place of the point's label
};

// The data as text. In a list every cell has a line of its own; in a table it is one item.
std::wstring MakeExportText(const RBaseEnt& chart, const TextExportOptions& options);

// To a file, or to the clipboard when there is no name. False: nothing was written.
bool ExportText(RBaseEnt& chart, const TextExportOptions& options, const wchar_t* pszFile);

// A value as the options want it; a blank when it is missing.
std::wstring ExportedNumber(const RBaseEnt& chart, const DataColumn& column, double dValue, const TextExportOptions& options);
