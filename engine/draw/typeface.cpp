/*
 * Turns text into glyphs placed in font sizes, and glyphs into cached pixels. Shape lets HarfBuzz
 * set the text, then fills each gap from another font, with the letter stripped of its marks, or
 * with a dot. A glyph taken from another font carries that font's number in its high bits, where
 * Pixels and Ink find it and pass the call on. Fonts are shared by path in one table, and each
 * keeps its own glyphs until ReleaseUnseen drops those not asked for lately.
 */
#include "engine/draw/typeface.h"

#include <ft2build.h>

#include <array>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb-ot.h>
#include <utf8proc.h>

#include "engine/core/clock.h"
#include "engine/core/letters.h"
#include "engine/core/resources.h"

namespace {

constexpr Log kLog{"Draw"};

// Glyph 5 of the first other font becomes 0x01000005; 0 up here means the font that was asked.
constexpr int kOwnerBit = 24;   // Above a glyph's number: which other font has it, from 1.
constexpr uint32_t kGlyph = (1u << kOwnerBit) - 1;

// Chinese, Japanese and Korean: some megabytes.
constexpr std::string_view kLarge = "fonts/DroidSansFallback";
constexpr double kBolder = 0.06;   // Its strokes, in font sizes.
constexpr char32_t kStandIn = U'·';

FT_Library Library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made) != 0) kLog.Error("FreeType doesn't start: no texts");
        return made;
    }();
    return library;
}

// No entry is ever taken out, so the references from Named and the pointers in `others_` hold
// until the program ends.
std::unordered_map<std::string, std::unique_ptr<Typeface>>& Faces() {
    static std::unordered_map<std::string, std::unique_ptr<Typeface>> faces;
    return faces;
}

// The first letter of a text with all that belongs to it.
std::string_view FirstWithMarks(std::string_view text) {
    std::string_view rest = text;
    int state = 0;
    // `rest` begins behind `last`. The next letter is read from a copy, and `rest` moves on only
    // if no break lies between: "e", a combining acute and "x" give the first 3 bytes. `state`
    // carries over what pairs of letters alone don't tell, as in joined emoji.
    for (char32_t last = Letters::Next(rest); !rest.empty();) {
        std::string_view behind = rest;
        const char32_t next = Letters::Next(behind);
        if (utf8proc_grapheme_break_stateful(static_cast<utf8proc_int32_t>(last),
                                             static_cast<utf8proc_int32_t>(next), &state))
            break;
        last = next;
        rest = behind;
    }
    return text.substr(0, text.size() - rest.size());
}

}   // namespace

Typeface& Typeface::Named(std::string_view path) {
    auto& face = Faces()[std::string(path)];
    if (!face) face = std::make_unique<Typeface>(path);
    return *face;
}

// References that Pixels gave out for the erased glyphs end here; the next call for one draws it
// again.
void Typeface::ReleaseUnseen(double before) {
    for (auto& [path, face] : Faces()) {
        std::erase_if(face->glyphs_,
                      [before](const auto& each) { return each.second.seen < before; });
    }
}

void Typeface::MoveOn() {
    for (auto& [path, face] : Faces()) {
        for (auto& [key, glyph] : face->glyphs_)
            glyph.patch.MoveOn();
    }
}

Typeface::Typeface(std::string_view path) : path_(path) {
    auto file = Resources::Find(path, {".ttf", ".otf"});
    if (file) {
        bytes_ = ReadFile(*file).value_or("");
        FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(bytes_.data()),
                           static_cast<FT_Long>(bytes_.size()), 0, &face_);
    }
    // Pixels works on outlines, so a font of mere bitmaps is refused too. `face_` and `shaper_`
    // then both stay null, and the other methods ask for `face_` before they use either.
    if (!face_ || !FT_IS_SCALABLE(face_)) {
        kLog.Error(file ? "damaged font " : "no font ", path);
        if (face_) FT_Done_Face(std::exchange(face_, nullptr));
        return;
    }
    hb_blob_t* blob = hb_blob_create(bytes_.data(), static_cast<unsigned>(bytes_.size()),
                                     HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    shaper_ = hb_font_create(face);   // Measures in the font's own units.
    // The shaper holds its own reference to the face, and the face to the blob, so both can be let
    // go here.
    hb_face_destroy(face);
    hb_blob_destroy(blob);
}

Typeface::~Typeface() {
    if (shaper_) hb_font_destroy(shaper_);
    if (face_) FT_Done_Face(face_);
}

