#pragma once

#include "game/shell/dialog.h"

class Box;
class GardensMenu;
class Plate;
class ScrollView;

// Who the player is, and what they have reached.
class ProfileInfoDialog : public Dialog {
public:
    Ref<Component> menus;   // The two tabs.
    Ref<Component> noti;    // Some garden can be harvested.
    Ref<GardensMenu> collectionMenu;
    Ref<ScrollView> scroll;
    Ref<Box> profileMenu;   // All that scrolls.
    Ref<Label> txtNameUser;
    Ref<Label> txtUserId;
    Ref<Component> labelNew;
    Ref<Component> greenTick;   // The progress is saved.
    Ref<Component> redX;

    Ref<Plate> currentLevelText;
    Ref<Plate> currentCalmnessText;
    Ref<Plate> currentStarText;
    Ref<Plate> textDayPlayDaily;
    Ref<Plate> textDailyStreak;
    Ref<Plate> textNumGift;
    Ref<Component> magicKeys;
    Ref<Plate> key1Text;
    Ref<Plate> key2Text;
    Ref<Plate> key3Text;
    Ref<Plate> top1Text;
    Ref<Plate> top2Text;
    Ref<Plate> top3Text;
    Ref<Label> highestRankText;
    Ref<Label> timeUnlockText;

    void OnCreate() override;
    void OnStart() override;

    void ShowDialogEditProfile();
    void ShowDialogSaveProgress();

private:
    void ShowMenu(bool collection);
    void ShowNoti();
    void InitData();
    void InitPlayer();
    void InitTournament();
};
