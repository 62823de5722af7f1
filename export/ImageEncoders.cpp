#include "export/ImageEncoders.h"

#include "core/WorkMemory.h"

#include <csetjmp>
#include <cstdio>

#include <jpeglib.h>
#include <png.h>
#include <zlib.h>

// The encoders are C and report an error by a jump back to where they were called. What stands
// between that place and the call must not need a destructor.
namespace {

bool Append(std::vector<BYTE>& to, const BYTE* data, std::size_t size)
{
    try {
        to.insert(to.end(), data, data + size);
        return true;
    } catch (...) {
        return false;
    }
}

void WritePngBytes(png_structp png, png_bytep data, png_size_t size)
{
    if (!Append(*static_cast<std::vector<BYTE>*>(png_get_io_ptr(png)), data, size)) png_error(png, "out of memory");
}

// The encoder asks for some 300 KB a picture.
png_voidp TakePngMemory(png_structp, png_alloc_size_t size)
{
    try {
        return TakeWorkMemory(size);
    } catch (...) {
        return nullptr;
    }
}

void GivePngMemory(png_structp, png_voidp p)
{
    GiveWorkMemory(p);
}

void OnPngError(png_structp png, png_const_charp)
{
    png_longjmp(png, 1);
}

bool WritePng(png_structp png, png_infop info, const CRgbBitmap& bitmap, int nDpi)
{
    if (setjmp(png_jmpbuf(png))) return false;
    png_set_IHDR(png, info, png_uint_32(bitmap.GetWidth()), png_uint_32(bitmap.GetHeight()), 8, PNG_COLOR_TYPE_RGB, PNG_INTERLACE_NONE,
                 PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    if (nDpi) png_set_pHYs(png, info, PixelsPerMetre(nDpi), PixelsPerMetre(nDpi), PNG_RESOLUTION_METER);
    // measured on charts: less time than any other choice, and fewer bytes than most
    png_set_compression_strategy(png, Z_RLE);
    png_set_compression_mem_level(png, 4);
    png_set_filter(png, PNG_FILTER_TYPE_BASE, PNG_FILTER_UP);
    png_write_info(png, info);
    png_set_bgr(png);
    for (int y = 0; y < bitmap.GetHeight(); ++y) png_write_row(png, bitmap.GetRow(y));
    png_write_end(png, nullptr);
    return true;
}

struct CJpegErrors {
    jpeg_error_mgr manager; // first: the encoder knows only this part
    jmp_buf place;
};

struct CJpegOutput {
    jpeg_destination_mgr manager;
    std::vector<BYTE>* to;
    BYTE buffer[16384];
};

void StartJpegBuffer(j_compress_ptr jpeg)
{
    auto& output = *reinterpret_cast<CJpegOutput*>(jpeg->dest);
    output.manager.next_output_byte = output.buffer;
    output.manager.free_in_buffer = sizeof output.buffer;
}

void FlushJpegBuffer(j_compress_ptr jpeg, std::size_t size)
{
    auto& output = *reinterpret_cast<CJpegOutput*>(jpeg->dest);
    if (!Append(*output.to, output.buffer, size)) jpeg->err->error_exit(reinterpret_cast<j_common_ptr>(jpeg));
    StartJpegBuffer(jpeg);
}

bool WriteJpeg(jpeg_compress_struct& jpeg, CJpegErrors& errors, CJpegOutput& output, const CRgbBitmap& bitmap, int nDpi, int nQuality)
{
    if (setjmp(errors.place)) return false;
    jpeg_create_compress(&jpeg);
    jpeg.dest = &output.manager;
    jpeg.image_width = JDIMENSION(bitmap.GetWidth());
    jpeg.image_height = JDIMENSION(bitmap.GetHeight());
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_EXT_BGR;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, nQuality, TRUE);
    if (nDpi) {
        jpeg.density_unit = 1; // dots per inch
        jpeg.X_density = jpeg.Y_density = UINT16(nDpi);
    }
    jpeg_start_compress(&jpeg, TRUE);
    while (jpeg.next_scanline < jpeg.image_height) {
        JSAMPROW row = const_cast<BYTE*>(bitmap.GetRow(int(jpeg.next_scanline)));
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    return true;
}

} // namespace

std::vector<BYTE> EncodePng(const CRgbBitmap& bitmap, int nDpi)
{
    std::vector<BYTE> file;
    const auto ignore = [](png_structp, png_const_charp) {}; // else warnings go to the host's console
    png_structp png = png_create_write_struct_2(PNG_LIBPNG_VER_STRING, nullptr, OnPngError, ignore, nullptr, TakePngMemory, GivePngMemory);
    png_infop info = png ? png_create_info_struct(png) : nullptr;
    bool done = false;
    if (info) {
        png_set_write_fn(png, &file, WritePngBytes, nullptr);
        done = WritePng(png, info, bitmap, nDpi);
    }
    png_destroy_write_struct(&png, &info);
    if (!done) file.clear();
    return file;
}

std::vector<BYTE> EncodeJpeg(const CRgbBitmap& bitmap, int nDpi, int nQuality)
{
    std::vector<BYTE> file;
    CJpegErrors errors{};
    jpeg_compress_struct jpeg{};
    jpeg.err = jpeg_std_error(&errors.manager);
    errors.manager.error_exit = [](j_common_ptr common) { longjmp(reinterpret_cast<CJpegErrors*>(common->err)->place, 1); };
    errors.manager.output_message = [](j_common_ptr) {};
    CJpegOutput output;
    output.to = &file;
    output.manager.init_destination = StartJpegBuffer;
    output.manager.empty_output_buffer = [](j_compress_ptr j) -> boolean { return FlushJpegBuffer(j, sizeof output.buffer), TRUE; };
    output.manager.term_destination = [](j_compress_ptr j) { FlushJpegBuffer(j, sizeof output.buffer - j->dest->free_in_buffer); };
    const bool done = WriteJpeg(jpeg, errors, output, bitmap, nDpi, std::clamp(nQuality, 1, 100));
    jpeg_destroy_compress(&jpeg);
    if (!done) file.clear();
    return file;
}
