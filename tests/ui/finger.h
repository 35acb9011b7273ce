#pragma once

#include "engine/input/input.h"
#include "tests/test_stage.h"

// What a finger does in a test, in canvas units.
using Kind = InputEvent::Kind;

inline void Send(Kind kind, Vec2 at = {}, int finger = 0) {
    Input::Push({.kind = kind, .position = at, .finger = finger});
}

// Through all points, one a frame, and up at the last.
inline void Drag(TestStage& stage, const std::vector<Vec2>& points) {
    Send(Kind::Down, points.front());
    for (Vec2 point : points) {
        Send(Kind::Move, point);
        stage.Frames(1);
    }
    stage.Frames(1);
    Send(Kind::Up, points.back());
    stage.Frames(2);
}
inline void Tap(TestStage& stage, Vec2 at) {
    Drag(stage, {at});
}
inline void TapOn(TestStage& stage, const Component& component) {
    Tap(stage, component.ToWorld().Apply(component.Area().Middle()));
}
