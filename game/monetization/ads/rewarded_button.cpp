/*
 * Asks for a rewarded video and keeps its button in step with the offer. A press goes through
 * OnPressed to Watch, which notes the kind, announces the request and then either tells the player
 * why no video comes or asks AdsController for it. The ad signals lead back to UpdateButton, which
 * compares the offer with isShown_ and changes the button when they differ.
 */
#include "game/monetization/ads/rewarded_button.h"

#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/analytics/analytics_ads.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/videos.h"
#include "game/shell/dialog_controller.h"
#include "game/state/config_controller.h"
#include "game/ui/sound.h"
#include "game/ui/toast.h"

SCENE_CLASS(RewardedButton, Behaviour, videoRewardType, IsReward5s)

namespace {

constexpr Log kLog{"ADS"};

void SayOffline(VideoRewardType kind) {
    const auto& open = DialogController::instance->current;
    // An open dialog is asked first, and a true answer means no toast. With no dialog open,
    // IN_GAME stays silent and other kinds get the toast.
    if (open ? open->ShowDontHasVideo() : kind == VideoRewardType::IN_GAME) return;
    Toast::ShowMessage(Text::Key("iap_text_check_internet"));
}

}   // namespace

bool RewardedButton::IsOffered(VideoRewardType kind) {
    return VideoOf(kind).IsOffered();
}

bool RewardedButton::Watch(VideoRewardType kind, bool isReward5s) {
    kLog.Info("RewardedButton Click ", EnumName(kind));
    // The kind must be set before OnResetCallBackReward, because PromisedVideos reads it there to
    // make the new entry and note its grants.
    ConfigController::instance.videoRewardType = kind;
    ConfigController::instance.videoRewardValue.clear();
    AdsController::OnResetCallBackReward();

    const Video& video = VideoOf(kind);
    // END_LEVEL with isReward5s goes out as "zla_is_rw_endlevel". EXTRA_WORD has no placement5s,
    // so it keeps its usual name but still asks for the short ad. CELL_HINT_REWARD is isOnlyVideo
    // and ignores the flag.
    const bool pays5s = isReward5s && !video.isOnlyVideo;
    const bool hasOwnPlace = pays5s && !video.placement5s.empty();
    const std::string placement(hasOwnPlace ? video.placement5s : video.placement);
    Analytics::PushEventTapReward(kind, placement, video.IsPaced());
    if (!InternetConnectionManager::IsConnectedToInternet()) {
        SayOffline(kind);
        return false;
    }
    if (video.IsPaced()) {
        Toast::ShowMessage(
            Join(DataMultiLanguage::Get("toast_more_videos_in"), " ", GetTimeLeftReward(kind)));
        return false;
    }
    AdsController::ShowRewardBasedVideo(placement, pays5s);
    return true;
}

void RewardedButton::OnCreate() {
    Listen(static_cast<Button&>(Owner()).click, [this] { OnPressed(); });
    // However a request ends, the button looks again.
    Listen(AdsController::RewardedVideoAdsRewardedUser, [this] { UpdateButton(); });
    Listen(AdsController::RewardedVideoAdsRewardedUserByInterBackUp, [this] { UpdateButton(); });
    Listen(AdsController::RewardedVideoAdsClosed, [this] { UpdateButton(); });
    Listen(AdsController::RewardedVideoAdsFailed, [this] { UpdateButton(); });
}

void RewardedButton::OnEnable() {
    UpdateButton();
}

void RewardedButton::OnResume() {
    UpdateButton();
}

bool RewardedButton::CanPlay() const {
    return InternetConnectionManager::IsConnectedToInternet() &&
           (IsReward5s ? AdsController::IsIntertitialsLoaded()
                       : AdsController::IsVideoRewaredReady());
}

void RewardedButton::UpdateButton() {
    SetShown(IsUnLock());
}

void RewardedButton::OnPressed() {
    pressed = this;
    // Before the request, which may end at once.
    if (VideoOf(videoRewardType).hidesButton) SetShown(false);
    // On false no ad was requested, so no ad signal would bring a hidden button back.
    if (!Watch(videoRewardType, IsReward5s)) UpdateButton();
}

void RewardedButton::SetShown(bool shown) {
    // Without a change nothing happens, so onChanged fires once for each real switch. isShown_
    // starts true: a button offered from the start sends no signal.
    if (std::exchange(isShown_, shown) == shown) return;
    if (VideoOf(videoRewardType).paleWithoutOffer) {
        auto& button = static_cast<Button&>(Owner());
        button.SetEnabled(shown);
        if (button.sign) button.sign->SetActive(shown);
    } else {
        Owner().Withhold(!shown);
    }
    onChanged();
}
