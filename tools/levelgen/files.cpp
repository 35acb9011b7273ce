/*
 * Reads and writes whole files for the tools and turns failure into an exception.
 */
#include "tools/levelgen/files.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

#include "engine/core/resources.h"

std::string ReadText(const std::filesystem::path& file) {
    auto text = ReadFile(file);
    if (!text) throw std::runtime_error("can't read " + file.string());
    return std::move(*text);
}

std::vector<std::string> ReadWordList(const std::filesystem::path& file) {
    std::istringstream text(ReadText(file));
    std::vector<std::string> words;
    for (std::string line; std::getline(text, line);) {
        // Blank lines are no words, so a file that has only those counts as empty.
        if (!line.empty()) words.push_back(std::move(line));
    }
    if (words.empty()) throw std::runtime_error("no words in " + file.string());
    return words;
}

void WriteFile(const std::filesystem::path& file, const std::string& text) {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream stream(file, std::ios::binary);
    stream << text;
    // A stream remembers a failed opening or output, so this one check after the flush covers them
    // too.
    if (!stream.flush()) throw std::runtime_error("can't write " + file.string());
}
