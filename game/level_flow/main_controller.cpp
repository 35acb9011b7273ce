/*
 * Runs a main level from loading to the win panel on top of PlayController. OnStart reads the
 * position, loads the level and hands it to Play; BeginLevel and EndLevel are the routines around
 * the player's own part. Position, level number and isLastLevel are taken at the start and
 * describe the level on the board, even after the stored position has moved on. Many of the other
 * methods only pass calls to the items or the win panel.
 */
#include "game/level_flow/main_controller.h"

#include <algorithm>

#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"
#include "game/analytics/analytics_play.h"
#include "game/analytics/analytics_user.h"
#include "game/events/achievement_controller.h"
#include "game/events/special_event.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/level_flow/level_items.h"
#include "game/level_flow/opening.h"
#include "game/level_flow/win_dialog.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/sales/banner_sale.h"
#include "game/monetization/sales/piggy_bank.h"
#include "game/play/items/board_bees.h"
#include "game/play/items/board_squirrel.h"
#include "game/play/levels/game_level_loader.h"
#include "game/play/solved_level.h"
#include "game/play/word_region.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"

SCENE_CLASS(MainController, PlayController, board, items, dialogWinV2)

namespace {

constexpr Log kLog{"MainController"};
constexpr int kMilestones[] = {12, 15, 20, 25, 50, 100};
constexpr float kBeforePanel = 0.7f;   // Seconds; the petals fall.

// Introductions that a player is too far for count as shown.
void SkipPassedGuides(int newestLevel) {
    CUtils::SetFirstPlaySceneMain(true);
    // The argument is a level number from 1, the highest reached index plus one. At level 15 only
    // the guide of level one is skipped, at 16 the daily bonus as well.
    if (newestLevel > 15) CUtils::SetFirstShowDailyBonus(true);
    if (newestLevel > 1) CUtils::SetIsShowGuideLevelOne(true);
    if (newestLevel >= 27) CUtils::SetIsShowFirstGuildeQuest(true);
}

// With the position, so that a kill before the panel loses none.
[[maybe_unused]] const int kCounting = SolvedLevel::onAdvanced.Connect([](Position, bool newest) {
    AchievementController::UpdateProgressQuestDaily(QuestEventDaily::PassLevel);
    SpecialEvent::AddLevel();
    // A replayed level counts for the daily quest and the special event, but not for the day's
    // achievement or the piggy bank.
    if (!newest) return;
    if (!CUtils::GetIsClaimAchivementCompleteFiveTeenLevelInDay()) ++Prefs::numLevelInDayAchivement;
    if (PiggyBank::IsPiggyBankOpen()) PiggyBank::UpdateCoinPiggyBank();
});

}   // namespace

void MainController::OnCreate() {
    PlayController::OnCreate();
    instance = this;
}

void MainController::OnStart() {
    PlayController::OnStart();
    position = Prefs::CurrentPosition();
    currentPlayingLevel = position.Index() + 1;
    // Read before the level is solved. Later the stored position may already be the next one.
    isLastLevel = Prefs::IsLastLevel();
    DialogControllerNew::instance->CheckForNewDay(1);   // Begins a new player's first day.
    ButterfliesGardenController::BeginWeek();
    SkipPassedGuides(ConfigController::GetLevelMaxReached() + 1);
    OnStartGame();

    const auto level = GameLevelLoader::LoadMain(position.world, position.subWorld, position.level);
    // Leaving here means that neither Play nor Prepare has run, so the scene has no level while
    // the level selection is being loaded.
    if (!level) {
        kLog.Error("level ", currentPlayingLevel, " can't be played");
        CUtils::LoadScene(Const::INDEX_SCENE_SELECT_LEVEL);
        return;
    }
    // Changes to the level's letters must be made before Play takes the level.
    CollectEventManager::SetLetterHighLight(*level, position.Index());
    PiggyBank::CheckOpenFirstPiggyBank();
    items->CheckRewardEndlevelHasValueBee(currentPlayingLevel);
    InitUI();
    Play(*level, isLastLevel);
    dialogWinV2->Prepare();
    SendMilestone();
    if (ConfigController::instance.isNewUser) BannerSale::FetchBannerSale();
    After(0.2f, [this] {
        Analytics::SetUserPropertyMainLevel();
        Analytics::SetUserPropertyReplay(!isLastLevel);
    });
}

void MainController::InitUI() {
    levelNameText->SetText(
        Join(DataMultiLanguage::Get("mainPlay_text_level_name"), " ", currentPlayingLevel));
    const int newestLevel = ConfigController::GetLevelMaxReached() + 1;
    // A new player has reached index 0, which makes newestLevel 1: no way home and no coins. Home
    // appears from level 2, coins from level 3.
    backHomeButton->SetActive(newestLevel > 1);
    coins->SetActive(newestLevel > 2);   // Coins buy nothing before.
}

