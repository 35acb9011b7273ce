/*
 * Plays a rocket's flight for squares that are already paid: it rises, bursts, sends a light to
 * each square and then lets the letters appear. Course runs these stages in order, waiting between
 * them, and destroys the component at the end. Its first two waits add up to kSeconds, the time
 * that was promised to Booster::Use, so a change to one stage must keep that sum.
 */
#include "game/level_flow/boosters/rocket_shot.h"

#include <cmath>
#include <numbers>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(RocketShot, Component, rocket)

namespace {

constexpr float kRises = RocketShot::kSeconds / 2;
constexpr float kScatters = RocketShot::kSeconds - kRises;
// Subtracted in Rise: a course of 90 degrees, straight up, turns the picture by 90 - 52 = 38.
constexpr float kHeading = 52;      // Degrees; where its picture flies to.
constexpr float kGlowsOn = 0.15f;   // Seconds; the letter grows in its light.
constexpr float kIsSeen = 2;        // Seconds until the player goes on.
constexpr float kBend = 1.2f;       // Of the lights' ways, in world units.

}   // namespace

void RocketShot::Fly(Component& from, std::vector<int> squares) {
    Run(Course(from.WorldPosition(), std::move(squares)));
}

// The squares come by value, since the routine goes on after Fly and its caller have returned.
Routine RocketShot::Course(Vec2 from, std::vector<int> squares) {
    const BoardBase& board = *BoardBase::current;
    const Vec2 above = board.WorldPosition();
    Sound::Play(Sound::powerUpStart);
    iOSHapticFeedback::Instance().UseHaptic();
    Rise(from, above);
    co_await Seconds(kRises);

    Burst(above);
    std::vector<Ref<Component>> lights;
    for (int square : squares) {
        Component& light = Spawn("rocket_light");
        light.SetWorldPosition(above);
        const Vec2 to = board.CellAt(square).WorldPosition();
        // The bend changes sign at the burst's x, so lights to the left and to the right curve in
        // mirrored ways.
        MonoUtils::MoveCurve(light, to, kScatters, nullptr, kBend, to.x < above.x ? 1 : -1);
        lights.push_back(light);
    }
    co_await Seconds(kScatters);

    for (const Ref<Component>& light : lights) {
        FadeTo(*light, 0, kGlowsOn);
        // As long as the fade, so a light goes just when it can't be seen any more.
        light->DestroyAfter(kGlowsOn);
    }
    for (int square : squares) {
        Cell& cell = board.CellAt(square);
        Spawn("firework").SetWorldPosition(cell.WorldPosition());
        // Shows the letter that Booster::Use only promised. Leaving out a square here would leave
        // its promise open.
        cell.EffectHintShowDone();
    }
    co_await Seconds(kIsSeen);
    Destroy();
}

// Straight up first, then in an arc over the board, always ahead.
void RocketShot::Rise(Vec2 from, Vec2 to) {
    // The corner of the way: above the start, at the height of the goal. It pulls the curve but
    // isn't reached.
    const Vec2 bend{from.x, to.y};
    ValueTo(*this, 0, 1, kRises, [this, from, bend, to](float way) {
        // A quadratic curve built from two steps along its legs. From (0, 0) to (4, 8) the bend is
        // (0, 8); halfway, first is (0, 4) and ahead is (2, 4), which puts the rocket at (1, 6).
        // The vector ahead is also the curve's direction there, so it gives the rotation.
        const Vec2 first = Lerp(from, bend, way);
        const Vec2 ahead = Lerp(bend, to, way) - first;
        rocket->SetWorldPosition(first + ahead * way);
        rocket->rotation =
            std::atan2(ahead.y, ahead.x) * 180 / std::numbers::pi_v<float> - kHeading;
    }).With(Ease::InQuad);
}

void RocketShot::Burst(Vec2 at) {
    rocket->Hide();
    Component& burst = Spawn("rocket_burst");
    burst.SetWorldPosition(at);
    Component& flash = *burst.Find("flash");
    // From() makes 0.3 the starting scale: the flash grows to its own size while the slower fade
    // takes it away.
    ScaleTo(flash, 0.3f, 0.3f).From().With(Ease::OutQuad);
    FadeTo(flash, 0, 0.5f).With(Ease::InQuad);
    Sound::Play(Sound::powerUpEnd);
    iOSHapticFeedback::Instance().UseHaptic();
}
