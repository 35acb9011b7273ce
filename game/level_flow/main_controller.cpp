#include "game/level_flow/main_controller.h"

#include <algorithm>

#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "engine/ui/button.h"
#include "game/analytics/firebase_analytics_controller.h"
#include "game/analytics/ga_controller.h"
#include "game/events/achievement_controller.h"
#include "game/events/collect_event_manager.h"
#include "game/level_flow/booster_bar.h"
#include "game/level_flow/level_items.h"
#include "game/level_flow/quick_break.h"
#include "game/level_flow/win_dialog.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads_controller.h"
#include "game/monetization/banner_sale.h"
#include "game/monetization/cutils_ads.h"
#include "game/play/drawer_base.h"
#include "game/play/hint.h"
#include "game/play/levels/game_level_loader.h"
#include "game/play/pan.h"
#include "game/play/solved_level.h"
#include "game/play/word_region.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"
#include "game/state/prefs_reports.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "game/ui/music.h"
#include "game/ui/resolution_fixed3d.h"
#include "game/ui/sound.h"

SCENE_CLASS(MainController, BaseController, board, wheel, headerBlock, leftBlockRect, boosters,
            items, backHomeButton, coins, shuffleButton, levelNameText, uIGamePlay, lockInputUI,
            panelRewardInter, petals, dialogWinV2, OnBackClick, OnShuffleClick)

namespace {

constexpr Log kLog{"MainController"};
constexpr std::string_view kEndLevelAd = "zla_is_endlevel";
constexpr int kMilestones[] = {12, 15, 20, 25, 50, 100};
constexpr float kNeighbours = 12;   // Between them, and to the edge.

// Introductions that a player is too far for count as shown.
void SkipPassedGuides(int newestLevel) {
    CUtils::SetFirstPlaySceneMain(true);
    if (newestLevel > 15) CUtils::SetFirstShowDailyBonus(true);
    if (newestLevel > 1) CUtils::SetIsShowGuideLevelOne(true);
    if (newestLevel >= 27) CUtils::SetIsShowFirstGuildeQuest(true);
}

// With the position, so that a kill before the panel loses none.
[[maybe_unused]] const int kCounting = SolvedLevel::onAdvanced.Connect([](Position, bool newest) {
    AchievementController::UpdateProgressQuestDaily(QuestEventDaily::PassLevel);
    if (CollectEventManager::IsOnSpecialEvent()) ++Prefs::NumLevelCompletedSpecialEvent;
    if (newest && !CUtils::GetIsClaimAchivementCompleteFiveTeenLevelInDay())
        ++Prefs::numLevelInDayAchivement;
});

}   // namespace

void MainController::OnCreate() {
    BaseController::OnCreate();
    instance = this;
    filledCell_ = BackGroundController::FilledCell();
    cellEmpty_ = BackGroundController::CellEmpty();
}

void MainController::OnStart() {
    BaseController::OnStart();
    position = Prefs::CurrentPosition();
    currentPlayingLevel = position.Index() + 1;
    isLastLevel = Prefs::IsLastLevel();
    if (DialogControllerNew::instance->CheckForNewDay(1)) Prefs::IsCanEarnStarShopNewDay = true;
    SkipPassedGuides(ConfigController::GetLevelMaxReached() + 1);
    OnStartGame();

    Listen(AdsController::InterstitialAdsClosed, [this] { InterstitialAdsClosed(); });
    Music::PlayVipMussic();
    DialogController::instance->CleanUpDialog();
    const auto level = GameLevelLoader::LoadMain(position.world, position.subWorld, position.level);
    if (!level) {
        kLog.Error("level ", currentPlayingLevel, " can't be played");
        CUtils::LoadScene(Const::INDEX_SCENE_SELECT_LEVEL);
        return;
    }
    gameLevel_ = *level;
    CollectEventManager::SetLetterHighLight(gameLevel_, position.Index());
    DialogControllerNew::instance->CheckOpenFirstPiggyBank();

    InitUI();
    items->CheckRewardEndlevelHasValueBee(currentPlayingLevel);
    wheel->Load(gameLevel_);
    wheel->HideShowPan(0, 1);
    CollectEventManager::InitLeaf(SplitLevelText(gameLevel_.answers));
    board->Load(gameLevel_, LevelItems::HasBee(currentPlayingLevel),
                LevelItems::HasSquirrel(currentPlayingLevel));
    DialogControllerNew::instance->IsShowOneLetterWhenTwoDay = false;
    DectectShowBanner();
    ShowHeader();
    ShowLeftRightBlock();
    dialogWinV2->Prepare();
    SendMilestone();
    if (ConfigController::instance.isNewUser) BannerSale::FetchBannerSale();
    After(0.2f, [this] {
        FirebaseAnalyticsController::SetUserPropertyMainLevel();
        FirebaseAnalyticsController::SetUserPropertyReplay(!isLastLevel);
    });
    After(1.5f, [this] { PushEventStartLevel(); });
}

