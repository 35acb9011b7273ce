/*
 * Collects shapes as marks and paints them into 8-bit RGB pixels. Filling stores an outline's
 * edges in one shared list and a mark that refers to them by index; a soft shape is blurred at
 * once at a quarter of the size and stored as coverage. Render goes through the picture in strips
 * of rows, lays the marks over each other in the order they were added, then adds the paper's
 * grain. The mists come last, because they blur finished pixels. Rendering changes nothing in the
 * picture, so it can be repeated with the same result.
 */
#include "tools/painter/picture.h"

#include <array>
#include <cmath>

namespace Painting {

namespace {

// Marks are painted onto this many rows before the next ones begin, so the float planes stay small
// whatever the picture's height.
constexpr int kStripRows = 16;
constexpr int kSoft = 4;   // One soft pixel is as wide as four of the picture.

// Unsigned overflow wraps, so a number gives the same noise on all machines.
uint32_t Hash(uint32_t x) {
    x = (x ^ (x >> 16)) * 0x7FEB352D;
    x = (x ^ (x >> 15)) * 0x846CA68B;
    return x ^ (x >> 16);
}

// The paper's fibres: a small tile of noise with some body to it, around 0.
constexpr int kGrainSize = 256;
std::array<float, kGrainSize * kGrainSize> MakeGrain() {
    std::array<float, kGrainSize * kGrainSize> tile;
    auto raw = [](int x, int y, uint32_t octave) {
        // Wraps at the border, so that the tile repeats without a seam. The size has to be a power
        // of two for this.
        x &= kGrainSize - 1, y &= kGrainSize - 1;
        // 24 bits fit a float exactly. The octave's offset is larger than the tile, so the two
        // kinds of noise don't share hash inputs.
        return float(Hash(x + y * kGrainSize + octave * 99991) >> 8) / (1 << 24) - 0.5f;
    };
    for (int y = 0; y < kGrainSize; ++y) {
        for (int x = 0; x < kGrainSize; ++x) {
            float coarse =
                raw(x, y, 1) + raw(x + 1, y, 1) + raw(x, y + 1, 1) + raw(x + 1, y + 1, 1);
            // Four neighbours summed make soft lumps, the single value fine specks. Together they
            // stay within 1.35 of 0.
            tile[y * kGrainSize + x] = coarse * 0.5f + raw(x, y, 2) * 0.7f;
        }
    }
    return tile;
}

float Grain(int x, int y) {
    // Made on the first call and then kept. Neither coordinate may be negative, as the remainder
    // would be too.
    static const auto kGrain = MakeGrain();
    return kGrain[size_t(y % kGrainSize) * kGrainSize + x % kGrainSize];
}

// The sums start from outside, where nothing is.
void BoxBlur(const float* from, float* to, int count, int step, int radius) {
    // The window slides along: one value enters, one leaves. The divisor stays the full width at
    // the borders, so values fade out there. With radius 1, the values 3, 6, 9 become 3, 6, 5.
    // Source and target must differ, because a value is read again when it leaves.
    float sum = 0, scale = 1.0f / (2 * radius + 1);
    for (int i = 0; i < std::min(radius, count); ++i)
        sum += from[i * step];
    for (int i = 0; i < count; ++i) {
        if (i + radius < count) sum += from[(i + radius) * step];
        if (i > radius) sum -= from[(i - radius - 1) * step];
        to[i * step] = sum * scale;
    }
}

// Three runs of a box look like a Gaussian blur.
void Blur(std::vector<float>& field, int columns, int rows, int radius) {
    // Rows go into the second buffer and columns come back, so each pass ends in the field itself.
    // The field may be longer than columns times rows; the rest is left alone.
    std::vector<float> other(field.size());
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < rows; ++y)
            BoxBlur(&field[size_t(y) * columns], &other[size_t(y) * columns], columns, 1, radius);
        for (int x = 0; x < columns; ++x)
            BoxBlur(&other[x], &field[x], rows, columns, radius);
    }
}

// Colour of a `Down` paint at one height, with its opacity.
Paint::Stop At(const std::vector<Paint::Stop>& stops, float y) {
    // The stops must ascend, and there must be at least one.
    if (y <= stops.front().at) return stops.front();
    for (size_t i = 1; i < stops.size(); ++i) {
        const Paint::Stop &above = stops[i - 1], &below = stops[i];
        // The height is at or below the upper stop here, so the divisor is above zero. Two stops
        // at one height make a sharp step.
        if (y < below.at) {
            float part = (y - above.at) / (below.at - above.at);
            return {y, Mix(above.colour, below.colour, part),
                    above.opacity + (below.opacity - above.opacity) * part};
        }
    }
    return stops.back();
}

