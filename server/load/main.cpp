// Plays many made-up players against a server and a database on this machine, and prints what they
// cost. `server/load/run` starts all three.
#include <algorithm>
#include <array>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <deque>
#include <thread>

#include "server/load/players.h"
#include "server/load/usage.h"
#include "server/load/world.h"

namespace {

constexpr int kThreads = 6;   // So that on a busy machine the players themselves aren't late.
constexpr int kWriters = 200;

struct Load {
    std::string server;   // Its address.
    pid_t process = 0;
    std::string database;
    double seconds = 0;   // That each measurement takes.
};

struct Measured {
    Crowd::Notes notes;
    Usage server, database;   // Time: during the measurement. Memory: at its end.
};

using Does = Script (Player::*)();

bool hasFailed = false;   // Some question, in any measurement.

Measured Measure(const Load& load, const std::vector<int>& players, Does script) {
    const double secondsToCome = load.seconds / 4;
    std::array<Crowd::Notes, kThreads> notes;
    std::vector<std::jthread> threads;
    for (size_t thread = 0; thread < kThreads; ++thread)
        threads.emplace_back([&, thread](std::stop_token end) {
            Crowd crowd(load.server, secondsToCome);
            std::deque<Player> own;
            for (size_t i = thread; i < players.size(); i += kThreads)
                crowd.Add((own.emplace_back(crowd, players[i]).*script)());
            crowd.Run(end);
            notes[thread] = std::move(crowd.notes);
        });
    std::this_thread::sleep_for(std::chrono::duration<double>(secondsToCome));
    World world(load.database);
    const Usage server = Usage::Of(load.process), database = world.Taken();
    std::this_thread::sleep_for(std::chrono::duration<double>(load.seconds));
    Measured measured{.server = Usage::Of(load.process), .database = world.Taken()};
    threads.clear();   // They end.
    measured.server.cpu -= server.cpu;
    measured.database.cpu -= database.cpu;
    for (Crowd::Notes& own : notes)
        measured.notes.Add(own);
    for (const auto& [why, count] : measured.notes.failures)
        std::fprintf(stderr, "  %d times FAILED: %s\n", count, why.c_str());
    hasFailed |= !measured.notes.failures.empty();
    return measured;
}

// The milliseconds within which so many of a hundred were answered.
double Within(int percent, std::vector<double>& times) {
    if (times.empty()) return 0;
    const auto place = times.begin() + static_cast<ptrdiff_t>(times.size() - 1) * percent / 100;
    std::ranges::nth_element(times, place);
    return *place * 1000;
}

// Spread over the whole world, so that neighbours in the database don't help each other.
std::vector<int> Some(int count, int players) {
    std::vector<int> some;
    for (int64_t i = 0; i < count; ++i)
        some.push_back(static_cast<int>(i * 7919 % players));
    return some;
}

// The busiest hour of a week: one of two hundred players is in the game.
Measured PlayGame(const Load& load, int players) {
    const int playing = std::min(players, std::max(players / 200, 1000));
    Measured all = Measure(load, Some(playing, players), &Player::Play);
    auto times = all.notes.AllTimes();
    const double hours = playing * load.seconds / 3600;
    std::printf("%9d %8d %9.0f %8.1f %8.1f %14.2f %10.2f %8.0f %10.0f %17.1f\n", players, playing,
                static_cast<double>(times.size()) / load.seconds, Within(50, times),
                Within(99, times), all.server.cpu / hours, all.database.cpu / hours,
                all.server.memory / 1e6, all.database.memory / 1e6,
                static_cast<double>(World(load.database).Size()) / 1e3 / players);
    std::fflush(stdout);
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
    std::printf("\nAs fast as it goes            a second   half within (ms)   CPU ms each\n");
    const auto print = [&](const char* what, Measured measured) {
        auto times = measured.notes.AllTimes();
        const auto count = static_cast<double>(times.size());
        std::printf("  %-25s %10.0f %18.1f %13.2f\n", what, count / load.seconds, Within(50, times),
                    (measured.server.cpu + measured.database.cpu) * 1000 / count);
    };
    print("see the 200 best", Measure(load, {0}, &Player::KeepReading));
    const std::vector<int> many = Some(kWriters, players);
    print("write a record", Measure(load, many, &Player::KeepWriting));
    print("join the tournament", Measure(load, many, &Player::KeepJoining));
}

// Whole teams, of which one member each talks now and then.
void PlayWaiting(const Load& load, int players) {
    std::printf(
        "\nWaiting for news   told within (ms): half      99 %%   server's memory (MB)"
        "   CPU s for an hour\n");
    for (int waiting = 1000; waiting <= 16'000 && waiting * 5 / 2 <= players; waiting *= 2) {
        std::vector<int> members;
        for (int team = 0; team < waiting / Records::kMembers; ++team)
            std::ranges::copy(Records::Members(team), std::back_inserter(members));
        Measured told = Measure(load, members, &Player::Follow);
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
        World(load.database).Fill(players);
        played = PlayGame(load, players);
    }
    PrintKinds(played);
    PrintFastest(load, players);
}

}   // namespace

int main(int count, char** arguments) {
    const std::span<char*> given(arguments, static_cast<size_t>(count));
    const std::string what = count > 6 ? given[5] : "";
    if (what != "play" && what != "wait") {
        std::fprintf(stderr, "trelvan-load SERVER PROCESS DATABASE SECONDS play|wait PLAYERS...\n");
        return 1;
    }
    std::signal(SIGPIPE, SIG_IGN);
    const Load load{given[1], std::atoi(given[2]), given[3], std::atof(given[4])};
    what == "play" ? PlayGames(load, given.subspan(6)) : PlayWaiting(load, std::atoi(given[6]));
    return hasFailed ? 1 : 0;
}
