#pragma once

#include <vector>

#include "game/shell/dialog.h"

class QuestCard;
class Slider;
class Toggle;

// The day's quests and those that pay once. A step that is reached pays by itself as its bar fills.
class AchievementDialog : public Dialog {
public:
    Ref<Toggle> dailyButton;
    Ref<Toggle> lifetimeButton;
    Ref<Component> dailyPanel;
    Ref<Component> lifetimePanel;
    Ref<Label> timeText;   // Until other quests come.
    Ref<Slider> sliderAllTasks;
    Ref<Label> progressAllTasks;
    Ref<Label> timeLimitedFirefly;
    std::vector<Ref<QuestCard>> itemsDaily;

    void OnStart() override;
    void OnPress(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;
    Touches TakenTouches() const override { return Touches::DragsX; }
    void Close() override;

    void MoveToPanel(bool isDaily);

private:
    Routine Begin();
    Routine Play(Ref<QuestCard> card);   // Grows, pays, and turns to what comes next.
    void ShowDay();
    void ShowLifetime();
    void CountdownTime();
    void ClaimAll();   // At once.
    void RefreshQuestNewDay();

    std::vector<RoutineId> playing_;   // The cards'.
    float panelHeight_ = 0;            // Of each tab.
    float lifetimeHeight_ = 0;
};
