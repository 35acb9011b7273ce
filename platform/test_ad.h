#pragma once

#include <functional>

#include "engine/core/service.h"
#include "platform/ads.h"

class Label;

// A full-screen ad of `LocalAds`. The game below stands still while it is there.
class TestAd : public Component {
public:
    static inline Signal<> onNext;   // The next ads will do something else.

    Ref<Label> placement;
    Ref<Label> countdown;
    float interstitialSeconds = 3;
    float rewardedSeconds = 5;

    // It closes by itself when it has been watched to its end, or earlier by its button.
    void Begin(const platform::AdInfo& info, std::function<void(bool watched)> closed);

    void OnFrame() override;
    void OnDestroy() override;
    void OnClose();

private:
    void Close(bool watched);

    platform::AdInfo info_;
    std::function<void(bool)> closed_;
    double end_ = 0;
    int frames_ = 0;
};

// The banner of `LocalAds`.
class TestBanner : public Service<TestBanner> {};

// Tells on both what the next ads do, and changes it when pressed.
class NextAds : public Behaviour {
public:
    void OnCreate() override;
    void OnClick(const Pointer&) override;

private:
    void ShowText();
};
