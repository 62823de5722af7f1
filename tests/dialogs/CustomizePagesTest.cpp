#include "axes/BaseGrph.h"
#include "charts/pie/PieChart.h"
#include "tests/dialogs/Sheet.h"

// A control's choice arrives in the chart, and the page shows it when it is opened again.
TEST_F(CustomizeTest, ControlsAreSettings)
{
    struct Control {
        int type;
        int page;
        int first, count; // radio buttons; 1: a check box
        unsigned property;
    };
    static constexpr Control controls[] = {
        {CQO_GRAPH, 2930, 1568, 4, CQP_nBORDERSTYLE},       {CQO_GRAPH, 2930, 1101, 3, CQP_nVIEWINGSTYLE},
        {CQO_GRAPH, 2930, 1086, 3, CQP_nFONTSIZE},          {CQO_GRAPH, 2930, 1560, 8, CQP_nNUMERICPRECISION},
        {CQO_GRAPH, 2930, 1540, 4, CQP_nGRIDLINECONTROL},   {CQO_GRAPH, 2930, 1557, 1, CQP_bGRIDINFRONT},
        {CQO_GRAPH, 2930, 1106, 3, CQP_nGRAPHPLUSTABLE},    {CQO_GRAPH, 2930, 1111, 2, CQP_nTABLEWHAT},
        {CQO_GRAPH, 2930, 1610, 1, CQP_bFIXEDFONTSIZE},     {CQO_GRAPH, 2930, 1609, 1, CQP_bSHOWANNOTATIONS},
        {CQO_GRAPH, 2930, 1613, 1, CQP_bSHOWTABLEANNOTATIONS}, {CQO_GRAPH, 2931, 1685, 3, CQP_nDATASHADOWS},
        {CQO_GRAPH, 2931, 1615, 1, CQP_bMARKDATAPOINTS},    {CQO_GRAPH, 2933, 1611, 4, CQP_nPOINTLABELORIENTATION},
        {CQO_PIECHART, 2930, 1090, 2, CQP_nDATALABELTYPE},  {CQO_PIECHART, 2930, 1574, 6, CQP_nGROUPPERCENT},
        {CQO_PIECHART, 2930, 1685, 3, CQP_nDATASHADOWS},    {CQO_SGRAPH3D, 2930, 1540, 4, CQP_nGRIDLINECONTROL},
        {CQO_SGRAPH3D, 2930, 1617, 3, CQP_nSHOWBOUNDINGBOX},                {CQO_SGRAPH3D, 2931, 1621, 3, CQP_nROTATIONDETAIL},
        {CQO_SGRAPH3D, 2931, 1625, 2, CQP_nSHADINGSTYLE},                {CQO_SGRAPH3D, 2931, 1627, 5, CQP_nSHOWCONTOUR},
    };
    const auto sameSheet = [](const Control& a, const Control& b) { return a.type != b.type || a.page != b.page; };
    for (auto first = std::begin(controls), end = first; first != std::end(controls); first = end) {
        end = std::adjacent_find(first, std::end(controls), sameSheet);
        if (end != std::end(controls)) ++end;
        Create(first->type);
        CQnset(m_hChart, CQP_nMAXNUMERICPRECISION, 7);
        CQnset(m_hChart, CQP_bANNOTATIONSINUSE, 1);
        for (const unsigned state : {CQP_nMENUFIXEDFONTSIZE, CQP_nMENUTABLEANNOTATIONS, CQP_nMENUTABLEWHAT}) CQnset(m_hChart, state, 1);
        Redraw();
        for (int round = 7; round >= 4; --round) {
            Open(first->page);
            for (auto c = first; c != end; ++c)
                if (c->count > 1 || IsChecked(c->first) != round % 2) Click(c->first + round % c->count);
            Press(IDOK);
            Open(first->page);
            for (auto c = first; c != end; ++c) {
                SCOPED_TRACE(testing::Message() << c->type << ' ' << c->first);
                const int wanted = round % std::max(c->count, 2);
                EXPECT_EQ(CQnget(m_hChart, c->property), wanted);
                EXPECT_EQ(IsChecked(c->first + round % c->count), c->count > 1 || wanted);
            }
            Press(IDCANCEL);
        }
    }
}

