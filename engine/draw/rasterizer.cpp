/*
 * Draws triangles into 32-bit pixels on the processor, with colours already multiplied by their
 * alpha. Rasterize draws everything; ChangingPicture keeps a sum for each tile and draws anew only
 * where it differs from the last frame. Both lead to FillArea, which picks one of four versions of
 * Fill for each triangle; Fill finds the pixels of each row and Filling colours them. Threads get
 * areas that don't overlap and each goes through all triangles in order, so blending comes out the
 * same without locks.
 */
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
using Area = ChangingPicture::Area;

constexpr int kTile = 64;   // Pixels: what is drawn anew together.

// Channels get 16 bits so that a product with a factor up to 256 still fits: 255 * 256 + 128 is
// 65408.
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
    // Only values from 128 on gain one: 127 stays, 128 becomes 129 and 255 becomes 256.
    return channels + (channels >> 7);
}

void Blend(uint32_t& to, Short4 color) {
    // What the new colour lets through: nothing at alpha 255, all of it at 0. No channel of
    // `color` may exceed its alpha; then the sum stays within 255, while a larger one would wrap
    // around in Narrow. At alpha 128 the rest is 127, and 200 below adds 99.
    uint16_t rest = 256 - (color[3] + (color[3] >> 7));
    to = Narrow(color + ((Wide(to) * rest + 128) >> 8));
}

// Weights of the left and the right neighbour for each 1/256 between them.
struct Weights {
    // The first four are for the left pixel and the last four for the right one, in the order in
    // which WidePair loads them. Each pair adds up to 256.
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
    // `start` is the value at corner a, from which x and y are counted.
    float start = 0, across = 0, down = 0;
    float At(float x, float y) const { return start + across * x + down * y; }
};

struct Triangle {
    const Corner& a;
    const Corner& b;
    const Corner& c;
    // Twice the area, negative for one of the two directions of winding. Of() divides by it, so
    // the sign cancels out and both windings are filled alike. It must stand after the corners it
    // is made from.
    float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);

    // Its corners may also lie at no number at all.
    bool CoversPixels() const { return std::abs(area) >= 1e-6f && std::isfinite(area); }
    // Seen from corner a.
    Plane Of(float atA, float atB, float atC) const {
        // Finds the slopes that reach the differences at b and c. With a at (0, 0), b at (10, 0),
        // c at (0, 10) and values 0, 20, 0, the area is 100 and the result 2 across and 0 down.
        float ab = atB - atA, ac = atC - atA;
        return {atA, (ab * (c.y - a.y) - ac * (b.y - a.y)) / area,
                (ac * (b.x - a.x) - ab * (c.x - a.x)) / area};
    }
};

// Where the line between two corners crosses a row. Both triangles beside it must find the same
// place, so the upper corner always comes first.
float Crossing(const Corner& upper, const Corner& lower, float y) {
    // Fill asks only for rows from the upper corner to above the lower one, so their heights
    // differ and the division holds.
    return upper.x + (y - upper.y) * ((lower.x - upper.x) / (lower.y - upper.y));
}

