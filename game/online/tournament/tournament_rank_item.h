#pragma once

#include "engine/core/component.h"
#include "game/online/user_model.h"

class Label;
class Picture;
class Plate;

// A player in the tournament's ranking.
class TournamentRankItem : public Component {
public:
    Ref<Picture> paper;
    Ref<Picture> imageRank;   // A medal for the first three,
    Ref<Label> rankText;      // a number for all others.
    Ref<Picture> Avatar;
    Ref<Label> textNameModel;
    Ref<Label> textTournament;
    Ref<Component> portraitPrize;   // With the coins, for the first three.
    Ref<Picture> avatarItem;
    Ref<Plate> price;
    Ref<Plate> textGold;
    Ref<Component> effectUpRank;

    void Init(const UserModel& user, int rank, bool isOwn);   // From 0; -1: no place yet.
    void PlayEffectUpRank();
};
