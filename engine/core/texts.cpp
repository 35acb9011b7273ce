/*
 * Looks up texts through the game's source and reads layout values as plain text or keys.
 */
#include "engine/core/texts.h"

#include "engine/core/member.h"

std::optional<std::string> Texts::Find(std::string_view key) {
    return source ? source(key) : std::nullopt;
}

std::string Texts::Get(std::string_view key) {
    return Find(key).value_or(std::string(key));
}

bool ReadValue(const LayoutValue& value, Text& out) {
    if (value.text.starts_with('@')) {
        out = Text::Key(value.text.substr(1));
        // Without a source no key can be checked, so each is accepted.
        return !Texts::source || Texts::Find(out.key).has_value();
    }
    out = Text(value.text);
    return true;
}