// What comes by itself waits for the player, not the other way round: words can be drawn as soon as
// the squares lie there.
Routine MainController::BeginLevel() {
    co_await board->Enter();
    OpenInput();
    co_await Quiet();
    // Only a new board gets a squirrel. One that was left and is now continued had its chance
    // before.
    if (board->IsNew() && LevelItems::HasSquirrel(currentPlayingLevel)) board->squirrel->Place();
    co_await Quiet();

    // Taken before the prompt, as is the number of bees, so that what the prompt gives can be told
    // from what the player had.
    const bool hasBee = board->IsNew() && LevelItems::HasBee(currentPlayingLevel);
    const int bees = CurrencyController::GetBee();
    // The player must not draw while bees are due. The lock is lifted by OpenInput at the end,
    // which is reached whenever hasBee is true.
    if (hasBee) LockInput(true);
    OpenPrompt(*this);
    co_await Quiet();

    // With 0 bees before the prompt and 2 after it, this is true, and they fly even on a level
    // where HasBee said no.
    const bool given = CurrencyController::GetBee() > bees;   // They are sent at once.
    if (!(hasBee || given)) co_return;
    LockInput(true);
    co_await board->bees->Send();
    OpenInput();
}

// The level is stored as solved when this begins, and has paid all of it once the position has
// moved on: a kill or a way home at any line loses nothing.
Routine MainController::EndLevel() {
    co_await Seconds(board->SecondsToEnd());   // The full board is seen once more.
    // Comes before the acorns, the ad and the panel, because each of those can be cut short by
    // leaving the game.
    SolvedLevel::Advance();
    items->ShowAcorn();   // Where the praise is about to leave.
    // The notice has to be gone before Break begins.
    co_await AnnounceFirstAd();
    co_await Break();
    co_await HideBoard();
    CUtils::SetFunnelStartLevel(false);
    CUtils::SetGAStartLevel(false);
    // The board is hidden by now; the wait leaves the scene to the petals before something covers
    // it.
    co_await Seconds(kBeforePanel);

    ShowsEnd();
    // The position has moved on, so this looks at the level to be played next. If there is none,
    // the limit dialog takes the place of the win panel.
    if (ConfigController::GetLevelCurrent() >= ConfigController::TotalLevelMain()) {
        DialogController::instance->ShowDialog(DialogType::limitLevelDialog,
                                               DialogShow::REPLACE_CURRENT);
    } else {
        dialogWinV2->Show();
    }
}

Routine MainController::AnnounceFirstAd() {
    // If no ad is ready, nothing is marked, and the notice is left for a later level.
    if (!AdsController::IsInterstitialsReady() || Prefs::IsFirstShowInterstitial) co_return;
    ConfigController::instance.FirstShowInter = true;
    // Stored before the dialog opens, so closing the game while it is shown doesn't bring it back.
    Prefs::IsFirstShowInterstitial = true;
    co_await Gone(DialogController::instance->ShowDialog(DialogType::FirstShowInter,
                                                         DialogShow::REPLACE_CURRENT));
}

void MainController::SendMilestone() const {
    const bool milestone =
        std::ranges::find(kMilestones, currentPlayingLevel) != std::end(kMilestones);
    // Sent for a first pass only, and once: the stored flag keeps a level that is entered again
    // from being reported twice.
    if (!isLastLevel || !milestone || CUtils::GetSendEventStartLevelCurrent()) return;
    Analytics::SendStartLevel(currentPlayingLevel);
    CUtils::SetSendEventStartLevelCurrent(true);
}

bool MainController::IsWinPanelOpen() const {
    return dialogWinV2->ActiveSelf();
}

bool MainController::WinVideoRewarded() {
    // The dialog is asked only while it is open; otherwise the answer is no, and VideoPays
    // likewise gives an empty list.
    return IsWinPanelOpen() && dialogWinV2->VideoRewarded();
}

std::vector<Grant> MainController::VideoPays(VideoRewardType kind) const {
    return IsWinPanelOpen() ? dialogWinV2->VideoPays(kind) : std::vector<Grant>{};
}

void MainController::LeaveWinPanel() {
    dialogWinV2->Leave();
}

void MainController::OnBackHome() {
    // Set before the click is handled, so that whatever it starts already finds the flag.
    ConfigController::instance.backHomeFromWin = true;
    OnBackClick();
}

Component* MainController::BeeButton() {
    return items->beeButton.Get();
}

void MainController::SetNumBee(bool shown, bool animated) {
    items->SetNumBee(shown, animated);
}

void MainController::AddAcorn(int count) {
    items->AddAcorn(count);
}

Component* MainController::ShowItemCounter(TypeCell badge) {
    return items->ShowItemCounter(badge);
}

void MainController::AddItem(TypeCell badge) {
    items->AddItem(badge);
}
