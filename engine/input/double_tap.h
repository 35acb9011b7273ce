#pragma once

#include "engine/core/component.h"
#include "engine/input/touch.h"

// Tells the second half of a double tap from a tap that is meant: when the first half has changed
// what lies under the finger, nobody has seen yet what the second one would touch.
class DoubleTap {
public:
    static constexpr double kSeconds = 0.45;   // Between its halves.
    static constexpr float kPlace = 44;   // Canvas units between its halves. Buttons are 88 wide.

    void PassFrame();
    void Follow(TouchPhase phase, Vec2 position);   // Before anybody hears of it.
    void Forget();

    // Whether a finger that comes down here now only ends a double tap.
    bool EndsAt(Vec2 position) const;

private:
    struct Tap {
        Vec2 position;
        Ref<Component> touched;
        bool onNothing = false;   // `touched` may have gone since.
    };

    static bool IsStillAt(Vec2 position, const Tap& tap);

    std::optional<Tap> now_;   // The finger that is down, as long as it may be a tap.
    std::optional<Tap> last_;
    double lastFrame_ = 0;   // Real time.
    double since_ = 0;       // Seconds since the last tap, of which a player saw something.
};
