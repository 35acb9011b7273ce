#pragma once

#include "engine/draw/picture.h"

// The season's landscape and cup, at the head of the tournament's dialogs.
class TournamentWindow : public Component {
public:
    Ref<Picture> landscape;
    Ref<Picture> cup;
    Vec2 cupAt;   // From the middle.

    void OnStart() override;
};

// Wanders about in the component that holds it.
class ButterflyMoveTournament : public Picture {
public:
    void OnStart() override;

private:
    void Move();
};
