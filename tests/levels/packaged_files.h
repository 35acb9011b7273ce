/*
 * Gives a test an empty temporary folder as the root of Resources; the destructor puts the former
 * root back and deletes the folder with its files.
 */
#pragma once

#include <filesystem>
#include <fstream>
#include <string_view>

#include "engine/core/resources.h"

// Resources of a test's own, in place of the game's, until it ends.
class PackagedFiles {
public:
    PackagedFiles() : before_(Resources::Root()) {
        std::filesystem::remove_all(root_);
        Resources::SetRoot(root_);
    }
    ~PackagedFiles() {
        Resources::SetRoot(before_);
        std::filesystem::remove_all(root_);
    }

    void Add(std::string_view path, std::string_view text) const {
        const auto file = root_ / "assets" / path;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }

private:
    const std::filesystem::path before_;
    // The process id keeps tests of other processes out, but two objects in one process would
    // share the folder.
    const std::filesystem::path root_ =
        std::filesystem::temp_directory_path() / Join("trelvan-packaged-", getpid());
};
