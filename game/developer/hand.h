#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

class Component;

// Plays by touches, as a player would. Both the auto-player and the stage use it.
namespace Hand {

constexpr int64_t kFinger = -7;   // Tells its touches from those of a player.

// Where the finger is in each frame of drawing this word; it goes round letters that the word
// doesn't need. Empty when the wheel can't spell it.
std::vector<Vec2> WayOf(std::string_view word, int framesALetter = 4);

void Press(Vec2 at);
void Move(Vec2 at);
void Release(Vec2 at);

// What a guide asks to be touched; null for none.
Component* Asked();

// What lies over the play, and what a player touches to have it gone.
struct Cover {
    enum class Kind { None, Ad, Dialog, Guide };   // An ad ends by itself.
    Kind kind = Kind::None;
    const Component* touched = nullptr;   // Null for a dialog that has only the back key.
};
Cover TopCover();

}   // namespace Hand
