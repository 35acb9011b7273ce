/*
 * Turns the ad signals of AdsController into payments. A request puts a new entry at the front of
 * videos_; the opened, rewarded and closed signals move that front entry from state to state until
 * it is Due. PayDue then hands it to ExcuteReward, which marks it Paid and pays through the scene,
 * the dialog that offered it or a gift dialog. PayDue runs after a reward, after a close and on
 * each frame, so what can't be paid yet is tried again. RewardEarlier makes an older entry due
 * when its reward comes late.
 */
#include "game/monetization/ads/promised_videos.h"

#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/analytics/user_detect_controller.h"
#include "game/events/achievement_controller.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/videos.h"
#include "game/shell/base_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_quests.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(PromisedVideos, Component)

using enum PromisedVideo::State;

namespace {

constexpr Log kLog{"ADS"};
constexpr float kBeforeReplay = 0.5f;   // Seconds.

// False: the dialog that offered it has gone, or can't pay any more.
bool TellReceiver(const Video& video) {
    auto& dialogs = *DialogController::instance;
    return dialogs.IsDialogShowing(*video.receiver) && dialogs.current->VideoRewarded(video.kind);
}

Grant From(const Video& video, Grant grant) {
    grant.from = video.from;
    grant.valueType = VirtualCurrencyValueType::REWARDED_AD;
    return grant;
}

// Makes up for what the scene or the receiver didn't pay. With Half, a grant of 40 pays 20, and
// one of 1 divides to 0 and is skipped. The loop works on copies, so the caller's grants keep
// their amounts.
void PayMissing(const Video& video, const std::vector<Grant>& grants) {
    if (video.missing == Video::Nothing) return;
    for (Grant grant : grants) {
        if (video.missing == Video::Half) grant.amount /= 2;   // Of one thing nothing is missing.
        if (grant.amount > 0) MonoUtils::MoveReward(From(video, grant), {});
    }
}

}   // namespace

// Grants noted at the request win. Without them the kind is asked again, and if that is empty too,
// REWARD_VIDEO is handed out. Of several grants the first alone counts.
Grant PromisedVideo::Gift() const {
    const auto all = grants.empty() ? GrantsOfVideo(kind) : grants;
    return From(VideoOf(kind), all.empty() ? Grant{.amount = Const::REWARD_VIDEO} : all[0]);
}

void PromisedVideos::OnCreate() {
    Service::OnCreate();
    using Ads = AdsController;
    Listen(Ads::OnResetCallBackReward, [this] { ResetCallBackReward(); });
    Listen(Ads::RewardedVideoAdsOpened, [this] { HandleRewardedVideoAdsOpened(); });
    Listen(Ads::RewardedVideoAdsRewardedUser, [this] { HandleRewardBasedVideoRewarded(); });
    Listen(Ads::RewardedVideoAdsRewardedUserByInterBackUp,
           [this] { HandleRewardBasedVideoRewarded(); });
    Listen(Ads::RewardedVideoAdsClosed, [this] { RewardedVideoAdsClosed(); });
    Listen(Ads::RewardedVideoAdsFailed, [this] { RewardedVideoAdsClosed(); });
}

// The last one at once, any other as soon as there is room.
void PromisedVideos::PayDue() {
    // The search finds the latest due entry, and one call pays one at most; OnFrame comes back for
    // the rest.
    const auto due = std::ranges::find(videos_, Due, &PromisedVideo::state);
    if (!scene || due == videos_.end()) return;
    const bool hasRoom = !AdsController::IsAdOpen() &&
                         !DialogController::instance->IsDialogShowing(DialogType::RewardedVideo);
    if (hasRoom || due == videos_.begin()) ExcuteReward(*due);
}

