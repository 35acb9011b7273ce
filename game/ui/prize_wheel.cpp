/*
 * Draws a sector by weight, fills the wheel with prizes and turns it to a sector that is given
 * beforehand, so the spin itself decides nothing. `Spin` feeds `Turn` with angles; `Turn` rotates
 * the parts and throws the pointer over when a peg has passed, and `OnFrame` lets it spring back.
 * `SetSectors` has to come first, as the other methods use their sector index unchecked.
 */
#include "game/ui/prize_wheel.h"

#include <numbers>

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(PrizeWheel, Component, turning, pointer, firstSector, amountRadius, pictureRadius,
            fontSize, pictureSize)

namespace {

// A peg touches the pointer from so many degrees before the top until as many behind it. There the
// pointer springs back, and ticks.
constexpr float kReach = 6;
constexpr float kMostLean = 24;   // Degrees.
constexpr float kSpring = 16;     // What part of its lean the pointer loses in a second.

// So heavy a wheel gathers speed slowly: first a hand pulls it back, so that a touch is answered.
constexpr float kPull = 10;      // Degrees.
constexpr float kSwing = 1.5f;   // Seconds, there and back.

constexpr float kVanishing = 0.15f;   // Seconds.
constexpr float kAppearing = 0.4f;

}   // namespace

// Walks through the weights until the draw fits into one. With weights 1, 3, 2 and a draw of 4, 3
// are left after the first, 0 after the second, so index 2 is drawn. A weight of 0 is never drawn,
// and at least one must be above 0, or the walk finds no end.
int RollSector(std::span<const WheelSector> sectors) {
    int all = 0;
    for (const WheelSector& sector : sectors)
        all += sector.weight;
    int left = Random::Range(0, all);
    int drawn = 0;
    while (left >= sectors[drawn].weight)
        left -= sectors[drawn++].weight;
    return drawn;
}

void PrizeWheel::SetSectors(std::span<const WheelSector> sectors) {
    Component& holder = *turning.back();
    // Clearing the list only forgets the prizes, so their components are destroyed first.
    for (const Prize& prize : prizes_)
        prize.place->Destroy();
    prizes_.clear();
    for (const WheelSector& sector : sectors) {
        Component& place = holder.Add("prize");
        Label& amount = place.Add<Label>("amount");
        amount.font = Label::Font::Black;
        amount.fontSize = fontSize * sector.size;
        amount.color = sector.ink;
        amount.position.y = amountRadius;
        amount.SetText(Join(sector.amount));
        Picture& picture = place.Add<Picture>("picture");
        picture.size = {pictureSize, pictureSize};
        picture.position.y = pictureRadius;
        picture.SetPicture(
            {sector.picture.empty() ? MonoUtils::ChooseMaterial(sector.kind) : sector.picture});
        prizes_.push_back({place, amount, picture});
    }
    for (int i = 0; i < static_cast<int>(prizes_.size()); ++i)
        prizes_[i].place->rotation = -AngleOf(i);
    Stop(0);
}

void PrizeWheel::SetAmount(int sector, int amount) {
    prizes_[sector].amount->SetText(Join(amount));
}

void PrizeWheel::Spin(int sector, int turns, float seconds, std::function<void()> stopped) {
    // Whole turns of the last spin are dropped, or they would be missing from this one: 1860
    // becomes 60. The end counts from zero, not from where the wheel stands.
    angle_ = std::fmod(angle_, 360.0f);
    const float end = 360.0f * static_cast<float>(turns) + AngleOf(sector);
    ValueTo(
        *this, 0, seconds, seconds,
        [this, start = angle_, end, seconds](float time) {
            // Squared, the sine starts and ends without a jerk: nothing at 0, the full pull at
            // 0.75 seconds, nothing again from 1.5 on. A spin must last at least `kSwing` to end
            // exactly on its sector.
            const float swing = std::sin(std::min(time / kSwing, 1.0f) * std::numbers::pi_v<float>);
            Turn(Lerp(start, end, Eased(Ease::InOutQuart, time / seconds)) - kPull * swing * swing);
        })
        .With(Ease::Linear)
        .Then(std::move(stopped));
}

void PrizeWheel::Stop(int sector) {
    KillTweens(*this, Tweened::Value);
    // Set before `Turn`, which then sees no difference and doesn't tick.
    angle_ = AngleOf(sector);
    Turn(angle_);
}

void PrizeWheel::Turn(float angle) {
    // Pegs stand between the sectors.
    const auto pegs = [this](float turned) {
        // Counts the pegs that have left the pointer. With sectors of 45 degrees and the first at
        // 0, a peg is at the top at 22.5 and counted at 28.5.
        return std::floor((turned - AngleOf(0) + Width() / 2 - kReach) / Width());
    };
    // Only forwards: the pull back at the start makes no tick. Several pegs in one step tick once.
    if (pegs(angle) > pegs(angle_)) {
        Sound::Play(Sound::Others::Spin);
        lean_ = kMostLean;
    }
    angle_ = angle;
    for (auto& part : turning)
        part->rotation = angle;
}

void PrizeWheel::OnFrame() {
    // A frame of 0.02 seconds leaves 0.68 of the lean, so 24 becomes about 16. The lower limit
    // keeps a frame longer than 1/16 second from throwing the pointer to the other side.
    lean_ *= std::max(0.0f, 1 - kSpring * Clock::Delta());
    const float turned = angle_ - AngleOf(0) + Width() / 2;
    // The distance to the nearest peg, negative before the top and positive behind it.
    const float behindPeg = turned - Width() * std::round(turned / Width());
    // Grows from 0 at 6 degrees before the top to 1 at 6 behind it, so a peg at the top leans the
    // pointer by 12 degrees. It lets go at the full lean, just where `lean_` takes over.
    const float pushed = std::abs(behindPeg) < kReach ? (behindPeg + kReach) / (2 * kReach) : 0;
    if (pointer) pointer->rotation = -std::max(lean_, pushed * kMostLean);
}

void PrizeWheel::Cheer(int sector) {
    PunchScale(*prizes_[sector].amount, 0.35f, 0.7f, 5, 0.6f);
    PunchScale(*prizes_[sector].picture, 0.35f, 0.7f, 5, 0.6f);
}

void PrizeWheel::Improve(int sector, int amount) {
    const Prize& prize = prizes_[sector];
    Component& sparkles = prize.place->Spawn("prize_sparkles");
    sparkles.position = prize.amount->position;
    // The number changes while its label has shrunk to nothing, so the swap isn't seen. The index
    // is captured, not the reference, which wouldn't outlive a refilled list.
    ScaleTo(*prize.amount, 0, kVanishing).With(Ease::InBack).Then([this, sector, amount] {
        SetAmount(sector, amount);
        ScaleTo(*prizes_[sector].amount, 1, kAppearing).With(Ease::OutBack, 3);
    });
}

Vec2 PrizeWheel::PrizePosition(int sector) const {
    return prizes_[sector].picture->WorldPosition();
}

float PrizeWheel::AngleOf(int sector) const {
    // How far the wheel must turn for this sector to stand at the top: with the first at 0 and a
    // width of 45, sector 3 needs 135.
    return firstSector + Width() * static_cast<float>(sector);
}
