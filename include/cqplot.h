/* CQPLOT: charts for Windows programs. The whole interface of CQPLOT.dll.
 *
 * A chart is a handle: its window's, or a small number for a chart without a window. Set properties,
 * call CQreinitialize, then CQresetimage. Functions that act return non-zero for success; why an export failed is in
 * GetLastError. CQvget returns 0, or the size of the value when pData is NULL. Texts come in 8 bits (...A) and in
 * UTF-16 (...W). Lists of texts are the exception: from CQvgetA too they come in UTF-16, the size counts characters, and
 * no zero ends them. CQvgetcell gives one text with its end, CQszget the names of all subsets or points.
 *
 * What a newcomer should know
 *
 * Drawing
 * - A chart paints itself when Windows asks it to. A new picture shows after InvalidateRect(chart, 0, FALSE). When its
 *   window changes its size, as by MoveWindow, it draws itself anew. It keeps its type: a host that offers several has
 *   a chart of each, and shows one.
 * - Each thread may have charts of its own; a chart is used by one thread at a time.
 * - New charts have sample data, titles, axis titles and line types: set yours, or empty texts.
 * - In render mode 2 the high byte of a colour is its opacity: RGB() alone is invisible, add 0xFF000000.
 * - For a report PNG is the format: exact at any size, and small. Numbers have three decimals until
 *   CQP_nNUMERICPRECISION says otherwise; lines of type 0 are one pixel wide at any size, 9 and others grow with the
 *   picture. Contour bands take CQP_dwaSUBSETCOLORS, and fill the plot when CQP_nXAXISMARGINPERCENT and
 *   CQP_nYAXISMARGINPERCENT are 0.
 *
 * Data
 * - CQP_nSUBSETS times CQP_nPOINTS stops at 1,000: CQnset stores less and succeeds, a map of 30 x 40 needs CQsetglobal.
 *   When a chart shrinks, set first the number that falls. All points of a subset lie together, so another CQP_nPOINTS
 *   needs all values anew. With CQP_bSUBSETMAJOR 0 the values of a point do, and a new point comes last.
 * - CQreinitialize drops for good what doesn't fit CQP_nSUBSETS and CQP_nPOINTS: names of subsets and of a Graph's
 *   points, stacked axes, subsets on other scales, pages, lists of subsets and points. Set them again when they fit.
 * - Values of 0 are missing data until CQP_dNULLDATAVALUE says otherwise, as X and Z values have it in
 *   CQP_dNULLDATAVALUEX and CQP_dNULLDATAVALUEZ: the angle 0 of a polar graph too.
 * - Values in double precision need their switch: CQP_bUSEDOUBLEYDATA and its like.
 * - Live data: CQvset of CQP_faAPPENDYDATA with a count of n takes n new values for each subset, in the layout of the
 *   chart's data, and pushes the n oldest out. A Graph draws them at once, on the scale it has. The scale follows at
 *   the next CQreinitialize, or with every picture when CQP_bSCALEINPAINT is 1: the user then zooms only X. Other
 *   types wait for CQresetimage. X values go before them, into CQP_faAPPENDXDATA: one for all subsets in a Graph,
 *   else one for each; new names of points too, into CQP_szaAPPENDPOINTLABELS. For the last seconds alone set
 *   CQP_dXAXISMANUALMIN and ...MAX with each sample. What the user has zoomed stays so, in a Graph the numbers of the
 *   points shown: lower CQP_nFIRSTPOINT by n to keep the same ones in view. CQP_bZOOMED 0 ends a zoom, in a Graph
 *   together with CQP_nFIRSTPOINT and CQP_nPOINTSTOGRAPH from CQP_nSAVEDFIRSTPOINT and CQP_nSAVEDPOINTS.
 *
 * Kinds of charts
 * - Bars begin at the lower end of the scale, which is 0 only when you say so: CQP_dYAXISMANUALMIN, and 1 in
 *   CQP_nYAXISSCALECONTROL. Stacked ones have ends of their own: CQP_dSTACKEDMANUALMIN and ...MAX.
 * - Stacked plotting methods are off until CQP_bNOSTACKEDMETHODS is 0.
 * - A polar graph takes angles in degrees as X and radii as Y, a Smith chart resistances and reactances. Point labels
 *   stand in place of the degrees, one at each labelled degree line, not at the points: a line for each of n points
 *   takes CQP_bXAXISMANUALGRID 1 and CQP_dXAXISMANUALMAJOR 360 / n. They run counter-clockwise, whichever way the
 *   angles do. Decibels need a manual lower end, as bars do.
 * - A surface needs X, Y, its height, and Z for every point; new ones show after CQreconstruct3dpolygons, as do other
 *   colours and walls. The slices of a pie are CQP_faXDATA, and no value of any subset may be negative: CQreinitialize
 *   refuses it. 1 in CQP_faYDATA pulls a slice out.
 *
 * Texts
 * - A title, not that of an axis, may be "left|middle|right", with both bars: what follows a single one is not drawn.
 *   CQP_nSEPARATORCHAR names another character.
 * - A list of texts is one text with tabs between them. Several tabs in a row count as one: write a blank for an empty
 *   text.
 * - Texts grow and shrink with the chart unless CQP_bFIXEDFONTSIZE is 1. A thumbnail reads better with CQP_fTEXTFACTOR
 *   2, without legend and axis titles.
 * - Numbers and dates follow the user's Windows settings of the moment when the library was loaded, but for the names
 *   of months and weekdays: strings 62057 and 62058 of CQchangeresources, three letters for each. For another language
 *   in the same program answer CQN_CUSTOMLABEL; slices, tables and exported texts keep the settings.
 *
 * The user's choices
 * - The user's changes by menu and dialog go into your own properties, and your next settings undo them, until
 *   CQP_bEDITINITIALVALUES is 0. Then they go into the CQP_...CUSTOM... properties, which are in force instead of yours
 *   while CQP_bCUSTOMIZED is 1: set those for a command of your own, or 0 there to drop all that the user chose. Until
 *   the first change they hold defaults, not your settings. Subsets and points that the user chose are numbers: with
 *   another table empty CQP_naCUSTOMRANDOMSUBSETSTOGRAPH. What has no such copy, as titles, subset colours and the ends
 *   of scales, is yours alone: read it back at CQN_CUSTOMSAPPLIED. For undo compare the blocks of CQstore: the
 *   notification also comes during a drag, while CQP_bDRAGGING is 1, and after an OK without a change.
 */
#ifndef CQPLOT_H
#define CQPLOT_H

#include <windows.h>

