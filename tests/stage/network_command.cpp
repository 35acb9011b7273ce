/*
 * Switches the game's network during a script: "off" cuts it, any other word restores it.
 */
#include "engine/net/http.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kNetwork{"network", "on|off", [](Stage&, const Stage::Words& words) {
                                Http::offline = words.at(1) == "off";
                            }};

}   // namespace
