/*
 * Turns values into text by appending them to one string: Join calls the AppendText overload that
 * fits each part, from left to right.
 */
#pragma once

#include <charconv>
#include <concepts>
#include <string>
#include <string_view>

// Numbers as text never follow the device's region: "0.5" everywhere.
inline void AppendText(std::string& out, std::string_view text) {
    out += text;
}
// Needed for literals: without it a pointer would convert to bool and print "true".
inline void AppendText(std::string& out, const char* text) {
    out += text ? text : "(none)";
}
inline void AppendText(std::string& out, char letter) {
    out += letter;
}
inline void AppendText(std::string& out, bool value) {
    out += value ? "true" : "false";
}
template <class T>
requires(std::integral<T> || std::floating_point<T>) void AppendText(std::string& out, T value) {
    // Enough for the longest 64-bit integer and the shortest exact form of a double, so the
    // result's error isn't checked.
    char buffer[64];
    out.append(buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr);
}
template <class T>
requires std::is_enum_v<T>
void AppendText(std::string& out, T value) {
    AppendText(out, static_cast<std::underlying_type_t<T>>(value));
}

// One text out of several parts: Join("level ", 12, " of ", 15).
template <class... Parts>
std::string Join(const Parts&... parts) {
    std::string out;
    (AppendText(out, parts), ...);
    return out;
}