// Puts a paint onto one row of one colour plane; `changing` has its value for each pixel if it
// isn't `plain` all along.
void MixRow(float* to, const float* cover, int columns, Blend blend, float plain,
            const float* changing, float opacity) {
    // The first two blends use the plain value alone; a slanted paint shows its second colour just
    // in the normal one.
    if (blend == Blend::Screen) {
        float strength = plain * opacity;
        for (int i = 0; i < columns; ++i)
            to[i] += (1 - to[i]) * cover[i] * strength;
    } else if (blend == Blend::SoftLight) {
        // A value of 0.5 changes nothing, lighter ones brighten and darker ones darken. Black and
        // white stay as they are: full white over 0.5 gives 0.75.
        float strength = (2 * plain - 1) * opacity;
        for (int i = 0; i < columns; ++i)
            to[i] += to[i] * (1 - to[i]) * cover[i] * strength;
    } else if (changing) {
        for (int i = 0; i < columns; ++i)
            to[i] += (changing[i] - to[i]) * cover[i] * opacity;
    } else {
        for (int i = 0; i < columns; ++i)
            to[i] += (plain - to[i]) * cover[i] * opacity;
    }
}

}   // namespace

// Red, green and blue of some rows, each by itself, and room to work in.
struct Picture::Strip {
    // The planes hold values from 0 to 1 and keep their content from one strip to the next, so a
    // picture needs an opaque ground over its whole area.
    int top, rows, width;
    std::vector<float> red, green, blue;
    std::vector<float> cover, within;
    std::vector<float> paintRed, paintGreen, paintBlue;   // One row of a paint that changes in it.

    explicit Strip(int pictureWidth) : top(0), rows(0), width(pictureWidth) {
        for (auto* plane : {&red, &green, &blue})
            plane->resize(size_t(width) * kStripRows);
        for (auto* row : {&paintRed, &paintGreen, &paintBlue})
            row->resize(width);
    }
};

// Appends the edges to the shared list; the shape gets their range, with the end excluded, and a
// box in whole pixels clamped to the given size. Edges outside are kept, since Cover needs those
// on the left.
Picture::Shape Picture::AddShape(const Outline& outline, int width, int height) {
    Shape shape{int(edges_.size()), 0, width, height, 0, 0};
    float left = 1e9f, top = 1e9f, right = -1e9f, bottom = -1e9f;
    for (const std::vector<Point>& part : outline) {
        for (size_t i = 0; i < part.size(); ++i) {
            // The last point is joined to the first, so open outlines are filled as if closed.
            Point from = part[i], to = part[i + 1 < part.size() ? i + 1 : 0];
            left = std::min(left, from.x), right = std::max(right, from.x);
            top = std::min(top, from.y), bottom = std::max(bottom, from.y);
            // A level edge encloses nothing in this scheme, and its slope would divide by zero.
            if (from.y != to.y) edges_.push_back({from, to});
        }
    }
    shape.end = int(edges_.size());
    // Without points the box stays inside out, and Fill drops the mark.
    if (left <= right) {
        shape.left = int(std::clamp(std::floor(left), 0.0f, float(width)));
        shape.top = int(std::clamp(std::floor(top), 0.0f, float(height)));
        shape.right = int(std::clamp(std::ceil(right), 0.0f, float(width)));
        shape.bottom = int(std::clamp(std::ceil(bottom), 0.0f, float(height)));
    }
    return shape;
}

// Both outlines are copied into the edge list, so the caller's need to live no longer than the
// call.
void Picture::Fill(const Outline& outline, Paint paint, Blend blend, const Outline* within) {
    Mark mark;
    mark.shape = AddShape(outline, width_, height_);
    mark.blend = blend;
    mark.paint = std::move(paint);
    if (within) {
        mark.clipped = true;
        mark.within = AddShape(*within, width_, height_);
        // Outside the common box the product of both coverages would be zero anyway.
        mark.shape.left = std::max(mark.shape.left, mark.within.left);
        mark.shape.top = std::max(mark.shape.top, mark.within.top);
        mark.shape.right = std::min(mark.shape.right, mark.within.right);
        mark.shape.bottom = std::min(mark.shape.bottom, mark.within.bottom);
    }
    if (mark.shape.left < mark.shape.right && mark.shape.top < mark.shape.bottom) {
        marks_.push_back(std::move(mark));
    }
}

