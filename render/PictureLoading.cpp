#include "core/RBaseEnt.h"
#include "render/Backgrounds.h"
#include "render/GdiPlus.h"

#include <wininet.h>

#include <vector>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

constexpr std::size_t kLargestDownload = 500'000;

struct CloseInternet {
    void operator()(void* handle) const { InternetCloseHandle(handle); }
};
using InternetHandle = std::unique_ptr<void, CloseInternet>;

// The first so many bytes at an address, all of them when there are fewer.
std::vector<BYTE> Download(const std::wstring& strAddress)
{
    const InternetHandle session(InternetOpenW(nullptr, INTERNET_OPEN_TYPE_PRECONFIG, nullptr, nullptr, 0));
    const InternetHandle file(session ? InternetOpenUrlW(session.get(), strAddress.c_str(), nullptr, 0,
                                                         INTERNET_FLAG_RELOAD | INTERNET_FLAG_DONT_CACHE | INTERNET_FLAG_TRANSFER_BINARY, 0)
                                      : nullptr);
    std::vector<BYTE> bytes(kLargestDownload);
    std::size_t total = 0;
    for (DWORD read = 1; file && read && total < bytes.size(); total += read)
        if (!InternetReadFile(file.get(), bytes.data() + total, DWORD(bytes.size() - total), &read)) return {};
    bytes.resize(total);
    return bytes;
}

struct ReleaseStream {
    void operator()(IStream* stream) const { stream->Release(); }
};

GdipImage DecodePicture(const std::vector<BYTE>& bytes)
{
    GdipImage image;
    IStream* made = nullptr;
    if (bytes.empty() || CreateStreamOnHGlobal(nullptr, TRUE, &made) != S_OK) return image;
    const std::unique_ptr<IStream, ReleaseStream> stream(made);
    if (stream->Write(bytes.data(), ULONG(bytes.size()), nullptr) == S_OK && stream->Seek({}, STREAM_SEEK_SET, nullptr) == S_OK)
        GdipCreateBitmapFromStream(stream.get(), GdipInto(image));
    return image;
}

} // namespace

HBITMAP LoadPicture(const std::wstring& strName)
{
    GdipImage image;
    if (strName.size() > 5 && !_wcsnicmp(strName.c_str(), L"http:", 5))
        image = DecodePicture(Download(strName));
    else
        GdipCreateBitmapFromFile(strName.c_str(), GdipInto(image));
    HBITMAP hBitmap = nullptr;
    if (image) GdipCreateHBITMAPFromBitmap(static_cast<GpBitmap*>(image.get()), &hBitmap, 0xFF000000);
    return hBitmap;
}
