#include "charts/sgraph3d/TurnedPolygons.h"

#include "charts/sgraph3d/BoxFrame.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "core/Arithmetic.h"

#include <algorithm>
#include <bit>

namespace {

using Corners = std::array<Point3D, 4>;

constexpr int kBrightest = 31;

Point3D operator-(const Point3D& a, const Point3D& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
Point3D Cross(const Point3D& a, const Point3D& b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
float Dot(const Point3D& a, const Point3D& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

class Shader {
public:
    explicit Shader(const SGraph3D& chart)
        : m_light(chart.m_Light), m_bSolid(chart.HasBars() || (chart.m_Surface.bWalls && chart.m_Projection.fEyeHeight >= kFloorHeight)), m_bMirrored(chart.m_Polygons.bMirrored),
          m_eye{m_light.afViewPoint[0], m_light.afViewPoint[1] + chart.m_Projection.fEyeHeight, m_light.afViewPoint[2] - chart.m_Projection.fDepth},
          m_source{m_light.afDirection[0], m_light.afDirection[1], m_light.afDirection[2]}
    {
    }

    BYTE Find(const Corners& corners, int nCorners) const
    {
        Point3D normal = NormalAt(corners, 0);
        bool front = nCorners == 3 || Faces(corners, 0, normal);
        for (std::size_t n = 1; n < 3 && !front; ++n) { // a bent one may show a part of its front
            normal = NormalAt(corners, n);
            front = Faces(corners, n, normal);
        }
        if (!front) return m_bSolid ? 0 : BYTE(m_light.fAmbient);
        const float length = std::sqrt(Dot(normal, normal));
        const float light = length > 0 ? kBrightest * Dot(normal, m_source) / length * m_light.fFactor : 0;
        return BYTE(std::min(std::max(light, 0.0f) + m_light.fAmbient, float(kBrightest)));
    }

private:
    Point3D NormalAt(const Corners& corners, std::size_t n) const
    {
        const Point3D across = corners[(n + 2) % 4] - corners[n], along = corners[(n + 1) % 4] - corners[n];
        return m_bMirrored ? Cross(along, across) : Cross(across, along);
    }
    bool Faces(const Corners& corners, std::size_t n, const Point3D& normal) const { return Dot(normal, m_eye - corners[n]) < 0; }

    const Light3D& m_light;
    const bool     m_bSolid; // the backs of its polygons are inside; walls have no bottom
    const bool     m_bMirrored;
    const Point3D  m_eye, m_source;
};

// Bits that have the order of the number
unsigned ToKey(float value)
{
    const unsigned bits = std::bit_cast<unsigned>(value);
    return bits & 0x80000000 ? ~bits : bits | 0x80000000;
}

// What puts the polygons in order: the farthest comes first.
class DepthKeys {
public:
    explicit DepthKeys(const SGraph3D& chart)
        : m_records(chart.m_Polygons.aRecords), m_projection(chart.m_Projection), m_bBars(chart.HasBars())
    {
    }

    unsigned Of(std::size_t n) const { return ToKey(m_bBars ? OfBar(m_records[n / 6 * 6]) : OfFace(m_records[n])); }

private:
    float OfFace(const Polygon3D& record) const
    {
        Point3D sum;
        for (int i = 0; i < record.nVertexCount; ++i) {
            const float(&vertex)[3] = record.afVertex[i];
            sum = {sum.x + vertex[0], sum.y + vertex[1], sum.z + vertex[2]};
        }
        return m_projection.Turn(sum).z / float(record.nVertexCount);
    }

    // The same for all sides of a bar. From the eye along X and Z together: what hides something else on a grid has the shorter way.
    float OfBar(const Polygon3D& top) const
    {
        const auto middle = [&](int axis) { return (top.afVertex[0][axis] + top.afVertex[2][axis]) / 2; };
        return -std::fabs(middle(0) - m_projection.fSin * m_projection.fDepth) - std::fabs(middle(2) + m_projection.fCos * m_projection.fDepth);
    }

    const std::vector<Polygon3D>& m_records;
    const Projection&             m_projection;
    const bool                    m_bBars;
};

// Of equal keys the first comes first. Digit by digit: a large surface has 160,000 polygons.
TurnedPolygons Sort(const TurnedPolygons& polygons, const WorkVector<unsigned>& keys)
{
    constexpr unsigned kDigits = 2048; // 11 bits
    struct Place {
        unsigned nKey, nIndex;
    };
    WorkVector<Place> places(keys.size()), sorted(keys.size());
    for (unsigned n = 0; n < keys.size(); ++n) places[n] = {keys[n], n};
    for (const unsigned shift : {0u, 11u, 22u}) {
        std::array<unsigned, kDigits + 1> starts{};
        for (const Place& place : places) ++starts[(place.nKey >> shift) % kDigits + 1];
        for (std::size_t n = 1; n <= kDigits; ++n) starts[n] += starts[n - 1];
        for (const Place& place : places) sorted[starts[(place.nKey >> shift) % kDigits]++] = place;
        places.swap(sorted);
    }
    TurnedPolygons inOrder;
    inOrder.reserve(polygons.size());
    for (const Place& place : places) inOrder.push_back(polygons[place.nIndex]);
    return inOrder;
}

} // namespace

TurnedPolygons TurnPolygons(const SGraph3D& chart, bool bShaded)
{
    const std::vector<Polygon3D>& records = chart.m_Polygons.aRecords;
    const Projection& projection = chart.m_Projection;
    const Shader shader(chart);
    const DepthKeys depth(chart);
    TurnedPolygons polygons;
    polygons.reserve(records.size());
    WorkVector<unsigned> keys;
    if (bShaded) keys.reserve(records.size());
    const auto add = [&](int n, const Polygon3D& record) {
        TurnedPolygon polygon{{}, n, BYTE(record.nVertexCount), 1};
        Corners corners{};
        for (std::size_t i = 0; i < std::size_t(polygon.nCorners); ++i) {
            const float(&vertex)[3] = record.afVertex[i];
            corners[i] = projection.Turn({vertex[0], vertex[1], vertex[2]});
            PicturePoint pt;
            if (!projection.ToPicture(corners[i], pt)) return;
            polygon.aCorners[i] = {short(pt.x), short(pt.y)};
        }
        if (bShaded && !(polygon.nShade = shader.Find(corners, polygon.nCorners))) return;
        polygons.push_back(polygon);
        if (bShaded) keys.push_back(depth.Of(std::size_t(n)));
    };
    for (std::size_t n = 0; n < records.size(); ++n)
        if (records[n].nVertexCount) add(int(n), records[n]);
    if (bShaded) polygons = Sort(polygons, keys);
    return polygons;
}

COLORREF ShadeColor(COLORREF cr, int nShade, int nStyle)
{
    const int channels[] = {GetRValue(cr), GetGValue(cr), GetBValue(cr)};
    const bool full = *std::max_element(std::begin(channels), std::end(channels)) == 255;
    const auto lit = [&](int n) {
        if (nStyle == 0) return std::clamp(ToInt((255 - n) / 31.0 * nShade + n), 0, 255);
        const int base = Scale(n, 0.75f), bright = full ? n : Scale(n, 1.3333f);
        return base ? std::clamp(ToInt((bright - base) / 31.0 * nShade + Scale(n, 0.6f)), 0, 255) : 0;
    };
    return Rgb(lit(channels[0]), lit(channels[1]), lit(channels[2]), int(cr >> 24));
}
