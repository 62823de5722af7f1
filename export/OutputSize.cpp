#include "export/OutputSize.h"

#include "core/Arithmetic.h"
#include "core/Module.h"

bool HasUsableRatio(const SIZE& size)
{
    const float ratio = float(size.cx) / float(size.cy);
    return ratio >= 0.1f && ratio <= 10.0f;
}

bool Refuse(UINT nDiagnostic)
{
    if (nDiagnostic) DebugOutput(nDiagnostic);
    SetLastError(ERROR_INVALID_PARAMETER);
    return false;
}

COutputSize SizeToPixels(const RBaseEnt& chart, const SIZE& size)
{
    constexpr int perInch = 2540;
    const auto pixels = [](LONG length, int dpi) { return ToInt(double(float(length)) / perInch * dpi); };
    const ExportPassState& pass = chart.m_ExportPass;
    if (const int dpi = chart.m_Export.nDpi) return {pixels(size.cx, dpi), pixels(size.cy, dpi), dpi};
    if (pass.nRenderDpiX && pass.nRenderDpiY) return {pixels(size.cx, pass.nRenderDpiX), pixels(size.cy, pass.nRenderDpiY), pass.nRenderDpiX};

    // no resolution: 1000 dots an inch, and no more than a metafile can carry
    constexpr int most = 14000;
    COutputSize output{Scale(size.cx, 0.3937008f), Scale(size.cy, 0.3937008f), 1000};
    while (output.nWidth > most || output.nHeight > most) {
        output.nWidth = Scale(output.nWidth, 0.9f);
        output.nHeight = Scale(output.nHeight, 0.9f);
    }
    return output;
}
