#include "core/Launchers.h"

#include "core/Export.h"
#include "dialogs/CustomizeSheet.h"
#include "dialogs/MaximizedView.h"
#include "export/ExportDialog.h"
#include "export/PrintDialog.h"
#include "export/TextExportDialog.h"
#include "interact/MenuRows.h"

namespace {

constexpr Launchers kLaunchers{
    .pCustomize = LaunchCustomizeDialog,
    .pExport = LaunchExportDialog,
    .pPrint = [](RBaseEnt& chart) { return LaunchPrintDialog(chart, {}, true); },
    .pTextExport = [](RBaseEnt& chart) { return LaunchTextExport(chart, false, nullptr); },
    .pMaximize = LaunchMaximize,
};

// After the dialog the chart takes its viewing style as if the user had chosen it from the menu.
int LaunchAt(int hChart, int nPage, bool (*pChosen)(int nResult))
{
    return OnChart(hChart, -1, [&](RBaseEnt& chart) {
        const int result = LaunchCustomizeDialog(chart, nPage);
        if (pChosen(result)) SendMessageW(chart.GetSafeHwnd(), WM_COMMAND, WPARAM(kCommands.ViewingStyle + ShownCopy(chart)(chart.m_Look).nViewingStyle), 0);
        return result;
    });
}

} // namespace

const Launchers& ChartLaunchers()
{
    return kLaunchers;
}

int CQCALL CQlaunchcustomize(int hChart)
{
    return CQlaunchcustomizeEx(hChart, 0);
}

int CQCALL CQlaunchcustomizeEx(int hChart, int nPage)
{
    return OnChart(hChart, -1, [&](RBaseEnt& chart) { return LaunchCustomizeDialog(chart, nPage); });
}

int CQCALL CQlaunchcolordialog(int hChart)
{
    return LaunchAt(hChart, CQP_bCOLORPAGE, [](int result) { return result == IDOK; });
}

int CQCALL CQlaunchfontdialog(int hChart)
{
    return LaunchAt(hChart, CQP_bFONTPAGE, [](int result) { return result != 0; });
}

int CQCALL CQlaunchmaximize(int hChart)
{
    return OnChart(hChart, 0, LaunchMaximize);
}
