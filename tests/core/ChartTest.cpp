#include "charts/graph/Graph.h"
#include "charts/pgraph/PGraph.h"
#include "charts/pie/PieChart.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "core/Module.h"
#include "tests/Imports.h"

#include <gtest/gtest.h>

namespace {

template <class T> struct CReady : T {
    CReady() { this->SetDefaults(); }
};

DWORD WINAPI GetFrenchSetting(LPCWSTR, LPCWSTR pszKey, LPCWSTR pszDefault, LPWSTR pszText, DWORD nSize)
{
    lstrcpynW(pszText, std::wstring_view(pszKey) == L"sThousand" ? L"\x202F" : pszDefault, int(nSize));
    return DWORD(lstrlenW(pszText));
}

} // namespace

TEST(Chart, ReinitializeRepairsWhatAHostMayHaveSet)
{
    CReady<PieChart> pie;
    pie.m_nSubsets = 0;
    pie.m_nPoints = INT_MAX;
    pie.m_Look.host.nDataShadows = 7;
    pie.m_Look.user.nDataShadows = 2;
    pie.m_aSubsetLabels.SetFromBuffer(L"A\tB", 2);
    pie.m_aPointLabels.SetFromBuffer(L"1\t2\t3\t4\t5\t6", 6);
    pie.m_aShownSubsets = {9, 9, 9};
    pie.RBaseEnt::Reinitialize();
    EXPECT_EQ(1, pie.m_nSubsets);
    EXPECT_LE(pie.m_nPoints, 1 << 24);
    EXPECT_EQ(1, pie.m_Look.host.nDataShadows);
    EXPECT_EQ(2, pie.m_Look.user.nDataShadows);
    EXPECT_EQ(L"A", pie.m_aSubsetLabels.GetAt(0));
    EXPECT_EQ(L"Subset 2", pie.m_aSubsetLabels.GetAt(1));
    EXPECT_EQ(6, pie.m_aPointLabels.GetSize()) << "only a graph cuts its point labels";
    EXPECT_EQ(0u, pie.m_aShownSubsets.GetAt(0));
}

TEST(Chart, TheUsersCopiesAreInForceOnlyWhenCustomized)
{
    CReady<Graph> chart;
    chart.m_Look.user.nNumericPrecision = 9;
    chart.m_Look.user.nViewingStyle = 2;
    chart.m_Look.user.MonoColors.crDeskBack = Rgb(1, 2, 3);
    chart.RBaseEnt::ReinitializeCustoms();
    EXPECT_EQ(3, chart.Look().nNumericPrecision);
    EXPECT_EQ(Rgb(255, 255, 255), chart.m_Colors.crDeskBack);

    chart.m_bCustomized = 1;
    chart.RBaseEnt::ReinitializeCustoms();
    EXPECT_EQ(1, chart.Look().nNumericPrecision) << "no chart has 9 decimals";
    EXPECT_EQ(Rgb(1, 2, 3), chart.m_Colors.crDeskBack);
    EXPECT_TRUE(chart.m_bMonoWithSymbols);
}

TEST(UserSettings, ThousandsAreSetApartByABlankThatAllFontsHave)
{
    App().m_hInstance = GetModuleHandleW(nullptr);
    {
        const CReplacedImport french(FindImport(App().m_hInstance, "GetProfileStringW"), GetFrenchSetting);
        App().InitInstance();
    }
    EXPECT_STREQ(App().m_Regional.sThousand, L"\xA0");
    App().InitInstance();
}

TEST(QuickStyles, PicturesGiveWayToTheNextStyle)
{
    CReady<PGraph> chart;
    chart.m_bBitmapGradientMode = 1;
    chart.ApplyQuickStyle(3);
    EXPECT_EQ(2, chart.m_aGraphBackground[15].nBitmapStyle);
    chart.ApplyQuickStyle(1);
    EXPECT_EQ(0, chart.m_aGraphBackground[15].nBitmapStyle);
    EXPECT_EQ(11, chart.m_aGraphBackground[15].nGradientStyle) << "a round gradient for a round chart";
    EXPECT_TRUE(chart.m_Render.bDarkTextShadows);
    chart.ApplyQuickStyle(13);
    EXPECT_EQ(1, chart.m_nQuickStyle);
    chart.m_bBitmapGradientMode = 0;
    chart.ApplyQuickStyle(11);
    EXPECT_EQ(Rgb(60, 60, 60), chart.m_Look.host.Colors.crGraphBack);
    EXPECT_EQ(1, chart.m_nBorderStyle);
    EXPECT_FALSE(chart.m_Render.bDarkTextShadows);
}
