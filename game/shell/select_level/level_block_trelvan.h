#pragma once

#include "engine/core/component.h"

class Label;
class LevelItemTrelvan;
class Slider;

// A chapter of the open world.
class LevelBlockTrelvan : public Component {
public:
    int idWord = 0;
    int idLevelBlock = 0;   // The chapter.

    Ref<Component> points;     // Holds its levels, the first one first.
    Ref<Component> pointEnd;   // Behind the fifth level of all, which brings a gift of its own.
    Ref<Component> slip;       // How far the chapter has come.
    Ref<Label> range;
    Ref<Label> amount;
    Ref<Slider> progress;
    Ref<Component> gift;
    Ref<Component> check;
    Ref<Component> avata;      // A pin that marks the player's place,
    Ref<Component> portrait;   // and who it is.

    void OnCreate() override;
    void Show(int word, int chapter);
    static std::string Range(int first);   // "LEVELS 1 - 10" for the index of its first level.

private:
    void ShowPlayer(int level);
};
