/*
 * Starts other programs and reports how they ended, without holding up the game. `Ask` collects
 * what a program prints and ends it together with the game; `Open` hands an address to xdg-open
 * and lets it live on. Each running program has a detached thread that waits for it and posts the
 * answer through the worker. The process numbers that `Ask` starts are shared under one mutex with
 * the handler for the game's end.
 */
#include "platform/launcher.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <filesystem>
#include <mutex>
#include <set>
#include <thread>

#include "engine/core/worker.h"
#include "engine/program.h"

namespace platform {

namespace {

constexpr Log kLog{"Launcher"};

// A browser that wasn't running yet may stay in front of who has started it.
constexpr auto kSurelyOpen = std::chrono::seconds(3);
// Within three seconds that makes about 60 looks at most.
constexpr auto kLook = std::chrono::milliseconds(50);
constexpr size_t kMostOutput = 65536;   // A path, or a line.

// Where the program lies; "" when there is none.
std::string FindProgram(const std::string& name) {
    const char* path = std::getenv("PATH");
    std::string_view folders = path ? path : "/usr/bin:/bin";
    while (!folders.empty()) {
        const std::string_view folder = folders.substr(0, folders.find(':'));
        // Takes the folder and its colon: "/a:/b" leaves "/b". The minimum covers the last folder,
        // which has no colon. Empty entries are passed over below.
        folders.remove_prefix(std::min(folders.size(), folder.size() + 1));
        const std::string file = (std::filesystem::path(folder) / name).string();
        if (!folder.empty() && access(file.c_str(), X_OK) == 0) return file;
    }
    return "";
}

// Its process, or none. `output` takes what it writes.
std::optional<pid_t> Spawn(const std::vector<std::string>& command, int output) {
    const std::string file = FindProgram(command.front());
    if (file.empty()) {
        kLog.Info("there is no ", command.front());
        return std::nullopt;
    }
    // The pointers lead into `command`, which must stay unchanged until the program has started.
    // The list has to end with a null.
    std::vector<char*> words;
    for (const std::string& word : command)
        words.push_back(const_cast<char*>(word.c_str()));
    words.push_back(nullptr);

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addopen(&files, STDIN_FILENO, "/dev/null", O_RDONLY, 0);
    posix_spawn_file_actions_addopen(&files, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
    if (output >= 0) {
        // The copy made by dup2 stays open in the new program, although the pipe itself is marked
        // close-on-exec.
        posix_spawn_file_actions_adddup2(&files, output, STDOUT_FILENO);
    } else {
        posix_spawn_file_actions_addopen(&files, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
    }
    // These actions run in the order they were added, so this one must come last: earlier, it
    // would close `output` before it was copied to standard output.
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    // Ctrl-C in the game's terminal ends the game only.
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);

    pid_t process = 0;
    const int error =
        posix_spawn(&process, file.c_str(), &files, &attributes, words.data(), environ);
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&files);
    // posix_spawn returns its error number and needn't set errno.
    if (error) {
        kLog.Warn(file, " can't be started: ", std::strerror(error));
        return std::nullopt;
    }
    return process;
}

// The exit code, or -1 for a program that a signal ended.
int StatusOf(int ended) {
    return WIFEXITED(ended) ? WEXITSTATUS(ended) : -1;
}

// Programs that end with the game. Leaked on purpose: their threads may outlive other statics.
struct Companions {
    std::mutex mutex;
    std::set<pid_t> running;

    Companions() {
        Program::onEnd.Connect([this] {
            std::lock_guard lock(mutex);
            for (pid_t process : running)
                kill(process, SIGTERM);
        });
    }

    // Its number may be another's as soon as its end has been asked for.
    int Await(pid_t process) {
        siginfo_t unused;
        // WNOWAIT waits for the end but leaves the process unreaped, so its number stays taken. It
        // is then erased and reaped under the lock, and the handler above can't send SIGTERM to a
        // stranger that got the same number.
        while (waitid(P_PID, process, &unused, WEXITED | WNOWAIT) != 0 && errno == EINTR) {
        }
        std::lock_guard lock(mutex);
        running.erase(process);
        int ended = 0;
        waitpid(process, &ended, 0);
        return StatusOf(ended);
    }
};

Companions& TheCompanions() {
    static auto* companions = new Companions;
    return *companions;
}

std::string ReadAll(int pipe) {
    std::string text;
    char part[4096];
    // Reads on to the end even when the text is full, and drops the rest, as a program facing a
    // full pipe would block and never finish. The size is checked before adding, so the text can
    // reach 65535 + 4096 = 69631 bytes.
    for (ssize_t count = 0; (count = read(pipe, part, sizeof part)) != 0;) {
        if (count < 0 && errno != EINTR) break;
        if (count > 0 && text.size() < kMostOutput) text.append(part, static_cast<size_t>(count));
    }
    // Programs end their line with a newline, which would otherwise become part of a path.
    if (text.ends_with('\n')) text.pop_back();
    return text;
}

class Computer : public Launcher {
public:
    bool Has(const std::string& program) const override { return !FindProgram(program).empty(); }

    void Ask(std::vector<std::string> command, std::function<void(ProgramEnd)> done) override {
        int ends[2];
        if (pipe2(ends, O_CLOEXEC) != 0) return Worker::Post([done] { done({}); });
        auto& companions = TheCompanions();
        // Held from the start of the program until its number is noted, so that the game's end
        // can't fall between the two and miss it.
        std::unique_lock lock(companions.mutex);
        const auto process = Spawn(command, ends[1]);
        if (process) companions.running.insert(*process);
        lock.unlock();
        // While this copy of the writing end is open, `ReadAll` would never see the end of the
        // output.
        close(ends[1]);
        if (!process) {
            close(ends[0]);
            return Worker::Post([done] { done({}); });
        }
        // Not a task of the worker's: the game's end doesn't wait for a person.
        std::thread([&companions, process = *process, pipe = ends[0], done = std::move(done)] {
            // Read first, then awaited: the other way round, a program with much to print would
            // wait for a reader while we wait for its end.
            ProgramEnd end{.output = ReadAll(pipe)};
            close(pipe);
            end.status = companions.Await(process);
            Worker::Post([done, end = std::move(end)] { done(end); });
        }).detach();
    }

    void Open(const std::string& address, std::function<void(bool)> done) override {
        const auto process = Spawn({"xdg-open", address}, -1);
        if (!process) return Worker::Post([done] { done(false); });
        std::thread([process = *process, done = std::move(done)] {
            const auto start = std::chrono::steady_clock::now();
            int ended = 0;
            pid_t gone = 0;
            while (gone == 0 && std::chrono::steady_clock::now() - start < kSurelyOpen) {
                std::this_thread::sleep_for(kLook);
                gone = waitpid(process, &ended, WNOHANG);
            }
            // Still running after three seconds counts as opened. One that ended sooner must have
            // exited with 0.
            const bool opened = gone == 0 || StatusOf(ended) == 0;
            Worker::Post([done, opened] { done(opened); });
            // The answer is already on its way; this only reaps the process when it ends, so that
            // no zombie is left.
            if (gone == 0) waitpid(process, &ended, 0);
        }).detach();
    }
};

}   // namespace

Launcher& LocalLauncher() {
    static Computer launcher;
    return launcher;
}

}   // namespace platform