// Gives the pixels of one triangle their colours, row by row.
template <bool textured, bool blended>   // Blended: the corners' colours differ.
class Filling {
public:
    Filling(const Triangle& t, const Sheet& sheet)
        : sheet_(sheet), from_{t.a.x, t.a.y}, plain_(Wide(t.a.color)), factor_(Factor(plain_)) {
        // Opaque white would leave each texel as it is, so Row can leave out the multiplication.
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
        // `y` is already the middle of the row; x gets its half here.
        const float across = static_cast<float>(x) + 0.5f - from_.x, down = y - from_.y;
        const int steps = count - 1;

        // In 1/65536; pixels of the sheet have their middle at a half.
        int64_t atU = 0, atV = 0, stepU = 0, stepV = 0;
        if constexpr (textured) {
            // Place 10.5 on the sheet is the middle of pixel 10, so after taking off the half the
            // whole part is 10 and the share of its neighbour 0.
            atU = static_cast<int64_t>((u_.At(across, down) - 0.5f) * 65536);
            atV = static_cast<int64_t>((v_.At(across, down) - 0.5f) * 65536);
            stepU = static_cast<int64_t>(u_.across * 65536);
            stepV = static_cast<int64_t>(v_.across * 65536);
            const int64_t lastU = atU + stepU * steps, lastV = atV + stepV * steps;
            // Places change evenly, so checking both ends covers the whole row. The last column
            // and row are excluded as a start because Texel also reads the neighbours to the right
            // and below.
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
                // The step is taken from the two clamped ends instead of the slope, so the colour
                // stays in range all along the row.
                const float last = std::clamp(
                    channels_[i].At(across + static_cast<float>(steps), down), 0.0f, 255.0f);
                // The 32768 is one half, so that the shift by 16 rounds.
                color[i] = static_cast<int32_t>(first * 65536) + 32768;
                if (steps > 0) {
                    colorStep[i] =
                        static_cast<int32_t>((last - first) * 65536 / static_cast<float>(steps));
                }
            }
        }
        if constexpr (!textured && !blended) return Veil(to, count);
        for (uint32_t* end = to + count; to < end; ++to) {
            Short4 shade = plain_;
            if constexpr (blended) {
                shade = __builtin_convertvector(color >> 16, Short4);
                color += colorStep;
            }
            if constexpr (textured) {
                Short4 texel = Texel(atU, atV);
                // Moved on before clear texels are skipped, or the picture would shift behind each
                // of them.
                atU += stepU;
                atV += stepV;
                if (texel[3] == 0) continue;
                if constexpr (blended) {
                    texel = (texel * Factor(shade) + 128) >> 8;
                } else if (!untinted_) {
                    texel = (texel * factor_ + 128) >> 8;
                }
                shade = texel;
                // Nothing below an opaque pixel shows through, so it isn't read.
                if (shade[3] == 255) {
                    *to = Narrow(shade);
                    continue;
                }
            }
            Blend(*to, shade);
        }
    }

