#pragma once

#include "render/EscapeRecords.h"

#include <windows.h>

#include <span>
#include <string_view>

// What the records of a picture mean to a player. Coordinates are logical units; colours keep the
// fourth byte as it was recorded. Objects have the numbers that the metafile gives them.
class MetafilePlayer {
public:
    virtual ~MetafilePlayer() = default;

    virtual void OnPen(int /*nObject*/, const LOGPEN&) {}
    virtual void OnBrush(int /*nObject*/, const LOGBRUSH&) {} // solid, hollow or hatched
    virtual void OnFont(int /*nObject*/, const LOGFONTW&) {}
    virtual void OnRegion(int /*nObject*/, const RECT&) {}
    virtual void OnSelect(int /*nObject*/) {}
    virtual void OnDelete(int /*nObject*/) {}

    virtual void OnBkMode(int) {}
    virtual void OnMapMode(int) {}
    virtual void OnPolyFillMode(int) {}
    virtual void OnTextAlign(UINT) {}
    virtual void OnBkColor(COLORREF) {}
    virtual void OnTextColor(COLORREF) {}
    virtual void OnWindowOrg(POINT) {}
    virtual void OnWindowExt(SIZE) {}
    virtual void OnViewportOrg(POINT) {}
    virtual void OnViewportExt(SIZE) {}
    virtual void OnSaveDC() {}
    virtual void OnRestoreDC() {} // what was saved last; each has been saved
    virtual void OnClip(const RECT&) {}        // what is drawn next stays inside it too
    virtual void OnExcludeClip(const RECT&) {} // and outside this

    virtual void OnLines(std::span<const POINT>) {} // a run of lines from the current position
    virtual void OnPolyline(std::span<const POINT>) {}
    virtual void OnPolygon(std::span<const POINT>) {}
    virtual void OnRectangle(const RECT&) {}
    virtual void OnRoundRect(const RECT&, SIZE /*corner*/) {}
    virtual void OnEllipse(const RECT&) {}
    virtual void OnArc(const RECT&, POINT /*start*/, POINT /*end*/) {}
    virtual void OnPie(const RECT&, POINT /*start*/, POINT /*end*/) {}
    virtual void OnPatBlt(POINT, SIZE) {}
    virtual void OnPixel(POINT, COLORREF) {}
    virtual void OnText(POINT, std::wstring_view) {}

    virtual void OnGradient(const GradientEscapeRecord&) {}
    virtual void OnShade(const EllipseShadeEscapeRecord&) {}
    virtual void OnShadeEnd() {}
};

// Walks a picture of any origin. A record counts only as far as its own size reaches, and that only
// as far as the picture does: damaged records are skipped.
void DecodeMetafile(HMETAFILE hPicture, MetafilePlayer& player);
void DecodeMetafile(std::span<const WORD> words, MetafilePlayer& player);
void DecodeMetafile(HMETAFILE hPicture, MetafilePlayer& first, MetafilePlayer& second); // record by record

// Words of the first record; 0 at the end, or when the size is damaged.
std::size_t GetRecordSize(std::span<const WORD> records);

// Whether a record holds all that it announces. Kinds that charts don't record pass.
bool IsSoundRecord(std::span<const WORD> record);
