#include "game/shell/base_controller.h"

#include <ranges>

#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/input/input.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/analytics/user_detect_controller.h"
#include "game/events/achievement_controller.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/monetization/ads/videos.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_quests.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(BaseController, Component, mainCanvasGroup)

namespace {

constexpr Log kLog{"ADS"};
constexpr float kBeforeReplay = 0.5f;   // Seconds.
constexpr float kNeighbours = 12;       // Between those in the top bar, and to the edge.

// What a video was asked for. Who offered it may have gone when it pays.
struct Promised {
    VideoRewardType kind{};
    std::vector<Grant> grants;
    bool isSeen = false;
};
Promised promised;                            // For the last one.
std::vector<Promised> unrewarded, rewarded;   // For those before it.

std::vector<Grant> PromisedFor(VideoRewardType kind) {
    return promised.kind == kind && !promised.grants.empty() ? promised.grants
                                                             : BaseController::GrantsOfVideo(kind);
}

bool IsRewardAwaited() {
    return promised.isSeen && !ConfigController::instance.isVideoRewarded;
}

void NoteRewarded() {
    ConfigController::instance.isVideoRewarded = true;
}
void NoteClosed() {
    ConfigController::instance.isVideoClosed = true;
}

// Also between two scenes, when none of them hears it: the next one pays.
[[maybe_unused]] const int kNoting[] = {
    AdsController::RewardedVideoAdsRewardedUser.Connect(NoteRewarded),
    AdsController::RewardedVideoAdsRewardedUserByInterBackUp.Connect(NoteRewarded),
    AdsController::RewardedVideoAdsClosed.Connect(NoteClosed),
    AdsController::RewardedVideoAdsFailed.Connect(NoteClosed),   // The one before may still pay.
    AdsController::RewardedVideoAdsOpened.Connect([] { promised.isSeen = true; }),
    AdsController::OnResetCallBackReward.Connect([] {
        if (IsRewardAwaited()) unrewarded.push_back(std::move(promised));
        const auto kind = ConfigController::instance.videoRewardType;
        promised = {kind, BaseController::GrantsOfVideo(kind)};
    })};

// The dialog that offered the video, if it is still the open one.
Dialog* ReceiverOf(VideoRewardType kind) {
    const auto receiver = VideoOf(kind).receiver;
    const auto& dialogs = DialogController::instance;
    return receiver && dialogs->IsDialogShowing(*receiver) ? dialogs->current.Get() : nullptr;
}

void PayMissing(const Video& video) {
    if (video.missing == Video::Nothing || promised.kind != video.kind) return;
    for (Grant grant : promised.grants) {
        if (video.missing == Video::Half) grant.amount /= 2;   // Of one thing nothing is missing.
        if (grant.amount == 0) continue;
        grant.from = video.from;
        grant.valueType = VirtualCurrencyValueType::REWARDED_AD;
        MonoUtils::MoveReward(grant, {});
    }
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
    Listen(AdsController::RewardedVideoAdsFailed, [this] { RewardedVideoAdsClosed(); });
    Listen(AdsController::OnResetCallBackReward, [this] { ResetCallBackReward(); });
}

void BaseController::OnFrame() {
    PayVideo();
    auto& dialogs = DialogController::instance;
    if (!Input::BackPressed() || IsWinPanelOpen() || dialogs->IsDialogShowing()) return;
    if (TakesBackKey()) return;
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

void BaseController::FitIntoTopBar(Component& name, const Component& left, const Component& coins) {
    const float coinsFrom =
        Screen::Size().x / 2 - kNeighbours - (coins.ActiveSelf() ? coins.PreferredSize().x : 0);
    const float from = left.WorldArea().Right() + kNeighbours, to = coinsFrom - kNeighbours;
    const float width = name.PreferredSize().x;
    const float fits = std::clamp((to - from) / width, 0.5f, 1.0f);
    name.scale = {fits, fits};
    name.position.x = std::min(0.0f, to - width * fits / 2);
}

bool BaseController::CheckInternetConnection() {
    return InternetConnectionManager::IsConnectedToInternet();
}

std::vector<Grant> BaseController::GrantsOfVideo(VideoRewardType kind) {
    if (const auto& dialogs = DialogController::instance; dialogs && dialogs->current) {
        if (auto grants = dialogs->current->VideoPays(kind); !grants.empty()) return grants;
    }
    if (const BaseController* scene = Live()) {
        if (auto grants = scene->VideoPays(kind); !grants.empty()) return grants;
    }
    const Const::Reward reward = VideoOf(kind).brings();
    if (reward.amount == 0) return {};
    return {{.kind = reward.kind, .amount = reward.amount}};
}

std::vector<Grant> BaseController::VideoPays(VideoRewardType) const {
    return {};
}

Grant BaseController::GiftOfVideo(VideoRewardType kind) {
    // The screen that offered it may have gone meanwhile.
    const auto grants = PromisedFor(kind);
    Grant gift = grants.empty() ? Grant{.amount = Const::REWARD_VIDEO} : grants.front();
    gift.from = VideoOf(kind).from;
    gift.valueType = VirtualCurrencyValueType::REWARDED_AD;
    return gift;
}

std::optional<VideoRewardType> BaseController::RewardEarlierVideo(std::string_view placement) {
    const auto isMeant = [&](const Promised& video) {
        return placement.empty() || VideoOf(video.kind).placement == placement;
    };
    if (IsRewardAwaited() && isMeant(promised)) return {};
    // Of several the last: one that was left early stays without a reward.
    const auto latest = std::ranges::find_if(unrewarded | std::views::reverse, isMeant);
    if (latest == unrewarded.rend()) return {};
    rewarded.push_back(std::move(*latest));
    unrewarded.erase(std::prev(latest.base()));
    return rewarded.back().kind;
}

void BaseController::ForgetEarlierVideos() {
    unrewarded.clear();
    rewarded.clear();
    promised.isSeen = false;
}

void BaseController::DectectShowBanner() {
    if (AdsController::BannerHeight() == 0) AdsController::ShowBanner();
}

void BaseController::HandleRewardedVideoAdsOpened() {
    kLog.Info("HandleRewardedVideoAdsOpened");
    ResetCallBackReward();
}

void BaseController::HandleRewardBasedVideoRewarded() {
    kLog.Info("HandleRewardBasedVideoRewarded");
    PayVideo();
}

void BaseController::RewardedVideoAdsClosed() {
    kLog.Info("RewardedVideoAdsClosed");
    ConfigController::instance.isVideoRewarded ? PayVideo() : VideoMissed();
}

void BaseController::PayVideo() {
    auto& video = ConfigController::instance;
    if (video.isVideoRewarded && video.isVideoClosed) {
        ResetCallBackReward();   // What closes twice pays once.
        ExcuteReward();
        promised = {};
    } else if (!rewarded.empty() && !AdsController::IsAdOpen() &&
               !DialogController::instance->IsDialogShowing(DialogType::RewardedVideo)) {
        const Promised last = std::exchange(promised, rewarded.front());
        rewarded.erase(rewarded.begin());
        const auto kind = std::exchange(video.videoRewardType, promised.kind);
        ExcuteReward();
        video.videoRewardType = kind;
        promised = last;
    }
}

void BaseController::VideoMissed() {
    const auto kind = ConfigController::instance.videoRewardType;
    if (kind == VideoRewardType::CELL_HINT_REWARD) ShowReward5SInCell();
    if (Dialog* receiver = ReceiverOf(kind)) receiver->VideoMissed(kind);
}

void BaseController::ResetCallBackReward() {
    auto& video = ConfigController::instance;
    video.isVideoRewarded = video.isVideoClosed = false;
}

void BaseController::ExcuteReward() {
    auto kind = ConfigController::instance.videoRewardType;
    kLog.Info("ExcuteReward: ", EnumName(kind));
    ++UserDetectController::TotalViewReward;
    GameAnalyticsController::CheckSendEventRewardCount();

    const Video& video = VideoOf(kind);
    if (video.delaysAds) {
        CUtils::SetActionTime(Const::ACTION_INTERSTITAL_DELAY);
        AdsController::levelWatchVideoRewardEndGame = ConfigController::GetLevelCurrent();
    }
    if (video.isStamped) CUtils::SetActionTime(Join(Const::ACTION_REWARD, kind));
    const bool sceneCould = video.pays(*this);
    const auto tell = [kind] {
        Dialog* receiver = ReceiverOf(kind);
        return receiver && receiver->VideoRewarded(kind);
    };
    if (kind == VideoRewardType::REPLAY_DAILY) {
        After(kBeforeReplay, tell);
    } else if (!sceneCould || (video.receiver && !tell())) {
        PayMissing(video);
    }
    // None opens once the level is solved, or the player on the way out.
    if (video.gift &&
        !DialogController::instance->ShowDialog(DialogType::RewardedVideo, *video.gift,
                                                video.gift == DialogShow::OVER_CURRENT)) {
        CurrencyController::Settle(CurrencyController::Owe(GiftOfVideo(kind)));
    }

    ++Prefs::NumWatchVideoAchievement;
    AchievementController::UpdateProgressQuestDaily(QuestEventDaily::WatchAds);
    ++AdsController::numWatchVideoOnSession;
}
