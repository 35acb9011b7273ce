/*
 * Finds the current host, or falls back to a quiet one, and gives the base answers on idleness and
 * language.
 */
#include "game/play/play_host.h"

#include "engine/input/touch.h"
#include "game/shell/dialog_controller.h"
#include "game/state/cutils_play.h"

PlayHost& PlayHost::Current() {
    if (!current_) {
        static PlayHost quiet;
        // The static is constructed only once, so after another host has gone this line makes it
        // current again.
        current_ = &quiet;
    }
    return *current_;
}

RoutineWait PlayHost::Quiet() {
    return Until([] { return Current().IsQuiet(); });
}

bool PlayHost::IsQuiet() const {
    const auto& dialogs = DialogController::instance;
    return !Touch::Down() && (!dialogs || dialogs->HasRoom());
}

int PlayHost::LevelLanguage() const {
    return CUtils::GetIDLanguage();
}
