/*
 * Turns a text with tags into letters and sprites that have their places, counted from the middle
 * of the text. A reader cuts the text into stretches of one style, shaping makes one flat list of
 * units from them, and lines are only ranges of that list. Fitting may wrap the same units several
 * times, at other widths, before positions are worked out. Units and lines stay unshrunk all the
 * way: the scale comes in when they are measured against the box and when letters are placed.
 */
#include "engine/draw/text_block.h"

#include <charconv>

#include "engine/core/from_text.h"
#include "engine/core/letters.h"
#include "engine/draw/typeface.h"

namespace {

constexpr float kCapitalMiddle = 0.35f;   // Above the baseline, in font sizes.
constexpr float kSpriteHeight = 1.15f;    // In font sizes.
constexpr float kSmallestScale = 0.3f;
constexpr char32_t kNoBreakSpaces[] = {0xA0, 0x202F};

struct Style {
    float size;
    bool bold = false;
    std::optional<Color> color;
    bool operator==(const Style&) const = default;
};

// One letter, sprite or line feed on its way into a line.
struct Unit {
    // A no-break space is a Letter without a face: it takes room but offers no place to wrap.
    enum Kind { Letter, Space, Break, Sprite } kind = Letter;
    Typeface* face = nullptr;
    uint32_t glyph = 0;
    float size = 0;   // Without shrinking.
    float advance = 0;
    Vec2 offset;
    bool isAccent = false;   // Of the letter before, and a glyph of its own.
    int sprite = 0;
    std::optional<Color> color;
};

// Units from begin up to, but without, end; a line feed belongs to neither of the lines around it.
// The width leaves out spaces at the end, and both measures are those before shrinking.
struct Line {
    size_t begin, end;
    float width, size;
};

std::optional<Color> ColorNamed(std::string_view name) {
    struct Named {
        std::string_view name;
        uint32_t rgb;
    };
    static constexpr Named kNamed[] = {{"yellow", 0xFFD94A}, {"red", 0xDC3B2F},
                                       {"blue", 0x3E6FA8},   {"black", 0x3B3A4A},
                                       {"white", 0xFFFFFF},  {"green", 0x2E8156}};
    // Takes off the first and the last character; with fewer than two, size() - 2 would wrap
    // around.
    if (name.size() > 1 && (name[0] == '"' || name[0] == '\''))
        name = name.substr(1, name.size() - 2);
    for (const Named& named : kNamed) {
        if (named.name == name) return Color::Hex(named.rgb);
    }
    uint32_t value = 0;
    if (!name.starts_with('#')) return std::nullopt;
    name.remove_prefix(1);
    auto read = std::from_chars(name.data(), name.data() + name.size(), value, 16);
    // Everything after the # has to be a hexadecimal digit, so #12G456 is no colour. A lone #
    // passes here and fails at the length checks below.
    if (read.ptr != name.data() + name.size()) return std::nullopt;
    if (name.size() == 6) return Color::Hex(value);
    // The last two of eight digits go along as a fraction: #FF000080 gives FF0000 and 128 / 255,
    // about a half.
    if (name.size() == 8) return Color::Hex(value >> 8, static_cast<float>(value & 255) / 255);
    return std::nullopt;
}

// Splits a text into stretches of one style and reports sprites. What looks like a tag but is none
// is text.
class Reader {
public:
    Reader(const TextRequest& request) : request_(request), styles_{{request.fontSize}} {}

