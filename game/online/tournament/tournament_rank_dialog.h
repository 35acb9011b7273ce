#pragma once

#include "game/online/tournament/tournament_group.h"
#include "game/online/tournament_controller.h"
#include "game/shell/dialog.h"

class GiftPreview;
class MonthGift;
class Plate;
class RecycleList;
class Slider;
class TournamentRankItem;

// The group's ranking, the gifts on the way, and after the end what the week has brought.
class TournamentRankDialog : public Dialog {
public:
    Ref<Plate> badeTime;
    Ref<Label> numItemText;
    Ref<Slider> sideEventSlider;
    std::vector<Ref<MonthGift>> gifts;
    Ref<GiftPreview> preview;

    Ref<RecycleList> scrollRect;
    Ref<Component> pins;   // The player's own row, while the list has scrolled it out of sight.
    Ref<TournamentRankItem> myUserTop;
    Ref<TournamentRankItem> myUserBot;
    Ref<Component> waiting;
    Ref<Label> noRanking;

    Ref<Component> rewardObject;
    Ref<Plate> rewardTitle;
    Ref<Label> textRank;
    Ref<Component> avatarReward;
    Ref<Picture> avatarImage;
    Ref<Plate> rewardText;

    void OnStart() override;
    void OnFrame() override;
    void Close() override;
    void OnDialogCompleteClosed() override;

    void InforRewardEventClick();
    void OnGiftClick(int id);
    void ClaimGold();

private:
    void UpdateTime();
    void InitSideEvent();
    void ShowGifts();
    void ClaimGift();
    void ClaimLeft();
    void ShowReward();
    void ClaimEarlierGifts();
    void ShowRanking(const TournamentRanking& ranking);
    void ShowRows(const TournamentRanking& ranking);

    std::optional<TournamentController::Result> result_;
    std::vector<UserModel> players_;   // Of the rows.
    int ownRow_ = -1;
    bool hasRisen_ = false;
};
