/*
 * Reads PNG and JPEG bytes into RGBA pixels, crops and resizes them, and writes them out again.
 * Decoding goes by the first bytes to one of two readers, and each compares the size in the header
 * with the limit before it makes an image. A JPEG then passes through a turn to upright, since its
 * pixels are stored as the camera was held. Failures come back as empty results: no image from
 * reading, an empty string from encoding, false from saving.
 */
#include "engine/draw/image.h"

#include <SDL_image.h>
#include <jerror.h>
#include <jpeglib.h>
#include <png.h>

#include <csetjmp>
#include <cstdio>
#include <cstring>
#include <fstream>

#include "engine/core/resources.h"

namespace {

std::optional<Image> FromPng(std::string_view bytes, int64_t mostPixels) {
    png_image png{.version = PNG_IMAGE_VERSION};
    std::optional<Image> image;
    // Multiplied in 64 bits: in 32 bits, 65536 by 65536 would wrap to 0 and pass the limit.
    if (png_image_begin_read_from_memory(&png, bytes.data(), bytes.size()) &&
        int64_t{png.width} * png.height <= mostPixels) {
        // Set between the two reading steps, this makes libpng convert grey, palette and 16-bit
        // files to four bytes a pixel. The row stride of 0 below means rows without gaps, as
        // `Image` keeps them.
        png.format = PNG_FORMAT_RGBA;
        image.emplace(static_cast<int>(png.width), static_cast<int>(png.height));
        if (!png_image_finish_read(&png, nullptr, image->pixels.data(), 0, nullptr)) image.reset();
    }
    // Needed where the size was refused, as the reading was then begun but not finished. After a
    // finished one it does nothing.
    png_image_free(&png);
    return image;
}

// How a camera was held, as its file tells: 1 is upright. From the mark 0x0112 of an "Exif" block.
int Orientation(std::string_view block) {
    // The length is given because the text holds zero bytes, at which a plain literal would end.
    if (!block.starts_with(std::string_view("Exif\0\0", 6))) return 1;
    block.remove_prefix(6);
    const bool isLittle = block.starts_with("II");
    // Reads a number in the block's own byte order, or 0 where it would reach past the end.
    // Little-endian bytes 12 01 are taken from the last to the first: 0x01, then 0x0112.
    const auto number = [&](size_t at, size_t bytes) -> size_t {
        size_t value = 0;
        for (size_t i = 0; i < bytes && at + bytes <= block.size(); ++i) {
            const size_t from = isLittle ? at + bytes - 1 - i : at + i;
            value = value << 8 | static_cast<uint8_t>(block[from]);
        }
        return value;
    };
    // Offsets count from behind the "Exif" prefix, which is why it was removed. The table starts
    // with a two-byte count, and entries of 12 bytes follow. A count that promises more than the
    // block holds is stopped by the loop's second condition.
    const size_t table = number(4, 4), entries = number(table, 2);
    for (size_t i = 0; i < entries && table + 2 + i * 12 + 12 <= block.size(); ++i) {
        const size_t entry = table + 2 + i * 12;
        if (number(entry, 2) != 0x0112) continue;
        // The value follows two bytes of mark, two of type and four of count. It is a short,
        // stored at the front of its field in both byte orders.
        const size_t held = number(entry + 8, 2);
        return held >= 1 && held <= 8 ? static_cast<int>(held) : 1;
    }
    return 1;
}

// Turned and mirrored back.
Image Upright(Image image, int orientation) {
    if (orientation == 1) return image;
    const bool isTurned = orientation >= 5;   // By a quarter.
    const int right = image.width - 1, bottom = image.height - 1;
    Image out(isTurned ? image.height : image.width, isTurned ? image.width : image.height);
    out.fullWidth = isTurned ? image.fullHeight : image.fullWidth;
    out.fullHeight = isTurned ? image.fullWidth : image.fullHeight;
    // Goes over the new pixels and looks up where each came from. With orientation 6, a picture of
    // 3 by 2 becomes 2 by 3, and its new upper left pixel is read from (0, 1), the old lower left:
    // a quarter turn clockwise. The flips come after the swap, so they are in the old picture's
    // coordinates.
    for (int y = 0; y < out.height; ++y) {
        for (int x = 0; x < out.width; ++x) {
            int fromX = isTurned ? y : x, fromY = isTurned ? x : y;
            if (orientation == 2 || orientation == 3 || orientation >= 7) fromX = right - fromX;
            if (orientation == 3 || orientation == 4 || orientation == 6 || orientation == 7)
                fromY = bottom - fromY;
            std::memcpy(out.At(x, y), image.At(fromX, fromY), 4);
        }
    }
    return out;
}

// A JPEG in the making. Its library leaves by `longjmp`, which no destructor survives: the function
// that jumps back has none.
struct JpegReader {
    jpeg_decompress_struct jpeg{};
    jpeg_error_mgr errors{};
    jpeg_progress_mgr progress{};
    std::jmp_buf stop;
    Image image;
    int orientation = 1;

