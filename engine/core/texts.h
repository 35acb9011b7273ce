#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/signal.h"

// The texts of the player's language, by key. The game fills the source.
class Texts {
public:
    static std::string Get(std::string_view key);   // The key itself when there is no such text.
    static std::optional<std::string> Find(std::string_view key);

    static inline std::function<std::optional<std::string>(std::string_view)> source;
    static inline Signal<> onChanged;   // Another language.
};

// What a label shows: a text as it stands, or one of the tables, which follows the language.
// Functions that take a Text take plain strings too; in a layout `@win_wisdom` is a key.
struct Text {
    std::string plain;
    std::string key;

    Text() = default;
    Text(std::string text) : plain(std::move(text)) {}
    Text(std::string_view text) : plain(text) {}
    Text(const char* text) : plain(text) {}
    static Text Key(std::string_view key) {
        Text text;
        text.key = key;
        return text;
    }

    std::string Get() const { return key.empty() ? plain : Texts::Get(key); }
    bool operator==(const Text&) const = default;
};

struct LayoutValue;
bool ReadValue(const LayoutValue& value, Text& out);   // False for a key that no table has.
