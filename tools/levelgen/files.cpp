#include "tools/levelgen/files.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

std::string ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    std::ostringstream text;
    text << stream.rdbuf();
    if (!stream) throw std::runtime_error("can't read " + file.string());
    return std::move(text).str();
}

std::vector<std::string> ReadWordList(const std::filesystem::path& file) {
    std::istringstream text(ReadFile(file));
    std::vector<std::string> words;
    for (std::string line; std::getline(text, line);) {
        if (!line.empty()) words.push_back(std::move(line));
    }
    if (words.empty()) throw std::runtime_error("no words in " + file.string());
    return words;
}

void WriteFile(const std::filesystem::path& file, const std::string& text) {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream stream(file, std::ios::binary);
    stream << text;
    if (!stream.flush()) throw std::runtime_error("can't write " + file.string());
}
