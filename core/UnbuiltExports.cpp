#include "include/cqplot.h"

// Entry points whose work is still to be written. They fail, and hosts linked to them can load the
// library.

int CQCALL CQreconstruct3dpolygons(int) { return 0; }
int CQCALL CQlaunchmaximize(int) { return 0; }
int CQCALL CQcopyoletoclipboard(int, const SIZE*) { return 0; }
int CQCALL CQload(int, HGLOBAL*) { return 0; }
int CQCALL CQstore(int, HGLOBAL*, DWORD*) { return 0; }
int CQCALL CQloadpartial(int, HGLOBAL*) { return 0; }
int CQCALL CQstorepartial(int, HGLOBAL*, DWORD*) { return 0; }
int CQCALL CQreset(int) { return 0; }
int CQCALL CQsavetofileA(int, const char*) { return 0; }
int CQCALL CQsavetofileW(int, const wchar_t*) { return 0; }
int CQCALL CQloadfromfileA(int, const char*) { return 0; }
int CQCALL CQloadfromfileW(int, const wchar_t*) { return 0; }
int CQCALL CQcreatefromfileA(const char*, HWND, const RECT*, UINT) { return 0; }
int CQCALL CQcreatefromfileW(const wchar_t*, HWND, const RECT*, UINT) { return 0; }
int CQCALL CQserializetofileA(int, const char*) { return 0; }
int CQCALL CQserializetofileW(int, const wchar_t*) { return 0; }
int CQCALL CQserializetohglobal(int, HGLOBAL*) { return 0; }
int CQCALL CQloadfromURLA(int, const char*, DWORD) { return 0; }
int CQCALL CQloadfromURLW(int, const wchar_t*, DWORD) { return 0; }
int CQCALL CQappendfromURLA(int, const char*, DWORD) { return 0; }
int CQCALL CQappendfromURLW(int, const wchar_t*, DWORD) { return 0; }