#ifdef __cplusplus
extern "C" {
#endif

#define CQAPI
#define CQCALL __stdcall

/* Types of charts */
enum {
    CQO_GRAPH = 300,    /* X counts points, each with its label; pages of points with a scroll bar */
    CQO_PIECHART = 302,
    CQO_SGRAPH = 304,   /* scientific graph: X is a scale too, for uneven steps and time; contours */
    CQO_PGRAPH = 308,   /* polar and Smith chart */
    CQO_SGRAPH3D = 312  /* surface in three dimensions */
};

/* Notifications: WM_COMMAND to the parent, the code in the high word of wParam, the chart in lParam. CQP_hHOSTWINDOW
 * gets CQN_CUSTOMSAPPLIED and those of scroll bars instead. What the user changes by menu, dialog or drag is in the
 * CQP_...CUSTOM... properties, or in the host's own while CQP_bEDITINITIALVALUES is 1. */
enum {
    CQN_CURSORCHANGED = 0xF71,   /* the data cursor is drawn elsewhere: CQP_nCURSORSUBSET, CQP_nCURSORPOINT */
    CQN_LBUTTONDOWN = 0xF72,     /* what was hit: CQP_stHOTSPOTDATA; keys: CQP_nMOUSEFLAGS */
    CQN_LBUTTONDBLCLK = 0xF73,   /* likewise; where nothing is hit the customization sheet opens, but for CQP_bNODIALOGS */
    CQN_SETFOCUS = 0xF74,
    CQN_KILLFOCUS = 0xF75,
    CQN_CUSTOMSAPPLIED = 0xF79,  /* after every CQreinitialize, and each change by the user */
    CQN_ZOOMED = 0xF7E,          /* after the user has zoomed: CQP_dZOOMMINX and its like */
    CQN_UNZOOMED = 0xF7F,
    CQN_RBUTTONDOWN = 0xF80,     /* after the popup menu, if there is one */
    CQN_MOUSEMOVE = 0xF81,       /* CQP_naMOUSEPOINT */
    CQN_RBUTTONDBLCLK = 0xF82,
    CQN_LBUTTONUP = 0xF83,
    CQN_RBUTTONUP = 0xF84,
    CQN_CURSORMOVED = 0xF85,     /* before the data cursor is drawn: the host may set another CQP_nCURSORPOINT */
    CQN_CUSTOMIZED = 0xF86,      /* after the customization sheet, but for Cancel: CQP_nCUSTOMIZERESULT */
    CQN_MENUCOMMAND = 0xF87,     /* after a menu command has changed the chart */
    CQN_KEYDOWN = 0xF88,         /* before the key acts: CQP_naLASTKEY */
    CQN_AXESRESIZED = 0xF89,     /* the user has dragged a line between axes: CQP_faCURMULTIAXESPROPORTIONS */
    CQN_AXESRESIZEDHOST = 0xF8A, /* the same, and CQP_faMULTIAXESPROPORTIONS has followed */
    CQN_CUSTOMLABEL = 0xF8B,     /* an axis label may be replaced: CQP_structAXISLABELREQUEST. A service without windows
                                    creates its charts in one whose parent is HWND_MESSAGE */
    CQN_CUSTOMMENU = 0xF8C,      /* an item of the host: CQP_nCUSTOMMENUITEM, CQP_nCUSTOMMENUSUBITEM */
    CQN_HSCROLL = 0xF8D,         /* before a scroll bar acts: CQP_nSCROLLCODE, -1 forbids it, and CQP_nSCROLLPOS */
    CQN_VSCROLL = 0xF8E,
    CQN_PRINTING = 0xF8F,        /* before the print dialog prints: CQP_szPRINTER; an empty CQP_szPRINTERDRIVER forbids it */
    CQN_TABLEMOVED = 0xF90,      /* the user has dragged a table: CQP_nMOVINGTABLE, CQP_nTAX, CQP_nTAY */
    CQN_TABLELEFTSIZED = 0xF91,  /* or an edge of it: CQP_nSIZINGTABLELEFT, CQP_nTAWIDTH */
    CQN_TABLERIGHTSIZED = 0xF92, /* CQP_nSIZINGTABLERIGHT */
    CQN_MBUTTONDOWN = 0xF93,
    CQN_MBUTTONDBLCLK = 0xF94,
    CQN_MBUTTONUP = 0xF95,
    CQN_ANNOTATIONMOVED = 0xF96  /* CQP_nMOVINGANNOTATION; its text begins with the new place */
};

/* Messages between a chart and its host window */
enum {
    CQM_FITTOPARENT = 0xF76, /* to a chart: scale with the parent, from CQP_rcPAGERECT on the page */
    CQM_REPAINT = 0xF7A      /* from a chart: repaint all of it, or the RECT at lParam */
};

/* What a hot spot stands for, and its nData1, nData2. Each kind needs its switch, a CQP_b...HOTSPOTS */
enum {
    CQHS_NONE = 0,
    CQHS_SUBSET = 1,              /* legend entry: subset */
    CQHS_POINT = 2,               /* point label: point */
    CQHS_GRAPH = 3,               /* plot area; the values under the mouse are in CQP_stGRAPHLOC */
    CQHS_TABLECELL = 4,           /* cell of the data table: subset, point */
    CQHS_DATAPOINT = 5,           /* subset, point, both from 0; in a pie slice, subset; in a wall of a surface one is 8001 */
    CQHS_ANNOTATION = 6,          /* 6 to 10: place in the list of annotations */
    CQHS_XAXISANNOTATION = 7,
    CQHS_YAXISANNOTATION = 8,
    CQHS_HORZLINEANNOTATION = 9,
    CQHS_VERTLINEANNOTATION = 10,
    CQHS_MAINTITLE = 11,          /* titles: line; 0 left, 1 centre, 2 right part */
    CQHS_SUBTITLE = 12,
    CQHS_MULTITITLE = 13,
    CQHS_MULTIBOTTOMTITLE = 14,
    CQHS_YAXISTITLE = 15,         /* axis; 0 left, 1 right */
    CQHS_XAXISTITLE = 16,         /* 0 bottom, 1 top; extra axis + 1 */
    CQHS_YAXIS = 17,              /* as the titles */
    CQHS_XAXIS = 18,
    CQHS_YAXISLABEL = 19,         /* axis; place in CQP_daAXISLABELVALUES */
    CQHS_XAXISLABEL = 21,
    CQHS_TABLEANNOTATION = 23,    /* + number of the table: row, column; row -1 to -3: handle, left, right edge */
    CQHS_ZAXISLABEL = 83
};

/* ---- Records */
typedef struct {
    int nMonth, nDay, nYear; /* the year less 1900 */
    int nHour, nMinute, nSecond, nMilliseconds;
    int nDayOfWeek, nDayOfYear; /* 0 Sunday; 1 = 1 January. Written, not read */
} CQDATETIME;

typedef struct {
    int left, top, right, bottom; /* pixels */
    int nType, nData1, nData2;    /* what was hit; 0 nothing */
} CQHOTSPOT;

/* CQP_stGRAPHLOC */
typedef struct {
    int nAxis, nReserved;
    double dX, dY;
} CQGRAPHLOC;

/* CQP_structAXISLABELREQUEST: during CQN_CUSTOMLABEL the host may write another label. Only with CQvgetW and CQvsetW:
 * CQvgetA and CQvsetA have a record of their own, which this header lacks. */
typedef struct {
    int nAxisKind; /* 0 left Y, 1 right Y, 2 X, 3 top X, 4 and 5 extra X; surfaces: 0 X, 1 Y, 2 Z */
    int nAxisIndex;
    double dValue; /* a date on an axis of dates */
    wchar_t szLabel[100];
} CQAXISLABEL;

/* CQP_structEXTRAXAXIS and CQP_structEXTRATXAXIS: only with CQvgetW and CQvsetW, too */
typedef struct {
    int nSize;
    float fMin, fMax; /* powers of ten on a logarithmic axis: 3 is 1,000 */
    wchar_t szTitle[130];
    float fManualMajor, fManualMinor;
    wchar_t szLabelMask[34];
    int nStyle, nReserved, bInvert, bLog;
    COLORREF crColor;
} CQEXTRAXAXIS;

/* One of CQP_structPOLYGONS, in a box from -10 to 10 on each axis, y upward. Its corners run clockwise as seen
 * from the side that is lit. */
typedef struct {
    float afCorner[4][3]; /* x, y, z */
    int nCorners;         /* 3 or 4 */
    COLORREF crColor;
    unsigned nCell;       /* what its hot spot names: 64 x subset + 524288 x point */
    float fReserved;
} CQPOLYGON;

typedef struct {
    char szFace[48];
    int bBold, bItalic, bUnderline;
} CQFONT;

/* Colours, here and in the properties, in this order: desk back and fore, shadow, graph fore and
 * back, table fore and back. */
typedef struct {
    int nObjectType;
    char szMainTitle[48], szSubTitle[48];
    int nSubsets, nPoints;
    int bMonoWithSymbols, nPrintOrientation, bUseMemoryImage, nReserved2160, nDataShadows;
    int bAllowCustomization, bAllowExporting, bAllowMaximization, bAllowPopup, nInteractionMode;
    int nPageWidth, nPageHeight;
    RECT rcPageRect;
    int bCustomized, nViewingStyle, nCustomViewingStyle;
    COLORREF acrMono[7], acrCustomMono[7], acrColor[7], acrCustomColor[7];
    int nNumericPrecision, nCustomNumericPrecision, nFontSize, nCustomFontSize;
    CQFONT MainTitleFont, CustomMainTitleFont, SubTitleFont, CustomSubTitleFont, LabelFont, CustomLabelFont;
    char szTableFont[48], szCustomTableFont[48];
    int bSubsetLabelHotSpots, bPointLabelHotSpots;
} CQGLOBALSETTINGS;

/* Plotting methods, for CQP_nPLOTTINGMETHOD and CQP_naSUBSETPLOTTINGMETHODS. A subset's own method plus 1000
 * means the right Y axis, plus 2000 that and the top X axis, plus 3000 the top X axis. */
enum {
    CQPM_LINE = 0,
    CQPM_BAR = 1,
    CQPM_POINT = 2,
    CQPM_AREA = 3,
    CQPM_AREASTACKED = 4,       /* graph; a stick from the X axis on scientific graphs */
    CQPM_AREAPERCENT = 5,
    CQPM_BARSTACKED = 6,
    CQPM_BARPERCENT = 7,
    CQPM_BESTFITLINE = 8,       /* points with it */
    CQPM_BESTFITLINE2 = 9,      /* fitted to the points shown */
    CQPM_HISTOGRAM = 10,        /* graph; sorts raw Y values into classes, with their title CQP_szYAXISLABEL below. Finished
                                   classes are bars with CQP_dBARWIDTHFACTOR 1 */
    CQPM_HIGHLOW = 11,          /* as CQP_nHIGHLOWSTYLE says: subsets high, low, open, close. Error bars are two
                                   of one colour, with CQP_dBARWIDTHFACTOR 0.2 */
    CQPM_BUBBLE = 12,           /* scientific graph; needs CQP_bALLOWBUBBLE */
    CQPM_BESTFITCURVE = 13,
    CQPM_BESTFITCURVE2 = 14,
    CQPM_POINTSSPLINE = 15,
    CQPM_SPLINE = 16,
    CQPM_POINTSLINE = 17,
    CQPM_HORZBAR = 18,
    CQPM_HORZBARSTACKED = 19,
    CQPM_HORZBARPERCENT = 20,
    CQPM_STEP = 21,
    CQPM_RIBBON = 22,
    CQPM_CONTOURLINES = 23,     /* scientific graph; needs CQP_bALLOWCONTOURLINES; CQP_bINCLUDEDATALABELS writes the heights */
    CQPM_CONTOURCOLORS = 24     /* likewise CQP_bALLOWCONTOURCOLORS */
    /* In CQP_naSUBSETPLOTTINGMETHODS, the same for each subset of an item: 25 to 29 high/low items in the styles 1 to 5 of
     * CQP_nHIGHLOWSTYLE; 33 the area between two subsets. In CQP_nPLOTTINGMETHOD of a Graph: 30 stacked lines, 31 in
     * percent; 32 bars of two subsets back to back, which want a lower end of 0. */
};

/* Annotations of the plot are lists: the first place of each belongs to the first annotation. They show while
 * CQP_bSHOWGRAPHANNOTATIONS is 1, and lie over the data, or behind it with 1 in CQP_naGRAPHANNOTATIONPASS. Positions are in
 * data units, CQP_daGRAPHANNOTATIONX and ...Y; X of a Graph is the number of a point, from 1. What an annotation draws is
 * its number in CQP_naGRAPHANNOTATIONTYPE. Figures with corners take an annotation for each, and the last one draws: an
 * area with a text is 46, 47, 55 at (10, 80), (20, 100), (10, 100), with the colour and the text "|LToo high" in the third
 * place. Corners may lie beyond the scales, the text may not: the area ends at the edge of the plot.
 *    0              its text alone, centred there. Numbers on bars are such texts: "|c12" at (1, 12), on horizontal
 *                   ones "|f12". With CQP_dBARWIDTHFACTOR 0.8 those of two subsets stand at X 0.8 and 1.2
 *    1 to 12        a symbol, in the order of CQP_naSUBSETPOINTTYPES; 13 to 24 small, 25 to 36 large
 *   92 to 99        an arrow, clockwise from upward
 *   37              its text with a line to the point, which the user may drag; 187 to 189 with half an arrow head, 190 to
 *                   192 with a whole one
 *   38 to 44        begins a line (thin, four broken ones, two thicker), each 45 after it goes on with it; 181 to 186
 *                   end it with an arrow head. 194 to 196 write along it
 *   46, then 47     two corners; 48 to 54 the rectangle between them, 55 filled, 56 to 63 with round corners,
 *                   64 to 71 the ellipse in it; 157 to 174 hatched
 *   74, then 75s    the corners of a shape, 76 the last one: filled. 175 to 180 hatched, 77 to 83 a line
 *   103             keeps texts off the box between two corners
 * Its text, CQP_szaGRAPHANNOTATIONTEXT, finds a free place beside the point by itself, off the data too with
 * CQP_naLABELAVOIDSUBSETS, or begins with one: "|c" above, "|C" below,
 * "|r" "|l" "|R" "|L" left above, right above, left below, right below, "|g" "|f" left and right, "|e" "|E" upright above
 * and below, "|a450|" turned by 45 degrees, "|H2.5|10|" at the position 2.5, 10.
 * Texts of lines, CQP_szaHORZLINEANNOTATIONTEXT and ...VERT..., stand on the line: "|l" "|c" "|r"; or at its end, in room
 * that CQP_szRIGHTANNOTATIONSPACE and CQP_szTOPANNOTATIONSPACE keep free: of horizontal lines "|R", of vertical ones "|H",
 * turned "|T". At the other ends, "|L" and "|h", turned "|B", the axes have their numbers. */

/* ---- Properties. The letters after CQP_ say how a property travels: n, b, dw, h by CQnset and CQnget; sz by CQszset;
 * d, f, rc, st, struct and the lists na, fa, da, dwa, sza by CQvset and CQvget, single cells of lists by CQvsetcell; a
 * count of 0 empties a list. Another function finds the property "not recognized"; CQValidateProperty tells whether a
 * type of chart has it. Properties of one Y axis or one table mean the working one. */
enum {
    CQP_nAPPENDSUBSETS = 2001,                      /* subsets in the new data */
    CQP_nAPPENDCOUNT = 2002,                        /* new points per subset; each list of new values holds them for all subsets */
    CQP_bAPPENDSUBSETMAJOR = 2003,                  /* layout of the new data, as that of the chart data */
    CQP_bNOAUTOAPPEND = 2004,                       /* data read from an address wait instead of being appended */
    CQP_faNEWXDATA = 2005,                          /* new X values */
    CQP_daNEWXDATA = 2006,                          /* new X values in double precision */
    CQP_faNEWYDATA = 2007,                          /* new Y values */
    CQP_daNEWYDATA = 2008,                          /* new Y values in double precision */
    CQP_faNEWZDATA = 2009,                          /* new Z values */
    CQP_daNEWZDATA = 2010,                          /* new Z values in double precision */
    CQP_dwaNEWDWORDDATA = 2011,                     /* kept for the host */
    CQP_szaNEWPOINTLABELS = 2012,                   /* labels of the new points */
    CQP_szaNEWEXTRALABELS = 2013,                   /* kept for the host */
    CQP_daNEWEXTRADOUBLES = 2014,                   /* kept for the host */
    CQP_naNEWUINTDATA = 2015,                       /* kept for the host */
    CQP_bANISOTROPIC = 2016,                        /* pictures carry their extent and are always scaled to the window */
    CQP_bANSITEXT = 2017,                           /* mode 0 writes texts in 8 bits */
    CQP_nANSICODEPAGE = 2018,                       /* code page of those texts */
    CQP_nPRINTDPI = 2019,                           /* resolution; 0 that of the printer */
    CQP_bHIDEPRINTDPI = 2020,                       /* the dialog leaves the resolution to the host */
    CQP_bPRINTASPNG = 2021,                         /* send pages as PNG images, not bitmaps */
    CQP_nEXPORTDPI = 2022,                          /* resolution that pictures name, and the grid of metafiles; 300 at first, 0 not set */
    CQP_bHIDEEXPORTDPI = 2023,                      /* the dialog has no resolution list */
    CQP_bEXPORTLARGEFONT = 2024,                    /* text is sized for the output width */
    CQP_bALLOWSVGEXPORT = 2025,                     /* the dialog offers SVG */
    CQP_bALLOWEMFEXPORT = 2026,                     /* the dialog offers EMF */
    CQP_bALLOWWMFEXPORT = 2027,                     /* the dialog offers WMF */
    CQP_nMINIMUMSIZEMODE = 2028,                    /* keep figures at least 0, 1, 3 or 5 pixels wide */
    CQP_nEMFTYPE = 2029,                            /* kind of enhanced metafile, see CQcopyemftofile */
    CQP_nEMFREFERENCE = 2030,                       /* reference device: 0 screen at the export resolution, 1 screen, 2 printer */
    CQP_bEMFBACKGROUND = 2031,                      /* enhanced metafiles hold bitmaps and gradients */
    CQP_bPRINTIMAGEPASS = 2032,                     /* the next picture goes to the printer as an image */
    CQP_nTEXTHINT = 2033,                           /* GDI+ text rendering hint */
    CQP_bNODIALOGS = 2037,                          /* no dialog or menu opens by mouse or key */
    CQP_nOBJECTTYPE = 2100,                         /* object type code, set by the chart type */
    CQP_szMAINTITLE = 2105,                         /* main title, one line; for more of them CQP_szaTOPTITLELINES */
    CQP_nSCROLLCODE = 2106,                         /* scroll action being notified */
    CQP_nSCROLLPOS = 2107,                          /* scroll position being notified */
    CQP_nEXPORTFORMAT = 2108,                       /* 0 WMF, 1 BMP, 2 JPG, 3 PNG, 4 text, 5 EMF, 6 SVG */
    CQP_nEXPORTDESTINATION = 2109,                  /* first choice: 0 clipboard, 1 file, 2 printer */
    CQP_szSUBTITLE = 2110,                          /* subtitle */
    CQP_szEXPORTFILENAME = 2111,                    /* first file name */
    CQP_nEXPORTSIZEUNIT = 2112,                     /* first choice: 0 pixels or none, 1 mm, 2 inches, 3 points */
    CQP_szEXPORTWIDTH = 2113,                       /* first width */
    CQP_szEXPORTHEIGHT = 2114,                      /* first height */
    CQP_nSUBSETS = 2115,                            /* number of subsets */
    CQP_nMINTABLETEXT = 2116,                       /* smallest data table text while the font size is fixed */
    CQP_hDESKHOSTBITMAP = 2117,                     /* bitmap given by the host; comes before the named one */
    CQP_hGRAPHHOSTBITMAP = 2118,                    /* bitmap given by the host; comes before the named one */
    CQP_hTABLEHOSTBITMAP = 2119,                    /* bitmap given by the host; comes before the named one */
    CQP_nPOINTS = 2120,                             /* number of points per subset */
    CQP_fTABLEFACTOR = 2121,                        /* data table */
    CQP_nTEXTSHADOWS = 2122,                        /* text shadows: 0 none, 1 bold texts, 2 all */
    CQP_bDARKTEXTSHADOWS = 2123,                    /* dark texts get shadows too */
    CQP_rcaSLICEOUTLINES = 2124,                    /* outline points {x, y, subset, point} of the slices, for the host */
    CQP_szaSUBSETLABELS = 2125,                     /* subset labels; missing ones read "Subset " and the number */
    CQP_rcaOUTERSLICEOUTLINES = 2126,               /* always empty */
    CQP_nWHEELMODE = 2127,                          /* what the mouse wheel works: 0 vertical, 1 horizontal bar, 2 nothing */
    CQP_nMOUSEFLAGS = 2128,                         /* key flags of the last mouse button message */
    CQP_szaPOINTLABELS = 2130,                      /* point labels */
    CQP_szPRINTER = 2131,                           /* printer chosen; the host may change it */
    CQP_szPRINTERDRIVER = 2132,                     /* its driver */
    CQP_szPRINTERPORT = 2133,                       /* its port */
    CQP_nTAX = 2134,                                /* left of a movable table, client pixels */
    CQP_faXDATA = 2135,                             /* X values; the slices of a pie */
    CQP_nTAY = 2136,                                /* top of a movable table, client pixels */
    CQP_nTAWIDTH = 2137,                            /* width of a text box after dragging; 0 not set */
    CQP_bTATEXTBOX = 2138,                          /* the table is a text box that wraps its text */
    CQP_nTAMOVABLE = 2139,                          /* 0 fixed, 1 movable, 2 its handle comes before cell hot spots */
    CQP_faYDATA = 2140,                             /* Y values */
    CQP_nMOVINGTABLE = 2141,                        /* table being moved; -1 none */
    CQP_nSIZINGTABLELEFT = 2142,                    /* table sized at its left edge; -1 none */
    CQP_nSIZINGTABLERIGHT = 2143,                   /* table sized at its right edge; -1 none */
    CQP_bTABLEFONTBOLD = 2144,                      /* data table in bold */
    CQP_bMONOWITHSYMBOLS = 2145,                    /* monochrome charts tell subsets by symbols too */
    CQP_bTABLEFONTITALIC = 2146,                    /* data table in italics */
    CQP_bTABLEFONTUNDERLINE = 2147,                 /* data table underlined */
    CQP_nRENDERDPIX = 2148,                         /* resolution assumed when the device reports none */
    CQP_nRENDERDPIY = 2149,                         /* the same, vertical */
    CQP_nPRINTORIENTATION = 2150,                   /* 0 as the printer, 2 portrait, else landscape */
    CQP_nOUTPUTBARGRADIENT = 2151,                  /* CQP_nBARGRADIENT of printed pages wider than 2000 pixels; 0 as there */
    CQP_bSEGMENTCOLORFROMSTART = 2152,              /* a line segment takes the colour of the point where it starts */
    CQP_nRENDERMODE = 2153,                         /* how pictures are played: 0 Windows, 1 record by record, 2 GDI+, smooth with CQP_bANTIALIASEDDRAWING, with shaded slices, and many times slower; 1 at first */
    CQP_bRENDERMODEOPTION = 2154,                   /* texts go through GDI+ in mode 1 too */
    CQP_bUSEMEMORYIMAGE = 2155,                     /* paint through the bitmap */
    CQP_bANTIALIASEDDRAWING = 2156,                 /* smooth lines and shapes in mode 2 */
    CQP_bTRANSLUCENTSHADOWS = 2157,                 /* shadows are translucent in mode 2 */
    CQP_naSUBSETRANKS = 2158,                       /* rank of each subset; orders and picks the subsets to graph */
    CQP_naTABLESUBSETS = 2159,                      /* when not empty, the subsets that the data table lists */
    CQP_nRESERVED2160 = 2160,                       /* kept for the host */
    CQP_dwGRAPHBACKOVERRIDE = 2162,                 /* graph background of one axis; 1 none of its own */
    CQP_dwGRAPHFOREOVERRIDE = 2163,                 /* graph foreground of one axis; 1 none of its own */
    CQP_nRESERVED2164 = 2164,                       /* kept for the host */
    CQP_bALLOWCUSTOMIZATION = 2165,                 /* customization dialog allowed */
    CQP_nBORDEROVERRIDE = 2166,                     /* border style + 1 of one axis; 0 none of its own */
    CQP_bLEGENDENTRYPERROW = 2167,                  /* every entry starts a row */
    CQP_bDRAGGING = 2168,                           /* drag of a table, annotation or axis separator */
    CQP_rcTABOX = 2169,                             /* where the last layout put the table, logical units */
    CQP_bALLOWEXPORTING = 2170,                     /* export and print dialogs allowed */
    CQP_naTACELLBOLD = 2171,                        /* bold cells */
    CQP_naTACELLITALIC = 2172,                      /* italic cells */
    CQP_naTACELLUNDERLINE = 2173,                   /* underlined cells */
    CQP_bTANOFIT = 2174,                            /* a moved table need not stay inside the picture */
    CQP_bALLOWMAXIMIZATION = 2175,                  /* maximized view allowed */
    CQP_faXDATABUFFER = 2176,                       /* X values; the slices of a pie */
    CQP_faYDATABUFFER = 2177,                       /* Y values */
    CQP_faZDATABUFFER = 2178,                       /* Z values: bubbles, contours, grid values of a Smith chart, 3-D depth */
    CQP_dwaPOINTCOLORLIST = 2179,                   /* the same as CQP_dwaPOINTCOLORS */
    CQP_bALLOWPOPUP = 2180,                         /* popup menu allowed */
    CQP_nHELPCOMMAND = 2181,                        /* how help opens */
    CQP_nMOVINGANNOTATION = 2182,                   /* its place in the lists */
    CQP_nCHARTWIDTH = 2183,                         /* width in pixels of the last pass, or of a chart without a window */
    CQP_nCHARTHEIGHT = 2184,                        /* height in pixels, likewise */
    CQP_nINTERACTIONMODE = 2185,                    /* input acted on: 0 none, 1 mouse and keys, 2 mouse, 3 keys */
    CQP_naGRAPHANNOTATIONPASS = 2189,               /* 0 as the common switch, 1 behind the data, 2 in front, 3 never */
    CQP_dwaSUBSETCOLORS = 2190,                     /* colour of each subset, or slice; a shorter list starts over */
    CQP_bSHORTENTITLES = 2191,                      /* a long title without separators loses characters instead of size */
    CQP_dwaSUBSETMONOCOLORS = 2195,                 /* colour of each subset in the monochrome styles */
    CQP_nPAGEWIDTH = 2200,                          /* page width against which the chart follows its parent size */
    CQP_nPAGEHEIGHT = 2205,                         /* page height, likewise */
    CQP_rcPAGERECT = 2210,                          /* place of the chart on that page */
    CQP_bUSERCHANGEDSETTINGS = 2215,                /* set whenever the user changes the chart; the host reads and clears it */
    CQP_bDIALOGRUNNING = 2220,                      /* a modal dialog of the chart is open */
    CQP_bCUSTOMIZED = 2225,                         /* the user copies of the customizable settings are in force */
    CQP_nVIEWINGSTYLE = 2230,                       /* 0 colour, 1 monochrome, 2 monochrome with symbols */
    CQP_nCUSTOMVIEWINGSTYLE = 2235,                 /* 0 colour, 1 monochrome, 2 monochrome with symbols */
    CQP_nDATASHADOWS = 2240,                        /* 0 off, 1 shadow, 2 3-D, of bars only in pictures 500 pixels wide or more, and in windows of render mode 0 */
    CQP_nCUSTOMDATASHADOWS = 2245,                  /* 0 off, 1 shadow, 2 3-D */
    CQP_dwMONODESKBACKCOLOR = 2250,                 /* desk background; 1 shows a bitmap or gradient */
    CQP_dwMONODESKFORECOLOR = 2255,                 /* desk foreground: titles and axis texts */
    CQP_dwMONOSHADOWCOLOR = 2260,                   /* drop shadows */
    CQP_dwMONOGRAPHFORECOLOR = 2265,                /* graph foreground */
    CQP_dwMONOGRAPHBACKCOLOR = 2270,                /* graph background; 1 as above */
    CQP_dwMONOTABLEFORECOLOR = 2275,                /* table foreground */
    CQP_dwMONOTABLEBACKCOLOR = 2280,                /* table background; 1 as above */
    CQP_dwCUSTOMMONODESKBACKCOLOR = 2285,           /* desk background; 1 shows a bitmap or gradient */
    CQP_dwCUSTOMMONODESKFORECOLOR = 2290,           /* desk foreground: titles and axis texts */
    CQP_dwCUSTOMMONOSHADOWCOLOR = 2295,             /* drop shadows */
    CQP_dwCUSTOMMONOGRAPHFORECOLOR = 2300,          /* graph foreground */
    CQP_dwCUSTOMMONOGRAPHBACKCOLOR = 2305,          /* graph background; 1 as above */
    CQP_dwCUSTOMMONOTABLEFORECOLOR = 2310,          /* table foreground */
    CQP_dwCUSTOMMONOTABLEBACKCOLOR = 2315,          /* table background; 1 as above */
    CQP_dwDESKBACKCOLOR = 2320,                     /* desk background; 1 shows a bitmap or gradient */
    CQP_naLABELPLACEMENTANGLES = 2321,              /* directions in degrees tried when a label is placed */
    CQP_nLABELPLACEMENTTRIES = 2322,                /* how often label placement widens its distances */
    CQP_naLABELAVOIDSUBSETS = 2323,                 /* non-zero: labels keep off the lines and symbols of that subset */
    CQP_bALLOWANNOTATIONDRAG = 2324,                /* the user may drag texts of annotations 37 and 187 to 192; needs CQP_bGRAPHANNOTATIONHOTSPOTS */
    CQP_dwDESKFORECOLOR = 2325,                     /* desk foreground: titles and axis texts */
    CQP_dwSHADOWCOLOR = 2330,                       /* drop shadows */
    CQP_dwGRAPHFORECOLOR = 2335,                    /* graph foreground */
    CQP_dwGRAPHBACKCOLOR = 2340,                    /* graph background; 1 as above */
    CQP_dwTABLEFORECOLOR = 2345,                    /* table foreground */
    CQP_dwTABLEBACKCOLOR = 2350,                    /* table background; 1 as above */
    CQP_dwCUSTOMDESKBACKCOLOR = 2355,               /* desk background; 1 shows a bitmap or gradient */
    CQP_dwCUSTOMDESKFORECOLOR = 2360,               /* desk foreground: titles and axis texts */
    CQP_dwCUSTOMSHADOWCOLOR = 2365,                 /* drop shadows */
    CQP_dwCUSTOMGRAPHFORECOLOR = 2370,              /* graph foreground */
    CQP_dwCUSTOMGRAPHBACKCOLOR = 2375,              /* graph background; 1 as above */
    CQP_dwCUSTOMTABLEFORECOLOR = 2380,              /* table foreground */
    CQP_dwCUSTOMTABLEBACKCOLOR = 2385,              /* table background; 1 as above */
    CQP_dwCURDESKBACKCOLOR = 2390,                  /* desk background; 1 shows a bitmap or gradient */
    CQP_dwCURDESKFORECOLOR = 2395,                  /* desk foreground: titles and axis texts */
    CQP_dwCURSHADOWCOLOR = 2400,                    /* drop shadows */
    CQP_dwCURGRAPHFORECOLOR = 2405,                 /* graph foreground */
    CQP_dwCURGRAPHBACKCOLOR = 2410,                 /* graph background; 1 as above */
    CQP_dwCURTABLEFORECOLOR = 2415,                 /* table foreground */
    CQP_dwCURTABLEBACKCOLOR = 2420,                 /* table background; 1 as above */
    CQP_nNUMERICPRECISION = 2425,                   /* decimals of data values */
    CQP_nCUSTOMNUMERICPRECISION = 2430,             /* decimals of data values */
    CQP_nMAXNUMERICPRECISION = 2431,                /* most decimals offered; caps the numeric precision */
    CQP_nFONTSIZE = 2435,                           /* 0 largest; layout raises the copy in force when texts do not fit */
    CQP_nCUSTOMFONTSIZE = 2440,                     /* 0 largest; layout raises the copy in force when texts do not fit */
    CQP_szMAINTITLEFONT = 2445,                     /* face name */
    CQP_bMAINTITLEBOLD = 2450,                      /* bold */
    CQP_bMAINTITLEITALIC = 2455,                    /* italic */
    CQP_bMAINTITLEUNDERLINE = 2460,                 /* underlined */
    CQP_szCUSTOMMAINTITLEFONT = 2465,               /* face name */
    CQP_bCUSTOMMAINTITLEBOLD = 2470,                /* bold */
    CQP_bCUSTOMMAINTITLEITALIC = 2475,              /* italic */
    CQP_bCUSTOMMAINTITLEUNDERLINE = 2480,           /* underlined */
    CQP_szSUBTITLEFONT = 2485,                      /* face name */
    CQP_bSUBTITLEBOLD = 2490,                       /* bold */
    CQP_bSUBTITLEITALIC = 2495,                     /* italic */
    CQP_bSUBTITLEUNDERLINE = 2500,                  /* underlined */
    CQP_szCUSTOMSUBTITLEFONT = 2505,                /* face name */
    CQP_bCUSTOMSUBTITLEBOLD = 2510,                 /* bold */
    CQP_bCUSTOMSUBTITLEITALIC = 2515,               /* italic */
    CQP_bCUSTOMSUBTITLEUNDERLINE = 2520,            /* underlined */
    CQP_szLABELFONT = 2525,                         /* face name */
    CQP_bLABELBOLD = 2530,                          /* bold */
    CQP_bLABELITALIC = 2535,                        /* italic */
    CQP_bLABELUNDERLINE = 2540,                     /* underlined */
    CQP_szCUSTOMLABELFONT = 2545,                   /* face name */
    CQP_bCUSTOMLABELBOLD = 2550,                    /* bold */
    CQP_bCUSTOMLABELITALIC = 2555,                  /* italic */
    CQP_bCUSTOMLABELUNDERLINE = 2560,               /* underlined */
    CQP_szTABLEFONT = 2565,                         /* face name */
    CQP_szCUSTOMTABLEFONT = 2570,                   /* face name */
    CQP_bOFFSCREENBITMAP = 2574,                    /* the bitmap outlives a paint */
    CQP_hMEMORYBITMAP = 2575,                       /* the bitmap */
    CQP_hMEMORYDC = 2580,                           /* device context of the bitmap */
    CQP_bSUBSETLABELHOTSPOTS = 2600,                /* subset labels of the legend */
    CQP_bPOINTLABELHOTSPOTS = 2605,                 /* point labels, and the dates below a graph */
    CQP_stHOTSPOTDATA = 2610,                       /* last hit; type 0 before each test */
    CQP_naLASTKEY = 2612,                           /* last key: code, repeat count, flags */
    CQP_bAUTOREFRESH = 2615,                        /* painting and reading the picture first do what is pending */
    CQP_nRESERVED2616 = 2616,                       /* kept for the host */
    CQP_nCURSORMODE = 2617,                         /* 0 off; at a data point 1 line, 2 cross, 3 box; at a point and a window row 4; at a pixel, without prompt, 5 cross, 6 column, 7 row: its values by CQconvpixeltograph */
    CQP_nCURSORSUBSET = 2618,                       /* subset number; a window row in modes 4, 5, 7 */
    CQP_nCURSORPOINT = 2619,                        /* point as reported; a window column in modes 5, 6 */
    CQP_nCURSORPROMPTSTYLE = 2620,                  /* prompt: 0 none, 1 X, 2 Y, 3 both */
    CQP_bMOUSEPOINTTEXT = 2621,                     /* values under the mouse in a corner, as CQP_nCURSORPROMPTSTYLE says; those of a data point need CQP_bDATAPOINTHOTSPOTS. The next painting wipes them away: beside a live chart write your own at CQN_MOUSEMOVE, from CQP_naMOUSEPOINT and CQconvpixeltograph */
    CQP_bCURSORFOLLOWSMOUSE = 2622,                 /* the cursor goes where the mouse clicks or points; to data points with CQP_bDATAPOINTHOTSPOTS only */
    CQP_bANNOTATIONSINUSE = 2623,                   /* the popup menu may offer "Show Annotations" */
    CQP_naLEGENDSUBSETS = 2624,                     /* subsets or contour bands listed; empty all */
    CQP_naLEGENDEXTRATYPE = 2625,                   /* extra entries: 0 a box, 1 to 36 a symbol and 38 to 44 a line of CQP_naGRAPHANNOTATIONTYPE; + 1000 on the right scale. They show while CQP_bSHOWANNOTATIONS is 1 */
    CQP_szaLEGENDEXTRATEXT = 2626,                  /* extra entries: text */
    CQP_dwaLEGENDEXTRACOLOR = 2627,                 /* extra entries: colour */
    CQP_nSUBSETSCROLLPOS = 2628,                    /* position of the subset scroll bar, from 1; the subset of a pie */
    CQP_bDEBUGOUTPUT = 2629,                        /* diagnostics are written */
    CQP_szaTOPTITLELINES = 2630,                    /* extra title lines below the subtitle */
    CQP_szaBOTTOMTITLELINES = 2631,                 /* extra title lines at the bottom */
    CQP_bSHOWFOCUSFRAME = 2632,                     /* draw a frame while the window has the keyboard */
    CQP_fTEXTFACTOR = 2634,                         /* base text size, and with it every text */
    CQP_fTITLEFACTOR = 2635,                        /* titles */
    CQP_bSUBSETMAJOR = 2636,                        /* data layout: all points of subset 0 first, else all subsets of point 0 */
    CQP_naMOUSEPOINT = 2637,                        /* last mouse point in client pixels */
    CQP_nRESERVED2638 = 2638,                       /* kept for the host */
    CQP_nMENUVIEWINGSTYLE = 2640,                   /* "Viewing Style" */
    CQP_nMENUFONTSIZE = 2641,                       /* "Font Size" */
    CQP_nMENUNUMERICPRECISION = 2642,               /* "Numeric Precision" */
    CQP_nMENUDATASHADOWS = 2643,                    /* "Data Shadows" */
    CQP_nMENUSEPARATOR = 2654,                      /* separator before the dialog items */
    CQP_nMENUMAXIMIZE = 2655,                       /* "Maximize..." */
    CQP_nMENUCUSTOMIZE = 2656,                      /* "Customization Dialog..." */
    CQP_nMENUEXPORT = 2657,                         /* "Export Dialog..." */
    CQP_nMENUHELP = 2658,                           /* "Help" */
    CQP_nMENUBORDERSTYLE = 2659,                    /* "Border Style" */
    CQP_nMENUSHOWLEGEND = 2660,                     /* "Show Legend" */
    CQP_nMENULEGENDLOCATION = 2661,                 /* "Legend Style" */
    CQP_nMENUTABLEANNOTATIONS = 2662,               /* "Show Table Annotations" */
    CQP_nMENUMULTIAXESSTYLE = 2663,                 /* "Multiple Axis Style" */
    CQP_nMENUFIXEDFONTSIZE = 2664,                  /* "Fixed Font Size" in that submenu */
    CQP_bSHOWTABLEANNOTATIONS = 2665,               /* table annotations are shown */
    CQP_bSHOWLEGEND = 2666,                         /* legend shown; a single subset is listed only when CQP_naLEGENDSUBSETS has it */
    CQP_naCUSTOMMENUSTATE = 2667,                   /* by item x 30 + sub-item: 1 greyed, 2 hidden */
    CQP_naCUSTOMMENUCHECK = 2668,                   /* by item x 30 + sub-item: 1 checked */
    CQP_naMENUCUSTOMLOCATION = 2669,                /* where each host item stands: group 0..3 */
    CQP_szaCUSTOMMENUTEXT = 2670,                   /* host-defined items; the separator character opens a submenu */
    CQP_nMENUQUICKSTYLE = 2671,                     /* quick styles in that submenu */
    CQP_nQUICKSTYLE = 2672,                         /* quick style applied last; setting it applies one of 1 to 12, of which 10 to 12 are dark */
    CQP_nMENUEXTENDYTICKS = 2673,                   /* "Extend Y Axis Tick Marks"; polar radius */
    CQP_nMENUEXTENDXTICKS = 2674,                   /* "Extend X Axis Tick Marks"; polar degrees */
    CQP_nCUSTOMMENUITEM = 2675,                     /* host item chosen last, from 0 */
    CQP_nCUSTOMMENUSUBITEM = 2676,                  /* its sub-item, from 1 */
    CQP_bSTOPDRAWING = 2677,                        /* the host asks the running pass to stop */
    CQP_nANNOTATIONTEXTPLACEMENT = 2678,            /* how texts are placed beside their figure */
    CQP_nPIESHADOWOFFSETX = 2679,                   /* horizontal offset, units of a picture 5000 wide */
    CQP_nPIESHADOWOFFSETY = 2680,                   /* vertical offset, units of a picture 5000 wide */
    CQP_nPIESHADOWSTEPS = 2681,                     /* number of layers; 1 = one solid black layer */
    CQP_nPIESHADOWPENWIDTH = 2682,                  /* outline width of the first layer; each later layer is thinner */
    CQP_nRESERVED2683 = 2683,                       /* kept for the host */
    CQP_dwRESERVED2684 = 2684,                      /* kept for the host */
    CQP_nRESERVED2685 = 2685,                       /* kept for the host */
    CQP_nJPEGQUALITY = 2686,                        /* JPEG quality */
    CQP_dwDESKGRADIENTSTART = 2687,                 /* first gradient colour */
    CQP_dwDESKGRADIENTEND = 2688,                   /* second gradient colour */
    CQP_nDESKGRADIENTSTYLE = 2689,                  /* 0 none, 1..15 direction and form */
    CQP_szDESKBITMAP = 2690,                        /* bitmap: resource number 1700..1710, file name or address */
    CQP_nDESKBITMAPSTYLE = 2691,                    /* 0 none, 1..9 how the bitmap fills the area */
    CQP_dwGRAPHGRADIENTSTART = 2692,                /* first gradient colour */
    CQP_dwGRAPHGRADIENTEND = 2693,                  /* second gradient colour */
    CQP_nGRAPHGRADIENTSTYLE = 2694,                 /* 0 none, 1..15 direction and form */
    CQP_szGRAPHBITMAP = 2695,                       /* bitmap: resource number 1700..1710, file name or address */
    CQP_nGRAPHBITMAPSTYLE = 2696,                   /* 0 none, 1..9 how the bitmap fills the area */
    CQP_dwTABLEGRADIENTSTART = 2697,                /* first gradient colour */
    CQP_dwTABLEGRADIENTEND = 2698,                  /* second gradient colour */
    CQP_nTABLEGRADIENTSTYLE = 2699,                 /* 0 none, 1..15 direction and form */
    CQP_szTABLEBITMAP = 2700,                       /* bitmap: resource number 1700..1710, file name or address */
    CQP_nTABLEBITMAPSTYLE = 2701,                   /* 0 none, 1..9 how the bitmap fills the area */
    CQP_nMENUBITMAPGRADIENT = 2702,                 /* "Bitmap / Gradient Styles" in that submenu */
    CQP_bBITMAPGRADIENTMODE = 2703,                 /* areas may show bitmaps and gradients */
    CQP_hCLOSEONESCAPE = 2704,                      /* window that the Esc key destroys */
    CQP_nPRINTSTYLEOPTIONS = 2705,                  /* colour or monochrome choice: 0 hidden, 1 shown, 2 monochrome at once */
    CQP_faZDATA = 2900,                             /* Z values: bubbles, contours, grid values of a Smith chart, 3-D depth */
    CQP_bREDRAWMEMORYIMAGE = 2905,                  /* the next paint draws the bitmap again */
    CQP_bWANTKEYU = 2910,                           /* claim the U key from the dialog manager */
    CQP_hHOSTWINDOW = 2915,                         /* window that shows the chart and takes its notifications instead of the parent */
    CQP_bPAINTING = 2916,                           /* the window is being painted */
    CQP_nMOUSECURSOR = 2917,                        /* where nothing else applies */
    CQP_nZOOMCURSOR = 2918,                         /* a zoom box that is large enough */
    CQP_nHOTSPOTCURSOR = 2919,                      /* over a hot spot */
    CQP_nNOZOOMCURSOR = 2920,                       /* a zoom box that is too small */
    CQP_bEDITINITIALVALUES = 2921,                  /* menu and dialogs change the host values, not the user copies; 1 at first */
    CQP_bHIDEHELP = 2922,                           /* no Help button and no Help item */
    CQP_szHELPFILENAME = 2923,                      /* help file */
    CQP_bTITLEHOTSPOTS = 2924,                      /* main title and subtitle */
    CQP_bTITLELINEHOTSPOTS = 2925,                  /* extra title lines */
    CQP_bRESERVED2926 = 2926,                       /* third title switch, kept for the host */
    CQP_nCHARSET = 2927,                            /* character set of every chart font */
    CQP_bALLOWJPEGEXPORT = 2928,                    /* the dialog offers JPG */
    CQP_bGENERALPAGE = 2930,                        /* the customization sheet has the page 2-D "General" */
    CQP_bPLOTPAGE = 2931,                           /* the customization sheet has the page "Plot" */
    CQP_bSUBSETSPAGE = 2932,                        /* the customization sheet has the page "Subsets" */
    CQP_bPOINTSPAGE = 2933,                         /* the customization sheet has the page "Points" */
    CQP_bFONTPAGE = 2934,                           /* the customization sheet has the page "Font" */
    CQP_bCOLORPAGE = 2935,                          /* the customization sheet has the page "Color" */
    CQP_bSTYLEPAGE = 2936,                          /* the customization sheet has the page "Style" */
    CQP_bAXISPAGE = 2937,                           /* the customization sheet has the page "Axis" */
    CQP_bFIXEDFONTSIZE = 2938,                      /* text keeps its size whatever the size of the picture */
    CQP_nSEPARATORCURSOR = 2939,                    /* over an axis separator */
    CQP_naSUBSETHATCH = 2940,                       /* hatch style of each subset, of each slice in a pie; others solid */
    CQP_dwHATCHBACK = 2941,                         /* colour behind hatch lines: -1 graph background, 1 transparent */
    CQP_bRESCALEDATA = 2942,                        /* data and ranges are held in units of the axis exponent */
    CQP_nBORDERSTYLE = 2943,                        /* border of graph and table: 0 shadow, 1 thin, 2 none, 3 inset */
    CQP_bNOPLOTCLIP = 2944,                         /* data may be drawn beyond the plot rectangle; in a polar graph, where it is 1 at first, beyond the circle */
    CQP_fTOPLINESFACTOR = 2945,                     /* extra title lines at the top */
    CQP_fBOTTOMLINESFACTOR = 2946,                  /* extra title lines at the bottom */
    CQP_fAXISLABELSFACTOR = 2947,                   /* axis and point labels */
    CQP_fPROMPTFACTOR = 2948,                       /* data cursor prompt and point text */
    CQP_fAXISTITLESFACTOR = 2949,                   /* axis titles */
    CQP_nSEPARATORCHAR = 2950,                      /* splits titles, masks, multi-line labels and host menu texts, and begins the codes before annotation texts */
    CQP_nTAROWS = 2951,                             /* rows; 0 not in use */
    CQP_nTACOLUMNS = 2952,                          /* columns; 0 not in use */
    CQP_naTACELLTYPE = 2953,                        /* 0 text, else the key symbol drawn in the cell */
    CQP_szaTACELLTEXT = 2954,                       /* cell texts, row by row */
    CQP_dwaTACELLCOLOR = 2955,                      /* text or symbol colour; 1 by location */
    CQP_naTACELLHOTSPOT = 2956,                     /* non-zero: the cell is a hot spot */
    CQP_nTAHEADERROWS = 2957,                       /* first rows that are headers */
    CQP_bTAHEADERCOLUMN = 2958,                     /* the first column is a header */
    CQP_naTACOLUMNCHARS = 2959,                     /* least width of each column in letters X */
    CQP_nTAHEADERORIENTATION = 2960,                /* a single header row: 0 flat, 1 upward, 2 downward */
    CQP_nTALOCATION = 2961,                         /* where: 0..7 outside, 8..15 inside (graphs and scientific graphs), 16 movable, 100.. axes, 300 table area */
    CQP_nTABORDER = 2962,                           /* border: 0 shadow, 2 none, 3 grey, 4 thick */
    CQP_dwTABACKCOLOR = 2963,                       /* fill; 1 by location, 2 none */
    CQP_dwTAEDGECOLOR = 2964,                       /* edge, grid lines and text; 1 by location */
    CQP_nTATEXTSIZE = 2965,                         /* text size in percent of the base text */
    CQP_nTAAXISLOCATION = 2966,                     /* place beside an axis: row x 100 + position 0..9 */
    CQP_nTAGRIDLINES = 2967,                        /* lines between cells: 0 none, 1 vertical, 2 horizontal, 3 both */
    CQP_bTASHOW = 2968,                             /* shown */
    CQP_naTACELLJUSTIFY = 2969,                     /* 0 left, 1 centre, 2 right */
    CQP_szTAFONT = 2970,                            /* font face */
    CQP_szaTACELLFONT = 2971,                       /* font face of a cell; empty the table font */
    CQP_bNOSYMBOLSNAP = 2972,                       /* kept for the host */
    CQP_bLEGENDREALLINES = 2973,                    /* line keys are real lines of the subset line type */
    CQP_bLEGENDSMALLSYMBOLS = 2974,                 /* point keys without a box */
    CQP_nLEGENDARRANGEMENT = 2975,                  /* 0 columns, 1 compact rows, best for long names, 2 and 4 inside the axes, 3 outside, 5 rows */
    CQP_nRESERVED2976 = 2976,                       /* kept for the host */
    CQP_nWORKINGTABLE = 2977,                       /* table annotation that per-table properties address */
    CQP_bMODALDIALOGS = 2978,                       /* dialogs run modal; else the functions that launch them return at once */
    CQP_bDIALOGSTOPMOST = 2979,                     /* modeless dialogs are created topmost */
    CQP_bCLOSEDIALOGONDEACTIVATE = 2980,            /* a modeless dialog closes when another window becomes active */
    CQP_nCUSTOMIZERESULT = 2981,                    /* button that closed or applied the customization sheet */
    CQP_nLEFTMARGIN = 2982,                         /* left margin in percent of the base text */
    CQP_nRIGHTMARGIN = 2983,                        /* right margin */
    CQP_nTOPMARGIN = 2984,                          /* top margin */
    CQP_nBOTTOMMARGIN = 2985,                       /* bottom margin */
    CQP_szUNITLETTERS = 2986,                       /* letters for powers of ten, one at every even place */
    CQP_szXAXISLABEL = 3000,                        /* axis title */
    CQP_naSUBSETSPERAXIS = 3001,                    /* consecutive subsets on each stacked axis; its size is the number of axes */
    CQP_naGRAPHANNOTATIONAXIS = 3002,               /* axis number; empty 0 */
    CQP_naHORZLINEANNOTATIONAXIS = 3003,            /* axis number; empty 0 */
    CQP_naRESERVED3004 = 3004,                      /* kept for the host */
    CQP_szYAXISLABEL = 3005,                        /* axis title */
    CQP_nWORKINGAXIS = 3006,                        /* axis that per-axis properties address: 0 again after each CQreinitialize */
    CQP_faMULTIAXESPROPORTIONS = 3007,              /* host's share of the plot height for each axis: 0.05 to 0.95 each, 1 together */
    CQP_naLEGENDANNOTATIONAXIS = 3008,              /* axis of each legend annotation; empty = all axes */
    CQP_bLOGEXPONENTLABELS = 3009,                  /* logarithmic axes are labelled as powers of ten; 1 at first */
    CQP_nLIMITBANDS = 3010,                         /* 0 none, 1 upper, 2 lower, 3 both; in render mode 0 only, and not with stacked axes */
    CQP_nCOMPARISONMETHOD = 3011,                   /* plotting method of each axis's comparison subsets: lines, points, fits, steps and ribbons only (0, 2, 8, 9, 13 to 17, 21, 22) */
    CQP_nCUSTOMCOMPARISONMETHOD = 3012,             /* plotting method of each axis's comparison subsets */
    CQP_daXDATA = 3013,                             /* values in double precision */
    CQP_daYDATA = 3014,                             /* values in double precision */
    CQP_dUPPERLIMIT = 3015,                         /* value above which the upper band lies */
    CQP_bUSEDOUBLEXDATA = 3016,                     /* the doubles are in use, not the floats */
    CQP_bUSEDOUBLEYDATA = 3017,                     /* the doubles are in use, not the floats */
    CQP_nDATETIMEMODE = 3018,                       /* X values are dates: 0 no, 1 as COM and spreadsheets count days, 2 from the first day of the year 1; nMode of CQcreateserialdate */
    CQP_dBARWIDTHFACTOR = 3019,                     /* width of a bar group against the X step; in a scientific graph in units of X, on a date axis days of 24 open hours; 0 = default */
    CQP_dLOWERLIMIT = 3020,                         /* value below which the lower band lies */
    CQP_nHIGHLOWSTYLE = 3021,                       /* high/low items: 1 box, 2 line, 3 with close alone, 4 with open and close, 5 candle, 6 area */
    CQP_bALLOWBAR = 3022,                           /* "Bar" is offered */
    CQP_stGRAPHLOC = 3023,                          /* axis of the last hit in the plot */
    CQP_daAPPENDYDATA = 3024,                       /* values in double precision */
    CQP_szUPPERLIMIT = 3025,                        /* text above the upper limit line */
    CQP_bSWAPYAXISSIDES = 3026,                     /* left Y axes are drawn right of the plot, right ones left; the numbers of horizontal bars below them */
    CQP_nYAXISSTYLE = 3027,                         /* what is drawn: labels for 0 and 2, title for 0, 1, 4; 5 hidden, 6 labels in the plot */
    CQP_nRYAXISSTYLE = 3028,                        /* what is drawn: labels for 0 and 2, title for 0, 1, 4; 5 hidden, 6 labels in the plot */
    CQP_nXAXISSTYLE = 3029,                         /* what is drawn: labels for 0 and 2, title for 0, 1, 4; 5 hidden */
    CQP_szLOWERLIMIT = 3030,                        /* text below the lower limit line */
    CQP_nGRIDSTYLE = 3032,                          /* axis and grid lines: 0 thin, 1 thick, 2 dotted, 3 dashed, 4 one pixel */
    CQP_bYAXISINVERT = 3033,                        /* numbers are shown negated: an axis that runs downward takes negated data */
    CQP_bRYAXISINVERT = 3034,                       /* numbers are shown negated: an axis that runs downward takes negated data */
    CQP_nYAXISEXPONENTPRESET = 3035,                /* power of ten that each ranging starts from; 0 = none */
    CQP_dwYAXISCOLOR = 3036,                        /* colour of axis, labels and title; 1 = desk foreground */
    CQP_dwRYAXISCOLOR = 3037,                       /* colour of axis, labels and title; 1 = desk foreground */
    CQP_dwXAXISCOLOR = 3038,                        /* colour of axis, labels and title; 1 = desk foreground */
    CQP_nYAXISEXPONENT = 3040,                      /* power of ten found for the range */
    CQP_fRESERVED3041 = 3041,                       /* kept for the host */
    CQP_fLEGENDFACTOR = 3042,                       /* legend */
    CQP_bEXTENDYTICKS = 3043,                       /* unlabelled ticks run across the plot as minor grid lines */
    CQP_bEXTENDRYTICKS = 3044,                      /* unlabelled ticks run across the plot as minor grid lines */
    CQP_nYAXISLOGMODE = 3045,                       /* 0 logarithmic beyond 3 decades, 1 linear, 2 logarithmic when both ends are positive */
    CQP_nAXISSEPARATOR = 3046,                      /* line below each stacked axis; polar graph: start angle in degrees */
    CQP_nZOOMLASTAXIS = 3047,                       /* lowest axis under the last box */
    CQP_nZOOMFIRSTAXIS = 3048,                      /* uppermost axis under the last box */
    CQP_rcPLOTAREA = 3049,                          /* plot rectangle in client pixels */
    CQP_nYAXISSCALECONTROL = 3050,                  /* manual ends: 0 none, 1 lower, 2 upper, 3 both */
    CQP_rcAXISPLOTAREA = 3051,                      /* part of one axis in it, client pixels */
    CQP_szLEFTANNOTATIONSPACE = 3052,               /* text whose width stays free left of the plot, as CQP_nANNOTATIONSPACEMODE says: a long one lines up several charts */
    CQP_szTOPANNOTATIONSPACE = 3053,                /* text whose upright length stays free above the plot */
    CQP_szRIGHTANNOTATIONSPACE = 3054,              /* text whose width stays free right of the plot */
    CQP_dYAXISMANUALMIN = 3055,                     /* manual lower end */
    CQP_szBOTTOMANNOTATIONSPACE = 3056,             /* text whose upright length stays free below the plot */
    CQP_bAUTOEXPONENTS = 3057,                      /* axes with very large or small values get a power of ten */
    CQP_dBESTFITCOEFFICIENTS = 3058,                /* coefficients of the last fits, read by CQvgetcell: 10 x subset + power */
    CQP_naAXISGROUPSIZES = 3059,                    /* consecutive axes in each axis group; empty = no groups */
    CQP_dYAXISMANUALMAX = 3060,                     /* manual upper end */
    CQP_bNOAREABORDER = 3061,                       /* areas have no outline */
    CQP_bHIGHLOWPARTCOLORS = 3062,                  /* parts of a high/low item take colours of their own */
    CQP_nRANGEMARGINPERCENT = 3063,                 /* range margin last given to all axes; radius margin of the polar graph */
    CQP_nCLIPMARGIN = 3064,                         /* how far beyond the picture positions are kept */
    CQP_bNOSUBSETSCROLLING = 3065,                  /* dialog offers no scrolling subsets */
    CQP_bBREAKATNULL = 3066,                        /* a missing point interrupts the line */
    CQP_bALLOWSTEP = 3067,                          /* "Step" is offered */
    CQP_naSUBSETFITDEGREE = 3068,                   /* degree of each subset's best-fit curve */
    CQP_bYZOOMBAR = 3069,                           /* a zoomed Y range gets a scroll bar of 30000 steps */
    CQP_nSCROLLINGSUBSETS = 3070,                   /* subsets on a scroll page, 0 no subset scrolling */
    CQP_szYAXISLABELMASK = 3071,                    /* "$|,00|m": text before and after the number; a comma groups thousands, each 0 is a decimal at least */
    CQP_szRYAXISLABELMASK = 3072,                   /* "$|,00|m": text before and after the number; a comma groups thousands, each 0 is a decimal at least */
    CQP_dZOOMMINRY = 3073,                          /* lower end while zoomed; its power of ten on a logarithmic axis */
    CQP_dZOOMMAXRY = 3074,                          /* upper end while zoomed; its power of ten on a logarithmic axis */
    CQP_nCUSTOMSCROLLINGSUBSETS = 3075,             /* subsets on a scroll page, 0 no subset scrolling */
    CQP_nPLOTDETAILPOINTLIMIT = 3076,               /* with more points the 3-D look of bars and areas is dropped */
    CQP_bEXTENDXTICKS = 3078,                       /* unlabelled ticks run across the plot as minor grid lines */
    CQP_bEXTENDTXTICKS = 3079,                      /* unlabelled ticks run across the plot as minor grid lines */
    CQP_naRANDOMSUBSETSTOGRAPH = 3080,              /* subsets to graph; always drawn while the others scroll */
    CQP_nSYMBOLSIZE = 3081,                         /* size of marks and of the hot spots of data points, 0..2 */
    CQP_nLEGENDSTYLE = 3082,                        /* place: 0 top, 1 bottom, 2 left, 3 right */
    CQP_bAXISTITLEHOTSPOTS = 3083,                  /* axis titles become hot spots */
    CQP_bYAXISHOTSPOTS = 3084,                      /* axes become hot spots */
    CQP_naCUSTOMRANDOMSUBSETSTOGRAPH = 3085,        /* subsets to graph; always drawn while the others scroll */
    CQP_bNORENDERONAPPEND = 3086,                   /* a Graph does not draw itself after an append */
    CQP_bFITRELATIVETOXMIN = 3087,                  /* fits measure X from the lower end of its scale */
    CQP_nRESERVED3088 = 3088,                       /* kept for the host */
    CQP_naGRAPHANNOTATIONHOTSPOT = 3089,            /* wants a hot spot; empty list all */
    CQP_nPLOTTINGMETHOD = 3090,                     /* plotting method of each axis; surfaces: 0 wire frame, 1 plain, 2 shaded, 3 pixels, 4 contours */
    CQP_bALLOWRIBBON = 3091,                        /* "Ribbon" is offered */
    CQP_bRELATIVELABELS = 3092,                     /* ticks and contour levels start at the lower end itself */
    CQP_nYAXISFRACTIONS = 3093,                     /* labels below one unit are written as fractions */
    CQP_nRYAXISFRACTIONS = 3094,                    /* labels below one unit are written as fractions */
    CQP_nCUSTOMPLOTTINGMETHOD = 3095,               /* plotting method of each axis */
    CQP_nAUTODATESTEP = 3096,                       /* dates made here: -1 daily, -2 weekly, -3 monthly, else minutes apart; single precision within a day needs that too. The first is CQP_dBUSINESSSTART, set to a date with its time. Made once: for other dates, or more points, empty the X values and set the start again */
    CQP_nAUTODATESPERDAY = 3097,                    /* points in one day, for dates within a day */
    CQP_dBUSINESSSTART = 3098,                      /* start of business, fraction of a day */
    CQP_dBUSINESSEND = 3099,                        /* end of business, fraction of a day */
    CQP_nGRIDLINECONTROL = 3100,                    /* grid lines: 0 X and Y, 1 Y, 2 X, 3 none */
    CQP_nLOGMINORTICKDECADES = 3101,                /* logarithmic axes with fewer decades get ticks at 2..9 */
    CQP_nMINSYMBOLPIXELS = 3102,                    /* least symbol width on small output: 1, 3 or 5 pixels */
    CQP_naSUBSETPLOTTINGMETHODS = 3103,             /* method of each subset, plus 1000 to 3000 for other scales */
    CQP_nPOINTTHINNING = 3104,                      /* smallest move between drawn points, tenths of a logical unit */
    CQP_nCUSTOMGRIDLINECONTROL = 3105,              /* grid lines: 0 X and Y, 1 Y, 2 X, 3 none */
    CQP_nYTICKMARKS = 3106,                         /* tick marks: 0 inside, 1 outside, 2 labelled ticks only */
    CQP_nRYTICKMARKS = 3107,                        /* tick marks: 0 inside, 1 outside, 2 labelled ticks only */
    CQP_nXTICKMARKS = 3108,                         /* tick marks: 0 inside, 1 outside, 2 labelled ticks only */
    CQP_nMINBARWIDTH = 3109,                        /* least half width of a bar on small output */
    CQP_bGRIDINFRONT = 3110,                        /* grid is drawn over the data; polar graph: radius labels are shown */
    CQP_bALLOWAXISSIZING = 3111,                    /* separators are hot spots that the user may drag */
    CQP_bDAYLIGHTSAVING = 3112,                     /* daylight-saving rule applies to date texts */
    CQP_bNOLABELFIT = 3113,                         /* tick steps follow the picture's width, not the label texts */
    CQP_naPOINTHATCH = 3114,                        /* hatch style of each data point's bar; needs CQP_dwaPOINTCOLORS */
    CQP_bCUSTOMGRIDINFRONT = 3115,                  /* grid is drawn over the data; polar graph: radius labels are shown */
    CQP_dwBAROUTLINE = 3116,                        /* outline of bars, colour of contour lines; -1 = automatic */
    CQP_dEXTRALEFTMARGIN = 3117,                    /* extra room left of the plot, in text widths */
    CQP_dEXTRARIGHTMARGIN = 3118,                   /* extra room right of the plot, in text widths */
    CQP_dYLABELGAP = 3119,                          /* room added to the widest Y label, in text widths */
    CQP_bCOMPARISONSUBSETSNORMAL = 3120,            /* comparison subsets use the axis's own method */
    CQP_bYAXISTITLESATTOP = 3121,                   /* Y titles start at the top of their axis */
    CQP_bYAXISLABELHOTSPOTS = 3122,                 /* tick labels become hot spots */
    CQP_daAXISLABELVALUES = 3123,                   /* values of axis labels that are hot spots */
    CQP_fPLOTASPECT = 3124,                         /* wanted height of the plot against its width */
    CQP_bCUSTOMCOMPARISONSUBSETSNORMAL = 3125,      /* comparison subsets use the axis's own method */
    CQP_bANNOTATIONTIPATPOINT = 3126,               /* triangles and arrows, of data points too, touch the point with their tip */
    CQP_naDAYLIGHTSTART = 3127,                     /* start of the daylight period; nDay is the week of the month */
    CQP_naDAYLIGHTEND = 3128,                       /* end of the daylight period; week 5 is the last */
    CQP_bDATETIMESECONDS = 3129,                    /* date-time texts show seconds */
    CQP_nALTMETHODSUBSETCOUNT = 3130,               /* the n subsets before those of the right Y scale are comparison subsets; surfaces: the last n */
    CQP_faCURMULTIAXESPROPORTIONS = 3131,           /* shares in force: the host's, or as dragged by the user */
    CQP_dwaAPPENDPOINTCOLORS = 3132,                /* colour of each data point */
    CQP_nDATEAXISLABELMODE = 3133,                  /* layout of date labels: 1 no context line, 2 always the time */
    CQP_nDATEAXISCLOCK = 3134,                      /* 0 the user's clock, but minutes of a scientific graph count 24 hours; 1 12 hours without AM and PM, 2 24 hours */
    CQP_nDATEAXISDAYNAMES = 3135,                   /* weekdays: 0 three letters, 1 one, 2 none */
    CQP_nDATEAXISMONTHNAMES = 3136,                 /* months: 1 one letter, else three */
    CQP_nDATEAXISYEARS = 3137,                      /* years: 0 four digits, 1 two, 2 none after January */
    CQP_naHORZLINEANNOTATIONHOTSPOT = 3138,         /* wants a hot spot; empty list all */
    CQP_naVERTLINEANNOTATIONHOTSPOT = 3139,         /* wants a hot spot; empty list all */
    CQP_bPIXELLINEWIDTHS = 3140,                    /* small pictures size their lines in pixels */
    CQP_bFIXEDBARWIDTH = 3141,                      /* the bars of a point are CQP_nMINBARWIDTH pixels wide together */
    CQP_fRESERVED3142 = 3142,                       /* kept for the host */
    CQP_nYAXISRANGEPERCENT = 3143,                  /* share of the axis that the range fills; 0 = all */
    CQP_nYAXISRANGEOFFSET = 3144,                   /* room below the range */
    CQP_nRYAXISRANGEPERCENT = 3145,                 /* share of the axis that the range fills; 0 = all */
    CQP_nRYAXISRANGEOFFSET = 3146,                  /* room below the range */
    CQP_bKEEPSUBSETORDER = 3147,                    /* subsets are drawn in list order, not sorted by method */
    CQP_nMULTIAXESSTYLE = 3149,                     /* stacked axes: 0 touch each other, else separated by gaps */
    CQP_szaRESERVED3150 = 3150,                     /* kept for the host */
    CQP_bYRANGEINCLUDESZ = 3151,                    /* Z values widen the left Y range; plain bars start at Z */
    CQP_nMOUSETEXTLOCATION = 3152,                  /* point text while the mouse moves: 1 top right, else top left */
    CQP_nAXISGAPPERCENT = 3153,                     /* gap between separated axes, percent of the base text height */
    CQP_bZOOMINVERT = 3154,                         /* box shows as an inverted area */
    CQP_naPOINTCOLORSUBSETS = 3155,                 /* subsets that use the point colours; empty: all */
    CQP_naPOINTTYPES = 3156,                        /* symbol of each data point */
    CQP_naPOINTTYPESUBSETS = 3157,                  /* subsets that use the point symbols; empty: all */
    CQP_nMINORGRIDSTYLE = 3158,                     /* pen of minor grid lines; 0 as the grid */
    CQP_dwMINORGRID = 3159,                         /* minor grid colour, 1 graph foreground; leader lines of a pie, 2 none */
    CQP_bYAXISLABELREQUEST = 3160,                  /* host is asked for each tick label */
    CQP_bRYAXISLABELREQUEST = 3161,                 /* host is asked for each tick label */
    CQP_structAXISLABELREQUEST = 3162,              /* axis label that the host may replace */
    CQP_bXAXISLABELREQUEST = 3163,                  /* host is asked for each tick label */
    CQP_nMENUGRIDOPTIONS = 3164,                    /* "Grid Options" */
    CQP_nMENUPLOTTINGMETHOD = 3165,                 /* "Plotting Method"; 3-D also "Shading Style" */
    CQP_nMENUGRIDINFRONT = 3166,                    /* "Grid in Front"; polar "Radius Line Labels" */
    CQP_nMENUCOMPARISONSUBSETS = 3167,              /* "Comparison Subsets as Normal" */
    CQP_nMENUMARKDATAPOINTS = 3168,                 /* "Mark Data Points" */
    CQP_nMENUSHOWANNOTATIONS = 3169,                /* "Show Annotations" */
    CQP_nMENUUNDOZOOM = 3170,                       /* "Undo Zoom" */
    CQP_dYLABELOFFSET = 3171,                       /* extra distance of Y labels from their axis, in text widths */
    CQP_dEXTRAXAXISGAP = 3172,                      /* room of an extra X axis row, in text heights */
    CQP_dEXTRAXAXISGAP2 = 3173,                     /* added to it; also lowers the X labels */
    CQP_dGRAPHANNOTATIONSYMBOLSIZE = 3174,          /* factor on all figures */
    CQP_bSCALEINPAINT = 3175,                       /* ranges are found for each picture, not on reinitialization */
    CQP_dwGRAPHANNOTATIONBACKCOLOR = 3176,          /* text background; 1 transparent */
    CQP_bDATASHADOWSONLINES = 3177,                 /* lines and points cast data shadows too */
    CQP_nBARGRADIENT = 3178,                        /* thinnest bar that gets a gradient; 0 none */
    CQP_bYAXISWHOLETICKS = 3179,                    /* labelled ticks stand at least one unit apart */
    CQP_bRYAXISWHOLETICKS = 3180,                   /* labelled ticks stand at least one unit apart */
    CQP_bXAXISWHOLETICKS = 3181,                    /* labelled ticks stand at least one unit apart */
    CQP_bTXAXISWHOLETICKS = 3182,                   /* labelled ticks stand at least one unit apart */
    CQP_nYAXISMAXTICKS = 3183,                      /* most labelled intervals; 0 = 14 */
    CQP_nRYAXISMAXTICKS = 3184,                     /* most labelled intervals; 0 = 14 */
    CQP_nXAXISMAXTICKS = 3185,                      /* most labelled intervals; 0 = 14 */
    CQP_nTXAXISMAXTICKS = 3186,                     /* most labelled intervals; 0 = 14 */
    CQP_szaGRAPHANNOTATIONFONT = 3187,              /* font face; empty the label font */
    CQP_faGRAPHANNOTATIONFONTSIZE = 3188,           /* factor on the text size */
    CQP_naGRAPHANNOTATIONBOLD = 3189,               /* bold; missing as the label font */
    CQP_naGRAPHANNOTATIONITALIC = 3190,             /* italic; missing as the label font */
    CQP_naGRAPHANNOTATIONUNDERLINE = 3191,          /* underlined; missing as the label font */
    CQP_daYDATABUFFER = 3192,                       /* values in double precision */
    CQP_daXDATABUFFER = 3193,                       /* values in double precision */
    CQP_bTRUNCATEYAXISTITLES = 3194,                /* long Y titles lose characters rather than shrink below 0.85 */
    CQP_bTRUNCATEXAXISTITLES = 3195,                /* the same for X titles */
    CQP_bCLAMPTOBAND = 3198,                        /* positions stay inside their axis band, not just the picture; data points too */
    CQP_naAXESINUSE = 3199,                         /* axis numbers drawn, in order; an index here is a position */
    CQP_bDBLCLKPOINTTEXT = 3200,                    /* a double click on a point shows its text, in place of CQN_LBUTTONDBLCLK */
    CQP_szaYAXISANNOTATIONTEXT = 3201,              /* text of each annotation */
    CQP_bCUSTOMSHOWANNOTATIONS = 3202,              /* "Show Annotations" */
    CQP_dwRESERVED3203 = 3203,                      /* colour kept for the host in three copies */
    CQP_dwCUSTOMRESERVED3204 = 3204,                /* colour kept for the host in three copies */
    CQP_bPLOTAREAHOTSPOTS = 3205,                   /* the plot area as a whole; zooming then needs the Shift key */
    CQP_bDATETIMEMILLISECONDS = 3206,               /* date-time texts show milliseconds, and the user may zoom to less than 5 seconds */
    CQP_naHORZLINEANNOTATIONPASS = 3207,            /* 0 as the common switch, 1 behind the data, 2 in front, 3 never */
    CQP_bANNOTATIONSINFRONT = 3208,                 /* annotations without a pass of their own lie over the data; see CQP_naGRAPHANNOTATIONPASS */
    CQP_naVERTLINEANNOTATIONPASS = 3209,            /* 0 as the common switch, 1 behind the data, 2 in front, 3 never */
    CQP_bDATAPOINTHOTSPOTS = 3210,                  /* data points; those of lines and symbols are as large as marks, see CQP_nSYMBOLSIZE; a drag from there does not zoom */
    CQP_nCURSORPAGESIZE = 3211,                     /* points moved by a page command */
    CQP_dGAPTHRESHOLD = 3212,                       /* X distance beyond which points are not joined */
    CQP_daHORZLINEANNOTATION = 3213,                /* lines at Y values, for which the scale doesn't grow; on surfaces around the back walls; rings in a Smith chart, 0 to 1 of its radius */
    CQP_szaHORZLINEANNOTATIONTEXT = 3214,           /* text of each line at a Y value */
    CQP_bMARKDATAPOINTS = 3215,                     /* a mark at every data point of a line */
    CQP_naHORZLINEANNOTATIONTYPE = 3216,            /* line type of each line at a Y value */
    CQP_dwaHORZLINEANNOTATIONCOLOR = 3217,          /* colour of each line at a Y value */
    CQP_daVERTLINEANNOTATION = 3218,                /* lines at X values; on surfaces across the floor */
    CQP_szaVERTLINEANNOTATIONTEXT = 3219,           /* text of each line at an X value */
    CQP_bCUSTOMMARKDATAPOINTS = 3220,               /* a mark at every data point of a line */
    CQP_naVERTLINEANNOTATIONTYPE = 3221,            /* line type of each line at an X value */
    CQP_dwaVERTLINEANNOTATIONCOLOR = 3222,          /* colour of each line at an X value */
    CQP_bSHOWGRAPHANNOTATIONS = 3223,               /* drawn even when annotations are switched off */
    CQP_bSHOWXAXISANNOTATIONS = 3224,               /* drawn even while annotations are switched off */
    CQP_nRYSUBSETCOUNT = 3225,                      /* the last n subsets of the axis use its right Y scale */
    CQP_bSHOWYAXISANNOTATIONS = 3226,               /* drawn even while annotations are switched off */
    CQP_bSHOWHORZLINEANNOTATIONS = 3227,            /* lines at Y values are drawn even while annotations are switched off */
    CQP_bSHOWVERTLINEANNOTATIONS = 3228,            /* lines at X values are drawn even while annotations are switched off */
    CQP_bGRAPHANNOTATIONHOTSPOTS = 3229,            /* annotations become hot spots */
    CQP_nRYAXISLOGMODE = 3230,                      /* 0 logarithmic beyond 3 decades, 1 linear, 2 logarithmic when both ends are positive */
    CQP_bXAXISANNOTATIONHOTSPOTS = 3231,            /* each drawn text becomes a hot spot */
    CQP_bYAXISANNOTATIONHOTSPOTS = 3232,            /* each drawn text becomes a hot spot */
    CQP_bHORZLINEANNOTATIONHOTSPOTS = 3233,         /* lines become hot spots */
    CQP_bVERTLINEANNOTATIONHOTSPOTS = 3234,         /* lines become hot spots */
    CQP_nRYAXISEXPONENTPRESET = 3235,               /* power of ten that each ranging starts from; 0 = none */
    CQP_dwaGRAPHANNOTATIONCOLOR = 3236,             /* colour; empty list graph foreground */
    CQP_dwaXAXISANNOTATIONCOLOR = 3237,             /* colour of each text; empty = default colour */
    CQP_dwaYAXISANNOTATIONCOLOR = 3238,             /* colour of each text; empty = default colour */
    CQP_nRYAXISSCALECONTROL = 3240,                 /* manual ends: 0 none, 1 lower, 2 upper, 3 both */
    CQP_nGRAPHANNOTATIONTEXTSIZE = 3242,            /* text size in percent of the base text; 75 at first */
    CQP_nAXISANNOTATIONTEXTSIZE = 3243,             /* size of both, percent of the base text */
    CQP_nLINEANNOTATIONTEXTSIZE = 3244,             /* size of both lines' texts, percent of the base text */
    CQP_dRYAXISMANUALMIN = 3245,                    /* manual lower end */
    CQP_naGRAPHANNOTATIONTYPE = 3246,               /* what it draws, see above; + 1000 on the right Y scale */
    CQP_nZOOMSTYLE = 3247,                          /* 0 the chart zooms, 1 the host is told the box, 2 a line; CQP_bZOOMED 1 then shows it: set that last */
    CQP_dZOOMMINX = 3248,                           /* lower end while zoomed; its power of ten on a logarithmic axis */
    CQP_dZOOMMAXX = 3249,                           /* upper end while zoomed; its power of ten on a logarithmic axis */
    CQP_dRYAXISMANUALMAX = 3250,                    /* manual upper end */
    CQP_nDATAHOTSPOTLIMIT = 3251,                   /* with more values data points get no hot spots */
    CQP_nBUSYCURSORLIMIT = 3252,                    /* with more values the wait cursor shows while drawing */
    CQP_nFIRSTPOINT = 3253,                         /* first point shown, from 1; zoomed SGraph: bar position */
    CQP_bALLOWAREA = 3254,                          /* "Area" is offered; 3-D: in data mode 4 */
    CQP_szRYAXISTITLE = 3255,                       /* axis title */
    CQP_nRYAXISEXPONENT = 3256,                     /* power of ten found for the range */
    CQP_bVERTICALTEXTUPWARD = 3257,                 /* vertical texts read upward */
    CQP_dwaPOINTCOLORS = 3258,                      /* colour of each data point, black where it has none, in render mode 2 invisible; see CQP_naPOINTCOLORSUBSETS */
    CQP_bALLOWPLOTTINGMETHOD = 3260,                /* the menu may have "&Plotting Method" */
    CQP_bAREAFROMZERO = 3261,                       /* areas, bars and sticks grow from zero, not from the band's edge */
    CQP_bYAXISMANUALGRID = 3262,                    /* steps are the host's: set both */
    CQP_dYAXISMANUALMINOR = 3263,                   /* host's step of all ticks, in units */
    CQP_dYAXISMANUALMAJOR = 3264,                   /* host's step of labelled ticks, in units */
    CQP_bRYAXISMANUALGRID = 3265,                   /* steps are the host's: set both */
    CQP_dRYAXISMANUALMINOR = 3266,                  /* host's step of all ticks, in units */
    CQP_dRYAXISMANUALMAJOR = 3267,                  /* host's step of labelled ticks, in units */
    CQP_dNULLDATAVALUE = 3268,                      /* value that marks missing data; 0 at first */
    CQP_nPOINTSIZE = 3269,                          /* size of data symbols: 0 small, 1 medium, 2 large, 3 tiny */
    CQP_naSUBSETPOINTTYPES = 3270,                  /* symbol of each subset: 0 plus, 1 cross; open and filled 2 circle, 4 square, 6 diamond, 8 and 10 triangles */
    CQP_naSUBSETLINETYPES = 3271,                   /* line type of each subset: solid 0 (thin), 9, 5, 10, 6, 11 (thickest); dashed 1 (thin), 16, 20, 24, 28, 32 (thickest), each followed by dotted and two mixed ones */
    CQP_bALLOWBESTFITCURVE = 3272,                  /* "Points + Best Fit Curve" is offered */
    CQP_nCURVEFITORDER = 3273,                      /* degree of best-fit curves, less 2 */
    CQP_bALLOWSPLINE = 3274,                        /* "Spline" is offered */
    CQP_nFITRESOLUTION = 3275,                      /* how finely fitted curves are drawn */
    CQP_faAPPENDYDATA = 3276,                       /* Y values */
    CQP_szaAPPENDPOINTLABELS = 3277,                /* point labels */
    CQP_bALLOWLINE = 3279,                          /* "Line" is offered; 3-D: in data mode 4 */
    CQP_bALLOWPOINT = 3280,                         /* "Point" is offered; 3-D: in data mode 4 */
    CQP_bALLOWBESTFITLINE = 3281,                   /* "Points + Best Fit Line" is offered */
    CQP_nZOOMMODE = 3282,                           /* 0 off, 1 X, 2 Y, 3 both; 4-6 with the middle button; the Z key ends a zoom */
    CQP_bZOOMED = 3283,                             /* zoomed ranges are shown; for X a Graph has CQP_nFIRSTPOINT and CQP_nPOINTSTOGRAPH */
    CQP_dZOOMMINY = 3284,                           /* lower end while zoomed; its power of ten on a logarithmic axis */
    CQP_dZOOMMAXY = 3285,                           /* upper end while zoomed; its power of ten on a logarithmic axis */
    CQP_bRYAXISSHOW = 3286,                         /* axis is in use even without a subset */
    CQP_bALLOWPOINTSLINE = 3287,                    /* "Points + Line" is offered; 3-D: in data mode 4 */
    CQP_bALLOWPOINTSSPLINE = 3288,                  /* "Points + Spline" is offered */
    CQP_nSYMBOLSPACING = 3289,                      /* how close symbols stand on monochrome lines, 0..9 */
    CQP_bSHOWANNOTATIONS = 3290,                    /* "Show Annotations" */
    CQP_daGRAPHANNOTATIONX = 3291,                  /* X in data units */
    CQP_daGRAPHANNOTATIONY = 3292,                  /* Y in data units */
    CQP_szaGRAPHANNOTATIONTEXT = 3293,              /* text, see above */
    CQP_nAXISANNOTATIONGROUPLIMIT = 3296,           /* most further texts that join a group of close annotations */
    CQP_daXAXISANNOTATION = 3297,                   /* value on the axis */
    CQP_szaXAXISANNOTATIONTEXT = 3298,              /* text of each annotation */
    CQP_daYAXISANNOTATION = 3299,                   /* value on the axis */
    CQP_naAUTOSTATSUBSETS = 3300,                   /* statistical subsets that reinitialization adds to a Graph: of all values 1 least, 2 largest, 3 average, of each point 51 sum, 52 least, 53 largest, 54 average; 91 sorts the values for a Pareto chart and adds running percentages; averages and deviations take missing values for 0. With new data set CQP_nSUBSETS and CQP_nALTMETHODSUBSETCOUNT back, after 91 CQP_nRYSUBSETCOUNT and the names of the points too, and the codes again */
    CQP_nYAXISEXPONENTMODE = 3301,                  /* power of ten: 0 multiple of 3 as letter, 1 any, 2 multiple of 3 */
    CQP_nRYAXISEXPONENTMODE = 3302,                 /* power of ten: 0 multiple of 3 as letter, 1 any, 2 multiple of 3 */
    CQP_nXAXISEXPONENTMODE = 3303,                  /* power of ten: 0 multiple of 3 as letter, 1 any, 2 multiple of 3 */
    CQP_nTXAXISEXPONENTMODE = 3304,                 /* power of ten: 0 multiple of 3 as letter, 1 any, 2 multiple of 3 */
    CQP_bNOSTACKEDMETHODS = 3305,                   /* stacked plotting methods are not available; 1 at first */
    CQP_nYAXISMARGINPERCENT = 3306,                 /* margin added to an automatic range, percent of its extent */
    CQP_nRYAXISMARGINPERCENT = 3307,                /* margin added to an automatic range, percent of its extent */
    CQP_nXAXISMARGINPERCENT = 3308,                 /* margin added to an automatic range, percent of its extent */
    CQP_nTXAXISMARGINPERCENT = 3309,                /* margin added to an automatic range, percent of its extent */
    CQP_bSTARTATLASTPAGE = 3310,                    /* with the first point at 1 a chart in a window shows the last page */
    CQP_bYAXISMARGINCROSSESZERO = 3311,             /* margin may carry an end across zero */
    CQP_bRYAXISMARGINCROSSESZERO = 3312,            /* margin may carry an end across zero */
    CQP_bXAXISMARGINCROSSESZERO = 3313,             /* margin may carry an end across zero */
    CQP_bTXAXISMARGINCROSSESZERO = 3314,            /* margin may carry an end across zero */
    CQP_bRANDOMPOINTSTOGRAPH = 3315,                /* 1: the listed points are drawn, not a page of points */
    CQP_nANNOTATIONSPACEMODE = 3316,                /* CQP_szLEFTANNOTATIONSPACE and its like are kept: 1 always, 0 while annotations show, else never */
    CQP_bLEGENDCONTOURLINESASBANDS = 3317,          /* contour lines take the band colours and their legend */
    CQP_nLEGENDMAXCONTOURDECIMALS = 3318,           /* when not 0, contour texts get at most this less 1 decimals */
    CQP_nZOOMBOXSHAPE = 3319,                       /* 0 free, 1 in band, 2 full height, 3 full width, 4 ratio, 5 square */
    CQP_bCUSTOMRANDOMPOINTSTOGRAPH = 3320,          /* 1: the listed points are drawn, not a page of points */
    CQP_bGRAPHANNOTATIONSHADOWS = 3321,             /* draw the drop shadows that are wanted */
    CQP_naGRAPHANNOTATIONSHADOW = 3322,             /* wants a drop shadow */
    CQP_nCURRENTAXIS = 3323,                        /* axis that holds the stacked subsets */
    CQP_bNEGATIVESTACKEDTOTALS = 3324,              /* some sum is negative: no percent and no stacked areas */
    CQP_nPOINTSTOGRAPH = 3325,                      /* points on a page; 0 = all. Set CQP_nPOINTS first: more than those are 0 */
    CQP_nSAVEDFIRSTPOINT = 3326,                    /* first point before the zoom */
    CQP_nSAVEDPOINTS = 3327,                        /* host's points on a page before the zoom */
    CQP_nLEGENDROWARRANGEMENT = 3328,               /* arrangement to return to for top, bottom, left and right */
    CQP_nLEGENDINSIDEARRANGEMENT = 3329,            /* arrangement to return to for "Inside Axis" */
    CQP_nCUSTOMPOINTSTOGRAPH = 3330,                /* points on a page; 0 = all */
    CQP_bQUICKPOINTS = 3331,                        /* scrolling points keeps the layout */
    CQP_bNOAXISEXPONENTS = 3332,                    /* scaling for a picture computes no powers of ten */
    CQP_nYAXISGRIDLINES = 3333,                     /* own grid lines: 0 as the chart, 1 always, 2 never */
    CQP_nRYAXISGRIDLINES = 3334,                    /* own grid lines: 0 as the chart, 1 always, 2 never */
    CQP_naRANDOMPOINTSTOGRAPH = 3335,               /* points to graph when they are listed */
    CQP_naCUSTOMRANDOMPOINTSTOGRAPH = 3340,         /* points to graph when they are listed */
    CQP_nPOINTLABELORIENTATION = 3345,              /* point labels: 0 automatic, 1 vertical, 2 horizontal, 3 slanted */
    CQP_nCUSTOMPOINTLABELORIENTATION = 3350,        /* point labels: 0 automatic, 1 vertical, 2 horizontal, 3 slanted */
    CQP_nXAXISGRIDLINES = 3352,                     /* own grid lines: 0 as the chart, 1 always, 2 never */
    CQP_nTXAXISGRIDLINES = 3353,                    /* own grid lines: 0 as the chart, 1 always, 2 never */
    CQP_bANNOTATIONSAFTERGRID = 3354,               /* first annotation pass follows the first axis pass */
    CQP_nGRAPHPLUSTABLE = 3355,                     /* 0 graph, 1 data table, 2 both */
    CQP_nCUSTOMGRAPHPLUSTABLE = 3360,               /* 0 graph, 1 data table, 2 both */
    CQP_nTABLEWHAT = 3365,                          /* data table lists 0 the graphed subsets, 1 all */
    CQP_nCUSTOMTABLEWHAT = 3370,                    /* data table lists 0 the graphed subsets, 1 all */
    CQP_bTABLECELLHOTSPOTS = 3400,                  /* value labels of the data table */
    CQP_bALLOWHISTOGRAM = 3401,                     /* "Histogram" is offered */
    CQP_naXLABELSTEPCHOICES = 3403,                 /* allowed steps in points between X labels, from CQP_nXLABELMINPOINTS points on: 3 labels the points 3, 6, 9 */
    CQP_nXLABELSTEPS = 3404,                        /* wanted number of X label steps, less one */
    CQP_nXLABELMINPOINTS = 3405,                    /* fewest points for which X labels are thinned out */
    CQP_dSTACKEDMANUALMAX = 3406,                   /* upper end of a stacked range while that end is manual */
    CQP_nRESERVED3407 = 3407,                       /* kept for the host */
    CQP_bLIMITPOINTLISTS = 3408,                    /* dialogs list only the first 15 points */
    CQP_szPOINTLABELSAMPLE = 3409,                  /* text measured in place of the point labels */
    CQP_szWIDESTVALUETEXT = 3410,                   /* number measured as the widest value; hub caption of stacked wedges */
    CQP_bALLOWBESTFITLINEII = 3413,                 /* "Points + Best Fit Line II" is offered */
    CQP_bALLOWBESTFITCURVEII = 3414,                /* "Points + Best Fit Curve II" is offered */
    CQP_bAPPENDATEND = 3415,                        /* appended points go to the end of a subset, else to its start */
    CQP_bALLOWHORZBAR = 3416,                       /* "Horizontal Bar" is offered */
    CQP_nXLABELOFFSET = 3417,                       /* points added to the position of the first labelled point: 1 at steps of 3 labels the points 1, 4, 7 */
    CQP_dSTACKEDMANUALMIN = 3418,                   /* lower end of a stacked range while that end is manual */
    CQP_bALLOWHORZBARSTACKED = 3419,                /* "Horz Bar Stacked" and its percent form are offered */
    CQP_bNOCONSTANTSUBSETCHECK = 3420,              /* comparison subsets of equal values are in the data table, and a histogram counts them; with 0 neither */
    CQP_bTABLEUSESAXISFORMAT = 3421,                /* data table writes values as the axis labels do */
    CQP_bALLOWTABLECHOICES = 3422,                  /* the graph-and-table choices are offered in menu and dialog */
    CQP_bAUTODATESKIPWEEKENDS = 3423,               /* dates of CQP_nAUTODATESTEP leave out weekends */
    CQP_bSTACKEDZBASE = 3424,                       /* stacked bars start at Z; no stacked areas are offered */
    CQP_nPOINTPOSITIONS = 3425,                     /* positions of the point bar */
    CQP_nPOINTSPERSTEP = 3426,                      /* points moved by one step of the point bar */
    CQP_fLINEENDMARGIN = 3427,                      /* room at both ends of a point-counting X axis, in points: lines */
    CQP_fAREAENDMARGIN = 3428,                      /* the same when only areas are drawn */
    CQP_fBARENDMARGIN = 3429,                       /* the same when bars are drawn */
    CQP_nMENUGRAPHPLUSTABLE = 3430,                 /* "Graph and/or Table" */
    CQP_nMENUPOINTLABELORIENTATION = 3431,          /* "Point Label Orientation" */
    CQP_nMENUTABLEWHAT = 3432,                      /* "What to Table" */
    CQP_nPOINTLABELLINES = 3433,                    /* lines of a point label, which CQP_nSEPARATORCHAR divides; 0 one that is never divided */
    CQP_nTABLEAREAGRIDLINES = 3434,                 /* grid lines of the table area: 0 none, 1 horizontal, 2 vertical, 3 both */
    CQP_nXAXISEXPONENTPRESET = 3600,                /* power of ten that each ranging starts from; 0 = none */
    CQP_nXAXISEXPONENT = 3605,                      /* power of ten found for the range */
    CQP_nXAXISLOGMODE = 3610,                       /* 0 logarithmic beyond 3 decades, 1 linear, 2 logarithmic when both ends are positive */
    CQP_nXAXISSCALECONTROL = 3615,                  /* manual ends: 0 none, 1 lower, 2 upper, 3 both */
    CQP_dXAXISMANUALMIN = 3620,                     /* manual lower end */
    CQP_dXAXISMANUALMAX = 3625,                     /* manual upper end */
    CQP_bINCLUDEDATALABELS = 3630,                  /* points of lines, areas and symbols carry labels, bars do not; scientific and polar graphs. Others, and bars, take annotations of type 0 */
    CQP_bCUSTOMINCLUDEDATALABELS = 3635,            /* data points carry labels */
    CQP_bALLOWBUBBLE = 3640,                        /* "Bubble" is offered; ranging then finds Z */
    CQP_nBUBBLESIZE = 3641,                         /* largest bubble: 0 small, 1 medium, 2 large */
    CQP_nDATALABELMODE = 3642,                      /* 1 X and Y, 2 the point label, 3 CQP_szaDATALABELTEXTS, others none; 1 at first */
    CQP_szaDATALABELTEXTS = 3643,                   /* own label for each data point */
    CQP_bXAXISMANUALGRID = 3644,                    /* steps are the host's: set both */
    CQP_dXAXISMANUALMINOR = 3645,                   /* host's step of all ticks, in units */
    CQP_dXAXISMANUALMAJOR = 3646,                   /* host's step of labelled ticks, in units */
    CQP_bALLOWSTICK = 3648,                         /* "Stick" is offered */
    CQP_bXZOOMBAR = 3652,                           /* a zoomed X range gets a scroll bar of 30000 steps */
    CQP_bLIMITPOINTLISTS2 = 3653,                   /* dialogs list only the first 15 points */
    CQP_nPOINTLABELORIENTATION2 = 3654,             /* point labels: 0 automatic, 1 vertical, 2 horizontal, 3 slanted */
    CQP_bXZEROPADDED = 3655,                        /* bottom X labels are padded with zeros to three characters */
    CQP_dNULLDATAVALUEX = 3656,                     /* value that marks missing data */
    CQP_bDRAWINGCOMPARISON = 3657,                  /* comparison subsets are being drawn */
    CQP_faAPPENDXDATA = 3658,                       /* X values; the slices of a pie */
    CQP_daAPPENDXDATA = 3659,                       /* values in double precision */
    CQP_nTXSUBSETCOUNT = 3661,                      /* the last n subsets belong to the top X axis */
    CQP_nTXAXISLOGMODE = 3662,                      /* 0 logarithmic beyond 3 decades, 1 linear, 2 logarithmic when both ends are positive */
    CQP_nTXAXISEXPONENTPRESET = 3663,               /* power of ten that each ranging starts from; 0 = none */
    CQP_nTXAXISSCALECONTROL = 3664,                 /* manual ends: 0 none, 1 lower, 2 upper, 3 both */
    CQP_dTXAXISMANUALMIN = 3665,                    /* manual lower end */
    CQP_dTXAXISMANUALMAX = 3666,                    /* manual upper end */
    CQP_szTXAXISTITLE = 3667,                       /* axis title */
    CQP_nTXAXISEXPONENT = 3668,                     /* power of ten found for the range */
    CQP_bTXAXISMANUALGRID = 3669,                   /* steps are the host's: set both */
    CQP_dTXAXISMANUALMINOR = 3670,                  /* host's step of all ticks, in units */
    CQP_dTXAXISMANUALMAJOR = 3671,                  /* host's step of labelled ticks, in units */
    CQP_bTXAXISSHOW = 3672,                         /* axis is in use even without a subset */
    CQP_bSWAPXAXISSIDES = 3673,                     /* bottom X axis is drawn above the plot, top X axis below */
    CQP_bPOLARCLOCKWISE = 3674,                     /* X axis: numbers are shown negated; polar graph: angles run clockwise */
    CQP_bTXAXISINVERT = 3675,                       /* numbers are shown negated */
    CQP_nTXAXISSTYLE = 3676,                        /* what is drawn: labels for 0 and 2, title for 0, 1, 4; 5 hidden */
    CQP_dwTXAXISCOLOR = 3677,                       /* colour of axis, labels and title; 1 = desk foreground */
    CQP_szXAXISLABELMASK = 3678,                    /* "$|,00|m": text before and after the number; a comma groups thousands, each 0 is a decimal at least */
    CQP_szTXAXISLABELMASK = 3679,                   /* "$|,00|m": text before and after the number; a comma groups thousands, each 0 is a decimal at least */
    CQP_bALLOWCONTOURLINES = 3680,                  /* "Contour Lines" is offered; ranging then finds Z */
    CQP_bALLOWCONTOURCOLORS = 3681,                 /* "Contour Colors" is offered; ranging then finds Z */
    CQP_dZAXISMANUALMIN = 3682,                     /* manual lower end */
    CQP_dZAXISMANUALMAX = 3683,                     /* manual upper end */
    CQP_nZAXISSCALECONTROL = 3684,                  /* manual ends: 0 none, 1 lower, 2 upper, 3 both */
    CQP_dZAXISMANUALMAJOR = 3685,                   /* host's step of labelled ticks, in units */
    CQP_nCONTOURLABELSPACING = 3686,                /* distance between labels on contour lines */
    CQP_bBUSINESSHOURS = 3687,                      /* date axis keeps only the business hours of weekdays */
    CQP_nTXTICKMARKS = 3689,                        /* tick marks: 0 inside, 1 outside, 2 labelled ticks only */
    CQP_bLEGENDCONTOURBAR = 3690,                   /* contour bands as a colour bar */
    CQP_szaLEGENDCONTOURTEXTS = 3691,               /* host texts at the edges of the colour bar */
    CQP_bXLABELHOTSPOTS = 3692,                     /* tick labels become hot spots */
    CQP_structEXTRAXAXIS = 3693,                    /* five extra X axes below the plot of an SGraph */
    CQP_structEXTRATXAXIS = 3694,                   /* five extra X axes above the plot */
    CQP_bTXAXISLABELREQUEST = 3695,                 /* host is asked for each tick label */
    CQP_nMENUINCLUDEDATALABELS = 3696,              /* "Include Data Labels" */
    CQP_dZOOMMINTX = 3697,                          /* lower end while zoomed; its power of ten on a logarithmic axis */
    CQP_dZOOMMAXTX = 3698,                          /* upper end while zoomed; its power of ten on a logarithmic axis */
    CQP_bEXTRAXAXISLABELREQUEST = 3699,             /* host is asked for each label of that extra bottom axis */
    CQP_bEXTRATXAXISLABELREQUEST = 3700,            /* the same for the extra top axes */
    CQP_nPOLARMODE = 3800,                          /* 0 polar, 1 Smith chart, 2 stacked wedges, 3 Smith chart mirrored */
    CQP_bSMITHCLIPCIRCLES = 3801,                   /* Smith circles stop at the limits of the grid */
    CQP_nSMITHAXISLINES = 3802,                     /* Smith chart axes: 1 horizontal, 2 also vertical */
    CQP_nPOLARSTARTANGLE = 3803,                    /* line below each stacked axis; polar graph: start angle in degrees */
    CQP_dMINORDEGREELINESTART = 3804,               /* radius at which unlabelled degree lines start; 0 = centre */
    CQP_dDEGREELINESTART = 3805,                    /* the same for the other degree lines */
    CQP_dMAINDEGREELINESTART = 3806,                /* the same for the lines at multiples of 30 degrees */
    CQP_bCLAMPPOLARRADIUS = 3807,                   /* points below the radius range are held at the centre */
    CQP_nGROUPPERCENT = 3900,                       /* slices of at most this percent join "* Other"; 0 none, 1..5 */
    CQP_nCUSTOMGROUPPERCENT = 3905,                 /* slices of at most this percent join "* Other"; 0 none, 1..5 */
    CQP_nDATALABELTYPE = 3910,                      /* number in a slice label: 0 percentage, 1 value */
    CQP_nCUSTOMDATALABELTYPE = 3915,                /* number in a slice label: 0 percentage, 1 value */
    CQP_nDOUBLECLICKEXPLODE = 3920,                 /* double-click on a label explodes: 0 off, 1 first subset's flags, 2 current subset's */
    CQP_nSLICELABELCONTENT = 3921,                  /* slice labels: 0 name and number, 1 number, 2 name, 3 none */
    CQP_bSHOWPIELEGEND = 3922,                      /* legend of the slices is laid out and drawn */
    CQP_bHATCHINCOLOR = 3923,                       /* hatch types count in the colour viewing style too */
    CQP_nSTARTANGLE = 3924,                         /* start of the first slice, degrees counterclockwise from 3 o'clock */
    CQP_nMENUDATALABELTYPE = 3925,                  /* pie: "Data Labels as" */
    CQP_nMENUGROUPPERCENT = 3926,                   /* pie: "Group Percentages" */
    CQP_bNO3DPIESHADOW = 3927,                      /* a 3-D pie has no flat drop shadow */
    CQP_nPIESIDEMARGIN = 3928,                      /* least room for labels at each side, in text widths */
    CQP_nFIXEDPIESIZE = 3929,                       /* half size in percent of the picture's width; 0 = as large as fits */
    CQP_szZAXISLABEL = 4000,                        /* axis title */
    CQP_nDEGREEOFROTATION = 4001,                   /* rotation asked for; the next render turns the graph to it; 210 shows X from left to right */
    CQP_bROTATIONDOUBLECLICK = 4002,                /* a double-click switches the animation, in interaction modes 1 and 2 */
    CQP_bROTATIONANIMATION = 4003,                  /* the graph turns by itself */
    CQP_nROTATIONINCREMENT = 4004,                  /* index into 15, 10, 5, 2, 1, -1, -2, -5, -10, -15 degrees a step */
    CQP_nROTATIONDETAIL = 4005,                     /* while moving: 0 wire frame, 1 plotting style, 2 full detail */
    CQP_bHORZSCROLLBAR = 4006,                      /* the horizontal scroll bar turns the graph */
    CQP_bVERTSCROLLBAR = 4007,                      /* the vertical scroll bar tilts it */
    CQP_nVIEWELEVATION = 4008,                      /* tilt: 0 level, 50 from above */
    CQP_bNOCONTOUREDGES = 4009,                     /* "Surface with Contouring" has no polygon edges: on a fine grid they hide the colours */
    CQP_nSHOWBOUNDINGBOX = 4010,                    /* box edges: 0 while moving, 1 always, 2 never */
    CQP_nROTATIONPERIOD = 4011,                     /* milliseconds between steps */
    CQP_bWALLS = 4012,                              /* the grid surface has walls from its border to the floor */
    CQP_nPOLYMODE = 4013,                           /* data mode: 1 grid, 2 bars of Y, 3 host's polygons, 4 points and lines */
    CQP_structPOLYGONS = 4014,                      /* data polygons, as they lie in the box before it is turned */
    CQP_dwXZPLANECOLOR = 4015,                      /* fill of the floor; 1 = none */
    CQP_dwYPLANECOLOR = 4016,                       /* fill of the two back walls; 1 = none */
    CQP_dwZAXISCOLOR = 4017,                        /* colour of axis, labels and title; 1 = desk foreground */
    CQP_nZAXISSTYLE = 4018,                         /* what is drawn: labels for 0 and 2, title for 0, 1, 4; 5 hidden */
    CQP_bZAXISMANUALGRID = 4019,                    /* steps are the host's */
    CQP_dZAXISMANUALMINOR = 4020,                   /* host's step of all ticks, in units */
    CQP_bZAXISEXTENDTICKS = 4021,                   /* unlabelled ticks run across the plot as minor grid lines */
    CQP_fPROJECTIONDEPTH = 4022,                    /* depth with which the fit of the box starts */
    CQP_bZAXISINVERT = 4023,                        /* values are shown negated; polar graph, X: angles run clockwise */
    CQP_nSHOWCONTOUR = 4024,                        /* contours on a box plane: 0 off, 1-2 lines top / bottom, 3-4 colours likewise */
    CQP_bALLOWCONTOUR = 4025,                       /* "&2D Contour" is offered */
    CQP_bCONTOURLEGEND = 4026,                      /* legend of the contour bands is laid out and drawn */
    CQP_dCONTOURINTERVAL = 4027,                    /* band width in Y units; 0 = automatic */
    CQP_dCONTOURMANUALMIN = 4028,                   /* manual lower bound */
    CQP_dCONTOURMANUALMAX = 4029,                   /* manual upper bound */
    CQP_nCONTOURRANGECONTROL = 4030,                /* which manual bounds count: 1 lower, 2 upper, 3 both */
    CQP_nSHADINGSTYLE = 4031,                       /* light turns colours 0 to white, 1 to a brighter tone */
    CQP_bROTATIONRESETGDI = 4032,                   /* pens and brushes are made anew for every step */
    CQP_bSHOWZAXISANNOTATIONS = 4035,               /* lines across the floor at Z values */
    CQP_daZAXISANNOTATION = 4036,                   /* lines across the floor at Z values */
    CQP_szaZAXISANNOTATIONTEXT = 4037,              /* lines across the floor at Z values */
    CQP_naZAXISANNOTATIONTYPE = 4038,               /* lines across the floor at Z values */
    CQP_dwaZAXISANNOTATIONCOLOR = 4039,             /* lines across the floor at Z values */
    CQP_daGRAPHANNOTATIONZ = 4040,                  /* Z positions of the graph annotations, which show on surfaces while CQP_bSHOWANNOTATIONS is 1 */
    CQP_bANNOTATIONSONSURFACES = 4041,              /* graph annotations appear with every plotting method, not only wire frame */
    CQP_bALLOWWIREFRAME = 4042,                     /* "Wire Frame" is offered */
    CQP_bALLOWSURFACE = 4043,                       /* "Surface" is offered */
    CQP_bALLOWSURFACESHADING = 4044,                /* "Surface with Shading" is offered */
    CQP_bALLOWSURFACECONTOUR = 4045,                /* "Surface with Contouring" is offered */
    CQP_bALLOWPIXELS = 4046,                        /* "Pixels" is offered */
    CQP_bUSEDOUBLEZDATA = 4047,                     /* the doubles are in use, not the floats */
    CQP_daZDATA = 4048,                             /* values in double precision */
    CQP_faAPPENDZDATA = 4049,                       /* Z values of a surface; bubbles and contour maps take CQP_faZDATA anew */
    CQP_dNULLDATAVALUEZ = 4050,                     /* value that marks missing data */
    CQP_nZAXISEXPONENTPRESET = 4051,                /* power of ten that each ranging starts from; 0 = none */
    CQP_nZAXISEXPONENT = 4052,                      /* power of ten found for the range */
    CQP_daAPPENDZDATA = 4053,                       /* values in double precision */
    CQP_bSHOWANGLETEXT = 4054,                      /* the angle stands in the plot's corner */
    CQP_bZAXISLABELREQUEST = 4055,                  /* host is asked for each tick label */
    CQP_bSHADINGEDGES = 4056,                       /* "Surface with Shading" has polygon edges */
    CQP_bZAXISLABELHOTSPOTS = 4057,                 /* tick labels become hot spots */
    CQP_nMENUSHOWBOUNDINGBOX = 4058,                /* 3-D: "Show Bounding Box" */
    CQP_nMENUROTATIONANIMATION = 4059,              /* 3-D: "Rotation Animation" */
    CQP_nMENUSHOWCONTOUR = 4060,                    /* 3-D: "2D Contour" */
    CQP_bZAXISWHOLETICKS = 4061,                    /* labelled ticks stand at least one unit apart */
    CQP_daZDATABUFFER = 4080,                       /* values in double precision */
    CQP_bDATAFACTORFLAG = 4082,                     /* null values count as missing; always so in data modes 2 and 4 */
    CQP_nZAXISEXPONENTMODE = 4083,                  /* power of ten: 0 multiple of 3 as letter, 1 any, 2 multiple of 3 */
    CQP_nZAXISMARGINPERCENT = 4084,                 /* margin added to an automatic range, percent of its extent */
    CQP_bZAXISMARGINCROSSESZERO = 4085,             /* margin may carry an end across zero */
    CQP_bANIMATIONRUNNING = 4086                    /* the animation timer runs */
};

/* ---- Charts. Without a parent there is no window, only pictures: CQcreate(CQO_GRAPH, 0, &rect, NULL, 1). The
 * rectangle says how large they are, and the control id is never 0. */
CQAPI int CQCALL CQcreate(unsigned nTypeOrHandle, DWORD dwStyle, const RECT* pRect, HWND hParent, UINT nControlId);
CQAPI int CQCALL CQdestroy(int hChart);
CQAPI int CQCALL CQreinitialize(int hChart);
CQAPI int CQCALL CQreinitializecustoms(int hChart);
CQAPI int CQCALL CQresetimage(int hChart, int nWidth, int nHeight); /* 0, 0: the size of the chart */
CQAPI int CQCALL CQresetimageEx(int hChart, int nWidth, int nHeight, int nLeft, int nTop);
CQAPI int CQCALL CQpartialresetimage(int hChart, int nFirst, int nCount);
CQAPI HMETAFILE CQCALL CQgetmeta(int hChart);

/* ---- Properties */
CQAPI int CQCALL CQValidateProperty(int nObjectType, unsigned nId);
CQAPI int CQCALL CQnset(int hChart, unsigned nId, int nValue);
CQAPI int CQCALL CQnget(int hChart, unsigned nId);
CQAPI int CQCALL CQszsetA(int hChart, unsigned nId, const char* pszText);
CQAPI int CQCALL CQszsetW(int hChart, unsigned nId, const wchar_t* pszText);
CQAPI int CQCALL CQszgetA(int hChart, unsigned nId, char* pszText); /* 800 bytes hold any text but a list */
CQAPI int CQCALL CQszgetW(int hChart, unsigned nId, wchar_t* pszText); /* 300 characters do */
CQAPI int CQCALL CQvsetA(int hChart, unsigned nId, const void* pData, int nCount);
CQAPI int CQCALL CQvsetW(int hChart, unsigned nId, const void* pData, int nCount);
CQAPI int CQCALL CQvgetA(int hChart, unsigned nId, void* pData);
CQAPI int CQCALL CQvgetW(int hChart, unsigned nId, void* pData);
CQAPI int CQCALL CQvsetEx(int hChart, unsigned nId, int nStart, int nCount, const void* pData, const void* pFill);
CQAPI int CQCALL CQvgetEx(int hChart, unsigned nId, int nStart, int nCount, void* pData);
CQAPI int CQCALL CQvsetcellA(int hChart, unsigned nId, int nIndex, const void* pData);
CQAPI int CQCALL CQvsetcellW(int hChart, unsigned nId, int nIndex, const void* pData);
CQAPI int CQCALL CQvgetcellA(int hChart, unsigned nId, int nIndex, void* pData);
CQAPI int CQCALL CQvgetcellW(int hChart, unsigned nId, int nIndex, void* pData);
CQAPI int CQCALL CQvsetcellExA(int hChart, unsigned nId, int nSubset, int nPoint, const void* pData);
CQAPI int CQCALL CQvsetcellExW(int hChart, unsigned nId, int nSubset, int nPoint, const void* pData);
CQAPI int CQCALL CQvgetcellExA(int hChart, unsigned nId, int nSubset, int nPoint, void* pData);
CQAPI int CQCALL CQvgetcellExW(int hChart, unsigned nId, int nSubset, int nPoint, void* pData);
CQAPI int CQCALL CQsetglobal(int hChart, const CQGLOBALSETTINGS* pSettings);
CQAPI int CQCALL CQgetglobal(int hChart, CQGLOBALSETTINGS* pSettings);

/* ---- Picture and geometry */
CQAPI void CQCALL CQplaymetafile(int hChart, HDC hDC, HMETAFILE hPicture);
CQAPI int CQCALL CQgettextmetricsA(int hChart, int nWidth, int nHeight, int nExportMode, BOOL bFixedFontSize,
    const char* pszText, const char* pszFace, BOOL bBold, BOOL bItalic, BOOL bUnderline, int nFontSize,
    float fScale, BOOL bVertical, int* pnWidth, int* pnHeight);
CQAPI int CQCALL CQgettextmetricsW(int hChart, int nWidth, int nHeight, int nExportMode, BOOL bFixedFontSize,
    const wchar_t* pszText, const wchar_t* pszFace, BOOL bBold, BOOL bItalic, BOOL bUnderline, int nFontSize,
    float fScale, BOOL bVertical, int* pnWidth, int* pnHeight);
CQAPI int CQCALL CQbitmapandgradients(int hChart, HDC hDC, const RECT* pRect, void* pGraphics);
CQAPI int CQCALL CQdrawcursor(int hChart, HDC hDC, int nAction);
CQAPI int CQCALL CQdrawtable(int hChart, int nTable, HDC hDC);
CQAPI int CQCALL CQgethotspot(int hChart, int x, int y);
/* Lists: 0 legend, 1 point labels, 2 data and annotations, 3 titles and axis labels, 4 axes. nIndex -1: their length. */
CQAPI int CQCALL CQgethotspotdata(int hChart, int nList, int nIndex, CQHOTSPOT* pHotSpot);
/* The values at a pixel, the other way round with bToPixel. pnAxis: the stacked axis there. Both ways write into px, py,
 * pdX and pdY: hand over copies. */
CQAPI int CQCALL CQconvpixeltograph(int hChart, int* pnAxis, int* px, int* py, double* pdX, double* pdY,
    BOOL bRight, BOOL bTop, BOOL bToPixel);
CQAPI int CQCALL CQreconstruct3dpolygons(int hChart);

/* ---- Dialogs. In the customization sheet colours apply at once, and a page when the user leaves it: Cancel drops only
 * what is not applied yet. CQlaunchcustomize gives 0 once the modeless sheet is open and -1 for a wrong handle; a modal
 * one gives the button that closed it. CQlaunchprintdialog needs bFullPage or a size. */
CQAPI int CQCALL CQlaunchcustomize(int hChart);
CQAPI int CQCALL CQlaunchcustomizeEx(int hChart, int nPageId);
CQAPI int CQCALL CQlaunchtextexportA(int hChart, int nDestination, const char* pszFile);
CQAPI int CQCALL CQlaunchtextexportW(int hChart, int nDestination, const wchar_t* pszFile);
CQAPI int CQCALL CQlaunchpopupmenu(int hChart, const POINT* pPoint);
CQAPI int CQCALL CQlaunchexport(int hChart);
CQAPI int CQCALL CQlaunchprintdialog(int hChart, BOOL bFullPage, const SIZE* pSize);
CQAPI int CQCALL CQlaunchmaximize(int hChart);
CQAPI int CQCALL CQlaunchcolordialog(int hChart);
CQAPI int CQCALL CQlaunchfontdialog(int hChart);

/* ---- Output. Sizes are in pixels for bitmaps, JPEG, PNG and SVG, in 0.01 mm for metafiles and printing. PNG and JPEG
 * take 32 to 15,000 pixels a side, bitmaps and the clipboard up to 4,000; no side may be over ten times the other.
 * Enhanced metafiles: nKind 0 small and for every program, 1 as render mode 2 draws, 2 and 3 with GDI+ records, for
 * those that read them; nReference 0, which gives the size that was ordered: the dots of 1 and 2 are those of the
 * device. */
CQAPI int CQCALL CQcopymetatoclipboard(int hChart, const SIZE* pSize);
CQAPI int CQCALL CQcopymetatofileA(int hChart, const SIZE* pSize, const char* pszFile);
CQAPI int CQCALL CQcopymetatofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile);
CQAPI int CQCALL CQcopyemftoclipboard(int hChart, const SIZE* pSize, int nKind, int nReference, BOOL bBackground,
    int nReserved);
