#pragma once

#include <optional>
#include <string_view>

#include "engine/core/service.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/state/currency_controller.h"

class BaseController;

struct PromisedVideo {
    // One that failed, or was closed without a reward, may still be rewarded: it is due then.
    enum State { Asked, Failed, Seen, Missed, Rewarded, Due, Paid };

    VideoRewardType kind{};
    std::vector<Grant> grants;   // Who offered them may have gone when it pays.
    State state = Paid;

    bool IsAwaited() const { return state == Seen || state == Missed; }
    Grant Gift() const;   // What its own dialog hands out.
};

// The rewarded videos that were asked for: each pays once, when it has been rewarded and closed, in
// either order. Several may be watched before the first reward comes.
class PromisedVideos : public Service<PromisedVideos> {
public:
    Ref<BaseController> scene;          // Pays. Between two of them what is due waits.
    static inline PromisedVideo paid;   // The last one that was.

    void OnCreate() override;
    void OnFrame() override { PayDue(); }

    // When the reward is for a video before the last: which it was. The placement may be unknown.
    std::optional<VideoRewardType> RewardEarlier(std::string_view placement);

private:
    void PayDue();
    void ResetCallBackReward();
    void HandleRewardedVideoAdsOpened();
    void HandleRewardBasedVideoRewarded();   // Or a full-screen ad in its place.
    void RewardedVideoAdsClosed();           // Or none could be shown.
    void ExcuteReward(PromisedVideo& due);

    std::vector<PromisedVideo> videos_{PromisedVideo{}};   // The latest first.
};
