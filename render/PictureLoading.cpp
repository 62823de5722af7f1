#include "classlib/InternetFile.h"
#include "render/Backgrounds.h"
#include "render/GdiPlus.h"

#include <wininet.h>

#include <vector>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

constexpr std::size_t kLargestDownload = 500'000;
constexpr DWORD kLongestDownload = 5000; // milliseconds: a paint waits for it

// The first so many bytes at an address, all of them when there are fewer.
std::vector<BYTE> Download(const std::wstring& strAddress)
{
    try {
        CInternetFile file(strAddress.c_str(), INTERNET_FLAG_RELOAD | INTERNET_FLAG_DONT_CACHE | INTERNET_FLAG_TRANSFER_BINARY, kLongestDownload, CInternetFile::whole);
        return ReadBytes(file, kLargestDownload);
    } catch (const CInternetException&) {
        return {};
    }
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
