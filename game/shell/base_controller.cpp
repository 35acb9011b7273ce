#include "game/shell/base_controller.h"

#include <optional>

#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/input/input.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/analytics/user_detect_controller.h"
#include "game/events/achievement_controller.h"
#include "game/monetization/ads_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_quests.h"
#include "game/ui/screen_fader.h"

SCENE_CLASS(BaseController, Component, mainCanvasGroup)

namespace {

constexpr Log kLog{"ADS"};
constexpr float kBeforeReplay = 0.5f;   // Seconds.

// What a kind of video does once it has been watched.
struct Payout {
    VideoRewardType kind{};
    bool paced = false;                   // The next one of this kind has to wait.
    bool delaysAds = false;               // So does the next full-screen ad.
    std::optional<DialogType> receiver;   // It offered the video, and pays if it is still open.
    std::optional<DialogShow> gift;       // Opens the dialog that pays.
};
constexpr Payout kPayouts[] = {
    {.kind = VideoRewardType::IN_GAME, .paced = true},
    {.kind = VideoRewardType::SPIN, .paced = true, .receiver = DialogType::LuckySpin},
    {.kind = VideoRewardType::DAILY_REWARD, .receiver = DialogType::DailyReward},
    {.kind = VideoRewardType::COME_BACK, .receiver = DialogType::comeBack},
    {.kind = VideoRewardType::END_LEVEL,
     .paced = true,
     .delaysAds = true,
     .gift = DialogShow::OVER_CURRENT},
    {.kind = VideoRewardType::END_CHAPTER, .delaysAds = true},
    {.kind = VideoRewardType::EXTRA_WORD, .receiver = DialogType::ExtraWord},
    {.kind = VideoRewardType::WATCH_VIDEO, .paced = true, .gift = DialogShow::OVER_CURRENT},
    {.kind = VideoRewardType::WIN_DAILY_CHALLENGER, .receiver = DialogType::WinDaily},
    {.kind = VideoRewardType::QUEST, .gift = DialogShow::STACK},
    {.kind = VideoRewardType::REPLAY_DAILY, .receiver = DialogType::DailyChallenge},
    {.kind = VideoRewardType::WATCH_VIDEO_X2,
     .paced = true,
     .receiver = DialogType::watchVideoDialog,
     .gift = DialogShow::OVER_CURRENT},
};

const Payout& PayoutOf(VideoRewardType kind) {
    static constexpr Payout kNothing{};
    auto found = std::ranges::find(kPayouts, kind, &Payout::kind);
    return found == std::end(kPayouts) ? kNothing : *found;
}

// Videos that always bring the same.
struct FixedPay {
    VideoRewardType kind;
    Const::Reward reward;
};
constexpr FixedPay kFixedPay[] = {
    {VideoRewardType::IN_GAME, Const::Coins(Const::REWARD_ADS_IN_GAME)},
    {VideoRewardType::SPIN, {1, VirtualCurrencyNameType::SPIN}},
    {VideoRewardType::EXTRA_WORD, Const::Coins(2 * Const::GOLD_EXTRA_WORD)},
    {VideoRewardType::QUEST, Const::Coins(Const::ACHIEVEMENT_WATCH_VIDEO)},
    {VideoRewardType::REWARD_VIP_RECLAIM, Const::Coins(500)},
};

// Calls the dialog that offered the video, if it is still the open one.
void TellReceiver(VideoRewardType kind, void (Dialog::*call)()) {
    auto receiver = PayoutOf(kind).receiver;
    auto& dialogs = DialogController::instance;
    if (!receiver || !dialogs->IsDialogShowing(*receiver)) return;
    dialogs->IsWatchVideoX2 = kind == VideoRewardType::WATCH_VIDEO_X2;
    (*dialogs->current.*call)();
    dialogs->IsWatchVideoX2 = false;
}

}   // namespace

BaseController* BaseController::Live() {
    return dynamic_cast<BaseController*>(Scenes::Root());
}

void BaseController::OnCreate() {
    DonotDestroyOnLoad::Create();
}

void BaseController::OnStart() {
    DialogControllerNew::instance->SaveData(false);
    Listen(AdsController::RewardedVideoAdsOpened, [this] { HandleRewardedVideoAdsOpened(); });
    Listen(AdsController::RewardedVideoAdsRewardedUser,
           [this] { HandleRewardBasedVideoRewarded(); });
    Listen(AdsController::RewardedVideoAdsRewardedUserByInterBackUp,
           [this] { HandleRewardBasedVideoRewarded(); });
    Listen(AdsController::RewardedVideoAdsClosed, [this] { RewardedVideoAdsClosed(); });
    AdsController::OnResetCallBackReward = IfAlive([this] { ResetCallBackReward(); });
}

