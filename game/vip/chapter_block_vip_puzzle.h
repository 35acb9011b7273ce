#pragma once

#include "engine/ui/button.h"

class ConstellationCover;
class PlayerPin;

// A puzzle on the map. A touch plays it, if it has been reached.
class LevelPointVipPuzzle : public Button {
public:
    int level = 0;   // Index of its position.

    Ref<Component> edge;
    Ref<Component> shine;
    Ref<Component> coin;   // It pays, and is still to come.

    void Show(int index);
    void OnButtonClick();
};

// Ten puzzles of the map.
class ChapterBlockVipPuzzle : public Component {
public:
    int id = 0;   // Counted from the first ten.

    Ref<Component> levelBtnBlock;   // Holds them, the first one first.
    Ref<Component> chapterButton;   // The picture of the constellation that begins here,
    Ref<ConstellationCover> cover;
    Ref<Component> lock;
    Ref<Component> near;   // and two sparkles that lead to it.
    Ref<Component> far;
    Ref<PlayerPin> avata;

    void OnCreate() override;
    void Load(int newId);
    void SetView();   // Shows as much as the opening map has come to.

private:
    void ShowCover();
};
