#include "render/TextSize.h"

#include "core/Arithmetic.h"

namespace {

// Settings outside a table, negative ones too, take its last entry.
template <std::size_t N> double Step(const std::array<float, N>& steps, int nSetting)
{
    return steps[std::min(std::size_t(unsigned(nSetting)), N - 1)];
}

} // namespace

TextSize FixedTextRule::Find(int nSetting, const SizeSteps& aPartsOfInch) const
{
    static constexpr std::array<float, 6> partsOfPicture{0.039581f, 0.027988f, 0.0197906f, 0.013994f, 0.0088506f, 0.0062583f};
    static constexpr SizeSteps pixels{8, 7, 6, 5, 4, 3, 2, 1, 0.1f};

    if (nExportWidth && !(nDpiX && nDpiY)) {
        const int height = ToInt(nLogicalWidth * Step(partsOfPicture, nSetting) * fFactor);
        return {height, ToInt(height * dShape)};
    }
    if (nExportWidth) {
        const double unitsPerPixel = double(nLogicalWidth) / nExportWidth;
        const int width = ToInt(unitsPerPixel * (nDpiX / Step(aPartsOfInch, nSetting)) * fFactor);
        return {ToInt(width / dShape * nDpiY / nDpiX), width};
    }
    double size = Step(pixels, nSetting);
    if (nWindowWidth && nLogicalWidth >= nSmallWidth) size = ToInt(nLogicalWidth * size / nWindowWidth * double(0.9f));
    const int width = ToInt(size * fFactor);
    return {ToInt(width / dShape), width};
}

int GrowingTextHeight(int nPictureSize, int nSetting, float fFactor)
{
    static constexpr std::array<float, 6> parts{0.039f, 0.028f, 0.02f, 0.014f, 0.009f, 0.006f};
    return Scale(ToInt(nPictureSize * Step(parts, nSetting)), fFactor);
}
