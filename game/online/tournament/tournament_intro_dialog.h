#pragma once

#include "game/shell/dialog.h"

class Plate;

// What the tournament is about, once a week.
class TournamentIntroDialog : public Dialog {
public:
    Ref<Component> premiumPortrait;
    Ref<Picture> portrait;
    Ref<Plate> badeTime;

    void OnStart() override;
    void OnDialogCompleteClosed() override;

    void StartClick();   // On to the newest level.

private:
    void UpdateTime();

    bool goesOn_ = false;
};

// How butterflies are found. A touch anywhere closes it.
class TournamentRewardDialog : public Dialog {
public:
    std::vector<Ref<Component>> blocks;
    Ref<Component> textMessage;

    void OnStart() override;
};
