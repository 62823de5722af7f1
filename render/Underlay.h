#pragma once

#include "core/RgbBitmap.h"
#include "render/GdiPlayer.h"
#include "render/GdiplusPlayer.h"

#include <optional>

// What lies under the next figure of a picture made for GDI+: the picture so far, as GDI+ draws it. From it
// translucent colours are mixed for readers that know opaque ones only.
class CUnderlay {
public:
    CUnderlay(SIZE szPicture, const RenderSettings& settings, int nPixel);

    explicit operator bool() const { return bool(m_bitmap); } // false: there was no room
    HDC GetDC() const { return m_hDC; }                       // in units of the picture
    MetafilePlayer& GetPlayer() { return *m_player; }         // gets each record once its figure is drawn elsewhere

    COLORREF Mix(COLORREF cr, POINT at) const;
    std::optional<COLORREF> MixFlat(COLORREF cr, std::span<const Outline> figure) const; // where the ground has one colour
    // As an image that the figure cuts out
    using ColorFunction = std::function<COLORREF(double x, double y)>;
    void FillMixed(HDC hDC, const ColorFunction& color, std::span<const Outline> figure, const PlayedClip& clip) const;

private:
    POINT ToPixel(POINT pt) const;
    CRgn MakeRegion(std::span<const Outline> figure) const;

    SIZE m_szPicture;
    CRgbBitmap m_bitmap;
    CDC m_hDC;
    CSelect m_select;
    std::optional<GdiplusPlayer> m_player;
};
