#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/signal.h"

// The texts of the player's language, by key. The game fills the source; labels that a layout gave
// a key follow a change of language by themselves.
class Texts {
public:
    static std::string Get(std::string_view key);   // The key itself when there is no such text.
    static std::optional<std::string> Find(std::string_view key);

    static inline std::function<std::optional<std::string>(std::string_view)> source;
    static inline Signal<> onChanged;
};
