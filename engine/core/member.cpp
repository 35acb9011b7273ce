#include "engine/core/member.h"

#include <charconv>

#include "engine/core/from_text.h"
#include "engine/core/texts.h"

std::vector<std::string_view> LayoutValue::Words() const {
    std::vector<std::string_view> words;
    size_t at = 0;
    while ((at = text.find_first_not_of(' ', at)) != std::string_view::npos) {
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
    if (!ReadNumber(value.text, numbers[0])) return false;
    out = {numbers[0], numbers[0], numbers[0], numbers[0]};
    return true;
}

bool ReadValue(const LayoutValue& value, Color& out) {
    auto words = value.Words();
    if (words.empty() || words.size() > 2 || words[0].size() != 7 || words[0][0] != '#')
        return false;
    uint32_t rgb = 0;
    auto digits = words[0].substr(1);
    auto [end, error] = std::from_chars(digits.data(), digits.data() + 6, rgb, 16);
    if (error != std::errc() || end != digits.data() + 6) return false;
    float percent = 100;
    if (words.size() == 2) {
        if (!words[1].ends_with('%')) return false;
        words[1].remove_suffix(1);
        if (!ReadNumber(words[1], percent)) return false;
    }
    out = Color::Hex(rgb, percent / 100);
    return true;
}
