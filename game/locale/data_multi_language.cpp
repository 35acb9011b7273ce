/*
 * Reads the table of texts at the first lookup, keeps it for the rest of the run, and answers by
 * language and key. Engine texts come in through the source set below, the game's own calls
 * through Find or InForce and then Fill. The views handed out point into the table, which never
 * changes once loaded.
 */
#include "game/locale/data_multi_language.h"

#include <array>
#include <map>

#include "engine/core/resources.h"
#include "engine/core/texts.h"
#include "game/locale/language_control.h"

namespace {

constexpr Log kLog{"Texts"};

using Row = std::array<std::string, DataMultiLanguage::kLanguages>;
using Table = std::map<std::string, Row, std::less<>>;

// A row can't hold a real line break, so the file spells it as a backslash and an n; those two
// characters become one.
std::string WithLineBreaks(std::string_view text) {
    std::string out;
    while (!text.empty()) {
        size_t end = text.find("\\n");
        out += text.substr(0, end);
        if (end == text.npos) break;
        out += '\n';
        text.remove_prefix(end + 2);
    }
    return out;
}

Table Load() {
    Table table;
    for (const Resources::Row& line :
         Resources::Table("texts", 1 + DataMultiLanguage::kLanguages)) {
        // A key that occurs twice keeps the cells of its later row.
        Row& row = table[line.front()];
        std::transform(line.begin() + 1, line.end(), row.begin(), WithLineBreaks);
    }
    if (table.empty()) kLog.Error("texts.tsv is missing: the game shows the names of its texts");
    return table;
}

// Built on first use, so it doesn't matter which file's statics are set up first.
const Table& Rows() {
    static const Table table = Load();
    return table;
}

// The variable exists only for its initializer, which hooks the table up to the engine's texts.
[[maybe_unused]] const bool kServing = [] {
    Texts::source = [](std::string_view key) -> std::optional<std::string> {
        auto text = DataMultiLanguage::Find(LanguageControl::instance.idLanguage, key);
        return text ? std::optional(std::string(*text)) : std::nullopt;
    };
    return true;
}();

}   // namespace

std::optional<std::string_view> DataMultiLanguage::Find(int language, std::string_view key) {
    auto row = Rows().find(key);
    if (row == Rows().end()) return std::nullopt;
    // An id out of range reads the nearest column: -1 gives English, 7 German.
    return row->second[std::clamp(language, 0, kLanguages - 1)];
}

std::vector<std::string_view> DataMultiLanguage::Keys() {
    std::vector<std::string_view> keys;
    for (const auto& [key, row] : Rows())
        keys.push_back(key);
    return keys;
}

// For an unknown key the result is the caller's own view, valid only as long as that key's
// characters.
std::string_view DataMultiLanguage::InForce(std::string_view key) {
    return Find(LanguageControl::instance.idLanguage, key).value_or(key);
}

// "Level {0}: {1:D2}" with "4" and "7" gives "Level 4: 07". Values are copied in and not searched
// again, so braces inside them stay.
std::string DataMultiLanguage::Fill(std::string_view pattern,
                                    const std::vector<std::string>& values) {
    std::string out;
    while (!pattern.empty()) {
        size_t open = pattern.find('{');
        out += pattern.substr(0, open);
        if (open == pattern.npos) break;
        pattern.remove_prefix(open + 1);
        // A character below '0' wraps round to a huge number and fails the range test.
        size_t number = pattern.empty() ? values.size() : static_cast<size_t>(pattern[0] - '0');
        bool twoDigits = pattern.substr(1).starts_with(":D2}");
        if (number >= values.size() || !(twoDigits || pattern.substr(1).starts_with('}'))) {
            out += '{';   // No place of ours.
            continue;
        }
        if (twoDigits && values[number].size() == 1) out += '0';
        out += values[number];
        // Skips the digit and what closes it: 1 + 4 characters for ":D2}", 1 + 1 for "}".
        pattern.remove_prefix(twoDigits ? 5 : 2);
    }
    return out;
}
