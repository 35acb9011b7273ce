/*
 * Ends an icon's flight: it shrinks with a sound, the ticket is settled before `credited` runs,
 * and `landed` follows just before the icon is destroyed.
 */
#include "game/ui/effects/gold_fly.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/state/currency_controller.h"
#include "game/ui/sound.h"

SCENE_CLASS(GoldFly, Component, picture)

void GoldFly::OnMoveComplete() {
    ScaleTo(*this, 0, 0.15f);
    Sound::Play(Sound::Others::CoinMove);
    After(0.2f, [this] {
        if (landed) landed();
    });
    DestroyAfter(0.25f);
    if (ticket) CurrencyController::Settle(ticket);
    if (credited) credited();
}
