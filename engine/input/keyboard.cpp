/*
 * Tells the system where the text field lies and switches its text input on and off. Open, and
 * Follow once the field has moved, go through Place, which turns canvas units into window points
 * and hands them to SDL before text input starts. The two `ask` hooks, where set, answer in place
 * of SDL.
 */
#include "engine/input/keyboard.h"

#include <SDL.h>

#include "engine/core/screen.h"

void Keyboard::Open(const Rect& field) {
    if (Place(field)) SDL_StartTextInput();
}

void Keyboard::Follow(const Rect& field) {
    if (field == field_ || !Place(field)) return;
    if (Visible()) SDL_StartTextInput();   // Android looks at the place only now.
}

void Keyboard::Close() {
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
}

bool Keyboard::Visible() {
    if (askVisible) return askVisible();
    SDL_Window* window = SDL_GetKeyboardFocus();
    return window && SDL_IsScreenKeyboardShown(window);
}

float Keyboard::Height() {
    return askHeight ? askHeight() : 0;
}

bool Keyboard::Place(const Rect& field) {
    field_ = field;
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return false;
    // In the window's points, of which dense screens have fewer than pixels.
    int across = 0;
    if (SDL_Window* window = SDL_GetKeyboardFocus()) SDL_GetWindowSize(window, &across, nullptr);
    // A window 400 points across on 1200 pixels gives a third, so a field 300 pixels wide is
    // reported as 100 points. Without a focused window the factor is 1.
    const float points = across > 0 ? static_cast<float>(across) / Screen::Pixels().x : 1;
    const Vec2 corner = Screen::ToPixels({field.x, field.Top()}) * points;
    const Vec2 size = Vec2{field.width, field.height} * Screen::Scale() * points;
    SDL_Rect area{static_cast<int>(corner.x), static_cast<int>(corner.y), static_cast<int>(size.x),
                  static_cast<int>(size.y)};
    SDL_SetTextInputRect(&area);
    return true;
}
