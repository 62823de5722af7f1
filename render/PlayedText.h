#pragma once

#include "render/GdiPlus.h"

#include <string_view>

// How the players write texts through GDI+: alignment and angle come from the picture.
struct PlayedTextStyle {
    Gdiplus::StringAlignment horizontal = Gdiplus::StringAlignmentNear;
    Gdiplus::StringAlignment vertical = Gdiplus::StringAlignmentNear;
    float fAngle = 0.0f; // degrees, counterclockwise
    Gdiplus::TextRenderingHint hint = Gdiplus::TextRenderingHintSystemDefault;

    void SetAlign(UINT flags); // TA_... as recorded
};

// The font of a record. GDI+ measures a font by its em, GDI by its cell.
GdipFont MakePlayedFont(const LOGFONTW& font);
constexpr double kPlayedFontScale = 0.95; // keeps GDI+ texts within the room that layout gave them
int GetPlayedHeight(int nHeight); // of a font as recorded
int GetPlayedEm(int nHeight);
int GetGdiEm(LOGFONTW font);  // that GDI gives it

// With a back brush the text stands on a filled box.
void DrawPlayedText(Gdiplus::GpGraphics* graphics, const PlayedTextStyle& style, Gdiplus::GpFont* font, POINT at,
                    std::wstring_view text, Gdiplus::GpBrush* textBrush, Gdiplus::GpBrush* backBrush);

// The outlines of the text, for recordings: of a text itself other programs read the first letter only.
void FillPlayedText(Gdiplus::GpGraphics* graphics, const PlayedTextStyle& style, Gdiplus::GpFont* font, POINT at,
                    std::wstring_view text, Gdiplus::GpBrush* textBrush, Gdiplus::GpBrush* backBrush);
