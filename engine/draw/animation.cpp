#include <algorithm>
#include <array>

#include "engine/draw/image.h"

// GIF by hand: the usual library ends the program over some damaged files.

namespace {

using Colors = std::array<std::array<uint8_t, 3>, 256>;

// Reads on from byte to byte; behind the end everything is 0.
struct Reader {
    std::string_view bytes;

    int Byte() {
        if (bytes.empty()) return 0;
        const int byte = static_cast<uint8_t>(bytes[0]);
        bytes.remove_prefix(1);
        return byte;
    }
    int Word() {
        const int low = Byte();
        return low | Byte() << 8;
    }
    // A chain of pieces, each with its length before it.
    std::string Pieces() {
        std::string all;
        for (int length = Byte(); length > 0; length = Byte()) {
            const auto piece = bytes.substr(0, length);
            all += piece;
            bytes.remove_prefix(piece.size());
        }
        return all;
    }
    // The table that follows when the flags say so.
    void ReadColors(int flags, Colors& colors) {
        if (!(flags & 0x80)) return;
        for (int i = 0; i < 2 << (flags & 7); ++i)
            for (uint8_t& part : colors[i])
                part = static_cast<uint8_t>(Byte());
    }
};

// The numbers of `count` colours. None when a code is wrong or they are too few.
std::optional<std::vector<uint8_t>> Unpack(std::string_view packed, int bits, size_t count) {
    if (bits < 1 || bits > 8) return std::nullopt;
    // What a code stands for has been written before: the run of the code then, and one more.
    struct Run {
        size_t start = 0, length = 0;
    };
    std::array<Run, 4096> runs;
    const int clear = 1 << bits, end = clear + 1;
    std::vector<uint8_t> out;
    int next = end + 1, width = bits + 1, held = 0;
    uint32_t buffer = 0;
    Run last;
    for (char byte : packed) {
        if (out.size() >= count) break;
        buffer |= static_cast<uint32_t>(static_cast<uint8_t>(byte)) << held;
        for (held += 8; held >= width && out.size() < count;) {
            const int code = static_cast<int>(buffer & ((1u << width) - 1));
            buffer >>= width;
            held -= width;
            if (code == end) return std::nullopt;
            if (code == clear) {
                next = end + 1, width = bits + 1, last = {};
                continue;
            }
            if (last.length > 0 && next < static_cast<int>(runs.size())) {
                runs[next++] = {last.start, last.length + 1};
                if (next == 1 << width && width < 12) ++width;
            }
            if (code >= next) return std::nullopt;
            const Run run = code < clear ? Run{out.size(), 1} : runs[code];
            last = {out.size(), run.length};
            if (code < clear) out.push_back(static_cast<uint8_t>(code));
            for (size_t i = 0; code > end && i < run.length; ++i)
                out.push_back(out[run.start + i]);
        }
    }
    if (out.size() < count) return std::nullopt;
    return out;
}

// The rows of a frame as they lie in the file.
std::vector<int> RowOrder(int height, bool isInterlaced) {
    struct Pass {
        int first, step;
    };
    std::vector<int> rows;
    for (const Pass& pass : isInterlaced ? std::vector<Pass>{{0, 8}, {4, 8}, {2, 4}, {1, 2}}
                                         : std::vector<Pass>{{0, 1}})
        for (int row = pass.first; row < height; row += pass.step)
            rows.push_back(row);
    return rows;
}

}   // namespace

std::optional<Animation> Animation::Decode(std::string_view bytes, int64_t mostPixels) {
    if (!bytes.starts_with("GIF8")) return std::nullopt;
    Reader in{bytes.substr(std::min<size_t>(6, bytes.size()))};
    const int width = in.Word(), height = in.Word(), screenFlags = in.Byte();
    const int64_t pixels = int64_t{width} * height;
    in.Word();   // Background and the pixels' shape, which nobody heeds.
    Colors shared{};
    in.ReadColors(screenFlags, shared);
    if (pixels == 0 || pixels > mostPixels) return std::nullopt;

    Animation animation;
    Image canvas(width, height);
    enum Disposal { Clear = 2, Restore = 3 };
    int disposal = 0, delay = 0, transparent = -1;   // Of the next frame.
    for (int kind = in.Byte(); kind == '!' || kind == ','; kind = in.Byte()) {
        if (kind == '!') {
            const bool isControl = in.Byte() == 0xF9;
            const std::string pieces = in.Pieces();
            if (!isControl || pieces.size() < 4) continue;
            Reader control{pieces};
            const int flags = control.Byte();
            disposal = flags >> 2 & 7;
            delay = control.Word();
            transparent = flags & 1 ? control.Byte() : -1;
            continue;
        }
        const int left = in.Word(), top = in.Word(), across = in.Word(), down = in.Word();
        const int flags = in.Byte();
        Colors colors = shared;
        in.ReadColors(flags, colors);
        const int bits = in.Byte();
        const auto all = static_cast<int64_t>(animation.frames.size() + 1) * pixels;
        if (left + across > width || top + down > height || all > mostPixels) return std::nullopt;
        const auto numbers = Unpack(in.Pieces(), bits, static_cast<size_t>(across) * down);
        if (!numbers) return std::nullopt;

        Image before = disposal == Restore ? canvas : Image();
        const uint8_t* number = numbers->data();
        for (int row : RowOrder(down, flags & 0x40)) {
            for (int x = left; x < left + across; ++x, ++number) {
                if (*number == transparent) continue;
                uint8_t* pixel = canvas.At(x, top + row);
                std::ranges::copy(colors[*number], pixel);
                pixel[3] = 255;
            }
        }
        animation.frames.push_back(canvas);
        // Files often say 0 or 0.01 s and mean "as others do", which is a tenth of a second.
        animation.seconds.push_back(delay <= 1 ? 0.1f : delay / 100.0f);
        if (disposal == Restore) canvas = std::move(before);
        for (int y = top; disposal == Clear && across > 0 && y < top + down; ++y)
            std::fill_n(canvas.At(left, y), size_t{4} * across, 0);
        disposal = delay = 0, transparent = -1;
    }
    if (animation.frames.empty()) return std::nullopt;
    return animation;
}
