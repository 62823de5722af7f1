#include "export/PictureFile.h"

#include "classlib/File.h"
#include "core/Notifications.h"
#include "interact/ChartDialogs.h"

namespace {

enum Message : UINT { openError = 61735, writeError = 61736 };

// In message windows and hidden ones, and on the desktop of services, nobody sees a question, and it would never end.
bool MayAsk(const RBaseEnt& chart)
{
    USEROBJECTFLAGS station{};
    return IsWindowVisible(GetAncestor(ShowingWindow(chart), GA_ROOT)) &&
           GetUserObjectInformationW(GetProcessWindowStation(), UOI_FLAGS, &station, sizeof station, nullptr) && (station.dwFlags & WSF_VISIBLE);
}

} // namespace

bool WritePictureFile(RBaseEnt& chart, const wchar_t* pszFile, std::span<const BYTE> bytes)
{
    for (;;) {
        const FileOutcome outcome = WriteWhole(pszFile, bytes);
        if (outcome == FileOutcome::written) return true;
        const DWORD error = GetLastError();
        if (MayAsk(chart) && ShowMessage(ShowingWindow(chart), outcome == FileOutcome::notOpened ? openError : writeError, MB_RETRYCANCEL | MB_ICONQUESTION) == IDRETRY) continue;
        SetLastError(error);
        return false;
    }
}
