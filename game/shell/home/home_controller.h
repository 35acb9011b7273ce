#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/shell/base_controller.h"

class Button;
class FeatureButton;
class HomeGuide;
class Label;
class Picture;

// Home: the way on to the next level, and around it the ways into all that is open to the player.
//
// What opens and when is in `home_controller_features.cpp`, what the buttons do in
// `home_controller_buttons.cpp`.
class HomeController : public BaseController {
public:
    static inline Ref<HomeController> instance;
    static constexpr int PLAY = 0;   // For `OnClick`.

    // What slides in and out.
    Ref<Component> titleGame;
    Ref<Component> headerBlock;
    Ref<Component> leftBlock;
    Ref<Component> rightBlock;
    Ref<Component> bottomBlock;
    Ref<Component> blockInput;   // Takes all touches once the player leaves.
    Ref<HomeGuide> guide;

    Ref<Button> playButton;
    Ref<Component> modes;   // The row below it.
    Ref<FeatureButton> btnSelectLevel;
    Ref<FeatureButton> btnDaily;
    Ref<Label> dayText;
    Ref<Label> monthText;
    Ref<FeatureButton> btnVipPuzzle;
    Ref<FeatureButton> btnTeam;
    Ref<FeatureButton> btnLeaderboard;
    Ref<FeatureButton> editProfileButton;
    Ref<FeatureButton> promotionButton;
    Ref<FeatureButton> piggyBankButton;
    Ref<FeatureButton> specialSaleButton;
    Ref<Label> titleSpecialSale;
    Ref<FeatureButton> blackFridaySaleButton;
    Ref<FeatureButton> miniGameButton;   // Of the trivia event.
    Ref<Component> trayBlock;            // The shop, or the special event in its place.
    Ref<FeatureButton> spinButton;
    Ref<FeatureButton> questButton;
    // Their features show and hide these.
    Ref<FeatureButton> brainMasterButton;
    Ref<FeatureButton> wordSpellingEventButton;
    std::vector<Ref<FeatureButton>> eventButtons;
    Ref<FeatureButton> buttonButterflyTournament;

    bool isWelcomed = false;            // Back after some days.
    bool isBonusOffered = false;        // That of members, which can be left for later.
    bool hasTournamentResult = false;   // Still to be shown.
    bool asksForResult = false;         // Whether there is one isn't known yet.
    float duration = 0.3f;              // Of coming and going, in seconds.

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;

    void FitToScreen() override;
    void CheckDataNewDay() override;
    void AskForTournamentResult();
    static bool IsUnlockDailyPuzzle();

    // Brings a button up to date.
    void InitTextBuyLanguage();
    void UpdateButtonDaily();
    void CheckVipPuzzle();
    void CheckShowButtonTeam();
    void CheckShowBtnMyProfile();
    void SetNewProfile();
    void TakePortrait(const Picture& won);   // It flies to the profile.
    void CheckShowIconPiggyBank();
    void CheckSaleIAP();
    void CheckShowSliderSpecialEvent(bool hasAnim);

    // The ways on.
    void OnPlayMainClick();
    void OnClick(int index);
    void OnPlayDailyPuzzleClick();
    static void PlayDailyPuzzle();   // Of the chosen day, also from another scene.
    void OnOpenLevelSelectClick();
    void OnClickSelectLevelVipPuzzle(bool isLoadScene);
    // The screen leaves; then `callback` loads the next one.
    void HideUI(std::function<void()> callback);
    bool IsLeaving() const override;

    // Dialogs.
    void OnShowDailyRewardClick();
    void OnShowPiggyBankDialogClick();
    void ShowSpinDialog();
    void ShowDialogPromotion();
    void ShowBlackFridaySale();
    void ShowSpecialSale();
    void OnShowLeaderBoard();
    void OnShowEditProfile();
    void OnClickTeamDialog();

private:
    void ShowUI();
    void FollowBanner();
    void ReportReturn();
    static int GetNumEventOn();   // Events that run.
    static int NewestLevel();     // The furthest one reached, as the player reads it.
    void FollowChanges();
    void ShowFeatures();
    void StartPrompts();
    Routine OpenPrompts();   // What is due, one after the other.
    void ShowConnection();
    void RunTimeIAP();
    bool CheckCanClick();   // Notices don't pile up.
    void ShowUnlockLevel(std::string_view text, int level);

    RoutineId prompting_ = 0;
    bool canClick_ = true;
    float bannerRoom_ = 0;   // From 0 to 1.
};
