#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/math.h"

class Typeface;

// What a text block is made of; sizes in canvas units.
struct TextRequest {
    std::string text;
    std::string_view font;   // Paths that outlive it.
    std::string_view bold;   // The font of <b>.
    float fontSize = 30;
    float lineSpacing = 1.25f;
    int align = 0;   // -1 left, 0 middle, 1 right.
    bool plain = false;
    bool wraps = false;
    bool shrinks = false;
    Vec2 box;   // 0: no limit.
    bool operator==(const TextRequest&) const = default;
};

// A text with the place of each letter, seen from the middle of its box. y points up.
struct TextBlock {
    struct Letter {
        Typeface* face;
        uint32_t glyph;
        float size;
        Vec2 pen;
        int index;                    // Counts the letters of the text without its tags.
        std::optional<Color> color;   // From a tag.
    };
    struct Sprite {
        int number;
        Rect box;
        int index;
    };

    TextRequest request;
    std::vector<Letter> letters;
    std::vector<Sprite> sprites;
    Vec2 size;                  // Of all lines.
    float scale = 1;            // Below 1: shrunk.
    std::vector<Vec2> carets;   // Where one stands behind so many letters, in its line's middle.

    explicit TextBlock(TextRequest request);
};

std::string WithoutTags(std::string_view text);
