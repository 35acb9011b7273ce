/*
 * Lays out a text within the component's box and draws it letter by letter from glyph pictures.
 * Whatever shapes the layout is gathered in a request, and a block is laid out anew only when its
 * request differs from the last one, so changed fields need no notice. One block is kept for
 * drawing and another for measuring. Drawing first settles the density at which glyphs are made,
 * then paints shadow, outline, letters and sprites over one another. `shownLetters` only hides
 * letters there and leaves the layout as it is.
 */
#include "engine/draw/label.h"

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "engine/draw/canvas.h"
#include "engine/draw/text_block.h"
#include "engine/draw/typeface.h"

SCENE_CLASS(Label, Component, SetText, font, fontSize, align, valign, wraps, shrinks, lineSpacing,
            outline, outlineColor, shadow, shadowColor, plain, capitals, shownLetters, SetSprites)

namespace {

constexpr std::string_view kBlack = "fonts/Nunito-Black";
constexpr std::string_view kExtraBold = "fonts/Nunito-ExtraBold";
constexpr float kLargestDoubled = 72;   // Pixels. Up to here letters are kept at twice their size.

}   // namespace

Label::Label() = default;
Label::~Label() = default;

void Label::SetText(Text text) {
    text_ = std::move(text);
}

std::string Label::ShownText() const {
    return plain ? text_.Get() : WithoutTags(text_.Get());
}

// --- Measuring ---

TextRequest Label::Request(Vec2 box, bool shrink) const {
    // Capitals are made from the text without its tags, so that no tag is changed by them.
    return {.text = capitals ? Letters::Upper(ShownText()) : text_.Get(),
            .font = font == Font::Black ? kBlack : kExtraBold,
            .bold = kBlack,
            .fontSize = fontSize,
            .lineSpacing = lineSpacing,
            .align = static_cast<int>(align) - 1,
            .plain = plain,
            .wraps = wraps,
            .shrinks = shrink,
            .box = box};
}

const TextBlock& Label::Drawn() const {
    // The reference that is returned holds until a later call finds a different request and
    // replaces the block.
    TextRequest request = Request(Size(), shrinks);
    if (!drawn_ || drawn_->request != request) {
        drawn_ = std::make_unique<TextBlock>(std::move(request));
    }
    return *drawn_;
}

const TextBlock& Label::Measured(float width) const {
    // Height 0 and no shrinking, so that the preferred size doesn't depend on the present height.
    // Without wrapping the width is left out too, and resizing the label causes no new layout. In
    // one shared block, measuring and drawing would keep replacing each other's.
    TextRequest request = Request({wraps ? width : 0, 0}, false);
    if (!measured_ || measured_->request != request) {
        measured_ = std::make_unique<TextBlock>(std::move(request));
    }
    return *measured_;
}

float Label::PreferredWidth() const {
    return Measured(Size().x).size.x;
}
float Label::PreferredHeight() const {
    return Measured(Size().x).size.y;
}
Vec2 Label::PreferredSize(float width) const {
    return Measured(width).size;
}

Vec2 Label::BlockMiddle(const TextBlock& block) const {
    const Rect area = Area();
    // Centred unless a side is chosen. Y runs up, so the top is the larger one. In an area from
    // -50 to 50, a block 40 wide has its middle at -30 on the left and at 30 on the right.
    Vec2 middle = area.Middle();
    if (align == Align::Left) middle.x = area.x + block.size.x / 2;
    if (align == Align::Right) middle.x = area.Right() - block.size.x / 2;
    if (valign == Valign::Top) middle.y = area.Top() - block.size.y / 2;
    if (valign == Valign::Bottom) middle.y = area.y + block.size.y / 2;
    return middle;
}

Rect Label::TextArea() const {
    const TextBlock& block = Drawn();
    return Rect::Around(BlockMiddle(block), block.size);
}

Vec2 Label::CaretAt(int letters) const {
    const TextBlock& block = Drawn();
    // Counts below 0 give the first caret, those past the end the last. The block must have at
    // least one.
    const int last = static_cast<int>(block.carets.size()) - 1;
    return BlockMiddle(block) + block.carets[std::clamp(letters, 0, last)];
}

// --- Drawing ---

