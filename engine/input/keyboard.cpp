#include "engine/input/keyboard.h"

#include <SDL.h>

#include "engine/core/screen.h"

void Keyboard::Open(const Rect& field) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    Vec2 corner = Screen::ToPixels({field.x, field.Top()});
    SDL_Rect area{static_cast<int>(corner.x), static_cast<int>(corner.y),
                  static_cast<int>(field.width * Screen::Scale()),
                  static_cast<int>(field.height * Screen::Scale())};
    SDL_SetTextInputRect(&area);
    SDL_StartTextInput();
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
