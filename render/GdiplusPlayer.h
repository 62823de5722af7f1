#pragma once

#include "core/state/Picture.h"
#include "render/MetafileDecoder.h"
#include "render/ObjectTable.h"
#include "render/PlayedText.h"

#include <memory>
#include <optional>

// Plays a picture through GDI+: smooth lines on request, translucent colours, shaded bars and slices.
class GdiplusPlayer : public MetafilePlayer {
public:
    GdiplusPlayer(HDC hDC, const RenderSettings& settings);

    void OnPen(int nObject, const LOGPEN& pen) override;
    void OnBrush(int nObject, const LOGBRUSH& brush) override;
    void OnFont(int nObject, const LOGFONTW& font) override;
    void OnRegion(int nObject, const RECT& rc) override;
    void OnSelect(int nObject) override;
    void OnDelete(int nObject) override { m_objects.Delete(nObject); }
    void OnBkMode(int mode) override { m_nBkMode = mode; }
    void OnTextAlign(UINT flags) override { m_textStyle.SetAlign(flags); }
    void OnBkColor(COLORREF cr) override;
    void OnTextColor(COLORREF cr) override;
    void OnWindowOrg(POINT pt) override;
    void OnWindowExt(SIZE size) override;
    void OnLines(std::span<const POINT> points) override;
    void OnPolyline(std::span<const POINT> points) override;
    void OnPolygon(std::span<const POINT> points) override;
    void OnRectangle(const RECT& rc) override;
    void OnRoundRect(const RECT& rc, SIZE corner) override;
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
        GdipPen pen;
        GdipBrush brush;
        GdipFont font;
        GdipRegion region;
        Gdiplus::ARGB color = 0;
        int nPenWidth = 0;
        bool bDashed = false;
        std::optional<int> hatch;
        float fTextAngle = 0.0f;

        bool IsVisible() const { return hatch || color >> 24; }
    };

    void OpenSurface();
    void Smooth(bool bSmooth);
    void DrawLine(std::span<const POINT> line);
    bool HasPen() const { return m_pen && m_pen->IsVisible(); }
    bool HasOutline() const;
    int HalfPen() const { return m_pen ? m_pen->nPenWidth / 2 : 0; }
    // Calls fill with the brush that a figure gets: hatched, shaded round a centre, or as selected.
    template <class Fill> void FillFigure(std::optional<POINT> shadeCentre, Fill fill);
    GdipBrush MakeShade(POINT centre) const;

    HDC m_hDC;
    GdipGraphics m_graphics;
    bool m_bSmoothDrawing;
    bool m_bSmoothNow = false;
    int m_nBkMode = TRANSPARENT;
    Gdiplus::ARGB m_backColor = 0xFFFFFFFF;
    GdipPen m_backPen;
    GdipBrush m_backBrush, m_textBrush;
    PlayedTextStyle m_textStyle;
    ObjectTable<Object> m_objects;
    std::shared_ptr<Object> m_pen, m_brush, m_font, m_clip; // selected
    std::optional<EllipseShadeEscapeRecord> m_shade;
};

class RBaseEnt;

// Render mode 2; the caller sets mapping and extents.
void PlayMetafileGdiplus(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture);
