/*
 * Dims the screen behind chosen components, points at one of them and undoes it all afterwards.
 * Lift, Shine, Touch and Say prepare what is seen, Open starts the motions, and Arrange keeps glow
 * and hand on their targets. Close gives up touches at once but hides only after the fade; the
 * parts go back in OnDisable, or earlier through Unveil. A list shared by all veils settles which
 * of them puts a part back.
 */
#include "game/ui/guides/guide_veil.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "engine/ui/button.h"

SCENE_CLASS(GuideVeil, Component, glow, message, hand, pace, touches)

namespace {

constexpr float kLeaveSeconds = 0.15f;
constexpr float kBeckonSeconds = 0.45f;
constexpr Vec2 kBeckons{9, -9};   // The way that the hand draws back.
constexpr float kReach = 40;      // Of the hand, beyond what it touches.

// By whatever guide: one that opens takes over from one that is still leaving.
std::vector<Ref<Component>> allLifted;

}   // namespace

void GuideVeil::Lift(Component& part, int order) {
    // Orders count from the veil's own, so a part lands just above it wherever the veil itself is
    // drawn.
    const Sorting own = DrawnAt();
    part.Raise(own.layer, own.order + order);
    lifted_.push_back(part);
    allLifted.push_back(part);
}

void GuideVeil::Shine(Component& part) {
    Lift(part);
    shining_ = part;
    glow->Show();
}

void GuideVeil::Touch(Component& part) {
    touched_ = part;
    // One above a part that was lifted with the default order of 1.
    hand->sorting = Sorting{DrawnAt().layer, DrawnAt().order + 2};
    hand->Show();
}

void GuideVeil::Say(Text text) {
    message->SetText(std::move(text));
    message->Show();
}

void GuideVeil::Open() {
    KillTweens(*this);
    blocksTouches = takesTouches = true;
    alpha = 1;
    Show();
    FadeTo(*this, 0, pace).From();
    float delay = pace;
    // What was not shown takes no turn: at a pace of 0.3 the message starts at 0.3 and the hand at
    // 0.6, but a hand alone starts at 0.3.
    for (Component* part : {static_cast<Component*>(message.Get()), hand.Get()}) {
        if (!part->ActiveSelf()) continue;
        KillTweens(*part);
        part->scale = {1, 1};
        ScaleTo(*part, 0, pace).From().With(Ease::OutBack).After(delay);
        delay += pace;
    }
    // At a pace of 0.3 this is 0.6 seconds from now, when the message has reached its full size.
    readFrom_ = Clock::Time() + 2 * pace;
    ValueTo(*this, 0, 1, kBeckonSeconds, [this](float back) { beckoning_ = back; })
        .With(Ease::InOutSine)
        .Repeat(-1, true);
}

void GuideVeil::AskFor(Button& button, Text text) {
    Shine(button);
    Touch(button);
    Say(std::move(text));
    Listen(button.click, [this] { Close(); });
    Open();
}

void GuideVeil::Unveil() {
    FadeTo(*this, 0, kLeaveSeconds).Then([this] { PutAllBack(); });
}

void GuideVeil::Close() {
    if (!IsOpen()) return;
    blocksTouches = takesTouches = false;
    // After Unveil the veil is clear already, so it hides without another fade.
    FadeTo(*this, 0, alpha > 0 ? kLeaveSeconds : 0).Then([this] { Hide(); });
}

void GuideVeil::OnDisable() {
    PutAllBack();
    KillTweens(*this);
}

void GuideVeil::PutAllBack() {
    // The list is emptied first, so OnDisable after Unveil finds nothing to put back a second
    // time.
    for (const Ref<Component>& part : std::exchange(lifted_, {})) {
        // Takes out a single entry: a part lifted by two veils stands here twice, and goes back
        // with the second of them.
        allLifted.erase(std::ranges::find(allLifted, part));
        if (part && std::ranges::find(allLifted, part) == allLifted.end()) part->PutBack();
    }
    shining_ = nullptr;
    touched_ = nullptr;
    for (Component* part : {glow.Get(), static_cast<Component*>(message.Get()), hand.Get()}) {
        if (part) part->Hide();   // All may be going.
    }
}

Component::Touches GuideVeil::TakenTouches() const {
    return IsOpen() && touchedBeside.HasListeners() ? Touches::Clicks : Touches::None;
}

// A quick hand may be on its way already, and would end it unseen.
void GuideVeil::OnPress(const Pointer&) {
    if (Clock::Time() >= readFrom_) touchedBeside();
}

void GuideVeil::Arrange() {
    if (shining_) {
        const Rect box = shining_->WorldArea();
        glow->position = FromWorld(box.Middle());
        glow->size = box.Size();
    }
    if (touched_) {
        const Rect box = touched_->WorldArea();
        // Counted from the middle of the part: for one of 100 by 50 and touches of 0.3 and -0.2
        // the tip is at 30, -10, and at 39, -19 with the hand drawn fully back.
        Vec2 tip = box.Size() * touches + kBeckons * beckoning_;
        // At the right edge it comes from the left.
        const bool mirrored = box.Right() + kReach > Screen::Size().x / 2;
        if (mirrored) tip.x = -tip.x;
        // The absolute value keeps a hand that is mirrored already from turning back at the next
        // call.
        hand->scale.x = std::abs(hand->scale.x) * (mirrored ? -1.0f : 1.0f);
        hand->position = FromWorld(box.Middle()) + tip;
    }
}
