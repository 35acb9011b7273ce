/*
 * Starts the home screen and opens the prompts that come up by themselves. OnStart brings the
 * session, the buttons and the offers up to date and then lets the screen slide in. A coroutine
 * opens due prompts one after another, whenever the guide is hidden and DialogController has room.
 * The tournament's answer arrives on its own time and restarts that coroutine, since it may add a
 * prompt. Once the player is leaving, frames, refits and the check for a new day do nothing more.
 */
#include "game/shell/home/home_controller.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/store/preference_store.h"
#include "game/analytics/analytics_online.h"
#include "game/analytics/analytics_play.h"
#include "game/analytics/analytics_user.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/level_flow/boosters/acorn_master_controller.h"
#include "game/level_flow/play_controller.h"
#include "game/monetization/sales/banner_sale.h"
#include "game/monetization/spin/lucky_spin.h"
#include "game/online/tournament_controller.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/play_mode.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/home/home_guide.h"
#include "game/shell/home/home_prompts.h"
#include "game/shell/prompts.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_online.h"
#include "game/ui/feature_button.h"
#include "game/ui/music.h"
#include "game/ui/resolution_fixed3d.h"

SCENE_CLASS(HomeController, BaseController, titleGame, headerBlock, leftBlock, rightBlock,
            bottomBlock, blockInput, guide, playButton, modes, btnSelectLevel, btnDaily, dayText,
            monthText, btnVipPuzzle, btnTeam, btnLeaderboard, editProfileButton, promotionButton,
            piggyBankButton, specialSaleButton, titleSpecialSale, blackFridaySaleButton,
            miniGameButton, trayBlock, spinButton, questButton, brainMasterButton,
            wordSpellingEventButton, eventButtons, buttonButterflyTournament, duration,
            OnPlayMainClick, OnPlayDailyPuzzleClick, OnOpenLevelSelectClick,
            OnClickSelectLevelVipPuzzle, OnShowDailyRewardClick, OnShowPiggyBankDialogClick,
            ShowSpinDialog, ShowDialogPromotion, ShowBlackFridaySale, ShowSpecialSale,
            OnShowLeaderBoard, OnShowEditProfile, OnClickTeamDialog)

namespace {

constexpr float kBeforePrompt = 0.5f;   // Seconds; the screen has come to rest.

}   // namespace

void HomeController::OnCreate() {
    BaseController::OnCreate();
    // A second home removes itself and leaves `instance` with the first.
    if (instance && instance != this) return Destroy();
    instance = this;
}

void HomeController::OnStart() {
    BaseController::OnStart();
    auto& session = *DialogControllerNew::instance;
    auto& config = ConfigController::instance;
    BannerSale::FetchBannerSale();
    config.playMode = PlayMode::MAIN;
    if (config.cheatDaily) CUtils::SetIsPlayedDailyChalleger(false);
    session.CheckForNewDay(1);   // Begins a new player's first day.
    ButterfliesGardenController::BeginWeek();
    if (CUtils::GetConvertVersion()) session.ShowDialogNewVersionUpdate();

    FollowChanges();
    InitTextBuyLanguage();
    Music::PlayVipMussic();
    // Has to come before ShowUI, which takes the blocks' positions at that moment as the places
    // where their slides end.
    ResolutionFixed3D::FixButton(*leftBlock, *rightBlock);
    CheckDataNewDay();
    FollowBanner();

    ShowFeatures();
    if (NewestLevel() >= 2) CUtils::SetIsShowGuideLevelOne(true);
    CheckShowIconPiggyBank();
    CheckSaleIAP();
    DictionaryManager::Init();
    ReportReturn();
    ShowUI();
    // Cleared only now, because ReportReturn and ShowUI both read it to tell a start of the game
    // from a return.
    CPlayerPrefs::SetBool("from_loading", false);
    AcornMasterController::CheckOffItem();
    LuckySpin::PromisePrize();
    CheckShowSliderSpecialEvent(false);
    PlayController::Prepare();
}

void HomeController::OnFrame() {
    if (!IsLeaving()) BaseController::OnFrame();   // The back key.
}

void HomeController::FitToScreen() {
    if (IsLeaving()) return;
    // A slide still running would go on towards the old place and overwrite what FixButton sets.
    for (auto& block : {leftBlock, rightBlock})
        KillTweens(*block, Tweened::Position);   // They may still be coming.
    ResolutionFixed3D::FixButton(*leftBlock, *rightBlock);
}

// OnStart calls this too, so it is also what starts the prompts for the first time.
void HomeController::CheckDataNewDay() {
    if (IsLeaving()) return;
    DialogControllerNew::instance->CheckComeBackReady();
    UpdateButtonDaily();
    TournamentController::Init();
    AskForTournamentResult();
    // Both offers may be made again on the new day.
    isWelcomed = isBonusOffered = false;
    StartPrompts();
}

void HomeController::AskForTournamentResult() {
    // Set before the question is asked, so that an answer given within the call itself isn't
    // overwritten.
    asksForResult = true;
    TournamentController::CheckShowResultEventInHome(IfAlive([this](bool isDue) {
        hasTournamentResult = isDue;
        asksForResult = false;
        // The coroutine may have ended by now, or have held back what leads away from home. A
        // fresh run takes the answer into account.
        StartPrompts();
    }));
}

void HomeController::StartPrompts() {
    // Stopping the old run first keeps two of them from opening prompts side by side.
    Stop(prompting_);
    prompting_ = Run(OpenPrompts());
}

Routine HomeController::OpenPrompts() {
    const auto isFree = [this] {
        return !guide->ActiveSelf() && DialogController::instance->HasRoom();
    };
    if (isFree()) OpenHomePrompt(*this, Turn::Now);   // Quick hands would be off again.
    do {
        // Something else may open during the pause, so the room is checked again after it, and the
        // wait begins anew if it is gone.
        do {
            co_await Until(isFree);
            co_await Seconds(kBeforePrompt);
        } while (!isFree());
        // What leads away waits for the tournament's answer, too: a prize may come with it.
    } while (OpenHomePrompt(*this, asksForResult ? Turn::Later : Turn::LeadsAway));
}

// The player comes back from a level, not from the start of the game.
void HomeController::ReportReturn() {
    // Reads the flag and clears it in one step, also when the game has just started, so that a win
    // is counted for one return only.
    const bool fromWin = std::exchange(ConfigController::instance.backHomeFromWin, false);
    if (!CPlayerPrefs::GetBool("from_loading")) {
        // With GetLevelCurrent at 7, a return after a win reports 7, and any other return 8.
        Analytics::ReturnHome(ConfigController::GetLevelCurrent() + 1 - fromWin);
        After(1, [] { Analytics::SetUserPropertyReplay(false); });
    }
    After(1, [] { Analytics::SetUserPropertyMainLevel(); });
}
