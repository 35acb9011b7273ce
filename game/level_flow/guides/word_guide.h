#pragma once

#include "game/ui/guides/guide_veil.h"

class Cell;

// Asks for one word: nothing but its squares and the wheel can be seen well. While the player
// draws, the bubble has the note's place.
class WordGuide : public GuideVeil {
public:
    Ref<Component> rim;   // Of the wheel.

    void Ask(int answer, std::string_view text);   // The text's {0} is the word.

    void OnStart() override;
    void OnDisable() override;

private:
    void ShowMessage(bool shown);
    void PutSquaresBack();

    std::vector<Ref<Cell>> squares_;
};
