/*
 * Replaces the keyboard's two queries by fixed answers: 0.4 on a screen 2000 pixels high reports
 * 800 and visible, 0 reports it closed.
 */
#include "engine/core/screen.h"
#include "engine/input/keyboard.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kKeyboard{
    "keyboard", "PART of the screen's height that a phone's covers, 0 when it has closed",
    [](Stage&, const Stage::Words& words) {
        const float height = std::stof(words.at(1)) * Screen::Pixels().y;
        Keyboard::askVisible = [height] { return height > 0; };
        Keyboard::askHeight = [height] { return height; };
    }};

}   // namespace
