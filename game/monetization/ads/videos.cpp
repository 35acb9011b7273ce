/*
 * Holds the rules for each kind of rewarded video in one constant table, and answers questions
 * from it. Before a video, IsOffered and IsPaced decide whether it may be asked for, and
 * GrantsOfVideo says what it would bring. After it, the code that pays reads the same row: it
 * calls pays, tells the receiver, makes up what is missing and opens the gift dialog. Pacing
 * depends on the time stored under ACTION_REWARD joined with the kind, so the key must be built
 * alike wherever it is written or read.
 */
#include "game/monetization/ads/videos.h"

#include "engine/core/enum_names.h"
#include "game/analytics/analytics_remote.h"
#include "game/analytics/user_detect_controller.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/locale/time_text.h"
#include "game/monetization/ads/cutils_ads.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/monetization/shop/store_flow.h"
#include "game/monetization/spin/lucky_spin.h"
#include "game/shell/base_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"

namespace {

namespace Remote = FirebaseAnalyticsController;
using enum VideoRewardType;

// The level is compared after adding 1: if LEVEL_UNLOCK_REWARD_INGAME were 10, a
// GetLevelMaxReached of 9 would be enough. IsEndChapterOffered adds nothing, so there a limit of
// 10 needs a level of 10.
bool IsInGameOffered() {
    return !UserDetectController::IsUserBuyIAP() && Remote::EnableRewardIngame &&
           ConfigController::GetLevelMaxReached() + 1 >= Const::LEVEL_UNLOCK_REWARD_INGAME;
}

// Either an ad comes between the levels, or a video is offered.
bool IsEndLevelOffered() {
    return !StoreFlow::IsVipActive() && !CUtils::IsAdsRemoved() &&
           !CUtils::CheckHasIS(CUtils::kEndLevelAd) && Remote::EnableRewardEndLevel &&
           ConfigController::GetLevelCurrent() + 1 >= Const::LEVEL_ENABLE_REWARD_END_LEVEL;
}

bool IsEndChapterOffered() {
    return !UserDetectController::IsUserBuyIAP() && Remote::EnableRewardEndChapter &&
           ConfigController::GetLevelCurrent() >= Remote::LevelEnableReward;
}

// Wraps a constant in a plain function, because brings is a function pointer and can't carry a
// value. The amount is therefore fixed when the code is built; QUEST uses a lambda to read its
// amount at each call.
template <int amount, VirtualCurrencyNameType kind = VirtualCurrencyNameType::COIN>
Const::Reward Always() {
    return {amount, kind};
}

// Fields left out take the defaults in Video, and those given must follow its order of
// declaration. perDay and pace point at the Remote values instead of copying them, so a changed
// limit counts at the next check. A row with a pace needs isStamped as well, or paying it would
// not store the time from which the pace is measured.
constexpr Video kVideos[] = {
    {.kind = IN_GAME,
     .placement = "zla_rw_ingame",
     .hidesButton = false,
     .isOffered = IsInGameOffered,
     .perDay = &Remote::RewardInGameCap,
     .brings = Always<Const::REWARD_ADS_IN_GAME>,
     .isStamped = true,
     .gift = DialogShow::OVER_CURRENT,
     .from = VirtualCurrencyFrom::AD_FOR_COIN},
    {.kind = SPIN,
     .placement = "zla_rw_spin",
     .hidesButton = false,
     .paleWithoutOffer = true,
     .isOffered = [] { return Remote::EnableRewardSpin; },
     .perDay = &Remote::RewardSpinCap,
     .pace = &Remote::RewardSpinPace,
     .brings = Always<1, VirtualCurrencyNameType::SPIN>,
     .isStamped = true,
     .receiver = DialogType::LuckySpin,   // Spins at once.
     .pays =
         [](BaseController&) {
             // The spin is added before LuckySpin is told, so it isn't lost when that dialog has
             // gone. That is why missing stays Nothing here.
             LuckySpin::AddSpins(1, VirtualCurrencyFrom::AD_FOR_SPIN,
                                 VirtualCurrencyValueType::REWARDED_AD);
             return true;
         }},
    {.kind = DAILY_REWARD,
     .placement = "zla_rw_daily",
     .isOffered = [] { return Remote::EnableRewardDaily; },
     .receiver = DialogType::DailyReward,
     .missing = Video::All,
     .from = VirtualCurrencyFrom::AD_FOR_DAILY_GIFT,
     .pays =
         [](BaseController&) {
             // Counted even if the dialog has gone. True passes the payment on to DailyReward; if
             // that can't pay, All has the noted grants paid in full.
             CUtils::SetCountWatchVideoRewardDaily(CUtils::GetCountWatchVideoRewardDaily() + 1);
             return true;
         }},
    {.kind = COME_BACK,
     .placement = "zla_rw_comeback",
     .isOffered = [] { return Remote::EnableRewardComeback; },
     .receiver = DialogType::comeBack,
     .missing = Video::Half,
     .from = VirtualCurrencyFrom::COMEBACK_GIFT},
    {.kind = END_LEVEL,
     .placement = "zla_rw_endlevel",
     .placement5s = "zla_is_rw_endlevel",
     .isOffered = IsEndLevelOffered,
     .isStamped = true,
     .delaysAds = true,
     .gift = DialogShow::REPLACE_CURRENT,
     .from = VirtualCurrencyFrom::END_LEVEL,
     .pays =
         [](BaseController&) {
             // This only counts the video. The reward itself comes through the gift dialog, or is
             // settled directly when that doesn't open.
             CUtils::SetNumWatchVideoEndLevel(CUtils::GetNumWatchVideoEndLevel() + 1);
             return true;
         }},
    {.kind = END_CHAPTER,
     .placement = "zla_rw_endchapter",
     .isOffered = IsEndChapterOffered,
     .delaysAds = true,
     .missing = Video::Half,
     .from = VirtualCurrencyFrom::END_CHAPTER,
     .pays = [](BaseController& scene) { return scene.WinVideoRewarded(); }},
    {.kind = EXTRA_WORD,
     .placement = "zla_rw_extrawords",
     .isOffered = [] { return Remote::EnableRewardExtraWord; },
     .brings = Always<2 * Const::GOLD_EXTRA_WORD>,
     .receiver = DialogType::ExtraWord,
     .missing = Video::Half,
     .from = VirtualCurrencyFrom::EXTRA_WORD},
    {.kind = WATCH_VIDEO,
     .placement = "zla_rw_shop",
     .pace = &Remote::RewardShopPace,
     .isStamped = true,
     .gift = DialogShow::OVER_CURRENT,
     .from = VirtualCurrencyFrom::AD_FOR_SHOP_COIN},
    {.kind = WIN_DAILY_CHALLENGER,
     .placement = "zla_rw_endlevel",
     .receiver = DialogType::WinDaily,
     .missing = Video::Half,
     .from = VirtualCurrencyFrom::DAILY_PUZZLE},
    {.kind = MULTI_STREAT, .placement = "zla_rw_multi_win_streak"},
    {.kind = DOUBLE_REWARD_STREAK, .placement = "zla_rw_multi_win_streak"},
    {.kind = QUEST,
     .placement = "zla_rw_quest",
     .brings = [] { return Const::Coins(Remote::RewardInGameGold); },
     .gift = DialogShow::STACK,
     .from = VirtualCurrencyFrom::QUEST},
    {.kind = ACORNMASTER, .placement = "zla_rw_acorn"},
    {.kind = WATCH_VIDEO_X2,
     .placement = "zla_rw_daily_coin",
     .isStamped = true,
     .gift = DialogShow::OVER_CURRENT},
    {.kind = LOSE_MINI_GAME,
     .placement = "zla_rw_minigame",
     .receiver = DialogType::LoseMiniGame,
     .missing = Video::All,
     .from = VirtualCurrencyFrom::TRIVIA},
    {.kind = CANDY, .placement = "zla_rw_candy"},
    {.kind = CELL_HINT_REWARD,
     .placement = "zla_is_rw_cell",   // Reported as if an ad of five seconds paid it.
     .isOnlyVideo = true,
     .hidesButton = false,
     .brings = Always<1, VirtualCurrencyNameType::HINT>,   // In the letter's place.
     .missing = Video::All,
     .pays = [](BaseController& scene) { return scene.ShowHintRewardInCell(); }},
    {.kind = REWARD_VIP_RECLAIM,
     .placement = "zla_vip_reclaim",
     .isOnlyVideo = true,
     .isOffered = [] { return false; },
     .brings = Always<500>},
    {.kind = REPLAY_DAILY,
     .placement = "zla_rw_replaydaily",
     .receiver = DialogType::DailyChallenge,   // Starts the day.
     .pays =
         [](BaseController&) {
             // The day is unlocked here, before DailyChallenge is told after a short delay, so the
             // unlocking doesn't depend on that dialog still being open.
             DailyChallengeController::instance->UnlockDay();
             return true;
         }},
};
// VideoOf dereferences what it finds without a check for the end, so a kind without a row must not
// compile.
static_assert(HasEach(kVideos, &Video::kind), "each kind of video wants its row");

}   // namespace

