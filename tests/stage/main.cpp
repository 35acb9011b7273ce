/*
 * Plays the game from a text script and tells the outcome by its exit code: 0 when the script ran,
 * 1 when a step or the start failed, 2 for bad arguments or a missing script. The command line
 * becomes options first, then the folder for the player's data is settled, and only then is the
 * program built, with the stage on top of it. Lines go to the stage one at a time until they run
 * out, one ends the script, or one fails.
 */
#include <cstring>
#include <fstream>
#include <iostream>

#include "engine/core/scenes.h"
#include "platform/ads.h"
#include "platform/content_server.h"
#include "platform/settings.h"
#include "tests/stage/stage.h"
#include "tools/painter/painting.h"

namespace {

constexpr const char* kUsage =
    "stage [--data DIR] [--size WxH] [--now 2026-12-22T10:00:00] [--seed N] [--language en|fr|de]\n"
    "      [--insets LEFT,TOP,RIGHT,BOTTOM] [--offline] [--world FILE|ADDRESS]\n"
    "      [--window plain|card] [SCRIPT]\n"
    "Plays the game by a script, from a file or standard input. docs/stage.md has the commands.\n";

struct Arguments {
    ProgramOptions options;
    std::string script;
    bool ownData = false;   // Made for this run, and removed after it.
};

// One that nobody sees, drawn in the way of a machine with a graphics card or without.
bool OpenWindow(std::string_view way, ProgramOptions& options) {
    if (way != "plain" && way != "card") return false;
    options.window = options.rehearses = true;
    // SDL reads these when it starts, so they must be set before the program is built. The last
    // argument, 1, replaces what the caller's environment holds.
    setenv("SDL_VIDEODRIVER", way == "card" ? "offscreen" : "dummy", 1);
    setenv("SDL_RENDER_DRIVER", way == "card" ? "opengl" : "software", 1);
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);   // Else Ctrl-C and `timeout` don't end it.
    return true;
}

// False stands for arguments that can't be used, and main answers it with the usage text. A word
// without dashes is the script, and the last such word counts.
bool Read(int count, char** words, Arguments& out) {
    // Without other wishes there is no window, and the seed is fixed so that chance takes the same
    // course in each run.
    out.options.window = false;
    out.options.seed = 1;
    for (int i = 1; i < count; ++i) {
        std::string word = words[i];
        if (!word.starts_with("--")) {
            out.script = word;
            continue;
        }
        // The one option without a value, so it has to be handled before the next word is taken as
        // one.
        if (word == "--offline") {
            out.options.offline = true;
            continue;
        }
        if (i + 1 >= count) return false;
        std::string value = words[++i];
        if (word == "--data") {
            out.options.data = value;
        } else if (word == "--world") {
            const bool isAddress = value.find("://") != std::string::npos;
            if (isAddress && platform::OnlineServer(value).empty()) return false;
            if (isAddress)
                out.options.server = value;
            else
                out.options.world = value;
        } else if (word == "--window") {
            if (!OpenWindow(value, out.options)) return false;
        } else if (word == "--size") {
            int width = 0, height = 0;
            // Both numbers must be read: "720x1280" gives 2 and passes, "720" gives 1 and is
            // refused.
            if (std::sscanf(value.c_str(), "%dx%d", &width, &height) != 2) return false;
            out.options.pixels = {static_cast<float>(width), static_cast<float>(height)};
        } else if (word == "--insets") {
            Sides& sides = out.options.insets;
            if (std::sscanf(value.c_str(), "%f,%f,%f,%f", &sides.left, &sides.top, &sides.right,
                            &sides.bottom) != 4)
                return false;
        } else if (word == "--now") {
            auto now = DateTime::Parse(value, "yyyy-MM-ddTHH:mm:ss");
            if (!now) return false;
            out.options.now = *now;
        } else if (word == "--seed") {
            out.options.seed = std::strtoull(value.c_str(), nullptr, 10);
        } else if (word == "--language") {
            out.options.language = value;
        } else {
            return false;
        }
    }
    return true;
}

// The program and the stage are locals here, so both are gone by the time main removes the data
// folder.
int Play(std::istream& script, const ProgramOptions& options) {
    platform::LocalContent().make = Painting::Served;
    platform::LocalAds().SetNext(platform::LocalAdService::Next::DontLoad);
    Program program(options);
    if (Program::Quitting()) return 1;   // There is no window.
    Stage stage(program);
    Scenes::Load(0);   // As in the game, unless the script begins with another one.
    std::string line;
    // Every line counts, from 1, so the number in a failure message is the one an editor shows.
    for (int number = 1; std::getline(script, line); ++number) {
        try {
            // False ends the script early, and that is still a success.
            if (!stage.Do(line)) break;
        } catch (const StageFailure& failure) {
            std::cerr << "line " << number << ": " << line << "\n    " << failure.what() << '\n';
            return 1;
        }
    }
    return 0;
}

}   // namespace

int main(int count, char** words) {
    Arguments arguments;
    if (!Read(count, words, arguments)) {
        std::cerr << kUsage;
        return 2;
    }
    if (arguments.options.data.empty()) {
        // mkdtemp writes the name it chose over the X's, so this must be an array of its own and
        // not a pointer to a literal.
        char folder[] = "/tmp/trelvan-stage-XXXXXX";
        if (!mkdtemp(folder)) {
            std::cerr << "no folder for the player's data: " << std::strerror(errno) << '\n';
            return 1;
        }
        arguments.options.data = folder;
        arguments.ownData = true;
    }
    std::ifstream file(arguments.script);
    // An empty name also leaves the stream unopened, but then the script comes from standard
    // input.
    if (!arguments.script.empty() && !file) {
        std::cerr << arguments.script << ": no such file\n";
        return 2;
    }
    int result = Play(arguments.script.empty() ? std::cin : file, arguments.options);
    if (arguments.ownData) std::filesystem::remove_all(arguments.options.data);
    return result;
}