    template <class OnText, class OnSprite>
    void Read(OnText onText, OnSprite onSprite) {
        std::string_view text = request_.text;
        size_t from = 0;
        while (from < text.size()) {
            size_t tag = request_.plain ? text.npos : text.find('<', from);
            size_t end = tag == text.npos ? text.npos : text.find('>', tag);
            // A plain text, or a rest without a complete tag, goes out whole: the tag is then
            // taken to stand at the end of the text.
            if (end == text.npos) tag = text.size();
            // Copied before Take changes the stack, because the text in front of the tag still has
            // the old style.
            Style style = styles_.back();
            int sprite = -1;
            // With "1 < 2" before a real tag, the first try reaches from this sign to the end of
            // that tag and fails. Only the sign is passed on, so that the real tag is still found.
            if (end != text.npos && !Take(text.substr(tag + 1, end - tag - 1), sprite)) {
                tag = end = tag + 1;   // The "<" is shown, the rest looked at again.
                onText(text.substr(from, tag - from), style);
                from = tag;
                continue;
            }
            if (tag > from) onText(text.substr(from, tag - from), style);
            if (sprite >= 0) onSprite(sprite, style);
            from = end == text.npos ? text.size() : end + 1;
        }
    }

private:
    bool Take(std::string_view tag, int& sprite) {
        if (tag == "/color" || tag == "/size" || tag == "/b") {
            // Closes the style opened last, whichever tag that was. The base style stays, so that
            // styles_.back() is valid even after too many closing tags.
            if (styles_.size() > 1) styles_.pop_back();
            return true;
        }
        Style style = styles_.back();
        if (tag == "b") {
            style.bold = true;
        } else if (tag.starts_with("color=")) {
            auto color = ColorNamed(tag.substr(6));
            if (!color) return false;
            style.color = color;
        } else if (tag.starts_with("size=")) {
            float size = 0;
            FromChars(tag.data() + 5, tag.data() + tag.size(), size);
            // A refused size leaves the tag as visible text. The number is absolute, in the same
            // units as the request's font size.
            if (size <= 0 || size > 1000) return false;
            style.size = size;
        } else if (tag.starts_with("sprite index=")) {
            // Returns before the push below, since a sprite has no closing tag. Without a number
            // the tag is shown as text.
            return std::from_chars(tag.data() + 13, tag.data() + tag.size(), sprite).ec ==
                   std::errc();
        } else {
            return false;
        }
        styles_.push_back(style);
        return true;
    }

