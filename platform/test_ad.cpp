#include "platform/test_ad.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/core/world.h"
#include "engine/draw/label.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"

SCENE_CLASS(TestAd, Component, placement, countdown, interstitialSeconds, rewardedSeconds, OnClose)
SCENE_CLASS(TestBanner, Component)
SCENE_CLASS(NextAds, Behaviour)

void TestAd::Begin(const platform::AdInfo& info, std::function<void(bool)> closed) {
    info_ = info;
    closed_ = std::move(closed);
    const bool isVideo = info.unit == platform::AdUnit::Rewarded;
    end_ = Clock::RealTime() + (isVideo ? rewardedSeconds : interstitialSeconds);
    placement->SetText(info.placement);
    Input::Push({.kind = InputEvent::Kind::Cancel});   // A line that was being drawn.
}

void TestAd::OnFrame() {
    // The game sees the finger leave before it stands still.
    if (++frames_ == 2) World::Current()->StandStillFor(*this);
    const double left = end_ - Clock::RealTime();
    // Rounded up, so 2.1 seconds show as 3, and 0 appears only at the end.
    countdown->SetText(Join(static_cast<int>(std::ceil(std::max(left, 0.0)))));
    // Asked before the back button: if both fall in one frame, the ad counts as watched.
    if (left <= 0) {
        Close(true);
    } else if (Input::BackPressed()) {
        Close(false);
    }
}

void TestAd::OnDestroy() {
    Input::Push({.kind = InputEvent::Kind::Cancel});   // A finger on it isn't one on the game.
}

void TestAd::OnClose() {
    Close(false);
}

void TestAd::Close(bool watched) {
    closed_(watched);
    Destroy();
}

void NextAds::OnCreate() {
    Listen(TestAd::onNext, [this] { ShowText(); });
    ShowText();
}

// The text isn't set here. It follows TestAd::onNext, so that each such label changes, not just
// the pressed one.
void NextAds::OnClick(const Pointer&) {
    platform::LocalAds().GoThrough();
}

void NextAds::ShowText() {
    // In the order of the values that GetNext returns, which serve as index.
    constexpr const char* kTexts[] = {"testAd_play", "testAd_fail", "testAd_none", "testAd_late"};
    Owner().Get<Plate>()->SetText(
        Text::Key(kTexts[static_cast<int>(platform::LocalAds().GetNext())]));
}
