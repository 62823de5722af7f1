#include "axes/TickLabel.h"

#include "axes/BaseGrph.h"
#include "core/Arithmetic.h"
#include "render/Fonts.h"

TickLabel MeasureTickLabel(BaseGrph& chart, const LogLabel& text, int nHeight, int nWidth, bool bUpright)
{
    TickLabel label;
    const auto add = [&](const std::wstring& piece, bool raised = false) {
        if (piece.empty()) return;
        const float size = raised ? 0.8f : 1.0f; // an exponent has some air around it
        const int width = MeasureTextWidth(chart, {Scale(nHeight, size), Scale(nWidth, size), chart.Look().LabelFont, piece});
        label.aPieces.push_back({piece, raised, bUpright ? Scale(width, chart.m_Picture.fPixelAspect) : width});
        label.nLength += label.aPieces.back().nLength;
    };
    add(text.strPrefix);
    add(text.strText);
    add(text.strExponent, true);
    add(text.strSuffix);
    return label;
}
