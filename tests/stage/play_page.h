/*
 * Answers what PlayHost asks about the page and passes clicks on to the wheel and the board. Theme
 * and landscape belong to the class rather than to one page, so that they can be chosen before the
 * scene that makes the page is loaded.
 */
#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/play/hint.h"
#include "game/play/play_host.h"
#include "game/play/wheel/pan.h"
#include "game/play/word_region.h"
#include "game/ui/themes.h"

class Button;
class Picture;

// Board and wheel of the current main level over any landscape in any theme, for looking at it.
class PlayPage : public Component, public PlayHost {
public:
    static inline Theme theme{2, 3};
    static inline std::string landscape = "landscapes/dawn";

    // Listed by name in SCENE_CLASS in play_page.cpp, so a renamed field has to be changed there
    // too.
    Ref<WordRegion> board;
    Ref<Pan> wheel;
    Ref<Picture> background;
    Ref<Component> shuffleButton;
    Ref<Hint> lampHint;

    Color FilledCell() const override;
    Color CellEmpty() const override;
    int LevelNumber() const override;
    Component* ShuffleButton() override { return shuffleButton.Get(); }
    void PulseHintLamp() override { lampHint->Play(); }
    void OnStart() override;
    void OnShuffleClick() { wheel->Shuffle(); }
    void OnHintClick() { board->HintClick(); }

private:
    Routine Begin();
};
