#pragma once

#include <string>

// Text on its way to another program, or from one. Without a window it stays in the game.
class Clipboard {
public:
    static bool Copy(const std::string& text);
    static std::string Text();
};
