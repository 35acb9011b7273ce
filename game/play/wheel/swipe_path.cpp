/*
 * Follows the finger from point to point and keeps the list of letters it has passed. Begin sets
 * the start, MoveTo walks to the new point in small strides and reports each change, and
 * BuildPoints makes the line to be drawn.
 */
#include "game/play/wheel/swipe_path.h"

#include <algorithm>

namespace {

constexpr float kStride = 0.1f;   // Of the radius: how closely the way is looked at.

}   // namespace

// Selects nothing yet; a letter is taken once MoveTo covers some distance.
void SwipePath::Begin(Vec2 finger) {
    selected_.clear();
    finger_ = finger;
}

std::vector<SwipePath::Step> SwipePath::MoveTo(Vec2 finger) {
    std::vector<Step> steps;
    if (slots.empty() || radius <= 0) return steps;
    const Vec2 from = finger_;
    // With a radius of 50 a stride is 5, so a move of 12 is looked at in 3 points, the last being
    // the finger itself. This way a fast swipe doesn't jump over a letter.
    const float strides = std::ceil(Distance(from, finger) / (kStride * radius));
    for (float i = 1; i <= strides; ++i)
        Pass(Lerp(from, finger, i / strides), steps);
    finger_ = finger;
    return steps;
}

int SwipePath::Caught(Vec2 point) const {
    const int slot = GetNearestPosition(point, slots);
    return slot >= 0 && Distance(point, slots[slot]) < radius ? slot : -1;
}

void SwipePath::Pass(Vec2 point, std::vector<Step>& steps) {
    const int slot = Caught(point);
    if (slot < 0) return;
    const int count = static_cast<int>(selected_.size());
    // With 3, 1, 4 selected, going to 1 drops the 4, while 3 and 4 change nothing.
    if (count >= 2 && selected_[count - 2] == slot) {
        steps.push_back({selected_.back(), false, count});
        selected_.pop_back();
    } else if (std::ranges::find(selected_, slot) == selected_.end()) {
        steps.push_back({slot, true, count});
        selected_.push_back(slot);
    }
}

std::vector<Vec2> SwipePath::BuildPoints(bool tailWithAllLetters) const {
    std::vector<Vec2> line;
    for (int slot : selected_)
        line.push_back(slots[slot]);
    const bool letterLeft = selected_.size() < slots.size();
    if (line.empty() || !(letterLeft || tailWithAllLetters)) return line;
    // A single letter needs the finger as its second point; later the tail appears only outside
    // the last letter's radius.
    if (line.size() == 1 || Distance(finger_, line.back()) >= radius) line.push_back(finger_);
    return line;
}

int SwipePath::GetNearestPosition(Vec2 point, std::span<const Vec2> places) {
    int nearest = -1;
    float least = 0;
    for (int i = 0; i < static_cast<int>(places.size()); ++i) {
        const float distance = Distance(point, places[i]);
        // At equal distances the earlier place wins.
        if (nearest >= 0 && distance >= least) continue;
        nearest = i;
        least = distance;
    }
    return nearest;
}