void Picture::FillSoft(const Outline& outline, float sigma, Colour colour, float opacity,
                       Blend blend) {
    // Rounded up, so that a last, partly used cell still covers the border pixels.
    int width = (width_ + kSoft - 1) / kSoft, height = (height_ + kSoft - 1) / kSoft;
    Outline small = outline;
    for (std::vector<Point>& part : small) {
        for (Point& point : part)
            point = point * (1.0f / kSoft);
    }
    // Variance of a box of radius r is r (r + 1) / 3; three of them make sigma squared.
    float soft = sigma / kSoft;
    // Solves r (r + 1) = soft². A sigma of 24 pixels is 6 cells, gives 5.5 and is rounded to 6.
    // Even a sigma of 0 is blurred with radius 1.
    int radius = std::max(1, int(std::lround((std::sqrt(1 + 4 * soft * soft) - 1) / 2)));
    // Three runs carry a value this far and no farther.
    int reach = 3 * radius;
    // What lies just outside the picture still shines in: it is moved in, blurred and cut off.
    for (std::vector<Point>& part : small) {
        for (Point& point : part)
            point = point + Point{float(reach), float(reach)};
    }
    // The grid is larger by the reach on both sides; otherwise the clamping would cut off what
    // lies just outside the picture.
    Shape shape = AddShape(small, width + 2 * reach, height + 2 * reach);
    // The box grows by the reach to give the blur room to spread.
    int left = std::max(0, shape.left - reach), top = std::max(0, shape.top - reach);
    int right = std::min(width + 2 * reach, shape.right + reach);
    int bottom = std::min(height + 2 * reach, shape.bottom + reach);
    std::vector<float> cover;
    Cover(shape, left, top, right, bottom, cover);
    // The edges served the coverage alone. They are the last in the list, so dropping them leaves
    // other shapes' indices valid.
    edges_.resize(shape.begin);
    int columns = right - left, rows = bottom - top;
    Blur(cover, columns, rows, radius);
    // Back to the cells that lie in the picture. The rest had to be there for the blur.
    int cutLeft = std::max(left, reach), cutTop = std::max(top, reach);
    int cutRight = std::min(right, width + reach), cutBottom = std::min(bottom, height + reach);
    if (cutLeft >= cutRight || cutTop >= cutBottom) return;
    std::vector<float> cut;
    for (int y = cutTop; y < cutBottom; ++y) {
        const float* row = &cover[size_t(y - top) * columns];
        cut.insert(cut.end(), row + cutLeft - left, row + cutRight - left);
    }
    left = cutLeft - reach, top = cutTop - reach;
    right = cutRight - reach, bottom = cutBottom - reach;

    Mark mark;
    // No edges, just a box in pixels. The last cell may stick out, hence the limits at the right
    // and bottom.
    mark.shape = {0,
                  0,
                  left * kSoft,
                  top * kSoft,
                  std::min(width_, right * kSoft),
                  std::min(height_, bottom * kSoft)};
    // The index that the coverage gets when it is added below.
    mark.soft = int(softs_.size());
    mark.blend = blend;
    mark.paint.colour = colour;
    mark.paint.opacity = opacity;
    // For a soft mark this is no clip: it holds the box of the stored cells, which CoverSoft needs
    // to find its way in them.
    mark.within = {0, 0, left, top, right, bottom};
    marks_.push_back(std::move(mark));
    softs_.push_back(std::move(cut));
}

