#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// What a layout file says, before anything is made of it.
struct LayoutNode {
    struct Property {
        std::string key;
        std::string value;
        int line = 0;
    };

    std::string type;
    std::string name;
    std::vector<std::string> behaviours;
    std::vector<Property> properties;
    std::vector<LayoutNode> children;
    int line = 0;

    const Property* Find(std::string_view key) const;
};

// Reads a whole file. Mistakes are added to `messages` as "<file>:<line>: ...", and what can be
// understood is kept.
LayoutNode ParseLayout(std::string_view text, const std::string& file,
                       std::vector<std::string>& messages);

// All files of one kind below `engine`, `game` and `tests`, by name without folder and ending.
struct LayoutFile {
    std::string path;   // As messages name it: "game/level_flow/win_dialog.ui".
    LayoutNode root;
    // What it said when the program was built, if that was something else: perhaps it is damaged.
    std::optional<LayoutNode> built;

    void UseBuilt();
};
using LayoutFiles = std::map<std::string, LayoutFile, std::less<>>;
LayoutFiles ReadLayoutFiles(std::string_view ending);

// A file as it was when the program was built. It stands in for one that is missing, can't be read,
// or lacks what others rely on.
struct LayoutCopy {
    std::string_view path;
    std::string_view text;
};
bool KeepLayoutCopies(std::span<const LayoutCopy> copies);

// Logs a mistake and keeps it for `Layouts::TakeMessages`; once, however many are made of a file.
void ReportMistake(const std::string& file, int line, const std::string& what);
size_t CountMistakes();   // Those that nobody has taken yet.
std::vector<std::string> TakeMistakes();
// How many letters must change to make one word of the other.
int Difference(std::string_view a, std::string_view b);
// " (did you mean 'text'?)", or nothing when no word is near.
std::string DidYouMean(std::string_view word, const std::vector<std::string>& known);
