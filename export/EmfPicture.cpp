#include "export/EmfPicture.h"

#include "core/Arithmetic.h"
#include "export/DibImage.h"
#include "export/ExportPass.h"
#include "export/OutputSize.h"
#include "export/Printer.h"
#include "render/Backgrounds.h"
#include "render/GdiPlayer.h"
#include "render/GdiplusPlayer.h"

#include <cstddef>
#include <cstring>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

constexpr int kMost = 32767; // coordinates of a picture have 16 bits
constexpr int kPlusKind = 3;

// What the header says of the device. A player scales by it: the frame measures so many of the device's
// pixels, and the picture is drawn to fill them.
struct Device {
    SIZE pixels, millimeters;
    RECT frame; // 0.01 mm

    SIZE FrameInPixels() const
    {
        const auto scale = [](LONG length, LONG pixels, LONG millimeters) { return int(std::lround(double(length) * pixels / (100.0 * millimeters))); };
        return {scale(frame.right, pixels.cx, millimeters.cx), scale(frame.bottom, pixels.cy, millimeters.cy)};
    }
};

Device MakeDevice(HDC hReference, const COutputSize& size, const SIZE& dpi, bool bOwnResolution)
{
    Device device{};
    if (bOwnResolution) {
        const auto length = [](int pixels, int perInch) { return std::max(ToInt(double(25.4f) * pixels / perInch * 100), 1); };
        device.frame = {0, 0, length(size.nWidth, dpi.cx), length(size.nHeight, dpi.cy)};
        device.pixels = {size.nWidth, size.nHeight};
        device.millimeters = {std::max(device.frame.right / 100, 1L), std::max(device.frame.bottom / 100, 1L)};
        return device;
    }
    device.pixels = {GetDeviceCaps(hReference, HORZRES), GetDeviceCaps(hReference, VERTRES)};
    device.millimeters = {GetDeviceCaps(hReference, HORZSIZE), GetDeviceCaps(hReference, VERTSIZE)};
    if (!device.pixels.cx || !device.pixels.cy || !device.millimeters.cx || !device.millimeters.cy) return {};
    device.frame = {0, 0, MulDiv(size.nWidth, 100 * device.millimeters.cx, device.pixels.cx), MulDiv(size.nHeight, 100 * device.millimeters.cy, device.pixels.cy)};
    return device;
}

void WriteHeader(std::vector<BYTE>& bits, const Device& device, const SIZE& dpi)
{
    ENHMETAHEADER header;
    if (bits.size() < sizeof header) return;
    std::memcpy(&header, bits.data(), sizeof header);
    header.rclFrame.right = device.frame.right;
    header.rclFrame.bottom = device.frame.bottom;
    header.szlDevice = device.pixels;
    header.szlMillimeters = device.millimeters;
    header.szlMicrometers = {device.millimeters.cx * 1000, device.millimeters.cy * 1000};
    std::memcpy(bits.data(), &header, sizeof header);

    constexpr std::size_t kPlusMark = 120, kPlusDpi = 144; // in the comment behind the header
    const LONG resolution[] = {dpi.cx, dpi.cy};
    if (bits.size() >= kPlusDpi + sizeof resolution && !std::memcmp(bits.data() + kPlusMark, "EMF+", 4)) std::memcpy(bits.data() + kPlusDpi, resolution, sizeof resolution);
}

// Bitmaps are drawn as they are stored meanwhile.
class CEmfBackground {
public:
    explicit CEmfBackground(RBaseEnt& chart) : m_bFlag(chart.m_ExportPass.bEmfBackgroundPass) { m_bFlag = 1; }
    ~CEmfBackground() { m_bFlag = 0; }
    CEmfBackground(const CEmfBackground&) = delete;
    CEmfBackground& operator=(const CEmfBackground&) = delete;

private:
    int& m_bFlag;
};

std::vector<BYTE> TakeBits(HENHMETAFILE hPicture)
{
    if (!hPicture) return {};
    std::vector<BYTE> bits(GetEnhMetaFileBits(hPicture, 0, nullptr));
    const bool done = !bits.empty() && GetEnhMetaFileBits(hPicture, UINT(bits.size()), bits.data()) == bits.size();
    DeleteEnhMetaFile(hPicture);
    return done ? bits : std::vector<BYTE>();
}

// As on the screen, where hatches repeat every eight pixels.
int HatchStep(const COutputSize& size)
{
    constexpr int kScreenDpi = 96;
    return std::max(8 * size.nDpi / kScreenDpi, 1);
}

