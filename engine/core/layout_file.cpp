/*
 * Reads layout files from the resource folders into trees of nodes and collects the mistakes found
 * on the way. A recursive parser goes through the text once, noting what it can't use and keeping
 * the rest. Each file is compared with its copy from `KeepLayoutCopies`, if there is one: a file
 * with mistakes, or without something that the copy has and others look up, goes back to the copy.
 * The copies therefore have to be set before the first reading. Messages gather in one list until
 * `TakeMistakes` empties it.
 */
#include "engine/core/layout_file.h"

#include <cctype>
#include <numeric>

#include "engine/core/resources.h"

namespace {

constexpr Log kLog{"Layout"};

std::vector<std::string> mistakes;   // Until somebody takes them.
// Only a view: the array and its texts must live for as long as layouts are read.
std::span<const LayoutCopy> copies;

bool IsWordLetter(char c) {
    return std::isalnum(static_cast<unsigned char>(c)) || c == '_';
}

class Parser {
public:
    Parser(std::string_view text, const std::string& file, std::vector<std::string>& messages)
        : text_(text), file_(file), messages_(messages) {}

    LayoutNode ParseFile() {
        SkipSpace();
        LayoutNode root = ParseNode();
        // The last character read has to be the root's closing brace; a root without a body ends
        // elsewhere. An empty text has already been reported by `ParseNode`.
        if (at_ > 0 && text_[at_ - 1] != '}') Complain("the layout's braces are missing");
        SkipSpace();
        if (at_ < text_.size()) Complain("something follows the layout's last brace");
        return root;
    }

private:
    LayoutNode ParseNode() {
        LayoutNode node;
        // `Button buy + Pulse {` gives the type `Button`, the name `buy` and one behaviour. Only
        // blanks are skipped in between, so the opening brace must stand on the same line; without
        // it the node has no body.
        node.line = line_;
        node.type = Word();
        if (node.type.empty()) Complain("a class or layout name is missing");
        SkipBlanks();
        node.name = Word();
        SkipBlanks();
        while (Take('+')) {
            SkipBlanks();
            node.behaviours.push_back(Word());
            if (node.behaviours.back().empty()) Complain("a behaviour's name is missing");
            SkipBlanks();
        }
        if (Take('{')) ParseBody(node);
        return node;
    }

    void ParseBody(LayoutNode& node) {
        for (;;) {
            SkipSpace();
            if (at_ >= text_.size()) {
                Complain("a closing brace is missing");
                return;
            }
            if (Take('}')) return;
            if (Take(';')) continue;
            // Properties and children both begin with a word, so the test for a key has to come
            // first.
            size_t key = KeyLength(at_);
            if (key > 0) {
                int line = line_;
                std::string name(text_.substr(at_, key));
                at_ += key + 1;
                node.properties.push_back({name, Value(), line});
            } else if (IsWordLetter(text_[at_])) {
                node.children.push_back(ParseNode());
            } else {
                Complain(Join("'", text_[at_], "' doesn't belong here"));
                // Steps over the character, or the loop would meet it again for ever.
                ++at_;
            }
        }
    }

    // Up to the line's end, two blanks, a closing brace, or the next `key: `.
    std::string Value() {
        SkipBlanks();
        if (Take('"')) return Quoted();
        size_t begin = at_;
        while (at_ < text_.size()) {
            char c = text_[at_];
            if (c == '\n' || c == '}' || c == ';') break;
            if (c == '{') {
                Complain("a child begins a line of its own");
                break;
            }
            // Several properties may share a line: in `at: topLeft 10 20 size: 5 5` the first
            // value ends before `size: `. Two blanks end a value as well. Keys are looked for only
            // after a blank, so the tail of a longer word isn't taken for one.
            if (c == ' ' && at_ + 1 < text_.size() && text_[at_ + 1] == ' ') break;
            bool wordBegins = at_ > begin && text_[at_ - 1] == ' ' && IsWordLetter(c);
            if (wordBegins && KeyLength(at_) > 0) break;
            // A comment needs a blank after its sign here, so a value such as `#ff8800` stays
            // whole.
            if (c == '#' && at_ + 1 < text_.size() && text_[at_ + 1] == ' ') break;
            ++at_;
        }
        std::string_view value = text_.substr(begin, at_ - begin);
        while (!value.empty() && std::isspace(static_cast<unsigned char>(value.back()))) {
            value.remove_suffix(1);
        }
        return std::string(value);
    }

