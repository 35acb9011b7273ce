#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"

class ButterflyMove;

// The butterflies of one garden. Each has a place of its own: on something that the habitat offers,
// or in the air. None lies under a button. It fills the screen.
class ButterflyControl : public Component {
public:
    void Init(int garden);
    void SetPointMove(int habitat);   // Its level offers more to sit on.

    // After hatching and merging: who merged leaves, who is new comes from that place on the
    // screen, where it was shown so large.
    void Match(Vec2 world, float shownSize);
    void MoveWithNearPoints(Vec2 world);   // Calls some of them there.
    void OnNameButterInGarden();           // Names have changed.

    const std::vector<Vec2>& Points() const { return points_; }

private:
    ButterflyMove& AddButterfly(int type, int size);
    std::vector<ButterflyMove*> Butterflies() const;
    int GetPointMove() const;   // A free one, while there is any.
    bool IsFree(int point) const;
    void Send(ButterflyMove& butterfly, int point, float seconds);
    void Wander(ButterflyMove& butterfly);   // Some flights, then a rest.

    int garden_ = 0;
    std::vector<Vec2> points_;   // From the middle of the screen.
    std::vector<Ref<ButterflyMove>> butterflies_;
};
