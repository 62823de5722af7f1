#include "props/PropertyTable.h"

#include "include/cqplot.h"

#include <vector>

namespace {

constexpr unsigned kFirstId = 2000;

// Rows by id. A chart type's own rows stand before the common ones.
class CPropertyIndex {
public:
    explicit CPropertyIndex(std::initializer_list<std::span<const Property>> tables)
    {
        for (const auto& table : tables)
            for (const Property& property : table) {
                const unsigned place = property.nId - kFirstId;
                if (place >= m_a.size()) m_a.resize(place + 1);
                m_a[place] = &property;
            }
    }
    const Property* Find(unsigned nId) const { return nId - kFirstId < m_a.size() ? m_a[nId - kFirstId] : nullptr; }

private:
    std::vector<const Property*> m_a;
};

} // namespace

const Property* FindProperty(const RBaseEnt& chart, unsigned nId)
{
    static const CPropertyIndex graphs{ChartProperties(), GraphProperties()};
    static const CPropertyIndex pies{ChartProperties(), PieProperties()};
    static const CPropertyIndex surfaces{ChartProperties(), SurfaceProperties()};
    switch (chart.m_wObjectType) {
    case CQO_PIECHART: return pies.Find(nId);
    case CQO_SGRAPH3D: return surfaces.Find(nId);
    default: return graphs.Find(nId);
    }
}

bool HoldsTexts(const RBaseEnt& chart, unsigned nId)
{
    const Property* const property = FindProperty(chart, nId);
    return property && property->place.kind == FieldKind::texts;
}

int TickAxis(const RBaseEnt& c)
{
    return c.IsType(CQO_PGRAPH) ? 0 : Axis(c);
}

int Background(const RBaseEnt& c)
{
    return c.IsType(CQO_GRAPH) || c.IsType(CQO_SGRAPH) ? Axis(c) : 0;
}
