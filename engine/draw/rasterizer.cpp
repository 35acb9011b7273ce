#include "engine/draw/rasterizer.h"

#include <cstring>
#include <thread>

namespace {

// Four or eight channels at once; the compiler has instructions for these on PCs and phones.
using Bytes4 = uint8_t __attribute__((vector_size(4)));
using Bytes8 = uint8_t __attribute__((vector_size(8)));
using Short4 = uint16_t __attribute__((vector_size(8)));
using Short8 = uint16_t __attribute__((vector_size(16)));
using Int4 = int32_t __attribute__((vector_size(16)));

Short4 Wide(uint32_t pixel) {
    Bytes4 bytes;
    std::memcpy(&bytes, &pixel, 4);
    return __builtin_convertvector(bytes, Short4);
}

Short8 WidePair(const uint32_t* pixels) {
    Bytes8 bytes;
    std::memcpy(&bytes, pixels, 8);
    return __builtin_convertvector(bytes, Short8);
}

uint32_t Narrow(Short4 channels) {
    Bytes4 bytes = __builtin_convertvector(channels, Bytes4);
    uint32_t pixel;
    std::memcpy(&pixel, &bytes, 4);
    return pixel;
}

// 0 to 255 as 0 to 256, so that a shift by 8 divides exactly at both ends.
Short4 Factor(Short4 channels) {
    return channels + (channels >> 7);
}

void Blend(uint32_t& to, Short4 color) {
    uint16_t rest = 256 - (color[3] + (color[3] >> 7));
    to = Narrow(color + ((Wide(to) * rest + 128) >> 8));
}

// Weights of the left and the right neighbour for each 1/256 between them.
struct Weights {
    Short8 of[256];
    Weights() {
        for (int i = 0; i < 256; ++i) {
            for (int c = 0; c < 4; ++c) {
                of[i][c] = static_cast<uint16_t>(256 - i);
                of[i][c + 4] = static_cast<uint16_t>(i);
            }
        }
    }
};
const Weights kWeights;

// A value that changes evenly over a triangle.
struct Plane {
    float start = 0, across = 0, down = 0;
    float At(float x, float y) const { return start + across * x + down * y; }
};

struct Triangle {
    const Corner& a;
    const Corner& b;
    const Corner& c;
    float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);

    // Seen from corner a.
    Plane Of(float atA, float atB, float atC) const {
        float ab = atB - atA, ac = atC - atA;
        return {atA, (ab * (c.y - a.y) - ac * (b.y - a.y)) / area,
                (ac * (b.x - a.x) - ab * (c.x - a.x)) / area};
    }
};

// Where the line between two corners crosses a row. Both triangles beside it must find the same
// place, so the upper corner always comes first.
float Crossing(const Corner& upper, const Corner& lower, float y) {
    return upper.x + (y - upper.y) * ((lower.x - upper.x) / (lower.y - upper.y));
}

// Gives the pixels of one triangle their colours, row by row.
template <bool textured, bool blended>   // Blended: the corners' colours differ.
class Filling {
public:
    Filling(const Triangle& t, const Sheet& sheet)
        : sheet_(sheet), from_{t.a.x, t.a.y}, plain_(Wide(t.a.color)), factor_(Factor(plain_)) {
        untinted_ = t.a.color == 0xFFFFFFFF;
        if constexpr (textured) {
            const auto width = static_cast<float>(sheet.Width());
            const auto height = static_cast<float>(sheet.Height());
            u_ = t.Of(t.a.u * width, t.b.u * width, t.c.u * width);
            v_ = t.Of(t.a.v * height, t.b.v * height, t.c.v * height);
        }
        if constexpr (blended) {
            for (int i = 0; i < 4; ++i) {
                auto channel = [i](const Corner& p) {
                    return static_cast<float>(p.color >> i * 8 & 255);
                };
                channels_[i] = t.Of(channel(t.a), channel(t.b), channel(t.c));
            }
        }
    }

