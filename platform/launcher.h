#pragma once

#include <functional>
#include <string>
#include <vector>

namespace platform {

// How a program ended.
struct ProgramEnd {
    int status = -1;      // Its exit status; -1 when it couldn't be started, or was ended.
    std::string output;   // What it wrote, without the last line feed.

    bool Good() const { return status == 0; }
};

// Starts other programs of the computer. No shell reads the words, so each arrives as it is.
class Launcher {
public:
    virtual ~Launcher() = default;

    virtual bool Has(const std::string& program) const = 0;
    // For one that answers, such as a file dialog. It ends with the game.
    virtual void Ask(std::vector<std::string> command, std::function<void(ProgramEnd)> done) = 0;
    // Whatever the system has for this address: the browser, the mail program. It stays.
    virtual void Open(const std::string& address, std::function<void(bool opened)> done) = 0;
};

Launcher& LocalLauncher();

}   // namespace platform
