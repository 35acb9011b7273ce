#pragma once

#include <sqlite3.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <chrono>
#include <climits>
#include <cstdlib>
#include <string>
#include <string_view>
#include <thread>

// A disk that doesn't answer for a moment, as a network folder or a card that has come loose: while
// it lives, some of SQLite's reads of the files whose paths hold `name` end with `error`, or with
// nothing when that is 0. Each of them takes as long as `delay`.
class SilentDisk {
public:
    static constexpr int kForEver = INT_MAX;

    SilentDisk(std::string name, int first, int count, int error = ESTALE,
               std::chrono::milliseconds delay = {}) {
        name_ = std::move(name);
        first_ = first;
        count_ = count;
        error_ = error;
        delay_ = delay;
        reads_ = 0;
        SetRead(reinterpret_cast<sqlite3_syscall_ptr>(&Read));
    }
    ~SilentDisk() { SetRead(nullptr); }   // SQLite's own.
    SilentDisk(const SilentDisk&) = delete;

    static bool WasAsked() { return reads_ > first_; }
    static int Reads() { return reads_; }
    // Tests begin it at so many reads in turn. At each of them: SILENT_EVERY=1.
    static int Step() {
        const char* wanted = std::getenv("SILENT_EVERY");
        return wanted ? std::atoi(wanted) : 7;
    }

private:
    static void SetRead(sqlite3_syscall_ptr read) {
        sqlite3_vfs* system = sqlite3_vfs_find(nullptr);
        system->xSetSystemCall(system, "pread64", read);
    }
    static ssize_t Read(int file, void* bytes, size_t size, off_t at) {
        char path[PATH_MAX];
        const ssize_t length =
            readlink(("/proc/self/fd/" + std::to_string(file)).c_str(), path, sizeof path);
        const bool isMeant =
            length > 0 && std::string_view(path, static_cast<size_t>(length)).find(name_) !=
                              std::string_view::npos;
        const int read = isMeant ? reads_++ : -1;
        if (read < first_ || read - first_ >= count_) return pread(file, bytes, size, at);
        std::this_thread::sleep_for(delay_);
        errno = error_;
        return error_ == 0 ? 0 : -1;
    }

    static inline std::string name_;
    static inline int first_, count_, error_;
    static inline std::chrono::milliseconds delay_;
    static inline std::atomic<int> reads_;
};