// How much of each pixel in the box the shape covers. Each edge adds the area to its right; running
// sums from left to right then give the coverage.
void Picture::Cover(const Shape& shape, int left, int top, int right, int bottom,
                    std::vector<float>& cover) const {
    int columns = right - left;
    // Two spare cells: an edge clamped to the right side writes to cell `columns` and the one
    // after it. They are left out of the sums.
    int stride = columns + 2;
    cover.assign(size_t(stride) * (bottom - top), 0.0f);
    for (int e = shape.begin; e < shape.end; ++e) {
        Point from = edges_[e].from, to = edges_[e].to;
        float direction = 1;
        // Edges are walked downwards; the sign remembers which way they ran, so that the left and
        // right sides of a shape cancel beyond it.
        if (from.y > to.y) std::swap(from, to), direction = -1;
        if (to.y <= top || from.y >= bottom) continue;
        float slope = (to.x - from.x) / (to.y - from.y);
        // Starts where the edge enters the box, with x moved along accordingly.
        float y = std::max(from.y, float(top)), end = std::min(to.y, float(bottom));
        float x = from.x + (y - from.y) * slope;
        for (int row = int(y); y < end && row < bottom; ++row) {
            float nextY = std::min(end, row + 1.0f), nextX = x + (nextY - y) * slope;
            float area = (nextY - y) * direction;
            // An edge left of the box counts in full from its first column; one to the right falls
            // into the spare cells.
            float x0 = std::clamp(std::min(x, nextX) - left, 0.0f, float(columns));
            float x1 = std::clamp(std::max(x, nextX) - left, 0.0f, float(columns));
            float* line = &cover[size_t(row - top) * stride];
            int first = int(x0), last = int(x1);
            if (first == last) {
                // For an upright edge at x = 2.25 through a whole row, cell 2 gets 0.75 and cell 3
                // gets 0.25, so the sums run 0.75, 1, 1 and on.
                float inside = 1 - ((x0 + x1) / 2 - first);
                line[first] += area * inside;
                line[first + 1] += area * (1 - inside);
            } else {
                // The edge crosses several pixels of this row: what lies right of it grows evenly.
                float perPixel = area / (x1 - x0);
                // `covered` is the height spent in the pixels before, `total` the coverage of this
                // one. Cells take differences because they are summed up later. From x = 1.5 to
                // 3.5 in one row the coverages are 0.0625, 0.5 and 0.9375.
                float covered = 0, previous = 0;
                for (int i = first; i <= last; ++i) {
                    float enters = std::max(x0, float(i)), leaves = std::min(x1, i + 1.0f);
                    float crossed = (leaves - enters) * perPixel;
                    float total = covered + crossed * (i + 1 - (enters + leaves) / 2);
                    line[i] += total - previous;
                    previous = total;
                    covered += crossed;
                }
                // What is still lacking, so that everything farther right gets the full area.
                line[last + 1] += area - previous;
            }
            y = nextY, x = nextX;
        }
    }
    for (int row = 0; row < bottom - top; ++row) {
        // The reading must go from top to bottom and left to right, as the packed rows overwrite
        // the same buffer.
        const float* line = &cover[size_t(row) * stride];
        float* out = &cover[size_t(row) * columns];   // Packed: never ahead of what is read.
        float sum = 0;
        for (int i = 0; i < columns; ++i) {
            sum += line[i];
            // The sign drops out, so an outline may turn either way. Overlaps that turn alike
            // would add up to more than 1 and are cut to solid.
            out[i] = std::min(1.0f, std::abs(sum));
        }
    }
}

// One row of a soft mark.
void Picture::CoverSoft(const Mark& mark, int y, int columns, float* cover) const {
    const std::vector<float>& soft = softs_[mark.soft];
    int softColumns = mark.within.right - mark.within.left;
    int softRows = mark.within.bottom - mark.within.top;
    // Measured between the middles of cells. Pixel row 5 has its middle at 5.5, which is 0.875 of
    // the way from the first cell row to the second, if the mark starts at the top.
    float at = (y + 0.5f) / kSoft - 0.5f - mark.within.top;
    int row = std::clamp(int(std::floor(at)), 0, softRows - 1);
    int next = std::min(row + 1, softRows - 1);
    // Above the first middle and below the last one the outer row is used as it is.
    float part = std::clamp(at - row, 0.0f, 1.0f);
    const float* upper = &soft[size_t(row) * softColumns];
    const float* lower = &soft[size_t(next) * softColumns];
    for (int cell = 0; cell < softColumns; ++cell) {
        // Four pixels lie between the middles of two soft ones.
        int after = std::min(cell + 1, softColumns - 1);
        float here = upper[cell] + (lower[cell] - upper[cell]) * part;
        float there = upper[after] + (lower[after] - upper[after]) * part;
        for (int i = 0; i < kSoft; ++i) {
            // Counted from the mark's left side, which is a multiple of four. The first of these
            // pixels lies just right of the cell's middle.
            int x = cell * kSoft + kSoft / 2 + i;
            if (x < columns) cover[x] = here + (there - here) * (i + 0.5f) / kSoft;
        }
        // The two pixels left of the first middle have no cell before them and take its value.
        if (cell == 0) std::fill_n(cover, std::min(kSoft / 2, columns), here);
    }
}

