/*
 * Fills one entry of the collection: a kind that was met shows its figure and name, another its
 * unseen shape and a question mark.
 */
#include "game/garden/collected_butterfly.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_figure.h"

SCENE_CLASS(CollectedButterfly, Component, known, missing, shape, figure, star, nameButter)

void CollectedButterfly::Init(int garden, int type, int prize, bool isMet) {
    known->SetActive(isMet);
    missing->SetActive(!isMet);
    figure->SetActive(isMet);
    figure->SetKind(garden, type);
    shape->SetActive(!isMet);
    // Both numbers count from 0, the pictures from 1: garden 0 and type 2 give
    // "butterflies/unseen_1_3".
    shape->SetPicture(Join("butterflies/unseen_", garden + 1, '_', type + 1));
    star->SetActive(prize > 0);
    star->SetPicture(isMet ? "icons/star" : "icons/star_empty");
    nameButter->SetText(isMet ? ButterfliesGardenController::GetDefaultName(type, garden) : "?");
}
