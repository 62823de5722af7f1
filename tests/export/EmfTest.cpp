#include "core/ChartTypes.h"
#include "core/Export.h"
#include "export/ChartBitmap.h"
#include "export/EmfPicture.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

#include <cstring>

namespace {

constexpr SIZE kPixels{480, 320}, kLength{12700, 8467}; // the same at 96 dpi

// A chart without a window, with what is hard to pass on: translucent areas and dotted lines.
class EmfChart {
public:
    explicit EmfChart(unsigned nType, int nMode) : m_hChart(0)
    {
        const RECT place{0, 0, kPixels.cx, kPixels.cy};
        m_hChart = CQcreate(nType, 0, &place, nullptr, 1);
        CQnset(m_hChart, CQP_nRENDERMODE, nMode);
        CQnset(m_hChart, CQP_nPLOTTINGMETHOD, CQPM_AREA);
        CQnset(m_hChart, CQP_nGRIDSTYLE, 2);
        const COLORREF colors[] = {0x800000C0, 0x8000A000, 0x80C00000, 0x8000A0E0};
        CQvsetW(m_hChart, CQP_dwaSUBSETCOLORS, colors, 4);
        CQreinitialize(m_hChart);
    }
    ~EmfChart() { CQdestroy(m_hChart); }
    EmfChart(const EmfChart&) = delete;
    EmfChart& operator=(const EmfChart&) = delete;

    operator int() const { return m_hChart; }
    RBaseEnt& Get() const { return *App().m_Charts.Find(m_hChart); }

private:
    int m_hChart;
};

template <class Visit> void VisitRecords(const std::vector<BYTE>& bits, Visit visit)
{
    EMR head;
    for (std::size_t at = 0; at < bits.size(); at += head.nSize) {
        std::memcpy(&head, bits.data() + at, sizeof head);
        ASSERT_TRUE(head.nSize >= sizeof head && head.nSize <= bits.size() - at);
        visit(head.iType, bits.data() + at);
    }
}

struct Difference {
    double places = 0; // share of those, of 4 x 4 pixels, that have another colour
    double shade = 0;  // between the two pictures as a whole, of 255
};

// What a picture played by GDI has unlike the chart's own.
Difference Compare(const std::vector<BYTE>& bits, const CRgbBitmap& own)
{
    const HENHMETAFILE picture = SetEnhMetaFileBits(UINT(bits.size()), bits.data());
    Canvas canvas(kPixels.cx, kPixels.cy);
    const RECT frame{0, 0, kPixels.cx, kPixels.cy};
    PlayEnhMetaFile(canvas, picture, &frame);
    DeleteEnhMetaFile(picture);
    constexpr int side = 4;
    const double places = kPixels.cx * kPixels.cy / double(side * side);
    Difference difference;
    for (int top = 0; top < kPixels.cy; top += side)
        for (int left = 0; left < kPixels.cx; left += side) {
            int red = 0, green = 0, blue = 0;
            for (int y = top; y < top + side; ++y)
                for (int x = left; x < left + side; ++x) {
                    const COLORREF cr = canvas.At(x, y);
                    const BYTE* const pixel = own.GetRow(y) + 3 * x;
                    red += GetRValue(cr) - pixel[2];
                    green += GetGValue(cr) - pixel[1];
                    blue += GetBValue(cr) - pixel[0];
                }
            difference.places += std::max({std::abs(red), std::abs(green), std::abs(blue)}) > 40 * side * side;
            difference.shade += (red + green + blue) / double(3 * side * side);
        }
    return {difference.places / places, std::abs(difference.shade) / places};
}

} // namespace

TEST(Emf, ShowsTheChartAsTheScreenDoes)
{
    for (const auto& [type, window, create] : ChartTypes())
        for (const int kind : {0, 1, 2}) {
            const EmfChart chart(type, kind ? 2 : 1);
            const std::optional<CRgbBitmap> own = RenderRgbBitmap(chart.Get(), kPixels.cx, kPixels.cy);
            for (const int dpi : {96, 600}) {
                SCOPED_TRACE("type " + std::to_string(type) + ", kind " + std::to_string(kind) + ", " + std::to_string(dpi) + " dpi");
                chart.Get().m_Export.nDpi = dpi;
                const Difference difference = Compare(RenderEmf(chart.Get(), kLength, {kind, 0, true}), *own);
                EXPECT_LT(difference.places, dpi == 96 ? 0.02 : 0.15); // layout moves things by a pixel
                EXPECT_LT(difference.shade, 2.5);
            }
        }
}

