/*
 * Moves one butterfly, which is either flying or sitting: Move starts a flight, Rest ends it and
 * starts a pause, and OnFrame advances whichever runs. When a flight or pause is over, onReady is
 * called, and again in each frame until its owner gives a new order. The size follows the height
 * on the screen.
 */
#include "game/garden/butterfly_move.h"

#include <cmath>
#include <numbers>

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/particles.h"
#include "game/garden/butterfly_figure.h"

SCENE_CLASS(ButterflyMove, Component, figure, glow, twinkle, nameImage, nameText)

namespace {

constexpr float kFar = 0.72f, kNear = 0.46f;   // Of its size at the top; more at the bottom.
constexpr float kTurns = 3;                    // Of the way that is left, in a second.
constexpr float kMostTilted = 36;              // Degrees, at rest.
constexpr float kLeaves = 0.25f;               // Seconds.

constexpr float kPi = std::numbers::pi_v<float>;

}   // namespace

void ButterflyMove::Init(int garden, int theType, int theTier) {
    type = theType;
    tier = theTier;
    figure->SetKind(garden, type);
    glow->SetActive(tier == 2);
    twinkle->SetActive(tier > 0);
    resting_ = Random::Range(-kMostTilted, kMostTilted);
    figure->rotation = resting_;
}

void ButterflyMove::ShowName(const std::string& name) {
    nameImage->SetActive(!name.empty());
    nameText->SetText(name);
}

void ButterflyMove::Rest(float seconds) {
    // A flight_ of 0 is what makes OnFrame choose Sit. The new tilt isn't set at once; Sit turns
    // towards it.
    flight_ = 0;
    rest_ = seconds;
    resting_ = Random::Range(-kMostTilted, kMostTilted);
}

void ButterflyMove::Move(Vec2 place, float seconds, float bend) {
    from_ = position;
    to_ = place;
    flown_ = 0;
    flight_ = seconds;
    // The sign chooses the side to which the path curves.
    bend_ = Random::Range(0, 2) == 0 ? bend : -bend;
}

void ButterflyMove::Grow(float from, float seconds) {
    ValueTo(*this, from, 1, seconds, [this](float grown) { grown_ = grown; });
}

void ButterflyMove::Leave() {
    // It can't be touched while it shrinks, and destroys itself at the end.
    takesTouches = false;
    ScaleTo(*this, 0, kLeaves).With(Ease::InBack).Then([this] { Destroy(); });
}

void ButterflyMove::OnFrame() {
    const float seconds = Clock::Delta();
    flight_ > 0 ? Fly(seconds) : Sit(seconds);
    const float height = Parent() ? Parent()->Size().y : 0;
    // Runs from 0 at the top edge to 1 at the bottom, so the factor for size goes from 0.72 over
    // 0.95 in the middle to 1.18. Without a height it counts as the middle.
    const float nearness = height > 0 ? 0.5f - position.y / height : 0.5f;
    const float shown = kSizes[tier] * (kFar + kNear * nearness) * grown_;
    // Leave shrinks the scale by a tween, which this would overwrite in each frame.
    if (!HasTweens(*this, Tweened::Scale)) scale = {shown, shown};
    nameImage->scale = {1 / shown, 1 / shown};   // Names are equally large.
}

void ButterflyMove::Sit(float seconds) {
    figure->beats = 0.35f;
    figure->folds = 0.16f;
    TurnTo(resting_, seconds);
    rest_ -= seconds;
    if (rest_ <= 0) onReady();
}

void ButterflyMove::Fly(float seconds) {
    flown_ = std::min(flown_ + seconds, flight_);
    // Starts fast and slows down: after half the time, three quarters of the way are done.
    const float part = flown_ / flight_, way = 1 - (1 - part) * (1 - part);
    const Vec2 straight = to_ - from_;
    const float length = straight.Length();
    // At right angles to the way. A flight to its own place has no direction, and dividing by its
    // length of 0 must be avoided.
    const Vec2 side = length > 0 ? Vec2{-straight.y, straight.x} / length : Vec2{};
    // The first sine is 0 at both ends, so however strong the bend, it starts and lands exactly;
    // the second adds flutter in between.
    const float stray = bend_ * std::sin(kPi * way) * (1 + std::sin(5 * kPi * part)) / 2;
    const Vec2 before = position;
    position = from_ + straight * way + side * stray;
    const Vec2 step = position - before;
    figure->beats = 4.5f - 2 * part;
    figure->folds = 0.4f;
    // The picture's head points up, whereas an angle of 0 points right, hence the 90 degrees.
    // Steps too small to give a clear direction are ignored, as when it slows down to land.
    if (step.Length() > 0.05f) TurnTo(std::atan2(step.y, step.x) * 180 / kPi - 90, seconds);
    if (flown_ >= flight_) onReady();
}

// The shorter way round.
void ButterflyMove::TurnTo(float degrees, float seconds) {
    // From 170 to -170 degrees the difference is -340, which becomes 20.
    const float left = std::remainder(degrees - figure->rotation, 360.0f);
    // The limit of 1 keeps a frame longer than a third of a second from turning it too far.
    figure->rotation += left * std::min(1.0f, kTurns * seconds);
}
