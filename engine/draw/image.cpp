#include "engine/draw/image.h"

#include <SDL_image.h>
#include <png.h>

#include <cstring>
#include <fstream>

#include "engine/core/resources.h"

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// A picture's header may ask for any size; more than this is damage, not art.
constexpr int kLargestSide = 8192;

std::optional<Image> FromSurface(SDL_Surface* loaded) {
    Surface given(loaded, SDL_FreeSurface);
    if (!given || given->w <= 0 || given->h <= 0) return std::nullopt;
    if (given->w > kLargestSide || given->h > kLargestSide) return std::nullopt;
    if (given->format->format != SDL_PIXELFORMAT_RGBA32) {
        given.reset(SDL_ConvertSurfaceFormat(given.get(), SDL_PIXELFORMAT_RGBA32, 0));
        if (!given) return std::nullopt;
    }
    Image image(given->w, given->h);
    const auto* row = static_cast<const uint8_t*>(given->pixels);
    for (int y = 0; y < image.height; ++y, row += given->pitch) {
        std::memcpy(image.At(0, y), row, static_cast<size_t>(image.width) * 4);
    }
    return image;
}

std::optional<Image> FromPng(std::string_view bytes) {
    png_image png{.version = PNG_IMAGE_VERSION};
    std::optional<Image> image;
    if (png_image_begin_read_from_memory(&png, bytes.data(), bytes.size()) &&
        png.width <= kLargestSide && png.height <= kLargestSide) {
        png.format = PNG_FORMAT_RGBA;
        image.emplace(static_cast<int>(png.width), static_cast<int>(png.height));
        if (!png_image_finish_read(&png, nullptr, image->pixels.data(), 0, nullptr)) image.reset();
    }
    png_image_free(&png);
    return image;
}

}   // namespace

Image Image::Cropped(int left, int top, int newWidth, int newHeight) const {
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
                to[c] =
                    sum[3] > 0 ? static_cast<uint8_t>(std::min(255.0f, sum[c] / sum[3] + 0.5f)) : 0;
            }
            to[3] = static_cast<uint8_t>(std::min(255.0f, sum[3] + 0.5f));
        }
    }
    return out;
}

std::optional<Image> Image::Decode(std::string_view bytes) {
    if (bytes.empty()) return std::nullopt;
    if (bytes.starts_with("\x89PNG")) return FromPng(bytes);   // Faster than by SDL_image.
    // The decoder would fill what a broken download lacks with grey.
    const bool isJpeg = bytes.starts_with("\xFF\xD8");
    if (isJpeg && bytes.find("\xFF\xD9") == std::string_view::npos) return std::nullopt;
    static const int ready = IMG_Init(IMG_INIT_JPG);   // Before several threads need it.
    (void)ready;
    return FromSurface(
        IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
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
    png_alloc_size_t length = PNG_IMAGE_PNG_SIZE_MAX(png);
    std::string bytes(length, '\0');
    bool good =
        png_image_write_to_memory(&png, bytes.data(), &length, 0, pixels.data(), 0, nullptr);
    bytes.resize(good ? length : 0);
    return bytes;
}

std::string Image::ToJpeg(int quality) const {
    if (Empty()) return {};
    Surface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(pixels.data()), width, height, 32,
                                           width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    std::string bytes(pixels.size() + 65536, '\0');   // No encoder needs more than that.
    SDL_RWops* stream = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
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
    stream.close();
    return !bytes.empty() && stream.good();
}

std::optional<Animation> Animation::Decode(std::string_view bytes) {
    if (bytes.empty()) return std::nullopt;
    std::unique_ptr<IMG_Animation, decltype(&IMG_FreeAnimation)> loaded(
        IMG_LoadAnimation_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1),
        IMG_FreeAnimation);
    if (!loaded) return std::nullopt;
    Animation animation;
    for (int i = 0; i < loaded->count; ++i) {
        auto frame = FromSurface(std::exchange(loaded->frames[i], nullptr));
        if (!frame) return std::nullopt;
        animation.frames.push_back(std::move(*frame));
        // Files often say 0 or 10 ms and mean "as others do", which is a tenth of a second.
        animation.seconds.push_back(loaded->delays[i] <= 10 ? 0.1f : loaded->delays[i] / 1000.0f);
    }
    if (animation.frames.empty()) return std::nullopt;
    return animation;
}