    std::string Quoted() {
        std::string value;
        while (at_ < text_.size() && text_[at_] != '"' && text_[at_] != '\n') {
            char c = text_[at_++];
            // A backslash followed by `n` makes a new line; before another character it keeps that
            // character, so a quote or a backslash can be part of the text.
            if (c == '\\' && at_ < text_.size()) {
                c = text_[at_++];
                if (c == 'n') c = '\n';
            }
            value += c;
        }
        if (!Take('"')) Complain("a closing quote is missing");
        return value;
    }

    // The length of a word that ends in a colon and a blank; 0 when there is none.
    size_t KeyLength(size_t from) const {
        size_t end = from;
        while (end < text_.size() && IsWordLetter(text_[end]))
            ++end;
        // `size: 5` gives 4, but `10:30` gives 0, since no space follows its colon.
        if (end == from || end >= text_.size() || text_[end] != ':') return 0;
        bool ends =
            end + 1 >= text_.size() || std::isspace(static_cast<unsigned char>(text_[end + 1]));
        return ends ? end - from : 0;
    }

    std::string Word() {
        size_t begin = at_;
        while (at_ < text_.size() && IsWordLetter(text_[at_]))
            ++at_;
        return std::string(text_.substr(begin, at_ - begin));
    }

    void SkipBlanks() {
        while (at_ < text_.size() && (text_[at_] == ' ' || text_[at_] == '\t'))
            ++at_;
    }

    void SkipSpace() {
        while (at_ < text_.size()) {
            if (text_[at_] == '#') {
                while (at_ < text_.size() && text_[at_] != '\n')
                    ++at_;
            } else if (text_[at_] == '\n') {
                // Lines are counted here alone, so an unquoted value stops in front of the line's
                // end and leaves it to this loop.
                ++line_;
                ++at_;
            } else if (std::isspace(static_cast<unsigned char>(text_[at_]))) {
                ++at_;
            } else {
                return;
            }
        }
    }

    bool Take(char c) {
        if (at_ >= text_.size() || text_[at_] != c) return false;
        ++at_;
        return true;
    }

    void Complain(const std::string& what) {
        messages_.push_back(Join(file_, ":", line_, ": ", what));
    }

    std::string_view text_;
    const std::string& file_;
    std::vector<std::string>& messages_;
    size_t at_ = 0;
    int line_ = 1;
};

// What else names a file or a clip's function by.
constexpr std::string_view kLookedUp[] = {"scene", "service", "dialog", "extends", "event"};

// Of an event its function, not its time.
std::string_view NameIn(const LayoutNode::Property& property) {
    // `0.5 OnHit` gives `OnHit`. Without a blank, `npos + 1` wraps to 0 and the whole value
    // remains.
    const std::string_view value = property.value;
    return property.key == "event" ? value.substr(value.find(' ') + 1) : value;
}

// The first thing that a layout no longer has, and that its class may take for granted. Whoever
// takes it away also builds the program anew.
std::string Lost(const LayoutNode& built, const LayoutNode& now) {
    for (const auto& property : built.properties) {
        if (std::ranges::count(kLookedUp, property.key) == 0) continue;
        const bool isThere = std::ranges::any_of(now.properties, [&](const auto& other) {
            return other.key == property.key && NameIn(other) == NameIn(property);
        });
        if (!isThere) return Join(property.key, ": ", property.value);
    }
    for (const std::string& behaviour : built.behaviours)
        if (std::ranges::count(now.behaviours, behaviour) == 0) return behaviour;
    // Each child of the new layout can match only one of the old: where two unnamed `Label` have
    // become one, the second finds none and is returned as lost. Children may change their order,
    // and additions don't count.
    std::vector<const LayoutNode*> others;
    for (const LayoutNode& child : now.children)
        others.push_back(&child);
    for (const LayoutNode& child : built.children) {
        const auto same = std::ranges::find_if(others, [&](const LayoutNode* other) {
            return other->type == child.type && other->name == child.name;
        });
        if (same == others.end())
            return Join(child.type, child.name.empty() ? "" : " ", child.name);
        if (std::string lost = Lost(child, **same); !lost.empty()) return lost;
        others.erase(same);
    }
    return {};
}

LayoutFile ReadLayoutFile(const std::filesystem::path& file, const std::string& path) {
    // A file that can't be read counts as empty, which the parser reports, so it goes back to its
    // copy like a damaged one.
    const std::string text = ReadFile(file).value_or("");
    std::vector<std::string> found, none;
    LayoutFile layout{path, ParseLayout(text, path, found)};
    const auto copy = std::ranges::find(copies, path, &LayoutCopy::path);
    // `built` is filled only if the text differs from the copy. If it differs but has no mistakes,
    // `built` stays, and `LayoutBuilder` can still go back to it when the building fails.
    if (copy != copies.end() && text != copy->text) {
        layout.built = ParseLayout(copy->text, path, none);
        if (found.empty()) {
            const std::string lost = Lost(*layout.built, layout.root);
            if (!lost.empty()) found.push_back(Join(path, ":1: '", lost, "' is gone"));
        }
    }
    for (const std::string& mistake : found) {
        kLog.Error(mistake);
        mistakes.push_back(mistake);
    }
    if (!found.empty() && layout.built) layout.UseBuilt();
    return layout;
}

}   // namespace

