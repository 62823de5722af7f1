#include "export/EmfPicture.h"

#include "core/Arithmetic.h"
#include "export/DibImage.h"
#include "export/ExportPass.h"
#include "export/OutputSize.h"
#include "export/Printer.h"
#include "render/Backgrounds.h"
#include "render/EmfPlayer.h"
#include "render/GdiplusPlayer.h"
#include "render/Underlay.h"

#include <cstddef>
#include <cstring>
#include <span>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

constexpr int kMost = 32767; // coordinates of a picture have 16 bits
constexpr int kPlainKind = 1, kPlusKind = 3; // other numbers have both records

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

template <class Record, class Change> void ChangeRecord(BYTE* pRecord, Change change)
{
    Record record;
    std::memcpy(&record, pRecord, sizeof record);
    change(record);
    std::memcpy(pRecord, &record, sizeof record);
}

template <class Visit> void VisitRecords(std::vector<BYTE>& bits, Visit visit)
{
    EMR head;
    for (std::size_t at = 0; at + sizeof head <= bits.size(); at += head.nSize) {
        std::memcpy(&head, bits.data() + at, sizeof head);
        if (head.nSize < sizeof head || head.nSize > bits.size() - at) return;
        visit(head.iType, std::span(bits).subspan(at, head.nSize));
    }
}

void WriteHeader(std::vector<BYTE>& bits, const Device& device, const SIZE& dpi)
{
    float x = 1, y = 1; // how much larger a pixel is now
    ChangeRecord<ENHMETAHEADER>(bits.data(), [&](ENHMETAHEADER& header) {
        x = float(device.millimeters.cx) / device.pixels.cx * header.szlDevice.cx / header.szlMillimeters.cx;
        y = float(device.millimeters.cy) / device.pixels.cy * header.szlDevice.cy / header.szlMillimeters.cy;
        header.rclFrame.right = device.frame.right;
        header.rclFrame.bottom = device.frame.bottom;
        header.szlDevice = device.pixels;
        header.szlMillimeters = device.millimeters;
        header.szlMicrometers = {device.millimeters.cx * 1000, device.millimeters.cy * 1000};
    });
    VisitRecords(bits, [&](DWORD type, std::span<BYTE> record) {
        if (type != EMR_EXTTEXTOUTW || record.size() < sizeof(EMREXTTEXTOUTW)) return;
        ChangeRecord<EMREXTTEXTOUTW>(record.data(), [&](EMREXTTEXTOUTW& text) {
            text.exScale *= x; // 0.01 mm a unit
            text.eyScale *= y;
        });
    });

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

std::vector<BYTE> GetBits(const CEnhMetaFile& picture)
{
    if (!picture) return {};
    std::vector<BYTE> bits(GetEnhMetaFileBits(picture, 0, nullptr));
    const bool done = !bits.empty() && GetEnhMetaFileBits(picture, UINT(bits.size()), bits.data()) == bits.size();
    return done ? bits : std::vector<BYTE>();
}

int ScreenPixel(const COutputSize& size)
{
    constexpr int kScreenDpi = 96;
    return std::max(MulDiv(size.nDpi, 1, kScreenDpi), 1);
}

// Plain records. A picture made for GDI+ has translucent colours, which are mixed with what lies under them.
// False: there was no room for that.
bool PlayPlain(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture, const COutputSize& size, bool bForGdiplus, bool bBackground)
{
    const RenderSettings settings = GetPlayerSettings(chart);
    const CSaveDC saved(hDC);
    if (!bForGdiplus) {
        EmfPlayer player(hDC, settings, ScreenPixel(size));
        DecodeMetafile(hPicture, player);
        return true;
    }
    CUnderlay underlay({size.nWidth, size.nHeight}, settings, ScreenPixel(size));
    if (!underlay) return false;
    if (bBackground) {
        const CEmfBackground background(chart);
        DrawBackgroundImage(chart, underlay.GetDC(), {0, 0, size.nWidth, size.nHeight}, {size.nWidth, size.nHeight});
    }
    EmfPlayer player(hDC, settings, ScreenPixel(size), &underlay);
    DecodeMetafile(hPicture, player, underlay.GetPlayer());
    return true;
}

// The parts of a GDI+ recording, which stand in comments.
std::vector<std::span<BYTE>> FindPlusParts(std::vector<BYTE>& bits)
{
    constexpr std::size_t start = sizeof(EMR) + sizeof(DWORD);
    std::vector<std::span<BYTE>> parts;
    VisitRecords(bits, [&](DWORD type, std::span<BYTE> record) {
        if (type != EMR_GDICOMMENT || record.size() < start + 4 || std::memcmp(record.data() + start, "EMF+", 4)) return;
        DWORD size = 0;
        std::memcpy(&size, record.data() + sizeof(EMR), sizeof size);
        parts.push_back(record.subspan(start, std::min<std::size_t>(size, record.size() - start)));
    });
    return parts;
}

// Puts the records of a GDI+ recording around the plain ones: each reader takes what it understands.
class CDualRecords {
public:
    CDualRecords(HDC hDC, std::vector<BYTE> bits) : m_hDC(hDC), m_bits(std::move(bits))
    {
        std::vector<std::span<BYTE>> parts = FindPlusParts(m_bits);
        if (parts.empty() || parts.front().size() < kFlags + 1 || parts.back().size() < 4 + kEndSize) return;
        parts.front()[kFlags] |= 1; // there are plain ones too
        m_end.assign({'E', 'M', 'F', '+'});
        m_end.insert(m_end.end(), parts.back().end() - kEndSize, parts.back().end());
        parts.back() = parts.back().first(parts.back().size() - kEndSize);
        for (const std::span<BYTE> part : parts)
            if (part.size() > 4) GdiComment(m_hDC, UINT(part.size()), part.data());
    }
    ~CDualRecords()
    {
        if (!m_end.empty()) GdiComment(m_hDC, UINT(m_end.size()), m_end.data());
    }
    CDualRecords(const CDualRecords&) = delete;
    CDualRecords& operator=(const CDualRecords&) = delete;

private:
    static constexpr std::size_t kFlags = 6, kEndSize = 12;

    HDC m_hDC;
    std::vector<BYTE> m_bits, m_end;
};

std::vector<BYTE> RecordGdi(RBaseEnt& chart, HDC hReference, HMETAFILE hPicture, const COutputSize& size, const Device& device, const EmfOptions& options,
                            std::vector<BYTE> plusRecords)
{
    const SIZE fill = device.FrameInPixels();
    RECT frame{0, 0, MulDiv(fill.cx, 100 * GetDeviceCaps(hReference, HORZSIZE), std::max(GetDeviceCaps(hReference, HORZRES), 1)),
               MulDiv(fill.cy, 100 * GetDeviceCaps(hReference, VERTSIZE), std::max(GetDeviceCaps(hReference, VERTRES), 1))};
    CEnhMetaFileDC recording(CreateEnhMetaFileW(hReference, nullptr, &frame, nullptr));
    if (!recording) return {};
    bool played = false;
    {
        const CDualRecords dual(recording, std::move(plusRecords));
        if (options.bBackground) {
            const CEmfBackground background(chart);
            DrawBackgroundImage(chart, recording, {0, 0, fill.cx, fill.cy}, {size.nWidth, size.nHeight});
        }
        SetMapMode(recording, MM_ANISOTROPIC);
        SetWindowExtEx(recording, size.nWidth, size.nHeight, nullptr);
        SetViewportExtEx(recording, fill.cx, fill.cy, nullptr);
        played = PlayPlain(chart, recording, hPicture, size, options.nKind != 0, options.bBackground);
    }
    return played ? GetBits(recording.Close()) : std::vector<BYTE>();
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
        GdiplusPlayer player(memory, std::move(graphics), GetPlayerSettings(chart), ScreenPixel(size));
        DecodeMetafile(hPicture, player);
    }
    HENHMETAFILE picture = nullptr;
    GdipGetHemfFromMetafile(static_cast<GpMetafile*>(image.get()), &picture);
    return GetBits(CEnhMetaFile(picture));
}

} // namespace

