/*
 * Fills one row of the collection with a living butterfly's picture, name and stars.
 */
#include "game/garden/butter_item.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_figure.h"
#include "game/garden/butterfly_move.h"

SCENE_CLASS(ButterItem, Component, butter, nameButter, star, editButton)

void ButterItem::Init(int garden, int type, int tier) {
    butter->SetKind(garden, type);
    butter->size = butter->size * ButterflyMove::kSizes[tier];
    nameButter->SetText(ButterfliesGardenController::GetName(type, garden));
    ShowStars(*star, tier);
    // Large ones alone can be renamed; ButterflyControl likewise shows own names for tier 2 only.
    editButton->SetActive(tier == 2);
}
