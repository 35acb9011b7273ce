#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "engine/core/component.h"
#include "engine/input/touch.h"

union SDL_Event;

// Something that the player did. Positions are canvas units from the middle of the screen.
struct InputEvent {
    enum class Kind { Down, Move, Up, Cancel, Wheel, Text, Key, Back };
    enum class Key {
        None,
        Left,
        Right,
        Up,
        Down,
        Home,
        End,
        Backspace,
        Delete,
        Enter,
        SelectAll,
        Copy,
        Cut,
        Paste
    };

    Kind kind = Kind::Cancel;
    Vec2 position;
    int64_t finger = 0;   // Only the first one counts, until it has left; then the next.
    Vec2 wheel;           // Notches: to the right and upwards.
    std::string text;     // What was typed, UTF-8.
    Key key = Key::None;
    bool shift = false;
};

// Collects what the player does and hands it on once a frame: the finger to `Touch` and to the
// component that it lands on (OnPress, OnClick, OnDrag ... of `Object`), the rest to whoever asks.
class Input {
public:
    static void Push(InputEvent event);
    static void Push(const SDL_Event& event);           // Leaves alone what isn't input.
    static inline Signal<const InputEvent&> onPushed;   // At once, whoever gets it later.

    static bool BackPressed();   // In this frame.
    // Nobody hears the back key while this is seen.
    static void HoldBackFor(Component& cover);
    static std::span<const InputEvent> Typed();   // Text and keys of this frame.
    // Turns of the mouse wheel in this frame, for the innermost component below it that is dragged.
    static Vec2 WheelOver(const Component& component);

    // Somebody's `OnClick` is running: what happens now, the player has asked for.
    static inline bool isClicking = false;

    // The finger that is down clicks nothing any more, as when it has only stopped a list.
    static void ForgetClick();

    // Who would take a touch at this point, the one drawn last; null when nobody would. A field
    // that reaches beyond what is seen gives way to another button that is really under the finger.
    static Component* TopAt(Vec2 world);
    // Whether a finger on its middle reaches it: shown, on the screen, and nothing lies over it.
    static bool IsOpenToTouch(const Component& component, std::string* whyNot = nullptr);
};