std::vector<Typeface::Letter> Typeface::Shape(std::string_view text) {
    std::vector<Letter> letters;
    if (!face_) return letters;
    hb_buffer_t* buffer = hb_buffer_create();
    // Marks keep the byte of their own character instead of joining that of their base letter.
    hb_buffer_set_cluster_level(buffer, HB_BUFFER_CLUSTER_LEVEL_CHARACTERS);
    hb_buffer_add_utf8(buffer, text.data(), static_cast<int>(text.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer);
    // No font here has a script that runs the other way; it would turn all that follows it around.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    // One glyph for each letter, so that texts can be typed in and broken anywhere.
    static const hb_feature_t kNoLigatures = {HB_TAG('l', 'i', 'g', 'a'), 0, 0, ~0u};
    hb_shape(shaper_, buffer, &kNoLigatures, 1);
    unsigned count = 0;
    const auto* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const auto* places = hb_buffer_get_glyph_positions(buffer, nullptr);
    // In a font of 1000 units per em, an advance of 500 becomes 0.5 font sizes.
    const float unit = 1.0f / static_cast<float>(face_->units_per_EM);
    letters.reserve(count);
    for (unsigned i = 0; i < count; ++i) {
        letters.push_back({infos[i].codepoint,
                           static_cast<int>(infos[i].cluster),
                           static_cast<float>(places[i].x_advance) * unit,
                           {static_cast<float>(places[i].x_offset) * unit,
                            static_cast<float>(places[i].y_offset) * unit}});
    }
    hb_buffer_destroy(buffer);
    // Another font leaves its gaps as glyph 0: TakeFromOthers reads that as "not here" and asks
    // the next one. Filling them here would send the search on from font to font.
    if (isOther_) return letters;
    // "ễ" may have become "ê" and an accent that is missing.
    const auto isRest = [](const Letter& one, const Letter& next) {
        return one.byte == next.byte && next.glyph == 0;
    };
    // Both pieces come from one character and so share its byte. The accent with glyph 0 goes, the
    // "ê" before it stays, and the loop below has nothing to replace.
    letters.erase(std::ranges::unique(letters, isRest).begin(), letters.end());
    std::string_view replaced;   // Several may make up one, as a thumb and its colour do.
    for (Letter& letter : letters) {
        if (letter.glyph != 0) continue;
        const std::string_view rest = text.substr(letter.byte);
        // A thumb of 4 bytes with a colour of 4 is replaced as a whole at byte 0. The colour's own
        // gap at byte 4 lies within those 8 bytes and becomes a space without width, so that its
        // byte still has a letter.
        if (rest.data() < replaced.data() + replaced.size() && rest.data() > replaced.data()) {
            letter.glyph = FT_Get_Char_Index(face_, ' ');
            letter.advance = 0;
            continue;
        }
        replaced = FirstWithMarks(rest);
        Replace(letter, replaced);
    }
    return letters;
}

// From best to worst: the whole letter from a small font, the letter without marks from this one,
// the whole letter from the large font, the dot. `byte` stays as it was. If this font lacks even
// the dot, the glyph remains 0, but `isStandIn` is set.
void Typeface::Replace(Letter& missing, std::string_view letter) {
    if (TakeFromOthers(missing, letter, false)) return;
    std::string_view rest = letter;
    char32_t plain = Letters::WithoutMarks(Letters::Next(rest));
    if (!Has(plain)) {
        if (TakeFromOthers(missing, letter, true)) return;
        plain = kStandIn;
        missing.isStandIn = true;
    }
    // Shape calls Replace for what is missing, so it may only be asked here for a letter that the
    // font has; else the two would call each other without end.
    if (!Has(plain)) return;
    std::string text;
    Letters::Append(text, plain);
    const auto shaped = Shape(text);
    if (shaped.empty() || shaped[0].glyph == 0) return;
    missing.glyph = shaped[0].glyph;
    missing.advance = shaped[0].advance;
    missing.offset = shaped[0].offset;
}

bool Typeface::TakeFromOthers(Letter& missing, std::string_view letter, bool largeToo) {
    // The index in this list goes into the glyph and is looked up in `others_` later, so the order
    // must stay the same while the program runs.
    const std::string paths[] = {path_ + "-latin-ext", path_ + "-cyrillic", "fonts/NotoEmoji",
                                 std::string(kLarge)};
    others_.resize(std::size(paths));
    for (size_t i = 0; i < others_.size(); ++i) {
        if (!others_[i]) {
            // Only a call with `largeToo` opens the large font. Once open, it is asked in the
            // first round as well.
            if (paths[i] == kLarge && !largeToo) continue;
            // Looked for first, because Named would log an error and keep an empty font for a path
            // without a file.
            if (!Resources::Find(paths[i], {".ttf"})) continue;
            others_[i] = &Named(paths[i]);
            others_[i]->isOther_ = true;
        }
        const auto found = others_[i]->Shape(letter);
        if (found.empty() || found[0].glyph == 0) continue;
        missing.glyph = found[0].glyph | static_cast<uint32_t>(i + 1) << kOwnerBit;
        missing.advance = found[0].advance;
        missing.offset = found[0].offset;
        return true;
    }
    return false;
}

Typeface* Typeface::Owner(uint32_t glyph) {
    const size_t owner = glyph >> kOwnerBit;
    return owner == 0 || owner > others_.size() ? nullptr : others_[owner - 1];
}

const Typeface::Glyph& Typeface::Pixels(uint32_t glyph, float size, float outline) {
    if (Typeface* owner = Owner(glyph)) return owner->Pixels(glyph & kGlyph, size, outline);
    // Sizes count in 64ths of a pixel, rounded, from 1 pixel to just under 1024, and so fit into
    // 16 bits. The key is the glyph in the low 32 bits, the size in the next 16 and the outline on
    // top: size 20.5 gives 1312, outline 2 gives 128.
    auto sizeIn64 = static_cast<uint64_t>(std::clamp(size * 64 + 0.5f, 64.0f, 65535.0f));
    auto outlineIn64 = static_cast<uint64_t>(std::clamp(outline * 64 + 0.5f, 0.0f, 65535.0f));
    auto [place, isNew] = glyphs_.try_emplace(glyph | sizeIn64 << 32 | outlineIn64 << 48);
    Glyph& made = place->second;
    made.seen = Clock::RealTime();
    // The entry exists before anything is drawn. A glyph that fails below stays in it as a blank
    // and isn't tried again until it is released.
    if (!isNew || !face_) return made;

    // At 72 dots per inch a point is a pixel. All sizes share `face_`, so it is set before each
    // load.
    FT_Set_Char_Size(face_, static_cast<FT_F26Dot6>(sizeIn64), 0, 72, 72);
    FT_Glyph shape = nullptr;
    if (FT_Load_Glyph(face_, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return made;
    // Has to come before FT_Get_Glyph, which copies the outline. At 20 pixels the strokes gain 76
    // 64ths, about 1.2 pixels.
    if (path_ == kLarge)   // As bold as its neighbours.
        FT_Outline_Embolden(&face_->glyph->outline, static_cast<FT_Pos>(kBolder * sizeIn64));
    if (FT_Get_Glyph(face_->glyph, &shape) != 0) return made;
    FT_Stroker stroker = nullptr;
    if (outlineIn64 > 0 && FT_Stroker_New(Library(), &stroker) == 0) {
        FT_Stroker_Set(stroker, static_cast<FT_Fixed>(outlineIn64), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        // Puts the outer border in place of the letter, which thus grows by the outline on each
        // side. Without a stroker the letter is drawn plain.
        FT_Glyph_StrokeBorder(&shape, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    // On success the bitmap takes the place of `shape` and the outline is freed; on failure
    // `shape` is still the outline. Either way one FT_Done_Glyph is due.
    if (FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        auto* drawn = reinterpret_cast<FT_BitmapGlyph>(shape);
        const FT_Bitmap& bitmap = drawn->bitmap;
        int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
        if (width > 0 && height > 0) {
            // An empty edge, so that letters between pixels end softly.
            std::vector<uint32_t> pixels(static_cast<size_t>(width + 2) * (height + 2));
            for (int y = 0; y < height; ++y) {
                for (int x = 0; x < width; ++x) {
                    // Coverage goes into all four bytes: 0x80 becomes 0x80808080, white at half
                    // strength with its colour already multiplied by alpha.
                    pixels[static_cast<size_t>(y + 1) * (width + 2) + x + 1] =
                        bitmap.buffer[y * bitmap.pitch + x] * 0x01010101u;
                }
            }
            made.patch = Patch::From(pixels.data(), width + 2, height + 2);
            made.patch.Share();
            // The empty edge moves the corner by one pixel. FreeType counts `top` upwards from the
            // baseline, so 12 becomes -13.
            made.offset = {static_cast<float>(drawn->left - 1),
                           static_cast<float>(-drawn->top - 1)};
        }
    }
    FT_Done_Glyph(shape);
    return made;
}

std::pair<float, float> Typeface::Ink(uint32_t glyph) {
    if (Typeface* owner = Owner(glyph)) return owner->Ink(glyph & kGlyph);
    if (!face_ || FT_Load_Glyph(face_, glyph, FT_LOAD_NO_SCALE) != 0) return {0, 0};
    const FT_Glyph_Metrics& metrics = face_->glyph->metrics;
    const float unit = 1.0f / static_cast<float>(face_->units_per_EM);
    return {static_cast<float>(metrics.horiBearingX) * unit,
            static_cast<float>(metrics.horiBearingX + metrics.width) * unit};
}

bool Typeface::Has(char32_t letter) {
    return face_ && FT_Get_Char_Index(face_, letter) != 0;
}

bool Typeface::Draws(std::string_view text) {
    const auto letters = Shape(text);
    const auto isSeen = [this](const Letter& letter) {
        const auto [left, right] = Ink(letter.glyph);
        return right > left;
    };
    // An empty text passes; one of spaces alone doesn't.
    return std::ranges::none_of(letters, &Letter::isStandIn) &&
           (text.empty() || std::ranges::any_of(letters, isSeen));
}
