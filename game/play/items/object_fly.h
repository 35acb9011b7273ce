#pragma once

#include "engine/core/component.h"
#include "game/ui/effects/moveable_object.h"

enum class ObjectFlyType {
    NONE,
    GOLD_TO_CELL,
    BEE,
    SQUIRREL,
    PUMPKIN,
    JIGSAW,
    ACORN,
    CANDY,
    BUTTERFLYWORD
};

// Attached to what flies over a play screen, it knows what follows from the landing. The kinds that
// it doesn't know stay where they land; whoever sent them goes on.
//     auto& coin = MonoUtils::MoveCurve("coin_to_cell", &board, {.from = ..., .to = ...});
//     coin.Get<ObjectFly>()->ObjTransfer = cell;
class ObjectFly : public Behaviour, public IMoveableObject {
public:
    ObjectFlyType objectFlyType = ObjectFlyType::NONE;
    int Gold = 0;                 // What it is worth, in its own kind.
    Ref<Component> ObjTransfer;   // The square that a coin flies to.

    void OnStart() override;
    void OnMoveComplete() override;

private:
    void Vanish();
    void PulseAndVanish();
};