void Picture::PaintMark(const Mark& mark, Strip& strip) const {
    const Paint& paint = mark.paint;
    int left = mark.shape.left, right = mark.shape.right, columns = right - left;
    // Just the rows that mark and strip have in common; the coverage is counted from the first of
    // them.
    int top = std::max(mark.shape.top, strip.top);
    int bottom = std::min(mark.shape.bottom, strip.top + strip.rows);
    if (mark.soft < 0) {
        Cover(mark.shape, left, top, right, bottom, strip.cover);
        if (mark.clipped) {
            Cover(mark.within, left, top, right, bottom, strip.within);
            // Both buffers have the same layout and size. The product cuts the shape off softly at
            // the clip's edge.
            for (size_t i = 0; i < strip.cover.size(); ++i)
                strip.cover[i] *= strip.within[i];
        }
    } else {
        // Soft marks need room for one row, which is filled anew for each.
        strip.cover.resize(columns);
    }

    for (int y = top; y < bottom; ++y) {
        float* cover = mark.soft < 0 ? &strip.cover[size_t(y - top) * columns] : strip.cover.data();
        if (mark.soft >= 0) CoverSoft(mark, y, columns, cover);

        Colour colour = paint.colour;
        float opacity = paint.opacity;
        bool changes = paint.kind == Paint::Slant;
        if (paint.kind == Paint::Down) {
            // Taken at the pixel's middle. A downward fade has one colour and opacity for the
            // whole row.
            Paint::Stop stop = At(paint.stops, y + 0.5f);
            colour = stop.colour;
            opacity *= stop.opacity;
        } else if (paint.kind == Paint::Round) {
            float down = y + 0.5f - paint.centre.y;
            for (int i = 0; i < columns; ++i) {
                float across = left + i + 0.5f - paint.centre.x;
                float rest =
                    std::max(0.0f, 1 - std::sqrt(across * across + down * down) / paint.radius);
                // The fading goes into the coverage, not the colour: at half the radius a quarter
                // is left, at the radius nothing.
                cover[i] *= rest * rest;
            }
        } else if (changes) {
            float base = paint.slopeY * (y + 0.5f) + paint.offset + paint.slopeX * (left + 0.5f);
            for (int i = 0; i < columns; ++i) {
                // Below 0 the first colour stays, above 1 the second.
                float part = std::min(1.0f, std::max(0.0f, base + paint.slopeX * i));
                strip.paintRed[i] = colour.r + (paint.second.r - colour.r) * part;
                strip.paintGreen[i] = colour.g + (paint.second.g - colour.g) * part;
                strip.paintBlue[i] = colour.b + (paint.second.b - colour.b) * part;
            }
        }

        size_t start = size_t(y - strip.top) * strip.width + left;
        // The three planes share coverage and opacity; a row of changing values is passed for a
        // slant alone.
        auto mix = [&](std::vector<float>& plane, float plain, const std::vector<float>& row) {
            MixRow(&plane[start], cover, columns, mark.blend, plain, changes ? row.data() : nullptr,
                   opacity);
        };
        mix(strip.red, colour.r, strip.paintRed);
        mix(strip.green, colour.g, strip.paintGreen);
        mix(strip.blue, colour.b, strip.paintBlue);
    }
}