    // Held by reference, and the stretches handed out are views into its text: it has to outlive
    // both.
    const TextRequest& request_;
    std::vector<Style> styles_;
};

std::vector<Unit> Units(const TextRequest& request) {
    std::vector<Unit> units;
    auto text = [&](std::string_view part, const Style& style) {
        Typeface& face = Typeface::Named(style.bold ? request.bold : request.font);
        while (!part.empty()) {
            // Each line is shaped on its own, so the byte positions that come back count from its
            // start.
            std::string_view line = part.substr(0, part.find('\n'));
            int last = -1;
            for (const auto& letter : face.Shape(line)) {
                std::string_view rest = line.substr(letter.byte);
                char32_t code = Letters::Next(rest);
                if (code < ' ') continue;   // Such as the end of a line from another system.
                // Blanks keep their advance but get no face, which is how the constructor knows to
                // draw nothing.
                bool blank = code == ' ' || std::ranges::count(kNoBreakSpaces, code);
                // Two glyphs in a row from the same byte are a letter and its accent. The byte
                // before starts at -1, so that the first glyph of a line is never taken for an
                // accent.
                units.push_back({.kind = code == ' ' ? Unit::Space : Unit::Letter,
                                 .face = blank ? nullptr : &face,
                                 .glyph = letter.glyph,
                                 .size = style.size,
                                 .advance = letter.advance * style.size,
                                 .offset = letter.offset * style.size,
                                 .isAccent = std::exchange(last, letter.byte) == letter.byte,
                                 .color = style.color});
            }
            part.remove_prefix(line.size());
            if (!part.empty()) {
                units.push_back({.kind = Unit::Break, .size = style.size});
                part.remove_prefix(1);
            }
        }
    };
    auto sprite = [&](int number, const Style& style) {
        units.push_back({.kind = Unit::Sprite,
                         .size = style.size,
                         .advance = style.size * kSpriteHeight,
                         .sprite = number});
    };
    Reader(request).Read(text, sprite);
    return units;
}

// Breaks after a space, or inside of a word that fits no line. True when no word had to be broken.
bool Wrap(const std::vector<Unit>& units, float width, float emptySize, std::vector<Line>& lines) {
    lines.clear();
    bool whole = true;
    size_t begin = 0, lastSpace = 0;
    // The width so far, the width before the last run of spaces, and the spaces that stand at the
    // end right now.
    float used = 0, usedAtSpace = 0, trailing = 0;
    auto close = [&](size_t end, float lineWidth) {
        // The largest unit sets the line's height; a line without units gets emptySize.
        float size = 0;
        for (size_t i = begin; i < end; ++i)
            size = std::max(size, units[i].size);
        lines.push_back({begin, end, lineWidth, size > 0 ? size : emptySize});
    };
    for (size_t i = 0; i < units.size(); ++i) {
        const Unit& unit = units[i];
        if (unit.kind == Unit::Break) {
            close(i, used - trailing);
            begin = i + 1;
            used = usedAtSpace = trailing = 0;
            lastSpace = begin;
            continue;
        }
        if (unit.kind == Unit::Space) {
            // Only the first space of a run marks where the text ended. Spaces may hang over the
            // edge, as only other units start a new line.
            if (trailing == 0) usedAtSpace = used;
            lastSpace = i + 1;
            trailing += unit.advance;
            used += unit.advance;
            continue;
        }
        // Width 100, four letters of 10, a space of 5 and six more letters: the sixth would make
        // 105, so the line closes with a width of 40 and the five letters behind the space move on
        // with 50. Without i > begin, a unit wider than the box would leave an empty line in front
        // of it.
        if (width > 0 && used + unit.advance > width + 0.01f && i > begin) {
            if (lastSpace > begin) {
                close(lastSpace, usedAtSpace);
                begin = lastSpace;
            } else {
                whole = false;
                // There was no space since the line began, so the width has no trailing ones to
                // take off.
                close(i, used);
                begin = i;
            }
            used = 0;
            for (size_t k = begin; k < i; ++k)
                used += units[k].advance;
            lastSpace = begin;
        }
        trailing = 0;
        used += unit.advance;
        // Catches a single unit wider than the line, which the check above lets through.
        if (width > 0 && used > width + 0.01f) whole = false;
    }
    // This also closes an empty text, or one that ends in a line feed, so there is at least one
    // line whatever the input.
    close(units.size(), used - trailing);
    return whole;
}

// As narrow as the same number of lines allows: no last line of a single short word.
void EvenOut(const std::vector<Unit>& units, float width, std::vector<Line>& lines) {
    const size_t count = lines.size();
    // Halved 7 times: a width of 256 starts between 128 and 256 and ends with the two 1 apart. The
    // wide one is either the width given or one that kept the count and broke no word.
    float narrow = width / 2, wide = width;
    for (int i = 0; i < 7; ++i) {
        float half = (narrow + wide) / 2;
        bool same = Wrap(units, half, lines[0].size, lines) && lines.size() == count;
        (same ? wide : narrow) = half;
    }
    // The last try may have been too narrow, so the lines are made once more.
    Wrap(units, wide, lines[0].size, lines);
}

// A text as it goes into its box.
struct Fitted {
    std::vector<Line> lines;
    Vec2 size;
    float scale = 1;
};

Fitted Fit(const std::vector<Unit>& units, const TextRequest& request) {
    const Vec2 box = request.box;
    Fitted text;
    std::vector<Line>& lines = text.lines;
    Vec2& size = text.size;
    float& scale = text.scale;
    // Wraps and measures for one factor, and leaves the result in lines and size. Units are
    // unshrunk, so the box grows instead: 300 wide at a factor of 0.5 wraps at 600.
    auto fits = [&](float factor) {
        bool whole = Wrap(units, request.wraps ? box.x / factor : 0, request.fontSize, lines);
        float width = 0, height = 0;
        for (const Line& line : lines) {
            width = std::max(width, line.width);
            height += line.size * request.lineSpacing;
        }
        // Two lines of size 30 with a spacing of 1.25 are 75 high, but a box of 67.5 passes the
        // check below. A single line is never too high.
        size = Vec2{width, height} * factor;
        // The outer lines may use their spacing: only letters have to stand inside.
        bool low = box.y <= 0 || lines.size() == 1 ||
                   size.y - (request.lineSpacing - 1) * request.fontSize * factor <= box.y + 0.01f;
        // Players write without blanks too: smileys, Chinese, addresses.
        return low && (box.x <= 0 || ((whole || request.plain) && size.x <= box.x + 0.01f));
    };
    if (!fits(1) && request.shrinks) {
        float tooLarge = 1, small = kSmallestScale;
        // One line that doesn't wrap can only fail by its width, so the factor is a plain
        // quotient: 400 in a box of 300 gives 0.75. Equal bounds skip the search.
        if (!request.wraps && lines.size() == 1) small = tooLarge = std::max(small, box.x / size.x);
        for (int i = 0; i < 8 && tooLarge > small; ++i) {
            float half = (tooLarge + small) / 2;
            (fits(half) ? small : tooLarge) = half;
        }
        // The largest factor that was seen to fit, to within about 0.003, or else the smallest
        // allowed, at which the text may still stick out.
        scale = small;
        // Lines and size are those of the last try, which need not be the factor chosen.
        fits(scale);
    }
    if (request.wraps && request.align == 0 && box.x > 0 && lines.size() > 1) {
        EvenOut(units, box.x / scale, lines);
        size.x = std::ranges::max(lines, {}, &Line::width).width * scale;
    }
    return text;
}

}   // namespace

