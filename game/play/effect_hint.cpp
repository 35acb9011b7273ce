/*
 * Two flying effects: a letter on a square that goes to its cell, and one for an extra word that
 * goes to a target. Each is spawned from a layout, runs as a routine and destroys itself. The
 * waits match the lengths of the movements, so changing one means changing the other.
 */
#include "game/play/effect_hint.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/play/cell.h"
#include "game/play/letter_look.h"
#include "game/play/play_host.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(EffectHint, Component, image, square, letter)

namespace {

constexpr float kRise = 150;
constexpr float kOfCell = 0.8f;         // Its size against the square's.
constexpr float kTrailSeconds = 0.3f;   // What it leaves behind is seen so long.

}   // namespace

EffectHint& EffectHint::Make(std::string_view layout, Vec2 from) {
    EffectHint& effect = MonoUtils::Scene().Spawn<EffectHint>(layout);
    effect.SetWorldPosition(from);
    return effect;
}

void EffectHint::Init(Vec2 from, Cell& cell) {
    EffectHint& effect = Make("effect_hint", from);
    const Color filled = PlayHost::Current().FilledCell();
    effect.scale = cell.scale * kOfCell;
    effect.square->color = filled;
    LetterLook::ShowOnSquare(*effect.letter, cell.Data().letter, effect.size.x, filled);
    effect.Run(effect.FlyToCell(cell));
}

// The cell may vanish during a wait, so the reference is checked after each one.
Routine EffectHint::FlyToCell(Ref<Cell> cell) {
    ScaleTo(*this, scale * 0.4f, 0.2f).From().With(Ease::OutBack);
    MoveTo(*this, position + Vec2{0, kRise}, 0.2f);
    // Growing and rising take 0.2 seconds; the rest is a short stop before the flight.
    co_await Seconds(0.3f);
    if (cell) MonoUtils::MoveCurve(*this, cell->WorldPosition(), 0.2f, nullptr, 0.5f);
    co_await Seconds(0.2f);
    // The cell gets the scale the effect arrived with, to go on from the same size.
    if (cell) cell->EffectHintShowDone(kOfCell);
    image->Hide();   // The square goes on from here.
    DestroyAfter(kTrailSeconds);
}

void EffectHint::StartEffectExtraWord(Vec2 from, Component& target, std::function<void()> arrived) {
    EffectHint& effect = Make("effect_word", from);
    effect.Run(effect.FlyToJar(target, std::move(arrived)));
}

Routine EffectHint::FlyToJar(Ref<Component> target, std::function<void()> arrived) {
    ScaleTo(*this, 0, 0.3f).From().With(Ease::OutBack);
    co_await Seconds(0.3f);
    if (target) MonoUtils::MoveCurve(*this, target->WorldPosition(), 0.5f, nullptr, -1);
    co_await Seconds(0.5f);
    if (target) ScaleTo(*target, target->scale * 1.1f, 0.2f).Repeat(2, true);
    // Called even if the target is gone, so what the caller does on arrival isn't lost.
    if (arrived) arrived();
    FadeTo(*image, 0, 0.15f);
    DestroyAfter(kTrailSeconds);
}
