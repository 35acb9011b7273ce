#include "engine/core/resources.h"

#include <fstream>
#include <sstream>

namespace {

std::filesystem::path& TheRoot() {
    static std::filesystem::path root = [] {
        // The program lies in a build folder of the checkout.
        std::error_code error;
        auto program = std::filesystem::read_symlink("/proc/self/exe", error);
        auto folder = program.parent_path();
        while (folder.has_relative_path() && !std::filesystem::exists(folder / "assets/fonts")) {
            folder = folder.parent_path();
        }
        return folder.has_relative_path() ? folder : std::filesystem::current_path(error);
    }();
    return root;
}

}   // namespace

const std::filesystem::path& Resources::Root() {
    return TheRoot();
}
void Resources::SetRoot(std::filesystem::path root) {
    TheRoot() = std::move(root);
}

std::optional<std::filesystem::path> Resources::Find(
    std::string_view path, std::initializer_list<std::string_view> endings) {
    std::error_code error;
    for (const char* folder : {"build/assets", "assets"}) {
        auto base = (Root() / folder / path).string();
        for (std::string_view ending : endings) {
            std::filesystem::path file = base + std::string(ending);
            if (std::filesystem::is_regular_file(file, error)) return file;
        }
    }
    return std::nullopt;
}

std::optional<std::string> Resources::Text(std::string_view path) {
    auto file = Find(path, {".txt", ".json", ".tsv", ".csv"});
    if (!file) return std::nullopt;
    std::ifstream stream(*file, std::ios::binary);
    std::ostringstream text;
    text << stream.rdbuf();
    if (!stream) return std::nullopt;
    return std::move(text).str();
}