std::optional<VideoRewardType> PromisedVideos::RewardEarlier(std::string_view placement) {
    const auto hasName = [&](const PromisedVideo& video) {
        return VideoOf(video.kind).placement == placement;
    };
    // With a SPIN just asked for and a missed QUEST behind it, "zla_rw_quest" makes the QUEST due
    // and returns it. An empty result means that the front entry is meant, or none, and that no
    // state was changed here.
    const bool isKnown = std::ranges::any_of(videos_, hasName);
    // Of several the last: one that was left early stays without a reward.
    const auto meant = std::ranges::find_if(videos_, [&](const PromisedVideo& video) {
        return video.IsAwaited() && (!isKnown || hasName(video));
    });
    if (meant == videos_.begin() || meant == videos_.end()) return {};
    meant->state = Due;
    return meant->kind;
}

void PromisedVideos::ResetCallBackReward() {
    // Seen, Missed and Due entries stay, as they may still have to pay. The insert below keeps
    // videos_ from being empty, which the front() calls of the handlers rely on.
    std::erase_if(videos_,
                  [](const auto& video) { return !video.IsAwaited() && video.state != Due; });
    const auto kind = ConfigController::instance.videoRewardType;
    videos_.insert(videos_.begin(), {kind, GrantsOfVideo(kind), Asked});
}

void PromisedVideos::HandleRewardedVideoAdsOpened() {
    kLog.Info("HandleRewardedVideoAdsOpened");
    auto& last = videos_.front();
    if (last.state == Paid) last = {ConfigController::instance.videoRewardType};   // Unasked.
    last.state = Seen;
}

void PromisedVideos::HandleRewardBasedVideoRewarded() {
    kLog.Info("HandleRewardBasedVideoRewarded");
    auto& state = videos_.front().state;
    // Already closed, it is due now; otherwise the reward waits for the close. Rewarded, Due and
    // Paid stay as they are, so a repeated signal doesn't pay twice.
    if (state == Failed || state == Missed) state = Due;
    if (state == Asked || state == Seen) state = Rewarded;
    PayDue();
}

void PromisedVideos::RewardedVideoAdsClosed() {
    kLog.Info("RewardedVideoAdsClosed");
    auto& [kind, grants, state] = videos_.front();
    if (state == Rewarded) state = Due;
    if (state == Asked) state = Failed;
    if (state == Seen) state = Missed;
    const bool isMissed = state == Failed || state == Missed;
    if (isMissed && scene && kind == VideoRewardType::CELL_HINT_REWARD) scene->ShowReward5SInCell();
    PayDue();
}

void PromisedVideos::ExcuteReward(PromisedVideo& due) {
    // Marked before anything is paid, so that a PayDue reached meanwhile can't pick it again. From
    // here on the copy is read, since a new request may move or erase the entry behind due.
    due.state = Paid;
    paid = due;
    kLog.Info("ExcuteReward: ", EnumName(paid.kind));
    ++UserDetectController::TotalViewReward;
    GameAnalyticsController::CheckSendEventRewardCount();

    const Video& video = VideoOf(paid.kind);
    if (video.delaysAds) {
        CUtils::SetActionTime(Const::ACTION_INTERSTITAL_DELAY);
        AdsController::levelWatchVideoRewardEndGame = ConfigController::GetLevelCurrent();
    }
    if (video.isStamped) CUtils::SetActionTime(Join(Const::ACTION_REWARD, paid.kind));
    const bool sceneCould = video.pays(*scene);
    if (paid.kind == VideoRewardType::REPLAY_DAILY) {
        // The row is static, so the reference outlives the delay. The answer can be dropped: this
        // kind has Nothing missing.
        After(kBeforeReplay, [&video] { TellReceiver(video); });
    } else if (!sceneCould || (video.receiver && !TellReceiver(video))) {
        PayMissing(video, paid.grants);
    }
    // None opens once the level is solved, or the player on the way out.
    if (video.gift &&
        !DialogController::instance->ShowDialog(DialogType::RewardedVideo, *video.gift,
                                                video.gift == DialogShow::OVER_CURRENT)) {
        CurrencyController::Settle(CurrencyController::Owe(paid.Gift()));
    }

    ++Prefs::NumWatchVideoAchievement;
    AchievementController::UpdateProgressQuestDaily(QuestEventDaily::WatchAds);
    ++AdsController::numWatchVideoOnSession;
}
