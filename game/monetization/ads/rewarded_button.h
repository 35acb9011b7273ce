#pragma once

#include "engine/core/component.h"
#include "game/monetization/ads/video_reward_type.h"

// Attached to a button that offers a video, it does all of it but the paying:
//   violet_button double + RewardedButton { videoRewardType: EXTRA_WORD }
// It takes the button away while there is no such offer, and asks for the video when it is pressed.
// `Dialog::VideoRewarded` may follow. A screen shows and hides the same button for
// reasons of its own: it is seen while both want it.
class RewardedButton : public Behaviour {
public:
    VideoRewardType videoRewardType = VideoRewardType::IN_GAME;
    bool IsReward5s = false;   // Paid for an ad of five seconds.

    static inline Ref<RewardedButton> pressed;   // The last one, where a screen has several.

    Signal<> onChanged;   // Offered, or no longer.

    void OnCreate() override;
    void OnEnable() override;
    void OnResume() override;

    bool IsUnLock() const { return IsOffered(videoRewardType); }
    bool IsShown() const { return isShown_; }   // As far as the offer goes.
    bool CanPlay() const;                       // At once.
    void UpdateButton();

    static bool IsOffered(VideoRewardType kind);
    // The same without a button of its own. False: the player has been told why none comes.
    static bool Watch(VideoRewardType kind, bool isReward5s = false);

private:
    void OnPressed();
    void SetShown(bool shown);

    bool isShown_ = true;
};
