#pragma once

#include <charconv>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// All throw std::runtime_error: the build must stop, and say which file it was.
std::string ReadText(const std::filesystem::path& file);
// One word a line; an empty list is a mistake.
std::vector<std::string> ReadWordList(const std::filesystem::path& file);
void WriteFile(const std::filesystem::path& file, const std::string& text);

// None when there is anything else in the text.
template <class Number>
std::optional<Number> ReadNumber(std::string_view text) {
    Number number{};
    const char* end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && rest == end ? std::optional(number) : std::nullopt;
}
