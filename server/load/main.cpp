// Plays many made-up players against a server and a database on this machine, and prints what they
// cost. `server/load/run` starts all three.
#include <sys/resource.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>

#include "server/load/harm.h"
#include "server/load/measure.h"
#include "server/load/world.h"

namespace {

constexpr int kWriters = 200;

int failures = 0;   // In any measurement.

Measured Play(const Load& load, const std::vector<int>& players, Script (Player::*script)()) {
    Measured played = Measure(load, players, script);
    failures += static_cast<int>(played.notes.failures.size());
    return played;
}

// The busiest hour of a week: one of two hundred players is in the game.
Measured PlayGame(const Load& load, int players) {
    const int playing = std::min(players, std::max(players / 200, 1000));
    Measured all = Play(load, Some(playing, players), &Player::Play);
    auto times = all.notes.AllTimes();
    const double hours = playing * load.seconds / 3600;
    std::printf("%9d %8d %9.0f %8.1f %8.1f %14.2f %10.2f %8.0f %10.0f %17.1f\n", players, playing,
                static_cast<double>(times.size()) / load.seconds, Within(50, times),
                Within(99, times), all.server.cpu / hours, all.database.cpu / hours,
                all.server.memory / 1e6, all.database.memory / 1e6,
                static_cast<double>(MadeUpWorld(load.database).Size()) / 1e3 / players);
    return all;
}

void PrintKinds(Measured& played) {
    std::printf("\nWhat these last ones did       times   half within    99 %% within (ms)\n");
    for (auto& [what, times] : played.notes.times)
        std::printf("  %-25s %8zu %13.1f %16.1f\n", std::string(what).c_str(), times.size(),
                    Within(50, times), Within(99, times));
}

// One after another, then many at once.
void PrintFastest(const Load& load, int players) {
    std::printf(
        "\nAs fast as it goes            a second   half within (ms)   CPU ms each: server"
        "   database\n");
    const auto print = [&](const char* what, Measured measured) {
        auto times = measured.notes.AllTimes();
        const auto count = static_cast<double>(times.size());
        std::printf("  %-25s %10.0f %18.1f %21.2f %10.2f\n", what, count / load.seconds,
                    Within(50, times), measured.server.cpu * 1000 / count,
                    measured.database.cpu * 1000 / count);
    };
    print("see the 200 best", Play(load, {0}, &Player::KeepReading));
    const std::vector<int> many = Some(kWriters, players);
    print("write a record", Play(load, many, &Player::KeepWriting));
    print("join the tournament", Play(load, many, &Player::KeepJoining));
}

// Whole teams, of which one member each talks now and then.
void PlayWaiting(const Load& load, int players) {
    std::printf(
        "\nWaiting for news   told within (ms): half      99 %%   server's memory (MB)"
        "   CPU s for an hour\n");
    for (int waiting = 1000; waiting <= 16'000 && waiting * 5 / 2 <= players; waiting *= 2) {
        Measured told = Play(load, MembersOfTeams(waiting), &Player::Follow);
        auto& times = told.notes.times[Player::kTold];
        std::printf("%16d %24.1f %9.1f %22.0f %19.2f\n", waiting, Within(50, times),
                    Within(99, times), told.server.memory / 1e6,
                    (told.server.cpu + told.database.cpu) / (waiting * load.seconds / 3600));
    }
}

void PlayGames(const Load& load, std::span<char*> worlds) {
    std::printf(
        "  players  playing   answers     within (ms)   CPU seconds an hour of play"
        "       memory (MB)         disk (KB)\n"
        "   in all  at once  a second     half     99 %%         server   database"
        "   server   database   for each player\n");
    Measured played;
    int players = 0;
    for (const char* world : worlds) {
        players = std::atoi(world);
        MadeUpWorld(load.database).Fill(players);
        played = PlayGame(load, players);
    }
    PrintKinds(played);
    PrintFastest(load, players);
}

}   // namespace

int main(int count, char** arguments) {
    const std::span<char*> given(arguments, static_cast<size_t>(count));
    const std::string_view what = count > 6 ? given[5] : "";
    if (what != "play" && what != "wait" && what != "strangers") {
        std::fprintf(stderr,
                     "trelvan-load SERVER PROCESS DATABASE SECONDS play|wait PLAYERS...\n"
                     "trelvan-load SERVER PROCESS DATABASE SECONDS strangers KIND\n");
        return 1;
    }
    std::signal(SIGPIPE, SIG_IGN);
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    rlimit files{};   // Each connection is one.
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
    const Load load{given[1], std::atoi(given[2]), given[3], std::atof(given[4])};
    if (what == "play") PlayGames(load, given.subspan(6));
    if (what == "wait") PlayWaiting(load, std::atoi(given[6]));
    if (what == "strangers") return PlayAmongStrangers(load, given[6]) ? 0 : 1;
    return failures > 0;
}
