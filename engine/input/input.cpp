#include "engine/input/input.h"

#include <deque>
#include <map>

#include "engine/core/world.h"
#include "engine/input/double_tap.h"
#include "engine/input/press.h"

namespace {

using Kind = InputEvent::Kind;

// Everything belongs to one world: a new one begins with no finger down.
struct State {
    Ref<Component> world;
    std::deque<InputEvent> touches;   // Of the first finger, not looked at yet.
    std::optional<int64_t> finger;    // Down, as far as the events tell.
    Vec2 lastPoint;
    std::map<int64_t, Vec2> next;     // Fingers that came down since.
    std::vector<InputEvent> others;   // Since the last frame.
    std::vector<InputEvent> typed;    // In this frame, as are the next ones.
    bool back = false;
    Ref<Component> cover;   // Holds it back.
    Vec2 wheel;
    Ref<Component> wheelOver;
    TouchPhase phase = TouchPhase::None;
    Vec2 position;
    std::vector<Vec2> path;
    DoubleTap doubleTap;
    std::optional<Vec2> keptBack;   // Where a finger is down that only ends a double tap.
    Press press;
};

bool IsDown(TouchPhase phase) {
    return phase == TouchPhase::Began || phase == TouchPhase::Moved ||
           phase == TouchPhase::Stationary;
}

State& Live() {
    static State state;
    World* world = World::Current();
    if (world && state.world != &world->Root()) {
        state = {};
        state.world = world->Root();
    }
    return state;
}

void PushTouch(State& state, InputEvent event) {
    if (event.kind == Kind::Cancel) {
        state.next.clear();
        if (!state.finger) return;
        event.position = state.lastPoint;
    } else if (event.kind == Kind::Down) {
        if (state.finger && state.finger != event.finger) state.next[event.finger] = event.position;
        if (state.finger) return;
        state.finger = event.finger;
    } else if (state.finger != event.finger) {
        const auto waiting = state.next.find(event.finger);
        if (waiting == state.next.end()) return;
        waiting->second = event.position;
        if (event.kind == Kind::Up) state.next.erase(waiting);
        return;
    }
    // The last way before the finger leaves is a move like any other.
    if (event.kind == Kind::Up && event.position != state.lastPoint) {
        InputEvent move = event;
        move.kind = Kind::Move;
        state.touches.push_back(move);
    }
    const bool left = event.kind == Kind::Up || event.kind == Kind::Cancel;
    state.lastPoint = event.position;
    state.touches.push_back(std::move(event));
    if (!left) return;
    state.finger.reset();
    if (state.next.empty()) return;
    // Two thumbs overlap when they take turns: the other one is already on its way.
    const auto [finger, position] = *state.next.begin();
    state.next.erase(finger);
    PushTouch(state, {.kind = Kind::Down, .position = position, .finger = finger});
}

Component* DraggedAt(Vec2 world) {
    Component* component = Input::TopAt(world);
    while (component && !TakesDrags(*component))
        component = component->Parent();
    return component;
}

// Drops the second half of a double tap. When it moves on, it is no tap and counts from its start.
void DropDoubleTap(State& state) {
    auto& waiting = state.touches;
    while (!waiting.empty()) {
        const InputEvent& event = waiting.front();
        if (!state.keptBack) {
            if (event.kind != Kind::Down || !state.doubleTap.EndsAt(event.position)) return;
            state.keptBack = event.position;
        } else if (event.kind != Kind::Move) {
            state.keptBack.reset();
        } else if ((event.position - *state.keptBack).Length() > DoubleTap::kPlace) {
            state.doubleTap.Forget();
            waiting.push_front({.kind = Kind::Down, .position = *state.keptBack});
            state.keptBack.reset();
            return;
        }
        waiting.pop_front();
    }
}

// The next phase that waits. The moves of a frame are one.
TouchPhase NextPhase(State& state) {
    auto& waiting = state.touches;
    state.path.clear();
    while (!waiting.empty() && waiting.front().kind == Kind::Move) {
        Vec2 point = waiting.front().position;
        waiting.pop_front();
        if (point == state.position) continue;
        state.path.push_back(point);
        state.position = point;
    }
    if (!state.path.empty()) return TouchPhase::Moved;
    if (waiting.empty()) return IsDown(state.phase) ? TouchPhase::Stationary : TouchPhase::None;
    InputEvent event = std::move(waiting.front());
    waiting.pop_front();
    state.path.push_back(event.position);
    state.position = event.position;
    if (event.kind == Kind::Down) return TouchPhase::Began;
    return event.kind == Kind::Up ? TouchPhase::Ended : TouchPhase::Cancelled;
}

const int kEachFrame = World::onInput.Connect([] {
    State& state = Live();
    state.typed.clear();
    state.back = false;
    state.wheel = {};
    for (InputEvent& event : std::exchange(state.others, {})) {
        if (event.kind == Kind::Back) {
            state.back = true;
        } else if (event.kind == Kind::Wheel) {
            state.wheel += event.wheel;
            state.wheelOver = DraggedAt(event.position);
        } else {
            state.typed.push_back(std::move(event));
        }
    }
    state.doubleTap.PassFrame();
    DropDoubleTap(state);
    state.phase = NextPhase(state);
    state.doubleTap.Follow(state.phase, state.position);
    state.press.Follow(state.phase, state.position);
});

}   // namespace

TouchPhase Touch::Phase() {
    return Live().phase;
}
bool Touch::Down() {
    return IsDown(Phase());
}
Vec2 Touch::Position() {
    return Live().position;
}
std::span<const Vec2> Touch::Path() {
    return Live().path;
}

void Input::Push(InputEvent event) {
    onPushed(event);
    State& state = Live();
    bool isTouch = event.kind == Kind::Down || event.kind == Kind::Move || event.kind == Kind::Up ||
                   event.kind == Kind::Cancel;
    if (isTouch) {
        PushTouch(state, std::move(event));
    } else {
        state.others.push_back(std::move(event));
    }
}

bool Input::BackPressed() {
    const State& state = Live();
    return state.back && !(state.cover && state.cover->Active());
}
void Input::HoldBackFor(Component& cover) {
    Live().cover = cover;
}
std::span<const InputEvent> Input::Typed() {
    return Live().typed;
}

Vec2 Input::WheelOver(const Component& component) {
    State& state = Live();
    return state.wheelOver == &component ? state.wheel : Vec2{};
}

void Input::ForgetClick() {
    Live().press.ForgetClick();
}
