#include "game/play/play_host.h"

PlayHost& PlayHost::Current() {
    if (!current_) {
        static PlayHost quiet;
        current_ = &quiet;
    }
    return *current_;
}