std::vector<BYTE> RenderEmf(RBaseEnt& chart, const SIZE& asked, const EmfOptions& options)
{
    if (asked.cx < 1 || asked.cy < 1 || !HasUsableRatio(asked)) return Refuse(), std::vector<BYTE>();
    const COutputSize size = SizeToPixels(chart, asked);
    if (size.nWidth < 1 || size.nHeight < 1 || size.nWidth > kMost || size.nHeight > kMost) return Refuse(), std::vector<BYTE>();
    const SIZE dpi{size.nDpi, !chart.m_Export.nDpi && chart.m_ExportPass.nRenderDpiX && chart.m_ExportPass.nRenderDpiY ? chart.m_ExportPass.nRenderDpiY : size.nDpi};

    CExportPass pass(chart, options.nKind ? CExportPass::emfPlus : CExportPass::emf);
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
    const bool plus = options.nKind != 0 && options.nKind != kPlainKind;
    std::vector<BYTE> bits = plus ? RecordGdiplus(chart, reference, picture, size, options.bBackground) : std::vector<BYTE>();
    if (options.nKind != kPlusKind) bits = RecordGdi(chart, reference, picture, size, device, options, std::move(bits));
    if (bits.size() < sizeof(ENHMETAHEADER)) return {};
    const SIZE fill = device.FrameInPixels();
    // programs shift a picture by where its bounds start
    ChangeRecord<ENHMETAHEADER>(bits.data(), [&](ENHMETAHEADER& header) { header.rclBounds = {0, 0, fill.cx - 1, fill.cy - 1}; });
    if (options.nReference == 0) WriteHeader(bits, device, dpi);
    return bits;
}