bool Video::IsOffered() const {
    // With a cap of 3, a GetRewardCapping of 2 still passes and 3 does not.
    return isOffered() && (!perDay || CUtils::GetRewardCapping(kind) < *perDay);
}

bool Video::IsPaced() const {
    // Without a pace a kind is never held back. That includes IN_GAME, which is stamped but has no
    // pace in its row; its RewardInGamePace is used for the time left alone.
    return pace && !CUtils::IsActionAvailable(Join(Const::ACTION_REWARD, kind), *pace, true);
}

const Video& VideoOf(VideoRewardType kind) {
    return *std::ranges::find(kVideos, kind, &Video::kind);
}

// The first answer that isn't empty wins, and the sources are not added up. The result depends on
// what is open at the moment of the call, which is why a request notes it at once. It is empty
// when nobody names an amount, and callers must allow for that.
std::vector<Grant> GrantsOfVideo(VideoRewardType kind) {
    if (const auto& dialogs = DialogController::instance; dialogs && dialogs->current) {
        if (auto grants = dialogs->current->VideoPays(kind); !grants.empty()) return grants;
    }
    if (const BaseController* scene = BaseController::Live()) {
        if (auto grants = scene->VideoPays(kind); !grants.empty()) return grants;
    }
    const Const::Reward reward = VideoOf(kind).brings();
    if (reward.amount == 0) return {};
    return {{.kind = reward.kind, .amount = reward.amount}};
}

std::string GetTimeLeftReward(VideoRewardType kind) {
    const int* pace = kind == IN_GAME ? &Remote::RewardInGamePace : VideoOf(kind).pace;
    const std::string action = Join(Const::ACTION_REWARD, kind);
    // Empty text stands for no pace, no stored time or a wait that is over. With a pace of 300 and
    // 120 seconds gone, 180 are formatted; at 300 gone, left is 0 and the text is empty.
    if (!pace || CUtils::GetActionTime(action) == 0) return "";
    const int left = *pace - static_cast<int>(CUtils::GetActionDeltaTime(action));
    return left > 0 ? TimeText::FormatTimeEndDefaut(left) : "";
}
