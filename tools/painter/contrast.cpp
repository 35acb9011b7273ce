/*
 * Renders every chapter and pack picture small and checks by numbers that what lies on it can be
 * read and that the background stays quiet. MeasurePicture averages the pixels under the squares
 * and the wheel, mixes the covering colours over them and files the results by measure;
 * MeasureCalm adds a value for each patch of bare background. Values::Of boils each list down to
 * one number, which CheckContrast holds against its limit. The worker threads share the picture
 * counter, the tallies and the printing under one mutex, and paint outside it.
 */
#include "tools/painter/contrast.h"

#include <cmath>
#include <cstdio>
#include <mutex>
#include <string>
#include <thread>

#include "tools/painter/painting.h"
#include "tools/painter/scene.h"

namespace Painting {

namespace {

constexpr int kSmall = 215;   // A quarter of a pixel for each canvas unit.

// Undoes the sRGB curve of one channel, because weighted sums of light are right only for linear
// values: a stored 0.5 is about 0.214 of full light.
float Linear(float value) {
    return value <= 0.04045f ? value / 12.92f : std::pow((value + 0.055f) / 1.055f, 2.4f);
}

float Luminance(Colour c) {
    return 0.2126f * Linear(c.r) + 0.7152f * Linear(c.g) + 0.0722f * Linear(c.b);
}

// The WCAG contrast ratio, the same in either order: 1 for equal colours, 1.05 / 0.05 = 21 for
// white on black.
float Contrast(Colour a, Colour b) {
    float x = Luminance(a) + 0.05f, y = Luminance(b) + 0.05f;
    return std::max(x, y) / std::min(x, y);
}

// A colour as the eye sees it (Oklab): the distance of two is 0 for the same, 1 for black and
// white.
struct Seen {
    float light = 0, a = 0, b = 0;

    Seen() = default;
    explicit Seen(Colour c) {
        float red = Linear(c.r), green = Linear(c.g), blue = Linear(c.b);
        float l = std::cbrt(0.4122f * red + 0.5363f * green + 0.0514f * blue);
        float m = std::cbrt(0.2119f * red + 0.6807f * green + 0.1074f * blue);
        float s = std::cbrt(0.0883f * red + 0.2817f * green + 0.6300f * blue);
        light = 0.2105f * l + 0.7936f * m - 0.0041f * s;
        a = 1.9780f * l - 2.4286f * m + 0.4506f * s;
        b = 0.0259f * l + 0.7828f * m - 0.8087f * s;
    }
};

float Distance(const Seen& x, const Seen& y) {
    return std::hypot(x.light - y.light, x.a - y.a, x.b - y.b);
}

float Distance(Colour x, Colour y) {
    return Distance(Seen(x), Seen(y));
}

struct Measure {
    const char* name;
    float limit;
    bool most = false;   // The limit is the most that may be, else the least.
    // Starts at the good end, so that the first real value replaces it. Members are initialised in
    // the order they are declared, so `most` has to stand before this one.
    float worst = most ? 0 : 1000;
    std::string where;

    // Strict on both sides, so a value equal to the limit passes.
    bool Worse(float value, float than) const { return most ? value > than : value < than; }
};

// The looks of squares and wheel are those of `docs/look.md`.
enum { FilledSquare, EmptySquare, Letter, LetterOnWheel, BehindBoard, BehindWheel, kMeasures };

// The results of one picture, indexed by the enum above. The two calm measures have to stay last
// there, since `measure >= BehindBoard` and the index into `marked` both rest on it.
struct Values {
    std::vector<float> seen[kMeasures];
    Point marked[2];   // Where most stands out behind board and wheel.

