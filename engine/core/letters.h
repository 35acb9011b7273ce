#pragma once

#include <string>
#include <string_view>
#include <vector>

// Texts by letter instead of byte: É, Ü and ß count as one. Broken UTF-8 counts byte by byte.
namespace Letters {

int Length(std::string_view text);
std::string_view First(std::string_view text);   // Empty for an empty text.
std::string_view At(std::string_view text, int index);
std::vector<std::string> Split(std::string_view text);
std::string Upper(std::string_view text);   // ß stays as it is, so the length is kept.
std::string Lower(std::string_view text);
// "ễ" as "e". Most letters stay.
char32_t WithoutMarks(char32_t letter);
std::string WithoutMarks(std::string_view text);
// Without these at its ends.
std::string_view Trimmed(std::string_view text, std::string_view blanks = " \t\r\n");

// One letter and the text behind it.
char32_t Next(std::string_view& text);
void Append(std::string& text, char32_t letter);

// UTF-16 units: stored names and lists are counted so.
constexpr int Units16(char32_t letter) {
    return letter < 0x10000 ? 1 : 2;
}
int Units16(std::string_view text);

}   // namespace Letters
