/*
 * Sizes and places a letter on its background and decides whether it needs an edge. ShowOnSquare
 * turns a square's side into a size and a middle for Show, which sets text, size and position and
 * then calls SetEdge.
 */
#include "game/play/letter_look.h"

#include <cmath>

#include "engine/draw/label.h"

namespace {

constexpr float kLeastContrast = 3;
constexpr float kEdge = 0.065f;   // Of the letter's size, on either side.
constexpr Color kEdgeShade = Color::Hex(0x5A2E00);

// Undoes the sRGB curve, as luminance must be summed from linear light.
float Linear(float channel) {
    return channel <= 0.04045f ? channel / 12.92f : std::pow((channel + 0.055f) / 1.055f, 2.4f);
}

bool CarriesWhite(Color color) {
    const float light =
        0.2126f * Linear(color.r) + 0.7152f * Linear(color.g) + 0.0722f * Linear(color.b);
    // White has luminance 1, so this is the contrast ratio, with 0.05 added to both sides; 3 is
    // reached up to a luminance of 0.3.
    return 1.05f / (light + 0.05f) >= kLeastContrast;
}

}   // namespace

// Its face's middle lies a little to the upper right of the whole: below it is the thickness.
void LetterLook::ShowOnSquare(Label& label, std::string_view letter, float side, Color filled) {
    Show(label, letter, 0.72f * side, Vec2{0.6f, 1.8f} * (side / 80), filled);
}

void LetterLook::Show(Label& label, std::string_view letter, float size, Vec2 middle,
                      Color behind) {
    constexpr std::string_view kMarked = "ÄÖÜÉÈÊÀÂÎÔÛ";
    const bool marked = kMarked.find(letter) != std::string_view::npos;
    label.SetText(letter);
    label.fontSize = marked ? size * 0.92f : size;
    label.position = marked ? middle - Vec2{0, size * 0.045f} : middle;
    // Comes last because the edge is a share of the font size set above.
    SetEdge(label, behind);
}

void LetterLook::SetEdge(Label& label, Color behind) {
    label.outline = CarriesWhite(behind) ? 0 : label.fontSize * kEdge;
    label.outlineColor = Lerp(behind, kEdgeShade, 0.72f);
}
