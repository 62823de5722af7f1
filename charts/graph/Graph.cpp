#include "charts/graph/Graph.h"

#include "axes/MethodTable.h"
#include "charts/graph/GraphPass.h"
#include "include/cqplot.h"
#include "interact/PlotRepaint.h"

const CRuntimeClass Graph::classGraph{"Graph", sizeof(Graph), 1, &classBaseGrph, [] () -> CObject* { return new Graph; }};

Graph::Graph()
{
    m_wObjectType = CQO_GRAPH;
    m_nWheelMode = 1;
}

BOOL Graph::Reinitialize()
{
    LimitCounts();
    m_YData.SetSize(m_nSubsets * m_nPoints);
    return BaseGrph::Reinitialize();
}

// With the points of a histogram the counts change, and with them the axis. Dates and names of lying bars are drawn
// with the grid: in front of the data a partial picture would keep the old ones.
int Graph::ResetImage(int nMode, int nWidth, int nHeight)
{
    const bool partial = nMode == 1 || nMode == 2, namesInFront = nMode == 2 && m_bGridInFront.inForce && (m_bRotated || HasDateAxis());
    return BaseGrph::ResetImage(partial && (namesInFront || MethodOfAxis(*this, 0).IsHistogram()) ? 0 : nMode, nWidth, nHeight);
}

// The new points push the oldest ones out. Nothing is touched unless every list has its share.
int Graph::AppendData()
{
    const CAppendDataSet& data = m_AppendData;
    const CAppendShape shape{m_nSubsets, m_nPoints, data.m_nAppendCount, m_bAppendAtEnd != 0, m_bSubsetMajor != 0};
    if (!data.m_nAppendCount) return 1;
    const std::int64_t values = std::int64_t(data.m_nAppendCount) * m_nSubsets;
    const int given = m_YData.bUseDoubles ? data.m_aNewDoubleYData.GetSize() : data.m_aNewYData.GetSize();
    if (!shape.IsValid() || data.m_aNewPointLabels.GetSize() != data.m_nAppendCount || given != values) return 0;

    AppendLabels(data.m_aNewPointLabels);
    if (m_YData.bUseDoubles)
        m_YData.aDoubles.AppendPoints(data.m_aNewDoubleYData, shape);
    else
        m_YData.aFloats.AppendPoints(data.m_aNewYData, shape);
    ShowAppended(*this);
    return 1;
}

// Labels that were made up so far move along with their points.
void Graph::AppendLabels(const NCStringArray& labels)
{
    for (int n = m_aPointLabels.GetSize(); n < m_nPoints; ++n) m_aPointLabels.Add(m_aPointLabels.GetAt(n));
    m_aPointLabels.AppendPoints(labels, labels.GetSize(), m_bAppendAtEnd != 0);
    if (labels.GetSize() == m_nPoints)
        for (int n = 0; n < m_nPoints; ++n) m_aPointLabels.SetAt(n, labels.GetStringAt(n));
}

void Graph::PreparePass(const RenderPass& pass)
{
    GraphPass(*this, pass).Prepare();
}

LayoutResult Graph::LayoutPicture(const RenderPass& pass)
{
    return GraphPass(*this, pass).Layout();
}

void Graph::DrawPlot(const RenderPass& pass)
{
    GraphPass(*this, pass).DrawPlot();
}

void Graph::DrawFrame(const RenderPass& pass)
{
    GraphPass(*this, pass).DrawFrame();
}