void MainController::InitUI() {
    levelNameText->SetText(
        Join(DataMultiLanguage::Get("mainPlay_text_level_name"), " ", currentPlayingLevel));
    const int newestLevel = ConfigController::GetLevelMaxReached() + 1;
    backHomeButton->SetActive(newestLevel > 1);
    coins->SetActive(newestLevel > 2);   // Coins buy nothing before.
    ResolutionFixed3D::FixButton(leftBlockRect->Owner(), *boosters);
    LockInput(true);
    DrawerBase::current->isTouch = false;
}

void MainController::OnPause() {
    FirebaseAnalyticsController::SaveDurationPlayLevel();
}

void MainController::OnResume() {
    FirebaseAnalyticsController::SetOnPlay();
}

void MainController::OnDestroy() {
    FirebaseAnalyticsController::SaveDurationPlayLevel();
}

// The level's name stands in the middle, and makes way for many coins.
void MainController::Arrange() {
    const float coinsFrom =
        Screen::Size().x / 2 - kNeighbours - (coins->ActiveSelf() ? coins->PreferredSize().x : 0);
    levelNameText->position.x =
        std::min(0.0f, coinsFrom - kNeighbours - levelNameText->PreferredSize().x / 2);
}

void MainController::SendMilestone() const {
    const bool milestone =
        std::ranges::find(kMilestones, currentPlayingLevel) != std::end(kMilestones);
    if (!isLastLevel || !milestone || CUtils::GetSendEventStartLevelCurrent()) return;
    FirebaseAnalyticsController::SendStartLevel(currentPlayingLevel);
    CUtils::SetSendEventStartLevelCurrent(true);
}

void MainController::PushEventStartLevel() {
    FirebaseAnalyticsController::LevelStart(!isLastLevel);
    if (!isLastLevel) return;
    ++Prefs::AttemptsPlayMain;
    FirebaseAnalyticsController::SetOnPlay();
    if (Prefs::PushStartMain) return;
    Prefs::PushStartMain = true;
    GAController::SendEventProgressionStart(FirebaseAnalyticsController::GetCurrentPuzzleName(),
                                            currentPlayingLevel);
}

bool MainController::IsWinPanelOpen() const {
    return dialogWinV2->ActiveSelf();
}

void MainController::WinVideoRewarded() {
    if (IsWinPanelOpen()) dialogWinV2->VideoRewarded();
}

void MainController::ShowHeader() {
    headerBlock->Play("ShowBlockHeader");
}

void MainController::HideHeader(float delay) {
    After(delay, [this] { headerBlock->Trigger("hide"); });
}

void MainController::ShowLeftRightBlock() {
    leftBlockRect->Play("ShowLeftBlock");
    boosters->Get<Animator>()->Play("ShowRightBlock");
}

void MainController::HideLeftRightBlock() {
    leftBlockRect->Play("HideLeftBlock");
    boosters->Get<Animator>()->Play("HideRightBlock");
}

void MainController::EffectHideUI() {
    HideLeftRightBlock();
    wheel->HideShowPan(0, 0);
}

void MainController::HideUIGamePlay() {
    DrawerBase::current->isTouch = false;
    uIGamePlay->Hide();
    backHomeButton->Hide();
    levelNameText->Hide();
}

void MainController::FadeUI() {
    FadeTo(*petals, 0, 0.5f);
    FadeTo(*mainCanvasGroup, 0, 0.5f);
}

void MainController::OnBackClick() {
    if (std::exchange(isBackHomeClicked_, true)) return;
    BackGroundController::instance->FadeUI([] { CUtils::LoadScene(Const::INDEX_SCENE_HOME); });
}

void MainController::LeaveForHome(std::function<void(float)> left) {
    LockInput(true);
    if (IsWinPanelOpen()) {
        dialogWinV2->Leave();
        FadeUI();
        return left(0.5f);
    }
    board->HideUI([this, left = std::move(left)](float seconds) {
        EffectHideUI();
        left(seconds);
    });
}

void MainController::OnShuffleClick() {
    wheel->Shuffle();
}

void MainController::OnBackHome() {
    ConfigController::instance.backHomeFromWin = true;
    OnBackClick();
}

Color MainController::FilledCell() const {
    return filledCell_;
}

Color MainController::CellEmpty() const {
    return cellEmpty_;
}

void MainController::AddWordPass(const std::string& word) {
    if (std::ranges::find(wordPass_, word) == wordPass_.end()) wordPass_.push_back(word);
}

