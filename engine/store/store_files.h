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
    bool AreShut() const { return areShut_; }
    bool AnyIsWhole() const { return files_[0].isWhole || files_[1].isWhole; }
    bool AreWhole() const { return files_[0].isWhole && files_[1].isWhole; }

    // Commits to each file all of it or nothing. True once one of them has it. While none is whole
    // this begins anew: the entries must be all that there are.
    bool Write(const StoreEntries& entries, bool forgetsOlder);
    // Brings both files up to date, and returns when what was written also outlives a power cut.
    bool Sync();

private:
    struct File {
        std::filesystem::path path;
        Database database;
        bool isWhole = false;   // It has each commit. The other one can be made anew from it.
        bool isSound = false;   // Its entries may be wrong, but all can be replaced in one step.
    };

    void Open(double patience);
    bool MayWrite();
    bool BeginAnew(const StoreEntries& entries);
    void Renew(File& file);

    File files_[2];
    int64_t commits_ = 0;     // In the life of the store.
    bool isUnsure_ = false;   // What was read comes from a file that didn't open.
    bool areShut_ = false;
};