// Blurs at a low size, where it takes next to no time, and mixes that in.
void Picture::PaintMist(const Mist& mist, float grain, std::vector<uint8_t>& pixels) const {
    // Thicker mist allows coarser blocks: a thickness of 26.8 pixels gives blocks of 4 and a
    // radius of 6 blocks.
    const int block = std::max(1, int(mist.thickness / 6));
    const int left = std::max(0, int(mist.left)), top = std::max(0, int(mist.top));
    // Whole blocks only, so a narrow rest at the right and bottom may stay sharp.
    const int columns = (std::min(width_, int(mist.right)) - left) / block;
    const int rows = (std::min(height_, int(mist.bottom)) - top) / block;
    if (columns < 2 || rows < 2) return;
    const Point middle{(mist.left + mist.right) / 2, (mist.top + mist.bottom) / 2};
    // Half the size of the inner box that is left without the corners. It is zero for a square
    // zone whose corner is half its side, and the mist is then a disc.
    const Point flat{(mist.right - mist.left) / 2 - mist.corner,
                     (mist.bottom - mist.top) / 2 - mist.corner};
    const int radius = std::max(1, int(mist.thickness / block));
    for (int plane = 0; plane < 3; ++plane) {
        const auto at = [&](int x, int y) -> uint8_t& {
            return pixels[(size_t(y) * width_ + x) * 3 + plane];
        };
        // The edge goes on outwards, so that nothing dark gets in.
        const int wide = columns + 6 * radius, high = rows + 6 * radius;
        std::vector<float> small(size_t(wide) * high);
        for (int row = 0; row < high; ++row) {
            for (int column = 0; column < wide; ++column) {
                // The margin is as wide as three runs of the box reach, so the zeros beyond it
                // can't get to the zone's own cells.
                const int x = left + std::clamp(column - 3 * radius, 0, columns - 1) * block;
                const int y = top + std::clamp(row - 3 * radius, 0, rows - 1) * block;
                int sum = 0;
                for (int i = 0; i < block * block; ++i)
                    sum += at(x + i % block, y + i / block);
                small[size_t(row) * wide + column] = float(sum) / (block * block);
            }
        }
        // The plane's small copy is complete before the first pixel is changed, so the blur
        // doesn't read its own output.
        Blur(small, wide, high, radius);
        for (int y = top; y < top + rows * block; ++y) {
            for (int x = left; x < left + columns * block; ++x) {
                const float away = std::hypot(std::max(0.0f, std::abs(x - middle.x) - flat.x),
                                              std::max(0.0f, std::abs(y - middle.y) - flat.y));
                // 0 at the zone's border, rising to 1 at `edge` pixels inside it.
                const float cover = std::clamp((mist.corner - away) / mist.edge, 0.0f, 1.0f);
                if (cover <= 0) continue;
                // Position between the middles of blocks, shifted by the margin. That margin also
                // keeps the neighbours read below inside the copy.
                const float column = (x - left + 0.5f) / block - 0.5f + 3 * radius;
                const float row = (y - top + 0.5f) / block - 0.5f + 3 * radius;
                const float* cell = &small[size_t(row) * wide + int(column)];
                const float across = column - int(column), down = row - int(row);
                const float upper = cell[0] + (cell[1] - cell[0]) * across;
                const float lower = cell[wide] + (cell[wide + 1] - cell[wide]) * across;
                // Averaging wiped out the fibres, so the same grain is added again and the paper
                // looks alike inside and outside.
                const float soft = upper + (lower - upper) * down + Grain(x, y) * grain;
                at(x, y) =
                    uint8_t(std::clamp(at(x, y) + (soft - at(x, y)) * cover + 0.5f, 0.0f, 255.0f));
            }
        }
    }
}

std::vector<uint8_t> Picture::Render(float grain) const {
    std::vector<uint8_t> pixels(size_t(width_) * height_ * 3);
    Strip strip(width_);
    for (strip.top = 0; strip.top < height_; strip.top += kStripRows) {
        strip.rows = std::min(kStripRows, height_ - strip.top);
        // Later marks lie over earlier ones. Those that don't touch the strip are passed over.
        for (const Mark& mark : marks_) {
            if (mark.shape.top < strip.top + strip.rows && mark.shape.bottom > strip.top) {
                PaintMark(mark, strip);
            }
        }
        for (int row = 0; row < strip.rows; ++row) {
            int y = strip.top + row;
            const float* red = &strip.red[size_t(row) * width_];
            const float* green = &strip.green[size_t(row) * width_];
            const float* blue = &strip.blue[size_t(row) * width_];
            uint8_t* out = &pixels[size_t(y) * width_ * 3];
            for (int x = 0; x < width_; ++x) {
                // One value for all three colours, so the grain changes lightness and hardly the
                // hue. The half rounds to the nearest step.
                float fibre = Grain(x, y) * grain + 0.5f;
                // Clamped first, because converting a float outside the range of a byte is
                // undefined.
                for (float value : {red[x], green[x], blue[x]}) {
                    *out++ = uint8_t(std::clamp(value * 255 + fibre, 0.0f, 255.0f));
                }
            }
        }
    }
    // Needs rows far beyond one strip, so it waits until the whole picture is there. Where mists
    // overlap, the later one blurs the result of the earlier.
    for (const Mist& mist : mists_)
        PaintMist(mist, grain, pixels);
    return pixels;
}

}   // namespace Painting
