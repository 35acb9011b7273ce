#include "game/level_flow/opening.h"

#include "game/level_flow/boosters/booster_bar.h"
#include "game/level_flow/main_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/state/config_controller.h"

namespace {

// One row each, in the order in which they are asked. A dialog that isn't built is never due, and
// leaves no mark: the player meets it once it is.
struct Prompt {
    bool (*isDue)(const MainController& level);
    void (*open)(MainController& level);
};

bool CanOpen(DialogType type) {
    return DialogController::IsBuilt(type) && !DialogController::instance->IsDialogShowing();
}

void Open(DialogType type) {
    DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
}

constexpr Prompt kOpening[] = {
    {[](const MainController& level) { return level.boosters->IsNew(ItemName::FLASH); },
     [](MainController& level) { level.boosters->Introduce(ItemName::FLASH); }},
    {[](const MainController& level) {
         return level.isLastLevel && level.boosters->IsNew(ItemName::PICK_UP);
     },
     [](MainController& level) { level.boosters->Introduce(ItemName::PICK_UP); }},
    {[](const MainController&) {
         return CanOpen(DialogType::LuckySpin) && ConfigController::instance.autoOpenSpinStartMain;
     },
     [](MainController&) {
         ConfigController::instance.autoOpenSpinStartMain = false;
         Open(DialogType::LuckySpin);
     }},
};

}   // namespace

void OpenPrompt(MainController& level) {
    for (const Prompt& prompt : kOpening) {
        if (prompt.isDue(level)) return prompt.open(level);
    }
}
