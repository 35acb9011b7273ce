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

float Linear(float value) {
    return value <= 0.04045f ? value / 12.92f : std::pow((value + 0.055f) / 1.055f, 2.4f);
}

float Luminance(Colour c) {
    return 0.2126f * Linear(c.r) + 0.7152f * Linear(c.g) + 0.0722f * Linear(c.b);
}

float Contrast(Colour a, Colour b) {
    float x = Luminance(a) + 0.05f, y = Luminance(b) + 0.05f;
    return std::max(x, y) / std::min(x, y);
}

// How different two colours look, hue included: 0 for the same, 1 for black and white (Oklab).
float Distance(Colour a, Colour b) {
    auto lab = [](Colour c, float(&out)[3]) {
        float r = Linear(c.r), g = Linear(c.g), b = Linear(c.b);
        float l = std::cbrt(0.4122f * r + 0.5363f * g + 0.0514f * b);
        float m = std::cbrt(0.2119f * r + 0.6807f * g + 0.1074f * b);
        float s = std::cbrt(0.0883f * r + 0.2817f * g + 0.6300f * b);
        out[0] = 0.2105f * l + 0.7936f * m - 0.0041f * s;
        out[1] = 1.9780f * l - 2.4286f * m + 0.4506f * s;
        out[2] = 0.0259f * l + 0.7828f * m - 0.8087f * s;
    };
    float from[3], to[3];
    lab(a, from), lab(b, to);
    return std::hypot(from[0] - to[0], from[1] - to[1], from[2] - to[2]);
}

struct Measure {
    const char* name;
    float least;
    float weakest = 1000;
    std::string where;
};

// The looks of squares and wheel are those of `docs/look.md`.
enum { FilledSquare, EmptySquare, Letter, LetterOnWheel, kMeasures };

struct Values {
    std::vector<float> seen[kMeasures];

    // The worst places hardly count: the sun or the moon shines through a square or two.
    float Weak(int measure) {
        std::vector<float>& all = seen[measure];
        if (all.empty()) return 1000;
        auto weak = all.begin() + all.size() / 12;
        std::nth_element(all.begin(), weak, all.end());
        return *weak;
    }
};

Values MeasurePicture(const Picture& picture, Theme theme) {
    constexpr Colour kWhite = 0xFFFFFF, kInk = 0x3B3A4A, kDarkDish = 0x101A30;
    std::vector<uint8_t> pixels = picture.Render(0);
    float scale = picture.width() / (kRight - kLeft);
    Colour filled = int(std::stoul(std::string(theme.FilledColour().substr(1)), nullptr, 16));
    Values values;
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
            Colour empty = Mix(behind, kWhite, theme.Dark() ? 0.24f : 0.7f);
            values.seen[FilledSquare].push_back(Distance(filled, behind));
            values.seen[EmptySquare].push_back(Distance(empty, behind));
            values.seen[Letter].push_back(Contrast(behind, theme.Dark() ? kWhite : kInk));
        }
    }
    for (float y = 660; theme.Dark() && y < 960; y += 40) {
        for (float x = 150; x < 450; x += 40) {
            values.seen[LetterOnWheel].push_back(
                Contrast(kWhite, Mix(mean(x, y, 40), kDarkDish, 0.62f)));
        }
    }
    return values;
}

}   // namespace

int CheckContrast() {
    // A filled square also has its depth, its shadow, and on dark boards a light edge.
    Measure measures[kMeasures] = {{.name = "filled squares", .least = 0.13f},
                                   {.name = "empty squares", .least = 0.035f},
                                   {.name = "letters", .least = 3},
                                   {.name = "letters on the wheel", .least = 4.5f}};
    std::mutex mutex;
    int next = 0, failed = 0;
    auto work = [&] {
        for (std::unique_lock lock(mutex);
             next < Themes::kChapterPictures + Themes::kPackPictures;) {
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
                float value = values.Weak(i);
                if (value < measure.weakest) measure.weakest = value, measure.where = name;
                if (value >= measure.least) continue;
                good = false;
                std::printf("%s: %s %.3f\n", name.c_str(), measure.name, value);
            }
            failed += !good;
        }
    };
    {
        std::vector<std::jthread> workers;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
            workers.emplace_back(work);
    }
    for (const Measure& measure : measures) {
        std::printf("%s: %.3f at least (%s), needed %.3f\n", measure.name, measure.weakest,
                    measure.where.c_str(), measure.least);
    }
    return failed;
}

}   // namespace Painting
