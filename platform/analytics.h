#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/store/json.h"

namespace platform {

using Params = std::vector<std::pair<std::string, Json>>;   // Texts and numbers, in their order.

// The analytics service, which also tells the crash reports whose they are.
class Analytics {
public:
    virtual ~Analytics() = default;

    virtual void Open(std::function<void(bool available)> done) = 0;
    virtual void SetUser(const std::string& id) = 0;
    virtual void SetSessionTimeout(int minutes) = 0;
    virtual void Event(const std::string& name, const Params& params = {}) = 0;
    virtual void UserProperty(const std::string& name, const std::string& value) = 0;
};

// A second, smaller stream of events: resources, ads and levels.
class GameStats {
public:
    enum class AdAction { Clicked, Show, FailedShow, RewardReceived };
    enum class AdType { Banner, Interstitial, RewardedVideo, AppOpen };
    enum class AdFailure { Unknown = 0, Offline = 2, NoneThere = 3, NotLoaded = 6 };

    struct AdEvent {
        AdAction action{};
        AdType type{};
        std::string network, placement;
        std::optional<int64_t> seconds = {};     // On the screen, until it was paid or closed.
        std::optional<AdFailure> failure = {};   // Why a rewarded video could not be shown.
    };

    virtual ~GameStats() = default;

    virtual void Open(const std::string& userId, std::function<void()> done) = 0;
    virtual bool OpenRequested() const = 0;
    virtual void Resource(bool earned, const std::string& currency, int amount,
                          const std::string& itemType, const std::string& itemId) = 0;
    virtual void Ad(const AdEvent& ad) = 0;
    virtual void Progression(bool complete, const std::string& mode, const std::string& level) = 0;
};

// Both write to "events.log" in the player's folder, one JSON object a line, of which the last
// megabytes are kept. Nothing leaves the device.
Analytics& LocalAnalytics();
GameStats& LocalGameStats();

}   // namespace platform
