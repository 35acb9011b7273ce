#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/to_text.h"

// The game's own words in its three languages. They stand in `assets/texts.tsv`, one text a row:
// its key, then English, French and German.
//
// A label takes a key, in a layout as `@common_claim`, in code as `Text::Key("common_claim")`.
// This class is for texts with values in them, and for those of one particular language:
//     DataMultiLanguage::Get("toast_level_unlock_team", 20)
class DataMultiLanguage {
public:
    static constexpr int kLanguages = 3;

    // In the language in force. A key that no row has is its own text.
    template <class... Values>
    static std::string Get(std::string_view key, const Values&... values) {
        return Format(InForce(key), values...);
    }
    // In language 0, 1 or 2.
    template <class... Values>
    static std::string GetIn(int language, std::string_view key, const Values&... values) {
        return Format(Find(language, key).value_or(key), values...);
    }

    // Puts the values in their places: "{0}" is the first one, "{1:D2}" the second with at least
    // two digits.
    template <class... Values>
    static std::string Format(std::string_view pattern, const Values&... values) {
        if constexpr (sizeof...(Values) == 0) return std::string(pattern);
        return Fill(pattern, {Join(values)...});
    }

    static std::optional<std::string_view> Find(int language, std::string_view key);
    static std::vector<std::string_view> Keys();

private:
    static std::string_view InForce(std::string_view key);
    static std::string Fill(std::string_view pattern, const std::vector<std::string>& values);
};
