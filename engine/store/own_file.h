#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// A file that the game writes into the player's folder, declared where it is written:
//     const OwnFile kEvents{"events.log"};
//     Files::Write(kEvents, text);
// Forgetting the player deletes these, and leaves what a person has put beside them. A "*" stands
// for any text ("background_*.png"), a "/" at the end for a folder with all it holds ("pictures/").
// What is kept beside a file goes with it: a database's log, a damaged one that was put aside.
class OwnFile {
public:
    explicit OwnFile(std::string_view name);
    operator std::filesystem::path() const;   // In the folder of the present player.

    static void DeleteAll();
    static void DeleteDrafts();   // What a kill has left half-written. For the program's start.

private:
    std::string_view name_;
};
