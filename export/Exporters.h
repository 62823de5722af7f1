#pragma once

#include <windows.h>

class RBaseEnt;

// One function a format and destination. They check what they get; 0: nothing was exported.
int CopyMetaToClipboard(RBaseEnt& chart, const SIZE& size); // 0.01 mm
int CopyMetaToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile);
int CopyEmfToClipboard(RBaseEnt& chart, const SIZE& size, int nKind, int nReference, BOOL bBackground);
int CopyEmfToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile, int nKind, int nReference, BOOL bBackground);
int CopyBitmapToClipboard(RBaseEnt& chart, const SIZE& size); // pixels
int CopyBitmapToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile);
int CopyJpegToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile);
int CopyPngToClipboard(RBaseEnt& chart, const SIZE& size);
int CopyPngToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile);
int CopySvgToFile(RBaseEnt& chart, const SIZE& size, const wchar_t* pszFile, BOOL bCompress);
