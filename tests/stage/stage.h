#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/program.h"

// Ends a script: what was expected, and what stood there.
struct StageFailure : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Plays the real game by a script, without a window, on made-up time.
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
    void Shot(const std::string& file);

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