std::vector<BYTE> RecordGdi(RBaseEnt& chart, HDC hReference, HMETAFILE hPicture, const COutputSize& size, const Device& device, bool bBackground)
{
    const SIZE fill = device.FrameInPixels();
    RECT frame{0, 0, MulDiv(fill.cx, 100 * GetDeviceCaps(hReference, HORZSIZE), std::max(GetDeviceCaps(hReference, HORZRES), 1)),
               MulDiv(fill.cy, 100 * GetDeviceCaps(hReference, VERTSIZE), std::max(GetDeviceCaps(hReference, VERTRES), 1))};
    const HDC hDC = CreateEnhMetaFileW(hReference, nullptr, &frame, nullptr);
    if (!hDC) return {};
    if (bBackground) {
        const CEmfBackground background(chart);
        DrawBackgroundImage(chart, hDC, {0, 0, fill.cx, fill.cy}, {size.nWidth, size.nHeight});
    }
    SetMapMode(hDC, MM_ANISOTROPIC);
    SetWindowExtEx(hDC, size.nWidth, size.nHeight, nullptr);
    SetViewportExtEx(hDC, fill.cx, fill.cy, nullptr);
    {
        RenderSettings settings = GetPlayerSettings(chart);
        settings.bAntiAliasedText = 0; // GDI+ writes nothing into such a recording
        const CSaveDC saved(hDC);
        GdiPlayer player(hDC, settings, HatchStep(size));
        DecodeMetafile(hPicture, player);
    }
    return TakeBits(CloseEnhMetaFile(hDC));
}

std::vector<BYTE> RecordGdiplus(RBaseEnt& chart, HDC hReference, HMETAFILE hPicture, const COutputSize& size, bool bBackground)
{
    const CDC memory(CreateCompatibleDC(hReference));
    const CBitmap reach(CreateBitmap(size.nWidth, size.nHeight, 1, 1, nullptr)); // what the player may draw on
    const CSelect select(memory, reach);
    const RectF frame(0, 0, float(size.nWidth), float(size.nHeight));
    GdipImage image;
    if (GdipRecordMetafile(hReference, EmfTypeEmfPlusOnly, &frame, MetafileFrameUnitPixel, nullptr, GdipInto(image)) != Ok) return {};
    {
        GdipGraphics graphics;
        if (GdipGetImageGraphicsContext(image.get(), GdipInto(graphics)) != Ok) return {};
        GdipSetPageUnit(graphics.get(), UnitPixel);
        if (bBackground) {
            const CEmfBackground background(chart);
            DrawBitmapsAndGradients(chart, nullptr, {0, 0, size.nWidth, size.nHeight}, graphics.get());
        }
        GdiplusPlayer player(memory, std::move(graphics), GetPlayerSettings(chart), HatchStep(size));
        DecodeMetafile(hPicture, player);
    }
    HENHMETAFILE picture = nullptr;
    GdipGetHemfFromMetafile(static_cast<GpMetafile*>(image.get()), &picture);
    return TakeBits(picture);
}

} // namespace

std::vector<BYTE> RenderEmf(RBaseEnt& chart, const SIZE& asked, const EmfOptions& options)
{
    const float ratio = float(asked.cx) / float(asked.cy);
    if (asked.cx < 1 || asked.cy < 1 || !(ratio >= 0.1f && ratio <= 10.0f)) return {};
    const COutputSize size = SizeToPixels(chart, asked);
    if (size.nWidth < 1 || size.nHeight < 1 || size.nWidth > kMost || size.nHeight > kMost) return {};
    const SIZE dpi{size.nDpi, !chart.m_Export.nDpi && chart.m_ExportPass.nRenderDpiX && chart.m_ExportPass.nRenderDpiY ? chart.m_ExportPass.nRenderDpiY : size.nDpi};

    const bool plus = options.nKind == kPlusKind;
    CExportPass pass(chart, plus ? CExportPass::emfPlus : CExportPass::emf);
    const HMETAFILE picture = pass.Render(size.nWidth, size.nHeight);
    if (!picture) return {};

    const CWindowDC own(chart.GetSafeHwnd());
    CDevMode settings;
    std::optional<PrinterNames> printer;
    if (options.nReference > 1 && (printer = FindDefaultPrinter())) {
        settings = CDevMode(printer->strName);
        settings.SetOrientation(2);
        if (settings) settings->dmPrintQuality = settings->dmYResolution = short(chart.m_Export.nDpi);
    }
    const CDC printerDC = settings ? OpenPrinterDC(*printer, settings) : CDC();
    const HDC reference = printerDC ? HDC(printerDC) : HDC(own);
    const Device device = MakeDevice(reference, size, dpi, options.nReference == 0);
    if (!device.frame.right || !device.frame.bottom) return {};
    std::vector<BYTE> bits = plus ? RecordGdiplus(chart, reference, picture, size, options.bBackground)
                                  : RecordGdi(chart, reference, picture, size, device, options.bBackground);
    if (options.nReference == 0) WriteHeader(bits, device, dpi);
    return bits;
}