    JpegReader() {
        // `jpeg_create_decompress` clears the struct except for `client_data` and `err`, so these
        // two can be set here, while `progress` has to wait until after it in `Read`. The
        // library's own `error_exit` would end the process.
        jpeg.client_data = this;
        jpeg.err = jpeg_std_error(&errors);
        errors.error_exit = [](j_common_ptr common) { Stop(common); };
        errors.emit_message = [](j_common_ptr common, int) {
            // What a broken download lacks would be filled with grey.
            if (common->err->msg_code == JWRN_JPEG_EOF) Stop(common);
        };
        // A few kilobytes can ask for the whole picture to be gone over a thousand times.
        constexpr int kMostScans = 100;
        progress.progress_monitor = [](j_common_ptr common) {
            if (reinterpret_cast<j_decompress_ptr>(common)->input_scan_number > kMostScans)
                Stop(common);
        };
    }
    // Runs when `FromJpeg` leaves, so the library's memory is also freed after a jump or an early
    // return.
    ~JpegReader() { jpeg_destroy_decompress(&jpeg); }

    static void Stop(j_common_ptr common) {
        std::longjmp(static_cast<JpegReader*>(common->client_data)->stop, 1);
    }

    bool Read(std::string_view bytes, int64_t mostPixels, int width) {
        // Returns 0 at first, and 1 when `Stop` jumps back here. It has to precede every library
        // call that can fail. Results go to members, because locals changed after this point may
        // be lost in the jump.
        if (setjmp(stop)) return false;
        jpeg_create_decompress(&jpeg);
        jpeg.progress = &progress;
        jpeg_mem_src(&jpeg, reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size());
        // Has to come before the header is read, or the library skips these blocks. Other data
        // than Exif can be in them, for which `Orientation` gives 1 and the search goes on.
        jpeg_save_markers(&jpeg, JPEG_APP0 + 1, 0xFFFF);
        jpeg_read_header(&jpeg, TRUE);
        for (auto* mark = jpeg.marker_list; mark && orientation == 1; mark = mark->next)
            orientation = Orientation({reinterpret_cast<char*>(mark->data), mark->data_length});
        // Compares the full size, even if a smaller picture is asked for.
        if (int64_t{jpeg.image_width} * jpeg.image_height > mostPixels) return false;
        // The library can't turn four-component pictures into RGB, only into CMYK. That is also
        // four bytes a pixel, so the rows fit the image and are converted in place.
        const bool isPrint = jpeg.num_components == 4;
        jpeg.out_color_space = isPrint ? JCS_CMYK : JCS_EXT_RGBA;
        const unsigned full = orientation >= 5 ? jpeg.image_height : jpeg.image_width;
        jpeg.scale_denom = 8;
        // The library scales by eighths, here rounded up so that the result isn't narrower than
        // asked. For 1100 of 4000 pixels, (8800 + 3999) / 4000 gives 3, and 3/8 makes 1500. `full`
        // is the stored side that becomes the width once upright.
        jpeg.scale_num = width > 0 ? std::clamp((8u * width + full - 1) / full, 1u, 8u) : 8;
        jpeg_start_decompress(&jpeg);
        image = Image(static_cast<int>(jpeg.output_width), static_cast<int>(jpeg.output_height));
        image.fullWidth = static_cast<int>(jpeg.image_width);
        image.fullHeight = static_cast<int>(jpeg.image_height);
        while (jpeg.output_scanline < jpeg.output_height) {
            uint8_t* row = image.At(0, static_cast<int>(jpeg.output_scanline));
            jpeg_read_scanlines(&jpeg, &row, 1);
            if (isPrint) ToLight(row);
        }
        // Reads on to the end mark, so a file cut off behind its last row still ends in `Stop`.
        return jpeg_finish_decompress(&jpeg);
    }

