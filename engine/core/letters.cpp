/*
 * Walks UTF-8 text one code point at a time, so that counting, picking and changing letters does
 * not cut one in half. Bytes decodes the front of a view and says how far to step; the loops drop
 * that many bytes until the text is empty. Mapped puts the case and mark conversions on top of
 * that, and Append writes a code point back as bytes. Views that come back point into the caller's
 * text, which has to outlive them.
 */
#include "engine/core/letters.h"

#include <utf8proc.h>

#include <array>

namespace Letters {

namespace {

// Bytes of the first letter; 1 for a byte that begins none.
size_t Bytes(std::string_view text, char32_t* letter = nullptr) {
    utf8proc_int32_t found = 0;
    auto count = utf8proc_iterate(reinterpret_cast<const utf8proc_uint8_t*>(text.data()),
                                  static_cast<utf8proc_ssize_t>(text.size()), &found);
    if (letter) *letter = count > 0 ? static_cast<char32_t>(found) : U'\uFFFD';
    // At least 1 also for broken input, so that the loops get on. An empty text gives 1 too, hence
    // callers test for that first.
    return count > 0 ? static_cast<size_t>(count) : 1;
}

template <typename Map>
std::string Mapped(std::string_view text, Map map) {
    std::string out;
    out.reserve(text.size());
    while (!text.empty()) {
        char32_t letter = 0;
        size_t bytes = Bytes(text, &letter);
        auto mapped = static_cast<char32_t>(map(static_cast<utf8proc_int32_t>(letter)));
        // A broken byte reads as U+FFFD; copying the source bytes keeps it as it was instead of
        // writing the three bytes of U+FFFD.
        if (letter == U'\uFFFD' || letter == U'ß' || mapped == letter) {
            out += text.substr(0, bytes);
        } else {
            Append(out, mapped);
        }
        text.remove_prefix(bytes);
    }
    return out;
}

}   // namespace

int Length(std::string_view text) {
    int count = 0;
    for (; !text.empty(); ++count)
        text.remove_prefix(Bytes(text));
    return count;
}

std::string_view First(std::string_view text) {
    return text.empty() ? text : text.substr(0, Bytes(text));
}

std::string_view At(std::string_view text, int index) {
    // An index past the end leaves an empty view; one below 0 gives the first letter.
    for (; index > 0 && !text.empty(); --index)
        text.remove_prefix(Bytes(text));
    return First(text);
}

std::vector<std::string> Split(std::string_view text) {
    std::vector<std::string> letters;
    while (!text.empty()) {
        letters.emplace_back(First(text));
        text.remove_prefix(letters.back().size());
    }
    return letters;
}

std::string Upper(std::string_view text) {
    return Mapped(text, utf8proc_toupper);
}
std::string Lower(std::string_view text) {
    return Mapped(text, utf8proc_tolower);
}

char32_t WithoutMarks(char32_t letter) {
    std::array<utf8proc_int32_t, 32> parts{};
    int boundary = 0;
    const auto options =
        static_cast<utf8proc_option_t>(UTF8PROC_COMPAT | UTF8PROC_DECOMPOSE | UTF8PROC_STRIPMARK);
    const auto count = utf8proc_decompose_char(static_cast<utf8proc_int32_t>(letter), parts.data(),
                                               parts.size(), options, &boundary);
    // "ễ" falls apart into e and two marks, which are stripped: count is 1 and the part is e. A
    // mark on its own gives 0 and stays.
    return count > 0 && count <= std::ssize(parts) ? static_cast<char32_t>(parts[0]) : letter;
}

std::string WithoutMarks(std::string_view text) {
    return Mapped(text, [](utf8proc_int32_t letter) {
        return static_cast<utf8proc_int32_t>(WithoutMarks(static_cast<char32_t>(letter)));
    });
}

std::string_view Trimmed(std::string_view text, std::string_view blanks) {
    const size_t first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) + 1 - first);
}

char32_t Next(std::string_view& text) {
    // 0 stands for the end; a broken byte comes out as U+FFFD.
    if (text.empty()) return 0;
    char32_t letter = 0;
    text.remove_prefix(Bytes(text, &letter));
    return letter;
}

void Append(std::string& text, char32_t letter) {
    utf8proc_uint8_t bytes[4];
    auto count = utf8proc_encode_char(static_cast<utf8proc_int32_t>(letter), bytes);
    text.append(reinterpret_cast<char*>(bytes), static_cast<size_t>(count));
}

int Units16(std::string_view text) {
    int units = 0;
    while (!text.empty())
        units += Units16(Next(text));
    return units;
}

}   // namespace Letters
