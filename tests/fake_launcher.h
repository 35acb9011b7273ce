#pragma once

#include <map>

#include "engine/core/worker.h"
#include "platform/services.h"

// A computer's other programs, in use as long as this lives. None really starts.
struct FakeLauncher : platform::Launcher {
    FakeLauncher() = default;
    ~FakeLauncher() override { platform::services.launcher = before; }

    bool Has(const std::string& program) const override { return programs.contains(program); }
    void Ask(std::vector<std::string> command,
             std::function<void(platform::ProgramEnd)> done) override {
        const auto found = programs.find(command.front());
        Worker::Post([done, end = found == programs.end() ? platform::ProgramEnd{}
                                                          : found->second] { done(end); });
    }
    void Open(const std::string& address, std::function<void(bool)> done) override {
        opened.push_back(address);
        Worker::Post([done, opens = opens] { done(opens); });
    }

    std::map<std::string, platform::ProgramEnd> programs;   // What is installed, and answers.
    std::vector<std::string> opened;
    bool opens = true;   // Something is there for each address.
    platform::Launcher* const before = std::exchange(platform::services.launcher, this);
};
