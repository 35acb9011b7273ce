#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string_view>

#include "engine/core/resources.h"
#include "engine/core/to_text.h"

// Resources of a test's own, in place of the game's, until it ends.
class PackagedFiles {
public:
    PackagedFiles() : before_(Resources::Root()) {
        std::filesystem::create_directories(root_);
        Resources::SetRoot(root_);
    }
    ~PackagedFiles() {
        Resources::SetRoot(before_);
        std::filesystem::remove_all(root_);
    }

    // By a path like those of the repository: "assets/icons/coin.png".
    void Add(std::string_view path, std::string_view bytes) const {
        const auto file = root_ / path;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file, std::ios::binary) << bytes;
    }

private:
    static inline int count_ = 0;

    const std::filesystem::path before_;
    const std::filesystem::path root_ =
        std::filesystem::temp_directory_path() / Join("trelvan-packaged-", getpid(), "-", ++count_);
};
