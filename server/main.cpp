/*
 * Runs the server process from its settings file until SIGTERM or SIGINT. main blocks these
 * signals, sets the process's limits and waits for the database before it starts the WorldServer,
 * with PostgresNews passing changed paths on to it. From then on the main thread writes a report
 * and tidies the database about once a minute, and waits for a signal in between.
 */
#include <malloc.h>
#include <sys/resource.h>

#include <csignal>

#include "engine/core/log.h"
#include "engine/core/resources.h"
#include "server/postgres_store.h"
#include "server/short_log.h"
#include "server/world_server.h"

namespace {

constexpr Log kLog{"Server"};
constexpr timespec kBetweenReports{.tv_sec = 60}, kBetweenTries{.tv_sec = 1};

constexpr int kLargeText = 200'000;   // Bytes, which go back to the system at once.

int Fail(const std::string& why) {
    kLog.Error(why);
    return 1;
}

// Each connection is a file.
void AllowFiles(int connections) {
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    // A process may raise its soft limit up to the hard one without special rights.
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
    // A hundred files are kept for other uses: with 1000 connections, a limit of 1099 warns and
    // 1100 doesn't.
    if (files.rlim_max < static_cast<rlim_t>(connections) + 100)
        kLog.Warn("the system allows ", files.rlim_max, " open files, too few for ", connections,
                  " connections");
}

}   // namespace

int main(int count, char** arguments) {
    if (count != 2) return Fail("usage: trelvan-server SETTINGS.json");
    const auto text = ReadFile(arguments[1]);
    if (!text) return Fail(Join("can't read ", arguments[1]));
    std::string error;
    const ServerSettings settings = ServerSettings::Read(*text, error);
    if (!error.empty()) return Fail(Join(arguments[1], ": ", error));

    // Only this thread hears them; all others begin later.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGTERM);
    sigaddset(&ends, SIGINT);
    // Threads inherit this mask. Unblocked, the signals would end the process by default before
    // sigtimedwait could take them.
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    // A fixed threshold also stops glibc from raising it by itself when large blocks are freed.
    mallopt(M_MMAP_THRESHOLD, kLargeText);
    ShortLog::Begin();
    AllowFiles(settings.limits.connections);

    if (settings.addressKey.empty())
        kLog.Warn("has no 'addressKey': what networks did today is forgotten with each start");

    // It may begin later than this machine's other services, or be away for a while.
    while (!PreparePostgres(settings.database)) {
        kLog.Warn("waits for its database");
        // A signal during this wait ends the program with success; after a second without one the
        // result is -1 and the loop tries again.
        if (sigtimedwait(&ends, nullptr, &kBetweenTries) >= 0) return 0;
    }
    WorldServer server(settings, [&] { return OpenPostgresStore(settings.database); });
    // Declared after `server` and so destroyed before it, as the callback uses the server. An
    // empty path stands for news that was missed.
    const PostgresNews news(settings.database, [&](const std::string& path) {
        path.empty() ? server.Heard().Miss() : server.Heard().Tell(path);
    });
    error = server.Begin();
    if (!error.empty()) return Fail(error);
    kLog.Info("serves ", settings.certificate.empty() ? "http" : "https", " at ", settings.address,
              ", port ", server.Port());
    while (sigtimedwait(&ends, nullptr, &kBetweenReports) < 0) {
        kLog.Info(server.Report());
        TidyPostgres(settings.database);
    }
    kLog.Info("ends: ", server.Report());
}
