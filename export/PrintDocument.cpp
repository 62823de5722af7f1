#include "export/PrintDocument.h"

CPrintDocument::CPrintDocument(HDC hDC, const std::wstring& strTitle) : m_hDC(hDC)
{
    DOCINFOW info{};
    info.cbSize = sizeof info;
    info.lpszDocName = strTitle.c_str();
    m_bOpen = hDC && StartDocW(hDC, &info) > 0;
}
