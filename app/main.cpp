#include <SDL.h>   // Phones begin elsewhere, and call `main`.

#include <iostream>

#include "engine/core/scenes.h"
#include "engine/program.h"
#include "platform/content_server.h"
#include "tools/painter/painting.h"

namespace {

// Where the system wants it: on Debian ~/.local/share/trelvan.
std::filesystem::path PlayerFolder() {
    char* const found = SDL_GetPrefPath("", "trelvan");
    const std::filesystem::path folder = found ? found : "trelvan/";
    SDL_free(found);
    return folder.parent_path();   // It ends with a slash.
}

}   // namespace

int main(int count, char** words) {
    ProgramOptions options;
    options.data = PlayerFolder();
    for (int i = 1; i < count; ++i) {
        std::string word = words[i];
        if (!word.starts_with('-')) {
            options.link = word;   // A broken one doesn't keep the game shut.
        } else if (word == "--data" && i + 1 < count) {
            options.data = words[++i];
        } else if (word == "--offline") {
            options.offline = true;
        } else {
            std::cerr << "trelvan [--data DIR] [--offline] [LINK]\n";
            return 2;
        }
    }
    const Program::Claimed claimed = Program::Claim(options);
    if (claimed == Program::Claimed::LinkHandedOver) return 0;
    if (claimed == Program::Claimed::No) {
        std::cerr << "The game is open already.\n";
        return 1;
    }
    options.world = std::filesystem::absolute(options.data).parent_path() / "trelvan-world.db";
    platform::LocalContent().make = Painting::Served;
    Program program(options);
    if (Program::Quitting()) {
        std::cerr << "There is no screen that the game could be seen on.\n";
        return 1;
    }
    Scenes::Load(0);
    program.Run();
    return 0;   // Here `main` may be a function like any other.
}
