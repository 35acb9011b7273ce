/*
 * Finds the game's files on disk and reads them whole. Both search folders are worked out on first
 * use from where the program lies and kept in one static, which SetRoot replaces. Table reads
 * through Text, and Text through Find and ReadFile; a missing file passes up as an empty optional,
 * which Table turns into no rows.
 */
#include "engine/core/resources.h"

#include <fstream>

namespace {

namespace fs = std::filesystem;

struct Place {
    fs::path root;
    fs::path made;
};

Place& ThePlace() {
    static Place place = [] {
        // The program lies in a build folder of the checkout.
        std::error_code error;
        const fs::path build = fs::read_symlink("/proc/self/exe", error).parent_path();
        fs::path root = build;
        // Climbs from the program's folder to the first one that holds assets/fonts: from
        // /game/build to /game. An empty path or "/" has no relative part, so the search ends even
        // when the link can't be read.
        while (root.has_relative_path() && !fs::exists(root / "assets/fonts"))
            root = root.parent_path();
        if (!root.has_relative_path()) root = fs::current_path(error);
        const bool madeIts = fs::exists(build / "assets/pictures.tsv", error);
        return Place{root, madeIts ? build / "assets" : root / "build/assets"};
    }();
    return place;
}

}   // namespace

const fs::path& Resources::Root() {
    return ThePlace().root;
}
const fs::path& Resources::Made() {
    return ThePlace().made;
}
void Resources::SetRoot(fs::path root) {
    ThePlace() = {root, root / "build/assets"};
}

std::optional<fs::path> Resources::Find(std::string_view path,
                                        std::initializer_list<std::string_view> endings) {
    std::error_code error;
    // Folders come before endings: with {".png", ".jpg"}, a .jpg in the made folder wins over a
    // .png in assets.
    for (const fs::path& folder : {Made(), Root() / "assets"}) {
        const std::string base = (folder / path).string();
        for (std::string_view ending : endings) {
            fs::path file = base + std::string(ending);
            if (fs::is_regular_file(file, error)) return file;
        }
    }
    return std::nullopt;
}

std::optional<std::string> Resources::Text(std::string_view path) {
    auto file = Find(path, {".txt", ".json", ".tsv", ".csv"});
    return file ? ReadFile(*file) : std::nullopt;
}

std::vector<Resources::Row> Resources::Table(std::string_view path, size_t columns) {
    const std::string text = Text(path).value_or("");
    std::string_view rest = text;
    // Takes what stands before the next `separator` off the front.
    const auto cut = [](std::string_view& from, char separator) {
        // Without a separator `end` is the full length, so the last part is taken whole and
        // nothing is left.
        const size_t end = std::ranges::find(from, separator) - from.begin();
        const std::string_view part = from.substr(0, end);
        from = end < from.size() ? from.substr(end + 1) : std::string_view();
        return part;
    };
    cut(rest, '\n');
    std::vector<Row> rows;
    while (!rest.empty()) {
        std::string_view line = cut(rest, '\n');
        // Each row has exactly `columns` cells: further ones in the line are dropped, and a blank
        // line gives a row of empty cells.
        Row& row = rows.emplace_back(columns);
        for (std::string& cell : row)
            cell = cut(line, '\t');
    }
    return rows;
}

std::optional<std::string> ReadFile(const fs::path& file, uintmax_t mostBytes) {
    std::error_code error;
    if (!fs::is_regular_file(file, error)) return std::nullopt;
    const auto size = fs::file_size(file, error);
    if (error || size > mostBytes) return std::nullopt;
    std::string bytes(size, '\0');
    std::ifstream stream(file, std::ios::binary);
    // A file that has shrunk since its size was taken fails here, so no half-filled text gets out.
    if (!stream.read(bytes.data(), static_cast<std::streamsize>(size))) return std::nullopt;
    return bytes;
}
