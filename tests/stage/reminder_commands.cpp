/*
 * Pauses the world, prints the reminders file as it stands then, or `none`, and resumes. The file
 * must be read between the two, while the game takes itself to be left.
 */
#include <iostream>

#include "engine/core/world.h"
#include "engine/store/files.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kReminders{"reminders", "those that the game would plan if it were left now",
                              [](Stage&, const Stage::Words&) {
                                  World::Current()->Pause();
                                  std::cout << Files::Read("reminders.json").value_or("none\n");
                                  World::Current()->Resume();
                              }};

}   // namespace
