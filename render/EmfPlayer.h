#pragma once

#include "render/GdiPlayer.h"
#include "render/Shades.h"

#include <optional>

class CUnderlay;

// Plays a picture into an enhanced metafile, in records that all programs read. Hatches are lines, figures that
// touch overlap a little, and fonts are sized by their em. Lines are as wide as on a screen, whose pixels are
// nPixel units there. A picture made for GDI+ comes with what lies under it: translucent colours are mixed with
// that, and shades are made of figures one in the other.
class EmfPlayer : public GdiPlayer {
public:
    EmfPlayer(HDC hDC, const RenderSettings& settings, int nPixel = 1, const CUnderlay* pUnderlay = nullptr);

    void OnPen(int nObject, const LOGPEN& pen) override;
    void OnBrush(int nObject, const LOGBRUSH& brush) override;
    void OnFont(int nObject, const LOGFONTW& font) override;
    void OnTextAlign(UINT flags) override { m_now.nTextAlign = flags; }
    void OnPolygon(std::span<const POINT> points) override;
    void OnRectangle(const RECT& rc) override;
    void OnEllipse(const RECT& rc) override;
    void OnArc(const RECT& rc, POINT start, POINT end) override;
    void OnPatBlt(POINT at, SIZE size) override;
    void OnText(POINT at, std::wstring_view text) override;
    void OnGradient(const GradientEscapeRecord& bar) override;
    void OnShade(const EllipseShadeEscapeRecord& shade) override { m_shade = shade; }
    void OnShadeEnd() override { m_shade.reset(); }

private:
    void DrawFigure(const DrawFunction& draw) override;
    void DrawPiece(std::span<const POINT> piece) override;

    bool IsInvisible(COLORREF cr) const { return m_pUnderlay && !(cr >> 24); }
    bool IsTranslucent(COLORREF cr) const { return m_pUnderlay && cr >> 24 && cr >> 24 != 255; }
    bool HasOutline() const;
    bool OverlapsNeighbours(std::span<const POINT> points) const;
    POINT ToBaseLine(POINT at) const;
    COLORREF Opaque(COLORREF cr, POINT at) const;
    void FillHatched(const DrawFunction& draw, std::span<const Outline> outlines);
    using DrawSized = std::function<void(HDC, double dSize)>;
    void FillBands(const LightBands& bands, COLORREF crOuter, const std::function<double(double x, double y)>& sizeAt, const DrawSized& draw);
    void FillSlice(POINT centre, const DrawSized& draw);

    bool m_bGdiplusText; // layout measured texts so
    int m_nPixel;
    const CUnderlay* m_pUnderlay;
    CDC m_memory;
    std::optional<EllipseShadeEscapeRecord> m_shade;
};