CQAPI int CQCALL CQcopyemftofileA(int hChart, const SIZE* pSize, const char* pszFile, int nKind, int nReference,
    BOOL bBackground, int nReserved);
CQAPI int CQCALL CQcopyemftofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile, int nKind, int nReference,
    BOOL bBackground, int nReserved);
CQAPI int CQCALL CQcopyemftohglobal(int hChart, const SIZE* pSize, int nKind, int nReference, BOOL bBackground,
    int nReserved, HGLOBAL* phBlock);
CQAPI HENHMETAFILE CQCALL CQgetenhancedmeta(int hChart, const SIZE* pSize, int nKind, int nReference,
    BOOL bBackground, int nReserved);
CQAPI int CQCALL CQcopybitmaptoclipboard(int hChart, const SIZE* pSize);
CQAPI int CQCALL CQcopybitmaptofileA(int hChart, const SIZE* pSize, const char* pszFile);
CQAPI int CQCALL CQcopybitmaptofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile);
CQAPI int CQCALL CQcopyjpegtoclipboard(int hChart, const SIZE* pSize);
CQAPI int CQCALL CQcopyjpegtofileA(int hChart, const SIZE* pSize, const char* pszFile);
CQAPI int CQCALL CQcopyjpegtofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile);
CQAPI int CQCALL CQcopyjpegtohglobal(int hChart, const SIZE* pSize, HGLOBAL* phBlock);
CQAPI int CQCALL CQcopypngtoclipboard(int hChart, const SIZE* pSize);
CQAPI int CQCALL CQcopypngtofileA(int hChart, const SIZE* pSize, const char* pszFile);
CQAPI int CQCALL CQcopypngtofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile);
CQAPI int CQCALL CQcopypngtohglobal(int hChart, const SIZE* pSize, HGLOBAL* phBlock, HDC hReference);
CQAPI int CQCALL CQcopysvgtofileA(int hChart, const SIZE* pSize, const char* pszFile, BOOL bCompress);
CQAPI int CQCALL CQcopysvgtofileW(int hChart, const SIZE* pSize, const wchar_t* pszFile, BOOL bCompress);
CQAPI int CQCALL CQcopysvgtohglobal(int hChart, const SIZE* pSize, HGLOBAL* phBlock, BOOL bCompress);
CQAPI int CQCALL CQcopyoletoclipboard(int hChart, const SIZE* pSize);
CQAPI int CQCALL CQprintgraph(int hChart, int nWidth, int nHeight, int nOrientation);
CQAPI int CQCALL CQprintgraphEx(int hChart, HDC hDC, int nWidth, int nHeight, int x, int y);
/* To the clipboard without a file name. The text is UTF-16. A list has commas in place of tabs, or semicolons where numbers
 * have decimal commas; a table has points as rows, and X and Y in one cell: scientific and polar graphs go to a spreadsheet
 * as a list. Only surfaces give their Z values. */
