#pragma once

#include "core/state/Picture.h"
#include "render/MetafileDecoder.h"
#include "render/ObjectTable.h"
#include "render/Outlines.h"
#include "render/PlayedText.h"

#include <functional>
#include <memory>
#include <vector>

// What a picture has left of its place: a box, and whether parts of it are cut out.
struct PlayedClip {
    RECT rcBox{-32768, -32768, 32767, 32767};
    bool bCut = false;
};

// Plays a picture with the GDI calls that recorded it. Dashes follow the width of their pen, and
// texts are smooth when the chart wants them so.
class GdiPlayer : public MetafilePlayer {
public:
    GdiPlayer(HDC hDC, const RenderSettings& settings);

    void OnPen(int nObject, const LOGPEN& pen) override;
    void OnBrush(int nObject, const LOGBRUSH& brush) override;
    void OnFont(int nObject, const LOGFONTW& font) override;
    void OnRegion(int nObject, const RECT& rc) override;
    void OnSelect(int nObject) override;
    void OnDelete(int nObject) override { m_objects.Delete(nObject); }
    void OnBkMode(int mode) override { SetBkMode(m_hDC, mode); }
    void OnMapMode(int mode) override { SetMapMode(m_hDC, mode); }
    void OnPolyFillMode(int mode) override { SetPolyFillMode(m_hDC, mode); }
    void OnTextAlign(UINT flags) override;
    void OnBkColor(COLORREF cr) override;
    void OnTextColor(COLORREF cr) override;
    void OnWindowOrg(POINT pt) override { SetWindowOrgEx(m_hDC, pt.x, pt.y, nullptr); }
    void OnWindowExt(SIZE size) override { SetWindowExtEx(m_hDC, size.cx, size.cy, nullptr); }
    void OnViewportOrg(POINT pt) override { SetViewportOrgEx(m_hDC, pt.x, pt.y, nullptr); }
    void OnViewportExt(SIZE size) override { SetViewportExtEx(m_hDC, size.cx, size.cy, nullptr); }
    void OnSaveDC() override;
    void OnRestoreDC() override;
    void OnClip(const RECT& rc) override;
    void OnExcludeClip(const RECT& rc) override;
    void OnLines(std::span<const POINT> points) override { DrawLine(points); }
    void OnPolyline(std::span<const POINT> points) override { DrawLine(points); }
    void OnPolygon(std::span<const POINT> points) override;
    void OnRectangle(const RECT& rc) override;
    void OnRoundRect(const RECT& rc, SIZE corner) override;
    void OnEllipse(const RECT& rc) override;
    void OnArc(const RECT& rc, POINT start, POINT end) override;
    void OnPie(const RECT& rc, POINT start, POINT end) override;
    void OnPatBlt(POINT at, SIZE size) override { PatBlt(m_hDC, at.x, at.y, size.cx, size.cy, PATCOPY); }
    void OnPixel(POINT at, COLORREF cr) override { SetPixel(m_hDC, at.x, at.y, cr & 0xFFFFFF); }
    void OnText(POINT at, std::wstring_view text) override;
    void OnGradient(const GradientEscapeRecord& bar) override;

protected:
    struct Object {
        HGDIOBJ handle = nullptr;
        int nPenWidth = 0;
        std::vector<double> dashes; // of a pen whose handle draws the dashes
        LOGPEN   pen{PS_NULL, {}, 0}; // as recorded
        LOGBRUSH brush{BS_NULL, 0, 0};
        LOGFONTW font{};
        GdipFont smoothFont; // made for the first text
        ~Object()
        {
            if (handle) DeleteObject(handle);
        }
    };
    struct State {
        PlayedTextStyle textStyle;
        UINT nTextAlign = TA_LEFT | TA_TOP;
        COLORREF crText = 0, crBack = 0xFFFFFFFF; // as recorded
        std::shared_ptr<Object> pen, brush, font; // selected
        PlayedClip clip;
    };
    using DrawFunction = std::function<void(HDC)>;

    virtual void DrawFigure(const DrawFunction& draw);
    virtual void DrawPiece(std::span<const POINT> piece); // of a line, from gap to gap
    void DrawLine(std::span<const POINT> line);
    static std::vector<Outline> OutlinesOf(HDC hDC, const DrawFunction& draw);

    HDC m_hDC;
    ObjectTable<Object> m_objects;
    State m_now;

private:
    bool m_bRecorded; // the context is a metafile: it keeps plain pens and texts only, and cuts nothing
    bool m_bSmoothText;
    std::vector<State> m_saved;
};

class RBaseEnt;

// Render mode 1; the caller sets mapping and extents.
BOOL PlayMetafileGdi(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture);
RenderSettings GetPlayerSettings(const RBaseEnt& chart); // without ClearType where Windows lacks it
