/*
 * Keeps a list of the names that the game owns in the data folder, and deletes what matches them.
 * Each OwnFile adds its name when it is made, so one made after a deletion has run was not covered
 * by it. Both deletions walk Files::List.
 */
#include "engine/store/own_file.h"

#include <fnmatch.h>

#include "engine/store/files.h"

namespace {

namespace fs = std::filesystem;

// Drafts of `Files::Write`, and what `Database` leaves beside its files.
constexpr std::string_view kDraft = ".*-*.tmp*";
constexpr std::string_view kBeside[] = {"", kDraft, "-wal*", "-shm*", "-journal*", ".damaged*"};

std::vector<std::string>& Names() {
    // Made at the first call and never destroyed, so that constants in different source files can
    // register in whatever order they are initialised.
    static auto& names = *new std::vector<std::string>;
    return names;
}

bool Fits(const std::string& pattern, const std::string& name) {
    return fnmatch(pattern.c_str(), name.c_str(), 0) == 0;
}

bool IsOwn(const std::string& name) {
    std::error_code error;
    // Links aren't followed: one that leads to a folder is matched like a plain file.
    const bool isFolder = fs::is_directory(fs::symlink_status(Files::PathOf(name), error));
    return std::ranges::any_of(Names(), [&](const std::string& own) {
        if (own.ends_with('/') || isFolder) return isFolder && own == name + "/";
        return std::ranges::any_of(
            kBeside, [&](std::string_view ending) { return Fits(Join(own, ending), name); });
    });
}

}   // namespace

OwnFile::OwnFile(std::string_view name) : name_(name) {
    Names().emplace_back(name);
}

OwnFile::operator fs::path() const {
    return Files::PathOf(name_);
}

void OwnFile::DeleteAll() {
    for (const std::string& name : Files::List())
        if (IsOwn(name)) Files::Delete(name);
}

void OwnFile::DeleteDrafts() {
    for (const std::string& own : Names()) {
        const std::string folder = own.ends_with('/') ? own : "";
        const std::string drafts = Join(folder.empty() ? own : "*", kDraft);
        for (const std::string& name : Files::List(folder))
            if (Fits(drafts, name)) Files::Delete(folder + name);
    }
}
