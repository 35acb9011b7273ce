#pragma once

#include "engine/core/component.h"

class Label;
class LevelItemTrelvan;
class PlayerPin;
class Slider;

// A chapter of the open world.
class LevelBlockTrelvan : public Component {
public:
    int idWord = 0;
    int idLevelBlock = 0;   // The chapter.

    Ref<Component> points;   // Holds its levels, the first one first.
    Ref<Component> slip;     // How far it is to the gift.
    Ref<Label> range;
    Ref<Label> amount;
    Ref<Slider> progress;
    Ref<Component> gift;
    Ref<Component> check;
    Ref<PlayerPin> avata;

    void OnCreate() override;
    void OnFrame() override;
    void Show(int word, int chapter);

private:
    void ShowPlayer(int level);

    bool isSlipWhole_ = true;   // It hides rather than being cut by the view's upper edge.
};
