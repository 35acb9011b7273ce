#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What the game ships with, found by path without its ending: "sounds/effects/hint". It lies below
// `build/assets` (made by the build) or `assets`; layouts lie beside their classes.
class Resources {
public:
    // The file of that path with one of the endings, such as {".png", ".jpg"}.
    static std::optional<std::filesystem::path> Find(
        std::string_view path, std::initializer_list<std::string_view> endings);
    static std::optional<std::string> Text(std::string_view path);   // .txt .json .tsv .csv

    static const std::filesystem::path& Root();   // The folder that holds assets, game, build.
    static void SetRoot(std::filesystem::path root);
};
