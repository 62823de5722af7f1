#pragma once

#include "core/state/Picture.h"
#include "render/ContextReach.h"
#include "render/MetafileDecoder.h"
#include "render/ObjectTable.h"
#include "render/Outlines.h"
#include "render/PlayedText.h"
#include "render/Shades.h"

#include <functional>
#include <memory>
#include <optional>

// Plays a picture through GDI+: smooth lines on request, translucent colours, shaded bars and slices.
class GdiplusPlayer : public MetafilePlayer {
public:
    // Lines are nPixel units wide at least, as those of a screen.
    GdiplusPlayer(HDC hDC, const RenderSettings& settings, int nPixel = 0);
    // Into a recording, whose units are pixels; the context tells its extent. Hatches become lines.
    GdiplusPlayer(HDC hDC, GdipGraphics surface, const RenderSettings& settings, int nPixel);

    void OnPen(int nObject, const LOGPEN& pen) override;
    void OnBrush(int nObject, const LOGBRUSH& brush) override;
    void OnFont(int nObject, const LOGFONTW& font) override;
    void OnRegion(int nObject, const RECT& rc) override;
    void OnSelect(int nObject) override;
    void OnDelete(int nObject) override { m_objects.Delete(nObject); }
    void OnBkMode(int mode) override { m_now.nBkMode = mode; }
    void OnTextAlign(UINT flags) override { m_now.textStyle.SetAlign(flags); }
    void OnBkColor(COLORREF cr) override { SetBackColor(ToArgb(cr)); }
    void OnTextColor(COLORREF cr) override { SetTextColor(ToArgb(cr)); }
    void OnWindowOrg(POINT pt) override;
    void OnWindowExt(SIZE size) override;
    void OnSaveDC() override { m_saved.push_back(m_now); }
    void OnRestoreDC() override;
    void OnClip(const RECT& rc) override { AddClip({rc, false}); }
    void OnExcludeClip(const RECT& rc) override { AddClip({rc, true}); }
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
        GdipPen dashPen;            // draws one dash; null for solid pens, and in recordings
        std::vector<double> dashes; // lengths of dash and gap in turn, for that pen
        GdipBrush brush;
        std::shared_ptr<Gdiplus::GpFont> font;
        GdipRegion region;
        Gdiplus::ARGB color = 0;
        int nPenWidth = 0;
        bool bDashed = false;
        std::optional<int> hatch;
        float fTextAngle = 0.0f;

        bool IsVisible() const { return hatch || color >> 24; }
    };

    void OpenSurface(); // after a change of the mapping, before which the surface was closed
    void Smooth(bool bSmooth);
    void DrawLine(std::span<const POINT> line);
    void DrawDashes(std::span<const POINT> line);
    bool HasPen() const { return m_now.pen && m_now.pen->IsVisible(); }
    bool HasOutline() const;
    int HalfPen() const { return m_now.pen ? m_now.pen->nPenWidth / 2 : 0; }
    // Calls fill with the brush that a figure gets: hatched, shaded round a centre, or as selected.
    template <class Fill, class Add> void FillFigure(std::optional<POINT> shadeCentre, Fill fill, Add addToPath);
    void FillBands(const LightBands& bands, COLORREF crOuter, const std::function<void(Gdiplus::GpPath*, double dSize)>& add);
    static std::vector<Outline> OutlineOf(Gdiplus::GpPath* path);
    void DrawHatch(std::span<const Outline> outlines);
    void CloseSeams(std::span<const POINT> points);

    struct Clip {
        RECT rc;
        bool bExclude;
    };
    void AddClip(const Clip& clip);
    void ApplyClips();
    void Apply(const Clip& clip);
    void SetBackColor(Gdiplus::ARGB color);
    void SetTextColor(Gdiplus::ARGB color);

    struct State {
        int nBkMode = TRANSPARENT;
        Gdiplus::ARGB backColor = 0xFFFFFFFF, textColor = 0xFF000000;
        PlayedTextStyle textStyle;
        std::shared_ptr<Object> pen, brush, font, region; // selected
        std::vector<Clip> clips;                          // within the region
    };

    HDC m_hDC; // GDI must not touch it while there is a surface
    GdipGraphics m_graphics;
    const bool m_bRecording; // the surface is not that of the context
    const int  m_nPixel;
    ContextReach m_reach;
    bool m_bSmoothDrawing;
    bool m_bSmoothNow = false;
    GdipPen m_backPen;
    GdipBrush m_backBrush, m_textBrush;
    ObjectTable<Object> m_objects;
    std::vector<std::pair<LOGFONTW, std::shared_ptr<Gdiplus::GpFont>>> m_fonts; // a picture makes the same few again and again
    State m_now;
    std::vector<State> m_saved;
    std::optional<EllipseShadeEscapeRecord> m_shade;
};

class RBaseEnt;

// Render mode 2; the caller sets mapping and extents.
void PlayMetafileGdiplus(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture);
