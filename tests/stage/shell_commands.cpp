/*
 * Commands for what lies around play: dialogs, deep links and the prompts that open by themselves.
 * Prompts are switched off while the program starts, so that a script isn't disturbed by them
 * until it says `prompts on`.
 */
#include "engine/core/enum_names.h"
#include "engine/core/layout.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/home/deep_link_controller.h"
#include "game/shell/prompts.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kDialog{
    "dialog", "TYPE, or LAYOUT [SHOW]", [](Stage& stage, const Stage::Words& words) {
        auto& dialogs = DialogController::instance;
        // The word is tried as a DialogType first and then as the name of a layout, so a type wins
        // where both exist.
        auto type = EnumFrom<DialogType>(words.at(1));
        // Without SHOW the dialog replaces the current one. A word that is no DialogShow leaves
        // this empty and fails below.
        auto show = words.size() < 3 ? DialogShow::REPLACE_CURRENT : EnumFrom<DialogShow>(words[2]);
        if (!show || !(type || Layouts::Exists(words[1]))) {
            throw StageFailure("there is no such dialog, or way to show it");
        }
        dialogs->ShowDialog(type ? dialogs->GetDialog(*type) : dialogs->GetDialog(words[1]), *show);
        stage.Wait(0.5f);
    }};

const StageCommand kLink{"link", "URL", [](Stage& stage, const Stage::Words& words) {
                             if (!DeepLinkController::instance)
                                 stage.Frames(1);   // The script's first line.
                             DeepLinkController::instance->OnDeepLinkActivated(words.at(1));
                         }};

// Switches prompts off while statics are set up. The variable is there for that assignment alone
// and ends up true.
[[maybe_unused]] const bool kQuiet = !(Prompts::areOn = false);

// Any word but `on` switches them off.
const StageCommand kPrompts{
    "prompts", "on: the game opens introductions, gifts and offers by itself, as for players",
    [](Stage&, const Stage::Words& words) { Prompts::areOn = words.at(1) == "on"; }};

}   // namespace
