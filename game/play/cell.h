#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/play/board_model.h"

class BoardBase;

// One square of the board: empty or filled with its letter, perhaps with something lying on it.
class Cell : public Component {
public:
    int number = 0;               // In the board's list.
    bool IsHasReward5s = false;   // Its letter is on offer for a video.
    Ref<Component> itemEvent;     // What is drawn for the badge.

    BoardBase& Board() const;
    const BoardCell& Data() const;
    bool IsShown() const { return Data().shown; }

    // Puts something on the square and draws it. A shown square keeps the badge and draws nothing.
    void InitState(TypeCell badge);

    void ShowAnswer(float delay);    // As part of a found answer.
    void ShowHint(bool hasEffect);   // By a hint, whose letter flies in.
    void EffectHintShowDone();       // It has arrived.

    // The button that offers the letter for a video.
    void ToggleAdsInCell(bool isOffAll);
    bool OffersLetter() const;

    // The words through a filled square can be looked up.
    void OnButtonDicCanvas(float delay);   // Lifts it above a guide, and makes it shine.
    void HighLightCell();
    void OffButtonDicCanvas();
    void ShowDictionary();
};
