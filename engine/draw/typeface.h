#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/math.h"
#include "engine/draw/sheet.h"

struct FT_FaceRec_;
struct hb_font_t;

// One font. It gives the places of letters in font sizes, with kerning, and their pixels at any
// size. FreeType and HarfBuzz are used directly: letters then stand at fractions of a pixel.
class Typeface {
public:
    struct Letter {
        uint32_t glyph;
        int byte;        // Where it stands in the text.
        float advance;   // To the next one, kerning included.
        Vec2 offset;
        bool isStandIn = false;   // A dot: no font has this letter.
    };
    struct Glyph {
        Patch patch;       // Without a sheet for blanks.
        Vec2 offset;       // From the pen to the upper left, pixels, y down.
        double seen = 0;   // Real time.
    };

    static Typeface& Named(std::string_view path);   // "fonts/Nunito-Black"
    static void ReleaseUnseen(double before);        // Letters last drawn before that real time.
    static void MoveOn();                            // Off sheets that close.

    std::vector<Letter> Shape(std::string_view text);
    const Glyph& Pixels(uint32_t glyph, float size, float outline);
    // Left and right end of what is drawn of a glyph.
    std::pair<float, float> Ink(uint32_t glyph);
    bool Has(char32_t letter);
    // All of it, with the help of the other fonts; and some of it is seen.
    bool Draws(std::string_view text);

    explicit Typeface(std::string_view path);
    ~Typeface();

private:
    // What stands for a letter that this font lacks, all that makes it up included.
    void Replace(Letter& missing, std::string_view letter);
    bool TakeFromOthers(Letter& missing, std::string_view letter, bool largeToo);
    Typeface* Owner(uint32_t glyph);   // The other font that drew it; null: this one.

    std::string path_;
    // Fonts with letters that this one lacks: each is read once somebody's name holds such a letter
    // and those before it haven't got it.
    std::vector<Typeface*> others_;
    bool isOther_ = false;
    std::string bytes_;   // The file; the libraries read from it as long as they live.
    FT_FaceRec_* face_ = nullptr;
    hb_font_t* shaper_ = nullptr;
    std::unordered_map<uint64_t, Glyph> glyphs_;
};