private:
    // One colour over all. Two channels at a time, which the compiler does for many pixels at once.
    void Veil(uint32_t* to, int count) const {
        // The mask leaves 8 free bits above each channel, so two products fit into one number
        // without touching each other.
        constexpr uint32_t kTwo = 0x00FF00FF, kHalves = 0x00800080;
        const uint32_t color = Narrow(plain_), rest = 256 - factor_[3];
        for (int i = 0; i < count; ++i) {
            const uint32_t even = ((to[i] & kTwo) * rest + kHalves) >> 8 & kTwo;
            // These two channels were shifted down first, so their products already end up in the
            // right bytes and need no shift back.
            const uint32_t odd = ((to[i] >> 8 & kTwo) * rest + kHalves) & ~kTwo;
            // Can't carry into the next channel, for the same reason as in Blend: no channel is
            // above its alpha.
            to[i] = color + (even | odd);
        }
    }

    // Mixed from the four pixels around that place.
    Short4 Texel(int64_t u, int64_t v) const {
        // Rows of a sheet follow each other without gaps, so the pixel below is one width further.
        const uint32_t* upper = sheet_.Row(static_cast<int>(v >> 16)) + (u >> 16);
        const uint32_t* lower = upper + sheet_.Width();
        const auto between = static_cast<uint16_t>(v >> 8 & 255);
        // First mixes the upper and the lower row for both columns at once, then left with right.
        // A share of 64 weighs them 192 to 64: 100 and 200 give 125.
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

// Goes down the rows between the highest and the lowest corner. In each, the long side from `high`
// to `low` gives one end and the two shorter sides, which meet at `middle`, the other.
template <bool textured, bool blended>
void Fill(const Triangle& t, const Sheet& sheet, uint32_t* pixels, int width, const Area& area) {
    const Corner* order[] = {&t.a, &t.b, &t.c};
    // Rows count downwards, so the smallest y is the highest corner.
    std::sort(order, order + 3, [](const Corner* p, const Corner* q) { return p->y < q->y; });
    const auto& [high, middle, low] = order;
    // A pixel belongs to a triangle when its middle does.
    const int top = std::max(area.top, static_cast<int>(std::ceil(high->y - 0.5f)));
    // Both ends are rounded the same way, so triangles that share an edge neither leave a gap nor
    // draw a pixel twice, which would show where they are translucent. From 2.0 to 5.0 these are
    // rows 2, 3 and 4, and a triangle below begins with 5.
    const int bottom = std::min(area.bottom, static_cast<int>(std::ceil(low->y - 0.5f)));
    if (top >= bottom) return;

    const Filling<textured, blended> filling(t, sheet);
    for (int y = top; y < bottom; ++y) {
        const float line = static_cast<float>(y) + 0.5f;
        const float one = Crossing(*high, *low, line);
        const float two =
            line < middle->y ? Crossing(*high, *middle, line) : Crossing(*middle, *low, line);
        // Which side is the left one depends on the triangle. The same rounding as for the rows
        // applies.
        const int left =
            std::max(area.left, static_cast<int>(std::ceil(std::min(one, two) - 0.5f)));
        const int right =
            std::min(area.right, static_cast<int>(std::ceil(std::max(one, two) - 0.5f)));
        if (left >= right) continue;
        filling.Row(pixels + static_cast<size_t>(y) * width + left, left, line, right - left);
    }
}

void FillArea(std::span<const TriangleRun> runs, uint32_t* pixels, int width, const Area& area) {
    for (const TriangleRun& run : runs) {
        const Sheet& sheet = *run.sheet;
        // One or two indices left over at the end are ignored.
        for (size_t i = 0; i + 2 < run.indices.size(); i += 3) {
            Triangle t{run.corners[run.indices[i]], run.corners[run.indices[i + 1]],
                       run.corners[run.indices[i + 2]]};
            if (!t.CoversPixels()) continue;
            // Such a triangle has no pixel in this area; large pictures with small changes skip
            // most of their work here.
            if (std::max({t.a.y, t.b.y, t.c.y}) < static_cast<float>(area.top) ||
                std::min({t.a.y, t.b.y, t.c.y}) > static_cast<float>(area.bottom) ||
                std::max({t.a.x, t.b.x, t.c.x}) < static_cast<float>(area.left) ||
                std::min({t.a.x, t.b.x, t.c.x}) > static_cast<float>(area.right)) {
                continue;
            }
            // Corners that all have the same place on the sheet stand for a plain colour; the
            // sheet isn't read for them.
            bool textured = t.a.u != t.b.u || t.a.u != t.c.u || t.a.v != t.b.v || t.a.v != t.c.v;
            bool blended = t.a.color != t.b.color || t.a.color != t.c.color;
            auto fill = textured ? (blended ? Fill<true, true> : Fill<true, false>)
                                 : (blended ? Fill<false, true> : Fill<false, false>);
            fill(t, sheet, pixels, width, area);
        }
    }
}

// Each of them by a thread of its own, the first by this one.
void FillAll(std::span<const TriangleRun> runs, uint32_t* pixels, int width,
             std::span<const Area> areas) {
    // `areas` needs at least one entry, and none may overlap, as all threads write to the same
    // pixels.
    std::vector<std::thread> helpers;
    for (const Area& area : areas.subspan(1))
        helpers.emplace_back(FillArea, runs, pixels, width, area);
    FillArea(runs, pixels, width, areas[0]);
    // The helpers use the caller's triangles and pixels, so none may still run when this returns.
    for (auto& helper : helpers)
        helper.join();
}

std::vector<Area> Bands(const Area& whole) {
    // The number of processors may be reported as 0 when it isn't known.
    const int count = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, 4);
    const int height = whole.bottom - whole.top;
    std::vector<Area> bands;
    // Multiplying before dividing lets each band begin where the last one ended: 10 rows in 4
    // bands split at 2, 5 and 7. With fewer rows than bands some are empty, and Fill leaves those
    // at once.
    for (int i = 0; i < count; ++i)
        bands.push_back({whole.left, whole.top + height * i / count, whole.right,
                         whole.top + height * (i + 1) / count});
    return bands;
}

// Depends on the order of the values, so two overlapping triangles that change places give another
// sum.
uint64_t Mixed(uint64_t sum, uint64_t value) {
    sum = (sum ^ value) * 0x9E3779B97F4A7C15;
    return sum ^ sum >> 32;
}

uint64_t NumberOf(const Corner& corner) {
    uint64_t parts[2];
    // Takes the first 16 bytes and then `v`. A field added to Corner must be mixed in here as
    // well, or a change to it alone would not be drawn.
    std::memcpy(parts, &corner, sizeof parts);
    uint32_t last;
    std::memcpy(&last, &corner.v, sizeof last);
    return Mixed(Mixed(parts[0], parts[1]), last);
}

}   // namespace

// Draws over what the pixels hold and doesn't clear them.
void Rasterize(std::span<const TriangleRun> runs, uint32_t* pixels, int width, int height) {
    FillAll(runs, pixels, width, Bands({0, 0, width, height}));
}

