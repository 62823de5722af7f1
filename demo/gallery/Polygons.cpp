/*
 * Builds a sphere from four-cornered polygons for a 3D chart and clears away axes, axis titles and
 * legend around it. Globe gathers the polygons in one vector before handing them over, and the
 * theme entry ties it to a name, a chart kind and a size.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

#include <numbers>

namespace {

// A globe that the host builds itself: bands of latitude, divided by meridians
void Globe(int hChart)
{
    constexpr int kBands = 18, kSlices = 36;
    constexpr double kRadius = 9.5;
    const auto place = [&](CQPOLYGON& polygon, int corner, int band, int slice) {
        // Band 0 is the north pole and band 18 the south pole, in steps of 10 degrees, with Y as
        // the polar axis. At a pole the cosine is practically 0, so two corners meet and the quad
        // becomes a triangle.
        const double north = std::numbers::pi * (0.5 - double(band) / kBands), east = 2 * std::numbers::pi * slice / kSlices;
        polygon.afCorner[corner][0] = float(kRadius * std::cos(north) * std::sin(east));
        polygon.afCorner[corner][1] = float(kRadius * std::sin(north));
        polygon.afCorner[corner][2] = float(kRadius * std::cos(north) * std::cos(east));
    };
    std::vector<CQPOLYGON> polygons;
    for (int band = 0; band < kBands; ++band)
        for (int slice = 0; slice < kSlices; ++slice) {
            CQPOLYGON polygon{};
            polygon.nCorners = 4;
            // The corners go round the edge, so that the sides do not cross.
            place(polygon, 0, band, slice);
            place(polygon, 1, band + 1, slice);
            place(polygon, 2, band + 1, slice + 1);
            place(polygon, 3, band, slice + 1);
            // Counted from the nearer pole: bands 0 and 17 give 0, bands 8 and 9 give 4, the last
            // colour. More than 20 bands would index past the array.
            const int climate = std::min(band, kBands - 1 - band) / 2;
            constexpr COLORREF kColors[]{Color(235, 240, 245), Color(120, 160, 190), Color(90, 150, 100), Color(190, 170, 90), Color(60, 130, 70)};
            polygon.crColor = kColors[climate];
            polygons.push_back(polygon);
        }
    Set(hChart, CQP_nPOLYMODE, 3);
    SetList(hChart, CQP_structPOLYGONS, polygons);
    SetTitles(hChart, L"Climates", L"from pole to pole");
    for (const unsigned title : {CQP_szXAXISLABEL, CQP_szYAXISLABEL, CQP_szZAXISLABEL}) Set(hChart, title, L"");
    Set(hChart, CQP_nPLOTTINGMETHOD, 2);
    Set(hChart, CQP_nVIEWELEVATION, 12);
    Set(hChart, CQP_bSHOWLEGEND, 0);
    Set(hChart, CQP_nSHOWBOUNDINGBOX, 1);
    Set(hChart, CQP_bSHOWANGLETEXT, 0);
    Set(hChart, CQP_nGRIDLINECONTROL, 3);
    for (const unsigned style : {CQP_nXAXISSTYLE, CQP_nYAXISSTYLE, CQP_nZAXISSTYLE}) Set(hChart, style, 5); // hidden
}

const Theme theme{{L"surface-own-polygons", CQO_SGRAPH3D, {480, 480}, Globe}};

} // namespace