// Hosts whose charts know no translucent colours often leave the alpha byte out.
TEST(Emf, ColorsWithoutAlphaAreSeen)
{
    for (const unsigned type : {CQO_GRAPH, CQO_PIECHART}) {
        const EmfChart chart(type, 1);
        for (const int kind : {0, 1}) {
            chart.Get().m_Export.nDpi = 96;
            chart.Get().m_aSubsetColors.SetAt(0, 0x0000FF);
            const std::vector<BYTE> bits = RenderEmf(chart.Get(), kLength, {kind, 0, true});
            const HENHMETAFILE picture = SetEnhMetaFileBits(UINT(bits.size()), bits.data());
            Canvas canvas(kPixels.cx, kPixels.cy);
            const RECT frame{0, 0, kPixels.cx, kPixels.cy};
            PlayEnhMetaFile(canvas, picture, &frame);
            DeleteEnhMetaFile(picture);
            int red = 0;
            for (const std::uint32_t pixel : canvas.Pixels()) red += (pixel >> 16) > 200 && (pixel & 0xFF) < 100;
            EXPECT_GT(red, 500) << "type " << type << ", kind " << kind;
        }
    }
}

// They lose arcs that end where they begin, what is in two clips with a common edge, and what is in a clip with parts
// cut out.
TEST(Emf, HasOnlyWhatDrawingProgramsPlay)
{
    for (const auto& [type, window, create] : ChartTypes())
        for (const int kind : {0, 1, 2}) {
            SCOPED_TRACE("type " + std::to_string(type) + ", kind " + std::to_string(kind));
            const EmfChart chart(type, 1);
            CQnset(chart, CQP_bNOPLOTCLIP, 0);
            CQnset(chart, CQP_bSHOWANNOTATIONS, 1);
            CQnset(chart, CQP_bANNOTATIONSONSURFACES, 1);
            const double place = 2;
            for (const unsigned list : {CQP_daGRAPHANNOTATIONX, CQP_daGRAPHANNOTATIONY, CQP_daGRAPHANNOTATIONZ}) CQvsetW(chart, list, &place, 1);
            const int circle = 3;
            CQvsetW(chart, CQP_naGRAPHANNOTATIONTYPE, &circle, 1);
            CQreinitialize(chart);
            std::vector<std::vector<RECTL>> clips(1); // by saved context
            VisitRecords(RenderEmf(chart.Get(), kLength, {kind, 0, true}), [&](DWORD type, const BYTE* record) {
                EXPECT_NE(type, DWORD(EMR_EXCLUDECLIPRECT));
                if (type == EMR_SAVEDC) clips.push_back(clips.back());
                if (type == EMR_RESTOREDC) clips.pop_back();
                if (type == EMR_ARC) {
                    const auto& arc = *reinterpret_cast<const EMRARC*>(record);
                    EXPECT_TRUE(arc.ptlStart.x != arc.ptlEnd.x || arc.ptlStart.y != arc.ptlEnd.y);
                }
                if (type != EMR_INTERSECTCLIPRECT) return;
                const RECTL clip = reinterpret_cast<const EMRINTERSECTCLIPRECT*>(record)->rclClip;
                for (const RECTL& outer : clips.back()) EXPECT_TRUE(outer.left != clip.left && outer.top != clip.top && outer.right != clip.right && outer.bottom != clip.bottom);
                clips.back().push_back(clip);
            });
        }
}

TEST(Emf, RecordsAgreeWithTheHeader)
{
    const EmfChart chart(CQO_GRAPH, 1);
    for (const int kind : {0, 1, 2, 3}) {
        SCOPED_TRACE(kind);
        const std::vector<BYTE> bits = RenderEmf(chart.Get(), kLength, {kind, 0, true});
        ENHMETAHEADER header;
        std::memcpy(&header, bits.data(), sizeof header);
        const double unit = 100.0 * header.szlMillimeters.cx / header.szlDevice.cx; // 0.01 mm
        int texts = 0, figures = 0, plusFlags = -1;
        DWORD last = 0;
        VisitRecords(bits, [&](DWORD type, const BYTE* record) {
            last = type;
            figures += type == EMR_POLYGON16 || type == EMR_POLYLINE16 || type == EMR_RECTANGLE;
            if (type == EMR_GDICOMMENT && plusFlags < 0 && !std::memcmp(record + 12, "EMF+", 4)) plusFlags = record[18];
            if (type != EMR_EXTTEXTOUTW) return;
            ++texts;
            EMREXTTEXTOUTW text;
            std::memcpy(&text, record, sizeof text);
            EXPECT_NEAR(text.exScale / unit, 1, 0.01);
            EXPECT_NEAR(text.eyScale / unit, 1, 0.01);
        });
        EXPECT_EQ(last, DWORD(EMR_EOF));
        EXPECT_EQ(texts > 0, kind < 3);
        EXPECT_EQ(figures > 0, kind < 3);
        EXPECT_EQ(plusFlags, kind < 2 ? -1 : kind == 2 ? 1 : 0); // says whether there are plain records too
    }
}
