// What the window reports, as input of the game.
#include <SDL.h>

#include "engine/core/screen.h"
#include "engine/input/input.h"

namespace {

using Kind = InputEvent::Kind;
using Key = InputEvent::Key;

constexpr int64_t kMouse = -1;   // No finger has this number.

// Mouse positions count in the window's points, of which dense screens have fewer than pixels.
Vec2 FromWindow(Uint32 window, float x, float y) {
    int width = 0, height = 0;
    if (SDL_Window* found = SDL_GetWindowFromID(window)) SDL_GetWindowSize(found, &width, &height);
    // Without a window or a size there is nothing to divide by, so the position is taken as
    // pixels.
    if (width <= 0 || height <= 0) return Screen::FromPixels({x, y});
    // In a window 400 points wide on 800 pixels, x = 100 is a quarter of the way and becomes pixel
    // 200.
    return Screen::FromPixels(Vec2{x / width, y / height} * Screen::Pixels());
}

void PushFinger(Kind kind, const SDL_TouchFingerEvent& event) {
    // SDL can report the mouse as a touch as well. It already comes through PushButton and the
    // mouse motion, and would count twice.
    if (event.touchId == SDL_MOUSE_TOUCHID) return;
    // SDL gives finger positions as fractions of the window, from 0 to 1, so they need only the
    // size in pixels.
    Input::Push({.kind = kind,
                 .position = Screen::FromPixels(Vec2{event.x, event.y} * Screen::Pixels()),
                 .finger = event.fingerId});
}

void PushButton(Kind kind, const SDL_MouseButtonEvent& event) {
    // The reverse case: a mouse event that SDL has made from a touch, which PushFinger has
    // handled.
    if (event.which == SDL_TOUCH_MOUSEID || event.button != SDL_BUTTON_LEFT) return;
    Input::Push(
        {.kind = kind, .position = FromWindow(event.windowID, event.x, event.y), .finger = kMouse});
}

void PushWheel(const SDL_MouseWheelEvent& event) {
    // The position is asked for separately, in whole points of the window.
    int x = 0, y = 0;
    SDL_GetMouseState(&x, &y);
    // With flipped scrolling SDL reports both axes reversed; the sign turns them back, so that
    // upwards stays positive.
    float sign = event.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
    Input::Push({.kind = Kind::Wheel,
                 .position = FromWindow(event.windowID, x, y),
                 .wheel = Vec2{event.preciseX, event.preciseY} * sign});
}

Key EditingKey(const SDL_Keysym& pressed) {
    // Other keys held with Ctrl or the GUI key go on to the switch below, so Ctrl+Left is still
    // `Left`.
    if (pressed.mod & (KMOD_CTRL | KMOD_GUI)) {
        switch (pressed.sym) {
            case SDLK_a:
                return Key::SelectAll;
            case SDLK_c:
                return Key::Copy;
            case SDLK_x:
                return Key::Cut;
            case SDLK_v:
                return Key::Paste;
        }
    }
    switch (pressed.sym) {
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_UP:
            return Key::Up;
        case SDLK_DOWN:
            return Key::Down;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
    }
    // Plain letters end here and give no key event; what they type arrives as SDL_TEXTINPUT.
    return Key::None;
}

void PushKey(const SDL_KeyboardEvent& event) {
    SDL_Keycode code = event.keysym.sym;
    // Android's back button arrives as SDLK_AC_BACK. Holding it gives one `Back`, while editing
    // keys do repeat, so that a held Backspace goes on deleting.
    if (code == SDLK_ESCAPE || code == SDLK_AC_BACK) {
        if (!event.repeat) Input::Push({.kind = Kind::Back});
        return;
    }
    Key key = EditingKey(event.keysym);
    bool shift = event.keysym.mod & KMOD_SHIFT;
    if (key != Key::None) Input::Push({.kind = Kind::Key, .key = key, .shift = shift});
}

}   // namespace

// Each case builds an InputEvent and passes it to the other Push; types that aren't listed fall
// through without effect.
void Input::Push(const SDL_Event& event) {
    switch (event.type) {
        case SDL_FINGERDOWN:
            return PushFinger(Kind::Down, event.tfinger);
        case SDL_FINGERMOTION:
            return PushFinger(Kind::Move, event.tfinger);
        case SDL_FINGERUP:
            return PushFinger(Kind::Up, event.tfinger);
        case SDL_MOUSEBUTTONDOWN:
            return PushButton(Kind::Down, event.button);
        case SDL_MOUSEBUTTONUP:
            return PushButton(Kind::Up, event.button);
        case SDL_MOUSEMOTION:
            // Passed on whether or not a button is down, so a `Move` from the mouse doesn't mean
            // that a `Down` came before it.
            if (event.motion.which == SDL_TOUCH_MOUSEID) return;
            return Push(
                {.kind = Kind::Move,
                 .position = FromWindow(event.motion.windowID, event.motion.x, event.motion.y),
                 .finger = kMouse});
        case SDL_MOUSEWHEEL:
            return PushWheel(event.wheel);
        case SDL_TEXTINPUT:
            return Push({.kind = Kind::Text, .text = event.text.text});
        case SDL_KEYDOWN:
            return PushKey(event.key);
        // The finger may leave while the game is away, and its `Up` might not arrive, so the touch
        // is called off beforehand. Minimizing a window does the same.
        case SDL_APP_WILLENTERBACKGROUND:
            return Push({.kind = Kind::Cancel});
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) Push({.kind = Kind::Cancel});
            return;
    }
}