// The layout bends what is in force; a visit to the pages must not make that a setting.
TEST_F(CustomizeTest, VisitsChangeNothing)
{
    Create(CQO_GRAPH);
    CQnset(m_hChart, CQP_nFONTSIZE, 0);
    CQnset(m_hChart, CQP_nPOINTSTOGRAPH, 0);
    const std::wstring title(255, L'x');
    CQszsetW(m_hChart, CQP_szMAINTITLE, title.c_str());
    auto& graph = As<BaseGrph>();
    graph.m_aYAxis[0].nScaleControl = 3;
    graph.m_aYAxis[0].dManualMin = 0.123456789;
    graph.m_aYAxis[0].dManualMax = 1234567.0;
    graph.m_Look.host.LabelFont.strFace = L"Not Here|161";
    MoveWindow(graph.GetSafeHwnd(), 0, 0, 60, 50, TRUE);
    Redraw();
    Open();
    for (int tab = 1; tab < 8; ++tab) SendMessageW(Sheet(), PSM_SETCURSEL, WPARAM(tab), 0);
    Press(IDCANCEL);
    EXPECT_EQ(CQnget(m_hChart, CQP_bUSERCHANGEDSETTINGS), 0);
    for (const int page : {2930, 2931, 2932, 2933, 2937, 2934, 2935, 2936}) {
        Open(page);
        Press(IDOK);
    }
    EXPECT_EQ(graph.m_Look.host.nFontSize, 0);
    EXPECT_EQ(graph.m_nPointsToGraph.host, 0);
    EXPECT_EQ(graph.m_strMainTitle, title);
    EXPECT_EQ(graph.m_aYAxis[0].dManualMin, 0.123456789);
    EXPECT_EQ(graph.m_aYAxis[0].dManualMax, 1234567.0);
    EXPECT_EQ(graph.m_Look.host.LabelFont.strFace, L"Not Here|161");
}

TEST_F(CustomizeTest, AxisRanges)
{
    Create(CQO_GRAPH);
    Open(CQP_bAXISPAGE);
    EXPECT_FALSE(IsWindowVisible(Item(1675))) << "a graph counts points along X";
    EXPECT_FALSE(IsWindowEnabled(Item(1643)));
    Click(1653); // minimum
    EXPECT_TRUE(IsWindowEnabled(Item(1643)));
    EXPECT_FALSE(IsWindowEnabled(Item(1644)));
    Type(1643, L"-25.5");
    Press(kApply);
    const AxisSettings& axis = As<BaseGrph>().m_aYAxis[0];
    EXPECT_EQ(axis.nScaleControl, 1);
    EXPECT_EQ(axis.dManualMin, -25.5);
    EXPECT_EQ(As<BaseGrph>().m_aYScale[AxisPos{}].dMin, -25.5) << "the picture has it";
    Chart().m_Regional.sDecimal[0] = L',';
    Type(1643, L"-50,5");
    Press(kApply);
    EXPECT_EQ(axis.dManualMin, -50.5);
    Type(1643, L"nan");
    Press(kApply);
    EXPECT_EQ(axis.dManualMin, 0);
}