TextBlock::TextBlock(TextRequest given) : request(std::move(given)) {
    // Reads the member, as the parameter has been moved from.
    const std::vector<Unit> units = Units(request);
    const Fitted fitted = Fit(units, request);
    const std::vector<Line>& lines = fitted.lines;
    size = fitted.size;
    scale = fitted.scale;

    float top = size.y / 2;
    int index = 0;
    for (const Line& line : lines) {
        float height = line.size * request.lineSpacing * scale;
        // Centres the capitals in the line. At size 30 and a spacing of 1.25 a single line is 37.5
        // high, its middle is 0 and its baseline -10.5.
        float baseline = top - height / 2 - kCapitalMiddle * line.size * scale;
        float width = line.width * scale;
        float x = request.align < 0   ? -size.x / 2
                  : request.align > 0 ? size.x / 2 - width
                                      : -width / 2;
        // A lone glyph is centred by its visible part, not its advance: ink from 0.1 to 0.5 puts
        // the pen at -0.3 font sizes, so that it spans -0.2 to 0.2.
        if (lines.size() == 1 && units.size() == 1 && request.align == 0 && units[0].face) {
            auto [left, right] = units[0].face->Ink(units[0].glyph);
            x = -(left + right) / 2 * units[0].size * scale;
        }
        // Where a line only goes on, the caret stands behind the one before.
        const bool isNew = line.begin == 0 || units[line.begin - 1].kind == Unit::Break;
        if (isNew) carets.push_back({x, top - height / 2});
        for (size_t i = line.begin; i < line.end; ++i, ++index) {
            const Unit& unit = units[i];
            // An accent shares index and caret with its letter: both go back one step here, and
            // the push below and the loop bring them forward again.
            if (unit.isAccent) {
                --index;
                carets.pop_back();
            }
            float advance = unit.advance * scale;
            if (unit.kind == Unit::Sprite) {
                Vec2 middle{x + advance / 2, baseline + kCapitalMiddle * unit.size * scale};
                sprites.push_back({unit.sprite, Rect::Around(middle, {advance, advance}), index});
            } else if (unit.face) {
                letters.push_back({unit.face, unit.glyph, unit.size * scale,
                                   Vec2{x, baseline} + unit.offset * scale, index, unit.color});
            }
            x += advance;
            carets.push_back({x, top - height / 2});
        }
        // The line feed counts as a letter, matched by the caret that starts the next line. With
        // ab, a line feed and c, the c has index 3 and there are 5 carets.
        if (line.end < units.size() && units[line.end].kind == Unit::Break) ++index;
        top -= height;
    }
}

// Sprites leave nothing behind, while line feeds and whatever is no valid tag stay.
std::string WithoutTags(std::string_view text) {
    std::string out;
    TextRequest request{.text = std::string(text)};
    Reader(request).Read([&](std::string_view part, const Style&) { out += part; },
                         [](int, const Style&) {});
    return out;
}
