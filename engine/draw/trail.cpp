/*
 * Keeps places in world space, oldest at the front: each frame drops those older than `seconds`
 * and appends the present one. Drawing goes from newest to oldest in the component's own space.
 */
#include "engine/draw/trail.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/ribbon.h"

SCENE_CLASS(Trail, Component, seconds, width, endWidth, endColor, Clear)

void Trail::OnFrame() {
    const double now = Clock::Time();
    while (!way_.empty() && now - way_.front().time > seconds)
        way_.pop_front();
    way_.push_back({WorldPosition(), now});
}

void Trail::Draw(Canvas& canvas) {
    if (way_.empty() || seconds <= 0) return;
    const Transform toOwn = ToWorld().Inverse();
    std::vector<RibbonPoint> band;
    auto add = [&](Vec2 world, float age) {
        age = std::clamp(age, 0.0f, 1.0f);
        band.push_back(
            {toOwn.Apply(world), Lerp(width, endWidth, age), Lerp(color, endColor, age)});
    };
    add(WorldPosition(), 0);   // It has moved since its frame began.
    for (auto place = way_.rbegin(); place != way_.rend(); ++place) {
        // Line's end needs `seconds` above 0, hence the early return. With 0.3 seconds, a place
        // 0.15 old has age 0.5: width 15 of 30.
        add(place->world, static_cast<float>(Clock::Time() - place->time) / seconds);
    }
    DrawRibbon(canvas, band, true);
}
