#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/draw/image.h"
#include "engine/program.h"

// Ends a script: what was expected, and what stood there.
struct StageFailure : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Plays the real game by a script, on made-up time, without a window or in one that nobody sees.
class Stage {
public:
    using Words = std::vector<std::string>;

    explicit Stage(Program& program) : program_(program) {}

    // One line of a script. False when it says to quit.
    bool Do(const std::string& line);

    void Frames(int count);
    void Wait(float seconds);

    // The shown component of that name or path ("panel/title"); fails when there is none.
    Component& Find(const std::string& node);
    void Tap(const std::string& node);           // Fails when something lies over it.
    void Touch(const std::vector<Vec2>& path);   // Pixels; one point a frame.
    // What is seen in the next frame. In a window it fails where that shows something else than a
    // drawing of the whole screen.
    Image Look();

    int drawsEach = 1;   // Frames, where there is a window: sparing some saves time.

    // Features add commands of their own: `static StageCommand swipe{"swipe", ...};`
    struct Command {
        Command(std::string name, std::string usage, std::function<void(Stage&, const Words&)> run);
        std::string name, usage;
        std::function<void(Stage&, const Words&)> run;
    };

private:
    Program& program_;
};
using StageCommand = Stage::Command;