CQAPI int CQCALL CQexporttextA(int hChart, BOOL bAllDigits, BOOL bTable, BOOL bLabels, BOOL bCommasOrPointRows,
    const char* pszFile);
CQAPI int CQCALL CQexporttextW(int hChart, BOOL bAllDigits, BOOL bTable, BOOL bLabels, BOOL bCommasOrPointRows,
    const wchar_t* pszFile);

/* ---- Saved state. Set *pnSize to 0 before each CQstore and CQstorepartial: they refuse a large one. Stored blocks
 * belong to the host, also after they were loaded. CQload changes settings and data as CQvset does: CQreinitialize and
 * CQresetimage show them. It switches label requests off. A partial state has the settings and the counts of subsets
 * and points, without data, labels and annotations. A zoom is stored without the view before it: undoing it shows all
 * points. */
CQAPI int CQCALL CQload(int hChart, HGLOBAL* phBlock);
CQAPI int CQCALL CQstore(int hChart, HGLOBAL* phBlock, DWORD* pnSize);
CQAPI int CQCALL CQloadpartial(int hChart, HGLOBAL* phBlock);
CQAPI int CQCALL CQstorepartial(int hChart, HGLOBAL* phBlock, DWORD* pnSize);
CQAPI int CQCALL CQreset(int hChart); /* as a new chart, with the sample data */
/* CQloadfromfile and CQcreatefromfile read what CQsavetofile writes; the latter needs a parent window. CQserializetofile
 * writes the property stream of a control, for containers. */
