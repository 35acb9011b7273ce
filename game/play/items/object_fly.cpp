/*
 * Decides what happens when a flying object lands. `OnMoveComplete` chooses by kind: some change
 * the board or a counter, then the object shrinks away or pulses before it is destroyed.
 */
#include "game/play/items/object_fly.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/play/cell.h"
#include "game/play/play_host.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/ui/sound.h"

SCENE_CLASS(ObjectFly, Behaviour, objectFlyType, Gold)

void ObjectFly::OnStart() {
    if (objectFlyType == ObjectFlyType::BUTTERFLYWORD) Owner().Raise(Layer::EffectOnDialog, 0);
}

void ObjectFly::OnMoveComplete() {
    switch (objectFlyType) {
        case ObjectFlyType::GOLD_TO_CELL:
            // The cell may be gone or already shown by the time the coin lands; then it stays as
            // it is and the coin still vanishes.
            if (auto* cell = dynamic_cast<Cell*>(ObjTransfer.Get()); cell && !cell->IsShown())
                cell->InitState(TypeCell::GOLD_SQUIRREL);
            return Vanish();
        case ObjectFlyType::NONE:
            return Vanish();
        case ObjectFlyType::ACORN:
            PlayHost::Current().AddAcorn(Gold);
            return PulseAndVanish();
        case ObjectFlyType::BUTTERFLYWORD:
            if (DialogController::instance &&
                DialogController::instance->IsDialogShowing(DialogType::ButterflyGardenDialog))
                Sound::Play(Sound::Others::CoinMove);
            return PulseAndVanish();
        default:
            return;
    }
}

void ObjectFly::Vanish() {
    // The shrinking and the delayed destruction take the same 0.15 seconds and must be changed
    // together.
    ScaleTo(Owner(), 0, 0.15f);
    Sound::Play(Sound::Others::CoinMove);
    Owner().DestroyAfter(0.15f);
}

void ObjectFly::PulseAndVanish() {
    const Vec2 size = Owner().scale;
    ScaleTo(Owner(), size * 1.1f, 0.1f).With(Ease::Linear).Then([this, size] {
        ScaleTo(Owner(), size, 0.1f).With(Ease::Linear);
        // Counted from the end of the swelling, so the object lives 0.25 seconds after landing:
        // 0.1 growing, 0.1 shrinking back and 0.05 at rest.
        Owner().DestroyAfter(0.15f);
    });
}
