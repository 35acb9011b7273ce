#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What the game ships with, found by path without its ending: "sounds/effects/hint". The build
// makes some of it; the rest lies below `assets`, and layouts beside their classes.
class Resources {
public:
    // The file of that path with one of the endings, such as {".png", ".jpg"}.
    static std::optional<std::filesystem::path> Find(
        std::string_view path, std::initializer_list<std::string_view> endings);
    static std::optional<std::string> Text(std::string_view path);   // .txt .json .tsv .csv
    // The rows of a .tsv below its columns' names. Missing cells are empty; none without a file.
    using Row = std::vector<std::string>;
    static std::vector<Row> Table(std::string_view path, size_t columns);

    static const std::filesystem::path& Root();   // The folder that holds assets and game.
    // What the program's own build has made, else the release build: `build/assets`.
    static const std::filesystem::path& Made();
    static void SetRoot(std::filesystem::path root);
};

// A whole file. None when it can't be read, is no plain file (a pipe would never end) or has more
// bytes than any that is sound; the caller logs.
constexpr uintmax_t kLargestFile = 32 << 20;
std::optional<std::string> ReadFile(const std::filesystem::path& file,
                                    uintmax_t mostBytes = kLargestFile);
