#pragma once

#include <functional>
#include <string>

#include "engine/anim/tween.h"
#include "engine/core/component.h"
#include "engine/core/texts.h"

class FeatureButton;
class Label;
class Picture;

// Attached to a feature's button: a ring that fills up to the next gift, the time left, and how
// many gifts wait. What is ready glows, and asks to be touched.
//     ring.timeLeft = [] { return CollectEventManager::GetTimeRemainEventCollectInDay(); };
//     ring.Show({.share = 0.4f});
// At a level's end it first shows how things stood before, then what the level has brought:
//     ring.Gain(3, {.share = 1, .gifts = 1});
class ProgressRing : public Behaviour {
public:
    struct State {
        float share = 0;     // Of the way to the next gift; from 1 on it is ready.
        int gifts = 0;       // That are ready; 0 shows a dot.
        std::string count;   // "7/10", inside the ring.
    };

    std::function<int()> timeLeft;   // Seconds. Without it the button keeps its name.
    // What is ready is counted and asks to be claimed, is only counted, or just glows.
    enum class Ready { Claim, Count, Glow };
    Ready ready = Ready::Claim;

    void Show(const State& state);
    void Gain(int things, const State& state);   // "+3", unless it is 0, then the ring grows.

    void OnCreate() override;
    void OnStart() override;

private:
    FeatureButton& Button();
    void Draw();
    void ShowTag();

    State state_;
    int gained_ = 0;   // While that is told.
    bool isReady_ = false;
    Text name_;
    Ref<Picture> progress_;
    Ref<Label> count_;
    Tween growing_;
};
