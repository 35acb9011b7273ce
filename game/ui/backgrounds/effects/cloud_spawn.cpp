/*
 * Keeps a list of clouds that `OnStart` scatters over the box, `OnFrame` moves, removes and adds
 * to, and `Draw` paints. A cloud's age drives both its speed and its opacity, so nothing else has
 * to be stored for them.
 */
#include "game/ui/backgrounds/effects/cloud_spawn.h"

#include <numbers>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"

SCENE_CLASS(CloudSpawn, Component, spritesDisplay, most, startObjectOnScene, timeInit, speed,
            rangeOfSpeed, opacityMin, opacityMax, scaleItem)

namespace {

// From -1 to 1 and back in ten seconds.
float Swing(float age) {
    // The peak of 1 comes at 2.5 seconds, the low of -1 at 7.5.
    return std::sin(age * std::numbers::pi_v<float> / 5);
}

}   // namespace

void CloudSpawn::OnStart() {
    const Rect box = Area();
    for (int i = 0; i < startObjectOnScene; ++i)
        Spawn(Random::Range(box.x, box.Right()));
    untilNext_ = timeInit;
}

void CloudSpawn::Spawn(float x) {
    // New clouds go to the end, so the first is the oldest.
    if (static_cast<int>(clouds_.size()) >= most) clouds_.erase(clouds_.begin());
    const int kind = Random::Range(0, static_cast<int>(spritesDisplay.size()));
    const Rect box = Area();
    // A random age keeps clouds that appear together from swinging in step.
    clouds_.push_back({.picture = Texture::Get(spritesDisplay[kind].path),
                       .place = {x, Random::Range(box.y, box.Top())},
                       .age = Random::Range(0.0f, 10.0f)});
}

void CloudSpawn::OnFrame() {
    const float seconds = Clock::Delta();
    for (Cloud& cloud : clouds_) {
        cloud.age += seconds;
        // With speed 10 and a range of 20 percent, this gives 8 to 12 units a second.
        cloud.place.x -= speed * (1 + rangeOfSpeed / 100 * Swing(cloud.age)) * seconds;
    }
    const Rect box = Area();
    std::erase_if(clouds_, [&](const Cloud& cloud) { return cloud.place.x < box.x; });
    untilNext_ -= seconds;
    if (untilNext_ > 0) return;
    // Set anew rather than added to, so a long frame brings one cloud and not several.
    untilNext_ = timeInit;
    Spawn(box.Right());
}

void CloudSpawn::Draw(Canvas& canvas) {
    for (const Cloud& cloud : clouds_) {
        // Half the age makes a full swing last 20 seconds: at age 5 the part is 1, which gives
        // `opacityMax`.
        const float part = (Swing(cloud.age * 0.5f) + 1) / 2;
        const float opacity = Lerp(opacityMin, opacityMax, part);
        canvas.Picture(*cloud.picture, Rect::Around(cloud.place, cloud.picture->Size() * scaleItem),
                       color.WithAlpha(color.a * opacity));
    }
}
