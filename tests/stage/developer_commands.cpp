/*
 * Switches the auto-player through the shared configuration; any word but "on" turns it off, and a
 * missing one throws.
 */
#include "game/state/config_controller.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kAutoPlay{"autoplay",
                             "on: the auto-player plays each board from the next scene on",
                             [](Stage&, const Stage::Words& words) {
                                 ConfigController::instance.autoPlay = words.at(1) == "on";
                             }};

}   // namespace
