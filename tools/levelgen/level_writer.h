#pragma once

#include <filesystem>

// Makes all levels and dictionaries of the word lists in `words`, below `out`.
void WriteAll(const std::filesystem::path& words, const std::filesystem::path& out);
