#include "game/ui/backgrounds/effects/flock.h"

#include <numbers>

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"

SCENE_CLASS(Flock, Component, to, birds, wings, seconds, climb)

namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;
constexpr float kBeat = 0.55f;     // Seconds of one beat.
constexpr int kBeatsInRound = 7;   // The last ones of these are glided through.
constexpr int kBeats = 4;

// How high the wings are: 1 up, -1 down.
float WingsAt(float time) {
    const float beat = std::fmod(time / kBeat, kBeatsInRound);
    constexpr float kGliding = 0.35f;
    // They reach the gliding height in the middle of the last beat's way up.
    const float lift = std::cos(beat * kTurn);
    const float rest = std::clamp((beat - kBeats) * 4, 0.0f, 1.0f) *
                       std::clamp((kBeatsInRound - beat) * 4, 0.0f, 1.0f);
    return Lerp(lift, kGliding, rest);
}

}   // namespace

void Flock::OnCreate() {
    up_ = Texture::Get("effects/bird_1");
    down_ = Texture::Get("effects/bird_3");
}

void Flock::OnFrame() {
    time_ += Clock::Delta();
}

void Flock::Fly() {
    time_ = 0;
}

// The first leads; the others follow in two loose rows, each with a will of its own.
Vec2 Flock::PlaceOf(int bird, float time) const {
    const float part = time / seconds;
    const float ahead = to.x > 0 ? 1.0f : -1.0f;
    const int row = (bird + 1) / 2;
    const float side = bird % 2 ? 1 : -0.7f;
    const Vec2 behind{-ahead * wings * (1.5f * row + 0.4f * std::sin(bird * 2.3f)),
                      wings * 0.5f * row * side};
    const Vec2 drift{wings * 0.25f * std::sin(time * 0.7f + bird * 1.9f),
                     wings * 0.2f * std::sin(time * 1.1f + bird * 2.7f)};
    return to * part + Vec2{0, climb * 4 * part * (1 - part)} + behind + drift;
}

void Flock::Draw(Canvas& canvas) {
    if (time_ > seconds) return;
    for (int bird = 0; bird < birds; ++bird) {
        const float lift = WingsAt(time_ + bird * 0.37f);
        Texture& picture = lift > 0 ? *up_ : *down_;
        const Vec2 native = picture.Size();
        // Nearer the middle of a beat the wings lie flat.
        const float height = wings * native.y / native.x * std::max(0.45f, std::abs(lift));
        const float size = 1 - 0.06f * bird;
        canvas.Picture(picture, Rect::Around(PlaceOf(bird, time_), {wings * size, height * size}),
                       color);
    }
}