// Sums up for each tile which triangles touch it, in their order.
void ChangingPicture::Note(std::span<const TriangleRun> runs) {
    // Rounded up, so a part of a tile at the edge counts as one: a width of 100 has 2 columns.
    const int columns = (width_ + kTile - 1) / kTile, rows = (height_ + kTile - 1) / kTile;
    tiles_.assign(static_cast<size_t>(columns) * rows, 0);
    const auto tile = [](float place, int count) {
        // Clamped before it becomes an int, as corners may lie far outside. Those then count for
        // the tiles at the edge, which at worst are drawn anew without need.
        return static_cast<int>(std::clamp(place / kTile, 0.0f, static_cast<float>(count - 1)));
    };
    for (const TriangleRun& run : runs) {
        for (size_t i = 0; i + 2 < run.indices.size(); i += 3) {
            const Corner &a = run.corners[run.indices[i]], &b = run.corners[run.indices[i + 1]],
                         &c = run.corners[run.indices[i + 2]];
            // Must skip the same triangles as FillArea, or tiles would change through something
            // that is never drawn.
            if (!Triangle{a, b, c}.CoversPixels()) continue;
            // The sheet's version is part of it, so a new version has the tiles drawn anew even
            // where no corner has moved.
            const uint64_t number =
                Mixed(Mixed(Mixed(run.sheet->Version(), NumberOf(a)), NumberOf(b)), NumberOf(c));
            // One pixel more on each side, so that rounding at a tile's border can't leave out a
            // neighbour.
            const int left = tile(std::min({a.x, b.x, c.x}) - 1, columns);
            const int right = tile(std::max({a.x, b.x, c.x}) + 1, columns);
            const int bottom = tile(std::max({a.y, b.y, c.y}) + 1, rows);
            for (int y = tile(std::min({a.y, b.y, c.y}) - 1, rows); y <= bottom; ++y) {
                for (int x = left; x <= right; ++x) {
                    uint64_t& sum = tiles_[static_cast<size_t>(y) * columns + x];
                    sum = Mixed(sum, number);
                }
            }
        }
    }
}

const std::vector<Area>& ChangingPicture::Draw(std::span<const TriangleRun> runs, int width,
                                               int height) {
    // With no old sums to compare to, all tiles count as changed.
    if (width != width_ || height != height_) {
        width_ = width;
        height_ = height;
        pixels_.assign(static_cast<size_t>(width) * height, 0);
        tiles_.clear();
    }
    // Keeps the last frame's sums before Note writes the new ones, and reuses the memory of both
    // lists.
    before_.swap(tiles_);
    Note(runs);
    changed_.clear();
    const int columns = (width + kTile - 1) / kTile;
    int64_t size = 0;
    for (size_t i = 0; i < tiles_.size(); ++i) {
        if (!before_.empty() && tiles_[i] == before_[i]) continue;
        const int x = static_cast<int>(i) % columns * kTile,
                  y = static_cast<int>(i) / columns * kTile;
        const Area area{x, y, std::min(width, x + kTile), std::min(height, y + kTile)};
        size += int64_t{area.right - area.left} * (area.bottom - area.top);
        // Joins changed tiles that are neighbours in one row: from 0 to 64 and from 64 to 128
        // become one area from 0 to 128.
        if (!changed_.empty() && changed_.back().right == x && changed_.back().top == y) {
            changed_.back().right = area.right;
        } else {
            changed_.push_back(area);
        }
    }
    // Beyond half of the pixels, everything is drawn as one area, which can be shared among
    // threads below.
    if (size > int64_t{width} * height / 2) changed_ = {{0, 0, width, height}};
    // Back to opaque black first, or translucent triangles would be blended over their own last
    // frame.
    for (const Area& area : changed_) {
        for (int y = area.top; y < area.bottom; ++y)
            std::fill_n(&pixels_[static_cast<size_t>(y) * width + area.left],
                        area.right - area.left, 0xFF000000);
    }
    // A single area is split into bands for several threads; more than one are drawn in turn by
    // this thread, and with none nothing happens.
    if (changed_.size() == 1) {
        FillAll(runs, pixels_.data(), width, Bands(changed_[0]));
    } else {
        for (const Area& area : changed_)
            FillArea(runs, pixels_.data(), width, area);
    }
    // The list belongs to this object and holds until the next Draw.
    return changed_;
}
