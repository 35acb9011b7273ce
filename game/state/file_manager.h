#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>

// Whole files beside the main thread. The answers come on the main thread, in a later frame; wrap
// them in `IfAlive` of who waits. Failures are logged.
class FileManager {
public:
    // The old content stays whole until the new one is on the disk.
    static void WriteFile(std::filesystem::path file, std::string bytes,
                          std::function<void(bool written)> done = nullptr);
    // None for a missing file and for one that cannot be read.
    static void ReadFile(std::filesystem::path file,
                         std::function<void(std::optional<std::string> bytes)> done);
};
