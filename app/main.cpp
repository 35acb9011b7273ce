#include <cstdlib>
#include <iostream>

#include "engine/core/scenes.h"
#include "engine/program.h"
#include "platform/content_server.h"
#include "tools/painter/painting.h"

namespace {

std::filesystem::path PlayerFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && *data) return std::filesystem::path(data) / "trelvan";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/trelvan";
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
    Scenes::Load(0);
    program.Run();
}
