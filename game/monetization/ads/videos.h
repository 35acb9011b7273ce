#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/state/const_tables.h"

enum class DialogShow;
enum class DialogType;
enum class VideoRewardType;
enum class VirtualCurrencyFrom;
class BaseController;
struct Grant;

// A kind of rewarded video: when it is offered, how its button behaves, and what follows once it
// has been watched.
struct Video {
    VideoRewardType kind{};
    std::string_view placement;
    std::string_view placement5s;    // While an ad of five seconds pays it, where that differs.
    bool isOnlyVideo = false;        // Never paid by one of those.
    bool hidesButton = true;         // From the tap until the end of the request.
    bool paleWithoutOffer = false;   // Instead of going away.

    bool (*isOffered)() = [] { return true; };
    const int* perDay = nullptr;   // No more than these pay; no limit without it.
    const int* pace = nullptr;     // Seconds until the next one.

    // What it always brings. Of others the dialog or the scene that offers them says it.
    Const::Reward (*brings)() = [] { return Const::Reward{}; };
    bool isStamped = false;               // The time of the last one is kept.
    bool delaysAds = false;               // So does the next full-screen ad.
    std::optional<DialogType> receiver;   // It offered the video, and pays if it still can.
    // What else the player gets when who offered it no longer can: nothing is left to pay, or the
    // plain gift is theirs in any case, or all of it.
    enum Missing { Nothing, Half, All } missing = Nothing;
    std::optional<DialogShow> gift;   // Opens the dialog that pays.
    VirtualCurrencyFrom from{};       // What that hands out, as it is reported.
    // False: the scene that offered it no longer can.
    bool (*pays)(BaseController& scene) = [](BaseController&) { return true; };

    bool IsOffered() const;   // Also today, once more.
    bool IsPaced() const;     // The last one is too short ago.
};

// One row a kind.
const Video& VideoOf(VideoRewardType kind);

// What it would bring now: for buttons, gifts and reports alike. The open dialog says it first,
// then the scene, else it is always the same.
std::vector<Grant> GrantsOfVideo(VideoRewardType kind);

std::string GetTimeLeftReward(VideoRewardType kind);   // Until its next video.
