#include "engine/program.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/core/scene_class.h"
#include "tests/test_game.h"

namespace {

class Sleeper : public Component {
public:
    void OnPause() override { ++pauses; }
    void OnResume() override { ++resumes; }

    int pauses = 0;
    int resumes = 0;
};

SCENE_CLASS(Sleeper, Component)

void Happens(SDL_EventType type, Uint8 toWindow = 0) {
    SDL_Event event{};
    event.type = type;
    event.window.event = toWindow;
    SDL_PushEvent(&event);
}

}   // namespace

// A phone may end the game right after it has sent it to the background.
TEST(Program, RestsBeforeItAsksForTheNextEvent) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    const TestDevice device;
    {
        Program program({.data = device.Data(), .offline = true});
        EXPECT_TRUE(SDL_IsScreenSaverEnabled());   // A phone left lying goes dark.
        auto& sleeper = World::Current()->Root().Add<Sleeper>();
        Happens(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MINIMIZED);
        EXPECT_EQ(sleeper.pauses, 1);
        Happens(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);
        Happens(SDL_QUIT);
        program.Run();
        EXPECT_EQ(sleeper.resumes, 1);
        EXPECT_EQ(sleeper.pauses, 2);   // It ends in sight.
    }
    SDL_Quit();
    Http::offline = false;
}
