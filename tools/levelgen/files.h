#pragma once

#include <filesystem>
#include <string>
#include <vector>

// All throw std::runtime_error: the build must stop, and say which file it was.
std::string ReadText(const std::filesystem::path& file);
// One word a line; an empty list is a mistake.
std::vector<std::string> ReadWordList(const std::filesystem::path& file);
void WriteFile(const std::filesystem::path& file, const std::string& text);
