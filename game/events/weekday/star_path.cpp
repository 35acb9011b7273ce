/*
 * Draws stars joined by lines and animates progress along them. `OnCreate` builds the shapes once
 * from `kStars`; `Walk` then sets the look of the stars and runs a tween that calls `Light` with
 * the growing share, which resizes the lit shapes and moves the spark. `Appear` is a routine that
 * brings the same parts in over time. The index links it all: line `i` runs from star `i` to star
 * `i + 1`, which pays `steps[i]`.
 */
#include "game/events/weekday/star_path.h"

#include <cmath>
#include <numbers>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/draw/shape.h"
#include "engine/ui/plate.h"
#include "game/ui/colors.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(StarPath, Component, spark, nextAmount)

namespace {

// From the middle of the picture.
constexpr Vec2 kStars[] = {{-206, -85}, {-148, -21}, {-74, -57}, {-4, 1},  {74, -39},
                           {154, -3},   {198, 73},   {112, 115}, {10, 143}};
constexpr int kLast = std::size(kStars) - 1;
constexpr float kLastSize = 1.42f;   // It pays most.
constexpr float kAhead = 1.2f;
constexpr float kRadius = 27;
constexpr float kLastRadius = 37;
constexpr float kAmountBelow = 42;
constexpr float kGrows = 1;   // Seconds.
constexpr float kBetweenStars = 0.3f;

}   // namespace

void StarPath::OnCreate() {
    ways_ = Add("ways");
    for (int i = 0; i < kLast; ++i) {
        const Vec2 way = kStars[i + 1] - kStars[i];
        const float distance = std::hypot(way.x, way.y);
        Line line;
        line.along = way / distance;
        line.from = kStars[i] + line.along * kRadius;
        // The line runs between the rims of the stars, not their middles: from the first star to
        // the second the distance is about 86.4, and 27 less at both ends leaves 32.4.
        line.length = distance - kRadius - (i + 1 == kLast ? kLastRadius : kRadius);
        const auto add = [&](float width, Color color, float blur) {
            Shape& shape = ways_->Add<Shape>();
            // With the pivot at the start of the line, a change of `size.x` in `Light` makes it
            // grow towards the next star only.
            shape.pivot = {0, 0.5f};
            shape.position = line.from;
            shape.rotation = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
            shape.size = {line.length, width};
            shape.corner = width / 2;
            shape.color = color;
            shape.blur = blur;
            return Ref<Shape>(shape);
        };
        add(5, Color{}.WithAlpha(0.34f), 0);
        line.light = add(14, Colors::Glow.WithAlpha(0.5f), 8);
        line.lit = add(8, Color::Hex(0xFFE9B0), 0);
        lines_.push_back(line);
    }
    for (Vec2 place : kStars) {
        Component& star = Spawn("path_star");
        star.position = place;
        stars_.push_back(star);
    }
    // Moved to the end of the children once the stars exist, so that both are drawn above them.
    spark->SetSiblingIndex(ChildCount() - 1);
    nextAmount->SetSiblingIndex(ChildCount() - 1);
}

void StarPath::Walk(std::span<const Const::EventStep> steps, int reached, float from, float share) {
    for (int i = 0; i <= kLast; ++i) {
        Component& star = *stars_[i];
        const bool isLit = i <= reached;
        const float size = i == kLast ? kLastSize : 1;
        star.scale = {size, size};
        star.Find("light")->SetActive(isLit);
        auto& picture = *star.Find<Picture>("star");
        picture.SetPicture(isLit ? "icons/star" : "icons/star_ahead");
        picture.scale = isLit ? Vec2{1, 1} : Vec2{kAhead, kAhead};
        auto& reward = *star.Find<Picture>("reward");
        reward.SetActive(!isLit);
        if (isLit) continue;
        // Star 0 is the start and pays nothing; it is lit for any `reached` from 0 up, so `i - 1`
        // never falls below 0. `steps` needs an entry for each star still ahead.
        const auto kind = steps[i - 1].reward.kind;
        reward.SetPicture(kind == VirtualCurrencyNameType::COIN ? "icons/coin"
                                                                : MonoUtils::ChooseMaterial(kind));
    }
    nextAmount->SetActive(reached < kLast);
    if (reached < kLast) {
        nextAmount->position = kStars[reached + 1] - Vec2{0, kAmountBelow};
        nextAmount->SetText(Join(steps[reached].reward.amount));
    }
    // A tween left from an earlier `Walk` would go on lighting lines with its old `reached`.
    KillTweens(*this, Tweened::Value);
    // The earlier share may belong to the way before: with 0.8 then and 0.1 now, the line starts
    // at 0.1 and doesn't run backwards.
    ValueTo(*this, std::min(from, share), share, kGrows, [this, reached](float value) {
        Light(reached, value);
    }).Then([this, reached, share] {
        if (share < 1 || reached >= kLast) return;
        Sound::Play(Sound::Others::StarConnect);
        PunchScale(*stars_[reached + 1], 0.25f, 0.5f, 4, 0.3f);
    });
}

void StarPath::Light(int reached, float share) {
    for (int i = 0; i < kLast; ++i) {
        Line& line = lines_[i];
        const float part = i < reached ? 1 : i == reached ? share : 0;
        for (const Ref<Shape>& shape : {line.light, line.lit}) {
            shape->size.x = line.length * part;
            shape->SetActive(part > 0);
        }
        if (i == reached) spark->position = line.from + line.along * (line.length * part);
    }
    spark->SetActive(reached < kLast && share > 0);
}

Routine StarPath::Appear() {
    for (const Ref<Component>& star : stars_)
        star->alpha = 0;
    // These wait until the last star is in: 9 stars at 0.3 s each make 2.7 s.
    for (const Ref<Component>& part : {ways_, Ref<Component>(spark), Ref<Component>(nextAmount)})
        FadeTo(*part, 0, 0.4f).From().After(kBetweenStars * static_cast<float>(stars_.size()));
    for (size_t i = 0; i < stars_.size(); ++i) {
        Component& star = *stars_[i];
        star.alpha = 1;
        ScaleTo(star, 0, kBetweenStars).From().With(Ease::OutBack);
        if (i > 0) Sound::Play(Sound::leterSelect[i - 1]);
        co_await Seconds(kBetweenStars);
    }
}
