#pragma once

#include <windows.h>

#include <utility>

inline void DeleteHandle(HGDIOBJ h) { DeleteObject(h); }
inline void DeleteHandle(HMETAFILE h) { DeleteMetaFile(h); }
inline void DeleteHandle(HENHMETAFILE h) { DeleteEnhMetaFile(h); }

// Owns a GDI object or a picture: CGdiObject<HPEN> pen(CreatePen(...)).
template <class Handle> class CGdiObject {
public:
    explicit CGdiObject(Handle h = nullptr) : m_h(h) {}
    CGdiObject(CGdiObject&& other) noexcept : m_h(std::exchange(other.m_h, nullptr)) {}
    CGdiObject& operator=(CGdiObject&& other) noexcept
    {
        std::swap(m_h, other.m_h);
        return *this;
    }
    ~CGdiObject()
    {
        if (m_h) DeleteHandle(m_h);
    }
    operator Handle() const { return m_h; }
    Handle Detach() { return std::exchange(m_h, nullptr); }

private:
    Handle m_h;
};

using CPen = CGdiObject<HPEN>;
using CBrush = CGdiObject<HBRUSH>;
using CFont = CGdiObject<HFONT>;
using CRgn = CGdiObject<HRGN>;
using CBitmap = CGdiObject<HBITMAP>;
using CMetaFile = CGdiObject<HMETAFILE>;
using CEnhMetaFile = CGdiObject<HENHMETAFILE>;

// Selects an object and puts the previous one back. A metafile records the deletion of an object,
// and frees its slot, only when it is not selected: declare the object before its selection.
class CSelect {
public:
    CSelect(HDC hDC, HGDIOBJ hObject) : m_hDC(hDC), m_hOld(hObject ? SelectObject(hDC, hObject) : nullptr) {}
    ~CSelect()
    {
        if (m_hOld) SelectObject(m_hDC, m_hOld);
    }
    CSelect(const CSelect&) = delete;
    CSelect& operator=(const CSelect&) = delete;

private:
    HDC m_hDC;
    HGDIOBJ m_hOld;
};

// A new object, selected for as long as this lives: CSelected pen(hDC, CreateChartPen(...)).
template <class Handle> class CSelected {
public:
    CSelected(HDC hDC, CGdiObject<Handle> object) : m_object(std::move(object)), m_select(hDC, m_object) {}
    operator Handle() const { return m_object; }

private:
    CGdiObject<Handle> m_object;
    CSelect m_select;
};

// Saves the state of a context and restores it, whatever was saved in between. A recording gets the
// relative form: an absolute number would count the savings of the context that it is played into.
class CSaveDC {
public:
    explicit CSaveDC(HDC hDC) : m_hDC(hDC), m_nSaved(SaveDC(hDC)) {}
    ~CSaveDC()
    {
        if (m_nSaved) RestoreDC(m_hDC, GetObjectType(m_hDC) == OBJ_METADC ? -1 : m_nSaved);
    }
    CSaveDC(const CSaveDC&) = delete;
    CSaveDC& operator=(const CSaveDC&) = delete;

private:
    HDC m_hDC;
    int m_nSaved;
};

// A device context of our own: memory or metafile.
class CDC {
public:
    explicit CDC(HDC hDC = nullptr) : m_hDC(hDC) {}
    ~CDC()
    {
        if (m_hDC) DeleteDC(m_hDC);
    }
    CDC(const CDC&) = delete;
    CDC& operator=(const CDC&) = delete;
    operator HDC() const { return m_hDC; }

protected:
    HDC m_hDC;
};

class CMetaFileDC : public CDC {
public:
    CMetaFileDC() : CDC(CreateMetaFileW(nullptr)) {}
    ~CMetaFileDC() { Close(); }
    // Ends the recording.
    CMetaFile Close() { return CMetaFile(m_hDC ? CloseMetaFile(std::exchange(m_hDC, nullptr)) : nullptr); }
};

class CEnhMetaFileDC : public CDC {
public:
    using CDC::CDC;
    ~CEnhMetaFileDC() { Close(); }
    CEnhMetaFile Close() { return CEnhMetaFile(m_hDC ? CloseEnhMetaFile(std::exchange(m_hDC, nullptr)) : nullptr); }
};

// The screen's context, or that of a window.
class CWindowDC {
public:
    explicit CWindowDC(HWND hWnd = nullptr) : m_hWnd(hWnd), m_hDC(GetDC(hWnd)) {}
    ~CWindowDC()
    {
        if (m_hDC) ReleaseDC(m_hWnd, m_hDC);
    }
    CWindowDC(const CWindowDC&) = delete;
    CWindowDC& operator=(const CWindowDC&) = delete;
    operator HDC() const { return m_hDC; }

private:
    HWND m_hWnd;
    HDC m_hDC;
};