CQAPI int CQCALL CQsavetofileA(int hChart, const char* pszFile);
CQAPI int CQCALL CQsavetofileW(int hChart, const wchar_t* pszFile);
CQAPI int CQCALL CQloadfromfileA(int hChart, const char* pszFile);
CQAPI int CQCALL CQloadfromfileW(int hChart, const wchar_t* pszFile);
CQAPI int CQCALL CQcreatefromfileA(const char* pszFile, HWND hParent, const RECT* pRect, UINT nControlId);
CQAPI int CQCALL CQcreatefromfileW(const wchar_t* pszFile, HWND hParent, const RECT* pRect, UINT nControlId);
CQAPI int CQCALL CQserializetofileA(int hChart, const char* pszFile);
CQAPI int CQCALL CQserializetofileW(int hChart, const wchar_t* pszFile);
CQAPI int CQCALL CQserializetohglobal(int hChart, HGLOBAL* phBlock);
CQAPI int CQCALL CQloadfromURLA(int hChart, const char* pszUrl, DWORD dwFlags);
CQAPI int CQCALL CQloadfromURLW(int hChart, const wchar_t* pszUrl, DWORD dwFlags);
CQAPI int CQCALL CQappendfromURLA(int hChart, const char* pszUrl, DWORD dwFlags);
CQAPI int CQCALL CQappendfromURLW(int hChart, const wchar_t* pszUrl, DWORD dwFlags);

