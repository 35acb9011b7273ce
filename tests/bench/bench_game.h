/*
 * Runs the program frame by frame for a benchmark, with a fixed date and seed so that runs are
 * alike.
 */
#pragma once

#include <unistd.h>

#include "engine/core/to_text.h"
#include "engine/program.h"
#include "engine/store/files.h"

// The whole game without a window. Its player is new, and forgotten afterwards.
class BenchGame {
public:
    explicit BenchGame(DateTime now = DateTime::Of(2026, 12, 22, 10))
        : program_({.data = folder_, .window = false, .now = now, .seed = 1}) {}
    ~BenchGame() { Files::Delete(folder_); }

    void Frame() {
        program_.Frame(1.0 / 60);
        program_.EndFrame();
    }
    void DrawnFrame() {
        program_.Frame(1.0 / 60);
        program_.Draw();
        program_.EndFrame();
    }
    void Wait(int frames) {
        for (int i = 0; i < frames; ++i)
            Frame();
    }

private:
    // Must stand before program_, whose initializer uses it. The process number keeps two runs at
    // once apart.
    const std::filesystem::path folder_ =
        std::filesystem::temp_directory_path() / Join("trelvan-bench-", getpid());
    Program program_;
};