TEST_F(CustomizeTest, PlottingMethods)
{
    Create(CQO_GRAPH);
    auto& graph = As<BaseGrph>();
    CQnset(m_hChart, CQP_nSUBSETS, 4);
    graph.m_aSubsetsPerAxis = {2, 2};
    graph.m_anHighLowStyle[1] = 4;
    Redraw();
    Open(CQP_bPLOTPAGE);
    EXPECT_EQ(Chosen(1089), L"Line");
    ChooseFrom(1089, L"Bar");
    SendMessageW(Item(1601), LB_SETCURSEL, 1, 0);
    SendMessageW(Page(), WM_COMMAND, MAKEWPARAM(1601, LBN_SELCHANGE), 0);
    ChooseFrom(1089, L"Candle Stick");
    Press(kApply);
    EXPECT_EQ(graph.m_anPlottingMethod[0].host, 1);
    EXPECT_EQ(graph.m_anPlottingMethod[1].host, 11);
    EXPECT_EQ(graph.m_anHighLowStyle[1], 5);
    Press(IDCANCEL);

    graph.m_aSubsetPlottingMethods = {1003, 28, 0, 2002}; // two of them on other scales
    Redraw();
    Open(CQP_bPLOTPAGE);
    EXPECT_EQ(Chosen(1089), L"Area");
    ChooseFrom(1089, L"Line");
    EXPECT_EQ(graph.m_aSubsetPlottingMethods.GetAt(0), 1000u);
    ChooseFrom(1638, L"Subset 2");
    EXPECT_EQ(Chosen(1089), L"Open/High/Low/Close");
    EXPECT_FALSE(IsWindowEnabled(Item(1089))) << "the item needs the subsets beside it";
}

TEST_F(CustomizeTest, SubsetsAndPoints)
{
    Create(CQO_GRAPH);
    CQnset(m_hChart, CQP_nSUBSETS, 3);
    CQnset(m_hChart, CQP_bEDITINITIALVALUES, 0);
    Redraw();
    auto& graph = As<BaseGrph>();
    Open(CQP_bSUBSETSPAGE);
    for (const int subset : {0, 2}) SendMessageW(Item(1110), LB_SETSEL, TRUE, subset);
    CQnset(m_hChart, CQP_nSUBSETS, 2); // while the page is open
    Redraw();
    SendMessageW(Page(), WM_HSCROLL, SB_LINERIGHT, LPARAM(Item(1120)));
    EXPECT_EQ(Text(1113), L"1");
    SendMessageW(Page(), WM_HSCROLL, MAKEWPARAM(SB_THUMBTRACK, 2), LPARAM(Item(1120)));
    EXPECT_EQ(Text(1113), L"2");
    Press(IDOK);
    EXPECT_EQ(graph.m_aRandomSubsetsToGraph.user.GetSize(), 1);
    EXPECT_TRUE(graph.m_aRandomSubsetsToGraph.host.IsEmpty());
    EXPECT_EQ(graph.m_Look.user.nScrollingSubsets, 2);

    Open(CQP_bPOINTSPAGE);
    Click(1553);
    for (const int point : {1, 3}) SendMessageW(Item(1554), LB_SETSEL, TRUE, point);
    Press(IDOK);
    EXPECT_EQ(graph.m_pPointsShown->GetSize(), 2);
}

TEST_F(CustomizeTest, FontFacesStandInTheListOnce)
{
    Create(CQO_GRAPH);
    Open(CQP_bFONTPAGE);
    std::vector<std::wstring> faces(std::size_t(SendMessageW(Item(1009), CB_GETCOUNT, 0, 0)), std::wstring(LF_FACESIZE, L'\0'));
    ASSERT_GT(faces.size(), 1u);
    for (std::size_t n = 0; n < faces.size(); ++n) SendMessageW(Item(1009), CB_GETLBTEXT, n, LPARAM(faces[n].data()));
    EXPECT_EQ(std::ranges::adjacent_find(faces), faces.end());
}

// A message box runs a loop of its own, in which the host goes on.
TEST_F(CustomizeTest, ChartGoesWhileAPageAsks)
{
    Create(CQO_GRAPH);
    CQnset(m_hChart, CQP_bCLOSEDIALOGONDEACTIVATE, 1);
    Open(CQP_bPOINTSPAGE);
    Click(1553); // selected, but none is
    static int s_hChart;
    s_hChart = 0;
    SetTimer(nullptr, 0, 100, [](HWND, UINT, UINT_PTR id, DWORD) CALLBACK {
        if (s_hChart) CQdestroy(s_hChart);
        PostMessageW(FindWindowW(L"#32770", L"Error"), WM_COMMAND, IDOK, 0);
        KillTimer(nullptr, id);
    });
    Press(kApply);
    EXPECT_TRUE(Sheet()) << "its own box is no other window";
    EXPECT_TRUE(Item(1553)) << "the page stays";

    s_hChart = std::exchange(m_hChart, 0);
    SetTimer(nullptr, 0, 100, [](HWND, UINT, UINT_PTR id, DWORD) CALLBACK {
        KillTimer(nullptr, id);
        CQdestroy(s_hChart);
    });
    const HWND sheet = GetActiveWindow();
    SendMessageW(GetDlgItem(sheet, kApply), BM_CLICK, 0, 0);
    EXPECT_FALSE(IsWindow(sheet));
}