    // Photo programs store printing colours inverted: how much light each leaves.
    void ToLight(uint8_t* row) const {
        // Each colour is dimmed by the fourth byte: 200 with 128 gives 200 * 128 / 255 = 100. That
        // byte then becomes an opaque alpha, so it must be overwritten last.
        for (uint8_t* p = row; p < row + size_t{4} * jpeg.output_width; p += 4) {
            for (int c = 0; c < 3; ++c)
                p[c] = static_cast<uint8_t>(p[c] * p[3] / 255);
            p[3] = 255;
        }
    }
};

std::optional<Image> FromJpeg(std::string_view bytes, int64_t mostPixels, int width) {
    JpegReader reader;
    if (!reader.Read(bytes, mostPixels, width)) return std::nullopt;
    return Upright(std::move(reader.image), reader.orientation);
}

}   // namespace

Image Image::Cropped(int left, int top, int newWidth, int newHeight) const {
    // The corner is clamped first, so that what remains is never negative. From a picture 100
    // wide, 30 pixels from 90 on give 10. A negative corner moves to 0 without making the part
    // smaller.
    left = std::clamp(left, 0, width);
    top = std::clamp(top, 0, height);
    Image out(std::clamp(newWidth, 0, width - left), std::clamp(newHeight, 0, height - top));
    for (int y = 0; y < out.height && out.width > 0; ++y) {
        std::memcpy(out.At(0, y), At(left, top + y), static_cast<size_t>(out.width) * 4);
    }
    return out;
}

