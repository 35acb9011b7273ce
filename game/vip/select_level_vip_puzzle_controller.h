#pragma once

#include "game/shell/base_controller.h"

class ConstellationCover;
class Label;
class Plate;
class ScrollViewLevelSelectVipPuzzle;
class Slider;

// The map of the packs: every puzzle reached can be played again.
class SelectLevelVipPuzzleController : public BaseController {
public:
    static inline Ref<SelectLevelVipPuzzleController> instance;

    // Indexes of positions.
    int levelUnlock = 0;    // The newest one reached. The player's pin stands there.
    int levelCurrent = 0;   // Played last: there the map opens.

    Ref<ScrollViewLevelSelectVipPuzzle> scrollViewLevelSelect;
    Ref<Component> levelCurrentButton;   // Leads to the newest one while that is out of sight.
    Ref<Component> home;
    Ref<Plate> chapterText;
    Ref<Component> coins;
    Ref<ConstellationCover> star;
    Ref<Label> textNameStart;
    Ref<Label> textProgressSlider;
    Ref<Slider> blockSliderSet;

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void Arrange() override;

    void OnGoToLevelMaxClick();
    void OnLevelClick(int level);   // Plays it.

    // As the map opens, light runs up the way, and the puzzles come with it; a touch ends that.
    // How far it has come, in levels.
    float WayShown() const { return wayShown_; }

private:
    void InitTextStart();
    void Follow();   // The list was moved.
    void ShowWay(float levels);

    float wayShown_ = 0;
    bool loadDone_ = false;    // All of it is there.
    int constellation_ = -1;   // In the title.
};