    float Of(int measure) {
        std::vector<float>& all = seen[measure];
        // For calm the single worst patch counts; no share is left out as it is below.
        if (measure >= BehindBoard) return *std::ranges::max_element(all);
        // Pictures without a dark theme store nothing for letters on the wheel. 1000 is above the
        // limits of this kind, so they pass, and it doesn't replace `worst` either.
        if (all.empty()) return 1000;
        // The worst places hardly count: light shines through a square or two.
        auto weak = all.begin() + all.size() / 12;
        // Puts only the place at `weak` right and shuffles the rest, so the list has no useful
        // order afterwards. The board's 130 squares give 130 / 12 = 10: ten values are passed over
        // and the eleventh weakest counts.
        std::nth_element(all.begin(), weak, all.end());
        return *weak;
    }
};

// How much stands out in each patch as large as a square: the mean difference of places 8 units
// apart. Sky and mist change slowly.
void MeasureCalm(const std::vector<uint8_t>& pixels, int width, const Zone& zone, Values& values,
                 int measure) {
    // These fit a quarter of a pixel for each unit: 2 pixels are 8 units, 11 pixels are the 44
    // units of a square. They have to change together with kSmall.
    constexpr int kApart = 2, kPatch = 11;   // Pixels.
    const float scale = width / (kRight - kLeft);
    const int left = int((zone.left - kLeft) * scale), top = int((zone.top - kTop) * scale);
    const int columns = int((zone.right - zone.left) * scale);
    const int rows = int((zone.bottom - zone.top) * scale);
    // Converted once for the whole zone, since the patches overlap and come back to the same
    // pixels.
    std::vector<Seen> seen(size_t(columns) * rows);
    for (int y = 0; y < rows; ++y) {
        for (int x = 0; x < columns; ++x) {
            const uint8_t* pixel = &pixels[(size_t(top + y) * width + left + x) * 3];
            seen[size_t(y) * columns + x] =
                Seen({pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f});
        }
    }
    // True if a circle of 7.7 pixels round the patch's middle, about half its diagonal, stays
    // inside the zone's rounded outline. Along a straight side only one difference is above 0, so
    // a middle 5.5 pixels from the side is refused and one at 10.5 is taken.
    const auto covered = [&](float x, float y) {   // Pixels from the zone's corner.
        const float corner = zone.corner * scale;
        const float across = std::max({0.0f, corner - x, x - (float(columns) - corner)});
        const float down = std::max({0.0f, corner - y, y - (float(rows) - corner)});
        return std::hypot(across, down) + kPatch * 0.7f <= corner;
    };
    float most = 0;
    // The bounds leave kApart pixels free to the right and below, which the comparisons reach
    // into. Steps of 5 make patches of 11 overlap, so a mark cut by one patch's edge is met whole
    // by another if it is small.
    for (int y = 0; y + kPatch + kApart <= rows; y += kPatch / 2) {
        for (int x = 0; x + kPatch + kApart <= columns; x += kPatch / 2) {
            if (!covered(x + kPatch / 2.0f, y + kPatch / 2.0f)) continue;
            float sum = 0;
            for (int i = 0; i < kPatch * kPatch; ++i) {
                const Seen* at = &seen[size_t(y + i / kPatch) * columns + x + i % kPatch];
                // The differences to the right and downwards are added, not averaged, so the limit
                // has to hold for both together.
                sum += Distance(at[0], at[kApart]) + Distance(at[0], at[kApart * columns]);
            }
            const float mean = sum / (kPatch * kPatch);
            values.seen[measure].push_back(mean);
            if (mean <= most) continue;
            most = mean;
            // Turned back from pixels into canvas units, ready for the message.
            values.marked[measure - BehindBoard] = {zone.left + (x + kPatch / 2) / scale,
                                                    zone.top + (y + kPatch / 2) / scale};
        }
    }
}

Values MeasurePicture(const Picture& picture, Theme theme) {
    constexpr Colour kWhite = 0xFFFFFF, kInk = 0x3B3A4A, kDarkDish = 0x101A30;
    std::vector<uint8_t> pixels = picture.Render(0);
    float scale = picture.width() / (kRight - kLeft);
    // Drops the first character of the theme's colour and reads the rest as hexadecimal 0xRRGGBB.
    Colour filled = int(std::stoul(std::string(theme.FilledColour().substr(1)), nullptr, 16));
    Values values;
    // Averages the stored channel values, not linear light. The sum runs in bytes, so the division
    // by 255 waits until the end.
    auto mean = [&](float x, float y, float size) {   // Of a square patch.
        Colour sum;
        int count = 0;
        for (int row = int((y - kTop) * scale); row < (y + size - kTop) * scale; ++row) {
            for (int column = int((x - kLeft) * scale); column < (x + size - kLeft) * scale;
                 ++column) {
                const uint8_t* pixel = &pixels[(size_t(row) * picture.width() + column) * 3];
                sum = {sum.r + pixel[0], sum.g + pixel[1], sum.b + pixel[2]};
                ++count;
            }
        }
        float part = 1 / (255.0f * count);
        return Colour{sum.r * part, sum.g * part, sum.b * part};
    };
    for (float y = 104; y < 540; y += 48) {
        for (float x = 12; x < 590; x += 48) {
            Colour behind = mean(x, y, 44);
            // Imitates the empty square as white laid over the background: on a dark theme a
            // channel of 0.2 becomes 0.2 + 0.8 * 0.48 = 0.584.
            Colour empty = Mix(behind, kWhite, theme.Dark() ? 0.48f : 0.9f);
            values.seen[FilledSquare].push_back(Distance(filled, behind));
            values.seen[EmptySquare].push_back(Contrast(empty, behind));
            values.seen[Letter].push_back(Contrast(behind, theme.Dark() ? kWhite : kInk));
        }
    }
    for (float y = 660; theme.Dark() && y < 960; y += 40) {
        for (float x = 150; x < 450; x += 40) {
            values.seen[LetterOnWheel].push_back(
                Contrast(kWhite, Mix(mean(x, y, 40), kDarkDish, 0.78f)));
        }
    }
    MeasureCalm(pixels, picture.width(), kBoard, values, BehindBoard);
    MeasureCalm(pixels, picture.width(), kWheel, values, BehindWheel);
    return values;
}

}   // namespace

int CheckContrast() {
    // A filled square also has its depth, its shadow, and on dark boards a light edge.
    Measure measures[kMeasures] = {
        {.name = "filled squares", .limit = 0.13f},
        {.name = "empty squares", .limit = 1.2f},
        {.name = "letters", .limit = 3},
        {.name = "letters on the wheel", .limit = 4.5f},
        {.name = "marks behind the board", .limit = 0.06f, .most = true},
        {.name = "marks behind the wheel", .limit = 0.06f, .most = true},
    };
    std::mutex mutex;
    int next = 0, failed = 0;
    auto work = [&] {
        // The lock is held whenever the condition reads `next` and is given up only while a
        // picture is painted and measured. When the loop ends, its destructor releases it.
        for (std::unique_lock lock(mutex);
             next < Themes::kChapterPictures + Themes::kPackPictures;) {
            // One counter runs through both kinds: chapters come first and give a negative `pack`,
            // then packs count from 0.
            int picture = next++, pack = picture - Themes::kChapterPictures;
            lock.unlock();
            Theme theme = pack < 0 ? Themes::Chapter(picture) : Themes::Pack(pack);
            Values values = MeasurePicture(
                pack < 0 ? Chapter(picture, theme, kSmall) : Pack(pack, theme, kSmall), theme);
            std::string name =
                (pack < 0 ? "chapter " + std::to_string(picture) : "pack " + std::to_string(pack)) +
                " (" + std::to_string(theme.style) + "_" + std::to_string(theme.colour) + ")";
            lock.lock();
            bool good = true;
            for (int i = 0; i < kMeasures; ++i) {
                Measure& measure = measures[i];
                float value = values.Of(i);
                if (measure.Worse(value, measure.worst))
                    measure.worst = value, measure.where = name;
                if (!measure.Worse(value, measure.limit)) continue;
                good = false;
                std::fprintf(stderr, "%s: %s %.3f", name.c_str(), measure.name, value);
                if (i >= BehindBoard) {
                    const Point at = values.marked[i - BehindBoard];
                    std::fprintf(stderr, " at %.0f, %.0f", at.x, at.y);
                }
                std::fprintf(stderr, "\n");
            }
            // A picture counts once, however many measures it fails.
            failed += !good;
        }
    };
    // hardware_concurrency may return 0 when it doesn't know, and without a worker nothing would
    // be checked.
    std::vector<std::thread> workers(std::max(1u, std::thread::hardware_concurrency()));
    for (std::thread& worker : workers)
        worker = std::thread(work);
    for (std::thread& worker : workers)
        worker.join();
    for (const Measure& measure : measures) {
        std::printf("%s: %.3f (%s), needed %.3f at %s\n", measure.name, measure.worst,
                    measure.where.c_str(), measure.limit, measure.most ? "most" : "least");
    }
    return failed;
}

}   // namespace Painting