void Label::Draw(Canvas& canvas) {
    const TextBlock& block = Drawn();
    if (block.letters.empty() && block.sprites.empty()) return;
    // Letters are made for the size at which they stand still. While that changes, those of a
    // near size are stretched: a growing label would fill the sheets with a set for each frame.
    float density = canvas.PixelsPerUnit();
    // The logarithm and the divisions further on need a density above 0.
    if (density <= 0) return;
    if (canvas.Repeats() && letterDensity_ > 0) {
        // They are those that it has shown.
    } else if (canvas.InMemory() || density == lastDensity_) {
        // The same density twice in a row means standing still, so letters are made to measure. A
        // picture in memory has no next frame to wait for.
        letterDensity_ = density;
    } else if (letterDensity_ <= 0 || density > letterDensity_ * 1.5f ||
               density < letterDensity_ * 0.6f) {
        // Rounds to a power of two times the screen's scale. With scale 2, a density of 3.5 gives
        // log2(1.75) = 0.8, so one step and 4. That set then serves while the density changes
        // between 2.4 and 6.
        float steps = std::round(std::log2(density / Screen::Scale()));
        letterDensity_ = Screen::Scale() * std::exp2(steps);
    }
    lastDensity_ = density;

    const Vec2 middle = BlockMiddle(block);
    if (shadow != Vec2{} && shadowColor.a > 0) {
        Color dark = shadowColor.WithAlpha(shadowColor.a * color.a);
        // Grown by the outline as well, so that the shadow has the shape of the outlined letters.
        DrawLetters(canvas, block, middle + shadow, &dark, outline);
    }
    if (outline > 0) {
        Color edge = outlineColor.WithAlpha(outlineColor.a * color.a);
        // These are whole letters, made larger; the ones drawn next cover all but their rim.
        DrawLetters(canvas, block, middle, &edge, outline);
    }
    DrawLetters(canvas, block, middle, nullptr, 0);

    for (const auto& sprite : block.sprites) {
        if (sprites_.empty()) break;
        if (shownLetters >= 0 && sprite.index >= shownLetters) continue;
        // A number beyond the list takes the last sprite.
        const size_t number = std::min<size_t>(sprite.number, sprites_.size() - 1);
        auto texture = Texture::Get(sprites_[number].path);
        Vec2 native = texture->Size();
        // Fits the longer side to the box's height: 64 by 32 in a height of 16 becomes 16 by 8.
        // The 1 keeps a texture without size from dividing by zero.
        float factor = sprite.box.height / std::max({native.x, native.y, 1.0f});
        canvas.Picture(*texture, Rect::Around(sprite.box.Middle() + middle, native * factor),
                       Color{1, 1, 1, color.a});
    }
}

// In one colour for all, or each letter in its own; `grown` units beyond its edge.
void Label::DrawLetters(Canvas& canvas, const TextBlock& block, Vec2 middle, const Color* all,
                        float grown) const {
    const Transform& toPixels = canvas.ToPixels();
    // Only upright letters at their exact density are snapped to pixels. Snapping turned or
    // stretched ones would make them jump from frame to frame.
    const bool still = letterDensity_ == canvas.PixelsPerUnit() && toPixels.b == 0 &&
                       toPixels.c == 0 && toPixels.a > 0;
    for (const auto& letter : block.letters) {
        if (shownLetters >= 0 && letter.index >= shownLetters) continue;
        // At twice the size, two by two pixels mix into one exactly, at each half of a pixel.
        float pixels = letter.size * letterDensity_;
        float times = pixels <= kLargestDoubled ? 2 : 1;
        float perUnit = letterDensity_ * times;
        const auto& glyph =
            letter.face->Pixels(letter.glyph, letter.size * perUnit, grown * perUnit);
        if (!glyph.patch.sheet) continue;
        Vec2 pen = letter.pen + middle;
        // From the glyph's pixels to units around the pen, with y flipped as it runs down in the
        // glyph, then to the screen. At 30 pixels per unit and twice the size, 60 glyph pixels are
        // one unit, or 30 on the screen.
        Transform place = toPixels * Transform{1 / perUnit, 0, 0, -1 / perUnit, pen.x, pen.y};
        if (still) {
            // At twice the size this rounds to half pixels: 10.3 becomes 10.5.
            place.x = std::round(place.x * times) / times;
            place.y = std::round(place.y * times) / times;
        }
        Rect box{glyph.offset.x, glyph.offset.y, static_cast<float>(glyph.patch.width),
                 static_cast<float>(glyph.patch.height)};
        // A letter's own colour still fades with the label's alpha.
        Color tint = letter.color ? letter.color->WithAlpha(letter.color->a * color.a) : color;
        canvas.Pixels(glyph.patch, box, place, all ? *all : tint);
    }
}
