#include "core/Export.h"

void CQCALL CQDebugOutput(UINT nId)
{
    Guarded(0, [&] { return DebugOutput(nId), 0; });
}

int CQCALL CQgethelpcontext(HWND hControl)
{
    return Guarded(0, [&] {
        return App().m_HelpIds.Find(hControl);
    });
}

BOOL CQCALL CQfilterdllmsg(MSG* pMessage)
{
    return Guarded(FALSE, [&]() -> BOOL { return pMessage && App().PreTranslateMessage(*pMessage); });
}

int CQCALL CQprocessdllidle()
{
    return Guarded(0, [] {
        for (long n = 0; App().OnIdle(n); ++n) {}
        return 0;
    });
}

// Old hosts call these; they have nothing left to do.
int CQCALL CQgetgraph(int, int) { return 1; }
int CQCALL CQsetgraph(int, int) { return 1; }
int CQCALL CQgetsgraph(int, int) { return 1; }
int CQCALL CQsetsgraph(int, int) { return 1; }
int CQCALL CQgetpiechart(int, int) { return 1; }
int CQCALL CQsetpiechart(int, int) { return 1; }
