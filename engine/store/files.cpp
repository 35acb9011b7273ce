/*
 * Reads, writes, lists and deletes files by names that PathOf turns into paths, and locks the
 * player's folder for one run. Write goes through a draft that is renamed into place, so a reader
 * finds either the old content or the new, not half of it. Failures come back as results instead
 * of stopping the game, and those passed to Fail are logged once for each message. Claim and LetGo
 * share the descriptor that carries the lock.
 */
#include "engine/store/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstring>
#include <mutex>
#include <set>
#include <system_error>
#include <thread>

namespace {

constexpr Log kLog{"Files"};

// Guards `data` and the messages already told. Fail locks it, so it must not be called with the
// lock held.
std::mutex mutex;
std::filesystem::path data;
int claimed = -1;   // The folder that this run keeps to itself.

// Told once a run: some files are asked for every second.
bool Fail(std::string_view what, const std::filesystem::path& path, std::string_view why) {
    // Never freed, so that it can still be used while the program's statics are being destroyed.
    // The reason is part of the message: the same file failing in another way is logged again.
    static auto& told = *new std::set<std::string>;
    const std::string message = Join("cannot ", what, " ", path.string(), ": ", why);
    std::lock_guard lock(mutex);
    if (told.insert(message).second) kLog.Error(message);
    return false;
}

// Closes what it holds, also when a write fails half way.
struct Descriptor {
    // Negative when opening failed. Don't copy a Descriptor: both copies would close the same
    // number.
    int number;
    ~Descriptor() {
        if (number >= 0) close(number);
    }
};

bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        // May take only a part: of 25 bytes it might accept 10, and the next round offers the
        // other 15. A signal only repeats the round, while 0 counts as failure, so the loop can't
        // spin.
        ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(static_cast<size_t>(written));
    }
    return true;
}

}   // namespace

std::filesystem::path Files::Data() {
    std::lock_guard lock(mutex);
    return data;
}

void Files::SetData(std::filesystem::path folder) {
    // Paths made from it are names here again, which only absolute ones outlive.
    std::error_code error;
    // Resolved against the working directory of this moment; if that fails, the folder stays as
    // given.
    if (auto whole = std::filesystem::absolute(folder, error); !error) folder = std::move(whole);
    std::lock_guard lock(mutex);
    data = std::move(folder);
}

std::optional<std::string> Files::Read(const std::filesystem::path& name, uintmax_t mostBytes) {
    std::filesystem::path path = PathOf(name);
    std::error_code error;
    // Nothing there, or a folder or pipe, gives an empty result without a log line.
    if (!std::filesystem::is_regular_file(path, error)) return std::nullopt;
    auto bytes = ReadFile(path, mostBytes);
    if (!bytes) {
        const bool isLarge = std::filesystem::file_size(path, error) > mostBytes;
        Fail("read", path, isLarge ? "it is too large" : std::strerror(errno));
    }
    return bytes;
}

bool Files::Write(const std::filesystem::path& name, std::string_view bytes) {
    std::filesystem::path path = PathOf(name);
    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);
    if (error) return Fail("write", path, error.message());

    // A name of its own: two threads may write the same file.
    static std::atomic<int> count = 0;
    std::filesystem::path draft = path;
    // In the same folder, as a rename replaces a file in one step only within a file system. In
    // process 4711 the first draft of "settings" is "settings.4711-1.tmp".
    draft += Join(".", getpid(), "-", ++count, ".tmp");
    {
        Descriptor file{open(draft.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600)};
        if (file.number < 0) return Fail("write", path, std::strerror(errno));
        // The bytes must be on the disk before the rename, or a power cut could leave the name on
        // an incomplete file.
        if (!WriteAll(file.number, bytes) || fsync(file.number) != 0) {
            // Kept because removing the draft may change errno.
            int reason = errno;
            std::filesystem::remove(draft, error);
            return Fail("write", path, std::strerror(reason));
        }
    }
    std::filesystem::rename(draft, path, error);
    if (error) {
        // A second code, so that `error` still tells why the rename failed.
        std::error_code ignored;
        std::filesystem::remove(draft, ignored);
        return Fail("write", path, error.message());
    }
    // The new name itself must reach the disk too.
    Descriptor folder{open(path.parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)};
    // The result isn't used, as the file is in place already.
    if (folder.number >= 0) fsync(folder.number);
    return true;
}

void Files::Append(const std::filesystem::path& name, std::string_view bytes) {
    // Without waiting for whoever may read a pipe.
    const Descriptor file{
        open(PathOf(name).c_str(), O_WRONLY | O_CREAT | O_APPEND | O_NONBLOCK | O_CLOEXEC, 0600)};
    // Asks the opened file rather than its path, so the check and the write concern the same one.
    struct stat what {};
    if (file.number < 0 || fstat(file.number, &what) != 0 || !S_ISREG(what.st_mode)) return;
    WriteAll(file.number, bytes);
}

bool Files::Delete(const std::filesystem::path& name) {
    std::error_code error;
    // Takes a folder with all it holds. A name that isn't there is no error, so the result is then
    // true.
    std::filesystem::remove_all(PathOf(name), error);
    return !error || Fail("delete", PathOf(name), error.message());
}

bool Files::Exists(const std::filesystem::path& name) {
    std::error_code error;
    // Also false when the system can't tell.
    return std::filesystem::exists(PathOf(name), error);
}

std::vector<std::string> Files::List(const std::filesystem::path& folder) {
    std::vector<std::string> names;
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(PathOf(folder), error)) {
        names.push_back(entry.path().filename().string());
    }
    // The system lists a folder in no certain order.
    std::ranges::sort(names);
    return names;
}

bool Files::Claim(const std::filesystem::path& folder, double patience) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    // The system lets go of it with the program, also after a kill.
    const int folderFile = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // With a patience of 0 it tries once and doesn't sleep; 0.3 allows three sleeps and four
    // tries.
    for (; flock(folderFile, LOCK_EX | LOCK_NB) != 0; patience -= 0.1) {
        // True without a lock, also when the folder couldn't be opened; `claimed` then stays as it
        // was.
        if (errno != EWOULDBLOCK) return true;   // Not every file system can tell.
        if (patience <= 0) {
            close(folderFile);
            return false;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    // The lock lasts as long as this descriptor is open, so it is kept until LetGo.
    claimed = folderFile;
    return true;
}

void Files::LetGo() {
    if (claimed >= 0) close(std::exchange(claimed, -1));
}
