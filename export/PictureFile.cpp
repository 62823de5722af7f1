#include "export/PictureFile.h"

#include "classlib/File.h"
#include "interact/ChartDialogs.h"

namespace {

enum Message : UINT { openError = 61735, writeError = 61736 };

} // namespace

bool WritePictureFile(RBaseEnt& chart, const wchar_t* pszFile, std::span<const BYTE> bytes)
{
    for (;;) {
        const FileOutcome outcome = WriteWhole(pszFile, bytes);
        if (outcome == FileOutcome::written) return true;
        const DWORD error = GetLastError();
        const HWND hWnd = chart.GetSafeHwnd(); // without one maybe a service: nobody could answer
        if (hWnd && ShowMessage(hWnd, outcome == FileOutcome::notOpened ? openError : writeError, MB_RETRYCANCEL | MB_ICONQUESTION) == IDRETRY) continue;
        SetLastError(error);
        return false;
    }
}
