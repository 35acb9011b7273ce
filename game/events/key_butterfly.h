#pragma once

#include "engine/core/component.h"

class Picture;
class Plate;
enum class TYPE_BUTTERFLY;

// The key as it lies on its square, on its way to the button, and as it breaks.
class KeyButterfly : public Component {
public:
    Ref<Picture> key;
    Ref<Plate> remaining;   // Other answers that it still waits for.

    void SetKey(TYPE_BUTTERFLY colour);
    void SetRemaining(int answers);
    void FlyToButton(bool bringsGift);   // A second one finds no room, and breaks there.
    void Break();

private:
    Routine Fly(bool bringsGift);
};