void BaseController::OnFrame() {
    auto& dialogs = DialogController::instance;
    if (!Input::BackPressed() || IsWinPanelOpen() || dialogs->IsDialogShowing()) return;
    Component* feedback = Find("Feedback");   // The form.
    if (feedback && feedback->Active()) return;
    switch (Scenes::Current()) {
        case Const::INDEX_SCENE_SELECT_LEVEL:
        case Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE:
            CUtils::LoadScene(Const::INDEX_SCENE_HOME);
            break;
        case Const::INDEX_SCENE_HOME:
            dialogs->ShowDialog(DialogType::QuitGame, DialogShow::REPLACE_CURRENT);
            break;
        default:
            if (CUtils::GetIsShowGuideLevelOne()) {
                dialogs->ShowDialog(DialogType::SettingDialog, DialogShow::REPLACE_CURRENT);
            }
    }
}

void BaseController::ShowMainCanvas() {
    if (mainCanvasGroup) mainCanvasGroup->alpha = 1;
}

bool BaseController::CheckInternetConnection() {
    return InternetConnectionManager::IsConnectedToInternet();
}

std::vector<Grant> BaseController::GrantsOfVideo(VideoRewardType kind) {
    if (const auto& dialog = DialogController::instance->current) {
        if (auto grants = dialog->VideoPays(kind); !grants.empty()) return grants;
    }
    if (const BaseController* scene = Live()) {
        if (auto grants = scene->VideoPays(kind); !grants.empty()) return grants;
    }
    const auto fixed = std::ranges::find(kFixedPay, kind, &FixedPay::kind);
    if (fixed == std::end(kFixedPay)) return {};
    return {{.kind = fixed->reward.kind, .amount = fixed->reward.amount}};
}

std::vector<Grant> BaseController::VideoPays(VideoRewardType) const {
    return {};
}

void BaseController::DectectShowBanner() {
    if (!AdsController::isBottomBannerShowing && ConfigController::GetLevelCurrent() >= 1) {
        AdsController::ShowBanner();
    }
}

void BaseController::HandleRewardedVideoAdsOpened() {
    kLog.Info("HandleRewardedVideoAdsOpened");
    ResetCallBackReward();
}

void BaseController::HandleRewardBasedVideoRewarded() {
    kLog.Info("HandleRewardBasedVideoRewarded");
    rewardDone_ = true;
    if (closeDone_) ExcuteReward();
}

void BaseController::RewardedVideoAdsClosed() {
    kLog.Info("RewardedVideoAdsClosed");
    closeDone_ = true;
    if (rewardDone_) {
        ExcuteReward();
        return;
    }
    ScreenFader::HideLoading();
    AdsController::OnOffAllSound(true);
    auto kind = ConfigController::instance.videoRewardType;
    if (kind == VideoRewardType::CELL_HINT_REWARD) ShowReward5SInCell();
    TellReceiver(kind, &Dialog::VideoMissed);
}

void BaseController::ResetCallBackReward() {
    rewardDone_ = closeDone_ = false;
}

void BaseController::ExcuteReward() {
    ResetCallBackReward();   // What closes twice pays once.
    auto kind = ConfigController::instance.videoRewardType;
    kLog.Info("ExcuteReward: ", EnumName(kind));
    ScreenFader::HideLoading();
    ++UserDetectController::TotalViewReward;
    GameAnalyticsController::CheckSendEventRewardCount();

    const Payout& payout = PayoutOf(kind);
    if (payout.delaysAds) {
        CUtils::SetActionTime(Const::ACTION_INTERSTITAL_DELAY);
        AdsController::levelWatchVideoRewardEndGame = ConfigController::GetLevelCurrent();
    }
    if (payout.paced) CUtils::SetActionTime(Join(Const::ACTION_REWARD, kind));
    GiveReward(kind);
    if (payout.gift) {
        DialogController::instance->ShowDialog(DialogType::RewardedVideo, *payout.gift,
                                               payout.gift == DialogShow::OVER_CURRENT);
    }

    ++Prefs::NumWatchVideoAchievement;
    AchievementController::UpdateProgressQuestDaily(QuestEventDaily::WatchAds);
    ++AdsController::numWatchVideoOnSession;
}

void BaseController::GiveReward(VideoRewardType kind) {
    switch (kind) {
        case VideoRewardType::IN_GAME:
            DialogControllerNew::instance->ShowClaimAdsRewardDialog();
            break;
        case VideoRewardType::DAILY_REWARD:
            CUtils::SetCountWatchVideoRewardDaily(CUtils::GetCountWatchVideoRewardDaily() + 1);
            break;
        case VideoRewardType::END_LEVEL:
            CUtils::SetNumWatchVideoEndLevel(CUtils::GetNumWatchVideoEndLevel() + 1);
            break;
        case VideoRewardType::END_CHAPTER:
            if (IsWinPanelOpen()) WinVideoRewarded();
            break;
        case VideoRewardType::CELL_HINT_REWARD:
            ShowHintRewardInCell();
            break;
        default:
            break;
    }
    if (kind == VideoRewardType::REPLAY_DAILY) {
        After(kBeforeReplay, [kind] { TellReceiver(kind, &Dialog::VideoRewarded); });
    } else {
        TellReceiver(kind, &Dialog::VideoRewarded);
    }
}
