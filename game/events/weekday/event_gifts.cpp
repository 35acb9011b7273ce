/*
 * Lays a day's gifts out in one evenly spaced row and draws each by its place against `next`:
 * earlier ones faded with their mark, that one with a band, later ones in the soft colour. Gift
 * components are spawned on demand and kept, so a repeated `Show` only repaints them.
 */
#include "game/events/weekday/event_gifts.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/ui/colors.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(EventGifts, Component)

namespace {

constexpr float kEdge = 6;       // Of the slip, at both ends.
constexpr float kTaken = 0.4f;   // Alpha.

}   // namespace

void EventGifts::Show(std::span<const Const::EventStep> steps, int next) {
    const float width = (size.x - 2 * kEdge) / static_cast<float>(steps.size());
    while (gifts_.size() < steps.size())
        gifts_.push_back(Spawn("event_gift"));
    for (int i = 0; i < static_cast<int>(steps.size()); ++i) {
        const Const::Reward& reward = steps[i].reward;
        Component& gift = *gifts_[i];
        // Middle of the slot, measured from the middle of the slip: with a width of 312 and three
        // steps a slot is 100 wide, and the middles are -100, 0 and 100.
        gift.position.x = kEdge - size.x / 2 + width * (static_cast<float>(i) + 0.5f);
        gift.Find("band")->SetActive(i == next);
        auto& picture = *gift.Find<Picture>("reward");
        picture.SetPicture(reward.kind == VirtualCurrencyNameType::COIN
                               ? "icons/coin"
                               : MonoUtils::ChooseMaterial(reward.kind));
        picture.alpha = i < next ? kTaken : 1;
        auto& amount = *gift.Find<Label>("amount");
        amount.SetText(Join(reward.amount));
        amount.color = i == next ? Colors::Ink : Colors::Soft;
        amount.SetActive(i >= next);
        gift.Find("taken")->SetActive(i < next);
    }
}
