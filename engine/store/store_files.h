#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <unordered_map>

#include "engine/store/database.h"

// A stored value. What comes from a file is deciphered when it is first read.
struct StoreEntry {
    enum Form { Sealed, Clear, Plain, PlainNumber, Deleted } form;
    std::string text;
};
using StoreEntries = std::unordered_map<std::string, StoreEntry>;

// The player's store on the device. Two files hold the same rows, so that damage to one of them
// loses nothing: it is made anew from the other. One thread at a time.
class StoreFiles {
public:
    explicit StoreFiles(const std::filesystem::path& file);

    // Before anything else. Waits so many seconds for files that are there, but don't open: another
    // program may hold them, or their folder take no writes just now.
    StoreEntries Read(double patience = 0);
    // They hold more than could be read. Nothing is written any more, as it would replace that.
    bool AreShut() const { return access_ == Access::Shut; }
    bool AnyIsWhole() const { return files_[0].IsWhole() || files_[1].IsWhole(); }
    bool AreWhole() const { return files_[0].IsWhole() && files_[1].IsWhole(); }

    // Commits to each file all of it or nothing. True once one of them has it. While none is whole
    // this begins anew: the entries must be all that there are.
    bool Write(const StoreEntries& entries, bool forgetsOlder);
    // Brings both files up to date, and returns when what was written also outlives a power cut.
    bool Sync();

private:
    enum class State {
        Broken,        // Not open, or damaged: only another file can take its place.
        Replaceable,   // Its entries may be wrong, but all can be replaced in one step.
        Whole,         // It has each commit. The other one can be made anew from it.
    };
    // To both files.
    enum class Access {
        Free,
        Unsure,   // What was read comes from a file that didn't open, and may change till it does.
        Shut,
    };
    struct File {
        std::filesystem::path path;
        Database database;
        State state = State::Broken;

        bool IsWhole() const { return state == State::Whole; }
    };

    void ReadAgain();
    bool BeginAnew(const StoreEntries& entries);
    void Renew(File& file);
    bool Reopen(File& file);   // One that has each commit.

    File files_[2];
    Access access_ = Access::Free;
    int64_t commits_ = 0;   // In the life of the store.
};
