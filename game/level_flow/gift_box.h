#pragma once

#include "engine/core/component.h"

class Picture;

// A wrapped gift that opens: the lid flies off, and coins spring out.
class GiftBox : public Component {
public:
    Ref<Picture> rays;
    Ref<Component> coins;   // Behind the front.
    Ref<Component> lid;

    void ComeFrom(Vec2 world);   // From a small one there.
    Routine Open();              // When it has come. Done when the coins are out.
    void Empty();                // The coins are elsewhere now, and it leaves with them.

private:
    bool isEmpty_ = false;
};
