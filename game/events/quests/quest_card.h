#pragma once

#include "engine/core/component.h"
#include "game/events/achievement_controller.h"

class Button;
class Label;
class Picture;
class Slider;

// One of the day's quests: what, how far, and what it pays.
class QuestCard : public Component {
public:
    Ref<Picture> icon;
    Ref<Label> title;
    Ref<Slider> bar;
    Ref<Label> progressText;
    Ref<Picture> gift;
    Ref<Component> glow;
    Ref<Label> rewardText;
    Ref<Component> tickIcon;
    Ref<Component> preview;   // What counts for it.
    Ref<Label> hint;

    QuestEventDaily kind{};

    void ShowQuest(QuestEventDaily newKind);   // With its bar as the player last saw it.
    Routine Grow();                            // To what it has come to since.
    void OpenGift();
    Routine Turn(QuestEventDaily newKind);   // Its other side shows that one.
    void ShowPreview(bool shown);

private:
    void ShowBar(float value, const AchievementController::Quest& quest);
};
