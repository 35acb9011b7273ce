#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/resources.h"

// Whole files in the player's data folder. Names are paths below it; absolute paths stay as they
// are. Failures are logged here. May be called from worker threads.
class Files {
public:
    // None for what is no plain file, or larger than any that the game can use.
    static std::optional<std::string> Read(const std::filesystem::path& name,
                                           uintmax_t mostBytes = kLargestFile);
    // The old content stays whole until the new one is safely on the disk.
    static bool Write(const std::filesystem::path& name, std::string_view bytes);
    // For what may be lost, such as a log: quick, and no word of a failure.
    static void Append(const std::filesystem::path& name, std::string_view bytes);
    static bool Delete(const std::filesystem::path& name);   // Also a folder with all it holds.
    static bool Exists(const std::filesystem::path& name);
    static std::vector<std::string> List(const std::filesystem::path& folder = {});   // Sorted.

    // Keeps a folder to this run until it ends: two would undo each other's changes. False when
    // another run still has it after so many seconds.
    static bool Claim(const std::filesystem::path& folder, double patience);
    static void LetGo();   // As the last step of a run: the next one may begin in this process.

    static std::filesystem::path Data();
    static void SetData(std::filesystem::path folder);   // Before anything else reads it.
    static std::filesystem::path PathOf(const std::filesystem::path& name) { return Data() / name; }
};
