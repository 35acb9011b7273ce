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

template <bool textured, bool blended>   // Blended: the corners' colours differ.
void Fill(const Triangle& t, const Sheet& sheet, uint32_t* pixels, int width, int top, int bottom) {
    const Corner* order[] = {&t.a, &t.b, &t.c};
    std::sort(order, order + 3, [](const Corner* p, const Corner* q) { return p->y < q->y; });
    const auto& [high, middle, low] = order;
    // A pixel belongs to a triangle when its middle does.
    top = std::max(top, static_cast<int>(std::ceil(high->y - 0.5f)));
    bottom = std::min(bottom, static_cast<int>(std::ceil(low->y - 0.5f)));

    Plane u, v, channels[4];
    float sheetWidth = static_cast<float>(sheet.Width()),
          sheetHeight = static_cast<float>(sheet.Height());
    if constexpr (textured) {
        u = t.Of(t.a.u * sheetWidth, t.b.u * sheetWidth, t.c.u * sheetWidth);
        v = t.Of(t.a.v * sheetHeight, t.b.v * sheetHeight, t.c.v * sheetHeight);
    }
    if constexpr (blended) {
        for (int i = 0; i < 4; ++i) {
            auto channel = [i](const Corner& p) {
                return static_cast<float>(p.color >> i * 8 & 255);
            };
            channels[i] = t.Of(channel(t.a), channel(t.b), channel(t.c));
        }
    }
    const Short4 plain = Wide(t.a.color);
    const Short4 factor = Factor(plain);
    const bool untinted = t.a.color == 0xFFFFFFFF;

    for (int y = top; y < bottom; ++y) {
        float line = static_cast<float>(y) + 0.5f;
        float one = Crossing(*high, *low, line);
        float two =
            line < middle->y ? Crossing(*high, *middle, line) : Crossing(*middle, *low, line);
        int left = std::max(0, static_cast<int>(std::ceil(std::min(one, two) - 0.5f)));
        int right = std::min(width, static_cast<int>(std::ceil(std::max(one, two) - 0.5f)));
        if (left >= right) continue;
        float fromA = static_cast<float>(left) + 0.5f - t.a.x, below = line - t.a.y;
        uint32_t* to = pixels + static_cast<size_t>(y) * width + left;
        uint32_t* end = to + (right - left);

        // In 1/65536; pixels of the sheet have their middle at a half.
        int64_t atU = 0, atV = 0, stepU = 0, stepV = 0;
        if constexpr (textured) {
            atU = static_cast<int64_t>((u.At(fromA, below) - 0.5f) * 65536);
            atV = static_cast<int64_t>((v.At(fromA, below) - 0.5f) * 65536);
            stepU = static_cast<int64_t>(u.across * 65536);
            stepV = static_cast<int64_t>(v.across * 65536);
            int64_t lastU = atU + stepU * (right - left - 1),
                    lastV = atV + stepV * (right - left - 1);
            if (std::min({atU, lastU, atV, lastV}) < 0 ||
                std::max(atU, lastU) >> 16 >= sheet.Width() - 1 ||
                std::max(atV, lastV) >> 16 >= sheet.Height() - 1) {
                continue;   // Rounding led out of the sheet, or the mesh was wrong.
            }
        }
        Int4 color{}, colorStep{};
        if constexpr (blended) {
            for (int i = 0; i < 4; ++i) {
                // Corners cut thin may lead a little past the ends.
                float first = std::clamp(channels[i].At(fromA, below), 0.0f, 255.0f);
                float last =
                    std::clamp(channels[i].At(fromA + static_cast<float>(right - left - 1), below),
                               0.0f, 255.0f);
                color[i] = static_cast<int32_t>(first * 65536) + 32768;
                colorStep[i] = right - left > 1
                                   ? static_cast<int32_t>((last - first) * 65536 /
                                                          static_cast<float>(right - left - 1))
                                   : 0;
            }
        }
        for (; to < end; ++to) {
            Short4 shade = plain;
            if constexpr (blended) {
                shade = __builtin_convertvector(color >> 16, Short4);
                color += colorStep;
            }
            if constexpr (textured) {
                const uint32_t* upper = sheet.Row(static_cast<int>(atV >> 16)) + (atU >> 16);
                const uint32_t* lower = upper + sheet.Width();
                auto between = static_cast<uint16_t>(atV >> 8 & 255);
                Short8 pair = (WidePair(upper) * static_cast<uint16_t>(256 - between) +
                               WidePair(lower) * between + 128) >>
                              8;
                pair *= kWeights.of[atU >> 8 & 255];
                Short4 sides[2];
                std::memcpy(sides, &pair, sizeof pair);
                Short4 mixed = (sides[0] + sides[1] + 128) >> 8;
                if constexpr (blended) {
                    mixed = (mixed * Factor(shade) + 128) >> 8;
                } else if (!untinted) {
                    mixed = (mixed * factor + 128) >> 8;
                }
                shade = mixed;
                atU += stepU;
                atV += stepV;
            }
            Blend(*to, shade);
        }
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
