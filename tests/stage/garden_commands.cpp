/*
 * Begins the garden's week before adding the cocoons, so that the number counts for the present
 * week.
 */
#include "game/garden/butterflies_garden_controller.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kCocoons{
    "cocoons", "N: that many for this week's garden, as boards bring them",
    [](Stage&, const Stage::Words& words) {
        ButterfliesGardenController::BeginWeek();
        ButterfliesGardenController::UpdateCocoonCollect(std::stoi(words.at(1)));
    }};

}   // namespace
