#include "core/OwnerDrawMenu.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

TEST(OwnerDrawMenu, DrawsARaisedBoxAndLeavesTheContextAsItWas)
{
    COwnerDrawMenu menu;
    MEASUREITEMSTRUCT size{};
    size.itemData = ULONG_PTR(L"12.5, 340");
    menu.MeasureItem(size);
    EXPECT_GT(size.itemWidth, size.itemHeight);

    NONCLIENTMETRICSW metrics{}; // a scaled display
    metrics.cbSize = sizeof metrics;
    SystemParametersInfoW(SPI_GETNONCLIENTMETRICS, sizeof metrics, &metrics, 0);
    NONCLIENTMETRICSW large = metrics;
    large.lfMenuFont.lfHeight = -40;
    SystemParametersInfoW(SPI_SETNONCLIENTMETRICS, sizeof large, &large, 0);
    MEASUREITEMSTRUCT scaled{};
    scaled.itemData = size.itemData;
    menu.MeasureItem(scaled);
    SystemParametersInfoW(SPI_SETNONCLIENTMETRICS, sizeof metrics, &metrics, 0);
    EXPECT_GT(scaled.itemWidth, 2 * size.itemWidth);

    const Canvas canvas(100, 40);
    SetTextColor(canvas, RGB(1, 2, 3));
    const HGDIOBJ hPen = GetCurrentObject(canvas, OBJ_PEN);
    DRAWITEMSTRUCT item{};
    item.hDC = canvas;
    item.rcItem = {10, 10, 90, 30};
    item.itemData = size.itemData;
    menu.DrawItem(item);
    const RECT box = canvas.Inked();
    EXPECT_EQ(box.left, 9);
    EXPECT_EQ(box.bottom, 31);
    EXPECT_EQ(canvas.At(11, 20), COLORREF(RGB(255, 255, 255)));
    EXPECT_EQ(canvas.At(89, 20), COLORREF(RGB(128, 128, 128)));
    EXPECT_EQ(GetTextColor(canvas), COLORREF(RGB(1, 2, 3)));
    EXPECT_EQ(GetTextAlign(canvas), UINT(TA_LEFT | TA_TOP));
    EXPECT_EQ(GetCurrentObject(canvas, OBJ_PEN), hPen);
}
