#include <SDL_misc.h>

#include "engine/core/worker.h"
#include "platform/launcher.h"

namespace platform {

namespace {

// Another program can't be started there; the system itself opens addresses.
class Phone : public Launcher {
public:
    bool Has(const std::string&) const override { return false; }

    void Ask(std::vector<std::string>, std::function<void(ProgramEnd)> done) override {
        Worker::Post([done] { done({}); });
    }

    void Open(const std::string& address, std::function<void(bool)> done) override {
        Worker::Post([done, opened = SDL_OpenURL(address.c_str()) == 0] { done(opened); });
    }
};

}   // namespace

Launcher& LocalLauncher() {
    static Phone launcher;
    return launcher;
}

}   // namespace platform
