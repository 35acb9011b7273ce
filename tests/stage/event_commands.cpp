/*
 * Prints the part of the event log that is new since the last call, by keeping the offset up to
 * which it has read.
 */
#include <fstream>
#include <iostream>

#include "engine/store/files.h"
#include "tests/stage/stage.h"

namespace {

// Prints a file's lines from there on.
std::streamoff Print(const char* name, std::streamoff from) {
    std::ifstream file(Files::PathOf(name), std::ios::binary);
    file.seekg(from);
    for (std::string line; std::getline(file, line); from += line.size() + 1)
        std::cout << line << '\n';
    return from;
}

const StageCommand kEvents{
    "events", "what has been reported since it was last asked", [](Stage&, const Stage::Words&) {
        static std::streamoff read = 0;
        std::error_code error;
        const auto size = std::filesystem::file_size(Files::PathOf("events.log"), error);
        if (!error && static_cast<std::streamoff>(size) < read) {   // It was full.
            // With 900 read and a log of now 100 bytes, the rest of the old one is printed from
            // 900 on, then the new one from its start.
            Print("events.1.log", read);
            read = 0;
        }
        read = Print("events.log", read);
    }};

}   // namespace
