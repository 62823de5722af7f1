#pragma once

#include "core/state/Basics.h"
#include "core/state/Colors.h"

#include <string>

// What the dialogs offer and how they run.
struct DialogSettings {
    int               bAllowCustomization = 1;            // customization dialog allowed
    int               bAllowExporting = 1;                // export and print dialogs allowed
    int               bAllowMaximization = 1;             // maximized view allowed
    int               bAllowPopup = 1;                    // popup menu allowed
    int               bNoDialogs = 0;                     // no dialog or menu opens by mouse or key
    int               bEditHostValues = 1;                // menu and dialogs change the host values, not the user copies
    int               bHideHelp = 1;                      // no Help button and no Help item
    std::wstring      strHelpFile = L"cqcharts.hlp";      // help file
    UINT              nHelpCommand = HELP_CONTEXT;        // how help opens
    int               bModal = 0;                         // dialogs run modal
    int               bTopmost = 0;                       // modeless dialogs are created topmost
    int               bCloseOnDeactivate = 0;             // a modeless dialog closes when another window becomes active
    int               bRunning = 0;                       // a modal dialog of the chart is open
    int               nCustomizeResult = 0;               // button that closed or applied the customization sheet
    int               bGeneralPage = 1;                   // the customization sheet has the page 2-D "General"
    int               bPlotPage = 1;                      // the customization sheet has the page "Plot"
    int               bSubsetsPage = 1;                   // the customization sheet has the page "Subsets"
    int               bPointsPage = 1;                    // the customization sheet has the page "Points"
    int               bPieGeneralPage = 1;                // the customization sheet has the page pie "General"
    int               bSlicesPage = 1;                    // the customization sheet has the page "Slices"
    int               bGeneral3DPage = 1;                 // the customization sheet has the page 3-D "General"
    int               bMorePage = 1;                      // the customization sheet has the page "More"
    int               bFontPage = 1;                      // the customization sheet has the page "Font"
    int               bColorPage = 1;                     // the customization sheet has the page "Color"
    int               bStylePage = 1;                     // the customization sheet has the page "Style"
    int               bAxisPage = 1;                      // the customization sheet has the page "Axis"
    PerAxis<COLORREF> acrColorPalette = StandardColors();  // colour buttons of the "Color" page
    PerAxis<COLORREF> acrStylePalette = StandardColors();  // colour buttons of the "Style" page
    HWND              hWndCloseOnEscape = nullptr;        // window that the Esc key destroys
};
