/*
 * Fills one reusable bubble with an item for each reward that has an amount, sets it on the gift's
 * upper edge and scales it in; closing scales it out and hides it at the end. `isOpen_` changes at
 * once, not when the motion ends, so either call may cut the other's motion short.
 */
#include "game/ui/gift_preview.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/ui/box.h"
#include "engine/ui/plate.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(GiftPreview, Component, goods, tail)

namespace {

constexpr float kComes = 0.3f;   // Seconds.
constexpr float kLeaves = 0.15f;
constexpr float kMargin = 14;   // To the sides of what it stands on.

}   // namespace

void GiftPreview::ShowAbove(const Component& gift, std::span<const Const::Reward> rewards) {
    Sound::Play(Sound::Others::QuestPreview);
    // Children with a fill stay: they belong to the bubble and not to a reward.
    for (Component* old : goods->Children())
        if (old->fill == Fill::None) old->Destroy();
    for (const Const::Reward& reward : rewards) {
        if (reward.amount == 0) continue;
        auto& item = goods->Spawn<Plate>("gift_preview_item");
        item.SetSign(MonoUtils::ChooseMaterial(reward.kind));
        item.SetText(Join(reward.amount));
    }
    const Rect box = gift.WorldArea();
    SetWorldPosition({box.Middle().x, box.Top()});
    isOpen_ = true;
    KillTweens(*this);
    Show();
    // A closing motion that was cut short leaves a smaller scale, and From() takes the present one
    // as its goal.
    scale = {1, 1};
    ScaleTo(*this, 0, kComes).From().With(Ease::OutBack);
}

void GiftPreview::Close() {
    if (!std::exchange(isOpen_, false)) return;
    KillTweens(*this);
    ScaleTo(*this, 0, kLeaves).With(Ease::InQuad).Then([this] { Hide(); });
}

// Near an edge the bubble moves inwards; the tail stays over the gift.
void GiftPreview::Arrange() {
    // With a parent 720 wide and goods of 300, room is 196: a gift at 250 moves the goods by -54.
    const float room = (Parent()->Size().x - goods->PreferredSize().x) / 2 - kMargin;
    const float reach = std::max(room, 0.0f);
    const float middle = position.x + (anchor.x - 0.5f) * Parent()->Size().x;
    goods->position.x = std::clamp(middle, -reach, reach) - middle;
}
