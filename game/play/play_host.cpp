#include "game/play/play_host.h"

#include "game/state/cutils_play.h"

PlayHost& PlayHost::Current() {
    if (!current_) {
        static PlayHost quiet;
        current_ = &quiet;
    }
    return *current_;
}

int PlayHost::LevelLanguage() const {
    return CUtils::GetIDLanguage();
}
