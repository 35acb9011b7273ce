/*
 * Gives the properties of a component one common form, a row of numbers, so that motions can read,
 * blend and write them alike. Reading and writing have to match number for number: the animator
 * compares what it reads with what it last wrote, and takes a difference for a change by somebody
 * else.
 */
#include "engine/anim/property.h"

Values ReadProperty(const Component& target, Tweened kind) {
    // Numbers that a property doesn't use are zero, so that two rows can be compared as a whole.
    auto of = [](Vec2 v) { return Values{v.x, v.y}; };
    switch (kind) {
        case Tweened::Position:
            return of(target.position);
        case Tweened::X:
            return {target.position.x};
        case Tweened::Y:
            return {target.position.y};
        case Tweened::World:
            return of(target.WorldPosition());
        case Tweened::Scale:
            return of(target.scale);
        case Tweened::Rotation:
            return {target.rotation};
        case Tweened::Size:
            return of(target.size);
        case Tweened::Color:
            return {target.color.r, target.color.g, target.color.b, target.color.a};
        case Tweened::ColorAlpha:
            return {target.color.a};
        case Tweened::Alpha:
            return {target.alpha};
        // These two name no single property: reading gives zeros and writing does nothing.
        case Tweened::Value:
        case Tweened::All:
            break;
    }
    return {};
}

void WriteProperty(Component& target, Tweened kind, const Values& v) {
    switch (kind) {
        case Tweened::Position:
            target.position = {v[0], v[1]};
            break;
        case Tweened::X:
            // Leaves the other coordinate alone, so something else may move that one meanwhile.
            target.position.x = v[0];
            break;
        case Tweened::Y:
            target.position.y = v[0];
            break;
        case Tweened::World:
            target.SetWorldPosition({v[0], v[1]});
            break;
        case Tweened::Scale:
            target.scale = {v[0], v[1]};
            break;
        case Tweened::Rotation:
            target.rotation = v[0];
            break;
        case Tweened::Size:
            target.size = {v[0], v[1]};
            break;
        case Tweened::Color:
            target.color = {v[0], v[1], v[2], v[3]};
            break;
        case Tweened::ColorAlpha:
            target.color.a = v[0];
            break;
        case Tweened::Alpha:
            target.alpha = v[0];
            break;
        case Tweened::Value:
        case Tweened::All:
            break;
    }
}

Values Blend(const Values& from, const Values& to, float share) {
    // At share 1 the target comes back untouched, without rounding. Halfway from 0.8 to 1 gives
    // 0.9.
    Values now = to;
    for (size_t i = 0; share != 1 && i < now.size(); ++i)
        now[i] = Lerp(from[i], to[i], share);
    return now;
}