TEST_F(CustomizeTest, ColorsOfACustomizedChartCanBeTakenBack)
{
    Create(CQO_GRAPH);
    CQnset(m_hChart, CQP_bEDITINITIALVALUES, 0);
    const AreaColors before = Chart().m_Look.host.Colors;
    Open(CQP_bCOLORPAGE);
    Click(205);                                        // graph background
    SendMessageW(Item(415), WM_LBUTTONDOWN, 0, 0);     // red
    SendMessageW(Item(415), WM_LBUTTONUP, 0, 0);
    EXPECT_EQ(Chart().m_Colors.crGraphBack, Rgb(255, 0, 0)) << "at once";
    EXPECT_EQ(Chart().m_Look.host.Colors.crGraphBack, before.crGraphBack);
    Click(425); // medium, line
    EXPECT_EQ(Chart().m_nQuickStyle, 7);
    EXPECT_NE(Chart().m_Colors.crDeskBack, before.crDeskBack);
    Press(kOriginal);
    EXPECT_EQ(Chart().m_Colors.crDeskBack, before.crDeskBack);
    EXPECT_EQ(Chart().m_Colors.crGraphBack, before.crGraphBack);
}

// The Tab key passes over the palette; arrow keys choose from it.
TEST_F(CustomizeTest, SwatchesByKey)
{
    Create(CQO_GRAPH);
    CQnset(m_hChart, CQP_nSUBSETS, 2);
    Redraw();
    Open(CQP_bSTYLEPAGE);
    SendMessageW(Item(1638), LB_SETCURSEL, 1, 0);
    SendMessageW(Page(), WM_COMMAND, MAKEWPARAM(1638, LBN_SELCHANGE), 0);
    const COLORREF before = Chart().m_aSubsetColors.GetAt(1);
    SetFocus(Item(403));
    EXPECT_EQ(Chart().m_aSubsetColors.GetAt(1), before);
    SendMessageW(Item(403), WM_KEYDOWN, VK_LEFT, 0);
    EXPECT_EQ(GetFocus(), Item(418)) << "within the palette";
    EXPECT_EQ(Chart().m_aSubsetColors.GetAt(1) & 0xFFFFFF, RGB(192, 192, 192));
    SendMessageW(Item(418), WM_KEYDOWN, VK_DOWN, 0);
    EXPECT_EQ(GetFocus(), Item(410));
}

TEST_F(CustomizeTest, SlicesOfAPie)
{
    Create(CQO_PIECHART);
    CQnset(m_hChart, CQP_bEDITINITIALVALUES, 0);
    Open(CQP_bPLOTPAGE);
    Click(1528); // explode
    SendMessageW(Item(1524), LB_SETSEL, TRUE, 2);
    SendMessageW(Page(), WM_COMMAND, MAKEWPARAM(1524, LBN_SELCHANGE), 0);
    Press(IDOK);
    auto& pie = As<PieChart>();
    EXPECT_EQ(pie.m_nSliceMode.inForce, 1);
    ASSERT_EQ(pie.m_aExplodedSlices.GetSize(), 1);
    EXPECT_EQ(pie.m_aExplodedSlices.GetAt(0), 2u);
    Open(CQP_bPLOTPAGE);
    EXPECT_TRUE(SendMessageW(Item(1524), LB_GETSEL, 2, 0));
}
