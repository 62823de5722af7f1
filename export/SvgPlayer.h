#pragma once

#include "export/SvgText.h"
#include "render/MetafileDecoder.h"
#include "render/ObjectTable.h"

#include <memory>
#include <optional>
#include <vector>

// Writes a picture as SVG elements, in its own units. Definitions stand in front of what uses them.
class SvgPlayer : public MetafilePlayer {
public:
    // Translucent: the fourth byte of colours is their alpha. Texts are as large as GDI or GDI+ would write them.
    explicit SvgPlayer(bool bTranslucent, bool bGdiplusText = false) : m_bTranslucent(bTranslucent), m_bGdiplusText(bGdiplusText) {}

    std::string TakeElements();

    void OnPen(int nObject, const LOGPEN& pen) override;
    void OnBrush(int nObject, const LOGBRUSH& brush) override;
    void OnFont(int nObject, const LOGFONTW& font) override;
    void OnRegion(int nObject, const RECT& rc) override { m_objects.New(nObject).region = rc; }
    void OnSelect(int nObject) override;
    void OnDelete(int nObject) override { m_objects.Delete(nObject); }
    void OnBkMode(int mode) override { m_now.nBkMode = mode; }
    void OnTextAlign(UINT flags) override { m_now.nTextAlign = flags; }
    void OnBkColor(COLORREF cr) override { m_now.crBack = cr; }
    void OnTextColor(COLORREF cr) override { m_now.crText = cr; }
    void OnSaveDC() override;
    void OnRestoreDC() override;
    void OnClip(const RECT& rc) override;
    void OnLines(std::span<const POINT> points) override;
    void OnPolyline(std::span<const POINT> points) override;
    void OnPolygon(std::span<const POINT> points) override;
    void OnRectangle(const RECT& rc) override { WriteBox(rc, {}); }
    void OnRoundRect(const RECT& rc, SIZE corner) override { WriteBox(rc, corner); }
    void OnEllipse(const RECT& rc) override;
    void OnArc(const RECT& rc, POINT start, POINT end) override;
    void OnPie(const RECT& rc, POINT start, POINT end) override;
    void OnPatBlt(POINT at, SIZE size) override;
    void OnPixel(POINT at, COLORREF cr) override;
    void OnText(POINT at, std::wstring_view text) override;
    void OnGradient(const GradientEscapeRecord& bar) override;
    void OnShade(const EllipseShadeEscapeRecord& shade) override { m_shade = shade; }
    void OnShadeEnd() override { m_shade.reset(); }

private:
    struct Object {
        std::optional<LOGPEN> pen;
        std::optional<LOGBRUSH> brush;
        std::optional<RECT> region;
        std::string font; // its attributes; empty for other objects
        int nAngle = 0;   // degrees, counterclockwise
        LOGFONTW logFont{};
        double dScale = 1; // of its size, which is a whole number
        int nAscent = 0, nDescent = 0;
    };
    struct State {
        std::shared_ptr<Object> pen, brush, font; // selected
        COLORREF crText = 0, crBack = 0xFFFFFFFF;
        UINT nTextAlign = TA_LEFT | TA_TOP;
        int nBkMode = TRANSPARENT;
        int nGroups = 0; // open ones with a clip
    };

    struct Ellipse {
        double x, y, rx, ry; // its centre and radii
    };

    bool HasPen() const;
    std::string_view OnPixels() const; // the transform of what a pen draws
    int BorderInside() const;          // pixels that it takes from a figure's size
    Ellipse GetEllipse(const RECT& rc) const;
    std::string Opacity(std::string_view name, COLORREF cr) const;
    std::string Stroke() const;                            // of a line
    std::string Outline() const;                           // of a figure with corners
    std::string Border() const;                            // of any other
    std::string Overlap() const;                           // with the figure beside it
    std::string Fill(std::optional<POINT> shadeCentre = {}); // writes the definition that it needs
    std::string DefineHatch(const LOGBRUSH& brush);
    std::string DefineShade(POINT centre);
    void WritePoints(std::span<const POINT> points);
    void WriteBox(const RECT& rc, SIZE corner);
    void WriteArc(const RECT& rc, POINT start, POINT end, bool bPie);
    void CloseGroups();

    const bool m_bTranslucent, m_bGdiplusText;
    CSvgText m_out;
    ObjectTable<Object> m_objects;
    State m_now;
    std::vector<State> m_saved;
    std::optional<EllipseShadeEscapeRecord> m_shade;
    int m_nClips = 0, m_nGradients = 0, m_nHatches = 0;
    bool m_bStyleWritten = false;
};
