#pragma once

#include <unistd.h>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/net/http.h"
#include "engine/store/files.h"
#include "engine/store/preference_store.h"
#include "game/locale/language_control.h"
#include "game/shell/prompts.h"
#include "game/state/config_controller.h"
#include "platform/ads.h"
#include "platform/content_server.h"

// While it lives, no dialog opens by itself.
struct NoPrompts {
    NoPrompts() { Prompts::areOn = false; }
    ~NoPrompts() { Prompts::areOn = true; }
};

// An empty screen on made-up time, for tests of real components: no window, no sleeping. The player
// is new, and what is saved goes to a folder that ends with the stage.
class TestStage {
public:
    explicit TestStage(DateTime now = DateTime::Of(2026, 12, 22, 10)) {
        Clock::SetVirtual(now);
        Random::Seed(1);
        platform::LocalContent().offline = true;   // Landscapes take their time.
        platform::LocalAds().SetNext(platform::LocalAdService::Next::DontLoad);
        Files::SetData(std::filesystem::temp_directory_path() / Join("trelvan-test-", getpid()));
        ForgetPlayer();
        world_ = std::make_unique<World>();
    }
    ~TestStage() {
        world_.reset();
        ForgetPlayer();
    }

    template <class T = Component>
    T& Open(std::string_view layout) {
        return world_->Root().Spawn<T>(layout);
    }
    template <class T = Component>
    T& Add(std::string_view name = {}) {
        return world_->Root().Add<T>(name);
    }

    void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            world_->Frame(1.0 / 60);
            world_->EndFrame();
        }
    }
    // Whole frames of a sixtieth, until that time has passed.
    void Step(float seconds) {
        double end = Clock::RealTime() + seconds - 1e-6;
        while (Clock::RealTime() < end)
            Frames(1);
    }

    World& TheWorld() { return *world_; }

private:
    static void ForgetPlayer() {
        CPlayerPrefs::Close();
        Files::Delete(Files::Data());
        ConfigController::instance = {};
        LanguageControl::instance = {};
        Http::offline = false;
    }

    std::unique_ptr<World> world_;
};
