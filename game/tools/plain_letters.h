#pragma once

#include <string>
#include <string_view>

// Small and without accents: "É" is "e", "ß" is "ss", and "Ü" is "u" like in a French word.
std::string PlainLetter(std::string_view letter);
std::string PlainText(std::string_view text);
