/*
 * Turns the text behind a layout's colon into typed values, with one ReadValue for each kind.
 * Kinds of several parts split the text by Words, and a number has to use up its whole word. On
 * false the output may already be changed, so only the result tells whether the value counts.
 */
#include "engine/core/member.h"

#include <charconv>

#include "engine/core/from_text.h"
#include "engine/core/named_colors.h"
#include "engine/core/texts.h"

std::vector<std::string_view> LayoutValue::Words() const {
    std::vector<std::string_view> words;
    size_t at = 0;
    while ((at = text.find_first_not_of(' ', at)) != std::string_view::npos) {
        // The last word has no space behind it: find gives npos, which min cuts to the end of the
        // text.
        size_t end = std::min(text.find(' ', at), text.size());
        words.push_back(text.substr(at, end - at));
        at = end;
    }
    return words;
}

namespace {

template <class T>
bool ReadNumber(std::string_view text, T& out) {
    auto [end, error] = FromChars(text.data(), text.data() + text.size(), out);
    // Text left over behind the number fails, so "12px" is no 12.
    return error == std::errc() && end == text.data() + text.size();
}

bool ReadNumbers(const LayoutValue& value, std::span<float> out) {
    auto words = value.Words();
    if (words.size() != out.size()) return false;
    for (size_t i = 0; i < out.size(); ++i) {
        if (!ReadNumber(words[i], out[i])) return false;
    }
    return true;
}

// #RRGGBB
bool ReadHex(std::string_view text, Color& out) {
    if (text.size() != 7 || text[0] != '#') return false;
    uint32_t rgb = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + 7, rgb, 16);
    // from_chars stops at the first character that is no hex digit: "#12G456" ends after two and
    // is refused here.
    if (error != std::errc() || end != text.data() + 7) return false;
    out = Color::Hex(rgb);
    return true;
}

}   // namespace

bool ReadValue(const LayoutValue& value, bool& out) {
    out = value.text == "true";
    return out || value.text == "false";
}

bool ReadValue(const LayoutValue& value, int& out) {
    return ReadNumber(value.text, out);
}
bool ReadValue(const LayoutValue& value, float& out) {
    return ReadNumber(value.text, out);
}

bool ReadValue(const LayoutValue& value, std::string& out) {
    Text text;
    if (!ReadValue(value, text)) return false;
    out = text.Get();
    return true;
}

bool ReadValue(const LayoutValue& value, Vec2& out) {
    float numbers[2];
    if (ReadNumbers(value, numbers)) {
        out = {numbers[0], numbers[1]};
        return true;
    }
    // One number serves both axes: "8" gives 8 and 8.
    if (!ReadNumber(value.text, numbers[0])) return false;
    out = {numbers[0], numbers[0]};
    return true;
}

bool ReadValue(const LayoutValue& value, Sides& out) {
    float numbers[4];
    if (ReadNumbers(value, numbers)) {
        out = {numbers[0], numbers[1], numbers[2], numbers[3]};
        return true;
    }
    // One number fills all four sides. Two or three numbers fail both ways: the count is not 4,
    // and the text is not a single number.
    if (!ReadNumber(value.text, numbers[0])) return false;
    out = {numbers[0], numbers[0], numbers[0], numbers[0]};
    return true;
}

bool ReadValue(const LayoutValue& value, Color& out) {
    auto words = value.Words();
    if (words.empty() || words.size() > 2) return false;
    const auto named = std::ranges::find(NamedColor::all, words[0], &NamedColor::name);
    if (named != NamedColor::all.end()) {
        out = named->color;
    } else if (!ReadHex(words[0], out)) {
        return false;
    }
    float percent = 100;
    if (words.size() == 2) {
        if (!words[1].ends_with('%')) return false;
        words[1].remove_suffix(1);
        if (!ReadNumber(words[1], percent)) return false;
    }
    // "ink 62%" gives 62 / 100 = 0.62. Without a second word alpha becomes 1, also for a named
    // colour that has another.
    out.a = percent / 100;
    return true;
}
