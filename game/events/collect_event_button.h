#pragma once

#include "engine/core/component.h"

// Attached to the button of the keys' gift, on the play screen: it counts down, then calls. The
// sign against short words, whose place it takes, steps up meanwhile.
class CollectEventButton : public Behaviour {
public:
    static inline Ref<CollectEventButton> instance;

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;

    void Await();     // A key is on its way: what it brings comes with it.
    void Receive();   // It is here.

private:
    void Update();
    void Introduce();
    static void WithholdSign(bool withheld);

    bool awaits_ = false;
    bool introduces_ = false;
};
