#pragma once

#include <functional>

#include "engine/core/component.h"
#include "engine/draw/texture.h"

class Animator;
class Picture;

// The squirrel that hops over the board. The butterfly with the key moves by the same clips. Its
// picture looks to the left.
class Squirrel : public Component {
public:
    using Task = std::function<void()>;

    Ref<Picture> imgKeyDark;   // Only the butterfly has a key.
    Ref<Picture> imgKeyLight;

    void SetImg(PicturePath dark, PicturePath light);

    // Each lasts `time` seconds, then calls back.
    void SetAnimJump(float time, Task callBack = nullptr);
    void SetAnimBreak(float time, Task callBack = nullptr);   // Scatters its coins, and is gone.
    void SetAnimFly(float time, Task callBack, bool isBTF);

private:
    void Play(std::string_view trigger, float speed, float time, Task callBack);
};
