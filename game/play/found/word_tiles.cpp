/*
 * Builds a row of squares, centred on this component, with one letter of the word in each.
 */
#include "game/play/found/word_tiles.h"

#include <algorithm>

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/play/letter_look.h"
#include "game/play/play_host.h"

SCENE_CLASS(WordTiles, Component, side, SetWord)

namespace {

constexpr float kGap = 6;

}   // namespace

void WordTiles::SetWord(const std::string& word) {
    // The squares of the word before would otherwise stay below the new ones.
    DestroyChildren();
    const std::vector<std::string> letters = Letters::Split(Letters::Upper(word));
    const float count = static_cast<float>(letters.size());
    // The last square has no gap behind it, hence the added one: 8 letters on 400 get 406 / 8 - 6
    // = 44.75 each. Without a width of its own the row uses full squares.
    const float fitting = size.x > 0 ? (size.x + kGap) / std::max(count, 1.0f) - kGap : side;
    const float width = std::min(side, fitting);
    const Color filled = PlayHost::Current().FilledCell();
    // Middle of the first square: three of 68 stand at -74, 0 and 74.
    float x = (width + kGap) * (1 - count) / 2;
    for (const std::string& letter : letters) {
        Picture& square = Add<Picture>();
        square.SetPicture("ui/square");
        square.size = {width, width};
        square.position.x = x;
        square.color = filled;
        Label& label = square.Add<Label>();
        label.font = Label::Font::Black;
        LetterLook::ShowOnSquare(label, letter, width, filled);
        x += width + kGap;
    }
}
