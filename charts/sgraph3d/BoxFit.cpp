#include "charts/sgraph3d/BoxFit.h"

#include "charts/sgraph3d/SGraph3D.h"
#include "core/Arithmetic.h"

#include <algorithm>

namespace {

constexpr float kWidest = 14.142f; // from the middle of the floor to a corner
constexpr float kNearestEye = -15.0f, kFarthestEye = -100000.0f;
constexpr int kMostAttempts = 600;

class BoxFitter {
public:
    BoxFitter(SGraph3D& chart, const BoxMargins& margins)
        : c(chart), p(chart.m_Projection),
          m_plot{chart.m_rcPlot.left + margins.nSides, chart.m_rcPlot.top, chart.m_rcPlot.right - margins.nSides, chart.m_rcPlot.bottom - std::max(chart.m_nCaptionExtent, margins.nBelow)}
    {
    }

    void Run()
    {
        StartWithElevation();
        bool lowered = false;
        for (int attempt = 0; attempt < kMostAttempts; ++attempt) {
            FindExtent();
            const bool over = m_fTop < float(m_plot.top + 2), under = m_fBottom > float(m_plot.bottom - 2);
            if (!over && !under && !IsTooWide()) break;
            if (IsTooWide() || (over && under)) {
                p.fDepth -= 0.2f;
            } else if (over) {
                p.fEyeHeight += 0.2f;
                if (lowered) break;
            } else {
                p.fEyeHeight -= 0.2f;
            }
            lowered = under && !over;
        }
        FindExtent();
        p.fOffsetY += (float(m_plot.bottom) - m_fBottom - (m_fTop - float(m_plot.top))) / 2;
    }

private:
    // The higher the eye, the flatter the box and the farther down it would stand.
    void StartWithElevation()
    {
        const Picture& picture = c.m_Picture;
        const float height = float(picture.nLogicalHeight), tilt = float(c.m_View.nElevation) / 50, level = 1 - std::fabs(tilt);
        const float distance = height * (picture.IsScalable() ? 0.8f : 0.96f) * (1 + level);
        p.fDepth = std::isfinite(p.fDepthSetting) ? std::clamp(p.fDepthSetting, kFarthestEye, kNearestEye) : kNearestEye;
        p.fScaleX = float(picture.nLogicalWidth / 2);
        p.fScaleY = height * (0.4f - 0.14f * std::fabs(tilt));
        p.fOffsetX = float((m_plot.left + m_plot.right) / 2);
        p.fOffsetY = (picture.IsScalable() ? float((m_plot.top + m_plot.bottom) / 2) : height / 2) - tilt * distance;
        p.fEyeHeight = tilt * 55;
    }

    bool IsTooWide() const { return kWidest * p.fScaleX / std::sqrt(p.fDepth * p.fDepth - 2 * 100) > float(m_plot.right - m_plot.left) / 2; }

    // From the corner nearest to the reader to the farthest one, whatever the rotation.
    void FindExtent()
    {
        m_fTop = 1e6f;
        m_fBottom = -1e6f;
        for (const float y : {-10.0f, 10.0f})
            for (const float z : {-kWidest, kWidest}) {
                PicturePoint pt;
                if (!p.ToPicture({0, y, z}, pt)) continue;
                m_fTop = std::min(m_fTop, pt.y);
                m_fBottom = std::max(m_fBottom, pt.y);
            }
    }

    SGraph3D&   c;
    Projection& p;
    const RECT  m_plot;
    float       m_fTop = 0, m_fBottom = 0;
};

} // namespace

void FitBox(SGraph3D& chart, const BoxMargins& margins)
{
    BoxFitter(chart, margins).Run();
}