void LayoutFile::UseBuilt() {
    kLog.Warn(path, " counts as it was when the program was built");
    // Needs a value in `built`, so callers check first. Pointers to nodes of the old root are
    // invalid afterwards.
    root = std::move(*built);
    built.reset();
}

const LayoutNode::Property* LayoutNode::Find(std::string_view key) const {
    for (const Property& property : properties) {
        if (property.key == key) return &property;
    }
    return nullptr;
}

LayoutNode ParseLayout(std::string_view text, const std::string& file,
                       std::vector<std::string>& messages) {
    return Parser(text, file, messages).ParseFile();
}

LayoutFiles ReadLayoutFiles(std::string_view ending) {
    LayoutFiles files;
    for (const char* folder : {"engine", "platform", "game", "tests"}) {
        std::error_code error;
        std::filesystem::recursive_directory_iterator entries(Resources::Root() / folder, error);
        if (error) continue;
        for (const auto& entry : entries) {
            if (entry.path().extension() != ending) continue;
            std::string path = entry.path().lexically_relative(Resources::Root()).string();
            // The first file of a name wins, in the order of the folders above. The second is
            // still read, since the argument is evaluated before the map looks for the name, so
            // its own mistakes are reported as well.
            auto [other, added] =
                files.try_emplace(entry.path().stem().string(), ReadLayoutFile(entry.path(), path));
            if (!added) ReportMistake(path, 1, Join(other->second.path, " has the same name"));
        }
    }
    const bool hasFiles = !files.empty();   // A phone's package may come without.
    for (const LayoutCopy& copy : copies) {
        const std::filesystem::path path = copy.path;
        if (path.extension() != ending || files.contains(path.stem().string())) continue;
        // With no files at all, the copies take over silently. Otherwise a copy counts as missing
        // only if its folder exists; one from a folder that isn't there is left out.
        if (hasFiles) {
            std::error_code error;
            if (!std::filesystem::exists(Resources::Root() / path.parent_path(), error)) continue;
            kLog.Error(copy.path, " is missing");
        }
        std::vector<std::string> none;
        files[path.stem().string()] = {path, ParseLayout(copy.text, path, none), std::nullopt};
    }
    return files;
}

bool KeepLayoutCopies(std::span<const LayoutCopy> all) {
    copies = all;
    return true;
}

void ReportMistake(const std::string& file, int line, const std::string& what) {
    std::string mistake = Join(file, ":", line, ": ", what);
    // Building the same layout twice gives one message, until the list is taken; after that it can
    // be reported again.
    if (std::ranges::count(mistakes, mistake) > 0) return;
    kLog.Error(mistake);
    mistakes.push_back(std::move(mistake));
}

size_t CountMistakes() {
    return mistakes.size();
}

std::vector<std::string> TakeMistakes() {
    return std::exchange(mistakes, {});
}

int Difference(std::string_view a, std::string_view b) {
    // One row of the edit-distance table: after round `i`, `row[j]` is the number of changes from
    // the first `i` letters of `a` to the first `j` of `b`. `txet` and `text` differ by 2, as
    // swapped letters count as two changes.
    std::vector<int> row(b.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (size_t i = 1; i <= a.size(); ++i) {
        int corner = std::exchange(row[0], static_cast<int>(i));
        for (size_t j = 1; j <= b.size(); ++j) {
            int change = corner + (a[i - 1] != b[j - 1]);
            // Saved before it is overwritten, because the next column needs the previous row's
            // value as its diagonal.
            corner = row[j];
            row[j] = std::min({change, row[j] + 1, row[j - 1] + 1});
        }
    }
    return row.back();
}

std::string DidYouMean(std::string_view word, const std::vector<std::string>& known) {
    // Tries one change against all words before two, so a nearer word wins even if it stands later
    // in the list. The word must be longer than the changes allowed, or `ab` would match any other
    // word of two letters.
    for (int most : {1, 2}) {
        for (const std::string& other : known) {
            if (Difference(word, other) <= most && static_cast<int>(word.size()) > most) {
                return Join(" (did you mean '", other, "'?)");
            }
        }
    }
    return {};
}
