/*
 * Uses SDL's clipboard while its video part runs, else a string in memory; the choice is made anew
 * at each call.
 */
#include "engine/input/clipboard.h"

#include <SDL.h>

namespace {

std::string kept;   // Without a window.

bool HasWindow() {
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

}   // namespace

bool Clipboard::Copy(const std::string& text) {
    if (HasWindow()) return SDL_SetClipboardText(text.c_str()) == 0;
    kept = text;
    return true;
}

std::string Clipboard::Text() {
    if (!HasWindow()) return kept;
    std::string text;
    if (char* copied = SDL_GetClipboardText()) {
        text = copied;
        // The copy belongs to the caller.
        SDL_free(copied);
    }
    return text;
}
