/*
 * Fills one row of the ranking from a player's data and a place counted from 0, and can make the
 * row glow. Init sets or hides what depends on the player, so a filled row can be filled again for
 * somebody else.
 */
#include "game/online/tournament/tournament_rank_item.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/plate.h"
#include "game/online/leader_board_controller.h"
#include "game/online/tournament_controller.h"
#include "game/ui/backgrounds/asset_bundle_controller.h"
#include "game/ui/colors.h"
#include "game/ui/show_name.h"

SCENE_CLASS(TournamentRankItem, Component, paper, imageRank, rankText, Avatar, textNameModel,
            textTournament, portraitPrize, avatarItem, price, textGold, effectUpRank)

namespace {

constexpr int kMedals = 3;
constexpr Color kOwn = Color::Hex(0x2B4F86);
constexpr float kGlows = 0.6f;   // Seconds, twice.

}   // namespace

void TournamentRankItem::Init(const UserModel& user, int rank, bool isOwn) {
    const bool hasMedal = rank >= 0 && rank < kMedals;
    // A medal outranks the player's own background: on place 0 the own row still gets "ui/row_1"
    // and "icons/medal_1", and just the text colours tell whose it is.
    paper->SetPicture(hasMedal ? Join("ui/row_", rank + 1) : isOwn ? "ui/row_own" : "ui/row");
    imageRank->SetActive(hasMedal);
    if (hasMedal) imageRank->SetPicture(Join("icons/medal_", rank + 1));
    rankText->SetActive(!hasMedal);
    rankText->SetText(rank < 0 ? "---" : Join(rank + 1));
    rankText->color = isOwn ? kOwn : Colors::Soft;
    LeaderBoardController::ShowAvatar(*Avatar, user.avatar);
    ShowName(*textNameModel, user.name);
    textNameModel->color = isOwn ? kOwn : Colors::Ink;
    textTournament->SetText(Join(user.tournamentScore));
    textTournament->color = isOwn ? kOwn : Colors::Soft;

    // A place of -1 or one below the rewarded ones brings 0 coins, which hides the plain amount
    // further down.
    const int coins = TournamentController::GetReward(rank);
    const auto portrait = AssetBundleController::instance->GetTournamentPortraitCurrent();
    // Without a loaded portrait a medal row falls back to the plain amount of coins.
    const bool winsPortrait = hasMedal && portrait;
    portraitPrize->SetActive(winsPortrait);
    if (winsPortrait) avatarItem->SetTexture(portrait);
    price->SetAmount(Join(coins));
    textGold->SetActive(coins > 0 && !winsPortrait);
    textGold->SetText(Join(coins));
    textGold->textColor = isOwn ? kOwn : Colors::Ink;
}

void TournamentRankItem::PlayEffectUpRank() {
    effectUpRank->Show();
    // Starting at 0 lets the first pass fade in instead of flashing up.
    effectUpRank->alpha = 0;
    FadeTo(*effectUpRank, 1, kGlows).With(Ease::InOutSine).Repeat(3, true).Then([this] {
        effectUpRank->Hide();
    });
}
