#pragma once

#include <windows.h>

#include <objidl.h>

#include <gdiplus/gdiplus.h>

#include <memory>
#include <string>

// Owners of flat GDI+ objects. What GDI+ could not make is null, and GDI+ draws nothing with it.
template <auto Free> struct GdipFree {
    template <class T> void operator()(T* p) const { Free(p); }
};
template <class T, auto Free> using GdipOwner = std::unique_ptr<T, GdipFree<Free>>;

using GdipGraphics = GdipOwner<Gdiplus::GpGraphics, &Gdiplus::DllExports::GdipDeleteGraphics>;
using GdipPen = GdipOwner<Gdiplus::GpPen, &Gdiplus::DllExports::GdipDeletePen>;
using GdipBrush = GdipOwner<Gdiplus::GpBrush, &Gdiplus::DllExports::GdipDeleteBrush>;
using GdipFont = GdipOwner<Gdiplus::GpFont, &Gdiplus::DllExports::GdipDeleteFont>;
using GdipFontFamily = GdipOwner<Gdiplus::GpFontFamily, &Gdiplus::DllExports::GdipDeleteFontFamily>;
using GdipStringFormat = GdipOwner<Gdiplus::GpStringFormat, &Gdiplus::DllExports::GdipDeleteStringFormat>;
using GdipPath = GdipOwner<Gdiplus::GpPath, &Gdiplus::DllExports::GdipDeletePath>;
using GdipRegion = GdipOwner<Gdiplus::GpRegion, &Gdiplus::DllExports::GdipDeleteRegion>;
using GdipImage = GdipOwner<Gdiplus::GpImage, &Gdiplus::DllExports::GdipDisposeImage>;

// Receives what a GDI+ function makes: GdipCreateFromHDC(hDC, GdipInto(graphics)).
template <class Owner> class GdipInto {
public:
    explicit GdipInto(Owner& owner) : m_owner(owner) {}
    ~GdipInto() { m_owner.reset(static_cast<typename Owner::pointer>(m_made)); }
    template <class T> operator T**() { return reinterpret_cast<T**>(&m_made); }

private:
    Owner& m_owner;
    void* m_made = nullptr;
};

constexpr Gdiplus::ARGB ToArgb(COLORREF cr)
{
    return (cr & 0xFF00FF00) | (cr & 0xFF) << 16 | (cr >> 16 & 0xFF);
}

// A font in pixels; a face that GDI+ lacks becomes the generic sans-serif one.
GdipFont MakeGdipFont(const std::wstring& strFace, float fEmSize, int nStyle);
