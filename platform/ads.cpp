/*
 * Stands in for an advertising network with a test page and a test banner, so that the game's
 * handling of ads can be tried. Load sorts a unit into loaded_ or missing_, Show uses a loaded one
 * up, and Closed raises the reward and the hiding. next_ decides how these steps turn out.
 */
#include "platform/ads.h"

#include "engine/core/scenes.h"
#include "engine/core/worker.h"
#include "engine/net/http.h"
#include "platform/test_ad.h"

namespace platform {

namespace {

constexpr float kLate = 1.5f;   // Seconds: enough to close what offered the video.

AdInfo InfoOf(AdUnit unit, std::string placement = "") {
    // The unit's value is the index, so the order must match AdUnit.
    constexpr const char* kFormats[] = {"BANNER", "INTER", "REWARDED"};
    return {.unit = unit,
            .placement = std::move(placement),
            .network = "Local",
            .unitId = "local",
            .format = kFormats[static_cast<int>(unit)]};
}

}   // namespace

void LocalAdService::SetNext(Next next) {
    next_ = next;
    if (next == Next::DontLoad) {
        // merge leaves behind units that missing_ already holds, hence the clear after it.
        missing_.merge(loaded_);
        loaded_.clear();
    } else {
        // The set is swapped out first, so units that fail again, as without a network, start a
        // new one.
        for (const AdUnit unit : std::exchange(missing_, {}))
            Load(unit);
    }
    TestAd::onNext();
}

void LocalAdService::GoThrough() {
    // PayAfterClosing has to stay the last value: after 3 comes (3 + 1) % 4 = 0, which is Play.
    constexpr int kCount = static_cast<int>(Next::PayAfterClosing) + 1;
    SetNext(static_cast<Next>((static_cast<int>(next_) + 1) % kCount));
}

void LocalAdService::Start(const std::string&) {
    loaded_.clear();   // Those of an earlier run.
    missing_.clear();
    Worker::Post([this] { onStarted(0); });
}

void LocalAdService::Load(AdUnit unit) {
    Worker::Post([this, unit] {
        // Network and mode are looked at when the job runs, not when the ad was asked for.
        if (!Http::offline && next_ != Next::DontLoad) {
            loaded_.insert(unit);
            return onLoaded(InfoOf(unit));
        }
        missing_.insert(unit);
        onLoadFailed(InfoOf(unit),
                     Http::offline ? AdError{-1009, "no network"} : AdError{204, "no ad"});
    });
}

void LocalAdService::Show(AdUnit unit, const std::string& placement) {
    const AdInfo info = InfoOf(unit, placement);
    if (unit == AdUnit::Banner) return ShowBanner(info);
    Worker::Post([this, info] {
        // Erasing comes first, so an ad is used up even if it then fails to show, and has to be
        // loaded anew.
        if (!loaded_.erase(info.unit) || next_ == Next::FailToShow)
            return onDisplayFailed(info, {-5001, "can't be shown"});
        TestAd& ad = Scenes::Persistent().Spawn<TestAd>("test_ad");
        ad.Begin(info, [this, info](bool watched) { Closed(info, watched); });
        onDisplayed(info);
        onPaid(info);
    });
}

void LocalAdService::Closed(const AdInfo& info, bool watched) {
    const bool pays = watched && info.unit == AdUnit::Rewarded;
    // Taken as the page closes, so a later SetNext doesn't change how this ad pays.
    const bool late = next_ == Next::PayAfterClosing;
    Worker::Post([=, this] {
        if (pays && !late) onRewarded(info);
        onHidden(info);
        if (pays && late)
            Scenes::Persistent().CallLater("Late reward", kLate, [=, this] { onRewarded(info); });
    });
}

void LocalAdService::ShowBanner(const AdInfo& info) {
    if (!Ready(AdUnit::Banner)) return;
    // Payment is reported only when the banner is made; showing a hidden one again reports
    // nothing.
    if (!TestBanner::instance) {
        Scenes::Persistent().Spawn<TestBanner>("test_banner");
        Worker::Post([this, info] { onPaid(info); });
    }
    TestBanner::instance->Show();
}

void LocalAdService::HideBanner() {
    if (TestBanner::instance) TestBanner::instance->Hide();
}

void LocalAdService::DestroyBanner() {
    if (TestBanner::instance) TestBanner::instance->Destroy();
    loaded_.erase(AdUnit::Banner);
}

LocalAdService& LocalAds() {
    static LocalAdService ads;
    return ads;
}

}   // namespace platform