// Every new pixel is the average of the area that it covers, or lies between its neighbours.
Image Image::Scaled(int newWidth, int newHeight) const {
    Image out(std::max(1, newWidth), std::max(1, newHeight));
    if (Empty()) return out;
    struct Tap {
        int from;
        std::vector<float> weights;
    };
    // For each new pixel, the first old one it draws on and the weights from there, falling off
    // linearly from its middle. From 4 pixels to 2, the first has its middle at 1 and a reach of
    // 2: weights 0.75, 0.75 and 0.25. A reach of at least 1 lets enlarging blend neighbours.
    auto taps = [](int from, int to) {
        std::vector<Tap> all(to);
        float step = static_cast<float>(from) / to, reach = std::max(1.0f, step);
        for (int i = 0; i < to; ++i) {
            float middle = (i + 0.5f) * step, sum = 0;
            int first = std::max(0, static_cast<int>(std::ceil(middle - reach - 0.5f)));
            int last = std::min(from - 1, static_cast<int>(std::floor(middle + reach - 0.5f)));
            all[i].from = first;
            for (int k = first; k <= last; ++k) {
                all[i].weights.push_back(1 - std::abs(k + 0.5f - middle) / reach);
                sum += all[i].weights.back();
            }
            // Makes the weights add up to 1, also at the borders where some are cut off; otherwise
            // edges would darken.
            for (float& weight : all[i].weights)
                weight /= sum;
        }
        return all;
    };
    auto across = taps(width, out.width), down = taps(height, out.height);
    std::vector<float> rows(static_cast<size_t>(out.width) * height * 4);   // Premultiplied.
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < out.width; ++x) {
            float* sum = &rows[(static_cast<size_t>(y) * out.width + x) * 4];
            for (size_t k = 0; k < across[x].weights.size(); ++k) {
                const uint8_t* p = At(across[x].from + static_cast<int>(k), y);
                // Colours count by their alpha, so that the hidden colour of transparent pixels
                // doesn't bleed into edges.
                float alpha = across[x].weights[k] * p[3];
                for (int c = 0; c < 3; ++c)
                    sum[c] += alpha * p[c];
                sum[3] += alpha;
            }
        }
    }
    for (int y = 0; y < out.height; ++y) {
        for (int x = 0; x < out.width; ++x) {
            float sum[4] = {};
            for (size_t k = 0; k < down[y].weights.size(); ++k) {
                const float* p = &rows[((down[y].from + k) * out.width + x) * 4];
                for (int c = 0; c < 4; ++c)
                    sum[c] += down[y].weights[k] * p[c];
            }
            uint8_t* to = out.At(x, y);
            for (int c = 0; c < 3; ++c) {
                // Takes the alpha out again. Opaque red mixed equally with a clear pixel stays red
                // 255, with alpha 128.
                to[c] =
                    sum[3] > 0 ? static_cast<uint8_t>(std::min(255.0f, sum[c] / sum[3] + 0.5f)) : 0;
            }
            to[3] = static_cast<uint8_t>(std::min(255.0f, sum[3] + 0.5f));
        }
    }
    return out;
}

std::optional<Image> Image::Decode(std::string_view bytes, int64_t mostPixels, int width) {
    if (bytes.starts_with("\x89PNG")) return FromPng(bytes, mostPixels);
    if (bytes.starts_with("\xFF\xD8")) return FromJpeg(bytes, mostPixels, width);
    return std::nullopt;
}

std::optional<Image> Image::Load(const std::filesystem::path& file) {
    const auto bytes = ReadFile(file);
    return bytes ? Decode(*bytes) : std::nullopt;
}

std::string Image::ToPng() const {
    if (Empty()) return {};
    png_image png{.version = PNG_IMAGE_VERSION,
                  .width = static_cast<png_uint_32>(width),
                  .height = static_cast<png_uint_32>(height),
                  .format = PNG_FORMAT_RGBA,
                  .flags = PNG_IMAGE_FLAG_FAST};   // Five times as fast, a fifth larger.
    // First the room there is, an upper bound for this size; after writing, the length really
    // used.
    png_alloc_size_t length = PNG_IMAGE_PNG_SIZE_MAX(png);
    std::string bytes(length, '\0');
    bool good =
        png_image_write_to_memory(&png, bytes.data(), &length, 0, pixels.data(), 0, nullptr);
    bytes.resize(good ? length : 0);
    return bytes;
}

std::string Image::ToJpeg(int quality) const {
    if (Empty()) return {};
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(pixels.data()), width, height, 32,
                                           width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    std::string bytes(pixels.size() + 65536, '\0');   // No encoder needs more than that.
    SDL_RWops* stream = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    // The 0 keeps the stream open, since its position is the length and must be asked before
    // closing.
    bool good = surface && stream && IMG_SaveJPG_RW(surface.get(), stream, 0, quality) == 0;
    Sint64 length = stream ? SDL_RWtell(stream) : 0;
    if (stream) SDL_RWclose(stream);
    bytes.resize(good ? static_cast<size_t>(length) : 0);
    return bytes;
}

bool Image::Save(const std::filesystem::path& file) const {
    std::string ending = file.extension().string();
    std::string bytes = ending == ".jpg" || ending == ".jpeg" ? ToJpeg() : ToPng();
    std::ofstream stream(file, std::ios::binary);
    stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    // Closed before it is asked, so that a failure to write the last buffered bytes counts too.
    stream.close();
    return !bytes.empty() && stream.good();
}
