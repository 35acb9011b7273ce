#include "engine/core/enum_names.h"
#include "game/shell/dialog_controller.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kDialog{"dialog", "TYPE [SHOW]", [](Stage& stage, const Stage::Words& words) {
                               auto type = EnumFrom<DialogType>(words.at(1));
                               auto show = words.size() < 3 ? DialogShow::REPLACE_CURRENT
                                                            : EnumFrom<DialogShow>(words[2]);
                               if (!type || !show)
                                   throw StageFailure("there is no such dialog, or way to show it");
                               DialogController::instance->ShowDialog(*type, *show);
                               stage.Wait(0.5f);
                           }};

}   // namespace
