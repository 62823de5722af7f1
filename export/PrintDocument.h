#pragma once

#include "export/Printer.h"

// A document on its way to the printer. One that isn't ended is taken back.
class CPrintDocument {
public:
    CPrintDocument(HDC hDC, const std::wstring& strTitle);
    ~CPrintDocument()
    {
        if (m_bOpen) AbortDoc(m_hDC);
    }
    CPrintDocument(const CPrintDocument&) = delete;
    CPrintDocument& operator=(const CPrintDocument&) = delete;

    bool IsOpen() const { return m_bOpen; }
    // Draws one page; false when that failed or the user has cancelled.
    template <class Draw> bool PrintPage(Draw draw)
    {
        if (StartPage(m_hDC) <= 0) return false;
        const bool drawn = draw();
        return EndPage(m_hDC) > 0 && drawn;
    }
    bool End() { return m_bOpen && (m_bOpen = false, EndDoc(m_hDC) > 0); }

private:
    HDC m_hDC;
    bool m_bOpen;
};