/* ---- Services */
CQAPI void CQCALL CQDebugOutput(UINT nId);
CQAPI int CQCALL CQgethelpcontext(HWND hControl);
CQAPI BOOL CQCALL CQfilterdllmsg(MSG* pMessage);
CQAPI int CQCALL CQprocessdllidle(void);
CQAPI int CQCALL CQallocateindmemory(int hChart);
/* Menus, dialogs and the words in charts come from another library: a copy of CQPLOT.dll with translated resources, or
 * some of them; the words are the strings 61984 to 62286. NULL (...W) returns to the own ones. nCharSet counts with
 * bSetCharSet; bRefresh draws all charts anew. */
CQAPI BOOL CQCALL CQchangeresourcesA(const char* pszFile, int nCharSet, BOOL bSetCharSet, BOOL bRefresh);
CQAPI BOOL CQCALL CQchangeresourcesW(const wchar_t* pszFile, int nCharSet, BOOL bSetCharSet, BOOL bRefresh);
CQAPI void CQCALL CQcreateserialdate(double* pdSerial, CQDATETIME* pDate, int nMode);
CQAPI void CQCALL CQdecipherserialdate(const double* pdSerial, CQDATETIME* pDate, int nMode);
CQAPI int CQCALL CQgetgraph(int, int);
CQAPI int CQCALL CQsetgraph(int, int);
CQAPI int CQCALL CQgetsgraph(int, int);
CQAPI int CQCALL CQsetsgraph(int, int);
CQAPI int CQCALL CQgetpiechart(int, int);
CQAPI int CQCALL CQsetpiechart(int, int);

#ifdef __cplusplus
}
#endif

#endif
