#pragma once

#include <functional>

#include "engine/core/component.h"

class Animator;

// The squirrel that hops over the board. Its picture looks to the left.
class Squirrel : public Component {
public:
    using Task = std::function<void()>;

    // Each lasts `time` seconds, then calls back.
    void SetAnimJump(float time, Task callBack = nullptr);
    void SetAnimBreak(float time, Task callBack = nullptr);   // Scatters its coins, and is gone.
    void SetAnimFly(float time, Task callBack = nullptr);

private:
    void Play(std::string_view trigger, float speed, float time, Task callBack);
};