    // `count` pixels from (x, y) on, of which there is one at least.
    void Row(uint32_t* to, int x, float y, int count) const {
        const float across = static_cast<float>(x) + 0.5f - from_.x, down = y - from_.y;
        const int steps = count - 1;

        // In 1/65536; pixels of the sheet have their middle at a half.
        int64_t atU = 0, atV = 0, stepU = 0, stepV = 0;
        if constexpr (textured) {
            atU = static_cast<int64_t>((u_.At(across, down) - 0.5f) * 65536);
            atV = static_cast<int64_t>((v_.At(across, down) - 0.5f) * 65536);
            stepU = static_cast<int64_t>(u_.across * 65536);
            stepV = static_cast<int64_t>(v_.across * 65536);
            const int64_t lastU = atU + stepU * steps, lastV = atV + stepV * steps;
            if (std::min({atU, lastU, atV, lastV}) < 0 ||
                std::max(atU, lastU) >> 16 >= sheet_.Width() - 1 ||
                std::max(atV, lastV) >> 16 >= sheet_.Height() - 1) {
                return;   // Rounding led out of the sheet, or the mesh was wrong.
            }
        }
        Int4 color{}, colorStep{};
        if constexpr (blended) {
            for (int i = 0; i < 4; ++i) {
                // Corners cut thin may lead a little past the ends.
                const float first = std::clamp(channels_[i].At(across, down), 0.0f, 255.0f);
                const float last = std::clamp(
                    channels_[i].At(across + static_cast<float>(steps), down), 0.0f, 255.0f);
                color[i] = static_cast<int32_t>(first * 65536) + 32768;
                if (steps > 0) {
                    colorStep[i] =
                        static_cast<int32_t>((last - first) * 65536 / static_cast<float>(steps));
                }
            }
        }
        for (uint32_t* end = to + count; to < end; ++to) {
            Short4 shade = plain_;
            if constexpr (blended) {
                shade = __builtin_convertvector(color >> 16, Short4);
                color += colorStep;
            }
            if constexpr (textured) {
                Short4 texel = Texel(atU, atV);
                if constexpr (blended) {
                    texel = (texel * Factor(shade) + 128) >> 8;
                } else if (!untinted_) {
                    texel = (texel * factor_ + 128) >> 8;
                }
                shade = texel;
                atU += stepU;
                atV += stepV;
            }
            Blend(*to, shade);
        }
    }

private:
    // Mixed from the four pixels around that place.
    Short4 Texel(int64_t u, int64_t v) const {
        const uint32_t* upper = sheet_.Row(static_cast<int>(v >> 16)) + (u >> 16);
        const uint32_t* lower = upper + sheet_.Width();
        const auto between = static_cast<uint16_t>(v >> 8 & 255);
        Short8 pair = (WidePair(upper) * static_cast<uint16_t>(256 - between) +
                       WidePair(lower) * between + 128) >>
                      8;
        pair *= kWeights.of[u >> 8 & 255];
        Short4 sides[2];
        std::memcpy(sides, &pair, sizeof pair);
        return (sides[0] + sides[1] + 128) >> 8;
    }

    const Sheet& sheet_;
    Vec2 from_;   // Corner a.
    Plane u_, v_, channels_[4];
    Short4 plain_;
    Short4 factor_;
    bool untinted_;
};

template <bool textured, bool blended>
void Fill(const Triangle& t, const Sheet& sheet, uint32_t* pixels, int width, int top, int bottom) {
    const Corner* order[] = {&t.a, &t.b, &t.c};
    std::sort(order, order + 3, [](const Corner* p, const Corner* q) { return p->y < q->y; });
    const auto& [high, middle, low] = order;
    // A pixel belongs to a triangle when its middle does.
    top = std::max(top, static_cast<int>(std::ceil(high->y - 0.5f)));
    bottom = std::min(bottom, static_cast<int>(std::ceil(low->y - 0.5f)));
    if (top >= bottom) return;

    const Filling<textured, blended> filling(t, sheet);
    for (int y = top; y < bottom; ++y) {
        const float line = static_cast<float>(y) + 0.5f;
        const float one = Crossing(*high, *low, line);
        const float two =
            line < middle->y ? Crossing(*high, *middle, line) : Crossing(*middle, *low, line);
        const int left = std::max(0, static_cast<int>(std::ceil(std::min(one, two) - 0.5f)));
        const int right = std::min(width, static_cast<int>(std::ceil(std::max(one, two) - 0.5f)));
        if (left >= right) continue;
        filling.Row(pixels + static_cast<size_t>(y) * width + left, left, line, right - left);
    }
}

void Band(std::span<const TriangleRun> runs, uint32_t* pixels, int width, int top, int bottom) {
    for (const TriangleRun& run : runs) {
        const Sheet& sheet = *run.sheet;
        for (size_t i = 0; i + 2 < run.indices.size(); i += 3) {
            Triangle t{run.corners[run.indices[i]], run.corners[run.indices[i + 1]],
                       run.corners[run.indices[i + 2]]};
            if (std::abs(t.area) < 1e-6f || !std::isfinite(t.area)) continue;
            bool textured = t.a.u != t.b.u || t.a.u != t.c.u || t.a.v != t.b.v || t.a.v != t.c.v;
            bool blended = t.a.color != t.b.color || t.a.color != t.c.color;
            auto fill = textured ? (blended ? Fill<true, true> : Fill<true, false>)
                                 : (blended ? Fill<false, true> : Fill<false, false>);
            fill(t, sheet, pixels, width, top, bottom);
        }
    }
}

}   // namespace

void Rasterize(std::span<const TriangleRun> runs, uint32_t* pixels, int width, int height) {
    int bands = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, 4);
    std::vector<std::thread> helpers;
    for (int i = 1; i < bands; ++i) {
        helpers.emplace_back(Band, runs, pixels, width, height * i / bands,
                             height * (i + 1) / bands);
    }
    Band(runs, pixels, width, 0, height / bands);
    for (auto& helper : helpers)
        helper.join();
}