void MainController::LockInput(bool locked) {
    lockInputUI->SetActive(locked);
}

bool MainController::InputLocked() const {
    return lockInputUI->ActiveSelf();
}

Component* MainController::HintButton() {
    return boosters->buttonHint.Get();
}

void MainController::PulseHintLamp() {
    boosters->lampHint->Play();
}

void MainController::RefressNumBerAllItem() {
    boosters->RefressNumBerAllItem();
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

void MainController::OfferHints() {
    DialogControllerNew::instance->CheckShowSaleHint();
}

// The board goes on as if the notice had been read.
void MainController::ShowNoXLettersWord() {
    Prefs::isShowNoXLettersWord = true;
    board->BuildSquirrel();
}

void MainController::ShowIntroReward5S(Cell& cell) {
    items->ShowIntroReward5S(cell);
}

void MainController::ShowReward5SInCell(Cell& cell) {
    items->ShowReward5SInCell(cell);
}

// The last video paid nothing: another letter is offered.
void MainController::ShowReward5SInCell() {
    if (Cell* cell = board->CellHasReward()) ShowReward5SInCell(*cell);
}

void MainController::ShowHintRewardInCell() {
    items->ShowHintRewardInCell();
}

void MainController::HideIntrolRewardInCell() {
    items->HideIntrolRewardInCell();
}

void MainController::WordRegionLoadDone(bool hasBee) {
    stage_ = Stage::Playing;
    LockInput(hasBee);
    DrawerBase::current->isTouch = true;
    CheckShowDialog();
}

// Guides, introductions and offers come here, at most one with each level. The bees are last.
void MainController::CheckShowDialog() {
    showDialogFromStartMain_ = true;
    CheckBuildBee();
}

void MainController::CheckBuildBee() {
    if (std::exchange(showDialogFromStartMain_, false)) board->CheckBuildBee();
}

void MainController::IncreaseLevel() {
    SolvedLevel::Advance();
    items->ShowAcorn();   // Where the praise is about to leave.
}

bool MainController::ShowInterstitialEndLevel() {
    if (!AdsController::IsInterstitialsReady()) {
        kLog.Info("Handle show interstitial end level: No ads!");
        stage_ = Stage::Hiding;
        return false;
    }
    stage_ = Stage::QuickBreak;
    if (Prefs::IsFirstShowInterstitial || !DialogController::IsBuilt(DialogType::FirstShowInter)) {
        ShowInterstitial();
        return true;
    }
    kLog.Info("Handle show interstitial: First interstitial is ready to show!");
    DialogController::instance->ShowDialog(DialogType::FirstShowInter, DialogShow::REPLACE_CURRENT);
    ConfigController::instance.FirstShowInter = true;
    Prefs::IsFirstShowInterstitial = true;
    return true;
}

void MainController::FirstShowInterstitial() {
    if (stage_ != Stage::QuickBreak) return;
    if (AdsController::IsInterstitialsReady())
        ShowInterstitial();
    else
        InterstitialAdsClosed();
}

void MainController::ShowInterstitial() {
    kLog.Info("Handle show interstitial: Ads is ready to show!");
    panelRewardInter->Open();
    After(1.5f, [this] {
        if (CUtils::ShowInterstitialAd(kEndLevelAd))
            ConfigController::instance.levelShowInterEndLevel = currentPlayingLevel;
        else
            InterstitialAdsClosed();
    });
}

// Also other screens' ads close; and this one may say so twice.
void MainController::InterstitialAdsClosed() {
    if (stage_ != Stage::QuickBreak) return;
    stage_ = Stage::Hiding;
    if (!panelRewardInter->ActiveSelf()) return board->HideUI();
    panelRewardInter->PayAndClose(IfAlive([this] { board->HideUI(); }));
}

void MainController::OnComplete() {
    stage_ = Stage::Ending;
    petals->Show();
    EffectHideUI();
    OnEndGame();
    CUtils::SetFunnelStartLevel(false);
    CUtils::SetGAStartLevel(false);
    CallLater("ShowEnd", 0.7f, [this] { ShowEnd(); });
}

void MainController::ShowEnd() {
    DrawerBase::current->CanelEffectHint();
    DrawerBase::current->win = true;
    if (ConfigController::GetLevelCurrent() >= ConfigController::TotalLevelMain()) {
        DialogController::instance->ShowDialog(DialogType::limitLevelDialog,
                                               DialogShow::REPLACE_CURRENT);
    } else {
        dialogWinV2->Show();
    }
    stage_ = Stage::Over;
    LockInput(false);
    Sound::Play(Sound::Others::Win);
}
