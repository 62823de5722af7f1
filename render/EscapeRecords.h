#pragma once

#include <windows.h>

#include <string_view>

// Private records of a picture, for the players that go through it record by record.
enum PictureEscape : WORD {
    kEscapeText = 1024,        // text in UTF-16, drawn with the state in force
    kEscapeGradient = 1025,    // bar shaded from dark edges to a white middle
    kEscapeShade = 1026,       // polygons and ellipses that follow are shaded round their centre
    kEscapeShadeEnd = 1027,
    kEscapePolygons = 1028,    // the next run of polygons, see CPolygonRun
};

struct TextEscapeRecord {
    short x, y;
    WORD  nCount; // UTF-16 units that follow
};

struct GradientEscapeRecord {
    short left, top, right, bottom;
    WORD  bAcross;                 // shaded from left to right, else from top to bottom
    WORD  nRed, nGreen, nBlue;     // edge colour
    WORD  nAlpha;

    COLORREF GetEdgeColor() const { return RGB(nRed, nGreen, nBlue) | COLORREF(BYTE(nAlpha)) << 24; }
};

struct EllipseShadeEscapeRecord {
    short nRadiusX, nRadiusY;
    short nAlpha, nRed, nGreen, nBlue; // outer colour

    COLORREF GetOuterColor() const { return RGB(nRed, nGreen, nBlue) | COLORREF(BYTE(nAlpha)) << 24; }
};

constexpr int kMaxEscapeText = 32764; // the size of an escape is a 16-bit number

bool WriteTextEscape(HDC hDC, int x, int y, std::wstring_view text);
void WriteGradientEscape(HDC hDC, const RECT& rcBar, bool bAcross, COLORREF crEdge);

// Shades the one polygon or ellipse drawn during its life.
class CEllipseShade {
public:
    CEllipseShade(HDC hDC, double dRadiusX, double dRadiusY, COLORREF crOuter);
    ~CEllipseShade();
    CEllipseShade(const CEllipseShade&) = delete;
    CEllipseShade& operator=(const CEllipseShade&) = delete;

private:
    HDC m_hDC;
};
